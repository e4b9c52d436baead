/*
 * Drives PfListBrowserConfig and PfListBrowserStep with a scripted machine and a recording socket,
 * and checks the text and order of what reaches the widget and the machine. zeq::machine changes
 * the list or the states, Raise plays the operator's pick, and Told and Requests hand back what
 * was recorded since they were last asked. The records have to be taken in step with the actions,
 * or calls of one step turn up in the next expectation. While shown, the first form keeps all its
 * configured items on the widget, and the second adds and removes them with the machine's list.
 */
#include "forms/lists/pf_ListBrowserConfig.h"
#include "forms/lists/pf_ListBrowserStep.h"

#include "support/form_test.h"
#include "support/log_catcher.h"

namespace {

class ListBrowserConfig : public FormTest
{
protected:
    ListBrowserConfig()
    {
        // fast has ItemState 1 and shows as selected and enabled, dry has 2 and shows as
        // unselected and disabled. new is listed without a state row, and a test that needs one
        // adds it.
        zeq::machine(
            "new ilistbrowser modes\nset modes items fast,new,dry\nrow modes state fast ItemState=1\n"
            "row modes state dry ItemState=2");
    }
    TestSocket steps{runtime, "steps"};
};

// Holds no item_config, since the two forms take different numbers of values there and each test
// appends its own. The text ends in a line break, so that an appended entry starts on its own
// line.
constexpr char kWidget[] =
    "iact_name = modes\nselector_obj = steps\nsel_event_name = EV_STEPSELECTOR_SEL_CHG\n"
    "sel_prop_name = AN_SEL_ITEM\n";

} // namespace

TEST_F(ListBrowserConfig, KeepsAllItemsOnTheWidget)
{
    // deep is configured but not listed, and new is listed but not configured, so the mismatch is
    // covered from both sides. The values reach the widget as written, empty ones included: deep
    // arrives with its four commas.
    const auto form = Make<PfListBrowserConfig>(std::string(kWidget) + "item_config = dry,S_TEXT_ONLY,,Dry,\n"
                                                                       "item_config = deep,,,,\n"
                                                                       "item_config = fast,,,Fast,");
    EXPECT_EQ(Told(), "steps.Disable;");
    steps.Show();
    steps.Show(false); // told twice
    // The items go in by configuration order and start disabled. The listed ones are then enabled
    // in the machine's order, fast before dry, and the widget after them. The answered states come
    // last: fast becomes fast,1 and S_ENABLED, dry becomes dry,0 and S_DISABLED. deep gets no
    // second state and stays disabled.
    EXPECT_EQ(Told(), "steps.CN_ADD_ITEM=dry,S_TEXT_ONLY,,Dry,;steps.CN_STATE_ITEM=dry,S_DISABLED;"
                      "steps.CN_ADD_ITEM=deep,,,,;steps.CN_STATE_ITEM=deep,S_DISABLED;"
                      "steps.CN_ADD_ITEM=fast,,,Fast,;steps.CN_STATE_ITEM=fast,S_DISABLED;"
                      "steps.CN_STATE_ITEM=fast,S_ENABLED;steps.CN_STATE_ITEM=dry,S_ENABLED;steps.Enable;"
                      "steps.CN_SELECT_ITEM=fast,1;steps.CN_STATE_ITEM=fast,S_ENABLED;"
                      "steps.CN_SELECT_ITEM=dry,0;steps.CN_STATE_ITEM=dry,S_DISABLED;");
    // The second Show causes no second request, and only items known to both sides are asked for.
    EXPECT_EQ(Requests(), "modes querystate fast,dry;");

    // One that the machine doesn't list is asked for all the same. Refused, the old one shows again.
    steps.values["AN_SEL_ITEM"] = "deep,2";
    zeq::machine("on modes select deep do refuse");
    steps.Raise("EV_STEPSELECTOR_SEL_CHG");
    EXPECT_EQ(Requests(), "modes select deep;modes querystate dry,deep,fast;");
    // The widget still stands on deep after the refusal. The states of dry and fast are told again
    // in full although neither has changed, and fast,1 brings the mark back.
    EXPECT_EQ(Told(), "steps.CN_SELECT_ITEM=dry,0;steps.CN_STATE_ITEM=dry,S_DISABLED;"
                      "steps.CN_SELECT_ITEM=fast,1;steps.CN_STATE_ITEM=fast,S_ENABLED;");
    steps.values["AN_SEL_ITEM"] = "new"; // isn't configured
    steps.Raise("EV_STEPSELECTOR_SEL_CHG");
    // Being listed by the machine isn't enough: without a configured entry the pick ends in the
    // form.
    EXPECT_EQ(Requests(), "");

    zeq::machine("set modes items deep,dry");
    // fast is cleared and disabled when it leaves the list, but not removed. deep is enabled as
    // soon as it is listed, even without a state row. dry isn't selected either, so an empty
    // CN_SELECT_ITEM has to follow.
    EXPECT_EQ(Told(), "steps.CN_SELECT_ITEM=fast,0;steps.CN_STATE_ITEM=fast,S_DISABLED;"
                      "steps.CN_STATE_ITEM=deep,S_ENABLED;"
                      "steps.CN_SELECT_ITEM=dry,0;steps.CN_STATE_ITEM=dry,S_DISABLED;"
                      "steps.CN_SELECT_ITEM=;"); // none is chosen any more
    steps.Hide();
    // Hiding takes out all the configured items, listed or not, and the next Show starts with an
    // empty widget.
    EXPECT_EQ(Told(), "steps.CN_REMOVE_ITEM=dry;steps.CN_REMOVE_ITEM=deep;steps.CN_REMOVE_ITEM=fast;");
    // The list empties while the form is hidden, so the next Show must not bring back a choice
    // from memory.
    zeq::machine("set modes items");
    steps.Show();
    EXPECT_TRUE(Told("SELECT").ends_with("steps.CN_SELECT_ITEM=;")) << "the one of the last time is seen";
}

TEST_F(ListBrowserConfig, HasOnlyListedItemsOnTheWidget)
{
    // The entries have four values here, one fewer than PfListBrowserConfig takes.
    const auto form = Make<PfListBrowserStep>(std::string(kWidget) + "item_config = dry,,,Dry\n"
                                                                     "item_config = deep,,,Deep\n"
                                                                     "item_config = fast,,,Fast");
    steps.Show();
    // CN_REMOVE_ALL comes first, so that nothing left on the widget mixes with the new items. They
    // are added in configuration order, dry before fast, though the machine lists fast first. dry
    // gets a state for its 2, while fast, being enabled, gets none.
    EXPECT_EQ(Told(), "steps.Disable;steps.CN_REMOVE_ALL=;steps.CN_ADD_ITEM=dry,,,Dry;"
                      "steps.CN_ADD_ITEM=fast,,,Fast;steps.Enable;steps.CN_STATE_ITEM=dry,S_DISABLED;"
                      "steps.CN_SELECT_ITEM=fast;");
    steps.values["AN_SEL_ITEM"] = "dry";
    zeq::machine("on modes select dry do refuse");
    steps.Raise("EV_STEPSELECTOR_SEL_CHG");
    // Only the selection is put right after a refusal. The other form repeats the states as well.
    EXPECT_EQ(Told(), "steps.CN_SELECT_ITEM=fast;");
    zeq::machine("row modes state dry ItemState=0"); // fast is still the chosen one
    EXPECT_EQ(Told(), "steps.CN_STATE_ITEM=dry,S_ENABLED;");
    // For a moment no item is chosen between these two rows, yet the widget gets no blank
    // selection: it goes from fast straight to dry.
    zeq::machine("row modes state fast ItemState=0\nrow modes state dry ItemState=1");
    EXPECT_EQ(Told(), "steps.CN_SELECT_ITEM=dry;");
    zeq::machine("set modes items deep,dry");
    // Only the difference between the old and the new list is told. dry stays, so it is neither
    // added nor selected again.
    EXPECT_EQ(Told(), "steps.CN_REMOVE_ITEM=fast;steps.CN_ADD_ITEM=deep,,,Deep;");

    // Refused when the list is locked already: the selector stands on what was picked.
    steps.values["AN_SEL_ITEM"] = "deep";
    zeq::machine("hold modes");
    steps.Raise("EV_STEPSELECTOR_SEL_CHG");
    zeq::machine("set modes enable 0\nanswer modes 3\nfree modes\nset modes enable 1");
    // The machine's choice was dry all along, but the widget shows deep, so the selection must be
    // repeated. It follows Enable.
    EXPECT_EQ(Told(), "steps.Disable;steps.Enable;steps.CN_SELECT_ITEM=dry;");

    // The machine was away.
    zeq::machine("close modes\nset modes items dry\nopen modes");
    // Reopening rebuilds the widget from the start, even for dry, which was on it before. The
    // selection comes last, when the item is there again.
    EXPECT_EQ(Told(), "steps.Disable;steps.CN_REMOVE_ALL=;steps.CN_ADD_ITEM=dry,,,Dry;steps.Enable;"
                      "steps.CN_SELECT_ITEM=dry;");
    steps.Hide();
    EXPECT_EQ(Told(), "steps.CN_REMOVE_ALL=;");
}

TEST_F(ListBrowserConfig, IsBlankWhileNoneOfItsItemsIsListed)
{
    const auto form = Make<PfListBrowserStep>(std::string(kWidget) + "item_config = dry,,,\n"
                                                                     "item_config = fast,,,");
    steps.Show();
    // An empty list and a list with only an unconfigured item have to look the same. The first
    // Told drops what the previous round left.
    for (const std::string items : {"", "new"}) {
        Told();
        zeq::machine("set modes items " + items);
        EXPECT_EQ(Told("SELECT"), "steps.CN_SELECT_ITEM=;");
        zeq::machine("set modes items dry,fast");
        // fast still has ItemState 1 from the setup, so its return brings the selection back
        // without a new state row.
        EXPECT_EQ(Told("SELECT"), "steps.CN_SELECT_ITEM=fast;");
    }
}

// The operator steps from fast to dry and on to deep, while the machine is slow.
TEST_F(ListBrowserConfig, StaysOnTheChoiceThatWaits)
{
    // Both forms must behave alike here. The machine outlives a round, so the list and the states
    // are set anew at the start of each.
    for (const bool isStep : {false, true}) {
        SCOPED_TRACE(isStep);
        zeq::machine("set modes items fast,dry,deep\nrow modes state dry ItemState=0\n"
                     "row modes state fast ItemState=1");
        // Gives each entry the number of values its form needs: fast,,, has four and fast,,,, has
        // five.
        const std::string end = isStep ? ",,,\n" : ",,,,\n";
        const std::string section =
            kWidget + ("item_config = fast" + end) + "item_config = dry" + end + "item_config = deep" + end;
        std::unique_ptr<PfBase> form;
        if (isStep)
            form = Make<PfListBrowserStep>(section);
        else
            form = Make<PfListBrowserConfig>(section);
        steps.Show();
        Told();
        zeq::machine("hold modes\nrow modes state fast ItemState=2"); // nor is it chosen any more
        for (const char* item : {"dry", "deep"}) {
            steps.values["AN_SEL_ITEM"] = item;
            steps.Raise("EV_STEPSELECTOR_SEL_CHG");
        }
        zeq::machine("answer modes"); // the states
        // fast has lost its mark and is locked, yet no CN_SELECT_ITEM is told. The picks are still
        // open, and a selection now would pull the selector off deep.
        EXPECT_EQ(Told(), "steps.CN_STATE_ITEM=fast,S_DISABLED;");

        // The item of the choice that waits goes: it isn't sent, and the one before shows.
        Requests();
        zeq::machine("set modes items fast,dry\nfree modes");
        // Kept in a variable because two checks look at it, and asking again would give an empty
        // record.
        const std::string requests = Requests();
        EXPECT_TRUE(requests.starts_with("modes querystate fast,dry,deep;")) << requests;
        EXPECT_EQ(requests.find("select"), std::string::npos) << requests;
        // The searched text ends with the item's name, so it fits both the form that writes the
        // name alone and the one that adds a comma and a number.
        EXPECT_NE(Told().find("steps.CN_SELECT_ITEM=dry"), std::string::npos);
        // Leaves the shared socket hidden, so that Show is a real change again in the next round.
        steps.Hide();
    }
}

// The machine chooses an item that the selector doesn't have, while it is slow.
TEST_F(ListBrowserConfig, IsBlankWhenAnotherItemIsChosen)
{
    const auto form = Make<PfListBrowserConfig>(kWidget + std::string("item_config = fast,,,,"));
    steps.Show();
    Told();
    // fast loses its mark and new has no entry in this form, so no configured item takes over.
    // After fast,0 the selector must be blanked, or it would go on showing a choice that the
    // machine has given up.
    zeq::machine("hold modes\nrow modes state fast ItemState=0\nrow modes state new ItemState=1\nfree modes");
    EXPECT_EQ(Told("SELECT"), "steps.CN_SELECT_ITEM=fast,0;steps.CN_SELECT_ITEM=;");
}

// It marks none, and was busy when it told of the item before.
TEST_F(ListBrowserConfig, ShowsTheItemThatTheMachineToldOfLast)
{
    const LogCatcher log;
    const std::string refusing = "on modes querystate new do refuse";
    zeq::machine("row modes state fast ItemState=0\nrow modes state dry ItemState=0");
    const auto form = Make<PfListBrowserStep>(std::string(kWidget) + "item_config = fast,,,\n"
                                                                     "item_config = new,,,\n"
                                                                     "item_config = dry,,,");
    steps.Show();
    EXPECT_EQ(Told("SELECT"), "steps.CN_SELECT_ITEM=fast;");
    zeq::machine(refusing);
    // The state of new stays unanswered while the refusal stands, and dry changes twice behind it.
    for (const std::string item : {"new", "dry", "dry"}) {
        zeq::machine("row modes state " + item + " ItemState=0");
        Requests();
    }
    zeq::machine("forget " + refusing);
    zeq::advance(1000);
    // fast and dry both have ItemState 0, so no mark decides, and dry wins because its change came
    // last. The repeated request has to keep that order. The two changes of dry make one entry in
    // it.
    EXPECT_EQ(Told("SELECT"), "steps.CN_SELECT_ITEM=dry;");
    EXPECT_EQ(Requests(), "modes querystate new,dry;");
}

TEST_F(ListBrowserConfig, NamesWrongEntries)
{
    LogCatcher log;
    Make<PfListBrowserConfig>("item_config = a,b,c,d");
    Make<PfListBrowserStep>("item_config = a,b,c,d,e\nselector_obj = nowhere");
    // The number of values must match exactly: four are too few for one form and five too many for
    // the other. An unknown socket gives two messages, one from the registry with the full name
    // panel.nowhere and one from the form with the name as configured.
    EXPECT_EQ(log.Take(), "PfListBrowserConfig::SetAttr failed item_config needs 5 values\n"
                          "PfListBrowserStep::SetAttr failed item_config needs 4 values\n"
                          "PfSocketReg::GetSocket(panel.nowhere) failure - not found\n"
                          "PfListBrowserStep::SetAttr failed - Socketnowhere not found\n");
}
