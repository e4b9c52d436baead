#include "platform/wexItemPainter.h"

#include "platform/wexDrObjs.h"

#include <wx/settings.h>

#include <utility>

wxIMPLEMENT_DYNAMIC_CLASS(wexItemPainter, wxPanel);

wexItemPainter::wexItemPainter()
{
    Init();
}

wexItemPainter::wexItemPainter(wxWindow* parent, wxWindowID id, const wxPoint& pos, const wxSize& size)
{
    Init();
    Create(parent, id, pos, size);
}

wexItemPainter::~wexItemPainter() = default;

void wexItemPainter::Init()
{
    m_fillColour = wxSystemSettings::GetColour(wxSYS_COLOUR_BACKGROUND);
    SetBackgroundStyle(wxBG_STYLE_PAINT);
    Bind(wxEVT_PAINT, &wexItemPainter::OnPaint, this);
}

bool wexItemPainter::Create(wxWindow* parent, wxWindowID id, const wxPoint& pos, const wxSize& size)
{
    // Any other size changes the zoom, and with it every pixel.
    return wxPanel::Create(parent, id, pos, size, wxNO_BORDER | wxFULL_REPAINT_ON_RESIZE, "");
}

bool wexItemPainter::ItemAdd(const std::string& name, std::unique_ptr<DrObjBase> item, bool isClipItem)
{
    const auto [entry, isNew] = m_items.try_emplace(name);
    if (!isNew)
        return false;
    const wxRect area = item->GetArea();
    entry->second = {std::move(item), isClipItem, area};
    m_zOrder.push_back(&entry->second);
    DoRefresh(area);
    return true;
}

bool wexItemPainter::ItemRemove(const std::string& name)
{
    const auto entry = m_items.find(name);
    if (entry == m_items.end())
        return false;
    const wxRect area = entry->second.area;
    std::erase(m_zOrder, &entry->second);
    m_items.erase(entry);
    DoRefresh(area);
    return true;
}

bool wexItemPainter::ItemModify(const std::string& name, const DrObjModBase& change, bool immediate)
{
    const auto entry = m_items.find(name);
    if (entry == m_items.end())
        return false;
    auto& [item, isClipItem, area] = entry->second;
    const wxRect before = item->GetAreaOf(change);
    item->Modify(change);
    area = item->GetArea();
    DoRefresh(before);
    if (const wxRect after = item->GetAreaOf(change); after != before)
        DoRefresh(after);
    if (immediate && m_refresh)
        Update();
    return true;
}

bool wexItemPainter::ItemRead(const std::string& name, DrObjReadBase& query) const
{
    const auto entry = m_items.find(name);
    if (entry == m_items.end())
        return false;
    entry->second.item->Read(query);
    return true;
}

bool wexItemPainter::ItemToFront(const std::string& name)
{
    return ItemToEnd(name, true);
}

bool wexItemPainter::ItemToBack(const std::string& name)
{
    return ItemToEnd(name, false);
}

bool wexItemPainter::ItemToEnd(const std::string& name, bool front)
{
    const auto entry = m_items.find(name);
    if (entry == m_items.end())
        return false;
    std::erase(m_zOrder, &entry->second);
    m_zOrder.insert(front ? m_zOrder.end() : m_zOrder.begin(), &entry->second);
    DoRefresh(entry->second.area);
    return true;
}

void wexItemPainter::ItemModifyAll(const DrObjModBase& change)
{
    for (auto& [name, dscr] : m_items) {
        dscr.item->Modify(change);
        dscr.area = dscr.item->GetArea();
    }
    DoRefresh();
}

void wexItemPainter::RemoveAllItems()
{
    m_zOrder.clear();
    m_items.clear();
    DoRefresh();
}

void wexItemPainter::EnableRefresh(bool on)
{
    m_refresh = on;
    if (!on)
        return;
    for (wxRegionIterator changed(m_changed); changed; ++changed)
        RefreshRect(changed.GetRect(), false);
    m_changed.Clear();
}

void wexItemPainter::SetFillColor(const wxColour& colour)
{
    m_fillColour = colour;
    DoRefresh();
}

bool wexItemPainter::SetBackgroundColour(const wxColour& colour)
{
    SetFillColor(colour);
    return true;
}

void wexItemPainter::SetEnabled(bool enabled)
{
    ItemModifyAll(DrObjModState(enabled));
}

void wexItemPainter::SetZoomRect(const Rect& rect)
{
    m_zoomRect = rect;
    DoRefresh();
}

void wexItemPainter::SetClippingRect(const Rect& rect)
{
    m_clippingRect = rect;
    DoRefresh();
}

double wexItemPainter::TransformX(double x) const
{
    return GetZoom().TransformX(x, GetSize().x);
}

double wexItemPainter::TransformY(double y) const
{
    return GetZoom().TransformY(y, GetSize().y);
}

Zoom wexItemPainter::GetZoom() const
{
    const wxSize size = GetSize();
    return CalcZoom({size.x, size.y}, m_zoomRect);
}

void wexItemPainter::DoRefresh()
{
    RefreshPart(GetSize());
}

// What is collected stays true when the zoom changes, because then the whole window is painted.
void wexItemPainter::RefreshPart(const wxRect& part)
{
    if (m_refresh)
        RefreshRect(part, false);
    else
        m_changed.Union(part);
}
