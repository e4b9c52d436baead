#include "platform/result_bar_layout.h"

#include "foundation/utils.h"

#include <algorithm>
#include <cstdint>
#include <numeric>

namespace {

std::int64_t Total(const ResultCounts& counts)
{
    return std::accumulate(counts.begin(), counts.end(), std::int64_t(0));
}

} // namespace

ResultCounts WholePercentages(const ResultCounts& counts)
{
    const std::int64_t total = Total(counts);
    if (total == 0)
        return {0, 0, 100};
    ResultCounts figures;
    std::array<std::int64_t, 3> rests;
    for (const int i : {kError, kWarning, kOk}) {
        figures[i] = static_cast<int>(std::int64_t(100) * counts[i] / total);
        rests[i] = std::int64_t(100) * counts[i] % total;
    }
    // What is missing goes to the largest rests, of equal ones to the better result's.
    for (auto missing = 100 - Total(figures); missing > 0; --missing) {
        int largest = kOk;
        for (const int i : {kWarning, kError})
            if (rests[i] > rests[largest])
                largest = i;
        ++figures[largest];
        rests[largest] = -1;
    }
    return figures;
}

std::array<ResultBar::Part, 3> ResultBar::Parts() const
{
    const auto [width, height] = window;
    const double total = std::max<double>(Total(counts), 1);
    const int error = RoundHalfUp(counts[kError] * double(height) / total);
    const int warning = RoundHalfUp(counts[kWarning] * double(height) / total);
    const int ok = height - error - warning;
    // Neighbours share the line between them.
    const int warningY = error - (error ? 1 : 0);
    const int okY = warningY + warning - (warning ? 1 : 0);

    // With percentages alone, the column of captions stands on the other side than its setting says. Plans
    // are made for that.
    const bool isBeside = captions == kLeft || captions == kRight;
    const bool isLeft = (captions == kLeft) == showsCounts;
    const int column = isBeside ? (showsCounts ? 130 : 60) : 0;
    const int barX = isLeft ? column : 0, barWidth = width - column;
    const int captionX = isBeside && !isLeft ? barWidth : 0, captionWidth = isBeside ? column : width;

    const int row = fontSize > 10 ? 20 : 10;
    std::array<Part, 3> parts{{
        {{barX, 0, barWidth, error}, {captionX, 0, captionWidth, row}, ""},
        {{barX, warningY, barWidth, warning}, {captionX, height / 2 - row, captionWidth, row}, ""},
        {{barX, okY, barWidth, ok}, {captionX, height - 3 * row / 2, captionWidth, row}, ""},
    }};
    const ResultCounts figures = WholePercentages(counts);
    for (const int i : {kError, kWarning, kOk})
        if (counts[i] && captions != kNone && (i != kOk || describesOk))
            parts[i].text =
                std::to_string(figures[i]) + '%' + (showsCounts ? '(' + std::to_string(counts[i]) + ')' : "");
    if (height < 80)
        return parts;

    // Each beside its segment, but below those of the segments above. None may lie on the next one.
    const int line = std::max(row, lineHeight);
    const auto y = [&](int i) -> int& { return parts[i].caption.pos.y; };
    const auto lines = [&](int i) { return parts[i].text.empty() ? 0 : line; };
    y(kError) = std::max(error / 2 - row / 2, 0);
    y(kWarning) = std::max(error - row / 2 + warning / 2, lines(kError));
    y(kOk) =
        ok < row ? height - row : std::max(error + warning - 10 + ok / 2, lines(kError) + lines(kWarning));
    int end = height;
    for (const int i : {kOk, kWarning, kError})
        if (lines(i))
            end = y(i) = std::min(y(i), end - line);
    return parts;
}
