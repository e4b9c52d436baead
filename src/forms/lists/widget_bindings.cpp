#include "forms/lists/widget_bindings.h"

#include "foundation/action.h"
#include "foundation/logger.h"

#include <algorithm>

void WidgetBindings::Add(const std::string& item, const std::string& mirroredItem, const std::string& socket,
                         std::string_view caller)
{
    Binding& binding = m_bindings.emplace_back(m_form, item, mirroredItem, m_isValidAtFirst);
    if (binding.socket.Find(socket, true, caller))
        m_byItem.emplace(ItemOf(binding), &binding);
    else
        m_bindings.pop_back();
}

void WidgetBindings::AttachCbs(const std::string& event)
{
    for (Binding& binding : m_bindings)
        binding.socket.AttachCb(event);
}

void WidgetBindings::SetMirrored(bool isMirrored)
{
    if (m_isMirrored == isMirrored)
        return;
    m_isMirrored = isMirrored;
    m_byItem.clear();
    for (Binding& binding : m_bindings) {
        binding.isListed = false;
        binding.isValid = m_isValidAtFirst;
        m_byItem.emplace(ItemOf(binding), &binding);
    }
}

WidgetBindings::Binding* WidgetBindings::Find(const std::string& item) const
{
    const auto found = m_byItem.find(item);
    return found == m_byItem.end() ? nullptr : found->second;
}

std::string WidgetBindings::FindItem(const PfSocketIf* socket) const
{
    const auto found = std::ranges::find_if(
        m_bindings, [socket](const Binding& binding) { return binding.socket == socket; });
    return found == m_bindings.end() ? std::string() : ItemOf(*found);
}

WidgetBindings::Binding* WidgetBindings::SetListed(const std::string& item, bool isListed)
{
    Binding* const binding = Find(item);
    if (binding)
        binding->isListed = isListed;
    if (binding && isListed)
        DbgLog() << "Set visible" << endl;
    return binding;
}

void WidgetBindings::SetEnabled(bool isEnabled)
{
    m_isEnabled = isEnabled;
    CheckEnable();
}

void WidgetBindings::CheckEnable()
{
    for (Binding& binding : m_bindings)
        CheckEnable(binding);
}

void WidgetBindings::CheckEnable(Binding& binding)
{
    const bool isEnabled = m_isEnabled && binding.isListed && binding.isValid;
    if (binding.isEnabled == isEnabled)
        return;
    binding.isEnabled = isEnabled;
    Enable(binding.socket, isEnabled);
}

bool WidgetBindings::AreAllShown() const
{
    return std::ranges::all_of(
        m_bindings, [](const Binding& binding) { return !binding.socket || binding.socket->IsActivated(); });
}

bool WidgetBindings::IsAnyShown() const
{
    return std::ranges::any_of(m_bindings,
                               [](const Binding& binding) { return binding.socket->IsActivated(); });
}

void Apply(const std::string& action, const SocketHolder& widget)
{
    std::string target, property, value;
    if (!action.empty() && ParseAction(action, target, property, value))
        widget->SetValue(property, value);
}
