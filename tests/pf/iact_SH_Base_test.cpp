/*
 * Checks how Iact_SH_Base follows a sheet of the simulated machine: its items, geometry, states
 * and values, and the jobs it sends there. Sheet overrides the hooks of the base class so that
 * each leaves a line in the protocol, and keeps the item names it was told, against which new
 * lists are compared. The fixture attaches and shows the sheet before each test; After then runs
 * commands and returns the new lines. Requests are checked apart from these, in the order the
 * machine got them.
 */
#include "pf/iact_SH_Base.h"

#include "support/log_catcher.h"
#include "support/protocol.h"
#include "zeq/kernel.h"
#include "zeq/machine.h"

#include <gtest/gtest.h>

namespace {

// Gives a list as its names joined by commas, such as "a,b,c", and an empty one as nothing.
std::string Text(const mstr& list)
{
    return Str(Mstr(list));
}

// Holds the items' names and asks for the values of new ones.
class Sheet : public Iact_SH_Base
{
public:
    Sheet() : Iact_SH_Base("")
    {
        GetConnection().SetName("s");
        rcrddscr layout;
        // The pair of null pointers ends the field list.
        const rcrdattrdef fields[] = {{"ItemName", "string"}, {"Text", "string"}, {nullptr, nullptr}};
        rcrddef_dscr_init(&layout, fields);
        m_values = mrcrd(layout);
    }
    // Queues a job for one item. The job is moved into the queue, so it must not be used after
    // addJob.
    void Ask(Job_t::Kind kind, const char* item)
    {
        auto job = createJob(kind, &m_values, Str("table"), true, false, {});
        job->addItem(Str(item));
        EXPECT_TRUE(addJob(std::move(job)));
    }
    using Iact_SH_Base::SetKeepItemOrder;

private:
    // Removes before it adds. When a,b,c is reordered to c,b the call is "+c,b -a,b,c", with b and
    // c in both lists; adding first would lose them again.
    void OnProcessItemList(const mstr& added, const mstr& removed) override
    {
        Protocol::Add('+' + Text(added) + " -" + Text(removed));
        mstr_diff(&m_held, &removed, &m_held);
        for (int i = 0; i < added.count; ++i)
            mstr_add_elm(&m_held, &added.elm[i]);
    }
    void OnDeleteItems() override
    {
        Protocol::Add("delete");
        // With no names held, the list that follows counts as new in full, hence "delete;+b,c -;".
        mstr_clear(&m_held);
    }
    void OnStateReceived(const mrcrd& record) override
    {
        Protocol::Add("states " + std::to_string(record.count()));
    }
    // Reads the first row and the first item, which suits the jobs for one item made by Ask. The
    // two digits at the end are refresh and extra: "11" for GetValRefresh, "01" for GetVal.
    void OnValueReceived(const mrcrd& record, const ItemInslist* items, const Str& name, bool refresh,
                         bool extra) override
    {
        Str text;
        mrcrdrep_getvalue(&record, 0, class_dbString, "Text", &text);
        Protocol::Add(ToString(items->front().first) + '=' + ToString(text) + ' ' + ToString(name) + ' ' +
                      std::to_string(refresh) + std::to_string(extra));
    }
    void OnValueDiff(const mstr& names) override { Protocol::Add("values " + Text(names)); }
    void OnStateDiff(const mstr& names) override { Protocol::Add("states " + Text(names)); }
    void OnSetSheetDim(bool changed) override
    {
        Protocol::Add("dim " + std::to_string(int(GetSheetDim().x)) + ' ' + std::to_string(changed));
    }
    void OnSetSheetOffsX(bool changed) override
    {
        Protocol::Add("offs " + std::to_string(int(GetSheetOffsX())) + ' ' + std::to_string(changed));
    }
    void OnSetCylwidth(bool changed) override
    {
        Protocol::Add("width " + std::to_string(int(GetCylwidth())) + ' ' + std::to_string(changed));
    }
    void OnRefreshItems() override { Protocol::Add("refresh"); }
    void OnEnable(bool enabled) override { Protocol::Add(enabled ? "enable" : "disable"); }
    void OnOpen(bool open) override { Protocol::Add(open ? "open" : "close"); }
    // Compares by name, without regard to order. A list that is merely reordered gives no
    // difference and the result false.
    bool compareItemlist(const mstr& list, mstr& added, mstr& removed) override
    {
        mstr_diff(&list, &m_held, &added);
        mstr_diff(&m_held, &list, &removed);
        return added.count > 0 || removed.count > 0;
    }

    Mstr m_held;
    mrcrd m_values;
};

class SheetTest : public testing::Test
{
protected:
    SheetTest()
    {
        zeq::machine("reset\nnew isheet s\nset s items a,b,c\nset s dim 7,5\nset s offs 3\nset s cylwidth 9");
        m_sheet.attach();
        m_sheet.activate(true);
        zeq::advance(0);
        m_first = m_protocol.Take();
        // Throws away the requests of attaching and showing, so each test sees only its own.
        zeq::requests();
    }
    // Runs the commands and what is due from them, and returns only the lines added since the last
    // taking.
    std::string After(const std::string& commands)
    {
        zeq::machine(commands);
        zeq::advance(0);
        return m_protocol.Take();
    }

    // Declared before the sheet, so it is there for everything the sheet tells, from its
    // construction to its end.
    Protocol m_protocol;
    Sheet m_sheet;
    std::string m_first;
};

// Of the dimension 7,5 only the x part is told; the 1 after each value means that it was given as
// changed.
const std::string kGeometry = "dim 7 1;offs 3 1;width 9 1;";

TEST_F(SheetTest, FetchesAllWhenShownAnewAndChangesOtherwise)
{
    EXPECT_EQ(m_first, "disable;open;" + kGeometry + "delete;+a,b,c -;enable;");
    EXPECT_TRUE(m_sheet.IsActive());

    m_sheet.deactivate(false);
    // The same list again while hidden: showing the sheet then refreshes the items and doesn't
    // fetch them anew.
    EXPECT_EQ(After("set s items a,b,c"), "");
    m_sheet.activate(false);
    EXPECT_EQ(After(""), kGeometry + "refresh;enable;");

    m_sheet.deactivate(false);
    EXPECT_EQ(After("set s items b,c"), "");
    m_sheet.activate(false);
    EXPECT_EQ(After(""), kGeometry + "delete;+b,c -;enable;");

    m_sheet.deactivate(false);
    // A change of order alone also counts as a new list here.
    EXPECT_EQ(After("set s items c,b"), "");
    m_sheet.activate(false);
    EXPECT_EQ(After(""), kGeometry + "delete;+c,b -;enable;");

    m_sheet.deactivate(false);
    After("");
    // Shown as new, the sheet drops and fetches its items although the list has stayed the same.
    m_sheet.activate(true);
    EXPECT_EQ(After(""), kGeometry + "delete;+c,b -;enable;");

    m_sheet.deactivate(true);
    // Left for good, the sheet drops its items at once and doesn't wait for the next showing.
    EXPECT_EQ(After(""), "delete;");

    m_sheet.activate(true);
    After("");
    EXPECT_EQ(After("close s"), "delete;close;disable;");
    EXPECT_FALSE(m_sheet.IsActive());
}

TEST_F(SheetTest, KeepsTheMachinesOrderOfItems)
{
    // Each case is sent to a sheet that holds a,b,c. With the order kept, names can be added only
    // at the end: a,b,c,d,e needs "+d,e", but d,a,b,c has to replace the whole list. Without it,
    // "+d" is enough. For a,c,b the names don't differ at all, so the whole list is given either
    // way.
    const struct
    {
        const char *items, *inOrder, *anyOrder;
    } cases[] = {
        {"a,b,c,d,e", "+d,e -;", "+d,e -;"},
        {"b,c,d", "+d -a;", "+d -a;"},
        {"c", "+ -a,b;", "+ -a,b;"},
        {"d,a,b,c", "+d,a,b,c -a,b,c;", "+d -;"},
        {"b,a,c,d", "+b,a,c,d -a,b,c;", "+d -;"}, // reordered and appended in one step
        {"c,b", "+c,b -a,b,c;", "+ -a;"},
        {"a,c,b", "+a,c,b -a,b,c;", "+a,c,b -a,b,c;"},
        {"a,b,c", "+a,b,c -a,b,c;", "+a,b,c -a,b,c;"},
    };
    for (const auto& [items, inOrder, anyOrder] : cases) {
        for (const bool keep : {true, false}) {
            SCOPED_TRACE(std::string(items) + (keep ? " in order" : ""));
            m_sheet.SetKeepItemOrder(keep);
            EXPECT_EQ(After(std::string("set s items ") + items), keep ? inOrder : anyOrder);
            m_sheet.SetKeepItemOrder(true);
            // Going through z removes the old names, so the next case starts from a,b,c in that
            // order, whatever the last one left.
            After("set s items z\nset s items a,b,c");
        }
    }
}

TEST_F(SheetTest, TellsWhatChanged)
{
    EXPECT_EQ(After("row s - b Text=x\nrow s state c ItemState=1"), "values b;states c;");
    // A value sent again is told with 0. The change from 7,5 to 7,6 is told with 1 although the
    // printed x stays 7.
    EXPECT_EQ(After("set s dim 7,5\nset s dim 7,6\nset s offs 3\nset s offs 4"),
              "dim 7 0;dim 7 1;offs 3 0;offs 4 1;");
    EXPECT_EQ(After("set s enable 0\nset s enable 1"), "disable;enable;");
}

TEST_F(SheetTest, SendsItsJobsOneByOne)
{
    After("hold s\nrow s table a Text=one\nrow s state b ItemState=0");
    m_sheet.Ask(Job_t::GetValRefresh, "a");
    m_sheet.Ask(Job_t::GetVal, "a");
    m_sheet.Ask(Job_t::GetState, "b");
    m_sheet.selectAll(true);
    m_sheet.selectAll(false);
    m_sheet.Ask(Job_t::UpdateVal, "");
    EXPECT_TRUE(m_sheet.hasPendingUpdate());
    // The machine holds back its answer, so only the first of the six jobs has gone out.
    EXPECT_EQ(zeq::requests(), std::vector<std::string>{"s queryvalue a table"});

    EXPECT_EQ(After("answer s"), "a=one table 11;");
    EXPECT_EQ(zeq::requests(), std::vector<std::string>{"s queryvalue a table"});
    // The -1 ends the second value job without a result and without another try; the plain answer
    // then goes to the state query.
    EXPECT_EQ(After("answer s -1\nanswer s"), "states 1;");
    EXPECT_EQ(zeq::requests(), (std::vector<std::string>{"s querystate b", "s selectall 1"}));
    // Drops the waiting jobs and also lets go of the selection under way: the next query goes out
    // though that one was never answered.
    m_sheet.abort();
    EXPECT_FALSE(m_sheet.hasPendingUpdate());
    m_sheet.Ask(Job_t::GetState, "b");
    EXPECT_EQ(zeq::requests().back(), "s querystate b");
}

TEST_F(SheetTest, AsksAgainForTheItemsThatAreStillThere)
{
    LogCatcher refusals;
    After("hold s\nrow s table b Text=two");
    m_sheet.Ask(Job_t::GetState, "a");
    m_sheet.Ask(Job_t::GetVal, "b");
    // Both queries are refused with 7, and then item a leaves the list before they are due again.
    After("answer s 7\nanswer s 7\nset s items b,c\nfree s");
    zeq::requests();
    // After this time the query for b is repeated and the one for a is not, as its item is gone.
    zeq::advance(1000);
    EXPECT_EQ(m_protocol.Take(), "b=two table 01;");
    EXPECT_EQ(zeq::requests(), std::vector<std::string>{"s queryvalue b table"});
}

// What the operator chose is dropped when the machine disables the sheet; what the screen needs is not.
TEST_F(SheetTest, ForgetsSelectionsWhenDisabled)
{
    After("hold s\nrow s state a ItemState=0");
    Mstr names;
    const Str item("b");
    mstr_add_elm(&names, &item);
    m_sheet.select(names);
    m_sheet.Ask(Job_t::GetState, "a");
    // This selection and the next wait behind the query, the first one being under way already.
    // Disabling drops these two and keeps the query.
    m_sheet.select(names);
    m_sheet.selectAll(true);
    EXPECT_EQ(After("set s enable 0"), "disable;");
    // This answers the selection sent before the disabling; its refusal tells the sheet nothing
    // and lets the query go out.
    EXPECT_EQ(After("answer s 5"), "");
    EXPECT_EQ(After("answer s"), "states 1;");
    EXPECT_EQ(zeq::requests(), (std::vector<std::string>{"s select b", "s querystate a"}));

    // So is what was chosen on a page that has closed.
    After("free s\nset s enable 1");
    m_sheet.deactivate(false);
    // Chosen while hidden, this must not be sent on the next showing: only "s suppress" and "s
    // release" are expected.
    m_sheet.select(names);
    After("");
    m_sheet.activate(false);
    After("");
    EXPECT_EQ(zeq::requests(), (std::vector<std::string>{"s suppress", "s release"}));
    m_sheet.Ask(Job_t::GetState, "a");
    After("");
    EXPECT_EQ(zeq::requests(), std::vector<std::string>{"s querystate a"});
}

// A move of items isn't sent any more when the page has been left, and nobody looks at what was asked.
TEST_F(SheetTest, SendsWhatIsChosenBeforeAHidingOrRightAfterAShowing)
{
    Mstr names;
    const Str item("b");
    mstr_add_elm(&names, &item);
    // The outcome has to be the same whether or not the page is left for good and shown as new.
    for (const bool isNew : {false, true}) {
        After("hold s");
        m_sheet.Ask(Job_t::GetState, "a");
        // Waits behind the state query and is dropped by the hiding, while the selection queued
        // after it stays.
        m_sheet.Ask(Job_t::UpdateVal, "a");
        m_sheet.select(names);
        m_sheet.deactivate(isNew);
        m_sheet.activate(isNew);
        m_sheet.selectAll(true);
        After("free s");
        // The selections come before "s suppress" and "s release", although selectAll was called
        // after both the hiding and the showing.
        EXPECT_EQ(zeq::requests(), (std::vector<std::string>{"s querystate a", "s select b", "s selectall 1",
                                                             "s suppress", "s release"}));
    }
}

} // namespace
