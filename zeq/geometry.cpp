#include "zeq/geometry.h"

#include <algorithm>
#include <utility>

namespace {

template <class Rect>
void Normalize(Rect& rect)
{
    if (rect.left > rect.right)
        std::swap(rect.left, rect.right);
    if (rect.top > rect.bottom)
        std::swap(rect.top, rect.bottom);
}

// Not std::clamp: bounds may be inverted.
int32_t Inside(int32_t v, int32_t first, int32_t last)
{
    return std::min(std::max(v, first), last);
}

} // namespace

void lrect_normalize(lrect* rect)
{
    Normalize(*rect);
}
void drect_normalize(drect* rect)
{
    Normalize(*rect);
}

void lrect_clip(lrect* rect, const lrect* bounds)
{
    rect->left = Inside(rect->left, bounds->left, bounds->right);
    rect->top = Inside(rect->top, bounds->top, bounds->bottom);
    rect->right = std::max(rect->left, Inside(rect->right, bounds->left, bounds->right));
    rect->bottom = std::max(rect->top, Inside(rect->bottom, bounds->top, bounds->bottom));
}
