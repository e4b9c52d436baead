#include "recording_client.h"
#include "texts.h"

#include "zeq/image.h"
#include "zeq/record.h"

#include <gtest/gtest.h>

#include <memory>
#include <vector>

namespace {

using Request = int (*)(const cltpspec*, void*);

class ClientTest : public testing::Test
{
protected:
    void SetUp() override
    {
        zeq::machine("reset");
        zeq::advance(0);
    }
};

// Registers and releases, so that data callbacks come.
std::string Connect(RecordingClient& client, Request release)
{
    zeq::advance(0);
    client.Do(release);
    zeq::advance(0);
    return client.Told();
}

mrcrd Rows(std::vector<rcrdattrdef> fields)
{
    fields.push_back({nullptr, nullptr});
    rcrddscr layout;
    EXPECT_EQ(rcrddef_dscr_init(&layout, fields.data()), 0);
    return mrcrd(layout);
}

// "a 1;b -;": the rows' fields, "-" for an unset one.
std::string Written(const mrcrd& rows)
{
    std::string written;
    for (int row = 0; row < rows.count(); ++row) {
        for (const rcrdfield& field : rows.layout.fields) {
            Text text("-");
            mrcrdrep_gettext(&rows, row, field.name.c_str(), &text);
            written += (&field == &rows.layout.fields.front() ? "" : " ") + std::string(text);
        }
        written += ';';
    }
    return written;
}

int EnableFrame(const cltpspec* spec, void* object)
{
    return itouchframe_enable(spec, object, 1);
}
int DisableFrame(const cltpspec* spec, void* object)
{
    return itouchframe_enable(spec, object, 0);
}
int SuppressList(const cltpspec* spec, void* object)
{
    return ilistbrowser_suppress(spec, object, 0);
}
int RegisterList(const cltpspec* spec, void* object)
{
    return ilistbrowser_register(spec, object, nullptr);
}

TEST_F(ClientTest, EachKindLivesFromAttachToASecondOpen)
{
    const struct
    {
        const char* kind;
        Request release, suppress; // null: data callbacks come from open to close
        const char *change, *told;
    } cases[] = {
        {"iactivator", nullptr, nullptr, "", ""},
        {"ipointer", nullptr, nullptr, "", ""},
        {"idisplay", idisplay_release, idisplay_suppress, "set x image 4x4", "value;"},
        {"istrdisplay", istrdisplay_release, istrdisplay_suppress, "set x info 0,9", "value;"},
        {"istrfillin", istrfillin_release, istrfillin_suppress, "set x value", "value;"},
        {"ilistbrowser", ilistbrowser_release, SuppressList, "set x cursor a", "cursor;"},
        {"isheet", isheet_release, isheet_suppress, "set x dim 2,3\nset x offs 4", "sheetdim;sheetoffs;"},
        {"iseqviewer", iseqviewer_release, iseqviewer_suppress, "seq x 5 A=1\nadd x A=2\nrow x info - B=1",
         "data;sequence;seqinfo;"},
        {"idigout", nullptr, nullptr, "set x state 1", "state;"},
        {"idigin", nullptr, nullptr, "set x state 1\nset x state 1", "state;state;"},
        {"ianain", nullptr, nullptr, "set x value 2.5", "value;"},
        {"itouchframe", EnableFrame, DisableFrame, "set x key 5,1\nset x pos 1,2\nset x area 1,2,3,4",
         "key 5 1;pos;area;"},
    };
    for (const auto& [kind, release, suppress, change, told] : cases) {
        SCOPED_TRACE(kind);
        const std::string create = std::string("new ") + kind + " x";
        RecordingClient client(kind, "x");
        EXPECT_EQ(client.Port().status & 0xf, 1u);
        zeq::advance(0);
        EXPECT_EQ(client.Told(), "");
        zeq::machine(create);
        zeq::advance(0);
        EXPECT_EQ(client.Told(), "open;");
        zeq::machine("set x enable 0"); // told from open to close
        EXPECT_EQ(client.Told(),
                  std::string_view("iseqviewer idigout idigin ianain itouchframe").find(kind) ==
                          std::string_view::npos
                      ? "enable;"
                      : "");

        if (release) {
            zeq::machine(change);
            EXPECT_EQ(client.Told(), "");
            EXPECT_EQ(client.Do(release), 0);
            zeq::machine(change);
            EXPECT_EQ(client.Told(), "") << "the release isn't answered yet";
            zeq::advance(0);
            EXPECT_EQ(client.Told(), "respond 0;");
        }
        zeq::machine(change);
        EXPECT_EQ(client.Told(), told);
        if (suppress) {
            EXPECT_EQ(client.Do(suppress), 0);
            zeq::machine(change);
            EXPECT_EQ(client.Told(), "") << "no data after the call";
            zeq::advance(0);
            EXPECT_EQ(client.Told(), "respond 0;");
            client.Do(release);
            zeq::advance(0);
            client.Told();
        }
        zeq::machine("close x\nset x enable 1");
        zeq::machine(change);
        EXPECT_EQ(client.Told(), "close;");
        if (release) {
            EXPECT_LT(client.Do(release), 0);
        }
        zeq::machine("open x");
        zeq::machine(change);
        EXPECT_EQ(client.Told(), release ? "open;" : std::string("open;") + told);
        zeq::machine("remove x");
        EXPECT_EQ(client.Told(), "close;");
    }
}

TEST_F(ClientTest, OneAnswerForEachRequestInTheirOrder)
{
    zeq::machine("new istrfillin job\nset job info 0,30\nhold job");
    RecordingClient a("istrfillin", "job"), b("istrfillin", "job"), other("istrdisplay", "job");
    std::string order;
    a.then = [&](const std::string& callback) { order += "a " + callback + ';'; };
    b.then = [&](const std::string& callback) { order += "b " + callback + ';'; };
    zeq::advance(0);
    EXPECT_EQ(order, "a open;b open;");
    EXPECT_EQ(other.Told(), "") << "another kind";

    order.clear();
    const Text value("30"), high("30.5");
    EXPECT_EQ(b.Do(istrfillin_release), 0);
    EXPECT_EQ(a.Do(istrfillin_setValue, &value), 0);
    EXPECT_EQ(b.Do(istrfillin_setValue, &value), 0);
    EXPECT_EQ(b.Do(istrfillin_setValue, &high), 0);
    EXPECT_LT(b.Do(istrdisplay_release), 0) << "a call for another kind";
    EXPECT_EQ(zeq::dispatch(), 0);
    EXPECT_EQ(order, "");
    zeq::machine("answer job\nanswer job");
    EXPECT_EQ(order, "b respond;a respond;b value;");
    order.clear();
    zeq::machine("answer job 7"); // the value callback follows a refusal too
    EXPECT_EQ(b.Port().response, 7);
    EXPECT_EQ(order, "b respond;b value;");
    zeq::machine("free job"); // beyond the limits
    EXPECT_EQ(b.Port().response, -1);

    Text now;
    EXPECT_EQ(b.Do(istrfillin_getValue, &now), 0);
    EXPECT_EQ(std::string(now), "30");
    EXPECT_EQ(zeq::requests(), (std::vector<std::string>{"job release", "job setValue 30", "job setValue 30",
                                                         "job setValue 30.5"}));
}

TEST_F(ClientTest, CancelledRequestsGetNoAnswerAndLeaveTheRecordAlone)
{
    const struct
    {
        const char* how;
        void (*cancel)(std::unique_ptr<RecordingClient>&);
        const char* told;
    } cases[] = {
        {"close", [](auto&) { zeq::machine("close jobs\nopen jobs"); }, "close;open;"},
        {"abort", [](auto& client) { EXPECT_EQ(client->Do(cltp_abort), 0); }, ""},
        {"detach", [](auto& client) { EXPECT_EQ(client->Do(cltp_detach), 0); }, ""},
        {"end", [](auto& client) { client.reset(); }, ""},
        {"remove", [](auto&) { zeq::machine("remove jobs\nnew ilistbrowser jobs"); }, "close;open;"},
    };
    for (const auto& [how, cancel, told] : cases) {
        SCOPED_TRACE(how);
        zeq::machine("reset\nnew ilistbrowser jobs\nset jobs items a\nset jobs cursor a\nhold jobs");
        auto client = std::make_unique<RecordingClient>("ilistbrowser", "jobs");
        RecordingClient watcher("ilistbrowser", "jobs");
        zeq::advance(0);
        client->Told();
        auto rows = std::make_unique<mrcrd>(Rows({{"ItemName", "string"}}));
        const List items("a");
        const Text none;
        EXPECT_EQ(client->Do(ilistbrowser_queryvalue, &items, &none, rows.get()), 0);
        EXPECT_EQ(client->Do(ilistbrowser_setCursor, &none), 0);
        rows.reset(); // its port ends the query only afterwards
        cancel(client);
        zeq::machine("free jobs");
        zeq::advance(100);
        if (client) {
            EXPECT_EQ(client->Told(), told);
        }
        Text cursor;
        watcher.Do(ilistbrowser_getCursor, &cursor);
        EXPECT_EQ(std::string(cursor), how == std::string("remove") ? "" : "a") << "not carried out";
    }
}

TEST_F(ClientTest, ClientsMayEndInAnyCallback)
{
    // The first client ends itself, the next one and the last one; the third must still hear everything.
    const char* const callbacks[] = {"open", "respond", "value", "enable", "close"};
    for (const std::string ending : callbacks) {
        SCOPED_TRACE(ending);
        zeq::machine("reset\nnew istrfillin job\nnew istrdisplay other\n"
                     "on job setValue do set job enable 0\non job setValue do set other value $");
        std::vector<std::unique_ptr<RecordingClient>> clients;
        for (int i = 0; i < 4; ++i)
            clients.push_back(std::make_unique<RecordingClient>("istrfillin", "job"));
        clients[0]->then = [&](const std::string& callback) {
            if (callback != ending)
                return;
            clients[3].reset();
            clients[1].reset();
            clients[0].reset();
        };
        zeq::advance(0);
        for (const auto& client : clients)
            if (client)
                client->Do(istrfillin_release);
        zeq::advance(0);
        const Text value("5");
        if (clients[0])
            clients[0]->Do(istrfillin_setValue, &value);
        clients[2]->Told();
        clients[2]->Do(istrfillin_setValue, &value);
        zeq::advance(0);
        zeq::machine("close job");
        const std::string told = clients[2]->Told();
        EXPECT_TRUE(told.ends_with("enable;respond 0;value;close;")) << told;
        EXPECT_EQ(clients[0], nullptr);
    }
}

TEST_F(ClientTest, AReactionMayCloseOrRemoveWhatIsBeingAnswered)
{
    const struct
    {
        const char *reaction, *told;
    } cases[] = {
        {"close job", "open;close;"},
        {"remove job", "open;close;"},
        {"reset", "open;close;"},
        {"answer job 3", "open;respond 0;respond 3;"}, // the answer under way goes first
        {"free job", "open;respond 0;respond 0;"},
    };
    for (const auto& [reaction, told] : cases) {
        SCOPED_TRACE(reaction);
        zeq::machine("reset\nnew iactivator job\nhold job");
        zeq::machine(std::string("on job activate do ") + reaction);
        RecordingClient client("iactivator", "job");
        zeq::advance(0);
        client.Do(iactivator_activate);
        client.Do(iactivator_activate);
        zeq::machine("answer job");
        EXPECT_EQ(client.Told(), told);
    }
}

TEST_F(ClientTest, PortsAreMadeAttachedAndFreedAnew)
{
    zeq::machine("new idigin key\nnew idigin other");
    RecordingClient client("idigin", "key");
    EXPECT_LT(client.Do(cltp_attach), 0) << "in use";
    EXPECT_EQ(client.Do(cltp_detach), 0);
    EXPECT_LT(client.Do(cltp_detach), 0);
    EXPECT_LT(client.Do(cltp_abort), 0);
    EXPECT_EQ(client.Port().status, 0u);
    zeq::advance(0);
    EXPECT_EQ(client.Told(), "");
    EXPECT_EQ(client.Do(cltp_attach), 0);
    zeq::advance(0);
    EXPECT_EQ(client.Told(), "open;");
}

// Made before `main` and ended by a static destructor.
RecordingClient lasting("idigin", "lasting");

TEST_F(ClientTest, PortsMayOutliveMain)
{
    zeq::machine("new idigin lasting");
    zeq::advance(0);
    EXPECT_EQ(lasting.Told(), "open;");
}

TEST_F(ClientTest, AChangeAndItsCallbackAreOneStep)
{
    zeq::machine("new idigin key");
    RecordingClient client("idigin", "key");
    zeq::advance(0);
    std::string states;
    client.then = [&](const std::string&) {
        unsigned state = 9;
        EXPECT_EQ(client.Do(idigin_getState, &state), 0);
        states += std::to_string(state);
        EXPECT_EQ(zeq::dispatch(), 0) << "not inside a callback";
        EXPECT_THROW(zeq::machine("set key state 1"), std::logic_error);
    };
    zeq::machine("set key state 0\nset key state 1\nset key state 1\nset key state 0");
    EXPECT_EQ(states, "0110");
}

TEST_F(ClientTest, AReleaseThatASuppressOvertookBringsNoData)
{
    zeq::machine("new istrdisplay speed\nhold speed");
    RecordingClient client("istrdisplay", "speed");
    zeq::advance(0);
    client.Do(istrdisplay_release);
    client.Do(istrdisplay_suppress);
    zeq::machine("answer speed\nset speed value 1\nfree speed");
    EXPECT_EQ(client.Told(), "open;respond 0;respond 0;");
}

TEST_F(ClientTest, DifferencesBelongToTheClient)
{
    zeq::machine("new ilistbrowser jobs\nset jobs items a,b,c");
    RecordingClient first("ilistbrowser", "jobs"), second("ilistbrowser", "jobs");
    const auto values = [](RecordingClient& client) {
        List changed("x");
        EXPECT_EQ(client.Do(ilistbrowser_getValuediff, &changed), 0);
        return std::string(changed);
    };
    const auto items = [](RecordingClient& client) {
        List added("x"), removed("x");
        EXPECT_EQ(client.Do(ilistbrowser_getListdiff, &added, &removed), 0);
        return std::string(added) + '/' + std::string(removed);
    };
    zeq::advance(0);
    EXPECT_EQ(items(second), "a,b,c/");
    zeq::machine("row jobs - a Text=1"); // before the release, which forgets it
    Connect(first, ilistbrowser_release);
    EXPECT_EQ(values(first), "");
    EXPECT_EQ(values(second), "a");

    zeq::machine("row jobs - c Text=1\nrow jobs - b Text=1\nrow jobs - c Text=2\nrow jobs - gone Text=3");
    EXPECT_EQ(first.Told(), "value;value;value;");
    EXPECT_EQ(values(first), "c,b");
    EXPECT_EQ(values(first), "");
    zeq::machine("set jobs items d,a,c");
    EXPECT_EQ(values(second), "c") << "b has gone";
    EXPECT_EQ(items(first), "d/b");
    EXPECT_EQ(items(first), "/");
    zeq::machine("set jobs items a,c,d,a,,");
    EXPECT_EQ(items(first), "/") << "moved only";
    List listed;
    first.Do(ilistbrowser_getItemlist, &listed);
    EXPECT_EQ(std::string(listed), "a,c,d");
    EXPECT_EQ(items(second), "d/b");
}

TEST_F(ClientTest, QueriesFillWhatTheLayoutNames)
{
    zeq::machine("new isheet sheet\nset sheet items a,b,c\n"
                 "row sheet - a Text=\"An \"\"a\"\"\" Rect=1,2,3,4 No=x Color=0x0102ff\n"
                 "row sheet - b No=7 / No=8 ItemName=b2\nrow sheet Main a No=1\nrow sheet - gone No=9");
    RecordingClient client("isheet", "sheet");
    zeq::advance(0);
    mrcrd rows = Rows(
        {{"ItemName", "string"}, {"No", "int16"}, {"Text", "string"}, {"Rect", "drect"}, {"Color", "rgb24"}});
    const auto query = [&](const char* items, const char* table) {
        const List names(items);
        const Text name(table);
        EXPECT_EQ(client.Do(isheet_queryvalue, &names, &name, &rows), 0);
        zeq::advance(0);
        return Written(rows);
    };
    EXPECT_EQ(query("b,gone,a,c", ""), "b 7 - - -;b2 8 - - -;a - An \"a\" 1,2,3,4 0x0102ff;");
    EXPECT_EQ(query("a,b", "Main"), "a 1 - - -;");
    EXPECT_EQ(query("", ""), "");
    EXPECT_EQ(zeq::requests(), (std::vector<std::string>{"sheet queryvalue b,gone,a,c",
                                                         "sheet queryvalue a,b Main", "sheet queryvalue"}));

    mrcrd moved = Rows({{"ItemName", "string"}, {"Rect", "drect"}, {"Text", "string"}});
    const Text a("a"), text("two words");
    const drect place{5, 6, 7, 8.5};
    mrcrd_resize(&moved, 1);
    mrcrd_set(&moved, 0, class_dbString, "ItemName", &a);
    mrcrd_set(&moved, 0, class_dbDrect, "Rect", &place);
    Connect(client, isheet_release);
    EXPECT_EQ(client.Do(isheet_updatevalue, &moved), 0);
    zeq::advance(0);
    EXPECT_EQ(client.Told(), "respond 0;value;");
    EXPECT_EQ(zeq::requests().back(), "sheet updatevalue ItemName=a Rect=5,6,7,8.5");
    EXPECT_EQ(query("a", ""), "a - An \"a\" 5,6,7,8.5 0x0102ff;");
    zeq::machine("on sheet queryvalue do refuse 4");
    EXPECT_EQ(query("a", ""), "") << "refused";
    EXPECT_EQ(client.Port().response, 4);
}

TEST_F(ClientTest, ASelectionReplacesTheOldOneAndCoversParts)
{
    zeq::machine("new ilistbrowser faults\nset faults items E1,E2,E3\nrow faults state E2 ItemState=3\n"
                 "row faults state E1 ItemName=E1.10 ItemState=0 / ItemName=E1.9 ItemState=1");
    RecordingClient client("ilistbrowser", "faults");
    Connect(client, ilistbrowser_release);
    mrcrd rows = Rows({{"ItemName", "string"}, {"ItemState", "int16"}});
    const auto states = [&](const char* items) {
        const List names(items);
        EXPECT_EQ(client.Do(ilistbrowser_querystate, &names, &rows), 0);
        zeq::advance(0);
        client.Told();
        return Written(rows);
    };
    const auto changed = [&] {
        zeq::advance(0);
        List names;
        EXPECT_EQ(client.Do(ilistbrowser_getStatediff, &names), 0);
        return client.Told() + std::string(names);
    };
    EXPECT_EQ(states("E2,E1"), "E2 3;E1.10 0;E1.9 1;");
    EXPECT_EQ(states("E1.9"), "E1.9 1;");

    const Text names("E1.10,E3,gone"), none;
    client.Do(ilistbrowser_select, &names);
    EXPECT_EQ(changed(), "respond 0;state;E1.10,E3,E1.9,E2");
    EXPECT_EQ(states("E1,E2,E3"), "E1.10 1;E1.9 0;E2 2;E3 1;");
    client.Do(ilistbrowser_selectall, 1);
    EXPECT_EQ(changed(), "respond 0;state;E1.10,E1.9,E2,E3");
    EXPECT_EQ(states("E1,E2,E3"), "E1.10 1;E1.9 1;E2 3;E3 1;");
    client.Do(ilistbrowser_select, &none);
    EXPECT_EQ(changed(), "respond 0;state;E1.10,E1.9,E2,E3");
    client.Do(ilistbrowser_selectall, 0);
    EXPECT_EQ(changed(), "respond 0;state;") << "the callback comes without a change too";
    zeq::machine("row faults state E1 ItemName=E1.3 ItemState=0");
    EXPECT_EQ(states("E1"), "E1.3 0;") << "the old parts have gone";
}

TEST_F(ClientTest, AFillinEditsTheSelectedCell)
{
    zeq::machine("new ilistbrowser inks\nset inks items a,b\nrow inks - a Text=Cyan Density=1.4\n"
                 "row inks - b Text=Black Density=1.8\n"
                 "new istrfillin ink.value\nset ink.value info 0,2\ncells inks ink.value");
    RecordingClient table("ilistbrowser", "inks"), entry("istrfillin", "ink.value");
    Connect(table, ilistbrowser_release);
    Connect(entry, istrfillin_release);
    std::string order;
    Text value;
    table.then = [&](const std::string& callback) { order += "table " + callback + ';'; };
    entry.then = [&](const std::string& callback) {
        entry.Do(istrfillin_getValue, &value);
        order += "entry " + callback + ' ' + std::string(value) + ';';
    };
    const auto select = [&](const char* names) {
        const Text text(names);
        table.Do(ilistbrowser_select, &text);
        zeq::advance(0);
        return std::exchange(order, {});
    };
    const auto enter = [&](const char* text) {
        const Text entered(text);
        entry.Do(istrfillin_setValue, &entered);
        zeq::advance(0);
        return std::exchange(order, {});
    };
    EXPECT_EQ(select("b.Density"), "entry value 1.8;table respond;table state;");
    EXPECT_EQ(enter("2.5"), "entry respond 1.8;entry value 1.8;") << "beyond the limits";
    EXPECT_EQ(enter(""), "entry respond 1.8;entry value 1.8;") << "no number";
    EXPECT_EQ(enter("1.9"), "entry respond 1.9;entry value 1.9;table value;");

    const List items("b");
    const Text name;
    mrcrd values = Rows({{"Text", "string"}, {"Density", "double"}}),
          states = Rows({{"ItemName", "string"}, {"ItemState", "int16"}});
    table.Do(ilistbrowser_queryvalue, &items, &name, &values);
    table.Do(ilistbrowser_querystate, &items, &states);
    zeq::advance(0);
    EXPECT_EQ(Written(values), "Black 1.9;");
    EXPECT_EQ(Written(states), "b.Density 1;b.Text 0;");
    order.clear();
    EXPECT_EQ(select("a"), "table respond;table state;");
    EXPECT_EQ(enter("\\1"), "entry respond \\1;entry value \\1;") << "no cell is selected";
}

TEST_F(ClientTest, EntriesThatArriveMeanwhileAreFetchedOnce)
{
    zeq::machine("new iseqviewer trend\nseq trend 700 Speed=1,2,3 Name=x Later=");
    RecordingClient client("iseqviewer", "trend");
    Connect(client, iseqviewer_release);
    mrcrd rows = Rows({{"Speed", "int32"}, {"Name", "string"}});
    int first = 0, next = 0;
    client.Do(iseqviewer_getFirst, &first);
    client.Do(iseqviewer_getLast, &next);
    EXPECT_EQ(first, 700);
    EXPECT_EQ(next, 703);

    zeq::machine("hold trend");
    client.Do(iseqviewer_query, first, next, &rows);
    zeq::machine("new istrdisplay speed\nset speed value 5\nadd trend Speed=4,@speed\nfree trend");
    EXPECT_EQ(client.Told(), "sequence;respond 0;");
    EXPECT_EQ(Written(rows), "1 x;2 -;3 -;");
    first = next;
    client.Do(iseqviewer_getLast, &next);
    client.Do(iseqviewer_query, first, next, &rows);
    zeq::advance(0);
    EXPECT_EQ(Written(rows), "4 -;5 -;");

    const struct
    {
        int from, to;
        const char* told;
    } ranges[] = {{701, 702, "2 -;"},
                  {704, 800, "5 -;"},
                  {INT_MIN, 701, "1 x;"},
                  {703, 703, ""},
                  {INT_MAX, INT_MIN, ""}};
    for (const auto& [from, to, told] : ranges) {
        client.Do(iseqviewer_query, from, to, &rows);
        zeq::advance(0);
        EXPECT_EQ(Written(rows), told);
        EXPECT_EQ(client.Port().response, 0);
    }

    List fields;
    client.Do(iseqviewer_getSeqdiff, &fields);
    EXPECT_EQ(std::string(fields), "") << "the release began anew";
    zeq::machine("add trend Torque=1");
    client.Do(iseqviewer_getSeqdiff, &fields);
    EXPECT_EQ(std::string(fields), "Torque");
    client.Do(iseqviewer_getSeqlist, &fields);
    EXPECT_EQ(std::string(fields), "Speed,Name,Later,Torque");
    zeq::machine("row trend info - Speed=15");
    client.Do(iseqviewer_getSeqinfo, &rows);
    EXPECT_EQ(Written(rows), "15 -;");
}

// A trend that gets an entry each second would otherwise take all memory in the course of months.
TEST_F(ClientTest, OfAVeryLongSequenceTheOldestEntriesGo)
{
    std::string speeds = "1,2,3";
    for (int i = 3; i < 100'000; ++i)
        speeds += ",0";
    zeq::machine("new iseqviewer trend\nseq trend 700 Speed=" + speeds + "\nadd trend Speed=8,9");
    RecordingClient client("iseqviewer", "trend");
    zeq::advance(0);
    int first = 0, last = 0;
    client.Do(iseqviewer_getFirst, &first);
    client.Do(iseqviewer_getLast, &last);
    EXPECT_EQ(first, 702);
    EXPECT_EQ(last, 100'702);
    mrcrd rows = Rows({{"Speed", "int32"}});
    client.Do(iseqviewer_query, 700, 703, &rows);
    zeq::advance(0);
    EXPECT_EQ(Written(rows), "3;");
}

TEST_F(ClientTest, GettersThatFailWriteTheEmptyValue)
{
    zeq::machine("new isheet sheet\nset sheet dim 3,4\nset sheet items a\nnew idisplay camera\n"
                 "set camera image 300x2:7\nnew istrdisplay speed\nset speed value 5");
    RecordingClient sheet("isheet", "sheet"), camera("idisplay", "camera"), speed("istrdisplay", "speed");
    zeq::advance(0);
    dpnt size{};
    double width = 0;
    unsigned on = 0;
    List items;
    datacont picture;
    Text value;
    const auto read = [&] {
        const int results = sheet.Do(isheet_getSheetdim, &size) + sheet.Do(isheet_getCylwidth, &width) +
                            sheet.Do(isheet_getEnable, &on) + sheet.Do(isheet_getItemlist, &items) +
                            camera.Do(idisplay_getValue, &picture) + speed.Do(istrdisplay_getValue, &value);
        return std::to_string(size.y) + ' ' + std::to_string(width) + ' ' + std::to_string(on) + ' ' +
               std::string(items) + ' ' + std::to_string(picture.picture.width) + ' ' + std::string(value) +
               ' ' + std::to_string(results);
    };
    EXPECT_EQ(read(), "4.000000 1.000000 1 a 300 5 0");
    EXPECT_EQ((std::vector<std::uint8_t>(picture.picture.pixels.end() - 3, picture.picture.pixels.end())),
              (std::vector<std::uint8_t>{299 - 256, 1, 7}));
    zeq::machine("set sheet fail 1\nset camera fail 1\nclose speed");
    EXPECT_EQ(read(), "0.000000 0.000000 0  0  -6");
}

TEST_F(ClientTest, ATouchFrameReportsAGrabbedPosition)
{
    zeq::machine("new itouchframe frame");
    RecordingClient client("itouchframe", "frame");
    Connect(client, EnableFrame);
    client.Do(itouchframe_posgrab_enable, 1);
    zeq::advance(0);
    EXPECT_EQ(client.Told(), "respond 0;") << "nobody has touched it yet";
    zeq::machine("set frame pos 3,4");
    EXPECT_EQ(client.Told(), "pos;");
    client.Do(itouchframe_posgrab_enable, 1);
    client.Do(itouchframe_led_change, 3, 1u);
    zeq::advance(0);
    EXPECT_EQ(client.Told(), "respond 0;pos;respond 0;");
    EXPECT_EQ(zeq::requests().back(), "frame led_change 3 1");
}

TEST_F(ClientTest, ListRequestsAreRecordedWithTheirArguments)
{
    zeq::machine("new ilistbrowser jobs");
    RecordingClient client("ilistbrowser", "jobs");
    zeq::advance(0);
    const Text none, spaced(" a ");
    client.Do(RegisterList);
    client.Do(ilistbrowser_suppress, 1);
    client.Do(ilistbrowser_select, &none);
    client.Do(ilistbrowser_select, nullptr);
    client.Do(ilistbrowser_setCursor, &spaced);
    EXPECT_EQ(zeq::requests(), (std::vector<std::string>{"jobs register", "jobs suppress 1", "jobs select",
                                                         "jobs select", "jobs setCursor  a "}));
    EXPECT_TRUE(zeq::requests().empty());
}

} // namespace
