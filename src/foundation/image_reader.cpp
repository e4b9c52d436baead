#include "foundation/image_reader.h"

#include <gdk-pixbuf/gdk-pixbuf.h>
#include <wx/imagbmp.h>
#include <wx/log.h>
#include <wx/mstream.h>

#include <algorithm>
#include <cstdint>
#include <cstdlib>
#include <cstring>
#include <memory>
#include <string_view>

namespace {

// Refuses what is larger than the photographs of most cameras: a damaged number can ask for gigabytes.
void LimitSize(GdkPixbufLoader* loader, int width, int height, void*)
{
    constexpr int kMostPixels = 1 << 25;
    if (height > kMostPixels / std::max(width, 1))
        gdk_pixbuf_loader_set_size(loader, 0, 0);
}

void CopyPixels(const GdkPixbuf* picture, wxImage& image)
{
    const int channels = gdk_pixbuf_get_n_channels(picture);
    if (gdk_pixbuf_get_has_alpha(picture))
        image.SetAlpha();
    unsigned char *colours = image.GetData(), *alpha = image.GetAlpha();
    for (int y = 0; y < image.GetHeight(); ++y) {
        const guchar* in = gdk_pixbuf_read_pixels(picture) + y * gdk_pixbuf_get_rowstride(picture);
        for (int x = 0; x < image.GetWidth(); ++x, in += channels) {
            colours = std::copy_n(in, 3, colours);
            if (alpha)
                *alpha++ = in[3];
        }
    }
}

bool ReadWithGdk(const std::string& bytes, const char* format, wxImage& image)
{
    const std::unique_ptr<GdkPixbufLoader, void (*)(void*)> loader(
        gdk_pixbuf_loader_new_with_type(format, nullptr), g_object_unref);
    if (!loader)
        return false;
    g_signal_connect(loader.get(), "size-prepared", G_CALLBACK(LimitSize), nullptr);
    const bool written = gdk_pixbuf_loader_write(loader.get(), reinterpret_cast<const guchar*>(bytes.data()),
                                                 bytes.size(), nullptr);
    const bool closed = gdk_pixbuf_loader_close(loader.get(), nullptr);
    const GdkPixbuf* picture = gdk_pixbuf_loader_get_pixbuf(loader.get());
    if (!written || !closed || !picture ||
        !image.Create(gdk_pixbuf_get_width(picture), gdk_pixbuf_get_height(picture), false))
        return false;
    CopyPixels(picture, image);
    return true;
}

} // namespace

// The toolkit's reader trusts the file: a wrong palette index reads, and a wrong run length writes, outside
// its memory. So it gets only what has neither, and is complete.
bool ReadBmp(const std::string& bytes, wxImage& image)
{
    const auto number = [&bytes](std::size_t position, std::size_t size) {
        std::int32_t value = 0;
        std::memcpy(&value, &bytes[position], size);
        return std::int64_t{value};
    };
    constexpr std::int64_t kFileHeader = 14, kOldHeader = 12, kHeader = 40;
    const auto size = static_cast<std::int64_t>(bytes.size());
    if (size < kFileHeader + kOldHeader)
        return false;
    const std::int64_t start = number(10, 4), header = number(14, 4);
    if (header < kOldHeader || header > size - kFileHeader)
        return false;

    const bool isOld = header < kHeader; // its numbers are shorter
    const std::int64_t width = isOld ? number(18, 2) : number(18, 4);
    const std::int64_t height = isOld ? number(20, 2) : std::abs(number(22, 4));
    const std::int64_t depth = isOld ? number(24, 2) : number(28, 2);
    const std::int64_t compression = isOld ? 0 : number(30, 4), colours = isOld ? 0 : number(46, 4);
    const bool runLengths = compression == 1 || compression == 2;
    const std::int64_t rowSize = (width * depth + 31) / 32 * 4, pixels = size - start;
    if (start < 0 || width <= 0 || height == 0 || depth == 0)
        return false;
    // Two bytes make a run of at most 255 pixels: a small file can't hold a large picture.
    if (runLengths ? height > pixels * 128 / width : height > pixels / rowSize)
        return false;
    if (isOld || runLengths || depth <= 8) {
        if (colours < 0 || colours > size / 4 || !ReadWithGdk(bytes, "bmp", image))
            return false;
        if (image.HasAlpha())
            image.ClearAlpha(); // pixels that the runs leave out
        return true;
    }
    // gdk-pixbuf would lose the transparency.
    wxMemoryInputStream input(bytes.data(), bytes.size());
    const wxLogNull quiet; // whoever reads the file reports it
    return wxBMPHandler().LoadFile(&image, input, false);
}

bool ReadPicture(const std::string& bytes, wxImage& image)
{
    constexpr struct
    {
        std::string_view start;
        const char* name;
    } kFormats[] = {{"\xff\xd8", "jpeg"}, {"GIF8", "gif"}, {"\x89PNG", "png"}};
    for (const auto& [start, name] : kFormats)
        if (bytes.starts_with(start))
            return ReadWithGdk(bytes, name, image);
    return bytes.starts_with("BM") && ReadBmp(bytes, image);
}
