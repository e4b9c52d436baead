#pragma once

#include <memory>

#include <wx/weakref.h>
#include <wx/window.h>

#include "widget/real_widget_base.h"

// A platform half over a window that is there already: the main frame, or the workspace that a dialog lends
// to a virtual one. It neither makes nor destroys it.
class EmptyWidget : public RealWidgetBase
{
public:
    using RealWidgetBase::RealWidgetBase;

    void Show() override;
    void Hide() override;
    bool Create() override { return true; }
    bool Destroy(bool) override { return true; }
    bool IsCreated() override { return nativeWindow; }
    void ToFront() override;
    void ToBack() override;
    void CopyPointer(RealWidgetBase* other) override { SetPointer(other ? other->GetPointer() : nullptr); }
    void SetPointer(TRV_Widget_t* window) override { nativeWindow = window; }
    TRV_Widget_t* GetPointer() override { return nativeWindow; }
    Rect GetCanvas() override;
    Point GetAbsPos() override;

protected:
    wxWeakRef<wxWindow> nativeWindow;
};

// What the platform halves with a window of their own have in common.
//
// The native window may outlive its half, and the half may have a new window by then: what a window holds
// ends in the window's destructor, and it reaches its half through an XopOwner only.
class RealWidgetImpl : public EmptyWidget
{
public:
    using EmptyWidget::EmptyWidget;
    ~RealWidgetImpl() override;

    void Show() override;
    void Hide() override;
    bool Create() override;
    bool Destroy(bool deferred) override;
    void CopyPointer(RealWidgetBase*) override {}
    void SetPointer(TRV_Widget_t*) override {}

    using EmptyWidget::PropValSet;
    // Size, position and background colour.
    void PropValSet(const PropDef& prop, const std::string& value) override;

protected:
    // Makes the native window below the parent's one and stores it in nativeWindow.
    virtual bool OnCreate() = 0;
    // What "AN_DIM" counts in that the window adds by itself.
    virtual Dim OnGetBorderSize() { return {}; }

private:
    friend class XopOwner;

    void ShowEvent(bool realized);
    void SetPlace(const Point& position, const Dim& size);

    // Stands as long as the present window may report. Nobody else holds it, not even during a callback.
    std::shared_ptr<RealWidgetImpl> m_link;
    bool m_destroyPending = false; // the window is hidden and waits for its end
    bool m_realized = false;       // what the widget was told last
    int m_showCalls = 0;           // of the present window, running now
};

// A native window's way to its half. From the moment the window is taken down, it reports nothing more.
class XopOwner
{
public:
    explicit XopOwner(const RealWidgetImpl& half) : m_half(half.m_link) {}
    bool IsPresent() const { return !m_half.expired(); } // false once the window is taken down

    // The clients may take the window down. It stays until its event has ended.
    void Trigger(const CbDef& callback) const;
    // By the codes 0 to 6 of the press generator; any other raises nothing.
    void TriggerPress(int code) const;

private:
    std::weak_ptr<RealWidgetImpl> m_half;
};
