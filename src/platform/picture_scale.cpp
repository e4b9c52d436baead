#include "platform/picture_scale.h"

#include <algorithm>
#include <cstddef>

namespace {

constexpr std::int64_t kOne = 1 << 16;

// What the pixels become that begin at `first`, with all that they touch: `first` and `length`.
std::pair<int, int> Range(int first, int length, std::int64_t factor, std::int64_t divisor)
{
    const std::int64_t end = (first + std::int64_t{length}) * factor;
    const std::int64_t from = first * factor / divisor;
    return {static_cast<int>(from), static_cast<int>((end + divisor - 1) / divisor - from)};
}

} // namespace

PictureScale::PictureScale(const Dim& source, const Dim& target)
    : m_stepX(kOne * source.w / target.w), m_stepY(kOne * source.h / target.h),
      m_mixes(source.w > target.w && source.w % target.w == 0 && source.h > target.h &&
              source.h % target.h == 0)
{
}

wxRect PictureScale::SourceOf(const wxRect& part) const
{
    const auto [x, width] = Range(part.x, part.width, m_stepX, kOne);
    const auto [y, height] = Range(part.y, part.height, m_stepY, kOne);
    return {x, y, width, height};
}

wxRect PictureScale::TargetOf(const wxRect& part) const
{
    const auto [x, width] = Range(part.x, part.width, kOne, m_stepX);
    const auto [y, height] = Range(part.y, part.height, kOne, m_stepY);
    return {x, y, width, height};
}

wxImage PictureScale::Scale(const wxImage& source, const wxRect& part) const
{
    if (m_mixes)
        return source.Scale(part.width, part.height);
    const wxPoint from = SourceOf(part).GetPosition();
    wxImage scaled(part.GetSize(), false);
    unsigned char* pixel = scaled.GetData();
    for (int y = part.y; y <= part.GetBottom(); ++y) {
        const std::ptrdiff_t row = (y * m_stepY / kOne - from.y) * source.GetWidth();
        for (int x = part.x; x <= part.GetRight(); ++x)
            pixel = std::copy_n(source.GetData() + 3 * (row + x * m_stepX / kOne - from.x), 3, pixel);
    }
    return scaled;
}
