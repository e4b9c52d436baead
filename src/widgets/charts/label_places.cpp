/*
 * Finds a place for the label of each mark in a chart by trying a fixed row of sides. PlaceAt
 * turns a side into a place, Contains and Collide judge it, and PlaceOnce writes the choice
 * straight into the mark, so the marks after it already see it. PlaceLabels makes one pass;
 * SettleLabels repeats it until nothing moves or the passes run out.
 */
#include "widgets/charts/label_places.h"

#include <algorithm>

namespace {

constexpr int kGap = 4;
constexpr int kAttempts = 5; // the last one is the first side again, whatever lies there

Point PlaceAt(const LabelledMark& mark, int side)
{
    const auto& [pos, dim] = mark.box;
    const Dim& label = mark.label;
    const Point centre = mark.box.GetCenter();
    if (label == Dim())
        return centre;
    // All sides give the same place here, so a large mark keeps its label inside even if something
    // is in the way.
    if (dim.w > 150 && dim.h > 50)
        return {centre.x - label.w / 2, pos.y + kGap};
    switch (side) {
    case 0:
        return {pos.x - kGap - label.w, centre.y - label.h / 2};
    case 1:
        return {centre.x - label.w / 2, pos.y - kGap - label.h};
    case 2:
        return {pos.x + dim.w + kGap, centre.y - label.h / 2};
    default:
        return {centre.x - label.w / 2, pos.y + dim.h + kGap};
    }
}

bool Collide(const Rect& a, const Rect& b)
{
    // Strict comparison: boxes that merely touch, such as one ending at x 10 and one starting
    // there, do not collide.
    return a.pos.x + a.dim.w > b.pos.x && b.pos.x + b.dim.w > a.pos.x && a.pos.y + a.dim.h > b.pos.y &&
           b.pos.y + b.dim.h > a.pos.y;
}

bool Contains(const Rect& area, const Rect& rect)
{
    return rect.pos.x >= area.pos.x && rect.pos.y >= area.pos.y &&
           rect.pos.x + rect.dim.w <= area.pos.x + area.dim.w &&
           rect.pos.y + rect.dim.h <= area.pos.y + area.dim.h;
}

// True if one has moved.
bool PlaceOnce(std::span<LabelledMark> marks, const Rect& area)
{
    bool hasMoved = false;
    for (LabelledMark& mark : marks) {
        const Point before = mark.place;
        for (int attempt = 0; attempt < kAttempts; ++attempt) {
            mark.place = PlaceAt(mark, attempt % 4);
            const Rect label(mark.place, mark.label);
            const auto isInTheWay = [&](const LabelledMark& other) {
                // The mark is told from the others by its address; otherwise its own label would
                // block the attempt.
                return &other != &mark &&
                       (Collide(label, other.box) || Collide(label, {other.place, other.label}));
            };
            if (Contains(area, label) && std::ranges::none_of(marks, isInTheWay))
                break;
        }
        hasMoved |= mark.place != before;
    }
    return hasMoved;
}

} // namespace

void PlaceLabels(std::span<LabelledMark> marks, const Rect& area)
{
    PlaceOnce(marks, area);
}

void SettleLabels(std::span<LabelledMark> marks, const Rect& area)
{
    // Once nothing moves, further runs would change nothing either.
    for (std::size_t runs = marks.size(); runs > 0 && PlaceOnce(marks, area);)
        --runs;
}
