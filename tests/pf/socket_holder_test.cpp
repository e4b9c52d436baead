/*
 * Checks how a form holds on to the sockets it works with. One form may hold the same socket in
 * several roles, and it stays attached until the last role lets go; when the socket closes, the
 * holders become empty by themselves. SelectAll builds on two such holders, and SetKey() fills
 * holders and plain variables from a form's attributes. The form and the sockets write what
 * happens to them into a Protocol, which the tests read and empty with Take().
 */
#include "pf/socket_holder.h"

#include "pf/key_table.h"
#include "pf/pf_base.h"
#include "pf/select_all.h"
#include "support/log_catcher.h"
#include "support/test_runtime.h"
#include "support/test_socket.h"

#include <gtest/gtest.h>

#include <functional>
#include <memory>

namespace {

// Records the calls a form gets from its sockets. Two holders with the same owner stand for two
// roles that can share one socket.
class List : public PfBase
{
public:
    using PfBase::PfBase;
    void SetAttr(const std::string&, const std::string&) override {}
    void ConfigEnd() override {}
    void Activate(PfSocket*) override { Protocol::Add("shown"); }
    void Deactivate(PfSocket*) override
    {
        Protocol::Add("hidden");
        // Runs while the socket is still closing, which lets a test act in the middle of it.
        if (whenHidden)
            whenHidden();
    }
    void UserEvent(PfSocketIf*, const std::string& event) override { Protocol::Add(event); }

    std::function<void()> whenHidden;
    SocketHolder up{this}, down{this};
    SelectAll select{this, "CB_PRESSED"};
};

class Holders : public testing::Test
{
protected:
    // Members are destroyed from the last to the first: the list goes before the sockets, these
    // before the runtime they were given, and the protocol goes last. bar is a pointer so that a
    // test can close it early.
    Protocol told;
    TestRuntime runtime;
    std::unique_ptr<TestSocket> bar = std::make_unique<TestSocket>(runtime, "bar");
    TestSocket key{runtime, "key"};
    List list{&runtime, nullptr, "list"};
};

} // namespace

TEST_F(Holders, KeepTheFormAttachedUntilTheLastRoleEnds)
{
    EXPECT_TRUE(list.up.Find("bar"));
    EXPECT_TRUE(list.down.Find("panel.bar"));
    list.up.AttachCb("CB_UP");
    list.up.AttachCb("CB_BOTH");
    list.down.AttachCb("CB_BOTH");
    list.down.AttachCb("");

    EXPECT_TRUE(list.up.Find("key")); // a second name lets go of the first socket
    // up has moved to key, so CB_UP is no longer heard. CB_BOTH still is, because down asked for
    // it as well.
    bar->Raise("CB_UP");
    bar->Raise("CB_BOTH");
    bar->Show();
    EXPECT_EQ(told.Take(), "CB_BOTH;shown;");

    // With the last role gone, neither the event nor the hiding reaches the form.
    list.down.LetGo();
    bar->Raise("CB_BOTH");
    bar->Hide();
    EXPECT_EQ(told.Take(), "");
}

// The form is told once that bar is hidden, although two of its holders have it. A holder that
// looks bar up during that call must not be left with it either.
TEST_F(Holders, AreAllEmptyWhenTheSocketCloses)
{
    list.up.Find("bar");
    list.down.Find("bar", false);
    List late(&runtime, nullptr, "late"); // finds it while it closes
    list.whenHidden = [&late] { late.up.Find("bar"); };
    bar.reset();
    EXPECT_EQ(told.Take(), "hidden;");
    EXPECT_FALSE(list.up);
    EXPECT_FALSE(list.down);
    EXPECT_FALSE(late.up);

    // Calls are safe without a socket.
    std::string text = "left";
    EXPECT_FALSE(list.up->SetValue("AN_TEXT", "5"));
    EXPECT_FALSE(list.up->GetValue("AN_TEXT", text));
    EXPECT_EQ(text, "left");

    LogCatcher log;
    // The third argument names the caller in the second log line. A name without a panel is
    // searched for in "panel", as the first line shows.
    EXPECT_FALSE(list.up.Find("none", true, "List::SetAttr"));
    EXPECT_EQ(log.Take(), "PfSocketReg::GetSocket(panel.none) failure - not found\n"
                          "List::SetAttr failed - Socketnone not found\n");
}

// Buttons that are not there do not count as hidden, so a form without them passes, and one shown
// button is enough while the other is missing. A job needs both the right socket and the right
// event.
TEST_F(Holders, SelectAllAndNone)
{
    EXPECT_TRUE(list.select.AreShown()); // there are no such buttons
    list.select.all.Find("key");
    EXPECT_FALSE(list.select.AreShown());
    key.Show();
    EXPECT_TRUE(list.select.AreShown());
    EXPECT_EQ(list.select.JobFor(&key, "CB_PRESSED"), Job_t::SelAll);
    EXPECT_EQ(list.select.JobFor(&key, "CB_RELEASED"), std::nullopt);
    EXPECT_EQ(list.select.JobFor(bar.get(), "CB_PRESSED"), std::nullopt);
    list.select.none.Find("bar");
    EXPECT_EQ(list.select.JobFor(bar.get(), "CB_PRESSED"), Job_t::DeselAll);
}

// The type of the target decides how a value is read. A string takes it whole, with blanks and
// commas; a vector gets it appended; a number reads as far as it can, so 12x gives 12; "yes" does
// not count as true; a holder looks up the socket.
TEST_F(Holders, TakeTheirSocketsFromTheKeyTable)
{
    std::string text = "before";
    std::vector<std::string> texts, pair, several;
    bool flag = true;
    int number = 0;
    double factor = 0;
    const auto set = [&](const std::string& key, const std::string& value) {
        // The result says whether the key is known, not whether the value was good. Keys are
        // case-sensitive, so Text is unknown and nothing is logged.
        return SetKey("List::SetAttr", key, value,
                      {{"text", text},
                       {"texts", texts},
                       {"flag", flag},
                       {"number", number},
                       {"factor", factor},
                       {"socket", list.up},
                       {"own", [&](const std::string& value) { text = '<' + value + '>'; }},
                       {"pair", 2, [&](const Key::Values& values) { pair = values; }},
                       {"several", ValueCount::AtLeast(3), [&](const Key::Values& v) { several = v; }},
                       {"either", {3, 4}, [&](const Key::Values& v) { several = v; }}});
    };
    LogCatcher log;
    EXPECT_FALSE(set("Text", "5"));
    EXPECT_EQ(text, "before");
    for (const auto& [key, value] : {std::pair{"text", " a,b "},
                                     {"texts", "a"},
                                     {"texts", "a"},
                                     {"flag", "yes"},
                                     {"number", "12x"},
                                     {"factor", "2.5"},
                                     {"socket", "bar"},
                                     {"pair", "a,"},
                                     {"several", "a,b,c,d"}})
        EXPECT_TRUE(set(key, value)) << key;
    EXPECT_EQ(log.Take(), "");
    EXPECT_EQ(text, " a,b ");
    EXPECT_EQ(texts.size(), 2U);
    EXPECT_FALSE(flag);
    EXPECT_EQ(number, 12);
    EXPECT_EQ(factor, 2.5);
    EXPECT_TRUE(list.up == bar.get());
    // An empty piece after the last comma counts, which makes "a," two values.
    EXPECT_EQ(pair, (Key::Values{"a", ""}));
    EXPECT_EQ(several.size(), 4U);
    set("own", "a");
    EXPECT_EQ(text, "<a>");

    // A wrong number of values is logged and the handler is not called, so pair keeps its two
    // values. The braces 3, 4 mean three or four.
    for (const std::string key : {"pair", "several", "either"})
        EXPECT_TRUE(set(key, "a")); // known, but faulty
    EXPECT_EQ(pair.size(), 2U);
    EXPECT_EQ(log.Take(), "List::SetAttr failed pair needs 2 values\n"
                          "List::SetAttr failed several needs at least 3 values\n"
                          "List::SetAttr failed either needs 3 or 4 values\n");
}
