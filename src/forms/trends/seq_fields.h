#pragma once

#include <string>
#include <vector>

#include "pf/adapt.h"

// The fields that a sequence viewer offers. It may begin without any, and new entries may bring more.
class SeqFields
{
public:
    bool Read(adaptSeqViewer& viewer); // true: they are others than before
    bool Has(const std::string& name) const;

private:
    std::vector<std::string> m_names;
};
