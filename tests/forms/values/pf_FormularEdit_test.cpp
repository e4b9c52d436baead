#include "forms/values/pf_FormularEdit.h"

#include "support/form_test.h"
#include "support/log_catcher.h"

#include <functional>
#include <map>

namespace {

// The buttons and the tab line, with cards as the test needs them.
class FormularEdit : public FormTest
{
protected:
    std::unique_ptr<PfFormularEdit> Editor(const std::string& entries)
    {
        auto form =
            Make<PfFormularEdit>("tabline_obj = tabs\nprev_obj = prev\nnext_obj = next\nedit_obj = edit\n"
                                 "commit_obj = commit\ncancel_obj = cancel\nsel_prop_name = AN_LAST_SELECT\n"
                                 "state_prop_name = AN_FLASH_STATE\nactive_state_val = on\n"
                                 "inactive_state_val = off\nerror_state_val = error\n"
                                 "active_state = OPEN\ninactive_state = SHUT\n" +
                                     entries,
                                 "editor");
        Requests();
        told.Take();
        return form;
    }
    void Open(PfFormularEdit& form)
    {
        tabs.Show();
        form.PropSet("CN_EDIT_IN_WORKSPACE", "card");
    }
    std::string Press(TestSocket& button)
    {
        button.Raise("CB_ACTIVATED");
        return Pages();
    }
    std::string PressTab(const std::string& name)
    {
        tabs.values["AN_LAST_SELECT"] = name;
        tabs.Raise("CB_TABLINE_SELECT");
        return Pages();
    }
    // What has happened to the pages and to the page buttons: "-a1 +a2 <>" is a page that went, one that
    // came, and a button for either direction.
    std::string Pages()
    {
        std::istringstream calls(told.Take());
        std::string text;
        for (std::string call; std::getline(calls, call, ';');)
            for (const char* state : {"=S_YES", "=S_NO"})
                if (const auto end = call.find(".AN_VISIBLE" + std::string(state)); end != call.npos) {
                    const std::string name = call.substr(0, end);
                    if (!name.starts_with("prev") && !name.starts_with("next"))
                        text += (state[3] == 'Y' ? '+' : '-') + name + ' ';
                }
        for (TestSocket* button : {&prev, &next})
            if (button->values["AN_VISIBLE"] == "S_YES")
                text += button == &prev ? '<' : '>';
        return text;
    }

    TestSocket tabs{runtime, "tabs"}, prev{runtime, "prev"}, next{runtime, "next"};
    TestSocket edit{runtime, "edit"}, commit{runtime, "commit"}, cancel{runtime, "cancel"};
    TestSocket a1{runtime, "a1"}, a2{runtime, "a2"}, a3{runtime, "a3"}, b1{runtime, "b1"}, c1{runtime, "c1"},
        c2{runtime, "c2"};
};

constexpr char kCards[] = "filecard_data = A,IconA,a1,a2,a3\nfilecard_data = B,IconB,b1\n"
                          "filecard_data = C,IconC,c1,c2\n";
constexpr char kAccess[] = "filecard_access = A,,,secret\nfilecard_access = B,secret\n"
                           "filecard_access = none,secret\n";

} // namespace

TEST_F(FormularEdit, OpensOnTheFirstReadablePage)
{
    runtime.rights["secret"] = {0, 0};
    const auto form =
        Editor(std::string(kCards) + "filecard_access = A,secret,,secret\nfilecard_access = B,secret\n"
                                     "status_icon_ass = stateComplete,Good");
    Open(*form);
    EXPECT_EQ(told.Take(), "a1.parent_dlg=card;a2.parent_dlg=card;a3.parent_dlg=card;b1.parent_dlg=card;"
                           "c1.parent_dlg=card;c2.parent_dlg=card;"
                           "tabs.CN_ADD_TAB=A,IconA,Good,3;tabs.CN_ENABLE_TAB=A;"
                           "tabs.CN_ADD_TAB=B,IconB,Good,1;tabs.CN_DISABLE_TAB=B;"
                           "tabs.CN_ADD_TAB=C,IconC,Good,2;tabs.CN_ENABLE_TAB=C;"
                           "a2.AN_VISIBLE=S_YES;tabs.CN_SELECT_TAB=A,1;tabs.CN_CUR_PAGE_TAB=A,2;"
                           "prev.AN_VISIBLE=S_NO;next.AN_STATE=S_ENABLED;next.AN_VISIBLE=S_YES;");
    PressTab("C");
    tabs.values["AN_LAST_SELECT"] = "A";
    tabs.Raise("CB_TABLINE_SELECT");
    EXPECT_EQ(told.Take("tabs."), "tabs.CN_SELECT_TAB=C,0;tabs.CN_SELECT_TAB=A,1;tabs.CN_CUR_PAGE_TAB=A,2;");
}

TEST_F(FormularEdit, LeafsThroughWhatCanBeRead)
{
    runtime.rights["secret"] = {0, 0};
    const auto form = Editor(std::string(kCards) + kAccess);
    Open(*form);
    EXPECT_EQ(Pages(), "+a1 >");
    EXPECT_EQ(Press(next), "-a1 +a2 <>");
    EXPECT_EQ(Press(next), "-a2 +c1 <>"); // over a page and a card that are closed to him
    EXPECT_EQ(Press(next), "-c1 +c2 <");
    EXPECT_EQ(Press(next), "<");
    EXPECT_EQ(Press(prev), "-c2 +c1 <>");
    EXPECT_EQ(Press(prev), "-c1 +a2 <>");
    EXPECT_EQ(Press(prev), "-a2 +a1 >");
    EXPECT_EQ(PressTab("C"), "-a1 +c1 <>");
    for (const char* tab : {"C", "B", "none", ""})
        EXPECT_EQ(PressTab(tab), "<>") << tab;

    form->CardEnableChg("C", false);
    EXPECT_EQ(told.Take(), "tabs.CN_DISABLE_TAB=C;prev.AN_STATE=S_DISABLED;prev.AN_VISIBLE=S_YES;"
                           "next.AN_STATE=S_DISABLED;next.AN_VISIBLE=S_YES;");
}

TEST_F(FormularEdit, ShowsOnePageHoweverItIsOpenedAndClosed)
{
    const auto form = Editor(kCards);
    const std::pair<const char*, std::function<void()>> ends[] = {
        {"open already", [] {}},
        {"committed", [&] { form->PropSet("CN_COMMIT", ""); }},
        {"cancelled", [&] { form->PropSet("CN_CANCEL", ""); }},
        {"closed with its dialog", [&] { tabs.DeactivateAllPf(true); }},
    };
    Open(*form);
    for (const auto& [how, end] : ends) {
        SCOPED_TRACE(how);
        PressTab("C");
        end();
        Open(*form);
        EXPECT_EQ(Pages(), "-c1 +a1 >");
    }
    tabs.DeactivateAllPf(true);
    EXPECT_EQ(told.Take(), "tabs.CN_REMOVE_TAB=A;tabs.CN_REMOVE_TAB=B;tabs.CN_REMOVE_TAB=C;");
    EXPECT_FALSE(form->PropSet("CN_OTHER", ""));
}

TEST_F(FormularEdit, FollowsTheRightsOfTheNextOperator)
{
    const auto form = Editor(std::string(kCards) + kAccess);
    SetRights("secret", 0, 0, *form);
    EXPECT_EQ(told.Take(), ""); // it isn't open
    Open(*form);
    PressTab("C");
    SetRights("secret", 0, 1, *form); // who may change it can read it
    EXPECT_EQ(told.Take("tabs."),
              "tabs.CN_REMOVE_TAB=A;tabs.CN_REMOVE_TAB=B;tabs.CN_REMOVE_TAB=C;"
              "tabs.CN_ADD_TAB=A,IconA,,3;tabs.CN_ENABLE_TAB=A;tabs.CN_ADD_TAB=B,IconB,,1;"
              "tabs.CN_ENABLE_TAB=B;tabs.CN_ADD_TAB=C,IconC,,2;tabs.CN_ENABLE_TAB=C;"
              "tabs.CN_SELECT_TAB=A,1;tabs.CN_CUR_PAGE_TAB=A,1;");
    PressTab("B");
    SetRights("secret", 0, 0, *form);
    EXPECT_EQ(Pages(), "-b1 +a1 >");
    EXPECT_EQ(PressTab("B"), ">");
}

TEST_F(FormularEdit, MayBeClosedAsAButtonGoes)
{
    struct Closer : TestSocket
    {
        using TestSocket::SetValue;
        using TestSocket::TestSocket;
        bool SetValue(const std::string&, const std::string& value) override
        {
            return form && value == "S_NO" && form->PropSet("CN_CANCEL", "");
        }
        PfFormularEdit* form = nullptr;
    } closer{runtime, "closer"};
    const auto form = Editor(std::string(kCards) + "prev_obj = closer");
    closer.form = form.get();
    Open(*form);
    EXPECT_EQ(Pages(), "+a1 -a1 ");
}

// A slip in the configuration must not open protected data to everybody.
TEST_F(FormularEdit, ShowsNobodyACardWithWrongRights)
{
    LogCatcher log;
    for (const char* areas : {",secret", ",secret,secret,secret,secret", ""}) {
        SCOPED_TRACE(areas);
        const auto form = Editor(std::string(kCards) + "filecard_access = A" + areas);
        EXPECT_EQ(log.Take(),
                  "PfFormularEdit::Filecard::SetAccAreaModes(A) - failure: Accessmode count does not "
                  "match page count\n");
        Open(*form);
        EXPECT_EQ(Pages(), "+b1 >");
    }
}

TEST_F(FormularEdit, ShowsHowCompleteACardIs)
{
    zeq::machine("new istrdisplay paper\nset paper value stateComplete\nnew istrdisplay inks closed");
    const auto form = Editor(std::string(kCards) +
                             "status_icon_ass = stateInvalid,Red\nstatus_icon_ass = stateComplete,Green\n"
                             "et_card_ass = paper,A,B\net_card_ass = inks,B");
    Open(*form);
    EXPECT_EQ(told.Take("ADD_TAB"), "tabs.CN_ADD_TAB=A,IconA,Green,3;tabs.CN_ADD_TAB=B,IconB,Red,1;"
                                    "tabs.CN_ADD_TAB=C,IconC,Green,2;");
    zeq::machine("open inks\nset inks value stateSufficient");
    Requests();
    told.Take();
    zeq::machine("set inks value stateComplete\nset paper value stateSufficient\nset paper value other");
    EXPECT_EQ(told.Take(), "tabs.CN_STATUS_IMAGE_TAB=B,Green;"
                           "tabs.CN_STATUS_IMAGE_TAB=A,;tabs.CN_STATUS_IMAGE_TAB=B,;"
                           "tabs.CN_STATUS_IMAGE_TAB=A,Red;tabs.CN_STATUS_IMAGE_TAB=B,Red;");
}

namespace {

// Two tools: the paper has two pieces of data, the inks have one.
class FormularTools : public FormularEdit
{
protected:
    FormularTools()
    {
        std::string script;
        for (const std::string tool : {"paper", "inks"})
            script += "new iactivator " + tool + ".cancel\nnew iactivator " + tool + ".commit\n";
        for (const std::string piece : {"size", "kind", "black"}) {
            const std::string tool = piece == "black" ? "inks" : "paper",
                              shut = " do set " + piece + ".state value SHUT\n";
            script += "new iactivator " + piece + ".open\nnew istrdisplay " + piece + ".state\nset " + piece +
                      ".state value SHUT\non " + piece + ".open activate do set " + piece +
                      ".state value OPEN\non " + tool + ".commit activate" + shut + "on " + tool +
                      ".cancel activate" + shut;
        }
        zeq::machine(script);
        form = Editor(std::string(kCards) + kTools);
    }

    // What the machine was asked after a press, and how the buttons look: edit, commit, cancel, and the
    // state.
    std::string Do(TestSocket& button)
    {
        button.Raise("CB_ACTIVATED");
        return Do("");
    }
    std::string Do(const std::string& commands)
    {
        zeq::machine(commands);
        std::string requests;
        std::istringstream all(Requests());
        for (std::string request; std::getline(all, request, ';');)
            requests += request.substr(0, request.rfind(' ')) + ' ';
        std::istringstream calls(told.Take());
        for (std::string call; std::getline(calls, call, ';');)
            if (const auto end = call.rfind('.'); end != call.npos && call.ends_with("able"))
                m_isEnabled[call.substr(0, end)] = call.ends_with("Enable");
        for (const char* button : {"edit", "commit", "cancel"})
            requests += m_isEnabled[button] ? '1' : '0';
        return requests + ' ' + edit.values["AN_FLASH_STATE"];
    }

    static constexpr char kTools[] = "tool_def = paper,paper.cancel,paper.commit\n"
                                     "tool_def = inks,inks.cancel,inks.commit\n"
                                     "tool_configure = paper,size.open,size.state,\n"
                                     "tool_configure = paper,kind.open,kind.state,kinds\n"
                                     "tool_configure = inks,black.open,black.state,\n";
    std::unique_ptr<PfFormularEdit> form;

private:
    std::map<std::string, bool> m_isEnabled;
};

constexpr char kStart[] = "size.open kind.open black.open 011 on";

} // namespace

TEST_F(FormularTools, CommitsOneToolAfterTheOther)
{
    EXPECT_EQ(Do(edit), kStart);
    zeq::machine("forget on paper.commit activate do set size.state value SHUT");
    EXPECT_EQ(Do(commit), "paper.commit 000 on"); // one piece is still open there
    EXPECT_EQ(Do("set size.state value SHUT"), "inks.commit 100 off");

    EXPECT_EQ(Do(edit), kStart);
    EXPECT_EQ(Do(cancel), "paper.cancel inks.cancel 100 off");
    EXPECT_EQ(Do(cancel), "100 off"); // nothing is being edited
    EXPECT_EQ(Do(commit), "100 off");
}

TEST_F(FormularTools, OpensWhatTheOperatorMayChange)
{
    SetRights("kinds", 1, 0, *form);
    EXPECT_EQ(Do(edit), "size.open black.open 011 on");
    EXPECT_EQ(Do(commit), "paper.commit inks.commit 100 off");

    // What is open already reports no change.
    zeq::machine("set black.state value OPEN\nset black.open enable 0");
    EXPECT_EQ(Do(edit), "size.open 011 on");
    zeq::machine("set size.state value SHUT");
    EXPECT_EQ(Do(commit), "inks.commit 100 off");
}

TEST_F(FormularTools, GoesOnWhenACommitFails)
{
    const std::string held = "hold inks.commit";
    const struct
    {
        std::string before, after, restore;
    } cases[] = {
        {"on inks.commit activate do refuse", "", "forget on inks.commit activate do refuse"},
        {"set inks.commit enable 0", "", "set inks.commit enable 1"},
        {held, "answer inks.commit 7", "free inks.commit"},
        {held, "close inks.commit", "open inks.commit\nfree inks.commit"},
    };
    for (const auto& [before, after, restore] : cases) {
        SCOPED_TRACE(before + ' ' + after);
        EXPECT_EQ(Do(edit), kStart);
        Do(before);
        Do(commit);
        EXPECT_EQ(Do(after), "011 on");
        Do(restore);
        EXPECT_EQ(Do(commit), "inks.commit 100 off"); // the paper was taken
    }
    // A commit while the machine is coming up waits.
    Do(edit);
    Do("close inks.commit\nhold inks.commit\nopen inks.commit\nset inks.commit enable 1");
    Do(commit);
    EXPECT_EQ(Do("free inks.commit"), "inks.commit 100 off");

    Do(edit);
    Do("set inks.commit enable 0");
    Do(commit);
    EXPECT_EQ(Do(cancel), "paper.cancel inks.cancel 100 off");
}

// Another operator logs in while the machine is busy with the commit.
TEST_F(FormularTools, CommitsNothingAfterACancel)
{
    form = Editor(std::string(kCards) + kAccess + kTools + "keep_cancel_enabled = S_YES");
    Open(*form);
    for (const char* answer : {"free paper.commit", "answer paper.commit 7\nfree paper.commit"}) {
        SCOPED_TRACE(answer);
        Do(edit);
        zeq::machine("hold paper.commit\nhold paper.cancel\nhold inks.cancel");
        EXPECT_EQ(Do(commit), "paper.commit 001 on");
        SetRights("secret", 0, 0, *form);
        EXPECT_EQ(Do(""), "paper.cancel inks.cancel 101 off");
        EXPECT_EQ(Do(answer), "101 off");
        EXPECT_EQ(Do("free paper.cancel\nfree inks.cancel"), "101 off");
    }
}

TEST_F(FormularTools, LeavesNoEditToTheNextOperator)
{
    form = Editor(std::string(kCards) + kAccess + kTools);
    const std::string cancelled = "paper.cancel inks.cancel 100 off";
    Open(*form);
    Do(edit);
    tabs.DeactivateAllPf(true); // he logs in on another page
    SetRights("secret", 0, 0, *form);
    EXPECT_EQ(Do(""), cancelled);
    SetRights("secret", 1, 1, *form);
    EXPECT_EQ(Do(""), "100 off");

    Do(edit);
    Do("hold paper.commit");
    Do(commit);
    SetRights("secret", 0, 0, *form);
    EXPECT_EQ(Do("free paper.commit"), cancelled);
}

TEST_F(FormularTools, TellsOfAPieceThatHasGone)
{
    Do(edit);
    EXPECT_EQ(Do("close kind.state"), "011 on"); // noticed when the one before it is done
    zeq::machine("hold paper.commit");
    Do(commit);
    EXPECT_EQ(Do("set size.state value SHUT"), "100 error");
    EXPECT_EQ(Do("open kind.state\nfree paper.commit"), "100 error");
    EXPECT_EQ(Do(edit), kStart);
    EXPECT_EQ(Do(commit), "paper.commit inks.commit 100 off");
}

// The second commit waits for its turn, which comes when somebody else edits.
TEST_F(FormularTools, CommitsNothingForTheNextOperator)
{
    form = Editor(std::string(kCards) + kAccess + kTools);
    zeq::machine("hold paper.commit");
    for (int who = 0; who < 2; ++who) {
        Do(edit);
        Do(commit);
        form->Update(kUpdateAccLevel);
    }
    Do(edit);
    EXPECT_EQ(Do("free paper.commit"), "011 on");
}

// The machine is slow, and the operator changes his mind: "edit, cancel, edit, cancel".
TEST_F(FormularTools, LeavesNothingOpenAfterACancel)
{
    const std::string cancelled = "paper.cancel inks.cancel 100 off";
    zeq::machine("hold size.open");
    EXPECT_EQ(Do(edit), kStart);
    EXPECT_EQ(Do(cancel), cancelled);
    EXPECT_EQ(Do(edit), "kind.open black.open 011 on");
    EXPECT_EQ(Do(cancel), cancelled);
    EXPECT_EQ(Do("free size.open"), "paper.cancel 100 off") << "it was opened after its cancel";
    EXPECT_EQ(Do("set size.state value OPEN"), "100 off") << "by another panel";
    Do("set size.state value SHUT");

    // A cancel that waits for its turn goes out before the next edit begins.
    zeq::machine("hold paper.cancel");
    for (TestSocket* button : {&edit, &cancel, &edit, &cancel})
        Do(*button);
    EXPECT_EQ(Do(edit), "black.open 011 on");
    EXPECT_EQ(Do("free paper.cancel"), "paper.cancel size.open kind.open 011 on");
    EXPECT_EQ(Do(commit), "paper.commit inks.commit 100 off");

    Do(edit);
    Do("on inks.cancel activate do refuse");
    EXPECT_EQ(Do(cancel), "paper.cancel inks.cancel 100 error");
}

TEST_F(FormularTools, TellsWhatWasNotCommitted)
{
    Do(edit);
    EXPECT_EQ(Do("close black.state"), "111 error");
    EXPECT_EQ(Do(commit), "paper.commit 100 error");
    EXPECT_EQ(Do("open black.state"), "inks.cancel 100 error") << "nobody edits it any more";
    EXPECT_EQ(Do(edit), kStart);
    EXPECT_EQ(Do(commit), "paper.commit inks.commit 100 off");

    // It comes back before the commit, but the machine has dropped what was entered.
    Do(edit);
    EXPECT_EQ(Do("close kind.state\nset kind.state value SHUT\nopen kind.state"), "011 on");
    EXPECT_EQ(Do(commit), "paper.commit inks.commit 100 error");

    // The machine opens a tool when the commit has passed it over. It may be cancelled only while it is open.
    zeq::machine("hold black.open\nset inks.cancel enable 0");
    Do(edit);
    EXPECT_EQ(Do(commit), "paper.commit 100 off");
    EXPECT_EQ(Do("free black.open"), "100 off");
    EXPECT_EQ(Do("set inks.cancel enable 1"), "inks.cancel 100 off");

    zeq::machine("hold black.open");
    Do(edit);
    Do(commit);
    EXPECT_EQ(Do(edit), "size.open kind.open 011 on");
    EXPECT_EQ(Do("free black.open"), "black.open 011 on") << "the new edit has it";
    EXPECT_EQ(Do(commit), "paper.commit inks.commit 100 off");
}

TEST_F(FormularTools, EndsTheEditWithTheLastOfItsData)
{
    const std::string lost = "100 error", closeAll = "close size.state\nclose kind.state\nclose black.state",
                      openAll = "open size.state\nopen kind.state\nopen black.state";
    Do(edit);
    EXPECT_EQ(Do("close size.state\nclose kind.state"), "111 error");
    EXPECT_EQ(Do("close black.state"), lost);
    EXPECT_EQ(Do(edit), "size.open kind.open black.open " + lost) << "the line is still down";
    EXPECT_EQ(Do(openAll), lost) << "the operator goes on with what he has entered";
    EXPECT_EQ(Do(edit), kStart);

    // During a commit that the machine can't answer any more
    zeq::machine("hold paper.commit");
    Do(commit);
    EXPECT_EQ(Do(closeAll + "\nclose paper.commit"), lost);
    Do("free paper.commit\nopen paper.commit\n" + openAll);

    // The next operator doesn't find it.
    form = Editor(std::string(kCards) + kAccess + kTools);
    Do("set size.state value SHUT\nset kind.state value SHUT\nset black.state value SHUT");
    Do(edit);
    Do(closeAll + '\n' + openAll);
    SetRights("secret", 0, 0, *form);
    EXPECT_EQ(Do(""), "paper.cancel inks.cancel " + lost);

    zeq::machine("on size.open activate do refuse\non kind.open activate do refuse\nset black.open enable 0");
    EXPECT_EQ(Do(edit), "size.open kind.open " + lost) << "nothing was opened";
}

TEST_F(FormularTools, NamesWhatIsWrongInTheConfiguration)
{
    const std::string after = "tool_def = paper,a,b\ntool_configure = paper,c,d,\n";
    const std::pair<std::string, std::string> cases[] = {
        {"filecard_data = A,Icon", "SetAttr failed filecard_data needs at least 3 values"},
        {"et_card_ass = inks", "SetAttr failed et_card_ass needs at least 2 values"},
        {"status_icon_ass = stateComplete,Green,1", "SetAttr failed status_icon_ass needs 2 values"},
        {"et_card_ass = inks,X", "EditTool::AttachCards failed with et=->inks<- card=->X<-"},
        {"tool_def = paper,a", "CreateTools failed needs 3 parameters"},
        {"tool_def = paper,a,b\ntool_def = paper,c,d", "CreateTools failed tool->paper<- exists"},
        {"tool_configure = paper,a,b", "ConfigureTools failed needs 4 parameters"},
        {"tool_configure = paper,a,b,", "ConfigureTools failed tool->paper<- not found"},
    };
    LogCatcher log;
    for (const auto& [entries, error] : cases) {
        Editor(entries);
        EXPECT_EQ(log.Take(), "PfFormularEdit::" + error + '\n');
    }
    Make<PfFormularEdit>("");
    EXPECT_EQ(log.Take(), "PfFormularEdit::ConfigEnd() failed - m_pTablineSocket missing\n");
}
