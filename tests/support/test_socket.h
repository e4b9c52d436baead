#ifndef TEST_SOCKET_H
#define TEST_SOCKET_H

#include "foundation/data_typ.h"
#include "foundation/utils.h"
#include "pf/pfsocket.h"
#include "pf/runtime_if.h"
#include "support/protocol.h"
#include "zeq/image.h"

#include <map>
#include <memory>
#include <set>
#include <string>

// A socket with nothing behind it. It tells the protocol what it is told, keeps the values that are set, and
// answers with them. It has every attribute and event that the test doesn't take away.
class TestSocket : public PfSocket
{
public:
    // One that isn't registered is only reached through another socket.
    TestSocket(RuntimeIf& runtime, const std::string& name, bool isRegistered = true)
        : m_runtime(runtime), m_name(name)
    {
        if (isRegistered)
            Register(runtime.GetSocketreg(), "panel." + name);
    }
    // Closes it: the forms hear that it goes.
    ~TestSocket() override { OnTerm(); }

    void Show(bool fresh = true) { ActivateAllPf(fresh); }
    void Hide() { DeactivateAllPf(false); }
    void Raise(const std::string& event) { TriggerEvt(GetFullName(), event); }
    // A socket within this one, made at the first call.
    TestSocket& Child(const std::string& name)
    {
        auto& child = m_children[name];
        if (!child)
            child = std::make_unique<TestSocket>(m_runtime, m_name + '.' + name);
        return *child;
    }
    void RemoveChildren() { m_children.clear(); }
    bool IsWanted(const std::string& event) const { return m_wanted.contains(event); }

    bool SetValue(const std::string& key, const std::string& value) override
    {
        Protocol::Add(m_name + '.' + key + '=' + (key == "CN_ADD_SEQUENCE" ? WithPoints(value) : value));
        if (!PropExists(key))
            return false;
        values[key] = value;
        return true;
    }
    bool GetValue(const std::string& key, std::string& value) override
    {
        if (!PropExists(key))
            return false;
        value = values[key];
        return true;
    }
    bool SetValue(const std::string& key, const datacont* value) override
    {
        const image picture = value ? value->picture : image();
        Protocol::Add(m_name + '.' + key + '=' + std::to_string(picture.width) + 'x' +
                      std::to_string(picture.height));
        if (!PropExists(key))
            return false;
        pictures[key] = picture;
        return true;
    }
    bool GetValue(const std::string& key, datacont* value) override
    {
        if (!PropExists(key))
            return false;
        value->picture = pictures[key];
        return true;
    }
    bool PropExists(const std::string& name) override { return !missing.contains(name); }
    void UpdateCtrl(int state) override { Protocol::Add(m_name + ".UpdateCtrl=" + std::to_string(state)); }
    void Enable() override { Protocol::Add(m_name + ".Enable"); }
    void Disable() override { Protocol::Add(m_name + ".Disable"); }
    bool IsDialogOpen() override { return values["AN_VISIBLE"] == "S_NO"; }
    std::string GetFullName() override { return "panel." + m_name; }
    std::string GetShortName() override { return m_name.substr(m_name.rfind('.') + 1); }
    PfSocketIf* GetChildSocket(const std::string& name) override
    {
        const auto found = m_children.find(name);
        return found == m_children.end() ? nullptr : found->second.get();
    }

    void ActivateCallback(const std::string& event) override { m_wanted.insert(event); }
    void DeactivateCallback(const std::string& event) override { m_wanted.erase(event); }
    bool CbExists(const std::string& event) override { return !missing.contains(event); }

    std::map<std::string, std::string> values;
    std::map<std::string, image> pictures;
    std::set<std::string> missing; // attributes and events that it doesn't have

private:
    // A curve as "name:1 2 3,colour": the points are only lent while the command runs.
    static std::string WithPoints(const std::string& curve)
    {
        FieldReader fields(curve);
        std::string text = fields.Text() + ':';
        void* address = nullptr;
        DtAdr::StrToValue(fields.Text(), address);
        const int count = fields.Int();
        if (const auto* const points = LentBuffer<std::int16_t>(address, count))
            for (int i = 0; i < count; ++i)
                text += (i ? " " : "") + std::to_string(points[i]);
        return text + ',' + fields.Text();
    }

    RuntimeIf& m_runtime;
    const std::string m_name;
    std::map<std::string, std::unique_ptr<TestSocket>> m_children;
    std::set<std::string> m_wanted;
};

#endif
