#include "platform/wexItemPainter.h"

#include "foundation/utils.h"
#include "platform/picture_scale.h"
#include "platform/wexDrObjs.h"

#include <algorithm>
#include <utility>

#include <wx/dcclient.h>
#include <wx/dcmemory.h>
#include <wx/settings.h>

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
    entry->second = {std::move(item), isClipItem};
    m_zOrder.push_back(&entry->second);
    DoRefresh();
    return true;
}

bool wexItemPainter::ItemRemove(const std::string& name)
{
    const auto entry = m_items.find(name);
    if (entry == m_items.end())
        return false;
    std::erase(m_zOrder, &entry->second);
    m_items.erase(entry);
    DoRefresh();
    return true;
}

bool wexItemPainter::ItemModify(const std::string& name, const DrObjModBase& change, bool immediate)
{
    const auto entry = m_items.find(name);
    if (entry == m_items.end())
        return false;
    entry->second.item->Modify(change);
    DoRefresh(immediate);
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
    DoRefresh();
    return true;
}

void wexItemPainter::ItemModifyAll(const DrObjModBase& change)
{
    for (auto& [name, dscr] : m_items)
        dscr.item->Modify(change);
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
    DoRefresh();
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

void wexItemPainter::DoRefresh(bool immediate)
{
    if (!m_refresh)
        return;
    Refresh();
    if (immediate)
        Update();
}

void wexItemPainter::OnPaint(wxPaintEvent&)
{
    wxPaintDC window(this); // the toolkit shows it when it is complete
    window.SetBackground(m_fillColour);
    window.Clear();
    const Zoom zoom = GetZoom();
    // No more is drawn than is to be seen: the window may be far larger than the screen.
    const wxPoint offset(zoom.offset.x, zoom.offset.y);
    const wxRect part = GetUpdateRegion().GetBox().Intersect({offset, wxSize(zoom.target.w, zoom.target.h)});
    if (!part.IsEmpty())
        window.DrawBitmap(ZoomedPart(zoom, {part.GetPosition() - offset, part.GetSize()}),
                          part.GetPosition());
}

wxBitmap wexItemPainter::ZoomedPart(const Zoom& zoom, const wxRect& part) const
{
    const wxPoint from(zoom.source.pos.x, zoom.source.pos.y);
    if (zoom.target == zoom.source.dim)
        return DrawPart({part.GetPosition() + from, part.GetSize()});

    const PictureScale scale(zoom.source.dim, zoom.target);
    const wxRect source = scale.SourceOf(part);
    // Reduced to a screen, so many pixels take gigabytes. Then each item is drawn small instead.
    if (constexpr int kMostPixels = 10000; std::max(source.width, source.height) > kMostPixels) {
        const wxPoint shift(RoundHalfAway(from.x * zoom.factorX), RoundHalfAway(from.y * zoom.factorY));
        return DrawPart({part.GetPosition() + shift, part.GetSize()}, zoom.factorX, zoom.factorY);
    }
    return scale.Scale(DrawPart({source.GetPosition() + from, source.GetSize()}).ConvertToImage(), part);
}

wxBitmap wexItemPainter::DrawPart(const wxRect& part, double factorX, double factorY) const
{
    wxBitmap picture(part.GetSize());
    wxMemoryDC canvas(picture);
    canvas.SetBackground(m_fillColour);
    canvas.Clear();
    canvas.SetDeviceOrigin(-part.x, -part.y);
    canvas.SetUserScale(factorX, factorY);
    DrawItems(canvas);
    canvas.SelectObject(wxNullBitmap);
    return picture;
}

void wexItemPainter::DrawItems(wxDC& dc) const
{
    const auto& [pos, dim] = m_clippingRect;
    const bool clips = dim.w > 0 && dim.h > 0;
    bool isClipping = false;
    for (const DrawObjDscr* dscr : m_zOrder) {
        if (isClipping != (clips && dscr->isClipItem)) {
            isClipping = !isClipping;
            if (isClipping)
                dc.SetClippingRegion(pos.x, pos.y, dim.w, dim.h);
            else
                dc.DestroyClippingRegion();
        }
        dscr->item->Draw(dc);
    }
}
