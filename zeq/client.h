#pragma once

#include "zeq/geometry.h"
#include "zeq/text.h"

#include <cstdint>

struct datacont;
struct mrcrd;

/// The client's end of a connection: a member of the object that uses the interactor, at a fixed address
/// from `cltp_spec_init` to `cltp_spec_term`.
struct cltp
{
    str name;              ///< interactor name, written by the owner before it attaches
    unsigned status;       ///< low four bits: 0 = free
    std::int16_t response; ///< code of the request answered last: 0 = done
};

/// Describes one port of a class: the interactor kind, where the port lies in the object, and the functions
/// to be called. One static constant for each port; null = not wanted.
///
/// `object` is always a pointer to the very class that the functions cast to, never to one of its bases.
/// `event` is null except for the touch frame. An object may end inside any of its callbacks.
struct cltpspec
{
    using Callback = void (*)(void* object, const cltpspec* spec, const void* event);

    const char* kind;            ///< "istrfillin"
    cltp* (*port)(void* object); ///< finds the port in the object
    Callback open{}, close{}, respond{}, enable{}, list{}, state{}, value{}, cursor{}, sheetdim{},
        sheetoffs{}, sequence{}, seqinfo{}, data{}, key{}, pos{}, area{};
};

int cltp_spec_init(const cltpspec* spec, void* object); ///< makes the port, in the owner's constructor
int cltp_spec_term(const cltpspec* spec, void* object); ///< ends it and everything under way
int cltp_attach(const cltpspec* spec, void* object);    ///< -1 when the port is in use already
int cltp_detach(const cltpspec* spec, void* object);    ///< lets go, without a callback
int cltp_abort(const cltpspec* spec, void* object);     ///< cancels the requests that are out, stays attached

// Results are 0 for success and negative for failure. The requests are those calls that the respond callback
// answers later; all others, the getters, answer at once, and one that fails writes the empty value.
// Texts, lists and records passed in are copied during the call. Only the record of a query is kept by
// address: it is filled just before the response and not touched afterwards.

// Activator: open, close, respond, enable
int iactivator_register(const cltpspec* spec, void* object, const void* context);
int iactivator_unregister(const cltpspec* spec, void* object);
int iactivator_getEnable(const cltpspec* spec, void* object, unsigned* on);
int iactivator_activate(const cltpspec* spec, void* object);

// Pointer: open, close, respond, enable
int ipointer_register(const cltpspec* spec, void* object, const void* context);
int ipointer_unregister(const cltpspec* spec, void* object);
int ipointer_getEnable(const cltpspec* spec, void* object, unsigned* on);
int ipointer_deliver(const cltpspec* spec, void* object, const str* value);

// Display: open, close, respond, enable, value
int idisplay_register(const cltpspec* spec, void* object, const void* context);
int idisplay_unregister(const cltpspec* spec, void* object);
int idisplay_release(const cltpspec* spec, void* object);
int idisplay_suppress(const cltpspec* spec, void* object);
int idisplay_getEnable(const cltpspec* spec, void* object, unsigned* on);
int idisplay_getValue(const cltpspec* spec, void* object, datacont* out);

// String display: open, close, respond, enable, value (text or limits)
int istrdisplay_register(const cltpspec* spec, void* object, const void* context);
int istrdisplay_unregister(const cltpspec* spec, void* object);
int istrdisplay_release(const cltpspec* spec, void* object);
int istrdisplay_suppress(const cltpspec* spec, void* object);
int istrdisplay_getEnable(const cltpspec* spec, void* object, unsigned* on);
int istrdisplay_getValue(const cltpspec* spec, void* object, str* out);
int istrdisplay_getInfo(const cltpspec* spec, void* object, str* out); ///< minimum "," maximum; may be empty

// String fill-in: as the string display. A value callback always follows the response to `setValue`.
int istrfillin_register(const cltpspec* spec, void* object, const void* context);
int istrfillin_unregister(const cltpspec* spec, void* object);
int istrfillin_release(const cltpspec* spec, void* object);
int istrfillin_suppress(const cltpspec* spec, void* object);
int istrfillin_getEnable(const cltpspec* spec, void* object, unsigned* on);
int istrfillin_getValue(const cltpspec* spec, void* object, str* out);
int istrfillin_getInfo(const cltpspec* spec, void* object, str* out);
int istrfillin_setValue(const cltpspec* spec, void* object, const str* value);

// List browser: open, close, respond, enable, list, state, value, cursor. The state callback always follows
// a selection that was taken, the cursor callback a cursor that was taken.
int ilistbrowser_register(const cltpspec* spec, void* object, const void* context);
int ilistbrowser_unregister(const cltpspec* spec, void* object);
int ilistbrowser_release(const cltpspec* spec, void* object);
int ilistbrowser_suppress(const cltpspec* spec, void* object, int destroyed); ///< the flag changes nothing
int ilistbrowser_getEnable(const cltpspec* spec, void* object, unsigned* on);
int ilistbrowser_getItemlist(const cltpspec* spec, void* object, mstr* items);
int ilistbrowser_getListdiff(const cltpspec* spec, void* object, mstr* added, mstr* removed);
int ilistbrowser_getValuediff(const cltpspec* spec, void* object, mstr* items);
int ilistbrowser_getStatediff(const cltpspec* spec, void* object, mstr* items);
int ilistbrowser_queryvalue(const cltpspec* spec, void* object, const mstr* items, const str* table,
                            mrcrd* rows);
int ilistbrowser_querystate(const cltpspec* spec, void* object, const mstr* items, mrcrd* rows);
int ilistbrowser_select(const cltpspec* spec, void* object, const str* names); ///< joined by ","
int ilistbrowser_selectall(const cltpspec* spec, void* object, int on);
int ilistbrowser_getCursor(const cltpspec* spec, void* object, str* item); ///< empty = after the last item
int ilistbrowser_setCursor(const cltpspec* spec, void* object, const str* item);

// Sheet: open, close, respond, enable, list, state, value, sheetdim, sheetoffs. The value callback always
// follows an `updatevalue` that was taken.
int isheet_register(const cltpspec* spec, void* object, const void* context);
int isheet_unregister(const cltpspec* spec, void* object);
int isheet_release(const cltpspec* spec, void* object);
int isheet_suppress(const cltpspec* spec, void* object);
int isheet_getEnable(const cltpspec* spec, void* object, unsigned* on);
int isheet_getItemlist(const cltpspec* spec, void* object, mstr* items);
int isheet_getValuediff(const cltpspec* spec, void* object, mstr* items);
int isheet_getStatediff(const cltpspec* spec, void* object, mstr* items);
int isheet_queryvalue(const cltpspec* spec, void* object, const mstr* items, const str* table, mrcrd* rows);
int isheet_querystate(const cltpspec* spec, void* object, const mstr* items, mrcrd* rows);
int isheet_select(const cltpspec* spec, void* object, const str* names);
int isheet_selectall(const cltpspec* spec, void* object, int on);
int isheet_getSheetdim(const cltpspec* spec, void* object, dpnt* size);
int isheet_getSheetoffs(const cltpspec* spec, void* object, double* x);
int isheet_getCylwidth(const cltpspec* spec, void* object, double* width);
int isheet_updatevalue(const cltpspec* spec, void* object, const mrcrd* rows);

// Sequence viewer: open, close, respond, sequence (entries were added), seqinfo, data (entries were replaced)
int iseqviewer_register(const cltpspec* spec, void* object, const void* context);
int iseqviewer_unregister(const cltpspec* spec, void* object);
int iseqviewer_release(const cltpspec* spec, void* object);
int iseqviewer_suppress(const cltpspec* spec, void* object);
int iseqviewer_getEnable(const cltpspec* spec, void* object, unsigned* on);
int iseqviewer_getFirst(const cltpspec* spec, void* object, int* first); ///< number of the oldest entry
int iseqviewer_getLast(const cltpspec* spec, void* object, int* last);   ///< number after the newest entry
/// The entries up to `to`, without that one.
int iseqviewer_query(const cltpspec* spec, void* object, int from, int to, mrcrd* rows);
int iseqviewer_getSeqlist(const cltpspec* spec, void* object, mstr* fields);
int iseqviewer_getSeqdiff(const cltpspec* spec, void* object, mstr* fields);
int iseqviewer_getSeqinfo(const cltpspec* spec, void* object, mrcrd* info);

// Digital output: open, close, respond, state. Digital input: open, close, state.
// Analogue input: open, close, value
int idigout_setState(const cltpspec* spec, void* object, unsigned on);
int idigout_getState(const cltpspec* spec, void* object, unsigned* on);
int idigin_getState(const cltpspec* spec, void* object, unsigned* state);
int ianain_getValue(const cltpspec* spec, void* object, double* value);

struct touchkey
{
    std::int16_t key;
    std::uint32_t state; ///< 0 = released
};

// Touch frame: open, close, respond, key, pos, area; the last three only between an answered `enable(1)` and
// `enable(0)`. Their events live as long as the callback.
int itouchframe_enable(const cltpspec* spec, void* object, int on);
int itouchframe_posgrab_enable(const cltpspec* spec, void* object, int on);
int itouchframe_led_change(const cltpspec* spec, void* object, short led, unsigned on);
const touchkey* itouchframe_getKeyState(const cltpspec* spec, const void* event);
const dpnt* itouchframe_getPos(const cltpspec* spec, const void* event);
const drect* itouchframe_getArea(const cltpspec* spec, const void* event);
