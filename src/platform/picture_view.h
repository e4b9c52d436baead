#pragma once

#include "foundation/geometry.h"

#include <cstdint>

#include <wx/gdicmn.h>
#include <wx/image.h>

// How a window shows a picture, part by part: the whole may be too large to exist. Enlarged or reduced, each
// part has the pixels that wxImage::Scale() would give it in the whole.
class PictureView
{
public:
    explicit PictureView(const Zoom& zoom);

    // Where the picture stands in the window. Empty: there is nothing to show.
    const wxRect& GetPlace() const { return m_place; }
    bool IsScaled() const { return m_place.GetSize() != m_source.GetSize(); }

    // What a part of the picture's place shows of the picture, and the other way round: all that is touched.
    wxRect ToPicture(const wxRect& part) const;
    wxRect ToWindow(const wxRect& area) const; // of an area that is not shown: empty

    // A part of the picture's place, made of what it shows.
    wxImage Scale(const wxImage& shown, const wxRect& part) const;

private:
    wxRect m_source, m_place;
    std::int64_t m_stepX = 0, m_stepY = 0; // from one pixel to the next, in 65536ths of the picture's
    bool m_mixes = false;                  // a pixel is the mean of those that it shows, not one of them
};
