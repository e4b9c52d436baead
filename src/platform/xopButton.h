#pragma once

#include "platform/face_window.h"

// The window of all buttons: a face in a frame that looks pressed while the button is held.
class PlatformWxButton : public FaceWindow
{
public:
    PlatformWxButton(wxWindow* parent, const XopOwner& owner);

    void SetEnabled(bool enabled);
    void SetFrame(bool on);
    // Shown while the button is held. Without a name it is the icon of the face.
    void SetPressedIcon(const std::string& icon);

private:
    Items Prepare(wxRect box) const override;

    std::string m_pressedIcon;
    bool m_hasFrame = true;
};

template <class Button>
constexpr auto
    kButtonProps = Joined(kFaceProps<Button>,
                          std::to_array<XopSetter<Button>>({
                              {nLabelMode,
                               [](auto& button, auto& text) {
                                   Face& face = button.ChangeFace();
                                   face.layout = TextLayout(text, face.layout);
                               }},
                              {nState, [](auto& button, auto& text) { button.SetEnabled(text == nEnabled); }},
                          }));
