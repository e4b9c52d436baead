/*
 * Pins down where a chart label goes when other marks are in the way, and that settling in one
 * call ends where repeated placing does. The first test uses rectangles whose results can be
 * checked on paper, the second compares both functions on pseudo-random marks.
 */
#include "widgets/charts/label_places.h"

#include <gtest/gtest.h>

#include <random>
#include <string>
#include <vector>

namespace {

const Rect kArea(0, 0, 800, 600);
const Dim kLabel(52, 18);

} // namespace

TEST(LabelPlaces, TriesOneSideAfterTheOther)
{
    const Rect box(300, 200, 100, 40);
    const Rect left(200, 200, 80, 40), above(300, 100, 100, 90), right(410, 200, 100, 40),
        below(300, 250, 100, 90);
    const struct
    {
        Rect box;
        std::vector<Rect> others;
        // Labels keep 4 pixels of distance: left of box that is 300 - 4 - 52 = 244 and, centred in
        // height, 200 + (40 - 18) / 2 = 211. With all four sides taken, the label returns to the
        // left one in spite of the overlap.
        const char* place;
    } cases[] = {
        {box, {}, "244,211"},
        {box, {{144, 200, 100, 40}}, "244,211"}, // touches it only
        {box, {left}, "324,178"},
        {box, {left, above}, "404,211"},
        {box, {left, above, right}, "324,244"},
        {box, {left, above, right, below}, "244,211"},
        {{40, 200, 100, 40}, {}, "64,178"}, // the left side ends beyond the area
        {{300, 200, 200, 60}, {left, above}, "374,204"},
        {{300, 200, 150, 60}, {}, "244,221"}, // not large enough
        {{300, 200, 200, 50}, {}, "244,216"},
    };
    for (const auto& [mark, others, place] : cases) {
        std::vector<LabelledMark> marks{{mark, kLabel, {}}};
        for (const Rect& other : others)
            marks.push_back({other, {}, other.GetCenter()});
        PlaceLabels(marks, kArea);
        EXPECT_EQ(marks.front().place.GetString(), place) << others.size() << " others";
    }
}

TEST(LabelPlaces, SettleAsAfterOneRunForEachMark)
{
    // The fixed seed and the left-to-right evaluation of braced lists give the same marks on each
    // run.
    std::mt19937 random(1);
    const auto upTo = [&random](int limit) { return static_cast<int>(random() % limit); };
    for (int round = 0; round < 20; ++round) {
        std::vector<LabelledMark> marks(60);
        for (LabelledMark& mark : marks)
            mark = {{upTo(750), upTo(550), upTo(60), upTo(60)},
                    upTo(4) ? Dim(20 + upTo(60), 18) : Dim(),
                    {upTo(800), upTo(600)}};
        // Both ways must start from equal marks, as the old places of the labels are input too.
        std::vector<LabelledMark> oneByOne = marks;
        for (std::size_t i = 0; i < marks.size(); ++i)
            PlaceLabels(oneByOne, kArea);
        SettleLabels(marks, kArea);
        for (std::size_t i = 0; i < marks.size(); ++i)
            EXPECT_EQ(marks[i].place, oneByOne[i].place) << round << ' ' << i;
    }
}
