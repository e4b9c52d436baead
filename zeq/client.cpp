/*
 * Turns the client's calls into requests to the machine layer or reads of an interactor's current
 * state. A port is made, attached, used and then detached or ended; connections are looked up by
 * the port's address. A request packs its operation and arguments as text into a `Question` and
 * returns as soon as `Ask` has taken or refused it; the answer comes through the respond callback.
 * The state getters go through a `Source`, which holds the interactor or null, and write an empty
 * value when it is null. Each connection also remembers which items and fields its client was told
 * of, and the list and field getters update that memory as they read.
 */
#include "zeq/client.h"

#include "zeq/answer.h"
#include "zeq/image.h"
#include "zeq/picture.h"
#include "zeq/record.h"
#include "zeq/value.h"

#include <algorithm>

using namespace zeq;

namespace {

// Only these bits decide whether `cltp_attach` refuses a port: a status of 1 is in use, while 0x10
// would count as free.
constexpr unsigned kInUse = 0xf; // of a port's status

// Lets go without a callback.
void End(const Connection& client)
{
    // `Cancel` needs the connection itself, so it goes before `Detach`, which lets go of it by
    // number.
    Cancel(client);
    Detach(client.number);
}

// What a getter reads from: null when it fails.
struct Source
{
    // May be set while `iact` is null, for example before the connection is open. Test `iact`
    // before using either: when it is set, so is this.
    Connection* client;
    Interactor* iact;

    // `kind` is the kind that the calling getter belongs to. A port attached to an `isheet`
    // therefore yields no source for `idisplay_getValue`, which then writes an empty picture and
    // returns -1.
    Source(const char* kind, const cltpspec* spec, void* object)
        : client(FindConnection(spec->port(object))), iact(nullptr)
    {
        if (client && client->open)
            iact = InteractorOf(*client);
        // An interactor whose "fail" value is "1" still exists but counts as no source, so its
        // last values are not handed out.
        if (iact && (iact->kind->name != kind || iact->Value("fail") == "1"))
            iact = nullptr;
    }
};

int Result(const Source& source)
{
    // Depends on the source alone: a getter called with a null output still tells by 0 or -1
    // whether the interactor can be read.
    return source.iact ? 0 : -1;
}

int GetText(const Source& source, std::string_view key, str* out)
{
    // Written on failure too, so that a text from an earlier call can't be mistaken for the
    // current one.
    if (out)
        str_assign(out, source.iact ? source.iact->Value(key).c_str() : "");
    return Result(source);
}

// Any value that its text form can be read into.
template <class T>
int Get(const Source& source, std::string_view key, int (*read)(const str*, T*), T* out)
{
    // Cleared before reading, so that without a source the caller finds 0 or an empty structure
    // instead of its old value.
    if (out)
        *out = T();
    if (out && source.iact) {
        const str text = Lend(source.iact->Value(key));
        // What `read` returns is not passed on: the getter's 0 means that there was a source, not
        // that its text held a number.
        read(&text, out);
    }
    return Result(source);
}

int GetNames(const Source& source, const std::vector<std::string>& names, mstr* out)
{
    // Callers pass an empty vector when there is no source, which empties the client's list on
    // failure.
    Assign(out, names);
    return Result(source);
}

int GetItemlist(const Source& source, mstr* items)
{
    // Becomes the state that `ilistbrowser_getListdiff` compares with next time. After a full list
    // of A and B, only later changes to those two names count as a difference.
    if (source.iact)
        source.client->items = source.iact->items.Names();
    return GetNames(source, source.iact ? source.client->items : std::vector<std::string>(), items);
}

// Names whose item has gone in the meantime are left out.
int GetDifference(const Source& source, NameList Connection::*changed, mstr* items)
{
    std::vector<std::string> names;
    if (source.iact) {
        // Taken only when there is a source, so a failed call leaves the collected names for the
        // next one. `changed` selects the value or the state list, and each is taken on its own.
        names = (source.client->*changed).Take();
        // If A and B have changed but B no longer has an owner, the client gets A alone. B is not
        // put back.
        std::erase_if(names, [&](const std::string& name) { return source.iact->items.Owner(name).empty(); });
    }
    return GetNames(source, names, items);
}

// Makes a copy that the `Question` can own, since the request is answered after the caller may
// have changed or freed its text.
std::string Text(const str* text)
{
    return str_text(text);
}

std::string Text(const mstr* names)
{
    str text;
    str_init(&text);
    mstr_tostr(names, &text);
    // Copied before `str_term` releases the text that `joined` is made from.
    const std::string joined = str_text(&text);
    str_term(&text);
    return joined;
}

} // namespace

// A new object may lie at the address of an earlier one, and a connection left from that one would
// be taken for its own. Hence the old connection is ended before the fields are set. The status
// must become 0, or leftover bits could make `cltp_attach` refuse the port.
int cltp_spec_init(const cltpspec* spec, void* object)
{
    cltp* const port = spec->port(object);
    if (const Connection* const stale = FindConnection(port)) // its object went without ending it
        End(*stale);
    str_init(&port->name);
    port->status = 0;
    port->response = 0;
    return 0;
}

int cltp_spec_term(const cltpspec* spec, void* object)
{
    // The result is ignored because a port without a connection gives -1 here, which is no failure
    // when ending. The name is released afterwards, once no connection refers to the port any
    // more.
    cltp_detach(spec, object);
    str_term(&spec->port(object)->name);
    return 0;
}

// Success means that a connection was made, not that it is open: getters return -1 until it is. A
// refused call leaves the existing connection as it was.
int cltp_attach(const cltpspec* spec, void* object)
{
    cltp* const port = spec->port(object);
    if (port->status & kInUse)
        return -1;
    port->status = 1;
    OpenLater(*Attach(spec, object, port));
    return 0;
}

int cltp_detach(const cltpspec* spec, void* object)
{
    cltp* const port = spec->port(object);
    // Reset even when no connection is found, so that the port can be attached again although this
    // call returns -1.
    port->status = 0;
    const Connection* const client = FindConnection(port);
    if (!client)
        return -1;
    End(*client);
    return 0;
}

// Leaves the status and the connection alone, unlike `cltp_detach`, so new requests can follow
// without attaching again. Returns 0 even if no request was out.
int cltp_abort(const cltpspec* spec, void* object)
{
    const Connection* const client = FindConnection(spec->port(object));
    if (!client)
        return -1;
    Cancel(*client);
    return 0;
}

// The calls that several kinds have alike.
#define ZEQ_REGISTER(KIND)                                                                                   \
    int KIND##_register(const cltpspec* spec, void* object, const void*)                                     \
    {                                                                                                        \
        return Ask(#KIND, spec, object, {"register"});                                                       \
    }                                                                                                        \
    int KIND##_unregister(const cltpspec* spec, void* object)                                                \
    {                                                                                                        \
        return Ask(#KIND, spec, object, {"unregister"});                                                     \
    }                                                                                                        \
    int KIND##_getEnable(const cltpspec* spec, void* object, unsigned* on)                                   \
    {                                                                                                        \
        return Get({#KIND, spec, object}, "enable", str_to_uint32, on);                                      \
    }
// Kept apart from `ZEQ_REGISTER` because activators and pointers register but have no release.
#define ZEQ_RELEASE(KIND)                                                                                    \
    int KIND##_release(const cltpspec* spec, void* object)                                                   \
    {                                                                                                        \
        return Ask(#KIND, spec, object, {"release"});                                                        \
    }
// Not for the list browser, whose suppress takes a further argument.
#define ZEQ_SUPPRESS(KIND)                                                                                   \
    int KIND##_suppress(const cltpspec* spec, void* object)                                                  \
    {                                                                                                        \
        return Ask(#KIND, spec, object, {"suppress"});                                                       \
    }
#define ZEQ_STRING(KIND)                                                                                     \
    int KIND##_getValue(const cltpspec* spec, void* object, str* out)                                        \
    {                                                                                                        \
        return GetText({#KIND, spec, object}, "value", out);                                                 \
    }                                                                                                        \
    int KIND##_getInfo(const cltpspec* spec, void* object, str* out)                                         \
    {                                                                                                        \
        return GetText({#KIND, spec, object}, "info", out);                                                  \
    }
// The kind serves as function prefix and as text, so `isheet` gives `isheet_select`, which asks
// for "isheet". In the queries the empty braces stand for `update`, so that `rows` lands in the
// member after it. `rows` is kept by address and has to outlive the request.
#define ZEQ_ITEMS(KIND)                                                                                      \
    int KIND##_getItemlist(const cltpspec* spec, void* object, mstr* items)                                  \
    {                                                                                                        \
        return GetItemlist({#KIND, spec, object}, items);                                                    \
    }                                                                                                        \
    int KIND##_getValuediff(const cltpspec* spec, void* object, mstr* items)                                 \
    {                                                                                                        \
        return GetDifference({#KIND, spec, object}, &Connection::changedValues, items);                      \
    }                                                                                                        \
    int KIND##_getStatediff(const cltpspec* spec, void* object, mstr* items)                                 \
    {                                                                                                        \
        return GetDifference({#KIND, spec, object}, &Connection::changedStates, items);                      \
    }                                                                                                        \
    int KIND##_queryvalue(const cltpspec* spec, void* object, const mstr* items, const str* table,           \
                          mrcrd* rows)                                                                       \
    {                                                                                                        \
        return Ask(#KIND, spec, object, {"queryvalue", {Text(items), Text(table)}, {}, rows});               \
    }                                                                                                        \
    int KIND##_querystate(const cltpspec* spec, void* object, const mstr* items, mrcrd* rows)                \
    {                                                                                                        \
        return Ask(#KIND, spec, object, {"querystate", {Text(items)}, {}, rows});                            \
    }                                                                                                        \
    int KIND##_select(const cltpspec* spec, void* object, const str* names)                                  \
    {                                                                                                        \
        return Ask(#KIND, spec, object, {"select", {Text(names)}});                                          \
    }                                                                                                        \
    int KIND##_selectall(const cltpspec* spec, void* object, int on)                                         \
    {                                                                                                        \
        return Ask(#KIND, spec, object, {"selectall", {std::to_string(on)}});                                \
    }

// Defines register, unregister and getEnable. The context argument of register is not used.
ZEQ_REGISTER(iactivator)

int iactivator_activate(const cltpspec* spec, void* object)
{
    return Ask("iactivator", spec, object, {"activate"});
}

ZEQ_REGISTER(ipointer)

int ipointer_deliver(const cltpspec* spec, void* object, const str* value)
{
    return Ask("ipointer", spec, object, {"deliver", {Text(value)}});
}

ZEQ_REGISTER(idisplay)
ZEQ_RELEASE(idisplay)
ZEQ_SUPPRESS(idisplay)

int idisplay_getValue(const cltpspec* spec, void* object, datacont* out)
{
    const Source source("idisplay", spec, object);
    // Only the picture in `out` is replaced. Without a source, null is passed in place of an
    // image.
    if (out)
        image_copy(&out->picture, source.iact ? Picture(source.iact->Value("image")) : nullptr);
    return Result(source);
}

ZEQ_REGISTER(istrdisplay)
ZEQ_RELEASE(istrdisplay)
ZEQ_SUPPRESS(istrdisplay)
ZEQ_STRING(istrdisplay)

ZEQ_REGISTER(istrfillin)
ZEQ_RELEASE(istrfillin)
ZEQ_SUPPRESS(istrfillin)
ZEQ_STRING(istrfillin)

int istrfillin_setValue(const cltpspec* spec, void* object, const str* value)
{
    // Don't read the text back on return from here: wait for the value callback that follows the
    // response.
    return Ask("istrfillin", spec, object, {"setValue", {Text(value)}});
}

ZEQ_REGISTER(ilistbrowser)
ZEQ_RELEASE(ilistbrowser)

int ilistbrowser_suppress(const cltpspec* spec, void* object, int destroyed)
{
    return Ask("ilistbrowser", spec, object, {"suppress", {std::to_string(destroyed)}});
}

ZEQ_ITEMS(ilistbrowser)

int ilistbrowser_getListdiff(const cltpspec* spec, void* object, mstr* added, mstr* removed)
{
    const Source source("ilistbrowser", spec, object);
    std::vector<std::string> come, gone;
    if (source.iact) {
        const Items& items = source.iact->items;
        // Holds the names as the client last got them, from here or from `getItemlist`. If it
        // knows A and B and the list is now B and C, `come` gets C and `gone` gets A. An item
        // removed and added again between two calls shows up in neither.
        const std::unordered_set<std::string> known(source.client->items.begin(), source.client->items.end());
        std::ranges::copy_if(items.Names(), std::back_inserter(come),
                             [&](const std::string& name) { return !known.contains(name); });
        std::ranges::copy_if(source.client->items, std::back_inserter(gone),
                             [&](const std::string& name) { return !items.IsListed(name); });
        // Must follow both comparisons, as `gone` is found from the old names. A second call right
        // after this one gives two empty lists.
        source.client->items = items.Names();
    }
    Assign(removed, gone);
    return GetNames(source, come, added);
}

int ilistbrowser_getCursor(const cltpspec* spec, void* object, str* item)
{
    const Source source("ilistbrowser", spec, object);
    // A cursor on an item that is no longer listed is reported as empty with result 0, the same as
    // a cursor after the last item. A failed call also writes an empty text, so only the result
    // tells them apart.
    const bool listed = source.iact && source.iact->items.IsListed(source.iact->Value("cursor"));
    if (item)
        str_assign(item, listed ? source.iact->Value("cursor").c_str() : "");
    return Result(source);
}

int ilistbrowser_setCursor(const cltpspec* spec, void* object, const str* item)
{
    return Ask("ilistbrowser", spec, object, {"setCursor", {Text(item)}});
}

ZEQ_REGISTER(isheet)
ZEQ_RELEASE(isheet)
ZEQ_SUPPRESS(isheet)
ZEQ_ITEMS(isheet)

int isheet_getSheetdim(const cltpspec* spec, void* object, dpnt* size)
{
    return Get({"isheet", spec, object}, "dim", str_to_dpnt, size);
}

int isheet_getSheetoffs(const cltpspec* spec, void* object, double* x)
{
    return Get({"isheet", spec, object}, "offs", str_to_double, x);
}

int isheet_getCylwidth(const cltpspec* spec, void* object, double* width)
{
    return Get({"isheet", spec, object}, "cylwidth", str_to_double, width);
}

int isheet_updatevalue(const cltpspec* spec, void* object, const mrcrd* rows)
{
    std::vector<Row> update = rows ? RowsOf(*rows) : std::vector<Row>();
    // Made before `update` is moved into the question. The request carries the same rows twice, as
    // text argument and as records; null `rows` gives an empty update.
    std::string text = WriteRows(update);
    return Ask("isheet", spec, object, {"updatevalue", {std::move(text)}, std::move(update)});
}

ZEQ_REGISTER(iseqviewer)
ZEQ_RELEASE(iseqviewer)
ZEQ_SUPPRESS(iseqviewer)

int iseqviewer_getFirst(const cltpspec* spec, void* object, int* first)
{
    const Source source("iseqviewer", spec, object);
    if (first)
        *first = source.iact ? source.iact->sequence.first : 0;
    return Result(source);
}

// One past the newest entry: a first of 5 and a last of 8 mean entries 5, 6 and 7. Both are 0 on
// failure.
int iseqviewer_getLast(const cltpspec* spec, void* object, int* last)
{
    const Source source("iseqviewer", spec, object);
    if (last)
        *last = source.iact ? source.iact->sequence.End() : 0;
    return Result(source);
}

// Takes the results of `getFirst` and `getLast` as they are, since `to` is excluded: 5 and 8 ask
// for entries 5 to 7.
int iseqviewer_query(const cltpspec* spec, void* object, int from, int to, mrcrd* rows)
{
    return Ask("iseqviewer", spec, object, {"query", {std::to_string(from), std::to_string(to)}, {}, rows});
}

int iseqviewer_getSeqlist(const cltpspec* spec, void* object, mstr* fields)
{
    const Source source("iseqviewer", spec, object);
    const std::vector<std::string> offered =
        source.iact ? source.iact->sequence.fields : std::vector<std::string>();
    // Adds to the known fields instead of replacing them, unlike the item list, so a field that
    // vanishes and returns is not reported as new by `getSeqdiff`.
    if (source.iact)
        source.client->fields.insert(offered.begin(), offered.end());
    return GetNames(source, offered, fields);
}

int iseqviewer_getSeqdiff(const cltpspec* spec, void* object, mstr* fields)
{
    const Source source("iseqviewer", spec, object);
    std::vector<std::string> unknown;
    // `insert` tests and records in one step, as its `second` is true only for a field not yet
    // known. With `a` known and `a`, `b` offered, the client gets `b`, and nothing on the next
    // call.
    if (source.iact)
        std::ranges::copy_if(
            source.iact->sequence.fields, std::back_inserter(unknown),
            [&](const std::string& field) { return source.client->fields.insert(field).second; });
    return GetNames(source, unknown, fields);
}

int iseqviewer_getSeqinfo(const cltpspec* spec, void* object, mrcrd* info)
{
    const Source source("iseqviewer", spec, object);
    // Cleared first because the info is appended: repeated calls leave one row instead of piling
    // up, and a failed call leaves none.
    mrcrd_clear(info);
    if (info && source.iact)
        AppendRow(*info, source.iact->sequence.info);
    return Result(source);
}

// Digital and analogue kinds have no register call: an attached and open port is enough.
int idigout_setState(const cltpspec* spec, void* object, unsigned on)
{
    return Ask("idigout", spec, object, {"setState", {std::to_string(on)}});
}

int idigout_getState(const cltpspec* spec, void* object, unsigned* on)
{
    return Get({"idigout", spec, object}, "state", str_to_uint32, on);
}

// A failed call writes 0, which can also be a real state, so check the result before using it.
int idigin_getState(const cltpspec* spec, void* object, unsigned* state)
{
    return Get({"idigin", spec, object}, "state", str_to_uint32, state);
}

int ianain_getValue(const cltpspec* spec, void* object, double* value)
{
    return Get({"ianain", spec, object}, "value", str_to_double, value);
}

int itouchframe_enable(const cltpspec* spec, void* object, int on)
{
    return Ask("itouchframe", spec, object, {"enable", {std::to_string(on)}});
}

int itouchframe_posgrab_enable(const cltpspec* spec, void* object, int on)
{
    return Ask("itouchframe", spec, object, {"posgrab_enable", {std::to_string(on)}});
}

// The argument order matters: LED 3 switched on is sent as "3", "1".
int itouchframe_led_change(const cltpspec* spec, void* object, short led, unsigned on)
{
    return Ask("itouchframe", spec, object, {"led_change", {std::to_string(led), std::to_string(on)}});
}

// To be used in the key callback alone: the cast can't tell which callback the event came from.
// The result points to the event itself, so copy what is needed after the callback.
const touchkey* itouchframe_getKeyState(const cltpspec*, const void* event)
{
    return static_cast<const touchkey*>(event);
}

// The same for the pos callback, whose event is a point.
const dpnt* itouchframe_getPos(const cltpspec*, const void* event)
{
    return static_cast<const dpnt*>(event);
}

// The same for the area callback, whose event is a rectangle.
const drect* itouchframe_getArea(const cltpspec*, const void* event)
{
    return static_cast<const drect*>(event);
}
