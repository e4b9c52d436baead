#include "widgets/selectors/wtab_line.h"

#include "selector_test.h"

namespace {

struct TabLineWidgetTest : SelectorTest<TabLineWidget>
{
    TabLineWidgetTest()
    {
        line.AttachCbClient(&client, "CB_TABLINE_SELECT", false);
        line.SetSocket(std::make_unique<WidgetPfSocket>(&line));
    }

    // Place, size, text and missing line of each tab
    std::string Tabs()
    {
        std::string text;
        for (WidgetBase* part : line.Parts()) {
            if (part->GetClassName() != std::string("WC_TAB"))
                continue;
            text += part->GetName() + ' ' + part->GetArea().GetString();
            for (const char* attribute : {"AN_AUTO_TEXT", "AN_LINE_DISABLE"}) {
                std::string value;
                part->PropGet(attribute, value);
                text += ' ' + value;
            }
            text += ';';
        }
        return text;
    }

    TestSelector<TabLineWidget>& line = selector;
};

} // namespace

TEST_F(TabLineWidgetTest, LetsTheSelectedTabStandOut)
{
    line.Activate();
    const struct
    {
        const char *lines, *tabs;
    } cases[] = {
        {"CN_ADD_TAB a,,,5\nCN_ADD_TAB b,,,2\nCN_ADD_TAB c\nCN_ADD_TAB a,x,y,9",
         "a 0,0,110,60 1/5 0;b 110,0,110,60 1/2 0;c 220,0,110,60 1/ 0;"},
        {"CN_CUR_PAGE_TAB b,2\nCN_SELECT_TAB b,x", "a 0,0,110,60  0;b 110,0,110,68 2/2 1;c 220,0,110,60  0;"},
        {"CN_CUR_PAGE_TAB a,3\nCN_CUR_PAGE_TAB b,1",
         "a 0,0,110,60  0;b 110,0,110,68 1/2 1;c 220,0,110,60  0;"},
        {"CN_SELECT_TAB a", "a 0,0,110,68 3/5 1;b 110,0,110,60  0;c 220,0,110,60  0;"},
        {"CN_REMOVE_TAB a,x", "a 0,0,110,68 3/5 1;b 110,0,110,60  0;c 220,0,110,60  0;"},
        {"CN_REMOVE_TAB b", "a 0,0,110,68 3/5 1;c 110,0,110,60  0;"},
        {"AN_TAB_UPSIDE S_NO\nAN_TAB_DIM 80,50\nCN_SELECT_TAB c", "a 0,0,80,50  0;c 0,50,88,50  3;"},
    };
    for (const auto& [lines, tabs] : cases) {
        line.Do(lines);
        EXPECT_EQ(Tabs(), tabs) << lines;
    }
    std::string font;
    line.Find("a")->PropGet("AN_FONT", font);
    EXPECT_EQ(font, "helv8"); // the pages of a tab have little room
}

TEST_F(TabLineWidgetTest, MarksAPressedTabBeforeItReports)
{
    line.Activate();
    line.Do("CN_ADD_TAB a\nCN_ADD_TAB b\nCN_SELECT_TAB a");
    std::string selected;
    client.action = [&] {
        selected = line.Get("AN_LAST_SELECT");
        line.Do("CN_REMOVE_TAB b\nCN_ADD_TAB b"); // while it is still being pressed
    };
    told.Take();
    line.Press("b");
    EXPECT_EQ(told.Take("w CB"), "w CB_TABLINE_SELECT;");
    EXPECT_EQ(selected, "b");
    line.Do("CN_SELECT_TAB a");
    EXPECT_EQ(told.Take("w CB"), "");
}

TEST_F(TabLineWidgetTest, KeepsItsTabsUntilAFormTakesThemAway)
{
    // A column, although the size of the tabs arrives before the direction.
    line.Do("AN_TAB_UPSIDE S_NO");
    line.Activate();
    line.Show(false);
    line.Do("CN_ADD_TAB a\nCN_ADD_TAB b");
    line.Unactivate();
    line.Activate();
    EXPECT_EQ(Tabs(), "a 0,0,110,60 1/ 0;b 0,60,110,60 1/ 0;");
    line.Show(false);

    // The tabs have lost their windows by then.
    TestForm form(nullptr, nullptr, "form");
    form.Hold(line.GetSocket());
    form.react = [this](const std::string& call) {
        if (call.starts_with("Deactivate"))
            line.Do("CN_REMOVE_TAB a\nCN_REMOVE_TAB b");
    };
    line.Unactivate();
    EXPECT_EQ(Tabs(), "");
}
