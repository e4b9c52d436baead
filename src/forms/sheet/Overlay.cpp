#include "forms/sheet/Overlay.h"

#include "foundation/data_typ.h"
#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "pf/find_entry.h"
#include "pf/record_layout.h"
#include "pf/refresh_bracket.h"
#include "pf/runtime_if.h"
#include "pf/state_rows.h"

#include <algorithm>

namespace {

constexpr char kCamera[] = "ITEM_CAMERA";
constexpr char kPosition[] = "ITEM_POSITION";
constexpr char kAll[] = "*";

void Append(std::vector<std::string>& list, const std::string& values)
{
    std::vector<std::string> pieces;
    GetValueFromList(values, pieces, cValListSep);
    list.insert(list.end(), pieces.begin(), pieces.end());
}

RectD ReadRect(const mrcrd& record, int row)
{
    drect sides{};
    mrcrdrep_getvalue(&record, row, class_dbDrect, "Rect", &sides);
    drect_normalize(&sides);
    return {sides.left, sides.top, sides.right - sides.left, sides.bottom - sides.top};
}

} // namespace

Overlay::Overlay(RuntimeIf* runtime, const SocketHolder& widget, std::function<void()> onEnable)
    : Iact_SH_Base(runtime->GetContext()), m_ItemCont(widget), m_widget(widget),
      m_onEnable(std::move(onEnable)), m_rules(runtime, RuleDefs::WhileReading, "Overlay")
{
}

Overlay::~Overlay()
{
    OnDeleteItems();
}

bool Overlay::SetAttr(const std::string& key, const std::string& value)
{
    const auto append = [](std::vector<std::string>& list) {
        return [&list](const std::string& values) { Append(list, values); };
    };
    return SetKey("Overlay::SetAttr", key, value,
                  {{"key_data_ass", m_KeyDataAss},
                   {"key2_data_ass", m_Key2DataAss},
                   {"rule_def", [this](auto& def) { m_rules.AddDef(def); }},
                   {"rule_function", m_RuleFunctions},
                   {"rule_param", [this](auto& param) { m_rules.AddParam(param); }},
                   {"front_linetype", m_FrontLineType},
                   {"back_linetype", m_BackLineType},
                   {"dsplobj_is_sheet", m_DsplObjIsSheet},
                   {"string_type", [this](auto& type) { m_IsLiteral = type != "interpreted_string"; }},
                   {"minrect_aspect_ratio", m_ItemCont.m_MinRectAspect},
                   {"minrect_pixels",
                    [this](auto& size) {
                        Dt2Ints::StrToValue(size, m_ItemCont.m_MinRect.w, m_ItemCont.m_MinRect.h);
                        m_ItemCont.m_MinRectGiven = true;
                    }},
                   {"circular_mode", m_ItemCont.m_CircularMode},
                   {"center_rects", m_ItemCont.m_CenterRects},
                   {"use_rect_dir", m_ItemCont.m_UseRectDir},
                   {"command_add", m_ItemCont.m_CommandAdd},
                   {"command_rem", m_ItemCont.m_CommandRem},
                   {"show_items", m_ShowItems},
                   {"stored_rect_show_list",
                    [this](auto& texts) {
                        m_ShowRectList.clear();
                        GetValueFromList(texts, m_ShowRectList, cStringListSep);
                    }},
                   {"item_prefix", m_ItemCont.m_ItemPrefix},
                   {"proplist_sel_state", append(m_ItemCont.m_SelPropList)},
                   {"vallist_sel_state", append(m_ItemCont.m_SelValList)},
                   {"vallist_desel_state", append(m_ItemCont.m_DeselValList)},
                   {"z_order_select", m_ZOrderSelect},
                   {"keep_item_order", [this](auto& keep) { SetKeepItemOrder(keep == nYes); }}});
}

bool Overlay::ConfigDone()
{
    if (!IsUsed())
        return true;
    const auto count = m_ItemCont.m_SelPropList.size();
    if (m_ItemCont.m_SelValList.size() != count || m_ItemCont.m_DeselValList.size() != count)
        ErrLog()
            << "Overlay[" << GetConnection().GetName()
            << "]::ConfigDone() failed - number of entries for proplist_sel_state and vallist_sel_state and "
               "vallist_desel_state must be equal"
            << endl;
    SetStateLayout(m_StateRec);
    SetRecordLayout(m_ValueRec, {{"ItemName", "string"},
                                 {"PrintSide", "string"},
                                 {"Key", "string"},
                                 {"Key2", "string"},
                                 {"Text", "string"},
                                 {"Rect", "drect"},
                                 {"ItemType", "string"}});
    SetRecordLayout(m_RectRec, {{"ItemName", "string"}, {"Rect", "drect"}});
    if (!m_rules.Complete() || !ConfigureFunctions())
        return false;
    attach();
    return true;
}

bool Overlay::ConfigureFunctions()
{
    for (const std::string& entry : m_RuleFunctions) {
        std::vector<std::string> values;
        GetValueFromList(entry, values, cValListSep);
        if (values.size() != 2) {
            ErrLog() << "Overlay::configureRules failed - function needs 2 parameters" << endl;
            return false;
        }
        RuleBase* const rule = m_rules.findRule(values[0]);
        if (!rule)
            ErrLog() << "Overlay::configureRules failed - no rule with name=" << values[0]
                     << " for function=" << values[1] << endl;
        m_FuncRules[values[1]] = rule;
    }
    return true;
}

std::string Overlay::applyRule(const std::string& function, const std::string& value) const
{
    const auto found = m_FuncRules.find(function);
    return found == m_FuncRules.end() || !found->second ? value : found->second->Convert(value);
}

bool Overlay::compareItemlist(const mstr& list, mstr& added, mstr& removed)
{
    m_ItemCont.calcAddRem(list, added, removed);
    return added.count > 0 || removed.count > 0;
}

void Overlay::OnProcessItemList(const mstr& added, const mstr& removed)
{
    if (removed.count > 0) {
        const RefreshBracket bracket(m_widget, m_RefreshProp);
        for (const std::string& name : ToStrings(removed))
            RemoveItem(name);
    }
    for (const std::string& name : ToStrings(added)) {
        DbgLog() << "create item ->" << name << "<-" << endl;
        m_ItemCont.addItem(name);
    }
    startRefreshJob(ItemInslist(added), true, true);
}

void Overlay::RemoveItem(const std::string& name)
{
    const SheetItem_t* const item = m_ItemCont.findItem(name);
    if (item == m_CurrentItem)
        m_CurrentItem = nullptr;
    if (item == m_ActiveCamera)
        m_ActiveCamera = nullptr;
    m_ItemCont.removeItem(name);
}

void Overlay::OnDeleteItems()
{
    m_CurrentItem = m_ActiveCamera = nullptr;
    m_ItemCont.m_NextZ = 1;
    if (m_ItemCont.IsEmpty())
        return;
    const RefreshBracket bracket(m_widget, m_RefreshProp);
    m_ItemCont.removeAllItems();
}

void Overlay::startRefreshJob(const ItemInslist& items, bool state, bool value)
{
    if (items.empty())
        return;
    if (value)
        addJob(createJob(Job_t::GetValRefresh, &m_ValueRec, Str(), false, false, items));
    if (state)
        addJob(createJob(Job_t::GetState, &m_StateRec, Str(), false, false, items));
}

void Overlay::OnRefreshItems()
{
    ItemInslist items;
    for (const SheetItem_t* item : m_ItemCont.getItemList())
        items.addItem(item->m_Name);
    startRefreshJob(items, true, true);
}

void Overlay::OnStateReceived(const mrcrd& record)
{
    for (const StateRow& row : GetStateRows(record))
        if (SheetItem_t* const item = m_ItemCont.setItemState(row.name, row.state); item && row.IsSelected())
            m_CurrentItem = item;
}

void Overlay::OnValueReceived(const mrcrd& record, const ItemInslist* items, const Str&, bool, bool)
{
    if (!m_widget) {
        ErrLog() << "Overlay::OnValueReceived() - failure" << endl;
        return;
    }
    if (!m_ShowItems)
        return;
    const RefreshBracket bracket(m_widget, m_RefreshProp);
    bool isChanged = false; // there are new items, or the active camera is another one
    for (int row = 0; row < record.count(); ++row) {
        const std::string name = ReadString(record, row, "ItemName"),
                          type = ReadString(record, row, "ItemType");
        const std::string text = ReadString(record, row, "Text");
        const auto isListed = [this](const std::string& entry) {
            return std::ranges::find(m_ShowRectList, entry) != m_ShowRectList.end();
        };
        if (type == kPosition && !isListed(text) && !isListed(kAll))
            RemoveItem(name); // it comes back with the next list
        SheetItem_t* const item = m_ItemCont.findItem(name);
        if (!item)
            continue;

        const SheetItem_t* const before = m_ActiveCamera;
        item->m_IsCamera = type == kCamera;
        if (item->m_IsCamera && ReadString(record, row, "Key").find("INACTIVE") == std::string::npos)
            m_ActiveCamera = item;
        else if (!item->m_IsCamera && item == m_ActiveCamera)
            m_ActiveCamera = nullptr;
        isChanged |= m_ActiveCamera != before || !item->m_Initialised;
        ShowItem(*item, ReadLook(record, row), type);
    }
    for (const Strpair& item : *items)
        if (mrcrdrep_find(&record, 0, class_dbString, "ItemName", &item.first) == record.count())
            HideItem(item.first);
    BringCamerasToFront(isChanged);
}

// The next step begins there when it comes before the machine has told the places anew.
void Overlay::OnUpdateTaken(const mrcrd& record)
{
    for (int row = 0; row < record.count(); ++row)
        if (SheetItem_t* const item = m_ItemCont.findItem(ReadString(record, row, "ItemName")))
            item->m_Taken = ReadRect(record, row);
}

// Comes after each update that was taken. An item that stays where it was, as at an end stop, needn't be
// among the changed ones.
void Overlay::OnValueDiff(const mstr& names)
{
    ItemInslist items(names);
    for (const SheetItem_t* item : m_ItemCont.getItemList())
        if (const Str name = item->m_Name; item->m_Taken && mstrrep_find(&names, 0, &name) == names.count)
            items.addItem(name);
    startRefreshJob(items, false, true);
}

// The machine lists it, but doesn't say any more where it lies.
void Overlay::HideItem(const Str& name)
{
    SheetItem_t* const item = m_ItemCont.findItem(name);
    if (!item)
        return;
    if (item == m_ActiveCamera)
        m_ActiveCamera = nullptr;
    item->m_Taken.reset();
    item->term();
}

Overlay::Look Overlay::ReadLook(const mrcrd& record, int row) const
{
    const auto fits = [&](const char* field) {
        return [key = ReadString(record, row, field)](const std::string& entry) { return entry == key; };
    };
    Look look;
    auto values = FindEntry(m_KeyDataAss, {4, 5}, "Overlay::getDataFromKey", fits("Key"));
    values.resize(5);
    look.icon = values[1];
    look.fillColor = values[2];
    look.fillStyle = values[3];
    look.fillAlpha = values[4];
    const auto colour = FindEntry(m_Key2DataAss, 2, "Overlay::getDataFromKey2", fits("Key2"));
    look.lineColor = colour.empty() || colour[1].empty() ? "ColBlack" : colour[1];
    const std::string side = ReadString(record, row, "PrintSide");
    if (side == "sideFront")
        look.lineType = m_FrontLineType;
    else if (side == "sideBack")
        look.lineType = m_BackLineType;
    look.text = applyRule("RF_ITEM_TEXT", ReadString(record, row, "Text"));
    if (m_IsLiteral)
        look.text = Literal(look.text);
    look.rect = ReadRect(record, row);
    return look;
}

void Overlay::ShowItem(SheetItem_t& item, const Look& look, const std::string& type)
{
    item.m_Taken.reset();
    if (item.m_Initialised) {
        item.changeIcon(look.icon);
        item.changeFillParam(look.fillColor, look.fillStyle, look.fillAlpha);
        item.changeBorderColor(look.lineColor);
        item.changeRect(look.rect);
        item.changeLineType(look.lineType);
        item.changeText(look.text);
        return;
    }
    item.m_Type = applyRule("RF_ITEM_TYPE", type);
    item.m_Icon = look.icon;
    item.m_FillColor = look.fillColor;
    item.m_FillStyle = look.fillStyle;
    item.m_FillAlpha = look.fillAlpha;
    item.m_Rect = look.rect;
    item.m_LineType = look.lineType;
    item.m_Text = look.text;
    item.m_LineColor = look.lineColor;
    item.m_LineWidth = "1";
    item.m_TextColor = "ColButton";
    item.m_Z = m_ItemCont.m_NextZ++;
    item.init();
    if (m_ItemCont.m_RectsInactive)
        item.setToBack();
}

void Overlay::BringCamerasToFront(bool all)
{
    if (m_ItemCont.m_RectsInactive || !m_DsplObjIsSheet)
        return;
    if (all)
        m_ItemCont.setItemsToFront(true);
    if (m_ActiveCamera)
        m_ActiveCamera->setToFront();
}

void Overlay::SetItemsActive(bool active)
{
    m_ItemCont.m_RectsInactive = !active;
    if (!active || !m_DsplObjIsSheet)
        return;
    m_ItemCont.setItemsToFront(false);
    if (m_ActiveCamera)
        m_ActiveCamera->setToFront();
}

void Overlay::OnSetSheetDim(bool changed)
{
    if (m_DsplObjIsSheet) {
        const std::string size = Dim(RoundHalfUp(GetSheetDim().x), RoundHalfUp(GetSheetDim().y)).GetString();
        DbgLog() << nSheetDisplaySheetDimension << " = " << size << endl;
        m_widget->SetValue(nSheetDisplaySheetDimension, size);
    }
    if (changed)
        UpdateSheetValues();
}

void Overlay::OnSetSheetOffsX(bool changed)
{
    m_ItemCont.m_SheetOffsX = GetSheetOffsX();
    if (changed)
        m_ItemCont.RefreshPlaces();
}

void Overlay::UpdateSheetValues()
{
    const dpnt& sheet = GetSheetDim();
    const auto perPixel = [this](double size, int pixels) {
        return m_WidgetAutoZoom && pixels != 0 ? size / pixels : 1;
    };
    m_ItemCont.m_SheetDim = {sheet.x, sheet.y};
    m_ItemCont.m_CircMax = sheet.y / 2;
    m_ItemCont.m_CircMin = -sheet.y / 2;
    m_ItemCont.m_PixelFact = {perPixel(sheet.x, m_CanvasDim.w), perPixel(sheet.y, m_CanvasDim.h)};
    m_ItemCont.RefreshPlaces();
}

void Overlay::setCanvasDim(const Dim& canvas)
{
    if (canvas == m_CanvasDim)
        return;
    m_CanvasDim = canvas;
    UpdateSheetValues();
}

void Overlay::setSheetZoom(const PointD& scale, const PointD& origin)
{
    if (scale == m_ItemCont.m_ZoomScale && origin == m_ItemCont.m_ZoomOrigin)
        return;
    m_ItemCont.m_ZoomScale = scale;
    m_ItemCont.m_ZoomOrigin = origin;
    m_ItemCont.RefreshPlaces();
}

void Overlay::setDsplDir(int direction)
{
    if (direction == m_ItemCont.m_DsplDir)
        return;
    m_ItemCont.m_DsplDir = direction;
    m_ItemCont.RefreshPlaces();
}

void Overlay::select(const Point& place)
{
    if (const SheetItem_t* const item = m_ItemCont.findClosestItem(place, m_ZOrderSelect))
        Select(item->m_Name);
}

void Overlay::selectNext()
{
    Select(m_ItemCont.IsTurned() ? m_ItemCont.prevSortedItem(m_CurrentItem)
                                 : m_ItemCont.nextSortedItem(m_CurrentItem));
}

void Overlay::selectPrev()
{
    Select(m_ItemCont.IsTurned() ? m_ItemCont.nextSortedItem(m_CurrentItem)
                                 : m_ItemCont.prevSortedItem(m_CurrentItem));
}

void Overlay::Select(const std::string& name)
{
    if (name.empty())
        return;
    Mstr names;
    const Str text = name;
    mstr_add_elm(&names, &text);
    Iact_SH_Base::select(names);
}

void Overlay::modifySelectedItems(const DimD& way, const DimD& growth, bool local)
{
    SheetItemCont::Items selected = m_ItemCont.getSelItems();
    // Nobody knows yet where the others stand.
    std::erase_if(selected, [](const SheetItem_t* item) { return !item->m_Initialised; });
    if (selected.empty())
        return;
    DimD moved = way, grown = growth;
    ItemInslist items;
    mrcrd_resize(&m_RectRec, static_cast<int>(selected.size()));
    for (SheetItem_t* item : selected) {
        RectD rect = item->m_Taken.value_or(item->m_Rect);
        // Nothing shrinks away, nor moves instead. What one item refuses, the ones after it don't get either.
        if (grown.w < 0 && rect.dim.w + grown.w <= 0)
            grown.w = moved.w = 0;
        if (grown.h < 0 && rect.dim.h + grown.h <= 0)
            grown.h = moved.h = 0;
        rect.pos += PointD(moved.w, moved.h);
        rect.dim += grown;
        if (local) {
            item->changeRect(rect);
            continue;
        }
        const int row = static_cast<int>(items.size());
        const drect sides{rect.pos.x, rect.pos.y, rect.pos.x + rect.dim.w, rect.pos.y + rect.dim.h};
        const Str name = item->m_Name;
        mrcrd_set(&m_RectRec, row, class_dbDrect, "Rect", &sides);
        mrcrd_set(&m_RectRec, row, class_dbString, "ItemName", &name);
        items.addItem(name);
    }
    if (local)
        return;
    addJob(createJob(Job_t::UpdateVal, &m_RectRec, Str(), false, false, items));
}
