#include "pf/iact_SH_Base.h"

#include "foundation/geometry.h"
#include "foundation/logger.h"
#include "pf/item_list.h"
#include "pf/list_requests.h"

#include <utility>

Iact_SH_Base::Iact_SH_Base(const void* context) : ConnectionOwner("Iact_SH_Base", context) {}

Iact_SH_Base::~Iact_SH_Base()
{
    deleteJobs();
}

void Iact_SH_Base::attach()
{
    Trace() << "attach()" << endl;
    DoDisable(&m_rep);
    m_rep.Attach();
}

void Iact_SH_Base::deactivate(bool destroyed, bool isPageClosed)
{
    m_jobs.LeavePage(isPageClosed);
    m_rep.EvDeactivate(destroyed, isPageClosed);
}

void Iact_SH_Base::abort()
{
    deleteJobs();
    m_rep.EvActionAbort();
}

std::unique_ptr<Job_t> Iact_SH_Base::createJob(Job_t::Kind kind, mrcrd* record, const Str& name, bool extra,
                                               bool required, const ItemInslist& items)
{
    Trace() << "createJob()" << endl;
    return std::make_unique<Job_t>(kind, record, name, extra, required, items);
}

bool Iact_SH_Base::addJob(std::unique_ptr<Job_t> job)
{
    const bool isAdded = job && m_jobs.Add(std::move(job));
    m_jobs.Signal();
    return isAdded;
}

void Iact_SH_Base::select(const mstr& names)
{
    addJob(createJob(Job_t::Select, nullptr, Str(), false, false, ItemInslist(names)));
}

void Iact_SH_Base::selectAll(bool all)
{
    const Job_t::Kind kind = all ? Job_t::SelAll : Job_t::DeselAll;
    addJob(createJob(kind, nullptr, Str(), false, false, {}));
}

bool Iact_SH_Base::hasPendingUpdate() const
{
    return m_jobs.Has([](const Job_t& job) { return job.kind == Job_t::UpdateVal; });
}

bool Iact_SH_Base::hasRequiredJobs() const
{
    return m_jobs.Has([](const Job_t& job) { return job.required; });
}

void Iact_SH_Base::deleteJobs()
{
    Trace() << "deleteJobs()" << endl;
    m_jobs.DeleteAll();
}

void Iact_SH_Base::deleteActiveJobs()
{
    Trace() << "deleteActiveJobs()" << endl;
    m_jobs.DeleteActions();
}

bool Iact_SH_Base::DoSuppress(IactRep* rep, bool destroyed)
{
    const bool asked = ConnectionOwner::DoSuppress(rep, destroyed);
    if (destroyed) {
        m_jobs.DeleteQueries();
        OnDeleteItems();
    }
    return asked;
}

bool Iact_SH_Base::ProcessAction(IactRep*)
{
    Trace() << "ProcessAction()" << endl;
    Trace() << "findValidJob()" << endl;
    return m_jobs.ProcessAction();
}

void Iact_SH_Base::DoEnable(IactRep*)
{
    OnEnable(true);
}

void Iact_SH_Base::DoDisable(IactRep*)
{
    deleteActiveJobs();
    OnEnable(false);
}

void Iact_SH_Base::DoOpen(IactRep*)
{
    OnOpen(true);
}

void Iact_SH_Base::DoClose(IactRep*)
{
    m_active = false;
    OnDeleteItems();
    OnOpen(false);
}

void Iact_SH_Base::DoActionComplete(IactRep*, int result)
{
    if (m_jobs.DoActionComplete(result))
        Trace() << "removeFrontJob()" << endl;
}

void Iact_SH_Base::RequestInitData(IactRep*, bool newInit)
{
    DbgLog() << "Iact_SH_Base::RequestInitData[" << m_rep.GetName() << "] new_init=" << newInit << endl;
    m_jobs.DeleteQueries();
    FetchSheetDim();
    adaptSheet_getSheetoffs(&m_rep.client, &m_sheetOffsX);
    adaptSheet_getCylwidth(&m_rep.client, &m_cylwidth);
    const Mstr before = m_items;
    adaptSheet_getItemlist(&m_rep.client, &m_items);
    const bool sameOrder = !m_keepItemOrder || mstrrep_cmp(&before, &m_items) == 0;

    OnSetSheetDim(true);
    OnSetSheetOffsX(true);
    OnSetCylwidth(true);
    Mstr added;
    Mstr removed;
    if (!newInit && sameOrder && !compareItemlist(m_items, added, removed)) {
        OnRefreshItems();
    } else {
        OnDeleteItems();
        OnProcessItemList(m_items, Mstr());
    }
    m_active = true;
}

void Iact_SH_Base::IfClose(IactRep* rep)
{
    deleteJobs();
    mstr_clear(&m_items);
    ConnectionOwner::IfClose(rep);
}

void Iact_SH_Base::IfData(IactRep* /*rep*/, IactData what)
{
    switch (what) {
    case IactData::List:
        return IfSheetList();
    case IactData::State:
        return IfSheetState();
    case IactData::Value:
        return IfSheetValue();
    case IactData::Sheetdim:
        return IfSheetSheetdim();
    case IactData::Sheetoffs:
        return IfSheetSheetoffs();
    default: // a sheet has no others
        break;
    }
}

void Iact_SH_Base::IfSheetList()
{
    if (!IsActivated("IfSheetList"))
        return;
    const Mstr before = m_items;
    adaptSheet_getItemlist(&m_rep.client, &m_items);
    Mstr added;
    Mstr removed;
    if (!compareItemlist(m_items, added, removed) || m_keepItemOrder)
        KeepOrder(before, m_items, added, removed);
    OnProcessItemList(added, removed);
}

void Iact_SH_Base::IfSheetState()
{
    if (!IsActivated("IfSheetState"))
        return;
    Mstr names;
    adaptSheet_getStatediff(&m_rep.client, &names);
    OnStateDiff(names);
}

void Iact_SH_Base::IfSheetValue()
{
    if (!IsActivated("IfSheetValue"))
        return;
    Mstr names;
    adaptSheet_getValuediff(&m_rep.client, &names);
    OnValueDiff(names);
}

void Iact_SH_Base::IfSheetSheetdim()
{
    IsActivated("IfSheetDim");
    const dpnt before = m_sheetDim;
    FetchSheetDim();
    OnSetSheetDim(m_sheetDim.x != before.x || m_sheetDim.y != before.y);
}

// A getter that fails gives 0, by which sizes are divided.
void Iact_SH_Base::FetchSheetDim()
{
    adaptSheet_getSheetdim(&m_rep.client, &m_sheetDim);
    for (double* side : {&m_sheetDim.x, &m_sheetDim.y})
        if (*side == 0)
            *side = 1;
}

void Iact_SH_Base::IfSheetSheetoffs()
{
    IsActivated("IfSheetOffs");
    const double before = m_sheetOffsX;
    adaptSheet_getSheetoffs(&m_rep.client, &m_sheetOffsX);
    OnSetSheetOffsX(!geometry::Equal(m_sheetOffsX, before));
}

// The items may have gone since the query was refused, or since the operator has touched them.
bool Iact_SH_Base::PrepareJob(Job_t& job)
{
    return (!job.retry && job.kind != Job_t::Select) ||
           job.KeepItems([this](const str& item) { return IsListed(m_items, item); });
}

void Iact_SH_Base::SendJob(const Job_t& job)
{
    if (job.kind != Job_t::UpdateVal) {
        SendListJob(m_rep.client, kSheetRequests, job);
        return;
    }
    DbgLog() << "Job_t::UpdateVal" << endl;
    adaptSheet_updatevalue(&m_rep.client, job.record);
}

void Iact_SH_Base::CompleteJob(const Job_t& job, int code)
{
    if (code != 0)
        return; // the machine was busy: marks must not vanish
    if (job.kind == Job_t::GetState)
        OnStateReceived(*job.record);
    else if (job.kind < Job_t::GetState)
        OnValueReceived(*job.record, &job.items, job.name, job.kind == Job_t::GetValRefresh, job.extra);
    else if (job.kind == Job_t::UpdateVal)
        OnUpdateTaken(*job.record);
}

bool Iact_SH_Base::IsActivated(const char* callback) const
{
    Trace() << callback << "() - activated=" << m_rep.IsActivated() << endl;
    return m_rep.IsActivated();
}
