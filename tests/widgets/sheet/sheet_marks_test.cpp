#include "widgets/sheet/sheet_marks.h"

#include <gtest/gtest.h>

namespace {

constexpr int kHuge = 2'000'000'000;

std::string Text(const std::optional<Rect>& rect)
{
    return rect ? rect->GetString() : "";
}

} // namespace

TEST(SheetMarks, FitTheSheetIntoItsDisplay)
{
    const struct
    {
        Dim display, sheet;
        bool withBack;
        const char *front, *back;
    } cases[] = {
        {{400, 300}, {300, 200}, false, "4,2,388,258", "0,0,0,0"},
        {{400, 300}, {300, 200}, true, "2,67,191,127", "204,67,191,127"},
        {{800, 200}, {300, 200}, false, "275,0,245,162", "0,0,0,0"},
        {{800, 200}, {300, 200}, true, "75,0,245,162", "477,0,245,162"},
        {{10, 10}, {300, 200}, false, "23,0,-40,-28", "0,0,0,0"},
        {{0, 0}, {kHuge, 2}, false, "249998,0,-500000,-38", "0,0,0,0"},
    };
    for (const auto& [display, sheet, withBack, front, back] : cases) {
        SCOPED_TRACE(display.GetString() + (withBack ? " with back" : ""));
        const SheetAreas areas = PlaceSheets(display, sheet, withBack);
        EXPECT_EQ(areas.front.GetString(), front);
        EXPECT_EQ(areas.back.GetString(), back);
    }
}

TEST(SheetMarks, GoRoundTheCylinderAndEndAtItsSides)
{
    const Dim sheet(300, 200);
    const Rect area(10, 5, 150, 100);
    const struct
    {
        int x, y, w, h;
        const char *first, *second;
    } cases[] = {
        {0, 0, 30, 20, "78,50,15,10", ""},
        {0, 250, 30, 20, "78,75,15,10", ""},
        {0, -150, 30, 20, "78,75,15,10", ""},
        {0, -95, 30, 20, "78,5,15,7", "78,102,15,3"},
        {0, 95, 30, 20, "78,97,15,8", "78,5,15,2"},
        {0, 0, 2, 2, "80,50,10,10", ""},
        {0, 0, 0, 20, "80,50,10,10", ""},
        {140, 0, 30, 20, "148,50,12,10", ""},
        {200, 0, 30, 20, "", ""},
        {0, 0, 0, 0, "", ""},
        {0, 0, kHuge, kHuge, "10,5,150,100", "10,5,150,100"},
        {kHuge, kHuge, 30, 20, "", ""},
    };
    for (const auto& [x, y, w, h, first, second] : cases) {
        const SheetMark mark{{x, y}, {w, h}};
        SCOPED_TRACE(Rect(mark.pos, mark.dim).GetString());
        const MarkPlaces places = PlaceMark(mark, sheet, area);
        EXPECT_EQ(Text(places[0]), first);
        EXPECT_EQ(Text(places[1]), second);
    }
    // On a sheet of more than 32,767 units as on any other.
    EXPECT_EQ(Text(PlaceMark({{0, 20000}, {3000, 2000}}, {100000, 80000}, area)[0]), "80,75,10,10");
}

TEST(SheetMarks, ShowWhereAcrossTheSheetAFaultLies)
{
    const Rect strip(1, 361, 598, 28);
    const struct
    {
        int x, w;
        const char* band;
    } cases[] = {
        {0, 10, "291,4,20,20"}, {-150, 10, "-4,4,20,20"}, {150, 10, "585,4,20,20"}, {200, 10, ""},
        {0, 1, "290,4,20,20"},  {0, 300, "1,4,598,20"},   {0, 20000, "1,4,598,20"},
    };
    for (const auto& [x, w, band] : cases)
        EXPECT_EQ(Text(PlaceBand({{x, 0}, {w, 10}}, {300, 200}, strip)), band) << x << ' ' << w;
    EXPECT_EQ(Text(PlaceBand({{0, 0}, {10, 10}}, {300, 200}, {1, 80, 598, 8})), "291,0,19,8");
}

TEST(SheetMarks, PlaceTheErrorDisplaysParts)
{
    const auto all = [](const Dim& dim, bool withIcon) {
        const ErrorDisplayPlaces places = PlaceErrorDisplay(dim, withIcon);
        std::string text = places.icon.GetString();
        for (const Rect& rect : places.texts)
            text += ' ' + rect.GetString();
        for (const Rect& rect : places.columns)
            text += ' ' + rect.GetString();
        return text + ' ' + places.picture.GetString() + ' ' + places.strip.GetString();
    };
    EXPECT_EQ(
        all({600, 400}, false),
        "601,401,0,0 1,326,180,34 180,326,179,34 360,326,239,34 5,5,193,321 203,5,193,321 401,5,193,321 "
        "5,5,183,311 1,361,598,38");
    EXPECT_EQ(all({600, 400}, true).substr(0, 31), "1,328,30,30 31,326,149,34 180,3");
    EXPECT_EQ(all({19, 100}, false).substr(42, 43), "5,5,0,51 10,5,0,51 15,5,0,51 5,5,-10,41 1,9");
}
