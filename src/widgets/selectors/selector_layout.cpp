#include "widgets/selectors/selector_layout.h"

#include "foundation/utils.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace selector_layout {

namespace {

constexpr Number kEndless = 1000000; // items: more than any window shows

int Limited(Number value)
{
    return static_cast<int>(std::clamp<Number>(value, std::numeric_limits<std::int16_t>::min(),
                                               std::numeric_limits<std::int16_t>::max()));
}

// Toward minus infinity
Number DivideDown(Number value, Number divisor)
{
    return value / divisor - (value % divisor < 0);
}

} // namespace

Point LimitedPoint(Number x, Number y)
{
    return {Limited(x), Limited(y)};
}

Room CalcRoom(Number length, Number item, Number gap)
{
    const Number step = item + gap;
    if (step <= 0 || length < 0)
        return {};
    return {length / step, length % step > gap};
}

Grid CalcGrid(const GridSizes& sizes)
{
    constexpr Number kLeastGap = 14; // by which the columns are counted
    const Number width = sizes.area.w, height = sizes.area.h, itemWidth = sizes.item.w,
                 itemHeight = sizes.item.h;
    const auto count = [](Number length, Number step) {
        return step == 0 ? 1 : std::max<Number>(length / step, 1);
    };
    Grid grid{count(width, itemWidth + (sizes.isFixed ? 0 : kLeastGap)), sizes.spaceHorizontal,
              sizes.spaceVertical};
    if (!sizes.isFixed) {
        const Number rows = count(height, itemHeight + sizes.spaceVertical);
        grid.horizontalGap = (width - itemWidth * grid.columns) / (grid.columns + 1);
        grid.verticalGap = (height - itemHeight * rows) / rows;
        if (grid.verticalGap > Number(sizes.spaceVertical) + 10)
            grid.verticalGap = sizes.spaceVertical;
    }
    grid.verticalGap = std::max<Number>(grid.verticalGap, 0);
    return grid;
}

Point Grid::Cell(Number place, const Dim& item) const
{
    const Number row = DivideDown(place, columns), column = place - row * columns;
    return LimitedPoint(horizontalGap + column * (item.w + horizontalGap),
                        verticalGap + row * (item.h + verticalGap));
}

Point InsertColumn::RectanglePlace() const
{
    return LimitedPoint(Number(area.w / 2) - rectangle.w / 2, Number(area.h / 2) - rectangle.h / 2);
}

Point InsertColumn::ItemPlace(Number position, Number below) const
{
    const Number top = Number(area.h / 2) - rectangle.h / 2, step = Number(item.h) + space;
    const Number start = position < below ? top : top + rectangle.h + space;
    return LimitedPoint(Number(area.w / 2) - item.w / 2, start + (position - below) * step);
}

Room InsertColumn::RoomAbove() const
{
    return CalcRoom(Number(area.h / 2) - rectangle.h / 2, item.h, space);
}

bool Row::HasRoomFor(Number items) const
{
    return space + items * (item + space) < length;
}

RowWindow CalcWindow(const Row& row, Number items)
{
    const Number step = row.item + row.space;
    RowWindow window;
    if (row.HasRoomFor(items))
        window.visible = items;
    else if (step > 0 && row.HasRoomFor(0))
        window.visible = (row.length - row.space - 1) / step;

    window.gap = window.offset = row.space;
    if (row.align == RowAlign::Centre) {
        const Number used = window.visible ? row.space + window.visible * step : 0;
        window.gap += (row.length - used) / (window.visible + 1) + 1;
        const Number rest = row.length + row.space - used + (row.space - window.gap) * window.visible;
        window.offset = window.gap + (rest - window.gap) / 2;
    }
    return window;
}

Number RowWindow::Place(const Row& row, Number item) const
{
    const Number way = item * (row.item + gap);
    return row.align == RowAlign::End ? row.length - row.item - gap - way : offset + way;
}

Number LastWindow(const Row& row, Number items)
{
    return std::max<Number>(items - std::max<Number>(CalcWindow(row, kEndless).visible, 1), 0);
}

Number PageStep(const Row& row)
{
    const RowWindow full = CalcWindow(row, kEndless);
    const Number step = row.item + full.gap;
    const Number page = step < 1 ? 0 : (row.length - full.offset) / step;
    return std::max<Number>(std::min(page, full.visible), 1);
}

StepPlaces CalcStepPlaces(const Dim& area, bool isVertical, int specification)
{
    const Number length = isVertical ? area.h : area.w, across = isVertical ? area.w : area.h;
    const Number item = std::max<Number>(across - 10, 0), text = std::max<Number>(length - 119 - across, 0);
    const Number last = length - 57, middle = length / 2 - 26;

    // Along the axis, by the kind of specification
    const Number items[] = {
        length / 2 - item / 2,     text + 67, 62, length - 7 - item, 6, length - 7 - item, text + 10,
        length - 12 - item - text, 6};
    const Number leftUps[] = {6, text + 11, 6, 6, middle, text + 11, item + text + (isVertical ? 14 : 16),
                              6, item + 11};
    const Number rightDowns[] = {last,   last, across + 59,
                                 middle, last, std::max<Number>(length - 62 - across, 0) + 11,
                                 last,   67,   across + 59};

    const auto point = [isVertical](Number along, Number acrossIt) {
        return isVertical ? LimitedPoint(acrossIt, along) : LimitedPoint(along, acrossIt);
    };
    const auto dim = [&point](Number along, Number acrossIt) {
        const Point size = point(along, acrossIt);
        return Dim(size.x, size.y);
    };
    const Number buttonAcross = (across - kStepButton) / 2;
    StepPlaces places{{point(items[specification], 5), dim(item, item)},
                      point(leftUps[specification], buttonAcross),
                      point(rightDowns[specification], buttonAcross),
                      {}};
    if (specification != 0 && specification != 3 && specification != 4) {
        const bool isFirst = specification == 1 || specification == 5 || specification == 6;
        places.specification = Rect(point(isFirst ? 5 : across + 114, 5), dim(text, item));
    }
    return places;
}

Point MarkField::Place(const Point& inRegister) const
{
    const Number spanX = Number(highest.x) - lowest.x, spanY = Number(highest.y) - lowest.y;
    const auto scale = [](Number span, Number free) { return double(span) / std::max<Number>(free, 1); };
    const double factor =
        std::max(scale(spanX, Number(area.w) - mark), scale(spanY, Number(area.h) - title - mark));
    // Every division cuts toward zero on its own.
    const auto place = [&](Number offset, Number span, Number middle) {
        if (factor <= 0)
            return middle;
        return Number(-0.5 * span / factor + (std::trunc(offset / factor) + middle));
    };
    return LimitedPoint(
        place(Number(inRegister.x) - lowest.x, spanX, Number(area.w) / 2 - mark / 2),
        place(Number(inRegister.y) - lowest.y, spanY, Number(area.h) / 2 - mark / 2 - title / 2));
}

} // namespace selector_layout
