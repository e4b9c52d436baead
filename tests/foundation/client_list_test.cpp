/*
 * Changes a ClientList while ForEach walks over it and checks who is still called. The Fixture
 * fills a list with the clients a to d. Calls makes a pass that notes the names and runs an action
 * at the first call of b; Order makes a plain pass to read what is left. Further tests nest
 * passes, destroy the list within a call and throw out of one.
 */
#include "foundation/client_list.h"

#include <gtest/gtest.h>

#include <functional>
#include <memory>
#include <stdexcept>
#include <string>

namespace {

struct Client
{
    char name;
};

struct Fixture
{
    Fixture()
    {
        for (Client* client : {&a, &b, &c, &d})
            list->Append(client);
    }

    // The names of the clients in the order of their calls. The first call of b runs the action.
    std::string Calls(const std::function<void()>& action, bool newToo = false)
    {
        std::string calls;
        bool done = false;
        list->ForEach(
            [&](Client* client) {
                // The name is noted before the action runs, so b appears in the text even if the
                // action removes it or destroys the list.
                calls += client->name;
                if (client == &b && !done) {
                    done = true;
                    action();
                }
            },
            newToo);
        return calls;
    }

    std::string Order()
    {
        return Calls([] {});
    }

    // The clients are declared before the list and so outlive it. At the start e is in no list.
    Client a{'a'}, b{'b'}, c{'c'}, d{'d'}, e{'e'};
    std::unique_ptr<ClientList<Client>> list = std::make_unique<ClientList<Client>>();
};

} // namespace

TEST(ClientList, ChangesDuringAPass)
{
    const struct
    {
        const char* what;
        std::function<void(Fixture&)> action;
        const char* calls;
        // With newToo a pass also reaches clients appended while it runs. A prepended one lies
        // behind the position and is missed either way.
        const char* callsWithNew;
        const char* after;
    } cases[] = {
        {"the current one leaves", [](Fixture& f) { f.list->Remove(&f.b); }, "abcd", "abcd", "acd"},
        {"the next one leaves", [](Fixture& f) { f.list->Remove(&f.c); }, "abd", "abd", "abd"},
        {"one already called leaves", [](Fixture& f) { f.list->Remove(&f.a); }, "abcd", "abcd", "bcd"},
        {"the last one leaves", [](Fixture& f) { f.list->Remove(&f.d); }, "abc", "abc", "abc"},
        {"all leave",
         [](Fixture& f) {
             for (Client* client : {&f.a, &f.b, &f.c, &f.d})
                 f.list->Remove(client);
         },
         "ab", "ab", ""},
        {"one comes at the end", [](Fixture& f) { f.list->Append(&f.e); }, "abcd", "abcde", "abcde"},
        {"one comes at the front", [](Fixture& f) { f.list->Prepend(&f.e); }, "abcd", "abcd", "eabcd"},
        {"one comes and another leaves",
         [](Fixture& f) {
             f.list->Append(&f.e);
             f.list->Remove(&f.a);
         },
         "abcd", "abcde", "bcde"},
        {"one comes and leaves again",
         [](Fixture& f) {
             f.list->Append(&f.e);
             f.list->Remove(&f.e);
         },
         "abcd", "abcd", "abcd"},
        {"the next one leaves and comes back",
         [](Fixture& f) {
             // On its return c counts as new, so it is called after d, and only with newToo.
             f.list->Remove(&f.c);
             f.list->Append(&f.c);
         },
         "abd", "abdc", "abdc"},
    };
    for (const auto& [what, action, calls, callsWithNew, after] : cases) {
        for (const bool newToo : {false, true}) {
            SCOPED_TRACE(std::string(what) + (newToo ? ", new ones too" : ""));
            Fixture f;
            EXPECT_EQ(f.Calls([&] { action(f); }, newToo), newToo ? callsWithNew : calls);
            EXPECT_EQ(f.Order(), after);
        }
    }
}

TEST(ClientList, NestedPassesKeepTheirOwnPositions)
{
    Fixture f;
    std::string inner;
    // The inner pass calls a, b and c; there a and c leave and e comes, so it goes on with d. The
    // outer pass still stands at b and finds d as the next one.
    const std::string outer = f.Calls([&] {
        f.list->ForEach([&](Client* client) {
            inner += client->name;
            if (client == &f.c) {
                f.list->Remove(&f.a);
                f.list->Remove(&f.c);
                f.list->Append(&f.e);
            }
        });
    });
    EXPECT_EQ(inner, "abcd");
    EXPECT_EQ(outer, "abd");
    EXPECT_EQ(f.Order(), "bde");
}

TEST(ClientList, AllPassesEndWhenTheListGoes)
{
    Fixture f;
    std::string inner;
    const std::string outer = f.Calls([&] {
        f.list->ForEach([&](Client* client) {
            inner += client->name;
            // Both passes must end without touching the list again, the inner one after a, the
            // outer one after b.
            f.list.reset();
        });
    });
    EXPECT_EQ(inner, "a");
    EXPECT_EQ(outer, "ab");
}

TEST(ClientList, StaysUsableAfterACallThatThrows)
{
    Fixture f;
    EXPECT_THROW(f.Calls([] { throw std::runtime_error("client"); }), std::runtime_error);
    f.list->Remove(&f.a); // would touch the position of the broken pass
    EXPECT_EQ(f.Order(), "bcd");
}

TEST(ClientList, RemovesTheFirstOfTwoEntries)
{
    Fixture f;
    // The list is now a, b, c, d, a. The first Remove takes the front entry, the second the one at
    // the end, and the third finds none.
    f.list->Append(&f.a);
    EXPECT_TRUE(f.list->Remove(&f.a));
    EXPECT_EQ(f.Order(), "bcda");
    EXPECT_TRUE(f.list->Contains(&f.a));
    EXPECT_TRUE(f.list->Remove(&f.a));
    EXPECT_FALSE(f.list->Contains(&f.a));
    EXPECT_FALSE(f.list->Remove(&f.a));
}
