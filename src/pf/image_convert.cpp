#include "pf/image_convert.h"

#include "foundation/utils.h"

#include <cmath>

namespace {

// The first of three tables, one for each channel: red, green, blue.
constexpr int kGammaTables = 0;
constexpr int kFadedGammaTables = 3;
constexpr int kFadedTables = 6;

std::uint8_t Faded(double value)
{
    return static_cast<std::uint8_t>(HalfUp(0.6 * value + 0.4 * 255));
}

} // namespace

ImageConvert::ImageConvert()
{
    for (int channel = 0; channel < 3; ++channel)
        for (int i = 0; i < 256; ++i)
            m_tables[kFadedTables + channel][i] = Faded(i);
    calcCurves(1);
}

void ImageConvert::calcGamma(double g0, double g1, double g2)
{
    if (!(g0 > 0 && g1 > 0 && g2 > 0))
        return;
    const double gamma[] = {g0, g1, g2};
    for (int channel = 0; channel < 3; ++channel)
        for (int i = 0; i < 256; ++i)
            m_tables[kGammaTables + channel][i] =
                static_cast<std::uint8_t>(HalfUp(255 * std::pow(i / 255.0, 1 / gamma[channel])));
}

void ImageConvert::calcCurves(double gamma)
{
    calcGamma(gamma, gamma, gamma);
    for (int channel = 0; channel < 3; ++channel)
        for (int i = 0; i < 256; ++i)
            m_tables[kFadedGammaTables + channel][i] = Faded(m_tables[kGammaTables + channel][i]);
}

rgb24 ImageConvert::convertRGB(const rgb24* in) const
{
    return {.blue = m_tables[kGammaTables + 2][in->blue],
            .green = m_tables[kGammaTables + 1][in->green],
            .red = m_tables[kGammaTables][in->red]};
}

image ImageConvert::convertImage(const image& src, int mode) const
{
    image coloured;
    if (mode & (kGamma | kFaded)) {
        const int first = !(mode & kFaded) ? kGammaTables : mode & kGamma ? kFadedGammaTables : kFadedTables;
        const imageop tables =
            rgblutop(m_tables[first].data(), m_tables[first + 1].data(), m_tables[first + 2].data());
        if (image_filter(&src, nullptr, &coloured, nullptr, tables) < 0)
            image_clear(&coloured);
    } else {
        image_copy(&coloured, &src);
    }
    if (!(mode & kTurned))
        return coloured;

    image turned;
    if (image_filter(&coloured, nullptr, &turned, nullptr, rgbrotop()) < 0)
        image_clear(&turned);
    return turned;
}
