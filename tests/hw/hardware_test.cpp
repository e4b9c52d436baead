/*
 * Plays a simulated machine against the classes for digital input and output, analogue input and
 * the touch frame, and checks what forms, logger and machine get to hear. Make sets up the machine
 * and the hardware object, Bind then attaches the form to one of its sockets, and Machine carries
 * out commands and returns the requests that came back. Form and logger write into one protocol,
 * so their order is checked too. Time passes only when a test advances it, which makes delays
 * exact to the millisecond.
 */
#include "foundation/cb_server.h"
#include "foundation/logger.h"
#include "hw/hw_anain.h"
#include "hw/hw_digin.h"
#include "hw/hw_digout.h"
#include "hw/touchframe.h"
#include "support/log_catcher.h"
#include "support/test_form.h"
#include "support/test_runtime.h"
#include "zeq/kernel.h"
#include "zeq/machine.h"

#include <gtest/gtest.h>

#include <initializer_list>
#include <memory>
#include <sstream>
#include <string>
#include <utility>

namespace {

// Tells the protocol what the event logger hears.
class Listener : public StdCbBase
{
    void Execute(const std::string& source, const std::string& event) override
    {
        Protocol::Add("logger." + event + ' ' + source);
    }
};

// One hardware object "panel.hw" on the interactor "m", which the test makes first.
class Hardware : public testing::Test
{
protected:
    // The machine is reset first, so nothing is left from an earlier test. ClassInit has to come
    // before pTheEventLogger is used.
    Hardware()
    {
        zeq::machine("reset");
        EventLogger::ClassInit();
        pTheEventLogger->AddListener(&logger);
    }
    // Runs before the members are destroyed, so the listener still exists while the event logger
    // is taken down.
    ~Hardware() override { EventLogger::ClassDeinit(); }

    // The machine's commands come first, as the object is tied to the interactor "m" that they
    // make. The entries are pairs in a list and not a map because a key such as "key_ass" may come
    // several times and their order counts.
    template <class Hw>
    void Make(const std::string& machine,
              std::initializer_list<std::pair<const char*, const char*>> entries = {})
    {
        zeq::machine(machine);
        runtime.sockets = {}; // names stay taken
        // The new object is created before reset deletes the old one, so for a moment both exist.
        // That is why the runtime's sockets are emptied above.
        hw.reset(Hw::CreateHw("panel.hw", &runtime));
        hw->SetAttr("if_name", "m");
        for (const auto& [key, value] : entries)
            hw->SetAttr(key, value);
        hw->ConfigEnd();
    }
    // Binds the form to a socket as to a widget.
    PfSocketIf& Bind(const std::string& name, std::initializer_list<const char*> events = {})
    {
        // Sockets are found without the "panel." of the object's name: "panel.hw" gives "hw", and
        // a touch frame's key "start" gives "hw.start". The socket must exist, as it is
        // dereferenced unchecked.
        PfSocketIf* const socket = runtime.GetSocket(name);
        form->Hold(socket, true, events);
        return *socket;
    }
    // Carries out the commands one by one, with what each brings up, and gives the requests.
    static std::string Machine(const std::string& commands = "")
    {
        std::istringstream lines(commands);
        for (std::string line; std::getline(lines, line);) {
            zeq::machine(line);
            // Delivers what is due now without letting time pass. A value set during "fail 1" is
            // therefore read while the failure still lasts.
            zeq::advance(0);
        }
        // Needed when there are no commands: Machine() alone lets a new object open, or sends what
        // the test has just set.
        zeq::advance(0);
        std::string requests;
        for (const std::string& request : zeq::requests())
            requests += request + ';';
        return requests;
    }

    // Members go in reverse order: the form before the hardware, and the protocol last, since the
    // others may still write to it.
    Protocol told;
    Listener logger;
    TestRuntime runtime;
    std::unique_ptr<HwBase> hw;
    std::unique_ptr<TestForm> form = std::make_unique<TestForm>(&runtime, nullptr, "form");
};

std::string Value(PfSocketIf& socket)
{
    // The text survives if GetValue reports success but writes nothing, which the digital input is
    // expected to do.
    std::string value = "as before";
    EXPECT_TRUE(socket.GetValue("AN_ANY", value));
    return value;
}

} // namespace

TEST_F(Hardware, DigitalInputIsPressedAndReleasedLikeAKey)
{
    Make<HwDigin>("new idigin m\nset m state 1");
    PfSocketIf& key = Bind("hw", {"CB_PRESSED", "CB_RELEASED", "CB_ACTIVATED"});
    Machine();
    EXPECT_EQ(told.Take(), "form.Activate ;"); // the state at the opening is no press
    EXPECT_EQ(Value(key), "as before");

    Machine("set m state 0");
    EXPECT_EQ(told.Take(), "logger.CB_ACTIVATED panel.hw;"); // no form has enabled the socket

    key.Enable();
    // The cases build on each other. The first repeats state 0 and so brings nothing, and the
    // release comes from the state 1 that was read before the failure.
    const struct
    {
        const char *machine, *events;
    } cases[] = {
        {"set m state 0", ""},
        {"set m state 1", "form.CB_PRESSED ;logger.CB_ACTIVATED panel.hw;"},
        {"set m fail 1\nset m state 0\nset m fail 0", ""}, // what can't be read changes nothing
        {"set m state 0", "form.CB_RELEASED ;form.CB_ACTIVATED ;logger.CB_ACTIVATED panel.hw;"},
        {"close m", "form.Deactivate ;"},
    };
    for (const auto& [machine, events] : cases) {
        SCOPED_TRACE(machine);
        Machine(machine);
        EXPECT_EQ(told.Take(), events);
    }
}

// One of two forms lets go of a key that they share, while it is held.
TEST_F(Hardware, KeyStaysAliveForTheOtherForm)
{
    Make<HwDigin>("new idigin m");
    PfSocketIf& key = Bind("hw", {"CB_PRESSED", "CB_RELEASED"});
    TestForm other(&runtime, nullptr, "other");
    other.Hold(&key);
    Machine();
    // Takes only the form's part of the protocol, so what the other form and the logger hear
    // doesn't disturb the comparison.
    const auto press = [this](const char* state) {
        Machine(std::string("set m state ") + state);
        return told.Take("form");
    };
    told.Take();
    key.SetEnabled(form.get(), true);
    key.SetEnabled(&other, true);
    EXPECT_EQ(press("1"), "form.CB_PRESSED ;");
    // The other form gives up the key while it is down. Its release and the next press must still
    // arrive, as the first form keeps it enabled.
    key.SetEnabled(&other, false);
    EXPECT_EQ(press("0"), "form.CB_RELEASED ;");
    EXPECT_EQ(press("1"), "form.CB_PRESSED ;");
    key.SetEnabled(form.get(), false);
    EXPECT_EQ(press("0"), "form.CB_RELEASED ;"); // the machine may move until then
    EXPECT_EQ(press("1") + press("0"), "");

    key.SetEnabled(&other, true);
    // Letting go must also end the enabling that this form had asked for. Otherwise the key would
    // stay alive with nobody left to switch it off.
    other.LetGo(&key);
    EXPECT_EQ(press("1") + press("0"), "");
}

// A key that was held when the machine came up, or became ready, must not start it when it is let go.
TEST_F(Hardware, ReleaseCountsOnlyAfterItsPress)
{
    Make<HwDigin>("new idigin m");
    PfSocketIf& key = Bind("hw", {"CB_RELEASED", "CB_ACTIVATED"});
    Machine();
    // First the key goes down while the socket is disabled. In the second round it is already
    // enabled, so the press counts, but closing and opening the machine must make it forgotten.
    for (const char* held : {"set m state 1", "set m state 1\nclose m\nopen m"}) {
        SCOPED_TRACE(held);
        Machine(held);
        key.Enable();
        // Drops what the preparation brought, so only the release is judged.
        told.Take();
        Machine("set m state 0");
        EXPECT_EQ(told.Take("form"), "");
    }
}

TEST_F(Hardware, AnalogueInputTellsEachNewValue)
{
    Make<HwAnain>("new ianain m\nset m value 3");
    PfSocketIf& socket = Bind("hw", {"CB_VAL_CHG"});
    Machine();
    socket.Enable();
    told.Take();
    EXPECT_EQ(Value(socket), "0.000000"); // the value at the opening is not published

    const std::string changed = "form.CB_VAL_CHG ;logger.CB_VAL_CHG panel.hw;";
    // A value found at an opening is remembered but not published. After reopening with 4 the
    // socket still gives 12.5, and setting 4 again is no change. Only 5 differs from it and is
    // told.
    const struct
    {
        const char* machine;
        std::string events;
        const char* value;
    } cases[] = {
        {"set m value 3", "", "0.000000"},
        {"set m value 12.5", changed, "12.500000"},
        {"set m fail 1\nset m value 7\nset m fail 0", "", "12.500000"},
        {"close m\nset m value 4\nopen m", "form.Deactivate ;form.Activate ;", "12.500000"},
        {"set m value 4", "", "12.500000"},
        {"set m value 5", changed, "5.000000"},
    };
    for (const auto& [machine, events, value] : cases) {
        SCOPED_TRACE(machine);
        Machine(machine);
        EXPECT_EQ(told.Take(), events);
        EXPECT_EQ(Value(socket), value);
    }
}

TEST_F(Hardware, DigitalOutputSendsTheNewestCommandThatWaits)
{
    // With "hold m" the machine keeps its answers back until "answer m", so the test decides how
    // long a command is under way.
    Make<HwDigout>("new idigout m\nhold m");
    PfSocketIf& lamp = Bind("hw");
    const auto set = [&lamp](std::initializer_list<const char*> values) {
        for (const char* value : values)
            EXPECT_TRUE(lamp.SetValue("AN_TOGGLE_STATE", value));
    };
    set({"S_INACTIVE", "S_ACTIVE"}); // still closed
    // Two values were set while the machine was closed. Just the newer one is sent when it opens.
    EXPECT_EQ(Machine(), "m setState 1;");

    set({"S_ACTIVE", "S_ACTIVE", "S_INACTIVE"});
    // The first command is still unanswered, so nothing may go out. Of the three values that were
    // set, the answer releases only the last, 0.
    EXPECT_EQ(Machine(), "");
    EXPECT_EQ(Machine("answer m"), "m setState 0;");
    EXPECT_EQ(Machine("answer m"), "");
    set({"S_ACTIVE"});
    EXPECT_EQ(Machine("answer m"), "m setState 1;"); // once

    lamp.SetValue("AN_FCOLOR", "red"); // taken and dropped
    set({""});
    // An empty value switches the lamp off like S_INACTIVE.
    EXPECT_EQ(Machine(), "m setState 0;");
    lamp.SetValue("AN_FCOLOR", "red");
    EXPECT_EQ(Machine("answer m"), "");

    // A refusal ends a command, as any answer does. It isn't repeated.
    LogCatcher log;
    set({"S_ACTIVE"});
    // A negative answer is logged and 7 is not. The same value set again is sent again, so the
    // object doesn't compare it with what it sent before.
    EXPECT_EQ(Machine("answer m -3"), "m setState 1;");
    set({"S_ACTIVE"});
    EXPECT_EQ(Machine("answer m 7"), "m setState 1;"); // taken
    EXPECT_EQ(log.Take(), "failure: HwDigout::IfDigoutResponse() - val = -3 state = 1\n");
    // A second passes so that a repeated command would show up in the next requests, which must
    // hold nothing but the new 0.
    zeq::advance(1000);
    set({"S_INACTIVE"});
    EXPECT_EQ(Machine(), "m setState 0;");
    set({"S_ACTIVE"});
    // The 0 is unanswered when the machine closes and the 1 is waiting. Opening must not wait for
    // the old answer, but send the 1 at once.
    EXPECT_EQ(Machine("close m"), "");
    EXPECT_EQ(Machine("open m"), "m setState 1;");

    Machine("free m\nclose m");
    set({"S_INACTIVE"});
    EXPECT_EQ(Machine("open m"), "m setState 0;");
}

TEST_F(Hardware, DigitalOutputSendsOneCommandAtATimeAlsoFromTheActivation)
{
    Make<HwDigout>("new idigout m\nhold m");
    PfSocketIf& lamp = Bind("hw");
    // Both values are set from inside the form's Activate. The first goes out, and the second has
    // to wait for the answer although the opening isn't finished yet.
    form->react = [&lamp](const std::string& call) {
        if (call.starts_with("Activate")) {
            lamp.SetValue("AN_TOGGLE_STATE", "S_ACTIVE");
            lamp.SetValue("AN_TOGGLE_STATE", "S_INACTIVE");
        }
    };
    EXPECT_EQ(Machine(), "m setState 1;");
    EXPECT_EQ(Machine("answer m"), "m setState 0;");
}

TEST_F(Hardware, TouchFrameReportsKeysPositionsAndAreas)
{
    // An entry gives a socket's name and a number. "zero," has no digits and stands for key 0, as
    // the third case below shows.
    Make<TouchFrame>(
        "new itouchframe m\nhold m",
        {{"key_ass", "start,5"}, {"key_ass", "zero,"}, {"pos_ass", "pos"}, {"area_ass", "area"}});
    PfSocketIf& key = Bind("hw.start", {"CB_PRESSED", "CB_RELEASED"});
    PfSocketIf& pos = Bind("hw.pos", {"CB_VAL_CHG"});
    PfSocketIf& area = Bind("hw.area", {"CB_VAL_CHG"});
    // The frame is asked to enable itself first. The sockets stay inactive until it has answered.
    EXPECT_EQ(Machine(), "m enable 1;");
    EXPECT_EQ(told.Take(), "");
    Machine("answer m");
    EXPECT_EQ(told.Take(), "form.Activate ;form.Activate ;form.Activate ;");

    for (PfSocketIf* socket : {&key, &pos, &area})
        socket->Enable();
    const struct
    {
        const char *machine, *events;
    } cases[] = {
        {"set m key 5,1", "form.CB_PRESSED ;logger.CB_PRESSED panel.hw;"},
        {"set m key 5,0", "form.CB_RELEASED ;logger.CB_RELEASED panel.hw;"},
        {"set m key 0,1", "logger.CB_PRESSED panel.hw;"},
        {"set m key 6,1", ""},
        {"set m pos -1.7,2.9", "form.CB_VAL_CHG ;logger.CB_VAL_CHG panel.hw;"},
        {"set m area 10,20,15,31", "form.CB_VAL_CHG ;logger.CB_VAL_CHG panel.hw;"},
        {"close m", "form.Deactivate ;form.Deactivate ;form.Deactivate ;"},
    };
    for (const auto& [machine, events] : cases) {
        SCOPED_TRACE(machine);
        Machine(machine);
        EXPECT_EQ(told.Take(), events);
    }
    // The fractions are cut off towards zero: -1.7 gives -1 and 2.9 gives 2.
    EXPECT_EQ(Value(pos), "-1,2");
    // From the corners 10,20 and 15,31 the centre is 12.5,25.5, rounded up to 13,26, and the size
    // is 5,11.
    EXPECT_EQ(Value(area), "13,26,5,11"); // the centre and the size
}

TEST_F(Hardware, TouchFrameSendsOneCommandAtATimeAndTheCalibrationFirst)
{
    Make<TouchFrame>("new itouchframe m\nhold m",
                     {{"led_ass", "a,1"}, {"led_ass", "b,2"}, {"cal_ass", "cal"}});
    PfSocketIf& a = Bind("hw.a");
    PfSocketIf& b = Bind("hw.b");
    PfSocketIf& cal = Bind("hw.cal");
    Machine();
    a.SetValue("AN_TOGGLE_STATE", "S_ACTIVE"); // before the frame is ready
    EXPECT_EQ(Machine("answer m 7"), "m led_change 1 1;"); // only a negative code is a refusal

    // All of this waits behind the unanswered command for lamp a. Lamp b is set twice and keeps
    // its last value, so its "off" is never sent.
    a.SetValue("AN_TOGGLE_STATE", "S_INACTIVE");
    b.SetValue("AN_TOGGLE_STATE", "S_INACTIVE");
    b.SetValue("AN_TOGGLE_STATE", "S_ACTIVE");
    cal.SetValue("AN_TOGGLE_STATE", "S_ACTIVE");
    EXPECT_EQ(Machine(), "");
    // The calibration overtakes the lamps, though it was set last.
    EXPECT_EQ(Machine("answer m"), "m posgrab_enable 1;");
    cal.SetValue("AN_TOGGLE_STATE", "S_INACTIVE"); // nothing to send
    EXPECT_EQ(Machine("answer m"), "m led_change 1 0;");
    EXPECT_EQ(Machine("answer m"), "m led_change 2 1;");

    LogCatcher log;
    a.SetValue("AN_TOGGLE_STATE", "S_INACTIVE");
    cal.SetValue("AN_TOGGLE_STATE", "S_ACTIVE");
    // The refusal is of the command for lamp b. It is logged and not repeated, and the queue goes
    // on with the calibration and then lamp a.
    EXPECT_EQ(Machine("answer m -1"), "m posgrab_enable 1;");
    EXPECT_EQ(Machine("answer m 7"), "m led_change 1 0;");
    EXPECT_EQ(log.Take(), "failure: TouchFrame::IfTouchframeResponse() - val = -1 state = 3\n");

    Machine("free m\nclose m\nopen m\nclose m");
    a.SetValue("AN_TOGGLE_STATE", "S_ACTIVE");
    // After an opening, the enabling comes before any lamp. Only the lamp set while the machine
    // was closed follows. Lamp b isn't sent again.
    EXPECT_EQ(Machine("open m"), "m enable 1;m led_change 1 1;");
    EXPECT_EQ(Machine("set m pos 1,2\nset m area 1,2,3,4"), ""); // nobody asked for them
}

TEST_F(Hardware, TouchFrameComesUpWhenTheMachineIsReady)
{
    // Every request to enable is refused until the rule is forgotten further down.
    Make<TouchFrame>("new itouchframe m\non m enable do refuse", {{"key_ass", "start,5"}});
    Bind("hw.start", {"CB_PRESSED"}).Enable();
    LogCatcher log;
    EXPECT_EQ(Machine(), "m enable 1;");
    Machine("close m\nopen m");
    // The frame asks again exactly one second after a refusal: at 999 ms there is no request, at
    // 1000 ms there is.
    zeq::advance(999);
    EXPECT_EQ(Machine("set m key 5,1"), "");
    zeq::advance(1);
    EXPECT_EQ(Machine(), "m enable 1;");
    // Three requests were refused but two are logged. The repetition within the second opening
    // stays silent, so a machine that isn't ready for long doesn't fill the log.
    EXPECT_EQ(log.Take(),
              "failure: TouchFrame::IfTouchframeResponse() - val = -1 state = 1\n"
              "failure: TouchFrame::IfTouchframeResponse() - val = -1 state = 1\n"); // one an opening
    Machine("forget on m enable do refuse");
    zeq::advance(1000);
    EXPECT_EQ(Machine("set m key 5,1"), "m enable 1;");
    // Nothing was taken since the start, so this also shows that the refused tries never activated
    // the form.
    EXPECT_EQ(told.Take("form"), "form.Deactivate ;form.Activate ;form.CB_PRESSED ;");
}

TEST_F(Hardware, TouchFrameSkipsWrongEntries)
{
    LogCatcher log;
    // A wrong entry is logged and skipped, and the ones after it are still read. Where something
    // is defined twice the first stays, and an unknown key is passed over without a message.
    Make<TouchFrame>("new itouchframe m", {{"key_ass", "start"},
                                           {"key_ass", "start,5,6"},
                                           {"key_ass", "start,5"},
                                           {"key_ass", "stop,5"},
                                           {"led_ass", "lamp"},
                                           {"pos_ass", "pos"},
                                           {"pos_ass", "pos2"},
                                           {"area_ass", "area"},
                                           {"area_ass", "area2"},
                                           {"cal_ass", "cal"},
                                           {"cal_ass", "cal2"},
                                           {"unknown", "1"}});
    EXPECT_EQ(log.Take(), "failure: TouchFrame::AddKey() key_ass ->start<- needs 2 components\n"
                          "failure: TouchFrame::AddKey() key_ass ->start,5,6<- needs 2 components\n"
                          "failure: TouchFrame::AddKey() keyid ->5already defined\n"
                          "failure: TouchFrame::AddLed() led_ass ->lamp<- needs 2 components\n"
                          "failure: TouchFrame::SetPos() - Pos already defined\n"
                          "failure: TouchFrame::SetArea() - Area already defined\n"
                          "failure: TouchFrame::SetCal() - Cal already defined\n");
    for (const char* name : {"hw.start", "hw.pos", "hw.area", "hw.cal"})
        EXPECT_TRUE(runtime.GetSocket(name)) << name;
}

TEST_F(Hardware, MayGoFromInsideItsOwnEvents)
{
    const struct
    {
        const char *event, *machine;
    } cases[] = {{"Activate", "open m"}, {"CB_PRESSED", "set m key 5,1"}, {"Deactivate", "close m"}};
    for (const auto& [event, machine] : cases) {
        SCOPED_TRACE(event);
        // The interactor starts closed, so that the test can choose when the opening happens.
        Make<TouchFrame>("reset\nnew itouchframe m closed", {{"key_ass", "start,5"}, {"led_ass", "lamp,1"}});
        // The form of the round before still has a reaction that deletes the hardware, so a new
        // one is made before anything is bound.
        form = std::make_unique<TestForm>(&runtime, nullptr, "form");
        Bind("hw.lamp");
        Bind("hw.start", {"CB_PRESSED"}).Enable();
        // For "Activate" the opening itself is the event under test and must wait until the
        // reaction is in place. The other two events need a machine that is open already.
        if (machine != std::string("open m"))
            Machine("open m");
        // The object is deleted while its own code is still calling the form, so after the call it
        // must not touch its members any more.
        form->react = [this, event = std::string(event)](const std::string& call) {
            if (call.starts_with(event))
                hw.reset();
        };
        Machine(machine);
        EXPECT_FALSE(hw);
        // The sockets must be gone from the runtime together with the object.
        EXPECT_EQ(runtime.GetSocket("hw.start"), nullptr);
    }

    Make<HwDigout>("reset\nnew idigout m");
    form = std::make_unique<TestForm>(&runtime, nullptr, "form");
    Bind("hw");
    // Here the first call of any kind deletes the output. Later calls would find the pointer
    // empty, and reset does nothing then.
    form->react = [this](const std::string&) { hw.reset(); };
    Machine();
    EXPECT_FALSE(hw);
}

// A form may switch its lamp off when it hears that the lamp goes.
TEST_F(Hardware, TakesCommandsWhileItsSocketsClose)
{
    for (const bool isTouch : {true, false}) {
        if (isTouch)
            Make<TouchFrame>("reset\nnew itouchframe m", {{"led_ass", "lamp,1"}, {"cal_ass", "cal"}});
        else
            Make<HwDigout>("reset\nnew idigout m");
        PfSocketIf& lamp = Bind(isTouch ? "hw.lamp" : "hw");
        Machine();
        told.Take();
        // The command arrives while the object is being destroyed, when it can no longer be sent.
        // It must still be accepted.
        form->react = [&lamp](const std::string& call) {
            if (call.starts_with("Deactivate"))
                lamp.SetValue("AN_TOGGLE_STATE", "S_INACTIVE");
        };
        hw.reset();
        // The form is told of the deactivation first and of the closing afterwards, each once.
        EXPECT_EQ(told.Take(), "form.Deactivate ;form.Closing ;");
    }
}
