/*
 * Fetches rows from the machine for a list or a sheet and hands them to a callback. Opening
 * registers, then each response leads to the next step: release, ask for all items, show the rows.
 * After that a change leads to a question for the changed items. One question runs at a time, and
 * m_step says which answer is awaited.
 */
#include "bench/by_hand/machine_rows.h"

#include "foundation/values.h"

// The calls of one kind of object. Both kinds have the same signatures, so the steps below are
// written once.
struct MachineRows::Kind
{
    explicit constexpr Kind(const char* name, decltype(&isheet_register) enter,
                            decltype(&isheet_release) release, decltype(&isheet_getItemlist) items,
                            decltype(&isheet_getValuediff) changes, decltype(&isheet_queryvalue) query)
        : spec{.kind = name,
               .port = [](void* rows) { return &static_cast<MachineRows*>(rows)->m_client; },
               .open = [](void* rows, const cltpspec*,
                          const void*) { static_cast<MachineRows*>(rows)->Open(); },
               .respond = [](void* rows, const cltpspec*,
                             const void*) { static_cast<MachineRows*>(rows)->Respond(); },
               .value = [](void* rows, const cltpspec*,
                           const void*) { static_cast<MachineRows*>(rows)->Change(); }},
          enter(enter), release(release), items(items), changes(changes), query(query)
    {
    }

    cltpspec spec;
    decltype(&isheet_register) enter;
    decltype(&isheet_release) release;
    decltype(&isheet_getItemlist) items, changes;
    decltype(&isheet_queryvalue) query;
};

constinit const MachineRows::Kind MachineRows::kList("ilistbrowser", ilistbrowser_register,
                                                     ilistbrowser_release, ilistbrowser_getItemlist,
                                                     ilistbrowser_getValuediff, ilistbrowser_queryvalue);
constinit const MachineRows::Kind MachineRows::kSheet("isheet", isheet_register, isheet_release,
                                                      isheet_getItemlist, isheet_getValuediff,
                                                      isheet_queryvalue);

MachineRows::MachineRows(const Kind& kind, const std::string& name, const rcrdattrdef* fields, Show show)
    : m_kind(kind), m_show(std::move(show))
{
    rcrddscr layout;
    rcrddef_dscr_init(&layout, fields);
    // The rows get their columns before the client is attached, so that they are ready for the
    // first answer.
    mrcrd_redef(&m_rows, &layout);
    cltp_spec_init(&kind.spec, this);
    str_assign(&m_client.name, name.c_str());
    cltp_attach(&kind.spec, this);
}

MachineRows::~MachineRows()
{
    cltp_spec_term(&m_kind.spec, this);
}

void MachineRows::Open()
{
    // Set before the call, so that a response finds the right step however soon it comes.
    m_step = Registering;
    m_kind.enter(&m_kind.spec, this, nullptr);
}

void MachineRows::Respond()
{
    if (m_step == Registering) {
        m_step = Releasing;
        m_kind.release(&m_kind.spec, this);
        return;
    }
    if (m_step == Releasing) {
        Ask(m_kind.items);
        return;
    }
    // Idle comes before Change, which would otherwise just note the change again and ask nothing.
    m_step = Idle;
    m_show(m_rows);
    if (m_hasChanged)
        Change();
}

void MachineRows::Change()
{
    // A change during a step is remembered and asked for after the rows are shown. Three changes
    // during one question set the flag once and lead to one further question.
    m_hasChanged = m_step != Idle;
    if (!m_hasChanged)
        Ask(m_kind.changes);
}

// Gets the names from the given call, all items or the changed ones, and queries their values into
// m_rows; Respond shows them when the answer is there.
void MachineRows::Ask(int (*items)(const cltpspec*, void*, mstr*))
{
    m_step = Asking;
    Mstr names;
    const Str table;
    items(&m_kind.spec, this, &names);
    m_kind.query(&m_kind.spec, this, &names, &table, &m_rows);
}
