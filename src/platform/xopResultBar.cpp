/*
 * Draws a bar of coloured segments for the counts of errors, warnings and good results, each with
 * a caption. The property setters put counts, caption mode, colours and font into the fields, and
 * Prepare combines them with the present window size and font measures. ResultBar::Parts then
 * works out the places and texts, and Prepare only turns its answer into drawing items.
 */
#include "foundation/data_typ.h"
#include "foundation/utils.h"
#include "platform/looks.h"
#include "platform/painted_window.h"
#include "platform/real_widgets.h"
#include "platform/result_bar_layout.h"
#include "platform/xop.h"
#include "widgets/class_table.h"

namespace {

class PlatformWxResultBar : public PaintedWindow
{
public:
    PlatformWxResultBar(wxWindow* parent, const XopOwner&) : PaintedWindow(parent) {}

    void SetCount(Result result, const std::string& text)
    {
        // A negative number is stored as 0, so "-3" counts like "0" and no count below 0 reaches
        // Parts.
        Set(m_bar.counts[result], std::max(ReadInt(text), 0));
    }

    ResultBar m_bar;
    // Indexed by kError, kWarning and kOk, like the counts and the parts.
    std::array<wxColour, 3> m_colours;
    wxColour m_ground;
    wxFont m_font{wxFontInfo(14)};

private:
    Items Prepare(wxRect box) const override
    {
        // Prepare is const and the measures below hold for this drawing alone, so they go into a
        // copy. m_bar keeps just what the properties have set.
        ResultBar bar = m_bar;
        bar.window = {box.width, box.height};
        bar.fontSize = m_font.GetPointSize();
        bar.lineHeight = LineHeight();

        // Captions are collected apart and appended after the last segment. Put in between, a
        // caption wider than its segment could be covered by the segment that follows.
        Items items, captions;
        items.push_back(FilledRect(box, m_ground));
        const auto parts = bar.Parts();
        for (const int i : {kError, kWarning, kOk}) {
            const auto& [segment, caption, text] = parts[i];
            // A count of 0 or a segment without area gets no rectangle, but its caption is added
            // all the same. Counts of 2, 0 and 5 give at most two rectangles and three captions.
            if (bar.counts[i] && segment.dim.w > 0 && segment.dim.h > 0)
                items.push_back(std::make_unique<DrObjRect>(segment.pos.x, segment.pos.y, segment.dim.w,
                                                            segment.dim.h, wxBrush(m_colours[i]),
                                                            *wxBLACK_PEN));
            captions.push_back(std::make_unique<DrObjText>(caption.pos.x, caption.pos.y, caption.dim.w,
                                                           caption.dim.h, kAlignCenter, text, m_font,
                                                           *wxBLACK, true));
        }
        std::ranges::move(captions, std::back_inserter(items));
        return items;
    }

    // Measures a sample text in the present font, so the height follows each change of m_font.
    int LineHeight() const
    {
        int width = 0, height = 0;
        DrObjText(0, 0, 0, 0, kAlignCenter, "0", m_font, *wxBLACK, true).GetTextSize(width, height);
        return height;
    }
};

constexpr XopSetter<PlatformWxResultBar> kProps[] = {
    {nFillColor, [](auto& bar, auto& colour) { bar.Set(bar.m_ground, WidgetColour(colour, *wxWHITE)); }},
    {nFont, [](auto& bar, auto& font) { bar.Set(bar.m_font, SizedFont(font, bar.m_font)); }},
    {nResultBarAbsolutValue, [](auto& bar, auto& text) { bar.Set(bar.m_bar.showsCounts, text == nYes); }},
    {nResultBarEmptyDescription, [](auto& bar, auto& text) { bar.Set(bar.m_bar.describesOk, text == nYes); }},
    {nResultBarErrorColor,
     [](auto& bar, auto& colour) { bar.Set(bar.m_colours[kError], PoolColour(colour)); }},
    {nResultBarWarningColor,
     [](auto& bar, auto& colour) { bar.Set(bar.m_colours[kWarning], PoolColour(colour)); }},
    {nResultBarOkColor, [](auto& bar, auto& colour) { bar.Set(bar.m_colours[kOk], PoolColour(colour)); }},
    {nResultBarErrorValue, [](auto& bar, auto& count) { bar.SetCount(kError, count); }},
    {nResultBarWarningValue, [](auto& bar, auto& count) { bar.SetCount(kWarning, count); }},
    {nResultBarOkValue, [](auto& bar, auto& count) { bar.SetCount(kOk, count); }},
    {nResultBarMode,
     [](auto& bar, auto& mode) {
         // Each known word selects one caption mode. A word that matches none of the four leaves
         // the mode as it was.
         for (const auto& [word, captions] : {std::pair(nResultBarNoText, ResultBar::kNone),
                                              {nAlignTextLeft, ResultBar::kLeft},
                                              {nAlignTextCenter, ResultBar::kOnBar},
                                              {nAlignTextRight, ResultBar::kRight}})
             if (mode == word)
                 bar.Set(bar.m_bar.captions, captions);
     }},
};

constexpr XopDscr<PlatformWxResultBar> kResultBar{.name = "XopResultBar", .props = kProps};

} // namespace

RealWidgetBase* RealResultBar::create(WidgetBase* widget)
{
    return new Xop<PlatformWxResultBar>(widget, kResultBar);
}
