#pragma once

#include <memory>
#include <string>
#include <vector>

#include "pf/pf_base.h"
#include "pf/socket_holder.h"

// A form without a machine behind it: the operator chooses one of several records, each of which is an item
// of a selector. The operator accounts and the languages of the text keyboard are chosen so.
class SelectorForm : public PfBase
{
public:
    struct Record
    {
        Record(PfBase* form, const std::string& name, const std::string& text)
            : name(name), text(text), item(form)
        {
        }
        virtual ~Record() = default;

        std::string name;
        std::string text;  // on the item
        SocketHolder item; // while the selector has it
    };

    void SetAttr(const std::string& key, const std::string& value) override;
    void ConfigEnd() override;
    void Activate(PfSocket* socket) override;
    void Deactivate(PfSocket*) override {}
    void UserEvent(PfSocketIf* socket, const std::string& event) override;
    void PfSocketClosing(PfSocketIf* socket) override;

protected:
    // The class name begins the log lines: "AccessControl::CtrlPf".
    SelectorForm(const char* className, RuntimeIf* runtime, NamedObj* owner, const std::string& name);

    virtual void Choose(Record* record) = 0; // its item was pressed; null: nobody's item
    virtual void ShowChoice() = 0;           // on items that are new

    // A socket that the configuration doesn't name is left out; an unknown one gets its error line.
    void FindSocket(SocketHolder& socket, const std::string& name);
    void Mark(Record* record, bool isChosen);
    Record* FindRecord(const std::string& name) const; // null when there is none

    std::vector<std::unique_ptr<Record>> m_records;
    std::string m_keyboardName;
    std::string m_eventName; // the press on an item

private:
    const char* const m_className;
    SocketHolder m_selector{this};
    std::string m_selectorName;
    std::string m_stateAttribute; // of an item
    std::string m_chosenState;
    std::string m_otherState;
};
