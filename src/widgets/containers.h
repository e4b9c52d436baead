#pragma once

#include <algorithm>
#include <initializer_list>
#include <span>
#include <string>
#include <utility>
#include <vector>

#include "foundation/cb_server.h"
#include "foundation/trv_widget.h"
#include "widget/widget_container.h"

// The general container of dialog plans, and the base widget of most dialogs.
extern const WidgetDscr ContainerWidget;

// A window of its own on the screen, with adjustable opacity.
extern const WidgetDscr WindowWidget;

// A widget's size as it was written, within what a screen can show: so places can be worked out in int. A
// text without two numbers leaves it as it is. True for another size than before: a selector tells all items
// theirs whenever one comes or goes.
bool ReadWidgetDim(const std::string& text, Dim& dim);

// The base of composite widgets. From outside it looks like a widget without children. A derived class adds
// its parts with AddPart, and they are shown, activated and deleted with it. Its table says which attributes
// are those of a part, and which it keeps itself; see class_rows.h.
class OpaqueContainerWidget : public WidgetContainer
{
public:
    using WidgetContainer::WidgetContainer;
    ~OpaqueContainerWidget() override;

    bool IsContainer() const override { return false; }
    bool HasChildren() const override { return false; }
    void AddChild(WidgetBase*) override {}
    bool RemoveChild(WidgetBase*) override { return false; }
    bool DestroyChild(WidgetBase*) override { return false; }
    void GetChildren(bool recursive, std::list<WidgetBase*>& list) override;
    void GetChildrenReverse(bool recursive, std::list<WidgetBase*>& list) override;
    using WidgetContainer::FindWidget;
    WidgetBase* FindWidget(const std::string& name) override;
    WidgetBase* FindTopWidget(const void* window) override;
    void ChildToFront(WidgetBase*) override {}
    void ChildToBack(WidgetBase*) override {}

protected:
    using Settings = std::initializer_list<std::pair<const char*, std::string>>; // attributes and values

    // Null when the factory has no such widget: the composite does without it. A part has no owner, so it
    // reports under its bare name.
    WidgetBase* AddPart(const std::string& className, const std::string& name, const Settings& settings,
                        std::span<const CbDef> callbacks = {});
    // The same for a part that may go again. It has no number: what is for all parts passes it over.
    WidgetBase* AddPassingPart(const std::string& className, const std::string& name,
                               const Settings& settings, std::span<const CbDef> callbacks = {});
    // It may be in the middle of a press, so it is deleted later.
    void RemovePassingPart(WidgetBase* part);
    // Both pass over a part that is missing.
    static void SetPart(WidgetBase* part, const std::string& attribute, const std::string& value);
    static void PlacePart(WidgetBase* part, const Rect& area);
    void SetAllParts(const std::string& attribute, const std::string& value);
    // Passes each value on as the table says, then calls the function that stands there.
    void PropValSet(const PropDef& prop, const datacont* value) override;
    void PropValSet(const PropDef& prop, const std::string& value) override;
    virtual void OnPropSet() {} // after that function
    using WidgetContainer::PropValGet;
    bool PropValGet(const PropDef& prop, std::string& value) override;
    // A part has raised one of its callbacks. Raising one's own may end this widget.
    virtual void ButtonPressed(const std::string& /*source*/, const std::string& /*event*/) {}

    // Has the parts placed: at once or, while all attributes are being handed over, once at the end. In
    // between, the new size stands beside old shares.
    void LayOut();
    virtual void OnLayOut() {}
    void OnRefreshChange(bool on) override;

private:
    friend class StepButtons; // a pair of parts that several composites have

    template <class Value>
    void PassOn(const PropDef& prop, const Value& value);

    std::vector<WidgetBase*> m_parts; // with null for a part that the factory didn't have
    CbTo<OpaqueContainerWidget> m_partListener{this, &OpaqueContainerWidget::ButtonPressed};
    bool m_layOutWaits = false;
    bool m_refreshOn = true;
};

// The top of a widget tree, over a window that belongs to somebody else. Without a window it is the base
// widget of a virtual dialog and gets one lent while the dialog is open.
class RootWidget : public WidgetContainer
{
public:
    static const WidgetDscr Dscr; // the class name is empty: only its platform half is made by name

    explicit RootWidget(NamedObj* owner, const std::string& name, TRV_Widget_t* base = nullptr);
};
