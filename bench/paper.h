#ifndef BENCH_PAPER_H
#define BENCH_PAPER_H

#include <memory>
#include <string>
#include <unordered_map>

#include "foundation/names.h"
#include "pf/pfsocket.h"
#include "pf/runtime_if.h"

// Only writes down what it is told. As a selector it makes a socket for each item.
class Paper : public PfSocket
{
public:
    Paper(RuntimeIf& runtime, const std::string& name) : m_name(name)
    {
        Register(runtime.GetSocketreg(), "panel." + name);
    }
    ~Paper() override { OnTerm(); }

    bool SetValue(const std::string& key, const std::string& value) override
    {
        if (key == nAddItem)
            m_items[value.substr(0, value.find(','))] = std::make_unique<Paper>(value);
        else if (key == nRemoveItem)
            m_items.erase(value);
        (s_written += key) += value;
        s_fields += value == "value";
        return true;
    }
    bool GetValue(const std::string& key, std::string& value) override
    {
        if (const auto found = values.find(key); found != values.end())
            value = found->second;
        return true;
    }
    bool PropExists(const std::string&) override { return true; }
    bool CbExists(const std::string&) override { return true; }
    void ActivateCallback(const std::string&) override {}
    void DeactivateCallback(const std::string&) override {}
    void Enable() override {}
    void Disable() override {}
    std::string GetShortName() override { return m_name; }
    PfSocketIf* GetChildSocket(const std::string& name) override
    {
        const auto found = m_items.find(name);
        return found == m_items.end() ? nullptr : found->second.get();
    }

    explicit Paper(const std::string& name) : m_name(name) {}
    void Raise(const std::string& event) { TriggerEvt(m_name, event); }

    std::unordered_map<std::string, std::string> values; // that it answers with
    static inline std::string s_written;
    static inline int s_fields = 0;

private:
    const std::string m_name;
    std::unordered_map<std::string, std::unique_ptr<Paper>> m_items;
};

#endif
