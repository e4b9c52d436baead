#include "pf/connection.h"
#include "support/log_catcher.h"
#include "zeq/kernel.h"
#include "zeq/machine.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <deque>
#include <random>
#include <set>
#include <string>

// Whatever the order in which a widget is hidden, shown, enabled, disabled and entered into, and in which its
// interactor opens, closes, answers and refuses: in the end it shows the machine's data, a hidden one asks
// for nothing, and each entry goes out once. A confirmed value or a choice goes out even if the widget is
// hidden right afterwards, or the interactor opens later, and a choice also when it comes later than that; a
// press doesn't. What is left from a page that has closed never goes out once the registration was refused.

namespace {

// An input field and its form, for presses or for confirmed values. Like the list forms it fills the widget
// only when the widget is new or the data have changed.
class Field : public ConnectionOwner
{
public:
    explicit Field(WhenHidden whenHidden) : ConnectionOwner("Field", ""), m_whenHidden(whenHidden)
    {
        m_rep.SetName("f");
        m_rep.Attach();
    }

    void Show()
    {
        shown = true;
        m_rep.EvActivate(std::exchange(m_lost, false));
    }
    void Hide(bool destroyed, bool isPageClosed)
    {
        shown = false;
        if (destroyed) {
            m_lost = true;
            widget.clear();
        }
        if (m_whenHidden == WhenHidden::Drop || (destroyed && m_rep.IsIdle()))
            owed.clear();
        if (isPageClosed) {
            m_left = m_entered;
            if (m_isRefused)
                Forbid();
        }
        m_rep.EvDeactivate(destroyed, isPageClosed);
    }
    void RefuseRegistration()
    {
        m_isRefused = true;
        Forbid();
    }
    void Enter(int entry)
    {
        if (!shown && !m_isOpen)
            return; // nobody would take it
        m_entries.push_back(entry);
        m_entered = entry;
        if (m_isOpen || (m_whenHidden == WhenHidden::Send && shown))
            owed.insert(entry);
        if (m_whenHidden == WhenHidden::Send)
            m_rep.EvChoice();
        else
            m_rep.EvUser();
    }

    bool shown = false;
    bool enabled = false;
    bool flips = false; // the next call hides the widget and shows it again
    std::string widget; // the text shown
    std::set<int> owed; // entries that have to go out
    int out = 0;        // the entry that is out
    int answered = 0;   // the last one whose answer was heard
    int fetches = 0;

private:
    void Fetch(bool anew)
    {
        ++fetches;
        Str value;
        adaptStrFillin_getValue(&m_rep.client, &value);
        if (anew || ToString(value) != m_data)
            widget = m_data = ToString(value);
    }
    void Flip()
    {
        if (shown && std::exchange(flips, false)) {
            Hide(true, true);
            Show();
        }
    }
    void Forbid()
    {
        m_forbidden = m_left;
        std::erase_if(owed, [this](int entry) { return entry <= m_forbidden; });
    }

    bool DoRelease(IactRep* rep) override
    {
        EXPECT_TRUE(shown);
        return ConnectionOwner::DoRelease(rep);
    }
    bool ProcessAction(IactRep*) override
    {
        if (m_entries.empty())
            return false;
        // What was entered before the widget was hidden, or the interactor closed, goes with the next entry
        // only.
        EXPECT_TRUE(owed.contains(m_entries.back())) << m_entries.back() << " isn't wanted any more";
        out = m_entries.front();
        EXPECT_GT(out, m_forbidden) << "refused, and its page had closed";
        m_entries.pop_front();
        owed.erase(out);
        const Str value(std::to_string(out));
        return adaptStrFillin_setValue(&m_rep.client, &value) == 0;
    }
    void DoEnable(IactRep*) override
    {
        enabled = true;
        Flip();
    }
    void DoDisable(IactRep*) override
    {
        enabled = false;
        Flip();
    }
    void DoOpen(IactRep*) override
    {
        m_isRefused = false;
        Flip();
        m_isOpen = true;
    }
    void DoClose(IactRep*) override
    {
        m_isOpen = m_isRefused = false;
        owed.clear();
        Flip();
    }
    void DropLeftovers(IactRep*) override
    {
        std::erase_if(m_entries, [this](int entry) { return entry <= m_left; });
    }
    // Refusals carry the entry's own number.
    void DoActionComplete(IactRep*, int result) override
    {
        EXPECT_EQ(result, out % 2 ? out : 0);
        answered = out;
        Flip();
    }
    void RequestInitData(IactRep*, bool newInit) override
    {
        EXPECT_TRUE(shown);
        Fetch(newInit);
        Flip();
    }
    void IfData(IactRep*, IactData) override { Fetch(false); }

    Connection<adaptStrFillin> m_rep{this};
    std::string m_data;
    std::deque<int> m_entries;
    const WhenHidden m_whenHidden;
    bool m_lost = true;    // the widget is new
    bool m_isOpen = false; // the machine has granted the registration
    bool m_isRefused = false;
    int m_entered = 0;   // the last entry
    int m_left = 0;      // the last one whose page has closed
    int m_forbidden = 0; // none up to this one may go out
};

// The field and its machine, which answers when told to.
class Desk
{
public:
    explicit Desk(WhenHidden whenHidden) : m_hearsAll(whenHidden == WhenHidden::Send), m_field(whenHidden)
    {
        zeq::machine("reset\nnew istrfillin f\nset f value start\nhold f");
        m_field.Show();
        Follow();
        Settle();
    }

    // hide, destroy with the page or for a new window, show, close, open, disable (-), enable (+), answer,
    // refuse what the connection needs for itself, a second passes, enter, value, flip
    static constexpr std::string_view kSteps = "hdwsco-+artevf";

    bool CanDo(char step) const
    {
        switch (step) {
        case 'h':
        case 'd':
        case 'w':
            return m_field.shown;
        case 'e':
            return m_field.shown || m_hearsAll; // a choice may come late
        case 's':
            return !m_field.shown;
        case 'c':
            return m_open;
        case 'o':
            return !m_open;
        case '-':
            return m_enabled;
        case '+':
            return !m_enabled;
        case 'a':
            return !m_waiting.empty();
        case 'r':
            return !m_waiting.empty() && !m_waiting.front().starts_with(kEntry);
        case 't':
            return m_isRefused;
        case 'f':
            return !m_field.flips;
        default:
            return true;
        }
    }

    void Do(char step)
    {
        switch (step) {
        case 'h':
        case 'd':
        case 'w':
            m_field.Hide(step != 'h', step == 'd');
            break;
        case 's':
            m_field.Show();
            break;
        case 'e':
            m_field.Enter(++m_number);
            break;
        case 'f':
            m_field.flips = true;
            break;
        case 'c':
            m_open = false;
            m_waiting.clear();
            zeq::machine("close f");
            break;
        case 'o':
            m_open = true;
            zeq::machine("open f");
            break;
        case '-':
        case '+':
            m_enabled = step == '+';
            zeq::machine(m_enabled ? "set f enable 1" : "set f enable 0");
            break;
        case 'v':
            m_value = "v" + std::to_string(++m_number);
            zeq::machine("set f value " + m_value);
            break;
        case 'a':
            Answer();
            break;
        case 'r':
            m_isRefused = true;
            if (m_waiting.front() == "f register")
                m_field.RefuseRegistration();
            m_waiting.pop_front();
            zeq::machine("answer f 7");
            break;
        case 't':
            m_isRefused = false;
            zeq::advance(1000);
            break;
        }
        Follow();
    }

    // Answers all there is to answer, and looks at what has come of it.
    void Settle()
    {
        for (int i = 0; i < 1000 && (CanDo('a') || CanDo('t')); ++i)
            Do(CanDo('a') ? 'a' : 't');
        EXPECT_TRUE(m_waiting.empty());
        EXPECT_TRUE(!m_open || m_field.owed.empty());
        EXPECT_TRUE(m_open || !m_field.enabled);
        if (m_open && m_field.shown) {
            EXPECT_EQ(m_field.enabled, m_enabled);
            EXPECT_EQ(m_field.widget, m_value);
        } else {
            const int fetches = m_field.fetches;
            Do('v');
            EXPECT_TRUE(m_waiting.empty());
            EXPECT_EQ(m_field.fetches, fetches);
        }
    }

private:
    static constexpr std::string_view kEntry = "f setValue ";

    void Follow()
    {
        zeq::advance(0);
        for (const std::string& request : zeq::requests()) {
            m_waiting.push_back(request);
            if (request.starts_with(kEntry)) {
                const int entry = std::stoi(request.substr(kEntry.size()));
                EXPECT_GT(entry, m_sent) << "sent again, or out of turn";
                m_sent = entry;
            }
        }
        EXPECT_LE(m_waiting.size(), 1u) << "requests at one time";
        const bool isOut = !m_waiting.empty() && m_waiting.front().starts_with(kEntry);
        EXPECT_EQ(IactRep::IsAnyToBeAnswered(), m_hearsAll && (isOut || !m_field.owed.empty()));
    }

    void Answer()
    {
        const bool isEntry = m_waiting.front().starts_with(kEntry);
        m_waiting.pop_front();
        const int code = isEntry && m_sent % 2 ? m_sent : 0;
        if (isEntry && code == 0)
            m_value = std::to_string(m_sent);
        zeq::machine("answer f " + std::to_string(code));
        EXPECT_TRUE(!isEntry || !m_hearsAll || m_field.answered == m_sent);
    }

    const bool m_hearsAll;
    Field m_field;
    bool m_open = true;
    bool m_enabled = true;
    bool m_isRefused = false; // something, in the last second
    std::string m_value = "start";
    int m_number = 0; // of the last entry or value
    int m_sent = 0;   // the entry sent last
    std::deque<std::string> m_waiting;
};

void Finish(Desk& desk)
{
    desk.Settle();
    for (const char step : {'o', 's'})
        if (desk.CanDo(step))
            desk.Do(step);
    desk.Settle();
    desk.Do('e'); // takes nothing along
    desk.Settle();
}

// Every order of up to `more` steps after these.
void TryAll(WhenHidden whenHidden, const std::string& steps, int more)
{
    std::string next;
    {
        Desk desk(whenHidden);
        for (const char step : steps)
            desk.Do(step);
        std::ranges::copy_if(Desk::kSteps, std::back_inserter(next),
                             [&](char step) { return desk.CanDo(step); });
        Finish(desk);
    }
    ASSERT_FALSE(testing::Test::HasFailure()) << "after " << steps;
    for (const char step : more > 0 ? next : "")
        ASSERT_NO_FATAL_FAILURE(TryAll(whenHidden, steps + step, more - 1));
}

TEST(IactOrder, OfAFewStepsIsFree)
{
    const LogCatcher refusals;
    for (const WhenHidden whenHidden : {WhenHidden::Drop, WhenHidden::Send})
        TryAll(whenHidden, "", 4);
    TryAll(WhenHidden::Send, "co", 4); // before the machine has granted the registration
}

TEST(IactOrder, OfManyStepsIsFree)
{
    const LogCatcher refusals;
    std::mt19937 random(1);
    for (int run = 0; run < 1000; ++run) {
        Desk desk(run % 2 ? WhenHidden::Drop : WhenHidden::Send);
        std::string steps;
        while (steps.size() < 60) {
            const char step = Desk::kSteps[random() % Desk::kSteps.size()];
            if (desk.CanDo(step)) {
                steps += step;
                desk.Do(step);
            }
        }
        Finish(desk);
        ASSERT_FALSE(HasFailure()) << "run " << run << " after " << steps;
    }
}

} // namespace
