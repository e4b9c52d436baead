/*
 * Builds composite widgets on top of the general container: parts come from the factory, become
 * real children and report to one listener, while callers outside are told of no children. A value
 * that is set goes through PassOn to the panel, to parts or to both, as the class's table says,
 * and then to the function in its row. Calls written with WidgetContainer:: mean the real child
 * list, which the overrides here hide. The container and the window at the top are the same class
 * with different tables.
 */
#include "widgets/containers.h"

#include "foundation/data_typ.h"
#include "widget/real_widget_base.h"
#include "widget/widget_fact.h"
#include "widget/widget_props.h"

namespace {

constexpr auto kContainerProps = PropTable({
    {PropFillColor, "ColButton"},
    {PropDim, "10,10"},
    {PropPos, "0,0"},
    {PropVisible, nYes},
    {PropBorder, nNo},
    {PropBorderTopColor, "255,255,255"},
    {PropBorderBotColor, "96,96,96"},
    {PropWorkspace, nNo},
    {PropContainerSelPos, "0,0"},
    {PropContainerSelPosAbs, "0,0"},
    {PropState, nEnabled},
});

constexpr auto kWindowProps = PropTable({
    {PropDim, "10,10"},
    {PropPos, "0,0"},
    {PropVisible, nYes},
    {PropFillColor, "ColButton"},
    {PropBorder, nNo},
    {PropBorderTopColor, "255,255,255"},
    {PropBorderBotColor, "96,96,96"},
    {PropWorkspace, nNo},
    {PropWindowAlpha, "255"},
});

} // namespace

// constinit has this filled in at compile time, so code that runs during static initialisation
// elsewhere can already use it.
constinit const WidgetDscr ContainerWidget{
    .className = nCContainer,
    .create = CreateWidget<WidgetContainer>,
    .props = kContainerProps,
    .callbacks = kPressCallbacks,
    .logName = "container",
};

constinit const WidgetDscr WindowWidget{
    .className = nCWindow,
    .create = CreateWidget<WidgetContainer>,
    .props = kWindowProps,
    .logName = "window",
};

bool ReadWidgetDim(const std::string& text, Dim& dim)
{
    constexpr int kMost = 30000;
    const Dim before = dim;
    Dt2Ints::StrToValue(text, dim.w, dim.h);
    // A width of -5 becomes 0 and one of 40000 becomes 30000. The comparison comes after this, so
    // going from 40000 to 50000 counts as no change.
    dim = {std::clamp(dim.w, 0, kMost), std::clamp(dim.h, 0, kMost)};
    return dim != before;
}

OpaqueContainerWidget::~OpaqueContainerWidget()
{
    // Taking down one part may end a press on another, which would then report to a widget half gone.
    std::list<WidgetBase*> parts;
    // Qualified, because this class's own GetChildren answers for a widget without children. The
    // real list also holds the passing parts, which m_parts doesn't know.
    WidgetContainer::GetChildren(true, parts);
    for (WidgetBase* part : parts)
        part->DetachCbClient(&m_partListener);
}

WidgetBase* OpaqueContainerWidget::AddPart(const std::string& className, const std::string& name,
                                           const Settings& settings, std::span<const CbDef> callbacks)
{
    // A null goes in as well: tables address parts by their position here, so a missing part must
    // not shift the numbers of those behind it.
    return m_parts.emplace_back(AddPassingPart(className, name, settings, callbacks));
}

WidgetBase* OpaqueContainerWidget::AddPassingPart(const std::string& className, const std::string& name,
                                                  const Settings& settings, std::span<const CbDef> callbacks)
{
    WidgetBase* part = pTheWidgetFactory->Create(className, nullptr, name);
    if (!part)
        return nullptr;
    // Qualified, because AddChild of this class does nothing, to keep others from adding children.
    WidgetContainer::AddChild(part);
    for (const auto& [attribute, value] : settings)
        part->PropSet(attribute, value);
    // The listener comes after the settings, so callbacks that those raise don't reach
    // ButtonPressed while the part is still being set up.
    for (const CbDef& callback : callbacks)
        part->AttachCbClient(&m_partListener, callback.name, false);
    return part;
}

// Meant for parts from AddPassingPart. Nothing is taken out of m_parts here, so a part from
// AddPart would leave a dangling pointer there.
void OpaqueContainerWidget::RemovePassingPart(WidgetBase* part)
{
    if (!part)
        return;
    part->DetachCbClient(&m_partListener);
    // Forms hear that it goes. Should this widget be deleted by that, the part is gone as well.
    const auto alive = Alive();
    part->Hide(false);
    if (!alive.expired())
        part->Unactivate();
    if (alive.expired())
        return;
    if (WidgetContainer* container = part->GetParent())
        container->WidgetContainer::RemoveChild(part);
    pTheWidgetFactory->Destroy(part);
}

void OpaqueContainerWidget::SetPart(WidgetBase* part, const std::string& attribute, const std::string& value)
{
    if (part)
        part->PropSet(attribute, value);
}

void OpaqueContainerWidget::PlacePart(WidgetBase* part, const Rect& area)
{
    SetPart(part, nPosition, area.GetPosString());
    SetPart(part, nDimension, area.GetDimString());
}

void OpaqueContainerWidget::SetAllParts(const std::string& attribute, const std::string& value)
{
    for (WidgetBase* part : m_parts)
        SetPart(part, attribute, value);
}

template <class Value>
void OpaqueContainerWidget::PassOn(const PropDef& prop, const Value& value)
{
    const WidgetPropDscr* const row = FindProp(prop.Name());
    const int receiver = row ? row->part : kPanel;
    if (receiver == kPanel || receiver == kPanelAndParts)
        WidgetContainer::PropValSet(prop, value);
    // With kPanelAndParts the value goes on to the parts as well. From here on a negative receiver
    // stands for all parts, while 1 stands for m_parts[1] alone. A row can also give the attribute
    // another name for the parts.
    if (receiver == kPanel || receiver == kOwnCode)
        return;
    const std::string attribute = row->partAttribute ? row->partAttribute : prop.name;
    for (std::size_t i = 0; i < m_parts.size(); ++i)
        if (m_parts[i] && (receiver < 0 || receiver == static_cast<int>(i)))
            m_parts[i]->PropSet(attribute, value);
}

void OpaqueContainerWidget::PropValSet(const PropDef& prop, const datacont* value)
{
    PassOn(prop, value);
}

void OpaqueContainerWidget::PropValSet(const PropDef& prop, const std::string& value)
{
    PassOn(prop, value);
    const WidgetPropDscr* const row = FindProp(prop.Name());
    if (!row || !row->set)
        return;
    // The function in the row may end this widget, so OnPropSet is called only if it still lives.
    // Without such a function OnPropSet isn't called either.
    const auto alive = Alive();
    row->set(*this, value);
    if (!alive.expired())
        OnPropSet();
}

bool OpaqueContainerWidget::PropValGet(const PropDef& prop, std::string& value)
{
    const WidgetPropDscr* const row = FindProp(prop.Name());
    if (!row || !row->get)
        return WidgetContainer::PropValGet(prop, value);
    value = row->get(*this);
    return true;
}

void OpaqueContainerWidget::LayOut()
{
    if (m_refreshOn)
        OnLayOut();
    else
        m_layOutWaits = true;
}

void OpaqueContainerWidget::OnRefreshChange(bool on)
{
    m_refreshOn = on;
    // Several LayOut calls made while refresh was off leave just one flag. It is cleared before
    // the parts are placed, so a request that OnLayOut itself leaves waiting isn't wiped out.
    if (on && std::exchange(m_layOutWaits, false))
        OnLayOut();
}

void OpaqueContainerWidget::GetChildren(bool recursive, std::list<WidgetBase*>& list)
{
    WidgetBase::GetChildren(recursive, list);
}

void OpaqueContainerWidget::GetChildrenReverse(bool recursive, std::list<WidgetBase*>& list)
{
    WidgetBase::GetChildrenReverse(recursive, list);
}

WidgetBase* OpaqueContainerWidget::FindWidget(const std::string& name)
{
    return WidgetBase::FindWidget(name);
}

WidgetBase* OpaqueContainerWidget::FindTopWidget(const void* window)
{
    return WidgetBase::FindTopWidget(window);
}

constinit const WidgetDscr RootWidget::Dscr{};

RootWidget::RootWidget(NamedObj* owner, const std::string& name, TRV_Widget_t* base)
    : WidgetContainer(Dscr, owner, name)
{
    if (GetReal())
        GetReal()->SetPointer(base);
}
