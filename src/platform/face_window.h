#pragma once

#include "foundation/names.h"
#include "platform/painted_window.h"
#include "platform/widget_evt_gen.h"
#include "platform/xop.h"

#include <array>
#include <functional>
#include <memory>
#include <string>

// What a label or a button shows, as it is configured.
struct Face
{
    std::string text, font, textColour, fillColour, icon;
    int layout = kLayoutImageOnly;
    int align = kAlignCenter;
    bool underlined = false;
    bool autoZoom = false;
    bool enabled = false;

    std::unique_ptr<DrObjBase> Item(const wxRect& box) const;
    // Only a text, without a ground.
    std::unique_ptr<DrObjBase> TextItem(const wxRect& box, const std::string& line) const;
};

// A window that shows a face and reports presses: what labels and buttons have in common.
class FaceWindow : public PaintedWindow
{
public:
    FaceWindow(wxWindow* parent, std::function<void(int code)> reportPress);

    const Face& GetFace() const { return m_face; }
    // To change what the next painting shows.
    Face& ChangeFace();

    WidgetEvtGen m_press;

private:
    Face m_face;
};

// The attributes that mean the same to all of them.
template <class Window>
constexpr auto kFaceProps = std::to_array<XopSetter<Window>>({
    {nAutoText, [](auto& window, auto& text) { window.ChangeFace().text = text; }},
    {nFillColor, [](auto& window, auto& colour) { window.ChangeFace().fillColour = colour; }},
    {nFont,
     [](auto& window, auto& font) {
         window.ChangeFace().font = font;
         window.ChangeFace().underlined = false;
     }},
    {nIcon, [](auto& window, auto& icon) { window.ChangeFace().icon = icon; }},
    {nTextColor, [](auto& window, auto& colour) { window.ChangeFace().textColour = colour; }},
});
