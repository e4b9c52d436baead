#include "widgets/wpictlabel.h"

#include "foundation/data_typ.h"
#include "foundation/utils.h"
#include "widget/widget_props.h"
#include "widgets/class_rows.h"

namespace {

constexpr PropDef PropPictLabelTextFillColor{"AN_TEXTFIELD_FCOLOR", nTColor};
constexpr PropDef PropPictLabelImageFillColor{"AN_IMAGE_FCOLOR", nTColor};
constexpr PropDef PropPictLabelTextfieldPos{"AN_TEXTFIELD_POS", nTSelect};
constexpr PropDef PropPictLabelTextfieldPercentage{"AN_TEXTFIELD_PERCENTAGE", nTInt};

constexpr int kImage = 0, kText = 1;

constexpr CbDef kCallbacks[] = {CbGuiActivated};

} // namespace

struct PictLabelWidget::Table
{
    static constexpr auto props = PropTable<PictLabelWidget>({
        {PropDim, "100,100", kPanel,
         [](auto& label, auto& value) { Dt2Ints::StrToValue(value, label.m_dim.w, label.m_dim.h); }},
        {PropPos, "0,0"},
        {PropState, nEnabled, kPanelAndParts},
        {PropVisible, nYes},
        {PropIcon, "", kImage},
        {PropFont, "helv12", kText},
        {PropFillColor, "ColButton"},
        {PropTextColor, "ColText", kText},
        {PropAutoText, "\\leer", kText},
        {PropUnderline, nNo, kText},
        {PropTooltipText, kDefaultTooltip},
        {PropHorizAlignment, nAlignTextLeft, kText},
        {PropPictLabelTextFillColor, "ColButton", kText, nFillColor},
        {PropPictLabelImageFillColor, "ColButton", kImage, nFillColor},
        {PropPictLabelTextfieldPos, "S_RIGHT",
         [](auto& label, auto& value) { label.m_textLeft = value == "S_LEFT"; }},
        {PropPictLabelTextfieldPercentage, "50",
         [](auto& label, auto& value) { DtInt::StrToValue(value, label.m_percentage); }},
    });
};

constinit const WidgetDscr PictLabelWidget::Dscr{
    .className = "WC_PICTLABEL",
    .create = CreateWidget<PictLabelWidget>,
    .props = Table::props,
    .callbacks = kCallbacks,
};

PictLabelWidget::Parts PictLabelWidget::CalcParts(const Dim& dim, int percentage, bool textLeft)
{
    constexpr int frame = 3;
    Dim text = dim;
    text -= Dim(2 * frame, 2 * frame);
    Dim image = text;
    text.w = RoundHalfUp(static_cast<double>(percentage) * text.w / 100);
    image -= Dim(text.w, 0);

    Parts parts{{{frame, frame}, image}, {{frame, frame}, text}};
    if (textLeft)
        parts.image.Shift({text.w, 0});
    else
        parts.text.Shift({image.w, 0});
    return parts;
}

PictLabelWidget::PictLabelWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name)
    : OpaqueContainerWidget(dscr, owner, name),
      m_image(AddPart(nCLabel, "", {{nAutoZoom, nYes}, {nLabelMode, nLmImageOnly}}, kCallbacks)),
      m_text(AddPart(nCLabel, "", {{nAutoZoom, nNo}, {nLabelMode, nLmTextOnly}}, kCallbacks))
{
}

void PictLabelWidget::ButtonPressed(const std::string&, const std::string& event)
{
    LocalCallback(event);
}

void PictLabelWidget::OnLayOut()
{
    const Parts parts = CalcParts(m_dim, m_percentage, m_textLeft);
    PlacePart(m_text, parts.text);
    PlacePart(m_image, parts.image);
}
