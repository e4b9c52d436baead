#pragma once

#include "foundation/geometry.h"

#include <array>
#include <string>

// Places, sizes and colours of the colour measurement display: functions of numbers, without a window.

// Its parts, in the order in which they are made.
enum ColormeasPart {
    kRangeBarL,
    kRangeBarE,
    kColorSpace,
    kLabelColReal,
    kLabelColRef,
    kLabelTol,
    kLabelTolValue,
    kLabelInfo,
    kLabelE,
    kLabelL,
    kColormeasParts
};

// The parts keep together in the middle of the display; its smaller side gives their sizes.
Rect ColormeasPlace(ColormeasPart part, const Dim& display, bool isTolIcon);
const char* ColormeasFont(const Dim& display);
int ColormeasDiameter(const Dim& display); // about half a side of the canvas

// Colours are texts, "255,170,170".

// Which hues lie along the circle through the reference: upper right, upper left, lower left, lower right.
std::array<const char*, 4> CalculateArrowColorCol(double a, double b);

// The reference colour a little darker and a little lighter.
struct ChromaColours
{
    std::string dark, light;
};
ChromaColours CalculateArrowColorCroma(int red, int green, int blue);

// Whether the line through the a*b* origin and the reference, which stands in the middle of the canvas, ends
// on the far side of the reference. The origin lies at -x,-y from there.
bool DoesLineEndBeyond(const Point& reference, const Dim& canvas);
