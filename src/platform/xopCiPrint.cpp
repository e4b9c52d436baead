/*
 * Paints the symbol of a unit in one of two designs, two circles around one centre or three plates
 * on top of each other, and reports clicks on it to the owner. Attribute rows hand a field and its
 * new value to Set(). Prepare() works out the chosen design afresh from the size of the box, so no
 * geometry is stored, and AddSigns() puts the same signs on either design.
 */
#include "platform/click_gen.h"
#include "platform/real_widgets.h"
#include "platform/symbol_layout.h"
#include "platform/symbol_window.h"
#include "widgets/wciprintunit.h"

namespace {

class PlatformWxCiPrint : public SymbolWindow
{
public:
    PlatformWxCiPrint(wxWindow* parent, const XopOwner& owner)
        : SymbolWindow(parent), m_press(this, [owner](ClickGen::Code code) { owner.TriggerPress(code); })
    {
    }

    // These fields are public because the rows in kProps reach them from outside the class.
    bool m_isCi = true;
    bool m_showsIcon = false; // in place of the text
    bool m_isActive = false;
    wxColour m_workColour, m_fillColour;
    wxImage m_icon, m_stateIcon;

private:
    Items Prepare(wxRect box) const override
    {
        Items items;
        items.push_back(Ground(box));
        const Dim size(box.width, box.height);
        if (m_isCi) {
            const CiDesign design(size);
            // The outer circle comes first, so that the inner one covers its middle: radii of 40
            // and 30 leave a ring of 10 in m_workColour. A radius of 0 or less adds no circle.
            for (const auto& [radius, colour] :
                 {std::pair(design.outerRadius, m_workColour), {design.innerRadius, m_fillColour}})
                if (radius > 0)
                    items.push_back(std::make_unique<DrObjCircle>(design.centre.x, design.centre.y, radius,
                                                                  wxBrush(colour), *wxTRANSPARENT_PEN));
            AddSigns(items, design);
        } else {
            const DwDesign design(size);
            const wxColour grey(150, 150, 150);
            // From back to front: each plate may cover part of the one before, and the signs come
            // last to stay readable.
            AddPlate(items, design.frame, grey, grey);
            AddPlate(items, design.body, m_workColour, *wxLIGHT_GREY);
            AddPlate(items, design.face, m_fillColour, m_workColour);
            AddSigns(items, design);
        }
        return items;
    }

    static void AddPlate(Items& items, const CutPlate& plate, const wxColour& fill, const wxColour& outline)
    {
        if (!plate.HasRoom())
            return;
        // transform() writes one point for each corner and checks no bounds, so Corners() must not
        // give more than 5.
        std::array<lpnt, 5> points;
        std::ranges::transform(plate.Corners(), points.begin(), [](const Point& corner) {
            return lpnt{corner.x, corner.y};
        });
        items.push_back(std::make_unique<DrObjPolygon>(points.data(), static_cast<int>(points.size()),
                                                       wxBrush(fill), wxPen(outline)));
    }

    // Takes the part that both designs have in common. The state icon doesn't depend on
    // m_showsIcon: an active unit shows it beside or over either the text or the icon.
    void AddSigns(Items& items, const UnitSigns& signs) const
    {
        const auto addIcon = [&](const Rect& place, const wxImage& icon) {
            items.push_back(std::make_unique<DrObjImage>(place.pos.x, place.pos.y, place.dim.w, place.dim.h,
                                                         icon, true, true, true));
        };
        if (m_showsIcon)
            addIcon(signs.icon, m_icon);
        else
            items.push_back(Caption(signs.text));
        if (m_isActive)
            addIcon(signs.stateIcon, m_stateIcon);
    }

    // Being private, it is out of reach for Xop, whose check for m_press.Set() therefore fails for
    // this window: the attributes for timer and long press are not handed to it.
    ClickGen m_press;
};

constexpr auto kProps = Joined(
    kSymbolProps<PlatformWxCiPrint>,
    std::to_array<XopSetter<PlatformWxCiPrint>>({
        {nCIPrintUnitCIState,
         [](auto& unit, auto& state) { unit.Set(unit.m_isActive, state == nStateActive); }},
        {nCIPrintUnitColor,
         [](auto& unit, auto& colour) { unit.Set(unit.m_workColour, SymbolColour(colour)); }},
        {nCIPrintUnitDisplayMode,
         [](auto& unit, auto& design) { unit.Set(unit.m_isCi, design == nPrintUnitCI); }},
        {nCIPrintUnitIconState, [](auto& unit, auto& icon) { unit.Set(unit.m_stateIcon, PoolIcon(icon)); }},
        {nFillColor, [](auto& unit, auto& colour) { unit.Set(unit.m_fillColour, SymbolColour(colour)); }},
        {nIcon, [](auto& unit, auto& icon) { unit.Set(unit.m_icon, PoolIcon(icon)); }},
        {nLabelMode,
         [](auto& unit, auto& mode) {
             // Any other mode keeps the present choice: after nLmImageOnly the icon stays until
             // nLmTextOnly arrives.
             if (mode == nLmTextOnly || mode == nLmImageOnly)
                 unit.Set(unit.m_showsIcon, mode == nLmImageOnly);
         }},
    }));

constexpr XopDscr<PlatformWxCiPrint> kCiPrint{.name = "XopCiPrint", .props = kProps};

} // namespace

RealWidgetBase* RealCiPrint::create(WidgetBase* widget)
{
    return new Xop<PlatformWxCiPrint>(widget, kCiPrint);
}
