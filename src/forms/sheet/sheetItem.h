#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "foundation/geometry.h"
#include "foundation/name_map.h"
#include "pf/socket_holder.h"
#include "zeq/text.h"

class SheetItemCont;

// What the machine keeps at a place of the sheet: a camera, a mark, a stored position. A widget shows it as a
// rectangle or a crosshair. Where it runs over the end of the printing cylinder, a second one, the twin,
// shows the rest at the beginning.
class SheetItem_t
{
public:
    SheetItem_t(SheetItemCont* cont, const std::string& name) : m_Name(name), m_Cont(cont) {}

    bool IsSelected() const { return m_State & 1; }
    bool IsSelectable() const { return !(m_State & 2); }

    // On and off the widget
    void init();
    void term();

    // Each sends its command only when the value is another one.
    void changeText(const std::string& text);
    void changeBorderColor(const std::string& colour);
    void changeLineType(const std::string& type);
    void changeFillParam(const std::string& colour, const std::string& style, const std::string& alpha);
    void changeIcon(const std::string& icon);
    void changeRect(const RectD& rect);

    void refreshPos(); // with the twin, which may come or go
    void refreshDim() const;
    void setToFront();
    void setToBack() const;
    void updateState() const; // sends how a selected item looks, or another one

    // The places that a touch must hit, in units of the sheet: the item's, and the twin's if there is one.
    std::vector<Rect> GetHitRects() const;
    Point getAdjustedPos() const;

    const std::string m_Name;
    RectD m_Rect;                 // in units of the sheet
    std::optional<RectD> m_Taken; // where the machine was asked to put it, until it tells where it is
    bool m_Initialised = false;   // it is on the widget
    bool m_IsCamera = false;
    std::uint32_t m_Z = 0; // the larger, the nearer to the front
    std::string m_Icon, m_FillColor, m_FillStyle, m_FillAlpha;
    std::string m_LineType, m_LineColor, m_LineWidth;
    std::string m_Text, m_TextColor;
    std::string m_Type;
    int m_State = 2; // of the machine: 1 selected, 2 not selectable

private:
    RectD calcCircularRect() const;
    Rect GetHitRect(const RectD& rect) const;
    void addRect(const std::string& name, const RectD& rect) const;
    void processOverlap();
    std::string GetTwinName() const { return m_Name + "_a"; }
    std::string addPrefix(const std::string& name) const; // as the widget knows it
    void Change(std::string SheetItem_t::*member, const std::string& value, const char* command);
    void Send(const std::string& command, const std::string& name, const std::string& fields = {}) const;
    void SendBoth(const std::string& command, const std::string& fields = {}) const;

    SheetItemCont* const m_Cont;
    RectD m_OverlapRect; // the twin's
    bool m_HasOverlap = false;
};

// The items of one sheet, and how it is shown. Places count in units of the sheet, those on the widget in
// units that become larger with the zoom.
class SheetItemCont
{
public:
    using Items = std::vector<SheetItem_t*>;

    explicit SheetItemCont(const SocketHolder& widget) : m_widget(widget) {}

    bool IsEmpty() const { return m_Items.empty(); }
    SheetItem_t* addItem(const std::string& name);
    void removeItem(const std::string& name); // also from the widget
    void removeAllItems();
    SheetItem_t* findItem(const std::string& name) const;   // null when there is none
    const Items& getItemList() const { return m_ItemList; } // oldest first
    Items getSelItems() const { return m_SelItems; }        // in the order of their selection
    SheetItem_t* setItemState(const std::string& name, int state);
    void calcAddRem(const mstr& names, mstr& added, mstr& removed) const;

    // The neighbour on the sheet that can be selected, counting from below; an empty name when there is none.
    std::string nextSortedItem(const SheetItem_t* item) const { return FindNeighbour(item, 1); }
    std::string prevSortedItem(const SheetItem_t* item) const { return FindNeighbour(item, -1); }
    // The smallest item there, or the foremost one; beside all items the nearest.
    SheetItem_t* findClosestItem(const Point& place, bool byZ) const;

    void RefreshPlaces();                   // another zoom or sheet: all items that are shown
    void setItemsToFront(bool camerasOnly); // in the order of their names

    // One mapping for items and touches.
    bool IsTurned() const { return m_DsplDir == -1 && (m_UseDsplDir || m_UseRectDir); }
    RectD ToWidget(const RectD& rect) const;
    PointD ToSheet(const PointD& pressed) const;
    double mapToRange(double y) const; // around the cylinder
    Point PosToSheet(const RectD& rect) const;
    Dim calcMinSize(const RectD& rect, const std::string& icon) const;

    const SocketHolder& m_widget;
    std::vector<std::string> m_SelPropList, m_SelValList, m_DeselValList;
    std::uint32_t m_NextZ = 1;
    DimD m_SheetDim;
    PointD m_ZoomScale{1, 1}, m_ZoomOrigin;
    PointD m_PixelFact{1, 1}; // units of the sheet for each pixel
    double m_SheetOffsX = 0;
    double m_CircMin = 0, m_CircMax = 0; // once around the cylinder
    bool m_CircularMode = true;
    bool m_CenterRects = true; // the widget wants the middle of an item
    bool m_MinRectGiven = false, m_MinRectAspect = true;
    Dim m_MinRect{20, 20};        // in pixels
    bool m_RectsInactive = false; // items stay in the back
    bool m_UseDsplDir = false;    // a turned display turns items around the middle of the sheet
    bool m_UseRectDir = false;    // the same, where places count from the sheet's corner
    int m_DsplDir = 1;
    bool m_KeepSorted = false; // the operator steps from item to item
    std::string m_CommandAdd = "CN_ADD_ITEM", m_CommandRem = "CN_REMOVE_ITEM";
    std::string m_ItemPrefix;

private:
    std::string FindNeighbour(const SheetItem_t* item, int direction) const;
    PointD Mirror(const PointD& place, const DimD& dim) const;
    double GetOffset() const { return IsTurned() ? -m_SheetOffsX : m_SheetOffsX; }

    NameMap<std::unique_ptr<SheetItem_t>> m_Items;
    Items m_ItemList, m_SelItems;
};
