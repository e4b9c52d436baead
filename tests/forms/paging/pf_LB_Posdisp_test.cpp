#include "forms/paging/pf_LB_Posdisp.h"

#include "support/form_test.h"
#include "support/log_catcher.h"
#include "support/test_selector.h"

namespace {

class LB_Posdisp : public FormTest
{
protected:
    LB_Posdisp() { list.values = {{"AN_HOR_ITEM_CNT", "2"}, {"AN_VER_ITEM_CNT", "2"}}; }

    TestSelector list{runtime, "list"};
};

constexpr char kSection[] = "iact_name = sheets\n"
                            "selector_obj = list\n"
                            "sel_event_name = CB_PRESSED\n"
                            "buffer_lines = 2147483647\n" // all of them
                            "sel_state_val = ColSelected\n"
                            "last_sel_state_val = ColLast\n"
                            "desel_state_val = ColNormal\n";

} // namespace

TEST_F(LB_Posdisp, ShowsSheetsWithTheirMarks)
{
    zeq::machine("new ilistbrowser sheets\nset sheets items a,b\n"
                 "row sheets ItemTable a Text=1207 SheetDim=1019.5,719.49 Info=Operator:Ann,Other:x,Count:2\n"
                 "row sheets ItemTable b Text=1208\n"
                 "row sheets RectTable a Rect=100,50,300,150 Side=sideFront Type=mark / "
                 "Rect=0.25,0.25,1.25,0.5 Side=sideFront / Rect=0,0,0,0 Side=sideBack Type=hole\n"
                 "row sheets ImageTable a Thumbnail=4x3\n"
                 "row sheets state a ItemState=1\nrow sheets state b ItemState=0");
    const auto form = Make<Pf_LB_Posdisp>(std::string(kSection) + "sel_state_prop = AN_FCOLOR\n"
                                                                  "type_color_ass = mark,ColMark\n"
                                                                  "type_color_ass = mark,ColOther\n"
                                                                  "side_border_ass = sideFront,S_LINE_SOLID\n"
                                                                  "info_ass = Operator,AN_WHO,\n"
                                                                  "info_ass = Count,AN_COUNT,number\n"
                                                                  "rule_def = number,RT_FORMAT\n"
                                                                  "rule_param = number,S_AUTO,0.0\n");
    list.Show();
    EXPECT_EQ(
        Told("list.a."),
        "list.a.Enable;list.a.AN_AUTO_TEXT=\\1207;list.a.AN_BMP_MODE=S_YES;list.a.AN_SHEET_DIM=1020,719;"
        "list.a.AN_WHO=Ann;list.a.AN_COUNT=\\2.0;"
        "list.a.CN_ADD_RECT=1,0,200,100,200,100,ColMark,S_LINE_SOLID;"
        "list.a.CN_ADD_RECT=1,1,1,0,1,1,,S_LINE_SOLID;list.a.CN_ADD_RECT=2,0,0,0,0,0,,;"
        "list.a.AN_IMAGE_DATA=4x3;list.a.AN_FCOLOR=ColSelected;");
    EXPECT_EQ(list.Item("b").values["AN_FCOLOR"], "ColNormal");

    const struct
    {
        const char *change, *told;
    } steps[] = {
        {"row sheets ItemTable a Text=1207", ""}, // the same marks
        {"row sheets RectTable a Rect=0,0,10,10 Side=sideBack",
         "list.a.CN_REMOVE_RECT=1,0;list.a.CN_REMOVE_RECT=1,1;list.a.CN_REMOVE_RECT=2,0;"
         "list.a.CN_ADD_RECT=2,0,5,5,10,10,,;"},
        {"row sheets RectTable a", "list.a.CN_REMOVE_RECT=2,0;"},
    };
    for (const auto& [change, told] : steps) {
        SCOPED_TRACE(change);
        zeq::machine(change);
        EXPECT_EQ(Told("_RECT="), told);
    }
    // The machine takes the picture back, and brings another one.
    zeq::machine("row sheets ImageTable a");
    EXPECT_EQ(Told("IMAGE"), "list.a.AN_IMAGE_DATA=0x0;");
    zeq::machine("row sheets RectTable a");
    EXPECT_EQ(Told("IMAGE"), "");
    zeq::machine("row sheets ImageTable a Thumbnail=2x2");
    EXPECT_EQ(Told("IMAGE"), "list.a.AN_IMAGE_DATA=2x2;");

    for (const auto& [state, told] : {std::pair("5", "list.a.AN_FCOLOR=ColLast;"), std::pair("4", ""),
                                      std::pair("2", ""), std::pair("0", "list.a.AN_FCOLOR=ColNormal;")}) {
        zeq::machine(std::string("row sheets state a ItemState=") + state);
        EXPECT_EQ(Told(), told) << state;
    }
    EXPECT_TRUE(form->PropSet("AN_THUMBMODE", "S_NO"));
    EXPECT_TRUE(form->PropSet("AN_THUMBMODE", "S_NO"));
    EXPECT_EQ(Told(), "list.a.AN_BMP_MODE=S_NO;list.b.AN_BMP_MODE=S_NO;");
    std::string mode;
    EXPECT_TRUE(form->PropGet("AN_THUMBMODE", mode));
    EXPECT_EQ(mode, "S_NO");

    runtime.dsplDir = -1; // the operator stands on the other side
    zeq::machine("row sheets RectTable a Rect=100,50,300,150 Side=sideFront");
    EXPECT_EQ(Told("_RECT="), "list.a.CN_ADD_RECT=1,0,-200,-100,200,100,,S_LINE_SOLID;");
}

TEST_F(LB_Posdisp, ShowsNoSheetWithoutData)
{
    zeq::machine("new ilistbrowser sheets\nset sheets items a,b\n"
                 "row sheets ItemTable a Text=1207\nrow sheets ItemTable b Text=1208");
    const auto form = Make<Pf_LB_Posdisp>(kSection);
    list.Show();
    Told();
    zeq::machine("row sheets ItemTable a");
    EXPECT_EQ(Told("REMOVE"), "list.CN_REMOVE_ITEM=a;");
    zeq::machine("row sheets ItemTable a Text=1209");
    EXPECT_EQ(Told("ADD"), "list.CN_ADD_ITEM=a,b;");
}

TEST_F(LB_Posdisp, KeepsTheLockOfASheet)
{
    zeq::machine(
        "new ilistbrowser sheets\nset sheets items a,b,c\nrow sheets ItemTable a Info=Lock:S_DISABLED\n"
        "row sheets ItemTable b Info=Lock:S_ENABLED\nrow sheets ItemTable c Text=1209");
    const auto form = Make<Pf_LB_Posdisp>(std::string(kSection) + "info_ass = Lock,AN_STATE,\n");
    list.Show();
    EXPECT_EQ(Told("AN_STATE"), "list.a.AN_STATE=S_DISABLED;list.b.AN_STATE=S_ENABLED;");
    zeq::machine("set sheets enable 0\nrow sheets ItemTable b Info=Lock:S_ENABLED");
    EXPECT_EQ(Told("AN_STATE"), "list.b.AN_STATE=S_DISABLED;") << "opened in a locked list";
    zeq::machine("set sheets enable 1");
    EXPECT_EQ(Told(), "list.Enable;list.a.AN_STATE=S_DISABLED;list.b.AN_STATE=S_ENABLED;list.c.Enable;");
}

TEST_F(LB_Posdisp, LetsAPictureOfAFaultySheetBeChosen)
{
    zeq::machine(
        "new ilistbrowser sheets\nset sheets items a\nrow sheets ItemTable a Text=1207\n"
        "row sheets RectTable a Rect=0,0,2,2 RectName=spot RectColor=1 / Rect=2,0,4,2 RectName=spot\n"
        "row sheets ImageTable a Thumbnail=4x3 ThumbnailCenter=5x3 ThumbnailRight=6x3\n"
        "row sheets state a ItemName=a.1 ItemState=0 / ItemName=a.2 ItemState=0 / ItemName=a.3 "
        "ItemState=0");
    const auto form = Make<Pf_LB_Posdisp>(std::string(kSection) + "extended_mode = S_YES\n"
                                                                  "sel_subitem_name = AN_SEL_COLUMN\n"
                                                                  "sel_state_prop_left = AN_LEFT\n"
                                                                  "sel_state_prop_center = AN_CENTER\n"
                                                                  "info_ass = rectcol,,colour\n"
                                                                  "rule_def = colour,RT_STR_CONVERT\n"
                                                                  "rule_param = colour,1,ColFault\n");
    list.Show();
    EXPECT_EQ(Told("list.a."),
              "list.a.Enable;list.a.AN_AUTO_TEXT_CENTER=\\1207;list.a.AN_SHEET_DIM=0,0;"
              "list.a.CN_ADD_RECT=spot,1,1,2,2,ColFault;list.a.CN_ADD_RECT=spot2,3,1,2,2,;"
              "list.a.AN_IMAGE_DATA_LEFT=4x3;list.a.AN_IMAGE_DATA_CENTER=5x3;list.a.AN_IMAGE_DATA_RIGHT=6x3;"
              "list.a.AN_LEFT=ColNormal;list.a.AN_CENTER=ColNormal;");
    zeq::machine("row sheets ImageTable a");
    EXPECT_EQ(
        Told("IMAGE"),
        "list.a.AN_IMAGE_DATA_LEFT=0x0;list.a.AN_IMAGE_DATA_CENTER=0x0;list.a.AN_IMAGE_DATA_RIGHT=0x0;");
    zeq::machine("row sheets RectTable a Rect=0,0,2,2 RectName=left,top");
    Told();
    EXPECT_EQ(list.Item("a").values["CN_ADD_RECT"], "left;top,1,1,2,2,"); // "," would end the name
    Requests();
    list.Item("a").values["AN_SEL_COLUMN"] = "2";
    list.Item("a").Raise("CB_PRESSED");
    EXPECT_EQ(Requests(), "sheets select a.2;sheets querystate a;");
    EXPECT_EQ(Told(), "list.a.AN_LEFT=ColNormal;list.a.AN_CENTER=ColSelected;");

    // A choice that waits outlasts other sheets.
    zeq::machine("hold sheets\nset sheets items a,b");
    list.Item("a").values["AN_SEL_COLUMN"] = "3.1";
    list.Item("a").Raise("CB_PRESSED");
    zeq::machine("set sheets items a\nfree sheets");
    EXPECT_NE(Requests().find("sheets select a.3.1;"), std::string::npos);
}

TEST_F(LB_Posdisp, NamesWrongEntries)
{
    const std::string failed = "Pf_LB_Posdisp::SetAttr failed ";
    const struct
    {
        const char* entry;
        std::string line;
    } cases[] = {
        {"type_color_ass = a", failed + "type_color_ass needs 2 values"},
        {"info_ass = a,b", failed + "info_ass needs 3 values"},
        {"lock_state_prop = a", failed + "Attribut ->lock_state_prop<- unknown"},
        {"rule_def = a", "Pf_LB_Posdisp::CreateRule failed - needs 2 parameters ->a"},
        {"rule_def = a,b", "Pf_LB_Posdisp::CreateRule failed - Rule classb not found"},
        {"rule_param = a", "Pf_LB_Posdisp::configureRules failed - needs at least 2 parameters"},
        {"bar_obj = nowhere", "PfSocketReg::GetSocket(panel.nowhere) failure - not found\n"
                              "Pf_LB_Posdisp::OnAttachCallbacks failed - Socketnowhere not found"},
    };
    for (const auto& [entry, line] : cases) {
        LogCatcher log;
        const auto form = Make<Pf_LB_Posdisp>(kSection + std::string(entry));
        EXPECT_EQ(log.Take(), line + '\n');
    }
}
