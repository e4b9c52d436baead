#include "forms/lists/pf_ListBrowser.h"

#include "foundation/logger.h"
#include "pf/list_requests.h"
#include "pf/socket_holder.h"

#include <algorithm>
#include <string_view>
#include <utility>

PfListBrowser::PfListBrowser(const char* className, Wanted wanted, RuntimeIf* runtime, NamedObj* owner,
                             const std::string& name)
    : PfBase(runtime, owner, name), ConnectionOwner(className, runtime->GetContext()), m_wanted(wanted)
{
    SetStateLayout(m_states);
}

void PfListBrowser::ConfigEnd()
{
    Trace(&m_connection) << "ConfigEnd()" << endl;
    DoDisable(&m_connection);
    m_connection.Attach();
    AttachCallbacks();
}

void PfListBrowser::Show()
{
    if (!m_connection.IsActivated())
        DeleteActiveJobs(); // chosen before the page was closed
    m_connection.EvActivate(true);
}

void PfListBrowser::Hide(PfSocket* socket)
{
    m_connection.EvDeactivate(socket->IsDestroyed());
}

void PfListBrowser::ProcessItemList(const mstr& added, const mstr& removed)
{
    const auto alive = Alive();
    for (const std::string& item : ToStrings(removed)) {
        DbgLog() << "del item ->" << item << "<-" << endl;
        if (m_items.erase(item) == 0)
            continue;
        ItemGoes(item);
        if (alive.expired())
            return;
    }
    for (const std::string& item : ToStrings(added)) {
        DbgLog() << "create item ->" << item << "<-" << endl;
        const bool isVisible = ItemComes(item);
        if (alive.expired())
            return;
        m_items[item] = {isVisible, m_nextPlace++};
    }
    if (added.count > 0 && m_wanted == ValuesAndStates)
        JobAdd(Job_t::GetVal, ItemInslist(added));
    if (added.count > 0)
        JobAdd(Job_t::GetState, ItemInslist(added));
    SockCheckEnable();
}

bool PfListBrowser::ItemVisible(const std::string& item) const
{
    const auto found = m_items.find(item);
    return found != m_items.end() && found->second.isVisible;
}

Mstr PfListBrowser::GetItems() const
{
    std::vector<std::pair<unsigned, std::string_view>> places;
    for (const auto& [item, rep] : m_items)
        places.emplace_back(rep.place, item);
    std::ranges::sort(places);
    Mstr items;
    mstr_resize(&items, static_cast<int>(places.size()));
    for (int i = 0; i < items.count; ++i)
        str_assign(&items.elm[i], places[i].second.data());
    return items;
}

Mstr PfListBrowser::TakeItems()
{
    Mstr items = GetItems();
    m_items.clear();
    return items;
}

void PfListBrowser::StateReceived(const std::vector<StateRow>& states)
{
    const auto alive = Alive();
    for (const StateRow& state : states) {
        ShowState(state);
        if (alive.expired())
            return;
    }
}

void PfListBrowser::Select(const std::string& item, bool extra)
{
    ItemInslist items;
    items.addItem(item);
    if (m_connection.IsEnabled())
        JobAdd(Job_t::Select, items, extra);
}

void PfListBrowser::Select(Job_t::Kind kind)
{
    if (m_connection.IsEnabled())
        JobAdd(kind, {});
}

void PfListBrowser::DeleteActiveJobs()
{
    Trace(&m_connection) << "DeleteActiveJobs()" << endl;
    m_jobs.Delete([](const Job_t& job) { return job.kind >= Job_t::Select; });
}

void PfListBrowser::DoEnable(IactRep* rep)
{
    Trace(rep) << "DoEnable()" << endl;
    EnableWidgets(true);
}

void PfListBrowser::DoDisable(IactRep* rep)
{
    Trace(rep) << "DoDisable()" << endl;
    DeleteActiveJobs();
    EnableWidgets(false);
}

void PfListBrowser::RequestInitData(IactRep* rep, bool)
{
    Trace(rep) << "RequestInitData()" << endl;
    m_jobs.DeleteQueries();
    const auto alive = Alive();
    DeleteItems();
    if (alive.expired())
        return;
    const Mstr before = GetItems();
    Mstr items, gone;
    adaptListBrowser_getItemlist(&m_connection.client, &items);
    TraceData(rep, "Data", Str(items));
    mstr_diff(&before, &items, &gone);
    ProcessItemList(items, gone);
    if (!alive.expired())
        m_connection.EvUser();
}

void PfListBrowser::IfClose(IactRep* rep)
{
    DeleteJobs();
    rep->EvClose();
}

void PfListBrowser::IfData(IactRep* rep, IactData what)
{
    Mstr items, removed;
    switch (what) {
    case IactData::List:
        adaptListBrowser_getListdiff(&m_connection.client, &items, &removed);
        TraceData(rep, "add", Str(items));
        TraceData(rep, "rem", Str(removed));
        ProcessItemList(items, removed);
        break;
    case IactData::State:
        adaptListBrowser_getStatediff(&m_connection.client, &items);
        TraceData(rep, "State", Str(items));
        JobAdd(Job_t::GetState, ItemInslist(items));
        break;
    case IactData::Value:
        adaptListBrowser_getValuediff(&m_connection.client, &items);
        TraceData(rep, "Value", Str(items));
        JobAdd(Job_t::GetValRefresh, ItemInslist(items));
        break;
    default: // these forms have no cursor
        break;
    }
}

bool PfListBrowser::ProcessAction(IactRep*)
{
    return m_jobs.ProcessAction();
}

void PfListBrowser::DoActionComplete(IactRep*, int result)
{
    m_jobs.DoActionComplete(result);
}

bool PfListBrowser::PrepareJob(Job_t& job)
{
    if (job.kind > Job_t::Select)
        return true;
    std::erase_if(job.items, [this](const Strpair& item) { return !ItemVisible(ToString(item.first)); });
    return !job.items.empty();
}

void PfListBrowser::SendJob(const Job_t& job)
{
    SendListJob(m_connection.client, kListBrowserRequests, job);
}

void PfListBrowser::CompleteJob(const Job_t& job, int code)
{
    if (job.kind == Job_t::Select)
        TriggerRespond(job, code);
    else if (code == 0 && job.kind == Job_t::GetState)
        StateReceived(GetStateRows(m_states));
    else if (code == 0 && job.kind < Job_t::GetState)
        ValueReceived(m_values);
}

void PfListBrowser::JobAdd(Job_t::Kind kind, const ItemInslist& items, bool extra)
{
    auto job = std::make_unique<Job_t>(kind, kind == Job_t::GetState ? &m_states : &m_values, m_table, extra,
                                       false, items);
    const auto isSame = [names = job->getItemlist()](const Job_t& other) {
        const Mstr others = other.getItemlist();
        return other.kind == Job_t::GetState && !other.sent && mstrrep_cmp(&others, &names) == 0;
    };
    if (kind == Job_t::GetState && m_jobs.Has(isSame))
        return;
    m_jobs.Add(std::move(job));
    m_connection.EvUser();
}
