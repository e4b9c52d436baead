#pragma once

#include "foundation/names.h"
#include "widgets/charts/chart_geometry.h"
#include "widgets/charts/chart_names.h"
#include "widgets/containers.h"
#include "widgets/item_canvas.h"

// Ticks at even distances, each with its value, or with a text that is sent for it. Labels may stand in two
// rows, so that long ones find room.
class ScaleWidget : public OpaqueContainerWidget
{
public:
    static const WidgetDscr Dscr;

    // What all ticks have in common.
    struct Settings
    {
        Dim dim{};
        std::string alignment = nAlignHorizontalUp;
        int distance = 0; // free at both ends
        bool isSliding = false;
        bool isDynamic = false;
        int decimalPlaces = 0;
        int sectionCount = 0;
        double min = -10.5, max = 10.5;
        std::string font = "helv12";
        std::string textColour = "ColText", lineColour = "ColBlack", lineType = nLineSolid;

        // Between the first tick and the last one.
        int GetLength() const;
        std::string GetLabel(int tick, const std::string& storedText) const;
        // Labels have a size of their own; the largest one keeps them in line.
        void PlaceTick(int tick, const Dim& label, const Dim& largest, Rect& linePlace,
                       Rect& labelPlace) const;

    private:
        bool IsHorizontal() const;
    };

    ScaleWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name);

protected:
    using OpaqueContainerWidget::PropValSet;
    void PropValSet(const PropDef& prop, const std::string& value) override;
    using OpaqueContainerWidget::PropValGet;
    bool PropValGet(const PropDef& prop, std::string& value) override;
    void OnActivate() override { m_isReady = false; }
    void OnPostActivate() override;

private:
    struct ScaleLineBuffer
    {
        std::string storedText;
        std::string label;
        Dim labelDim;
        Rect linePlace, labelPlace;
    };
    struct Row;
    struct Table;

    static const Row kRows[];

    void ScaleBuild();
    void ScaleRefresh();
    void LineValue(std::size_t tick);
    void LineValues();
    void LineTextSet(int tick, const std::string& text);
    void LineTextInsert(const std::string& text);
    void LineTextRemoveAll();

    ItemCanvas m_canvas;
    Settings m_settings;
    std::vector<ScaleLineBuffer> m_lines; // the ticks
    bool m_isReady = false;               // to draw; not while the attributes of a new window arrive
};
