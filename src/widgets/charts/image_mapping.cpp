/*
 * Converts between pixels of an image and pixels of the display that shows it, in both directions.
 * Place sets offset and scale from the display's size, so that size must be set before it; the
 * conversions then use them. What was pressed is first freed from the zoom by ToPicture, then
 * scaled to the image.
 */
#include "widgets/charts/image_mapping.h"

#include "foundation/utils.h"
#include "widgets/charts/chart_geometry.h"

#include <algorithm>

namespace {

// The painter draws an image from the edge on that is a little too large, although it was scaled down.
int PlaceImage(int room, int image, bool isScaled, int drawn, double& scale)
{
    // An image 1000 wide that is drawn 400 wide has scale 2.5. Nothing drawn counts as one pixel,
    // to keep the division possible.
    scale = isScaled && image > 0 ? static_cast<double>(image) / std::max(drawn, 1) : 1;
    // Uncut, 400 in a room of 500 starts at 50; an unscaled image of 800 starts at -150 and loses
    // both sides.
    return isScaled ? std::max((room - drawn) / 2, 0) : (room - image) / 2;
}

Rect Rounded(double x, double y, const Point& offset, double w, double h)
{
    // Rounded before ToPixels, which would otherwise cut the fractions off.
    return ToPixels(HalfUp(x) + offset.x, HalfUp(y) + offset.y, HalfUp(w), HalfUp(h));
}

} // namespace

void ImageMapping::Place(const Dim& image, bool isScaled, const Dim& drawn)
{
    offset.x = PlaceImage(display.w, image.w, isScaled, drawn.w, scaleX);
    offset.y = PlaceImage(display.h, image.h, isScaled, drawn.h, scaleY);
}

Rect ImageMapping::ToDisplay(const Rect& rect, double shift) const
{
    const double w = rect.dim.w / scaleX, h = rect.dim.h / scaleY;
    return Rounded(rect.pos.x / scaleX + shift * w, rect.pos.y / scaleY + shift * h, offset, w, h);
}

Rect ImageMapping::ToZoom(const Rect& rect) const
{
    const Point centre = rect.GetCenter();
    const double w = rect.dim.w / scaleX, h = rect.dim.h / scaleY;
    // The offset is already in the centre, so Rounded gets none.
    return Rounded(centre.x / scaleX + offset.x - 0.5 * w, centre.y / scaleY + offset.y - 0.5 * h, {}, w, h);
}

Point ImageMapping::PointToImage(const Point& pressed) const
{
    const PointD point = ToPicture(pressed);
    // Not limited to the image: a press on the margin gives a point outside it.
    return {RoundHalfUp(point.x * scaleX), RoundHalfUp(point.y * scaleY)};
}

Rect ImageMapping::RectToImage(const Rect& pressed) const
{
    const Zoom zoom = CalcZoom(display, zoomed);
    const PointD centre = ToPicture(pressed.GetCenter());
    // A press without width counts as one display pixel, which at factor 1 and scale 2.5 is 2.5
    // image pixels before rounding.
    const double w = std::max(pressed.dim.w, 1) / zoom.factorX * scaleX;
    const double h = std::max(pressed.dim.h, 1) / zoom.factorY * scaleY;
    return Rounded(centre.x * scaleX - 0.5 * w, centre.y * scaleY - 0.5 * h, {}, w, h);
}

// Where it lies on the image as it is drawn.
PointD ImageMapping::ToPicture(const Point& pressed) const
{
    const Zoom zoom = CalcZoom(display, zoomed);
    // With factor 2, no zoom offset, a source at 100 and the image at 50, a press at 60 lies at 30
    // + 100 - 50 = 80.
    return {(pressed.x - zoom.offset.x) / zoom.factorX + zoom.source.pos.x - offset.x,
            (pressed.y - zoom.offset.y) / zoom.factorY + zoom.source.pos.y - offset.y};
}
