#ifndef SELECTOR_TEST_H
#define SELECTOR_TEST_H

#include "support/opened.h"
#include "support/recording_half.h"
#include "support/test_form.h"
#include "widget/widget_props.h"
#include "widget/widget_socket.h"
#include "widgets/class_table.h"
#include "widgets/containers.h"

#include <algorithm>
#include <functional>
#include <sstream>
#include <string>

#include <gtest/gtest.h>

// "AN_STATE S_LOCKED" sets an attribute, "CN_ADD_ITEM a,b" runs a command, one a line.
inline void SetLines(WidgetBase& widget, const std::string& lines)
{
    std::istringstream stream(lines);
    for (std::string line; std::getline(stream, line);) {
        const auto blank = std::min(line.find(' '), line.size());
        EXPECT_TRUE(widget.PropSet(line.substr(0, blank), line.substr(std::min(blank + 1, line.size()))))
            << line;
    }
}

// A selector on the screen, with its platform half and those of its parts recording.
template <class Widget>
struct TestSelector : Opened<Widget>
{
    void Do(const std::string& lines) { SetLines(*this, lines); }
    std::string Get(const std::string& attribute)
    {
        std::string value = "nothing";
        this->PropGet(attribute, value);
        return value;
    }
    // The items on the screen in the order of their names, "a 10,20;b 10,60;"
    std::string Shown()
    {
        std::list<WidgetBase*> parts = Parts();
        parts.remove_if([](WidgetBase* part) { return part->GetName().size() != 1; });
        parts.sort([](WidgetBase* a, WidgetBase* b) { return a->GetName() < b->GetName(); });
        std::string text;
        for (WidgetBase* part : parts)
            if (RecordingHalf::Of(*part).IsOnScreen())
                text += part->GetName() + ' ' + part->GetArea().GetPosString() + ';';
        return text;
    }
    std::list<WidgetBase*> Parts()
    {
        std::list<WidgetBase*> parts;
        this->WidgetContainer::GetChildren(true, parts);
        parts.pop_front(); // the selector itself
        return parts;
    }
    WidgetBase* Find(const std::string& name)
    {
        const std::list<WidgetBase*> parts = Parts();
        const auto found =
            std::ranges::find_if(parts, [&name](WidgetBase* part) { return part->GetName() == name; });
        return found == parts.end() ? nullptr : *found;
    }
    // Presses a part by its name and lets it go. The part is gone when that has ended its window.
    void Press(const std::string& name)
    {
        for (const CbDef& callback : {CbGuiPressed, CbGuiReleased, CbGuiActivated})
            if (WidgetBase* part = Find(name))
                part->GetReal()->TriggerCallback(callback);
    }
};

// Tells the protocol what a selector reports.
struct SelectorClient : StdCbBase
{
    void Execute(const std::string& source, const std::string& event) override
    {
        Protocol::Add(source + ' ' + event);
        if (action)
            action();
    }
    std::function<void()> action;
};

template <class Widget>
struct SelectorTest : testing::Test
{
    Protocol told;
    RecordingHalves halves{&ButtonWidget, &ContainerWidget, &LabelWidget, &TabWidget, &Widget::Dscr};
    SelectorClient client;
    TestSelector<Widget> selector;
};

#endif
