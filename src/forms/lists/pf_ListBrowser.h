#pragma once

#include <initializer_list>
#include <string>
#include <vector>

#include "foundation/logger.h"
#include "foundation/name_map.h"
#include "pf/connection.h"
#include "pf/job_queue.h"
#include "pf/key_table.h"
#include "pf/pf_base.h"
#include "pf/state_rows.h"

// The base of the forms that show a list of the machine as a whole. It follows the list while the form's
// widgets are shown, and sends one request after another. The form decides what an item looks like, and what
// a press asks for.
//
// A widget that is told something may set off a state machine, which closes the page or changes the rights.
// So a form looks up item and socket anew for each row.
class PfListBrowser : public PfBase, protected ConnectionOwner, private JobOwner
{
public:
    ~PfListBrowser() override;

    void ConfigEnd() override;
    void Activate(PfSocket* socket) override;
    void Deactivate(PfSocket* socket) override;
    void UserEvent(PfSocketIf* socket, const std::string& event) final;
    void PfSocketClosing(PfSocketIf* socket) override;
    void DetachCbs(PfSocketIf* socket) override;

protected:
    // What the machine is asked about new items.
    enum Wanted { States, ValuesAndStates };

    // The class name begins the debug lines and those of wrong entries.
    PfListBrowser(const char* className, Wanted wanted, RuntimeIf* runtime, NamedObj* owner,
                  const std::string& name);

    // For SetAttr
    void SetEntry(const std::string& key, const std::string& value, std::initializer_list<Key> keys);
    virtual void AttachCallbacks() = 0;           // at the end of the configuration
    virtual void EnableWidgets(bool enabled) = 0; // as the machine says

    // The widgets. After each showing the form is asked whether it needs the list now, after each hiding
    // whether it can do without.
    virtual void WidgetShown(PfSocket* /*socket*/) {}
    virtual bool IsShown() const { return true; }
    virtual void WidgetHidden(PfSocket* /*socket*/) {}
    virtual bool IsHidden() const { return true; }
    virtual void WidgetEvent(PfSocketIf* /*socket*/, const std::string& /*event*/) {}

    // The list. At each showing it is fetched as a whole: DeleteItems is for widgets that are filled anew
    // then. Otherwise the items go that are missing now, and all others come once more.
    virtual void DeleteItems() {}
    virtual void ItemGoes(const std::string& /*item*/) {}
    virtual bool ItemComes(const std::string& /*item*/) { return true; } // false: the form doesn't show it
    virtual void ProcessItemList(const mstr& added, const mstr& removed);
    virtual void SockCheckEnable() {} // after each change of the list
    virtual bool ItemVisible(const std::string& item) const;
    bool IsListed(const std::string& item) const { return m_items.contains(item); }
    Mstr GetItems() const; // in the machine's order
    Mstr TakeItems();      // the same, and forgets them

    // The machine's answers. A refused query has none. Of an item that was asked about and has no row, the
    // machine has taken the values back: they go, though the item is still listed.
    virtual void ValueReceived(const mrcrd& /*values*/, const std::vector<std::string>& /*asked*/) {}
    virtual void StateReceived(const std::vector<StateRow>& states);
    virtual void ShowState(const StateRow& /*state*/) {}
    // For an item that gets its widget later than its state: shows what the machine has told of it and of its
    // parts.
    void ShowKnownStates(const std::string& item);
    StateRow GetState(const std::string& item) const;                  // as told last
    virtual void TriggerRespond(const Job_t& /*job*/, int /*code*/) {} // to a selection

    // Requests. Only visible items are asked about.
    void AskStates(const mstr& items) { JobAdd(Job_t::GetState, ItemInslist(items)); }
    // What the operator wants: nothing while the machine has locked the list. It reaches the machine also
    // when the page has closed, unless TriggerRespond has more to do with the answer (extra).
    void Select(const std::string& item, bool extra = false);
    void Select(Job_t::Kind kind); // SelAll or DeselAll
    // For a form whose choices wait for something else (see JobQueue::Add)
    virtual bool MayChooseLate() const { return false; }
    // While an answer is being handled: whether a choice of one item, or a query for states, still waits.
    bool IsChoiceWaiting() const;
    bool IsStateWaiting() const;
    bool DropChoice(const std::string& item); // one that waits. False: there was none
    void DeleteActiveJobs();                  // the operator's
    void DeleteJobs();

    void DoEnable(IactRep* rep) override;
    void DoDisable(IactRep* rep) override;
    void DoOpen(IactRep*) override { TraceForm() << "DoOpen()" << endl; }
    void DoClose(IactRep*) override { TraceForm() << "DoClose()" << endl; }
    void RequestInitData(IactRep* rep, bool newInit) override;

    // What this class does stands in the debug log under its own name, the rest under the form's.
    DbgLogger& TraceForm() const; // begins a line: "PfListCIPrint[units]::"
    void TracePick(const std::string& attribute, const std::string& item) const;

    const std::string m_setAttr; // begins the lines of wrong entries: "PfListCIPrint::SetAttr"
    Connection<adaptListBrowser> m_connection{this};
    mrcrd m_values; // the form gives it its layout
    Str m_table;    // has the values; mostly the one without a name

private:
    struct ItemRep_t
    {
        bool isVisible = false;
        unsigned place = 0;
        std::vector<StateRow> states{}; // its own and those of its parts, "item.part"
    };

    void IfClose(IactRep* rep) override;
    void IfData(IactRep* rep, IactData what) override;
    bool ProcessAction(IactRep* rep) override;
    void DoActionComplete(IactRep* rep, int result) override;
    void DropLeftovers(IactRep*) override { m_jobs.DropLeftovers(); }

    bool PrepareJob(Job_t& job) override;
    void SendJob(const Job_t& job) override;
    void CompleteJob(const Job_t& job, int code) override;
    void JobAdd(Job_t::Kind kind, const ItemInslist& items, bool extra = false);
    void ChangeList(const mstr& added, const mstr& removed);
    bool IsWanted(const std::string& item) const;
    void KeepStates(const std::vector<StateRow>& states);

    const char* const m_className;
    const Wanted m_wanted;
    JobQueue m_jobs{this, m_connection};
    mrcrd m_states;
    NameMap<ItemRep_t> m_items;
    unsigned m_nextPlace = 0;
};
