#pragma once

#include "widgets/charts/chart_geometry.h"
#include "widgets/containers.h"
#include "widgets/item_canvas.h"

// The recent quality of one lane of the inspected sheet: a row of coloured points with an arrow at one end. A
// new colour enters the first point, and all others move on. The strip begins anew at each showing.
class ZorLaneWidget : public OpaqueContainerWidget
{
public:
    static const WidgetDscr Dscr;

    // How many points a strip has, and where they stand.
    struct Lane
    {
        Lane(const Dim& dim, const std::string& alignment);

        Rect PlacePoint(int index) const; // the centre and the two radii
        Rect PlaceArrow() const;

        int count;

    private:
        Direction m_direction;
        bool m_beginsWithArrow;
        int m_breadth, m_length; // the length without the arrow
        int m_diameter;
    };

    ZorLaneWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name);

protected:
    void OnPostActivate() override;
    void OnPreUnactivate() override { m_beginsAnew = true; }
    void ButtonPressed(const std::string& source, const std::string& event) override;

private:
    struct Table;

    void Resize(const std::string& dim);
    void AddPoints();
    void LaneQualityColor(const std::string& colour);
    void ClearLane();
    void RefreshPoints();

    ItemCanvas m_canvas;
    Dim m_dim;
    std::string m_alignment, m_arrowImage;
    std::vector<std::string> m_colours; // of the points
    bool m_beginsAnew = true;
};
