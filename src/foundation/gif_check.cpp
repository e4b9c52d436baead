#include "foundation/gif_check.h"

#include <algorithm>
#include <array>
#include <cstddef>

namespace {

class GifReader
{
public:
    explicit GifReader(const std::string& bytes) : m_bytes(bytes) {}

    // 0 behind the end, where a GIF can't go on.
    unsigned Byte() { return m_at < m_bytes.size() ? static_cast<unsigned char>(m_bytes[m_at++]) : 0; }
    unsigned Number()
    {
        const unsigned low = Byte();
        return low | Byte() << 8;
    }
    void Skip(std::size_t count) { m_at = std::min(m_at + count, m_bytes.size()); }

    void SkipPalette(unsigned flags)
    {
        if (flags & 0x80)
            Skip(std::size_t{6} << (flags & 7));
    }

    // Data come in blocks, each behind its length. The last one is empty.
    std::string Data()
    {
        std::string data;
        while (const unsigned length = Byte()) {
            data.append(m_bytes, m_at, length);
            Skip(length);
        }
        return data;
    }

private:
    const std::string& m_bytes;
    std::size_t m_at = 0;
};

// Whether the codes make exactly so many pixels, and each stands for something by then.
bool AreCodesSound(const std::string& data, unsigned depth, std::size_t pixels)
{
    constexpr unsigned kMostBits = 12;
    const unsigned clear = 1u << depth, end = clear + 1;
    std::array<std::size_t, 1 << kMostBits> lengths; // of the rows of pixels that the codes stand for
    std::fill_n(lengths.begin(), clear, 1);
    unsigned bits = depth + 1, next = end + 1, held = 0, heldBits = 0;
    std::size_t last = 0; // the length before, none behind a clear
    for (std::size_t at = 0;;) {
        for (; heldBits < bits; heldBits += 8) {
            if (at == data.size())
                return false;
            held |= static_cast<unsigned char>(data[at++]) << heldBits;
        }
        const unsigned code = held & ((1u << bits) - 1);
        held >>= bits;
        heldBits -= bits;
        if (code == end)
            return pixels == 0 && at == data.size();
        if (code == clear) {
            bits = depth + 1;
            next = end + 1;
            last = 0;
            continue;
        }
        if (last > 0) {
            if (next == lengths.size())
                return false;
            lengths[next++] = last + 1;
        }
        if (code >= next || lengths[code] > pixels)
            return false;
        last = lengths[code];
        pixels -= last;
        if (next == 1u << bits && bits < kMostBits)
            ++bits;
    }
}

} // namespace

bool IsSoundAnimation(const std::string& bytes)
{
    constexpr std::size_t kMostPixels = 1 << 25; // of all pictures: the toolkit keeps them
    constexpr unsigned kLeastDelay = 2; // in 10 ms: a faster one would leave no time for anything else
    if (!bytes.starts_with("GIF8"))
        return false;
    GifReader file(bytes);
    file.Skip(6);
    const unsigned width = file.Number(), height = file.Number(), flags = file.Byte();
    file.Skip(2);
    file.SkipPalette(flags);
    std::size_t pictures = 0, pixels = 0;
    for (unsigned delay = 0;;) {
        switch (file.Byte()) {
        case 0x21: // an extension
            if (file.Byte() != 0xf9) {
                file.Data();
                break;
            }
            if (file.Byte() != 4)
                return false;
            file.Skip(1);
            delay = file.Number();
            file.Skip(1);
            if (file.Byte() != 0)
                return false;
            break;
        case 0x2c: { // a picture
            const unsigned x = file.Number(), y = file.Number();
            const std::size_t across = file.Number(), down = file.Number();
            file.SkipPalette(file.Byte());
            const unsigned depth = file.Byte();
            pixels += across * down;
            if (delay < kLeastDelay || x + across > width || y + down > height || pixels > kMostPixels ||
                depth < 1 || depth > 8 || !AreCodesSound(file.Data(), depth, across * down))
                return false;
            ++pictures;
            delay = 0;
            break;
        }
        case 0x3b: // the end
            return pictures > 1;
        default:
            return false;
        }
    }
}
