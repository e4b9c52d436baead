#include "zeq/value.h"

#include <algorithm>
#include <charconv>
#include <chrono>
#include <cmath>
#include <initializer_list>
#include <limits>
#include <string>
#include <string_view>
#include <type_traits>

namespace {

// The longest fixed notation is that of the smallest numbers: a sign, "0.", and one place for each power of
// ten.
constexpr int kLongest = 4 + std::numeric_limits<double>::max_digits10 -
                         std::numeric_limits<double>::min_exponent10 + std::numeric_limits<double>::digits10;

void Append(std::string& text, double v)
{
    char digits[kLongest];
    const auto end = std::to_chars(digits, digits + kLongest, v, std::chars_format::fixed).ptr;
    text.append(digits, end);
}

template <class Int>
requires std::is_integral_v<Int>
void Append(std::string& text, Int v, int base = 10)
{
    char digits[std::numeric_limits<Int>::digits + 2];
    text.append(digits, std::to_chars(digits, digits + sizeof digits, v, base).ptr);
}

template <class Int>
int WriteInt(str* out, Int v, int base)
{
    if (base < 2 || base > 36)
        return -1;
    std::string text;
    Append(text, v, base);
    return str_assign(out, text.c_str());
}

template <class Number>
int WriteNumbers(str* out, std::initializer_list<Number> numbers)
{
    std::string text;
    for (const Number v : numbers) {
        if (!text.empty())
            text += ',';
        Append(text, v);
    }
    return str_assign(out, text.c_str());
}

void AppendPadded(std::string& text, int v, std::size_t width)
{
    const std::string digits = std::to_string(v);
    text.append(width - std::min(width, digits.size()), '0').append(digits);
}

// Takes numbers and separators from the front of a text, with the blanks around them.
class Reader
{
public:
    explicit Reader(const str* text) : m_rest(str_text(text)) { SkipBlanks(); }

    bool Take(char c)
    {
        if (!m_rest.starts_with(c))
            return false;
        m_rest.remove_prefix(1);
        SkipBlanks();
        return true;
    }

    template <class Number>
    bool Take(Number& v, int base = 10)
    {
        std::string_view digits = m_rest;
        if (digits.starts_with('+') && !digits.starts_with("+-"))
            digits.remove_prefix(1);
        const char* const end = digits.data() + digits.size();
        Number read{};
        std::from_chars_result result;
        if constexpr (std::is_floating_point_v<Number>)
            result = std::from_chars(digits.data(), end, read);
        else
            result = std::from_chars(digits.data(), end, read, base);
        if (result.ec != std::errc() || !std::isfinite(static_cast<double>(read)))
            return false;
        v = read;
        m_rest = {result.ptr, static_cast<std::size_t>(end - result.ptr)};
        SkipBlanks();
        return true;
    }

    bool AtEnd() const { return m_rest.empty(); }

private:
    void SkipBlanks() { m_rest.remove_prefix(std::min(m_rest.find_first_not_of(" \t\r\n"), m_rest.size())); }

    std::string_view m_rest;
};

template <class Number>
int ReadNumber(const str* in, Number* out)
{
    Reader reader(in);
    Number v;
    if (!reader.Take(v) || !reader.AtEnd())
        return -1;
    *out = v;
    return 0;
}

template <class Point>
int ReadPoint(const str* in, Point* out)
{
    Reader reader(in);
    Point v;
    if (!reader.Take(v.x) || !reader.Take(',') || !reader.Take(v.y) || !reader.AtEnd())
        return -1;
    *out = v;
    return 0;
}

template <class Rect>
bool TakeSides(Reader& reader, Rect& v)
{
    return reader.Take(v.left) && reader.Take(',') && reader.Take(v.top) && reader.Take(',') &&
           reader.Take(v.right) && reader.Take(',') && reader.Take(v.bottom);
}

} // namespace

int int16_to_str(str* out, std::int16_t v, int base)
{
    return WriteInt(out, v, base);
}
int int32_to_str(str* out, std::int32_t v, int base)
{
    return WriteInt(out, v, base);
}
int uint32_to_str(str* out, std::uint32_t v, int base)
{
    return WriteInt(out, v, base);
}
int double_to_str(str* out, double v)
{
    return WriteNumbers(out, {v});
}
int bool_to_str(str* out, bool v)
{
    return str_assign(out, v ? "1" : "0");
}

int ptr_to_str(str* out, const void* v)
{
    std::string text = "0x";
    Append(text, reinterpret_cast<std::uintptr_t>(v), 16);
    return str_assign(out, text.c_str());
}

int lpnt_to_str(str* out, const lpnt* v)
{
    return WriteNumbers(out, {v->x, v->y});
}
int dpnt_to_str(str* out, const dpnt* v)
{
    return WriteNumbers(out, {v->x, v->y});
}
int lrect_to_str(str* out, const lrect* v)
{
    return WriteNumbers(out, {v->left, v->top, v->right, v->bottom});
}
int drect_to_str(str* out, const drect* v)
{
    return WriteNumbers(out, {v->left, v->top, v->right, v->bottom});
}

int strpair_to_str(str* out, const strpair* v)
{
    const std::string text = std::string(str_text(&v->first)) + ',' + str_text(&v->second);
    return str_assign(out, text.c_str());
}

int ymddate_to_str(str* out, const ymddate* v)
{
    std::string text;
    AppendPadded(text, v->year, 4);
    AppendPadded(text += '-', v->month, 2);
    AppendPadded(text += '-', v->day, 2);
    return str_assign(out, text.c_str());
}

int hmstime_to_str(str* out, const hmstime* v)
{
    std::string text;
    AppendPadded(text, v->hours, 2);
    AppendPadded(text += ':', v->minutes, 2);
    AppendPadded(text += ':', v->seconds, 2);
    return str_assign(out, text.c_str());
}

int rgb24_to_str(str* out, const rgb24* v)
{
    std::string text = "0x";
    for (const int part : {v->red, v->green, v->blue}) {
        Append(text, part / 16, 16);
        Append(text, part % 16, 16);
    }
    return str_assign(out, text.c_str());
}

int str_to_int16(const str* in, std::int16_t* out)
{
    return ReadNumber(in, out);
}
int str_to_int32(const str* in, std::int32_t* out)
{
    return ReadNumber(in, out);
}
int str_to_uint32(const str* in, std::uint32_t* out)
{
    return ReadNumber(in, out);
}
int str_to_double(const str* in, double* out)
{
    return ReadNumber(in, out);
}

int str_to_bool(const str* in, bool* out)
{
    int v;
    if (ReadNumber(in, &v) < 0 || v < 0 || v > 1)
        return -1;
    *out = v == 1;
    return 0;
}

int str_to_lpnt(const str* in, lpnt* out)
{
    return ReadPoint(in, out);
}
int str_to_dpnt(const str* in, dpnt* out)
{
    return ReadPoint(in, out);
}

int str_to_lrect(const str* in, lrect* out)
{
    Reader reader(in);
    lrect v;
    if (!TakeSides(reader, v) || !reader.AtEnd())
        return -1;
    *out = v;
    return 0;
}

int str_to_drect(const str* in, drect* out)
{
    Reader reader(in);
    return TakeSides(reader, *out) ? 0 : -1;
}

int str_to_rgb24(const str* in, rgb24* out)
{
    Reader reader(in);
    std::uint32_t v;
    if (!reader.Take('0') || !reader.Take('x') || !reader.Take(v, 16) || !reader.AtEnd() || v > 0xffffff)
        return -1;
    *out = {static_cast<std::uint8_t>(v), static_cast<std::uint8_t>(v >> 8),
            static_cast<std::uint8_t>(v >> 16)};
    return 0;
}

int str_to_strpair(const str* in, strpair* out)
{
    const std::string text = str_text(in); // `in` may be one of the halves
    const std::size_t comma = text.find(',');
    if (comma == text.npos) {
        str_clear(&out->first);
        str_clear(&out->second);
        return -1;
    }
    const int second = str_assign(&out->second, text.c_str() + comma + 1);
    const int first = str_assign(&out->first, text.substr(0, comma).c_str());
    return std::min(first, second);
}

int str_to_ymddate(const str* in, ymddate* out)
{
    *out = {};
    Reader reader(in);
    std::uint16_t year;
    std::uint8_t month, day;
    if (!reader.Take(year) || !reader.Take('-') || !reader.Take(month) || !reader.Take('-') ||
        !reader.Take(day) || !reader.AtEnd())
        return -1;
    if (!std::chrono::year_month_day(std::chrono::year(year), std::chrono::month(month),
                                     std::chrono::day(day))
             .ok())
        return -1;
    *out = {year, month, day};
    return 0;
}

int str_to_hmstime(const str* in, hmstime* out)
{
    *out = {};
    Reader reader(in);
    hmstime v = {};
    if (!reader.Take(v.hours) || !reader.Take(':') || !reader.Take(v.minutes))
        return -1;
    if (reader.Take(':') && !reader.Take(v.seconds))
        return -1;
    if (!reader.AtEnd() || v.hours > 23 || v.minutes > 59 || v.seconds > 59)
        return -1;
    *out = v;
    return 0;
}
