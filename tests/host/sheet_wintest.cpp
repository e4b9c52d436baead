// What the example's panel shows of the printed sheet.
#include "support/operator.h"
#include "support/panel_run.h"

#include <gtest/gtest.h>

TEST(Sheet, ShowsWhereMarksAndFaultsLie)
{
    const ExampleRun run(Operate(R"(open samples
wait 300
picture waits
machine set samples.head_place value 1,head,200,0
wait 100
picture moved
press samples.back
wait 100
picture back
open faults
wait 300
picture faults
machine set faults.marks value new,300,0,10,10,ColFault
wait 100
picture more
end
)"));
    EXPECT_EQ(run.errors, "");

    // Both sheets are 1000 mm wide.
    const Rect sheet = GetPlace("samples.sheet"), faults = GetPlace("faults.sheet");
    const Picture waits = run.GetPicture("waits"), moved = run.GetPicture("moved");
    const Point middle(sheet.pos.x + sheet.dim.w / 2, sheet.pos.y + 2 + (sheet.dim.h - 38) / 2);
    const auto around = [&](double mm) {
        return Rect(middle.x + static_cast<int>(mm / 1000 * (sheet.dim.w - 12)) - 15, middle.y - 15, 30, 30);
    };
    EXPECT_GT(waits.CountChanges(moved, around(-440)), 800);
    EXPECT_GT(waits.CountChanges(moved, around(200)), 800);
    EXPECT_EQ(waits.CountChanges(moved, around(0)), 0);
    EXPECT_GT(moved.CountChanges(run.GetPicture("back"), sheet), 10000);

    const int strip = faults.pos.y + faults.dim.h - 35;
    const Picture before = run.GetPicture("faults"), after = run.GetPicture("more");
    const auto at = [&](double mm) {
        return Rect(faults.pos.x + static_cast<int>((mm / 1000 + 0.5) * faults.dim.w) - 10, strip - 10, 20,
                    20);
    };
    EXPECT_EQ(before.CountChanges(after, at(300)), 400);
    EXPECT_EQ(before.CountChanges(after, at(-310)), 0);
    EXPECT_EQ(before.At(at(120).pos.x + 10, strip), after.At(at(300).pos.x + 10, strip));
}
