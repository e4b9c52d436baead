#pragma once

#include "widgets/charts/chart_geometry.h"
#include "widgets/charts/chart_names.h"
#include "widgets/containers.h"

// A share of its length as a slider: a filling from one end, or a place, which may wrap round the ends.
class BarWidget : public OpaqueContainerWidget
{
public:
    static const WidgetDscr Dscr;

    struct Sliders
    {
        Rect first;
        Rect second; // the piece that is wrapped round; without size if there is none
    };
    struct Settings
    {
        Dim dim;
        Direction direction = Direction::Vertical;
        std::string posAlign = nBarMin;
        bool isInverted = false; // counts from below or from the right
        double pos = 0.5, size = 0.3;

        Sliders CalculateSlider() const;
    };

    BarWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name);

protected:
    void OnPropSet() override { LayOut(); }
    void OnLayOut() override;

private:
    struct Table;

    void SetImage(const std::string& icon);

    WidgetBase* const m_slider;
    WidgetBase* const m_slider2;
    Settings m_settings;
};
