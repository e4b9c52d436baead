#pragma once

#include <list>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "foundation/alive.h"
#include "foundation/event_clients.h"
#include "foundation/geometry.h"
#include "foundation/prop_container.h"
#include "widget/prop_base.h"

class NamedObj;
class PfSocketIf;
class RealWidgetBase;
class WidgetBase;
class WidgetContainer;
class WidgetPfSocket;
struct datacont;

// What makes a widget class: classes that differ only in this share one implementation.
struct WidgetDscr
{
    using Creator = WidgetBase* (*)(const WidgetDscr& dscr, NamedObj* owner, const std::string& name);

    const char* className = ""; // "WC_LABEL"
    Creator create = nullptr;   // CreateWidget of the class that behaves so; null: not by name
    std::span<const WidgetPropDscr> props = {}; // from PropTable
    std::span<const CommDef> comms = {};
    std::span<const CbDef> callbacks = {};      // in the order in which QueryCbList tells them
    std::span<const CbDef> quietCallbacks = {}; // can be attached to, but are not told
    const char* logName = "";                   // "label" gives the debug line "label init"; empty: none
};

template <class Widget>
WidgetBase* CreateWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name)
{
    return new Widget(dscr, owner, name);
}

// The logical half of a screen element. Everything about it is reached by name: attributes, commands and
// callbacks. It keeps its attributes as texts, whether it is on the screen or not, and hands them to its
// platform half. Its owner names it; its container shows and deletes it.
//
// A client of a callback may close the dialog in which the widget stands. Deleting widgets is therefore the
// business of WidgetFact::Destroy; a widget that calls out checks Alive() before it goes on.
class WidgetBase : public PropContainer, public Living
{
public:
    WidgetBase(const WidgetDscr& dscr, NamedObj* owner, const std::string& name);
    ~WidgetBase() override;

    // Attributes and commands (PropContainer)
    bool PropSet(const std::string& name, const std::string& value) override;
    bool PropGet(const std::string& name, std::string& value) override;
    bool PropSet(const std::string& name, const datacont* value) override;
    bool PropGet(const std::string& name, datacont* value) override;
    void QueryPropList(ListRdr<std::string>& list) override;
    std::string QueryPropType(const std::string& name) override;
    std::string QueryPropRange(const std::string& name) override;
    bool PropExists(const std::string& name) override;
    bool CommandExists(const std::string& name) override;
    bool DoCommand(const std::string& name, const std::string& param) override;
    PropContainer* FindSubContainer(const std::string& path, std::string& head, std::string& tail) override;
    void QueryCommList(ListRdr<std::string>& list);
    bool QueryPropReadonly(const std::string& name);

    const WidgetDscr& Description() const { return m_dscr; }
    virtual std::string GetClassName() const { return m_dscr.className; }
    const std::string& GetName() const { return m_name; }
    std::string GetFullName() const;
    bool IsVisible() const { return m_visible; }

    // With false, new values are kept back until true hands them all over.
    void UpdateEnable(bool on);
    virtual void UpdateProperties();
    virtual void GetProperties();

    // The tree
    virtual bool IsContainer() const { return false; }
    virtual bool HasChildren() const { return false; }
    virtual void AddChild(WidgetBase*) {}
    virtual bool RemoveChild(WidgetBase*) { return false; }
    virtual bool DestroyChild(WidgetBase*) { return false; }
    virtual void GetChildren(bool recursive, std::list<WidgetBase*>& list);
    virtual void GetChildrenReverse(bool recursive, std::list<WidgetBase*>& list);
    virtual WidgetBase* FindWidget(const std::string& name);
    virtual WidgetBase* FindTopWidget(const void* window);
    virtual void ToFront();
    virtual void ToBack();
    WidgetContainer* GetParent() const { return m_parent; }
    std::string GetParentName();

    // On the screen
    virtual void Activate();
    virtual void Unactivate();
    virtual void Show(bool recursive);
    virtual void Hide(bool recursive);
    // Like Activate and Hide, for one of very many. What is nothing but its attributes gets its window when
    // it is first shown: the toolkit takes the longer over a window the more siblings it has.
    virtual void ActivateHidden();
    virtual void Rearrange();
    virtual Rect GetCanvas();
    Rect GetArea();
    Rect GetAbsArea();
    void SetArea(const Rect& area);
    void SetDim(const Dim& dim);
    void SetPos(const Point& pos);

    // Callbacks
    virtual void QueryCbList(ListRdr<std::string>& list);
    virtual const CbDef* GetCbPtr(const std::string& name);
    bool CbExists(const std::string& name) { return GetCbPtr(name) != nullptr; }
    bool AttachCbClient(StdCbBase* client, const std::string& name, bool atFront);
    void DetachCbClient(StdCbBase* client); // from all callbacks
    void DetachCbClient(StdCbBase* client, const std::string& name);
    // Entry of every raised callback. The widget may be gone when it returns.
    virtual void LocalCallback(const std::string& name);
    // The name under which logs and the event logger hear of callbacks; empty: the full name.
    // Clients always get the full name.
    void SetReportName(const std::string& name) { m_reportName = name; }
    std::string GetReportName() const { return m_reportName.empty() ? GetFullName() : m_reportName; }

    RealWidgetBase* GetReal() const { return m_real.get(); }
    WidgetPfSocket* GetSocket() const { return m_socket.get(); }
    void SetSocket(std::unique_ptr<WidgetPfSocket> socket);
    virtual PfSocketIf* GetChildSocket(const std::string&) { return nullptr; }

protected:
    // The way to and from the platform half. Widgets with attributes of their own making override these
    // and call the base for the rest.
    virtual void CommDo(const CommDef& command, const std::string& param);
    virtual void PropValSet(const PropDef& prop, const datacont* value);
    virtual void PropValSet(const PropDef& prop, const std::string& value);
    virtual void PropValGet(const PropDef& prop, datacont& value);
    virtual bool PropValGet(const PropDef& prop, std::string& value); // false: do not store the answer

    virtual void OnActivate() {}
    virtual void OnUnactivate() {}
    virtual void OnRefreshChange(bool) {}
    virtual void TestModeOnOff(bool) {}
    virtual void UpdateTestMode() {}

    void BaseUpdateProps();
    const WidgetPropDscr* FindProp(std::string_view name) const; // null: the class has no such attribute
    bool IsCreated() const;                                      // the platform half has its window

private:
    friend class WidgetContainer;
    friend class WidgetFact;

    // A request to activate or unactivate the widget. What it brings about may delete the widget or bring a
    // newer request, which then decides.
    class Turn
    {
    public:
        Turn(WidgetBase& widget, bool activates)
            : m_widget(widget), m_number(++widget.m_turn), m_alive(widget.Alive())
        {
            widget.m_isLeaving = !activates;
        }
        ~Turn()
        {
            if (!IsOver())
                m_widget.m_isLeaving = false;
        }
        bool IsOver() const { return m_alive.expired() || m_widget.m_turn != m_number; }

    private:
        WidgetBase& m_widget;
        const unsigned m_number;
        const std::weak_ptr<const void> m_alive;
    };

    // By the row of the description.
    using Text = std::pair<const WidgetPropDscr*, std::string>;
    using Image = std::pair<const WidgetPropDscr*, std::shared_ptr<const datacont>>;

    std::string GetText(const WidgetPropDscr& row) const;
    void SetText(const WidgetPropDscr& row, const std::string& text);
    std::string RefreshText(const WidgetPropDscr& row);
    std::shared_ptr<const datacont> GetImage(const WidgetPropDscr& row) const;
    void SetParentWidget(WidgetContainer* container);
    bool IsParentActivating() const;
    void Activate(const Turn& turn);
    void Unactivate(const Turn& turn);
    void KeepForLater(const WidgetPropDscr& row, const std::string& text);
    void MakeLateWindow();
    void Realized(bool shown);

    const WidgetDscr& m_dscr;
    std::string m_name;
    std::string m_reportName;
    NamedObj* m_owner;                   // names this widget
    WidgetContainer* m_parent = nullptr; // cleared by the container
    bool m_visible = true;
    bool m_updateEnabled = true;
    bool m_needsInit = true;       // the forms must fetch their data afresh at the next showing
    bool m_awaitsDeletion = false; // the factory is going to delete it
    bool m_isLeaving = false;      // it is being unactivated: what is opened in it waits
    bool m_isLate = false;         // gets its window when it is first shown
    int m_activating = 0;
    unsigned m_turn = 0;
    int m_callbackDepth = 0;
    // The attributes that once differed from the class's: few of many. A window that is made late is told
    // them in the order in which they came: some change what others have set.
    std::vector<Text> m_texts;
    std::vector<Image> m_images;
    std::unique_ptr<RealWidgetBase> m_real;
    EventClients m_clients;
    std::unique_ptr<WidgetPfSocket> m_socket;
};
