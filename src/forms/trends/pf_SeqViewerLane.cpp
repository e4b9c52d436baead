#include "forms/trends/pf_SeqViewerLane.h"

#include "foundation/data_typ.h"
#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "pf/find_entry.h"

PfSeqViewerLane::PfSeqViewerLane(RuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : PfSeqField("PfSeqViewerLane", runtime, owner, name)
{
    m_field.type = class_dbInt16.type;
}

void PfSeqViewerLane::SetAttr(const std::string& key, const std::string& value)
{
    Trace(&m_connection) << "SetAttr()" << endl;
    SetKey({}, key, value,
           {{"object_name", m_widget},
            {"table_title", m_field.name},
            {"col_data_ass", m_colourAssigns},
            {"iact_name", m_connection}});
}

int PfSeqViewerLane::Measure()
{
    int points = 0;
    return DtInt::StrToValue(m_widget.GetIfPresent(nQualityPoints), points);
}

void PfSeqViewerLane::Clear()
{
    m_widget->SetValue(nLaneClear, nYes);
}

// The widget puts each new colour first: the newest entry comes last.
void PfSeqViewerLane::ValueReceived(const mrcrd& rows)
{
    for (int row = 0; row < rows.count(); ++row) {
        std::int16_t value = 0;
        std::string colour;
        if (mrcrdrep_getvalue(&rows, row, class_dbInt16, m_field.name.c_str(), &value) >= 0)
            colour = GetDataFromAss(value);
        m_widget->SetValue(nQualityColor, colour.empty() ? "ColMainFrame" : colour);
    }
}

std::string PfSeqViewerLane::GetDataFromAss(int value) const
{
    const auto found = FindEntry(m_colourAssigns, 2, "PfSeqViewerLane::GetDataKey",
                                 [value](const std::string& key) { return ReadInt(key) == value; });
    return found.empty() ? std::string() : found[1];
}
