#include "foundation/geometry.h"

#include "foundation/data_typ.h"
#include "foundation/utils.h"

#include <cmath>

namespace geometry {

bool Equal(double a, double b)
{
    return a == b ||
           std::abs(a - b) < std::max(std::abs(a), std::abs(b)) * std::numeric_limits<double>::epsilon();
}

void ReadPair(const std::string& text, int& first, int& second)
{
    std::vector<std::string> parts;
    SeparateComponents(text, parts, cValListSep);
    first = parts.empty() ? 0 : ReadInt(parts.front());
    second = parts.empty() ? 0 : ReadInt(parts.back());
}

std::string PairText(int first, int second)
{
    return Dt2Ints::ValueToStr(first, second);
}

void ReadFour(const std::string& text, int& x, int& y, int& w, int& h)
{
    Dt4Ints::StrToValue(text, x, y, w, h);
}

} // namespace geometry

double Zoom::TransformX(double x, int windowWidth) const
{
    return (x - 0.5 * windowWidth) / factorX + source.pos.x + source.dim.w / 2;
}

double Zoom::TransformY(double y, int windowHeight) const
{
    return (y - 0.5 * windowHeight) / factorY + source.pos.y + source.dim.h / 2;
}

Zoom CalcZoom(const Dim& window, const Rect& wanted)
{
    if (window.w < 1 || window.h < 1)
        return {};
    const bool whole = wanted.dim.w < 1 || wanted.dim.h < 1;
    const double width = whole ? window.w : wanted.dim.w;
    const double height = whole ? window.h : wanted.dim.h;
    const double factor = std::min(width > height ? window.w / width : window.h / height, 5.0);

    // Shows more than was wanted where the window has room for it.
    const double moreX = std::max(std::trunc((window.w / factor - width) * 0.5), 0.0);
    const double moreY = std::max(std::trunc((window.h / factor - height) * 0.5), 0.0);
    const double left = whole ? 0 : std::max(wanted.pos.x, 0);
    const double top = whole ? 0 : std::max(wanted.pos.y, 0);
    const auto clip = [](double value, int limit) {
        return static_cast<int>(std::clamp<double>(value, 0, limit));
    };
    const Point from(clip(left - moreX, window.w), clip(top - moreY, window.h));
    const Dim shown(clip(left + width + moreX, window.w) - from.x,
                    clip(top + height + moreY, window.h) - from.y);
    const Dim target(RoundHalfUp(factor * shown.w), RoundHalfUp(factor * shown.h));
    if (target.w < 1 || target.h < 1)
        return {};

    Zoom zoom;
    zoom.source = {from, shown};
    zoom.target = target;
    zoom.offset = {(window.w - target.w) / 2, (window.h - target.h) / 2};
    zoom.factorX = static_cast<double>(target.w) / shown.w;
    zoom.factorY = static_cast<double>(target.h) / shown.h;
    return zoom;
}
