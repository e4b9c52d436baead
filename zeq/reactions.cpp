#include "zeq/reactions.h"

#include "zeq/agenda.h"
#include "zeq/commands.h"
#include "zeq/interactor.h"
#include "zeq/places.h"

#include <limits>
#include <map>
#include <optional>
#include <stdexcept>

namespace zeq {

namespace {

struct Reaction
{
    std::string line;
    std::string name, operation;
    std::optional<std::string> argument; // none: any
    std::int16_t refusal = 0;
    std::string command;
    Origin origin = Within::Now();
};

struct Delayed
{
    std::string line;
    Appointment due;
};

std::vector<Reaction>& AllReactions()
{
    static auto& reactions = *new std::vector<Reaction>;
    return reactions;
}

std::map<std::uint64_t, Delayed>& AllDelayed()
{
    static auto& delayed = *new std::map<std::uint64_t, Delayed>;
    return delayed;
}

std::string WithArgument(std::string command, const std::string& argument)
{
    for (std::size_t at = command.find('$'); at != command.npos; at = command.find('$', at + argument.size()))
        command.replace(at, 1, argument);
    return command;
}

} // namespace

Reactions ReactionsTo(std::string_view name, std::string_view operation, const std::string& argument)
{
    // Nobody sees the blanks behind a text, and a name of blanks is none.
    const std::string said = argument.substr(0, argument.find_last_not_of(' ') + 1);
    Reactions found;
    for (const Reaction& reaction : AllReactions()) {
        if (reaction.name != name || reaction.operation != operation ||
            reaction.argument.value_or(said) != said)
            continue;
        if (reaction.refusal == 0)
            found.commands.emplace_back(WithArgument(reaction.command, argument), reaction.origin);
        else if (found.refusal == 0)
            found.refusal = reaction.refusal;
    }
    return found;
}

void AddReaction(std::string_view rest)
{
    Reaction reaction;
    reaction.line = "on " + std::string(rest);
    reaction.name = TakeWord(rest);
    reaction.operation = TakeWord(rest);
    const InteractorPtr iact = FindInteractor(reaction.name);
    if (!iact)
        throw std::invalid_argument("unknown interactor");
    if (!HasWord(iact->kind->requests, reaction.operation))
        throw std::invalid_argument("this kind has no such request");

    constexpr std::string_view kDo = " do ";
    if (rest.starts_with(kDo.substr(1))) {
        rest.remove_prefix(kDo.size() - 1);
    } else {
        const std::size_t end = rest.find(kDo);
        if (end == rest.npos)
            throw std::invalid_argument("\"do\" expected");
        reaction.argument = rest.substr(0, end);
        rest.remove_prefix(end + kDo.size());
    }

    reaction.command = rest;
    if (TakeWord(rest) != "refuse")
        CheckCommand(reaction.command);
    else if (reaction.refusal = ReadCode(rest, -1); reaction.refusal == 0)
        throw std::invalid_argument("0 is no refusal");
    AllReactions().push_back(std::move(reaction));
}

void AddDelayed(std::string_view rest)
{
    static std::uint64_t last = 0;
    const std::string line = "after " + std::string(rest);
    const int ms = ReadNumber(Resolve(TakeWord(rest)), 0, std::numeric_limits<int>::max());
    CheckCommand(rest);
    const std::uint64_t number = ++last;
    const Appointment due = Schedule(ms, [number, command = std::string(rest), origin = Within::Now()] {
        AllDelayed().erase(number);
        const Within scope(origin);
        CarryOutOrTell(command);
        return true;
    });
    AllDelayed().emplace(number, Delayed{line, due});
}

void Forget(std::string_view line)
{
    std::erase_if(AllReactions(), [line](const Reaction& reaction) { return reaction.line == line; });
    std::erase_if(AllDelayed(), [line](const auto& entry) {
        if (entry.second.line != line)
            return false;
        Cancel(entry.second.due);
        return true;
    });
}

void ForgetReactions()
{
    AllReactions().clear();
    for (const auto& [number, delayed] : AllDelayed())
        Cancel(delayed.due);
    AllDelayed().clear();
}

} // namespace zeq
