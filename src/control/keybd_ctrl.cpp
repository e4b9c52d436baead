#include "control/keybd_ctrl.h"

#include "control/selector_form.h"
#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "pf/key_table.h"

namespace {

constexpr CtrlNames kNames = {};

}

class KeyboardControl::CtrlPf : public SelectorForm
{
public:
    CtrlPf(CtrlRuntimeIf* runtime, NamedObj* owner, const std::string& name)
        : SelectorForm("KeyboardControl::CtrlPf", runtime, owner, name)
    {
    }

    void SetAttr(const std::string& key, const std::string& value) override
    {
        if (!SetKey({}, key, value, {{"keybd_file_path", m_path}}))
            SelectorForm::SetAttr(key, value);
    }

    void ConfigEnd() override
    {
        SelectorForm::ConfigEnd();
        FindSocket(m_keyboard, m_keyboardName);
        TakeLanguages();
    }

    void Deactivate(PfSocket* socket) override
    {
        if (m_keyboard == socket && m_isDefaultDue)
            ChooseDefault();
    }

    // A language that the host has dropped stays. The default one stands in front when it is new.
    void TakeLanguages()
    {
        const std::string standard = GetDefLanguage();
        for (const std::string& language : GetLanguageList())
            if (!FindRecord(language))
                m_records.insert(language == standard ? m_records.begin() : m_records.end(),
                                 std::make_unique<Record>(this, language, Literal(language)));
        // The keys don't change under the operator's fingers.
        m_isDefaultDue = m_keyboard->IsActivated();
        if (!m_isDefaultDue)
            ChooseDefault();
    }

private:
    void ChooseDefault()
    {
        if (Record* const record = FindRecord(GetDefLanguage()))
            Choose(record);
    }

    void Choose(Record* record) override
    {
        m_isDefaultDue = false; // whatever is chosen later stays
        Mark(m_selected, false);
        m_selected = record;
        ShowChoice();
    }

    void ShowChoice() override
    {
        if (!m_selected)
            return;
        Mark(m_selected, true);
        m_keyboard->SetValue(nIniFile, m_path + m_selected->name);
    }

    SocketHolder m_keyboard{this};
    std::string m_path; // nothing comes between it and the language
    Record* m_selected = nullptr;
    bool m_isDefaultDue = false; // when the keyboard has closed
};

KeyboardControl::KeyboardControl(CtrlRuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : ListedCtrl(kNames, runtime, owner, name), m_form(std::make_unique<CtrlPf>(runtime, owner, name))
{
    DbgLog() << "KeyboardControl[]::KeyboardControl(" << name << ")" << endl;
}

KeyboardControl::~KeyboardControl() = default;

bool KeyboardControl::PropSet(const std::string& key, const std::string& value)
{
    DbgLog() << "KeyboardControl[]::PropSet(" << key << " " << value << ")" << endl;
    m_form->SetAttr(key, value);
    return true;
}

void KeyboardControl::InitComplete()
{
    m_form->ConfigEnd();
}

void KeyboardControl::Update()
{
    m_form->TakeLanguages();
}
