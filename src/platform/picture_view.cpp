#include "platform/picture_view.h"

#include <algorithm>
#include <cstddef>
#include <utility>

namespace {

constexpr std::int64_t kOne = 1 << 16;

// Of all that a pixel shows, the toolkit takes the first one, since 3.2.7 that in the middle.
std::int64_t Nearest(std::int64_t pixel, std::int64_t step)
{
    return (pixel * step + (wxCHECK_VERSION(3, 2, 7) ? step / 2 : 0)) / kOne;
}

// Multiplies both ends, the first rounded down, the last one up: first pixel and length.
std::pair<int, int> Stretch(int first, int length, std::int64_t factor, std::int64_t divisor)
{
    const std::int64_t from = first * factor / divisor;
    const std::int64_t end = ((first + std::int64_t{length}) * factor + divisor - 1) / divisor;
    return {static_cast<int>(from), static_cast<int>(end - from)};
}

bool IsMultiple(int large, int small)
{
    return large > small && large % small == 0;
}

} // namespace

PictureView::PictureView(const Zoom& zoom)
    : m_source(zoom.source.pos.x, zoom.source.pos.y, zoom.source.dim.w, zoom.source.dim.h),
      m_place(zoom.offset.x, zoom.offset.y, zoom.target.w, zoom.target.h)
{
    if (m_place.IsEmpty())
        return;
    m_stepX = kOne * m_source.width / m_place.width;
    m_stepY = kOne * m_source.height / m_place.height;
    m_mixes = IsMultiple(m_source.width, m_place.width) && IsMultiple(m_source.height, m_place.height);
}

wxRect PictureView::ToPicture(const wxRect& part) const
{
    const auto [x, width] = Stretch(part.x - m_place.x, part.width, m_stepX, kOne);
    const auto [y, height] = Stretch(part.y - m_place.y, part.height, m_stepY, kOne);
    return {m_source.x + x, m_source.y + y, width, height};
}

wxRect PictureView::ToWindow(const wxRect& area) const
{
    const wxRect shown = m_source.Intersect(area);
    if (shown.IsEmpty())
        return {};
    const auto [x, width] = Stretch(shown.x - m_source.x, shown.width, kOne, m_stepX);
    const auto [y, height] = Stretch(shown.y - m_source.y, shown.height, kOne, m_stepY);
    return {m_place.x + x, m_place.y + y, width, height};
}

wxImage PictureView::Scale(const wxImage& shown, const wxRect& part) const
{
    if (m_mixes)
        return shown.Scale(part.width, part.height);
    const wxPoint from = ToPicture(part).GetPosition() - m_source.GetPosition();
    const wxPoint first = part.GetPosition() - m_place.GetPosition();
    wxImage scaled(part.GetSize(), false);
    unsigned char* pixel = scaled.GetData();
    for (int y = first.y; y < first.y + part.height; ++y) {
        const std::ptrdiff_t row = (Nearest(y, m_stepY) - from.y) * shown.GetWidth();
        for (int x = first.x; x < first.x + part.width; ++x)
            pixel = std::copy_n(shown.GetData() + 3 * (row + Nearest(x, m_stepX) - from.x), 3, pixel);
    }
    return scaled;
}
