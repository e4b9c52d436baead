// How an item painter paints: what its window is asked for, and no more.
#include "platform/wexItemPainter.h"

#include "foundation/utils.h"
#include "platform/picture_view.h"
#include "platform/wexDrObjs.h"

#include <cairo.h>

#include <wx/dcclient.h>
#include <wx/dcmemory.h>

#include <algorithm>
#include <cstdint>
#include <memory>
#include <span>
#include <utility>

namespace {

// More than any screen has: so much is never drawn at once.
bool IsTooLarge(int width, int height)
{
    constexpr int kLongestSide = 32767; // of a picture of the toolkit
    return std::max(width, height) > kLongestSide || std::int64_t{width} * height > 10'000'000;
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

// A part of the window and what it takes to paint it.
struct wexItemPainter::Piece
{
    wxRect part;
    wxRect shown; // of the picture
    Items items;  // that touch it
    // Some may not be cut, or their pixels would differ a little: all of them is drawn.
    bool isSmooth = false;
    wxRect drawn;
};

void wexItemPainter::OnPaint(wxPaintEvent&)
{
    wxPaintDC window(this); // the toolkit shows it when it is complete
    window.SetBackground(m_fillColour);
    window.Clear();
    const Zoom zoom = GetZoom();
    const PictureView view(zoom);
    const wxRect all = GetUpdateRegion().GetBox().Intersect(view.GetPlace());
    if (all.IsEmpty())
        return;
    if (IsDrawnSmall(zoom)) {
        window.DrawBitmap(DrawSmall(zoom, all), all.GetPosition());
        return;
    }
    const Piece whole = MakePiece(view, m_zOrder, all);
    std::vector<Piece> pieces;
    for (const wxRect& asked : AskedParts(window, all)) {
        const wxRect part = asked.Intersect(all);
        if (part.IsEmpty())
            continue;
        Piece piece = MakePiece(view, whole.items, part);
        // Pieces that share an item are painted together, or each would draw all of it.
        for (std::size_t i = 0; i < pieces.size();)
            if (Overlap(pieces[i].drawn, piece.drawn)) {
                piece = MakePiece(view, whole.items, piece.part.Union(pieces[i].part));
                pieces.erase(pieces.begin() + i);
                i = 0;
            } else {
                ++i;
            }
        pieces.push_back(std::move(piece));
    }
    for (const Piece& piece : pieces)
        PaintPiece(window, view, piece);
}

wexItemPainter::Piece wexItemPainter::MakePiece(const PictureView& view, const Items& items,
                                                const wxRect& part) const
{
    Piece piece{part, view.ToPicture(part), {}, false, {}};
    piece.drawn = piece.shown;
    for (const DrawObjDscr* dscr : items)
        if (Overlap(dscr->area, piece.shown)) {
            piece.items.push_back(dscr);
            if (dscr->item->HasSmoothEdges()) {
                piece.isSmooth = true;
                piece.drawn.Union(dscr->area);
            }
        }
    piece.drawn.Intersect(GetClientRect());
    if (IsTooLarge(piece.drawn.width, piece.drawn.height))
        piece.drawn = piece.shown;
    return piece;
}

void wexItemPainter::PaintPiece(wxDC& window, const PictureView& view, const Piece& piece) const
{
    const auto& [part, shown, items, isSmooth, drawn] = piece;
    // Strips leave less behind in the heap than a picture of the whole window.
    if (constexpr int kStrip = 128; !isSmooth && part.height > kStrip) {
        for (int y = 0; y < part.height; y += kStrip)
            PaintPiece(
                window, view,
                MakePiece(view, items, {part.x, part.y + y, part.width, std::min(kStrip, part.height - y)}));
        return;
    }
    wxBitmap picture = DrawItems(items, drawn);
    if (drawn != shown)
        picture = picture.GetSubBitmap({shown.GetPosition() - drawn.GetPosition(), shown.GetSize()});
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
wxBitmap wexItemPainter::DrawItems(const Items& items, const wxRect& area, double factorX,
                                   double factorY) const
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
