#include "platform/sheet_geometry.h"

#include "foundation/utils.h"

// Configured numbers may be of any size: the sums below are made in double.

SheetGeometry SheetGeometry::Fit(const Dim& window, const Dim& sheet, int border)
{
    const auto atLeast1 = [](double length) { return std::max(length, 1.0); };
    const DimD own(atLeast1(sheet.w), atLeast1(sheet.h));
    DimD size(atLeast1(window.w - 2 * (static_cast<double>(border) + kOutline)),
              atLeast1(window.h - 2.0 * kOutline));
    const double aspect = own.h / own.w;
    if (aspect < size.h / size.w)
        size.h = aspect * size.w;
    else
        size.w = size.h / aspect;
    size += DimD(2 * kOutline, 2 * kOutline);
    if (size == own && window.w > 2 * kOutline)
        size = DimD(window.w, window.h);

    SheetGeometry result;
    result.frame = {(window.w - size.w) / 2, (window.h - size.h) / 2, size.w, size.h};
    result.scale = (size.w - 2 * kOutline) / own.w;
    return result;
}

Rect SheetGeometry::GetFrame() const
{
    return {RoundHalfUp(frame.pos.x), RoundHalfUp(frame.pos.y), RoundHalfUp(frame.dim.w),
            RoundHalfUp(frame.dim.h)};
}

Rect SheetGeometry::GetItemArea(int windowWidth) const
{
    const Rect outline = GetFrame();
    // One without height would clip nothing.
    return {0, outline.pos.y + kOutline, windowWidth, std::max(outline.dim.h - 2 * kOutline, 1)};
}

Rect SheetGeometry::ToPixels(const Rect& rect, double shift) const
{
    const PointD centre = frame.GetCenter();
    const double width = scale * rect.dim.w, height = scale * rect.dim.h;
    return {RoundHalfUp(scale * rect.pos.x + shift * width + centre.x),
            RoundHalfUp(scale * rect.pos.y + shift * height + centre.y), RoundHalfUp(width),
            RoundHalfUp(height)};
}

Point SheetGeometry::ToSheet(double x, double y) const
{
    const PointD centre = frame.GetCenter();
    return {RoundHalfUp((x - centre.x) / scale), RoundHalfUp((y - centre.y) / scale)};
}

SheetSide SheetGeometry::MoveToBorder(Rect& place, bool byCentre, int border) const
{
    const double left = HalfUp(frame.pos.x) - border / 2;
    const double right = HalfUp(frame.pos.x) + HalfUp(frame.dim.w) + border / 2;
    const double half = place.dim.w / 2;
    const double position = place.pos.x + (byCentre ? half : 0);
    const SheetSide side = position <= left    ? SheetSide::Left
                           : position >= right ? SheetSide::Right
                                               : SheetSide::On;
    if (side != SheetSide::On)
        place.pos.x = ToInt((side == SheetSide::Left ? left : right) - half);
    return side;
}
