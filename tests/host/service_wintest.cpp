// The example's pages that show the basic widgets.
#include "support/operator.h"
#include "support/panel_run.h"

#include <gtest/gtest.h>

TEST(ServicePages, AnswerPressesWithoutAnErrorLine)
{
    const struct
    {
        const char *widget, *page, *press;
        Rect answer;
    } cases[] = {
        {"label", "labels", "down 400,160", {165, 725, 310, 70}},
        {"button", "buttons", "down 240,480", {325, 405, 470, 150}},
        {"flash button", "buttons", "down 240,320", {165, 245, 150, 150}},
        {"key", "typing", "down 720,160", {165, 175, 470, 50}},
        {"tab", "tabs", "down 240,120", {5, 165, 310, 310}},
        {"item painter", "painter", "down 500,300", {705, 545, 60, 60}},
        {"item painter, zoomed", "painter", "down 1120,120", {5, 85, 950, 630}},
        {"item painter, clipped", "painter", "down 1120,200", {5, 85, 950, 630}},
        {"sheet", "sheet", "down 500,500", {965, 485, 310, 70}},
        {"sheet, with markers beside it", "sheet", "down 1120,200", {5, 85, 950, 710}},
        {"image label", "fields", "down 400,160", {325, 85, 310, 150}},
        {"multi-label", "fields", "click 640,360", {5, 325, 1270, 70}},
        {"picture label", "fields", "click 400,600", {325, 565, 310, 70}},
    };
    std::string words;
    int number = 0;
    for (const auto& [widget, page, press, answer] : cases) {
        const std::string picture = "picture " + std::to_string(number++);
        words +=
            std::string("open ") + page + '\n' + picture + '\n' + press + '\n' + picture + "pressed\nup\n";
    }
    const PanelRun run("example", Operate(words + "end\n"));
    EXPECT_EQ(run.status, 0);
    EXPECT_EQ(run.errors, "");

    number = 0;
    for (const auto& [widget, page, press, answer] : cases) {
        const std::string picture = std::to_string(number++);
        EXPECT_GT(run.GetPicture(picture).CountChanges(run.GetPicture(picture + "pressed"), answer), 0)
            << widget;
    }
}
