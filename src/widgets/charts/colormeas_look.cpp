/*
 * Works out where the parts of the colour measurement display lie, which font fits, and which
 * colours its arrows get. Sizes derive from the display's smaller side, so the arrangement keeps
 * its shape in a wide or a high window. Arrow colours come either from the direction of the a*b*
 * reference or from its red, green and blue, which pass through hue, saturation and value. No
 * function keeps state, so they can be called in any order.
 */
#include "widgets/charts/colormeas_look.h"

#include "foundation/utils.h"
#include "widgets/charts/colorspace_arrows.h"

#include <algorithm>

namespace {

// In sixtieths of the display's smaller side; the position counts from the middle.
struct Share
{
    // With a display of 600 by 480 one sixtieth is 8 pixels: kRangeBarL begins at 300 - 176 = 124,
    // 240 - 104 = 136 and measures 32 by 304.
    int x, y, w, h;
};

// ColormeasPart is the index, so the rows must keep the order of the enumeration.
constexpr Share kShares[kColormeasParts] = {
    {-22, -13, 4, 38},  // kRangeBarL
    {-29, -13, 4, 38},  // kRangeBarE
    {-16, -19, 44, 44}, // kColorSpace
    {-23, -30, 7, 10},  // kLabelColReal
    {-30, -30, 7, 10},  // kLabelColRef
    {21, -30, 8, 5},    // kLabelTol
    {20, -30, 12, 5},   // kLabelTolValue
    {-14, -30, 32, 10}, // kLabelInfo
    {-31, -19, 8, 6},   // kLabelE
    {-24, -19, 8, 6},   // kLabelL
};
constexpr Share kTolIcon = {19, -31, 10, 5};

constexpr char kLightRed[] = "255,170,170";
constexpr char kLightGreen[] = "170,255,170";
constexpr char kLightYellow[] = "255,255,150";
constexpr char kLightBlue[] = "170,170,255";

std::string ColourText(double red, double green, double blue)
{
    std::string text;
    for (const double part : {red, green, blue})
        text += (text.empty() ? "" : ",") + std::to_string(ToInt(part * 255));
    return text;
}

// The hue runs from 0 to 1 around six sectors; rest is the way through the sector. Hue 0.25 with
// full saturation and value gives sector 1, rest 0.5 and q 0.5, hence "127,255,0".
std::string FromHsv(double hue, double saturation, double value)
{
    const int sixth = ToInt(hue * 6);
    const double rest = hue * 6 - sixth;
    const double p = value * (1 - saturation), q = value * (1 - saturation * rest),
                 t = value * (1 - saturation * (1 - rest));
    switch (sixth) {
    case 0:
        return ColourText(value, t, p);
    case 1:
        return ColourText(q, value, p);
    case 2:
        return ColourText(p, value, t);
    case 3:
        return ColourText(p, q, value);
    case 4:
        return ColourText(t, p, value);
    default:
        return ColourText(value, p, q);
    }
}

} // namespace

Rect ColormeasPlace(ColormeasPart part, const Dim& display, bool isTolIcon)
{
    const std::int64_t side = std::min(display.w, display.h);
    // The 64-bit side keeps the product from overflowing. The division cuts towards zero: of a
    // side of 100, -13 sixtieths are -21 pixels.
    const auto share = [side](int sixtieths) { return static_cast<int>(side * sixtieths / 60); };
    const Share& shares = part == kLabelTol && isTolIcon ? kTolIcon : kShares[part];
    Rect place(display.w / 2 + share(shares.x), display.h / 2 + share(shares.y), share(shares.w),
               share(shares.h));
    // Adding the cut height makes the value start where the text caption ends. With a side of 100
    // the caption runs from -50 to -42 from the middle; a row at -25 would start at -41.
    if (part == kLabelTolValue)
        place.pos.y += place.dim.h; // below its caption
    else if (part == kLabelColRef)
        ++place.pos.x;
    return place;
}

const char* ColormeasFont(const Dim& display)
{
    // Largest first, since the search takes the first row that fits: 400 gives helv18, 399 gives
    // helv14, and less than 175 falls through to helv8.
    static constexpr struct
    {
        int side;
        const char* font;
    } kFonts[] = {{550, "helv24"}, {400, "helv18"}, {300, "helv14"}, {225, "helv12"}, {175, "helv10"}};
    const int side = std::min(display.w, display.h);
    const auto found = std::ranges::find_if(kFonts, [side](const auto& row) { return side >= row.side; });
    return found == std::end(kFonts) ? "helv8" : found->font;
}

int ColormeasDiameter(const Dim& display)
{
    return RoundHalfUp(22.0 * std::min(display.w, display.h) / 60);
}

std::array<const char*, 4> CalculateArrowColorCol(double a, double b)
{
    static constexpr std::array kRedGreen = {kLightRed, kLightGreen, kLightGreen, kLightRed};
    static constexpr std::array kYellowBlue = {kLightYellow, kLightYellow, kLightBlue, kLightBlue};
    static constexpr std::array kRedYellow = {kLightRed, kLightYellow, kLightYellow, kLightRed};
    static constexpr std::array kGreenBlue = {kLightGreen, kLightGreen, kLightBlue, kLightBlue};
    // Keeps the division below from zero. Very steep slopes on both sides of the axis give the
    // same colours.
    if (a == 0)
        return kRedGreen;
    const double slope = b / a;
    // Opposite directions share a slope, so the signs have to be told apart first: 1,1 and -1,-1
    // both have slope 1, but give kYellowBlue and kGreenBlue.
    if (b >= 0) {
        if (a < 0)
            return slope <= -2.7475 ? kRedGreen : kYellowBlue;
        return slope <= 1 ? kYellowBlue : slope <= 2.7475 ? kRedYellow : kRedGreen;
    }
    if (a > 0)
        return slope <= -0.84 ? kRedGreen : kYellowBlue;
    return slope <= 0.364 ? kYellowBlue : slope <= 1.732 ? kGreenBlue : kRedGreen;
}

ChromaColours CalculateArrowColorCroma(int red, int green, int blue)
{
    const auto share = [](int part) { return std::clamp(part, 0, 255) / 255.0; };
    const double r = share(red), g = share(green), b = share(blue);
    const double value = std::max({r, g, b}), range = value - std::min({r, g, b});
    double hue = 0, saturation = 0;
    // Grey has no range to divide by; its hue and saturation stay 0, and FromHsv returns grey
    // again.
    if (range > 0) {
        saturation = range / value;
        // The added half cancels out in the differences. For 200,100,50 the hue is 1/6 - 1/9,
        // about 0.056.
        const auto distance = [&](double part) { return ((value - part) / 6 + range * 0.5) / range; };
        if (r == value)
            hue = distance(b) - distance(g);
        else if (g == value)
            hue = 0.333 + distance(r) - distance(b);
        else
            hue = 0.666 + distance(g) - distance(r);
        // A red with more blue than green comes out below 0: 200,50,100 gives -0.056, which
        // becomes 0.944 on the circle.
        if (hue < 0)
            ++hue;
        else if (hue > 1)
            --hue;
    }
    // The limits keep the parts within 0 to 255; white is therefore its own lighter colour.
    return {FromHsv(hue, saturation, std::max(value - 0.2, 0.0)),
            FromHsv(hue, saturation, std::min(value + 0.2, 1.0))};
}

bool DoesLineEndBeyond(const Point& reference, const Dim& canvas)
{
    const Point origin = OnColorSpace(-reference.x, -reference.y, canvas);
    const Point mirrored = OnColorSpace(reference.x, reference.y, canvas);
    const BorderPoints line = CalculateLinePoints(origin.x, origin.y, mirrored.x, mirrored.y, canvas);
    const double dx = line.end.x - line.start.x, dy = line.end.y - line.start.y;
    // Positive when the way from start to end runs along with the way from origin to reference.
    // For 10,-20 on a canvas of 100 by 100 the line goes from 25,100 to 75,0, and 50 * 10 + 100 *
    // 20 is above 0. A reference of 0,0 gives no line and false.
    return dx * reference.x + dy * reference.y > 0;
}
