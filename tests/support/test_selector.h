#ifndef TEST_SELECTOR_H
#define TEST_SELECTOR_H

#include "foundation/names.h"
#include "support/test_socket.h"

#include <algorithm>
#include <memory>
#include <string>
#include <utility>
#include <vector>

// The socket of a selector. It keeps its items in order, each with a socket that can be reached as soon as it
// is added. As with the widgets, a removed item lives on for a while, and all go when the selector is hidden.
template <class ItemSocket>
class TestSelectorOf : public TestSocket
{
public:
    TestSelectorOf(RuntimeIf& runtime, const std::string& name)
        : TestSocket(runtime, name), m_runtime(runtime)
    {
    }

    void Hide()
    {
        TestSocket::Hide();
        RemoveItems({});
    }
    std::string Items() const // "a,b"
    {
        std::string names;
        for (const auto& [name, socket] : m_items)
            names += (names.empty() ? "" : ",") + name;
        return names;
    }
    ItemSocket& Item(const std::string& name) { return *Find(name)->second; }

    bool SetValue(const std::string& key, const std::string& value) override
    {
        const std::string name = value.substr(0, value.find(','));
        if (key == nAddItem && Find(name) == m_items.end()) {
            const std::string before = name.size() < value.size() ? value.substr(name.size() + 1) : "";
            m_items.emplace(Find(before), name,
                            std::make_unique<ItemSocket>(m_runtime, GetShortName() + '.' + name, false));
        } else if (key == nRemoveItem || key == nRemoveAll) {
            RemoveItems(name);
        }
        return TestSocket::SetValue(key, value);
    }
    PfSocketIf* GetChildSocket(const std::string& name) override
    {
        const auto found = Find(name);
        return found == m_items.end() ? nullptr : found->second.get();
    }

private:
    using Items_t = std::vector<std::pair<std::string, std::unique_ptr<ItemSocket>>>;

    typename Items_t::iterator Find(const std::string& name)
    {
        return std::ranges::find(m_items, name, &Items_t::value_type::first);
    }
    void RemoveItems(const std::string& name) // all without a name
    {
        const auto gone = std::stable_partition(m_items.begin(), m_items.end(), [&name](const auto& item) {
            return !name.empty() && item.first != name;
        });
        std::move(gone, m_items.end(), std::back_inserter(m_removed));
        m_items.erase(gone, m_items.end());
    }

    RuntimeIf& m_runtime;
    Items_t m_items;
    Items_t m_removed;
};

using TestSelector = TestSelectorOf<TestSocket>;

#endif
