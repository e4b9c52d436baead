#pragma once

#include "zeq/connection.h"
#include "zeq/items.h"

#include <cstdint>
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct mrcrd;

// The simulated machine's interactors. For the machine layer's own files.
namespace zeq {

struct Kind
{
    std::string_view name;
    std::string_view requests; ///< their names, separated by blanks
    bool reportsAtOnce;        ///< data callbacks come from open to close, without a request
};

/// Something that a client asked for and that is not answered yet.
struct Request
{
    std::uint64_t number;
    Connection::Number client;
    std::string_view operation;
    std::vector<std::string> arguments;
    std::vector<Row> update;          ///< what `updatevalue` brings
    mrcrd* rows;                      ///< of a query: not touched before the answer
    unsigned ends;                    ///< `Connection::ends` at the time of the request
    std::optional<std::int16_t> code; ///< set: to be answered now
    bool cancelled = false;

    std::string Argument() const; ///< all of them, as they are recorded
};

/// The entries of a sequence viewer.
struct Sequence
{
    int first = 0;
    std::deque<Row> entries;
    std::vector<std::string> fields; ///< offered
    Row info;

    int End() const { return first + static_cast<int>(entries.size()); }
};

struct Interactor
{
    std::string name;
    const Kind* kind;
    bool open = false;

    std::map<std::string, std::string, std::less<>> values; ///< what was set, by key
    Items items;
    Sequence sequence;

    std::string cellFillin;     ///< of a list browser: shows the cell selected last
    std::string cellList, cell; ///< of such a fill-in: what it shows

    std::deque<Request> waiting;
    Request* answered = nullptr; ///< the one whose answer is under way
    bool held = false;

    const std::string& Value(std::string_view key) const; ///< what was set, else the key's first value
};

/// An interactor is shared with the answer that is under way: a reaction to the request may remove it.
using InteractorPtr = std::shared_ptr<Interactor>;

InteractorPtr FindInteractor(std::string_view name);                ///< null: none
Interactor* InteractorOf(const Connection& client);                 ///< null: none of this name and kind
void AddInteractor(std::string_view kind, const std::string& name); ///< closed; throws std::invalid_argument
void RemoveInteractor(const std::string& name);
void RemoveInteractors();

void Open(Interactor& iact);
void Close(Interactor& iact);
void OpenLater(const Connection& client); ///< tells a new client that its interactor is open

/// Stores a value without telling anybody; throws std::invalid_argument when the kind has no such key or the
/// key no such value. Returns the callback that reports it.
Callback Store(Interactor& iact, std::string_view key, const std::string& value);
void Set(Interactor& iact, std::string_view key, const std::string& value); ///< with its callback

/// Calls all clients that are to hear of a change, in the order in which they attached. The names of items
/// whose values or states changed enter the clients' differences.
void Report(const Interactor& iact, Callback callback, const std::vector<std::string>& changed = {});

} // namespace zeq
