#include "widgets/wmultilabel.h"

#include "foundation/data_typ.h"
#include "widgets/class_rows.h"

#include <algorithm>
#include <cstdint>
#include <iterator>

struct MultiLabelWidget::Table
{
    static constexpr auto props = PropTable<MultiLabelWidget>({
        {PropDim, "100,100", kPanel,
         [](auto& row, auto& value) { Dt2Ints::StrToValue(value, row.m_dim.w, row.m_dim.h); }},
        {PropPos, "0,0"},
        {PropVisible, nYes},
        // The row's own panel goes without a colour that comes during a highlight.
        {PropFillColor, "ColButton",
         [](auto& row, auto& value) {
             if (row.m_highlight.SetFillColor(value))
                 row.WidgetContainer::PropValSet(PropFillColor, value);
         }},
        {PropTooltipText, kDefaultTooltip},
        {PropState, nEnabled, kAllParts},
        {PropTimerEnable, nNo, kAllParts},
        {PropLongpressedTime, "1500", kAllParts},
        {{"AN_PERCENTAGE_FIELD_1", nTInt}, "0", [](auto& row, auto& value) { row.SetShare(0, value); }},
        {{"AN_PERCENTAGE_FIELD_2", nTInt}, "0", [](auto& row, auto& value) { row.SetShare(1, value); }},
        {{"AN_PERCENTAGE_FIELD_3", nTInt}, "0", [](auto& row, auto& value) { row.SetShare(2, value); }},
        {{"AN_PERCENTAGE_FIELD_4", nTInt}, "0", [](auto& row, auto& value) { row.SetShare(3, value); }},
        {{"AN_PERCENTAGE_FIELD_5", nTInt}, "0", [](auto& row, auto& value) { row.SetShare(4, value); }},
        {{"AN_AUTO_TEXT_FIELD_1", nTMbText}, "", 0, nAutoText},
        {{"AN_AUTO_TEXT_FIELD_2", nTMbText}, "", 1, nAutoText},
        {{"AN_AUTO_TEXT_FIELD_3", nTMbText}, "", 2, nAutoText},
        {{"AN_AUTO_TEXT_FIELD_4", nTMbText}, "", 3, nAutoText},
        {{"AN_AUTO_TEXT_FIELD_5", nTMbText}, "", 4, nAutoText},
        {{"AN_AUTO_TEXT_FIELD_6", nTMbText}, "", 5, nAutoText},
        {{"AN_FONT_FIELD_1", nTFont}, "helv12", 0, nFont},
        {{"AN_FONT_FIELD_2", nTFont}, "helv12", 1, nFont},
        {{"AN_FONT_FIELD_3", nTFont}, "helv12", 2, nFont},
        {{"AN_FONT_FIELD_4", nTFont}, "helv12", 3, nFont},
        {{"AN_FONT_FIELD_5", nTFont}, "helv12", 4, nFont},
        {{"AN_FONT_FIELD_6", nTFont}, "helv12", 5, nFont},
        {{"AN_TCOLOR_FIELD_1", nTColor}, "ColText", 0, nTextColor},
        {{"AN_TCOLOR_FIELD_2", nTColor}, "ColText", 1, nTextColor},
        {{"AN_TCOLOR_FIELD_3", nTColor}, "ColText", 2, nTextColor},
        {{"AN_TCOLOR_FIELD_4", nTColor}, "ColText", 3, nTextColor},
        {{"AN_TCOLOR_FIELD_5", nTColor}, "ColText", 4, nTextColor},
        {{"AN_TCOLOR_FIELD_6", nTColor}, "ColText", 5, nTextColor},
        {{"AN_HORIZ_ALIGN_FIELD_1", nTSelect, PropHorizAlignment.range}, nAlignTextLeft, 0, nHorizAlignment},
        {{"AN_HORIZ_ALIGN_FIELD_2", nTSelect, PropHorizAlignment.range}, nAlignTextLeft, 1, nHorizAlignment},
        {{"AN_HORIZ_ALIGN_FIELD_3", nTSelect, PropHorizAlignment.range}, nAlignTextLeft, 2, nHorizAlignment},
        {{"AN_HORIZ_ALIGN_FIELD_4", nTSelect, PropHorizAlignment.range}, nAlignTextLeft, 3, nHorizAlignment},
        {{"AN_HORIZ_ALIGN_FIELD_5", nTSelect, PropHorizAlignment.range}, nAlignTextLeft, 4, nHorizAlignment},
        {{"AN_HORIZ_ALIGN_FIELD_6", nTSelect, PropHorizAlignment.range}, nAlignTextLeft, 5, nHorizAlignment},
        {{"AN_UNDERLINE_FIELD_1", nTSelect, PropUnderline.range}, nNo, 0, nUnderline},
        {{"AN_UNDERLINE_FIELD_2", nTSelect, PropUnderline.range}, nNo, 1, nUnderline},
        {{"AN_UNDERLINE_FIELD_3", nTSelect, PropUnderline.range}, nNo, 2, nUnderline},
        {{"AN_UNDERLINE_FIELD_4", nTSelect, PropUnderline.range}, nNo, 3, nUnderline},
        {{"AN_UNDERLINE_FIELD_5", nTSelect, PropUnderline.range}, nNo, 4, nUnderline},
        {{"AN_UNDERLINE_FIELD_6", nTSelect, PropUnderline.range}, nNo, 5, nUnderline},
    });
};

constinit const WidgetDscr MultiLabelWidget::Dscr{
    .className = "WC_MULTILABEL",
    .create = CreateWidget<MultiLabelWidget>,
    .props = Table::props,
    .callbacks = kPressCallbacks,
};

MultiLabelWidget::Fields MultiLabelWidget::CalcFields(const Dim& dim, const Percentages& percentages)
{
    const int width = std::max(dim.w, 0);
    const Field hidden{false, {Point(width, 0) += Point(1, 0), Dim()}};
    Fields fields;
    int x = 0;
    for (std::size_t i = 0; i < fields.size(); ++i) {
        const bool isLast = i == percentages.size();
        const int rest = width - x;
        const auto share = isLast ? rest : std::int64_t(width) * percentages[i] / 100;
        const int w = static_cast<int>(std::clamp<std::int64_t>(share, 0, rest));
        fields[i] = i == 0 || rest > 0 ? Field{true, {x, 0, w, dim.h}} : hidden;
        x += w;
    }
    return fields;
}

MultiLabelWidget::MultiLabelWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name)
    : OpaqueContainerWidget(dscr, owner, name)
{
    for (WidgetBase*& field : m_fields)
        field = AddPart(nCLabel, "", {{nLabelMode, nLmTextOnly}}, LongPressHighlight::kCallbacks);
}

void MultiLabelWidget::SetShare(int field, const std::string& percentage)
{
    DtInt::StrToValue(percentage, m_percentages[field]);
}

void MultiLabelWidget::ButtonPressed(const std::string&, const std::string& event)
{
    if (m_highlight.PartCallback(event))
        LocalCallback(event);
}

void MultiLabelWidget::OnLayOut()
{
    const Fields places = CalcFields(m_dim, m_percentages);
    for (std::size_t i = 0; i < places.size(); ++i) {
        if (!places[i].isVisible && m_fields[i] && m_fields[i]->IsVisible())
            m_highlight.End(); // this may be the field that is held
        SetPart(m_fields[i], nVisible, places[i].isVisible ? nYes : nNo);
        PlacePart(m_fields[i], places[i].area);
    }
}
