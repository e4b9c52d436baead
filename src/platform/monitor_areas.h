#pragma once

#include <array>
#include <optional>
#include <string_view>

#include "foundation/geometry.h"

// An area into which a monitor button divides its work area.
struct MonitorArea
{
    // The start and the length of a part of a side.
    struct Section
    {
        int start, length;
    };

    const char* name;
    const char* splitMode; // that shows it
    Section (*across)(const Section& side);
    Section (*down)(const Section& side);

    // A side below 1 means that there is no room for it.
    Rect Place(const Rect& workArea) const;
};

// In the order in which they are painted: the inset lies on the picture around it.
extern const std::array<MonitorArea, 11> kMonitorAreas;

// Their index. The left column and the top row of an area don't belong to it.
std::optional<std::size_t> FindMonitorArea(std::string_view name);
std::optional<std::size_t> HitMonitorArea(std::string_view splitMode, const Rect& workArea,
                                          const Point& point);
