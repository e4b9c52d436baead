#pragma once

#include <memory>

#include <wx/bitmap.h>
#include <wx/gdicmn.h>
#include <wx/image.h>

// A picture as a drawing item shows it in its box: the middle of it or, if it scales, all of it reduced with
// its proportions. It is never enlarged. A disabled one is pale. Null for no picture or no box.
//
// Equal ones are kept once for all items, such as the empty icon of each cell of a table.
std::shared_ptr<const wxBitmap> FitPicture(const wxImage& picture, const wxSize& box, bool scales,
                                           bool enabled);
