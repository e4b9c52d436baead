#pragma once

#include "zeq/geometry.h"
#include "zeq/text.h"

#include <cstdint>

struct rgb24
{
    std::uint8_t blue, green, red;
    bool operator==(const rgb24&) const = default;
};

struct ymddate
{
    std::uint16_t year;
    std::uint8_t month, day;
    bool operator==(const ymddate&) const = default;
};

struct hmstime
{
    std::uint8_t hours, minutes, seconds;
    bool operator==(const hmstime&) const = default;
};

// The text forms of values, the same under every locale, without blanks or quotes. Reading skips blanks
// around numbers. Results are 0 for success and negative for failure.

int int16_to_str(str* out, std::int16_t v, int base); ///< base 2 to 36
int int32_to_str(str* out, std::int32_t v, int base);
int uint32_to_str(str* out, std::uint32_t v, int base);
int double_to_str(str* out, double v);    ///< never an exponent; as few digits as read back exactly
int bool_to_str(str* out, bool v);        ///< `1`, `0`
int ptr_to_str(str* out, const void* v);  ///< `0x` and hexadecimal digits; null is `0x0`
int lpnt_to_str(str* out, const lpnt* v); ///< `x,y`
int dpnt_to_str(str* out, const dpnt* v);
int lrect_to_str(str* out, const lrect* v); ///< `left,top,right,bottom`
int drect_to_str(str* out, const drect* v);
int strpair_to_str(str* out, const strpair* v); ///< `first,second`
int ymddate_to_str(str* out, const ymddate* v); ///< `2024-03-05`
int hmstime_to_str(str* out, const hmstime* v); ///< `07:05:09`
int rgb24_to_str(str* out, const rgb24* v);     ///< `0xrrggbb`

// What is no such value fails and leaves the output as it is. A number beyond its type, `inf` and `nan` are
// none.
int str_to_int16(const str* in, std::int16_t* out);
int str_to_int32(const str* in, std::int32_t* out);
int str_to_uint32(const str* in, std::uint32_t* out);
int str_to_double(const str* in, double* out);
int str_to_bool(const str* in, bool* out);
int str_to_lpnt(const str* in, lpnt* out);
int str_to_dpnt(const str* in, dpnt* out);
int str_to_lrect(const str* in, lrect* out);
int str_to_rgb24(const str* in, rgb24* out);

int str_to_drect(const str* in, drect* out); ///< fewer than four numbers: fails, those present are written
int str_to_strpair(const str* in, strpair* out); ///< split at the first ","; without one: fails, both empty
int str_to_ymddate(const str* in, ymddate* out); ///< no date: fails, all fields 0
/// Also without seconds; no time of day: fails, all fields 0.
int str_to_hmstime(const str* in, hmstime* out);
