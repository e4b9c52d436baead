#include "widgets/wpictlabel.h"

#include "foundation/data_typ.h"
#include "foundation/utils.h"
#include "widget/widget_props.h"

#include <algorithm>

namespace {

constexpr PropDef PropPictLabelTextFillColor{"AN_TEXTFIELD_FCOLOR", nTColor};
constexpr PropDef PropPictLabelImageFillColor{"AN_IMAGE_FCOLOR", nTColor};
constexpr PropDef PropPictLabelTextfieldPos{"AN_TEXTFIELD_POS", nTSelect};
constexpr PropDef PropPictLabelTextfieldPercentage{"AN_TEXTFIELD_PERCENTAGE", nTInt};

constexpr auto kProps = PropTable({
    {PropDim, "100,100"},
    {PropPos, "0,0"},
    {PropState, nEnabled},
    {PropVisible, nYes},
    {PropIcon, ""},
    {PropFont, "helv12"},
    {PropFillColor, "ColButton"},
    {PropTextColor, "ColText"},
    {PropAutoText, "\\leer"},
    {PropUnderline, nNo},
    {PropTooltipText, kDefaultTooltip},
    {PropHorizAlignment, nAlignTextLeft},
    {PropPictLabelTextFillColor, "ColButton"},
    {PropPictLabelImageFillColor, "ColButton"},
    {PropPictLabelTextfieldPos, nRight},
    {PropPictLabelTextfieldPercentage, "50"},
});

constexpr CbDef kCallbacks[] = {CbGuiActivated};

enum class Part { Image, Text };

// An attribute that is one of a part.
struct PartProp
{
    PropDef prop;
    Part part;
    const char* partAttribute;
};

constexpr PartProp kPartProps[] = {
    {PropIcon, Part::Image, nIcon},
    {PropPictLabelImageFillColor, Part::Image, nFillColor},
    {PropPictLabelTextFillColor, Part::Text, nFillColor},
    {PropTextColor, Part::Text, nTextColor},
    {PropAutoText, Part::Text, nAutoText},
    {PropFont, Part::Text, nFont},
    {PropUnderline, Part::Text, nUnderline},
    {PropHorizAlignment, Part::Text, nHorizAlignment},
};

} // namespace

constinit const WidgetDscr PictLabelWidget::Dscr{
    .className = nCPictLabel,
    .create = CreateWidget<PictLabelWidget>,
    .props = kProps,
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

void PictLabelWidget::PropValSet(const PropDef& prop, const std::string& value)
{
    if (const auto row = std::ranges::find(kPartProps, prop, &PartProp::prop); row != std::end(kPartProps)) {
        SetPart(row->part == Part::Text ? m_text : m_image, row->partAttribute, value);
    } else if (prop == PropPictLabelTextfieldPos) {
        m_textLeft = value == nLeft;
        LayOut();
    } else if (prop == PropPictLabelTextfieldPercentage) {
        DtInt::StrToValue(value, m_percentage);
        LayOut();
    } else {
        OpaqueContainerWidget::PropValSet(prop, value);
        if (prop == PropDim) {
            Dt2Ints::StrToValue(value, m_dim.w, m_dim.h);
            LayOut();
        } else if (prop == PropState) {
            SetPart(m_image, nState, value);
            SetPart(m_text, nState, value);
        }
    }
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
