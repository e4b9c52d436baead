#pragma once

#include <cstddef>
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "pf/access_area.h"
#include "pf/connection.h"
#include "pf/pf_base.h"
#include "pf/socket_holder.h"

// "pfFormularEdit": the data of a job on filecards. A card is a tab, its pages are dialogs, and the operator
// leafs through those that he may read. The editing is the machine's: the form opens every piece of data that
// the operator may change, and then commits or cancels all of it.
class PfFormularEdit : public PfBase
{
public:
    static constexpr char ClassName[] = "pfFormularEdit";

    PfFormularEdit(RuntimeIf* runtime, NamedObj* owner, const std::string& name);
    ~PfFormularEdit() override;

    void SetAttr(const std::string& key, const std::string& value) override;
    void ConfigEnd() override;
    void Activate(PfSocket* socket) override;
    void Deactivate(PfSocket* socket) override;
    void UserEvent(PfSocketIf* socket, const std::string& event) override;
    void Update(unsigned reason) override;

    void CardEnableChg(const std::string& card, bool enabled);

private:
    class Page;
    class Filecard;
    class ActivatorPort;
    class DisplayPort;
    class EditTool;
    class PortPair;
    class Tool;
    using Entries = std::vector<std::string>; // kept until the configuration ends

    // Cards and pages, in formular_cards.cpp
    void AddCard(const std::vector<std::string>& values);
    void SetAccAreaModes();
    Filecard* FindCard(const std::string& name) const;
    Filecard* FindReadableCard(int direction) const; // 1 behind the current one, -1 before it
    void EditInWorkspace(const std::string& dialog);
    void CloseCard();
    void FillTabs();
    void ShowTabs();
    void RemoveTabs();
    void AccLevelChg();
    void SetCard(const std::string& name);
    void EnterCard(Filecard* card, bool first);
    void LeaveCard();
    void TurnPage(int direction);
    void SetActPage();
    void SetKeys();
    void CardStatusChg(const std::string& editTool, const std::string& card, const std::string& state);
    std::string FindStateIcon(const std::string& state) const;
    void TellTabline(const char* command, const std::vector<std::string>& values);

    // Editing, in formular_tools.cpp and formular_ports.cpp
    void AddEditTool(const std::vector<std::string>& values);
    void AttachCards();
    void CreateTools();
    void ConfigureTools();
    Tool* FindTool(const std::string& name) const;
    void StartEdit();
    void CommitEdit();
    void CommitFrom(std::size_t tool);
    void CommitConfirmed(const Tool* tool);
    void CommitRefused(Tool* tool);
    void CancelEdit();
    void CancelRefused();
    void SetPageClosed(const Tool* tool);
    void DataClosed();
    void EndLostEdit(); // when nothing is left that could be committed
    bool IsCommitting(const Tool* tool) const;
    void ShowEditing();
    void EndEditing();
    void AllowEdit(bool isFaulty);

    std::string m_iactName; // for the log

    SocketHolder m_tabline{this};
    SocketHolder m_prev{this};
    SocketHolder m_next{this};
    SocketHolder m_edit{this};
    SocketHolder m_cancel{this};
    SocketHolder m_commit{this};
    std::string m_selectAttribute; // of the tab line: the pressed tab
    std::string m_stateAttribute;  // of the edit button, and what it shows there
    std::string m_activeValue;
    std::string m_inactiveValue;
    std::string m_errorValue;
    bool m_keepsCancel = false;

    std::vector<std::unique_ptr<Filecard>> m_cards;
    Filecard* m_card = nullptr; // the current one
    std::map<std::string, std::string> m_stateIcons;
    Entries m_accessEntries;
    bool m_isAccessControlled = false;
    bool m_hasTabs = false; // the tab line shows the cards, if it is visible

    static constexpr std::size_t kNoTool = -1;
    std::vector<std::unique_ptr<EditTool>> m_editTools;
    std::vector<std::unique_ptr<Tool>> m_tools;
    std::size_t m_tool = kNoTool; // that is being committed
    Entries m_toolEntries;
    Entries m_portEntries;
    std::string m_activeState; // the machine's text for a piece of data that is open for changes
    std::string m_inactiveState;
    bool m_isEditing = false;
    bool m_isOver = true;    // nothing is to be open on the machine: the last edit was committed or cancelled
    bool m_hasError = false; // the edit button shows it until the next edit
};

// A dialog that is on the screen while it is the current page of the current card.
class PfFormularEdit::Page
{
public:
    Page(PfFormularEdit* form, const std::string& socket);

    void Show();
    void Hide();
    void SetParent(const std::string& dialog);

    void SetAccess(const std::string& area);
    void LockAccess() { m_isLocked = true; } // for everybody
    void AskAccess();
    bool IsReadable() const { return m_isReadable; }

private:
    SocketHolder m_socket;
    AccessArea m_access;
    bool m_isShown = false;
    bool m_isLocked = false;
    bool m_isReadable = false;
};

class PfFormularEdit::Filecard
{
public:
    Filecard(PfFormularEdit* form, const std::string& name, const std::string& tabIcon);

    void AddPage(const std::string& socket) { m_pages.emplace_back(m_form, socket); }
    void SetAccAreaModes(const std::string& areas);
    void SetParent(const std::string& dialog);

    void CalcFirstReadPage(); // from the present rights
    bool IsReadable() const { return FindPage(0, 1) != kNoPage; }
    void FirstPage() { ShowPage(FindPage(0, 1)); }
    void LastPage() { ShowPage(FindPage(GetPageCount() - 1, -1)); }
    bool HasPage(int direction) const { return FindPage(m_page + direction, direction) != kNoPage; }
    void TurnPage(int direction) { ShowPage(FindPage(m_page + direction, direction)); }
    void Hide();
    int GetPageNumber() const { return m_page + 1; } // unreadable pages count
    int GetPageCount() const { return static_cast<int>(m_pages.size()); }

    // A card is as complete as the worst of its edit tools says.
    void SetState(const std::string& editTool, const std::string& state);
    std::string GetState() const;

    const std::string name;
    const std::string tabIcon;
    bool isEnabled = true;

private:
    static constexpr int kNoPage = -1;
    int FindPage(int from, int direction) const; // the first readable one
    void ShowPage(int page);

    PfFormularEdit* const m_form;
    std::deque<Page> m_pages;
    int m_page = kNoPage; // the current one
    std::map<std::string, int> m_states;
};

// An action of the machine.
class PfFormularEdit::ActivatorPort : private ConnectionOwner
{
public:
    // Tells whether the machine has done what was triggered last, and when it begins to listen.
    ActivatorPort(PfFormularEdit* form, const std::string& interactor, std::function<void(bool)> answered,
                  std::function<void()> enabled = {});

    void Trigger();
    bool Drop() { return std::exchange(m_isPending, false); } // what hasn't been sent; false: nothing
    bool IsBusy() const { return m_isPending || m_isOut; }
    bool IsOut() const { return m_isOut; }
    bool IsEnabled() const { return m_connection.IsEnabled(); }

private:
    bool ProcessAction(IactRep* rep) override;
    void DoEnable(IactRep* rep) override;
    void DoDisable(IactRep* rep) override;
    void DoClose(IactRep* rep) override;
    void DoActionComplete(IactRep* rep, int result) override;
    void RequestInitData(IactRep* rep, bool newInit) override;

    Connection<adaptActivator> m_connection{this};
    const std::function<void(bool)> m_answered;
    const std::function<void()> m_enabled;
    bool m_isPending = false;
    bool m_isOut = false;
};

// A text of the machine that is followed all the time, whatever is on the screen.
class PfFormularEdit::DisplayPort : protected ConnectionOwner
{
protected:
    DisplayPort(const char* className, PfFormularEdit* form, const std::string& interactor);

    virtual void DspUpdate(const std::string& text) = 0;
    void Read() { RequestInitData(&m_connection, true); }

private:
    void IfEnable(IactRep*) override {}
    bool GetEnabled(IactRep*) override { return true; }
    void RequestInitData(IactRep* rep, bool newInit) override;

    Connection<adaptStrDisplay> m_connection{this};
};

// How complete the data behind some cards are.
class PfFormularEdit::EditTool : private DisplayPort
{
public:
    EditTool(PfFormularEdit* form, const std::string& name, const std::vector<std::string>& cards);

    void AttachCards();

private:
    void DspUpdate(const std::string& text) override;

    PfFormularEdit* const m_form;
    const std::string m_name;
    const std::vector<std::string> m_cards;
};

// A piece of data: an action opens it for changes, a text says whether it is open.
class PfFormularEdit::PortPair : private DisplayPort
{
public:
    enum class State { Closed, Ready, InEdit, Committing, Committed };

    PortPair(Tool* tool, PfFormularEdit* form, const std::string& activator, const std::string& display,
             const std::string& area);

    void StartEdit(); // if the operator may change it
    void DropEdit();  // that hasn't been sent
    State GetState() const { return m_state; }
    void Change(State from, State to);
    void EndCommit();
    bool HasData() const; // for the present edit
    bool MayBeEdited() const { return m_access.CanWrite(); }
    bool IsLeftOpen() const { return m_isOpen && m_claim != Claim::None; }

private:
    // Whether this form has opened it. Another panel may edit the same data.
    enum class Claim { None, Awaited, Held };

    void EditAnswered(bool isDone);
    void EndClaim();
    void DoOpen(IactRep* rep) override;
    void DoClose(IactRep* rep) override;
    void DspUpdate(const std::string& text) override;

    State m_state = State::Closed;
    Claim m_claim = Claim::None;
    bool m_isOpen = false; // as the machine has told
    Tool* const m_tool;
    PfFormularEdit* const m_form;
    ActivatorPort m_activator;
    AccessArea m_access;
};

// What the machine commits or cancels as a whole.
class PfFormularEdit::Tool
{
public:
    Tool(PfFormularEdit* form, const std::string& name, const std::string& cancel, const std::string& commit);

    void AddPorts(const std::string& activator, const std::string& display, const std::string& area);
    void StartEdit();
    void CommitEdit();
    void ResumeEdit(); // the commit was refused
    void DropEdit();   // what of it hasn't been sent
    void CancelEdit();
    void CancelLeftOpen(); // the machine has opened it when the edit was over
    bool IsEditing() const;
    bool HasData() const;
    bool MayBeEdited() const;
    void StateChg(); // of any pair. It may start the next tool's commit

    const std::string name;

private:
    void StartWhenFree();
    void CancelEnabled();
    void CancelAnswered(bool isDone);
    bool IsLeftOpen() const;

    PfFormularEdit* const m_form;
    ActivatorPort m_cancel;
    ActivatorPort m_commit;
    std::deque<PortPair> m_pairs;
    bool m_isStarting = false;  // an edit, whose pieces haven't all been asked for
    bool m_cancelWaits = false; // until the machine can do it
};
