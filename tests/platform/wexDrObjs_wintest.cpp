/*
 * Checks drawing items by painting them on a small white bitmap and looking at the pixels. Picture
 * is the common tool: its constructor draws an item once and keeps the image, which is then probed
 * at points, measured by the bounds of a colour, or compared whole with another. Items are mostly
 * held as pointers to DrObjBase, so that one table can mix shapes; modifiers change an item
 * through Modify, and Read fetches an answer from it. A change is seen only in a Picture made
 * afterwards.
 */
#include "platform/wexDrObjs.h"

#include "platform/fitted_picture.h"
#include "support/test_window.h"

#include <gtest/gtest.h>

#include <wx/dcmemory.h>

#include <climits>
#include <cstring>
#include <functional>
#include <map>
#include <memory>

namespace {

const wxColour kPaper(255, 255, 255), kRed(255, 0, 0), kBlue(0, 0, 255), kGreen(0, 128, 0);
// Both sides of the paper in pixels. What an item draws outside 0 to 119 goes unnoticed.
constexpr int kSide = 120;

wxFont Font()
{
    return wxFont(wxFontInfo(10));
}

TRV_Brush_t Solid(const wxColour& colour)
{
    return {colour, wxBRUSHSTYLE_SOLID};
}

TRV_Pen_t Pen(const wxColour& colour, int width = 1)
{
    return {colour, width, wxPENSTYLE_SOLID};
}

wxImage Icon(int width, int height, const wxColour& colour)
{
    wxImage icon(width, height);
    icon.SetRGB(wxRect(0, 0, width, height), colour.Red(), colour.Green(), colour.Blue());
    return icon;
}

// What an item draws on white paper.
class Picture
{
public:
    explicit Picture(const DrObjBase& item)
    {
        // With 24 bits the paper keeps the exact colours that the tests compare, whatever depth
        // the screen has.
        wxBitmap paper(kSide, kSide, 24);
        wxMemoryDC dc(paper);
        dc.SetBackground(*wxWHITE_BRUSH);
        dc.Clear();
        item.Draw(dc);
        // An item has to put back the pen and brush it selects, or the next item would draw with
        // them. Only an unset or the stock tool passes, and since this stands in the constructor,
        // it is checked with each picture taken.
        EXPECT_FALSE(dc.GetPen().IsOk() && dc.GetPen() != *wxBLACK_PEN) << "a pen is left";
        EXPECT_FALSE(dc.GetBrush().IsOk() && dc.GetBrush() != *wxWHITE_BRUSH) << "a brush is left";
        dc.SelectObject(wxNullBitmap);
        m_image = paper.ConvertToImage();
    }

    wxColour At(int x, int y) const { return ColourAt(m_image, {x, y}); }

    // The smallest rectangle around the pixels that pass.
    wxRect Bounds(const std::function<bool(const wxColour&)>& passes) const
    {
        // Starts empty, and an empty rectangle joined with a pixel becomes that pixel. Hits at
        // (10, 20) and (39, 59) thus give {10, 20, 30, 40}. With no hit it stays wxRect(), which
        // the tables write as {}.
        wxRect bounds;
        for (int y = 0; y < kSide; ++y)
            for (int x = 0; x < kSide; ++x)
                if (passes(At(x, y)))
                    bounds.Union({x, y, 1, 1});
        return bounds;
    }
    wxRect Bounds(const wxColour& colour) const
    {
        return Bounds([&](const wxColour& pixel) { return pixel == colour; });
    }
    wxRect Bounds() const
    {
        return Bounds([](const wxColour& pixel) { return pixel != kPaper; });
    }

    bool operator==(const Picture& other) const
    {
        // Three bytes per pixel, 43200 in all; a single differing pixel makes two pictures
        // unequal.
        return std::memcmp(m_image.GetData(), other.m_image.GetData(), 3 * kSide * kSide) == 0;
    }

private:
    wxImage m_image;
};

using Item = std::shared_ptr<DrObjBase>;

template <class T, class... Values>
Item New(const Values&... values)
{
    // Each value keeps its own type on the way, so a plain nullptr still works as a pointer to
    // points.
    return std::make_shared<T>(values...);
}

// The green frame is one pixel wide, so the default face of 100 x 60 at (10, 10) leaves 98 x 58
// pixels inside, from (11, 11). Text, frame and a blue icon can be told apart by colour.
Item Face(int layout, const wxImage& icon, int width = 100, int height = 60)
{
    return New<DrObjTIRect>(10, 10, width, height, kAlignCenter, layout, *wxWHITE_BRUSH, Pen(kGreen), "HH",
                            Font(), kRed, icon, true, false, true);
}

// A triangle with its right angle at the upper right; (45, 15) is inside and the lower left half
// is outside.
const lpnt kPoints[] = {{10, 10}, {50, 10}, {50, 50}};
// Rising by one per sample, so a pixel's height tells which sample it shows.
const short kSamples[] = {1, 2, 3, 4, 5, 6, 7};

} // namespace

TEST(DrObjMod, AnswersForItsOwnKindOnly)
{
    int x = 7, y = 8;
    // A modifier of another kind answers false and leaves the variables as they were: x is still
    // 7.
    EXPECT_FALSE(DrObjModPos(1, 2).getDim(x, y));
    EXPECT_EQ(x, 7);
    EXPECT_TRUE(DrObjModPos(1, 2).getPos(x, y));
    EXPECT_EQ(y, 2);

    wxImage image;
    EXPECT_TRUE(DrObjModImage(Icon(3, 4, kRed)).getImage(image));
    EXPECT_EQ(image.GetSize(), wxSize(3, 4)); // outlives the modifier
}

TEST(DrObjs, WordsGiveTheCodesOfItems)
{
    EXPECT_EQ(TextAlign("S_TEXT_RIGHT", kAlignCenter), kAlignRight);
    // A word that isn't known gives the second argument back. The two functions know different
    // words: "S_TEXT_CENTER" is no layout, so the layout stays kLayoutImageOnly.
    EXPECT_EQ(TextAlign("right", kAlignCenter), kAlignCenter);
    EXPECT_EQ(TextLayout("S_TEXT_RIGHT", kLayoutImageOnly), kLayoutTextRight);
    EXPECT_EQ(TextLayout("S_TEXT_CENTER", kLayoutImageOnly), kLayoutImageOnly);
}

TEST(DrObjs, ShapesCoverTheirArea)
{
    const TRV_Pen_t red = Pen(kRed), none = *wxTRANSPARENT_PEN;
    const TRV_Brush_t blue = Solid(kBlue);
    // The expected bounds show how each shape counts its size. A rectangle's pen lies within its
    // box, so at (10, 20) the fill starts at (11, 21). A line includes both ends: 20 to 40 is 21
    // pixels. A cross reaches half its length and one more pixel to each side: length 10 at 50
    // covers 44 to 56, 13 pixels. A circle of radius 20 covers 30 to 69, 40 pixels. The ellipse
    // takes half axes and an angle in radians, so a quarter turn swaps width and height.
    const struct
    {
        const char* name;
        Item item;
        wxRect bounds;
        // The point to probe needn't be filled: for the rounded rectangle it is the corner, and
        // for the crosshair a place between its lines, both of which stay paper.
        wxPoint inside;
        wxColour colour;
    } cases[] = {
        {"rectangle", New<DrObjRect>(10, 20, 30, 40, blue, red), {10, 20, 30, 40}, {11, 21}, kBlue},
        {"pen of width 0",
         New<DrObjRect>(10, 20, 30, 40, blue, Pen(kRed, 0)),
         {10, 20, 30, 40},
         {39, 50},
         kRed},
        {"no pen", New<DrObjRect>(10, 20, 30, 40, blue, none), {10, 20, 30, 40}, {10, 20}, kBlue},
        {"rounded", New<DrObjRoundedRect>(10, 20, 30, 40, 9, blue, none), {10, 20, 30, 40}, {10, 20}, kPaper},
        {"rounded too much",
         New<DrObjRoundedRect>(10, 20, 30, 40, 35, blue, none),
         {10, 20, 30, 40},
         {25, 40},
         kBlue},
        {"line", New<DrObjLine>(10, 20, 10, 40, red), {10, 20, 1, 21}, {10, 30}, kRed},
        {"cross", New<DrObjCross>(50, 50, 10, red), {44, 44, 13, 13}, {50, 50}, kRed},
        {"crosshair", New<DrObjCrossHair>(50, 50, 80, red), {9, 9, 83, 83}, {60, 60}, kPaper},
        {"circle", New<DrObjCircle>(50, 50, 20, blue, none), {30, 30, 40, 40}, {50, 50}, kBlue},
        {"ellipse", New<DrObjEllipse>(50, 50, 30, 10, 0.0, blue, none), {20, 40, 60, 20}, {75, 50}, kBlue},
        {"turned ellipse",
         New<DrObjEllipse>(50, 50, 30, 10, M_PI / 2, blue, none),
         {40, 20, 20, 60},
         {50, 75},
         kBlue},
        {"triangle",
         New<DrObjTriangle>(10, 10, 50, 10, 50, 50, blue, none),
         {10, 10, 40, 40},
         {45, 15},
         kBlue},
        {"polygon", New<DrObjPolygon>(kPoints, 3, blue, none), {10, 10, 40, 40}, {45, 15}, kBlue},
        {"one point", New<DrObjPolygon>(kPoints, 1, blue, red), {10, 10, 1, 1}, {10, 10}, kRed},
        {"no points", New<DrObjPolygon>(nullptr, 3, blue, red), {}, {0, 0}, kPaper},
    };
    for (const auto& [name, item, bounds, inside, colour] : cases) {
        SCOPED_TRACE(name);
        const Picture picture(*item);
        EXPECT_EQ(picture.Bounds(), bounds);
        EXPECT_EQ(picture.At(inside.x, inside.y), colour);
    }
}

// The toolkit itself paints stippled brushes white, with holes.
TEST(DrObjs, FillsBlendAndStippleInAllShapes)
{
    // The stippled styles are used only between ClassInit and ClassDeinit, so all items are drawn
    // before the latter.
    TRV_Brush_t::ClassInit();
    // An alpha of 51 is a fifth: blue on white leaves 255 * 4 / 5 = 204 of red and green, hence
    // 0xffcccc. In a stipple one pixel in eight, 16 of 128, takes a second colour, white with blue
    // and black with yellow. That one blends as well: black at a fifth gives 0xcccccc.
    const struct
    {
        wxColour colour;
        int style;
        std::map<unsigned, int> seen; // pixels of 0xbbggrr in a field of 16 x 8
    } cases[] = {
        {{0, 0, 255, 0}, wxBRUSHSTYLE_SOLID, {{0xffffff, 128}}},
        {{0, 0, 255, 51}, wxBRUSHSTYLE_SOLID, {{0xffcccc, 128}}},
        {{0, 0, 255, 255}, wxBRUSHSTYLE_STIPPLE_MASK_OPAQUE, {{0xff0000, 112}, {0xffffff, 16}}},
        {{255, 255, 0, 255}, wxBRUSHSTYLE_STIPPLE_MASK_OPAQUE, {{0x00ffff, 112}, {0x000000, 16}}},
        {{255, 255, 0, 51}, wxBRUSHSTYLE_STIPPLE_MASK_OPAQUE, {{0xccffff, 112}, {0xcccccc, 16}}},
    };
    for (const auto& [colour, style, seen] : cases) {
        SCOPED_TRACE(colour.GetAsString(wxC2S_HTML_SYNTAX) + wxString::Format(" %d", style));
        const Item items[] = {
            New<DrObjRect>(10, 10, 60, 60, Solid(kRed), *wxTRANSPARENT_PEN),
            New<DrObjRoundedRect>(10, 10, 60, 60, 5, Solid(kRed), *wxTRANSPARENT_PEN),
            New<DrObjTRect>(10, 10, 60, 60, 0, Solid(kRed), *wxTRANSPARENT_PEN, "", Font(), kRed, true),
            New<DrObjCircle>(40, 40, 30, Solid(kRed), *wxTRANSPARENT_PEN),
            New<DrObjEllipse>(40, 40, 30, 30, 0.0, Solid(kRed), *wxTRANSPARENT_PEN),
            New<DrObjTriangle>(0, 0, 90, 0, 0, 90, Solid(kRed), *wxTRANSPARENT_PEN),
            New<DrObjPolygon>(kPoints, 3, Solid(kRed), *wxTRANSPARENT_PEN)};
        for (const Item& item : items) {
            // The items were made solid red, so red left over in the count would mean that a shape
            // had missed the change.
            item->Modify(DrObjModFillBrushCol(colour));
            item->Modify(DrObjModFillBrushStyle(style));
            const Picture picture(*item);
            std::map<unsigned, int> colours;
            // This field, x 32 to 47 and y 18 to 25, lies inside all seven shapes and away from
            // their edges, so the same counts hold for each.
            for (int y = 18; y < 26; ++y)
                for (int x = 32; x < 48; ++x)
                    ++colours[picture.At(x, y).GetRGB()];
            EXPECT_EQ(colours, seen) << typeid(*item).name();
        }
    }
    TRV_Brush_t::ClassDeinit();
}

// A changed item looks like one that was made so.
TEST(DrObjs, ChangesShowAsIfTheItemHadBeenMadeSo)
{
    const TRV_Pen_t thin = Pen(kRed), thick = Pen(kRed, 5), blue = Pen(kBlue), dots(kRed, 1, wxPENSTYLE_DOT);
    const TRV_Brush_t white = *wxWHITE_BRUSH, green = Solid(kGreen);
    const wxFont font = Font(), large(wxFontInfo(16));
    const wxImage icon = Icon(20, 20, kBlue), wide = Icon(40, 30, kGreen);
    const auto text = [&](int x, int w, int align, const char* words, const wxFont& with,
                          const wxColour& colour, bool enabled) {
        return New<DrObjText>(x, 10, w, 30, align, words, with, colour, enabled);
    };
    const auto framed = [&](int x, int w, const TRV_Pen_t& pen, const char* words) {
        return New<DrObjTRect>(x, 10, w, 40, kAlignLeft, white, pen, words, font, kBlue, true);
    };
    const auto face = [&](int x, int w, const TRV_Pen_t& pen, int layout, const char* words,
                          const wxFont& with, const wxImage& image, bool enabled) {
        return New<DrObjTIRect>(x, 10, w, 60, kAlignLeft, layout, white, pen, words, with, kBlue, image, true,
                                false, enabled);
    };
    const auto curve = [&](int x, int w, int count, int origin) {
        return New<DrObjPointList>(x, 10, w, 40, count, origin, kSamples, thin);
    };
    // Each row changes item by mod and names in same what must then be seen. MOD(Pos, 9, 8) makes
    // a DrObjModPos(9, 8). Where same has item's own values, the change must be ignored: a line
    // has no place, a crosshair no brush, a framed text keeps its alignment and a curve its pen
    // width. A curve refuses a size without width as a whole, so the height of 90 isn't taken
    // either.
    const struct
    {
        const char* name;
        Item item;
        std::shared_ptr<DrObjModBase> mod;
        Item same;
    } cases[] = {
#define MOD(type, ...) std::make_shared<DrObjMod##type>(__VA_ARGS__)
        {"rectangle's place", New<DrObjRect>(1, 2, 30, 40, white, thin), MOD(Pos, 9, 8),
         New<DrObjRect>(9, 8, 30, 40, white, thin)},
        {"rectangle's size", New<DrObjRect>(1, 2, 30, 40, white, thin), MOD(Dim, 9, 8),
         New<DrObjRect>(1, 2, 9, 8, white, thin)},
        {"corner radius", New<DrObjRoundedRect>(1, 2, 30, 40, 1, white, thin), MOD(Radius, 9),
         New<DrObjRoundedRect>(1, 2, 30, 40, 9, white, thin)},
        {"line's place", New<DrObjLine>(1, 2, 30, 40, thin), MOD(Pos, 9, 9),
         New<DrObjLine>(1, 2, 30, 40, thin)},
        {"line's ends", New<DrObjLine>(1, 2, 30, 40, thin), MOD(LineDscr, 5, 6, 7, 80),
         New<DrObjLine>(5, 6, 7, 80, thin)},
        {"pen", New<DrObjLine>(1, 2, 30, 40, thin), MOD(LinePen, blue), New<DrObjLine>(1, 2, 30, 40, blue)},
        {"pen width", New<DrObjLine>(1, 2, 30, 40, thin), MOD(LinePenWidth, 5),
         New<DrObjLine>(1, 2, 30, 40, thick)},
        {"pen style", New<DrObjLine>(1, 2, 30, 40, thin), MOD(LinePenStyle, wxPENSTYLE_DOT),
         New<DrObjLine>(1, 2, 30, 40, dots)},
        {"cross's length", New<DrObjCross>(50, 50, 30, thin), MOD(Length, 60),
         New<DrObjCross>(50, 50, 60, thin)},
        {"crosshair's pen", New<DrObjCrossHair>(50, 50, 60, thin), MOD(LinePenWidth, 5),
         New<DrObjCrossHair>(50, 50, 60, thick)},
        {"crosshair's brush", New<DrObjCrossHair>(50, 50, 30, thin), MOD(FillBrush, green),
         New<DrObjCrossHair>(50, 50, 30, thin)},
        {"circle's radius", New<DrObjCircle>(50, 50, 30, white, thin), MOD(Radius, 9),
         New<DrObjCircle>(50, 50, 9, white, thin)},
        {"circle's brush", New<DrObjCircle>(50, 50, 30, white, thin), MOD(FillBrush, green),
         New<DrObjCircle>(50, 50, 30, green, thin)},
        {"ellipse's half axes", New<DrObjEllipse>(50, 50, 30, 9, 1.0, white, thin), MOD(Dim, 9, 8),
         New<DrObjEllipse>(50, 50, 9, 8, 1.0, white, thin)},
        {"ellipse's rotation", New<DrObjEllipse>(50, 50, 30, 9, 1.0, white, thin), MOD(Rotation, 2.0),
         New<DrObjEllipse>(50, 50, 30, 9, 2.0, white, thin)},
        {"triangle's corners", New<DrObjTriangle>(1, 2, 3, 4, 50, 6, white, thin),
         MOD(TriangleDscr, 9, 8, 70, 6, 5, 40), New<DrObjTriangle>(9, 8, 70, 6, 5, 40, white, thin)},
        {"polygon's points", New<DrObjPolygon>(nullptr, 0, white, thin), MOD(PolygonDscr, kPoints, 3),
         New<DrObjPolygon>(kPoints, 3, white, thin)},
        {"no points", New<DrObjPolygon>(kPoints, 3, white, thin), MOD(PolygonDscr, nullptr, 3),
         New<DrObjPolygon>(nullptr, 0, white, thin)},

        {"text's style", text(5, 90, 0, "a", font, kRed, true), MOD(TextStyle, large, kBlue),
         text(5, 90, 0, "a", large, kBlue, true)},
        {"text's alignment", text(5, 90, 0, "a", font, kRed, true), MOD(TextAlign, kAlignRight),
         text(5, 90, 2, "a", font, kRed, true)},
        {"text disabled", text(5, 90, 0, "a", font, kRed, true), MOD(State, false),
         text(5, 90, 0, "a", font, kRed, false)},

        {"framed text's place", framed(5, 60, thin, "a"), MOD(Pos, 30, 10), framed(30, 60, thin, "a")},
        {"framed text's pen", framed(5, 60, thin, "a"), MOD(LinePen, thick), framed(5, 60, thick, "a")},
        {"framed text's alignment", framed(5, 60, thin, "a"), MOD(TextAlign, kAlignRight),
         framed(5, 60, thin, "a")},

        {"face's size", face(1, 90, thin, 5, "a", font, icon, true), MOD(Dim, 60, 60),
         face(1, 60, thin, 5, "a", font, icon, true)},
        {"face's pen width", face(1, 90, thin, 4, "a", font, icon, true), MOD(LinePenWidth, 5),
         face(1, 90, thick, 4, "a", font, icon, true)},
        {"face's text", face(1, 90, thin, 3, "a", font, icon, true), MOD(Text, "abc"),
         face(1, 90, thin, 3, "abc", font, icon, true)},
        {"face's wider icon", face(1, 90, thin, 3, "a", font, icon, true), MOD(Image, wide),
         face(1, 90, thin, 3, "a", font, wide, true)},
        {"face disabled", face(1, 90, thin, 4, "a", font, icon, true), MOD(State, false),
         face(1, 90, thin, 4, "a", font, icon, false)},
        {"face's layout", face(1, 90, thin, 0, "a", font, icon, true), MOD(MixMode, 6),
         face(1, 90, thin, 6, "a", font, icon, true)},

        {"curve's width", curve(5, 40, 7, 2), MOD(Dim, 60, 40), curve(5, 60, 7, 2)},
        {"curve without width", curve(5, 40, 7, 1), MOD(Dim, 0, 90), curve(5, 40, 7, 1)},
        {"curve's samples", curve(5, 40, 0, 2), MOD(PointData, kSamples, 7), curve(5, 40, 7, 2)},
        {"curve's origin", curve(5, 40, 7, 0), std::make_shared<DrObjMod<23, int>>(3), curve(5, 40, 7, 3)},
        {"curve's pen width", curve(5, 40, 7, 0), MOD(LinePenWidth, 5), curve(5, 40, 7, 0)},
#undef MOD
    };
    for (const auto& [name, item, mod, same] : cases) {
        SCOPED_TRACE(name);
        item->Modify(*mod);
        EXPECT_TRUE(Picture(*item) == Picture(*same));
    }
}

// A frame may come and go by its line type.
TEST(DrObjs, HidingTheFrameMovesNothingInside)
{
    // The pen's width keeps its room inside the box even when its style is transparent. If the
    // room went with the line, text and icon would shift by up to five pixels whenever a frame is
    // switched.
    const TRV_Pen_t frame = Pen(kGreen, 5);
    const Item items[] = {
        New<DrObjTRect>(10, 10, 60, 60, kAlignLeft, *wxWHITE_BRUSH, frame, "HH", Font(), kRed, true),
        New<DrObjTIRect>(10, 10, 60, 60, kAlignLeft, kLayoutTextTop, *wxWHITE_BRUSH, frame, "HH", Font(),
                         kRed, Icon(20, 20, kRed), true, false, true)};
    for (const Item& item : items) {
        // Text and icon are both red, so one rectangle catches a move of either.
        const wxRect before = Picture(*item).Bounds(kRed);
        item->Modify(DrObjModLinePenStyle(wxPENSTYLE_TRANSPARENT));
        EXPECT_EQ(Picture(*item).Bounds(kRed), before);
        // Without this the test would also pass if the style had been ignored.
        EXPECT_EQ(Picture(*item).Bounds(kGreen), wxRect());
    }
}

TEST(DrObjText, StandsInItsBoxOrStartsAtTheEdge)
{
    // Gives the first inked column, which lies a little to the right of where the text's own box
    // begins. The tests therefore compare columns with each other and not with the box.
    const auto left = [](int align, const char* text, int width) {
        return Picture(DrObjText(20, 10, width, 40, align, text, Font(), kRed, true)).Bounds().x;
    };
    int width = 0, height = 0;
    // The size depends on text and font and not on the item's box, which is only 1 x 1 here.
    DrObjText(0, 0, 1, 1, 0, "H", Font(), kRed, true).GetTextSize(width, height);
    const int start = left(kAlignLeft, "H", 60);
    EXPECT_GE(start, 22);
    // All the room left over goes to the left, and half of it when centred. Were the H 12 pixels
    // wide, it would move by 48 and by 24.
    EXPECT_EQ(left(kAlignRight, "H", 60), start + 60 - width);
    EXPECT_EQ(left(kAlignCenter, "H", 60), start + (60 - width) / 2);
    // Text wider than its box isn't centred or aligned right, which would push its beginning out
    // of the box; it starts where left-aligned text does.
    EXPECT_EQ(left(kAlignCenter, "HHHHH", 10), start);
    EXPECT_EQ(left(kAlignRight, "HHHHH", 10), start);
}

TEST(DrObjText, IsEmbossedInGreyWhileDisabled)
{
    const auto draw = [](bool enabled) {
        // A block is filled to its edges, so its bounds in one colour are those of the whole
        // glyph.
        return Picture(DrObjText(0, 0, 100, 100, kAlignCenter, L"\u2588", Font(), kRed, enabled)); // a block
    };
    const Picture enabled = draw(true), disabled = draw(false);
    EXPECT_EQ(disabled.Bounds({118, 118, 118}), enabled.Bounds(kRed));
    // The light copy lies one pixel to the right and below.
    wxRect both = enabled.Bounds();
    // Two equal rectangles shifted by one pixel both ways cover one more column and row: 8 x 14
    // would become 9 x 15.
    ++both.width, ++both.height;
    EXPECT_EQ(disabled.Bounds(), both);
}

TEST(DrObjImage, FitsItsBoxWithoutBeingEnlarged)
{
    wxImage striped = Icon(100, 50, kBlue); // red in the middle
    // The red field is 40 x 40 at (30, 5), just what a centred cut of that size takes: (100 - 40)
    // / 2 = 30 and (50 - 40) / 2 = 5. A cut off by one pixel would show blue.
    striped.SetRGB(wxRect(30, 5, 40, 40), 255, 0, 0);
    // Without autoScale the image is cut; with it, it is shrunk by one factor and centred. 100 x
    // 50 in a box of 40 x 40 becomes 40 x 20, and 10 + (40 - 20) / 2 puts it at y 20. In 61 x 30 a
    // strict factor would leave one column bare, so such a small difference is stretched away and
    // the box is filled.
    const struct
    {
        const char* name;
        wxImage image;
        wxSize box;
        bool autoScale;
        wxRect bounds, red;
    } cases[] = {
        {"cut to its middle", striped, {40, 40}, false, {10, 10, 40, 40}, {10, 10, 40, 40}},
        {"scaled down", Icon(100, 50, kRed), {40, 40}, true, {10, 20, 40, 20}, {10, 20, 40, 20}},
        {"higher than wide", Icon(50, 100, kRed), {40, 40}, true, {20, 10, 20, 40}, {20, 10, 20, 40}},
        {"nearly the same proportions",
         Icon(100, 50, kRed),
         {61, 30},
         true,
         {10, 10, 61, 30},
         {10, 10, 61, 30}},
        {"not enlarged", Icon(20, 20, kRed), {40, 40}, true, {20, 20, 20, 20}, {20, 20, 20, 20}},
        {"no box", Icon(20, 20, kRed), {0, 40}, true, {}, {}},
        {"no image", wxNullImage, {40, 40}, false, {}, {}},
    };
    for (const auto& [name, image, box, autoScale, bounds, red] : cases) {
        SCOPED_TRACE(name);
        const DrObjImage item(10, 10, box.x, box.y, image, true, autoScale, true);
        const Picture picture(item);
        EXPECT_EQ(picture.Bounds(), bounds);
        EXPECT_EQ(picture.Bounds(kRed), red);

        int width = -1, height = -1;
        // Holds references to the two numbers, and Read writes through them. The -1 shows whether
        // anything was written.
        DrObjReadImageSize size(width, height);
        DrObjRect().Read(size);
        EXPECT_EQ(width, -1); // only images answer
        item.Read(size);
        // The answer is the size as drawn, not that of the icon: 40 x 20 for the one scaled down,
        // and 0 x 0 if nothing is shown.
        EXPECT_EQ(wxSize(width, height), bounds.GetSize());
    }
}

TEST(DrObjImage, KeepsEqualPicturesOnce)
{
    const wxImage icon = Icon(20, 20, kRed);
    const auto first = FitPicture(icon, {100, 10}, false, true);
    // The icon is 20 wide, so boxes of 100 and 50 both cut it to 20 x 10 and share one picture. A
    // copied wxImage shares its pixels with the original and counts as the same icon.
    EXPECT_EQ(FitPicture(wxImage(icon), {50, 10}, false, true), first);
    EXPECT_NE(FitPicture(icon, {100, 11}, false, true), first);
    EXPECT_NE(FitPicture(icon, {100, 10}, true, true), first);
    EXPECT_NE(FitPicture(icon, {100, 10}, false, false), first);
    // Copy makes new pixels. Equal content isn't compared, so this counts as another icon.
    EXPECT_NE(FitPicture(icon.Copy(), {100, 10}, false, true), first);

    // Nothing is left of one that nobody shows any more.
    for (const wxColour& colour : {kRed, kBlue, kGreen}) {
        // Icon and picture both die at the end of a round, and the next icon may be given the same
        // memory. An entry that outlived its picture would then show the colour of the round
        // before.
        const auto picture = FitPicture(Icon(5, 5, colour), {5, 5}, false, true);
        EXPECT_EQ(ColourAt(picture->ConvertToImage(), {2, 2}), colour);
    }
}

TEST(DrObjImage, IsPaleWhileDisabledAndTransparentWhereItsIconIs)
{
    wxImage icon = Icon(20, 20, kRed);
    // The left half takes the mask's colour, so only the right half, from x 20 on the paper, may
    // be seen.
    icon.SetRGB(wxRect(0, 0, 10, 20), 255, 0, 255);
    icon.SetMaskColour(255, 0, 255);
    DrObjImage item(10, 10, 20, 20, icon, true, false, true);
    EXPECT_EQ(Picture(item).Bounds(kRed), wxRect(20, 10, 10, 20));
    item.Modify(DrObjModState(false));
    const Picture pale(item);
    EXPECT_EQ(pale.Bounds(), wxRect(20, 10, 10, 20));
    // Red stays at 255 while green and blue rise from 0 to 215. The mask still holds, as the
    // bounds above show.
    EXPECT_EQ(pale.At(25, 15), wxColour(255, 215, 215));
    // The full colour must come back, so the item can't paint its pale version over the icon it
    // was given.
    item.Modify(DrObjModState(true));
    EXPECT_EQ(Picture(item).Bounds(kRed), wxRect(20, 10, 10, 20));
}

TEST(DrObjTIRect, ArrangesTextAndIcon)
{
    int tw = 0, th = 0;
    DrObjText(0, 0, 1, 1, 0, "HH", Font(), kRed, true).GetTextSize(tw, th);
    const int inside = 11, w = 98, h = 58, side = 20; // within the frame
    // The centred places are 11 + (98 - 20) / 2 = 50 and 11 + (58 - 20) / 2 = 30.
    const int middle = inside + (w - side) / 2, centre = inside + (h - side) / 2;
    // Text above or below takes its height and a gap of one pixel; the icon is centred in what
    // remains. With a text 16 high that is (58 - 1 - 16 - 20) / 2 = 10, so the icon stands at y 38
    // under the text, or at y 21 over it.
    const int lowered = (h - 1 - th - side) / 2;
    const struct
    {
        DrObjLayout layout;
        bool hasText;
        int x, y; // of the icon; 0 if it isn't shown
    } cases[] = {
        {kLayoutImageOnly, false, middle, centre},
        {kLayoutTextOnly, true, 0, 0},
        {kLayoutTextInplace, true, middle, centre},
        {kLayoutTextLeft, true, inside + tw + 1, centre},
        {kLayoutTextRight, true, inside, centre},
        {kLayoutTextTop, true, middle, inside + th + 1 + lowered},
        {kLayoutTextBottom, true, middle, inside + lowered},
    };
    for (const auto& [layout, hasText, x, y] : cases) {
        SCOPED_TRACE(layout);
        const Picture picture(*Face(layout, Icon(side, side, kBlue)));
        EXPECT_EQ(picture.Bounds(kBlue), x ? wxRect(x, y, side, side) : wxRect());
        // Letters have softened edges, so clearly more red than green counts as text. The white
        // fill, the blue icon and the green frame all fail this.
        const wxRect text =
            picture.Bounds([](const wxColour& pixel) { return pixel.Red() > pixel.Green() + 60; });
        EXPECT_EQ(!text.IsEmpty(), hasText);
        if (layout == kLayoutTextBottom) {
            // Ink starts somewhat below the top of its line, so only a lower limit can be given.
            EXPECT_GE(text.y, inside + h - th);
        }
        if (layout == kLayoutTextRight) {
            EXPECT_GE(text.x, inside + side + 1);
        }
    }
}

// A sample takes one column, and the origin says on which side the newest stands and from which
// edge values are counted. With a height of 30 the samples 1 to 3 lie at y 11 to 13 from the top,
// or at 39 - 1 to 39 - 3 from the bottom. Of seven samples in a width of 5 the last five remain, 3
// to 7. An unknown origin such as 4 draws nothing, and neither does a width of 0.
TEST(DrObjPointList, ShowsTheNewestSamplesThatFit)
{
    // The curve stands at (10, 10) and is 30 high; samples are told as "x,y" of both ends.
    const struct
    {
        int origin, width, count;
        wxRect bounds;
        wxPoint newest;
    } cases[] = {
        {DrObjPointList::kLeftTop, 5, 3, {10, 11, 3, 3}, {10, 13}},
        {DrObjPointList::kLeftBottom, 5, 3, {10, 36, 3, 3}, {10, 36}},
        {DrObjPointList::kRightTop, 5, 3, {12, 11, 3, 3}, {14, 13}},
        {DrObjPointList::kRightBottom, 5, 3, {12, 36, 3, 3}, {14, 36}},
        {DrObjPointList::kRightTop, 5, 7, {10, 13, 5, 5}, {14, 17}},
        {DrObjPointList::kRightTop, 5, 1, {14, 11, 1, 1}, {14, 11}},
        {4, 5, 3, {}, {0, 0}},
        {DrObjPointList::kRightTop, 0, 3, {}, {0, 0}},
    };
    for (const auto& [origin, width, count, bounds, newest] : cases) {
        SCOPED_TRACE(testing::Message() << origin << ' ' << width << ' ' << count);
        const Picture picture(DrObjPointList(10, 10, width, 30, count, origin, kSamples, Pen(kRed)));
        EXPECT_EQ(picture.Bounds(), bounds);
        if (!bounds.IsEmpty()) {
            EXPECT_NE(picture.At(newest.x, newest.y), kPaper);
        }
    }

    DrObjPointList curve(10, 10, 5, 30, 7, DrObjPointList::kRightTop, kSamples, Pen(kRed));
    // Samples that didn't fit before are gone for good: the wider curve still shows five, now
    // moved to the new right edge at x 17.
    curve.SetDim(8, 30);
    EXPECT_EQ(Picture(curve).Bounds(), wxRect(13, 13, 5, 5));
    // Fill adds to the samples already there. 3 to 7 and then 1 make six, at x 12 to 17 and y 11
    // to 17.
    curve.Fill(kSamples, 1);
    EXPECT_EQ(Picture(curve).Bounds(), wxRect(12, 11, 6, 7));
    curve.SetDim(3, 30);
    EXPECT_EQ(Picture(curve).Bounds(), wxRect(10, 11, 3, 7)); // 6, 7, 1
    // Without data the count is ignored and the curve keeps its samples.
    curve.Fill(nullptr, 1);
    EXPECT_EQ(Picture(curve).Bounds(), wxRect(10, 11, 3, 7));
}

// Numbers come from configuration texts.
TEST(DrObjs, TakeAnyNumber)
{
    const wxImage icon = Icon(20, 20, kBlue);
    // The extremes are there for sums, halves and negations: INT_MIN has no positive counterpart,
    // and INT_MAX overflows with any addition.
    for (const int n : {0, -1, INT_MIN, INT_MAX}) {
        SCOPED_TRACE(n);
        const TRV_Pen_t pen = Pen(kRed);
        // Half transparent, so that the blended fill has to cope with these sizes as well.
        const TRV_Brush_t brush = Solid({0, 0, 255, 128});
        const Item items[] = {New<DrObjRect>(n, n, n, n, brush, pen),
                              New<DrObjRoundedRect>(n, n, n, n, n, brush, pen),
                              New<DrObjTRect>(n, n, n, n, n, brush, pen, "a", Font(), kRed, true),
                              New<DrObjText>(n, n, n, n, 2, "a", Font(), kRed, true),
                              New<DrObjImage>(n, n, n, n, icon, true, true, true),
                              New<DrObjLine>(n, n, n, 0, pen),
                              New<DrObjCross>(n, n, n, pen),
                              New<DrObjCrossHair>(n, n, n, pen),
                              New<DrObjCircle>(n, n, n, brush, pen),
                              New<DrObjEllipse>(n, n, n, n, 1e300, brush, pen),
                              New<DrObjTriangle>(n, n, n, 0, 0, n, brush, pen),
                              New<DrObjPointList>(n, n, n, n, 7, 3, kSamples, pen),
                              Face(kLayoutTextBottom, icon, n, n),
                              Face(kLayoutTextLeft, icon, n, n)};
        for (const Item& item : items) {
            // The constructors have had the number already; now it comes in through the modifiers
            // too.
            item->Modify(DrObjModLinePenWidth(n));
            item->Modify(DrObjModPos(n, 0));
            item->Modify(DrObjModDim(n, n));
            // Nothing is compared: it is enough that drawing comes to an end and leaves no pen or
            // brush behind. The braces matter, since with parentheses this would declare a pointer
            // named item.
            Picture{*item};
        }
    }
    // A frame far larger than the screen still shows its fill.
    EXPECT_EQ(Picture(DrObjRect(-5, 10, INT_MAX, 20, Solid(kBlue), *wxTRANSPARENT_PEN)).Bounds(kBlue),
              wxRect(0, 10, 120, 20));
}
