#pragma once

#include <string>
#include <typeinfo>
#include <vector>

class Iconpool;
class Stylepool;
class TextManager;
class wxImage;

// The converters between texts and the values of attributes, record fields and command arguments, one for
// each data type. They are lenient: a text of another shape leaves outputs as they are or gives 0. Give the
// outputs a value first.

struct DtInt
{
    static int StrToValue(const std::string& text, int& value); // returns the number as well
    static std::string ValueToStr(int value);
    static bool OutOfRange(const std::string& value, const std::string& range);
};

struct DtDouble
{
    static void StrToValue(const std::string& text, double& value);
    static std::string ValueToStr(double value); // six decimals
    // With the decimals and the width of a mask such as "###.##". The alignment is "S_TEXT_RIGHT" or left;
    // bit 0 of the flags switches the filling with blanks off.
    static std::string ValueToFormattedStr(double value, const std::string& alignment,
                                           const std::string& mask, int flags);
    static std::string StrToFormattedStr(const std::string& text, const std::string& alignment,
                                         const std::string& mask, int flags);
};

int MaskDecimals(const std::string& mask); // an empty mask has two
std::string FixedText(double v, int decimals);

struct Dt2Ints
{
    static void StrToValue(const std::string& text, int& a, int& b); // without "," nothing is set
    static std::string ValueToStr(int a, int b);
    static void AddOffset(const std::string& value, const std::string& offset, std::string& result);
    static void SubOffset(const std::string& value, const std::string& offset, std::string& result);
    static bool OutOfRange(const std::string& value, const std::string& range);
};

struct Dt4Ints
{
    // Three numbers set the first two only.
    static void StrToValue(const std::string& text, int& a, int& b, int& c, int& d);
    static std::string ValueToStr(int a, int b, int c, int d);
    static bool OutOfRange(const std::string& value, const std::string& range);
};

struct DtIntRange
{
    static void StrToValue(const std::string& text, int& min, int& max);
    static std::string ValueToStr(int min, int max);
};

struct DtIntList
{
    static void StrToValue(const std::string& text, std::vector<int>& values);
};

// True when one of the numbers lies outside its minimum and maximum. An empty range has no limits.
bool CheckOutOfRange(const std::string& value, const std::string& range, int count);

struct DtColor
{
    // "0xrrggbb" or "r,g,b". Names are resolved by the colour pool before.
    static void StrToValue(const std::string& text, int& red, int& green, int& blue);
    static std::string ValueToStr(int red, int green, int blue);
    static std::string ValueToStr(long rgb);
    static bool isDarkColor(int red, int green, int blue);
};

// Addresses travel in texts within the process. A configured text can name any address: read the array
// behind one only through LentBuffer.
struct DtAdr
{
    static std::string ValueToStr(const void* address);
    static void StrToValue(const std::string& text, void*& address);
};

struct DtBuffer
{
    static std::string ValueToStr(const void* address, int length);
    static void StrToValue(const std::string& text, void*& address, int& length);
};

// Lends an array, whose address a command text carries, while the command runs.
struct BufferLoan
{
    template <class T>
    BufferLoan(const T* first, int count) : BufferLoan(first, count, typeid(T))
    {
    }
    ~BufferLoan();
    BufferLoan(const BufferLoan&) = delete;
    BufferLoan& operator=(const BufferLoan&) = delete;

private:
    BufferLoan(const void* first, int count, const std::type_info& type);
};

bool IsLent(const void* address, int count, const std::type_info& type);

// The array at an address out of a text; null unless it is lent with this type and at least count elements.
template <class T>
const T* LentBuffer(const void* address, int count)
{
    return IsLent(address, count, typeid(T)) ? static_cast<const T*>(address) : nullptr;
}

struct DtIcon
{
    static const wxImage* GetIcon(const std::string& name); // null only without a pool
    static std::string GetFileName(const std::string& name);

    static Iconpool* m_pIconpool; // set when the pool has been filled
};

struct DtStyle
{
    static const wxImage* GetIcon(const std::string& name, int a, int b, int c);

    static Stylepool* m_pStylepool;
};

struct DtFixMbText
{
    static std::string GetText(const std::string& key); // "???" for an unknown one

    static TextManager* m_pTxtMng; // set when the language texts have been read
};

// A text with a leading "\" is shown as it stands, any other is the key of a language text.
struct DtAutoMbText
{
    static std::string GetText(const std::string& text);
};
