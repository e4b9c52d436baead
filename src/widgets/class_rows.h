#pragma once

#include "widget/widget_props.h"

#include <type_traits>

// The tables of a composite widget with code of its own. They stand in a struct of the class, so the rows
// reach its members:
//
//   struct GaugeWidget::Table
//   {
//       static constexpr auto props = PropTable<GaugeWidget>({
//           {PropDim, "100,100"},
//           {PropGaugeText, "", kLabel, nAutoText},
//           {PropGaugeValue, "0", [](auto& gauge, auto& value) { gauge.m_value = ReadDouble(value); }},
//           {PropGaugeCount, "0", [](auto& gauge) { return std::to_string(gauge.m_count); }},
//       });
//       static constexpr auto comms = CommTable<GaugeWidget>({
//           {CommGaugeReset, [](auto& gauge, auto& param) { gauge.Reset(param); }},
//       });
//   };

template <class Widget, class Code>
void CallOwnCode(WidgetBase& widget, const std::string& text)
{
    Code()(static_cast<Widget&>(widget), text);
}

// An attribute and its first value. These may follow: the part that gets the values, and its name for the
// attribute; what the class does with a new value; and what it answers when it is asked for the present one.
// A row with such code passes the values on only if it names a part, or kPanel and the like.
template <class Widget>
struct PropRow : WidgetPropDscr
{
    template <class... More>
    constexpr PropRow(const PropDef& prop, const char* value, More... more) : WidgetPropDscr{prop, value}
    {
        if ((std::is_class_v<More> || ...))
            part = kOwnCode;
        (Take(more), ...);
    }

private:
    constexpr void Take(int receiver) { part = receiver; }
    constexpr void Take(const char* attribute) { partAttribute = attribute; }
    template <class Code>
    requires std::is_class_v<Code>
    constexpr void Take(Code)
    {
        if constexpr (std::is_invocable_v<Code, Widget&, const std::string&>)
            set = CallOwnCode<Widget, Code>;
        else
            get = [](const WidgetBase& widget) -> std::string {
                return Code()(static_cast<const Widget&>(widget));
            };
    }
};

template <class Widget, std::size_t N>
consteval auto PropTable(const PropRow<Widget> (&rows)[N])
{
    WidgetPropDscr props[N];
    std::copy(rows, rows + N, props);
    for (const WidgetPropDscr& row : props)
        if (row.prop == PropDim && row.part != kPanel && row.part != kPanelAndParts)
            throw "the widget's window needs its size: name kPanel";
    return PropTable(props);
}

template <class Widget>
struct CommRow : CommDef
{
    template <class Code>
    constexpr CommRow(const CommDef& command, Code) : CommDef{command.name, CallOwnCode<Widget, Code>}
    {
    }
};

template <class Widget, std::size_t N>
consteval auto CommTable(const CommRow<Widget> (&rows)[N])
{
    std::array<CommDef, N> commands;
    std::copy(rows, rows + N, commands.begin());
    return commands;
}
