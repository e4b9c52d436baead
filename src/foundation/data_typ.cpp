#include "foundation/data_typ.h"

#include "foundation/geometry.h"
#include "foundation/iconpool.h"
#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/text_mng.h"
#include "foundation/utils.h"
#include "foundation/values.h"
#include "zeq/value.h"

#include <algorithm>
#include <charconv>
#include <cstdint>
#include <iostream>
#include <limits>

namespace {

struct Loan
{
    const BufferLoan* lender;
    const void* first;
    int count;
    const std::type_info* type;
};

std::vector<Loan>& Loans()
{
    static std::vector<Loan> loans;
    return loans;
}

// A value or an offset without "," counts as 0,0.
Point ReadPoint(const std::string& text)
{
    Point point;
    Dt2Ints::StrToValue(text, point.x, point.y);
    return point;
}

} // namespace

int DtInt::StrToValue(const std::string& text, int& value)
{
    return value = ReadInt(text);
}

std::string DtInt::ValueToStr(int value)
{
    return std::to_string(value);
}

bool DtInt::OutOfRange(const std::string& value, const std::string& range)
{
    return CheckOutOfRange(value, range, 1);
}

void DtDouble::StrToValue(const std::string& text, double& value)
{
    value = ReadDouble(text);
}

std::string DtDouble::ValueToStr(double value)
{
    return FixedText(value, 6);
}

std::string DtDouble::ValueToFormattedStr(double value, const std::string& alignment, const std::string& mask,
                                          int flags)
{
    std::string text = FixedText(value, MaskDecimals(mask));
    const bool fill = (flags & 1) == 0 && !mask.starts_with('.');
    if (fill && text.size() < mask.size())
        text.insert(alignment == nAlignTextRight ? 0 : text.size(), mask.size() - text.size(), ' ');
    return text;
}

std::string DtDouble::StrToFormattedStr(const std::string& text, const std::string& alignment,
                                        const std::string& mask, int flags)
{
    return ValueToFormattedStr(ReadDouble(text), alignment, mask, flags);
}

int MaskDecimals(const std::string& mask)
{
    if (mask.empty())
        return 2;
    const auto point = mask.find('.');
    return point == std::string::npos ? 0 : static_cast<int>(mask.size() - point - 1);
}

std::string FixedText(double v, int decimals)
{
    decimals = std::max(decimals, 0);
    constexpr int kWhole = std::numeric_limits<double>::max_exponent10 + 3; // with the sign and the point
    std::string text(static_cast<std::size_t>(kWhole) + static_cast<std::size_t>(decimals), '\0');
    char* end =
        std::to_chars(text.data(), text.data() + text.size(), v, std::chars_format::fixed, decimals).ptr;
    text.resize(static_cast<std::size_t>(end - text.data()));
    return text;
}

void Dt2Ints::StrToValue(const std::string& text, int& a, int& b)
{
    const auto separator = text.find(cValListSep);
    if (separator == std::string::npos)
        return;
    a = ReadInt(text);
    b = ReadInt(std::string_view(text).substr(separator + 1));
}

std::string Dt2Ints::ValueToStr(int a, int b)
{
    return std::to_string(a) + cValListSep + std::to_string(b);
}

void Dt2Ints::AddOffset(const std::string& value, const std::string& offset, std::string& result)
{
    result = (ReadPoint(value) += ReadPoint(offset)).GetString();
}

void Dt2Ints::SubOffset(const std::string& value, const std::string& offset, std::string& result)
{
    result = (ReadPoint(value) -= ReadPoint(offset)).GetString();
}

bool Dt2Ints::OutOfRange(const std::string& value, const std::string& range)
{
    return CheckOutOfRange(value, range, 2);
}

void Dt4Ints::StrToValue(const std::string& text, int& a, int& b, int& c, int& d)
{
    std::vector<int> numbers;
    GetValueFromList(text, numbers, cValListSep);
    if (numbers.size() > 1)
        a = numbers[0];
    if (numbers.size() > 2)
        b = numbers[1];
    if (numbers.size() > 3) {
        c = numbers[2];
        d = numbers[3];
    }
}

std::string Dt4Ints::ValueToStr(int a, int b, int c, int d)
{
    return Dt2Ints::ValueToStr(a, b) + cValListSep + Dt2Ints::ValueToStr(c, d);
}

bool Dt4Ints::OutOfRange(const std::string& value, const std::string& range)
{
    return CheckOutOfRange(value, range, 4);
}

void DtIntRange::StrToValue(const std::string& text, int& min, int& max)
{
    Dt2Ints::StrToValue(text, min, max);
}

std::string DtIntRange::ValueToStr(int min, int max)
{
    return Dt2Ints::ValueToStr(min, max);
}

void DtIntList::StrToValue(const std::string& text, std::vector<int>& values)
{
    GetValueFromList(text, values, cValListSep);
}

bool CheckOutOfRange(const std::string& value, const std::string& range, int count)
{
    std::vector<int> values, limits;
    GetValueFromList(value, values, cValListSep);
    GetValueFromList(range, limits, cValListSep);
    const auto expected = static_cast<std::size_t>(count);
    if (limits.empty())
        return false;
    if (limits.size() != 2 * expected) {
        ErrLog() << "CheckOutOfRange - invalid number of min/max" << endl;
        return false;
    }
    if (values.size() != expected) {
        ErrLog() << "CheckOutOfRange - invalid number of values" << endl;
        return false;
    }
    for (std::size_t i = 0; i < expected; ++i)
        if (values[i] < limits[2 * i] || values[i] > limits[2 * i + 1])
            return true;
    return false;
}

void DtColor::StrToValue(const std::string& text, int& red, int& green, int& blue)
{
    if (text.empty() || text.find("0x") != std::string::npos) {
        const long long rgb = ReadInteger(text, 16);
        red = rgb >> 16 & 255;
        green = rgb >> 8 & 255;
        blue = rgb & 255;
        return;
    }
    std::vector<int> numbers;
    GetValueFromList(text, numbers, cValListSep);
    if (numbers.size() > 1)
        red = numbers[0];
    if (numbers.size() > 2) {
        green = numbers[1];
        blue = numbers[2];
    }
}

std::string DtColor::ValueToStr(int red, int green, int blue)
{
    return ValueToStr((red & 255L) << 16 | (green & 255L) << 8 | (blue & 255L));
}

std::string DtColor::ValueToStr(long rgb)
{
    std::string text = "0x";
    for (int shift = 20; shift >= 0; shift -= 4)
        text += "0123456789abcdef"[rgb >> shift & 15];
    return text;
}

bool DtColor::isDarkColor(int red, int green, int blue)
{
    // In thousandths: as a sum of fractions, a medium grey of 128 comes out below 128.
    return 299LL * red + 587LL * green + 114LL * blue < 128000;
}

std::string DtAdr::ValueToStr(const void* address)
{
    Str text;
    ptr_to_str(&text, address);
    return text;
}

void DtAdr::StrToValue(const std::string& text, void*& address)
{
    address = reinterpret_cast<void*>(static_cast<std::uintptr_t>(ReadInteger(text, 0)));
}

std::string DtBuffer::ValueToStr(const void* address, int length)
{
    return DtAdr::ValueToStr(address) + cValListSep + std::to_string(length);
}

void DtBuffer::StrToValue(const std::string& text, void*& address, int& length)
{
    address = nullptr;
    length = 0;
    const auto separator = text.find(cValListSep);
    if (separator == std::string::npos)
        return;
    DtAdr::StrToValue(text, address);
    length = ToInt(static_cast<double>(ReadInteger(std::string_view(text).substr(separator + 1), 0)));
}

BufferLoan::BufferLoan(const void* first, int count, const std::type_info& type)
{
    Loans().push_back({this, first, count, &type});
}

BufferLoan::~BufferLoan()
{
    std::erase_if(Loans(), [this](const Loan& loan) { return loan.lender == this; });
}

bool IsLent(const void* address, int count, const std::type_info& type)
{
    return address && count >= 0 && std::ranges::any_of(Loans(), [&](const Loan& loan) {
               return loan.first == address && loan.count >= count && *loan.type == type;
           });
}

Iconpool* DtIcon::m_pIconpool = nullptr;

const wxImage* DtIcon::GetIcon(const std::string& name)
{
    if (!m_pIconpool) {
        ErrLog() << "Attribute: Iconpool not found" << endl;
        return nullptr;
    }
    const wxImage* icon = m_pIconpool->GetIcon(name);
    if (!icon)
        ErrLog() << "Icon with name ->" << name << "<- not found" << endl;
    return icon;
}

std::string DtIcon::GetFileName(const std::string& name)
{
    if (name.empty())
        return "";
    if (!m_pIconpool) {
        ErrLog() << "Attribute: Iconpool not found" << endl;
        return "";
    }
    return m_pIconpool->GetFileName(name);
}

Stylepool* DtStyle::m_pStylepool = nullptr;

const wxImage* DtStyle::GetIcon(const std::string& name, int a, int b, int c)
{
    if (!m_pStylepool) {
        ErrLog() << "Attribute: Stylepool not found" << endl;
        return nullptr;
    }
    const wxImage* icon = m_pStylepool->GetIcon(name, a, b, c);
    if (!icon)
        ErrLog() << "Icon with style ->" << name << "<- not found" << endl;
    return icon;
}

TextManager* DtFixMbText::m_pTxtMng = nullptr;

std::string DtFixMbText::GetText(const std::string& key)
{
    constexpr char kUnknown[] = "???";
    if (!m_pTxtMng) {
        std::cout << "Attrib: Text Manager not found\ntext = ->" << kUnknown << "<-\n";
        return kUnknown;
    }
    return m_pTxtMng->GetString(key);
}

std::string DtAutoMbText::GetText(const std::string& text)
{
    if (text.empty())
        return "";
    return text.front() == cInputTextPrefix ? WithoutMark(text) : DtFixMbText::GetText(text);
}
