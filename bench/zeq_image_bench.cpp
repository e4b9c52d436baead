#include "bench/bench.h"
#include "zeq/image.h"

int main()
{
    image sheet, scaled, sharpened;
    image_redef(&sheet, 3, 2000, 1400);
    for (std::size_t i = 0; i < sheet.pixels.size(); ++i)
        sheet.pixels[i] = static_cast<std::uint8_t>(i * i / 7);
    image_redef(&scaled, 3, 1000, 700);
    image_redef(&sharpened, 3, 1000, 700);

    Bench bench;
    bench.Run("scale 2000 x 1400 pixels to 1000 x 700", 15,
              [&] { image_filter(&sheet, nullptr, &scaled, nullptr, imgfscale()); });
    bench.Run("sharpen 1000 x 700 pixels", 15,
              [&] { image_filter(&scaled, nullptr, &sharpened, nullptr, rgbsharpop(40)); });
    return bench.Failures();
}
