#include "foundation/rcrd_rdr.h"

#include "foundation/logger.h"

#include <type_traits>

namespace {

// What a field's value is read into.
template <class Value>
struct Variable
{
    using Type = Value;
};
template <>
struct Variable<str>
{
    using Type = Str;
};
template <>
struct Variable<strpair>
{
    using Type = Strpair;
};
template <>
struct Variable<mstr>
{
    using Type = Mstr;
};
template <>
struct Variable<mstrpair>
{
    using Type = Mstrpair;
};

template <class Value>
const Value* ValuePtr(dbfield<Value>);

// The text of one field: kClass is its field class, kToStr the conversion of its value.
template <const auto& kClass, auto kToStr>
std::string FieldText(const Mrcrd& record, int row, const char* field)
{
    using Value = std::remove_cvref_t<decltype(*ValuePtr(kClass))>;
    typename Variable<Value>::Type value{};
    Str text;
    if (mrcrdrep_getvalue(&record, row, kClass, field, &value) >= 0)
        kToStr(&text, &value);
    return text;
}

int ImageSize(str* out, const image* picture)
{
    const lpnt size{picture->width, picture->height};
    return lpnt_to_str(out, &size);
}

// Adapts the conversions that take their value as it is, integers with their base.
template <auto kToStr, class Value, int... kBase>
int ByValue(str* out, const Value* value)
{
    return kToStr(out, *value, kBase...);
}

class FieldRdr : public MrcrdReader
{
public:
    using Text = std::string (*)(const Mrcrd&, int row, const char* field);

    constexpr FieldRdr(const char* type, Text text, const char* prefix = "")
        : type(type), m_text(text), m_prefix(prefix)
    {
    }

    std::string Read(const Mrcrd& record, unsigned index, const Str& field) const override
    {
        return m_prefix + m_text(record, static_cast<int>(index), str_text(&field));
    }

    const char* type;

private:
    Text m_text;
    const char* m_prefix; // stands there even if the field can't be read
};

constinit const FieldRdr kReaders[] = {
    {"string", FieldText<class_dbString, str_copy>},
    {"int16", FieldText<class_dbInt16, ByValue<int16_to_str, std::int16_t, 10>>},
    {"int32", FieldText<class_dbInt32, ByValue<int32_to_str, std::int32_t, 10>>},
    {"double", FieldText<class_dbDouble, ByValue<double_to_str, double>>},
    {"uint32", FieldText<class_dbUint32, ByValue<uint32_to_str, std::uint32_t, 10>>},
    {"bool", FieldText<class_dbBool, ByValue<bool_to_str, bool>>},
    {"strpair", FieldText<class_dbStrpair, strpair_to_str>},
    {"rgb24", FieldText<class_dbRgb24, rgb24_to_str>},
    {"lpnt", FieldText<class_dbLpnt, lpnt_to_str>},
    {"lrect", FieldText<class_dbLrect, lrect_to_str>},
    {"dpnt", FieldText<class_dbDpnt, dpnt_to_str>},
    {"drect", FieldText<class_dbDrect, drect_to_str>},
    {"ymddate", FieldText<class_dbYmddate, ymddate_to_str>},
    {"hmstime", FieldText<class_dbHmstime, hmstime_to_str>},
    {"mstr", FieldText<class_dbMstr, [](str* out, const mstr* list) { return mstr_tostr(list, out); }>},
    {"mstrpair",
     FieldText<class_dbMstrpair, [](str* out, const mstrpair* list) { return mstrpair_tostr(list, out); }>},
    {"image", FieldText<class_dbImage, ImageSize>, "**image** size= "},
};

} // namespace

void MrcrdReaderFactory::ClassInit()
{
    DbgLog() << "MrcrdReaderFactory init" << endl;
}

void MrcrdReaderFactory::ClassDeinit()
{
    DbgLog() << "MrcrdReaderFactory deinit" << endl;
}

const MrcrdReader* MrcrdReaderFactory::GetReader(const std::string& type)
{
    for (const FieldRdr& reader : kReaders)
        if (type == reader.type)
            return &reader;
    return nullptr;
}
