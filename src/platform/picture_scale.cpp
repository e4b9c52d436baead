#include "platform/picture_scale.h"

#include <algorithm>
#include <cstddef>

PictureScale::PictureScale(const Dim& source, const Dim& target)
    : m_columns{(std::int64_t{source.w} << 16) / target.w}, m_rows{(std::int64_t{source.h} << 16) / target.h}
{
    const auto mixes = [](int from, int to) { return to < from && from % to == 0; };
    if (mixes(source.w, target.w) && mixes(source.h, target.h))
        m_block = {source.w / target.w, source.h / target.h};
}

wxRect PictureScale::SourceOf(const wxRect& part) const
{
    if (m_block.w > 0)
        return {part.x * m_block.w, part.y * m_block.h, part.width * m_block.w, part.height * m_block.h};
    return {wxPoint(m_columns.SourceOf(part.x), m_rows.SourceOf(part.y)),
            wxPoint(m_columns.SourceOf(part.GetRight()), m_rows.SourceOf(part.GetBottom()))};
}

wxImage PictureScale::Scale(const wxImage& piece, const wxRect& part) const
{
    if (m_block.w > 0)
        return piece.Scale(part.width, part.height);
    const wxPoint from = SourceOf(part).GetPosition();
    wxImage scaled(part.GetSize(), false);
    unsigned char* pixel = scaled.GetData();
    for (int y = part.y; y <= part.GetBottom(); ++y) {
        const std::ptrdiff_t row = m_rows.SourceOf(y) - from.y;
        const unsigned char* const line = piece.GetData() + row * piece.GetWidth() * 3;
        for (int x = part.x; x <= part.GetRight(); ++x)
            pixel = std::copy_n(line + (m_columns.SourceOf(x) - from.x) * std::ptrdiff_t{3}, 3, pixel);
    }
    return scaled;
}
