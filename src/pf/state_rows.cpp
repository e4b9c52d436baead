#include "pf/state_rows.h"

#include "foundation/values.h"
#include "pf/record_layout.h"

namespace {

constexpr char kName[] = "ItemName";
constexpr char kState[] = "ItemState";

} // namespace

void SetStateLayout(mrcrd& record)
{
    SetRecordLayout(record, {{kName, class_dbString.type}, {kState, class_dbInt16.type}});
}

std::vector<StateRow> GetStateRows(const mrcrd& record)
{
    std::vector<StateRow> rows;
    for (int row = 0; row < record.count(); ++row) {
        std::int16_t state = 0;
        mrcrdrep_getvalue(&record, row, class_dbInt16, kState, &state);
        rows.push_back({ReadString(record, row, kName), state});
    }
    return rows;
}
