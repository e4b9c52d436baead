// Long lists in small configurations.
#include "support/panel_run.h"

#include <gtest/gtest.h>

namespace {

// The list is 200 high and its items 50, so four rows show at once. The tests click at fixed
// places that follow from these positions: 125,75 is the middle of down and 375,275 the middle of
// leave. Moving a widget here means changing those clicks as well.
constexpr char kPlan[] = R"(
[DIALOG]
AN_DIM = 400,300
[WC_SELECTOR = list]
parent = base
AN_DIM = 100,200
AN_ITEM_CLASS = WC_CONTAINER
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
[WC_SELECTOR = sheets]
parent = base
AN_POS = 150,0
AN_DIM = 100,200
AN_ITEM_CLASS = WC_POS_DISPLAY
[WC_INS_SELECTOR = queue]
parent = base
AN_POS = 250,0
AN_DIM = 100,200
AN_ITEM_CLASS = WC_POS_DISPLAY
)";
// A table_def takes two values, and the trailing comma in "jobs," supplies an empty second one.
// prop_def puts the Colour of a row on AN_FCOLOR, so the tests can read from a pixel which job a
// row shows.
constexpr char kForms[] = R"(
[pf_LB_DynamicSelector = choice]
iact_name = jobs
selector_obj = app.jobs.list
up_event_obj = app.jobs.up
down_event_obj = app.jobs.down
sel_event_name = CB_PRESSED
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
[pf_LB_Prop = chosen]
iact_name = jobs
[pf_LB_Posdisp = sheets]
iact_name = jobs
selector_obj = app.jobs.sheets
[pf_LB_PosdispIns = queue]
iact_name = jobs
selector_obj = app.jobs.queue
)";

// The line ends in a newline and has no step word in front, so it fits the machine's own script as
// well as a step that begins with "machine ". Row(10, 200) gives "row jobs - j10 Colour=0,200,0".
std::string Row(int job, int green)
{
    return "row jobs - j" + std::to_string(job) + " Colour=0," + std::to_string(green) + ",0\n";
}

// Forty jobs "j0", "j1" and so on, four of which are seen. Each shows its number as a shade of green.
std::string Machine(const std::string& before = "")
{
    std::string machine = "new ilistbrowser jobs\n", names = before;
    for (int job = 0; job < 40; ++job) {
        machine += Row(job, job) + "row jobs ItemTable j" + std::to_string(job) + " Text=Job\n";
        names += (job ? ",j" : "j") + std::to_string(job);
    }
    // Without before this is the whole starting script and has no newline at its end, so a caller
    // that adds to it must begin with one. With before it is a single step for a running panel:
    // the rows are dropped and just the item list is sent. As before is put straight in front of
    // "j0", it has to end in a comma.
    return before.empty() ? machine + "set jobs items " + names : "machine set jobs items " + names + '\n';
}

// Reads the middle of the top row as 0xrrggbb. Job 9 gives 0x000900, and job 0 plain black.
unsigned FirstJob(const PanelRun& run, const char* picture)
{
    return run.GetPicture(picture).At(50, 25);
}

// Reads one row further down. Job 1 gives 0x000100, one step from black, which is what tells an
// open list from a closed dialog. The top row could not do so at the start of the list, because
// job 0 is black itself.
unsigned SecondJob(const PanelRun& run, const char* picture)
{
    return run.GetPicture(picture).At(50, 75);
}

} // namespace

// Another application comes to the screen and goes.
TEST(LongList, KeepsTheOperatorsPlace)
{
    const AppConfig config({{"jobs", kPlan}}, "", kForms);
    config.Write("away.pic", "[DIALOG]\nAN_DIM = 400,300\nAN_FCOLOR = 0,0,255\n");
    config.Write("other.stg", "[APP_DEF_START = other]\n[DLG_LIST_START]\naway = away\n[DLG_LIST_END]\n"
                              "[SM_DEF_START]\n[CLUSTER = Start]\nstartcluster = S_YES\n"
                              "entry_action = OPEN:THIS,away\n[SM_DEF_END]\n[APP_DEF_END]\n");
    std::string applications = config.Read("dialog/kav.stg");
    // Puts the text in front of the last occurrence of the marker. If the marker is absent, rfind
    // returns npos and insert throws std::out_of_range.
    const auto insert = [&applications](const char* before, const char* text) {
        applications.insert(applications.rfind(before), text);
    };
    insert("[DLG_DEF_END]", "[DIALOG = away]\npic_file = away.pic\n");
    insert("[APP_LIST_END]", "[APP = other]\nstg_file = other.stg\n");
    // The first two lines have no section header, so they join the section that stands last before
    // the marker. The transitions change nothing but AN_VISIBLE and stay in Running, so neither
    // application is stopped by the swap.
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
    config.Write("dialog/kav.stg", applications);

    const std::string leave = "click 375,275\nwait 50\n", comeBack = "click 20,20\nwait 50\n";
    std::string steps = "wait 300\npicture top\n";
    // Each click on down moves the list by one row, so after nine of them job 9 is on top and job
    // 10 below it.
    for (int row = 0; row < 9; ++row)
        steps += "click 125,75\nwait 50\n";
    // Job 10 turns to green 200 while the list is off the screen. The second absence changes the
    // item list itself.
    steps += "picture below\n" + leave + "picture away\nmachine " + Row(10, 200) + comeBack +
             "picture back\n" + leave + Machine("new,") + comeBack + "picture changed\nend\n";
    const PanelRun run(config.Path(), steps, Machine());
    EXPECT_EQ(run.errors, "");
    // A new colour keeps the place: "back" still has jobs 9 and 10, the latter now 0xc8, which is
    // 200. A new item list does not: "changed" has the same colours as "top".
    const struct
    {
        const char* picture;
        unsigned first, second;
    } cases[] = {
        {"top", 0x000000, 0x000100},  {"below", 0x000900, 0x000a00},   {"away", 0x0000ff, 0x0000ff},
        {"back", 0x000900, 0x00c800}, {"changed", 0x000000, 0x000100},
    };
    for (const auto& [picture, first, second] : cases) {
        EXPECT_EQ(FirstJob(run, picture), first) << picture;
        EXPECT_EQ(SecondJob(run, picture), second) << picture;
    }
}

// Each event in turn closes the dialog and opens it again, then each closes it and leaves it closed.
TEST(LongList, LetsItsEventsCloseTheDialog)
{
    const char* const events[] = {"taken.EV_VALUE_CHG", "choice.EV_SELECTED", "chosen.EV_STATE_CHG"};
    std::string machine = "[CLUSTER = C0]\nstartcluster = S_YES\nentry_action = OPEN:THIS,jobs\n";
    // With C0 these are ten clusters for nine transitions: three that close and reopen, then three
    // pairs of closing and opening. Each leads one cluster on, so an event that fails to come
    // holds up the ones after it.
    for (int i = 1; i <= 9; ++i)
        machine += "[CLUSTER = C" + std::to_string(i) + "]\n";
    int cluster = 0;
    // cluster++ writes the old number and steps on, so the first call leads from C0 to C1. The new
    // number goes into a statement of its own because it must be read after that step.
    const auto add = [&](const std::string& event, const char* actions) {
        machine += "[TRANSITION]\nsm_event = " + event + "\nold_cluster = C" + std::to_string(cluster++);
        machine += "\nnew_cluster = C" + std::to_string(cluster) + '\n' + actions;
    };
    for (const char* event : events)
        add(event, "action = CLOSE:jobs\naction = OPEN:THIS,jobs\n");
    for (const char* event : events) {
        add(event, "action = CLOSE:jobs\n");
        add("again.EV_VALUE_CHG", "action = OPEN:THIS,jobs\n");
    }
    const AppConfig config(
        {{"jobs", kPlan}}, machine,
        kForms + std::string("[pfStrDisplay = taken]\niact_name = taken\nsm_control = S_YES\n"
                             "[pfStrDisplay = again]\niact_name = again\nsm_control = S_YES\n"));

    const auto press = [](int job) { return "click 50," + std::to_string(25 + 50 * job) + "\nwait 100\n"; };
    // A different time in each call makes sure that the value really changes.
    const auto again = [](int time) {
        return "machine set again value " + std::to_string(time) + "\nwait 100\n";
    };
    const std::string none = "machine row jobs state j1 ItemState=0\nwait 100\n";
    // Each step serves the transition whose turn it is. The first press sets taken to j1, the
    // second is met by choice, and none clears the state of j1 for chosen. The closing round
    // begins with job 2, since taken holds j1 already and needs a new value. At the end a press
    // and a scroll are begun while jobs is held, and destroy comes before it is freed.
    const PanelRun run(config.Path(),
                       "wait 300\n" + press(1) + "picture open1\n" + press(1) + "picture open2\n" + none +
                           "picture open3\n" + press(2) + "picture closed1\n" + again(1) + press(1) +
                           "picture closed2\n" + again(2) + none + "picture closed3\n" + again(3) +
                           "picture open4\nmachine hold jobs\n" + press(1) +
                           "click 125,75\ndestroy\nmachine free jobs\nwait 50\nend\n",
                       Machine() + "\nnew istrdisplay again\nnew istrdisplay taken\n"
                                   "on jobs select do set taken value $");
    EXPECT_EQ(run.status, 0);
    EXPECT_EQ(run.errors, "");
    EXPECT_EQ(run.GetActions(),
              "jobs select j1\njobs select j1\njobs select j2\njobs select j1\njobs select j1\n");
    for (const char* picture : {"open1", "open2", "open3", "open4"})
        EXPECT_EQ(SecondJob(run, picture), 0x000100u) << picture;
    for (const char* picture : {"closed1", "closed2", "closed3"})
        EXPECT_EQ(SecondJob(run, picture), 0x0u) << picture;
}

TEST(LongList, WorksBesideFormsWithWrongEntries)
{
    // The faulty forms stand in front of the good ones. Form b names a widget that the plan lacks,
    // and c leaves out the comma that would give table_def its second value.
    const AppConfig config({{"jobs", kPlan}}, "",
                           "[pf_LB_Posdisp = a]\nlock_state_prop = AN_STATE\n"
                           "[pf_LB_PosdispIns = b]\nselector_obj = app.jobs.nothing\n"
                           "[pf_LB_DynamicSelector = c]\ntable_def = jobs\n" +
                               std::string(kForms));
    const PanelRun run(config.Path(), "wait 300\npicture jobs\nend\n", Machine());
    EXPECT_EQ(run.errors, "Pf_LB_Posdisp::SetAttr failed Attribut ->lock_state_prop<- unknown\n"
                          "PfSocketReg::GetSocket(panel.app.jobs.nothing) failure - not found\n"
                          "Pf_LB_PosdispIns::SetAttr failed - Socketapp.jobs.nothing not found\n"
                          "pf_LB_DynamicSelector::createTable failed jobs needs 2 values\n");
    EXPECT_EQ(SecondJob(run, "jobs"), 0x000100u);
}

// A form or a state machine gives a list and a lane their sizes when the page is open already.
TEST(LongList, FillsTheRoomThatItGetsLater)
{
    const AppConfig config({{"jobs", R"([DIALOG]
AN_DIM = 400,300
[WC_SELECTOR = list]
parent = base
AN_DIM = 100,10
AN_ITEM_CLASS = WC_CONTAINER
AN_ITEM_DIM = 100,10
AN_SPACE_FIXED = S_YES
AN_SPACE_HORIZONTAL = 0
AN_SPACE_VERTICAL = 0
[WC_BUTTON = down]
parent = base
AN_POS = 100,0
AN_DIM = 50,50
[WC_ZOR_LANE = lane]
parent = base
AN_POS = 200,0
)"}},
                           "", R"([pf_LB_DynamicSelector = choice]
iact_name = jobs
selector_obj = app.jobs.list
down_event_obj = app.jobs.down
down_event_name = CB_ACTIVATED
itemdscr_table_name = jobs
state_table_name = jobs
table_def = jobs,
data_def = job,jobs,ItemName,string
data_def = colour,jobs,Colour,string
table_itemdata_ass = jobs,job
prop_def = colour,AN_FCOLOR
[pfSeqViewerLane = lane]
iact_name = quality
object_name = app.jobs.lane
table_title = Lane
col_data_ass = 1,0x00ff00
[pfStrDisplay = list_size]
iact_name = list.size
object_name = app.jobs.list
val_prop_name = AN_DIM
[pfStrDisplay = lane_size]
iact_name = lane.size
object_name = app.jobs.lane
val_prop_name = AN_DIM
)");
    const auto size = [](const char* list) {
        return std::string("machine set list.size value ") + list + '\n';
    };
    // Three clicks while a single row fits bring job 3 to the top, and a height of 240 then makes
    // room for 24 rows. For "back" the list shrinks to nothing and grows again with jobs held, and
    // must show the same rows.
    const PanelRun run(config.Path(),
                       "wait 100\nclick 125,25\nclick 125,25\nclick 125,25\n" + size("100,240") +
                           "machine set lane.size value 20,200\nwait 100\npicture large\n"
                           "machine hold jobs\n" +
                           size("0,0") + "wait 50\n" + size("100,240") + "wait 50\npicture back\nend\n",
                       Machine() + "\nnew istrdisplay list.size\nset list.size value 100,10\n"
                                   "new istrdisplay lane.size\nset lane.size value 10,10\n"
                                   "new iseqviewer quality\nseq quality 0 Lane=1,1,1\n");
    EXPECT_EQ(run.errors, "");
    for (const char* picture : {"large", "back"})
        for (const int row : {0, 5, 23})
            EXPECT_EQ(run.GetPicture(picture).At(50, 10 * row + 5), (row + 3) * 0x100u) << picture << row;
    EXPECT_EQ(run.GetPicture("large").At(210, 41), 0x00ff00u) << "the newest fault";
}
