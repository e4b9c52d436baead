#include "zeq/image.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstring>
#include <limits>
#include <new>
#include <utility>

namespace {

constexpr int kColours = 3; // bytes of a pixel

std::size_t Bytes(std::int64_t width, std::int64_t height)
{
    return static_cast<std::size_t>(width * height * kColours);
}

bool IsSound(const image& picture)
{
    return picture.width >= 0 && picture.height >= 0 &&
           picture.pixels.size() >= Bytes(picture.width, picture.height);
}

const std::uint8_t* Pixel(const image& picture, int x, int y)
{
    return picture.pixels.data() + Bytes(picture.width, y) + Bytes(x, 1);
}

std::uint8_t* Pixel(image& picture, int x, int y)
{
    return const_cast<std::uint8_t*>(Pixel(std::as_const(picture), x, y));
}

// One side of an area, which may lie outside its image of `size` pixels.
struct Side
{
    std::int64_t first, last;
    int size;

    std::int64_t Length() const { return last - first; }
    int Begin() const { return static_cast<int>(std::clamp<std::int64_t>(first, 0, size)); }
    int End() const { return static_cast<int>(std::clamp<std::int64_t>(last, 0, size)); }
};

struct Area
{
    Side x, y;

    Area(const image& picture, const lrect* area)
        : x{area ? area->left : 0, area ? area->right : picture.width, picture.width},
          y{area ? area->top : 0, area ? area->bottom : picture.height, picture.height}
    {
    }

    bool IsEmpty() const { return x.Length() <= 0 || y.Length() <= 0; }
};

// The pixels of a side that both images hold: the first ones and their number.
struct Overlap
{
    int from = 0, to = 0, count = 0;

    Overlap(const Side& source, const Side& destination)
    {
        const std::int64_t skip = std::max<std::int64_t>({0, -source.first, -destination.first});
        const std::int64_t end = std::min({source.Length(), destination.Length(), source.size - source.first,
                                           destination.size - destination.first});
        if (end <= skip)
            return;
        from = static_cast<int>(source.first + skip);
        to = static_cast<int>(destination.first + skip);
        count = static_cast<int>(end - skip);
    }
};

void Copy(const image& from, const Overlap& x, const Overlap& y, image& to)
{
    for (int row = 0; row < y.count; ++row)
        std::memcpy(Pixel(to, x.to, y.to + row), Pixel(from, x.from, y.from + row), Bytes(x.count, 1));
}

void LookUp(const image& from, const Overlap& x, const Overlap& y, image& to, const imageop& op)
{
    for (int row = 0; row < y.count; ++row) {
        const std::uint8_t* source = Pixel(from, x.from, y.from + row);
        std::uint8_t* destination = Pixel(to, x.to, y.to + row);
        for (int i = 0; i < x.count; ++i, source += kColours, destination += kColours) {
            destination[0] = op.blue[source[0]];
            destination[1] = op.green[source[1]];
            destination[2] = op.red[source[2]];
        }
    }
}

// Turned by 180 degrees a side runs backwards: its positions count from the far end of the image.
Side Turned(const Side& side)
{
    return {side.size - side.last, side.size - side.first, side.size};
}

void Turn(const image& from, const Overlap& x, const Overlap& y, image& to)
{
    for (int row = 0; row < y.count; ++row) {
        const std::uint8_t* source = Pixel(from, from.width - 1 - x.from, from.height - 1 - y.from - row);
        std::uint8_t* destination = Pixel(to, x.to, y.to + row);
        for (int i = 0; i < x.count; ++i, source -= kColours, destination += kColours)
            std::copy_n(source, kColours, destination);
    }
}

void Sharpen(const image& from, const Area& area, const Overlap& x, const Overlap& y, image& to, int level)
{
    // What is added to a byte, by 9 * p - sum of the nine: 9 times its distance from the mean.
    constexpr int kMost = 9 * 255;
    std::array<std::int16_t, 2 * kMost + 1> added;
    for (int distance = -kMost; distance <= kMost; ++distance)
        added[distance + kMost] = static_cast<std::int16_t>(
            std::lround(std::clamp(static_cast<double>(level) * distance / 900, -255.0, 255.0)));

    // The sums of three pixels above each other, with one column more on both sides.
    std::vector<std::int16_t> sums(Bytes(x.count + 2, 1));
    const int left = std::max(x.from - 1, area.x.Begin()),
              right = std::min(x.from + x.count + 1, area.x.End());
    const std::size_t skipped = Bytes(left - (x.from - 1), 1), summed = Bytes(right - left, 1);
    for (int row = 0; row < y.count; ++row) {
        const int middle = y.from + row;
        const std::uint8_t* const above = Pixel(from, left, std::max(middle - 1, area.y.Begin()));
        const std::uint8_t* const centre = Pixel(from, left, middle);
        const std::uint8_t* const below = Pixel(from, left, std::min(middle + 1, area.y.End() - 1));
        std::int16_t* const sum = sums.data() + skipped;
        for (std::size_t i = 0; i < summed; ++i)
            sum[i] = static_cast<std::int16_t>(above[i] + centre[i] + below[i]);
        if (skipped > 0)
            std::copy_n(sum, kColours, sums.data());
        if (skipped + summed < sums.size())
            std::copy_n(sum + summed - kColours, kColours, sum + summed);

        const std::uint8_t* const source = Pixel(from, x.from, middle);
        std::uint8_t* const destination = Pixel(to, x.to, y.to + row);
        for (std::size_t i = 0; i < Bytes(x.count, 1); ++i) {
            const int sum9 = sums[i] + sums[i + kColours] + sums[i + 2 * kColours];
            destination[i] = static_cast<std::uint8_t>(
                std::clamp(source[i] + added[9 * source[i] - sum9 + kMost], 0, 255));
        }
    }
}

// The source pixels that make up one destination pixel, and their shares, which add up to 1.
struct Mix
{
    int first;
    std::vector<float> shares;
};

// A stretched side: one mix for each destination pixel from `to` on.
struct Stretch
{
    int to = 0;
    std::vector<Mix> mixes;

    Stretch(const Side& source, const Side& destination)
    {
        const int begin = source.Begin(), end = source.End();
        const double step = static_cast<double>(source.Length()) / static_cast<double>(destination.Length());
        for (int at = destination.Begin(); at < destination.End(); ++at) {
            const double index = static_cast<double>(at - destination.first);
            Mix mix = step < 1 ? Between(source, (index + 0.5) * step, begin, end)
                               : Covered(source, index * step, (index + 1) * step, begin, end);
            if (mix.shares.empty())
                continue; // no source there; the others follow each other
            if (mixes.empty())
                to = at;
            mixes.push_back(std::move(mix));
        }
    }

    int Begin() const { return mixes.front().first; }
    int End() const { return mixes.back().first + static_cast<int>(mixes.back().shares.size()); }

private:
    // Enlarging: the two pixels whose centres lie around the place.
    static Mix Between(const Side& source, double place, int begin, int end)
    {
        const double pixel = static_cast<double>(source.first) + std::floor(place);
        if (pixel < begin || pixel >= end)
            return {};
        const double before = std::floor(place - 0.5);
        const float share = static_cast<float>(place - 0.5 - before);
        const int first = static_cast<int>(static_cast<double>(source.first) + before);
        if (first < begin || first + 1 >= end || share == 0)
            return {std::clamp(first, begin, end - 1), {1.0f}};
        return {first, {1 - share, share}};
    }

    // Reducing: all pixels that the stretch covers, each by how much of it.
    static Mix Covered(const Side& source, double from, double to, int begin, int end)
    {
        const double left = std::max(static_cast<double>(source.first) + from, static_cast<double>(begin));
        const double right = std::min(static_cast<double>(source.first) + to, static_cast<double>(end));
        if (left >= right)
            return {};
        Mix mix = {static_cast<int>(left), {}};
        for (int pixel = mix.first; pixel < right; ++pixel)
            mix.shares.push_back(static_cast<float>(
                (std::min(right, pixel + 1.0) - std::max<double>(left, pixel)) / (right - left)));
        return mix;
    }
};

void Scale(const image& from, const Area& source, image& to, const Area& destination)
{
    const Stretch x(source.x, destination.x), y(source.y, destination.y);
    if (x.mixes.empty() || y.mixes.empty())
        return;

    // First down the columns, then along the row.
    const int left = x.Begin();
    std::vector<float> mixed(Bytes(x.End() - left, 1));
    int row = y.to;
    for (const Mix& rows : y.mixes) {
        std::ranges::fill(mixed, 0.0f);
        int line = rows.first;
        for (const float share : rows.shares) {
            const std::uint8_t* const pixels = Pixel(from, left, line++);
            for (std::size_t i = 0; i < mixed.size(); ++i)
                mixed[i] += share * pixels[i];
        }
        std::uint8_t* out = Pixel(to, x.to, row++);
        for (const Mix& columns : x.mixes) {
            const float* pixel = mixed.data() + Bytes(columns.first - left, 1);
            float blue = 0.5f, green = 0.5f, red = 0.5f;
            for (const float share : columns.shares) {
                blue += share * pixel[0];
                green += share * pixel[1];
                red += share * pixel[2];
                pixel += kColours;
            }
            *out++ = static_cast<std::uint8_t>(blue);
            *out++ = static_cast<std::uint8_t>(green);
            *out++ = static_cast<std::uint8_t>(red);
        }
    }
}

} // namespace

void image_clear(image* picture)
{
    if (picture)
        *picture = {};
}

int image_copy(image* to, const image* from)
{
    if (!to)
        return -1;
    *to = from ? *from : image();
    return 0;
}

int image_redef(image* picture, int kind, int width, int height)
{
    constexpr std::int64_t kMostPixels = std::numeric_limits<int>::max() / kColours;
    if (!picture || kind != 3 || width < 0 || height < 0 || std::int64_t{width} * height > kMostPixels)
        return -1;
    try {
        picture->pixels = std::vector<std::uint8_t>(Bytes(width, height));
    } catch (const std::bad_alloc&) {
        return -1;
    }
    picture->width = width;
    picture->height = height;
    return 0;
}

imageop rgbcpyop()
{
    return {};
}

imageop rgblutop(const std::uint8_t* red, const std::uint8_t* green, const std::uint8_t* blue)
{
    return {.kind = imageop::Table, .red = red, .green = green, .blue = blue};
}

imageop rgbrotop()
{
    return {.kind = imageop::Turn};
}
imageop rgbsharpop(int level)
{
    return {.kind = imageop::Sharpen, .level = level};
}
imageop imgfscale()
{
    return {.kind = imageop::Scale};
}

int image_filter(const image* from, const lrect* fromArea, image* to, const lrect* toArea, const imageop& op)
{
    if (!from || !to || from == to || !IsSound(*from) || !IsSound(*to))
        return -1;
    if (op.kind == imageop::Table && !(op.red && op.green && op.blue))
        return -1;

    const Area source(*from, fromArea);
    if (source.IsEmpty() || from->pixels.empty())
        return 0;
    if (!toArea && to->pixels.empty()) {
        constexpr std::int64_t kMost = std::numeric_limits<int>::max();
        if (image_redef(to, 3, static_cast<int>(std::min(source.x.Length(), kMost)),
                        static_cast<int>(std::min(source.y.Length(), kMost))) < 0)
            return -1;
    }
    const Area destination(*to, toArea);
    if (destination.IsEmpty())
        return 0;

    if (op.kind == imageop::Scale) {
        Scale(*from, source, *to, destination);
        return 0;
    }
    const bool turned = op.kind == imageop::Turn;
    const Overlap x(turned ? Turned(source.x) : source.x, destination.x);
    const Overlap y(turned ? Turned(source.y) : source.y, destination.y);
    if (x.count == 0 || y.count == 0)
        return 0;
    switch (op.kind) {
    case imageop::Table:
        LookUp(*from, x, y, *to, op);
        break;
    case imageop::Turn:
        Turn(*from, x, y, *to);
        break;
    case imageop::Sharpen:
        Sharpen(*from, source, x, y, *to, op.level);
        break;
    default:
        Copy(*from, x, y, *to);
    }
    return 0;
}
