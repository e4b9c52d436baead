#include "zeq/interactor.h"

#include "zeq/agenda.h"
#include "zeq/picture.h"
#include "zeq/value.h"

#include <algorithm>
#include <stdexcept>

namespace zeq {

namespace {

constexpr Kind kKinds[] = {
    {"iactivator", "register unregister activate", true},
    {"ipointer", "register unregister deliver", true},
    {"idisplay", "register unregister release suppress", false},
    {"istrdisplay", "register unregister release suppress", false},
    {"istrfillin", "register unregister release suppress setValue", false},
    {"ilistbrowser", "register unregister release suppress queryvalue querystate select selectall setCursor",
     false},
    {"isheet", "register unregister release suppress queryvalue querystate select selectall updatevalue",
     false},
    {"iseqviewer", "register unregister release suppress query", false},
    {"idigout", "setState", true},
    {"idigin", "", true},
    {"ianain", "", true},
    {"itouchframe", "enable posgrab_enable led_change", false},
};

// The values that a text can stand for.
template <class T, int (*kRead)(const str*, T*)>
bool Reads(const std::string& text, T& value)
{
    const str lent = Lend(text);
    return kRead(&lent, &value) >= 0;
}

bool ReadKey(const std::string& text, touchkey& key)
{
    const std::vector<std::string> parts = Split(text);
    return parts.size() == 2 && Reads<std::int16_t, str_to_int16>(parts[0], key.key) &&
           Reads<std::uint32_t, str_to_uint32>(parts[1], key.state);
}

bool IsText(const std::string&)
{
    return true;
}
bool IsFlag(const std::string& text)
{
    return text == "0" || text == "1";
}
bool IsPicture(const std::string& text)
{
    return Picture(text);
}

bool IsNumber(const std::string& text)
{
    double value;
    return Reads<double, str_to_double>(text, value);
}

bool IsLength(const std::string& text)
{
    double value;
    return Reads<double, str_to_double>(text, value) && value > 0;
}

bool IsSize(const std::string& text)
{
    dpnt size;
    return Reads<dpnt, str_to_dpnt>(text, size) && size.x > 0 && size.y > 0;
}

bool IsPoint(const std::string& text)
{
    dpnt point;
    return Reads<dpnt, str_to_dpnt>(text, point);
}

bool IsArea(const std::string& text)
{
    drect area;
    return Reads<drect, str_to_drect>(text, area);
}

bool IsKey(const std::string& text)
{
    touchkey key;
    return ReadKey(text, key);
}

struct Key
{
    std::string_view name;
    std::string_view kinds; ///< separated by blanks; empty: all
    std::string first;
    bool (*accepts)(const std::string& value);
    Callback report; ///< null: none
};

const std::vector<Key>& Keys()
{
    static const auto& keys = *new std::vector<Key>{
        {"enable", "iactivator ipointer idisplay istrdisplay istrfillin ilistbrowser isheet", "1", IsFlag,
         &cltpspec::enable},
        {"enable", "", "1", IsFlag, nullptr},
        {"fail", "", "0", IsFlag, nullptr},
        {"value", "istrdisplay istrfillin", "", IsText, &cltpspec::value},
        {"value", "ianain", "0", IsNumber, &cltpspec::value},
        {"info", "istrdisplay istrfillin", "", IsText, &cltpspec::value},
        {"image", "idisplay", "", IsPicture, &cltpspec::value},
        {"items", "ilistbrowser isheet", "", IsText, &cltpspec::list},
        {"cursor", "ilistbrowser", "", IsText, &cltpspec::cursor},
        {"dim", "isheet", "1,1", IsSize, &cltpspec::sheetdim},
        {"offs", "isheet", "0", IsNumber, &cltpspec::sheetoffs},
        {"cylwidth", "isheet", "1", IsLength, nullptr},
        {"state", "idigin idigout", "0", IsFlag, &cltpspec::state},
        {"key", "itouchframe", "", IsKey, &cltpspec::key},
        {"pos", "itouchframe", "", IsPoint, &cltpspec::pos},
        {"area", "itouchframe", "", IsArea, &cltpspec::area},
    };
    return keys;
}

const Key* FindKey(const Kind& kind, std::string_view name)
{
    const auto found = std::ranges::find_if(Keys(), [&](const Key& key) {
        return key.name == name && (key.kinds.empty() || HasWord(key.kinds, kind.name));
    });
    return found == Keys().end() ? nullptr : &*found;
}

std::map<std::string, InteractorPtr, std::less<>>& Interactors()
{
    static auto& interactors = *new std::map<std::string, InteractorPtr, std::less<>>;
    return interactors;
}

std::vector<Connection::Number> ClientsOf(const Interactor& iact)
{
    return Connections(iact.kind->name, iact.name);
}

// Calls the client unless it heard so already.
bool TellOpen(Connection::Number number)
{
    Connection* const client = FindConnection(number);
    const Interactor* const iact = client ? InteractorOf(*client) : nullptr;
    if (!iact || !iact->open || client->open)
        return false;
    client->open = true;
    client->reports = iact->kind->reportsAtOnce;
    Call(*client, &cltpspec::open);
    return true;
}

} // namespace

std::string Request::Argument() const
{
    std::string text;
    for (const std::string& argument : arguments)
        if (!argument.empty())
            (text += text.empty() ? "" : " ") += argument;
    return text;
}

const std::string& Interactor::Value(std::string_view key) const
{
    const auto found = values.find(key);
    return found == values.end() ? FindKey(*kind, key)->first : found->second;
}

InteractorPtr FindInteractor(std::string_view name)
{
    const auto found = Interactors().find(name);
    return found == Interactors().end() ? nullptr : found->second;
}

Interactor* InteractorOf(const Connection& client)
{
    const auto found = Interactors().find(client.name);
    return found == Interactors().end() || found->second->kind->name != client.spec->kind
               ? nullptr
               : found->second.get();
}

void AddInteractor(std::string_view kindName, const std::string& name)
{
    const auto kind = std::ranges::find(kKinds, kindName, &Kind::name);
    if (kind == std::end(kKinds))
        throw std::invalid_argument("unknown kind of interactor");
    if (name.empty() || Interactors().contains(name))
        throw std::invalid_argument("the name is empty or taken");
    auto iact = std::make_shared<Interactor>();
    iact->name = name;
    iact->kind = kind;
    Interactors().emplace(name, std::move(iact));
}

void RemoveInteractor(const std::string& name)
{
    if (const InteractorPtr iact = FindInteractor(name)) {
        Close(*iact);
        Interactors().erase(name);
    }
}

void RemoveInteractors()
{
    while (!Interactors().empty())
        RemoveInteractor(std::string(Interactors().begin()->first));
}

void Open(Interactor& iact)
{
    iact.open = true;
    for (const auto number : ClientsOf(iact))
        TellOpen(number);
}

void Close(Interactor& iact)
{
    iact.open = false;
    iact.waiting.clear();
    if (iact.answered)
        iact.answered->cancelled = true;

    // Closed for all of them before the first one hears of it.
    std::vector<Connection::Number> clients = ClientsOf(iact);
    std::erase_if(clients, [](auto number) { return !FindConnection(number)->open; });
    for (const auto number : clients) {
        Connection& client = *FindConnection(number);
        client.open = client.reports = false;
        client.items.clear();
        client.fields.clear();
        client.changedValues.Take();
        client.changedStates.Take();
    }
    for (const auto number : clients)
        if (const Connection* const client = FindConnection(number))
            Call(*client, &cltpspec::close);
}

void OpenLater(const Connection& client)
{
    Schedule(0, [number = client.number] { return TellOpen(number); });
}

Callback Store(Interactor& iact, std::string_view name, const std::string& value)
{
    const Key* const key = FindKey(*iact.kind, name);
    if (!key)
        throw std::invalid_argument("this kind has no such key");
    if (!key->accepts(value))
        throw std::invalid_argument("unreadable value");
    iact.values.insert_or_assign(std::string(name), value);
    if (name == "items")
        iact.items.SetNames(value);
    return key->report;
}

void Set(Interactor& iact, std::string_view key, const std::string& value)
{
    if (const Callback report = Store(iact, key, value))
        Report(iact, report);
}

void Report(const Interactor& iact, Callback callback, const std::vector<std::string>& changed)
{
    touchkey key{};
    dpnt pos{};
    drect area{};
    const void* event = nullptr;
    if (callback == &cltpspec::key && ReadKey(iact.Value("key"), key))
        event = &key;
    else if (callback == &cltpspec::pos && Reads<dpnt, str_to_dpnt>(iact.Value("pos"), pos))
        event = &pos;
    else if (callback == &cltpspec::area && Reads<drect, str_to_drect>(iact.Value("area"), area))
        event = &area;

    const std::vector<Connection::Number> clients = ClientsOf(iact);
    for (const auto number : clients) {
        Connection& client = *FindConnection(number);
        if (!client.open)
            continue;
        for (const std::string& name : changed)
            (callback == &cltpspec::state ? client.changedStates : client.changedValues).Add(name);
    }
    for (const auto number : clients) {
        const Connection* const client = FindConnection(number);
        if (client && (callback == &cltpspec::enable ? client->open : client->reports))
            Call(*client, callback, event);
    }
}

} // namespace zeq
