#include "platform/result_bar_layout.h"

#include <gtest/gtest.h>

#include <climits>

TEST(ResultBar, GivesWholePercentages)
{
    const struct
    {
        ResultCounts counts, percentages;
    } cases[] = {
        {{1, 1, 2}, {25, 25, 50}},
        {{1, 1, 1}, {33, 33, 34}}, // equal rests
        {{1, 2, 0}, {33, 67, 0}},
        {{1, 1, 4}, {16, 17, 67}},
        {{5, 1, 1}, {72, 14, 14}},
        {{0, 1, 99999}, {0, 0, 100}},
        {{INT_MAX, INT_MAX, INT_MAX}, {33, 33, 34}},
        {{0, 0, 0}, {0, 0, 100}},
    };
    for (const auto& [counts, percentages] : cases)
        EXPECT_EQ(WholePercentages(counts), percentages) << counts[0] << ' ' << counts[1] << ' ' << counts[2];
}

TEST(ResultBar, StacksItsSegments)
{
    const struct
    {
        Dim window;
        ResultCounts counts;
        const char* segments;
    } cases[] = {
        {{60, 100}, {1, 1, 2}, "0,0,60,25 0,24,60,25 0,48,60,50 "},
        {{60, 100}, {5, 0, 5}, "0,0,60,50 0,49,60,0 0,49,60,50 "},
        {{60, 100}, {0, 5, 5}, "0,0,60,0 0,0,60,50 0,49,60,50 "},
        {{60, 100}, {0, 0, 7}, "0,0,60,0 0,0,60,0 0,0,60,100 "},
        {{60, 101}, {1, 1, 0}, "0,0,60,51 0,50,60,51 0,100,60,-1 "},
        {{0, 0}, {1, 1, 1}, "0,0,0,0 0,0,0,0 0,0,0,0 "},
        {{60, 100}, {INT_MAX, INT_MAX, 0}, "0,0,60,50 0,49,60,50 0,98,60,0 "},
    };
    for (const auto& [window, counts, segments] : cases) {
        std::string text;
        for (const auto& part : ResultBar{.window = window, .counts = counts}.Parts())
            text += part.segment.GetString() + ' ';
        EXPECT_EQ(text, segments) << window.GetString() << ": " << counts[0] << ' ' << counts[1];
    }
}

TEST(ResultBar, PutsItsCaptionsBesideTheBarOrOnIt)
{
    const struct
    {
        ResultBar::Captions captions;
        bool showsCounts;
        const char *caption, *segment, *text;
    } cases[] = {
        {ResultBar::kOnBar, false, "0,2,200,20", "0,0,200,25", "25%"},
        {ResultBar::kOnBar, true, "0,2,200,20", "0,0,200,25", "25%(1)"},
        {ResultBar::kNone, true, "0,2,200,20", "0,0,200,25", ""},
        {ResultBar::kLeft, true, "0,2,130,20", "130,0,70,25", "25%(1)"},
        {ResultBar::kRight, true, "70,2,130,20", "0,0,70,25", "25%(1)"},
        // The narrow column stands on the other side.
        {ResultBar::kLeft, false, "140,2,60,20", "0,0,140,25", "25%"},
        {ResultBar::kRight, false, "0,2,60,20", "60,0,140,25", "25%"},
    };
    for (const auto& [captions, showsCounts, caption, segment, text] : cases) {
        const auto part =
            ResultBar{
                .window = {200, 100}, .counts = {1, 1, 2}, .captions = captions, .showsCounts = showsCounts}
                .Parts()[kError];
        SCOPED_TRACE(std::string(text) + " at " + caption);
        EXPECT_EQ(part.caption.GetString(), caption);
        EXPECT_EQ(part.segment.GetString(), segment);
        EXPECT_EQ(part.text, text);
    }
}

TEST(ResultBar, KeepsItsCaptionsApart)
{
    const struct
    {
        int height;
        ResultCounts counts;
        int fontSize, lineHeight;
        bool describesOk;
        const char* rows; // of the captions that are shown
    } cases[] = {
        {200, {1, 1, 2}, 12, 19, true, "15 65 140 "},
        {200, {1, 1, 2}, 10, 16, true, "20 70 140 "},
        {200, {1, 1, 2}, 12, 19, false, "15 65 "},
        {200, {5, 0, 5}, 12, 19, true, "40 140 "},
        {100, {96, 2, 2}, 12, 19, true, "38 60 80 "},
        {100, {50, 49, 1}, 12, 19, true, "15 60 80 "},
        {100, {1, 1, 98}, 12, 19, true, "0 20 41 "},
        {100, {2, 2, 96}, 18, 29, true, "0 29 58 "},
        {200, {1, 1, 9998}, 12, 19, true, "0 20 90 "},
        {200, {2, 196, 2}, 10, 16, true, "0 95 184 "},
        // Fixed rows
        {79, {1, 1, 2}, 12, 19, true, "0 19 49 "},
        {79, {98, 1, 1}, 10, 16, true, "0 29 64 "},
    };
    for (const auto& [height, counts, fontSize, lineHeight, describesOk, rows] : cases) {
        std::string text;
        for (const auto& part : ResultBar{.window = {200, height},
                                .counts = counts,
                                .describesOk = describesOk,
                                .fontSize = fontSize,
                                .lineHeight = lineHeight}
                                    .Parts())
            if (!part.text.empty())
                text += std::to_string(part.caption.pos.y) + ' ';
        EXPECT_EQ(text, rows) << height << " high: " << counts[0] << ' ' << counts[1] << ' ' << counts[2];
    }
}
