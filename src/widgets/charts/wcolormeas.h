#pragma once

#include "widgets/charts/colormeas_look.h"
#include "widgets/containers.h"

#include <string>
#include <vector>

// A measured colour beside its reference: both on the a*b* plane with the tolerance around the reference and
// the measurements before, delta E and delta L as bars, and the two colours themselves. Whatever changes, all
// of it is drawn from the values that came last.
class ColormeasWidget : public OpaqueContainerWidget
{
public:
    static const WidgetDscr Dscr;

    ColormeasWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name);

protected:
    void OnPropSet() override { LayOut(); }
    void OnPostActivate() override;
    void OnPreUnactivate() override;
    void OnLayOut() override;
    void ButtonPressed(const std::string& source, const std::string& event) override;

private:
    struct Table;

    // On the a*b* plane, in thousandths.
    struct Colour
    {
        int a = 0, b = 0;
    };

    void SetFillColor(const std::string& colour);
    void SetColorRef(const std::string& colour);
    void SetTolerance(const std::string& text);
    void SetabReal(const std::string& text);

    void PlaceParts();
    void SetRefresh();
    void RefeshTolItem();
    void RefeshRefItem();
    void RefeshPoints();
    void RefeshToleranz();

    // On the canvas, from its middle, where the reference stands.
    double Scaled(int value) const;
    Point PlaceOf(const Colour& colour) const;
    void AddCanvasItem(const std::string& name, const std::string& values);

    WidgetBase* m_parts[kColormeasParts] = {};
    std::vector<std::string> m_canvasItems;
    bool m_activated = false;
    bool m_isPlaced = false;

    Dim m_dim;
    bool m_isTolIcon = false;
    double m_tolerance = 0;    // in hundredths
    double m_tol2Scale = 0.75; // from where on the tolerance is nearly used up
    double m_deltaEFactor = 1; // how much longer than wide the tolerance is
    double m_deltaL = 0;
    double m_scale = 1; // pixels for a tenth of a unit on the a*b* plane
    int m_diameter = 0;
    ChromaColours m_croma;
    Colour m_ref, m_real;
    std::vector<Colour> m_history; // the latest first
    int m_measurements = 0;        // so many were announced, with the one that is shown
    int m_historyMax = 0;
};
