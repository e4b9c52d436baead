#include "zeq/answer.h"

#include "zeq/agenda.h"
#include "zeq/commands.h"
#include "zeq/reactions.h"
#include "zeq/value.h"

#include <algorithm>
#include <utility>

namespace zeq {

namespace {

// What a request changed, and the callback that reports it.
struct Change
{
    Callback callback = nullptr;
    std::vector<std::string> names{}; // of items
};

const std::string& First(const Request& request)
{
    return request.arguments.front();
}

int Number(const std::string& text)
{
    std::int32_t number = 0;
    const str lent = Lend(text);
    str_to_int32(&lent, &number);
    return number;
}

bool IsOutsideLimits(const Interactor& fillin, std::string text)
{
    if (text.starts_with('\\')) // the mark of a text that isn't to be translated
        text.erase(0, 1);
    const str info = Lend(fillin.Value("info")), number = Lend(text);
    dpnt limits;
    double value;
    if (str_to_dpnt(&info, &limits) < 0)
        return false; // there are none
    return str_to_double(&number, &value) < 0 || !(value >= limits.x && value <= limits.y);
}

// The list browser whose selected cell a fill-in shows, null: none.
InteractorPtr CellList(const Interactor& fillin)
{
    const InteractorPtr list = FindInteractor(fillin.cellList);
    return list && list->items.Cell(fillin.cell) ? list : nullptr;
}

void ShowCell(const Interactor& list, const std::string& name, const std::string* cell)
{
    const InteractorPtr fillin = FindInteractor(list.cellFillin);
    if (!fillin || (!cell && fillin->cellList != list.name))
        return;
    fillin->cellList = cell ? list.name : "";
    fillin->cell = name;
    if (cell)
        Set(*fillin, "value", std::string(*cell));
}

Change SetValue(Interactor& iact, const Request& request)
{
    if (const InteractorPtr list = CellList(iact))
        *list->items.Cell(iact.cell) = First(request);
    return {Store(iact, "value", First(request))};
}

Change SetCursor(Interactor& iact, const Request& request)
{
    return {Store(iact, "cursor", First(request))};
}

Change SetState(Interactor& iact, const Request& request)
{
    return {Store(iact, "state", First(request) == "0" ? "0" : "1")};
}

Change Select(Interactor& iact, const Request& request)
{
    const std::vector<std::string> names = Split(First(request));
    Change change{&cltpspec::state, iact.items.Select(names)};
    ShowCell(iact, First(request), names.size() == 1 ? iact.items.Cell(names.front()) : nullptr);
    return change;
}

Change SelectAll(Interactor& iact, const Request& request)
{
    Change change{&cltpspec::state, iact.items.SelectAll(First(request) != "0")};
    ShowCell(iact, {}, nullptr);
    return change;
}

Change UpdateValue(Interactor& iact, const Request& request)
{
    Change change{&cltpspec::value};
    for (const Row& row : request.update)
        if (iact.items.Update(row))
            change.names.push_back(*row.Find("ItemName"));
    return change;
}

// A position that nobody has touched yet comes with the touch.
Change GrabPosition(Interactor& iact, const Request& request)
{
    return {First(request) != "0" && iact.values.contains("pos") ? &cltpspec::pos : Callback()};
}

constexpr struct
{
    std::string_view operation;
    Change (*take)(Interactor& iact, const Request& request);
} kEffects[] = {
    {"setValue", SetValue},           {"setCursor", SetCursor},
    {"setState", SetState},           {"select", Select},
    {"selectall", SelectAll},         {"updatevalue", UpdateValue},
    {"posgrab_enable", GrabPosition},
};

Change TakeEffect(Interactor& iact, const Request& request)
{
    for (const auto& [operation, take] : kEffects)
        if (operation == request.operation)
            return take(iact, request);
    return {};
}

void FillRows(Interactor& iact, const Request& request)
{
    if (request.operation == "query") {
        const Sequence& sequence = iact.sequence;
        const int to = std::min(Number(request.arguments[1]), sequence.End());
        for (int at = std::max(Number(request.arguments[0]), sequence.first); at < to; ++at)
            AppendRow(*request.rows, sequence.entries[at - sequence.first]);
        return;
    }
    for (const std::string& name : Split(First(request)))
        for (const Row& row : request.operation == "querystate"
                                  ? iact.items.States(name)
                                  : iact.items.Values(request.arguments[1], name))
            AppendRow(*request.rows, row);
}

// The client reads everything anew after this, so its differences begin here.
void BeginReports(Connection& client, const Interactor& iact, const Request& request)
{
    client.reports = client.ends == request.ends;
    client.changedValues.Take();
    client.changedStates.Take();
    client.items = iact.items.Names();
    client.fields = {iact.sequence.fields.begin(), iact.sequence.fields.end()};
}

void Respond(Interactor& iact, const Request& request, std::int16_t code)
{
    Connection& client = *FindConnection(request.client);
    if (code == 0 &&
        (request.operation == "release" || (request.operation == "enable" && First(request) != "0")))
        BeginReports(client, iact, request);
    if (request.rows) {
        mrcrd_clear(request.rows);
        if (code == 0)
            FillRows(iact, request);
    }
    client.port->response = code;
    Call(client, &cltpspec::respond);
}

void Answer(Interactor& iact, const Request& request)
{
    const Reactions reactions = ReactionsTo(iact.name, request.operation, request.Argument());
    const bool entry = request.operation == "setValue";
    std::int16_t code = *request.code != 0 ? *request.code : reactions.refusal;
    if (code == 0 && entry && IsOutsideLimits(iact, First(request)))
        code = -1;

    Change change;
    InteractorPtr list; // whose cell changed with the fill-in
    if (code == 0) {
        change = TakeEffect(iact, request);
        list = entry ? CellList(iact) : nullptr;
        for (const auto& [command, origin] : reactions.commands) {
            const Within scope(origin);
            CarryOutOrTell(command);
        }
    }
    // Any client may have ended in the meantime, and a reaction may have closed the interactor.
    if (!request.cancelled)
        Respond(iact, request, code);
    if (code == 0) {
        if (change.callback)
            Report(iact, change.callback, change.names);
        if (list)
            Report(*list, &cltpspec::value, {list->items.Owner(iact.cell)});
    } else if (entry) {
        const Connection* const client = FindConnection(request.client);
        if (client && client->reports)
            Call(*client, &cltpspec::value);
    }
}

// Answers what has its code, from the oldest on. When a reaction comes here, the answer under way goes first.
void AnswerDecided(const InteractorPtr& iact)
{
    if (iact->answered)
        return;
    while (!iact->waiting.empty() && iact->waiting.front().code) {
        Request request = std::move(iact->waiting.front());
        iact->waiting.pop_front();
        const struct Mark
        {
            Interactor& iact;
            ~Mark() { iact.answered = nullptr; }
        } mark{*iact};
        iact->answered = &request;
        Answer(*iact, request);
    }
}

bool AnswerInTime(const std::string& name, std::uint64_t number)
{
    const InteractorPtr iact = FindInteractor(name);
    if (!iact || iact->held)
        return false;
    const auto request = std::ranges::find(iact->waiting, number, &Request::number);
    if (request == iact->waiting.end())
        return false;
    request->code = request->code.value_or(0);
    AnswerDecided(iact);
    return true;
}

} // namespace

int Ask(const char* kind, const cltpspec* spec, void* object, Question question)
{
    static std::uint64_t lastNumber = 0;
    Connection* const client = FindConnection(spec->port(object));
    Interactor* const iact = client && client->open ? InteractorOf(*client) : nullptr;
    if (!iact || iact->kind->name != kind)
        return -1;

    const std::string_view operation = question.operation;
    if (operation == "suppress" || operation == "unregister" ||
        (operation == "enable" && question.arguments.front() == "0")) {
        client->reports = false;
        ++client->ends;
    }
    Request& request = iact->waiting.emplace_back(
        Request{++lastNumber, client->number, operation, std::move(question.arguments),
                std::move(question.update), question.rows, client->ends, std::nullopt});
    Schedule(0, [name = iact->name, number = request.number] { return AnswerInTime(name, number); });
    const std::string argument = request.Argument();
    Record(iact->name + ' ' + std::string(operation) + (argument.empty() ? "" : ' ' + argument));
    return 0;
}

void Cancel(const Connection& client)
{
    Interactor* const iact = InteractorOf(client);
    if (!iact)
        return;
    std::erase_if(iact->waiting, [&](const Request& request) { return request.client == client.number; });
    if (iact->answered && iact->answered->client == client.number)
        iact->answered->cancelled = true;
}

void Hold(Interactor& iact)
{
    iact.held = true;
}

void AnswerOldest(InteractorPtr iact, std::int16_t code)
{
    const auto oldest =
        std::ranges::find_if(iact->waiting, [](const Request& request) { return !request.code; });
    if (oldest == iact->waiting.end())
        return;
    oldest->code = code;
    AnswerDecided(iact);
}

void Free(InteractorPtr iact)
{
    iact->held = false;
    for (Request& request : iact->waiting)
        request.code = request.code.value_or(0);
    AnswerDecided(iact);
}

} // namespace zeq
