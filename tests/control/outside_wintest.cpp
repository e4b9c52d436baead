// The windows of another program on a real screen, without a window manager and with one.
#include "control/outside/outside_windows.h"
#include "control/outside/x_screen.h"
#include "support/config_dir.h"
#include "support/test_window.h"
#include "zeq/kernel.h"

#include <gtest/gtest.h>

#include <wx/frame.h>

#include <csignal>
#include <filesystem>
#include <functional>
#include <memory>

#include <unistd.h>

namespace {

// Tries for at least three seconds and dispatches our own window events in between, without which
// the panel would not be drawn or restacked. False means that the time ran out.
bool WaitFor(const std::function<bool()>& isDone)
{
    for (int i = 0; i < 300; ++i) {
        if (isDone())
            return true;
        TestWindow::Dispatch();
        usleep(10000);
    }
    return false;
}

// In the colour of its ground, without a border
wxFrame* MakeFrame(wxWindow* parent, const wxRect& place, const wxColour& colour)
{
    auto* frame = new wxFrame(parent, wxID_ANY, "Panel", place.GetPosition(), place.GetSize(),
                              wxBORDER_NONE | (parent ? wxFRAME_FLOAT_ON_PARENT : 0));
    frame->SetBackgroundColour(colour);
    frame->Show();
    TestWindow::Dispatch();
    return frame;
}

const wxColour kPanel(10, 120, 40), kDialog(120, 10, 40);
// Covers 100 to 399 across and 100 to 299 down, well inside the panel of 800 by 600. The points
// tested below are chosen from these numbers.
const Rect kPlace(100, 100, 300, 200);

// The panel's frames as the run-time makes them, and a notebook.
class OutsideWindowsTest : public testing::TestWithParam<bool>
{
protected:
    // The order matters: the window manager first, so that it looks after all later windows, then
    // the panel, then the notebook. The parameter says whether there is a manager.
    OutsideWindowsTest()
    {
        int error = 0;
        if (GetParam()) {
            // It announces itself before it takes care of windows, and frames that come in between stay
            // hidden.
            const std::string ready = files.Path("ready");
            m_manager = outside.Start("", "openbox --sm-disable --startup \"touch " + ready + '"', "", error);
            EXPECT_EQ(error, 0) << "openbox is missing";
            EXPECT_TRUE(WaitFor([&] { return std::filesystem::exists(ready) && XScreen().HasManager(); }));
        }
        // The panel is a child of a tiny main frame, so destroying the main frame later takes the
        // panel with it.
        m_main = MakeFrame(nullptr, {0, 0, 10, 10}, kPanel);
        panel = MakeFrame(m_main, {0, 0, 800, 600}, kPanel);
        // The script starts the notebook without exec, so the window can belong to a child of the
        // process that Start returned. The blank in the script's name tests the path as well.
        files.Write("start notes", "#!/bin/sh\n'" OUTSIDE "' Notes \"My notes\" \"$1\"\n");
        std::filesystem::permissions(files.Path("start notes"), std::filesystem::perms::owner_all);
        process =
            outside.Start(files.Path("start notes"), "notes \"" + files.Path("messages") + '"', "", error);
        EXPECT_TRUE(WaitFor([&] { return (notes = outside.FindMainWindow(process)) != 0; }));
    }
    // The notebook is asked to end while the manager still runs. The manager goes last and is
    // waited for, because a following test without one must not meet it.
    ~OutsideWindowsTest() override
    {
        m_main->Destroy();
        outside.Quit(notes);
        WaitFor([&] { return !outside.BelongsTo(notes, process); });
        if (m_manager) {
            kill(m_manager, SIGTERM);
            WaitFor([&] { return !XScreen().HasManager(); });
        }
    }

    // Brings the notebook to kPlace and in front of the panel. It has to be harmless for a window
    // that has gone, too.
    void ShowNotes()
    {
        outside.Show(notes);
        outside.SetPos(notes, kPlace.pos);
        outside.SetDim(notes, kPlace.dim);
        outside.ToTop(notes);
    }
    // Whether a free place of the notebook can be seen where it should be.
    bool IsInFront() { return ColourIs(*wxWHITE, {kPlace.pos.x + 250, kPlace.pos.y + 150}); }
    // Reads the pixel from the screen itself, so what lies on top decides. Each try also advances
    // the kernel's clock by 250, which lets timers that restack windows run.
    static bool ColourIs(const wxColour& colour, const wxPoint& point)
    {
        return WaitFor([&] {
            zeq::advance(250);
            return TestWindow::ScreenPixel(point) == colour;
        });
    }

    ConfigDir files;
    OutsideWindows outside;
    wxFrame* panel = nullptr;
    int process = 0;
    OutsideWindow notes = 0;

private:
    wxFrame* m_main = nullptr;
    int m_manager = 0;
};

} // namespace

TEST_P(OutsideWindowsTest, FindsAWindowByItsNames)
{
    // The class must match in full and cannot be left out, while an empty title fits any. Upper
    // and lower case differ.
    EXPECT_EQ(outside.FindWindow("Notes", "My notes"), notes);
    EXPECT_EQ(outside.FindWindow("Notes", ""), notes);
    EXPECT_EQ(outside.FindWindow("Notes", "my notes"), 0u);
    EXPECT_EQ(outside.FindWindow("Note", ""), 0u);
    EXPECT_EQ(outside.FindWindow("", "My notes"), 0u);
    EXPECT_FALSE(outside.BelongsTo(notes, getpid()));
    // A hidden or minimised window no longer counts as the main window of its process, but is
    // still found by its names.
    for (const auto hide : {&OutsideWindows::Hide, &OutsideWindows::Minimise}) {
        (outside.*hide)(notes);
        EXPECT_TRUE(WaitFor([&] { return outside.FindMainWindow(process) == 0; }));
        EXPECT_EQ(outside.FindWindow("Notes", "My notes"), notes);
        outside.Show(notes);
        EXPECT_TRUE(WaitFor([&] { return outside.FindMainWindow(process) == notes; }));
    }
}

TEST_P(OutsideWindowsTest, KeepsAWindowInFrontOfThePanel)
{
    ShowNotes();
    EXPECT_TRUE(IsInFront());
    outside.Activate(notes);
    wxUIActionSimulator hand;
    // The point 700,500 is on the panel and outside the notebook. Neither the click nor Raise may
    // bring the panel over the notebook.
    hand.MouseMove(700, 500);
    hand.MouseClick();
    panel->Raise();
    EXPECT_TRUE(IsInFront());

    // The dialog covers 150 to 249 both ways and lies over the notebook. After another 1000 on the
    // clock it must still be there: keeping the notebook before the panel may not push it over the
    // panel's dialogs.
    wxFrame* const dialog = MakeFrame(panel, {150, 150, 100, 100}, kDialog);
    EXPECT_TRUE(ColourIs(kDialog, {200, 200}));
    zeq::advance(1000);
    EXPECT_TRUE(ColourIs(kDialog, {200, 200}));
    dialog->Destroy();

    // The point 350,250 is inside the notebook's place, so the panel's colour there means that the
    // notebook is behind. It has to stay there as time passes.
    outside.ToBottom(notes);
    EXPECT_TRUE(ColourIs(kPanel, {350, 250}));
    zeq::advance(1000);
    EXPECT_TRUE(ColourIs(kPanel, {350, 250}));
    outside.Hide(notes);
    ShowNotes();
    EXPECT_TRUE(IsInFront());

    // It comes back where it was, to the pixel.
    const Point edge(kPlace.pos.x + 250, kPlace.pos.y);
    // Three rounds, since a shift by the width of a border would add up. Row 99 must still be the
    // panel and row 100 the notebook's upper edge.
    for (int time = 0; time < 3; ++time) {
        outside.Hide(notes);
        EXPECT_TRUE(ColourIs(kPanel, {edge.x, edge.y + 150}));
        outside.Show(notes);
        outside.ToTop(notes);
        EXPECT_TRUE(IsInFront());
        EXPECT_EQ(TestWindow::ScreenPixel({edge.x, edge.y - 1}), kPanel);
        EXPECT_NE(TestWindow::ScreenPixel({edge.x, edge.y}), kPanel);
    }
}

TEST_P(OutsideWindowsTest, SendsMessagesAndEndsPrograms)
{
    // The notebook writes what it receives into the file, which shows that the order and the sign
    // of -1 survive the way.
    outside.Post(notes, 1024, 3, 120);
    outside.Post(notes, 1025, -1, 0);
    EXPECT_TRUE(WaitFor([&] { return files.Read("messages") == "1024 3 120\n1025 -1 0\n"; }))
        << files.Read("messages");
    outside.Quit(notes);
    EXPECT_TRUE(WaitFor([&] { return !outside.BelongsTo(notes, process); }));
    // It has gone: nothing happens.
    ShowNotes();
    outside.ToBottom(notes);
    outside.Quit(notes);
}

TEST_P(OutsideWindowsTest, EndsAProgramThatCannotBeAsked)
{
    xcb_connection_t* const connection = xcb_connect(nullptr, nullptr);
    // Without this property the window does not say that it can be asked to close, so Quit has to
    // end the program in another way.
    xcb_delete_property(connection, notes, XScreen().Atom("WM_PROTOCOLS"));
    // xcb only queues the deletion. Waiting for the reply to a later request makes sure that the
    // server has handled it before the connection closes. The reply belongs to the caller and is
    // freed.
    std::free(xcb_get_input_focus_reply(connection, xcb_get_input_focus(connection), nullptr)); // it is done
    xcb_disconnect(connection);
    outside.Quit(notes);
    EXPECT_TRUE(WaitFor([&] { return !outside.BelongsTo(notes, process); }));
}

// Runs each test twice, without and with a window manager, and names the runs accordingly.
INSTANTIATE_TEST_SUITE_P(Screen, OutsideWindowsTest, testing::Bool(), [](const auto& info) {
    return std::string(info.param ? "WithManager" : "WithoutManager");
});
