#include "forms/pointers/pf_PointerCbList.h"
#include "forms/pointers/pf_PointerList.h"
#include "forms/pointers/pf_PointerListRect.h"
#include "forms/pointers/pf_PointerObject.h"

#include "support/decimal_comma.h"
#include "support/form_test.h"
#include "support/log_catcher.h"

#include <random>

namespace {

class Pointer : public FormTest
{
protected:
    Pointer() { zeq::machine("new ipointer place"); }

    // The form of a section, connected and with its widget on the screen.
    template <class Form>
    std::unique_ptr<Form> Shown(const std::string& section)
    {
        auto form = Make<Form>("iact_name = place\n" + section);
        key.Show();
        Requests();
        told.Take();
        return form;
    }
    // What the machine gets after each of the widget's events.
    std::string Raise(const std::string& events)
    {
        std::istringstream words(events);
        std::string got;
        for (std::string event; words >> event;) {
            key.Raise(event);
            got += Requests();
        }
        return got;
    }

    // What the machine gets when a press ends: by the finger, because the page is left, or by the finger
    // after the machine has locked the button.
    template <class Form>
    void ExpectEnd(const std::string& section, const std::string& press, const std::string& release,
                   const std::string& delivered)
    {
        for (const std::string how : {"released", "left", "locked"}) {
            SCOPED_TRACE(section + ' ' + press + ' ' + how);
            const auto form = Shown<Form>(section);
            Raise(press);
            if (how == "locked")
                zeq::machine("set place enable 0");
            if (how == "left")
                key.DeactivateAllPf(true);
            else
                key.Raise(release);
            EXPECT_EQ(Requests(), delivered);
            zeq::machine("set place enable 1");
        }
    }

    TestSocket key{runtime, "key"};
};

struct Case
{
    std::string section;
    int dsplDir;
    std::string events, delivered;
};

} // namespace

#define EXPECT_DELIVERED(Form, ...)                                                                          \
    for (const auto& [section, dsplDir, events, delivered] : std::initializer_list<Case> __VA_ARGS__) {      \
        SCOPED_TRACE(section);                                                                               \
        runtime.dsplDir = dsplDir;                                                                           \
        const auto form = Shown<Form>(section);                                                              \
        EXPECT_EQ(Raise(events), delivered);                                                                 \
    }

TEST_F(Pointer, SendsTheTextsOfPressesAndRectangles)
{
    const DecimalComma comma;
    const std::string press = "CB_PRESSED", twice = "CB_PRESSED CB_RELEASED CB_PRESSED CB_RELEASED";
    EXPECT_DELIVERED(PfPointerList,
                     {{"val_obj_ass = 1,0,key", 1, twice,
                       "place deliver 1;place deliver 0;place deliver 1;place deliver 0;"},
                      {"val_obj_ass = up,,key,3", 1, twice, "place deliver up:3;place deliver up:3;"},
                      {"val_obj_ass = 1,0,key,e,f", 1, press, "place deliver 1:e;"},
                      {"val_obj_ass = 5.5,0,key,7\nuse_dspl_dir = S_YES", 1, press, "place deliver 5.5:7;"},
                      {"val_obj_ass = 5.5,0,key,7\nuse_dspl_dir = S_YES", -1, "CB_PRESSED CB_RELEASED",
                       "place deliver -5.500000:7;place deliver -0.000000:7;"},
                      {"val_obj_ass = 5,0,key\nuse_dspl_dir = yes", -1, press, "place deliver 5;"},
                      {"val_obj_ass = 1,0,key\npressed_cb_name = CB_REPEATED", 1,
                       "CB_PRESSED CB_REPEATED CB_REPEATED", "place deliver 1;place deliver 1;"},
                      {"val_obj_ass = 1,0,key\nval_obj_ass = 2,3,key", 1, press, "place deliver 1;"}});
    EXPECT_DELIVERED(PfPointerListRect,
                     {{"val_obj_ass = 10,20,30,40,0,key", 1, press + " CB_PRESSED CB_RELEASED",
                       "place deliver 10:20:30:40;place deliver 0;"},
                      {"val_obj_ass = 10,20,x,4.5,7,key\nuse_dspl_dir = S_YES", -1, "CB_PRESSED CB_RELEASED",
                       "place deliver -10.000000:-20.000000:-0.000000:-4.500000;place deliver 7;"},
                      {"val_obj_ass = 1,2,3,4,,key", 1, "CB_RELEASED CB_PRESSED CB_RELEASED",
                       "place deliver 1:2:3:4;place deliver;"},
                      {"val_obj_ass = ,,,,:::,key", 1, "CB_PRESSED CB_RELEASED", "place deliver :::;"}});
    EXPECT_DELIVERED(
        PfPointerCbList,
        {{"object_name = key\nval_cb_ass = on,off,CB_PRESSED,CB_PRESSED_LONG,AN_STATE", 1,
          "CB_PRESSED CB_PRESSED CB_PRESSED_LONG CB_RELEASED", "place deliver on;place deliver off;"},
         {"object_name = key\nval_cb_ass = on,off,CB_X,CB_X,AN_STATE", 1, "CB_X CB_X", "place deliver off;"},
         {"object_name = key\nval_cb_ass = a,b,CB_A,CB_B,AN_STATE\nval_cb_ass = c,d,CB_A,CB_C,AN_STATE", 1,
          "CB_A CB_C", "place deliver a;place deliver d;"},
         {"object_name = key\nval_cb_ass = ,0,CB_PRESSED,CB_RELEASED,AN_STATE", 1, "CB_PRESSED CB_RELEASED",
          "place deliver 0;"}});
}

TEST_F(Pointer, SendsAnAttributeOfAWidget)
{
    const struct
    {
        std::string type, value, delivered;
    } cases[] = {
        {"", "10,20,30", "10,20,30"}, {"point", "10,-20", "10,-20"},
        {"point", "10", "0,0"},       {"rect", "10,20,30,40", "10,20,40,60"},
        {"rect", "10", "0,0,0,0"},    {"rect", "2147483647,0,10,5", "2147483647,0,2147483647,5"},
    };
    for (const auto& [type, value, delivered] : cases) {
        SCOPED_TRACE(type + ' ' + value);
        const auto form = Shown<PfPointerObject>("object_name = key\nevent_val_chg = CB_SELECTED\n"
                                                 "val_prop_name = AN_SELECT_POS\ntool_data_type = " +
                                                 type);
        key.values["AN_SELECT_POS"] = value;
        EXPECT_EQ(Raise("CB_PRESSED CB_SELECTED CB_SELECTED"), "place deliver " + delivered + ';');

        // From a state machine the same value counts each time.
        for (int time = 0; time < 2; ++time) {
            EXPECT_TRUE(form->PropSet("AN_VALUE", value));
            EXPECT_EQ(Requests(), "place deliver " + delivered + ';');
        }
    }
}

TEST_F(Pointer, WorksWithoutItsWidget)
{
    const auto form = Make<PfPointerObject>("iact_name = place\nobject_name = key\nsm_control = S_YES");
    Requests();
    form->PropSet("AN_VALUE", "7");
    EXPECT_EQ(Requests(), "place deliver 7;");
    key.Show();
    key.Hide();
    form->PropSet("AN_VALUE", "8");
    EXPECT_EQ(Requests(), "");
    EXPECT_FALSE(form->PropSet("AN_TEXT", "8"));
}

TEST_F(Pointer, SendsOneValueAtATime)
{
    const auto form = Shown<PfPointerListRect>("val_obj_ass = 1,2,3,4,0,key");
    zeq::machine("hold place");
    EXPECT_EQ(Raise("CB_PRESSED CB_RELEASED"), "place deliver 1:2:3:4;");
    zeq::machine("answer place");
    EXPECT_EQ(Requests(), "place deliver 0;");

    // A refused value is forgotten, so that the next press goes out; but not the newer one that waits.
    Raise("CB_PRESSED");
    zeq::machine("answer place\nanswer place 7");
    Requests();
    zeq::machine("free place\non place deliver 1:2:3:4 do refuse");
    EXPECT_EQ(Raise("CB_PRESSED CB_PRESSED"), "place deliver 1:2:3:4;place deliver 1:2:3:4;");
    zeq::machine("hold place");
    Raise("CB_PRESSED");
    key.Hide(); // nobody waits for this refusal
    zeq::machine("free place");
    key.Show();
    Requests();
    EXPECT_EQ(Raise("CB_PRESSED"), "place deliver 1:2:3:4;");
}

// Otherwise a machine that moves while the button is held would go on. A button that goes with its page while
// it is held reports no release.
TEST_F(Pointer, SendsTheReleaseAlsoWhenThePageIsLeft)
{
    for (const char* events : {"CB_PRESSED CB_RELEASED", "CB_PRESSED"})
        for (const char* hold : {"hold place", ""}) {
            SCOPED_TRACE(std::string(events) + hold);
            const auto leave = [&] {
                zeq::machine(hold);
                std::string requests = Raise(events);
                key.DeactivateAllPf(true);
                zeq::machine("free place");
                return requests + Requests();
            };
            {
                const auto list = Shown<PfPointerList>("val_obj_ass = 1,0,key");
                EXPECT_EQ(leave(), "place deliver 1;place deliver 0;");
            }
            {
                const auto callbacks = Shown<PfPointerCbList>(
                    "object_name = key\nval_cb_ass = 1,0,CB_PRESSED,CB_RELEASED,AN_LAMP");
                EXPECT_EQ(leave(), "place deliver 1;place deliver 0;");
            }
            const auto zones = Shown<PfPointerListRect>("val_obj_ass = 1,2,3,4,0,key");
            EXPECT_EQ(leave(), "place deliver 1:2:3:4;place deliver 0;");
        }
}

// A button that knows long presses ends a long one with "CB_RELEASED_LONG" alone. The machine must not go on
// then, nor start when the page is left.
TEST_F(Pointer, EndsEachPressWithTheReleaseOfItsOwnKind)
{
    const std::string hold = "CB_PRESSED CB_PRESSED_LONG", longEnd = "CB_RELEASED_LONG";
    const auto expectEnd = [&](const std::string& values, const std::string& press,
                               const std::string& release, const std::string& delivered) {
        ExpectEnd<PfPointerCbList>("object_name = key" + values, press, release, delivered);
    };
    const std::string shortJog = "\nval_cb_ass = jog,stop,CB_PRESSED,CB_RELEASED,AN_LAMP";
    const std::string longJog = "\nval_cb_ass = run,halt,CB_PRESSED_LONG,CB_RELEASED_LONG,AN_LAMP";
    expectEnd(shortJog, "CB_PRESSED", "CB_RELEASED", "place deliver stop;");
    expectEnd(shortJog, hold, longEnd, "place deliver stop;");
    expectEnd(longJog, hold, longEnd, "place deliver halt;");
    expectEnd(shortJog + longJog, "CB_PRESSED", "CB_RELEASED", "place deliver stop;");
    expectEnd(shortJog + longJog, hold, longEnd, "place deliver halt;");
    expectEnd("\nval_cb_ass = on,off,CB_RELEASED,CB_PRESSED_LONG,AN_LAMP", hold, longEnd, "");

    ExpectEnd<PfPointerList>("val_obj_ass = 1,0,key", hold, longEnd, "place deliver 0;");
    ExpectEnd<PfPointerList>("val_obj_ass = 1,0,key\npressed_cb_name = CB_PRESSED_LONG", hold, longEnd,
                             "place deliver 0;");
    ExpectEnd<PfPointerListRect>("val_obj_ass = 1,2,3,4,,key", hold, longEnd, "place deliver;");
}

// The toolkit tells late that the finger has gone from a hidden button.
TEST_F(Pointer, TakesTheNextPressAfterOneOnAClosedPage)
{
    const auto check = [this](const std::string& event, const std::string& delivered) {
        key.Hide();
        EXPECT_EQ(Raise(event), "");
        key.Show();
        EXPECT_EQ(Requests(), "");
        EXPECT_EQ(Raise(event), delivered);
    };
    {
        const auto form = Shown<PfPointerCbList>(
            "object_name = key\nval_cb_ass = on,off,CB_RELEASED,CB_PRESSED_LONG,AN_LAMP");
        check("CB_RELEASED", "place deliver on;");
    }
    key.values["AN_SELECT_POS"] = "10,20";
    const auto form = Shown<PfPointerObject>("object_name = key\nevent_val_chg = CB_SELECTED\n"
                                             "val_prop_name = AN_SELECT_POS");
    check("CB_SELECTED", "place deliver 10,20;");
}

// Whenever the machine answers, locks the button or the page closes: what a press has begun has ended when
// the finger is up.
TEST_F(Pointer, LeavesNothingRunning)
{
    const auto form =
        Shown<PfPointerCbList>("object_name = key\nval_cb_ass = jog,stop,CB_PRESSED,CB_RELEASED,AN_A\n"
                               "val_cb_ass = run,halt,CB_PRESSED_LONG,CB_RELEASED_LONG,AN_B");
    std::mt19937 random;
    const auto draw = [&random](int count) { return static_cast<int>(random() % count); };
    for (int round = 0; round < 2000; ++round) {
        std::string history, press;
        const auto raise = [&](const std::string& event) {
            history += event + '\n';
            key.Raise(event);
        };
        const auto letGo = [&] {
            if (!press.empty())
                raise(press == "CB_PRESSED" ? "CB_RELEASED" : "CB_RELEASED_LONG");
            press.clear();
        };
        bool isShown = true, isEnabled = true;
        for (int step = 0; step < 12; ++step) {
            const char* const commands[] = {"hold place", "free place", "set place enable 0",
                                            "set place enable 1"};
            if (const int what = draw(8); what < 4) {
                history += commands[what] + std::string("\n");
                zeq::machine(commands[what]);
                isEnabled = what > 1 ? what == 3 : isEnabled;
            } else if (what == 4) {
                isShown = !isShown;
                history += isShown ? "show\n" : "hide\n";
                isShown ? key.Show() : key.DeactivateAllPf(draw(2));
                if (!isShown) // the toolkit may tell late that the finger has gone, or not at all
                    draw(2) ? letGo() : press.clear();
            } else if (isShown && press.empty() && isEnabled) {
                raise(press = "CB_PRESSED");
            } else if (isShown && press == "CB_PRESSED" && what == 5) {
                raise(press = "CB_PRESSED_LONG");
            } else if (isShown) {
                letGo();
            }
            zeq::advance(0);
        }
        letGo();
        zeq::machine("free place\nset place enable 1");
        key.Show();
        const std::string delivered = Requests();
        EXPECT_TRUE(delivered.empty() || delivered.ends_with("stop;") || delivered.ends_with("halt;"))
            << history << delivered;
    }
}

// The line comes back while the button is held, and the machine is slow to register the form again.
TEST_F(Pointer, EndsAPressThatOutlastsTheLine)
{
    const auto form =
        Shown<PfPointerCbList>("object_name = key\nval_cb_ass = jog,stop,CB_PRESSED,CB_RELEASED,AN_LAMP");
    EXPECT_EQ(Raise("CB_PRESSED"), "place deliver jog;");
    zeq::machine("close place\nhold place\nopen place");
    EXPECT_EQ(Raise("CB_RELEASED"), "");
    zeq::machine("free place");
    EXPECT_EQ(Requests(), "place deliver stop;");

    // The page is left meanwhile: the machine stops all the same, and not when the page is opened again.
    EXPECT_EQ(Raise("CB_PRESSED"), "place deliver jog;");
    zeq::machine("close place\nhold place\nopen place");
    key.DeactivateAllPf(true);
    zeq::machine("free place");
    EXPECT_EQ(Requests(), "place deliver stop;");
    key.Show();
    EXPECT_EQ(Requests(), "");

    // A press in between doesn't follow: the machine would hear of it too late.
    EXPECT_EQ(Raise("CB_PRESSED"), "place deliver jog;");
    zeq::machine("close place\nhold place\nopen place");
    EXPECT_EQ(Raise("CB_RELEASED CB_PRESSED"), "");
    zeq::machine("free place");
    EXPECT_EQ(Requests(), "place deliver stop;");
    EXPECT_EQ(Raise("CB_RELEASED"), "");
}

// The machine says that it is enabled before it has registered the form.
TEST_F(Pointer, SendsNoEndOfAPressThatTheMachineHasNotHeardOf)
{
    const LogCatcher refusals;
    const auto check = [this](const std::unique_ptr<PfBase>&, const std::string& press) {
        // granted, up, page closed, back
        for (const std::string steps : {"gu", "ug", "ucg", "cg", "cbg"}) {
            SCOPED_TRACE(press + steps);
            key.Show();
            zeq::machine("close place\nhold place\nopen place\nanswer place 7");
            zeq::advance(1000);
            key.Raise("CB_PRESSED");
            for (const char step : steps) {
                if (step == 'g')
                    zeq::machine("free place");
                else if (step == 'u')
                    key.Raise("CB_RELEASED");
                else
                    step == 'b' ? key.Show() : key.DeactivateAllPf(true);
            }
            EXPECT_EQ(Requests(), "");
            key.Show();
            EXPECT_EQ(Raise("CB_PRESSED CB_RELEASED"), press + "place deliver 0;");
        }
    };
    check(Shown<PfPointerList>("val_obj_ass = 1,0,key"), "place deliver 1;");
    check(Shown<PfPointerCbList>("object_name = key\nval_cb_ass = 1,0,CB_PRESSED,CB_RELEASED,AN_LAMP"),
          "place deliver 1;");
    check(Shown<PfPointerListRect>("val_obj_ass = 1,2,3,4,0,key"), "place deliver 1:2:3:4;");
}

// The machine is slow, and the finger is on the next button already.
TEST_F(Pointer, SendsTheEndOfAPressBeforeTheNextOne)
{
    TestSocket other(runtime, "other");
    const auto form = Shown<PfPointerList>("val_obj_ass = 1,0,key\nval_obj_ass = 3,2,other");
    zeq::machine("hold place");
    EXPECT_EQ(Raise("CB_PRESSED CB_RELEASED"), "place deliver 1;");
    other.Raise("CB_PRESSED");
    zeq::machine("answer place\nanswer place");
    EXPECT_EQ(Requests(), "place deliver 0;place deliver 3;");

    // Each button's end waits once, whatever the finger does.
    other.Raise("CB_RELEASED");
    for (int time = 0; time < 3; ++time)
        Raise("CB_PRESSED CB_RELEASED");
    zeq::machine("free place");
    EXPECT_EQ(Requests(), "place deliver 2;place deliver 0;");
}

// The others looked ready and sent nothing until the page was opened again.
TEST_F(Pointer, GoesOnWhenOneOfSeveralButtonsIsHidden)
{
    TestSocket other(runtime, "other"), page(runtime, "page");
    other.Show();
    page.Show();
    const auto expectHidden = [&] {
        other.Raise("CB_PRESSED");
        other.Hide();
        EXPECT_EQ(Requests(), "place deliver 1:2:3:4;place deliver 0;");
        EXPECT_EQ(Raise("CB_PRESSED"), "place deliver 5:6:7:8;");
    };
    const auto form = Shown<PfPointerListRect>(
        "object_name = page\nval_obj_ass = 1,2,3,4,0,other\nval_obj_ass = 5,6,7,8,9,key");
    expectHidden();
    key.Hide();
    EXPECT_EQ(Requests(), "place deliver 9;");
    EXPECT_EQ(Raise("CB_PRESSED"), "");

    other.Show();
    key.Show();
    expectHidden();
    page.Hide(); // is needed by both
    EXPECT_EQ(Requests(), "place deliver 9;");
    EXPECT_EQ(Raise("CB_PRESSED"), "");
}

TEST_F(Pointer, SendsOnlyTheEndOfAPressFromAClosedPage)
{
    const auto form =
        Shown<PfPointerCbList>("object_name = key\nval_cb_ass = jog,stop,CB_PRESSED,CB_RELEASED,A\n"
                               "val_cb_ass = on,off,CB_ACTIVATED,CB_ACTIVATED_LONG,B");
    zeq::machine("hold place");
    EXPECT_EQ(Raise("CB_PRESSED CB_RELEASED CB_ACTIVATED"), "place deliver jog;");
    key.Hide();
    zeq::machine("free place");
    EXPECT_EQ(Requests(), "place deliver stop;");
}

TEST_F(Pointer, SendsNoReleaseAfterAPressThatHasEnded)
{
    const auto form =
        Shown<PfPointerCbList>("object_name = key\nval_cb_ass = on,off,CB_RELEASED,CB_RELEASED_LONG,AN_LAMP");
    EXPECT_EQ(Raise("CB_RELEASED_LONG"), "place deliver off;");
    key.DeactivateAllPf(true);
    EXPECT_EQ(Requests(), "");
}

TEST_F(Pointer, EndsWithThePageOnlyWhatAFingerHoldsDown)
{
    const std::string end = "place deliver 0;";
    const struct
    {
        std::string press, release, events, atTheEnd;
    } cases[] = {
        {"CB_RELEASED", "CB_RELEASED_LONG", "CB_PRESSED CB_RELEASED", ""}, // on and off
        {"CB_ACTIVATED", "CB_PRESSED_LONG", "CB_PRESSED CB_RELEASED CB_ACTIVATED", ""},
        {"CB_PRESSED", "CB_PRESSED_LONG", "CB_PRESSED CB_RELEASED", ""},
        {"CB_PRESSED", "CB_ACTIVATED_LONG", "CB_PRESSED CB_RELEASED CB_ACTIVATED", ""},
        {"CB_PRESSED_LONG", "CB_ACTIVATED", "CB_PRESSED CB_PRESSED_LONG CB_RELEASED_LONG", ""},
        {"CB_PRESSED", "CB_ACTIVATED", "CB_PRESSED", end}, // inches
        {"CB_PRESSED_LONG", "CB_RELEASED", "CB_PRESSED CB_PRESSED_LONG", end},
        {"CB_PRESSED_LONG", "CB_ACTIVATED_LONG", "CB_PRESSED CB_PRESSED_LONG", end},
        {"CB_REPEATED", "CB_RELEASED_LONG", "CB_PRESSED CB_REPEATED", end},
    };
    for (const auto& [press, release, events, atTheEnd] : cases)
        for (const bool isPageLeft : {true, false}) {
            SCOPED_TRACE(press + ' ' + release);
            const auto form = Shown<PfPointerList>("val_obj_ass = 1,0,key\npressed_cb_name = " + press +
                                                   "\nreleased_cb_name = " + release);
            EXPECT_EQ(Raise(events), "place deliver 1;");
            isPageLeft ? key.DeactivateAllPf(true) : form->Update(kUpdateEnd);
            EXPECT_EQ(Requests(), atTheEnd);
        }
}

// Neither of the two is the end of the other: some stop with a short press, and start with a long one.
TEST_F(Pointer, SwitchesNothingOnceThePageIsLeftOrTheKeysAreLocked)
{
    const auto form = Shown<PfPointerList>("val_obj_ass = stop,start,key\npressed_cb_name = CB_ACTIVATED\n"
                                           "released_cb_name = CB_PRESSED_LONG");
    for (const bool isPageLeft : {true, false}) {
        zeq::machine("hold place");
        EXPECT_EQ(Raise("CB_ACTIVATED CB_PRESSED_LONG"), "place deliver stop;");
        isPageLeft ? key.DeactivateAllPf(true) : zeq::machine("set place enable 0");
        zeq::machine("free place\nset place enable 1");
        EXPECT_EQ(Requests(), "");
        key.Show();
    }
}

TEST_F(Pointer, ForgetsTheValueWithTheMachine)
{
    const std::string press = "place deliver 1:2:3:4;";
    const auto form = Shown<PfPointerListRect>("val_obj_ass = 1,2,3,4,0,key");
    EXPECT_EQ(Raise("CB_PRESSED"), press);
    zeq::machine("set place enable 0");
    EXPECT_EQ(told.Take(), "key.Disable;");
    zeq::machine("set place enable 1");
    EXPECT_EQ(told.Take(), "key.Enable;");
    EXPECT_EQ(Raise("CB_PRESSED"), press);

    zeq::machine("hold place");
    Raise("CB_RELEASED CB_PRESSED");
    zeq::machine("close place");
    EXPECT_EQ(told.Take(), "key.Disable;");
    zeq::machine("free place\nopen place");
    EXPECT_EQ(Requests(), "");
    EXPECT_EQ(Raise("CB_PRESSED"), press);
}

// Another form may have enabled the widget.
TEST_F(Pointer, SendsNoPressWhileItsOwnMachineIsDisabled)
{
    const auto check = [this](const std::string& press, const std::string& release) {
        EXPECT_EQ(Raise("CB_PRESSED"), press);
        zeq::machine("set place enable 0");
        EXPECT_EQ(Raise("CB_RELEASED"), release) << "ends what the press has begun";
        EXPECT_EQ(Raise("CB_PRESSED CB_RELEASED"), "");
        zeq::machine("set place enable 1");
    };
    {
        const auto list = Shown<PfPointerList>("val_obj_ass = 1,0,key");
        check("place deliver 1;", "place deliver 0;");
    }
    {
        const auto callbacks =
            Shown<PfPointerCbList>("object_name = key\nval_cb_ass = 1,0,CB_PRESSED,CB_RELEASED,AN_LAMP");
        check("place deliver 1;", "place deliver 0;");
    }
    {
        const auto zones = Shown<PfPointerListRect>("val_obj_ass = 1,2,3,4,0,key");
        check("place deliver 1:2:3:4;", "place deliver 0;");
    }
    key.values["AN_SELECT_POS"] = "10,20";
    const auto object = Shown<PfPointerObject>("object_name = key\nevent_val_chg = CB_PRESSED\n"
                                               "val_prop_name = AN_SELECT_POS");
    check("place deliver 10,20;", "");
}

// Each form disables its widgets until the machine listens, but for the one that finds them last.
TEST_F(Pointer, ShowsWhetherTheMachineListens)
{
    const auto list = Make<PfPointerList>("iact_name = place\nval_obj_ass = 1,0,key");
    EXPECT_EQ(told.Take(), "");
    const auto rect = Make<PfPointerListRect>("iact_name = place\nval_obj_ass = 1,2,3,4,0,key");
    EXPECT_EQ(told.Take(), "key.Disable;");
    const auto callbacks = Make<PfPointerCbList>(
        "iact_name = place\nobject_name = key\nval_cb_ass = 1,0,CB_PRESSED,CB_RELEASED,AN_LAMP");
    EXPECT_EQ(told.Take(), "key.AN_LAMP=S_DISABLED;");
    const auto object = Make<PfPointerObject>("iact_name = place\nobject_name = key");
    EXPECT_EQ(told.Take(), "key.Disable;");
    key.Show();
    Requests();
    EXPECT_EQ(told.Take(), "key.Enable;key.Enable;key.AN_LAMP=S_ENABLED;key.Enable;");
}

TEST_F(Pointer, LeavesOutFaultyEntries)
{
    LogCatcher log;
    const auto list =
        Shown<PfPointerList>("val_obj_ass = 2,key\nval_obj_ass = 1,0,none\nval_obj_ass = 1,0,key");
    EXPECT_EQ(log.Take(), "PfPointerList::SetAttr failed val_obj_ass needs at least 3 values\n"
                          "PfSocketReg::GetSocket(panel.none) failure - not found\n"
                          "PfPointerList::SetAttr failed - Socketnone not found\n");
    EXPECT_EQ(Raise("CB_PRESSED"), "place deliver 1;");

    const auto rect = Make<PfPointerListRect>("object_name = none\nval_obj_ass = 1,2,3,4,key");
    EXPECT_EQ(log.Take(), "PfSocketReg::GetSocket(panel.none) failure - not found\n"
                          "PfPointerListRect::SetAttr failed val_obj_ass needs 6 values\n");
    const auto callbacks = Make<PfPointerCbList>("object_name = key\nval_cb_ass = 1,0,CB_PRESSED,AN_STATE");
    EXPECT_EQ(log.Take(), "PfPointerCbList::SetAttr failed val_cb_ass needs 5 values\n");
}

TEST_F(Pointer, KeepsNoSocketThatItDoesNotKnow)
{
    TestSocket other(runtime, "other");
    const auto form =
        Shown<PfPointerObject>("object_name = other\nobject_name = key\nevent_val_chg = CB_SELECTED\n"
                               "val_prop_name = AN_SELECT_POS");
    other.Hide(); // would deactivate the form
    key.values["AN_SELECT_POS"] = "1,2";
    EXPECT_EQ(Raise("CB_SELECTED"), "place deliver 1,2;");
}
