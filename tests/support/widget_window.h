/*
 * Puts widgets on a real frame, works them with the mouse and reads back pixels and callbacks. The
 * constructor sets up the foundation and the factory and makes the root on the frame; Make() then
 * creates a widget, attaches this object to its callbacks and shows it. What a press brings about
 * comes back through Execute(), which writes it to the protocol and then runs the reaction that
 * the test has put in react. The destructor takes things down in the opposite order.
 */
#ifndef WIDGET_WINDOW_H
#define WIDGET_WINDOW_H

#include "foundation/cb_server.h"
#include "foundation/color_mng.h"
#include "foundation/data_typ.h"
#include "foundation/font_mng.h"
#include "foundation/foundation_init.h"
#include "foundation/iconpool.h"
#include "foundation/named_obj.h"
#include "foundation/prop_dt.h"
#include "platform/real_widgets.h"
#include "support/protocol.h"
#include "support/test_window.h"
#include "widget/real_widget_base.h"
#include "widget/widget_fact.h"
#include "widgets/containers.h"
#include "zeq/kernel.h"

#include <functional>
#include <initializer_list>
#include <map>
#include <string>
#include <utility>

// Widgets with their real platform halves in a test window.
//     WidgetWindow window{{&LabelWidget, RealLabel::create}};
//     WidgetBase* label = window.Make(LabelWidget, "label", {{nFillColor, "255,0,0"}});
//     EXPECT_EQ(window.Pixel(label, {2, 2}), *wxRED);
//     window.Press(label, {5, 5});
//     EXPECT_EQ(window.told.Take(),
//     "label.CB_PRESSED;label.CB_REPEATED;label.CB_RELEASED;label.CB_ACTIVATED;");
class WidgetWindow : private StdCbBase
{
public:
    WidgetWindow(std::initializer_list<WidgetClass> classes = {})
    {
        FoundationInit();
        PropDtColor::m_pColMng = pTheColorMng;
        PropDtFont::m_pFontMng = pTheFontMng;
        DtIcon::m_pIconpool = pTheIconpool;
        WidgetFact::ClassInit();
        pTheWidgetFactory->Register({&RootWidget::Dscr, RealRoot::create});
        pTheWidgetFactory->Register({&ContainerWidget, RealContainer::create});
        pTheWidgetFactory->Register({&WindowWidget, RealWindow::create});
        for (const WidgetClass& widgetClass : classes)
            pTheWidgetFactory->Register(widgetClass);
        root = std::make_unique<RootWidget>(nullptr, "root", frame);
    }
    ~WidgetWindow() override
    {
        // The root goes first, while the factory, the foundation and the frame that it was made on
        // still exist.
        root.reset();
        WidgetFact::ClassDeinit();
        FoundationDeinit();
        // A top-level window is only marked by Destroy(); the event loop deletes it, hence the
        // last Dispatch().
        frame->Destroy();
        Dispatch();
    }

    // A widget on the screen whose callbacks are told. Its container deletes it.
    WidgetBase* Make(const WidgetDscr& dscr, const std::string& name,
                     std::initializer_list<std::pair<const char*, std::string>> values = {},
                     WidgetBase* container = nullptr)
    {
        WidgetBase* widget = pTheWidgetFactory->Create(dscr.className, &dialog, name);
        // Set before the callbacks are attached and the widget is active, so the first picture
        // already has these values.
        for (const auto& [attribute, value] : values)
            widget->PropSet(attribute, value);
        ListRdr<std::string> callbacks;
        widget->QueryCbList(callbacks);
        for (const std::string& callback : callbacks)
            widget->AttachCbClient(this, callback, false);
        // QueryCbList() leaves the quiet callbacks out, so they are attached from the description.
        for (const CbDef& callback : dscr.quietCallbacks)
            widget->AttachCbClient(this, callback.name, false);
        (container ? container : root.get())->AddChild(widget);
        widget->Activate();
        widget->Show(false);
        return widget;
    }

    static wxWindow* Native(const WidgetBase* widget) { return widget->GetReal()->GetPointer(); }
    static std::string Get(WidgetBase* widget, const std::string& attribute)
    {
        std::string value;
        widget->PropGet(attribute, value);
        return value;
    }

    void Press(const WidgetBase* widget, const wxPoint& point) { frame->Press(Native(widget), point); }
    void Hold(const WidgetBase* widget, const wxPoint& point) { frame->Hold(Native(widget), point); }
    void Move(const WidgetBase* widget, const wxPoint& point) { frame->Move(Native(widget), point); }
    void Release() { frame->Release(); }
    wxColour Pixel(const WidgetBase* widget, const wxPoint& point)
    {
        return frame->Pixel(Native(widget), point);
    }
    // Also takes down what waits for its end.
    static void Dispatch(int milliseconds = 0)
    {
        TestWindow::Dispatch(milliseconds);
        // The second pass of the event loop handles what this step sets off. Press() and the other
        // mouse methods run the frame's own Dispatch(), without this step.
        zeq::advance(20);
        TestWindow::Dispatch();
    }

    // Made before the body of the constructor runs, which needs it for the root.
    TestWindow* frame = new TestWindow;
    NamedObj dialog{nullptr, ""};
    std::unique_ptr<RootWidget> root;
    Protocol told;
    // What happens in a callback, by "name.CB_PRESSED".
    std::map<std::string, std::function<void()>> react;

private:
    void Execute(const std::string& source, const std::string& callback) override
    {
        // "dlg.label" and "CB_PRESSED" give "label.CB_PRESSED". Without a dot, rfind() + 1 wraps
        // to 0 and the whole name stays.
        const std::string event = source.substr(source.rfind('.') + 1) + '.' + callback;
        Protocol::Add(event);
        // The reaction runs as a copy, so it may replace or erase its own entry in react.
        if (const auto reaction = react.find(event); reaction != react.end())
            std::function<void()>(reaction->second)();
    }
};

#endif
