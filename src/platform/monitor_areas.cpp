#include "platform/monitor_areas.h"

#include "widgets/wmonitorbutton.h"

#include <algorithm>

namespace {

using Section = MonitorArea::Section;

Section Whole(const Section& side)
{
    return side;
}

// Five pixels between two halves belong to neither.
Section First(const Section& side)
{
    return {side.start, side.length / 2 - 2};
}
Section Second(const Section& side)
{
    return {side.start + side.length / 2 + 3, side.length / 2 - 2};
}

// The inset lies at the lower right.
Section InsetAcross(const Section& side)
{
    return {side.start + side.length / 2, side.length / 2 - 9};
}
Section InsetDown(const Section& side)
{
    return {side.start + side.length / 4, 3 * (side.length / 4) - 8};
}

} // namespace

constinit const std::array<MonitorArea, 11> kMonitorAreas{{
    {nFull, nSplitFullScreen, Whole, Whole},
    {nLeft, nSplitVertical, First, Whole},
    {nRight, nSplitVertical, Second, Whole},
    {nUpper, nSplitHorizontal, Whole, First},
    {nLower, nSplitHorizontal, Whole, Second},
    {nUpperLeft, nSplitCross, First, First},
    {nUpperRight, nSplitCross, Second, First},
    {nLowerLeft, nSplitCross, First, Second},
    {nLowerRight, nSplitCross, Second, Second},
    {nOuter, nSplitPip, Whole, Whole},
    {nInner, nSplitPip, InsetAcross, InsetDown},
}};

Rect MonitorArea::Place(const Rect& workArea) const
{
    const auto [x, width] = across({workArea.pos.x, workArea.dim.w});
    const auto [y, height] = down({workArea.pos.y, workArea.dim.h});
    return {x, y, width, height};
}

std::optional<std::size_t> FindMonitorArea(std::string_view name)
{
    const auto area = std::ranges::find(kMonitorAreas, name, &MonitorArea::name);
    if (area == kMonitorAreas.end())
        return {};
    return area - kMonitorAreas.begin();
}

std::optional<std::size_t> HitMonitorArea(std::string_view splitMode, const Rect& workArea,
                                          const Point& point)
{
    // The uppermost first
    for (std::size_t i = kMonitorAreas.size(); i-- > 0;) {
        const Rect place = kMonitorAreas[i].Place(workArea);
        if (kMonitorAreas[i].splitMode == splitMode && place.isInside(point) && point.x != place.pos.x &&
            point.y != place.pos.y)
            return i;
    }
    return {};
}
