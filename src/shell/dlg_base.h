#pragma once

#include <string>

#include "foundation/geometry.h"
#include "foundation/named_obj.h"
#include "foundation/prop_container.h"

class StdCbBase;
class WidgetBase;

// The socket that an application gives a dialog, by the type word of its dialog list.
enum class DlgType { Plain = 0, Keyboard = 1, AsciiKeyboard = 2, Virtual = 3, SelKeyboard = 4 };

// A named set of widgets under one base widget: what an application opens, closes, shows and hides.
class DlgBase : public NamedObj, public PropContainer
{
public:
    using NamedObj::NamedObj;

    // Puts the other dialog's widgets into this one's base widget, and takes them out again.
    void Connect(DlgBase* other);
    void Disconnect(DlgBase* other);

    virtual bool AddWidget(WidgetBase* widget, const std::string& parent) = 0;
    virtual void SetArea(const Rect& area) = 0;
    virtual Rect GetArea() = 0;
    virtual Rect GetOrigArea() = 0; // as the plan gives it
    virtual WidgetBase* GetBaseWidget() = 0;
    virtual void SetBaseWidget(WidgetBase* widget) = 0;
    virtual void Show() = 0;
    virtual void Hide() = 0;
    virtual void Activate() = 0;
    virtual void Unactivate() = 0;
    virtual bool AttachEvent(const std::string& path, StdCbBase* client) = 0;
    virtual void DetachEvent(const std::string& path, StdCbBase* client) = 0;

    Rect GetWorkspace(); // where dialogs opened over this one go
    WidgetBase* GetWorkspaceWidget() const { return m_workspace; }
    void SetWorkspaceWidget(WidgetBase* widget) { m_workspace = widget; }
    DlgType GetType() const { return m_type; }
    void SetType(DlgType type) { m_type = type; }

private:
    WidgetBase* m_workspace = nullptr;
    DlgType m_type = DlgType::Plain;
};
