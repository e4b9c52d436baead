#pragma once

#include <utility>

#include "pf/cbi.h"
#include "zeq/client.h"

class IactRep;

// How the machine reaches a callback interface, and what every interactor of its kind can be asked.
struct IactKind
{
    cltpspec port;
    int (*enroll)(const cltpspec*, void*, const void* context) = nullptr; // null: there is no such request
    int (*unregister)(const cltpspec*, void*) = nullptr;
    int (*release)(const cltpspec*, void*) = nullptr;
    int (*suppress)(const cltpspec*, void*, int destroyed) = nullptr;
    int (*getEnable)(const cltpspec*, void*, unsigned* on) = nullptr;
};

// A client port, and whom its callbacks reach. Results are the machine's: 0, or negative when nothing was
// asked and no response will come.
class adaptBase
{
public:
    struct Callbacks; // from the machine to the target

    adaptBase(const adaptBase&) = delete;
    adaptBase& operator=(const adaptBase&) = delete;

    int Attach(const str& name); // -1: attached already, to the name that it keeps
    int Detach() { return Call(cltp_detach); }
    int Abort() { return Call(cltp_abort); } // cancels what is out

    int Register(const void* context) { return CallIf(m_kind.enroll, context); }
    int Unregister() { return CallIf(m_kind.unregister); }
    int Release() { return CallIf(m_kind.release); }
    int Suppress(bool destroyed) { return CallIf(m_kind.suppress, destroyed); }
    int GetEnable(unsigned* on) { return CallIf(m_kind.getEnable, on); }

    // A request of this port's kind.
    template <class... Parameter, class... Argument>
    int Call(int (*request)(const cltpspec*, void*, Parameter...), Argument... argument)
    {
        const int result = request(&m_kind.port, this, argument...);
        m_hasFailed |= result < 0;
        return result;
    }
    bool TakeFailure() { return std::exchange(m_hasFailed, false); } // of any call since the last of these

protected:
    adaptBase(const IactKind& kind, void* target, const IactRep* connection);
    ~adaptBase();

private:
    template <class Request, class... Argument>
    int CallIf(Request request, Argument... argument)
    {
        return request ? Call(request, argument...) : -1;
    }

    const IactKind& m_kind;
    void* const m_target;              // the callback interface that m_kind belongs to
    const IactRep* const m_connection; // null: data is always passed on
    cltp m_client;
    bool m_hasFailed = false;
};

class adaptDigoutBase : public adaptBase
{
public:
    int SetState(unsigned state) { return Call(idigout_setState, state); }
    int GetState(unsigned* state) { return Call(idigout_getState, state); }

protected:
    using adaptBase::adaptBase;
};

class adaptDiginBase : public adaptBase
{
public:
    int GetState(unsigned* state) { return Call(idigin_getState, state); }

protected:
    using adaptBase::adaptBase;
};

class adaptAnainBase : public adaptBase
{
public:
    int GetValue(double* value) { return Call(ianain_getValue, value); }

protected:
    using adaptBase::adaptBase;
};

class adaptPointerBase : public adaptBase
{
public:
    int Deliver(const str& value) { return Call(ipointer_deliver, &value); }

protected:
    using adaptBase::adaptBase;
};

class adaptTouchframeBase : public adaptBase
{
public:
    int Register() { return Call(itouchframe_enable, 1); }
    int Unregister() { return Call(itouchframe_enable, 0); }
    int ActivatePosGrab() { return Call(itouchframe_posgrab_enable, 1); }
    int StopPosGrab() { return Call(itouchframe_posgrab_enable, 0); }
    int SetLED(short led, unsigned state) { return Call(itouchframe_led_change, led, state); }

protected:
    using adaptBase::adaptBase;
};

// The adapter that its user holds as a member. With a connection, data callbacks are dropped while that is
// suppressed.
template <class Base, class Cbi>
class adaptTo : public Base
{
public:
    explicit adaptTo(Cbi* target, const IactRep* connection = nullptr) : Base(Cbi::kKind, target, connection)
    {
    }
};

template <class Cbi>
using adaptDigout = adaptTo<adaptDigoutBase, Cbi>;
template <class Cbi>
using adaptDigin = adaptTo<adaptDiginBase, Cbi>;
template <class Cbi>
using adaptAnain = adaptTo<adaptAnainBase, Cbi>;
template <class Cbi>
using adaptPointer = adaptTo<adaptPointerBase, Cbi>;
template <class Cbi>
using adaptTouchframe = adaptTo<adaptTouchframeBase, Cbi>;

using adaptActivator = adaptTo<adaptBase, cbiActivator>;
using adaptDisplay = adaptTo<adaptBase, cbiDisplay>;
using adaptStrDisplay = adaptTo<adaptBase, cbiStrDisplay>;
using adaptStrFillin = adaptTo<adaptBase, cbiStrFillin>;
using adaptListBrowser = adaptTo<adaptBase, cbiListBrowser>;
using adaptSheet = adaptTo<adaptBase, cbiSheet>;
using adaptSeqViewer = adaptTo<adaptBase, cbiSeqViewer>;

// What only some kinds can be asked: adaptSheet_select(&client, &names). Arguments and result are those of
// the machine's call.
template <class Client, auto kCall>
inline constexpr auto adaptCall =
    [](Client* client, auto... argument) { return client->Call(kCall, argument...); };

inline constexpr auto adaptActivator_activate = adaptCall<adaptActivator, iactivator_activate>;
inline constexpr auto adaptDisplay_getValue = adaptCall<adaptDisplay, idisplay_getValue>;
inline constexpr auto adaptStrDisplay_getValue = adaptCall<adaptStrDisplay, istrdisplay_getValue>;
inline constexpr auto adaptStrDisplay_getInfo = adaptCall<adaptStrDisplay, istrdisplay_getInfo>;
inline constexpr auto adaptStrFillin_getValue = adaptCall<adaptStrFillin, istrfillin_getValue>;
inline constexpr auto adaptStrFillin_getInfo = adaptCall<adaptStrFillin, istrfillin_getInfo>;
inline constexpr auto adaptStrFillin_setValue = adaptCall<adaptStrFillin, istrfillin_setValue>;
inline constexpr auto adaptListBrowser_getItemlist = adaptCall<adaptListBrowser, ilistbrowser_getItemlist>;
inline constexpr auto adaptListBrowser_getListdiff = adaptCall<adaptListBrowser, ilistbrowser_getListdiff>;
inline constexpr auto adaptListBrowser_getValuediff = adaptCall<adaptListBrowser, ilistbrowser_getValuediff>;
inline constexpr auto adaptListBrowser_getStatediff = adaptCall<adaptListBrowser, ilistbrowser_getStatediff>;
inline constexpr auto adaptListBrowser_queryvalue = adaptCall<adaptListBrowser, ilistbrowser_queryvalue>;
inline constexpr auto adaptListBrowser_querystate = adaptCall<adaptListBrowser, ilistbrowser_querystate>;
inline constexpr auto adaptListBrowser_select = adaptCall<adaptListBrowser, ilistbrowser_select>;
inline constexpr auto adaptListBrowser_selectall = adaptCall<adaptListBrowser, ilistbrowser_selectall>;
inline constexpr auto adaptListBrowser_getCursor = adaptCall<adaptListBrowser, ilistbrowser_getCursor>;
inline constexpr auto adaptListBrowser_setCursor = adaptCall<adaptListBrowser, ilistbrowser_setCursor>;
inline constexpr auto adaptSheet_getItemlist = adaptCall<adaptSheet, isheet_getItemlist>;
inline constexpr auto adaptSheet_getValuediff = adaptCall<adaptSheet, isheet_getValuediff>;
inline constexpr auto adaptSheet_getStatediff = adaptCall<adaptSheet, isheet_getStatediff>;
inline constexpr auto adaptSheet_queryvalue = adaptCall<adaptSheet, isheet_queryvalue>;
inline constexpr auto adaptSheet_querystate = adaptCall<adaptSheet, isheet_querystate>;
inline constexpr auto adaptSheet_select = adaptCall<adaptSheet, isheet_select>;
inline constexpr auto adaptSheet_selectall = adaptCall<adaptSheet, isheet_selectall>;
inline constexpr auto adaptSheet_getSheetdim = adaptCall<adaptSheet, isheet_getSheetdim>;
inline constexpr auto adaptSheet_getSheetoffs = adaptCall<adaptSheet, isheet_getSheetoffs>;
inline constexpr auto adaptSheet_getCylwidth = adaptCall<adaptSheet, isheet_getCylwidth>;
inline constexpr auto adaptSheet_updatevalue = adaptCall<adaptSheet, isheet_updatevalue>;
inline constexpr auto adaptSeqViewer_getFirst = adaptCall<adaptSeqViewer, iseqviewer_getFirst>;
inline constexpr auto adaptSeqViewer_getLast = adaptCall<adaptSeqViewer, iseqviewer_getLast>;
inline constexpr auto adaptSeqViewer_query = adaptCall<adaptSeqViewer, iseqviewer_query>;
inline constexpr auto adaptSeqViewer_getSeqlist = adaptCall<adaptSeqViewer, iseqviewer_getSeqlist>;
inline constexpr auto adaptSeqViewer_getSeqdiff = adaptCall<adaptSeqViewer, iseqviewer_getSeqdiff>;
inline constexpr auto adaptSeqViewer_getSeqinfo = adaptCall<adaptSeqViewer, iseqviewer_getSeqinfo>;
