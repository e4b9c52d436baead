#include "widgets/selectors/wtab_line.h"

#include "foundation/data_typ.h"
#include "foundation/utils.h"
#include "widget/widget_props.h"
#include "widgets/class_rows.h"
#include "widgets/class_table.h"
#include "widgets/selectors/selector_layout.h"

#include <string_view>

namespace {

constexpr PropDef PropTabLineColorInactive{"AN_COLOR_INACTIVE", nTColor};
constexpr PropDef PropTabLineColorActive{"AN_COLOR_ACTIVE", nTColor};
constexpr PropDef PropTabLineDim{"AN_TAB_DIM", nT2Ints};
constexpr PropDef PropTabLineFlags{"AN_TAB_UPSIDE", nTSelect, "S_YES,S_NO"};
constexpr PropDef PropTabLineLastSelect{"AN_LAST_SELECT", nTAutoMbText};
constexpr PropDef PropTabLineColorBorder{"AN_BORDER_COLOR", nTColor};

constexpr CommDef CommTabLineAdd{nAddTab};                 // name, main icon, status icon, number of pages
constexpr CommDef CommTabLineStatusImage{nStatusImageTab}; // name, status icon
constexpr CommDef CommTabLineCurrentPage{nCurPageTab};     // name, page
constexpr CommDef CommTabLineSelect{nSelectTab};
constexpr CommDef CommTabLineRemove{nRemoveTab};
constexpr CommDef CommTabLineEnabled{nEnableTab};
constexpr CommDef CommTabLineDisabled{nDisableTab};

constexpr CbDef CbTabLine{nCBTablineSelect};
constexpr CbDef kCallbacks[] = {CbTabLine};

constexpr CbDef kTabCallbacks[] = {CbGuiPressed};

constexpr int kSelectedMore = 8; // pixels that the selected tab is longer

} // namespace

struct TabLineWidget::Table
{
    static constexpr auto props = PropTable<TabLineWidget>({
        {PropDim, "0,0", kPanelAndParts},
        {PropPos, "0,0"},
        {PropVisible, nYes},
        {PropState, nEnabled},
        {PropFillColor, "192,192,192", kPanelAndParts},
        {PropTooltipText, kDefaultTooltip},
        {PropTabLineColorInactive, "ColButton",
         [](auto& line, auto& value) {
             line.m_color = value;
             line.SetAllItems(nFillColor, value);
         }},
        {PropTabLineColorActive, "ColButtonSelected1"},
        {PropTabLineDim, "110,60",
         [](auto& line, auto& value) {
             Dt2Ints::StrToValue(value, line.m_tabDim.w, line.m_tabDim.h);
             line.SetAllItems(nDimension, line.m_tabDim.GetString());
             line.LayOut();
         }},
        {PropTabLineFlags, nYes, [](auto& line, auto& value) { line.m_isRow = value != nNo; }},
        {PropTabLineLastSelect, "", [](auto& line) { return line.m_selected; }},
        {PropTabLineColorBorder, "ColBorderBot"},
    });
    static constexpr auto comms = CommTable<TabLineWidget>({
        {CommTabLineAdd, [](auto& line, auto& text) { line.InsertTab(text); }},
        {CommTabLineStatusImage, [](auto& line, auto& text) { line.SetStatusIcon(text); }},
        {CommTabLineCurrentPage, [](auto& line, auto& text) { line.SetPage(text); }},
        {CommTabLineSelect, [](auto& line, auto& text) { line.Select(FieldReader(text).Text()); }},
        {CommTabLineRemove, [](auto& line, auto& name) { line.RemoveTab(name); }},
        {CommTabLineEnabled, [](auto& line, auto& name) { line.SetTab(name, nState, nEnabled); }},
        {CommTabLineDisabled, [](auto& line, auto& name) { line.SetTab(name, nState, nDisabled); }},
    });
};

constinit const WidgetDscr TabLineWidget::Dscr{
    .className = "WC_TAB_LINE",
    .create = CreateWidget<TabLineWidget>,
    .props = Table::props,
    .comms = Table::comms,
    .callbacks = kCallbacks,
    .logName = "TabLine",
};

TabLineWidget::TabLineWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name)
    : ItemContainer(dscr, owner, name)
{
    AddInnerContainer();
}

void TabLineWidget::ButtonPressed(const std::string& source, const std::string&)
{
    if (Select(source))
        LocalCallback(CbTabLine.name);
}

// Moves the tabs only: the selected one keeps its size.
void TabLineWidget::OnLayOut()
{
    PlaceItems([this](std::size_t position) {
        const auto number = static_cast<selector_layout::Number>(position);
        return Rect(selector_layout::LimitedPoint(m_isRow ? number * m_tabDim.w : 0,
                                                  m_isRow ? 0 : number * m_tabDim.h),
                    Items()[position].widget->GetArea().dim);
    });
}

void TabLineWidget::InsertTab(const std::string& param)
{
    FieldReader fields(param);
    const std::string name = fields.Text(), mainIcon = fields.Text(), statusIcon = fields.Text(),
                      pages = fields.Text();
    if (FindItem(name) < Items().size())
        return;
    const bool isAdded = AddItem(nCTab, name, Items().size(),
                                 {{nDimension, m_tabDim.GetString()},
                                  {nFillColor, m_color},
                                  {nTabMainIcon, mainIcon},
                                  {nTabStatusIcon, statusIcon},
                                  {nTabFont, "helv8"},
                                  {nTabText, "1/" + pages}},
                                 kTabCallbacks);
    if (!isAdded)
        return;
    m_pages[name] = {"", pages};
    LayOut();
}

bool TabLineWidget::Select(const std::string& name)
{
    m_selected = name;
    return ForEachItem([this](WidgetBase& tab, std::size_t) {
        const bool isSelected = tab.GetName() == m_selected;
        Dim dim = m_tabDim;
        if (isSelected)
            dim += m_isRow ? Dim(0, kSelectedMore) : Dim(kSelectedMore, 0);
        // Without the line on the edge that all tabs have in common: at the top, or at the left
        tab.PropSet(nTabSelect, !isSelected ? "0" : m_isRow ? "1" : "3");
        tab.SetDim(dim);
        tab.PropSet(nTabText, isSelected ? m_pages[tab.GetName()].present : "");
    });
}

void TabLineWidget::SetStatusIcon(const std::string& param)
{
    FieldReader fields(param);
    const std::string name = fields.Text();
    SetTab(name, nTabStatusIcon, fields.Text());
}

void TabLineWidget::SetPage(const std::string& param)
{
    FieldReader fields(param);
    const std::string name = fields.Text();
    const auto pages = m_pages.find(name);
    if (pages == m_pages.end())
        return;
    pages->second.present = fields.Text() + '/' + pages->second.count;
    SetTab(name, nTabText, name == m_selected ? pages->second.present : "");
}

void TabLineWidget::RemoveTab(const std::string& name)
{
    const std::size_t tab = FindItem(name);
    if (tab < Items().size()) {
        m_pages.erase(name);
        const auto alive = Alive();
        RemoveItem(tab);
        if (alive.expired())
            return;
    }
    LayOut();
}

void TabLineWidget::SetTab(const std::string& name, const char* attribute, const std::string& value)
{
    if (const std::size_t tab = FindItem(name); tab < Items().size())
        Items()[tab].widget->PropSet(attribute, value);
}
