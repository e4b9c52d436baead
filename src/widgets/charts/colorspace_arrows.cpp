/*
 * Finds where lines and ellipses cross the border of the canvas, and builds triangles there that
 * point outwards. For a line, CalculateLinePoints gives the two border points that DrawLineArrows
 * takes. An ellipse is cut into short straight pieces by CalculateEllArrows, which hands them to
 * DrawEllArrows; FindCrossing then tests a piece against one edge at a time. Divisions by zero in
 * the line formulas are let through, because IsWithin rejects their results.
 */
#include "widgets/charts/colorspace_arrows.h"

#include "foundation/utils.h"
#include "widgets/charts/chart_geometry.h"

#include <cmath>
#include <numbers>
#include <optional>

namespace {

bool IsWithin(double value, double limit)
{
    return value >= 0 && value <= limit; // neither infinite nor NaN
}

// From the tip to the middle of the base, and from there to a corner.
struct ArrowShape
{
    // A stroke of 2 gives a length of 16 and a half base of 6. The whole base is 2 * strokeWidth +
    // 8, so it stays wider than the line.
    explicit ArrowShape(int strokeWidth) : length(2.0 * strokeWidth + 12), halfBase(strokeWidth + 4.0) {}

    double length, halfBase;
};

// Where an outline crosses an edge, and the way from there into the canvas.
struct Crossing
{
    double along; // the edge
    // Together the vector from the crossing to the piece's inner end. At a far edge inwards is
    // negative, as the canvas lies towards smaller numbers.
    double inwards, sideways;
};

// The edge lies across the first axis.
std::optional<Crossing> FindCrossing(double from, double to, double fromSide, double toSide, double edge,
                                     bool isFarEdge)
{
    // Looks at this one edge, not at the whole canvas. A point on the edge counts as inside.
    const auto isInside = [&](double value) { return isFarEdge ? value <= edge : value >= edge; };
    if (isInside(from) == isInside(to))
        return std::nullopt;
    // From 10 to -10 with sides 20 and 40, edge 0 is crossed at 20 + 20 * 10 / 20 = 30. The ends
    // differ here, or the test above would have returned.
    const double along = fromSide + (toSide - fromSide) * (edge - from) / (to - from);
    const bool startsInside = isInside(from);
    const double inner = startsInside ? from : to, outer = startsInside ? to : from;
    // An inner end on the edge itself would give 0 and leave the arrow without direction; the way
    // from the outer end is taken instead.
    const double inwards = inner == edge ? edge - outer : inner - edge;
    return Crossing{along, inwards, (startsInside ? fromSide : toSide) - along};
}

} // namespace

Point OnColorSpace(double x, double y, const Dim& canvas)
{
    return {RoundHalfUp(x + 0.5 * canvas.w), RoundHalfUp(y + 0.5 * canvas.h)};
}

// The line is endless: the two points give its direction, and may lie anywhere. It is cut with all
// four edges first, then two of the results are chosen.
BorderPoints CalculateLinePoints(double x1, double y1, double x2, double y2, const Dim& canvas)
{
    const double dx = x2 - x1, dy = y2 - y1;
    const double top = x1 - y1 * dx / dy, bottom = x1 + (canvas.h - y1) * dx / dy;
    const double left = y1 - x1 * dy / dx, right = y1 + (canvas.w - x1) * dy / dx;
    const bool meetsLeft = IsWithin(left, canvas.h), meetsRight = IsWithin(right, canvas.h);

    BorderPoints points;
    // Has to be remembered, because 0,0 can be a real end in the corner as well as the unset
    // value.
    const bool hasEnd = IsWithin(top, canvas.w) || meetsLeft;
    if (IsWithin(top, canvas.w))
        points.end = {RoundHalfUp(top), 0};
    else if (meetsLeft)
        points.end = {0, RoundHalfUp(left)};

    // The left edge serves as start when the line cuts off the upper left corner: through 0,20 and
    // 20,0 the end is 20,0 and the start 0,20.
    if (IsWithin(bottom, canvas.w))
        points.start = {RoundHalfUp(bottom), canvas.h};
    else if (meetsRight)
        points.start = {canvas.w, RoundHalfUp(right)};
    else if (hasEnd && meetsLeft)
        points.start = {0, RoundHalfUp(left)};
    else
        return points;
    // Here the line cuts off the lower right corner. On 100 by 100, through 100,80 and 80,100, the
    // start is 80,100 and the end 100,80.
    if (!hasEnd && meetsRight)
        points.end = {canvas.w, RoundHalfUp(right)};
    return points;
}

std::array<DirectionArrow, 2> DrawLineArrows(const BorderPoints& line, int strokeWidth)
{
    const ArrowShape shape(strokeWidth);
    double ux = line.end.x - line.start.x, uy = line.end.y - line.start.y;
    if (const double length = std::hypot(ux, uy); length > 0) {
        ux /= length;
        uy /= length;
    } else {
        // Both points are the same, as for a line that misses the canvas; any direction will do,
        // but dividing by 0 would not.
        uy = 1;
    }
    // A tip, and the way from there into the canvas.
    const auto arrow = [&shape](const Point& tip, double x, double y, int colour) {
        const auto corner = [&](double side) {
            return Point(tip.x + ToPixel(shape.length * x - side * y),
                         tip.y + ToPixel(shape.length * y + side * x));
        };
        return DirectionArrow{tip, corner(shape.halfBase), corner(-shape.halfBase), colour};
    };
    // The way into the canvas is towards the other point, hence the opposite signs. From 50,100 to
    // 50,0 with stroke 2, the start's corners are 56,84 and 44,84.
    return {arrow(line.start, ux, uy, 1), arrow(line.end, -ux, -uy, 0)};
}

std::vector<DirectionArrow> DrawEllArrows(double x1, double x2, double y1, double y2, const Dim& canvas,
                                          int strokeWidth)
{
    const ArrowShape shape(strokeWidth);
    std::vector<DirectionArrow> arrows;
    const auto add = [&](double x, double y, double dx, double dy) {
        // Cutting towards zero comes before the test, so a crossing at -0.5 still gets a tip at 0.
        const Point tip(ToPixel(x), ToPixel(y));
        if (!IsWithin(tip.x, canvas.w) || !IsWithin(tip.y, canvas.h))
            return;
        const double length = std::hypot(dx, dy), ux = dx / length, uy = dy / length;
        const auto corner = [&](double side) {
            return Point(ToPixel(x + shape.length * ux - side * uy),
                         ToPixel(y + shape.length * uy + side * ux));
        };
        const bool isRight = x >= canvas.w / 2, isLower = y >= canvas.h / 2;
        const int colour = isLower ? (isRight ? 3 : 2) : (isRight ? 0 : 1);
        arrows.push_back({tip, corner(shape.halfBase), corner(-shape.halfBase), colour});
    };

    for (const bool isFar : {false, true}) {
        const double edge = isFar ? canvas.w : 0;
        if (const auto found = FindCrossing(x1, x2, y1, y2, edge, isFar);
            found && IsWithin(found->along, canvas.h))
            add(edge, found->along, found->inwards, found->sideways);
    }
    // What leaves through a corner, or just beside it, has its arrow already.
    const bool hasSide = !arrows.empty();
    // The axes change places here: y is tested against the edge, and the two parts of the
    // direction are swapped back for add.
    for (const bool isFar : {false, true}) {
        const double edge = isFar ? canvas.h : 0;
        if (const auto found = FindCrossing(y1, y2, x1, x2, edge, isFar);
            found && (!hasSide || (found->along > 0 && found->along < canvas.w)))
            add(found->along, edge, found->sideways, found->inwards);
    }
    return arrows;
}

std::vector<DirectionArrow> CalculateEllArrows(const Point& centre, const Dim& radii, double angle,
                                               const Dim& canvas, int strokeWidth)
{
    const auto sample = [&](int degrees) {
        const double t = degrees * std::numbers::pi / 180;
        const double along = radii.w * std::cos(t), across = radii.h * std::sin(t);
        return std::pair(centre.x + along * std::cos(angle) - across * std::sin(angle),
                         centre.y + along * std::sin(angle) + across * std::cos(angle));
    };
    std::vector<DirectionArrow> arrows;
    auto from = sample(1);
    for (int degrees = 2; degrees <= 361; ++degrees) {
        // The last piece ends on exactly the point where the first began. Working out 361 degrees
        // could differ by a rounding error and leave a gap in the outline.
        const auto to = sample(degrees == 361 ? 1 : degrees);
        const auto found = DrawEllArrows(from.first, to.first, from.second, to.second, canvas, strokeWidth);
        arrows.insert(arrows.end(), found.begin(), found.end());
        // Neighbouring pieces share their point, and a point on the edge is inside, so an outline
        // that passes through the edge there is found once.
        from = to;
    }
    return arrows;
}
