/*
 * Tests the handling of presses apart from any particular widget: a plain bitmap button gets a
 * WidgetEvtGen, and a small widget class is built around it. Presses run through the generator,
 * whose codes the window passes to its owner, which sends the widget's callbacks. The tests follow
 * these through press, repetition, long press and release, and look for the popup of the countdown
 * or activity display. Several change, hide or close the widget from inside a callback, where the
 * press is still under way.
 */
#include "platform/widget_evt_gen.h"

#include "platform/xop.h"
#include "support/log_catcher.h"
#include "support/widget_window.h"

#include <gtest/gtest.h>
#include <gtk/gtk.h>
#include <wx/bmpbuttn.h>

namespace {

// A button: of all windows, the toolkit does most with its presses.
class PressWindow : public wxBitmapButton
{
public:
    // The owner is copied into the handler, so the handler does not depend on the caller's object.
    // Moves are written to the protocol as well; every code, moves included, goes on to the owner.
    PressWindow(wxWindow* parent, const XopOwner& owner)
        : wxBitmapButton(parent, wxID_ANY, wxBitmap(9, 9)), m_press(this, [owner, this](int code) {
              if (code == WidgetEvtGen::Moved)
                  Protocol::Add("moved " + m_press.GetPresentPoint().GetString() + " " +
                                m_press.GetSweptRect().GetString());
              owner.TriggerPress(code);
          })
    {
    }
    WidgetEvtGen m_press;
};

// Any state but enabled switches the presses off, so locked and disabled act alike here.
constexpr XopSetter<PressWindow> kProps[] = {
    {nState, [](auto& window, auto& state) { window.m_press.SetEnabled(state == nEnabled); }},
};
constexpr XopDscr<PressWindow> kPressHalf{.name = "XopPress", .props = kProps};

constexpr auto kPressProps = PropTable({
    {PropActionDisplay, nNo},
    {PropDim, "100,100"},
    {PropLongpressedTime, "600"},
    {PropPos, "300,300"},
    {PropState, nEnabled},
    {PropTimerEnable, nNo},
});
constexpr WidgetDscr kPressWidget{
    .className = "WC_PRESS",
    .create = CreateWidget<WidgetBase>,
    .props = kPressProps,
    .callbacks = kPressCallbacks,
};

class PressTest : public testing::Test
{
protected:
    WidgetWindow window{{&kPressWidget, [](WidgetBase* widget) -> RealWidgetBase* {
                             return new Xop<PressWindow>(widget, kPressHalf);
                         }}};
    // Must stay below window, which has to exist when this initializer runs.
    WidgetBase* key = window.Make(kPressWidget, "key");

    // The popup, if one is shown.
    static wxWindow* Popup()
    {
        // The popup is known only by the end of its label, since the tests hold no pointer to it.
        for (wxWindow* frame : wxTopLevelWindows)
            if (frame->IsShown() && frame->GetLabel().EndsWith(" Window"))
                return frame;
        return nullptr;
    }
};

// The first repetition comes at once with the press, without waiting.
const std::string kDown = "key.CB_PRESSED;key.CB_REPEATED;";
const std::string kUp = "key.CB_RELEASED;key.CB_ACTIVATED;";

} // namespace

TEST_F(PressTest, ReportsPressReleaseAndRepetition)
{
    for (int press = 1; press <= 3; ++press) { // the fast ones arrive as double and triple clicks
        window.Press(key, {10, 10});
        EXPECT_EQ(window.told.Take(), kDown + kUp) << press;
    }

    window.Hold(key, {10, 10});
    window.Dispatch(151 + 151 + 70);
    EXPECT_EQ(window.told.Take(), kDown + "key.CB_REPEATED;key.CB_REPEATED;");
    window.Release();
    EXPECT_EQ(window.told.Take(), kUp);
    window.Dispatch(200);
    EXPECT_EQ(window.told.Take(), "");
}

TEST_F(PressTest, EndsWhenThePointerLeaves)
{
    window.Hold(key, {10, 10});
    window.Move(key, {20, 5});
    // The present point comes first, then the area swept so far, here between the press at 10,10
    // and 20,5.
    EXPECT_EQ(window.told.Take(), kDown + "moved 20,5 10,5,10,6;");
    window.Move(key, {-30, 5});
    // A press that ends outside is released but not activated, and coming back starts nothing new.
    EXPECT_EQ(window.told.Take(), "key.CB_RELEASED;");
    window.Move(key, {20, 5});
    window.Release();
    EXPECT_EQ(window.told.Take(), "");

    window.Hold(key, {10, 10});
    window.Move(key, {-30, 5});
    window.told.Take();
    window.Release();
    EXPECT_EQ(window.told.Take(), "");
}

// 600 ms make steps of 150: the long press comes after 300 + 3 * 150.
TEST_F(PressTest, CountsDownToTheLongPress)
{
    key->PropSet("AN_TIMER_ENABLE", nYes);
    key->PropSet("AN_ACTION_DISPLAY", nCountdown);
    window.Hold(key, {10, 10});
    EXPECT_FALSE(Popup());
    // 380 lies after the first 300 and before the step at 450, so the popup still shows 3. At 530
    // it shows 2, and at 830 the long press, due at 750, has been told.
    window.Dispatch(380);
    ASSERT_TRUE(Popup());
    EXPECT_EQ(Popup()->GetChildren().GetFirst()->GetData()->GetLabel(), " 3 ");
    window.Dispatch(150);
    EXPECT_EQ(Popup()->GetChildren().GetFirst()->GetData()->GetLabel(), " 2 ");
    EXPECT_EQ(window.told.Take("LONG"), "");
    window.Dispatch(300);
    EXPECT_FALSE(Popup());
    EXPECT_EQ(window.told.Take("LONG"), "key.CB_PRESSED_LONG;");
    window.Dispatch(200);
    EXPECT_NE(window.told.Take(), "") << "the repetition goes on";
    window.Release();
    // After a long press, release and activation are told in their long forms instead of the usual
    // ones.
    EXPECT_EQ(window.told.Take(), "key.CB_RELEASED_LONG;key.CB_ACTIVATED_LONG;");
}

TEST_F(PressTest, EndsTheCountdownWhenActivityIsToBeShown)
{
    key->PropSet("AN_TIMER_ENABLE", nYes);
    key->PropSet("AN_LONGPRESSED_TIME", "4");
    window.Hold(key, {10, 10});
    // Runs within Hold already, at the first repetition. From then on no long press comes, though
    // 500 is far beyond the time of 4, and the release is told in its usual form.
    window.react["key.CB_REPEATED"] = [&] { key->PropSet("AN_ACTION_DISPLAY", "S_SHOW_ACTIVITY"); };
    window.Dispatch(500);
    EXPECT_EQ(window.told.Take(), kDown + "key.CB_REPEATED;");
    window.Release();
    EXPECT_EQ(window.told.Take(), kUp);
}

TEST_F(PressTest, ShowsActivityAfterTheRelease)
{
    key->PropSet("AN_ACTION_DISPLAY", "S_SHOW_ACTIVITY");
    key->PropSet("AN_TIMER_ENABLE", nYes);
    bool shown = false;
    window.react["key.CB_RELEASED"] = [&] {
        // The popup is already up when the release is told; the two changes of state below then
        // hide it.
        shown = Popup();
        key->PropSet(nState, nDisabled);
        key->PropSet(nState, nEnabled);
    };
    window.Press(key, {10, 10});
    EXPECT_TRUE(shown);
    EXPECT_FALSE(Popup()) << "a change of the state hides it";

    // Otherwise the reaction would hide the popup of the next release too.
    window.react.clear();
    window.Hold(key, {10, 10});
    window.Dispatch(500);
    // Nothing was taken since the first press, so the text covers both. While activity is shown,
    // holding for 500 adds no repetition.
    EXPECT_EQ(window.told.Take("REPEATED"), "key.CB_REPEATED;key.CB_REPEATED;") << "one for each press";
    window.Release();
    EXPECT_TRUE(Popup());
    window.Dispatch(200);
    EXPECT_FALSE(Popup());

    key->PropSet(nState, nDisabled);
    window.Press(key, {10, 10});
    EXPECT_FALSE(Popup()) << "nothing comes of this press";
}

TEST_F(PressTest, ShowsActivityAboveTheFinger)
{
    WidgetBase* const panel = window.Make(WindowWidget, "panel", {{nDimension, "500,500"}});
    WidgetBase* const inside = window.Make(
        kPressWidget, "inside", {{"AN_ACTION_DISPLAY", "S_SHOW_ACTIVITY"}, {"AN_TIMER_ENABLE", nYes}}, panel);
    for (const wxPoint& place : {wxPoint(), wxPoint(40, 60)}) {
        // Moves the native window directly, so the popup has to follow where the panel really
        // stands.
        gdk_window_move(gtk_widget_get_window(window.Native(panel)->GetHandle()), place.x, place.y);
        window.Press(inside, {10, 10});
        ASSERT_TRUE(Popup());
        // The popup stands 25 left of and 70 above the pressed point: 285,250 for a panel at 0,0
        // and 325,310 at 40,60.
        EXPECT_EQ(Popup()->GetPosition(), place + wxPoint(300 + 10 - 25, 300 + 10 - 70));
        window.Dispatch(200);
    }
}

TEST_F(PressTest, DisablingStopsTheRepetitionButNotThePress)
{
    // Even the repetition that comes with the press is left out, but the press still ends with
    // release and activation. Only the next press is ignored.
    window.react["key.CB_PRESSED"] = [&] { key->PropSet(nState, nDisabled); };
    window.Hold(key, {10, 10});
    window.Dispatch(200);
    EXPECT_EQ(window.told.Take(), "key.CB_PRESSED;");
    window.Release();
    EXPECT_EQ(window.told.Take(), kUp);
    window.Press(key, {10, 10});
    EXPECT_EQ(window.told.Take(), "");
}

// The end of the press comes when whoever hid the window has finished.
TEST_F(PressTest, HidingEndsThePressAfterwards)
{
    const struct
    {
        const char* event;
        std::string before;
    } cases[] = {
        {"key.CB_PRESSED", "key.CB_PRESSED;"},
        {"key.CB_REPEATED", kDown},
    };
    WidgetBase* panel = window.Make(ContainerWidget, "panel", {{nDimension, "500,500"}});
    for (const auto& [event, before] : cases) {
        SCOPED_TRACE(event);
        // Has the same name as the fixture's key, so the expected texts fit it as well.
        WidgetBase* inside = window.Make(kPressWidget, "key", {}, panel);
        window.react[event] = [&] {
            panel->Hide(false);
            // Written after the hiding but still inside the callback: the release that follows it
            // in the text was told only later.
            Protocol::Add("hidden");
        };
        window.Hold(inside, {10, 10});
        window.Dispatch(200);
        EXPECT_EQ(window.told.Take(), before + "hidden;key.CB_RELEASED;");
        window.Release();
        EXPECT_EQ(window.told.Take(), "");
        window.react.clear();
        panel->Show(false);
        window.Press(inside, {10, 10});
        EXPECT_EQ(window.told.Take(), kDown + kUp);
        // Makes room for the next row, which creates a key of the same name.
        static_cast<WidgetContainer*>(panel)->DestroyChild(inside);
    }
}

// Whatever was still due after the closing callback is dropped, even when the widget opens again
// at once: closing at the release leaves out the activation.
TEST_F(PressTest, AWidgetMayCloseItselfAndOpenAgainInEachCallback)
{
    const struct
    {
        const char* event;
        std::string told;
    } cases[] = {
        {"key.CB_PRESSED", "key.CB_PRESSED;"},           {"key.CB_REPEATED", kDown},
        {"key.CB_RELEASED", kDown + "key.CB_RELEASED;"}, {"key.CB_ACTIVATED", kDown + kUp},
        {"key.CB_PRESSED_LONG", "key.CB_PRESSED_LONG;"},
    };
    key->PropSet("AN_TIMER_ENABLE", nYes);
    for (const bool again : {false, true})
        for (const auto& [event, told] : cases) {
            SCOPED_TRACE(std::string(event) + (again ? " again" : ""));
            LogCatcher output;
            window.react[event] = [&] {
                window.react.clear();
                key->PropSet(nVisible, nNo);
                if (again)
                    key->PropSet(nVisible, nYes);
            };
            window.Hold(key, {10, 10});
            if (event == std::string("key.CB_PRESSED_LONG")) {
                // Beyond the 750 of the long press. The text is taken here, so there may be
                // nothing left to compare below.
                window.Dispatch(850);
                EXPECT_EQ(window.told.Take("LONG"), told);
            }
            window.Release();
            window.Dispatch();
            if (const std::string all = window.told.Take(); !all.empty()) {
                EXPECT_EQ(all, told);
            }
            EXPECT_EQ(key->GetReal()->IsCreated(), again);
            // Opening again inside the callback creates the new window while the old one still
            // exists, and this is logged.
            EXPECT_EQ(output.Take(), again ? "Create before destroyed\n" : "");

            // Opens the widget for the rounds that left it closed, so the tap shows that it works
            // again and the next row starts from a visible key.
            key->PropSet(nVisible, nYes);
            window.told.Take();
            window.Press(key, {10, 10});
            EXPECT_EQ(window.told.Take(), kDown + kUp);
        }
}
