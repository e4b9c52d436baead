#pragma once

#include <string>
#include <utility>

#include "foundation/names.h"
#include "pf/socket_holder.h"

// While it lives a widget neither lays out nor repaints: its attribute, mostly "AN_REFRESH", is off. So many
// changes show at once. Without an attribute nothing is sent.
//     const RefreshBracket bracket(m_selector, m_refreshName);
class RefreshBracket
{
public:
    RefreshBracket(const SocketHolder& widget, std::string attribute)
        : m_widget(widget), m_attribute(std::move(attribute))
    {
        Set(nNo);
    }
    ~RefreshBracket() { Set(nYes); }
    RefreshBracket(const RefreshBracket&) = delete;
    RefreshBracket& operator=(const RefreshBracket&) = delete;

private:
    void Set(const char* value)
    {
        if (!m_attribute.empty())
            m_widget->SetValue(m_attribute, value);
    }

    const SocketHolder& m_widget;
    const std::string m_attribute;
};
