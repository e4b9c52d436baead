#pragma once

#include "widgets/charts/chart_geometry.h"
#include "widgets/containers.h"
#include "widgets/item_canvas.h"

// A value as a bar between its origin and the value. Named ranges give the bar its colour, and named markers
// are lines across it.
class RangeBarWidget : public OpaqueContainerWidget
{
public:
    static const WidgetDscr Dscr;

    // From the minimum at the top or on the left to the maximum at the other end, or the other way round.
    struct Scale
    {
        Dim dim;
        Direction direction = Direction::Vertical;
        bool isInverted = false;
        double min = 0, max = 0;

        // The offset keeps the long edges free.
        Rect CalculateSlider(double origin, double value, int widthOffset) const;
        Rect CalculateMarker(double value, int lineWidthOffset) const;

    private:
        double Factor() const;
        int Length() const { return direction == Direction::Horizontal ? dim.w : dim.h; }
        int Width() const { return direction == Direction::Horizontal ? dim.h : dim.w; }
    };

    RangeBarWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name);

protected:
    void OnPostActivate() override;
    void OnPropSet() override { LayOut(); }
    void OnLayOut() override;
    void ButtonPressed(const std::string& source, const std::string& event) override;

private:
    struct Table;

    struct RangeBarItemRangeBuffer
    {
        std::string name, colour;
        double value; // the lowest one in the range
    };
    struct RangeBarItemMarkerBuffer
    {
        std::string name, colour, lineType;
        double value = 0;
        int lineWidthOffset = 0;
        Rect place;
    };

    void InsertRange(const std::string& text);
    void DeleteRange(const std::string& name);
    void InsertMarker(const std::string& text);
    void DeleteMarker(const std::string& name);
    void SetColorSlider();
    void RefreshSlider();
    void RefreshMarker();
    void CreateMarkerItem(const RangeBarItemMarkerBuffer& marker);

    ItemCanvas m_canvas;
    Scale m_scale;
    double m_origin = 0, m_value = 0;
    int m_widthOffset = 0;
    bool m_isBarVisible = true;
    Rect m_slider;
    std::string m_sliderColour;
    std::string m_fillColour;                  // hides the slider
    std::string m_rangeColour = "254,254,254"; // of the range reached last
    std::vector<RangeBarItemRangeBuffer> m_ranges;
    std::vector<RangeBarItemMarkerBuffer> m_markers;
};
