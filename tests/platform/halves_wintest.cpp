#include "platform/real_widgets.h"

#include "foundation/guest_frame.h"
#include "platform/real_widget_impl.h"
#include "support/log_catcher.h"
#include "support/test_form.h"
#include "support/widget_window.h"
#include "widget/widget_props.h"
#include "widget/widget_socket.h"
#include "widgets/class_table.h"

#include <gtest/gtest.h>
#include <gtk/gtk.h>
#include <wx/textctrl.h>

namespace {

class HalvesTest : public testing::Test
{
protected:
    WidgetWindow window{{&ShadeWidget, RealShade::create},
                        {&LabelWidget, RealLabel::create},
                        {&TooltipWidget, RealTooltip::create}};
    TestForm form{nullptr, nullptr, "form"};

    // A widget that tells the form when it comes on the screen and goes.
    WidgetBase* MakeWithForm(const char* className, const char* name, WidgetBase* container)
    {
        WidgetBase* widget = pTheWidgetFactory->Create(className, nullptr, name);
        widget->SetSocket(std::make_unique<WidgetPfSocket>(widget));
        form.Hold(widget->GetSocket());
        container->AddChild(widget);
        return widget;
    }
    static std::string PlaceOf(const WidgetBase* widget)
    {
        const wxRect rect = WidgetWindow::Native(widget)->GetRect();
        return Rect(rect.x, rect.y, rect.width, rect.height).GetString();
    }
    static wxColour ScreenPixel(const wxPoint& point)
    {
        WidgetWindow::Dispatch();
        return TestWindow::ScreenPixel(point);
    }
};

} // namespace

TEST_F(HalvesTest, TakeSizePlaceAndColourFromTheirAttributes)
{
    const struct
    {
        const char *attribute, *value, *place;
        wxColour colour;
    } cases[] = {
        {nFillColor, "255,0,0", "20,30,100,50", *wxRED},
        {nDimension, "60,40", "20,30,60,40", *wxRED},
        {nDimension, "70", "20,30,60,40", *wxRED},
        {nDimension, "-5,-5", "20,30,0,0", {}},
        {nDimension, "30,40", "20,30,30,40", *wxRED},
        {nPosition, "-1,-1", "-1,-1,30,40", *wxRED},
        {nPosition, "elsewhere", "-1,-1,30,40", *wxRED},
        {nPosition, "2147483647,-1", "1048576,-1,30,40", {}}, // the toolkit could not add up its right edge
        {nPosition, "-1,-1", "-1,-1,30,40", *wxRED},
        {nFillColor, "255,7", "-1,-1,30,40", *wxRED},
        {nFillColor, "COL_TRANSPARENT", "-1,-1,30,40", *wxCYAN},
        {nFillColor, "-1,-1,-1", "-1,-1,30,40", *wxCYAN},
    };
    WidgetBase* panel = window.Make(ContainerWidget, "panel", {{nDimension, "100,50"}, {nPosition, "20,30"}});
    EXPECT_EQ(window.Native(panel)->GetLabel(), "panel");
    for (const auto& [attribute, value, place, colour] : cases) {
        SCOPED_TRACE(value);
        panel->PropSet(attribute, value);
        EXPECT_EQ(PlaceOf(panel), place);
        if (colour.IsOk()) {
            EXPECT_EQ(window.Pixel(panel, {5, 5}), colour);
        }
    }
}

TEST_F(HalvesTest, AreGoneWithoutWidthOrHeight)
{
    WidgetBase* panel =
        window.Make(ContainerWidget, "panel", {{nDimension, "100,100"}, {nFillColor, "255,0,0"}});
    window.Make(ContainerWidget, "above", {{nDimension, "10,10"}});
    for (const char* size : {"0,0", "0,100", "100,-1"}) {
        SCOPED_TRACE(size);
        EXPECT_EQ(ScreenPixel({50, 50}), *wxRED);
        window.Hold(panel, {50, 50});
        window.told.Take();
        panel->PropSet(nDimension, size);
        EXPECT_NE(ScreenPixel({50, 50}), *wxRED);
        EXPECT_EQ(window.told.Take("RELEASED"), "panel.CB_RELEASED;");
        window.Release();
        panel->ToFront();
        EXPECT_NE(ScreenPixel({50, 50}), *wxRED);
        panel->ToBack();
        panel->PropSet(nDimension, "100,100");
    }
}

// Only showing and hiding tells the forms of a widget: one that gets a size again goes on as before.
TEST_F(HalvesTest, KeepTheirFormsWhileTheyHaveNoSize)
{
    WidgetBase* outer = MakeWithForm(nCContainer, "outer", window.root.get());
    WidgetBase* panel = MakeWithForm(nCContainer, "panel", outer);
    WidgetBase* key = MakeWithForm(nCContainer, "key", panel);
    outer->Activate();
    for (const char* size : {"100,100", "0,0"})
        key->PropSet(nDimension, size);
    EXPECT_EQ(window.told.Take(), "") << "they aren't shown yet";
    outer->Show(false); // it may get its first size late
    const std::string shown = "form.Activate panel;form.Activate key;";
    const std::string hidden = "form.Deactivate panel;form.Deactivate key;";
    EXPECT_EQ(window.told.Take(), "form.Activate outer;" + shown);
    for (WidgetBase* widget : {outer, panel, key})
        widget->PropSet(nDimension, "100,100");
    for (WidgetBase* widget : {outer, panel, key}) {
        SCOPED_TRACE(widget->GetName());
        const auto resize = [&](const char* size) {
            widget->PropSet(nDimension, size);
            window.Dispatch();
            return window.Native(key)->IsShownOnScreen();
        };
        EXPECT_FALSE(resize("0,0"));
        EXPECT_TRUE(resize("100,100"));
        EXPECT_EQ(window.told.Take(), "");

        // Hidden and shown meanwhile, or hidden when the size comes back
        resize("0,0");
        panel->Hide(false);
        EXPECT_EQ(window.told.Take(), hidden);
        panel->Show(false);
        EXPECT_EQ(window.told.Take(), shown);
        panel->Hide(false);
        EXPECT_FALSE(resize("100,100"));
        EXPECT_EQ(window.told.Take(), hidden);
        panel->Show(false);
        EXPECT_EQ(window.told.Take(), shown);
        EXPECT_TRUE(resize("100,100"));
    }
    window.root->DestroyChild(outer);
}

TEST_F(HalvesTest, NeedTheirParentsWindow)
{
    const struct
    {
        const WidgetDscr& dscr;
        const char* message;
    } cases[] = {
        {ContainerWidget, "XopContainer::OnCreate() failed - parent == NULL\n"},
        {WindowWidget, "XopWindow::OnCreate() failed - parent == NULL\n"},
        {ShadeWidget, "XopShade::OnCreate() failed - parent == NULL\n"},
    };
    for (const auto& [dscr, message] : cases) {
        const std::unique_ptr<WidgetBase> widget(pTheWidgetFactory->Create(dscr.className, nullptr, "w"));
        LogCatcher log;
        EXPECT_FALSE(widget->GetReal()->Create());
        EXPECT_EQ(log.Take(), message);
        EXPECT_EQ(widget->GetReal()->GetCanvas(), Rect(0, 0, 100, 100));
        window.root->AddChild(widget.get());
        EXPECT_TRUE(widget->GetReal()->Create());
        window.root->RemoveChild(widget.get());
    }
}

TEST_F(HalvesTest, ContainersAnswerWhereTheyWerePressed)
{
    WidgetBase* panel =
        window.Make(ContainerWidget, "panel", {{nDimension, "200,200"}, {nPosition, "20,30"}});
    WidgetBase* inner =
        window.Make(ContainerWidget, "inner", {{nDimension, "50,50"}, {nPosition, "10,10"}}, panel);
    EXPECT_EQ(window.Get(inner, nContainerSelPosAbs), "30,40");
    window.Press(inner, {3, 4});
    EXPECT_EQ(window.told.Take("panel"), "");
    EXPECT_EQ(window.Get(panel, nContainerSelPos), "0,0");
    EXPECT_EQ(window.Get(inner, nContainerSelPos), "3,4");
    EXPECT_EQ(window.Get(inner, nContainerSelPosAbs), "33,44");

    // Its children go on working.
    panel->PropSet(nState, nDisabled);
    window.Press(panel, {100, 100});
    EXPECT_EQ(window.told.Take(), "");
    window.Press(inner, {3, 4});
    EXPECT_EQ(window.told.Take("PRESSED"), "inner.CB_PRESSED;");
}

// A widget's forms are active while it is on the screen.
TEST_F(HalvesTest, TellOnceWhenTheyComeOnTheScreenAndGo)
{
    WidgetBase* frame = MakeWithForm(nCWindow, "frame", window.root.get());
    WidgetBase* panel = MakeWithForm(nCContainer, "panel", frame);
    WidgetBase* inner = MakeWithForm(nCContainer, "inner", panel);
    WidgetBase* other = MakeWithForm(nCContainer, "other", panel);
    frame->Activate();
    panel->Show(false);
    EXPECT_EQ(window.told.Take(), "");
    frame->Show(false);
    EXPECT_EQ(window.told.Take(),
              "form.Activate frame;form.Activate panel;form.Activate inner;form.Activate other;");
    panel->Show(false);
    panel->ToFront();
    EXPECT_EQ(window.told.Take(), "");
    inner->Hide(false);
    EXPECT_EQ(window.told.Take(), "form.Deactivate inner;");
    panel->Hide(false);
    EXPECT_EQ(window.told.Take(), "form.Deactivate panel;form.Deactivate other;");

    // A form may take down any window, that of the event and those around it too.
    struct
    {
        const char* what;
        std::function<void()> act;
    } const cases[] = {
        {"itself", [&] { inner->Unactivate(); }},
        {"the next", [&] { other->Unactivate(); }},
        {"the parent", [&] { panel->Unactivate(); }},
        {"the frame", [&] { frame->Unactivate(); }},
        {"the frame, and again",
         [&] {
             frame->Unactivate();
             frame->Activate();
             frame->Show(false);
         }},
    };
    LogCatcher log;
    for (const auto& [what, act] : cases)
        for (WidgetBase* shown : {frame, panel}) {
            SCOPED_TRACE(std::string(what) + " while showing " + shown->GetName());
            frame->Unactivate();
            frame->Activate();
            if (shown == panel) {
                frame->Show(false);
                panel->Hide(false);
            }
            int calls = 0;
            form.react = [&](const std::string& call) {
                if (call == "Activate inner" && ++calls == 1)
                    act();
            };
            shown->Show(false);
            EXPECT_GT(calls, 0);
            form.react = nullptr;
            window.Dispatch();
        }
    frame->Unactivate();
    frame->Activate();
    frame->Show(false);
    window.Dispatch();
    EXPECT_TRUE(window.Native(other)->IsShownOnScreen());
    window.root->DestroyChild(frame);
}

TEST_F(HalvesTest, MayTakeDownTheirNeighboursWhenTheyComeOnTheScreen)
{
    WidgetBase* panel = window.Make(ContainerWidget, "panel", {{nDimension, "300,300"}});
    const auto make = [&](const char* className, const char* name) {
        WidgetBase* widget = MakeWithForm(className, name, panel);
        widget->Activate();
        return widget;
    };
    WidgetBase* frame = make(nCWindow, "frame");
    form.react = [&](const std::string& call) {
        if (call == "Activate frame")
            panel->Unactivate();
    };
    frame->Show(false);
    window.Dispatch();
    EXPECT_FALSE(frame->GetReal()->IsCreated());

    panel->Activate();
    panel->Hide(false);
    make(nCContainer, "first");
    make(nCContainer, "second");
    WidgetBase* third = make(nCContainer, "third");
    form.react = [&](const std::string& call) {
        if (call == "Activate second")
            third->Unactivate();
    };
    panel->Show(false);
    EXPECT_FALSE(third->GetReal()->IsCreated());
    form.react = nullptr;
}

// The toolkit reports the loss of the focus while it is still hiding the panel.
TEST_F(HalvesTest, MayBeTakenDownWhileTheyAreBeingHidden)
{
    WidgetBase* panel = window.Make(ContainerWidget, "panel", {{nDimension, "200,200"}});
    auto* field = new wxTextCtrl(window.Native(panel), wxID_ANY);
    field->SetFocus();
    window.Dispatch(100);
    field->Bind(wxEVT_KILL_FOCUS, [&](wxFocusEvent& event) {
        event.Skip();
        panel->Unactivate();
    });
    panel->Hide(false);
    window.Dispatch();
    EXPECT_FALSE(panel->GetReal()->IsCreated());
}

// Its native window waits for the end of the event, and may go on with it.
TEST_F(HalvesTest, ReportNothingOnceTheirWindowIsTakenDown)
{
    for (const bool isDeleted : {false, true}) {
        WidgetBase* panel = window.Make(ContainerWidget, "panel");
        const XopOwner owner(static_cast<const RealWidgetImpl&>(*panel->GetReal()));
        window.react["panel.CB_PRESSED"] = [&] {
            isDeleted ? (void)window.root->DestroyChild(panel) : panel->Unactivate();
            EXPECT_FALSE(owner.IsPresent());
            owner.Trigger(CbGuiReleased);
        };
        owner.Trigger(CbGuiPressed);
        EXPECT_EQ(window.told.Take(), "panel.CB_PRESSED;");
    }
}

TEST_F(HalvesTest, MayBeDeletedWhenTheyComeOnTheScreenAndGo)
{
    for (const bool comes : {true, false}) {
        WidgetBase* panel = MakeWithForm(nCContainer, "panel", window.root.get());
        panel->Activate();
        comes ? panel->Hide(false) : panel->Show(false);
        form.react = [&](const std::string& call) {
            if (call == (comes ? "Activate panel" : "Deactivate panel"))
                window.root->DestroyChild(panel);
        };
        comes ? panel->Show(false) : panel->Hide(false);
        EXPECT_FALSE(window.root->HasChildren());
        form.react = nullptr;
    }
}

TEST_F(HalvesTest, ComeToTheFrontForEyeAndHand)
{
    const char* const colours[] = {"255,0,0", "0,255,0", "0,0,255"};
    for (const WidgetDscr* dscr : {&ContainerWidget, &WindowWidget}) {
        SCOPED_TRACE(dscr->className);
        WidgetBase* widgets[3];
        for (int i = 0; i < 3; ++i)
            widgets[i] =
                window.Make(*dscr, std::to_string(i),
                            {{nDimension, "100,100"}, {nPosition, "50,50"}, {nFillColor, colours[i]}});
        EXPECT_EQ(ScreenPixel({70, 70}), *wxBLUE);
        widgets[0]->ToFront();
        EXPECT_EQ(ScreenPixel({70, 70}), *wxRED);
        EXPECT_EQ(PlaceOf(widgets[0]), "50,50,100,100");
        window.frame->Press(window.frame, {70, 70});
        EXPECT_EQ(window.told.Take("_PRESSED"), dscr == &ContainerWidget ? "0.CB_PRESSED;" : "");
        widgets[0]->ToBack();
        EXPECT_EQ(ScreenPixel({70, 70}), *wxBLUE);
        widgets[2]->ToBack();
        EXPECT_EQ(ScreenPixel({70, 70}), *wxGREEN);
        for (WidgetBase* widget : widgets)
            window.root->DestroyChild(widget);
        window.Dispatch();
    }
}

// By this the toolkit loses the press: it ends as when the container is hidden.
TEST_F(HalvesTest, APressMayBringItsContainerToTheFront)
{
    WidgetBase* panel = window.Make(ContainerWidget, "panel", {{nDimension, "200,200"}});
    WidgetBase* key = window.Make(ContainerWidget, "key", {{nDimension, "50,50"}}, panel);
    window.Make(ContainerWidget, "other", {{nDimension, "50,50"}, {nPosition, "100,100"}});
    window.react["key.CB_PRESSED"] = [&] { panel->ToFront(); };
    window.Hold(key, {5, 5});
    window.Dispatch(200);
    EXPECT_EQ(window.told.Take(), "key.CB_PRESSED;key.CB_RELEASED;");
    window.Release();
    EXPECT_EQ(window.told.Take(), "");
    window.react.clear();
    window.Press(key, {5, 5});
    EXPECT_EQ(window.told.Take(), "key.CB_PRESSED;key.CB_REPEATED;key.CB_RELEASED;key.CB_ACTIVATED;");
}

TEST_F(HalvesTest, FramesKeepTheirPlaceAndWhatFloatsOnThem)
{
    WidgetBase* frame = window.Make(
        WindowWidget, "frame", {{nDimension, "300,300"}, {nPosition, "100,120"}, {nFillColor, "255,0,0"}});
    WidgetBase* panel =
        window.Make(ContainerWidget, "panel",
                    {{nDimension, "50,50"}, {nPosition, "10,10"}, {nFillColor, "0,255,0"}}, frame);
    EXPECT_EQ(PlaceOf(panel), "10,10,50,50") << "an only child is not stretched";
    EXPECT_EQ(panel->GetReal()->GetAbsPos(), Point(110, 130));
    EXPECT_EQ(ScreenPixel({105, 125}), *wxRED);
    EXPECT_EQ(ScreenPixel({115, 135}), *wxGREEN);
    EXPECT_EQ(window.Native(frame)->GetLabel(), "frame");

    WidgetBase* floating =
        window.Make(WindowWidget, "floating",
                    {{nDimension, "40,40"}, {nPosition, "110,130"}, {nFillColor, "0,0,255"}}, frame);
    EXPECT_EQ(ScreenPixel({115, 135}), *wxBLUE);
    frame->ToFront();
    EXPECT_EQ(ScreenPixel({115, 135}), *wxBLUE);
    window.Press(panel, {45, 45});
    window.Dispatch(100);
    EXPECT_EQ(ScreenPixel({115, 135}), *wxBLUE);
    EXPECT_EQ(wxGetTopLevelParent(wxWindow::FindFocus()), window.Native(frame));
    frame->Hide(false);
    window.Dispatch();
    frame->Show(false);
    EXPECT_EQ(ScreenPixel({115, 135}), *wxBLUE);
    EXPECT_EQ(frame->GetReal()->GetAbsPos(), Point(100, 120));

    window.Native(frame)->Close();
    EXPECT_EQ(ScreenPixel({115, 135}), *wxBLUE);
    frame->Unactivate();
    EXPECT_FALSE(frame->GetReal()->IsCreated());
    EXPECT_FALSE(floating->GetReal()->IsCreated());
    EXPECT_NE(ScreenPixel({115, 135}), *wxBLUE);
}

// The display tells of the first showing when the frame is hidden again.
TEST_F(HalvesTest, FramesAppearAfterTheyWereShownForNoTime)
{
    WidgetBase* frame =
        window.Make(WindowWidget, "frame", {{nDimension, "100,100"}, {nFillColor, "255,0,0"}});
    frame->Hide(false);
    EXPECT_NE(ScreenPixel({50, 50}), *wxRED);
    frame->Show(false);
    EXPECT_EQ(ScreenPixel({50, 50}), *wxRED);
}

// The screen would stand still for minutes.
TEST_F(HalvesTest, NoFrameIsMuchLargerThanTheScreen)
{
    WidgetBase* frame = window.Make(WindowWidget, "frame", {{nDimension, "40000,300"}});
    const auto size = [&] { return window.Native(frame)->GetSize(); };
    EXPECT_EQ(size(), wxSize(2 * wxGetDisplaySize().x, 300));
    EXPECT_EQ(window.Get(frame, nDimension), "40000,300");
    frame->PropSet(nDimension, "200,40000");
    EXPECT_EQ(size(), wxSize(200, 2 * wxGetDisplaySize().y));
}

// All in one call, as in an action list: nothing of it is on the screen yet.
TEST_F(HalvesTest, TheShadeDarkensWhatIsShownNow)
{
    WidgetBase* closed =
        window.Make(WindowWidget, "closed",
                    {{nDimension, "200,200"}, {nPosition, "100,100"}, {nFillColor, "255,255,255"}});
    WidgetBase* below =
        window.Make(WindowWidget, "below",
                    {{nDimension, "150,150"}, {nPosition, "100,100"}, {nFillColor, "255,255,255"}});
    closed->ToFront();
    ASSERT_EQ(ScreenPixel({105, 105}), *wxWHITE);

    closed->Unactivate();
    below->PropSet(nFillColor, "255,0,0");
    below->SetDim({200, 200});
    window.Make(ContainerWidget, "panel",
                {{nDimension, "50,50"}, {nPosition, "50,50"}, {nFillColor, "0,255,0"}}, below);
    window.Make(WindowWidget, "opened",
                {{nDimension, "50,50"}, {nPosition, "200,200"}, {nFillColor, "0,0,255"}}, below);
    auto* popup = new GuestFrame(nullptr, "", {120, 120}, {20, 20}, wxFRAME_TOOL_WINDOW);
    popup->Show();
    auto* cover = static_cast<WidgetContainer*>(pTheWidgetFactory->Create(nCWindow, nullptr, ""));
    below->AddChild(cover);
    cover->SetArea({100, 100, 200, 200});
    WidgetBase* shade = pTheWidgetFactory->Create(nCShade, nullptr, "");
    cover->AddChild(shade);
    shade->SetDim({200, 200});
    cover->Activate();
    shade->PropSet(nShadePos, below->GetReal()->GetAbsPos().GetString());
    shade->PropSet(nTriggerEvent, nYes);
    cover->Show(false);
    popup->Destroy();

    EXPECT_EQ(ScreenPixel({110, 110}), wxColour(160, 0, 0));
    EXPECT_EQ(ScreenPixel({130, 130}), wxColour(160, 0, 0)) << "popups don't stay";
    EXPECT_EQ(ScreenPixel({160, 160}), wxColour(0, 160, 0));
    EXPECT_EQ(ScreenPixel({210, 210}), wxColour(0, 0, 160));
    below->PropSet(nFillColor, "0,0,0");
    shade->PropSet(nShadePos, "0,0");
    EXPECT_EQ(ScreenPixel({110, 110}), wxColour(160, 0, 0)) << "it keeps its picture";
    shade->SetDim({250, 250});
    window.Press(shade, {5, 5});
    EXPECT_EQ(window.told.Take(), "");
}

// The desktop's settings may change at any time.
TEST_F(HalvesTest, LeaveNoInputMethodBehindThatTheSettingsStillTellOfAChange)
{
    WidgetBase* dialog = window.Make(WindowWidget, "dialog", {{nDimension, "300,300"}});
    WidgetBase* key = window.Make(
        LabelWidget, "key",
        {{nDimension, "100,100"}, {"AN_TIMER_ENABLE", nYes}, {"AN_LONGPRESSED_TIME", "600"}}, dialog);
    WidgetBase* overlay = window.Make(TooltipWidget, "overlay", {{nVisible, nNo}, {nDimension, "300,300"}});
    const struct
    {
        const char* what;
        std::function<void()> open, close;
    } cases[] = {
        {"a key's countdown",
         [&] {
             window.Hold(key, {50, 50});
             window.Dispatch(380);
         },
         [&] { window.Release(); }},
        {"a tooltip's text",
         [&] {
             overlay->PropSet(nVisible, nYes);
             overlay->PropSet(nTooltipShow, "\\Help");
         },
         [&] { overlay->PropSet(nTooltipShow, ""); }},
        {"a dialog", [] {}, [&] { dialog->Unactivate(); }},
    };
    GtkSettings* const settings = gtk_settings_get_default();
    for (const auto& [what, open, close] : cases) {
        SCOPED_TRACE(what);
        open();
        window.Dispatch(50);
        close();
        window.Dispatch(50);
        for (const char* method : {"gtk-im-context-simple", ""})
            g_object_set(settings, "gtk-im-module", method, nullptr);
    }
}
