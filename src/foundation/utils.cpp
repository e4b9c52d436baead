#include "foundation/utils.h"

#include "foundation/cfg_rdr.h"

#include <algorithm>
#include <cerrno>
#include <charconv>
#include <cmath>
#include <cstdio>
#include <cstring>
#include <iostream>
#include <limits>
#include <new>

#include <sys/stat.h>

namespace {

template <class Number>
using Limits = std::numeric_limits<Number>;

// Skips blanks and the sign; true for "-".
bool TakeSign(std::string_view& text)
{
    while (!text.empty() && IsSpace(text.front()))
        text.remove_prefix(1);
    const bool negative = text.starts_with('-');
    if (negative || text.starts_with('+'))
        text.remove_prefix(1);
    return negative;
}

bool IsDigit(char c)
{
    return c >= '0' && c <= '9';
}

// Whether a number too large or too small for a double is the former: its first digit that counts stands
// before the decimal point.
bool IsLarge(std::string_view number)
{
    const auto exponent = number.find_first_of("eE");
    const std::string_view digits = number.substr(0, exponent);
    const auto point = std::min(digits.find('.'), digits.size());
    const auto first = digits.find_first_not_of("0.");
    const auto order = static_cast<long long>(point) - static_cast<long long>(first);
    const long long power = exponent == std::string_view::npos ? 0 : ReadInt(number.substr(exponent + 1));
    return order + power > 0;
}

} // namespace

void SplitComponents(const std::string& text, std::string& first, std::string& second, char separator)
{
    if (text.empty())
        return;
    const auto end = text.find(separator);
    std::string before = end == std::string::npos ? "" : text.substr(0, end);
    second = end == std::string::npos ? text : text.substr(end + 1);
    first = std::move(before);
}

void SeparateComponents(const std::string& text, std::vector<std::string>& parts, char separator)
{
    if (text.empty())
        return;
    const auto end = text.find(separator);
    parts.push_back(text.substr(0, end));
    if (end != std::string::npos)
        parts.push_back(text.substr(end + 1));
}

void GetValueFromList(const std::string& text, std::vector<std::string>& values, char separator)
{
    std::vector<std::string> pieces;
    for (std::size_t start = 0; !text.empty() && start <= text.size();) {
        const auto end = std::min(text.find(separator, start), text.size());
        pieces.push_back(text.substr(start, end - start));
        start = end + 1;
    }
    values = std::move(pieces);
}

void GetValueFromList(const std::string& text, std::vector<int>& values, char separator)
{
    std::vector<std::string> pieces;
    GetValueFromList(text, pieces, separator);
    values.clear();
    for (const std::string& piece : pieces)
        values.push_back(ReadInt(piece));
}

std::string GetFirstComponent(const std::string& text)
{
    return text.substr(0, text.find(cComponentSep));
}

std::string GetSecondComponent(const std::string& text)
{
    const auto dot = text.find(cComponentSep);
    return dot == std::string::npos ? "" : text.substr(dot + 1);
}

std::string Literal(const std::string& text)
{
    return cInputTextPrefix + text;
}

std::string WithoutMark(const std::string& text)
{
    return text.starts_with(cInputTextPrefix) ? text.substr(1) : text;
}

std::string ReplaceAll(const std::string& text, const std::string& from, const std::string& to)
{
    if (from.empty())
        return text;
    std::string result;
    std::size_t start = 0;
    for (std::size_t found; (found = text.find(from, start)) != std::string::npos;
         start = found + from.size())
        result.append(text, start, found - start).append(to);
    return result.append(text, start);
}

int ReadInt(std::string_view text)
{
    return ToInt(static_cast<double>(ReadInteger(text, 10)));
}

long long ReadInteger(std::string_view text, int base)
{
    const bool negative = TakeSign(text);
    const bool hex = (text.starts_with("0x") || text.starts_with("0X")) && (base == 0 || base == 16);
    if (hex)
        text.remove_prefix(2);
    if (base == 0)
        base = hex ? 16 : text.starts_with('0') ? 8 : 10;

    unsigned long long size = 0;
    const auto read = std::from_chars(text.data(), text.data() + text.size(), size, base);
    constexpr auto kMax = static_cast<unsigned long long>(Limits<long long>::max());
    if (read.ec == std::errc::result_out_of_range || size > kMax)
        return negative ? Limits<long long>::min() : Limits<long long>::max();
    return negative ? -static_cast<long long>(size) : static_cast<long long>(size);
}

double ReadDouble(std::string_view text)
{
    double value = 0;
    ReadDouble(text, value);
    return value;
}

bool ReadDouble(std::string_view text, double& value)
{
    const bool negative = TakeSign(text);
    // std::from_chars would take a second "-" and read "info" as infinity.
    if (text.empty() || (!IsDigit(text.front()) && text.front() != '.'))
        return false;

    double size = 0;
    const auto read = std::from_chars(text.data(), text.data() + text.size(), size);
    if (read.ec == std::errc::invalid_argument)
        return false;
    if (read.ec == std::errc::result_out_of_range || std::isinf(size))
        size = IsLarge({text.data(), read.ptr}) ? Limits<double>::max() : 0;
    value = negative ? -size : size;
    return true;
}

long e_atol(const std::string& text, int base)
{
    if (base < 1 || base > 16)
        return 0;
    long value = 0;
    for (char c : text) {
        const int digit = IsDigit(c)             ? c - '0'
                          : c >= 'A' && c <= 'F' ? c - 'A' + 10
                          : c >= 'a' && c <= 'f' ? c - 'a' + 10
                                                 : base;
        if (digit >= base)
            return -1;
        value = value > (Limits<long>::max() - digit) / base ? Limits<long>::max() : value * base + digit;
    }
    return value;
}

double HalfUp(double v)
{
    // Adding 0.5 first would turn 0.49999999999999994 into 1.
    const double whole = std::floor(v);
    return v - whole >= 0.5 ? whole + 1 : whole;
}

int RoundHalfUp(double v)
{
    return ToInt(HalfUp(v));
}

int RoundHalfAway(double v)
{
    return ToInt(std::round(v));
}

int ToInt(double v)
{
    if (std::isnan(v))
        return 0;
    return static_cast<int>(std::clamp<double>(v, Limits<int>::min(), Limits<int>::max()));
}

void Paramlist::Insert(const std::string& item)
{
    if (!m_isFirst)
        m_text += m_separator;
    m_isFirst = false;
    m_text += item;
}

void Paramlist::Reset()
{
    m_text.clear();
    m_isFirst = true;
}

std::string JoinList(std::initializer_list<std::string> items, char separator)
{
    Paramlist list(separator);
    for (const std::string& item : items)
        list.Insert(item);
    return list.GetString();
}

FieldReader::FieldReader(const std::string& text, char separator) : m_separator(separator)
{
    GetValueFromList(text, m_fields, separator);
}

const std::string* FieldReader::Next()
{
    return m_next < m_fields.size() ? &m_fields[m_next++] : nullptr;
}

std::string FieldReader::Text(const std::string& otherwise)
{
    const std::string* field = Next();
    return field ? *field : otherwise;
}

int FieldReader::Int(int otherwise)
{
    const std::string* field = Next();
    return field ? ReadInt(*field) : otherwise;
}

double FieldReader::Double(double otherwise)
{
    const std::string* field = Next();
    return field ? ReadDouble(*field) : otherwise;
}

std::string FieldReader::Literal(int after)
{
    std::string text = Text();
    if (text.starts_with(cInputTextPrefix))
        while (m_next + static_cast<std::size_t>(after) < m_fields.size())
            text += m_separator + m_fields[m_next++];
    return text;
}

bool FileLoader::Read(const char* path, cpp_buf_t& buffer)
{
    if (buffer.data) {
        std::cout << "####init fail\n";
        return false;
    }
    const auto fail = [path](const auto&... reason) {
        std::cout << " FileLoader::Read(" << path << ") ";
        (std::cout << ... << reason) << '\n';
        return false;
    };

    const std::unique_ptr<std::FILE, int (*)(std::FILE*)> file(std::fopen(path, "rb"), std::fclose);
    if (!file)
        return fail("failed - reason:", std::strerror(errno));
    struct stat info;
    if (fstat(fileno(file.get()), &info) != 0)
        return fail("- fstat failed");

    const auto size = static_cast<std::size_t>(info.st_size);
    std::unique_ptr<char[]> data(size <= Limits<unsigned>::max() ? new (std::nothrow) char[size] : nullptr);
    if (!data)
        return fail("- buf init failed");
    const std::size_t count = std::fread(data.get(), 1, size, file.get());
    if (count != size)
        return fail("- read failed size:", size, " ret: ", count);

    buffer = {std::move(data), static_cast<unsigned>(size), path};
    return true;
}

std::unique_ptr<char[]> ReplicateText(const char* text)
{
    if (!text)
        return nullptr;
    const std::size_t size = std::strlen(text) + 1;
    auto copy = std::make_unique<char[]>(size);
    std::memcpy(copy.get(), text, size);
    return copy;
}
