#include "forms/sheet/pf_Sheet.h"

#include "foundation/logger.h"
#include "support/form_test.h"
#include "support/log_catcher.h"

namespace {

class Sheet : public FormTest
{
protected:
    Sheet()
    {
        display.values["AN_SHEET_PIXEL_DIM"] = "502,402";
        zeq::machine(
            "new isheet sheet\nset sheet dim 1000,800\nset sheet items a,b\n"
            "row sheet - a Rect=-200,-100,-100,-50\nrow sheet - b Rect=100,50,200,100\n"
            "row sheet state a ItemState=0\nrow sheet state b ItemState=0\n"
            "new idisplay camera\nset camera image 1000x800\nnew ipointer spot\nnew ipointer adjust");
    }

    std::unique_ptr<PfSheet> Show(const std::string& entries = "")
    {
        auto form = Make<PfSheet>(
            "obj_display = sheet\nprop_image = AN_SHEET_IMAGE\nprop_canvasdim = AN_SHEET_PIXEL_DIM\n"
            "event_canvasdim_chg = CB_RESIZED\nevent_mousepos = CB_SELECTED\nprop_mousepos = AN_SELECT_POS\n"
            "event_mouse_moved = CB_MOVED\nevent_rect_end = CB_RELEASED\nzoom_internal = S_YES\n"
            "iact_name_overlay = sheet\niact_name_dsp = camera\niact_name_ctrl = spot\nevent_adjust = "
            "CB_ACTIVATED\n"
            "obj_up_select = up\nobj_down_select = down\nobj_enable_zoom = zoom\nobj_reset_zoom = whole\n"
            "obj_left_adj = left\nobj_up_adj = higher\nobj_hor_wider = wider\nobj_hor_smaller = narrower\n"
            "obj_sel_all = all\nobj_commit_adj = commit\nobj_cancel_adj = cancel\n" +
            entries);
        display.Show();
        Told();
        display.Raise("CB_RESIZED");
        Requests();
        Told();
        return form;
    }
    void Press(const std::string& place)
    {
        display.values["AN_SELECT_POS"] = place;
        display.Raise("CB_SELECTED");
    }
    void Drag(const std::string& from, const std::string& to)
    {
        Press(from);
        display.values["AN_ACT_POS"] = to;
        display.Raise("CB_MOVED");
        display.Raise("CB_RELEASED");
    }
    // The image's pixel in the middle of the picture: its blue and green say where it stands.
    std::string Middle()
    {
        const image& picture = display.pictures["AN_SHEET_IMAGE"];
        const auto* const pixel =
            &picture.pixels[3 * (picture.height / 2 * picture.width + picture.width / 2)];
        return std::to_string(pixel[0]) + ',' + std::to_string(pixel[1]);
    }

    // The machine takes its time: the first one is sent, the others wait.
    void AdjustThreeTimes()
    {
        zeq::machine("set camera image 1000x800\nhold adjust");
        for (TestSocket* key : {&left, &commit, &left, &commit, &left, &higher, &commit})
            key->Raise("CB_ACTIVATED");
    }

    LogCatcher log; // the trace lines of the form
    TestSocket display{runtime, "sheet"};
    TestSocket up{runtime, "up"}, down{runtime, "down"}, zoom{runtime, "zoom"}, whole{runtime, "whole"},
        left{runtime, "left"}, higher{runtime, "higher"}, wider{runtime, "wider"},
        narrower{runtime, "narrower"}, all{runtime, "all"}, commit{runtime, "commit"},
        cancel{runtime, "cancel"};
};

} // namespace

TEST_F(Sheet, SelectsMovesAndResizesItems)
{
    const auto form =
        Show("iact_name_ctrl = \nproplist_sel_state = CN_ITEM_LINEWIDTH\nvallist_sel_state = 3\n"
             "vallist_desel_state = 1");
    Press("-150,-75");
    EXPECT_EQ(Requests(), "sheet select a;sheet querystate a;");
    EXPECT_EQ(Told("a,3"), "sheet.CN_ITEM_LINEWIDTH=|a,3;");
    down.Raise("CB_ACTIVATED");
    EXPECT_EQ(Requests(), "sheet select b;sheet querystate b,a;");

    left.Raise("CB_ACTIVATED");
    EXPECT_EQ(Requests(), "sheet updatevalue ItemName=b Rect=95,50,195,100;sheet queryvalue b;");
    EXPECT_EQ(Told("POS"), "sheet.CN_ITEM_POS=|b,145,75;");
    higher.Raise("CB_ACTIVATED");
    wider.Raise("CB_ACTIVATED");
    EXPECT_EQ(Requests(), "sheet updatevalue ItemName=b Rect=95,46,195,96;sheet queryvalue b;")
        << "a step waits for the one before";
    all.Raise("CB_ACTIVATED");
    EXPECT_EQ(Requests(), "sheet selectall 1;sheet querystate a,b;");
}

TEST_F(Sheet, MovesAnItemOnFromWhereTheMachineHasPutIt)
{
    const auto form = Show("iact_name_ctrl = ");
    Press("-150,-75");
    Requests();
    zeq::machine("hold sheet");
    left.Raise("CB_ACTIVATED");
    zeq::machine("answer sheet");
    left.Raise("CB_ACTIVATED"); // before the machine has told the place
    zeq::machine("free sheet");
    EXPECT_EQ(Requests(), "sheet updatevalue ItemName=a Rect=-205,-100,-105,-50;sheet queryvalue a;"
                          "sheet updatevalue ItemName=a Rect=-210,-100,-110,-50;sheet queryvalue a;");
}

TEST_F(Sheet, LeavesAnItemWhereTheMachineLeavesIt)
{
    const auto form = Show("iact_name_ctrl = ");
    Press("-150,-75");
    Requests();
    Told();
    // An end stop. The getter that names the changed items fails, so none is named.
    zeq::machine("on sheet updatevalue do row sheet - a Rect=-200,-100,-100,-50\nset sheet fail 1");
    for (int i = 0; i < 2; ++i) {
        left.Raise("CB_ACTIVATED");
        EXPECT_EQ(Requests(), "sheet updatevalue ItemName=a Rect=-205,-100,-105,-50;sheet queryvalue a;");
    }
    EXPECT_EQ(Told("POS"), "");
}

TEST_F(Sheet, LeavesAnItemWhereItIsWhenItGetsNoNarrower)
{
    const auto form = Show("iact_name_ctrl = ");
    zeq::machine("row sheet - a Rect=-102,-100,-100,-50");
    Press("-101,-75");
    Requests();
    narrower.Raise("CB_ACTIVATED");
    EXPECT_EQ(Requests(), "sheet updatevalue ItemName=a Rect=-102,-100,-100,-50;sheet queryvalue a;");
}

TEST_F(Sheet, ForgetsAChosenItemThatGoesBeforeItsTurn)
{
    const auto form = Show("iact_name_ctrl = ");
    for (const bool goes : {true, false}) {
        zeq::machine("hold sheet\nrow sheet state b ItemState=1");
        Press("-150,-75");
        Requests();
        zeq::machine(goes ? "set sheet items b\nfree sheet" : "free sheet");
        EXPECT_EQ(Requests().find("sheet select a") == std::string::npos, goes);
        zeq::machine("set sheet items a,b");
        Requests();
    }
    all.Raise("CB_ACTIVATED");
    EXPECT_EQ(Requests(), "sheet selectall 1;sheet querystate a,b;");
}

TEST_F(Sheet, WritesEachPropertyThatIsSetInOneLine)
{
    const auto form = Show("dsplobj_is_sheet = S_YES");
    DbgLog().Enable(true);
    const struct
    {
        const char *name, *line;
    } cases[] = {{"AN_POS_EV_ENABLED", "m_PosEvEnabled=1"},
                 {"AN_SEL_EV_ENABLED", "m_SelectEvEnabled=1"},
                 {"AN_RECTS_ACTIVE", "m_KeepItemsBack=0"},
                 {"AN_ZOOM_ACTIVE", ""}};
    for (const auto& [name, line] : cases) {
        log.Take();
        form->PropSet(name, "S_YES");
        EXPECT_NE(('\n' + log.Take()).find(std::string("\npropset[form] ") + line + '\n'), std::string::npos)
            << name;
    }
    DbgLog().Enable(false);
}

TEST_F(Sheet, GivesTheMachineTheTouchedPlace)
{
    const struct
    {
        const char *offset, *pressed, *whole, *enlarged;
    } cases[] = {{"0", "50,40", "50,40", "10,8"}, {"30", "-100,0", "-70,0", "10,0"}};
    for (const auto& [offset, pressed, whole_, enlarged] : cases) {
        zeq::machine(std::string("set sheet offs ") + offset);
        const auto form = Show("show_items = S_NO");
        form->PropSet("AN_SEL_EV_ENABLED", "S_NO");
        Press(pressed);
        EXPECT_EQ(Requests(), std::string("spot deliver ") + whole_ + ';');
        Press(pressed);
        EXPECT_EQ(Requests(), "") << "the same place";

        zoom.Raise("CB_ACTIVATED");
        form->PropSet("AN_POS_EV_ENABLED", "S_NO");
        Drag("-100,-80", "100,80");
        form->PropSet("AN_POS_EV_ENABLED", "S_YES");
        std::string isActive;
        form->PropGet("AN_ZOOM_ACTIVE", isActive);
        EXPECT_EQ(isActive, "S_NO");
        Press(pressed);
        EXPECT_EQ(Requests(), std::string("spot deliver ") + enlarged + ';');
        zeq::machine("set camera image 1000x800:9");
        Press("501,0");
        EXPECT_EQ(Requests(), "") << "beside the enlarged picture";
        whole.Raise("CB_ACTIVATED");
        Press(pressed);
        EXPECT_EQ(Requests(), std::string("spot deliver ") + whole_ + ';');
        display.Hide();
    }
}

// The page was left and opened again while the machine was busy with the place touched first.
TEST_F(Sheet, GivesTheMachineAPlaceThatIsTouchedBeforeItHasAnswered)
{
    zeq::machine("set sheet items");
    const auto form = Show();
    const auto touchAgain = [this](const std::string& place) {
        zeq::machine("hold spot");
        Press("10,10");
        display.Hide();
        display.Show();
        EXPECT_EQ(Requests(), "spot deliver 10,10;");
        Press(place);
        EXPECT_EQ(Requests(), "");
    };
    touchAgain("50,40");
    display.Hide();
    zeq::machine("free spot");
    display.Show();
    EXPECT_EQ(Requests(), "") << "the page was left again";
    Press("50,40");
    EXPECT_EQ(Requests(), "spot deliver 50,40;");

    const struct
    {
        const char *place, *answer, *delivered;
    } cases[] = {{"50,40", "close spot\nfree spot\nopen spot", ""},
                 {"50,40", "free spot", "spot deliver 50,40;"},
                 {"10,10", "answer spot 7\nfree spot", "spot deliver 10,10;"}};
    for (const auto& [place, answer, delivered] : cases) {
        SCOPED_TRACE(answer);
        touchAgain(place);
        zeq::machine(answer);
        EXPECT_EQ(Requests(), delivered);
    }
}

TEST_F(Sheet, EnlargesTheSamePartOfAnyImage)
{
    const auto form = Show("iact_name_ctrl = ");
    zoom.Raise("CB_ACTIVATED");
    Drag("-300,-80", "-100,80"); // its middle is 300,400 of the first image
    const struct
    {
        const char *image, *middle;
    } cases[] = {
        {"1000x800", "44,144"}, {"500x400", "150,200"}, {"1000x200", "44,100"}, {"1000x800", "44,144"}};
    for (const auto& [image, middle] : cases) {
        zeq::machine(std::string("set camera image ") + image);
        EXPECT_EQ(Middle(), middle) << image;
    }
}

TEST_F(Sheet, GivesTheMachineTheDrawnRectangle)
{
    const auto form = Show("rect_mode = S_YES\ntool_data_type = rect\nshow_items = S_NO");
    form->PropSet("AN_SEL_EV_ENABLED", "S_NO");
    Drag("10,20", "50,40");
    EXPECT_EQ(Requests(), "spot deliver 10,20,50,40;");
    Drag("0,10", "60,50");
    EXPECT_EQ(Requests(), "spot deliver 0,10,60,50;") << "another one with the same middle";
    Drag("0,10", "60,50");
    EXPECT_EQ(Requests(), "") << "it has that one";
    zeq::machine("hold spot");
    Drag("10,20", "50,40");
    EXPECT_EQ(Requests(), "spot deliver 10,20,50,40;");
    zeq::machine("answer spot 7\nfree spot");
    Drag("10,20", "50,40");
    EXPECT_EQ(Requests(), "spot deliver 10,20,50,40;") << "it was refused";

    zoom.Raise("CB_ACTIVATED");
    Drag("-100,-80", "100,80");
    Drag("-100,-50", "100,50");
    EXPECT_EQ(Requests(), "spot deliver -20,-10,20,10;") << "enlarged five times";
}

TEST_F(Sheet, GivesTheMachineTheRectangleOfTheWidget)
{
    const auto form = Show("widget_data_type = rect\ntool_data_type = rect\nshow_items = S_NO");
    form->PropSet("AN_SEL_EV_ENABLED", "S_NO");
    Press("10,20,40,20");
    EXPECT_EQ(Requests(), "spot deliver 10,20,50,40;");
    form->PropSet("AN_POS_EV_ENABLED", "S_NO");
    zoom.Raise("CB_ACTIVATED");
    Drag("-100,-80", "100,80");
    form->PropSet("AN_POS_EV_ENABLED", "S_YES");
    Press("-100,-50,200,100");
    EXPECT_EQ(Requests(), "spot deliver -20,-10,20,10;") << "enlarged five times";
}

TEST_F(Sheet, KeepsItsItemsWhileAnswersAreOut)
{
    const auto form = Show();
    zeq::machine("hold sheet\nrow sheet - a Rect=0,0,20,20\nset sheet items b\nfree sheet");
    EXPECT_EQ(Told("|a"), "sheet.CN_REMOVE_ITEM=|a;");
    for (const bool isOpenedAgain : {false, true}) {
        zeq::machine("hold sheet\nset sheet items b,c\nrow sheet - c Rect=0,0,20,20");
        display.Hide();
        if (isOpenedAgain)
            display.Show(false);
        zeq::machine("free sheet");
        Told();
        display.Show(false);
        Told();
        zeq::machine("row sheet - b Rect=100,60,200,110\nrow sheet - c Rect=10,0,30,20");
        EXPECT_EQ(Told("POS"), "sheet.CN_ITEM_POS=|b,150,85;sheet.CN_ITEM_POS=|c,20,10;");
        zeq::machine("row sheet - b Rect=100,50,200,100\nset sheet items b");
        EXPECT_EQ(Told("REMOVE"), "sheet.CN_REMOVE_ITEM=|c;");
    }
}

TEST_F(Sheet, LeavesAnItemAloneUntilItsPlaceIsKnown)
{
    const auto form = Show("iact_name_ctrl = \nproplist_sel_state = CN_ITEM_LINEWIDTH\n"
                           "vallist_sel_state = 3\nvallist_desel_state = 1");
    zeq::machine("hold sheet\nset sheet items a,b,c\nrow sheet state c ItemState=1");
    Told();
    zeq::machine("answer sheet 7\nfree sheet");
    EXPECT_EQ(Told("|c"), "") << "its values were refused";
    Requests();
    left.Raise("CB_ACTIVATED");
    EXPECT_EQ(Requests(), "");
    Press("-20,0");
    EXPECT_EQ(Requests(), "sheet select a;sheet querystate a,c;");
    all.Raise("CB_ACTIVATED");
    Told();
    zeq::machine("row sheet - c Rect=0,0,20,20");
    EXPECT_EQ(Told("|c"), "sheet.CN_ADD_ITEM=|c,,10,10,20,20,,,,,ColBlack,,1,,ColButton;"
                          "sheet.CN_ITEM_LINEWIDTH=|c,3;");
}

TEST_F(Sheet, HidesAnItemWhosePlaceIsTakenBack)
{
    const auto form = Show("iact_name_ctrl = ");
    zeq::machine("row sheet - a");
    EXPECT_EQ(Told("ITEM"), "sheet.CN_REMOVE_ITEM=|a;");
    Requests();
    Press("-150,-75");
    EXPECT_EQ(Requests(), "sheet select b;sheet querystate b;") << "the only one that is seen";
    zeq::machine("row sheet - a Rect=-200,-100,-100,-50");
    EXPECT_EQ(Told("ADD_ITEM"), "sheet.CN_ADD_ITEM=|a,,-150,-75,100,50,,,,,ColBlack,,1,,ColButton;");
    zeq::machine("row sheet - a\nset sheet items b");
    EXPECT_EQ(Told("REMOVE"), "sheet.CN_REMOVE_ITEM=|a;") << "once";
}

TEST_F(Sheet, CommitsTheShiftThatThePictureShows)
{
    const auto form = Show("adjust_mode = S_YES\niact_name_adj = adjust\niact_name_ctrl = ");
    EXPECT_EQ(Middle(), "245,145"); // the mean of 500 and 501, modulo 256
    Drag("0,0", "-20,10");
    EXPECT_EQ(Middle(), "9,135");
    left.Raise("CB_ACTIVATED");
    EXPECT_EQ(Middle(), "10,135");
    EXPECT_EQ(Requests(), "");
    commit.Raise("CB_ACTIVATED");
    EXPECT_EQ(Requests(), "adjust deliver 21,790;");
    EXPECT_EQ(Middle(), "10,135");
    higher.Raise("CB_ACTIVATED");
    EXPECT_EQ(Middle(), "10,136") << "goes on from there";
    cancel.Raise("CB_ACTIVATED");
    EXPECT_EQ(Middle(), "10,135");
    zeq::machine("hold adjust");
    higher.Raise("CB_ACTIVATED");
    commit.Raise("CB_ACTIVATED");
    EXPECT_EQ(Requests(), "adjust deliver 0,1;");
    zeq::machine("answer adjust 7\nfree adjust");
    EXPECT_EQ(Middle(), "10,135") << "refused: the print stands where the machine has it";
    zeq::machine("set camera image 1000x800");
    EXPECT_EQ(Middle(), "245,145") << "the print as it is now";

    // A drag in the enlarged picture, in many short ways
    zoom.Raise("CB_ACTIVATED");
    Drag("-100,-80", "100,80");
    EXPECT_EQ(Requests(), "");
    const std::string before = Middle();
    Press("0,0");
    for (int x = 1; x <= 10; ++x) {
        display.values["AN_ACT_POS"] = std::to_string(-x) + ",0";
        display.Raise("CB_MOVED");
    }
    commit.Raise("CB_ACTIVATED");
    EXPECT_EQ(Requests(), "adjust deliver 2,0;");

    // Another form has enabled the key. The print doesn't move when the line comes back, perhaps hours later.
    zeq::machine("close adjust");
    left.Raise("CB_ACTIVATED");
    commit.Raise("CB_ACTIVATED");
    zeq::machine("open adjust");
    EXPECT_EQ(Requests(), "");
    commit.Raise("CB_ACTIVATED");
    EXPECT_EQ(Requests(), "adjust deliver 1,0;");

    // A hardware key that was meant for another page
    left.Raise("CB_ACTIVATED");
    display.Hide();
    commit.Raise("CB_ACTIVATED");
    display.Show();
    Requests();
    cancel.Raise("CB_ACTIVATED");
    commit.Raise("CB_ACTIVATED");
    EXPECT_EQ(Requests(), "adjust deliver 0,0;");
}

// Two pages may share their keys.
TEST_F(Sheet, LeavesThePictureOfAClosedPageWhereItIs)
{
    TestSocket back(runtime, "back");
    const auto form = Show("adjust_mode = S_YES\niact_name_adj = adjust\niact_name_ctrl = \n"
                           "obj_reset_x_adj = back");
    left.Raise("CB_ACTIVATED");
    display.Hide();
    for (TestSocket* key : {&left, &higher, &back})
        key->Raise("CB_ACTIVATED");
    display.Show();
    Requests();
    EXPECT_EQ(Middle(), "246,145");
    commit.Raise("CB_ACTIVATED");
    EXPECT_EQ(Requests(), "adjust deliver 1,0;");
}

TEST_F(Sheet, ShowsOnlyAdjustmentsThatTheMachineCarriesOut)
{
    const auto form = Show("adjust_mode = S_YES\niact_name_adj = adjust\niact_name_ctrl = ");
    const struct
    {
        const char *answer, *next, *middle;
    } cases[] = {
        {"free adjust", "adjust deliver 2,1;", "248,146"},
        {"set camera image 1000x800\nfree adjust", "adjust deliver 2,1;", "247,146"},
        {"answer adjust 7\nfree adjust", "", "245,145"},
        {"set adjust enable 0\nset adjust enable 1\nfree adjust", "", "246,145"},
        {"close adjust\nopen adjust\nfree adjust", "", "245,145"},
    };
    // The operator may leave the page and come back before the machine answers, or before it can be read.
    for (const char* reading : {"", "set camera fail 0", "set camera fail 1"}) {
        for (const auto& [answer, next, middle] : cases) {
            SCOPED_TRACE(std::string(reading) + '\n' + answer);
            AdjustThreeTimes();
            if (*reading) {
                display.Hide();
                zeq::machine(reading);
                display.Show();
                Requests();
                zeq::machine("set camera fail 0");
                zeq::advance(1000);
            }
            Requests();
            EXPECT_EQ(Middle(), "248,146");
            zeq::machine(answer);
            EXPECT_EQ(Requests(), next);
            EXPECT_EQ(Middle(), middle);
        }
    }
}

// The machine refuses to register the form: before the operator leaves the page, or when he has adjusted
// anew.
TEST_F(Sheet, TakesBackAnAdjustmentThatIsDropped)
{
    const auto form = Show("adjust_mode = S_YES\niact_name_adj = adjust\niact_name_ctrl = ");
    for (const bool isRefusedAtOnce : {true, false}) {
        SCOPED_TRACE(isRefusedAtOnce);
        zeq::machine("set camera image 1000x800\nclose adjust\nhold adjust\nopen adjust\n"
                     "set adjust enable 0\nset adjust enable 1");
        if (isRefusedAtOnce)
            zeq::machine("answer adjust 7");
        left.Raise("CB_ACTIVATED");
        commit.Raise("CB_ACTIVATED");
        EXPECT_EQ(Middle(), "246,145");
        display.DeactivateAllPf(true);
        display.Show();
        Requests();
        EXPECT_EQ(Middle(), isRefusedAtOnce ? "245,145" : "246,145");
        higher.Raise("CB_ACTIVATED");
        commit.Raise("CB_ACTIVATED");
        if (!isRefusedAtOnce)
            zeq::machine("answer adjust 7");
        EXPECT_EQ(Middle(), "245,146");
        zeq::machine("free adjust");
        zeq::advance(1000);
        EXPECT_EQ(Requests(), "adjust deliver 0,1;");
    }
}

TEST_F(Sheet, ShowsAnAdjustmentOnceWhenANewImageShowsIt)
{
    const auto form = Show("adjust_mode = S_YES\niact_name_adj = adjust\niact_name_ctrl = ");
    const struct
    {
        const char *answer, *middle;
    } cases[] = {{"free adjust", "247,146"}, {"answer adjust 7", "245,145"}};
    for (const auto& [answer, middle] : cases) {
        AdjustThreeTimes();
        display.Hide();
        Requests();
        zeq::machine("set camera image 1000x800:9");
        display.Show();
        Requests();
        EXPECT_EQ(Middle(), "247,146") << "moved by what waits";
        zeq::machine(answer);
        Requests();
        EXPECT_EQ(Middle(), middle);
    }
}

// They become whole numbers on the widget.
TEST_F(Sheet, BearsAnyNumberOfTheMachine)
{
    const auto form = Show("tool_data_type = rect\nminrect_pixels = 20,20\nwidget_data_type = rect");
    for (const char* change :
         {"set sheet offs 1e300", "set sheet offs -3e9", "row sheet - a Rect=-1e300,0,1e300,3e9",
          "set sheet dim 1e300,1e300", "set sheet dim 1e-300,1e-300", "set sheet fail 1"}) {
        SCOPED_TRACE(change);
        zeq::machine(change);
        Press("10,20,40,20");
        zoom.Raise("CB_ACTIVATED");
        Drag("-100,-80", "100,80");
        left.Raise("CB_ACTIVATED");
        wider.Raise("CB_ACTIVATED");
        whole.Raise("CB_ACTIVATED");
        EXPECT_NE(Requests(), "");
    }
}

TEST_F(Sheet, EnablesWhatTheMachineIsReadyFor)
{
    const auto form = Show();
    zeq::machine("set spot enable 0");
    EXPECT_EQ(display.values["AN_STATE"], "S_DISABLED");
    EXPECT_EQ(Told("zoom."), "zoom.Disable;");
    Press("10,10");
    EXPECT_EQ(Requests(), "");
    zeq::machine("set spot enable 1\nclose camera");
    EXPECT_EQ(display.values["AN_STATE"], "S_ENABLED");
    EXPECT_EQ(Middle(), "245,145") << "the last picture stays";
    zeq::machine("close sheet");
    EXPECT_EQ(Told("REMOVE"), "sheet.CN_REMOVE_ITEM=|a;sheet.CN_REMOVE_ITEM=|b;");
}

TEST_F(Sheet, FollowsTheScreenOnATurnedDisplay)
{
    runtime.dsplDir = -1;
    const auto form = Show("use_dspl_dir = S_YES\niact_name_ctrl = ");
    Press("150,75");
    EXPECT_EQ(Requests(), "sheet select a;sheet querystate a;");
    left.Raise("CB_ACTIVATED");
    EXPECT_EQ(Requests(), "sheet updatevalue ItemName=a Rect=-195,-100,-95,-50;sheet queryvalue a;");
    up.Raise("CB_ACTIVATED");
    EXPECT_EQ(Requests(), "sheet select b;sheet querystate b,a;");
}

TEST_F(Sheet, KeepsAnAdjustmentWhenTheDisplayTurns)
{
    const auto form = Show("adjust_mode = S_YES\niact_name_adj = adjust\niact_name_ctrl = \n"
                           "use_dspl_dir = S_YES");
    left.Raise("CB_ACTIVATED");
    commit.Raise("CB_ACTIVATED");
    left.Raise("CB_ACTIVATED");
    EXPECT_EQ(Middle(), "247,145");
    runtime.dsplDir = -1;
    form->Update(kUpdateDsplDir);
    EXPECT_EQ(Middle(), "245,143"); // from the other side the pixels before the middle are seen
    left.Raise("CB_ACTIVATED");
    left.Raise("CB_ACTIVATED");
    EXPECT_EQ(Middle(), "243,143");
    commit.Raise("CB_ACTIVATED");
    EXPECT_EQ(Requests(), "adjust deliver 1,0;adjust deliver -1,0;");
}
