#include "widgets/selectors/wtab_line.h"

#include "foundation/data_typ.h"
#include "foundation/utils.h"
#include "widget/widget_props.h"
#include "widgets/selectors/selector_layout.h"

#include <string_view>

namespace {

constexpr PropDef PropTabLineColorInactive{nColorInactive, nTColor};
constexpr PropDef PropTabLineColorActive{nColorActive, nTColor};
constexpr PropDef PropTabLineDim{"AN_TAB_DIM", nT2Ints};
constexpr PropDef PropTabLineFlags{"AN_TAB_UPSIDE", nTSelect, "S_YES,S_NO"};
constexpr PropDef PropTabLineLastSelect{nLastSelect, nTAutoMbText};
constexpr PropDef PropTabLineColorBorder{"AN_BORDER_COLOR", nTColor};

constexpr auto kProps = PropTable({
    {PropDim, "0,0", kPanelAndParts},
    {PropPos, "0,0"},
    {PropVisible, nYes},
    {PropState, nEnabled},
    {PropFillColor, "192,192,192", kPanelAndParts},
    {PropTooltipText, kDefaultTooltip},
    {PropTabLineColorInactive, "ColButton", kOwnCode},
    {PropTabLineColorActive, "ColButtonSelected1", kOwnCode},
    {PropTabLineDim, "110,60", kOwnCode},
    {PropTabLineFlags, nYes, kOwnCode},
    {PropTabLineLastSelect, "", kOwnCode},
    {PropTabLineColorBorder, "ColBorderBot", kOwnCode},
});

constexpr CommDef CommTabLineAdd{nAddTab};                 // name, main icon, status icon, number of pages
constexpr CommDef CommTabLineStatusImage{nStatusImageTab}; // name, status icon
constexpr CommDef CommTabLineCurrentPage{nCurPageTab};     // name, page
constexpr CommDef CommTabLineSelect{nSelectTab};
constexpr CommDef CommTabLineRemove{nRemoveTab};
constexpr CommDef CommTabLineEnabled{nEnableTab};
constexpr CommDef CommTabLineDisabled{nDisableTab};
constexpr CommDef kComms[] = {CommTabLineAdd,     CommTabLineStatusImage, CommTabLineCurrentPage,
                              CommTabLineSelect,  CommTabLineRemove,      CommTabLineEnabled,
                              CommTabLineDisabled};

constexpr CbDef CbTabLine{nCBTablineSelect};
constexpr CbDef kCallbacks[] = {CbTabLine};

constexpr CbDef kTabCallbacks[] = {CbGuiPressed};

constexpr int kSelectedMore = 8; // pixels that the selected tab is longer

} // namespace

constinit const WidgetDscr TabLineWidget::Dscr{
    .className = nCTabLine,
    .create = CreateWidget<TabLineWidget>,
    .props = kProps,
    .comms = kComms,
    .callbacks = kCallbacks,
    .logName = "TabLine",
};

TabLineWidget::TabLineWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name)
    : ItemContainer(dscr, owner, name)
{
    AddInnerContainer();
}

void TabLineWidget::PropValSet(const PropDef& prop, const std::string& value)
{
    ItemContainer::PropValSet(prop, value);
    if (prop == PropTabLineColorInactive) {
        m_color = value;
        ForEachItem([&value](WidgetBase& tab, std::size_t) { tab.PropSet(nFillColor, value); });
    } else if (prop == PropTabLineDim) {
        Dt2Ints::StrToValue(value, m_tabDim.w, m_tabDim.h);
        ForEachItem([this](WidgetBase& tab, std::size_t) { tab.SetDim(m_tabDim); });
        LayOut();
    } else if (prop == PropTabLineFlags) {
        m_isRow = value != nNo;
    }
}

bool TabLineWidget::PropValGet(const PropDef& prop, std::string& value)
{
    if (prop != PropTabLineLastSelect)
        return ItemContainer::PropValGet(prop, value);
    value = m_selected;
    return true;
}

void TabLineWidget::CommDo(const CommDef& command, const std::string& param)
{
    FieldReader fields(param);
    const std::string name = fields.Text(), value = fields.Text();
    if (command == CommTabLineAdd) {
        InsertTab(param);
    } else if (command == CommTabLineStatusImage) {
        SetTab(name, nTabStatusIcon, value);
    } else if (command == CommTabLineCurrentPage) {
        SetPage(name, value);
    } else if (command == CommTabLineSelect) {
        Select(name);
    } else if (command == CommTabLineEnabled) {
        SetTab(param, nState, nEnabled);
    } else if (command == CommTabLineDisabled) {
        SetTab(param, nState, nDisabled);
    } else if (command == CommTabLineRemove) {
        const auto alive = Alive();
        if (const std::size_t tab = FindItem(param); tab < Items().size()) {
            m_pages.erase(param);
            RemoveItem(tab);
        }
        if (!alive.expired())
            LayOut();
    }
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

void TabLineWidget::SetPage(const std::string& name, const std::string& page)
{
    const auto pages = m_pages.find(name);
    if (pages == m_pages.end())
        return;
    pages->second.present = page + '/' + pages->second.count;
    SetTab(name, nTabText, name == m_selected ? pages->second.present : "");
}

void TabLineWidget::SetTab(const std::string& name, const char* attribute, const std::string& value)
{
    if (const std::size_t tab = FindItem(name); tab < Items().size())
        Items()[tab].widget->PropSet(attribute, value);
}
