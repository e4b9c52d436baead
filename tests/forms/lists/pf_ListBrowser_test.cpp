/*
 * Drives a small list form against a scripted machine and compares, as text, the calls the form
 * receives and the requests it sends. The machine's commands change the list, and hold and answer
 * decide when a request is answered. The overrides of List report through Tell(), and After() runs
 * commands, lets the form catch up and takes what was told. Reading empties both told and
 * Requests(), so a test clears them before the step it wants to see.
 */
#include "forms/lists/pf_ListBrowser.h"

#include "pf/socket_holder.h"
#include "support/form_test.h"
#include "support/log_catcher.h"

#include <functional>

namespace {

// Tells the protocol what becomes of its list. Items with an "x" are not shown.
class List : public PfListBrowser
{
public:
    List(RuntimeIf* runtime, NamedObj* owner, const std::string& name)
        : PfListBrowser("List", ValuesAndStates, runtime, owner, name)
    {
    }
    void SetAttr(const std::string&, const std::string& value) override
    {
        m_connection.SetName(value);
        m_widget.Find("widget");
    }
    // The event's name is also the item's name. Only "c" is selected with the extra mark, which
    // TriggerRespond() then reports as " extra".
    void WidgetEvent(PfSocketIf*, const std::string& event) override
    {
        if (event == "all")
            Select(Job_t::SelAll);
        else
            Select(event, event == "c");
    }

    // Starts as a function that does nothing, because Tell() calls it unasked and an unset
    // std::function would throw.
    std::function<void()> whenTold = [] {};

private:
    void AttachCallbacks() override
    {
        for (const char* event : {"a", "b", "c", "x", "all"})
            m_widget.AttachCb(event);
    }
    void Tell(const std::string& call)
    {
        Protocol::Add(call);
        whenTold();
    }
    void EnableWidgets(bool enabled) override { Tell(enabled ? "enable" : "disable"); }
    void ItemGoes(const std::string& item) override { Tell('-' + item); }
    bool ItemComes(const std::string& item) override
    {
        // Told even when the item is then refused, so "+x" is in the protocol although x gets
        // neither values nor a state.
        Tell('+' + item);
        return !item.starts_with('x');
    }
    void SockCheckEnable() override { Tell("check " + ToString(Str(GetItems()))); }
    void ValueReceived(const mrcrd& values, const std::vector<std::string>&) override
    {
        Tell("values " + std::to_string(values.count()));
    }
    void ShowState(const StateRow& row) override { Tell(row.name + '=' + std::to_string(row.state)); }
    void TriggerRespond(const Job_t& job, int code) override
    {
        Tell("selected " + std::to_string(code) + (job.extra ? " extra" : ""));
    }

    SocketHolder m_widget{this};
};

class ListBrowser : public FormTest
{
protected:
    ListBrowser()
    {
        // Members are made before this body runs, so the form exists before the machine has its
        // list. Item a gets a row of values but no state, which is why only "b=1" is told later.
        zeq::machine("new ilistbrowser jobs\nset jobs items b,x,a\nrow jobs - a T=\nrow jobs - b T=\n"
                     "row jobs state b ItemState=1");
    }
    std::string After(const std::string& commands)
    {
        zeq::machine(commands);
        zeq::advance(0);
        return told.Take();
    }

    TestSocket widget{runtime, "widget"};
    std::unique_ptr<List> form = Make<List>("iact_name = jobs");
};

} // namespace

TEST_F(ListBrowser, FollowsTheListWhileItIsShown)
{
    EXPECT_EQ(After(""), "disable;");
    widget.Show();
    EXPECT_EQ(After(""), "+b;+x;+a;check b,x,a;enable;values 2;b=1;");
    EXPECT_EQ(Requests(), "jobs queryvalue b,a;jobs querystate b,a;");

    // c has no rows yet, so its query is answered with 0 values and no state.
    EXPECT_EQ(After("set jobs items a,c,b"), "-x;+c;check b,a,c;values 0;");
    EXPECT_EQ(Requests(), "jobs queryvalue c;jobs querystate c;");
    EXPECT_EQ(After("set jobs items b,a,c"), "check b,a,c;"); // only moved
    EXPECT_EQ(After("row jobs - c T=\nrow jobs state c ItemState=2"), "values 1;c=2;");
    zeq::machine("set jobs items b,c,x\nrow jobs - x T=");
    Requests();
    EXPECT_EQ(After("row jobs state x ItemState=1"), "-a;+x;check b,c,x;");
    EXPECT_EQ(Requests(), "");

    widget.Hide();
    EXPECT_EQ(After("set jobs items c,d"), "");
    widget.Show(false);
    // c never left the list, yet it comes anew after the reopening. d has no rows, so the count of
    // values is 1.
    EXPECT_EQ(After(""), "-b;-x;+c;+d;check c,d;enable;values 1;c=2;"); // -b: it went while nobody looked
}

TEST_F(ListBrowser, SendsOneRequestAfterAnother)
{
    widget.Show();
    Requests();
    told.Take();
    zeq::machine("hold jobs");
    widget.Raise("a");
    widget.Raise("x"); // isn't shown
    widget.Raise("c"); // isn't there
    for (const char* state : {"1", "3", "5"})
        zeq::machine(std::string("row jobs state a ItemState=") + state);
    widget.Raise("all");
    EXPECT_EQ(Requests(), "jobs select a;");
    EXPECT_EQ(After("answer jobs 7"), "selected 7;");
    EXPECT_EQ(Requests(), "jobs querystate a;"); // once for three changes
    // The query is already out. Its answer carries the state at the time of answering, so 7 is
    // told and not 5.
    zeq::machine("row jobs state a ItemState=7");
    EXPECT_EQ(After("answer jobs"), "a=7;");
    EXPECT_EQ(Requests(), "jobs selectall 1;");
    // This answers the selectall, which isn't told, unlike the answer to a single select.
    EXPECT_EQ(After("answer jobs"), "");
    EXPECT_EQ(After("answer jobs 1"), ""); // a refused query has no answer
    EXPECT_EQ(Requests(), "jobs querystate a;jobs querystate b,a;");

    zeq::machine("free jobs\nset jobs items a,b,c");
    After("");
    widget.Raise("c");
    EXPECT_EQ(After("").substr(0, 17), "selected 0 extra;");
}

TEST_F(ListBrowser, TellsTheDebugLogWhatBecomesOfAPress)
{
    widget.Show();
    Requests();
    // Held, so that no answer adds its lines to the log.
    zeq::machine("hold jobs");
    LogCatcher log;
    DbgLog().Enable(true);
    widget.Raise("a");
    DbgLog().Enable(false);
    EXPECT_EQ(log.Take(), "List[jobs]::UserEvent Val=a\nPfListBrowser[jobs]::JobAdd()\n"
                          "IactRep[jobs]::EvUser() state = 5 enabled = 1\n"
                          "PfListBrowser[jobs]::ProcessAction()\nPfListBrowser[jobs]::FindValidJob()\n"
                          "List[jobs]::ItemVisible()\nJob_t::Trigger  : name = 'a'\n");
}

TEST_F(ListBrowser, SendsWhatTheOperatorWantsNow)
{
    // Pressed right after the page has opened again, while the machine is still asked for the list
    widget.Show();
    Requests();
    widget.Hide();
    Requests();
    widget.Show();
    widget.Raise("a");
    // The select goes out before the queries, although the page was opened before the press.
    EXPECT_EQ(Requests(), "jobs select a;jobs queryvalue b,a;jobs querystate b,a;jobs querystate a,b;");

    // What still waits when the list is locked, or the machine goes, is void.
    const struct
    {
        const char* what;
        std::function<void()> end, begin;
    } cases[] = {
        {"lock", [] { zeq::machine("set jobs enable 0"); }, [] { zeq::machine("set jobs enable 1"); }},
        {"machine", [] { zeq::machine("close jobs"); }, [] { zeq::machine("open jobs"); }},
    };
    for (const auto& [what, end, begin] : cases) {
        SCOPED_TRACE(what);
        zeq::machine("hold jobs");
        widget.Raise("a");
        widget.Raise("b");
        // a is out and unanswered, so b waits. That waiting select is what end() must void.
        EXPECT_EQ(Requests(), "jobs select a;");
        end();
        // Pressed while nothing can be selected, so it must not be kept for later either.
        widget.Raise("b");
        begin();
        zeq::machine("free jobs");
        EXPECT_EQ(Requests().find("select"), std::string::npos);
        told.Take();
    }
}

// As in a dialog that closes when something has been chosen. Queries end with the page, and so does a choice
// whose answer would open a keypad over the next one.
TEST_F(ListBrowser, SendsWhatWasChosenAlsoWhenItsPageHasClosed)
{
    zeq::machine("set jobs items a,b,c");
    for (const bool isOpenAgain : {false, true}) {
        SCOPED_TRACE(isOpenAgain);
        widget.Show();
        Requests();
        // The change of state sends a query that stays unanswered, so all three choices have to
        // wait behind it.
        zeq::machine("hold jobs\nrow jobs state a ItemState=0");
        for (const char* choice : {"a", "c", "all"})
            widget.Raise(choice);
        zeq::machine("row jobs state b ItemState=1");
        EXPECT_EQ(Requests(), "jobs querystate a;");
        told.Take();
        widget.Hide();
        if (isOpenAgain)
            widget.Show();
        EXPECT_EQ(After("answer jobs"), "") << "the page that asked has closed";
        EXPECT_EQ(After("answer jobs 7\nanswer jobs"), "selected 7;");
        // c is not among them: it was chosen with the extra mark and ended with the page, like the
        // query for the state of b.
        EXPECT_EQ(Requests(), "jobs select a;jobs selectall 1;");
        zeq::machine("free jobs");
        EXPECT_EQ(Requests(), isOpenAgain ? "jobs queryvalue a,b,c;jobs querystate a,b,c;" : "");
        widget.Hide();
    }
}

TEST_F(ListBrowser, BearsWhatItsWidgetsSetOff)
{
    form = Make<List>("iact_name = jobs");
    // Showing the list makes seven calls in the first test, from "+b" to "b=1". Each round closes
    // and reopens the page from within another one of them.
    for (int call = 1; call <= 7; ++call) {
        SCOPED_TRACE(call);
        int calls = call;
        form->whenTold = [&] {
            if (--calls == 0) {
                widget.Hide();
                widget.Show();
            }
        };
        widget.Show();
        zeq::advance(0);
        // Only the end is compared, since what precedes it depends on the call that reopened the
        // page.
        EXPECT_TRUE(told.Take().ends_with("enable;values 2;b=1;"));
        widget.Hide();
        zeq::advance(0);
    }
}
