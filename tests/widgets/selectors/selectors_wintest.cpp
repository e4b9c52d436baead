// Selectors whose items change, or whose dialog closes, while they are being pressed.
#include "selector_test.h"
#include "support/log_catcher.h"
#include "support/test_form.h"
#include "support/widget_window.h"
#include "widgets/selectors/whistory.h"
#include "widgets/selectors/winsselector.h"
#include "widgets/selectors/wpushselector.h"
#include "widgets/selectors/wregfield.h"
#include "widgets/selectors/wselector.h"
#include "widgets/selectors/wstepselector.h"
#include "widgets/selectors/wtab_line.h"

namespace {

// kReopen ends in a line break because the items of a case are appended to it: the dialog closes,
// opens again and gets its list anew, all within one reaction. kClose is sent alone and needs
// none.
const std::string kClose = "AN_VISIBLE S_NO", kReopen = "AN_VISIBLE S_NO\nAN_VISIBLE S_YES\n";

// One press to try. The selector is made from dscr, takes settings and then items, and is pressed
// at place. When event arrives, the test answers with removal, with removalOfAll plus items, with
// kClose or with kReopen plus items, each in a round of its own.
struct Case
{
    const WidgetDscr& dscr;
    const char* settings;
    std::string items; // all of them, as they come when the dialog opens
    wxPoint place;     // what is pressed
    const char* event; // of the selector, or of its item "a"
    const char* removal;
    // Ends in a line break, since items follow it directly. The register field leaves it empty,
    // because a new CN_ADD_REGISTER replaces the marks that were there.
    const char* removalOfAll = "CN_REMOVE_ALL\n";
};

const char kRows[] = "CN_ADD_ITEM a\nCN_ADD_ITEM b\nCN_ADD_ITEM c\nCN_VIEW_ITEM_FIRST a";
const char kSteps[] = "CN_ADD_ITEM a\nCN_ADD_ITEM b\nCN_ADD_ITEM c\nCN_SELECT_ITEM b";
const char kTabs[] = "CN_ADD_TAB a\nCN_ADD_TAB b";

// Two marks, at 0 and 900 across, so that a lies at the left edge, where the press goes. A single
// mark would stand in the middle.
const char kMarks[] = "CN_ADD_REGISTER 1,,2,a,,0,0,0,0,0,1,0,0,0,b,,900,0,0,0,0,1,0,0,0";

// A place has to lie on its target both as given and 20 further to the right, because the test
// shifts every other press. A new row needs that margin, or its press misses and isHeard stays
// false.
const Case kCases[] = {
    {SelectorWidget::Dscr, "", kRows, {60, 60}, nCBPressed, "CN_REMOVE_ITEM a"},
    {SelectorWidget::Dscr, "", kRows, {60, 60}, nCBReleased, "CN_REMOVE_ITEM a"},
    {SelectorWidget::Dscr, "", kRows, {60, 60}, nCBActivated, "CN_REMOVE_ITEM a"},
    {PushSelectorWidget::Dscr, "", kRows, {100, 120}, nCBActivated, "CN_REMOVE_ITEM a"},
    {InsSelectorWidget::Dscr, "AN_DIM 300,350", kRows, {150, 250}, nCBActivated, "CN_REMOVE_ITEM a"},
    {InsSelectorWidget::Dscr,
     "AN_REC_SELECTABLE S_YES",
     kRows,
     {150, 125},
     "EV_INSSELECTOR_INSERT",
     "CN_REMOVE_ITEM a\nAN_REC_BUTTON S_NO\nAN_REC_BUTTON S_YES"},
    {StepSelectorWidget::Dscr,
     "AN_DIM 100,300",
     kSteps,
     {50, 30},
     "EV_STEPSELECTOR_SEL_CHG",
     "CN_REMOVE_ITEM a\nCN_SELECT_ITEM b"},
    {TabLineWidget::Dscr,
     "AN_DIM 300,80",
     kTabs,
     {30, 30},
     nCBTablineSelect,
     "CN_REMOVE_TAB a",
     "CN_REMOVE_TAB b\nCN_REMOVE_TAB a\n"},
    {RegFieldWidget::Dscr,
     "AN_SELECTABLE S_YES\nAN_ITEM_DIM 80",
     kMarks,
     {30, 120},
     "CB_REGFIELD_SELECTION",
     "CN_ADD_REGISTER",
     ""},
};

constexpr std::initializer_list<WidgetClass> kClasses = {
    {&HistoryWidget::Dscr, RealContainer::create},      {&InsSelectorWidget::Dscr, RealContainer::create},
    {&PushSelectorWidget::Dscr, RealContainer::create}, {&RegFieldWidget::Dscr, RealContainer::create},
    {&SelectorWidget::Dscr, RealContainer::create},     {&StepSelectorWidget::Dscr, RealContainer::create},
    {&TabLineWidget::Dscr, RealContainer::create},
};

struct SelectorWindow : WidgetWindow
{
    SelectorWindow()
        : WidgetWindow({{&ButtonWidget, RealButton::create},
                        {&LabelWidget, RealLabel::create},
                        {&RegMarkWidget, RealRegMark::create},
                        {&TabWidget, RealTab::create}})
    {
        for (const WidgetClass& widgetClass : kClasses)
            pTheWidgetFactory->Register(widgetClass);
    }
};

} // namespace

TEST(Selectors, StandWhateverAPressBringsAbout)
{
    SelectorWindow window;
    int shift = 0;
    for (const Case& c : kCases)
        for (const std::string& reaction :
             {std::string(c.removal), c.removalOfAll + c.items, kClose, kReopen + c.items}) {
            SCOPED_TRACE(std::string(c.dscr.className) + ' ' + c.event + ": " + reaction);
            const LogCatcher log; // tells that windows wait for their end
            WidgetBase* selector = window.Make(c.dscr, "selector", {{nDimension, "300,250"}});
            SetLines(*selector, c.settings);
            SetLines(*selector, c.items);
            const std::string event = c.event;
            // Events of an item reach the form held in the socket of a. The others come from the
            // selector itself, so the window hears them under "selector." and the name of the
            // event.
            const bool isOfItem = event == nCBPressed || event == nCBReleased || event == nCBActivated;
            bool isHeard = false;
            // Runs inside the callback of the press, so the selector loses its items or is hidden
            // while its own code has yet to return from telling.
            const auto react = [&] {
                isHeard = true;
                SetLines(*selector, reaction);
            };
            TestForm form(nullptr, nullptr, "form");
            if (isOfItem) {
                form.Hold(selector->GetChildSocket("a"), false, {c.event});
                form.react = [&](const std::string& call) {
                    if (call == event + " a")
                        react();
                };
            } else {
                window.react["selector." + event] = react;
            }
            // Gives 20, 0, 20, 0 and so on: the place 60,60 is pressed at 80, then at 60, then at
            // 80 again.
            shift = 20 - shift; // near the last press it would be a double click
            window.Press(selector, c.place + wxPoint(shift, 0));
            // Without this, a press that missed its target would pass as one that did no harm.
            EXPECT_TRUE(isHeard);
            // Lets whatever was put off during the press happen while the selector still exists.
            // The second Dispatch does the same for what its destruction leaves behind.
            window.Dispatch();
            // react refers to locals of this round, but the window outlives the round. It has to
            // be forgotten before they go, and before the destruction can bring another event.
            window.react.clear();
            window.root->DestroyChild(selector);
            window.Dispatch();
        }
}

TEST(Selectors, TakeAnyText)
{
    SelectorWindow window;
    const LogCatcher log; // has what isn't there: icons, attributes of items
    const std::string fields = "a,1,2,3,4,5,6,7,8,9,10,11,12,13,14";
    for (const WidgetClass& widgetClass : kClasses) {
        const WidgetDscr& dscr = *widgetClass.dscr;
        WidgetBase* selector = window.Make(dscr, "selector", {{nDimension, "300,250"}});
        ListRdr<std::string> attributes;
        selector->QueryPropList(attributes);
        // fields goes in as c_str() because the braces need one element type, const char*; each
        // text becomes a string afterwards. One selector takes all eleven in turn, so what one
        // text leaves behind is there for the next.
        for (const std::string text : {"", "0,0", "-5,-7", "2147483647,2147483647", "-2147483648,-2147483648",
                                       ",", "S_NO", "x", "a", "9", fields.c_str()}) {
            SCOPED_TRACE(std::string(dscr.className) + ' ' + text);
            for (const CommDef& command : dscr.comms)
                selector->PropSet(command.name, text);
            // An attribute has to accept whatever text it gets, while the result of a command is
            // left open.
            for (const std::string& attribute : attributes)
                EXPECT_TRUE(selector->PropSet(attribute, text));
            // Builds items while the attributes still hold the odd text, so that sizes such as
            // -5,-7 or the limits of a 32-bit int enter the layout before Dispatch and the reading
            // below.
            for (const CommDef& command : dscr.comms)
                selector->PropSet(command.name, fields);
            window.Dispatch();
            for (const std::string& attribute : attributes) {
                std::string value;
                EXPECT_TRUE(selector->PropGet(attribute, value)) << attribute;
            }
        }
        window.root->DestroyChild(selector);
        window.Dispatch();
    }
}
