/*
 * Takes the application's place behind AppIf. Calls to open, close and set are told first and then
 * checked against missing, so a refused one shows in the protocol too. Event clients are filed
 * under their widget's path, and Raise splits its path in the same way to reach them.
 */
#ifndef TEST_APP_H
#define TEST_APP_H

#include "foundation/event_clients.h"
#include "pf/app_if.h"
#include "pf/runtime_if.h"
#include "support/protocol.h"

#include <map>
#include <set>
#include <string>

// An application without dialogs. It tells the protocol what it is told, and keeps the attributes that are
// set. It refuses what stands in missing: a dialog, the path of an attribute or that of an event.
class TestApp : public AppIf
{
public:
    // Kept by reference, so the run-time must outlive this object.
    explicit TestApp(RuntimeIf& runtime) : m_runtime(runtime) {}

    std::string GetFullName() const override { return "panel.app"; }
    RuntimeIf* GetRuntime() override { return &m_runtime; }
    bool OpenDlg(const std::string& dialog, const std::string& parent, bool modal) override
    {
        Protocol::Add("app.Open " + dialog + (parent.empty() ? "" : " in " + parent) +
                      (modal ? " modal" : ""));
        return !missing.contains(dialog);
    }
    bool CloseDlg(const std::string& dialog) override
    {
        Protocol::Add("app.Close " + dialog);
        return !missing.contains(dialog);
    }
    bool PropSet(const std::string& path, const std::string& value) override
    {
        Protocol::Add("app." + path + '=' + value);
        if (missing.contains(path))
            return false;
        values[path] = value;
        return true;
    }
    bool PropGet(const std::string& path, std::string& value) override
    {
        if (missing.contains(path))
            return false;
        // An attribute never set reads as empty with success, and the question adds it to values.
        value = values[path];
        return true;
    }
    bool AttachDlgEvent(const std::string& dialog, const std::string& event, StdCbBase* client) override
    {
        const std::string fullPath = dialog + '.' + event;
        if (missing.contains(fullPath))
            return false;
        // Dialog "keypad" with event "Ok.CB_ACTIVATED" gives widget "keypad.Ok" and name
        // "CB_ACTIVATED".
        const Event path(fullPath);
        m_clients[path.widget].Attach(client, path.name, false);
        return true;
    }
    void DetachDlgEvent(const std::string& dialog, const std::string& event, StdCbBase* client) override
    {
        // Only the client is passed on, not the event's name.
        m_clients[Event(dialog + '.' + event).widget].Detach(client);
    }

    // An event of a dialog's widget: Raise("keypad.Ok.CB_ACTIVATED").
    void Raise(const std::string& path)
    {
        const Event event(path);
        // The clients get the widget's path with the application in front, such as
        // "panel.app.keypad.Ok".
        m_clients[event.widget].Trigger(GetFullName() + '.' + event.widget, event.name);
    }

    std::map<std::string, std::string> values;
    std::set<std::string> missing;

private:
    // Splits at the last dot. Without a dot, both parts are the whole path.
    struct Event
    {
        explicit Event(const std::string& path)
            : widget(path.substr(0, path.rfind('.'))), name(path.substr(path.rfind('.') + 1))
        {
        }
        std::string widget, name;
    };

    RuntimeIf& m_runtime;
    std::map<std::string, EventClients> m_clients; // by the widget's path
};

#endif
