#pragma once

#include "foundation/geometry.h"

// How a display shows an image in its middle, and which part of that it enlarges.
struct ImageMapping
{
    Dim display{};                 // in pixels, as all that isn't said to be of the image
    Point offset{};                // of the image's corner; below 0 where the image is cut
    double scaleX = 1, scaleY = 1; // pixels of the image for each one of the display
    Rect zoomed{};                 // the part that fills the display; all of it without an area

    // An image that is scaled down is drawn in this size; any other is cut at its edges.
    void Place(const Dim& image, bool isScaled, const Dim& drawn);

    // What stays free on the left and above, and on the other sides.
    Point GetMargin() const { return {std::max(offset.x, 0), std::max(offset.y, 0)}; }

    // A rectangle of the image, moved by so many times its own size.
    Rect ToDisplay(const Rect& rect, double shift = 0) const;
    // The part to be enlarged for this part of the image.
    Rect ToZoom(const Rect& rect) const;

    // What was pressed, as the image's pixels.
    Point PointToImage(const Point& pressed) const;
    Rect RectToImage(const Rect& pressed) const;

private:
    PointD ToPicture(const Point& pressed) const;
};
