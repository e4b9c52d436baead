#pragma once

#include <string>
#include <vector>

#include "widget/widget_props.h"
#include "widgets/containers.h"

// What the on-screen keyboards share: a board of a fixed size with keys that are numbered from 0. The event
// logger and the debug log hear of a press under the keyboard's name, so that no code can be read there.
class OnScreenKeyboard : public OpaqueContainerWidget
{
protected:
    using OpaqueContainerWidget::OpaqueContainerWidget;

    int AddKey(const Rect& area); // returns its number
    // Only what is new, so that the other keys need no painting.
    void SetKey(int key, const std::string& attribute, const std::string& value);
    // A face is four icons, which have its name and an ending each.
    void SetFace(int key, const std::string& face);
    static std::string PlainFace(const Dim& key); // for a key that shows texts

    using OpaqueContainerWidget::PropValSet;
    void PropValSet(const PropDef& prop, const std::string& value) override;
    virtual void CheckActivateKey(int key) = 0; // the operator has pressed it

private:
    void ButtonPressed(const std::string& source, const std::string& event) final;

    std::vector<WidgetBase*> m_keys; // null where the factory had none
    std::string m_callbackMode = nCBActivated;
};

// The callback of a key that makes it act. "CB_REPEATED" comes on top of "CB_ACTIVATED".
inline constexpr PropDef PropKeybCallbackMode{"AN_CALLBACK_MODE", nTSelect,
                                              "CB_PRESSED,CB_RELEASED,CB_ACTIVATED,CB_REPEATED"};
