/*
 * Bridges configured field lists and the record library: one function builds a record's layout,
 * the others read text fields row by row.
 */
#include "pf/record_layout.h"

#include "foundation/values.h"

#include <set>

bool SetRecordLayout(mrcrd& record, const std::vector<RecordField>& fields)
{
    Mstrpair pairs;
    mstrpair_resize(&pairs, static_cast<int>(fields.size()));
    for (std::size_t i = 0; i < fields.size(); ++i) {
        const Strpair field(fields[i].name, fields[i].type);
        mstrpair_set(&pairs, static_cast<int>(i), &field);
    }
    rcrddscr layout;
    // The record is redefined only after the layout has been built, so a failure there doesn't
    // touch it.
    return rcrddscr_set(&layout, &pairs) == 0 && mrcrd_redef(&record, &layout) == 0;
}

std::string ReadString(const mrcrd& record, int row, const std::string& field)
{
    Str text;
    mrcrdrep_getvalue(&record, row, class_dbString, field.c_str(), &text);
    return text;
}

std::vector<std::string> WithoutRow(const mrcrd& record, const std::string& field,
                                    std::vector<std::string> names)
{
    std::set<std::string> found;
    for (int row = 0; row < record.count(); ++row)
        found.insert(ReadString(record, row, field));
    // With names A, B, C and a row holding B, A and C remain in their order; duplicates among them
    // stay.
    std::erase_if(names, [&found](const std::string& name) { return found.contains(name); });
    return names;
}
