#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "forms/sheet/sheetItem.h"
#include "foundation/values.h"
#include "pf/iact_SH_Base.h"
#include "pf/rule_defs.h"

// The items of one sheet interactor, shown on the widget of a form. The form declares it behind that widget's
// holder, hands it the entries that it doesn't know itself, and tells it what the operator does.
class Overlay : public Iact_SH_Base
{
public:
    // onEnable: the connection was enabled or disabled.
    Overlay(RuntimeIf* runtime, const SocketHolder& widget, std::function<void()> onEnable);
    ~Overlay() override;

    bool SetAttr(const std::string& key, const std::string& value); // false: no key of an overlay
    // False at a wrong rule: then there will be no items.
    bool ConfigDone();

    // How the form shows the sheet. Each sends all items their places again when it has changed.
    void setCanvasDim(const Dim& canvas);
    void setSheetZoom(const PointD& scale, const PointD& origin);
    void setDsplDir(int direction);

    void select(const Point& place); // in units of the sheet
    void selectNext();               // upwards on the screen
    void selectPrev();
    // Moves the selected items and changes their size: at once (local), or as the machine answers.
    void modifySelectedItems(const DimD& way, const DimD& growth, bool local);
    void SetItemsActive(bool active); // inactive ones stay in the back

    bool IsUsed() { return !std::string(GetConnection().GetName()).empty(); } // it has an interactor
    bool IsEnabled() { return GetConnection().IsEnabled(); }
    const dpnt& GetSheet() const { return GetSheetDim(); }
    bool IsOnSheet() const { return m_DsplObjIsSheet; } // the widget shows a sheet, not just an image

    SheetItemCont m_ItemCont;
    std::string m_RefreshProp;    // of the widget: off while several items change
    bool m_WidgetAutoZoom = true; // the widget draws in units of the sheet, not in pixels

private:
    void OnProcessItemList(const mstr& added, const mstr& removed) override;
    void OnDeleteItems() override;
    void OnStateReceived(const mrcrd& record) override;
    void OnValueReceived(const mrcrd& record, const ItemInslist* items, const Str& name, bool refresh,
                         bool extra) override;
    void OnUpdateTaken(const mrcrd& record) override;
    void OnValueDiff(const mstr& names) override;
    void OnStateDiff(const mstr& names) override { startRefreshJob(ItemInslist(names), true, false); }
    void OnSetSheetDim(bool changed) override;
    void OnSetSheetOffsX(bool changed) override;
    void OnSetCylwidth(bool) override {}
    void OnRefreshItems() override;
    void OnEnable(bool) override { m_onEnable(); }
    void OnOpen(bool) override {}
    bool compareItemlist(const mstr& list, mstr& added, mstr& removed) override;

    struct Look // that a value record gives an item
    {
        std::string icon, fillColor, fillStyle, fillAlpha, lineColor, lineType, text;
        RectD rect;
    };

    bool ConfigureFunctions();
    std::string applyRule(const std::string& function, const std::string& value) const;
    Look ReadLook(const mrcrd& record, int row) const;
    void RemoveItem(const std::string& name);
    void HideItem(const Str& name);
    void ShowItem(SheetItem_t& item, const Look& look, const std::string& type);
    void startRefreshJob(const ItemInslist& items, bool state, bool value);
    void UpdateSheetValues();
    void Select(const std::string& name);
    void BringCamerasToFront(bool all);

    const SocketHolder& m_widget;
    const std::function<void()> m_onEnable;
    mrcrd m_StateRec, m_ValueRec, m_RectRec;
    SheetItem_t* m_CurrentItem = nullptr;  // selected last
    SheetItem_t* m_ActiveCamera = nullptr; // lies in front of all others
    std::string m_FrontLineType, m_BackLineType;
    bool m_DsplObjIsSheet = true;
    bool m_ShowItems = true;
    bool m_ZOrderSelect = false;
    bool m_IsLiteral = false; // item texts are no language keys
    Dim m_CanvasDim;
    std::vector<std::string> m_ShowRectList{"*"}; // which stored positions are shown
    std::vector<std::string> m_KeyDataAss, m_Key2DataAss, m_RuleFunctions;
    RuleDefs m_rules;
    std::map<std::string, RuleBase*> m_FuncRules;
};
