/*
 * Shows list items as areas of one monitor button and selects an item when its area is pressed.
 * The icon comes from the item's ItemSource, translated by src_val_ass, and the mark from its
 * state, so the form asks for values and states. Several items may share an area, but the button
 * holds one icon and one mark for it. The form therefore has to work out what an area shows from
 * all the items on it.
 */
#include "forms/lists/pf_ListBrowserMonitor.h"

#include "support/form_test.h"
#include "support/log_catcher.h"

using ListBrowserMonitor = FormTest;

TEST_F(ListBrowserMonitor, ShowsAndSelectsOnAreas)
{
    zeq::machine("new ilistbrowser views\nset views items one,two,free\n"
                 "row views - one ItemSource=cam1\nrow views - two ItemSource=cam2\n"
                 "row views state one ItemState=2\nrow views state two ItemState=0");
    TestSocket monitor(runtime, "monitor");
    LogCatcher log;
    // one is given two areas and S_LEFT two items, so the assignment is unique in neither
    // direction. cam2 has no src_val_ass, so two gets a mark but no icon.
    const auto form = Make<PfListBrowserMonitor>("iact_name = views\nselector_obj = monitor\n"
                                                 "sel_event_name = CB_MONITORBUTTON_SELECT\n"
                                                 "sel_prop_name = AN_LAST_BUTTON\n"
                                                 "item_val_ass = one,S_LEFT\nitem_val_ass = one,S_FULL\n"
                                                 "item_val_ass = two,S_RIGHT\nitem_val_ass = gone,S_LEFT\n"
                                                 "item_val_ass = two\nsrc_val_ass = cam1,Front,1\n"
                                                 "src_val_ass = cam1,CameraFront");
    // Three values are refused as well as one. With the first cam1 entry dropped, the second
    // decides, and the icon is CameraFront.
    EXPECT_EQ(log.Take(), "PfListBrowserMonitor::SetAttr failed item_val_ass needs 2 values\n"
                          "PfListBrowserMonitor::SetAttr failed src_val_ass needs 2 values\n");
    told.Take();
    monitor.Show();
    // free has no area, but its values and state are asked for all the same.
    EXPECT_EQ(Requests(), "views queryvalue one,two,free;views querystate one,two,free;");
    // one has ItemState 2 and its area is marked, two has 0 and its area is cleared. S_FULL, the
    // second area of one, isn't mentioned.
    EXPECT_EQ(told.Take(), "monitor.Enable;monitor.CN_ICON_BUTTON=S_LEFT,CameraFront;"
                           "monitor.CN_SELECT_BUTTON=S_LEFT;monitor.CN_DESELECT_BUTTON=S_RIGHT;");

    // S_RIGHT leads to two. S_INNER has no item assigned, so its press ends without a request.
    const std::pair<const char*, const char*> presses[] = {
        {"S_RIGHT", "views select two;views querystate two;"},
        {"S_LEFT", ""}, // the last item of that area, which isn't there
        {"S_INNER", ""},
    };
    for (const auto& [area, requests] : presses) {
        monitor.values["AN_LAST_BUTTON"] = area;
        monitor.Raise("CB_MONITORBUTTON_SELECT");
        EXPECT_EQ(Requests(), requests) << area;
    }
    // S_LEFT isn't cleared when two is chosen, so both areas are marked from here on.
    EXPECT_EQ(told.Take(), "monitor.CN_SELECT_BUTTON=S_RIGHT;");

    // Disabled, the button forgets its marks. They are back at once, and go with their items.
    zeq::machine("hold views\nset views enable 0\nset views enable 1");
    EXPECT_EQ(
        told.Take(),
        "monitor.Disable;monitor.Enable;monitor.CN_SELECT_BUTTON=S_LEFT;monitor.CN_SELECT_BUTTON=S_RIGHT;");
    zeq::machine("set views items two");
    // one takes its mark and its icon with it; S_LEFT with nothing behind the comma blanks the
    // icon. free had no area, so only the item is removed.
    EXPECT_EQ(told.Take(), "monitor.CN_REMOVE_ITEM=one;monitor.CN_DESELECT_BUTTON=S_LEFT;"
                           "monitor.CN_ICON_BUTTON=S_LEFT,;monitor.CN_REMOVE_ITEM=free;");
    // Neither locking and unlocking the list nor shortening it asks the machine for anything.
    EXPECT_EQ(Requests(), "");
}

// The button knows areas only. "a" is chosen all the time, whatever becomes of "b".
TEST_F(ListBrowserMonitor, ShowsTheChosenOneOfAnAreaWhateverBecomesOfTheOthers)
{
    // Plays a button that keeps only the last word on its mark. It doesn't look at the area in the
    // value, which is enough because both items lie on S_LEFT.
    struct Monitor : TestSocket
    {
        using TestSocket::TestSocket;
        bool SetValue(const std::string& key, const std::string& value) override
        {
            if (key == "CN_SELECT_BUTTON" || key == "CN_DESELECT_BUTTON")
                isMarked = key == "CN_SELECT_BUTTON";
            return TestSocket::SetValue(key, value);
        }
        // Drops the mark, so the form has to set it again after Enable.
        void Disable() override { isMarked = false; }
        bool isMarked = false;
    } monitor(runtime, "monitor");
    zeq::machine(
        "new ilistbrowser views\nset views items a,b\nrow views - a ItemSource=cam1\n"
        "row views - b ItemSource=cam2\nrow views state a ItemState=1\nrow views state b ItemState=0");
    const auto form = Make<PfListBrowserMonitor>("iact_name = views\nselector_obj = monitor\n"
                                                 "item_val_ass = a,S_LEFT\nitem_val_ass = b,S_LEFT\n"
                                                 "src_val_ass = cam1,One\nsrc_val_ass = cam2,Two");
    monitor.Show();
    // The changes add up, and the empty one checks the view right after Show. b has ItemState 0,
    // so a CN_DESELECT_BUTTON sent for it after the mark of a would leave isMarked false.
    for (const char* change : {"", "set views items a", "set views items a,b",
                               "set views enable 0\nset views enable 1", "row views state b ItemState=0"}) {
        zeq::machine(change);
        zeq::advance(0);
        EXPECT_TRUE(monitor.isMarked) << change;
    }
    // The icon follows the item left on the area: One for a through cam1, Two for b through cam2,
    // and blank once b has no ItemSource. A braced list needs an element with a type to deduce
    // from, so the first pair is written out.
    for (const auto& [change, icon] : {std::pair("set views items a", "S_LEFT,One"),
                                       {"set views items b", "S_LEFT,Two"},
                                       {"row views - b", "S_LEFT,"}}) {
        zeq::machine(change);
        zeq::advance(0);
        EXPECT_EQ(monitor.values["CN_ICON_BUTTON"], icon);
    }
    // a has left the list and b has ItemState 0, so no mark may remain.
    EXPECT_FALSE(monitor.isMarked);
}
