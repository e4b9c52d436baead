#pragma once

#include <functional>
#include <string>

#include "zeq/client.h"
#include "zeq/record.h"

// The items of a list or a sheet in the machine: all of them at first, then those that have changed.
class MachineRows
{
public:
    struct Kind;
    static const Kind kList, kSheet;

    using Show = std::function<void(const mrcrd&)>;

    // The fields end with {nullptr, nullptr}.
    MachineRows(const Kind& kind, const std::string& name, const rcrdattrdef* fields, Show show);
    ~MachineRows();
    MachineRows(const MachineRows&) = delete;

private:
    void Open();
    void Respond();
    void Change();
    void Ask(int (*items)(const cltpspec*, void*, mstr*));

    const Kind& m_kind;
    cltp m_client;
    mrcrd m_rows;
    Show m_show;
    enum { Registering, Releasing, Asking, Idle } m_step = Registering;
    bool m_hasChanged = false; // while an answer was on its way
};
