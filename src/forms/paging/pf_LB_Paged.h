#pragma once

#include <string>
#include <vector>

#include "forms/paging/item_window.h"
#include "forms/paging/pf_ListBrowserNew.h"
#include "foundation/name_map.h"
#include "pf/select_all.h"
#include "pf/socket_holder.h"

// The base of the forms that page through a list on a selector. Only the items around the view have widgets
// and data (see ItemWindow). The machine may change the list at any time, and its answers come late: an
// answer adds an item only while it is still asked for.
class Pf_LB_Paged : public PfListBrowserNew
{
public:
    ~Pf_LB_Paged() override;

    void SetAttr(const std::string& key, const std::string& value) override;
    void Activate(PfSocket* socket) override;
    void Deactivate(PfSocket* socket) override;
    void UserEvent(PfSocketIf* socket, const std::string& event) override;

protected:
    // What is asked about an item. The answer to the query of kind GetVal brings the item itself.
    struct Query
    {
        Job_t::Kind kind;
        Str table;
        mrcrd* record;
    };

    // The class name begins debug and error lines. The operation is named when a page key or the bar isn't
    // found.
    Pf_LB_Paged(const char* className, const char* bindingOperation, int bufferLines, RuntimeIf* runtime,
                NamedObj* owner, const std::string& name);

    virtual void OnSetAttr(const std::string& key, const std::string& value) = 0; // the form's own keys
    virtual std::vector<Query> GetQueries() = 0; // in the order in which they are sent; the items come first
    virtual bool IsExcluded(const std::string& /*item*/) const { return false; }
    virtual bool HasRow(const mrcrd& rows, const Str& item) const = 0;
    virtual void ShowValues(const Job_t& job) = 0; // of the items that have widgets
    virtual void ShowStates(const mrcrd& states) = 0;
    virtual void OnWidgetGone(const std::string& item) { m_states.erase(item); }
    // What an attribute is to show that the item's data say. "AN_STATE" waits until the list is enabled: what
    // the machine has locked stays locked when it unlocks the list.
    std::string GetShown(const std::string& item, const std::string& attribute, const std::string& value);
    virtual std::string GetItemOf(const std::string& changed) const { return changed; } // or of its part
    // A form that follows the machine's cursor pages in its own way.
    virtual bool IsPageWidget(const std::string& name) const { return name != m_SelectorObj; }
    // Where a page key is missing, the selector's own events can take its place.
    virtual bool IsPagedBySelector() const { return false; }
    virtual void OnCountsRead(const ItemWindow::Counts& /*counts*/) {}
    virtual void OnListChanged() {}
    virtual void ProcessUpEvent();
    virtual void ProcessDownEvent();
    virtual void OnSelected() {} // the operator has picked an item

    void OnAttachCallbacks() override;
    void DoEnable(IactRep* rep) override;
    void DoDisable(IactRep* rep) override;
    void DoClose(IactRep* rep) override;
    void ProcessItemList(const mstr& added, const mstr& removed) override;
    bool DifferentItemlist(const mstr& names) const override;
    void RefreshItems() override;
    void DeleteItems() override;
    void ProcessValueDiff(const mstr& items) override;
    void ProcessStateDiff(const mstr& items) override;
    void ValueReceived(const Job_t& job, int code) override;
    void StateReceived(const mrcrd& states) override;
    bool IsStillWanted(Job_t::Kind kind, const Str& item) override
    {
        return kind == Job_t::GetVal ? m_window.AskFor(ToString(item)) : m_window.IsShown(ToString(item));
    }
    void OnQueriesDropped() override { m_window.ForgetAsked(); }

    void FollowWindow(); // after a change of the window

    const std::string m_className;
    SocketHolder m_selector{this};
    ItemWindow m_window;

private:
    enum Wanted { Items, Values, States, ValuesAndStates };

    std::vector<std::string> ChangedItems(const mstr& names) const;
    std::vector<std::string> ListedNames(const mstr& names) const;
    bool AreOthersShown() const;
    bool HasSelector(const char* operation) const; // otherwise an answer is an error
    void ReadCounts();
    void Resize();
    void Ask(const std::vector<std::string>& items, Wanted wanted);
    void AddItems(const Job_t& job);
    void AddItem(const std::string& item);
    void DropItems(const Job_t& job);
    void RemoveLeavers();
    void ShowFirstItem();
    void ShowBar();
    void SetUpDownState();
    void EnableKey(SocketHolder& key, bool hasRows);
    void EnableWidgets(bool isEnabled);
    void EnableItem(const std::string& item, SocketHolder& widget, bool isEnabled);

    const std::string m_bindingOperation;
    SelectAll m_buttons;
    SocketHolder m_up{this}, m_down{this}, m_bar{this};
    NameMap<SocketHolder> m_widgets; // of the shown items
    NameMap<std::string> m_states;   // "AN_STATE" of those whose data say it
    std::string m_SelectorObj, m_UpEventObj, m_DownEventObj, m_BarObj;
    std::string m_SelEventName, m_UpEventName, m_DownEventName;
    std::string m_SelSubItemName;
    std::string m_RefreshPropName;
    int m_BufferLines;
    bool m_NewInit = false; // the selector is shown for the first time
};
