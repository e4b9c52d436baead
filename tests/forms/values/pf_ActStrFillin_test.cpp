#include "forms/values/pf_ActStrFillin.h"

#include "foundation/log_value.h"
#include "foundation/logger.h"
#include "support/form_test.h"
#include "support/log_catcher.h"

namespace {

class ActStrFillin : public FormTest
{
protected:
    ActStrFillin() { zeq::machine("new iactivator measure\nnew istrfillin pos"); }

    std::unique_ptr<PfActStrFillin> Shown(const std::string& entries)
    {
        auto form =
            Make<PfActStrFillin>("object_name = sheet\niact_name_act = measure\niact_name_fill = pos\n"
                                 "val_prop_name = AN_SELECT_POS\n" +
                                 entries);
        sheet.Show();
        Requests();
        told.Take();
        return form;
    }

    TestSocket sheet{runtime, "sheet"};
};

} // namespace

TEST_F(ActStrFillin, WritesTheValueAndTriggersTheAction)
{
    const auto form = Shown("event_name = CB_RELEASED\ninspos_event_name = CB_SELECTED");
    sheet.values["AN_SELECT_POS"] = "\\10,20";
    for (int time = 0; time < 2; ++time) { // the same value counts again
        sheet.Raise("CB_SELECTED");
        sheet.Raise("CB_RELEASED");
        EXPECT_EQ(Requests(), "pos setValue \\10,20;measure activate;");
    }

    // While an answer is awaited, the value read last is the next one.
    zeq::machine("hold pos\nhold measure");
    for (const char* pos : {"1,1", "2,2", "3,3"}) {
        sheet.values["AN_SELECT_POS"] = pos;
        sheet.Raise("CB_SELECTED");
        sheet.Raise("CB_RELEASED");
    }
    EXPECT_EQ(Requests(), "pos setValue 1,1;measure activate;");
    zeq::machine("free pos");
    EXPECT_EQ(Requests(), "pos setValue 3,3;");

    // One interactor disables for both.
    zeq::machine("set pos enable 0\nfree measure");
    EXPECT_EQ(Requests(), "");
    EXPECT_EQ(told.Take(), "sheet.Disable;");
    zeq::machine("set measure enable 1");
    EXPECT_EQ(told.Take(), "sheet.Enable;");
    sheet.Raise("CB_SELECTED"); // the widget is enabled for the action only
    EXPECT_EQ(Requests(), "");
}

// The widget is enabled for the action before a slow machine has released the value.
TEST_F(ActStrFillin, SendsTheValueBeforeTheAction)
{
    const struct
    {
        const char *before, *how, *after, *requests;
    } cases[] = {
        {"", "the first showing", "free pos", "pos setValue 5,5;measure activate;"},
        {"close pos", "registering", "free pos", "pos setValue 5,5;measure activate;"},
        {"", "locked meanwhile", "set pos enable 0\nfree pos\nset pos enable 1", ""},
        {"", "line broken", "close pos\nfree pos\nopen pos", ""},
    };
    for (const auto& [before, how, after, requests] : cases) {
        SCOPED_TRACE(how);
        zeq::machine("remove pos\nnew istrfillin pos");
        const auto form = Make<PfActStrFillin>("object_name = sheet\niact_name_act = measure\n"
                                               "iact_name_fill = pos\nval_prop_name = AN_SELECT_POS\n"
                                               "inspos_event_name = CB_SELECTED\nevent_name = CB_RELEASED");
        Requests();
        zeq::machine(before);
        zeq::machine("hold pos\nopen pos");
        sheet.Show();
        EXPECT_EQ(Requests(), "");
        sheet.values["AN_SELECT_POS"] = "5,5";
        sheet.Raise("CB_SELECTED");
        sheet.Raise("CB_RELEASED");
        zeq::machine(after);
        EXPECT_EQ(Requests(), requests);
        sheet.Hide();
    }
}

// Otherwise the machine would measure the old place again.
TEST_F(ActStrFillin, TriggersNoActionWithoutItsValue)
{
    const auto form = Shown("event_name = CB_RELEASED\ninspos_event_name = CB_SELECTED");
    const std::string locked = "set pos enable 0\nset measure enable 1"; // the widget is enabled all the same
    const std::string both = "pos setValue 5,5;measure activate;";
    const struct
    {
        std::string before, between, requests;
    } cases[] = {
        {"set pos fail 1", "", both}, // the machine can't tell: what it said last counts
        {locked, "", ""},
        {locked + "\nset pos fail 1", "", ""},
        {locked, "set pos enable 1", ""},
        {"hold pos\nclose pos\nopen pos", "set pos enable 0\nset pos enable 1\nfree pos", ""},
        {"hold pos\nclose pos\nopen pos", "close pos\nopen pos\nfree pos", ""},
    };
    for (const auto& [before, between, requests] : cases) {
        SCOPED_TRACE(before + '\n' + between);
        const auto touch = [&](const std::string& meanwhile) {
            sheet.Raise("CB_SELECTED");
            zeq::machine(meanwhile);
            sheet.Raise("CB_RELEASED");
            return Requests();
        };
        zeq::machine(before);
        sheet.values["AN_SELECT_POS"] = "5,5";
        EXPECT_EQ(touch(between), requests);
        zeq::machine("set pos fail 0\nset pos enable 1");
        EXPECT_EQ(touch(""), both);
    }

    // On the next visit to the page the action counts by itself again.
    const std::pair<std::string, const char*> visits[] = {
        {locked, "set pos enable 1"}, {"hold pos\nclose pos\nopen pos", "close pos\nopen pos\nfree pos"}};
    for (const auto& [before, after] : visits) {
        SCOPED_TRACE(before);
        zeq::machine(before);
        sheet.Raise("CB_SELECTED");
        sheet.DeactivateAllPf(true);
        zeq::machine(after);
        sheet.Show();
        sheet.Raise("CB_RELEASED");
        EXPECT_EQ(Requests(), "measure activate;");
    }
}

// What was lost with one touch doesn't hold the next press back.
TEST_F(ActStrFillin, TriggersTheActionAtEachPressThatComesBeforeTheValue)
{
    const auto form = Shown("inspos_event_name = CB_RELEASED");
    zeq::machine("set pos enable 0\nset measure enable 1"); // the widget is enabled for the action
    for (int time = 0; time < 2; ++time) {
        sheet.Raise("CB_PRESSED");
        sheet.Raise("CB_RELEASED");
        EXPECT_EQ(Requests(), "measure activate;");
    }
}

// An action that comes too early is lost, and doesn't join a later touch.
TEST_F(ActStrFillin, TriggersNoActionBeforeTheMachineHasRegisteredIt)
{
    const auto form = Shown("event_name = CB_RELEASED\ninspos_event_name = CB_SELECTED");
    zeq::machine("close measure\nhold measure\nopen measure\nset measure enable 0\nset measure enable 1");
    sheet.Raise("CB_RELEASED");
    zeq::machine("free measure");
    EXPECT_EQ(Requests(), "");
    sheet.values["AN_SELECT_POS"] = "5,5";
    sheet.Raise("CB_SELECTED");
    EXPECT_EQ(Requests(), "pos setValue 5,5;");
}

// The toolkit tells late that the finger was lifted. It must not join the next touch.
TEST_F(ActStrFillin, TakesNothingFromAPageThatHasClosed)
{
    const auto form = Shown("event_name = CB_RELEASED\ninspos_event_name = CB_SELECTED");
    sheet.values["AN_SELECT_POS"] = "5,5";
    const std::pair<const char*, const char*> cases[] = {{"CB_RELEASED", "CB_SELECTED"},
                                                         {"CB_SELECTED", "CB_RELEASED"}};
    for (const auto& [late, next] : cases) {
        SCOPED_TRACE(late);
        sheet.DeactivateAllPf(true);
        sheet.Raise(late);
        sheet.Show();
        EXPECT_EQ(Requests(), "");
        sheet.Raise(next);
        EXPECT_EQ(Requests(), next == std::string("CB_SELECTED") ? "pos setValue 5,5;" : "measure activate;");
    }
}

TEST_F(ActStrFillin, DoesWhatItsEventsSay)
{
    LogCatcher log;
    const struct
    {
        std::string entries, requests;
    } cases[] = {
        {"", "measure activate;"},
        {"inspos_event_name = CB_PRESSED", "measure activate;"}, // both are one event
        {"event_name = CB_NEVER\ninspos_event_name = CB_PRESSED", "pos setValue 5,5;"},
        {"event_name = CB_NEVER\ninspos_event_name = CB_PRESSED\nval_prop_name = AN_NONE", ""},
    };
    sheet.values["AN_SELECT_POS"] = "5,5";
    sheet.missing = {"AN_NONE"};
    for (const auto& [entries, requests] : cases) {
        SCOPED_TRACE(entries);
        const auto form = Shown(entries);
        sheet.Raise("CB_PRESSED");
        EXPECT_EQ(Requests(), requests);
    }
    EXPECT_EQ(log.Take(), "");
}

TEST_F(ActStrFillin, KeepsWhatWasTypedOutOfTheLog)
{
    struct Secret : TestSocket
    {
        using TestSocket::GetValue;
        using TestSocket::TestSocket;
        bool GetValue(const std::string&, std::string& value) override
        {
            ValuePassing::GivesSecret();
            value = "4711";
            return true;
        }
    } field(runtime, "field");
    const auto form = Shown("object_name = field\ninspos_event_name = CB_RELEASED");
    field.Show();
    Requests();
    DbgLog().Enable(true);
    LogCatcher log;
    field.Raise("CB_RELEASED");
    DbgLog().Enable(false);
    EXPECT_EQ(log.Take().find("4711"), std::string::npos);
    EXPECT_EQ(Requests(), "pos setValue 4711;");
}
