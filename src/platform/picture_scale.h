#pragma once

#include "foundation/geometry.h"

#include <cstdint>

#include <wx/gdicmn.h>
#include <wx/image.h>

// Enlarges or reduces a picture piece by piece. Each piece gets the pixels that wxImage::Scale() would give
// it in the whole picture, which may be too large to exist.
class PictureScale
{
public:
    PictureScale(const Dim& source, const Dim& target);

    // What a part of the target shows of the source.
    wxRect SourceOf(const wxRect& part) const;
    // The part, made of what it shows.
    wxImage Scale(const wxImage& piece, const wxRect& part) const;

private:
    // The columns or the rows.
    struct Side
    {
        int SourceOf(int pixel) const { return static_cast<int>(pixel * step >> 16); }

        std::int64_t step; // from one pixel to the next, in 65536ths of the source's pixels
    };

    Side m_columns, m_rows;
    Dim m_block{0, 0}; // so many pixels of the source are mixed into one; 0: each shows a single one
};
