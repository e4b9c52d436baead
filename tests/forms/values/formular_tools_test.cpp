// How data on filecards are edited: the machine opens them, and commits or cancels them.
#include "formular_test.h"

#include "forms/values/pf_StrDisplay.h"
#include "support/log_catcher.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <iterator>
#include <map>
#include <random>
#include <set>
#include <utility>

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

    bool IsEnabled(TestSocket& button) { return m_isEnabled[button.GetShortName()]; }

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

// The data of such a form are open at all times.
TEST_F(FormularTools, EditsWithoutAskingTheMachine)
{
    form = Editor(kCards);
    EXPECT_EQ(Do(edit), "011 on");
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
    EXPECT_EQ(Do(edit), "black.open 011 on") << "the first commit would end it";
    EXPECT_EQ(Do("free paper.commit"), "size.open kind.open 011 on");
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

    // It comes back while the machine is still committing the rest.
    Do(edit);
    zeq::machine("hold paper.commit\nclose size.state");
    EXPECT_EQ(Do(commit), "paper.commit 100 error");
    EXPECT_EQ(Do("open size.state"), "100 error");
    EXPECT_EQ(Do("free paper.commit"), "inks.commit 100 error");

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

namespace {

// The operator presses what he can, others log in, the machine is slow, refuses and loses its lines.
class FormularWalk : public FormularTools
{
protected:
    FormularWalk()
    {
        form = Editor(std::string(kCards) + kAccess + kTools);
        for (TestSocket* piece : {&size, &kind, &black}) {
            const std::string name = piece->GetShortName();
            readers.push_back(Make<PfStrDisplay>(
                "object_name = " + name + "\nval_prop_name = AN_AUTO_TEXT\niact_name = " + name + ".state"));
            piece->Show();
        }
        Do(edit);
        Do(cancel);
    }

    int Draw(int count) { return static_cast<int>(random() % count); }
    // Something that happens. What it leaves behind ends with the commands in settle.
    std::string Step()
    {
        const std::string& activator = activators[Draw(std::size(activators))];
        switch (Draw(6)) {
        case 0:
            settle += "free " + activator + '\n';
            return "hold " + activator;
        case 1:
            return "free " + activator;
        case 2:
            settle += "forget on " + activator + " activate do refuse\n";
            return "on " + activator + " activate do refuse";
        case 3: {
            const char* const pieces[] = {"size.state", "kind.state", "black.state"};
            const std::string line = Draw(3) ? activator : pieces[Draw(3)];
            if (isClosed.insert(line).second)
                return "close " + line;
            isClosed.erase(line);
            return "open " + line;
        }
        case 4:
            form->Update(kUpdateAccLevel);
            return "# login";
        default:
            TestSocket* const buttons[] = {&edit, &commit, &cancel};
            TestSocket& button = *buttons[Draw(3)];
            if (IsEnabled(button))
                Do(button);
            return "# " + button.GetShortName();
        }
    }
    std::string Settle()
    {
        for (const std::string& line : std::exchange(isClosed, {}))
            settle += "open " + line + '\n';
        Do(std::exchange(settle, {}));
        return Do("");
    }
    bool IsOpenAnywhere()
    {
        return std::ranges::any_of(std::initializer_list<TestSocket*>{&size, &kind, &black}, [](auto* piece) {
            return piece->values["AN_AUTO_TEXT"].ends_with("OPEN");
        });
    }

    const std::string activators[7] = {"paper.cancel", "paper.commit", "inks.cancel", "inks.commit",
                                       "size.open",    "kind.open",    "black.open"};
    TestSocket size{runtime, "size"}, kind{runtime, "kind"}, black{runtime, "black"};
    std::vector<std::unique_ptr<PfStrDisplay>> readers;
    std::set<std::string> isClosed;
    std::string settle;
    std::mt19937 random;
};

} // namespace

TEST_F(FormularWalk, AgreesWithTheMachineWhenAllHasSettled)
{
    for (int round = 0; round < 1000; ++round) {
        std::string history;
        for (int step = 0; step < 15; ++step) {
            const std::string command = Step();
            Do(command);
            history += command + '\n';
        }
        SCOPED_TRACE(history);
        const std::string buttons = Settle();
        if (buttons == "011 on" || buttons == "100 off")
            EXPECT_EQ(buttons, IsOpenAnywhere() ? "011 on" : "100 off");
        else
            EXPECT_THAT(buttons, testing::AnyOf("100 error", "111 error"));
        form->Update(kUpdateAccLevel);
        Do("");
    }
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
