// The example's pages that show the basic widgets.
#include <gtest/gtest.h>

#include "support/panel_run.h"

TEST(ServicePages, AnswerPressesWithoutAnErrorLine)
{
    const struct
    {
        const char *widget, *page, *press; // the page by its key
        Rect answer;
    } cases[] = {
        {"label", "80,915", "down 400,160", {165, 725, 310, 70}},
        {"button", "240,915", "down 240,480", {325, 405, 470, 150}},
        {"flash button", "240,915", "down 240,320", {165, 245, 150, 150}},
        {"key", "400,915", "down 720,160", {165, 175, 470, 50}},
        {"tab", "560,915", "down 240,120", {5, 165, 310, 310}},
        {"item painter", "720,915", "down 500,300", {705, 545, 60, 60}},
        {"item painter, zoomed", "720,915", "down 1120,120", {5, 85, 950, 630}},
        {"item painter, clipped", "720,915", "down 1120,200", {5, 85, 950, 630}},
        {"sheet", "880,915", "down 500,500", {965, 485, 310, 70}},
        {"sheet, with markers beside it", "880,915", "down 1120,200", {5, 85, 950, 710}},
        {"image label", "1040,915", "down 400,160", {325, 85, 310, 150}},
        {"multi-label", "1040,915", "click 640,360", {5, 325, 1270, 70}},
        {"picture label", "1040,915", "click 400,600", {325, 565, 310, 70}},
    };
    std::string steps = "click 1200,985\n";
    int number = 0;
    for (const auto& [widget, page, press, answer] : cases) {
        const std::string picture = "picture " + std::to_string(number++);
        steps +=
            std::string("click ") + page + '\n' + picture + '\n' + press + '\n' + picture + "pressed\nup\n";
    }
    const PanelRun run("example", steps + "end\n");
    EXPECT_EQ(run.status, 0);
    EXPECT_EQ(run.errors, "");

    number = 0;
    for (const auto& [widget, page, press, answer] : cases) {
        const std::string picture = std::to_string(number++);
        EXPECT_GT(run.GetPicture(picture).CountChanges(run.GetPicture(picture + "pressed"), answer), 0)
            << widget;
    }
}
