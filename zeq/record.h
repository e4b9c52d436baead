#pragma once

#include "zeq/value.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

struct image;

/// A field class: the type word of a field and the type of its values.
template <class T>
struct dbfield
{
    const char* type;
};

inline constexpr dbfield<str> class_dbString{"string"};
inline constexpr dbfield<std::int16_t> class_dbInt16{"int16"};
inline constexpr dbfield<std::int32_t> class_dbInt32{"int32"};
inline constexpr dbfield<std::uint32_t> class_dbUint32{"uint32"};
inline constexpr dbfield<double> class_dbDouble{"double"};
inline constexpr dbfield<bool> class_dbBool{"bool"};
inline constexpr dbfield<strpair> class_dbStrpair{"strpair"};
inline constexpr dbfield<rgb24> class_dbRgb24{"rgb24"};
inline constexpr dbfield<lpnt> class_dbLpnt{"lpnt"};
inline constexpr dbfield<lrect> class_dbLrect{"lrect"};
inline constexpr dbfield<dpnt> class_dbDpnt{"dpnt"};
inline constexpr dbfield<drect> class_dbDrect{"drect"};
inline constexpr dbfield<ymddate> class_dbYmddate{"ymddate"};
inline constexpr dbfield<hmstime> class_dbHmstime{"hmstime"};
inline constexpr dbfield<mstr> class_dbMstr{"mstr"};
inline constexpr dbfield<mstrpair> class_dbMstrpair{"mstrpair"};
inline constexpr dbfield<image> class_dbImage{"image"};

struct rcrdfield
{
    std::string name;
    std::string_view type; ///< the type word of one of the field classes
};

/// The layout of a record. Of two fields with one name the first counts.
struct rcrddscr
{
    std::vector<rcrdfield> fields;
};

struct rcrdattrdef
{
    const char* name;
    const char* type;
};

// Results are 0 for success and negative for failure. An unknown type word fails and leaves no fields.
int rcrddef_dscr_init(rcrddscr* layout, const rcrdattrdef* table); ///< the table ends with {nullptr, nullptr}
int rcrddscr_set(rcrddscr* layout, const mstrpair* fields);

struct dbvalue; // one field of one row; known to the library alone

/// Rows of one layout.
struct mrcrd
{
    mrcrd(const rcrddscr& layout = {});
    mrcrd(const mrcrd&);
    mrcrd(mrcrd&&) noexcept;
    mrcrd& operator=(const mrcrd&);
    mrcrd& operator=(mrcrd&&) noexcept;
    ~mrcrd();

    int count() const; ///< rows

    rcrddscr layout; ///< changed by `mrcrd_redef` alone
    std::vector<std::vector<dbvalue>> rows;
};

int mrcrd_redef(mrcrd* rows, const rcrddscr* layout); ///< copies the layout, drops the rows
void mrcrd_clear(mrcrd* rows);                        ///< drops the rows, keeps the layout
int mrcrd_resize(mrcrd* rows, int count);             ///< fields of new rows are unset

// These three exist for the field classes above. Variables are initialised before they are read into; a
// missing row or field, another type and, when reading, an unset field fail and leave the variable as it is.
template <class T>
int mrcrd_set(mrcrd* rows, int row, dbfield<T>, const char* field, const std::type_identity_t<T>* value);
template <class T>
int mrcrdrep_getvalue(const mrcrd* rows, int row, dbfield<T>, const char* field,
                      std::type_identity_t<T>* out);

/// The first row from `start` on whose field equals the key; none: `count()`.
template <class T>
int mrcrdrep_find(const mrcrd* rows, int start, dbfield<T>, const char* field,
                  const std::type_identity_t<T>* key);

// The same in text form, whatever the field's type. Images have none and fail. An unreadable text fails and
// leaves the field unset.
int mrcrd_settext(mrcrd* rows, int row, const char* field, const str* text);
int mrcrdrep_gettext(const mrcrd* rows, int row, const char* field, str* out);
