#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct cpp_buf_t;

inline constexpr char cValListSep = ',';       // items of a value list
inline constexpr char cStringListSep = ';';    // items of a list of names or texts
inline constexpr char cActionListSep = '|';    // ends each action of a list
inline constexpr char cComponentSep = '.';     // components of an object path
inline constexpr char cAssign = ':';           // between an action's left part and its value
inline constexpr char cTakeValue = '@';        // before a property path whose value is taken
inline constexpr char cInputTextPrefix = '\\'; // before a text that is shown as it stands, not looked up

// The splitting functions trim nothing, and a separator inside quotes splits. Outputs may be the text itself.

// At the first separator. An empty text leaves both outputs as they are, one without separator is all second.
void SplitComponents(const std::string& text, std::string& first, std::string& second, char separator);
// At the first separator, into up to two parts that are added to the list.
void SeparateComponents(const std::string& text, std::vector<std::string>& parts, char separator);
// At every separator. Empty pieces count, but an empty text has none.
void GetValueFromList(const std::string& text, std::vector<std::string>& values, char separator);
void GetValueFromList(const std::string& text, std::vector<int>& values, char separator);
std::string GetFirstComponent(const std::string& text);  // before the first ".", or the whole text
std::string GetSecondComponent(const std::string& text); // behind the first ".", or nothing

// A text to be shown as it stands, and the text as it is shown. One without a mark stays as it is.
std::string Literal(const std::string& text = "");
std::string WithoutMark(const std::string& text);

std::string ReplaceAll(const std::string& text, const std::string& from, const std::string& to);

// White space of the C locale, whatever the locale in force.
constexpr bool IsSpace(char c)
{
    return c == ' ' || (c >= '\t' && c <= '\r');
}

// The number at the start of a text, behind blanks; 0 if there is none. The decimal sign is always ".".
// A number beyond the type becomes the nearest value.
int ReadInt(std::string_view text);
double ReadDouble(std::string_view text);
// False, and the value stays, without a number in front.
bool ReadDouble(std::string_view text, double& value);
// Base 0 goes by the prefix: "0x" is hexadecimal, "0" octal. Base 16 accepts "0x".
long long ReadInteger(std::string_view text, int base);
long e_atol(const std::string& text, int base); // base 1 to 16; -1 for a wrong digit, 0 for a wrong base

double HalfUp(double v);     // 2.5 gives 3, -2.5 gives -2
int RoundHalfUp(double v);   // the same, limited to the range of int; NaN gives 0
int RoundHalfAway(double v); // -2.5 gives -3; limited in the same way
int ToInt(double v);         // cuts toward zero; limited in the same way

// A separated list, built item by item.
class Paramlist
{
public:
    explicit Paramlist(char separator = cValListSep) : m_separator(separator) {}
    void Insert(const std::string& item);
    void Reset();
    const std::string& GetString() const { return m_text; }

private:
    std::string m_text;
    bool m_isFirst = true;
    char m_separator;
};

std::string JoinList(std::initializer_list<std::string> items, char separator = cValListSep);

// The fields of a command text in order. A field that the text does not have gives the default.
class FieldReader
{
public:
    explicit FieldReader(const std::string& text, char separator = cValListSep);

    int Count() const { return static_cast<int>(m_fields.size()); } // of the whole text
    bool HasNext(std::size_t fields = 1) const { return m_next + fields <= m_fields.size(); }
    std::string Text(const std::string& otherwise = "");
    int Int(int otherwise = 0);
    double Double(double otherwise = 0);

    // The next text. One with a leading "\" may hold separators: it takes all but the last `after` fields,
    // at least one. The "\" stays, for DtAutoMbText.
    std::string Literal(int after);

private:
    const std::string* Next();

    std::vector<std::string> m_fields;
    std::size_t m_next = 0;
    char m_separator;
};

struct FileLoader
{
    // Reads a whole file into an empty buffer. Failures are told on the standard output, and the buffer
    // stays empty.
    static bool Read(const char* path, cpp_buf_t& buffer);
};

std::unique_ptr<char[]> ReplicateText(const char* text);
