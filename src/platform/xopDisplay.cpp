/*
 * Connects a text field to the frame that all platform halves share. Attributes and commands
 * arrive as texts, and a row of kProps or kComms turns each into a call on the window; kAnswers
 * reads the present text, cursor and selection back. In the other direction, DisplayChanged()
 * triggers a callback of the owner. Each kind of request has its own table, so one name, such as
 * nDisplayCursorPos, can be both set and asked for.
 */
#include "foundation/data_typ.h"
#include "foundation/utils.h"
#include "foundation/wxplatform.h"
#include "platform/looks.h"
#include "platform/real_widgets.h"
#include "platform/wexDisplay.h"
#include "platform/xop.h"
#include "widgets/class_table.h"

namespace {

class PlatformWxDisplay : public wexDisplay
{
public:
    PlatformWxDisplay(wxWindow* parent, const XopOwner& owner) : wexDisplay(parent), m_owner(owner) {}

    // What was typed into a masked field can't be read once the field is taken down, even before its window
    // is gone.
    bool ReadText(std::string& text) const
    {
        // If the owner of a masked field is gone, text stays as the caller passed it in.
        if (!IsPwMode() || m_owner.IsPresent())
            text = Literal(GetText());
        // False keeps what was typed into a masked field out of the stored attributes; the asker
        // still gets it.
        return !IsPwMode();
    }

private:
    void DisplayChanged() override { m_owner.Trigger({nCBDisplayChanged}); }

    // A copy, since the XopOwner that OnCreate() passes in is a temporary.
    const XopOwner m_owner;
};

// The row for nDimension can ignore its text: the frame has sized the window before the row is
// called, so GetSize() gives the new size.
constexpr XopSetter<PlatformWxDisplay> kProps[] = {
    {nDimension, [](auto& display, auto&) { display.SetDim(display.GetSize().x, display.GetSize().y); }},
    {nFillColor, [](auto& display, auto& colour) { display.SetColor(WidgetColour(colour, *wxWHITE)); }},
    {nTextColor, [](auto& display, auto& colour) { display.SetTextColor(WidgetColour(colour, *wxWHITE)); }},
    {nFont, [](auto& display, auto& font) { display.SetTextFont(SizedFont(font, display.GetTextFont())); }},
    {nState,
     [](auto& display, auto& state) {
         // Two separate switches: a state that is neither nEnabled nor nDisabled stops the input
         // but keeps the normal look.
         display.SetDisabledLook(state == nDisabled);
         display.SetEnabled(state == nEnabled);
     }},
    {nColumns, [](auto& display, auto& count) { display.SetMaxCharacters(ReadInt(count)); }},
    {nRows, [](auto& display, auto& count) { display.SetMaxLines(ReadInt(count)); }},
    {nDisplayPwMode, [](auto& display, auto& on) { display.SetPwMode(on != nNo); }},
    {nDisplayCursorPos, [](auto& display, auto& position) { display.SetCursorPos(ReadInt(position)); }},
};

constexpr XopSetter<PlatformWxDisplay> kComms[] = {
    {nCommDisplayKeyText, [](auto& display, auto& key) { display.SetKey(TRV_String_t(key)); }},
    {nCommAutoText,
     [](auto& display, auto& text) { display.SetText(TRV_String_t(DtAutoMbText::GetText(text))); }},
    {nSelectAll, [](auto& display, auto& on) { display.SetSelectAll(on != nNo); }},
    {nCommErrorOn, [](auto& display, auto& on) { display.SetErrorOn(on != nNo); }},
    {nCommDisplayClear,
     [](auto& display, auto& on) {
         // Clearing needs exactly nYes, while the switches above take everything but nNo as on.
         if (on == nYes)
             display.SetClear();
     }},
};

constexpr XopGetter<PlatformWxDisplay> kAnswers[] = {
    {nAutoText, [](auto& display, auto& text) { return display.ReadText(text); }},
    {nDisplayCursorPos,
     [](auto& display, auto& text) {
         text = DtDouble::ValueToStr(display.GetCursorPos());
         return true;
     }},
    {nDisplaySelectAll,
     [](auto& display, auto& text) {
         text = display.IsSelectAll() ? nYes : nNo;
         return true;
     }},
};

constexpr XopDscr<PlatformWxDisplay> kDisplay{
    .name = "XopDisplay", .props = kProps, .comms = kComms, .answers = kAnswers};

} // namespace

RealWidgetBase* RealDisplay::create(WidgetBase* widget)
{
    return new Xop<PlatformWxDisplay>(widget, kDisplay);
}
