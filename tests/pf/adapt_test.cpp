/*
 * Drives the adapters with a simulated machine and checks which callbacks they bring to their
 * user. A text command creates or changes an interactor, the adapter attached to it calls a method
 * of User, and that method adds a line to the Protocol, whose text is then compared. Told runs
 * this whole path once for a given adapter type. The other two tests do the steps by hand, to look
 * at suppressed data and at the tie between a client and its interactor.
 */
#include "pf/adapt.h"
#include "pf/iact_rep.h"
#include "support/protocol.h"
#include "zeq/kernel.h"
#include "zeq/machine.h"

#include <gtest/gtest.h>

#include <concepts>
#include <string>
#include <vector>

namespace {

// Tells the protocol each callback by its own name.
#define TELL(name)                                                                                           \
    void name() override                                                                                     \
    {                                                                                                        \
        Protocol::Add(#name);                                                                                \
    }
// The literals around the name join into one, so that a code 0 gives, for example,
// "IfActivatorResponse 0".
#define TELL_CODE(name)                                                                                      \
    void name(short code) override                                                                           \
    {                                                                                                        \
        Protocol::Add(#name " " + std::to_string(code));                                                     \
    }
// Pastes the kind into four method names: Activator gives IfActivatorOpen, IfActivatorClose,
// IfActivatorResponse and IfActivatorEnable. A kind that lacks one of the four can't use this
// macro, since the override would not compile; its methods are listed singly in User.
#define TELL_COMMON(kind)                                                                                    \
    TELL(If##kind##Open) TELL(If##kind##Close) TELL_CODE(If##kind##Response) TELL(If##kind##Enable)

// One class takes on the callbacks of all the kinds under test, so Told can hand the same sort of
// user to whichever adapter it is given. The names differ by kind, which lets the protocol show
// that a callback came to the wrong operation.
struct User : cbiActivator,
              cbiDisplay,
              cbiStrDisplay,
              cbiStrFillin,
              cbiListBrowser,
              cbiSheet,
              cbiSeqViewer,
              cbiPointer,
              cbiAdjPointer,
              cbiPosPointer,
              cbiCtrlPointer,
              cbiRectPointer,
              cbiDigin,
              cbiDigout,
              cbiAnain,
              cbiTouchframe
{
    TELL_COMMON(Activator)
    TELL_COMMON(Display)
    TELL(IfDisplayUpdate)
    TELL_COMMON(StrDisplay)
    TELL(IfStrDisplayUpdate)
    TELL_COMMON(StrFillin)
    TELL(IfStrFillinUpdate)
    TELL_COMMON(ListBrowser)
    TELL(IfListBrowserList)
    TELL(IfListBrowserState)
    TELL(IfListBrowserValue)
    TELL(IfListBrowserCursor)
    TELL_COMMON(Sheet)
    TELL(IfSheetList)
    TELL(IfSheetState)
    TELL(IfSheetValue)
    TELL(IfSheetSheetdim)
    TELL(IfSheetSheetoffs)
    TELL(IfSeqViewerOpen)
    TELL(IfSeqViewerClose)
    TELL_CODE(IfSeqViewerResponse)
    TELL(IfSeqViewerSequence)
    TELL(IfSeqViewerSeqInfo)
    TELL(IfSeqViewerData)
    TELL_COMMON(Pointer)
    TELL_COMMON(AdjPointer)
    TELL_COMMON(PosPointer)
    TELL_COMMON(CtrlPointer)
    TELL_COMMON(RectPointer)
    TELL(IfDiginOpen)
    TELL(IfDiginClose)
    TELL(IfDiginState)
    TELL(IfDigoutOpen)
    TELL(IfDigoutClose)
    TELL_CODE(IfDigoutResponse)
    TELL(IfDigoutState)
    TELL(IfAnainOpen)
    TELL(IfAnainClose)
    TELL(IfAnainValue)
    TELL(IfTouchframeOpen)
    TELL(IfTouchframeClose)
    TELL_CODE(IfTouchframeResponse)
    void IfTouchframeKey(short key, unsigned state) override
    {
        Protocol::Add("key " + std::to_string(key) + ' ' + std::to_string(state));
    }
    void IfTouchframePos(const dpnt& pos) override
    {
        // The casts drop any fraction, so the expected text holds plain whole numbers.
        Protocol::Add("pos " + std::to_string(int(pos.x)) + ' ' + std::to_string(int(pos.y)));
    }
    void IfTouchframeArea(const drect& area) override
    {
        // Two opposite corners are enough to notice swapped fields: an area set as 1,2,3,4 is told
        // as "area 1 4", its first and last number.
        Protocol::Add("area " + std::to_string(int(area.left)) + ' ' + std::to_string(int(area.bottom)));
    }
};

// The advance by 0 runs what is due now without moving the clock, so the effects of the commands
// have arrived when this returns.
void Machine(const std::string& commands)
{
    zeq::machine(commands);
    zeq::advance(0);
}

// What reaches the user from the opening of an interactor "x" to its close, over these changes.
template <class Adapter>
std::string Told(const std::string& kind, const std::string& changes)
{
    // The reset comes first because each call creates an interactor with the same name x.
    Machine("reset\nnew " + kind + " x");
    // Declared before the client, the user is destroyed after it, so the client's pointer to it
    // stays valid for as long as the client exists.
    User user;
    Adapter client(&user);
    // Recording has to start before the attaching, for the opening is the first callback expected.
    Protocol protocol;
    client.Attach(Str("x"));
    zeq::advance(0);
    // The branch not taken is discarded at compile time, so an adapter needs only the calls of its
    // own branch.
    if constexpr (std::derived_from<Adapter, adaptTouchframeBase>) {
        client.Register();
    } else {
        client.Register("");
        // Lets the registering be finished before the release is asked for.
        zeq::advance(0);
        client.Release();
    }
    zeq::advance(0);
    Machine(changes);
    // Closing is a step of its own after the changes have settled, which keeps the Close callback
    // last in the text.
    Machine("close x");
    // The text is taken while the client still exists, so nothing its destructor might cause is
    // part of the result.
    return protocol.Take();
}

TEST(Adapt, BringsEachCallbackOfEachKindToItsOperation)
{
    // Ends with a line break so that further commands can be appended to it.
    const std::string enable = "set x enable 0\n";
    EXPECT_EQ(Told<adaptActivator>("iactivator", enable),
              "IfActivatorOpen;IfActivatorResponse 0;IfActivatorEnable;IfActivatorClose;");
    // Two responses are expected here, as Register and Release are each answered; the activator
    // above gets just one.
    EXPECT_EQ(Told<adaptDisplay>("idisplay", enable + "set x image 2x2"),
              "IfDisplayOpen;IfDisplayResponse 0;IfDisplayResponse 0;IfDisplayEnable;IfDisplayUpdate;"
              "IfDisplayClose;");
    EXPECT_EQ(Told<adaptStrDisplay>("istrdisplay", enable + "set x value 1"),
              "IfStrDisplayOpen;IfStrDisplayResponse 0;IfStrDisplayResponse 0;IfStrDisplayEnable;"
              "IfStrDisplayUpdate;IfStrDisplayClose;");
    EXPECT_EQ(Told<adaptStrFillin>("istrfillin", enable + "set x value 1"),
              "IfStrFillinOpen;IfStrFillinResponse 0;IfStrFillinResponse 0;IfStrFillinEnable;"
              "IfStrFillinUpdate;IfStrFillinClose;");
    // Each change has its own callback, in the order of the commands: enable, items, a row of
    // states, a row of values, cursor.
    EXPECT_EQ(Told<adaptListBrowser>("ilistbrowser", enable + "set x items a\nrow x state a ItemState=1\n"
                                                              "row x - a Text=b\nset x cursor a"),
              "IfListBrowserOpen;IfListBrowserResponse 0;IfListBrowserResponse 0;IfListBrowserEnable;"
              "IfListBrowserList;IfListBrowserState;IfListBrowserValue;IfListBrowserCursor;"
              "IfListBrowserClose;");
    EXPECT_EQ(Told<adaptSheet>("isheet", enable + "set x items a\nrow x state a ItemState=1\n"
                                                  "row x - a Text=b\nset x dim 2,3\nset x offs 4"),
              "IfSheetOpen;IfSheetResponse 0;IfSheetResponse 0;IfSheetEnable;IfSheetList;IfSheetState;"
              "IfSheetValue;IfSheetSheetdim;IfSheetSheetoffs;IfSheetClose;");
    // The changes leave out the enable command, as User has no enable callback for this kind.
    EXPECT_EQ(Told<adaptSeqViewer>("iseqviewer", "seq x 1 a=1,2\nadd x a=3\nrow x info - a=1"),
              "IfSeqViewerOpen;IfSeqViewerResponse 0;IfSeqViewerResponse 0;IfSeqViewerData;"
              "IfSeqViewerSequence;IfSeqViewerSeqInfo;IfSeqViewerClose;");
    EXPECT_EQ(Told<adaptPointer<cbiPointer>>("ipointer", enable),
              "IfPointerOpen;IfPointerResponse 0;IfPointerEnable;IfPointerClose;");
    // The machine's interactor is the same "ipointer" for five callback types; only the template
    // argument decides which names are told.
    EXPECT_EQ(Told<adaptPointer<cbiAdjPointer>>("ipointer", enable),
              "IfAdjPointerOpen;IfAdjPointerResponse 0;IfAdjPointerEnable;IfAdjPointerClose;");
    EXPECT_EQ(Told<adaptPointer<cbiPosPointer>>("ipointer", enable),
              "IfPosPointerOpen;IfPosPointerResponse 0;IfPosPointerEnable;IfPosPointerClose;");
    EXPECT_EQ(Told<adaptPointer<cbiCtrlPointer>>("ipointer", enable),
              "IfCtrlPointerOpen;IfCtrlPointerResponse 0;IfCtrlPointerEnable;IfCtrlPointerClose;");
    EXPECT_EQ(Told<adaptPointer<cbiRectPointer>>("ipointer", enable),
              "IfRectPointerOpen;IfRectPointerResponse 0;IfRectPointerEnable;IfRectPointerClose;");
    EXPECT_EQ(Told<adaptDigin<cbiDigin>>("idigin", "set x state 1"),
              "IfDiginOpen;IfDiginState;IfDiginClose;");
    // Registering brings no response here. IfDigoutResponse answers a SetState, as the last test
    // shows.
    EXPECT_EQ(Told<adaptDigout<cbiDigout>>("idigout", "set x state 1"),
              "IfDigoutOpen;IfDigoutState;IfDigoutClose;");
    EXPECT_EQ(Told<adaptAnain<cbiAnain>>("ianain", "set x value 1"),
              "IfAnainOpen;IfAnainValue;IfAnainClose;");
    EXPECT_EQ(Told<adaptTouchframe<cbiTouchframe>>("itouchframe",
                                                   "set x key 7,1\nset x pos 1,2\nset x area 1,2,3,4"),
              "IfTouchframeOpen;IfTouchframeResponse 0;key 7 1;pos 1 2;area 1 4;IfTouchframeClose;");
}

TEST(Adapt, DropsDataWhileTheConnectionIsSuppressed)
{
    Machine("reset\nnew istrdisplay x");
    User user;
    const IactRep connection(nullptr, nullptr); // suppressed from the start
    // The client gets a pointer to the connection, which is declared earlier and so outlives it.
    adaptStrDisplay client(&user, &connection);
    client.Attach(Str("x"));
    zeq::advance(0);
    client.Register("");
    client.Release();
    zeq::advance(0);
    // Recording starts after the opening and the release have run, so their callbacks don't show
    // up in the expected text.
    Protocol protocol;
    // The enable change proves that the client is still linked to x: only the value before it is
    // held back, not the whole connection.
    Machine("set x value 1\nset x enable 0");
    EXPECT_EQ(protocol.Take(), "IfStrDisplayEnable;");
}

TEST(Adapt, StaysWithItsInteractorUntilDetached)
{
    Machine("reset\nnew idigout x\nnew idigout y\nhold x");
    User user;
    adaptDigout<cbiDigout> client(&user);
    EXPECT_EQ(client.Attach(Str("x")), 0);
    // A second Attach is refused with -1 and leaves the client with x, to which the following
    // SetState goes.
    EXPECT_EQ(client.Attach(Str("y")), -1);
    zeq::advance(0);
    client.SetState(1);
    zeq::advance(0);
    Protocol protocol;
    // With x on hold the request stays unanswered until this command, whose code -3 reaches the
    // user unchanged.
    Machine("answer x -3");
    EXPECT_EQ(protocol.Take(), "IfDigoutResponse -3;");
    client.Detach();
    EXPECT_EQ(client.Attach(Str("y")), 0);
    zeq::advance(0);
    client.SetState(1);
    // The list was not fetched before, so it holds both requests: the first went to x despite the
    // attempt to attach to y, the second to y after the Detach.
    EXPECT_EQ(zeq::requests(), (std::vector<std::string>{"x setState 1", "y setState 1"}));
}

} // namespace
