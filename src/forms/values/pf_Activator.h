#pragma once

#include <string>

#include "pf/access_area.h"
#include "pf/connection.h"
#include "pf/keyboard_entry.h"
#include "pf/pf_base.h"

// "pfActivator": a press on a widget triggers the machine once, after an access code if one is asked for.
class PfActivator : public PfBase, private ConnectionOwner
{
public:
    static constexpr char ClassName[] = "pfActivator";

    PfActivator(RuntimeIf* runtime, NamedObj* owner, const std::string& name);

    void SetAttr(const std::string& key, const std::string& value) override;
    void ConfigEnd() override;
    void Activate(PfSocket* socket) override;
    void Deactivate(PfSocket* socket) override;
    void UserEvent(PfSocketIf* socket, const std::string& event) override;
    void Update(unsigned reason) override;

private:
    struct UserAction;
    static const UserAction kUserActions[];

    bool ProcessAction(IactRep* rep) override;
    void DoEnable(IactRep* rep) override;
    void DoDisable(IactRep* rep) override;

    void Press();
    void Release();
    bool EndHold();
    void OpenPrompt();
    void CheckCode();
    void Request();

    Connection<adaptActivator> m_connection{this};
    SocketHolder m_object{this};
    KeyboardEntry m_prompt{this}; // held while the code is asked for
    AccessArea m_access;
    const UserAction* m_userAction = nullptr;
    bool m_isPending = false;
    bool m_isHeld = false;         // the operator's finger is on the button
    bool m_disablePending = false; // until it is released

    std::string m_keyboardName; // empty: no code is asked for
    std::string m_secret;
    std::string m_editMask;
    std::string m_maxCharacters;
    std::string m_maxLines;
    std::string m_headline;
    std::string m_icon;
    std::string m_titleLine;
};
