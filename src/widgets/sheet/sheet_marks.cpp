#include "widgets/sheet/sheet_marks.h"

#include "foundation/data_typ.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "widgets/item_names.h"

#include <algorithm>
#include <cstdint>

namespace {

constexpr int kLeastPixels = 10; // or nobody would find it

// Part of an edge of an area.
struct Span
{
    std::int64_t start, length;
};

// The middle and the size of a mark along a side of the sheet, in pixels of the area.
Span Scale(std::int64_t middle, std::int64_t size, std::int64_t sheet, std::int64_t start,
           std::int64_t length)
{
    std::int64_t pixels = length * size / sheet;
    if (pixels < kLeastPixels)
        pixels = kLeastPixels;
    return {start + (sheet / 2 + middle) * length / sheet - pixels / 2, pixels};
}

// Cut at both ends of the area; none: the mark lies beside it.
std::optional<Span> ScaleAcross(const SheetMark& mark, const Dim& sheet, const Rect& area)
{
    Span span = Scale(mark.pos.x, mark.dim.w, sheet.w, area.pos.x, area.dim.w);
    const std::int64_t start = area.pos.x, end = start + area.dim.w;
    span.length = std::min(span.start + span.length, end) - std::max(span.start, start);
    span.start = std::max(span.start, start);
    if (span.length <= 0)
        return {};
    return span;
}

bool IsEmpty(const SheetMark& mark)
{
    return mark.dim.w == 0 && mark.dim.h == 0;
}

Rect ToRect(const Span& across, const Span& down)
{
    return {static_cast<int>(across.start), static_cast<int>(down.start), static_cast<int>(across.length),
            static_cast<int>(down.length)};
}

} // namespace

SheetAreas PlaceSheets(const Dim& display, const Dim& sheet, bool withBack)
{
    constexpr int kBelow = 38; // the row of the text, and the frame
    const int width = withBack ? display.w / 2 : display.w;
    const int widest = std::max(withBack ? width - 9 : width - 12, 0);
    const double shape = static_cast<double>(sheet.w) / sheet.h;
    const double height = widest / shape;

    Rect front;
    if (height < display.h - kBelow + 1) {
        front.dim = {widest, ToInt(height)};
        front.pos.y = (display.h - kBelow - front.dim.h) / 2;
    } else {
        constexpr double kFarthest = 500'000;
        front.dim = {ToInt(std::clamp(shape * (display.h - kBelow) + 2, -kFarthest, kFarthest)),
                     display.h - kBelow};
    }
    const int left = (width - front.dim.w) / 2;
    front.pos.x = left - 2;
    if (!withBack)
        return {front, {}};
    return {front, {{left + width, front.pos.y}, front.dim}};
}

PosDisplayPlaces PlacePosDisplay(const Dim& dim, bool withIcon)
{
    const int side = withIcon ? 31 : 0;
    return {.painter = {2, 2, std::max(dim.w - 4, 0), std::max(dim.h - 38, 0)},
            .text = {side, dim.h - 34, dim.w - 2 * side, 34},
            .iconLeft = {1, dim.h - 32, 30, 30},
            .iconRight = {dim.w - 31, dim.h - 32, 30, 30}};
}

ErrorDisplayPlaces PlaceErrorDisplay(const Dim& dim, bool withIcon)
{
    const int w = dim.w, h = dim.h;
    const int bottom = h / 10; // the strip between its two lines
    const int slot = static_cast<int>(std::int64_t{w} * 30 / 100);
    const int row = h - 34 - bottom;
    const Dim column(std::max((w - 20) / 3, 0), std::max(h - 39 - bottom, 0));

    ErrorDisplayPlaces places;
    places.lines = {Rect(0, 0, w, 1), Rect(0, h - 1, w, 1), Rect(0, 0, 1, h), Rect(w - 1, 0, 1, h),
                    Rect(0, h - bottom, w, 1)};
    places.icon = withIcon ? Rect(1, row + 2, 30, 30) : Rect(w + 1, h + 1, 0, 0);
    places.texts = {withIcon ? Rect(31, row, slot - 31, 34) : Rect(1, row, slot, 34),
                    Rect(slot, row, slot - 1, 34), Rect(2 * slot, row, w - 2 * slot - 1, 34)};
    for (int i = 0; i < 3; ++i)
        places.columns[i] = {{5 + i * (column.w + 5), 5}, column};
    places.picture = {5, 5, column.w - 10, column.h - 10};
    places.strip = {1, h + 1 - bottom, w - 2, bottom - 2};
    return places;
}

MarkPlaces PlaceMark(const SheetMark& mark, const Dim& sheet, const Rect& area)
{
    const std::optional<Span> across = ScaleAcross(mark, sheet, area);
    if (IsEmpty(mark) || !across)
        return {};

    int middle = mark.pos.y % sheet.h;
    if (middle > sheet.h / 2)
        middle -= sheet.h;
    if (middle < -(sheet.h / 2))
        middle += sheet.h;

    const std::int64_t top = area.pos.y, height = area.dim.h, bottom = top + height;
    Span down = Scale(middle, mark.dim.h, sheet.h, top, height);
    std::optional<Span> rest;
    if (const std::int64_t above = top - down.start; above > 0) {
        rest = {bottom - std::min(above, height), std::min(above, height)};
        down = {top, down.length - above};
    }
    if (const std::int64_t below = down.start + down.length - bottom; below > 0) {
        rest = {top, std::min(below, height)};
        down.length -= below;
    }
    return {ToRect(*across, down), rest ? std::optional(ToRect(*across, *rest)) : std::nullopt};
}

std::optional<Rect> PlaceBand(const SheetMark& fault, const Dim& sheet, const Rect& strip)
{
    const std::optional<Span> across = ScaleAcross(fault, sheet, strip);
    if (IsEmpty(fault) || !across)
        return {};
    constexpr int kMargin = 4;
    const bool isLow = strip.dim.h <= 2 * kMargin; // a band within margins would have no height
    Rect band = ToRect(*across, {isLow ? 0 : kMargin, isLow ? strip.dim.h : strip.dim.h - 2 * kMargin});
    if (const int missing = band.dim.h - band.dim.w; missing > 0) {
        band.pos.x -= missing / 2;
        band.dim.w = band.dim.h;
    }
    return band;
}

bool ReadSheetDim(const std::string& text, Dim& sheet)
{
    const Dim before = sheet;
    Dt2Ints::StrToValue(text, sheet.w, sheet.h);
    sheet = {std::max(sheet.w, 2), std::max(sheet.h, 2)};
    return sheet != before;
}

const std::string& ColourOfPart(const std::string& own, const std::string& display)
{
    return own == "ColTransparent" ? display : own;
}

void MarkItem::Show(ItemCanvas& canvas, const std::optional<Rect>& place, const Look& look)
{
    if (place && m_isShown) {
        canvas.Modify(m_name, nItemPainterModPos, {place->pos});
        canvas.Modify(m_name, nItemPainterModDim, {place->dim});
    } else if (place) {
        canvas.Add(m_name, nItemPainterTypeRect,
                   {*place, "", look.fill.empty() ? "ColTransparent" : look.fill, nFillSolid, look.line,
                    look.lineType, 1});
    } else if (m_isShown) {
        canvas.Remove(m_name);
    }
    m_isShown = place.has_value();
}

void MarkItem::SetFill(ItemCanvas& canvas, const std::string& color)
{
    if (m_isShown)
        canvas.Modify(m_name, nItemPainterModFillCol, {color, ""});
}

void MarkItem::SetLine(ItemCanvas& canvas, const char* modifier, const std::string& value)
{
    if (m_isShown)
        canvas.Modify(m_name, modifier, {value});
}

void MarkItem::ToFront(ItemCanvas& canvas)
{
    if (m_isShown)
        canvas.ToFront(m_name);
}
