#pragma once

#include <memory>
#include <string>
#include <vector>

#include "foundation/geometry.h"
#include "foundation/name_map.h"
#include "foundation/named_obj.h"
#include "foundation/prop_container.h"

class StdCbBase;
class WidgetBase;

// The socket that an application gives a dialog, by the type word of its dialog list.
enum class DlgType { Plain = 0, Keyboard = 1, AsciiKeyboard = 2, Virtual = 3, SelKeyboard = 4 };

// A named set of widgets under one base widget: what an application opens, closes, shows and hides. It owns
// its widgets and knows each by its own name, however deep it stands in the tree. A path such as
// "ok.AN_STATE" goes to the widget; the answer is true when there is such a widget.
class DlgBase : public NamedObj, public PropContainer
{
public:
    DlgBase(NamedObj* owner, const std::string& name);
    ~DlgBase() override;
    DlgBase(const DlgBase&) = delete;
    DlgBase& operator=(const DlgBase&) = delete;

    // Building. The base widget comes first.
    virtual std::unique_ptr<WidgetBase> CreateBaseWidget() = 0;
    virtual void SetBaseWidget(std::unique_ptr<WidgetBase> widget);
    // False, and the widget is gone, when its name is taken or there is no such parent.
    bool AddWidget(std::unique_ptr<WidgetBase> widget, const std::string& parent);
    void SetWorkspaceWidget(WidgetBase* widget) { m_workspace = widget; }
    void SetType(DlgType type) { m_type = type; }

    DlgType GetType() const { return m_type; }
    WidgetBase* GetBaseWidget() const { return m_base.get(); }
    WidgetBase* GetWorkspaceWidget() const { return m_workspace; }
    WidgetBase* FindWidget(const std::string& name) const;

    virtual void SetArea(const Rect& area) = 0;
    virtual Rect GetArea() = 0;
    virtual Rect GetOrigArea() = 0; // as the plan gives it
    Rect GetWorkspace();            // the size of dialogs that are opened in this one

    // The widget that lends its window to a dialog without one whenever that is activated; null: none.
    virtual void SetHost(WidgetBase* /*workspace*/) {}
    virtual WidgetBase* GetHost() const { return nullptr; }

    // Puts the other dialog's widgets into its host, or else into this one's base widget, and takes them out
    // again.
    void Connect(DlgBase* other);
    void Disconnect(DlgBase* other);

    void Activate();
    void Unactivate();
    void Show();
    void Hide();

    // The path names a widget and its callback.
    bool AttachEvent(const std::string& path, StdCbBase* client);
    void DetachEvent(const std::string& path, StdCbBase* client); // from all callbacks of the widget

    // PropContainer. A dialog has no attributes of its own.
    bool PropSet(const std::string& path, const std::string& value) override;
    bool PropGet(const std::string& path, std::string& value) override;
    bool PropSet(const std::string& path, const datacont* value) override;
    bool PropGet(const std::string& path, datacont* value) override;
    void QueryPropList(ListRdr<std::string>& list) override { list.clear(); }
    std::string QueryPropType(const std::string&) override { return {}; }
    std::string QueryPropRange(const std::string&) override { return {}; }
    bool PropExists(const std::string&) override { return false; }
    bool CommandExists(const std::string&) override { return false; }
    bool DoCommand(const std::string& path, const std::string& param) override;
    PropContainer* FindSubContainer(const std::string& path, std::string& first, std::string& rest) override;

protected:
    void DeleteWidgets();

private:
    WidgetBase* m_workspace = nullptr;
    DlgType m_type = DlgType::Plain;
    NameMap<WidgetBase*> m_widgets;
    std::unique_ptr<WidgetBase> m_base;                  // deletes what stands in it
    std::vector<std::unique_ptr<WidgetBase>> m_unplaced; // their parent is no container
};
