#include "shell/app.h"

#include "shell/kav.h"
#include "support/test_form.h"
#include "support/widget_window.h"
#include "test_apps.h"

#include <gtest/gtest.h>
#include <gtk/gtk.h>

namespace {

class ShownApplication : public testing::Test, private StdCbBase
{
protected:
    ShownApplication()
    {
        const std::string key = " AN_DIM=300,200\nWC_CONTAINER key parent=base AN_DIM=50,50 AN_FCOLOR=";
        runtime.AddDlg(app, "a", "DIALOG - AN_FCOLOR=255,0,0" + key + "0,255,0");
        runtime.AddDlg(app, "b", "DIALOG - AN_FCOLOR=0,0,255" + key + "255,255,0");
        runtime.AddDlg(app, "c", "DIALOG - AN_FCOLOR=255,255,255" + key + "0,0,0");
        for (const char* dialog : {"a", "b"})
            app.AttachDlgEvent(dialog, "key.CB_ACTIVATED", this);
        Do("AN_POS:15,15|AN_DIM:600,400|AN_VISIBLE:S_YES");
        window.frame->Hide(); // as the main frame is
    }

    void Do(const std::string& actions)
    {
        std::istringstream all(actions);
        for (std::string action; std::getline(all, action, '|');)
            app.PropSet(action.substr(0, action.find(':')), action.substr(action.find(':') + 1));
    }
    void Press(const std::string& dialog, const std::string& actions)
    {
        m_actions = actions;
        std::string first, rest;
        auto& pressed = dynamic_cast<DlgBase&>(*app.FindSubContainer(dialog + ".key", first, rest));
        window.Press(pressed.FindWidget(rest), {20, 20});
        EXPECT_EQ(m_actions, "") << "nobody heard the press";
        window.Dispatch();
    }
    static wxColour Pixel(int x, int y)
    {
        WidgetWindow::Dispatch();
        return TestWindow::ScreenPixel({x, y});
    }

    WidgetWindow window{{&ShadeWidget, RealShade::create}};
    TestAppRuntime runtime{*window.root};
    App& app = runtime.Add("app");

private:
    void Execute(const std::string&, const std::string&) override { Do(std::exchange(m_actions, {})); }

    std::string m_actions; // of the next press
};

const wxColour kDarkRed(160, 0, 0), kDarkGreen(0, 160, 0);

} // namespace

// The dialog below may have been opened, or shown, in the same breath.
TEST_F(ShownApplication, DarkensWhatAModalDialogCovers)
{
    for (const char* actions : {
             "OPEN:THIS,a|OPEN_MODAL:THIS,b",
             "OPEN:THIS,a|AN_VISIBLE:S_NO|OPEN_MODAL:THIS,b|AN_VISIBLE:S_YES",
             "OPEN:THIS,c|OPEN:THIS,a|OPEN_MODAL:THIS,b|CLOSE:c",
             "OPEN:THIS,c|OPEN_MODAL:THIS,b|CLOSE:c|OPEN:THIS,a|OPEN_MODAL:THIS,b",
         }) {
        SCOPED_TRACE(actions);
        Do(actions);
        EXPECT_EQ(Pixel(100, 100), kDarkRed);
        EXPECT_EQ(Pixel(20, 20), kDarkGreen);
        EXPECT_EQ(Pixel(300, 200), *wxBLUE);
        EXPECT_EQ(Pixel(170, 120), wxColour(255, 255, 0));
        Do("AN_VISIBLE:S_NO");
        EXPECT_EQ(Pixel(100, 100), *wxBLACK) << "nothing stays on the screen";
        Do("AN_VISIBLE:S_YES|CLOSE:b");
        EXPECT_EQ(Pixel(300, 200), *wxRED);
        EXPECT_EQ(Pixel(20, 20), *wxGREEN);
        Do("CLOSE:a");
    }
}

TEST_F(ShownApplication, StandsTogetherWhereAWindowManagerPutsIt)
{
    Do("OPEN:THIS,a");
    Pixel(0, 0);
    std::string first, rest;
    auto& dialog = dynamic_cast<DlgBase&>(*app.FindSubContainer("a.base", first, rest));
    const wxWindow* panel = wxGetTopLevelParent(window.Native(dialog.GetBaseWidget()));
    const auto move = [&](const wxPoint& place) {
        gdk_window_move(gtk_widget_get_window(panel->GetHandle()), place.x, place.y);
        EXPECT_NE(Pixel(place.x, place.y), *wxBLACK);
    };
    move({15, 47});
    Do("OPEN_MODAL:THIS,b");

    // As another program's window on the page
    wxFrame notes(nullptr, wxID_ANY, "Notes", {700, 500}, {20, 20}, wxBORDER_NONE);
    notes.SetBackgroundColour(*wxCYAN);
    notes.Show();
    TestWindow::Dispatch();
    Kav kav(window.root.get(), false);
    OutsideIf& outside = kav.GetOutside();

    for (const wxPoint& place : {wxPoint(15, 47), wxPoint(55, 5), wxPoint(15, 15)}) {
        move(place); // also while the dialog is open
        outside.SetPos(outside.FindWindow(gdk_get_program_class(), "Notes"), {25, 315});
        const wxImage screen = TestWindow::Picture(wxRect(0, 0, 800, 600));
        EXPECT_EQ(PlaceOf(screen, {255, 255, 0}), wxRect(place + wxPoint(150, 100), wxSize(50, 50)));
        EXPECT_EQ(InkOf(screen, *wxBLACK), wxRect(place, wxSize(600, 400)));
        EXPECT_EQ(PlaceOf(screen, kDarkGreen), wxRect(place, wxSize(50, 50)));
        EXPECT_EQ(PlaceOf(screen, *wxCYAN), wxRect(place + wxPoint(10, 300), notes.GetSize()));
    }
}

TEST_F(ShownApplication, DoesAnythingInAPress)
{
    const struct
    {
        const char* actions;
        wxColour corner, middle; // then on the screen
    } cases[] = {
        {"CLOSE:a|OPEN:THIS,a", *wxGREEN, *wxRED},
        {"OPEN_MODAL:THIS,b", kDarkGreen, *wxBLUE},
        {"AN_VISIBLE:S_NO|AN_VISIBLE:S_YES", *wxGREEN, *wxRED},
        {"CLOSE:a|OPEN:THIS,a|OPEN_MODAL:THIS,b", kDarkGreen, *wxBLUE},
        {"OPEN:THIS,c|CLOSE:a", *wxBLACK, *wxWHITE},
    };
    for (int round = 0; round < 2; ++round)
        for (const auto& [actions, corner, middle] : cases) {
            SCOPED_TRACE(actions);
            Do("OPEN:THIS,a");
            Press("a", actions);
            EXPECT_EQ(Pixel(20, 20), corner);
            EXPECT_EQ(Pixel(300, 200), middle);
            if (middle == *wxBLUE) {
                Press("b", "CLOSE:b");
                EXPECT_EQ(Pixel(300, 200), *wxRED);
            }
            Do("CLOSE:a|CLOSE:c");
        }
}

// The key that closes its dialog stands in the window of the other one.
TEST_F(ShownApplication, OutlivesThatAFormClosesTheDialogBelowMeanwhile)
{
    TestForm form(&runtime, nullptr, "form");
    form.Hold(runtime.GetSocket("app.b.key"));
    form.react = [this](const std::string& call) {
        if (call.starts_with("Deactivate"))
            Do("CLOSE:a");
    };
    Do("OPEN:THIS,a|OPEN:a,b");
    Press("b", "CLOSE:b");
    EXPECT_EQ(Pixel(100, 100), *wxBLACK);
}
