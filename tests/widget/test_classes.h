/*
 * Describes a lamp and a box in constant tables and creates them through the factory, with halves
 * that write to the protocol what they are told. A test keeps one TestClasses, makes widgets with
 * it and compares what told.Take() returns. The widgets are created with its dialog, so they have
 * to go before it does.
 */
#ifndef TEST_CLASSES_H
#define TEST_CLASSES_H

#include "foundation/named_obj.h"
#include "support/log_catcher.h"
#include "support/recording_half.h"
#include "widget/widget_container.h"
#include "widget/widget_props.h"

#include <memory>

// Two widget classes, a lamp and a box for lamps, with recording halves.

inline constexpr CommDef CommBlink{"CN_BLINK"};
inline constexpr CommDef CommTest{"CN_TEST"};
inline constexpr PropDef PropMasked{nDisplayPwMode, nTSelect, "S_YES,S_NO"};

inline constexpr auto kLampProps = PropTable({
    {PropVisible, nYes},
    {PropPos, "0,0"},
    {PropFillColor, "green"},
    {PropDim, "10,10"},
    {PropImage},
    {PropMasked, nNo},
});
inline constexpr CommDef kLampComms[] = {CommTest, CommBlink};
inline constexpr CbDef kLampCallbacks[] = {CbGuiPressed, CbGuiReleased};
// Quiet callbacks exist for CbExists(), but QueryCbList() doesn't list them.
inline constexpr CbDef kLampQuietCallbacks[] = {CbGuiRepeated};
inline constexpr WidgetDscr kLamp{
    .className = "WC_LAMP",
    .create = CreateWidget<WidgetBase>,
    .props = kLampProps,
    .comms = kLampComms,
    .callbacks = kLampCallbacks,
    .quietCallbacks = kLampQuietCallbacks,
    .logName = "lamp",
};

inline constexpr auto kBoxProps = PropTable({{PropPos, "0,0"}});
inline constexpr WidgetDscr kBox{
    .className = "WC_BOX",
    .create = CreateWidget<WidgetContainer>,
    .props = kBoxProps,
    .callbacks = kLampCallbacks,
};

struct TestClasses
{
    // The container that the widget is put in deletes it.
    template <class Widget = WidgetBase>
    Widget* Make(const WidgetDscr& dscr, const std::string& name, WidgetContainer* container = nullptr)
    {
        // The cast is unchecked: Widget must be the class that dscr.create makes, or a base of it.
        auto* widget = static_cast<Widget*>(pTheWidgetFactory->Create(dscr.className, &dialog, name));
        if (container)
            container->AddChild(widget);
        // Without a container the caller owns the widget, as Lamp() and Box() show.
        return widget;
    }
    std::unique_ptr<WidgetBase> Lamp(const std::string& name = "lamp")
    {
        return std::unique_ptr<WidgetBase>(Make(kLamp, name));
    }
    std::unique_ptr<WidgetContainer> Box(const std::string& name = "box")
    {
        return std::unique_ptr<WidgetContainer>(Make<WidgetContainer>(kBox, name));
    }

    Protocol told;
    RecordingHalves halves{&kLamp, &kBox};
    NamedObj dialog{nullptr, "dlg"};
};

#endif
