#pragma once

#include <string>

#include "control/access_ctrl.h"
#include "pf/keyboard_entry.h"

// The login: the operator chooses an account and proves with its password that it is his. The form keeps no
// password, and no log shows one.
//
// With a salt of its own, an installation may also let in somebody who answers the one-time code on the
// screen with its digits, which takes the salt to calculate.
class AccessControl::CtrlPf : public SelectorForm
{
public:
    CtrlPf(AccessControl* control, CtrlRuntimeIf* runtime, NamedObj* owner, const std::string& name);

    void SetAttr(const std::string& key, const std::string& value) override;
    void ConfigEnd() override;
    void Deactivate(PfSocket* socket) override;
    void UserEvent(PfSocketIf* socket, const std::string& event) override;

    // From the operator file
    bool AddOperator(std::unique_ptr<Operator> account); // false when the name is taken
    void SetSalt(const std::string& salt);               // one of another form is refused

    // As a press on the account does: one with a password still has to be proved. False: there is no such
    // account.
    bool ChooseOperator(const std::string& account);
    const Operator* GetCurrentOperator() const { return m_current; } // null when there is none

private:
    void Choose(Record* record) override;
    void ShowChoice() override;

    void OpenKeyboard();
    void CheckEntry(const std::string& entry);
    void SetSelectedOperator(Operator* account);
    void SetCurrentOperator();
    void ShowCurrentOperator();
    void MarkCurrent(bool isCurrent);
    void Deselect();
    void ShowTan(bool on);
    void CreateNewTan();
    bool HasTan() const;
    bool Fits(const std::string& password) const;

    AccessControl* const m_control;
    SocketHolder m_password{this};
    SocketHolder m_tanDisplay{this};
    SocketHolder m_operator{this};
    KeyboardEntry m_keyboard{this}; // from its opening to its closing
    Operator* m_current = nullptr;
    Operator* m_selected = nullptr;

    std::string m_salt;
    std::string m_tan;
    std::string m_expected; // digits of the password that is waited for
    int m_precision = 0;

    std::string m_passwordName;
    std::string m_tanName;
    std::string m_operatorName;
    std::string m_plannedColor;    // of the operator's display
    std::string m_activeAttribute; // of an item
    std::string m_activeState;
    std::string m_inactiveState;
};
