#pragma once

#include <array>
#include <cstdint>

#include "zeq/image.h"
#include "zeq/value.h"

// The display's colour tables: gamma, and images faded towards white.
class ImageConvert
{
public:
    // Bits of convertImage
    static constexpr int kGamma = 1;
    static constexpr int kFaded = 2;
    static constexpr int kTurned = 4;

    ImageConvert();
    void calcGamma(double g0, double g1, double g2);
    void calcCurves(double gamma);
    rgb24 convertRGB(const rgb24* in) const;
    image convertImage(const image& src, int mode) const;

private:
    std::array<std::array<std::uint8_t, 256>, 9> m_tables; // gamma, faded gamma, faded: three channels each
};
