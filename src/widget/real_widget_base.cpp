/*
 * Forwards what the native window reports to the owning widget, by callback name.
 */
#include "widget/real_widget_base.h"

#include "widget/prop_base.h"
#include "widget/widget_base.h"

void RealWidgetBase::Callback(const std::string& name)
{
    widget->LocalCallback(name);
}

void RealWidgetBase::TriggerCallback(const CbDef& callback)
{
    Callback(callback.name);
}
