#include "platform/wexItemPainter.h"

#include "foundation/utils.h"
#include "platform/picture_scale.h"
#include "platform/wexDrObjs.h"

#include <algorithm>
#include <cstdint>
#include <utility>

#include <cairo.h>
#include <wx/dcclient.h>
#include <wx/dcmemory.h>
#include <wx/settings.h>

wxIMPLEMENT_DYNAMIC_CLASS(wexItemPainter, wxPanel);

namespace {

// More than any screen has: so much is never drawn at once.
bool IsTooLarge(int width, int height)
{
    return std::int64_t{width} * height > 10'000'000;
}

// A picture that is too large, reduced: each item is drawn small instead.
bool IsDrawnSmall(const Zoom& zoom)
{
    return zoom.factorX < 1 && IsTooLarge(zoom.source.dim.w, zoom.source.dim.h);
}

// What the window is asked to paint, in several parts if the changes lie apart.
std::vector<wxRect> AskedParts(const wxPaintDC& window)
{
    const std::unique_ptr<cairo_rectangle_list_t, decltype(&cairo_rectangle_list_destroy)> parts(
        cairo_copy_clip_rectangle_list(static_cast<cairo_t*>(window.GetImpl()->GetCairoContext())),
        cairo_rectangle_list_destroy);
    std::vector<wxRect> asked;
    for (int i = 0; i < parts->num_rectangles; ++i) {
        const auto& [x, y, width, height] = parts->rectangles[i];
        asked.emplace_back(static_cast<int>(x), static_cast<int>(y), static_cast<int>(width),
                           static_cast<int>(height));
    }
    return asked;
}

} // namespace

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
    DrawObjDscr& dscr = entry->second;
    dscr.item->Modify(change);
    const wxRect before = std::exchange(dscr.area, dscr.item->GetArea());
    DoRefresh(before);
    if (dscr.area != before)
        DoRefresh(dscr.area);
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
    RefreshPart(GetClientRect());
}

void wexItemPainter::DoRefresh(const wxRect& area)
{
    const Zoom zoom = GetZoom();
    const auto& [from, shown] = zoom.source;
    wxRect part = wxRect(area).Intersect({from.x, from.y, shown.w, shown.h});
    if (part.IsEmpty())
        return;
    if (IsDrawnSmall(zoom))
        return DoRefresh();
    part.Offset(-from.x, -from.y);
    if (!(zoom.target == shown))
        part = PictureScale(shown, zoom.target).TargetOf(part);
    part.Offset(zoom.offset.x, zoom.offset.y);
    RefreshPart(part);
}

// What is collected stays true when the zoom changes, because then the whole window is painted.
void wexItemPainter::RefreshPart(const wxRect& part)
{
    if (m_refresh)
        RefreshRect(part, false);
    else
        m_changed.Union(part);
}

void wexItemPainter::OnPaint(wxPaintEvent&)
{
    wxPaintDC window(this); // the toolkit shows it when it is complete
    window.SetBackground(m_fillColour);
    window.Clear();
    const Zoom zoom = GetZoom();
    const wxPoint offset(zoom.offset.x, zoom.offset.y);
    // No more is drawn than is to be seen: the window may be far larger than the screen.
    for (wxRect part : AskedParts(window)) {
        part.Intersect({offset, wxSize(zoom.target.w, zoom.target.h)});
        if (!part.IsEmpty())
            window.DrawBitmap(ZoomedPart(zoom, {part.GetPosition() - offset, part.GetSize()}),
                              part.GetPosition());
    }
}

wxBitmap wexItemPainter::ZoomedPart(const Zoom& zoom, const wxRect& part) const
{
    const wxPoint from(zoom.source.pos.x, zoom.source.pos.y);
    if (zoom.target == zoom.source.dim)
        return DrawPart({part.GetPosition() + from, part.GetSize()});
    if (IsDrawnSmall(zoom)) {
        const wxPoint shift(RoundHalfAway(from.x * zoom.factorX), RoundHalfAway(from.y * zoom.factorY));
        return DrawPart({part.GetPosition() + shift, part.GetSize()}, zoom.factorX, zoom.factorY);
    }
    const PictureScale scale(zoom.source.dim, zoom.target);
    const wxRect source = scale.SourceOf(part);
    return scale.Scale(DrawPart({source.GetPosition() + from, source.GetSize()}).ConvertToImage(), part);
}

wxBitmap wexItemPainter::DrawPart(const wxRect& part, double factorX, double factorY) const
{
    const bool isReduced = factorX != 1;
    std::vector<const DrawObjDscr*> touched;
    wxRect whole = part; // with all of the items whose pixels would differ if they were cut
    for (const DrawObjDscr* dscr : m_zOrder)
        if (isReduced || dscr->area.Intersects(part)) {
            touched.push_back(dscr);
            if (dscr->item->HasSmoothEdges())
                whole.Union(dscr->area);
        }
    whole.Intersect(GetClientRect());
    if (isReduced || IsTooLarge(whole.width, whole.height))
        whole = part;

    wxBitmap picture(whole.GetSize());
    wxMemoryDC canvas(picture);
    canvas.SetBackground(m_fillColour);
    canvas.Clear();
    canvas.SetDeviceOrigin(-whole.x, -whole.y);
    canvas.SetUserScale(factorX, factorY);
    DrawItems(canvas, touched);
    canvas.SelectObject(wxNullBitmap);
    if (whole == part)
        return picture;
    return picture.GetSubBitmap({part.GetPosition() - whole.GetPosition(), part.GetSize()});
}

void wexItemPainter::DrawItems(wxDC& dc, const std::vector<const DrawObjDscr*>& items) const
{
    const auto& [pos, dim] = m_clippingRect;
    const bool clips = dim.w > 0 && dim.h > 0;
    bool isClipping = false;
    for (const DrawObjDscr* dscr : items) {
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
