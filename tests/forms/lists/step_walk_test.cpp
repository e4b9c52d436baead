// The operator steps through a list at random, on its real widget. The machine is slow, refuses, locks and
// chooses by itself.

#include "forms/lists/pf_ListBrowserConfig.h"
#include "forms/lists/pf_ListBrowserStep.h"
#include "support/form_test.h"
#include "support/log_catcher.h"
#include "widgets/selectors/selector_test.h"
#include "widgets/selectors/wstepselector.h"

#include <random>
#include <tuple>

namespace {

constexpr char kLeft[] = "ButtonLeftUp", kRight[] = "ButtonRightDown";
constexpr int kItems = 5;

std::string Name(int item)
{
    return std::string(1, static_cast<char>('a' + item));
}

// Keeps a model of the machine beside the form: chosen, locked and missing describe its items, and
// order describes the widget. Commands, presses and requests are written to the log, so a failed
// walk can be read step by step. The parameters are the kind of form and the seed.
class StepWalk : public FormTest, public testing::WithParamInterface<std::tuple<bool, unsigned>>
{
protected:
    StepWalk()
    {
        auto socket = std::make_unique<WidgetPfSocket>(&steps);
        socket->Register(runtime.GetSocketreg(), "panel.steps");
        steps.SetSocket(std::move(socket));
        Do("new ilistbrowser jobs");
        std::string section = "iact_name = jobs\nselector_obj = steps\nsel_prop_name = AN_SEL_ITEM\n"
                              "sel_event_name = EV_STEPSELECTOR_SEL_CHG\n";
        for (int i = 0; i < kItems; ++i) {
            SetState(i);
            section += "item_config = " + Name(i) + ",,,\\" + Name(i) + (isStep ? "\n" : ",\n");
        }
        TellItems();
        if (isStep)
            form = Make<PfListBrowserStep>(section);
        else
            form = Make<PfListBrowserConfig>(section);
        steps.Activate();
        steps.Show(false);
        Requests();
        Do("hold jobs");
    }
    // Without this the form would outlive log, order and the other members declared after it,
    // since members are destroyed in reverse order.
    ~StepWalk() override { form.reset(); }

    // Gives 0 to count - 1. The standard fixes the numbers of mt19937, so a seed repeats its walk
    // on every platform, which a distribution wouldn't ensure.
    int Pick(int count) { return static_cast<int>(m_random() % count); }
    void Do(const std::string& command)
    {
        log += command + '\n';
        zeq::machine(command);
        zeq::advance(0);
    }
    void SetState(int item)
    {
        // Adds 1 for the chosen item and 2 for a locked one, so an item that is both has state 3.
        Do("row jobs state " + Name(item) +
           " ItemState=" + std::to_string((item == chosen) + 2 * locked[item]));
    }
    // In a step list an item that returns goes to the end: if b leaves a,b,c,d,e and comes back,
    // order is a,c,d,e,b. The other form keeps the place of a missing item. The machine itself is
    // told the names in alphabetical order.
    void TellItems()
    {
        std::string names;
        for (int i = 0; i < kItems; ++i) {
            if (!missing[i])
                names += (names.empty() ? "" : ",") + Name(i);
            if (isStep && missing[i])
                std::erase(order, i);
            else if (!std::ranges::count(order, i))
                order.push_back(i);
        }
        Do("set jobs items " + names);
    }
    void Press(const char* button)
    {
        log += std::string(button) + '\n';
        steps.Press(button);
        zeq::advance(0);
        FollowRequests();
    }
    void FollowRequests()
    {
        for (const std::string& request : zeq::requests()) {
            log += "  " + request + '\n';
            isOut = true;
            isRelease = request == "jobs release";
            // The last letter gives the item, so "jobs select c" is 2. The space after "select"
            // keeps selectall out.
            out = request.starts_with("jobs select ") ? request.back() - 'a' : -1;
        }
    }
    // A locked item is refused, anything else now and then.
    void Answer(bool isBusy)
    {
        const int item = out;
        const bool isRefused = isBusy || (item >= 0 && (locked[item] || missing[item]));
        if (item >= 0 && !isRefused)
            chosen = item;
        // Cleared before FollowRequests() below, which sets them again if the answer lets the next
        // request go.
        out = -1;
        isOut = false;
        if (isRelease && !isRefused)
            std::ranges::sort(order); // the widget is filled anew
        Do(isRefused ? "answer jobs 1" : "answer jobs");
        FollowRequests();
    }
    void AnswerAll()
    {
        // Some rounds are needed, because the requests that come after the wait have to be
        // answered too.
        for (int i = 0; i < 3; ++i) {
            while (isOut)
                Answer(false);
            zeq::advance(1000); // what was refused is asked again
            FollowRequests();
        }
    }

    void TakeStep()
    {
        // Of 21 kinds, 8 are presses, 7 answers, 2 locks, 2 changes of the list, 1 a choice by the
        // machine and 1 showing or hiding. Two of three presses go right, and one of four answers
        // is a refusal.
        const int kind = Pick(21), item = Pick(kItems);
        if (kind == 20) {
            ShowOrHide();
        } else if (kind < 8) {
            if (isHidden)
                return;
            Press(Pick(3) ? kRight : kLeft);
        } else if (kind < 15) {
            Answer(Pick(4) == 0);
        } else if (kind < 17) {
            locked[item] = !locked[item];
            SetState(item);
        } else if (kind < 18) {
            // chosen changes before SetState(before), so the old item is told without its mark.
            // Only the form that isn't a step list can end up with none chosen.
            const int before = std::exchange(chosen, isStep || Pick(3) ? item : -1);
            if (before >= 0)
                SetState(before);
            if (chosen >= 0) {
                missing[chosen] = false;
                TellItems();
                SetState(chosen);
            }
        } else if (isStep && (item == chosen || missing[chosen])) {
            // chosen can serve as an index here, since in a step list it never becomes -1.
            std::ranges::fill(missing, !missing[chosen]); // without the chosen one there are no others
            TellItems();
        } else {
            missing[item] = !missing[item];
            TellItems();
        }
        FollowRequests();
    }
    std::string GetPicture()
    {
        std::string text;
        steps.Part(0)->PropGet("AN_AUTO_TEXT", text);
        return text;
    }
    void ShowOrHide()
    {
        log += isHidden ? "show\n" : "hide\n";
        // Flips the flag but tests its old value, so a hidden widget is shown.
        if (std::exchange(isHidden, !isHidden))
            steps.Show(false);
        else
            steps.Hide(false);
        zeq::advance(0);
    }
    void Check()
    {
        if (isHidden)
            ShowOrHide();
        FollowRequests();
        AnswerAll();
        const bool isSeen = chosen >= 0 && !missing[chosen];
        EXPECT_EQ(GetPicture(), isSeen ? '\\' + Name(chosen) : "");
    }
    // However many are locked, the next one that isn't can be reached. Quick steps are all counted.
    void CheckSteps()
    {
        if (chosen < 0 || missing[chosen])
            return;
        const bool isBack = Pick(2);
        // The items on one side of the chosen one, nearest first: with c chosen in a,b,c,d,e this
        // is d,e, or b,a when going back. It is a copy, because a granted release sorts order
        // meanwhile.
        std::vector<int> side(std::ranges::find(order, chosen) + 1, order.end());
        if (isBack)
            side.assign(std::make_reverse_iterator(std::ranges::find(order, chosen)), order.rend());
        const auto isOpen = [this](int item) { return !missing[item] && !locked[item]; };
        const auto next = std::ranges::find_if(side, isOpen);
        if (next == side.end())
            return;
        // Allows one press for each item passed and one for the target. If d is locked and e is
        // open, c reaches e in at most two.
        for (auto presses = next - side.begin() + 1; presses > 0 && chosen != *next; --presses) {
            Press(isBack ? kLeft : kRight);
            AnswerAll();
        }
        EXPECT_EQ(chosen, *next);

        // The last of the unbroken run of open items that starts at next.
        const auto last = std::find_if_not(next, side.end(), isOpen) - 1;
        for (auto step = next; step != last; ++step) {
            Press(isBack ? kLeft : kRight);
            // Up to three answers come between two presses, so some presses meet a request that is
            // still out.
            for (int i = Pick(4); i > 0 && isOut; --i)
                Answer(false);
        }
        AnswerAll();
        EXPECT_EQ(chosen, *last);
    }

    const bool isStep = std::get<0>(GetParam());
    RecordingHalves halves{&LabelWidget, &StepSelectorWidget::Dscr};
    TestSelector<StepSelectorWidget> steps;
    std::unique_ptr<PfBase> form;
    std::string log;
    int chosen = 0;     // by the machine. -1: none
    int out = -1;       // the item of the choice that the machine hasn't answered
    bool isOut = false; // any request
    bool isRelease = false;
    bool isHidden = false;
    bool locked[kItems] = {}, missing[kItems] = {};
    std::vector<int> order; // on the widget

private:
    std::mt19937 m_random{std::get<1>(GetParam())};
};

} // namespace

TEST_P(StepWalk, ShowsWhatIsChosenAndReachesWhatIsOpen)
{
    const LogCatcher refusals;
    for (int i = 0; i < 40 && !HasFailure(); ++i) {
        for (int j = Pick(12); j > 0; --j)
            TakeStep();
        Check();
        CheckSteps();
    }
    // The end of the log is enough, as the walk stops after the first round that fails.
    if (HasFailure())
        ADD_FAILURE() << log.substr(log.size() > 3000 ? log.size() - 3000 : 0);
}

// Range leaves out its end, so seeds 1 to 10 run with both kinds of form, 20 walks in all.
INSTANTIATE_TEST_SUITE_P(Seeds, StepWalk, testing::Combine(testing::Bool(), testing::Range(1u, 11u)));
