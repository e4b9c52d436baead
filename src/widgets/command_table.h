/*
 * Looks a command up in a widget's table and calls the member function beside it. A command that
 * no row names does nothing; of two equal rows the first counts.
 */
#pragma once

#include "widget/prop_base.h"

#include <algorithm>
#include <string>

// What a widget does on its commands.
template <class Widget>
struct CommandRow
{
    CommDef command;
    void (Widget::*run)(const std::string& param);
};

template <class Widget, std::size_t N>
void RunCommand(Widget& widget, const CommandRow<Widget> (&rows)[N], const CommDef& command,
                const std::string& param)
{
    const auto row = std::ranges::find(rows, command, &CommandRow<Widget>::command);
    if (row != std::end(rows))
        (widget.*row->run)(param);
}
