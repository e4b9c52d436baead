#include "forms/paging/pf_LB_Paged.h"

#include "foundation/data_typ.h"
#include "foundation/geometry.h"
#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "pf/key_table.h"
#include "pf/refresh_bracket.h"

#include <algorithm>
#include <utility>

namespace {

// Rows and columns beyond any screen. Their products still fit an int.
int LimitedCount(int count)
{
    return std::clamp(count, 1, 10000);
}

} // namespace

Pf_LB_Paged::Pf_LB_Paged(const char* className, const char* bindingOperation, int bufferLines,
                         RuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : PfListBrowserNew(className, runtime, owner, name), m_className(className),
      m_bindingOperation(bindingOperation), m_buttons(this, nCBActivated), m_BufferLines(bufferLines)
{
}

Pf_LB_Paged::~Pf_LB_Paged()
{
    Pf_LB_Paged::DeleteItems();
}

void Pf_LB_Paged::SetAttr(const std::string& key, const std::string& value)
{
    const bool isKnown = SetKey(m_className + "::SetAttr", key, value,
                                {{"selector_obj", m_selector},
                                 {"sel_all_obj", m_buttons.all},
                                 {"desel_all_obj", m_buttons.none},
                                 {"up_event_obj", m_UpEventObj},
                                 {"down_event_obj", m_DownEventObj},
                                 {"bar_obj", m_BarObj},
                                 {"refresh_prop_name", m_RefreshPropName},
                                 {"sel_subitem_name", m_SelSubItemName},
                                 {"sel_event_name", m_SelEventName},
                                 {"up_event_name", m_UpEventName},
                                 {"down_event_name", m_DownEventName},
                                 {"buffer_lines", m_BufferLines},
                                 {"iact_name", m_connection}});
    if (key == "selector_obj")
        m_SelectorObj = value;
    if (!isKnown)
        OnSetAttr(key, value);
}

void Pf_LB_Paged::OnAttachCallbacks()
{
    for (const auto& [name, widget] :
         {std::pair(&m_UpEventObj, &m_up), std::pair(&m_DownEventObj, &m_down), std::pair(&m_BarObj, &m_bar)})
        if (!name->empty() && IsPageWidget(*name))
            widget->Find(*name, true, m_bindingOperation);
    if (m_selector->CbExists(nCBResized)) // one that scrolls by itself has no counts
        m_selector.AttachCb(nCBResized);
    m_buttons.AttachCbs();
    (m_up || !IsPagedBySelector() ? m_up : m_selector).AttachCb(m_UpEventName);
    (m_down || !IsPagedBySelector() ? m_down : m_selector).AttachCb(m_DownEventName);
    // Until the machine has the list there is nothing to page through.
    SetUpDownState();
    ShowBar();
}

void Pf_LB_Paged::Activate(PfSocket* socket)
{
    if (m_connection.IsActivated() || (m_selector && !m_selector->IsActivated()))
        return;
    // Only the selector's own showing tells whether it is its first one.
    m_NewInit |= m_selector == socket && m_selector->IsUninitialized();
    if (!AreOthersShown())
        return;
    ReadCounts();
    Show(std::exchange(m_NewInit, false));
}

void Pf_LB_Paged::Deactivate(PfSocket* socket)
{
    if (m_selector == socket)
        Hide(socket->IsDestroyed(), socket->IsPageClosed());
}

bool Pf_LB_Paged::AreOthersShown() const
{
    return m_buttons.AreShown() &&
           std::ranges::all_of(std::initializer_list{&m_up, &m_down, &m_bar}, [](const SocketHolder* widget) {
               return !*widget || (*widget)->IsActivated();
           });
}

void Pf_LB_Paged::ReadCounts()
{
    // A selector that scrolls by itself has no counts.
    const auto read = [this](const char* name) {
        int count = 0;
        DtInt::StrToValue(m_selector.GetIfPresent(name), count);
        return LimitedCount(count);
    };
    const ItemWindow::Counts counts{read(nHorItemCnt), read(nVerItemCnt), LimitedCount(m_BufferLines),
                                    m_selector.GetIfPresent(nPartialItems) == nYes};
    m_window.SetCounts(counts);
    OnCountsRead(counts);
}

// Folded away, it keeps its items.
void Pf_LB_Paged::Resize()
{
    const Dim dim(m_selector.GetIfPresent(nDimension));
    if (!m_connection.IsActivated() || dim.w <= 0 || dim.h <= 0)
        return;
    ReadCounts();
    OnListChanged();
    FollowWindow();
}

void Pf_LB_Paged::UserEvent(PfSocketIf* socket, const std::string& event)
{
    Trace(&m_connection) << "UserEvent Val=" << event << endl;
    if (const auto job = m_buttons.JobFor(socket, event))
        return JobAdd(*job);
    const bool isSelector = m_selector == socket;
    if (isSelector && event == nCBResized)
        return Resize();
    if ((isSelector || m_up == socket) && event == m_UpEventName)
        return ProcessUpEvent();
    if ((isSelector || m_down == socket) && event == m_DownEventName)
        return ProcessDownEvent();
    if (isSelector || m_up == socket || m_down == socket || event != m_SelEventName)
        return;
    std::string item = socket->GetShortName();
    if (!m_SelSubItemName.empty()) {
        std::string part;
        socket->GetValue(m_SelSubItemName, part);
        item += cComponentSep + part;
    }
    DbgLog() << m_className << " UserEvent prop = " << m_SelSubItemName << " selected=" << item << endl;
    ItemInslist items;
    items.addItem(Str(item));
    JobAdd(Job_t::Select, items);
    OnSelected();
}

void Pf_LB_Paged::ProcessUpEvent()
{
    if (m_window.PageUp())
        FollowWindow();
}

void Pf_LB_Paged::ProcessDownEvent()
{
    if (m_window.PageDown())
        FollowWindow();
}

void Pf_LB_Paged::DoEnable(IactRep* rep)
{
    Trace(rep) << "DoEnable()" << endl;
    EnableWidgets(true);
}

void Pf_LB_Paged::DoDisable(IactRep* rep)
{
    Trace(rep) << "DoDisable()" << endl;
    DeleteActiveJobs();
    EnableWidgets(false);
}

void Pf_LB_Paged::DoClose(IactRep* rep)
{
    Trace(rep) << "DoClose()" << endl;
    DeleteItems();
    ShowBar();
}

std::vector<std::string> Pf_LB_Paged::ListedNames(const mstr& names) const
{
    std::vector<std::string> listed = ToStrings(names);
    std::erase_if(listed, [this](const std::string& item) { return IsExcluded(item); });
    return listed;
}

void Pf_LB_Paged::ProcessItemList(const mstr& added, const mstr& removed)
{
    // Requests that wait may be for items that go. The answers that get lost with them are asked for again.
    const bool isCleaned = removed.count > 0 && HasJobs();
    if (isCleaned)
        CleanJoblist();
    m_window.Remove(ToStrings(removed));
    m_window.Append(ListedNames(added));
    OnListChanged();
    FollowWindow();
    if (isCleaned)
        Ask(m_window.GetShown(), ValuesAndStates);
    Trace(&m_connection) << "###PROCESS END### " << m_window.Describe() << endl;
}

bool Pf_LB_Paged::DifferentItemlist(const mstr& names) const
{
    return ListedNames(names) != m_window.GetItems();
}

void Pf_LB_Paged::RefreshItems()
{
    // A selector may have lost its items while it was hidden.
    for (const std::string& item : m_window.GetShown())
        if (!m_selector->GetChildSocket(item)) {
            m_widgets.erase(item);
            OnWidgetGone(item);
            m_window.SetMissing(item);
        }
    OnListChanged();
    const std::vector<std::string> shown = m_window.GetShown();
    FollowWindow();
    Ask(shown, ValuesAndStates);
}

void Pf_LB_Paged::DeleteItems()
{
    m_window.Clear();
    const RefreshBracket bracket(m_selector, m_widgets.empty() ? "" : m_RefreshPropName);
    RemoveLeavers();
}

std::vector<std::string> Pf_LB_Paged::ChangedItems(const mstr& names) const
{
    std::vector<std::string> items;
    for (const std::string& name : ToStrings(names))
        if (const std::string item = GetItemOf(name); items.empty() || items.back() != item)
            items.push_back(item);
    return items;
}

void Pf_LB_Paged::ProcessValueDiff(const mstr& items)
{
    std::vector<std::string> shown;
    bool hasMissing = false; // may have got its data now
    for (const std::string& item : ChangedItems(items)) {
        if (m_window.IsShown(item))
            shown.push_back(item);
        hasMissing |= m_window.IsMissing(item);
    }
    Ask(shown, Values);
    if (hasMissing)
        Ask(m_window.AskForMissing(), Items);
}

void Pf_LB_Paged::ProcessStateDiff(const mstr& items)
{
    std::vector<std::string> shown = ChangedItems(items);
    std::erase_if(shown, [this](const std::string& item) { return !m_window.IsShown(item); });
    Ask(shown, States);
}

void Pf_LB_Paged::Ask(const std::vector<std::string>& items, Wanted wanted)
{
    if (items.empty())
        return;
    ItemInslist names;
    for (const std::string& item : items)
        names.addItem(Str(item));
    const std::vector<Query> queries = GetQueries();
    if (queries.empty())
        m_window.ForgetAsked();
    for (const Query& query : queries) {
        const bool isState = query.kind == Job_t::GetState;
        if (wanted == Items)
            JobAdd(query.kind, names, query.record, query.table);
        else if (wanted != (isState ? Values : States))
            JobAdd(isState ? Job_t::GetState : Job_t::GetValRefresh, names, query.record, query.table);
    }
}

bool Pf_LB_Paged::HasSelector(const char* operation) const
{
    if (!m_selector)
        ErrLog() << m_className << "[" << m_connection.GetName() << "]::" << operation << "() failed - NULL"
                 << endl;
    return static_cast<bool>(m_selector);
}

void Pf_LB_Paged::StateReceived(const mrcrd& states)
{
    if (HasSelector("StateReceived"))
        ShowStates(states);
}

void Pf_LB_Paged::ValueReceived(const Job_t& job, int code)
{
    if (!HasSelector("ValueReceived"))
        return;
    const bool bringsItems = job.kind == Job_t::GetVal;
    std::vector<std::string> items = ToStrings(job.getItemlist());
    if (code != 0) {
        // They will be asked for again, but the operator can page on at once.
        for (const std::string& item : items)
            if (bringsItems && m_window.IsAsked(item))
                m_window.SetMissing(item);
        return;
    }
    if (bringsItems)
        AddItems(job);
    else
        DropItems(job);
    SetUpDownState();
    ShowValues(job);
    if (!bringsItems || !job.retry)
        return;
    // All else about them was answered before they had widgets.
    std::erase_if(items, [this](const std::string& item) { return !m_window.IsShown(item); });
    Ask(items, ValuesAndStates);
}

void Pf_LB_Paged::AddItems(const Job_t& job)
{
    const RefreshBracket bracket(m_selector, m_RefreshPropName);
    for (const Strpair& item : job.items) {
        const std::string name = ToString(item.first);
        if (!m_window.IsAsked(name))
            continue;
        if (HasRow(*job.record, item.first))
            AddItem(name);
        else
            m_window.SetMissing(name);
    }
    ShowFirstItem();
}

void Pf_LB_Paged::AddItem(const std::string& item)
{
    m_window.SetShown(item);
    Tell(m_selector, nAddItem, item + cValListSep + m_window.FindNextShown(item));
    if (!m_window.IsShown(item))
        return; // whoever heard of it has emptied the list
    SocketHolder& widget = m_widgets.try_emplace(item, this).first->second;
    widget.Take(m_selector->GetChildSocket(item), false);
    widget.AttachCb(m_SelEventName);
    Enable(widget, m_connection.IsEnabled());
}

// An item without data isn't shown, and comes back with them.
void Pf_LB_Paged::DropItems(const Job_t& job)
{
    if (job.record != GetQueries().front().record)
        return; // what an item may have besides
    for (const Strpair& item : job.items)
        if (!HasRow(*job.record, item.first))
            m_window.SetGone(ToString(item.first));
    if (m_window.HasLeavers())
        FollowWindow();
}

void Pf_LB_Paged::FollowWindow()
{
    {
        const RefreshBracket bracket(m_selector, m_window.HasLeavers() ? m_RefreshPropName : "");
        RemoveLeavers();
        ShowFirstItem();
    }
    // The machine's cursor may run faster than its answers. What has left the window needn't be asked for any
    // more, and what is back by now is asked for anew.
    KeepQueries(m_window.GetKnown());
    Ask(m_window.AskForMissing(), Items);
    ShowBar();
    SetUpDownState();
}

void Pf_LB_Paged::RemoveLeavers()
{
    while (const auto item = m_window.TakeLeaver()) {
        m_widgets.erase(*item);
        OnWidgetGone(*item);
        Tell(m_selector, nRemoveItem, *item);
    }
}

// A selector shows nothing while it doesn't have the item that it was told to show first.
void Pf_LB_Paged::ShowFirstItem()
{
    const std::string first = m_window.FindFirstInView();
    if (!first.empty() || m_window.FollowsCursor())
        Tell(m_selector, nViewItemFirst, first);
}

void Pf_LB_Paged::ShowBar()
{
    Tell(m_bar, nBarSize, DtDouble::ValueToStr(m_window.GetBarSize()));
    Tell(m_bar, nBarPos, DtDouble::ValueToStr(m_window.GetBarPos()));
}

void Pf_LB_Paged::SetUpDownState()
{
    EnableKey(m_up, m_window.HasRowsAbove());
    EnableKey(m_down, m_window.HasRowsBelow());
}

// A selector that is a page key too is enabled with the list alone: its items take its state over, also those
// that the machine has locked.
void Pf_LB_Paged::EnableKey(SocketHolder& key, bool hasRows)
{
    if (key != m_selector.operator->())
        Enable(key, m_connection.IsEnabled() && hasRows);
}

void Pf_LB_Paged::EnableWidgets(bool isEnabled)
{
    Enable(m_selector, isEnabled);
    m_buttons.Enable(isEnabled);
    SetUpDownState();
    Enable(m_bar, isEnabled);
    // Not every selector hands its own state on. An item that came while the list was disabled would stay so.
    for (const std::string& item : m_window.GetShown())
        if (const auto widget = m_widgets.find(item); widget != m_widgets.end())
            EnableItem(item, widget->second, isEnabled);
}

void Pf_LB_Paged::EnableItem(const std::string& item, SocketHolder& widget, bool isEnabled)
{
    const auto state = m_states.find(item);
    if (isEnabled && state != m_states.end())
        Tell(widget, nState, std::string(state->second));
    else
        Enable(widget, isEnabled);
}

std::string Pf_LB_Paged::GetShown(const std::string& item, const std::string& attribute,
                                  const std::string& value)
{
    if (attribute != nState)
        return value;
    m_states[item] = value;
    return m_connection.IsEnabled() ? value : nDisabled;
}
