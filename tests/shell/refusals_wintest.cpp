// Every page of the example on a machine that refuses each request at first, and answers late.

#include "shell/kav_if.h"
#include "support/log_catcher.h"
#include "support/test_window.h"
#include "zeq/kernel.h"
#include "zeq/machine.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <set>
#include <sstream>
#include <string>
#include <vector>

namespace {

// Two rows of keys, for the groups and for the pages of the group that is chosen
constexpr int kKeys = 8, kKeyWidth = 160, kGroupKeys = 985, kPageKeys = 915;

class Panel
{
public:
    using Names = std::set<std::string>;

    // The machine refuses what these interactors are asked, once for each page.
    explicit Panel(const Names& refusing) : m_refusing(refusing)
    {
        setenv("PANEL_DIR", std::filesystem::absolute("example").c_str(), 1);
        zeq::machine("reset\nrun example/machine.txt\nlog /dev/null");
        zeq::advance(500); // something happens on the press each second: pictures are taken in between
        for (const std::string& interactor : refusing)
            zeq::machine("hold " + interactor);
        m_kav.Start("panel", "texts.txt", "example", {}, 0, 1, 1);
        PassTime();
    }
    ~Panel() { zeq::machine("reset"); }

    std::vector<wxImage> OpenAllPages()
    {
        std::vector<wxImage> pages;
        for (int group = 0; group < kKeys; ++group) {
            if (!Press(group, kGroupKeys))
                continue;
            for (int page = 0; page < kKeys; ++page)
                if (Press(page, kPageKeys))
                    pages.push_back(m_picture);
        }
        return pages;
    }
    const Names& GetInteractors() const { return m_interactors; } // that were asked for anything

private:
    bool Press(int key, int row) // false: there is none
    {
        const int left = key * kKeyWidth;
        if (ColourAt(m_picture, {left + 10, row}) == ColourAt(m_picture, {left + 2, row}))
            return false;
        m_hand.MouseMove(left + kKeyWidth / 2, row);
        TestWindow::Dispatch(20);
        m_hand.MouseDown();
        TestWindow::Dispatch();
        m_hand.MouseUp();
        TestWindow::Dispatch();
        PassTime();
        return true;
    }
    void PassTime()
    {
        Names known;
        for (int time = 0; time < 8000; time += 100) {
            const std::vector<std::string> requests = zeq::requests();
            zeq::advance(100);
            for (const std::string& request : requests) {
                std::string name, what;
                std::istringstream(request) >> name >> what;
                m_interactors.insert(name);
                if (m_refusing.contains(name))
                    zeq::machine("answer " + name + (known.insert(name + ' ' + what).second ? " 7" : ""));
            }
        }
        m_picture = TestWindow::Picture({0, 0, kKeys * kKeyWidth, 1024});
    }

    const Names m_refusing;
    Names m_interactors;
    KavIf m_kav{nullptr};
    wxUIActionSimulator m_hand;
    wxImage m_picture;
};

} // namespace

TEST(Refusals, LeaveNoPageOfTheExampleWithoutItsData)
{
    const LogCatcher log;
    std::vector<wxImage> pages[2];
    Panel::Names interactors;
    for (auto& shown : pages) {
        Panel panel(interactors);
        shown = panel.OpenAllPages();
        interactors = panel.GetInteractors();
    }
    ASSERT_GT(pages[0].size(), 20u);
    ASSERT_EQ(pages[0].size(), pages[1].size());
    for (std::size_t i = 0; i < pages[0].size(); ++i) {
        const wxImage &page = pages[0][i], &other = pages[1][i];
        const int size = 3 * page.GetWidth() * page.GetHeight();
        EXPECT_TRUE(std::equal(page.GetData(), page.GetData() + size, other.GetData())) << "page " << i;
    }
}
