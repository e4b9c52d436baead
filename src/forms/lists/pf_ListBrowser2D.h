#pragma once

#include <functional>
#include <list>
#include <map>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "forms/lists/pf_ListBrowser.h"
#include "foundation/name_map.h"
#include "foundation/rcrd_rdr.h"
#include "pf/rule_defs.h"
#include "pf/socket_holder.h"

// "pfListBrowser2D": a list as cells, each known by its item and by a second key, which is a field of every
// row. A cell is shown by an attribute of any widget, with a text of its own for the time when there is no
// value.
class PfListBrowser2D : public PfListBrowser
{
public:
    static constexpr char ClassName[] = "pfListBrowser2D";

    PfListBrowser2D(RuntimeIf* runtime, NamedObj* owner, const std::string& name);

    void SetAttr(const std::string& key, const std::string& value) override;

private:
    using Cell = std::pair<std::string, std::string>; // its item and its second key

    // An attribute that shows one cell.
    struct PresUnitDef
    {
        Cell cell;
        const SocketHolder* widget;
        std::string attribute;
        std::string defaultText;
        RuleBase* rule;                    // may be null
        std::optional<std::string> text{}; // none while the machine has no value
    };
    // A field of the rows
    struct PfValDef
    {
        std::string name;
        Str field;
        std::string type;
        const MrcrdReader* reader; // null for an unknown type
        std::map<Cell, std::vector<PresUnitDef*>> cells{};
    };

    void AttachCallbacks() override;
    void EnableWidgets(bool enabled) override;
    void WidgetShown(PfSocket* socket) override;
    bool IsShown() const override;
    bool IsHidden() const override;
    void ProcessItemList(const mstr& added, const mstr& removed) override;
    void SockCheckEnable() override;
    void ValueReceived(const mrcrd& values, const std::vector<std::string>& asked) override;
    void DoClose(IactRep* rep) override;

    bool CreateValue(const std::string& def);
    bool CreatePresUnit(const std::string& def);
    PfValDef* FindValue(const std::string& name);
    void CompleteValues();
    Cell ShowRow(const mrcrd& values, int row); // which it was
    void ShowDefaults(const std::function<bool(const PresUnitDef&)>& isMeant);

    RuleDefs m_rules;
    std::vector<std::string> m_valueDefs;
    std::vector<std::string> m_unitDefs;
    std::string m_itemKeyName;
    std::string m_subKeyName;
    const PfValDef* m_itemKey = nullptr;
    const PfValDef* m_subKey = nullptr;
    std::list<PfValDef> m_fields;
    NameMap<SocketHolder> m_widgets;
    std::list<PresUnitDef> m_units;
    bool m_isReady = false;
};
