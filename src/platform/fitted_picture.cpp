#include "platform/fitted_picture.h"

#include "foundation/utils.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <tuple>

namespace {

// The picture on light grey, nearly transparent.
wxImage Paled(const wxImage& picture)
{
    constexpr int kGrey = 192, kOpacity = 40;
    wxImage pale = picture.Copy();
    if (!pale.HasAlpha())
        pale.InitAlpha(); // turns a mask into transparent pixels
    unsigned char* colour = pale.GetData();
    unsigned char* const alpha = pale.GetAlpha();
    const int pixels = pale.GetWidth() * pale.GetHeight();
    for (int i = 0; i < pixels; ++i) {
        for (int part = 0; part < 3; ++part, ++colour)
            *colour = static_cast<unsigned char>((*colour * alpha[i] + kGrey * (255 - alpha[i])) / 255);
        alpha[i] = alpha[i] < wxIMAGE_ALPHA_THRESHOLD ? 0 : kOpacity;
    }
    return pale;
}

wxSize GetFittedSize(const wxSize& picture, wxSize box, bool scales)
{
    if (!scales)
        return {std::min(box.x, picture.x), std::min(box.y, picture.y)};
    const double pictureRatio = static_cast<double>(picture.y) / picture.x;
    const double boxRatio = static_cast<double>(box.y) / box.x;
    if (std::abs(pictureRatio - boxRatio) > 0.01) {
        if (pictureRatio >= boxRatio)
            box.x = std::max(RoundHalfAway(box.y / pictureRatio), 1);
        else
            box.y = std::max(RoundHalfAway(box.x * pictureRatio), 1);
    }
    return box.x >= picture.x || box.y >= picture.y ? picture : box;
}

wxImage Fit(const wxImage& picture, const wxSize& size, bool scales)
{
    const wxSize whole = picture.GetSize();
    if (size == whole)
        return picture;
    if (scales)
        return picture.Scale(size.x, size.y, wxIMAGE_QUALITY_NORMAL);
    return picture.GetSubImage({{(whole.x - size.x) / 2, (whole.y - size.y) / 2}, size});
}

} // namespace

std::shared_ptr<const wxBitmap> FitPicture(const wxImage& picture, const wxSize& box, bool scales,
                                           bool enabled)
{
    if (!picture.IsOk() || box.x < 1 || box.y < 1)
        return nullptr;
    const wxSize size = GetFittedSize(picture.GetSize(), box, scales);
    using Look = std::tuple<const void*, int, int, bool, bool>;
    const Look look(picture.GetRefData(), size.x, size.y, scales, enabled);
    static auto& known = *new std::map<Look, std::weak_ptr<const wxBitmap>>; // items may go after all statics
    if (const auto found = known.find(look); found != known.end())
        return found->second.lock();
    // The pale one of a large picture takes much longer to make than the other: live pictures come without
    // it.
    const wxImage fitted = Fit(picture, size, scales);
    const auto forget =
        [look, picture](const wxBitmap* bitmap) { // keeps the original, so that no other gets its address
            known.erase(look);
            delete bitmap;
        };
    const std::shared_ptr<const wxBitmap> bitmap(new wxBitmap(enabled ? fitted : Paled(fitted)), forget);
    known[look] = bitmap;
    return bitmap;
}
