#include "zeq/machine.h"

#include "zeq/agenda.h"
#include "zeq/answer.h"
#include "zeq/commands.h"
#include "zeq/file.h"
#include "zeq/interactor.h"
#include "zeq/picture.h"
#include "zeq/places.h"
#include "zeq/reactions.h"
#include "zeq/value.h"

#include <algorithm>
#include <cstdio>
#include <deque>
#include <iterator>
#include <limits>
#include <optional>
#include <stdexcept>

namespace zeq {

namespace {

constexpr int kMostInt = std::numeric_limits<int>::max();

// A demonstration may run for weeks: of more requests and entries than these the oldest go.
constexpr std::size_t kMostKept = 100'000;

// Says already which line is wrong.
struct WrongLine : std::invalid_argument
{
    using std::invalid_argument::invalid_argument;
};

struct Protocol
{
    std::deque<std::string> requests;
    std::string file; // empty: no log
    std::FILE* log = nullptr;
};

// Never destroyed: static destructors may still send requests.
Protocol& TheProtocol()
{
    static Protocol& protocol = *new Protocol;
    return protocol;
}

void ExpectEnd(std::string_view rest)
{
    if (!rest.empty())
        throw std::invalid_argument("too many words");
}

InteractorPtr TakeInteractor(std::string_view& rest)
{
    if (InteractorPtr iact = FindInteractor(TakeWord(rest)))
        return iact;
    throw std::invalid_argument("unknown interactor");
}

// The interactor that is the command's only argument.
InteractorPtr OnlyInteractor(std::string_view rest)
{
    const InteractorPtr iact = TakeInteractor(rest);
    ExpectEnd(rest);
    return iact;
}

void Expect(const Interactor& iact, std::string_view kinds)
{
    if (!HasWord(kinds, iact.kind->name))
        throw std::invalid_argument("not for this kind of interactor");
}

void New(std::string_view rest)
{
    const std::string kind = TakeWord(rest), name = TakeWord(rest);
    if (!rest.empty() && rest != "closed")
        throw std::invalid_argument("only \"closed\" can follow the name");
    AddInteractor(kind, name);
    if (rest.empty())
        Open(*FindInteractor(name));
}

void SetKey(std::string_view rest)
{
    const InteractorPtr iact = TakeInteractor(rest);
    const std::string key = TakeWord(rest), value(rest);
    Set(*iact, key, key == "image" ? PictureName(Within::Folder(), value) : value);
}

void CopyValue(std::string_view rest)
{
    const std::string from = TakeWord(rest), to = TakeWord(rest);
    ExpectEnd(rest);
    WritePlace(to, ReadPlace(from));
}

void SetRows(std::string_view rest)
{
    const InteractorPtr iact = TakeInteractor(rest);
    Expect(*iact, "ilistbrowser isheet iseqviewer");
    const std::string table = TakeWord(rest), item = Resolve(TakeWord(rest));
    if (table.empty() || item.empty())
        throw std::invalid_argument("table and item expected");
    std::vector<Row> rows = ReadRows(rest);
    for (Row& row : rows) {
        row.folder = Within::Folder();
        for (const auto& [field, value] : row.Fields())
            row.Set(field, ResolveParts(value));
    }

    if (iact->kind->name == "iseqviewer") {
        if (table != "info" || item != "-" || rows.size() > 1)
            throw std::invalid_argument("a sequence viewer has one row: info -");
        iact->sequence.info = rows.empty() ? Row() : rows.front();
        Report(*iact, &cltpspec::seqinfo);
        return;
    }
    const bool state = table == "state";
    if (state)
        iact->items.SetStates(item, std::move(rows));
    else
        iact->items.SetValues(table == "-" ? "" : table, item, std::move(rows));
    if (!iact->items.Owner(item).empty()) // an item that isn't there yet comes with its rows
        Report(*iact, state ? &cltpspec::state : &cltpspec::value, {item});
}

void MakeCells(std::string_view rest)
{
    const InteractorPtr list = TakeInteractor(rest), fillin = OnlyInteractor(rest);
    Expect(*list, "ilistbrowser");
    Expect(*fillin, "istrfillin");
    list->items.MakeCells();
    list->cellFillin = fillin->name;
}

// Appends `FIELD=V,V,V ...`; returns the number of new entries.
std::size_t AppendEntries(Sequence& sequence, std::string_view text)
{
    const std::vector<Row> columns = ReadRows(text);
    if (columns.size() > 1)
        throw std::invalid_argument("entries have no \"/\"");
    if (columns.empty())
        return 0;
    std::vector<Row> entries;
    for (const auto& [field, values] : columns.front().Fields()) {
        std::vector<std::string> parts = Split(ResolveParts(values));
        entries.resize(std::max(entries.size(), parts.size()));
        for (std::size_t i = 0; i < parts.size(); ++i)
            entries[i].Set(field, std::move(parts[i]));
    }
    if (entries.size() > static_cast<std::size_t>(std::int64_t{kMostInt} - sequence.End()))
        throw std::invalid_argument("the entries' numbers are too large");
    for (const auto& [field, values] : columns.front().Fields())
        if (std::ranges::find(sequence.fields, field) == sequence.fields.end())
            sequence.fields.push_back(field);
    std::ranges::move(entries, std::back_inserter(sequence.entries));
    for (; sequence.entries.size() > kMostKept; ++sequence.first)
        sequence.entries.pop_front();
    return entries.size();
}

void ReplaceEntries(std::string_view rest)
{
    const InteractorPtr iact = TakeInteractor(rest);
    Expect(*iact, "iseqviewer");
    Sequence sequence;
    sequence.first = ReadNumber(TakeWord(rest), 0, kMostInt);
    AppendEntries(sequence, rest);
    sequence.info = std::move(iact->sequence.info);
    iact->sequence = std::move(sequence);
    Report(*iact, &cltpspec::data);
}

void AddEntries(std::string_view rest)
{
    const InteractorPtr iact = TakeInteractor(rest);
    Expect(*iact, "iseqviewer");
    if (AppendEntries(iact->sequence, rest) > 0)
        Report(*iact, &cltpspec::sequence);
}

void Log(std::string_view rest)
{
    Protocol& protocol = TheProtocol();
    if (rest.empty())
        throw std::invalid_argument("a file expected");
    if (rest == protocol.file) // a script that runs again goes on with its log
        return;
    std::FILE* const log = rest == "-" ? stdout : std::fopen(std::string(rest).c_str(), "w");
    if (!log)
        throw std::invalid_argument("the file can't be written");
    if (protocol.log && protocol.log != stdout)
        std::fclose(protocol.log);
    protocol.log = log;
    protocol.file = rest;
}

void CarryOutLines(std::string_view text, const std::string& file)
{
    const std::string place = file.empty() ? "line " : file + ':';
    for (int number = 1; !text.empty(); ++number) {
        const std::size_t end = text.find('\n');
        std::string_view line = text.substr(0, end);
        text.remove_prefix(end == text.npos ? text.size() : end + 1);
        if (line.ends_with('\r'))
            line.remove_suffix(1);
        line.remove_prefix(std::min(line.find_first_not_of(" \t"), line.size()));
        if (line.empty() || line.starts_with('#'))
            continue;
        const Within scope({file, number});
        try {
            CarryOut(std::string(line));
        } catch (const WrongLine&) {
            throw;
        } catch (const std::invalid_argument& error) {
            throw WrongLine(place + std::to_string(number) + ": " + error.what() + ": " + std::string(line));
        }
    }
}

void Run(std::string_view rest)
{
    constexpr int kMostNested = 20;
    static int nested = 0;
    const std::filesystem::path path = Within::Folder() / rest;
    const std::string file = path.string();
    const std::optional<std::string> text = ReadFile(file);
    if (!text)
        throw std::invalid_argument("the file can't be read");
    if (nested == kMostNested)
        throw std::invalid_argument("files run each other without end");
    const struct Nested
    {
        Nested() { ++nested; }
        ~Nested() { --nested; }
    } mark;
    // The byte-order mark that some editors write would hide the first command.
    CarryOutLines(std::string_view(*text).substr(text->starts_with("\xef\xbb\xbf") ? 3 : 0), file);
}

void Reset(std::string_view rest)
{
    ExpectEnd(rest);
    ForgetReactions();
    RemoveInteractors();
    ForgetPictures();
    TheProtocol().requests.clear();
}

constexpr struct
{
    std::string_view word;
    void (*carryOut)(std::string_view rest);
} kCommands[] = {
    {"new", New},
    {"open", [](std::string_view rest) { Open(*OnlyInteractor(rest)); }},
    {"close", [](std::string_view rest) { Close(*OnlyInteractor(rest)); }},
    {"remove", [](std::string_view rest) { RemoveInteractor(OnlyInteractor(rest)->name); }},
    {"set", SetKey},
    {"copy", CopyValue},
    {"let", Reckon},
    {"row", SetRows},
    {"cells", MakeCells},
    {"seq", ReplaceEntries},
    {"add", AddEntries},
    {"hold", [](std::string_view rest) { Hold(*OnlyInteractor(rest)); }},
    {"answer",
     [](std::string_view rest) {
         const InteractorPtr iact = TakeInteractor(rest);
         AnswerOldest(iact, ReadCode(rest, 0));
     }},
    {"free", [](std::string_view rest) { Free(OnlyInteractor(rest)); }},
    {"on", AddReaction},
    {"after", AddDelayed},
    {"forget", Forget},
    {"log", Log},
    {"run", Run},
    {"reset", Reset},
};

auto FindCommand(std::string_view command)
{
    const std::string word = TakeWord(command);
    return std::ranges::find_if(kCommands, [&](const auto& known) { return known.word == word; });
}

} // namespace

void CarryOut(const std::string& command)
{
    CheckCommand(command);
    std::string_view rest = command;
    TakeWord(rest);
    FindCommand(command)->carryOut(rest);
}

void CarryOutOrTell(const std::string& command) noexcept
{
    try {
        CarryOut(command);
    } catch (const WrongLine& error) {
        std::fprintf(stderr, "zeq: %s\n", error.what());
    } catch (const std::exception& error) {
        const auto& [file, line] = Within::Now();
        const std::string place = file.empty() ? "" : file + ':' + std::to_string(line) + ": ";
        std::fprintf(stderr, "zeq: %s%s: %s\n", place.c_str(), error.what(), command.c_str());
    }
}

void CheckCommand(std::string_view command)
{
    if (FindCommand(command) == std::end(kCommands))
        throw std::invalid_argument("unknown command");
}

std::string TakeWord(std::string_view& text)
{
    const std::size_t end = std::min(text.find(' '), text.size());
    const std::string word(text.substr(0, end));
    text.remove_prefix(std::min(end + 1, text.size()));
    return word;
}

int ReadNumber(const std::string& word, int least, int most)
{
    std::int32_t number;
    const str text = Lend(word);
    if (str_to_int32(&text, &number) < 0 || number < least || number > most)
        throw std::invalid_argument("no number, or out of range: " + word);
    return number;
}

std::int16_t ReadCode(std::string_view word, std::int16_t otherwise)
{
    using Limits = std::numeric_limits<std::int16_t>;
    return word.empty()
               ? otherwise
               : static_cast<std::int16_t>(ReadNumber(std::string(word), Limits::min(), Limits::max()));
}

void Record(const std::string& request)
{
    Protocol& protocol = TheProtocol();
    protocol.requests.push_back(request);
    if (protocol.requests.size() > kMostKept)
        protocol.requests.pop_front();
    if (protocol.log) {
        std::fprintf(protocol.log, "zeq: %s\n", request.c_str());
        std::fflush(protocol.log);
    }
}

void machine(std::string_view commands)
{
    if (Working::Now())
        throw std::logic_error("zeq::machine() called inside a callback");
    CarryOutLines(commands, "");
}

std::vector<std::string> requests()
{
    auto& received = TheProtocol().requests;
    std::vector<std::string> taken(std::make_move_iterator(received.begin()),
                                   std::make_move_iterator(received.end()));
    received.clear();
    return taken;
}

} // namespace zeq
