#pragma once

#include <algorithm>
#include <cstddef>
#include <vector>

// An ordered list of clients that may change, or go, while they are being called. It owns nobody, and a
// client may stand in it more than once.
template <class Client>
class ClientList
{
public:
    ClientList() = default;
    ClientList(const ClientList&) = delete;
    ClientList& operator=(const ClientList&) = delete;

    ~ClientList()
    {
        for (Pass* pass = m_innermost; pass; pass = pass->outer)
            pass->list = nullptr;
    }

    void Append(Client* client)
    {
        m_clients.push_back(client);
        for (Pass* pass = m_innermost; pass; pass = pass->outer)
            if (pass->newToo)
                ++pass->end;
    }

    void Prepend(Client* client)
    {
        m_clients.insert(m_clients.begin(), client);
        for (Pass* pass = m_innermost; pass; pass = pass->outer) {
            ++pass->next;
            ++pass->end;
        }
    }

    // Removes the client's first entry; false when it has none.
    bool Remove(Client* client)
    {
        const auto entry = std::ranges::find(m_clients, client);
        if (entry == m_clients.end())
            return false;
        const auto index = static_cast<std::size_t>(entry - m_clients.begin());
        m_clients.erase(entry);
        for (Pass* pass = m_innermost; pass; pass = pass->outer) {
            if (index < pass->next)
                --pass->next;
            if (index < pass->end)
                --pass->end;
        }
        return true;
    }

    bool Contains(const Client* client) const
    {
        return std::ranges::find(m_clients, client) != m_clients.end();
    }
    bool IsEmpty() const { return m_clients.empty(); }

    // Calls call(client) for each client in order. A call may change the list, start a further pass or delete
    // the list, which ends all its passes. A client removed meanwhile is not called any more; a new one waits
    // for the next pass unless newToo is set and it was appended.
    template <class Call>
    void ForEach(Call call, bool newToo = false)
    {
        Pass pass(*this, newToo);
        while (pass.list && pass.next < pass.end)
            call(m_clients[pass.next++]);
    }

private:
    struct Pass
    {
        Pass(ClientList& owner, bool takesNew)
            : list(&owner), outer(owner.m_innermost), end(owner.m_clients.size()), newToo(takesNew)
        {
#pragma GCC diagnostic push
// ~Pass takes the address back unless the list is gone, which GCC 12 doesn't see.
#pragma GCC diagnostic ignored "-Wdangling-pointer"
            owner.m_innermost = this;
#pragma GCC diagnostic pop
        }
        ~Pass()
        {
            if (list)
                list->m_innermost = outer;
        }
        Pass(const Pass&) = delete;
        Pass& operator=(const Pass&) = delete;

        ClientList* list; // null once the list is gone
        Pass* outer;
        std::size_t next = 0;
        std::size_t end;
        bool newToo;
    };

    std::vector<Client*> m_clients;
    Pass* m_innermost = nullptr;
};
