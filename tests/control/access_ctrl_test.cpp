#include "control/access_ctrl.h"

#include "control/password_hash.h"
#include "control_test.h"
#include "foundation/exceptions.h"
#include "foundation/logger.h"
#include "pf/keyboard_entry.h"
#include "support/test_form.h"

#include <functional>

namespace {

constexpr char kAccounts[] = R"(
[OPERATOR = OP_Default]
passwd = 040030113161
precision = 4
auto_text = \Printer
[OPERATOR = tech]
# 4711
passwd = 040054070158
precision = 4
auto_text = \Technician
color = ColTech
add_area = settings,S_ACC_READ,S_ACC_WRITE
[OPERATOR = none]
precision = 4
[OPERATOR = unset]
passwd = 040054070158
)";

constexpr char kSection[] = R"(selector_obj = list
passwd_obj = password
keyb_obj = pad
tan_obj = tan
operator_obj = operator
sel_event_name = CB_PRESSED
sel_state_prop = AN_SEL
sel_state_val = on
desel_state_val = off
active_state_prop = AN_ACT
active_state_val = here
inactive_state_val = gone
)";

class Access : public ControlTest
{
protected:
    void Start(const std::string& accounts = kAccounts)
    {
        runtime.files["acc_ctrl.txt"] = accounts;
        for (const char* name : {"OP_Default", "tech", "none", "unset"})
            list.Child(name);
        control = std::make_unique<AccessControl>(&runtime, nullptr, "access");
        Listen(*control, "EV_ACC_LEVEL_CHG");
        std::istringstream lines(kSection);
        for (std::string key, sign, value; lines >> key >> sign >> value;)
            control->PropSet(key, value);
        control->InitComplete();
        list.Show();
    }
    void Press(const std::string& item) { list.Child(item).Raise("CB_PRESSED"); }
    void Enter(const std::string& text)
    {
        pad.values["AN_KBD_INPUT_VAL"] = '\\' + text;
        pad.Raise("EV_OK");
    }
    // What the one-time code shows.
    std::string Tan() { return tan.values["AN_AUTO_TEXT"].substr(1); }
    std::string Operator() { return Get(*control, "AN_OPERATOR"); }
    std::string Rights(const std::string& area)
    {
        std::string answer;
        EXPECT_TRUE(control->Ask("Q_ACCESS", area, answer));
        return answer;
    }

    TestSocket list{runtime, "list"}, password{runtime, "password"}, pad{runtime, "pad"}, tan{runtime, "tan"},
        display{runtime, "operator"};
    std::unique_ptr<AccessControl> control;
};

} // namespace

TEST(PasswordHash, MakesTheDigitsThatTheToolsMake)
{
    // printf %s 4711quibdenk | openssl sha256 -binary | od -An -tu1 -N4
    EXPECT_EQ(generate_tervo_hash("4711", "quibdenk", 4), "040054070158");
    EXPECT_EQ(generate_tervo_hash("4711", "quibdenk", 1), "040");
    EXPECT_EQ(generate_tervo_hash("4711", "quibdenk", 40), generate_tervo_hash("4711", "quibdenk", 32));
    EXPECT_EQ(generate_tervo_hash("4711", "quibdenk", 32).size(), 96u);
    EXPECT_EQ(generate_tervo_hash("4711", "quibdenk", -1), "");
    EXPECT_TRUE(compare_tervo_hash("4711", "040054070158", "quibdenk", 4));
    EXPECT_FALSE(compare_tervo_hash("4711", "040054070", "quibdenk", 4));
    EXPECT_FALSE(compare_tervo_hash("4711", "", "quibdenk", 0));
}

TEST_F(Access, ReadsTheRightsOfEachArea)
{
    LogCatcher log;
    Start(R"(
[USER = x]
add_area = skipped,S_ACC_READ
[OPERATOR = OP_Default]
add_area = write,S_ACC_WRITE
add_area = both,S_ACC_WRITE,S_ACC_READ
add_area = four,S_ACC_READ,S_ACC_WRITE,x
add_area = other,x
add_area = other,S_ACC_READ
add_area = alone
)");
    EXPECT_EQ(log.Take(), "AccessControl::Operator::addArea(other) failed- area exists\n");
    for (const auto& [area, rights] :
         std::initializer_list<std::pair<const char*, const char*>>{{"write", "0,1"},
                                                                    {"both", "1,1"},
                                                                    {"four", "1,0"},
                                                                    {"other", "0,0"},
                                                                    {"alone", "0,0"},
                                                                    {"Both", "0,0"},
                                                                    {"skipped", "0,0"}})
        EXPECT_EQ(Rights(area), rights) << area;
    std::string answer = "kept";
    EXPECT_FALSE(control->Ask("Q_OTHER", "both", answer));
    EXPECT_EQ(answer, "kept");
}

TEST_F(Access, GivesNoRightsWithoutASoundOperatorFile)
{
    LogCatcher log;
    Start("[OPERATOR = OP_Default]\nadd_area = a,S_ACC_READ\n[OPERATOR = b]\n[OPERATOR = b]\n");
    EXPECT_EQ(log.Take(), "AddOperator(b) failed - Name exists\n");
    EXPECT_EQ(Operator() + Rights("a"), "0,0");
    EXPECT_EQ(told.Take(), "");

    Start("");
    EXPECT_EQ(Operator() + Rights("a"), "0,0");
    EXPECT_THROW(Start("[OPERATOR = a]\npasswd 123\n"), FatalException);
    EXPECT_EQ(log.Take(), "Kav::Init() failure in file ->acc_ctrl.txt<- Line 2\n");
}

TEST_F(Access, LogsInWithTheRightPasswordOnly)
{
    display.values["AN_FCOLOR"] = "ColPlan";
    Start();
    EXPECT_EQ(Operator(), "OP_Default");
    EXPECT_EQ(told.Take("operator.AN_AUTO"),
              "operator.AN_AUTO_TEXT=\\Printer;operator.AN_AUTO_TEXT=\\Printer;");
    EXPECT_EQ(Rights("settings"), "0,0");

    Press("tech");
    EXPECT_EQ(told.Take(), "list.OP_Default.AN_SEL=off;list.tech.AN_SEL=on;tan.AN_AUTO_TEXT=\\;");
    password.Raise("CB_PRESSED");
    EXPECT_EQ(told.Take(), "pad.AN_MAX_CHARACTERS=50;pad.AN_MAX_LINES=1;pad.AN_VISIBLE=S_YES;"
                           "pad.AN_KBD_INPUT_VAL=\\;pad.AN_KBD_PASSWORD=S_YES;");
    Enter("4712");
    EXPECT_EQ(told.Take(), "pad.AN_KBD_ERR=S_YES;");
    EXPECT_EQ(Operator(), "OP_Default");
    Enter("4711");
    EXPECT_EQ(told.Take(), "tan.AN_AUTO_TEXT=\\;list.tech.AN_SEL=off;pad.AN_KBD_ERR=S_NO;"
                           "pad.AN_KBD_INPUT_VAL=\\;pad.AN_VISIBLE=S_NO;list.OP_Default.AN_ACT=gone;"
                           "operator.AN_AUTO_TEXT=\\Technician;operator.AN_FCOLOR=ColTech;"
                           "list.tech.AN_ACT=here;access.EV_ACC_LEVEL_CHG;");
    EXPECT_EQ(Operator() + Rights("settings"), "tech1,1");

    Press("tech"); // is there already, but has to prove it again
    password.Raise("CB_PRESSED");
    pad.Raise("EV_CANCEL");
    EXPECT_EQ(told.Take("EV_"), "");
    display.Raise("CB_PRESSED");
    EXPECT_EQ(told.Take("EV_"), "access.EV_ACC_LEVEL_CHG;");
    EXPECT_EQ(Operator(), "OP_Default");
    EXPECT_EQ(display.values["AN_FCOLOR"], "ColPlan") << "he has no colour of his own";
}

// The panel logs off whoever has left it.
TEST_F(Access, TakesAnOperatorFromTheStateMachineAsFromAPress)
{
    Start();
    EXPECT_TRUE(control->PropSet("AN_OPERATOR", "tech"));
    EXPECT_EQ(Operator(), "OP_Default") << "not without his password";
    password.Raise("CB_PRESSED");
    Enter("4711");
    EXPECT_EQ(Operator(), "tech");
    EXPECT_FALSE(control->PropSet("AN_OPERATOR", "nobody"));
    EXPECT_EQ(Operator(), "tech");
    EXPECT_TRUE(control->PropSet("AN_OPERATOR", "OP_Default"));
    EXPECT_EQ(Operator(), "OP_Default");
}

TEST_F(Access, LetsNobodyInWhoHasNoPassword)
{
    const struct
    {
        const char *account, *entry;
    } cases[] = {
        {"", "4711"}, // nobody chosen
        {"tech", ""},  {"tech", "040054070158"}, {"none", ""}, {"none", "4711"}, {"unset", "4711"},
        {"unset", ""}, {"stranger", ""},
    };
    for (const auto& [account, entry] : cases) {
        SCOPED_TRACE(std::string(account) + ' ' + entry);
        Start();
        told.Take();
        if (*account)
            Press(account);
        password.Raise("CB_PRESSED");
        Enter(entry);
        EXPECT_EQ(Operator(), "OP_Default");
        EXPECT_EQ(told.Take("EV_"), "");
    }
}

// The digits that answer the code can be calculated by whoever knows the salt.
TEST_F(Access, TakesTheOneTimeCodeUnderASaltOfItsOwnOnly)
{
    const std::string own = "[PASSWD_SALT = abcdefgh]\n";
    Start(kAccounts + own);
    Press("none");
    const std::string code = Tan();
    EXPECT_GE(code.size(), 6u);
    EXPECT_EQ(code.find_first_not_of(" 0123456789"), std::string::npos);
    password.Raise("CB_PRESSED");
    Enter(generate_tervo_hash(code, "quibdenk", 4));
    EXPECT_EQ(Operator(), "OP_Default");
    Enter(generate_tervo_hash(code, "abcdefgh", 4));
    EXPECT_EQ(Operator(), "none");
    EXPECT_EQ(Tan(), "");

    // Without the default operator, a press on the name takes the choice back.
    Start(own + "[OPERATOR = none]\n");
    Press("none");
    EXPECT_NE(Tan(), "");
    told.Take();
    display.Raise("CB_PRESSED");
    EXPECT_EQ(told.Take(), "list.none.AN_SEL=off;tan.AN_AUTO_TEXT=\\;");

    // Under the salt that everybody knows, no answer to any code opens an account.
    Start("[OPERATOR = OP_Default]\n[OPERATOR = none]\nprecision = 1\n");
    Press("none");
    password.Raise("CB_PRESSED");
    for (int answer = 0; answer < 256; ++answer)
        Enter(std::to_string(1000 + answer).substr(1));
    EXPECT_EQ(Operator(), "OP_Default");

    LogCatcher log;
    for (const char* salt : {"quibdenk", "abcdefgH", "abcdefghi"}) {
        Start(kAccounts + ("[PASSWD_SALT = " + std::string(salt)) + "]\n");
        const std::string line = log.Take();
        EXPECT_EQ(line.find(salt), std::string::npos);
        EXPECT_EQ(line.empty(), std::string(salt) == "quibdenk") << line;
        Press("tech");
        EXPECT_EQ(Tan(), "");
        password.Raise("CB_PRESSED");
        Enter("4711");
        EXPECT_EQ(Operator(), "tech") << "the default salt stays";
    }
}

TEST_F(Access, TakesNoEntryThatIsMadeForAnotherForm)
{
    class Other : public TestForm
    {
    public:
        using TestForm::TestForm;
        KeyboardEntry keyboard{this};
    } other(&runtime, nullptr, "other");
    Start();
    Press("tech");
    password.Raise("CB_PRESSED");
    pad.values["AN_VISIBLE"] = "S_NO"; // the state machine has closed the login's entry
    ASSERT_TRUE(other.keyboard.Find("pad"));
    other.keyboard.Open();
    Enter("4711");
    EXPECT_EQ(Operator(), "OP_Default");
    other.keyboard.Close();

    password.Raise("CB_PRESSED");
    told.Take();
    password.DeactivateAllPf(true); // its page closes
    EXPECT_EQ(told.Take(), "pad.AN_VISIBLE=S_NO;");
    Enter("4711");
    EXPECT_EQ(Operator(), "OP_Default");
}

// The state machine answers the new operator with another page.
TEST_F(Access, SurvivesThatThePageClosesForTheNewOperator)
{
    class Client : public StdCbBase
    {
    public:
        explicit Client(std::function<void()> close) : m_close(std::move(close)) {}
        void Execute(const std::string&, const std::string&) override { m_close(); }

    private:
        std::function<void()> m_close;
    };
    Start();
    Client client([&] { list.RemoveChildren(); });
    control->AttachCbClient(&client, "EV_ACC_LEVEL_CHG", true);
    Press("tech");
    password.Raise("CB_PRESSED");
    Enter("4711");
    EXPECT_EQ(Operator(), "tech");
    for (const char* name : {"OP_Default", "tech"})
        list.Child(name);
    list.Show(); // the page opens again
    Press("OP_Default");
    EXPECT_EQ(Operator(), "OP_Default");
}

TEST_F(Access, KeepsPasswordAndSaltOutOfTheDebugLog)
{
    DbgLog().Enable(true);
    LogCatcher log;
    Start("[PASSWD_SALT = abcdefgh]\n[OPERATOR = tech]\npasswd = 036220165248\nprecision = 4\n");
    Press("tech");
    password.Raise("CB_PRESSED");
    Enter("4711");
    const std::string text = log.Take();
    DbgLog().Enable(false);
    EXPECT_EQ(Operator(), "tech");
    EXPECT_NE(text.find("AccessControl::CtrlPf[access]::Activate"), std::string::npos);
    for (const char* secret : {"4711", "abcdefgh", "036220165248"})
        EXPECT_EQ(text.find(secret), std::string::npos) << secret;
}

TEST_F(Access, NamesSocketsThatDoNotExist)
{
    runtime.files["acc_ctrl.txt"] = kAccounts;
    LogCatcher log;
    const auto lonely = Make<AccessControl>("keyb_obj = none\n");
    EXPECT_EQ(log.Take(), "PfSocketReg::GetSocket(panel.none) failure - not found\n"
                          "AccessControl::CtrlPf::SetAttr failed - Socketnone not found\n");
    EXPECT_EQ(Get(*lonely, "AN_OPERATOR"), "OP_Default");
    EXPECT_EQ(Get(*lonely, "AN_OTHER"), "refused");
}
