/*
 * Checks which items of a long list are loaded and which are in view while the view, the list or
 * the window's size changes. Window plays the form: after a change, Follow() takes the items that
 * leave, asks for those that are missing and marks them as shown at once. Its result is a short
 * text that the cases compare. Where items must stay on their way, the tests call AskForMissing()
 * and SetShown() themselves.
 */
#include "forms/paging/item_window.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <functional>

namespace {

// Items are numbered, "a" being the first that the test adds by itself.
class Window : public ItemWindow
{
public:
    // Follows at once, so a case starts with its first items loaded and only the change under test
    // is in its result.
    explicit Window(const Counts& counts, int size = 0)
    {
        SetCounts(counts);
        Add(0, size);
        Follow();
    }
    // Adds the names from "from" up to but not including "to".
    void Add(int from, int to)
    {
        std::vector<std::string> names;
        for (; from < to; ++from)
            names.push_back(std::to_string(from));
        Append(names);
    }
    void Down(int times)
    {
        while (times-- > 0) {
            ASSERT_TRUE(PageDown());
            // Needed after each page, since PageDown() refuses while items are on their way.
            Follow();
        }
    }
    // Does what a form does, with a machine that answers at once: "-0..5 +27..32 view 9"
    std::string Follow()
    {
        std::vector<std::string> left;
        while (const auto name = TakeLeaver())
            left.push_back(*name);
        // Sorted as numbers, since as text "10" would come before "9". The asked items keep their
        // order, because the order of asking is checked.
        std::ranges::sort(left, {}, [](const std::string& name) { return std::stoi(name); });
        const auto asked = AskForMissing();
        for (const std::string& name : asked)
            SetShown(name);
        return (left.empty() ? "" : "-" + Ranges(left) + ' ') +
               (asked.empty() ? "" : "+" + Ranges(asked) + ' ') + "view " + FindFirstInView();
    }

private:
    static std::string Ranges(const std::vector<std::string>& names)
    {
        std::string text;
        for (std::size_t i = 0; i < names.size();) {
            const int from = std::stoi(names[i]);
            // A run may also go down: 11,10,9 becomes "11..9". A gap ends it, so 1,4 stays "1,4".
            const int step = i + 1 < names.size() && std::stoi(names[i + 1]) < from ? -1 : 1;
            int to = from;
            while (++i < names.size() && std::stoi(names[i]) == to + step)
                to += step;
            text += (text.empty() ? "" : ",") + std::to_string(from) +
                    (from == to ? "" : ".." + std::to_string(to));
        }
        return text;
    }
};

constexpr ItemWindow::Counts kGrid{3, 4, 2, true}; // 27 items are loaded at most
constexpr ItemWindow::Counts kList{1, 4, 2, false};

} // namespace

TEST(ItemWindow, MovesWithTheViewAndTheList)
{
    using Change = std::function<void(Window&)>;
    const Change down = [](Window& window) { EXPECT_TRUE(window.PageDown()); };
    const Change up = [](Window& window) { EXPECT_TRUE(window.PageUp()); };
    const auto remove = [](std::vector<std::string> names) {
        return [names](Window& window) { window.Remove(names); };
    };
    const auto add = [](int from, int to) { return [=](Window& window) { window.Add(from, to); }; };
    const auto counts = [](ItemWindow::Counts counts) {
        return [=](Window& window) { window.SetCounts(counts); };
    };
    // The view moves by rows: in three columns, three rows down is item 9. The loaded block
    // follows two rows at a time, from 0..26 to 6..32, and items above are asked for nearest
    // first, as in "+11..6". With more columns, the view goes to the start of the row that holds
    // its old first item: 7 is in the row 6..8, so the result is 6.
    const struct
    {
        const char* name;
        ItemWindow::Counts counts;
        int size, rowsDown;
        Change change;
        const char* result;
    } cases[] = {
        {"first load", kGrid, 0, 0, add(0, 100), "+0..26 view 0"},
        {"within the buffer", kGrid, 100, 1, down, "view 6"},
        {"third row down", kGrid, 100, 2, down, "-0..5 +27..32 view 9"},
        {"fifth row down", kGrid, 100, 4, down, "-6..11 +33..38 view 15"},
        {"back up", kGrid, 100, 5, up, "-33..38 +11..6 view 12"},
        {"end of the list", kGrid, 100, 29, down, "view 90"},
        {"all are loaded", kList, 8, 3, down, "view 4"},
        {"an item of the window goes", kGrid, 100, 0, remove({"5"}), "-5 +27 view 0"},
        {"one far below goes", kGrid, 100, 5, remove({"90"}), "-36..38 +11..9 view 15"},
        {"the view stays full", kList, 10, 6, remove({"6"}), "-6 +1 view 5"},
        {"the last row goes", {3, 1, 2, false}, 7, 2, remove({"6"}), "-6 view 3"},
        {"the last row moves up", {3, 1, 2, false}, 7, 2, remove({"0"}), "-0 view 4"},
        {"all of the window go", kList, 20, 0, remove({"0", "1", "2", "3", "4", "5", "6", "7"}),
         "-0..7 +8..15 view 8"},
        {"one comes in view", kGrid, 27, 5, add(27, 28), "-0 +27 view 15"},
        {"one comes below", kGrid, 27, 0, add(27, 28), "view 0"},
        {"known names come", kGrid, 10, 0, add(5, 11), "+10 view 0"},
        {"more columns", kList, 100, 7, counts({3, 1, 1, false}), "-12..13 +5..3 view 6"},
    };
    for (const auto& [name, counts, size, rowsDown, change, result] : cases) {
        SCOPED_TRACE(name);
        Window window(counts, size);
        window.Down(rowsDown);
        change(window);
        EXPECT_EQ(window.Follow(), result);
    }
}

TEST(ItemWindow, StopsAtTheEndsAndWhileItemsAreOnTheirWay)
{
    Window window(kGrid, 100);
    EXPECT_FALSE(window.PageUp());
    window.Down(30);
    EXPECT_FALSE(window.PageDown());
    EXPECT_FALSE(window.HasRowsBelow());
    // The view starts 30 rows down, so 30 pages up must reach the top.
    for (int i = 0; i < 30 && window.PageUp(); ++i)
        window.Follow();
    EXPECT_EQ(window.FindFirstInView(), "0");

    window.Down(2);
    EXPECT_TRUE(window.PageDown());
    // Asked for but not shown, so the window counts them as on their way and refuses to move
    // either way until ForgetAsked().
    EXPECT_EQ(window.AskForMissing().size(), 6u);
    EXPECT_FALSE(window.PageDown());
    EXPECT_FALSE(window.PageUp());
    window.ForgetAsked();
    EXPECT_TRUE(window.PageUp());
    // An empty list has no page to go to.
    EXPECT_EQ(Window(kGrid).PageDown(), false);
}

TEST(ItemWindow, ComesBackToTheOperatorsPlaceWithItsSize)
{
    constexpr ItemWindow::Counts kNothing{1, 1, 2, false}, kHigh{3, 40, 2, false}, kWide{5, 4, 2, false};
    const auto through = [](Window& window, std::initializer_list<ItemWindow::Counts> sizes) {
        for (const ItemWindow::Counts& counts : sizes) {
            window.SetCounts(counts);
            window.Follow();
        }
        return window.FindFirstInView();
    };
    Window window(kGrid, 100);
    window.Down(7);
    EXPECT_EQ(through(window, {kNothing, kGrid}), "21");
    // 40 rows hold the whole list, so the view has to start at 0. The place at 21 is still
    // remembered.
    EXPECT_EQ(through(window, {kHigh}), "0");
    window.Remove({"50"}); // the list goes on meanwhile
    window.Add(100, 103);
    EXPECT_EQ(through(window, {kWide, kNothing, kHigh, kGrid}), "21");

    // In five columns 21 lies in the row 20..24. One row down is 25, and this move replaces the
    // remembered place.
    through(window, {kWide});
    window.Down(1);
    EXPECT_EQ(through(window, {kHigh, kWide}), "25") << "he has moved on";

    through(window, {kHigh});
    // Clear() also forgets the place, so the same names added again start at the top.
    window.Clear();
    window.Add(0, 100);
    EXPECT_EQ(through(window, {kGrid}), "0") << "another list";
}

TEST(ItemWindow, KnowsWhereAnItemBelongs)
{
    Window window(kList, 0);
    window.Add(0, 6);
    window.AskForMissing();
    window.SetShown("4");
    EXPECT_EQ(window.FindNextShown("2"), "4");
    // 5 follows but has no data yet, so nothing shown comes after 4.
    EXPECT_EQ(window.FindNextShown("4"), "");
    EXPECT_EQ(window.FindFirstInView(), "4"); // those above have no data yet
    window.SetShown("1");
    EXPECT_EQ(window.FindNextShown("0"), "1");
    EXPECT_TRUE(window.IsAsked("0"));
    window.SetMissing("0");
    EXPECT_TRUE(window.IsMissing("0"));
    // Behind the first known item first, then before it, the nearest first
    window.ForgetAsked();
    // 1 is the first known item. 4 has its data and is left out, while 0 is asked for again
    // although it was set missing.
    EXPECT_EQ(window.AskForMissing(), (std::vector<std::string>{"2", "3", "5", "0"}));

    // The same name, come again, is another item.
    window.Clear();
    window.Add(0, 2);
    EXPECT_EQ(window.Follow(), "-1,4 +0..1 view 0");
}

TEST(ItemWindow, FollowsACursor)
{
    Window window({1, 5, 2, false});
    // Two items before the cursor and three behind it, each side widened by the buffer of 2: at 10
    // this loads 6..15. At the top the block keeps its ten items, 0..9. An empty cursor stands
    // behind the last item, where only 16..19 stay.
    window.FollowCursor(2, 3);
    window.Add(0, 20);
    const struct
    {
        const char *cursor, *result;
    } steps[] = {
        {"10", "+15..6 view 10"},     {"10", "view 10"},
        {"11", "-6 +16 view 11"},     {"12", "-7 +17 view 12"},
        {"", "-8..15 +18..19 view "}, {"0", "-16..19 +9..0 view 0"},
    };
    for (const auto& [cursor, result] : steps) {
        SCOPED_TRACE(cursor);
        window.MoveToCursor(cursor);
        EXPECT_EQ(window.Follow(), result);
    }
    EXPECT_EQ(window.GetBarPos(), 0);
    window.MoveToCursor("");
    EXPECT_FALSE(window.HasRowsBelow());
    EXPECT_EQ(window.GetBarPos(), 1);
    window.Clear();
    EXPECT_FALSE(window.HasRowsAbove() || window.HasRowsBelow());
    // An empty list puts the bar in the middle.
    EXPECT_EQ(window.GetBarPos(), 0.5);
}

TEST(ItemWindow, TellsTheBarItsPlace)
{
    // The size is the rows in view divided by all rows, and the position is the middle of the
    // view. 100 items in three columns make 34 rows, so the size is 4/34, and five rows down the
    // position is (5 + 2)/34 = 0.205882. A list that fits gives 1 and 0.5.
    const struct
    {
        ItemWindow::Counts counts;
        int size, rowsDown;
        double barSize, pos;
    } cases[] = {
        {kGrid, 100, 0, 0.117647, 0.058824},
        {kGrid, 100, 5, 0.117647, 0.205882},
        {kGrid, 100, 30, 0.117647, 0.941176},
        {kGrid, 99, 0, 0.121212, 0.060606},
        {{3, 1, 2, false}, 7, 2, 0.333333, 0.833333},
        {kGrid, 0, 0, 1, 0.5},
        {kGrid, 5, 0, 1, 0.5},
    };
    for (const auto& [counts, size, rowsDown, barSize, pos] : cases) {
        Window window(counts, size);
        window.Down(rowsDown);
        EXPECT_NEAR(window.GetBarSize(), barSize, 1e-6) << size;
        EXPECT_NEAR(window.GetBarPos(), pos, 1e-6) << size;
    }
}
