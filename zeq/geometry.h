#pragma once

#include <stdint.h>

#ifdef __cplusplus
extern "C" {
#endif

typedef struct lpnt
{
    int32_t x, y;
} lpnt;

typedef struct dpnt
{
    double x, y;
} dpnt;

/* Right and bottom do not belong to a pixel area. */
typedef struct lrect
{
    int32_t left, top, right, bottom;
} lrect;

typedef struct drect
{
    double left, top, right, bottom;
} drect;

/* Swap the sides so that left <= right and top <= bottom. */
void lrect_normalize(lrect* rect);
void drect_normalize(drect* rect);

/* Moves each side to the nearest place inside the bounds. A rectangle outside ends with right = left or
   bottom = top, never inverted. */
void lrect_clip(lrect* rect, const lrect* bounds);

#ifdef __cplusplus
}
#endif
