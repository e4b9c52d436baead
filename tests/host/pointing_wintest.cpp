// The printed sheet, the camera and the touch frame on the example's pages.
#include <gtest/gtest.h>

#include <regex>

#include "support/operator.h"
#include "support/panel_run.h"

namespace {

// A place of the window, seen from its middle.
std::string At(const char* step, const char* widget, int x, int y)
{
    Point place = GetPlace(widget).GetCenter();
    place += Point(x, y);
    return std::string(step) + ' ' + place.GetString() + '\n';
}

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
        // The panel ends in the middle of a drag.
        At("down", "adjust.sheet", 0, 0) + At("move", "adjust.sheet", 50, 50) + "end\n");
    EXPECT_EQ(run.status, 0);
    EXPECT_EQ(run.errors, "");
    const std::string actions = std::regex_replace(run.GetActions(), std::regex(".* query.*\n"), "");
    EXPECT_EQ(actions, "view.spot deliver 180,60\nview.items select camera_right\n"
                       "view.items select mark_right\n"
                       "view.items updatevalue ItemName=mark_right Rect=311.4,-15,341.4,15\n"
                       "view.spot deliver 20,0\n"
                       "view.items select position\nadjust.offset deliver 100,470\n");
    const Rect sheet = GetPlace("view.sheet"), adjusted = GetPlace("adjust.sheet");
    EXPECT_GT(run.GetPicture("view").CountChanges(run.GetPicture("chosen"), sheet), 0);
    EXPECT_GT(run.GetPicture("chosen").CountChanges(run.GetPicture("moved"), sheet), 0);
    EXPECT_GT(run.GetPicture("moved").CountChanges(run.GetPicture("enlarged"), sheet), sheet.dim.w * 100);
    EXPECT_EQ(run.GetPicture("shifted").CountChanges(run.GetPicture("committed"), adjusted), 0);
}

// From the other side of the press, picture and items stand on their heads.
TEST(Pointing, ReachesTheSamePlaceOnATurnedDisplay)
{
    const ExampleRun run("open view\nwait 200\npicture view\ndirection -1\nwait 200\npicture turned\n" +
                         At("click", "view.sheet", -227, -76) + "wait 200\nend\n");
    EXPECT_EQ(run.errors, "");
    const std::string actions = std::regex_replace(run.GetActions(), std::regex(".* query.*\n"), "");
    EXPECT_EQ(actions, "view.spot deliver 180,60\nview.items select camera_right\n");
    const Rect sheet = GetPlace("view.sheet");
    EXPECT_GT(run.GetPicture("view").CountChanges(run.GetPicture("turned"), sheet), sheet.dim.w * 100);
}

// The simulated frame answers a calibration with the place that is touched already.
TEST(Pointing, ReachesTheCameraAndTheTouchFrame)
{
    const ExampleRun run("open camera\nwait 200\npicture camera\n" +
                         Drag("camera.picture", {-95, -95}, {95, 95}) + "press camera.zoom\n" +
                         Drag("camera.picture", {-95, -95}, {95, 95}) +
                         "picture enlarged\npress camera.whole\nwait 100\npicture whole\n"
                         "machine set desk.frame pos 420,310\nwait 100\nopen touch\nwait 100\n"
                         "press touch.calibrate\nwait 100\nmachine set desk.frame pos 430,310\nwait 100\n"
                         "open camera\nmachine set desk.frame pos 440,330\nwait 100\nend\n");
    EXPECT_EQ(run.errors, "");
    const std::string actions = std::regex_replace(run.GetActions(), std::regex(".* query.*\n"), "");
    EXPECT_EQ(actions, "camera.measure deliver 400,251,600,451\ntouch.spot deliver 20:-10\n"
                       "desk.frame posgrab_enable 1\ntouch.calibration setValue 420,310\n"
                       "touch.spot deliver 10:0\ntouch.spot deliver 20:-20\n");
    const Rect picture = GetPlace("camera.picture");
    EXPECT_GT(run.GetPicture("camera").CountChanges(run.GetPicture("enlarged"), picture), 0);
    EXPECT_EQ(run.GetPicture("camera").CountChanges(run.GetPicture("whole"), picture), 0);
}
