#pragma once

#include <list>
#include <string>
#include <utility>
#include <vector>

#include "forms/lists/pf_ListBrowser.h"
#include "forms/lists/widget_bindings.h"
#include "foundation/rcrd_rdr.h"
#include "pf/pf_rules.h"
#include "pf/select_all.h"

// "pfListBrowserSelector": the items of a list on a selector, for which each gets a widget of its own, or on
// fixed widgets. Their attributes show the fields of the machine's values. A press selects an item, two more
// buttons select all and none.
class PfListBrowserSelector : public PfListBrowser
{
public:
    static constexpr char ClassName[] = "pfListBrowserSelector";

    PfListBrowserSelector(RuntimeIf* runtime, NamedObj* owner, const std::string& name);

    void SetAttr(const std::string& key, const std::string& value) override;
    bool CbExists(const std::string& event) override;

private:
    // A field of the values, and the attribute that shows it.
    struct PfPropDef
    {
        Str field;
        std::string type, attribute, ruleName;
        const MrcrdReader* reader;
        const AssRuleStr* rule = nullptr;
    };

    void AttachCallbacks() override;
    void EnableWidgets(bool enabled) override;
    bool IsShown() const override;
    bool IsHidden() const override { return m_selector || !m_bindings.IsAnyShown(); }
    void WidgetEvent(PfSocketIf* socket, const std::string& event) override;
    void DeleteItems() override;
    void ItemGoes(const std::string& item) override;
    bool ItemComes(const std::string& item) override;
    void ProcessItemList(const mstr& added, const mstr& removed) override;
    void SockCheckEnable() override;
    void ValueReceived(const mrcrd& values, const std::vector<std::string>& asked) override;
    void ShowState(const StateRow& state) override;

    void AddPropDef(const std::vector<std::string>& values);
    void AddRulePair(const std::vector<std::string>& values);
    AssRuleStr* FindAssRule(const std::string& name);
    void UpdateItems(const mrcrd& values, const std::vector<std::string>& without);
    void RestoreWidgets(const std::vector<std::string>& items);
    void ViewFirstItem();
    void SetValues(const mrcrd& values);
    const char* GetEnabling(const std::string& item) const;
    PfSocketIf* FindWidget(const std::string& item) const; // null when there is none
    void ChangeItem(const std::string& item, const std::string& attribute, const std::string& value);

    SocketHolder m_selector{this}; // without one the items stand on fixed widgets
    WidgetBindings m_bindings{this, true};
    SelectAll m_buttons;
    std::string m_event;
    std::string m_subItemAttribute;
    std::string m_stateAttribute;
    std::string m_selected;
    std::string m_deselected;
    std::string m_refreshAttribute;     // of the selector
    std::string m_itemRefreshAttribute; // of each item
    std::string m_itemKey;              // the field with the item's name
    std::string m_insertKey;
    std::vector<PfPropDef> m_fields;
    std::list<AssRuleStr> m_rules;
    std::vector<std::string> m_created; // the items on the selector, in its order
    // What the fixed widgets of items with values showed before: attributes and their values
    NameMap<std::vector<std::pair<std::string, std::string>>> m_before;
};
