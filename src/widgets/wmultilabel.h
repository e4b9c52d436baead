#pragma once

#include <array>

#include "widgets/containers.h"
#include "widgets/long_press_highlight.h"

// Six texts side by side. The first five have a share of the width each, the last one the rest.
class MultiLabelWidget : public OpaqueContainerWidget
{
public:
    static const WidgetDscr Dscr;

    struct Field
    {
        bool isVisible; // false: the row was full before
        Rect area;
    };
    using Fields = std::array<Field, 6>;
    using Percentages = std::array<int, 5>;

    static Fields CalcFields(const Dim& dim, const Percentages& percentages);

    MultiLabelWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name);

protected:
    void OnPropSet() override { LayOut(); }
    void OnPreUnactivate() override { m_highlight.End(); }
    void ButtonPressed(const std::string& source, const std::string& event) override;
    void OnLayOut() override;

private:
    struct Table;

    void SetShare(int field, const std::string& percentage);

    std::array<WidgetBase*, 6> m_fields; // null where the factory had none
    Dim m_dim{100, 100};
    Percentages m_percentages{};
    LongPressHighlight m_highlight{[this](const std::string& color) { SetAllParts(nFillColor, color); }};
};
