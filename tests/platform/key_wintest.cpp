/*
 * Drives a key widget in a real window and checks the picture it shows, the place of its texts,
 * and the callbacks it sends for presses. The fixture puts pictures of one colour each into the
 * icon pool and makes the key from them, so a colour read back from the frame tells which picture
 * was drawn. Callbacks gather as text in window.told, and Take returns that text and empties it,
 * so each check sees only what came since the last. Handlers in window.react run inside a callback
 * and change the key while it is still busy with the press.
 */
#include "support/config_dir.h"
#include "support/widget_window.h"
#include "widgets/class_table.h"
#include "widgets/key_names.h"

#include <gtest/gtest.h>
#include <wx/textctrl.h>

namespace {

// A white key with three other pictures.
class KeyTest : public testing::Test
{
protected:
    KeyTest()
    {
        // Only the first entry spells out std::pair: the type of the list is deduced from it, and
        // the bare braces after it convert to that type.
        for (const auto& [name, colour] :
             {std::pair("White", 0xffffff), {"Red", 0xff0000}, {"Green", 0x00ff00}, {"Blue", 0x0000ff}}) {
            files.WriteBmp(name, 120, 90, colour);
            pTheIconpool->AddValue(name, files.Path(name));
        }
        key = Make();
    }

    WidgetBase* Make(WidgetBase* container = nullptr)
    {
        return window.Make(KeyWidget, "key",
                           {{nDimension, "120,90"},
                            {nPosition, "20,20"},
                            {nIconInactive, "White"},
                            {nIconInactiveDo, "Red"},
                            {nIconActive, "Green"},
                            {nIconActiveDo, "Blue"}},
                           container);
    }

    // Declared before window and so destroyed after it: the directory object outlives the widgets
    // that use its pictures.
    ConfigDir files;
    WidgetWindow window{{&KeyWidget, RealKey::create}};
    WidgetBase* key;
};

const std::string kTap = "key.CB_PRESSED;key.CB_RELEASED;key.CB_ACTIVATED;";

} // namespace

// A locked key shows its plain active picture even while held. A disabled one is covered by a veil
// that paints every other pixel white, so only that row expects two different neighbours.
TEST_F(KeyTest, ShowsThePictureOfItsState)
{
    const struct
    {
        const char *toggleState, *state;
        bool held;
        wxColour colour, next; // of two neighbours
    } cases[] = {
        {nStateInactive, nEnabled, false, *wxWHITE, *wxWHITE},
        {nStateInactive, nEnabled, true, *wxRED, *wxRED},
        {"S_WAITING_ON", nEnabled, false, *wxGREEN, *wxGREEN},
        {"S_WAITING_ON", nEnabled, true, *wxBLUE, *wxBLUE},
        {nStateActive, nLocked, true, *wxGREEN, *wxGREEN},
        {nStateActive, nDisabled, true, *wxWHITE, *wxGREEN},
    };
    for (const auto& [toggleState, state, held, colour, next] : cases) {
        SCOPED_TRACE(std::string(toggleState) + ' ' + state + (held ? " held" : ""));
        key->PropSet(nToggleState, toggleState);
        key->PropSet(nState, state);
        if (held)
            window.Hold(key, {5, 5});
        const wxImage picture = window.frame->Picture(window.Native(key));
        EXPECT_EQ(ColourAt(picture, {40, 40}), colour);
        EXPECT_EQ(ColourAt(picture, {41, 40}), next);
        window.Release();
    }
    // The key is still active and disabled from the last row. 118 + 88 is even like 40 + 40, and
    // 119 + 88 is odd like 41 + 40, so the veil keeps its pattern here.
    key->PropSet(nDimension, "200,150");
    const wxImage picture = window.frame->Picture(window.Native(key));
    EXPECT_EQ(ColourAt(picture, {118, 88}), *wxWHITE) << "the veil grows with the key";
    EXPECT_EQ(ColourAt(picture, {119, 88}), *wxGREEN);
}

TEST_F(KeyTest, PutsEachTextInItsPlace)
{
    const struct
    {
        const char *attribute, *text;
        int x, y; // where the middle of the text stands: -1 left or top, 0 in the middle, 1 right or bottom
    } cases[] = {
        {nKeyText, "H", 0, 0},     {nKeyText, "H\n", 0, -1},  {nKeyText, "\nH", 0, 1},
        {nShiftText, "H", -1, -1}, {nNormalText, "H", -1, 1}, {nAltGrText, "H", 1, 1},
    };
    // Twice the distance between the middle of the ink and the middle of the room, which avoids
    // halves. Up to 5 pixels off count as the middle: start 50, length 10 in 120 gives -10 and so
    // 0, start 49 gives -12 and so -1.
    const auto side = [](int start, int length, int room) {
        const int off = 2 * start + length - room;
        return off < -10 ? -1 : off > 10 ? 1 : 0;
    };
    for (const auto& [attribute, text, x, y] : cases) {
        SCOPED_TRACE(std::string(attribute) + ' ' + text);
        key->PropSet(attribute, text);
        const wxRect ink = InkOf(window.frame->Picture(window.Native(key)), *wxWHITE);
        // An empty rectangle at 0,0 would pass for top left, which is what the shift text expects.
        EXPECT_FALSE(ink.IsEmpty());
        EXPECT_EQ(side(ink.x, ink.width, 120), x);
        EXPECT_EQ(side(ink.y, ink.height, 90), y);
        key->PropSet(attribute, "");
    }
    key->PropSet(nKeyText, "HHHHHHHHHHHHHHHHHHHH");
    EXPECT_LE(InkOf(window.frame->Picture(window.Native(key)), *wxWHITE).x, 4) << "a long text can be read";
}

TEST_F(KeyTest, ReportsPressesAndRepeatsWhileItIsHeld)
{
    window.Press(key, {5, 5});
    window.Press(key, {5, 5}); // arrives as a double click
    EXPECT_EQ(window.told.Take(), kTap + kTap);

    window.Hold(key, {5, 5});
    window.Dispatch(600);
    EXPECT_EQ(window.told.Take(), "key.CB_PRESSED;");
    // The first repetition falls between 600 and 800 after the press.
    window.Dispatch(200);
    EXPECT_EQ(window.told.Take(), "key.CB_REPEATED;");
    window.Move(key, {-10, 5});
    EXPECT_EQ(window.told.Take(), "key.CB_RELEASED;");
    // Coming back with the button still down does not resume the press: neither a repetition nor
    // an activation follows.
    window.Move(key, {5, 5});
    window.Dispatch(250);
    window.Release();
    EXPECT_EQ(window.told.Take(), "");
}

TEST_F(KeyTest, LeavesTheFocusToTheFieldThatItTypesInto)
{
    auto* field = new wxTextCtrl(window.frame, wxID_ANY, "", {300, 20});
    field->SetFocus();
    window.Dispatch(50);
    window.Press(key, {5, 5});
    EXPECT_EQ(window.told.Take(), kTap);
    EXPECT_EQ(wxWindow::FindFocus(), field);
}

// The toolkit may tell a fast second press twice, the second time to the key that the first has shown.
TEST_F(KeyTest, TakesAPressThatIsToldTwiceOnce)
{
    WidgetBase* other = window.Make(KeyWidget, "other");
    wxMouseEvent press(wxEVT_LEFT_DOWN), again(wxEVT_LEFT_DCLICK);
    // The equal time marks both events as one press, although they go to different keys.
    for (wxMouseEvent* event : {&press, &again})
        event->SetTimestamp(77);
    window.Native(key)->ProcessWindowEvent(press);
    window.Native(other)->ProcessWindowEvent(again);
    EXPECT_EQ(window.told.Take(), "key.CB_PRESSED;");
}

// Otherwise a key would type without end.
TEST_F(KeyTest, StopsWhenItsOwnPressLocksOrHidesIt)
{
    WidgetBase* panel = window.Make(ContainerWidget, "panel", {{nDimension, "300,300"}});
    // The new key has the same name, so its callbacks read the same. It lives in the panel, and
    // hiding the panel takes it along.
    key->Hide(false);
    key = Make(panel);
    const struct
    {
        const char *event, *what;
        std::function<void()> act;
        std::string told;
    } cases[] = {
        {"key.CB_PRESSED", "locked", [&] { key->PropSet(nState, nLocked); }, "key.CB_PRESSED;"},
        {"key.CB_PRESSED", "disabled", [&] { key->PropSet(nState, nDisabled); }, "key.CB_PRESSED;"},
        {"key.CB_REPEATED", "locked", [&] { key->PropSet(nState, nLocked); },
         "key.CB_PRESSED;key.CB_REPEATED;"},
        {"key.CB_PRESSED", "locked for a moment",
         [&] {
             // Unlocked again before the callback returns, the key still reports release and
             // activation, but the repetition stays off.
             key->PropSet(nState, nLocked);
             key->PropSet(nState, nEnabled);
         },
         kTap},
        {"key.CB_PRESSED", "hidden",
         [&] {
             panel->Hide(false);
             Protocol::Add("hidden");
         },
         "key.CB_PRESSED;hidden;key.CB_RELEASED;"},
    };
    for (const auto& [event, what, act, told] : cases) {
        SCOPED_TRACE(std::string(what) + " in " + event);
        window.react[event] = act;
        window.Hold(key, {5, 5});
        // Longer than the wait for the first repetition, so a key that went on typing would show
        // up in the text.
        window.Dispatch(1000);
        window.Release();
        EXPECT_EQ(window.told.Take("e"), told);
        // Must come before the tap below, or the old reaction would lock or hide the key again.
        window.react.clear();
        key->PropSet(nState, nEnabled);
        panel->Show(false);
        EXPECT_EQ(window.Pixel(key, {5, 5}), *wxWHITE) << "it looks released";
        window.Press(key, {5, 5});
        EXPECT_EQ(window.told.Take(), kTap);
    }
}
