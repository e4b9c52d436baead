#pragma once

#include "zeq/client.h"

#include <cstdint>
#include <set>
#include <string>
#include <unordered_set>
#include <vector>

// The ports that are attached. For the machine layer's own files.
namespace zeq {

/// Names in the order in which they came, each once.
class NameList
{
public:
    void Add(const std::string& name);
    std::vector<std::string> Take(); ///< leaves it empty

private:
    std::vector<std::string> m_names;
    std::unordered_set<std::string> m_known;
};

/// An attached port, from `cltp_attach` to its detach. It may end inside any callback: look it up again
/// by its number after each.
struct Connection
{
    using Number = std::uint64_t;

    Number number; ///< grows with each attach, never used again
    const cltpspec* spec;
    void* object;
    cltp* port;
    std::string name;

    bool open = false;    ///< the client was told that the interactor is open
    bool reports = false; ///< data callbacks come
    unsigned ends = 0;    ///< how often the client ended the data callbacks

    // What the differences are made from.
    std::vector<std::string> items{};          ///< the list fetched last
    std::set<std::string> fields{};            ///< the fields of a sequence fetched so far
    NameList changedValues{}, changedStates{}; ///< since the last fetch
};

Connection* Attach(const cltpspec* spec, void* object, cltp* port);
void Detach(Connection::Number number);
Connection* FindConnection(Connection::Number number); ///< null: gone
Connection* FindConnection(const cltp* port);

/// The connections to an interactor in the order in which they attached.
std::vector<Connection::Number> Connections(std::string_view kind, const std::string& name);

using Callback = cltpspec::Callback cltpspec::*;
void Call(const Connection& client, Callback callback, const void* event = nullptr);

} // namespace zeq
