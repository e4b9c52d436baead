#include "forms/sheet/image_view.h"

#include "foundation/utils.h"
#include "pf/image_convert.h"

#include <algorithm>
#include <cstring>

namespace {

constexpr double kMostEnlarged = 5;

// The remainder that is never negative.
int Wrap(std::int64_t value, int size)
{
    const auto rest = static_cast<int>(value % size);
    return rest < 0 ? rest + size : rest;
}

void Resize(image& picture, int width, int height)
{
    if (picture.width != width || picture.height != height)
        image_redef(&picture, 3, width, height);
}

} // namespace

ImagePart::ImagePart(const Lrect& part, const Dim& image, bool isTurned)
    : m_part(isTurned ? Turned(part, image) : part), m_image(image)
{
}

Lrect ImagePart::On(const Dim& image, bool isTurned) const
{
    if (IsWhole())
        return {};
    Lrect part = m_part;
    if (!(image == m_image)) {
        const auto scale = [](int& first, int& end, int size, int before) {
            first = std::min(RoundHalfUp(1.0 * first * size / before), size - 1);
            end = std::max(RoundHalfUp(1.0 * end * size / before), first + 1);
        };
        scale(part.left, part.right, image.w, m_image.w);
        scale(part.top, part.bottom, image.h, m_image.h);
    }
    return isTurned ? Turned(part, image) : part;
}

Lrect Turned(const Lrect& part, const Dim& image)
{
    return {image.w - part.right, image.h - part.bottom, image.w - part.left, image.h - part.top};
}

bool ImageView::Plan(const Dim& canvas, const Dim& image, const ImagePart& zoom, bool isTurned)
{
    // The outline of the sheet takes a pixel on each side.
    const int outline = m_isFilling ? 2 : 0;
    const Dim room(canvas.w - outline, canvas.h - outline);
    m_image = image;
    m_window = {};
    m_size = {};
    if (room.w <= 0 || room.h <= 0 || image.w <= 0 || image.h <= 0)
        return false;

    if (zoom.IsWhole()) {
        const double scale =
            std::min({static_cast<double>(room.w) / image.w, static_cast<double>(room.h) / image.h, 1.0});
        m_window = {0, 0, image.w, image.h};
        m_size = m_isFilling ? room : Dim(ToInt(image.w * scale), ToInt(image.h * scale));
        return m_size.w > 0 && m_size.h > 0;
    }

    const Lrect part = zoom.On(image, isTurned);
    // A picture that fills the widget may be stretched: its part is stretched alike.
    const double stretch = m_isFilling ? 1.0 * room.h * image.w / (1.0 * room.w * image.h) : 1;
    // The limit counts for the image on which the part was chosen: a coarser one shows no more of the sheet.
    const Dim& chosenOn = zoom.GetImage();
    const auto [less, more] = std::minmax({1.0 * chosenOn.w / image.w, chosenOn.h / (stretch * image.h)});
    // A stretched picture reaches it in the direction that is stretched less.
    double scale = std::min({1.0 * room.w / part.GetWidth(), room.h / (stretch * part.GetHeight()),
                             kMostEnlarged * (m_isFilling ? more : less)});
    if (m_isFilling)
        scale = std::max(scale, 1.0 * room.w / image.w); // never less than the whole
    const int width = std::max(RoundHalfUp(room.w / scale) / 2 * 2, 2),
              height = std::max(RoundHalfUp(room.h / (stretch * scale)) / 2 * 2, 2);
    const Point centre = part.center();
    int left = std::max(centre.x - width / 2, 0), top = std::max(centre.y - height / 2, 0);
    if (m_atEdge == Move) {
        left = std::min(left, image.w - width);
        top = std::min(top, image.h - height);
    }
    m_window = {left, top, left + width, top + height};
    const lrect whole{0, 0, image.w, image.h};
    if (m_atEdge == Cut)
        lrect_clip(&m_window, &whole);
    if (m_isFilling) {
        m_size = room;
        return true;
    }
    m_size = Dim(std::min(ToInt(scale * m_window.GetWidth()), room.w),
                 std::min(ToInt(scale * m_window.GetHeight()), room.h));
    return m_size.w > 0 && m_size.h > 0;
}

PointD ImageView::GetFactor() const
{
    if (m_window.IsEmpty())
        return {1, 1};
    return {static_cast<double>(m_image.w) / m_window.GetWidth(),
            static_cast<double>(m_image.h) / m_window.GetHeight()};
}

void ImageView::Draw(const image& from, const Point& shift, image& picture)
{
    Resize(picture, m_size.w, m_size.h);
    if (m_size.w == 0 || m_size.h == 0)
        return;
    const lrect whole{0, 0, from.width, from.height};
    lrect inside = m_window;
    lrect_clip(&inside, &whole);
    const bool isPlain =
        shift == Point() && std::memcmp(&inside, static_cast<const lrect*>(&m_window), sizeof inside) == 0;

    const image* source = &from;
    Lrect area = m_window;
    if (!isPlain) {
        ShiftImage(from, m_window, shift, m_part);
        source = &m_part;
        area = {0, 0, m_part.width, m_part.height};
    }
    if (m_size.w > area.GetWidth() || m_size.h > area.GetHeight()) {
        Resize(m_sharp, area.GetWidth(), area.GetHeight());
        image_filter(source, &area, &m_sharp, nullptr, rgbsharpop(m_sharpenLevel));
        source = &m_sharp;
        area = {0, 0, m_sharp.width, m_sharp.height};
    }
    image_filter(source, &area, &picture, nullptr, imgfscale());
}

Lrect ImageView::ToImage(const drect& shares) const
{
    const auto place = [](double share, int first, int size) { return RoundHalfUp(first + share * size); };
    Lrect part(place(shares.left, m_window.left, m_window.GetWidth()),
               place(shares.top, m_window.top, m_window.GetHeight()),
               place(shares.right, m_window.left, m_window.GetWidth()),
               place(shares.bottom, m_window.top, m_window.GetHeight()));
    lrect_normalize(&part);
    if (part.right == part.left && part.right < m_image.w)
        ++part.right;
    if (part.bottom == part.top && part.bottom < m_image.h)
        ++part.bottom;
    const lrect whole{0, 0, m_image.w, m_image.h};
    lrect_clip(&part, &whole);
    return part;
}

void ShiftImage(const image& from, const Lrect& window, const Point& shift, image& to)
{
    constexpr int kPixel = 3;
    const int width = window.GetWidth(), height = window.GetHeight();
    Resize(to, width, height);
    // The columns of the window that the image reaches.
    const std::int64_t source = std::int64_t{window.left} + shift.x;
    const auto first = static_cast<int>(std::clamp<std::int64_t>(-source, 0, width));
    const auto end = static_cast<int>(std::clamp<std::int64_t>(from.width - source, first, width));
    const int outside = std::clamp(-window.left, 0, width), // beside the image, shifted or not
        outsideEnd = std::clamp(from.width - window.left, outside, width);
    const int begin = std::clamp(first, outside, outsideEnd), stop = std::clamp(end, begin, outsideEnd);
    for (int y = 0; y < height; ++y) {
        std::uint8_t* const row = to.pixels.data() + std::size_t{kPixel} * width * y;
        const int line = window.top + y;
        const bool isInside = line >= 0 && line < from.height;
        const int from0 = isInside ? begin : 0, to0 = isInside ? stop : 0;
        std::memset(row, 0, std::size_t{kPixel} * from0);
        if (to0 > from0)
            std::memcpy(row + std::size_t{kPixel} * from0,
                        from.pixels.data() + kPixel * (std::size_t(from.width) *
                                                           Wrap(std::int64_t{line} + shift.y, from.height) +
                                                       static_cast<std::size_t>(source + from0)),
                        std::size_t{kPixel} * (to0 - from0));
        std::memset(row + std::size_t{kPixel} * to0, 0, std::size_t{kPixel} * (width - to0));
    }
}

int GetImageConversion(const std::string& word)
{
    if (word == "gamma")
        return ImageConvert::kGamma;
    if (word == "alpha")
        return ImageConvert::kFaded;
    return word == "alpha_gamma" ? ImageConvert::kGamma | ImageConvert::kFaded : 0;
}
