#include "support/widget_window.h"
#include "widgets/class_table.h"

#include <gtest/gtest.h>

TEST(ResultBarWindow, ShowsWhatItCounts)
{
    WidgetWindow window{{&ResultBarWidget, RealResultBar::create}};
    WidgetBase* bar = window.Make(ResultBarWidget, "bar",
                                  {{nDimension, "200,100"},
                                   {nFillColor, "255,255,255"},
                                   {nResultBarErrorColor, "255,0,0"},
                                   {nResultBarWarningColor, "255,255,0"},
                                   {nResultBarOkColor, "0,255,0"}});
    // From top to bottom at the left edge: "R" red, "Y" yellow, "G" green, "W" white. Black lines are left
    // out.
    const auto colours = [&](const wxImage& picture) {
        std::string text;
        for (int y = 0; y < picture.GetHeight(); ++y) {
            const wxColour colour = ColourAt(picture, {5, y});
            const char* name = colour == *wxRED      ? "R"
                               : colour == *wxYELLOW ? "Y"
                               : colour == *wxGREEN  ? "G"
                               : colour == *wxWHITE  ? "W"
                                                     : "";
            if (!text.ends_with(name))
                text += name;
        }
        return text;
    };
    const auto isStriped = [](const wxImage& picture) {
        for (int y = 0; y < picture.GetHeight(); ++y)
            for (int x = 1; x < picture.GetWidth(); ++x)
                if (ColourAt(picture, {x, y}) != ColourAt(picture, {0, y}))
                    return false;
        return true;
    };
    const struct
    {
        const char *attribute, *value, *colours;
        bool hasText;
    } cases[] = {
        {nResultBarOkValue, "0", "W", false},
        {nResultBarOkValue, "2", "G", true},
        {nResultBarEmptyDescription, nNo, "G", false},
        {nResultBarEmptyDescription, nYes, "G", true},
        {nResultBarWarningValue, "1 sheet", "YGW", true},
        {nResultBarErrorValue, "1", "RYGW", true},
        {nResultBarWarningValue, "-1", "RGW", true},
        {nResultBarMode, nResultBarNoText, "RGW", false},
        {nResultBarMode, "S_SOMEWHERE", "RGW", false},
        {nResultBarMode, nAlignTextRight, "RGW", true},
        {nResultBarMode, nAlignTextLeft, "W", true},
        {nDimension, "100,100", "W", true}, // no room but for the captions
    };
    for (const auto& [attribute, value, expected, hasText] : cases) {
        SCOPED_TRACE(std::string(attribute) + ' ' + value);
        bar->PropSet(attribute, value);
        const wxImage picture = window.frame->Picture(window.Native(bar));
        EXPECT_EQ(colours(picture), expected);
        const wxImage inside = picture.GetSubImage({1, 1, picture.GetWidth() - 2, picture.GetHeight() - 2});
        EXPECT_NE(isStriped(inside), hasText);
    }
}
