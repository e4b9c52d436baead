#pragma once

#include "zeq/geometry.h"

#include <cstdint>
#include <vector>

/// A picture of three bytes a pixel: blue, green, red. Width and height 0 are no image.
struct image
{
    int width = 0, height = 0;
    std::vector<std::uint8_t> pixels; ///< rows top first, 3 * width bytes each
};

/// The container in which images travel. A null pointer to one means no image.
struct datacont
{
    image picture;
};

void image_clear(image* picture);
int image_copy(image* to, const image* from);

/// Gives the image a new size, all black. The kind is always 3. Another kind, a negative size and one that is
/// too large fail and change nothing.
int image_redef(image* picture, int kind, int width, int height);

/// What `image_filter` does with the pixels. Made by the functions below.
struct imageop
{
    enum Kind { Copy, Table, Turn, Sharpen, Scale };

    Kind kind = Copy;
    int level = 0;
    const std::uint8_t *red = nullptr, *green = nullptr, *blue = nullptr;
};

imageop rgbcpyop();

/// Replaces each colour byte by `table[byte]`. The tables have 256 bytes and live until the filter returns.
imageop rgblutop(const std::uint8_t* red, const std::uint8_t* green, const std::uint8_t* blue);

/// Turns the area by 180 degrees.
imageop rgbrotop();

/// Unsharp mask over 3 x 3 pixels: p + level / 100 * (p - mean). Any level is safe; 0 copies, 40 is usual.
imageop rgbsharpop(int level);

/// Stretches the source area over the destination area: bilinear when enlarging, mean of the covered pixels
/// when reducing. All others work pixel by pixel from the top left corner of both areas, as far as both
/// reach.
imageop imgfscale();

/// Passes an area of one image through an operation into an area of another. A null area is the whole image.
/// An empty destination given without area first takes the size of the source area.
///
/// Areas may lie outside their image: a destination pixel without a source keeps its content. Empty images
/// and areas succeed and change nothing. Source and destination must be two images.
int image_filter(const image* from, const lrect* fromArea, image* to, const lrect* toArea, const imageop& op);
