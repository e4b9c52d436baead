#include "foundation/data_typ.h"
#include "foundation/utils.h"
#include "platform/face_window.h"
#include "platform/looks.h"
#include "platform/real_widgets.h"

namespace {

class PlatformWxLabel : public FaceWindow
{
public:
    PlatformWxLabel(wxWindow* parent, const XopOwner& owner)
        : FaceWindow(parent, [owner](int code) { owner.TriggerPress(code); })
    {
    }

    void SetLines(int lines)
    {
        m_maxLines = lines;
        ChangeFace();
    }

private:
    // Without an icon, a text of several lines is spread over the height.
    Items Prepare(wxRect box) const override
    {
        const Face& face = GetFace();
        Items items;
        if (m_maxLines < 2 || face.layout != kLayoutTextOnly) {
            items.push_back(face.Item(box));
            return items;
        }
        items.push_back(FilledRect(box, PoolColour(face.fillColour)));
        std::vector<std::string> lines;
        GetValueFromList(DtAutoMbText::GetText(face.text), lines, '\n');
        lines.resize(std::min<std::size_t>(lines.size(), m_maxLines));
        box.height /= m_maxLines;
        for (const std::string& line : lines) {
            items.push_back(face.TextItem(box, line));
            box.y += box.height;
        }
        return items;
    }

    int m_maxLines = 1;
};

constexpr auto kProps = Joined(
    kFaceProps<PlatformWxLabel>,
    std::to_array<XopSetter<PlatformWxLabel>>({
        {nAutoZoom, [](auto& label, auto& text) { label.ChangeFace().autoZoom = text == nYes; }},
        {nHorizAlignment,
         [](auto& label, auto& text) { label.ChangeFace().align = TextAlign(text, kAlignRight); }},
        {nLabelMode,
         [](auto& label, auto& text) { label.ChangeFace().layout = TextLayout(text, kLayoutImageOnly); }},
        {nRows, [](auto& label, auto& text) { label.SetLines(ReadInt(text)); }},
        {nState,
         [](auto& label, auto& text) {
             label.ChangeFace().enabled = text == nEnabled;
             label.m_press.SetEnabled(text == nEnabled);
         }},
        {nUnderline, [](auto& label, auto& text) { label.ChangeFace().underlined = text != nNo; }},
    }));

constexpr XopDscr<PlatformWxLabel> kLabel{.name = "XopLabel", .props = kProps};

} // namespace

RealWidgetBase* RealLabel::create(WidgetBase* widget)
{
    return new Xop<PlatformWxLabel>(widget, kLabel);
}
