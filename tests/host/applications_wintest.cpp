// Several applications take turns on the screen.
#include <gtest/gtest.h>

#include "support/panel_run.h"

namespace {

constexpr char kButton[] = "parent = base\nAN_DIM = 50,50\n";

// Two applications, with a key in each that shows the other one. The first has a long list, four items of
// which are seen. Each item shows its number as a shade of green.
struct TwoApps : AppConfig
{
    TwoApps()
        : AppConfig({{"jobs", R"(
[DIALOG]
AN_DIM = 400,300
[WC_SELECTOR = list]
parent = base
AN_DIM = 100,200
AN_FCOLOR = 255,0,0
AN_ITEM_CLASS = WC_LABEL
AN_ITEM_DIM = 100,50
AN_SPACE_FIXED = S_YES
AN_SPACE_HORIZONTAL = 0
AN_SPACE_VERTICAL = 0
[WC_BUTTON = up]
parent = base
AN_POS = 100,0
AN_DIM = 50,50
[WC_BUTTON = down]
parent = base
AN_POS = 100,50
AN_DIM = 50,50
[WC_BUTTON = leave]
parent = base
AN_POS = 350,250
AN_DIM = 50,50
)"}},
                    "", R"(
[pf_LB_DynamicSelector = jobs]
iact_name = jobs
selector_obj = app.jobs.list
up_event_obj = app.jobs.up
down_event_obj = app.jobs.down
up_event_name = CB_ACTIVATED
down_event_name = CB_ACTIVATED
refresh_prop_name = AN_REFRESH
itemdscr_table_name = jobs
state_table_name = states
table_def = jobs,
data_def = job,jobs,ItemName,string
data_def = colour,jobs,Colour,string
table_itemdata_ass = jobs,job
table_def = states,
data_def = state_job,states,ItemName,string
table_itemdata_ass = states,state_job
prop_def = colour,AN_FCOLOR
)")
    {
        // The second application is one blue page that fills the same 400 by 300 as the first, so
        // a single pixel tells which of the two is on the screen.
        Write("away.pic", "[DIALOG]\nAN_DIM = 400,300\nAN_FCOLOR = 0,0,255\n");
        Write("other.stg", R"([APP_DEF_START = other]
[DLG_LIST_START]
away = away
[DLG_LIST_END]
[SM_DEF_START]
[CLUSTER = Start]
startcluster = S_YES
entry_action = OPEN:THIS,away
[SM_DEF_END]
[APP_DEF_END]
)");
        std::string config = Read("dialog/kav.stg");
        // Puts a text in front of the last occurrence of a mark, so what is already configured
        // there stays ahead of it. The mark must exist: insert() throws for the position that
        // rfind() returns otherwise.
        const auto insert = [&config](const char* before, const char* text) {
            config.insert(config.rfind(before), text);
        };
        insert("[DLG_DEF_END]", "[DIALOG = away]\npic_file = away.pic\n");
        insert("[APP_LIST_END]", "[APP = other]\nstg_file = other.stg\n");
        // The first two lines have no header of their own and continue the block that ends at the
        // mark. They give the second application its size and start it, still unseen. The
        // transitions stay in the cluster Running and swap the visibility: "leave" shows the other
        // application, a press on its page brings the first one back.
        insert("[SM_DEF_END]", R"(entry_action = other.AN_DIM:400,300
entry_action = other.AN_RUNNING:S_YES
[TRANSITION]
sm_event = app.jobs.leave.CB_ACTIVATED
old_cluster = Running
new_cluster = Running
action = app.AN_VISIBLE:S_NO
action = other.AN_VISIBLE:S_YES
[TRANSITION]
sm_event = other.away.base.CB_PRESSED
old_cluster = Running
new_cluster = Running
action = other.AN_VISIBLE:S_NO
action = app.AN_VISIBLE:S_YES
)");
        Write("dialog/kav.stg", config);
    }
};

// The machine's line for one item: its number becomes the name, and the green part of its colour
// is free to choose.
std::string Row(int job, int green)
{
    return "row jobs - j" + std::to_string(job) + " Colour=0," + std::to_string(green) + ",0";
}

} // namespace

TEST(Applications, KeepTheOperatorsPlaceInALongList)
{
    std::string machine = "new ilistbrowser jobs\n", names;
    for (int job = 0; job < 40; ++job) {
        machine += Row(job, job) + '\n';
        names += (job ? ",j" : "j") + std::to_string(job);
    }
    // The clicks hit the centres of the buttons: "down" lies at 100,50 and is 50 wide and high,
    // hence 125,75. The way back is a click anywhere on the blue page.
    const std::string down = "click 125,75\nwait 50\n", leave = "click 375,275\nwait 50\n",
                      comeBack = "click 20,20\nwait 50\n";
    std::string steps = "wait 300\npicture top\n";
    for (int row = 0; row < 9; ++row)
        steps += down;
    // The machine recolours j10 and later puts j5 at the head of the list while the first
    // application is hidden, so the list has to catch up when it returns. The temporary
    // configuration lives until the constructor of PanelRun is done.
    const PanelRun run(TwoApps().Path(),
                       steps + "picture below\n" + leave + "picture away\nmachine " + Row(10, 200) + '\n' +
                           comeBack + "picture back\n" + leave + "machine set jobs items j5," + names +
                           "\n" + comeBack + "picture changed\nend\n",
                       machine + "set jobs items " + names);
    EXPECT_EQ(run.errors, "");
    // The two topmost items, as colours in the order red, green, blue. Nine steps down put j9 and
    // j10 there, 0x09 and 0x0a. After the return j9 is still first and j10 has its new green, 200
    // or 0xc8. The changed list starts from the top again, with j5 and j0.
    const struct
    {
        const char* picture;
        unsigned first, second;
    } cases[] = {
        {"top", 0x000000, 0x000100},  {"below", 0x000900, 0x000a00},   {"away", 0x0000ff, 0x0000ff},
        {"back", 0x000900, 0x00c800}, {"changed", 0x000500, 0x000000},
    };
    for (const auto& [picture, first, second] : cases) {
        // Items are 50 high, so y = 10 lies in the first and y = 60 in the second.
        EXPECT_EQ(run.GetPicture(picture).At(10, 10), first) << picture;
        EXPECT_EQ(run.GetPicture(picture).At(10, 60), second) << picture;
    }
}
