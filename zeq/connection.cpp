#include "zeq/connection.h"

#include "zeq/agenda.h"

#include <unordered_map>
#include <utility>

namespace zeq {

namespace {

struct Ports
{
    std::unordered_map<Connection::Number, Connection> connections;
    std::unordered_map<const cltp*, Connection::Number> byPort;
    std::unordered_map<std::string, std::vector<Connection::Number>> byName;
    Connection::Number last = 0;
};

// Never destroyed: static destructors of the users still end their ports.
Ports& ThePorts()
{
    static Ports& ports = *new Ports;
    return ports;
}

} // namespace

void NameList::Add(const std::string& name)
{
    if (m_known.insert(name).second)
        m_names.push_back(name);
}

std::vector<std::string> NameList::Take()
{
    m_known.clear();
    return std::exchange(m_names, {});
}

Connection* Attach(const cltpspec* spec, void* object, cltp* port)
{
    Ports& ports = ThePorts();
    const Connection::Number number = ++ports.last;
    const std::string name = str_text(&port->name);
    ports.byPort[port] = number;
    ports.byName[name].push_back(number);
    return &ports.connections
                .emplace(
                    number,
                    Connection{.number = number, .spec = spec, .object = object, .port = port, .name = name})
                .first->second;
}

void Detach(Connection::Number number)
{
    Ports& ports = ThePorts();
    const auto found = ports.connections.find(number);
    if (found == ports.connections.end())
        return;
    const auto named = ports.byName.find(found->second.name);
    std::erase(named->second, number);
    if (named->second.empty())
        ports.byName.erase(named);
    ports.byPort.erase(found->second.port);
    ports.connections.erase(found);
}

Connection* FindConnection(Connection::Number number)
{
    auto& connections = ThePorts().connections;
    const auto found = connections.find(number);
    return found == connections.end() ? nullptr : &found->second;
}

Connection* FindConnection(const cltp* port)
{
    const auto& byPort = ThePorts().byPort;
    const auto found = byPort.find(port);
    return found == byPort.end() ? nullptr : FindConnection(found->second);
}

std::vector<Connection::Number> Connections(std::string_view kind, const std::string& name)
{
    const auto& byName = ThePorts().byName;
    const auto named = byName.find(name);
    if (named == byName.end())
        return {};
    std::vector<Connection::Number> numbers = named->second;
    std::erase_if(numbers, [kind](auto number) { return FindConnection(number)->spec->kind != kind; });
    return numbers;
}

void Call(const Connection& client, Callback callback, const void* event)
{
    const Working working;
    if (const auto function = client.spec->*callback)
        function(client.object, client.spec, event);
}

} // namespace zeq
