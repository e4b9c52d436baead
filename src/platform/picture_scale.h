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

    // What a part of the target shows of the source, and where a part of the source is shown: each whole.
    wxRect SourceOf(const wxRect& part) const;
    wxRect TargetOf(const wxRect& part) const;
    // A part of the target, made of what it shows.
    wxImage Scale(const wxImage& source, const wxRect& part) const;

private:
    // From one pixel of the target to the next, in 65536ths of the source's.
    std::int64_t m_stepX, m_stepY;
    bool m_mixes; // a pixel is the mean of those that it shows, not one of them
};
