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
// text without two numbers leaves it as it is.
void ReadWidgetDim(const std::string& text, Dim& dim);

// Who gets the values of a composite's attribute: a part, by its number in the order of AddPart, or one of
// these.
inline constexpr int kPanel = -1;         // the widget's own panel
inline constexpr int kAllParts = -2;      // and not the panel
inline constexpr int kPanelAndParts = -3; // everybody
inline constexpr int kOwnCode = -4;       // nobody: PropValSet of the class does something with it

// A row of a composite's table.
struct PartProp
{
    PropDef prop;
    const char* value = ""; // at first
    int part = kPanel;
    const char* partAttribute = nullptr; // what the parts call it; null: the same
};

template <std::size_t N>
consteval std::array<WidgetPropDscr, N> PartPropTable(const PartProp (&rows)[N])
{
    WidgetPropDscr props[N];
    std::transform(rows, rows + N, props, [](const PartProp& row) {
        return WidgetPropDscr{row.prop, row.value};
    });
    return PropTable(props);
}

// The base of composite widgets. From outside it looks like a widget without children. A derived class adds
// its parts with AddPart, and they are shown, activated and deleted with it. Its table says which attributes
// are those of a part.
class OpaqueContainerWidget : public WidgetContainer
{
public:
    OpaqueContainerWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name,
                          std::span<const PartProp> partProps = {})
        : WidgetContainer(dscr, owner, name), m_partProps(partProps)
    {
    }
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
    // Passes each value on as the table says.
    using WidgetContainer::PropValSet;
    void PropValSet(const PropDef& prop, const datacont* value) override;
    void PropValSet(const PropDef& prop, const std::string& value) override;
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

    const std::span<const PartProp> m_partProps;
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
