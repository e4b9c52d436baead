/*
 * Draws one line widget with changing alignment, width, arrows and size, and compares the box
 * around its red pixels with the expected one. The same widget serves all rows, so each row sets
 * all four attributes anew. At the end it checks that a transparent line shows only the fill
 * colour and that a press on it tells nothing.
 */
#include "support/widget_window.h"
#include "widgets/class_table.h"

#include <gtest/gtest.h>

TEST(Line, FollowsItsCourse)
{
    const struct
    {
        const char *alignment, *width, *arrows, *dim;
        wxRect ink;
        // Both diagonals fill the same box of 80 x 60, so only the corners tell them apart. An
        // unknown alignment gives the one from top right to bottom left.
        const char* corners; // that the line touches
    } cases[] = {
        {nLineAlignHorizontal, "1", nNo, "80,61", {0, 30, 80, 1}, ""},
        {nLineAlignVertical, "1", nNo, "80,60", {40, 0, 1, 60}, ""},
        {nLineAlignVertical, "4", nNo, "80,60", {38, 0, 4, 60}, ""},
        {"S_LINE_ALIGN_UP_DOWN", "1", nYes, "80,60", {0, 0, 80, 60}, "top left, bottom right, "},
        {"elsewhere", "1", nYes, "80,60", {0, 0, 80, 60}, "top right, bottom left, "},
        {nLineAlignHorizontal, "", nYes, "80,60", {0, 25, 80, 11}, ""},
        {nLineAlignVertical, "1", nYes, "80,60", {35, 0, 11, 60}, ""},
    };
    WidgetWindow window{{&LineWidget, RealLine::create}};
    WidgetBase* line =
        window.Make(LineWidget, "line", {{nFillColor, "255,255,255"}, {nLineLineColor, "255,0,0"}});
    for (const auto& [alignment, width, arrows, dim, ink, corners] : cases) {
        SCOPED_TRACE(std::string(alignment) + ' ' + width + ' ' + arrows);
        line->PropSet(nLineAlignment, alignment);
        line->PropSet(nLineLineWidth, width);
        line->PropSet(nLineWithArrows, arrows);
        line->PropSet(nDimension, dim);
        const wxImage picture = window.frame->Picture(window.Native(line));
        EXPECT_EQ(InkOf(picture, *wxWHITE), ink);
        // Start of the last 2 x 2 square: 78 and 58 for a picture of 80 x 60.
        const int right = picture.GetWidth() - 2, bottom = picture.GetHeight() - 2;
        std::string touched;
        for (const auto& [corner, x, y] : {std::tuple("top left, ", 0, 0),
                                           {"top right, ", right, 0},
                                           {"bottom left, ", 0, bottom},
                                           {"bottom right, ", right, bottom}})
            if (!InkOf(picture.GetSubImage({x, y, 2, 2}), *wxWHITE).IsEmpty())
                touched += corner;
        EXPECT_EQ(touched, corners);
    }
    EXPECT_EQ(window.Pixel(line, {40, 30}), *wxRED);
    line->PropSet(nLineType, nLineTransparent);
    EXPECT_EQ(window.Pixel(line, {40, 30}), *wxWHITE);
    window.Press(line, {40, 30});
    EXPECT_EQ(window.told.Take(), "");
}
