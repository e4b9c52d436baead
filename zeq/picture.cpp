#include "zeq/picture.h"

#include "zeq/file.h"
#include "zeq/image.h"

#include <charconv>
#include <cstdint>
#include <map>
#include <optional>
#include <string_view>

namespace zeq {

namespace {

constexpr std::int64_t kMostPixels = 1 << 26; // a script's slip of the pen shall not take all memory

std::optional<image> Black(std::int64_t width, std::int64_t height)
{
    image picture;
    if (width < 0 || height < 0 || width > kMostPixels || height > kMostPixels ||
        width * height > kMostPixels ||
        image_redef(&picture, 3, static_cast<int>(width), static_cast<int>(height)) < 0)
        return {};
    return picture;
}

// Blue is x, green is y, both modulo 256.
std::optional<image> TestPicture(const std::string& text)
{
    const char* const end = text.data() + text.size();
    int width = 0, height = 0;
    std::uint8_t red = 0;
    auto read = std::from_chars(text.data(), end, width);
    if (read.ec != std::errc() || read.ptr == end || *read.ptr != 'x')
        return {};
    read = std::from_chars(read.ptr + 1, end, height);
    if (read.ec == std::errc() && read.ptr != end && *read.ptr == ':')
        read = std::from_chars(read.ptr + 1, end, red);
    if (read.ec != std::errc() || read.ptr != end)
        return {};

    auto picture = Black(width, height);
    if (!picture)
        return {};
    std::uint8_t* pixel = picture->pixels.data();
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            *pixel++ = static_cast<std::uint8_t>(x);
            *pixel++ = static_cast<std::uint8_t>(y);
            *pixel++ = red;
        }
    return picture;
}

std::int64_t Number(std::string_view bytes, std::size_t at, int size)
{
    std::uint32_t number = 0;
    for (int i = size; i-- > 0;)
        number = number << 8 | static_cast<std::uint8_t>(bytes[at + i]);
    return size == 4 ? static_cast<std::int32_t>(number) : static_cast<std::int64_t>(number);
}

std::optional<image> ReadBmp(const std::string& file)
{
    const std::string bytes = ReadFile(file).value_or("");
    if (bytes.size() < 54 || !bytes.starts_with("BM") || Number(bytes, 28, 2) != 24 ||
        Number(bytes, 30, 4) != 0)
        return {};

    // A negative height stands for rows that begin at the top.
    const std::int64_t start = Number(bytes, 10, 4), width = Number(bytes, 18, 4),
                       rows = Number(bytes, 22, 4);
    const std::int64_t height = rows < 0 ? -rows : rows, step = (3 * width + 3) / 4 * 4;
    const auto size = static_cast<std::int64_t>(bytes.size());
    if (width <= 0 || height <= 0 || start < 0 || start > size || height > (size - start) / step)
        return {};
    auto picture = Black(width, height);
    if (picture)
        for (std::int64_t y = 0; y < height; ++y)
            bytes.copy(reinterpret_cast<char*>(picture->pixels.data()) + 3 * width * y,
                       static_cast<std::size_t>(3 * width),
                       static_cast<std::size_t>(start + step * (rows < 0 ? y : height - 1 - y)));
    return picture;
}

std::map<std::string, image>& Pictures()
{
    static auto& pictures = *new std::map<std::string, image>;
    return pictures;
}

} // namespace

const image* Picture(const std::string& text)
{
    auto& pictures = Pictures();
    if (const auto known = pictures.find(text); known != pictures.end())
        return &known->second;
    auto picture = text.empty() ? image() : TestPicture(text);
    if (!picture)
        picture = ReadBmp(text);
    return picture ? &pictures.emplace(text, std::move(*picture)).first->second : nullptr;
}

std::string PictureName(const std::filesystem::path& folder, const std::string& text)
{
    const bool isFile = text.find_first_not_of("0123456789x:") != std::string::npos;
    return isFile ? (folder / text).string() : text;
}

void ForgetPictures()
{
    Pictures().clear();
}

} // namespace zeq
