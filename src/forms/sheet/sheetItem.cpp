#include "forms/sheet/sheetItem.h"

#include "foundation/data_typ.h"
#include "foundation/utils.h"
#include "foundation/values.h"

#include <wx/image.h>

#include <algorithm>
#include <cmath>
#include <set>

namespace {

Point Round(const PointD& point)
{
    return {RoundHalfUp(point.x), RoundHalfUp(point.y)};
}

std::int64_t GetSquaredDistance(const Point& a, const Point& b)
{
    // Far enough, and the sum of two squares has room.
    const auto limited = [](std::int64_t way) {
        return std::clamp<std::int64_t>(way, -INT32_MAX, INT32_MAX);
    };
    const std::int64_t x = limited(std::int64_t{a.x} - b.x), y = limited(std::int64_t{a.y} - b.y);
    return x * x + y * y;
}

} // namespace

void SheetItem_t::init()
{
    m_Initialised = true;
    addRect(m_Name, calcCircularRect());
    processOverlap();
    if (IsSelected() && !m_HasOverlap) // a twin has brought it already
        updateState();
}

void SheetItem_t::term()
{
    if (!std::exchange(m_Initialised, false))
        return;
    Send(m_Cont->m_CommandRem, m_Name);
    if (std::exchange(m_HasOverlap, false))
        Send(m_Cont->m_CommandRem, GetTwinName());
}

void SheetItem_t::addRect(const std::string& name, const RectD& rect) const
{
    Send(m_Cont->m_CommandAdd, name,
         JoinList({m_Type, m_Cont->PosToSheet(rect).GetString(),
                   m_Cont->calcMinSize(m_Rect, m_Icon).GetString(), m_Icon, m_FillAlpha, m_FillColor,
                   m_FillStyle, m_LineColor, m_LineType, m_LineWidth, m_Text, m_TextColor}));
}

void SheetItem_t::changeText(const std::string& text)
{
    Change(&SheetItem_t::m_Text, text, "CN_ITEM_TEXT");
}

void SheetItem_t::changeBorderColor(const std::string& colour)
{
    Change(&SheetItem_t::m_LineColor, colour, "CN_ITEM_LINECOLOR");
}

void SheetItem_t::changeLineType(const std::string& type)
{
    Change(&SheetItem_t::m_LineType, type, "CN_ITEM_LINETYPE");
}

void SheetItem_t::changeFillParam(const std::string& colour, const std::string& style,
                                  const std::string& alpha)
{
    if (colour == m_FillColor && style == m_FillStyle && alpha == m_FillAlpha)
        return;
    m_FillColor = colour;
    m_FillStyle = style;
    m_FillAlpha = alpha;
    SendBoth("CN_ITEM_FILL", JoinList({colour, style, alpha}));
}

void SheetItem_t::changeIcon(const std::string& icon)
{
    if (icon == m_Icon)
        return;
    Change(&SheetItem_t::m_Icon, icon, "CN_ITEM_IMAGE");
    if (m_Cont->m_MinRectGiven) { // the icon's size is the least one
        refreshDim();
        refreshPos();
    }
}

void SheetItem_t::changeRect(const RectD& rect)
{
    const bool isMoved = !(rect.pos == m_Rect.pos), isResized = !(rect.dim == m_Rect.dim);
    m_Rect = rect;
    if (isResized)
        refreshDim();
    if (isMoved || isResized)
        refreshPos();
}

void SheetItem_t::refreshPos()
{
    Send("CN_ITEM_POS", m_Name, m_Cont->PosToSheet(calcCircularRect()).GetString());
    processOverlap();
}

void SheetItem_t::refreshDim() const
{
    SendBoth("CN_ITEM_DIM", m_Cont->calcMinSize(m_Rect, m_Icon).GetString());
}

void SheetItem_t::setToFront()
{
    m_Z = m_Cont->m_NextZ++;
    SendBoth("CN_ITEM_TO_FRONT");
}

void SheetItem_t::setToBack() const
{
    SendBoth("CN_ITEM_TO_BACK");
}

void SheetItem_t::updateState() const
{
    const auto& values = IsSelected() ? m_Cont->m_SelValList : m_Cont->m_DeselValList;
    const std::size_t count =
        std::min({m_Cont->m_SelPropList.size(), m_Cont->m_SelValList.size(), m_Cont->m_DeselValList.size()});
    if (!m_Initialised)
        return;
    // Without debug lines: all items send these when one is chosen.
    for (std::size_t i = 0; i < count; ++i) {
        m_Cont->m_widget->SetValue(m_Cont->m_SelPropList[i], addPrefix(m_Name) + cValListSep + values[i]);
        if (m_HasOverlap)
            m_Cont->m_widget->SetValue(m_Cont->m_SelPropList[i],
                                       addPrefix(GetTwinName()) + cValListSep + values[i]);
    }
}

RectD SheetItem_t::calcCircularRect() const
{
    return {{m_Rect.pos.x, m_Cont->mapToRange(m_Rect.pos.y)}, m_Rect.dim};
}

// The twin stands one turn of the cylinder before the item.
void SheetItem_t::processOverlap()
{
    const RectD rect = calcCircularRect();
    const bool isOver = m_Cont->m_CircularMode && m_Cont->m_CircMax > m_Cont->m_CircMin &&
                        rect.pos.y + rect.dim.h > m_Cont->m_CircMax;
    m_OverlapRect = rect;
    m_OverlapRect.pos.y -= m_Cont->m_CircMax - m_Cont->m_CircMin;
    if (isOver && m_HasOverlap) {
        Send("CN_ITEM_POS", GetTwinName(), m_Cont->PosToSheet(m_OverlapRect).GetString());
    } else if (isOver) {
        m_HasOverlap = true;
        addRect(GetTwinName(), m_OverlapRect);
        if (m_Cont->m_RectsInactive)
            Send("CN_ITEM_TO_BACK", GetTwinName());
        updateState();
    } else if (m_HasOverlap) {
        m_HasOverlap = false;
        Send(m_Cont->m_CommandRem, GetTwinName());
    }
}

std::vector<Rect> SheetItem_t::GetHitRects() const
{
    std::vector<Rect> rects{GetHitRect(calcCircularRect())};
    if (m_HasOverlap)
        rects.push_back(GetHitRect(m_OverlapRect));
    return rects;
}

// As large as it is shown. A small one is enlarged around its middle or away from its corner on the screen.
Rect SheetItem_t::GetHitRect(const RectD& rect) const
{
    const Dim shown = m_Cont->calcMinSize(rect, m_Icon);
    const auto unzoomed = [](double size, double zoom) { return zoom == 0 ? size : size / zoom; };
    const DimD dim(unzoomed(shown.w, m_Cont->m_ZoomScale.x), unzoomed(shown.h, m_Cont->m_ZoomScale.y));
    PointD pos = rect.pos;
    if (m_Cont->m_CenterRects)
        pos += PointD((rect.dim.w - dim.w) / 2, (rect.dim.h - dim.h) / 2);
    else if (m_Cont->IsTurned())
        pos += PointD(rect.dim.w - dim.w, rect.dim.h - dim.h);
    return {Round(pos), Dim(RoundHalfUp(dim.w), RoundHalfUp(dim.h))};
}

Point SheetItem_t::getAdjustedPos() const
{
    return Round(calcCircularRect().pos);
}

void SheetItem_t::Change(std::string SheetItem_t::*member, const std::string& value, const char* command)
{
    if (this->*member == value)
        return;
    this->*member = value;
    SendBoth(command, value);
}

void SheetItem_t::SendBoth(const std::string& command, const std::string& fields) const
{
    Send(command, m_Name, fields);
    if (m_HasOverlap)
        Send(command, GetTwinName(), fields);
}

std::string SheetItem_t::addPrefix(const std::string& name) const
{
    return m_Cont->m_ItemPrefix + '|' + name;
}

void SheetItem_t::Send(const std::string& command, const std::string& name, const std::string& fields) const
{
    std::string value = addPrefix(name);
    const bool hasFields = command != m_Cont->m_CommandRem && !command.starts_with("CN_ITEM_TO_");
    if (hasFields)
        value += cValListSep + fields;
    Tell(m_Cont->m_widget, command, value);
}

SheetItem_t* SheetItemCont::addItem(const std::string& name)
{
    auto& item = m_Items[name];
    if (!item) {
        item = std::make_unique<SheetItem_t>(this, name);
        m_ItemList.push_back(item.get());
    }
    return item.get();
}

void SheetItemCont::removeItem(const std::string& name)
{
    const auto found = m_Items.find(name);
    if (found == m_Items.end())
        return;
    const auto item = std::move(found->second);
    m_Items.erase(found);
    std::erase(m_SelItems, item.get());
    std::erase(m_ItemList, item.get());
    item->term();
}

void SheetItemCont::removeAllItems()
{
    const auto items = std::move(m_Items);
    m_Items.clear();
    m_ItemList.clear();
    m_SelItems.clear();
    for (const auto& [name, item] : items)
        item->term();
}

SheetItem_t* SheetItemCont::findItem(const std::string& name) const
{
    const auto found = m_Items.find(name);
    return found == m_Items.end() ? nullptr : found->second.get();
}

SheetItem_t* SheetItemCont::setItemState(const std::string& name, int state)
{
    SheetItem_t* const item = findItem(name);
    if (!item)
        return nullptr;
    const bool wasSelected = item->IsSelected();
    item->m_State = state;
    if (wasSelected && !item->IsSelected())
        std::erase(m_SelItems, item);
    else if (!wasSelected && item->IsSelected())
        m_SelItems.push_back(item);
    item->updateState();
    return item;
}

void SheetItemCont::calcAddRem(const mstr& names, mstr& added, mstr& removed) const
{
    mstr_clear(&added);
    mstr_clear(&removed);
    std::set<std::string> listed;
    for (const std::string& name : ToStrings(names)) {
        listed.insert(name);
        const Str text = name;
        if (!m_Items.contains(name))
            mstr_add_elm(&added, &text);
    }
    for (const auto& [name, item] : m_Items) {
        const Str text = name;
        if (!listed.contains(name))
            mstr_add_elm(&removed, &text);
    }
}

// From the bottom to the top of the sheet, and from right to left.
std::string SheetItemCont::FindNeighbour(const SheetItem_t* item, int direction) const
{
    if (!m_KeepSorted || !item)
        return {};
    Items order;
    for (const auto& [name, own] : m_Items)
        if (own->m_Initialised)
            order.push_back(own.get());
    if (order.size() < 2 || !item->m_Initialised)
        return {};
    std::ranges::stable_sort(order, [](const SheetItem_t* a, const SheetItem_t* b) {
        const Point first = a->getAdjustedPos(), second = b->getAdjustedPos();
        return first.y != second.y ? first.y > second.y : first.x > second.x;
    });
    const int count = static_cast<int>(order.size());
    const int start = static_cast<int>(std::ranges::find(order, item) - order.begin());
    for (int step = 1; step <= count; ++step) {
        const SheetItem_t* const next = order[(start + direction * step + count) % count];
        if (next->IsSelectable())
            return next->m_Name;
    }
    return {};
}

SheetItem_t* SheetItemCont::findClosestItem(const Point& place, bool byZ) const
{
    SheetItem_t *nearest = nullptr, *smallest = nullptr, *foremost = nullptr;
    std::int64_t distance = INT64_MAX;
    Dim size;
    for (const auto& [name, item] : m_Items) {
        if (!item->IsSelectable() || !item->m_Initialised)
            continue;
        for (const Rect& rect : item->GetHitRects()) {
            if (rect.isInside(place)) {
                if (!smallest || (rect.dim.w < size.w && rect.dim.h < size.h)) {
                    smallest = item.get();
                    size = rect.dim;
                }
                if (item->m_Z > (foremost ? foremost->m_Z : 0))
                    foremost = item.get();
            }
            const std::int64_t way = GetSquaredDistance(rect.GetCenter(), place);
            if (way < distance) {
                distance = way;
                nearest = item.get();
            }
        }
    }
    if (!smallest)
        return nearest;
    return byZ ? foremost : smallest;
}

void SheetItemCont::RefreshPlaces()
{
    for (const auto& [name, item] : m_Items)
        if (item->m_Initialised) {
            item->refreshDim();
            item->refreshPos();
        }
}

void SheetItemCont::setItemsToFront(bool camerasOnly)
{
    for (const auto& [name, item] : m_Items)
        if (item->m_Initialised && (item->m_IsCamera || !camerasOnly))
            item->setToFront();
}

// The place of the same rectangle on a turned display, and back.
PointD SheetItemCont::Mirror(const PointD& place, const DimD& dim) const
{
    if (!IsTurned())
        return place;
    const DimD sheet = m_UseRectDir ? m_SheetDim : DimD();
    return {sheet.w - place.x - dim.w, sheet.h - place.y - dim.h};
}

RectD SheetItemCont::ToWidget(const RectD& rect) const
{
    const PointD place = Mirror(rect.pos, rect.dim);
    return {(place.x - GetOffset() - m_ZoomOrigin.x) * m_ZoomScale.x,
            (place.y - m_ZoomOrigin.y) * m_ZoomScale.y, rect.dim.w * m_ZoomScale.x,
            rect.dim.h * m_ZoomScale.y};
}

PointD SheetItemCont::ToSheet(const PointD& pressed) const
{
    const auto unzoomed = [](double way, double zoom) { return zoom == 0 ? way : way / zoom; };
    return Mirror({unzoomed(pressed.x, m_ZoomScale.x) + m_ZoomOrigin.x + GetOffset(),
                   unzoomed(pressed.y, m_ZoomScale.y) + m_ZoomOrigin.y},
                  {});
}

double SheetItemCont::mapToRange(double y) const
{
    const double turn = m_CircMax - m_CircMin;
    if (!m_CircularMode || turn <= 0)
        return y;
    const double way = y - m_CircMin;
    return way - std::floor(way / turn) * turn + m_CircMin;
}

Point SheetItemCont::PosToSheet(const RectD& rect) const
{
    const RectD shown = ToWidget(rect);
    return Round(m_CenterRects ? shown.GetCenter() : shown.pos);
}

// A small item must still be seen and hit. The shorter side gets the least size, the other one keeps the
// proportion.
Dim SheetItemCont::calcMinSize(const RectD& rect, const std::string& icon) const
{
    const double w = rect.dim.w * m_ZoomScale.x, h = rect.dim.h * m_ZoomScale.y;
    const Dim size(RoundHalfUp(w), RoundHalfUp(h));
    if (!m_MinRectGiven)
        return size;
    Dim pixels = m_MinRect;
    if (!icon.empty()) {
        const wxImage* const image = DtIcon::GetIcon(icon);
        if (!image || !image->IsOk())
            return size;
        pixels = Dim(image->GetWidth(), image->GetHeight());
    }
    DimD least(pixels.w, pixels.h);
    if (m_MinRectAspect) {
        const double side = std::min(pixels.w, pixels.h);
        least = {side, side};
        if (w < h)
            least.h = w == 0 ? 0 : h * side / w;
        else
            least.w = h == 0 ? 0 : w * side / h;
    }
    return {std::max(size.w, RoundHalfUp(least.w * m_PixelFact.x)),
            std::max(size.h, RoundHalfUp(least.h * m_PixelFact.y))};
}
