#include "shell/kav.h"

#include "control/control_fact.h"
#include "foundation/data_typ.h"
#include "foundation/exceptions.h"
#include "foundation/foundation_init.h"
#include "foundation/logger.h"
#include "foundation/values.h"
#include "hw/HwFactory.h"
#include "pf/PfFactory.h"
#include "pf/unit_descriptor.h"
#include "shell/app.h"
#include "support/config_dir.h"
#include "support/log_catcher.h"
#include "support/protocol.h"
#include "support/recording_half.h"
#include "support/test_control.h"
#include "support/test_form.h"
#include "support/test_hw.h"
#include "widget/widget_socket.h"
#include "widgets/class_table.h"
#include "widgets/containers.h"

#include <gtest/gtest.h>

namespace {

CtrlBase* CreateControl(CtrlRuntimeIf* runtime, NamedObj* owner, const std::string& name)
{
    Protocol::Add(name + " made");
    return new TestControl(runtime, owner, name);
}

// The run-time without a screen, with one class each of controls ("CC_TEST"), hardware objects ("HW_TEST")
// and forms ("PF_TEST") that tell the protocol their calls.
class KavTest : public testing::Test
{
protected:
    KavTest()
    {
        FoundationInit();
        ControlFact::ClassInit();
        PfFactory::ClassInit();
        HwFactory::ClassInit();
        pTheControlFactory->Register("CC_TEST", CreateControl);
        pThePfFactory->Register("PF_TEST", CreatePf<TestForm>);
        pTheHwFactory->Register("HW_TEST", TestHw::CreateHw);
        root = std::make_unique<RootWidget>(nullptr, "x.root");
        kav = std::make_unique<Kav>(root.get(), false);
    }
    ~KavTest() override
    {
        kav.reset();
        root.reset();
        HwFactory::ClassDeinit();
        PfFactory::ClassDeinit();
        ControlFact::ClassDeinit();
        FoundationDeinit();
    }

    // Gives the lines that the start has written.
    std::string Start(const std::string& kavStg, const std::string& pfStg = "")
    {
        directory.Write("dialog/kav.stg", kavStg);
        directory.Write("dialog/pf.stg", pfStg);
        const LogCatcher log;
        hasStarted = kav->Init("kav", "texts.txt", directory.Path(), {});
        return const_cast<LogCatcher&>(log).Take();
    }
    TestControl& Control(const std::string& name)
    {
        return static_cast<TestControl&>(*kav->FindControl(name));
    }
    TestForm& Form(const std::string& name) { return static_cast<TestForm&>(*kav->GetPf(name)); }

    ConfigDir directory{{"icon.txt", ""}, {"colors.txt", ""}, {"texts.txt", "[kq]\n@TXT_OK:OK\n"}};
    Protocol told;
    RecordingHalves halves{&ContainerWidget, &WindowWidget, &ShadeWidget, &RootWidget::Dscr};
    std::unique_ptr<RootWidget> root;
    std::unique_ptr<Kav> kav;
    bool hasStarted = false;
};

// One application with one dialog, which holds the containers "a" and "b".
constexpr char kDialogs[] = R"(
[DLG_DEF_START]
[DIALOG = Plan]
pic_file = plan.pic
[DLG_DEF_END]
[APP_LIST_START]
[APP = main]
stg_file = apps.stg
[APP_LIST_END]
)";
constexpr char kPlan[] = R"(
[DIALOG]
AN_DIM = 100,100
[WC_CONTAINER = a]
parent = base
[WC_CONTAINER = b]
parent = base
)";
constexpr char kDialogList[] = R"(
[APP_DEF_START = main]
[DLG_LIST_START]
Plan = dlg
[DLG_LIST_END]
)";

} // namespace

TEST_F(KavTest, MakesEverythingBeforeItCompletesAnything)
{
    Start(R"(
        [HW_LIST_START]
        [HW_TEST = lamp]
        port = 3
        [HW_LIST_END]
        [CONTROL_LIST_START]
        [CC_TEST = b]
        AN_X = 1
        [CC_TEST = a]
        [CONTROL_LIST_END])",
          "[PF_TEST = form]\nsocket = x\n");
    EXPECT_TRUE(hasStarted);
    EXPECT_EQ(told.Take(),
              "kav.lamp.port=3;kav.lamp.ConfigEnd;b made;b.AN_X=1;a made;form.socket=x;form.ConfigEnd;"
              "a.InitComplete;b.InitComplete;kav.lamp.InitComplete;");
    EXPECT_EQ(DtAutoMbText::GetText("TXT_OK"), "OK"); // widgets and rules find the language texts
}

TEST_F(KavTest, NamesTheStepThatEndsTheStart)
{
    const std::string app = "[APP_LIST_START]\n[APP = main]\nstg_file = apps.stg\n[APP_LIST_END]\n";
    const std::string processConfig = "Kav::Init() ProcessConfig failure\n";
    const struct
    {
        std::string kavStg, appFile, lines;
    } cases[] = {
        {"[CONTROL_LIST_START]\n[CC_TEST = a]\n", "",
         "Kav::AddControl() failure - end reached\n" + processConfig},
        {"[CONTROL_LIST_START]\n[CC_TEST = a]\n[CC_TEST = a]\n[CONTROL_LIST_END]\n", "",
         "Kav::AddControl failure - ambiguous name in '[CC_TEST = a]'\n" + processConfig},
        {"[CONTROL_LIST_START]\n[CC_NONE = a]\n[CONTROL_LIST_END]\n", "",
         "ControlFact: can't create Control ->a<- from class CC_NONE\n"
         "Kav::AddControl() failure creating ->CC_NONE<- ->a<-\n" +
             processConfig},
        // A misspelt name would open every access area to everybody.
        {"[CONTROL_LIST_START]\n[CC_TEST = access]\n[ACC_CTRL_DEF = acess]\n[CONTROL_LIST_END]\n", "",
         "Kav::AddControl() failure - access control not found ->acess<-\n" + processConfig},
        {"[HW_LIST_START]\n[HW_NONE = a]\n[HW_LIST_END]\n", "",
         "HwFactory: failure - can't create HardwareObject class ->HW_NONE<-\n"
         "Kav::AddHwObj() failure creating ->HW_NONE<- ->kav.a<-\n" +
             processConfig},
        {"[DLG_DEF_START]\n[DIALOG = P]\npic_file = none.pic\n[DLG_DEF_END]\n", "",
         " FileLoader::Read(" + directory.Path() +
             "/none.pic) failed - reason:No such file or directory\n"
             "Kav::AddDlgPlan() failure reading file ->none.pic<-\n" +
             processConfig},
        {"[DLG_DEF_START]\n[DIALOG = P]\n[DIALOG = P]\n[DLG_DEF_END]\n", "",
         "Kav::AddDlgPlan() failure BeginObjConstruct ->P<-\n" + processConfig},
        {app, "[APP_DEF_START = main]\n", "ConfigAppDlg[main] failure\n" + processConfig},
        {app, "[APP_DEF_START = main]\n[DLG_LIST_START]\nPlan = dlg\n[DLG_LIST_END]\n",
         "DlgBuilder::CreateDlg - dlgclass Plan not found \n"
         "Kav::CreateDialogs() failure - unable to create dialog dlg of type Plan\n"
         "Kav::ConfigAppDlg() - CreateDialogs failure \nConfigAppDlg[main] failure\n" +
             processConfig},
        {app, "[APP_DEF_START = main]\n[DLG_LIST_END]\n",
         "ConfigAppSm[main] failure\nKav::Init() InitAppSm failure\n"},
        {app,
         "[APP_DEF_START = main]\n[DLG_LIST_END]\n[SM_DEF_START]\n[CLUSTER]\n[SM_DEF_END]\n[APP_DEF_END]\n",
         "StateMachine::StopSection() - State with empty name found in file ->" + directory.Path("apps.stg") +
             "<- Line 4\n"
             "Kav::ConfigAppSm() - CreateAppSm failure \nConfigAppSm[main] failure\n"
             "Kav::Init() InitAppSm failure\n"},
        {app + app, "", "Kav::AddApp() failure - App main already created\n" + processConfig},
        {"[APP_LIST_START]\n[APP = kav]\n[APP_LIST_END]\n", "",
         "Kav::AddApp() failure - App kav has the name of the run-time\n" + processConfig},
        {"[APP_CONTROL_START]\n", "",
         "ConfigAppControl failure - end reached\nKav::Init() ProcessConfig2 failure\n"},
    };
    for (const auto& [kavStg, appFile, lines] : cases) {
        SCOPED_TRACE(kavStg + appFile);
        kav = std::make_unique<Kav>(root.get(), false);
        directory.Write("apps.stg", appFile);
        EXPECT_EQ(Start(kavStg), lines);
        EXPECT_FALSE(hasStarted);
    }
}

TEST_F(KavTest, NamesTheFileWhoseContentThrows)
{
    const std::string apps = directory.Path("apps.stg");
    const struct
    {
        std::string plan, appFile, pfStg, lines;
    } cases[] = {
        {"[DIALOG]\nAN_DIM 1,1\n", "", "",
         "Kav::Init() failure in file ->plan.pic<- Line 2\n"
         "Kav::Init() failure in file ->dialog/kav.stg<- Line 4\n"},
        {kPlan, std::string(kDialogList) + "[SM_DEF_START]\n[CLUSTER = a]\nchild = b\n", "",
         "Kav::Init() failure in file ->" + apps + "<- Line 8\n"},
        {kPlan, std::string(kDialogList) + "[APP_DEF_END]\n", "[PF_TEST = a\n",
         "Kav::Init() failure in file ->dialog/pf.stg<- Line 1\n"},
    };
    for (const auto& [plan, appFile, pfStg, lines] : cases) {
        SCOPED_TRACE(lines);
        kav = std::make_unique<Kav>(root.get(), false);
        directory.Write("plan.pic", plan);
        directory.Write("apps.stg", appFile);
        directory.Write("dialog/kav.stg", kDialogs);
        directory.Write("dialog/pf.stg", pfStg);
        LogCatcher log;
        EXPECT_THROW(kav->Init("kav", "texts.txt", directory.Path(), {}), FatalException);
        EXPECT_EQ(log.Take(), lines);
    }
}

TEST_F(KavTest, GoesOnWithoutFormsAndHardwareObjectsThatItRefuses)
{
    EXPECT_EQ(Start("[HW_LIST_START]\n[HW_TEST = a]\n[HW_TEST = a]\nport = 1\n[HW_LIST_END]\n",
                    "[PF_TEST = f]\n[PF_NONE = g]\n[PF_TEST = f]\nkey = 1\n[PF_TEST = h]\n"),
              "Kav::AddHwObj failure - ambiguous name in '[HW_TEST = a]'\n"
              "PfFactory: failure - can't create PresentationForm class ->PF_NONE<-\n"
              "Kav::ReadPfs failure creating PresForm [PF_NONE] in file ->dialog/pf.stg<- Line 2\n"
              "Kav::ReadPfs failure - ambiguous name in '[PF_TEST = f]'\n");
    EXPECT_TRUE(hasStarted);
    EXPECT_EQ(told.Take(), "kav.a.ConfigEnd;f.ConfigEnd;h.ConfigEnd;kav.a.InitComplete;");
}

TEST_F(KavTest, TellsFormsAndControlsWhatTheHostSets)
{
    const Mstr none;
    Mstr languages;
    const Str german("de");
    mstr_add_elm(&languages, &german);
    kav->SetLanguages(languages, german); // the controls that the start makes find them
    Start("[CONTROL_LIST_START]\n[CC_TEST = a]\n[CC_TEST = b]\n[CONTROL_LIST_END]\n",
          "[PF_TEST = f]\n[PF_TEST = g]\n");
    EXPECT_EQ(kav->GetLanguageList(), std::vector<std::string>{"de"});
    EXPECT_EQ(kav->GetDefLanguage(), "de");
    told.Take();

    const std::string controls = "a.Update;b.Update;";
    kav->SetLanguages(none, {});
    EXPECT_EQ(told.Take(), controls);
    kav->SetKeyboards(none, {});
    EXPECT_EQ(told.Take(), controls);
    kav->SetMachState(true);
    EXPECT_EQ(told.Take(), controls) << "also when it is the same";
    kav->SetDsplDir(1);
    EXPECT_EQ(told.Take(), "f.Update 1;g.Update 1;");
    kav->SetDsplDir(1);
    EXPECT_EQ(told.Take(), "");

    kav->DefineUnit("mm", "TXT_MM", "", 1, 1);
    UnitDescriptor* const unit = kav->GetUnitDescriptor("mm");
    kav->DefineUnit("mm", "TXT_INCH", "", 254, 10);
    EXPECT_EQ(kav->GetUnitDescriptor("mm"), unit);
    EXPECT_EQ(unit->GetLabel(), "TXT_INCH");
    EXPECT_EQ(unit->convertToBaseUnit(1), 25.4);
    EXPECT_EQ(told.Take(), "");
    kav->DefineUnitComplete();
    EXPECT_EQ(told.Take(), "f.Update 2;g.Update 2;");
}

TEST_F(KavTest, AsksTheAccessControlForRights)
{
    int read = 0, write = 0;
    kav->GetAccRights("jobs", read, write);
    EXPECT_EQ(std::pair(read, write), std::pair(1, 1));

    Start("[CONTROL_LIST_START]\n[ACC_CTRL_DEF = access]\n[CC_TEST = access]\n[CONTROL_LIST_END]\n",
          "[PF_TEST = f]\n");
    kav->GetAccRights("jobs", read, write);
    EXPECT_EQ(std::pair(read, write), std::pair(0, 0));
    Control("access").answers["Q_ACCESS"] = "1,0";
    told.Take();
    kav->GetAccRights("jobs", read, write);
    EXPECT_EQ(std::pair(read, write), std::pair(1, 0));
    Control("access").Raise("EV_ACC_LEVEL_CHG");
    EXPECT_EQ(told.Take(), "access.Ask Q_ACCESS jobs;f.Update 4;");
}

TEST_F(KavTest, OffersAnEventToItsOwnMachineFirst)
{
    directory.Write("plan.pic", kPlan);
    directory.Write("apps.stg", std::string(kDialogList) + R"(
        [SM_DEF_START]
        [CLUSTER = off]
        startcluster = S_YES
        [CLUSTER = on]
        entry_action = target.AN_APP:1
        [TRANSITION]
        sm_event = source.EV_B
        old_cluster = off
        new_cluster = on
        [SM_DEF_END]
        [APP_DEF_END])");
    Start(std::string("[CONTROL_LIST_START]\n[CC_TEST = source]\n[CC_TEST = target]\n[CONTROL_LIST_END]") +
          kDialogs + R"(
        [APP_CONTROL_START]
        [SM_DEF_START]
        [CLUSTER = run]
        startcluster = S_YES
        entry_action = main.AN_RUNNING:S_YES
        # refused, which ends no machine of the run-time
        [CLUSTER = run]
        [TRANSITION]
        sm_event = source.EV_A
        old_cluster = run
        new_cluster = run
        action = target.AN_KAV:@kav.source.AN_VALUE
        [TRANSITION]
        sm_event = source.EV_B
        old_cluster = run
        condition = @source.AN_VALUE,7,OP_EQUAL
        new_cluster = run
        [SM_DEF_END]
        [APP_CONTROL_END])");
    ASSERT_TRUE(hasStarted);
    Control("source").values["AN_VALUE"] = "7";
    told.Take();
    Control("source").Raise("EV_A");
    EXPECT_EQ(told.Take(), "target.AN_KAV=7;");
    Control("source").Raise("EV_B");
    EXPECT_EQ(told.Take(), "");
    Control("source").values["AN_VALUE"] = "8";
    Control("source").Raise("EV_B");
    EXPECT_EQ(told.Take(), "target.AN_APP=1;");
}

// The application whose widget it is hears of an event through its own client, and once only.
TEST_F(KavTest, TellsAnApplicationOnceOfItsOwnWidgets)
{
    directory.Write("plan.pic", kPlan);
    directory.Write("apps.stg", std::string(kDialogList) + R"(
        [SM_DEF_START]
        [CLUSTER = open]
        startcluster = S_YES
        entry_action = OPEN:THIS,dlg
        [TRANSITION]
        sm_event = dlg.b.CB_PRESSED
        old_cluster = open
        new_cluster = open
        action = target.AN_APP:1
        [SM_DEF_END]
        [APP_DEF_END])");
    Start(std::string("[CONTROL_LIST_START]\n[CC_TEST = target]\n[CONTROL_LIST_END]") + kDialogs + R"(
        [APP_CONTROL_START]
        [SM_DEF_START]
        [CLUSTER = run]
        startcluster = S_YES
        entry_action = main.AN_DIM:100,100
        entry_action = main.AN_RUNNING:S_YES
        entry_action = main.AN_VISIBLE:S_YES
        [CLUSTER = other]
        [TRANSITION]
        sm_event = main.dlg.b.CB_PRESSED
        old_cluster = other
        new_cluster = run
        [SM_DEF_END]
        [APP_CONTROL_END])");
    ASSERT_TRUE(hasStarted);
    WidgetBase* const widget = kav->FindWidget(5, 5);
    ASSERT_NE(widget, nullptr);
    EXPECT_EQ(widget->GetFullName(), "kav.main.dlg.b");
    EXPECT_EQ(kav->FindWidget(200, 200), nullptr);
    told.Take();
    widget->LocalCallback("CB_PRESSED");
    EXPECT_EQ(told.Take("AN_APP"), "target.AN_APP=1;");
}

TEST_F(KavTest, FollowsTheStatesOfTheApplicationThatCounts)
{
    struct Listener : SysMngCbBase
    {
        void SetStateStack(StateStack* stack) override
        {
            Protocol::Add("stack " + (stack ? stack->GetTopState() : "none"));
        }
        void PushState(const std::string& state) override { Protocol::Add('+' + state); }
        void PopState(const std::string& state) override { Protocol::Add('-' + state); }
    } listener;

    const auto part = [](const std::string& app) {
        return "[APP_DEF_START = " + app +
               "]\n[DLG_LIST_END]\n[SM_DEF_START]\n[CLUSTER = A1]\n"
               "[CLUSTER = A]\nstartcluster = S_YES\nchild = A1\ndefault = A1\n[CLUSTER = B]\n"
               "[TRANSITION]\nsm_event = THIS.go\nold_cluster = A\nnew_cluster = "
               "B\n[SM_DEF_END]\n[APP_DEF_END]\n";
    };
    directory.Write("apps.stg", part("control") + part("main") + part("child"));
    Start("[APP_LIST_START]\n[APP = control]\nstg_file = apps.stg\ncontrol_app = S_YES\n"
          "[APP = main]\nstg_file = apps.stg\n"
          "[APP = child]\nstg_file = apps.stg\nparent_app = main\n[APP_LIST_END]\n");
    ASSERT_TRUE(hasStarted);
    kav->GetSysStateMng().AttachCbObj(&listener);

    const struct
    {
        const char *path, *value, *told;
    } steps[] = {
        {"main.AN_RUNNING", "S_YES", ""}, // hidden: its stack grows in silence
        {"main.AN_VISIBLE", "S_YES", "stack main.A1;"},
        {"main.CN_TRIGGER", "go", "-main.A1;-main.A;+main.B;"},
        {"control.AN_VISIBLE", "S_YES", "stack main.B;"},
        {"control.AN_RUNNING", "S_YES", ""},
        {"child.AN_RUNNING", "S_YES", ""},
        {"child.AN_VISIBLE", "S_YES", "stack child.A1;"}, // it stands before its parent
        {"child.AN_VISIBLE", "S_NO", "stack main.B;"},
        {"main.AN_VISIBLE", "S_NO", "stack none;"},
    };
    for (const auto& [path, value, expected] : steps) {
        SCOPED_TRACE(path);
        told.Take();
        EXPECT_TRUE(kav->PropSet(path, value));
        EXPECT_EQ(told.Take(), expected);
    }

    // At the end nobody is left with the stack of an application that has gone.
    kav->PropSet("main.AN_VISIBLE", "S_YES");
    told.Take();
    kav.reset();
    EXPECT_EQ(told.Take("stack"), "stack main.B;stack main.B;stack none;");
}

TEST_F(KavTest, FindsSocketsWithAndWithoutItsOwnName)
{
    directory.Write("plan.pic", kPlan);
    directory.Write("apps.stg", std::string(kDialogList) + "[APP_DEF_END]");
    // A second block of applications leaves those of the first as they are.
    EXPECT_EQ(
        Start(std::string(kDialogs) + "[APP_LIST_START]\n[APP = main2]\nstg_file = apps.stg\n[APP_LIST_END]",
              "[PF_TEST = first]"),
        "");
    ASSERT_TRUE(hasStarted);
    EXPECT_NE(kav->GetSocket("main.dlg.a"), nullptr);
    EXPECT_EQ(kav->GetSocket("kav.main.dlg.a"), kav->GetSocket("main.dlg.a"));
    std::string value;
    EXPECT_TRUE(kav->PropGet("kav.main.dlg.base.AN_DIM", value));
    EXPECT_EQ(value, "100,100");
    EXPECT_FALSE(kav->PropGet("AN_DIM", value));

    // One that waits for its deletion is deleted while it can still leave the registry.
    WidgetBase* const widget = pTheWidgetFactory->Create("WC_CONTAINER", nullptr, "late");
    widget->SetSocket(std::make_unique<WidgetPfSocket>(widget));
    widget->GetSocket()->Register(kav->GetSocketreg(), "kav.late");
    pTheWidgetFactory->Destroy(widget);
    TestForm form(nullptr, nullptr, "form");
    form.Hold(widget->GetSocket());
    Form("first").Hold(kav->GetSocket("main.dlg.a"));
    kav.reset();
    EXPECT_EQ(told.Take("Closing"), "form.Closing late;") << "forms of its own go before the dialogs";
}
