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
    const auto form = Make<PfListBrowserMonitor>("iact_name = views\nselector_obj = monitor\n"
                                                 "sel_event_name = CB_MONITORBUTTON_SELECT\n"
                                                 "sel_prop_name = AN_LAST_BUTTON\n"
                                                 "item_val_ass = one,S_LEFT\nitem_val_ass = one,S_FULL\n"
                                                 "item_val_ass = two,S_RIGHT\nitem_val_ass = gone,S_LEFT\n"
                                                 "item_val_ass = two\nsrc_val_ass = cam1,Front,1\n"
                                                 "src_val_ass = cam1,CameraFront");
    EXPECT_EQ(log.Take(), "PfListBrowserMonitor::SetAttr failed item_val_ass needs 2 values\n"
                          "PfListBrowserMonitor::SetAttr failed src_val_ass needs 2 values\n");
    told.Take();
    monitor.Show();
    EXPECT_EQ(Requests(), "views queryvalue one,two,free;views querystate one,two,free;");
    EXPECT_EQ(told.Take(), "monitor.Enable;monitor.CN_ICON_BUTTON=S_LEFT,CameraFront;"
                           "monitor.CN_SELECT_BUTTON=S_LEFT;monitor.CN_DESELECT_BUTTON=S_RIGHT;");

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
    EXPECT_EQ(told.Take(), "monitor.CN_SELECT_BUTTON=S_RIGHT;");

    // Disabled, the button forgets its marks. They are back at once, and go with their items.
    zeq::machine("hold views\nset views enable 0\nset views enable 1");
    EXPECT_EQ(
        told.Take(),
        "monitor.Disable;monitor.Enable;monitor.CN_SELECT_BUTTON=S_LEFT;monitor.CN_SELECT_BUTTON=S_RIGHT;");
    zeq::machine("set views items two");
    EXPECT_EQ(told.Take(), "monitor.CN_REMOVE_ITEM=one;monitor.CN_DESELECT_BUTTON=S_LEFT;"
                           "monitor.CN_REMOVE_ITEM=free;");
    EXPECT_EQ(Requests(), "");
}
