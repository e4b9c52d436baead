// How an item painter paints: what its window is asked for, and no more.
#include "platform/wexItemPainter.h"

#include "foundation/utils.h"
#include "platform/picture_view.h"
#include "platform/wexDrObjs.h"

#include <algorithm>
#include <cstdint>
#include <iterator>
#include <memory>
#include <span>

#include <cairo.h>
#include <wx/dcclient.h>
#include <wx/dcmemory.h>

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

// In place of the toolkit's, which can't be compiled in: each part that is painted asks it of all items.
bool Overlap(const wxRect& a, const wxRect& b)
{
    return a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height;
}

// What the window is asked to paint. A few changes that lie apart are parts of their own.
std::vector<wxRect> AskedParts(const wxPaintDC& window, const wxRect& all)
{
    const std::unique_ptr<cairo_rectangle_list_t, decltype(&cairo_rectangle_list_destroy)> asked(
        cairo_copy_clip_rectangle_list(static_cast<cairo_t*>(window.GetImpl()->GetCairoContext())),
        cairo_rectangle_list_destroy);
    constexpr int kFew = 50;
    if (asked->status != CAIRO_STATUS_SUCCESS || asked->num_rectangles > kFew)
        return {all};
    std::vector<wxRect> parts;
    for (const cairo_rectangle_t& part : std::span(asked->rectangles, asked->num_rectangles))
        parts.emplace_back(static_cast<int>(part.x), static_cast<int>(part.y), static_cast<int>(part.width),
                           static_cast<int>(part.height));
    return parts;
}

} // namespace

void wexItemPainter::DoRefresh(const wxRect& area)
{
    const Zoom zoom = GetZoom();
    if (IsDrawnSmall(zoom))
        DoRefresh();
    else if (const wxRect part = PictureView(zoom).ToWindow(area); !part.IsEmpty())
        RefreshPart(part);
}

void wexItemPainter::OnPaint(wxPaintEvent&)
{
    wxPaintDC window(this); // the toolkit shows it when it is complete
    window.SetBackground(m_fillColour);
    window.Clear();
    const Zoom zoom = GetZoom();
    const PictureView view(zoom);
    std::vector<wxRect> parts;
    for (const wxRect& asked : AskedParts(window, GetUpdateRegion().GetBox()))
        if (const wxRect part = view.GetPlace().Intersect(asked); !part.IsEmpty())
            parts.push_back(part);

    if (IsDrawnSmall(zoom)) {
        for (const wxRect& part : parts)
            window.DrawBitmap(DrawSmall(zoom, part), part.GetPosition());
        return;
    }
    for (const wxRect& part : JoinParts(view, parts))
        PaintPart(window, view, part);
}

// Parts that share a smooth item are painted together, or each would draw all of it.
std::vector<wxRect> wexItemPainter::JoinParts(const PictureView& view, const std::vector<wxRect>& parts) const
{
    if (std::ranges::none_of(m_zOrder, [](const DrawObjDscr* dscr) { return dscr->item->HasSmoothEdges(); }))
        return parts;
    const auto drawn = [&](const wxRect& part) {
        return view.ToWindow(WithSmoothItems(view.ToPicture(part)));
    };
    std::vector<wxRect> joined;
    for (wxRect part : parts) {
        for (std::size_t i = 0; i < joined.size();)
            if (drawn(joined[i]).Intersects(drawn(part))) {
                part.Union(joined[i]);
                joined.erase(joined.begin() + i);
                i = 0;
            } else {
                ++i;
            }
        joined.push_back(part);
    }
    return joined;
}

// With all of the items whose pixels would differ a little if they were cut.
wxRect wexItemPainter::WithSmoothItems(const wxRect& part) const
{
    wxRect whole = part;
    for (const DrawObjDscr* dscr : m_zOrder)
        if (Overlap(dscr->area, part) && dscr->item->HasSmoothEdges())
            whole.Union(dscr->area);
    whole.Intersect(GetClientRect());
    return IsTooLarge(whole.width, whole.height) ? part : whole;
}

void wexItemPainter::PaintPart(wxDC& window, const PictureView& view, const wxRect& part) const
{
    const wxRect shown = view.ToPicture(part), whole = WithSmoothItems(shown);
    // Strips leave less behind in the heap than a picture of the whole window.
    if (constexpr int kStrip = 200; whole == shown && part.height > kStrip) {
        PaintPart(window, view, {part.x, part.y, part.width, kStrip});
        PaintPart(window, view, {part.x, part.y + kStrip, part.width, part.height - kStrip});
        return;
    }
    std::vector<const DrawObjDscr*> items;
    std::ranges::copy_if(m_zOrder, std::back_inserter(items),
                         [&](const DrawObjDscr* dscr) { return Overlap(dscr->area, shown); });
    wxBitmap picture = DrawItems(items, whole);
    if (whole != shown)
        picture = picture.GetSubBitmap({shown.GetPosition() - whole.GetPosition(), shown.GetSize()});
    if (view.IsScaled())
        picture = view.Scale(picture.ConvertToImage(), part);
    window.DrawBitmap(picture, part.GetPosition());
}

wxBitmap wexItemPainter::DrawSmall(const Zoom& zoom, const wxRect& part) const
{
    const auto place = [](int from, double factor, int offset) {
        return RoundHalfAway(from * factor) - offset;
    };
    const auto& [x, y] = zoom.source.pos;
    return DrawItems(m_zOrder,
                     {part.x + place(x, zoom.factorX, zoom.offset.x),
                      part.y + place(y, zoom.factorY, zoom.offset.y), part.width, part.height},
                     zoom.factorX, zoom.factorY);
}

// The area counts in pixels of what is drawn.
wxBitmap wexItemPainter::DrawItems(const std::vector<const DrawObjDscr*>& items, const wxRect& area,
                                   double factorX, double factorY) const
{
    wxBitmap picture(area.GetSize());
    wxMemoryDC canvas(picture);
    canvas.SetBackground(m_fillColour);
    canvas.Clear();
    canvas.SetDeviceOrigin(-area.x, -area.y);
    canvas.SetUserScale(factorX, factorY);
    const auto& [pos, dim] = m_clippingRect;
    const bool clips = dim.w > 0 && dim.h > 0;
    bool isClipping = false;
    for (const DrawObjDscr* dscr : items) {
        if (isClipping != (clips && dscr->isClipItem)) {
            isClipping = !isClipping;
            if (isClipping)
                canvas.SetClippingRegion(pos.x, pos.y, dim.w, dim.h);
            else
                canvas.DestroyClippingRegion();
        }
        dscr->item->Draw(canvas);
    }
    canvas.SelectObject(wxNullBitmap);
    return picture;
}
