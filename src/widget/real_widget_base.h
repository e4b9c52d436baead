#pragma once

#include <string>

#include "foundation/geometry.h"
#include "foundation/trv_widget.h"

struct CbDef;
struct CommDef;
struct PropDef;
struct datacont;
class WidgetBase;

// The platform half of a widget: it makes, shows, moves, paints and destroys the native window and
// reports what the operator does on it. A widget owns its half and knows nothing else of the toolkit.
// A half is made without a window. All operations are allowed at any time; without a window they do
// nothing and the queries give their defaults.
class RealWidgetBase
{
public:
    explicit RealWidgetBase(WidgetBase* widget) : widget(widget) {}
    virtual ~RealWidgetBase() = default;
    RealWidgetBase(const RealWidgetBase&) = delete;
    RealWidgetBase& operator=(const RealWidgetBase&) = delete;

    virtual void Show() = 0;
    virtual void Hide() = 0;
    virtual void Rearrange() {}
    virtual bool Create() = 0; // makes a new window; one that is there already gives way to it
    // Deferred: the window is hidden now and destroyed when its event has surely ended. Until then it still
    // takes and gives values, unless Create makes another one.
    virtual bool Destroy(bool deferred) = 0;
    virtual bool IsCreated() = 0;
    virtual void ToFront() = 0;
    virtual void ToBack() = 0;
    // Borrows the other half's window; null gives it back. Only the half of a root widget can.
    virtual void CopyPointer(RealWidgetBase*) {}
    virtual void SetPointer(TRV_Widget_t*) {}
    virtual TRV_Widget_t* GetPointer() = 0;
    virtual Rect GetCanvas() = 0;  // the drawable area, in window coordinates
    virtual Point GetAbsPos() = 0; // on the screen

    // Called with false before all attributes are handed over, and with true after.
    virtual void OnRefreshChange(bool) {}
    virtual void CommDo(const CommDef&, const std::string& /*param*/) {}
    virtual void PropValSet(const PropDef&, const datacont*) {}
    virtual void PropValSet(const PropDef&, const std::string& /*value*/) {}
    // Both queries get the stored value and replace it if the window knows better. The widget stores a text
    // unless the answer is false; an image is for the asker alone.
    virtual void PropValGet(const PropDef&, datacont&) {}
    virtual bool PropValGet(const PropDef&, std::string& /*value*/) { return true; }

    void Callback(const std::string& name);
    void TriggerCallback(const CbDef& callback);

    WidgetBase* const widget;         // owns this half
    RealWidgetBase* parent = nullptr; // the half of the widget's container; kept by the widget tree
};
