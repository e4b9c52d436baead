/*
 * Raises callbacks on a lamp and checks who hears them, in what order and under which name, first
 * in a plain run and then while a client closes, deletes or rewires the lamp from within. The ears
 * write into the one string that Ears owns: Raise empties it, triggers and returns it, and Called
 * cuts it down to the names. The cases compare those names with what the window was told about its
 * end.
 */
#include "test_classes.h"

#include <gtest/gtest.h>

#include <functional>

namespace {

struct Ear : StdCbBase
{
    Ear(std::string& heard, const char* name) : heard(heard), name(name) {}
    void Execute(const std::string& source, const std::string& event) override
    {
        heard += std::string(name) + ' ' + source + ' ' + event + ';';
        // Emptied before it runs, so it fires once even if it raises this callback again. The
        // entry is written first, so whatever the action triggers stands behind it.
        if (const auto once = std::exchange(action, nullptr))
            once();
    }

    std::string& heard;
    const char* name;
    std::function<void()> action;
};

struct Ears : TestClasses
{
    Ears()
    {
        EventLogger::ClassInit();
        pTheEventLogger->AddListener(&logger);
    }
    // The body runs before the members are destroyed, so logger still exists during ClassDeinit.
    ~Ears() { EventLogger::ClassDeinit(); }

    std::string Raise(const CbDef& callback = CbGuiPressed)
    {
        heard.clear();
        lamp->GetReal()->TriggerCallback(callback);
        return heard;
    }

    std::string Called() const
    {
        // Keeps the text up to the first blank: "a dlg.lamp CB_PRESSED;" gives "a ".
        std::istringstream entries(heard);
        std::string names;
        for (std::string entry; std::getline(entries, entry, ';');)
            names += entry.substr(0, entry.find(' ') + 1);
        return names;
    }

    std::string heard;
    std::unique_ptr<WidgetBase> lamp = Lamp();
    Ear logger{heard, "log"}, a{heard, "a"}, b{heard, "b"}, late{heard, "late"};
};

} // namespace

TEST(WidgetCallbacks, ReachTheLoggerAndTheClientsInOrder)
{
    Ears ears;
    EXPECT_EQ(ears.Raise(), ""); // the logger hears only what once had a client
    EXPECT_TRUE(ears.lamp->AttachCbClient(&ears.a, "CB_PRESSED", false));
    EXPECT_TRUE(ears.lamp->AttachCbClient(&ears.b, "CB_PRESSED", false));
    EXPECT_TRUE(ears.lamp->AttachCbClient(&ears.a, "CB_PRESSED", false));
    // Goes in front of a and b, yet behind the logger. The repeated attach of a above succeeds but
    // gives it no second call.
    EXPECT_TRUE(ears.lamp->AttachCbClient(&ears.late, "CB_PRESSED", true));
    EXPECT_TRUE(ears.lamp->AttachCbClient(&ears.a, "CB_REPEATED", false));
    EXPECT_FALSE(ears.lamp->AttachCbClient(&ears.a, "CB_MOVED", false));
    EXPECT_EQ(ears.Raise(), "log dlg.lamp CB_PRESSED;late dlg.lamp CB_PRESSED;a dlg.lamp CB_PRESSED;"
                            "b dlg.lamp CB_PRESSED;");

    ears.lamp->DetachCbClient(&ears.a, "CB_PRESSED");
    ears.lamp->DetachCbClient(&ears.late);
    ears.lamp->SetReportName("dlg.keys");
    // The logger hears the new name, b the one from the time it attached.
    EXPECT_EQ(ears.Raise(), "log dlg.keys CB_PRESSED;b dlg.lamp CB_PRESSED;");
    EXPECT_EQ(ears.Raise(CbGuiRepeated), "log dlg.keys CB_REPEATED;a dlg.lamp CB_REPEATED;");
    ears.lamp->DetachCbClient(&ears.b);
    EXPECT_EQ(ears.Raise(), "log dlg.keys CB_PRESSED;");
}

// The event that raised the callback is still running in the window.
TEST(WidgetCallbacks, LetTheWindowOutliveThem)
{
    const struct
    {
        const char* what;
        std::function<void(Ears&)> action;
        const char *called, *told;
    } cases[] = {
        {"detach itself", [](Ears& e) { e.lamp->DetachCbClient(&e.a); }, "log a b ", ""},
        {"detach the next", [](Ears& e) { e.lamp->DetachCbClient(&e.b); }, "log a ", ""},
        {"attach behind", [](Ears& e) { e.lamp->AttachCbClient(&e.late, "CB_PRESSED", false); },
         "log a b late ", ""},
        {"attach in front", [](Ears& e) { e.lamp->AttachCbClient(&e.late, "CB_PRESSED", true); }, "log a b ",
         ""},
        {"close", [](Ears& e) { e.lamp->Unactivate(); }, "log a b ", "lamp.Destroy later;"},
        {"close after a callback within",
         [](Ears& e) {
             // Runs to its end inside the outer callback, so log and late stand between a and b.
             // The closing still counts as coming from within, so the window goes later.
             e.lamp->LocalCallback("CB_RELEASED");
             e.lamp->Unactivate();
         },
         "log a log late b ", "lamp.Destroy later;"},
        {"close and open", [](Ears& e) { e.lamp->Unactivate(), e.lamp->Activate(); }, "log a b ",
         "lamp.Destroy later;"},
        {"delete", [](Ears& e) { e.lamp.reset(); }, "log a ", "lamp.Destroy later;"},
    };
    for (const auto& [what, action, called, told] : cases) {
        SCOPED_TRACE(what);
        Ears ears;
        ears.lamp->AttachCbClient(&ears.a, "CB_PRESSED", false);
        ears.lamp->AttachCbClient(&ears.b, "CB_PRESSED", false);
        ears.lamp->AttachCbClient(&ears.late, "CB_RELEASED", false);
        ears.lamp->Activate();
        ears.a.action = [&, &action = action] { action(ears); };
        LogCatcher log; // a deletion is told there
        ears.Raise();
        // Only the case that deletes the lamp may leave something in the log.
        EXPECT_EQ(log.Take().empty(), ears.lamp != nullptr);
        EXPECT_EQ(ears.Called(), called);
        EXPECT_EQ(ears.told.Take("Destroy"), told);
        // Still open where the action never closed it, and after close and open. Outside a
        // callback the window goes at once, hence no "later".
        if (ears.lamp && ears.lamp->GetReal()->IsCreated()) {
            ears.lamp->Unactivate();
            EXPECT_EQ(ears.told.Take("Destroy"), "lamp.Destroy;");
        }
    }
}
