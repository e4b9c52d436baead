#include "forms/paging/pf_ListBrowserNew.h"

#include "foundation/logger.h"
#include "foundation/utils.h"
#include "pf/item_list.h"
#include "pf/list_requests.h"

#include <algorithm>

PfListBrowserNew::PfListBrowserNew(const char* className, RuntimeIf* runtime, NamedObj* owner,
                                   const std::string& name)
    : PfBase(runtime, owner, name), ConnectionOwner(className, runtime->GetContext())
{
}

void PfListBrowserNew::ConfigEnd()
{
    DoDisable(&m_connection);
    m_connection.Attach();
    OnAttachCallbacks();
    OnCreateTables();
}

void PfListBrowserNew::RequestInitData(IactRep* rep, bool newInit)
{
    Trace(rep) << "RequestInitData() new_init=" << newInit << endl;
    m_jobs.DeleteQueries();
    adaptListBrowser_getItemlist(&m_connection.client, &m_Itemlist);
    CleanJoblist(); // the selector may have offered items that went while it was hidden
    if (!newInit && !DifferentItemlist(m_Itemlist)) {
        RefreshItems();
        return;
    }
    DeleteItems();
    ProcessItemList(Mstr(m_Itemlist), Mstr());
}

void PfListBrowserNew::IfListBrowserList()
{
    const Mstr before = m_Itemlist;
    adaptListBrowser_getItemlist(&m_connection.client, &m_Itemlist);
    if (mstrrep_cmp(&before, &m_Itemlist) == 0)
        return;
    Mstr added, removed;
    mstr_diff(&m_Itemlist, &before, &added);
    mstr_diff(&before, &m_Itemlist, &removed);
    KeepOrder(before, m_Itemlist, added, removed);
    ProcessItemList(added, removed);
}

void PfListBrowserNew::IfClose(IactRep* rep)
{
    DeleteJobs();
    mstr_clear(&m_Itemlist);
    rep->EvClose();
}

void PfListBrowserNew::IfData(IactRep* rep, IactData what)
{
    Trace(rep) << "IfData() - activated=" << rep->IsActivated() << endl;
    if (!rep->IsActivated())
        return;
    Mstr items;
    switch (what) {
    case IactData::List:
        IfListBrowserList();
        break;
    case IactData::State:
        adaptListBrowser_getStatediff(&m_connection.client, &items);
        ProcessStateDiff(items);
        break;
    case IactData::Value:
        adaptListBrowser_getValuediff(&m_connection.client, &items);
        ProcessValueDiff(items);
        break;
    case IactData::Cursor:
        CursorChg();
        break;
    default:
        break;
    }
}

void PfListBrowserNew::Hide(bool destroyed, bool isPageClosed)
{
    m_jobs.LeavePage(isPageClosed);
    OnQueriesDropped();
    m_connection.EvDeactivate(destroyed, isPageClosed);
}

bool PfListBrowserNew::DoSuppress(IactRep* rep, bool destroyed)
{
    const bool isAsked = ConnectionOwner::DoSuppress(rep, destroyed);
    if (destroyed)
        DeleteItems();
    return isAsked;
}

void PfListBrowserNew::JobAdd(Job_t::Kind kind, const ItemInslist& items, mrcrd* record, const Str& name)
{
    m_jobs.Add(std::make_unique<Job_t>(kind, record, name, false, false, items));
    m_jobs.Signal();
}

bool PfListBrowserNew::HasJobs(Job_t::Kind kind) const
{
    return m_jobs.Has([kind](const Job_t& job) { return job.kind == kind; });
}

void PfListBrowserNew::KeepQueries(const std::unordered_set<std::string>& items)
{
    m_jobs.KeepItems([&items](const str& item) { return items.contains(ToString(item)); });
}

void PfListBrowserNew::CleanJoblist()
{
    m_jobs.Clean([this](const Job_t& job) {
        return job.kind >= Job_t::Select && (job.name.len == 0 || IsListed(m_Itemlist, job.name)) &&
               std::ranges::all_of(job.items,
                                   [this](const Strpair& item) { return IsListed(m_Itemlist, item.first); });
    });
    OnQueriesDropped();
}

void PfListBrowserNew::DeleteActiveJobs()
{
    Trace(&m_connection) << "DeleteActiveJobs()" << endl;
    m_jobs.DeleteActions();
}

void PfListBrowserNew::DeleteJobs()
{
    Trace(&m_connection) << "DeleteJobs()" << endl;
    m_jobs.DeleteAll();
    OnQueriesDropped();
}

Str PfListBrowserNew::GetCursor()
{
    Str cursor;
    adaptListBrowser_getCursor(&m_connection.client, &cursor);
    return cursor;
}

bool PfListBrowserNew::ProcessAction(IactRep* rep)
{
    Trace(rep) << "ProcessAction()" << endl;
    return m_jobs.ProcessAction();
}

void PfListBrowserNew::DoActionComplete(IactRep*, int result)
{
    m_jobs.DoActionComplete(result);
}

bool PfListBrowserNew::PrepareJob(Job_t& job)
{
    return !job.retry || job.KeepItems([&](const str& item) { return IsStillWanted(job.kind, item); });
}

bool PfListBrowserNew::IsStillWanted(Job_t::Kind, const Str& item)
{
    return IsListed(m_Itemlist, item);
}

void PfListBrowserNew::SendJob(const Job_t& job)
{
    if (job.kind != Job_t::Cursor) {
        SendListJob(m_connection.client, kListBrowserRequests, job);
        return;
    }
    DbgLog() << "Job_t::Cursor  : " << job.name << endl;
    adaptListBrowser_setCursor(&m_connection.client, &job.name);
}

void PfListBrowserNew::CompleteJob(const Job_t& job, int code)
{
    if (job.kind == Job_t::GetVal || job.kind == Job_t::GetValRefresh)
        ValueReceived(job, code);
    else if (job.kind == Job_t::GetState && code == 0)
        StateReceived(*job.record);
    else if (job.kind == Job_t::Cursor && code != 0)
        CursorChg();
}
