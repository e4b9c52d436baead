// The printed sheet, the camera and the touch frame on the example's pages.
#include "support/operator.h"
#include "support/panel_run.h"

#include <gtest/gtest.h>

namespace {

// A place of the window, seen from its middle.
std::string At(const char* step, const char* widget, int x, int y)
{
    Point place = GetPlace(widget).GetCenter();
    place += Point(x, y);
    return std::string(step) + ' ' + place.GetString() + '\n';
}

// Both ends are offsets from the middle of the widget, as in At, and the finger goes from one to
// the other in a single move. The wait gives the panel time to act on the release before the next
// step.
std::string Drag(const char* widget, const Point& from, const Point& to)
{
    return At("down", widget, from.x, from.y) + At("move", widget, to.x, to.y) + "up\nwait 100\n";
}

} // namespace

TEST(Pointing, ReachesItemsAndPlacesOfTheSheet)
{
    const ExampleRun run(
        "open view\nwait 200\npicture view\n" + At("click", "view.sheet", 227, 76) +
        "wait 200\npicture chosen\npress view.previous\nwait 100\npress view.left\nwait 200\n"
        "picture moved\npress view.zoom\nwait 100\n" +
        Drag("view.sheet", {-114, -82}, {114, 82}) + "picture enlarged\n" +
        At("click", "view.sheet", 100, 0) + "wait 100\npress view.whole\nwait 100\n" +
        "open adjust\nwait 200\n" + Drag("adjust.sheet", {0, 0}, {-126, 63}) +
        "picture shifted\npress adjust.commit\nwait 200\npicture committed\n" +
        // The panel ends in the middle of a drag, with a query out.
        "machine hold adjust.sheet\nmachine set adjust.sheet items new\n" + At("down", "adjust.sheet", 0, 0) +
        At("move", "adjust.sheet", 50, 50) + "end\n");
    EXPECT_EQ(run.status, 0);
    EXPECT_EQ(run.errors, "");
    // Places count from the middle of the sheet. At first 227 pixels arrive as 180 units, about
    // 1.26 pixels to a unit; after the zoom 100 pixels arrive as 20 units, five to a unit. The
    // drag that marks the zoom delivers nothing itself.
    EXPECT_EQ(run.GetActions(), "view.spot deliver 180,60\nview.items select camera_right\n"
                                "view.items select mark_right\n"
                                "view.items updatevalue ItemName=mark_right Rect=311.4,-15,341.4,15\n"
                                "view.spot deliver 20,0\n"
                                "view.items select position\nadjust.offset deliver 100,470\n");
    const Rect sheet = GetPlace("view.sheet"), adjusted = GetPlace("adjust.sheet");
    EXPECT_GT(run.GetPicture("view").CountChanges(run.GetPicture("chosen"), sheet), 0);
    EXPECT_GT(run.GetPicture("chosen").CountChanges(run.GetPicture("moved"), sheet), 0);
    // Asks for as many changed pixels as a hundred full rows of the sheet hold, since a count
    // above zero would be met by a single pixel.
    EXPECT_GT(run.GetPicture("moved").CountChanges(run.GetPicture("enlarged"), sheet), sheet.dim.w * 100);
    // The sheet is drawn during the drag where the commit will leave it, so the commit must not
    // change a pixel.
    EXPECT_EQ(run.GetPicture("shifted").CountChanges(run.GetPicture("committed"), adjusted), 0);
}

// A zoom that was begun on the sheet is over when the operator comes back: a touch measures again.
TEST(Pointing, MeasuresAgainAfterAZoomThatWasLeft)
{
    // The click is the first one of the test above and must have the same two results, a spot and
    // a selection.
    const ExampleRun run("open view\npress view.zoom\nopen adjust\nopen view\nwait 200\n" +
                         At("click", "view.sheet", 227, 76) + "wait 200\nend\n");
    EXPECT_EQ(run.errors, "");
    EXPECT_EQ(run.GetActions(), "view.spot deliver 180,60\nview.items select camera_right\n");
}

// From the other side of the press, picture and items stand on their heads.
TEST(Pointing, ReachesTheSamePlaceOnATurnedDisplay)
{
    // A half turn about the middle changes both signs, so what was at 227,76 is now at -227,-76.
    // The place delivered must stay 180,60.
    const ExampleRun run("open view\nwait 200\npicture view\ndirection -1\nwait 200\npicture turned\n" +
                         At("click", "view.sheet", -227, -76) + "wait 200\nend\n");
    EXPECT_EQ(run.errors, "");
    EXPECT_EQ(run.GetActions(), "view.spot deliver 180,60\nview.items select camera_right\n");
    const Rect sheet = GetPlace("view.sheet");
    EXPECT_GT(run.GetPicture("view").CountChanges(run.GetPicture("turned"), sheet), sheet.dim.w * 100);
}

// The simulated frame answers a calibration with the place that is touched already.
TEST(Pointing, ReachesTheCameraAndTheTouchFrame)
{
    // Both drags have the same offsets. The first delivers an area to watch; the second follows
    // the zoom key, enlarges the picture and delivers nothing.
    const ExampleRun run(
        "open camera\nwait 200\npicture whole\n" + Drag("camera.picture", {-95, -95}, {95, 95}) +
        "picture camera\npress camera.zoom\n" + Drag("camera.picture", {-95, -95}, {95, 95}) +
        "picture enlarged\npress camera.whole\nwait 100\npicture again\n"
        "machine set desk.frame pos 420,310\nwait 100\nopen touch\nwait 100\n"
        "press touch.calibrate\nwait 100\nmachine set desk.frame pos 430,310\nwait 100\n"
        "open camera\nmachine set desk.frame pos 440,330\nwait 100\nend\n");
    EXPECT_EQ(run.errors, "");
    // The 190 pixels of the drag become 202 units, 403 to 605. Touch places are differences from a
    // zero, with y turned over: 420,310 gives 20:-10, as from 400,300. Calibration makes 420,310
    // the new zero, so 430,310 gives 10:0 and 440,330 gives 20:-20, the last while the camera page
    // is open.
    EXPECT_EQ(run.GetActions(), "camera.watch deliver 403,263,605,465\ntouch.spot deliver 20:-10\n"
                                "desk.frame posgrab_enable 1\ntouch.calibration setValue 420,310\n"
                                "touch.spot deliver 10:0\ntouch.spot deliver 20:-20\n");
    const Rect picture = GetPlace("camera.picture");
    EXPECT_GT(run.GetPicture("camera").CountChanges(run.GetPicture("enlarged"), picture), 0);
    EXPECT_EQ(run.GetPicture("camera").CountChanges(run.GetPicture("again"), picture), 0);
    EXPECT_GT(run.GetPicture("camera").CountChanges(run.GetPicture("whole"), picture), 0) << "it is marked";
}

// The operator leaves the page instead, and touches the mark only the next time.
TEST(Pointing, SaysThatTheTouchFrameWaitsForItsMark)
{
    const std::string calibrate = "press touch.calibrate\nwait 200\n";
    // The first calibration is left by way of the login page, and the second one gets its touch.
    // The key must look as it did at the start after both.
    const ExampleRun run("open touch\nwait 200\npicture before\n" + calibrate +
                         "picture waits\nopen login\nopen touch\nwait 200\npicture left\n" + calibrate +
                         "machine set desk.frame pos 420,310\nwait 300\npicture touched\nend\n");
    EXPECT_EQ(run.errors, "");
    // The comparisons keep to the rectangle of the key, so a change elsewhere on the page does not
    // count.
    const Rect key = GetPlace("touch.calibrate");
    const Picture before = run.GetPicture("before");
    EXPECT_GT(before.CountChanges(run.GetPicture("waits"), key), 0);
    EXPECT_EQ(before.CountChanges(run.GetPicture("left"), key), 0);
    EXPECT_EQ(before.CountChanges(run.GetPicture("touched"), key), 0);
}

TEST(Pointing, GoesOnWithoutWrongEntries)
{
    // Each of the six forms mixes usable entries with at least one wrong one: a widget that the
    // dialog lacks, an unknown key, too few values, or, with count, a name that the machine does
    // not create.
    const AppConfig config({{"dlg", R"([DIALOG]
[WC_SHEET_DISPLAY = sheet]
parent = base
AN_DIM = 400,200
AN_SHEET_DIM = 400,200
[WC_IMAGE_DISPLAY = picture]
parent = base
AN_POS = 0,200
AN_DIM = 100,100
[WC_TREND = curves]
parent = base
AN_POS = 100,200
AN_DIM = 100,100
[WC_ZOR_LANE = lane]
parent = base
AN_POS = 200,200
AN_DIM = 20,100
)"}},
                           "", R"([pfSheet = sheet]
obj_display = app.dlg.sheet
obj_sel_all = app.dlg.none
no_such_key = 1
event_mousepos = CB_SELECTED
prop_mousepos = AN_SELECT_POS
iact_name_overlay = items
iact_name_ctrl = spot
proplist_sel_state = CN_ITEM_LINEWIDTH
key_data_ass = MARK,,ColFault
rule_def = type
[pfDisplay = picture]
object_name = app.dlg.picture
val_prop_name = AN_IMAGE_DATA
iact_name = image
no_such_key = 1
[pfIrFrame = frame]
pos_obj = app.none
[pf_SV_Multi = curves]
iact_name = course
view_def = view
info_toolvalcnt = count
[pfSeqViewer = curve]
iact_name = course
object_name = app.dlg.curves
default_trend = Speed
[pfSeqViewerLane = lane]
iact_name = course
object_name = app.dlg.lane
table_title = Lane
col_data_ass = 1
)");
    // The click is ten pixels to the right of the sheet's middle, where the machine's item a
    // begins. The sheet's form has several wrong entries and must still deliver the spot and
    // select the item.
    const PanelRun run(
        config.Path(), "wait 300\nclick 210,100\nwait 200\nend\n",
        "new isheet items\nset items dim 400,200\nset items items a\n"
        "row items - a Key=MARK Rect=0,0,20,20 ItemType=IT_RECT\nrow items state a ItemState=0\n"
        "new ipointer spot\nnew idisplay image\nnew iseqviewer course\nseq course 1 Lane=1");
    // The text is compared whole and in order. The line for key_data_ass comes next to last, after
    // those of later forms, although the entry belongs to the first one.
    EXPECT_EQ(run.errors,
              "PfSocketReg::GetSocket(panel.app.dlg.none) failure - not found\n"
              "PfSheet::attachSocket failed - Socketapp.dlg.none not found\n"
              "PfSheet[sheet]::SetAttr() failure - unknown property=no_such_key\n"
              "Overlay::createRule failed - needs 2 parameters ->type\n"
              "Overlay[items]::ConfigDone() failed - number of entries for proplist_sel_state and "
              "vallist_sel_state and vallist_desel_state must be equal\n"
              "PfDisplay[image] invalid Attribute=no_such_key\n"
              "PfSocketReg::GetSocket(panel.app.none) failure - not found\n"
              "PfIrFrame::SetAttr failed - Socketapp.none not found\n"
              "Pf_SV_Multi::createViews failed view needs 2 or 3 values\n"
              "Pf_SV_Multi::AttachCallbacks failure - info_toolvalcnt ->count<- not found\n"
              "PfSeqViewer::SetAttr failed default_trend needs 4 values\n"
              "Overlay::getDataFromKey failed MARK,,ColFault needs 4 or 5 values\n"
              "PfSeqViewerLane::GetDataKey failed 1 needs 2 values\n");
    EXPECT_EQ(run.GetActions(), "spot deliver 11,0\nitems select a\n");
}
