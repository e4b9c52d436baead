#include "widgets/containers.h"

#include "widget/real_widget_base.h"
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
