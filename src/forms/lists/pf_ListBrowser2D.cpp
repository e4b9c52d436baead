/*
 * Shows a machine list as cells, each found by the item and the second key that stand in the same
 * row. SetAttr only gathers the definitions as text; AttachCallbacks turns them into fields and
 * units, and item lists are refused unless that succeeds. ValueReceived hands each row to ShowRow,
 * which writes converted texts to the widgets, and ShowDefaults goes the other way when a value is
 * gone. Both keep the text stored in a unit in step with its widget, as later decisions about
 * shared attributes rest on it.
 */
#include "forms/lists/pf_ListBrowser2D.h"

#include "pf/key_table.h"
#include "pf/record_layout.h"

#include <algorithm>
#include <set>

PfListBrowser2D::PfListBrowser2D(RuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : PfListBrowser("PfListBrowser2D", ValuesAndStates, runtime, owner, name),
      m_rules(runtime, RuleDefs::AtEnd, "PfListBrowser2D", "createRules")
{
}

void PfListBrowser2D::SetAttr(const std::string& key, const std::string& value)
{
    SetEntry(key, value,
             {{"rule_def", [&](auto& def) { m_rules.AddDef(def); }},
              {"rule_param", [&](auto& param) { m_rules.AddParam(param); }},
              {"val_create", m_valueDefs},
              {"val_obj_ass", m_unitDefs},
              {"itemkey_val", m_itemKeyName},
              {"subkey_val", m_subKeyName},
              {"iact_name", m_connection}});
}

// The entries may stand in any order. The first faulty one ends the form's set-up.
void PfListBrowser2D::AttachCallbacks()
{
    const auto createValue = [this](const std::string& def) { return CreateValue(def); };
    const auto createUnit = [this](const std::string& def) { return CreatePresUnit(def); };
    // Units look up values and rules by name, so both must be there before the first unit is
    // created.
    m_isReady = m_rules.Complete() && std::ranges::all_of(m_valueDefs, createValue) &&
                std::ranges::all_of(m_unitDefs, createUnit);
    if (m_isReady)
        CompleteValues();
    EnableWidgets(false);
}

bool PfListBrowser2D::CreateValue(const std::string& def)
{
    std::vector<std::string> values;
    if (!GetValues(def, 3, "PfListBrowser2D::createValues", def, values))
        return false;
    // A second definition of the same name counts as success, so the first one stands.
    if (FindValue(values[0]))
        return true;
    const MrcrdReader* const reader = MrcrdReaderFactory::GetReader(values[2]);
    if (!reader)
        ErrLog() << "PfListBrowser2D::PfValDef::PfValDef() failure - no Reader found for ->" << values[2]
                 << "<-" << endl;
    // A value with an unknown type is kept with a null reader, so that units can still refer to
    // it; the record layout and ShowRow pass it over. Units and keys hold pointers into this list,
    // which push_back leaves valid.
    m_fields.push_back({values[0], values[1], values[2], reader});
    return true;
}

bool PfListBrowser2D::CreatePresUnit(const std::string& def)
{
    constexpr char kFailed[] = "PfListBrowser2D::createPresUnits failed - ";
    std::vector<std::string> values;
    if (!GetValues(def, {6, 7}, "PfListBrowser2D::createPresUnits", "- " + def, values))
        return false;
    PfValDef* const value = FindValue(values[0]);
    if (!value) {
        ErrLog() << kFailed << "Value " << values[0] << " not found" << endl;
        return false;
    }
    // Units on the same widget share one holder, so the name is looked up only for the first of
    // them.
    const auto [widget, isNew] = m_widgets.try_emplace(values[3], this);
    if (isNew && !widget->second.Find(values[3])) {
        ErrLog() << kFailed << "Socket " << values[3] << " not found" << endl;
        return false;
    }
    const Cell cell(values[1], values[2]);
    // With the values temp, oven, 2, label, text and --, the field temp of the row with the keys
    // oven and 2 goes to the attribute text of the widget label, which shows -- without a value. A
    // seventh value names a rule. The cell map keeps the address of the unit, so m_units must stay
    // a container that doesn't move its elements.
    PresUnitDef& unit =
        m_units.emplace_back(PresUnitDef{cell, &widget->second, values[4], values[5],
                                         values.size() > 6 ? m_rules.findRule(values[6]) : nullptr});
    value->cells[cell].push_back(&unit);
    return true;
}

PfListBrowser2D::PfValDef* PfListBrowser2D::FindValue(const std::string& name)
{
    const auto found = std::ranges::find(m_fields, name, &PfValDef::name);
    return found == m_fields.end() ? nullptr : &*found;
}

void PfListBrowser2D::CompleteValues()
{
    std::vector<RecordField> layout;
    for (const PfValDef& value : m_fields)
        if (value.reader)
            layout.push_back({value.field, value.type});
    SetRecordLayout(m_values, layout);
    // The keys are ordinary values found by name, so this has to follow their creation. A missing
    // one is only logged here and leaves m_isReady true; ValueReceived then refuses the rows.
    m_subKey = FindValue(m_subKeyName);
    if (!m_subKey)
        ErrLog() << "PfListBrowser2D::SetAttr failed - SubKeyVal not found" << endl;
    m_itemKey = FindValue(m_itemKeyName);
    if (!m_itemKey)
        ErrLog() << "PfListBrowser2D::SetAttr failed - ItemKeyVal not found" << endl;
}

void PfListBrowser2D::WidgetShown(PfSocket* socket)
{
    if (m_connection.IsIdle())
        ShowDefaults([socket](const PresUnitDef& unit) { return *unit.widget == socket; });
}

// Shown asks for all widgets and hidden for none, so while just some of them are activated both
// answers are false.
bool PfListBrowser2D::IsShown() const
{
    return std::ranges::all_of(
        m_widgets, [](const auto& widget) { return !widget.second || widget.second->IsActivated(); });
}

bool PfListBrowser2D::IsHidden() const
{
    return std::ranges::none_of(m_widgets, [](const auto& widget) { return widget.second->IsActivated(); });
}

void PfListBrowser2D::EnableWidgets(bool enabled)
{
    for (auto& [name, widget] : m_widgets)
        Enable(widget, enabled);
}

void PfListBrowser2D::ProcessItemList(const mstr& added, const mstr& removed)
{
    if (m_isReady)
        PfListBrowser::ProcessItemList(added, removed);
    else
        ErrLog() << "PfListBrowser2D[" << m_connection.GetName()
                 << "]::ProcessItemList() ignored - init failed" << endl;
}

// After each change of the list, and when the page is opened. What was never listed has its default, too.
void PfListBrowser2D::SockCheckEnable()
{
    ShowDefaults([this](const PresUnitDef& unit) { return !IsListed(unit.cell.first); });
}

void PfListBrowser2D::DoClose(IactRep* rep)
{
    PfListBrowser::DoClose(rep);
    // As each unit is meant, no other can claim a shared attribute, and each one writes its
    // default.
    ShowDefaults([](const PresUnitDef&) { return true; });
}

void PfListBrowser2D::ValueReceived(const mrcrd& values, const std::vector<std::string>& asked)
{
    for (const auto& [key, what] : {std::pair(m_itemKey, "key"), std::pair(m_subKey, "subkey")})
        if (!key || !key->reader) {
            ErrLog() << "PfListBrowser2D[" << m_connection.GetName() << "]::SetValues() failed - no " << what
                     << " reader" << endl;
            return;
        }
    // Cells named by a row are remembered, so that afterwards the other cells of the asked items
    // can lose their text. If A was asked, A/1 and A/2 have texts and only a row for A/1 came, A/2
    // goes back to its default.
    std::set<Cell> told;
    for (int row = 0; row < values.count(); ++row)
        told.insert(ShowRow(values, row));
    ShowDefaults([&](const PresUnitDef& unit) {
        return unit.text && !told.contains(unit.cell) && std::ranges::count(asked, unit.cell.first) > 0;
    });
}

PfListBrowser2D::Cell PfListBrowser2D::ShowRow(const mrcrd& values, int row)
{
    const Cell keys(m_itemKey->reader->Read(values, row, m_itemKey->field),
                    m_subKey->reader->Read(values, row, m_subKey->field));
    DbgLog() << "itemname=" << keys.first << " subkeyval=" << keys.second << endl;
    if (!IsListed(keys.first)) { // a row without a name says that nothing is valid any more
        ShowDefaults(
            [&](const PresUnitDef& unit) { return keys.first.empty() || unit.cell.first == keys.first; });
        return keys;
    }
    for (const PfValDef& value : m_fields) {
        const auto cell = value.cells.find(keys);
        if (cell == value.cells.end() || !value.reader)
            continue;
        const std::string text = value.reader->Read(values, row, value.field);
        for (PresUnitDef* unit : cell->second) {
            if (text.empty())
                break;
            const std::string shown = unit->rule ? unit->rule->Convert(text) : text;
            DbgLog() << "raw_val=" << text << " new_val=" << shown << endl;
            // The converted text is stored, so ShowDefaults can write it again without knowing the
            // rule.
            unit->text = shown;
            (*unit->widget)->SetValue(unit->attribute, shown);
        }
    }
    return keys;
}

// Where several cells share an attribute, it is left to those that are not meant.
void PfListBrowser2D::ShowDefaults(const std::function<bool(const PresUnitDef&)>& isMeant)
{
    for (PresUnitDef& unit : m_units) {
        if (!isMeant(unit))
            continue;
        const bool hadText = std::exchange(unit.text, {}).has_value();
        const PresUnitDef* other = nullptr;
        // Looks for a unit on the same attribute that isn't meant; the last one with a text wins
        // over those without.
        for (const PresUnitDef& each : m_units)
            if (each.widget == unit.widget && each.attribute == unit.attribute && !isMeant(each) &&
                (!other || each.text))
                other = &each;
        // If another unit shares the attribute and this one had no text, the attribute is left
        // alone, since it may be showing the other's. If A/1 with 5 and B/1 with 7 share it and A
        // goes, 7 is written; if B has no text, it is the default of A/1.
        if (!other || hadText)
            (*unit.widget)->SetValue(unit.attribute, other && other->text ? *other->text : unit.defaultText);
    }
}
