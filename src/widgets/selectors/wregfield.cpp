#include "widgets/selectors/wregfield.h"

#include "foundation/data_typ.h"
#include "foundation/utils.h"
#include "widget/widget_props.h"
#include "widgets/class_rows.h"
#include "widgets/class_table.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace {

constexpr PropDef PropRegfieldLabelAllowed{"AN_LABEL_ALLOWED", nTSelect, "S_YES,S_NO"};
constexpr PropDef PropRegfieldItemSelectColor{"AN_SELECT_COLOR", nTColor};
constexpr PropDef PropRegfieldSelectable{nSelectable, nTSelect, "S_YES,S_NO"};
constexpr PropDef PropRegfieldSelItem{"AN_SEL_ITEM", nTMbText};
constexpr PropDef PropRegfieldItemDim{"AN_ITEM_DIM", nTInt}; // marks are square
constexpr PropDef PropRegfieldLabelFont{"AN_LABEL_FONT", nTFont};
constexpr PropDef PropRegfieldItemFont{"AN_ITEM_FONT", nTFont};

constexpr int kTitle = 1;

constexpr CommDef CommRegfieldIncludeRegister{nAddRegister}; // a title and all marks
constexpr CommDef CommRegfieldSetColor{nSetColor};           // name, red, green, blue
constexpr CommDef CommRegfieldSetLabel{nSetLabel};           // name, text

constexpr CbDef CbRegField{"CB_REGFIELD_SELECTION"};
constexpr CbDef kCallbacks[] = {CbRegField};

constexpr CbDef kMarkCallbacks[] = {CbGuiPressed};

constexpr int kTitleHeight = 20;

struct Color
{
    explicit Color(FieldReader& fields) : red(fields.Int()), green(fields.Int()), blue(fields.Int()) {}

    int red, green, blue;
};

// A mark in its colour, with a text that can be read on it. One to compare with has a ring like its text.
void Paint(WidgetBase& mark, const Color& color, bool isCompare)
{
    const bool isLight = (0.349 * color.red + 0.587 * color.green + 0.164 * color.blue) / 255 >= 0.34;
    const std::string text = isLight ? "0,0,0" : "255,254,255";
    const std::string inside = DtColor::ValueToStr(color.red, color.green, color.blue);
    mark.PropSet(nRegMarkInternColor, inside);
    mark.PropSet(nRegMarkExternColor, isCompare ? text : inside);
    mark.PropSet(nTextColor, text);
}

void Extend(int& lowest, int& highest, int value)
{
    lowest = std::min(lowest, value);
    highest = std::max(highest, value);
}

} // namespace

struct RegFieldWidget::Table
{
    static constexpr auto props = PropTable<RegFieldWidget>({
        {PropDim, "100,100", kPanel,
         [](auto& field, auto& value) {
             SetPart(field.m_area, nDimension, value);
             Dt2Ints::StrToValue(value, field.m_field.area.w, field.m_field.area.h);
             field.LayOut();
         }},
        {PropPos, "0,0"},
        {PropVisible, nYes},
        {PropState, nEnabled},
        {PropFillColor, "ColButton", kPanel,
         [](auto& field, auto& value) { SetPart(field.m_area, nFillColor, value); }},
        {PropTooltipText, kDefaultTooltip},
        {PropRegfieldLabelAllowed, nYes,
         [](auto& field, auto& value) {
             field.m_field.title = value == nYes ? kTitleHeight : 0;
             field.LayOut();
         }},
        {PropRegfieldItemSelectColor, "ColButtonSelected1"},
        {PropRegfieldSelectable, nNo, [](auto& field, auto& value) { field.m_isSelectable = value == nYes; }},
        {PropRegfieldSelItem, "", [](auto& field, auto& value) { field.m_selected = value; },
         [](auto& field) { return field.m_selected; }},
        {PropRegfieldItemDim, "32",
         [](auto& field, auto& value) {
             DtInt::StrToValue(value, field.m_field.mark);
             field.LayOut();
         }},
        {PropRegfieldLabelFont, "helv12", kTitle, nFont},
        {PropRegfieldItemFont, "helv12",
         [](auto& field, auto& value) {
             field.m_itemFont = value;
             field.SetAllItems(nFont, value);
         }},
    });
    static constexpr auto comms = CommTable<RegFieldWidget>({
        {CommRegfieldIncludeRegister, [](auto& field, auto& text) { field.AddRegister(text); }},
        {CommRegfieldSetColor,
         [](auto& field, auto& text) {
             FieldReader fields(text);
             const std::string name = fields.Text();
             field.ForMarks(name, [color = Color(fields)](auto& mark, bool isCompare) {
                 Paint(mark, color, isCompare);
             });
         }},
        {CommRegfieldSetLabel,
         [](auto& field, auto& text) {
             FieldReader fields(text);
             const std::string name = fields.Text(), label = fields.Text();
             field.ForMarks(name, [&label](auto& mark, bool) { mark.PropSet(nAutoText, label); });
         }},
    });
};

constinit const WidgetDscr RegFieldWidget::Dscr{
    .className = "WC_REGFIELD",
    .create = CreateWidget<RegFieldWidget>,
    .props = Table::props,
    .comms = Table::comms,
    .callbacks = kCallbacks,
    .logName = "RegField",
};

RegFieldWidget::RegFieldWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name)
    : ItemContainer(dscr, owner, name), m_area(AddInnerContainer()),
      m_title(AddPart(nCLabel, "", {{nHorizAlignment, nAlignTextCenter}, {nAutoText, ""}}))
{
    // Both the area and a mark may report without a name.
    if (m_area)
        m_area->AttachCbClient(&m_areaListener, CbGuiPressed.name, false);
}

RegFieldWidget::~RegFieldWidget()
{
    if (m_area)
        m_area->DetachCbClient(&m_areaListener);
}

void RegFieldWidget::OnPreUnactivate()
{
    SetPart(m_title, nAutoText, "");
    m_marks.clear();
    RemoveAllItems();
}

void RegFieldWidget::AddRegister(const std::string& param)
{
    const auto alive = Alive();
    m_marks.clear();
    RemoveAllItems();
    if (alive.expired() || !Items().empty())
        return; // whoever heard that the marks go has sent a newer register

    FieldReader fields(param);
    fields.Text();
    SetPart(m_title, nAutoText, fields.Text());
    fields.Text(); // the number of marks

    constexpr int kFieldsOfMark = 11, kFieldsToX = 3;
    constexpr int kMin = std::numeric_limits<int>::min(), kMax = std::numeric_limits<int>::max();
    Point lowest(kMax, kMax), highest(kMin, kMin);
    while (fields.HasNext()) {
        const bool isWhole = fields.HasNext(kFieldsOfMark);
        const bool hasX = fields.HasNext(kFieldsToX), hasY = fields.HasNext(kFieldsToX + 1);
        const std::string name = fields.Text(), text = fields.Text();
        const int x = fields.Int(), y = fields.Int();
        const Color color(fields);
        const int shape = fields.Int();
        fields.Text();
        const bool isCompare = fields.Int() == 1;
        fields.Text();
        if (hasX)
            Extend(lowest.x, highest.x, x);
        if (hasY)
            Extend(lowest.y, highest.y, y);
        if (!isWhole || FindItem(name) < Items().size())
            continue;
        WidgetBase* mark = AddItem(
            nCRegMark, name, Items().size(),
            {{nDimension, "0,0"}, {nMarkWidth, "1"}, {nAutoText, text}, {nFont, m_itemFont}}, kMarkCallbacks);
        if (!mark)
            continue;
        if (shape == 1 || shape == 2)
            mark->PropSet(nRegMarkTyp, shape == 1 ? nRegMarkCircle : nRegMarkRect);
        Paint(*mark, color, isCompare);
        m_marks.push_back({{x / 10, y / 10}, isCompare});
    }
    m_field.lowest = {lowest.x / 10, lowest.y / 10};
    m_field.highest = {highest.x / 10, highest.y / 10};
    LayOut();
}

void RegFieldWidget::OnLayOut()
{
    const Dim& dim = m_field.area;
    const bool hasTitle = m_field.title > 0;
    PlacePart(m_title, {selector_layout::LimitedPoint(0, selector_layout::Number(dim.h) - m_field.title),
                        {dim.w, m_field.title}});
    SetPart(m_title, nVisible, hasTitle ? nYes : nNo);
    PlaceItems([this](std::size_t position) {
        return Rect(m_field.Place(m_marks[position].place), {m_field.mark, m_field.mark});
    });
}

void RegFieldWidget::ForMarks(const std::string& name, const std::function<void(WidgetBase&, bool)>& call)
{
    const std::size_t named = FindItem(name);
    if (named == Items().size())
        return;
    const std::vector<Mark> marks = m_marks;
    ForEachItem([&](WidgetBase& mark, std::size_t position) {
        if (position == named || (marks[position].isCompare && marks[named].isCompare))
            call(mark, marks[position].isCompare);
    });
}

void RegFieldWidget::ButtonPressed(const std::string& source, const std::string&)
{
    Select(source);
}

void RegFieldWidget::AreaPressed(const std::string&, const std::string&)
{
    std::string text;
    m_area->PropGet(nContainerSelPos, text);
    const Point pressed(text);
    std::string nearest;
    double least = 10000;
    for (std::size_t i = 0; i < m_marks.size(); ++i) {
        const Point corner = m_field.Place(m_marks[i].place);
        const int half = m_field.mark / 2;
        const double distance =
            std::hypot(double(half) + corner.x - pressed.x, double(half) + corner.y - pressed.y);
        if (distance < least) {
            least = distance;
            nearest = Items()[i].name;
        }
    }
    Select(nearest);
}

void RegFieldWidget::Select(const std::string& name)
{
    if (!m_isSelectable)
        return;
    m_selected = name;
    LocalCallback(CbRegField.name);
}
