#include "forms/trends/seq_fields.h"

#include "foundation/values.h"

#include <algorithm>
#include <utility>

bool SeqFields::Read(adaptSeqViewer& viewer)
{
    Mstr offered;
    adaptSeqViewer_getSeqlist(&viewer, &offered);
    return std::exchange(m_names, ToStrings(offered)) != m_names;
}

bool SeqFields::Has(const std::string& name) const
{
    return std::ranges::find(m_names, name) != m_names.end();
}
