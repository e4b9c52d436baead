#include "forms/lists/pf_ListBrowser.h"

#include "foundation/utils.h"
#include "pf/list_requests.h"
#include "pf/socket_holder.h"

#include <algorithm>
#include <string_view>
#include <utility>

PfListBrowser::PfListBrowser(const char* className, Wanted wanted, RuntimeIf* runtime, NamedObj* owner,
                             const std::string& name)
    : PfBase(runtime, owner, name), ConnectionOwner("PfListBrowser", runtime->GetContext()),
      m_setAttr(std::string(className) + "::SetAttr"), m_className(className), m_wanted(wanted)
{
    SetStateLayout(m_states);
}

PfListBrowser::~PfListBrowser()
{
    DbgLog() << endl;
    TraceForm() << "~" << m_className << "() " << this << endl;
}

void PfListBrowser::SetEntry(const std::string& key, const std::string& value,
                             std::initializer_list<Key> keys)
{
    TraceForm() << "SetAttr()" << endl;
    SetKey(m_setAttr, key, value, keys);
}

void PfListBrowser::ConfigEnd()
{
    Trace(&m_connection) << "ConfigEnd()" << endl;
    DoDisable(&m_connection);
    m_connection.Attach();
    TraceForm() << "AttachCallbacks()" << endl;
    AttachCallbacks();
}

void PfListBrowser::Activate(PfSocket* socket)
{
    TraceForm() << "Activate" << endl;
    WidgetShown(socket);
    if (IsShown())
        m_connection.EvActivate(true);
}

void PfListBrowser::Deactivate(PfSocket* socket)
{
    const bool isDestroyed = socket->IsDestroyed(), isPageClosed = socket->IsPageClosed();
    WidgetHidden(socket);
    if (!IsHidden())
        return;
    m_jobs.LeavePage(isPageClosed);
    m_connection.EvDeactivate(isDestroyed, isPageClosed);
}

void PfListBrowser::UserEvent(PfSocketIf* socket, const std::string& event)
{
    TraceForm() << "UserEvent Val=" << event << endl;
    WidgetEvent(socket, event);
}

void PfListBrowser::PfSocketClosing(PfSocketIf* socket)
{
    TraceForm() << "PfSocketClosing p=" << socket << endl;
    DetachSocket(socket);
}

void PfListBrowser::DetachCbs(PfSocketIf* socket)
{
    TraceForm() << "DetachCbs(" << socket << ")" << endl;
}

void PfListBrowser::ChangeList(const mstr& added, const mstr& removed)
{
    TraceForm() << "ProcessItemList()" << endl;
    ProcessItemList(added, removed);
}

void PfListBrowser::ProcessItemList(const mstr& added, const mstr& removed)
{
    for (const std::string& item : ToStrings(removed)) {
        DbgLog() << "del item ->" << item << "<-" << endl;
        if (m_items.erase(item) > 0)
            ItemGoes(item);
    }
    for (const std::string& item : ToStrings(added)) {
        DbgLog() << "create item ->" << item << "<-" << endl;
        const bool isVisible = ItemComes(item);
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
    for (const StateRow& state : states)
        ShowState(state);
}

void PfListBrowser::KeepStates(const std::vector<StateRow>& states)
{
    for (const StateRow& state : states) {
        auto item = m_items.find(state.name);
        if (item == m_items.end())
            item = m_items.find(GetFirstComponent(state.name));
        if (item == m_items.end())
            continue;
        std::vector<StateRow>& known = item->second.states;
        const auto before = std::ranges::find(known, state.name, &StateRow::name);
        if (before == known.end())
            known.push_back(state);
        else
            *before = state;
    }
}

void PfListBrowser::ShowKnownStates(const std::string& item)
{
    const auto found = m_items.find(item);
    if (found == m_items.end())
        return;
    for (const StateRow& state : std::vector<StateRow>(found->second.states))
        ShowState(state);
}

StateRow PfListBrowser::GetState(const std::string& item) const
{
    if (const auto found = m_items.find(item); found != m_items.end())
        for (const StateRow& state : found->second.states)
            if (state.name == item)
                return state;
    return {item, 0};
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

bool PfListBrowser::IsChoiceWaiting() const
{
    return m_jobs.Has([](const Job_t& job) { return job.kind == Job_t::Select && !job.sent; });
}

// A query about items that the form doesn't show is dropped, so nothing would follow it.
bool PfListBrowser::IsStateWaiting() const
{
    const auto isAsked = [this](const Strpair& item) { return ItemVisible(ToString(item.first)); };
    return m_jobs.Has([&isAsked](const Job_t& job) {
        return job.kind == Job_t::GetState && !job.sent && std::ranges::any_of(job.items, isAsked);
    });
}

bool PfListBrowser::DropChoice(const std::string& item)
{
    const auto isDropped = [&item](const Job_t& job) {
        return job.kind == Job_t::Select && !job.sent && ToString(job.items.front().first) == item;
    };
    const bool isWaiting = m_jobs.Has(isDropped);
    m_jobs.Delete(isDropped);
    return isWaiting;
}

void PfListBrowser::TracePick(const std::string& attribute, const std::string& item) const
{
    DbgLog() << m_className << " UserEvent prop = " << attribute << " selected=" << item << endl;
}

void PfListBrowser::DeleteJobs()
{
    Trace(&m_connection) << "DeleteJobs()" << endl;
    m_jobs.DeleteAll();
}

void PfListBrowser::DeleteActiveJobs()
{
    Trace(&m_connection) << "DeleteActiveJobs()" << endl;
    m_jobs.DeleteActions();
}

void PfListBrowser::DoEnable(IactRep*)
{
    TraceForm() << "DoEnable()" << endl;
    EnableWidgets(true);
}

void PfListBrowser::DoDisable(IactRep*)
{
    TraceForm() << "DoDisable()" << endl;
    DeleteActiveJobs();
    EnableWidgets(false);
}

void PfListBrowser::RequestInitData(IactRep* rep, bool)
{
    const std::string caller = "PfListBrowser[" + ToString(rep->GetName()) + ']';
    DbgLog() << caller << endl;
    m_jobs.DeleteQueries();
    DeleteItems();
    const Mstr before = GetItems();
    Mstr items, gone;
    adaptListBrowser_getItemlist(&m_connection.client, &items);
    DbgLog() << caller << ":data=" << Str(items) << endl;
    mstr_diff(&before, &items, &gone);
    ChangeList(items, gone);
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
        TraceCall(rep, "IfListBrowserList()");
        adaptListBrowser_getListdiff(&m_connection.client, &items, &removed);
        TraceData(rep, "add", Str(ToString(Str(items)) + " rem = " + ToString(Str(removed))));
        ChangeList(items, removed);
        break;
    case IactData::State:
        TraceCall(rep, "IfListBrowserState()");
        adaptListBrowser_getStatediff(&m_connection.client, &items);
        TraceData(rep, "Data", Str(items));
        JobAdd(Job_t::GetState, ItemInslist(items));
        break;
    case IactData::Value:
        TraceCall(rep, "IfListBrowserValue()");
        adaptListBrowser_getValuediff(&m_connection.client, &items);
        TraceData(rep, "Data", Str(items));
        JobAdd(Job_t::GetValRefresh, ItemInslist(items));
        break;
    default: // these forms have no cursor
        break;
    }
}

bool PfListBrowser::ProcessAction(IactRep* rep)
{
    TraceCall(rep, "ProcessAction()");
    TraceCall(rep, "FindValidJob()");
    return m_jobs.ProcessAction();
}

void PfListBrowser::DoActionComplete(IactRep* rep, int result)
{
    if (m_jobs.DoActionComplete(result))
        TraceCall(rep, "RemoveFrontJob()");
}

bool PfListBrowser::IsWanted(const std::string& item) const
{
    TraceForm() << "ItemVisible()" << endl;
    const bool isVisible = ItemVisible(item);
    if (!isVisible)
        DbgLog() << "ItemVisible : 'return false'" << endl;
    return isVisible;
}

bool PfListBrowser::PrepareJob(Job_t& job)
{
    if (job.kind > Job_t::Select ||
        job.KeepItems([this](const str& item) { return IsWanted(ToString(item)); }))
        return true;
    TraceCall(&m_connection, "RemoveFrontJob()");
    return false;
}

void PfListBrowser::SendJob(const Job_t& job)
{
    SendListJob(m_connection.client, kListBrowserRequests, job);
}

void PfListBrowser::CompleteJob(const Job_t& job, int code)
{
    if (job.kind == Job_t::Select) {
        TriggerRespond(job, code);
    } else if (code == 0 && job.kind == Job_t::GetState) {
        TraceForm() << "StateReceived()" << endl;
        const std::vector<StateRow> states = GetStateRows(m_states);
        KeepStates(states);
        StateReceived(states);
    } else if (code == 0 && job.kind < Job_t::GetState) {
        TraceForm() << "ValueReceived()" << endl;
        ValueReceived(m_values, ToStrings(job.getItemlist()));
    }
}

void PfListBrowser::JobAdd(Job_t::Kind kind, const ItemInslist& items, bool extra)
{
    mrcrd* const record = kind == Job_t::GetState ? &m_states : &m_values;
    // An item that is pressed is seen, also when another widget of the form is hidden.
    const bool mayBeLate = kind == Job_t::Select || MayChooseLate();
    const bool isAdded =
        m_jobs.Add(std::make_unique<Job_t>(kind, record, m_table, extra, false, items), mayBeLate);
    TraceCall(&m_connection, isAdded ? "JobAdd()" : "JobAdd() ignored");
    m_jobs.Signal();
}

DbgLogger& PfListBrowser::TraceForm() const
{
    return DbgLog() << m_className << "[" << m_connection.GetName() << "]::";
}
