#pragma once

#include "widgets/containers.h"

// A picture and a text side by side in a frame, pressed as one.
class PictLabelWidget : public OpaqueContainerWidget
{
public:
    static const WidgetDscr Dscr;

    struct Parts
    {
        Rect image, text;
    };
    // The text gets this percentage of the width within the frame.
    static Parts CalcParts(const Dim& dim, int percentage, bool textLeft);

    PictLabelWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name);

protected:
    void OnPropSet() override { LayOut(); }
    void ButtonPressed(const std::string& source, const std::string& event) override;
    void OnLayOut() override;

private:
    struct Table;

    WidgetBase* const m_image; // null where the factory had none
    WidgetBase* const m_text;
    Dim m_dim{100, 100};
    int m_percentage = 50;
    bool m_textLeft = false;
};
