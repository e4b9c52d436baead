#ifndef OPENED_H
#define OPENED_H

#include "widget/real_widget_base.h"
#include "widget/widget_container.h"

#include <initializer_list>
#include <iterator>
#include <utility>

#include <gtest/gtest.h>

// A composite widget "w" with its parts, which it hides from others.
template <class Widget>
struct Opened : Widget
{
    explicit Opened(NamedObj* owner = nullptr) : Widget(Widget::Dscr, owner, "w") {}

    WidgetBase* Part(std::size_t part) { return *std::next(Widget::Children().begin(), part); }
    void Raise(std::size_t part, const CbDef& callback) { Part(part)->GetReal()->TriggerCallback(callback); }
    void Set(std::initializer_list<std::pair<const char*, const char*>> values)
    {
        for (const auto& [name, value] : values)
            EXPECT_TRUE(this->PropSet(name, value)) << name;
    }
};

#endif
