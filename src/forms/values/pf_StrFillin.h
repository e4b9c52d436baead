#pragma once

#include <string>

#include "forms/values/fillin_texts.h"
#include "pf/access_area.h"
#include "pf/connection.h"
#include "pf/keyboard_entry.h"
#include "pf/pending_value.h"
#include "pf/pf_base.h"
#include "zeq/kernel.h"

// "pfStrFillin": shows a value of the machine on a widget, and lets the operator enter a new one: in a
// keyboard dialog, which stays open until the machine has taken the value, or in an edit field with a commit
// and a cancel button.
class PfStrFillin : public PfBase, private ConnectionOwner
{
public:
    static constexpr char ClassName[] = "pfStrFillin";

    PfStrFillin(RuntimeIf* runtime, NamedObj* owner, const std::string& name);
    ~PfStrFillin() override;

    void SetAttr(const std::string& key, const std::string& value) override;
    void ConfigEnd() override;
    void Activate(PfSocket* socket) override;
    void Deactivate(PfSocket* socket) override;
    void UserEvent(PfSocketIf* socket, const std::string& event) override;
    void Update(unsigned reason) override;
    bool CbExists(const std::string& event) override;

private:
    void IfEnable(IactRep* rep) override;
    bool ProcessAction(IactRep* rep) override;
    void DoEnable(IactRep* rep) override;
    void DoDisable(IactRep* rep) override;
    void DoClose(IactRep* rep) override;
    void DoActionComplete(IactRep* rep, int result) override;
    void RequestInitData(IactRep* rep, bool newInit) override;
    void DropLeftovers(IactRep* rep) override;
    bool GetEnabled(IactRep* rep) override;

    void FollowUnit();
    std::string MakeFormat();
    void ShowDefault();
    void ShowValue();
    void ShowUnit();
    void ShowLimits(const LimitTexts& limits);
    std::string StartText() const;
    void Send(const std::string& entry);
    void SendObjectText();

    void OpenKeyboard();
    void CloseKeyboard();
    void OpenField();
    void CommitField();
    void EndField();
    void EndEntry(); // of either kind, without sending it
    bool IsFieldOpen() const { return m_edit || m_commit || m_cancel; }

    Connection<adaptStrFillin> m_connection{this};
    SocketHolder m_object{this};
    SocketHolder m_unitObject{this};
    SocketHolder m_minObject{this};
    SocketHolder m_maxObject{this};
    AccessArea m_access;
    PendingValue m_entry{m_connection};
    FillinTexts m_texts;
    std::string m_value;   // the machine's
    std::string m_info;    // its limits
    bool m_isRead = false; // both, since the interactor opened
    // The page opens, and the machine is there. The event ends that, after what the state machine does then.
    bool m_isOpening = false;
    bool m_isPageClosed = false; // when the widgets were left last: they may also be hidden on an open page
    kernel_event m_hasOpened;
    // The form's own refusal shows after what the state machine does then, as the machine's does.
    kernel_event m_isRefused;

    std::string m_unitType;
    std::string m_editMask;
    std::string m_eventName;
    std::string m_defaultText;
    bool m_hasDefault = false;
    bool m_enablesObject = true;
    bool m_isUnlocked = false; // whatever the machine says

    KeyboardEntry m_keyboard{this};
    bool m_isKeyboardOpen = false;
    bool m_isConfirmed = false; // the machine's answer decides about the keyboard
    std::string m_keyboardName; // empty: the entry is made in a field
    std::string m_headline;
    std::string m_icon;

    // Held during an entry in the field.
    SocketHolder m_edit{this};
    SocketHolder m_commit{this};
    SocketHolder m_cancel{this};
    std::string m_editName;
    std::string m_commitName;
    std::string m_cancelName;
    std::string m_editAttribute;   // has the entered text
    std::string m_selectAttribute; // of the object
    std::string m_selectValue;
    std::string m_deselectValue;
};
