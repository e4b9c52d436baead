#pragma once

#include <string>
#include <vector>

#include "forms/trends/pf_SeqField.h"

// "pfSeqViewerLane": shows how a lane of the inspection did lately, as a strip of points. Each value of the
// machine has its colour.
class PfSeqViewerLane : public PfSeqField
{
public:
    static constexpr char ClassName[] = "pfSeqViewerLane";

    PfSeqViewerLane(RuntimeIf* runtime, NamedObj* owner, const std::string& name);

    void SetAttr(const std::string& key, const std::string& value) override;

private:
    int Measure() override;
    void Clear() override;
    void ValueReceived(const mrcrd& rows) override;
    std::string GetDataFromAss(int value) const;

    std::vector<std::string> m_colourAssigns;
};
