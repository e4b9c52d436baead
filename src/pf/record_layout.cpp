#include "pf/record_layout.h"

#include "foundation/values.h"

bool SetRecordLayout(mrcrd& record, const std::vector<RecordField>& fields)
{
    Mstrpair pairs;
    mstrpair_resize(&pairs, static_cast<int>(fields.size()));
    for (std::size_t i = 0; i < fields.size(); ++i) {
        const Strpair field(fields[i].name, fields[i].type);
        mstrpair_set(&pairs, static_cast<int>(i), &field);
    }
    rcrddscr layout;
    return rcrddscr_set(&layout, &pairs) == 0 && mrcrd_redef(&record, &layout) == 0;
}

std::string ReadString(const mrcrd& record, int row, const std::string& field)
{
    Str text;
    mrcrdrep_getvalue(&record, row, class_dbString, field.c_str(), &text);
    return text;
}
