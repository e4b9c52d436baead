#pragma once

#include <memory>
#include <string>
#include <vector>

#include "pf/keybd_base.h"

// The keyboard on which the operator picks one of several entries. Each is an item widget of the selector
// "Value", added by "CN_KBD_INIT" and gone when the dialog closes.
class SelectKeybdPfSocket : public KeybdBase
{
public:
    SelectKeybdPfSocket(AppIf* app, const std::string& dialog);
    ~SelectKeybdPfSocket() override;

    using KeybdBase::GetValue;
    bool GetValue(const std::string& key, std::string& value) override;
    void DialogClosing() override;

private:
    class PfDummy;

    bool Open() override;
    bool Init(const std::string& list) override;
    void Set(const std::string& key, const std::string& value) override;
    std::string NoIcon(const std::string& name) override { return name; }

    PfSocketIf* GetSelector();
    void AddItem(const std::vector<std::string>& fields);
    void RemoveItems();
    void Select(const std::string& name);
    void Paint(const std::string& name, const std::string& color);
    PfDummy* FindItem(const std::string& name) const; // one that still has its widget

    std::vector<std::unique_ptr<PfDummy>> m_items;
    std::string m_selection;
    std::string m_selColor = "ColButtonSelected1";
    std::string m_deselColor = "ColButton";
};
