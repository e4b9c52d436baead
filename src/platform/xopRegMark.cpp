/*
 * Draws two nested shapes, discs or rectangles, with a caption listed after them, and hands
 * presses to the owner. The property table writes width, shape and colours into the fields;
 * Prepare reads them later and builds a fresh list of drawing items for the box it is given. The
 * mark's own properties are joined with kSymbolProps into the one table that create passes on with
 * the widget.
 */
#include "foundation/utils.h"
#include "platform/click_gen.h"
#include "platform/dr_obj_tools.h"
#include "platform/real_widgets.h"
#include "platform/symbol_layout.h"
#include "platform/symbol_window.h"
#include "widgets/class_table.h"

namespace {

class PlatformWxRegMark : public SymbolWindow
{
public:
    PlatformWxRegMark(wxWindow* parent, const XopOwner& owner)
        : SymbolWindow(parent), m_press(this, [owner](ClickGen::Code code) {
              // Activated stops here and the other codes go on. The lambda holds its own copy of
              // owner, so it does not depend on how long the constructor's reference lives.
              if (code != ClickGen::Activated)
                  owner.TriggerPress(code);
          })
    {
    }

    bool m_isRound = true;
    int m_width = 0;
    wxColour m_outerColour, m_innerColour;

private:
    Items Prepare(wxRect box) const override
    {
        Items items;
        items.push_back(Ground(box));
        const RegMarkShape shape({box.width, box.height}, m_width);
        const wxPen outline(m_outerColour);
        // The outline has the outer colour for both shapes, the inner one too. A radius of 0 or
        // less adds no item, so without an inner radius the mark is the outer disc alone.
        const auto addDisc = [&](int radius, const wxColour& colour) {
            if (radius > 0)
                items.push_back(std::make_unique<DrObjCircle>(shape.centre.x, shape.centre.y, radius,
                                                              wxBrush(colour), outline));
        };
        const auto addRect = [&](const Rect& rect, const wxColour& colour) {
            if (rect.dim.w > 0 && rect.dim.h > 0)
                items.push_back(std::make_unique<DrObjRect>(rect.pos.x, rect.pos.y, rect.dim.w, rect.dim.h,
                                                            wxBrush(colour), outline));
        };
        if (m_isRound) {
            addDisc(shape.outerRadius, m_outerColour);
            addDisc(shape.innerRadius, m_innerColour);
        } else {
            addRect(shape.outer, m_outerColour);
            addRect(shape.inner, m_innerColour);
        }
        items.push_back(Caption(shape.text));
        return items;
    }

    ClickGen m_press;
};

constexpr auto kMarkProps = std::to_array<XopSetter<PlatformWxRegMark>>({
    {nFillColor, [](auto&, auto&) {}}, // shows nowhere
    {nMarkWidth,
     [](auto& mark, auto& text) { mark.Set(mark.m_width, std::max(LimitedPixel(ReadInt(text)), 0)); }},
    {nRegMarkExternColor,
     [](auto& mark, auto& colour) { mark.Set(mark.m_outerColour, SymbolColour(colour)); }},
    {nRegMarkInternColor,
     [](auto& mark, auto& colour) { mark.Set(mark.m_innerColour, SymbolColour(colour)); }},
    {nRegMarkTyp,
     [](auto& mark, auto& type) {
         // Another word leaves the shape as it was.
         if (type == nRegMarkCircle || type == nRegMarkRect)
             mark.Set(mark.m_isRound, type == nRegMarkCircle);
     }},
});
constexpr auto kProps = Joined(kSymbolProps<PlatformWxRegMark>, kMarkProps);

constexpr XopDscr<PlatformWxRegMark> kRegMark{.name = "XopRegMark", .props = kProps};

} // namespace

RealWidgetBase* RealRegMark::create(WidgetBase* widget)
{
    return new Xop<PlatformWxRegMark>(widget, kRegMark);
}
