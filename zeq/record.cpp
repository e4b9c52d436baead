#include "zeq/record.h"

#include "zeq/image.h"

#include <algorithm>
#include <exception>
#include <tuple>
#include <utility>
#include <variant>

namespace {

void Copy(str& to, const str& from)
{
    str_copy(&to, &from);
}
void Copy(mstr& to, const mstr& from)
{
    mstr_copy(&to, &from);
}
void Copy(mstrpair& to, const mstrpair& from)
{
    mstrpair_copy(&to, &from);
}

void Copy(strpair& to, const strpair& from)
{
    str_copy(&to.first, &from.first);
    str_copy(&to.second, &from.second);
}

template <class T>
void Copy(T& to, const T& from)
{
    to = from;
}

void Term(str& v)
{
    str_term(&v);
}
void Term(strpair& v)
{
    strpair_term(&v);
}
void Term(mstr& v)
{
    mstr_term(&v);
}
void Term(mstrpair& v)
{
    mstrpair_term(&v);
}

template <class T>
void Term(T&)
{
}

auto Parts(const lpnt& v)
{
    return std::tie(v.x, v.y);
}
auto Parts(const dpnt& v)
{
    return std::tie(v.x, v.y);
}
auto Parts(const lrect& v)
{
    return std::tie(v.left, v.top, v.right, v.bottom);
}
auto Parts(const drect& v)
{
    return std::tie(v.left, v.top, v.right, v.bottom);
}
auto Parts(const image& v)
{
    return std::tie(v.width, v.height, v.pixels);
}

template <class T>
auto Parts(const T& v)
{
    return std::tie(v);
}

template <class T>
bool Equal(const T& a, const T& b)
{
    return Parts(a) == Parts(b);
}

bool Equal(const str& a, const str& b)
{
    return str_equal(&a, &b);
}
bool Equal(const strpair& a, const strpair& b)
{
    return Equal(a.first, b.first) && Equal(a.second, b.second);
}
bool Equal(const mstr& a, const mstr& b)
{
    return mstrrep_cmp(&a, &b) == 0;
}

bool Equal(const mstrpair& a, const mstrpair& b)
{
    return std::equal(a.elm, a.elm + a.count, b.elm, b.elm + b.count,
                      [](const strpair& x, const strpair& y) { return Equal(x, y); });
}

// A value that copies deeply and frees itself, also one of the plain C types.
template <class T>
struct Owned
{
    Owned() = default;
    explicit Owned(const T& from) { Copy(value, from); }
    Owned(const Owned& other) : Owned(other.value) {}
    Owned(Owned&& other) noexcept : value(std::exchange(other.value, T{})) {}
    Owned& operator=(Owned other) noexcept
    {
        std::swap(value, other.value);
        return *this;
    }
    ~Owned() { Term(value); }

    T value{};
};

} // namespace

struct dbvalue
{
    std::variant<std::monostate, Owned<str>, Owned<std::int16_t>, Owned<std::int32_t>, Owned<std::uint32_t>,
                 Owned<double>, Owned<bool>, Owned<strpair>, Owned<rgb24>, Owned<lpnt>, Owned<lrect>,
                 Owned<dpnt>, Owned<drect>, Owned<ymddate>, Owned<hmstime>, Owned<mstr>, Owned<mstrpair>,
                 Owned<image>>
        value;
};

namespace {

// A field's value as text and back.
struct FieldType
{
    std::string_view word;
    int (*write)(str* out, const dbvalue& field);
    int (*read)(const str* in, dbvalue& field);
};

template <auto kWrite, auto kRead, class T>
constexpr FieldType Type(dbfield<T> type)
{
    return {type.type,
            [](str* out, const dbvalue& field) {
                const auto* owned = std::get_if<Owned<T>>(&field.value);
                return owned ? kWrite(out, &owned->value) : -1;
            },
            [](const str* in, dbvalue& field) {
                field.value = std::monostate();
                Owned<T> read;
                if (kRead(in, &read.value) < 0)
                    return -1;
                field.value = std::move(read);
                return 0;
            }};
}

template <auto kWrite>
constexpr auto kDecimal = [](str* out, const auto* v) { return kWrite(out, *v, 10); };

template <auto kWrite>
constexpr auto kByValue = [](str* out, const auto* v) { return kWrite(out, *v); };

template <auto kSwapped>
constexpr auto kOtherWay = [](auto* first, auto* second) { return kSwapped(second, first); };

constexpr auto kNone = [](const void*, const void*) { return -1; };

constexpr FieldType kTypes[] = {
    Type<str_copy, kOtherWay<str_copy>>(class_dbString),
    Type<kDecimal<int16_to_str>, str_to_int16>(class_dbInt16),
    Type<kDecimal<int32_to_str>, str_to_int32>(class_dbInt32),
    Type<kDecimal<uint32_to_str>, str_to_uint32>(class_dbUint32),
    Type<kByValue<double_to_str>, str_to_double>(class_dbDouble),
    Type<kByValue<bool_to_str>, str_to_bool>(class_dbBool),
    Type<strpair_to_str, str_to_strpair>(class_dbStrpair),
    Type<rgb24_to_str, str_to_rgb24>(class_dbRgb24),
    Type<lpnt_to_str, str_to_lpnt>(class_dbLpnt),
    Type<lrect_to_str, str_to_lrect>(class_dbLrect),
    Type<dpnt_to_str, str_to_dpnt>(class_dbDpnt),
    Type<drect_to_str, str_to_drect>(class_dbDrect),
    Type<ymddate_to_str, str_to_ymddate>(class_dbYmddate),
    Type<hmstime_to_str, str_to_hmstime>(class_dbHmstime),
    Type<kOtherWay<mstr_tostr>, kOtherWay<mstr_from_str>>(class_dbMstr),
    Type<kOtherWay<mstrpair_tostr>, kOtherWay<mstrpair_from_str>>(class_dbMstrpair),
    Type<kNone, kNone>(class_dbImage),
};

const FieldType* FindType(std::string_view word)
{
    const auto found = std::ranges::find(kTypes, word, &FieldType::word);
    return found == std::end(kTypes) ? nullptr : found;
}

// Adds a field; an unknown type word takes all fields away.
bool AddField(rcrddscr& layout, const char* name, const char* word)
{
    const FieldType* type = FindType(word ? word : "");
    if (type)
        layout.fields.push_back({name, type->word});
    else
        layout.fields.clear();
    return type;
}

// The place of a field in the rows, -1 when there is none.
int FieldIndex(const mrcrd* rows, const char* name)
{
    const auto& fields = rows->layout.fields;
    const auto found = std::ranges::find(fields, std::string_view(name ? name : ""), &rcrdfield::name);
    return found == fields.end() ? -1 : static_cast<int>(found - fields.begin());
}

template <class Rows>
auto FindField(Rows* rows, int row, const char* name, std::string_view type = {})
    -> decltype(&rows->rows[0][0])
{
    if (!rows || row < 0 || row >= rows->count())
        return nullptr;
    const int index = FieldIndex(rows, name);
    if (index < 0 || (!type.empty() && rows->layout.fields[index].type != type))
        return nullptr;
    return &rows->rows[row][index];
}

} // namespace

int rcrddef_dscr_init(rcrddscr* layout, const rcrdattrdef* table)
{
    layout->fields.clear();
    for (; table && table->name; ++table)
        if (!AddField(*layout, table->name, table->type))
            return -1;
    return 0;
}

int rcrddscr_set(rcrddscr* layout, const mstrpair* fields)
{
    layout->fields.clear();
    for (int i = 0; fields && i < fields->count; ++i)
        if (!AddField(*layout, str_text(&fields->elm[i].first), str_text(&fields->elm[i].second)))
            return -1;
    return 0;
}

mrcrd::mrcrd(const rcrddscr& fields) : layout(fields) {}
mrcrd::mrcrd(const mrcrd&) = default;
mrcrd::mrcrd(mrcrd&&) noexcept = default;
mrcrd& mrcrd::operator=(const mrcrd&) = default;
mrcrd& mrcrd::operator=(mrcrd&&) noexcept = default;
mrcrd::~mrcrd() = default;

int mrcrd::count() const
{
    return static_cast<int>(rows.size());
}

int mrcrd_redef(mrcrd* rows, const rcrddscr* layout)
{
    if (!rows)
        return -1;
    rows->rows.clear();
    rows->layout = layout ? *layout : rcrddscr();
    return 0;
}

void mrcrd_clear(mrcrd* rows)
{
    if (rows)
        rows->rows.clear();
}

int mrcrd_resize(mrcrd* rows, int count)
{
    if (!rows || count < 0)
        return -1;
    try {
        rows->rows.resize(static_cast<std::size_t>(count), std::vector<dbvalue>(rows->layout.fields.size()));
    } catch (const std::exception&) { // too many
        return -1;
    }
    return 0;
}

template <class T>
int mrcrd_set(mrcrd* rows, int row, dbfield<T> type, const char* field, const std::type_identity_t<T>* value)
{
    dbvalue* const found = FindField(rows, row, field, type.type);
    if (!found || !value)
        return -1;
    found->value = Owned<T>(*value);
    return 0;
}

template <class T>
int mrcrdrep_getvalue(const mrcrd* rows, int row, dbfield<T> type, const char* field,
                      std::type_identity_t<T>* out)
{
    const dbvalue* const found = FindField(rows, row, field, type.type);
    const auto* const owned = found ? std::get_if<Owned<T>>(&found->value) : nullptr;
    if (!owned || !out)
        return -1;
    Copy(*out, owned->value);
    return 0;
}

template <class T>
int mrcrdrep_find(const mrcrd* rows, int start, dbfield<T> type, const char* field,
                  const std::type_identity_t<T>* key)
{
    if (!rows)
        return 0;
    for (int row = std::max(start, 0); key && row < rows->count(); ++row) {
        const dbvalue* const found = FindField(rows, row, field, type.type);
        const auto* const owned = found ? std::get_if<Owned<T>>(&found->value) : nullptr;
        if (owned && Equal(owned->value, *key))
            return row;
    }
    return rows->count();
}

#define FIELD_CLASS(T)                                                                                       \
    template int mrcrd_set(mrcrd*, int, dbfield<T>, const char*, const std::type_identity_t<T>*);            \
    template int mrcrdrep_getvalue(const mrcrd*, int, dbfield<T>, const char*, std::type_identity_t<T>*);    \
    template int mrcrdrep_find(const mrcrd*, int, dbfield<T>, const char*, const std::type_identity_t<T>*);

FIELD_CLASS(str)
FIELD_CLASS(std::int16_t)
FIELD_CLASS(std::int32_t)
FIELD_CLASS(std::uint32_t)
FIELD_CLASS(double)
FIELD_CLASS(bool)
FIELD_CLASS(strpair)
FIELD_CLASS(rgb24)
FIELD_CLASS(lpnt)
FIELD_CLASS(lrect)
FIELD_CLASS(dpnt)
FIELD_CLASS(drect)
FIELD_CLASS(ymddate)
FIELD_CLASS(hmstime)
FIELD_CLASS(mstr)
FIELD_CLASS(mstrpair)
FIELD_CLASS(image)

int mrcrd_settext(mrcrd* rows, int row, const char* field, const str* text)
{
    dbvalue* const found = FindField(rows, row, field);
    return found ? FindType(rows->layout.fields[FieldIndex(rows, field)].type)->read(text, *found) : -1;
}

int mrcrdrep_gettext(const mrcrd* rows, int row, const char* field, str* out)
{
    const dbvalue* const found = FindField(rows, row, field);
    return found ? FindType(rows->layout.fields[FieldIndex(rows, field)].type)->write(out, *found) : -1;
}
