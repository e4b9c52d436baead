/*
 * Tests applications and the dialogs in them with widgets that record their calls instead of
 * drawing. Do sends actions as a state machine would, Tree turns the resulting nesting of frames,
 * dialogs and shades into a short text, and told holds the calls that the widgets and the form
 * received on the way. React lets the form act in the midst of opening or closing, which is where
 * order matters most. In several tables the rows carry their state on to the next row, so their
 * order is part of the test.
 */
#include "shell/app.h"

#include "test_apps.h"

#include "foundation/exceptions.h"
#include "foundation/log_value.h"
#include "foundation/logger.h"
#include "foundation/utils.h"
#include "shell/component.h"
#include "support/test_form.h"
#include "widget/test_classes.h"
#include "zeq/kernel.h"

#include <gtest/gtest.h>

namespace {

std::string Get(PropContainer& component, const std::string& path)
{
    // Stays in place if the property yields no value, and so differs from an empty one.
    std::string value = "nothing";
    component.PropGet(path, value);
    return value;
}

// The frames and dialogs in a container: <a> is a frame with the dialog a, <a(b)> with the dialog b in it,
// <a/<b>> with the dialog b over a shade.
std::string Tree(WidgetBase& container)
{
    std::list<WidgetBase*> children;
    container.GetChildren(false, children);
    // Tree also calls itself for widgets without children, so the list must hold an entry even
    // then: the container itself, which has to go or the recursion would not end.
    children.pop_front();
    std::string text;
    for (WidgetBase* child : children) {
        const std::string inside = Tree(*child);
        // The full name is cut twice from the left: "panel.app.a.base" becomes "app.a.base", then
        // "a.base", whose first part is the dialog "a". Widgets that are neither a base nor a
        // window add nothing, not even what lies inside them.
        if (child->GetName() == "base")
            text += GetFirstComponent(GetSecondComponent(GetSecondComponent(child->GetFullName()))) +
                    (inside.empty() ? "" : '(' + inside + ')');
        else if (child->GetClassName() == "WC_WINDOW")
            text += child->GetParent()->GetClassName() == "WC_WINDOW" && child->GetName().empty()
                        ? '/' + inside
                        : '<' + inside + '>';
    }
    return text;
}

// As a base class, TestWidgets is there before the runtime and outlives it.
class Applications : public testing::Test, protected TestWidgets
{
protected:
    Applications()
    {
        for (const char* dialog : {"a", "b", "c", "d"})
            runtime.AddDlg(app, dialog, "DIALOG - AN_DIM=300,200\nWC_CONTAINER ok parent=base");
        app.PropSet("AN_DIM", "800,600");
        app.PropSet("AN_VISIBLE", "S_YES");
        told.Take();
    }

    // Actions as a state machine has them: "OPEN:THIS,a|CLOSE:a".
    void Do(const std::string& actions)
    {
        // Each call has a stream of its own, so Do may run again inside a reaction while an outer
        // Do is at work. An empty text does nothing.
        std::istringstream all(actions);
        // The first ':' separates name and value, so each action needs one. A true answer means no
        // more than that the application knows the name: closing a closed dialog is answered so,
        // too.
        for (std::string action; std::getline(all, action, '|');)
            EXPECT_TRUE(app.PropSet(action.substr(0, action.find(':')), action.substr(action.find(':') + 1)));
    }
    WidgetBase& Widget(const std::string& path)
    {
        std::string first, rest;
        // "b.base" gives the dialog b and the rest "base". This works for closed dialogs as well;
        // a container that is no dialog makes the cast throw.
        auto& dialog = dynamic_cast<DlgBase&>(*app.FindSubContainer(path, first, rest));
        return *dialog.FindWidget(rest);
    }

    // What happens when the form next hears this of the dialog a.
    void React(const std::string& call, const std::string& actions)
    {
        // The form holds the widget once per test, however often a table calls React.
        if (!m_isHeld)
            form.Hold(runtime.GetSocket("app.a.ok"));
        m_isHeld = true;
        // Waits for "Activate ok" or "Deactivate ok" and answers once. The reaction is taken off
        // before its actions run, since they may activate or deactivate the same widget.
        form.react = [=, this](const std::string& heard) {
            if (heard != call + " ok")
                return;
            form.react = nullptr;
            Do(actions);
        };
    }
    // These dialogs, and no others, are open, and on the screen if the application is visible.
    void ExpectOpen(const std::string& tree, bool isVisible = true)
    {
        EXPECT_EQ(Tree(root), tree);
        // Looks for the dialog's letter in the tree. That works because the names are single
        // letters and the rest of the text is punctuation; a longer name containing one of these
        // letters would mislead it.
        for (const std::string dialog : {"a", "b", "c", "d"})
            EXPECT_EQ(RecordingHalf::Of(Widget(dialog + ".ok")).IsOnScreen(),
                      isVisible && tree.find(dialog) != std::string::npos)
                << dialog;
    }

    TestAppRuntime runtime{root};
    App& app = runtime.Add("app");
    // Declared after the runtime, so the form goes before the runtime whose sockets it holds.
    TestForm form{&runtime, nullptr, "form"};

private:
    bool m_isHeld = false;
};

} // namespace

TEST_F(Applications, OpenAndCloseDialogsInOrder)
{
    // A modal dialog belongs to the frame it covers and closes with it; a frame opened beside
    // others moves down to the next one. So with b over a, c beside b and d over c, closing b
    // leaves "<a<c/<d>>>": c moves to a and takes d along.
    const struct
    {
        const char *actions, *tree;
    } cases[] = {
        {"OPEN:THIS,a", "<a>"},
        {"OPEN:THIS,a|OPEN:a,b", "<a(b)>"},
        {"OPEN:THIS,a|OPEN_MODAL:a,b", "<a/<b>>"},
        {"OPEN:THIS,a|OPEN_MODAL:THIS,b|OPEN_MODAL:THIS,c", "<a/<b/<c>>>"},
        {"OPEN:THIS,a|OPEN:THIS,b", "<a<b>>"},
        {"OPEN:THIS,a|OPEN_MODAL:THIS,b|OPEN:THIS,c", "<a/<b<c>>>"}, // beside it: not in a cover
        // What stands above a dialog closes before it
        {"OPEN:THIS,a|OPEN:a,b|OPEN:b,c|CLOSE:b", "<a>"},
        {"OPEN:THIS,a|OPEN:a,b|OPEN:b,c|CLOSE:b|OPEN:a,c", "<a(c)>"}, // and can open again
        {"OPEN:THIS,a|OPEN:a,b|OPEN_MODAL:THIS,c|CLOSE:b", "<a/<c>>"},
        {"OPEN:THIS,a|OPEN_MODAL:THIS,b|OPEN_MODAL:THIS,c|CLOSE:b", "<a>"},
        {"OPEN:THIS,a|OPEN_MODAL:THIS,b|CLOSE:a", ""},
        // What stands beside it moves
        {"OPEN:THIS,a|OPEN:THIS,b|CLOSE:a", "<b>"},
        {"OPEN:THIS,a|OPEN:THIS,b|OPEN_MODAL:THIS,c|CLOSE:a", "<b/<c>>"},
        {"OPEN:THIS,a|OPEN_MODAL:THIS,b|OPEN:THIS,c|OPEN_MODAL:THIS,d|CLOSE:b", "<a<c/<d>>>"},
        {"OPEN:THIS,a|CLOSE:a|CLOSE:a|OPEN:THIS,a", "<a>"},
    };
    for (const auto& [actions, tree] : cases) {
        SCOPED_TRACE(actions);
        Do(actions);
        ExpectOpen(tree);
        // Brings the next row back to an empty application; closing what is closed already has no
        // effect.
        Do("CLOSE:a|CLOSE:b|CLOSE:c|CLOSE:d");
        EXPECT_EQ(Tree(root), "");
    }
}

TEST_F(Applications, RefuseToOpen)
{
    runtime.AddDlg(app, "v,S_VIRTUAL", "DIALOG -");
    runtime.AddDlg(app, "k1,S_KEYBOARD", "DIALOG -");
    runtime.AddDlg(app, "k2,S_SEL_KEYBOARD", "DIALOG -");
    // Leaves a and the keyboard k1 open, and b known but closed, which the rows below rely on.
    Do("OPEN:THIS,a|OPEN_MODAL:THIS,k1|OPEN:a,b|CLOSE:b");
    // A second keyboard is answered with true although it does not open: the tree further down
    // still shows k1 alone.
    const struct
    {
        const char *dialog, *parent;
        bool modal, answer;
        const char* line;
    } cases[] = {
        {"x", "", false, false, "App::OpenDlg[x] failed - Dialog not found\n"},
        {"b", "x", false, false, "App::OpenDlg[b] failed - Parent Dialog 'x'not found\n"},
        {"b", "c", false, false, "App::OpenDlg[c] failed - window not open\n"},
        {"a", "", true, false, "App::OpenDlg[a] failed - Dialog is open already\n"},
        {"k2", "", true, true, "App::OpenDlg[k2] - tried to open socket twice\n"},
        {"k1", "", true, true, "App::OpenDlg[k1] - tried to open socket twice\n"},
        {"v", "", false, false, "App::OpenDlg[v] failed - a virtual dialog needs a parent dialog\n"},
        {"v", "a", true, false, "App::OpenDlg[v] failed - a virtual dialog needs a parent dialog\n"},
    };
    LogCatcher log;
    for (const auto& [dialog, parent, modal, answer, line] : cases) {
        EXPECT_EQ(app.OpenDlg(dialog, parent, modal), answer);
        EXPECT_EQ(log.Take(), line);
    }
    // Do expects true here as well: the names are known, and the wrong number of parameters shows
    // only in the log.
    Do("OPEN:b|OPEN_MODAL:THIS,b,c");
    EXPECT_EQ(log.Take(), "open command need 2 parameters ->b\n"
                          "open_modal command need 2 parameters ->THIS,b,c\n");
    EXPECT_FALSE(app.CloseDlg("x"));
    EXPECT_EQ(log.Take(), "App::CloseDlg[x] failed - Dialog not found\n");
    runtime.AddDlg(runtime.Add("other"), "a", "DIALOG -");
    auto second = runtime.builder.CreateDlg(&runtime, "othera", &app, "a");
    // Drops what the making of the dialog may have logged, so that the next Take holds the refusal
    // alone.
    log.Take();
    app.AddDlg(std::move(second));
    EXPECT_EQ(log.Take(), "App::AddDlg[a] failed - Dialog exists already\n");
    EXPECT_EQ(Tree(root), "<a/<k1>>");
    // The refusal does not last: once k1 is closed, k2 opens.
    Do("CLOSE:k1|OPEN_MODAL:THIS,k2");
    EXPECT_EQ(Tree(root), "<a/<k2>>");
}

TEST_F(Applications, StayAsTheyAreWhenAWindowCannotBeMade)
{
    // Without this class a shade cannot be made. Even a dialog that is not modal then fails to
    // open.
    pTheWidgetFactory->Unregister("WC_SHADE");
    LogCatcher log, errors(std::cerr);
    try {
        app.OpenDlg("a", "", false);
        ADD_FAILURE() << "opened";
    } catch (const FatalException& error) {
        error.Print();
    }
    EXPECT_EQ(errors.Take(), "ShadeWindow: Out of Mem in ->Constructor<-\n");
    pTheWidgetFactory->Register({&ShadeWidget, RecordingHalf::Make});
    // Would be refused as open already, and leave the tree empty, if the failed attempt had left
    // the dialog half open.
    Do("OPEN:THIS,a");
    EXPECT_EQ(Tree(root), "<a>");
}

TEST_F(Applications, PlaceTheirWindows)
{
    runtime.origin = {100, 0};
    Do("AN_POS:10,20|OPEN:THIS,a|OPEN:a,b|OPEN_MODAL:THIS,c");
    EXPECT_EQ(Get(app, "AN_POS"), "10,20");
    // A dialog that is not modal takes the size of the application, 800 x 600, whatever its
    // definition says. Its position counts from the application, so neither 10,20 nor the origin
    // appears in it.
    EXPECT_EQ(Get(app, "a.base.AN_POS") + ' ' + Get(app, "a.base.AN_DIM"), "0,0 800,600");
    EXPECT_EQ(Get(app, "b.base.AN_POS") + ' ' + Get(app, "b.base.AN_DIM"), "0,0 800,600");
    EXPECT_EQ(Widget("a.ok").GetAbsArea().pos, Point(110, 20));
    // 300 x 200 within 800 x 600 leaves 250 and 200 on the sides. With the application at 100 + 10
    // and 20, that gives 360 and 220.
    EXPECT_EQ(Widget("c.base").GetAbsArea().GetString(), "360,220,300,200"); // in the middle
    EXPECT_EQ(app.FindWidget(361, 221), &Widget("c.ok"));
    // 360 + 300 - 1 and 220 + 200 - 1: the last pixel that still belongs to the dialog.
    EXPECT_EQ(app.FindWidget(659, 419), &Widget("c.base"));
    // One pixel further lies a, but the modal dialog keeps it from being found.
    EXPECT_EQ(app.FindWidget(660, 419), nullptr);

    Do("CLOSE:c|AN_DIM:200,100|AN_POS:0,0|OPEN_MODAL:THIS,c"); // larger than the application: cut
    EXPECT_EQ(Widget("c.base").GetAbsArea().GetString(), "100,0,200,100");
    EXPECT_EQ(Widget("a.ok").GetAbsArea().pos, Point(100, 0)); // its window has moved along
}

TEST_F(Applications, TakeThePictureBeforeTheShadeIsShown)
{
    // The picture has to be taken while the shade is still hidden and all below it is on the
    // screen. If the application appears with b open already, a is therefore shown first, then
    // comes the trigger, then the cover and at last b.
    const struct
    {
        const char *before, *actions, *told;
    } cases[] = {
        {"OPEN:THIS,a", "OPEN_MODAL:THIS,b", "CN_TRIGGER cover b"},
        {"OPEN:THIS,a|AN_VISIBLE:S_NO|OPEN_MODAL:THIS,b", "AN_VISIBLE:S_YES", "a CN_TRIGGER cover b"},
        {"OPEN:THIS,a|OPEN_MODAL:THIS,b|AN_VISIBLE:S_NO", "AN_VISIBLE:S_YES", "a CN_TRIGGER cover b"},
        {"OPEN:THIS,a|OPEN_MODAL:THIS,b", "AN_VISIBLE:S_YES", ""}, // it would show the shade itself
    };
    for (const auto& [before, actions, expected] : cases) {
        SCOPED_TRACE(std::string(before) + " - " + actions);
        Do(before);
        told.Take();
        Do(actions);
        std::istringstream calls(told.Take());
        std::string seen;
        for (std::string call; std::getline(calls, call, ';');) {
            const bool isFrame =
                call.starts_with("a.") || call.starts_with("b.") || call.starts_with("WC_WINDOW");
            if (call.find("CN_TRIGGER") != std::string::npos)
                seen += "CN_TRIGGER ";
            else if (isFrame && call.ends_with(".Show"))
                seen += call.starts_with("WC") ? "cover " : call.substr(0, 2) == "a." ? "a " : "b ";
        }
        // Each word in seen ends with a space, so a row that expects something needs one at its
        // end, too.
        EXPECT_EQ(seen, expected + std::string(*expected ? " " : ""));
        Do("CLOSE:a");
    }

    // The application added with false opens a modal dialog without a cover: b stands directly in
    // the frame of a.
    runtime.AddDlg(runtime.Add("plain", "", false), "a", "DIALOG -");
    App& plain = *runtime.FindApp("plain");
    runtime.AddDlg(plain, "b", "DIALOG -");
    plain.OpenDlg("a", "", false);
    plain.OpenDlg("b", "", true);
    EXPECT_EQ(Tree(root), "<a<b>>");
}

TEST_F(Applications, GiveVirtualDialogsTheWorkspaceOfTheirParent)
{
    runtime.AddDlg(app, "host", "DIALOG -\nWC_CONTAINER area parent=base AN_WORKSPACE=S_YES AN_DIM=70,50");
    runtime.AddDlg(app, "v,S_VIRTUAL", "DIALOG -\nWC_CONTAINER inside parent=base");
    // The pointer of the real window. If two widgets give the same one, one of them lends its
    // window to the other.
    const auto window = [&](const char* path) { return Widget(path).GetReal()->GetPointer(); };

    Do("OPEN:THIS,a|OPEN:THIS,host|OPEN:host,v");
    EXPECT_EQ(window("v.base"), window("host.area"));
    EXPECT_TRUE(window("v.inside"));

    Do("CLOSE:a"); // the host moves and gets new windows
    // Checked first, because two missing windows would pass as equal in the next line.
    EXPECT_TRUE(window("v.base"));
    EXPECT_EQ(window("v.base"), window("host.area"));

    // The size comes from the workspace even while that is hidden.
    Do("host.area.AN_VISIBLE:S_NO|OPEN:v,b");
    EXPECT_EQ(Get(app, "b.base.AN_DIM"), "70,50");

    Do("CLOSE:v|host.area.AN_VISIBLE:S_YES");
    EXPECT_FALSE(window("v.base"));
    // The dialog a has no workspace, so the virtual dialog gets the window of its base.
    Do("OPEN:THIS,a|OPEN:a,v");
    EXPECT_EQ(window("v.base"), window("a.base"));

    // A workspace without children of its own lends its window, too.
    runtime.AddDlg(app, "picture", "DIALOG -\nWC_SHADE area parent=base AN_WORKSPACE=S_YES");
    Do("CLOSE:v|OPEN:THIS,picture|OPEN:picture,v");
    EXPECT_TRUE(window("v.inside"));
    EXPECT_EQ(window("v.base"), window("picture.area"));
}

// Also those in the workspace of a virtual dialog.
TEST_F(Applications, ShowAndHideVirtualDialogsWithTheWorkspace)
{
    // The workspace lies one level deeper than the base, so that hiding its parent can be tested
    // as well as hiding itself.
    const std::string area = "WC_CONTAINER area parent=around AN_WORKSPACE=S_YES AN_DIM=70,50";
    runtime.AddDlg(app, "host", "DIALOG -\nWC_CONTAINER around parent=base\n" + area);
    runtime.AddDlg(app, "page,S_VIRTUAL", "DIALOG -\nWC_CONTAINER around parent=base\n" + area);
    runtime.AddDlg(app, "card,S_VIRTUAL", "DIALOG -\nWC_CONTAINER inside parent=base");
    // The card lies in the page's workspace, and the page in the host's. What happens to the host
    // must reach the form through both.
    form.Hold(runtime.GetSocket("app.card.inside"));
    Do("OPEN:THIS,host|OPEN:host,page");
    // The rows carry on from each other. Opening page and card in a hidden workspace tells the
    // form nothing; it hears "+" when the workspace appears. In the row with "--" and the reopened
    // page, the first minus comes from hiding and the second from closing.
    const struct
    {
        const char *actions, *told; // by the form in the card: + Activate, - Deactivate
    } cases[] = {
        {"OPEN:page,card", "+"},
        {"host.area.AN_VISIBLE:S_NO", "-"},
        {"host.area.AN_VISIBLE:S_NO", ""},
        {"host.area.AN_VISIBLE:S_YES", "+"},
        {"page.area.AN_VISIBLE:S_NO|page.area.AN_VISIBLE:S_YES", "-+"},
        {"host.around.AN_VISIBLE:S_NO|host.around.AN_VISIBLE:S_YES", "-+"},
        {"host.area.AN_VISIBLE:S_NO|CLOSE:page|OPEN:host,page|OPEN:page,card", "--"}, // hidden, closed
        {"host.area.AN_VISIBLE:S_YES", "+"},
        {"AN_VISIBLE:S_NO|host.area.AN_VISIBLE:S_NO|host.area.AN_VISIBLE:S_YES", "--"},
        {"AN_VISIBLE:S_YES", "+"},
        {"host.area.AN_VISIBLE:S_NO|CLOSE:host|OPEN:THIS,host|OPEN:host,page|OPEN:page,card", "--"},
        {"host.area.AN_VISIBLE:S_YES", "+"},
        {"page.area.AN_VISIBLE:S_NO|CLOSE:card|page.area.AN_VISIBLE:S_YES", "--"},
        {"card.base.AN_VISIBLE:S_NO|card.base.AN_VISIBLE:S_YES", "-"}, // it is still closed
    };
    for (const auto& [actions, expected] : cases) {
        SCOPED_TRACE(actions);
        told.Take();
        Do(actions);
        std::istringstream calls(told.Take("form."));
        std::string seen;
        for (std::string call; std::getline(calls, call, ';');)
            seen += call == "form.Activate inside" ? '+' : '-';
        EXPECT_EQ(seen, expected);
        // A row that ends without "+" must leave the card off the screen. So an empty expectation
        // fits only where it was hidden before.
        EXPECT_EQ(RecordingHalf::Of(Widget("card.inside")).IsOnScreen(), seen.ends_with('+'));
    }
}

// A form keeps what it has shown for a widget that comes back.
TEST_F(Applications, TellFormsWhetherTheDialogOfAWidgetCloses)
{
    runtime.AddDlg(app, "v,S_VIRTUAL", "DIALOG -\nWC_CONTAINER inside parent=base");
    PfSocketIf* const sockets[] = {runtime.GetSocket("app.b.ok"), runtime.GetSocket("app.v.inside")};
    // Hides the fixture's member of the same name; it holds what the reaction notes, not the calls
    // of the widgets.
    std::string told;
    for (PfSocketIf* socket : sockets)
        form.Hold(socket);
    form.react = [&](const std::string& call) {
        // The socket is asked during the call itself. A Deactivate without destruction, as when a
        // window is merely hidden, leaves no note.
        for (PfSocketIf* socket : sockets)
            if (call == "Deactivate " + socket->GetShortName() && socket->IsDestroyed())
                told += socket->GetShortName() + (socket->IsDialogOpen() ? " open " : " closed ");
    };
    // Hiding the base of b, or moving b because a closes, destroys windows of dialogs that remain
    // open; the inner widget is told first. Hiding the whole application leaves no note, and
    // neither does a modal dialog that comes and goes.
    const struct
    {
        const char *actions, *told;
    } cases[] = {
        {"OPEN:THIS,a|OPEN:THIS,b|OPEN:b,v", ""},
        {"b.base.AN_VISIBLE:S_NO|b.base.AN_VISIBLE:S_YES", "inside open ok open "},
        {"AN_VISIBLE:S_NO|AN_VISIBLE:S_YES|OPEN_MODAL:THIS,c|CLOSE:c", ""},
        {"CLOSE:a", "inside open ok open "}, // its window moves
        {"CLOSE:v", "inside closed "},
        {"OPEN:b,v|OPEN_MODAL:THIS,c|CLOSE:b", "inside closed ok closed "},
    };
    for (const auto& [actions, expected] : cases) {
        Do(actions);
        EXPECT_EQ(std::exchange(told, ""), expected) << actions;
    }
    // The reaction refers to the locals of this test, but the form outlives them and still hears
    // of the closing when the fixture goes.
    form.react = nullptr;
}

TEST_F(Applications, StandInTheirParentApplication)
{
    App& child = runtime.Add("child", "app");
    runtime.AddDlg(child, "x", "DIALOG -");
    runtime.AddDlg(child, "y", "DIALOG -");
    child.PropSet("AN_DIM", "100,100");
    child.PropSet("AN_VISIBLE", "S_YES");
    Do("OPEN:THIS,a|OPEN:THIS,b");
    child.OpenDlg("x", "", false);
    child.OpenDlg("y", "", true);
    // The child's lowest frame stands in the parent's lowest one, beside b and not above it.
    EXPECT_EQ(Tree(root), "<a<b><x/<y>>>");

    told.Take();
    Do("CLOSE:a");
    EXPECT_EQ(Tree(root), "<b<x/<y>>>");
    // One entry: moving to b shows the child's frame once.
    EXPECT_EQ(told.Take("x.Show"), "x.Show;");
    EXPECT_EQ(child.FindWidget(50, 50)->GetFullName(), "panel.child.y.base");
    Do("CLOSE:b");
    EXPECT_EQ(Tree(root), "<x/<y>>");

    LogCatcher log;
    // The parent named here does not exist yet, and that alone logs nothing. The circle is noticed
    // when the root is asked for, and both applications then fall back to the common root.
    App& first = runtime.Add("first", "second");
    App& second = runtime.Add("second", "first");
    EXPECT_EQ(first.GetWorkRoot(), &root);
    EXPECT_EQ(second.GetWorkRoot(), &root);
    EXPECT_EQ(log.Take(), "App::GetWorkRoot[first] failed - parent applications form a circle\n"
                          "App::GetWorkRoot[second] failed - parent applications form a circle\n");
}

// A press may do anything to the dialog in which it happens, as often as you like.
TEST_F(Applications, OutliveWhatAPressDoes)
{
    const struct
    {
        const char *actions, *tree;
    } cases[] = {
        {"CLOSE:a", ""},
        {"CLOSE:a|OPEN:THIS,a", "<a>"},
        {"CLOSE:a|OPEN:THIS,a|CLOSE:a|OPEN:THIS,a", "<a>"},
        {"AN_VISIBLE:S_NO|AN_VISIBLE:S_YES", "<a>"},
        {"OPEN_MODAL:THIS,b", "<a/<b>>"},
        {"OPEN_MODAL:THIS,b|CLOSE:a", ""},
        {"OPEN:THIS,b|CLOSE:a", "<b>"},
    };
    // Each case has a state of its own: "next" with its number leads into it, and the press on
    // a.ok leads back to run and executes the case's actions. "CLOSE:a|OPEN:THIS,a" becomes
    // "action=CLOSE:a action=OPEN:THIS,a", so the dialog closes inside the callback of its own
    // widget.
    std::string definition = "CLUSTER run startcluster=S_YES\n";
    for (int i = 0; i < int(std::size(cases)); ++i)
        definition += "CLUSTER state" + std::to_string(i) + "\nTRANSITION - sm_event=THIS.next" +
                      std::to_string(i) + " old_cluster=run new_cluster=state" + std::to_string(i) +
                      "\nTRANSITION - sm_event=a.ok.CB_PRESSED old_cluster=state" + std::to_string(i) +
                      " new_cluster=run action=" + ReplaceAll(cases[i].actions, "|", " action=") + "\n";
    TestAppRuntime::AddSm(app, definition);
    app.PropSet("AN_RUNNING", "S_YES");
    for (int round = 0; round < 2; ++round) {
        for (int i = 0; i < int(std::size(cases)); ++i) {
            SCOPED_TRACE(cases[i].actions);
            Do("CLOSE:a|CLOSE:b|OPEN:THIS,a|CN_TRIGGER:next" + std::to_string(i));
            Widget("a.ok").LocalCallback("CB_PRESSED");
            EXPECT_EQ(Tree(root), cases[i].tree);
            // Kernel events run after every second case only, so what waits for them also has to
            // survive the next press. Between the last case of the first round and the second case
            // of the next, three presses pass without them.
            if (i % 2)
                zeq::runKernelEvents();
        }
    }
}

// Forms hear of each dialog that comes and goes, and what they raise comes back while it does.
TEST_F(Applications, OutliveWhatFormsDoMeanwhile)
{
    // The form reacts while the action is still under way. In the row that closes b with a and c
    // above it, the form opens b again as a goes, and b must be open alone afterwards. In the row
    // with four frames, a is deactivated only because it moves, and is closed at that moment: c
    // and d remain.
    const struct
    {
        const char *before, *actions, *call, *reaction, *tree;
    } cases[] = {
        {"", "OPEN:THIS,a", "Activate", "CLOSE:a", ""},
        {"", "OPEN:THIS,a", "Activate", "CLOSE:a|OPEN:THIS,a", "<a>"},
        {"", "OPEN:THIS,a", "Activate", "OPEN_MODAL:THIS,b", "<a/<b>>"},
        {"OPEN:THIS,b", "OPEN:b,a", "Activate", "CLOSE:b", ""},
        {"AN_VISIBLE:S_NO|OPEN:THIS,a|OPEN:THIS,b", "AN_VISIBLE:S_YES", "Activate", "CLOSE:a", "<b>"},
        {"AN_VISIBLE:S_NO|OPEN:THIS,a|OPEN:THIS,b", "AN_VISIBLE:S_YES", "Activate", "CLOSE:b", "<a>"},
        {"AN_VISIBLE:S_NO|OPEN:THIS,a", "AN_VISIBLE:S_YES", "Activate", "OPEN_MODAL:THIS,b", "<a/<b>>"},
        {"OPEN:THIS,a", "CLOSE:a", "Deactivate", "OPEN:THIS,a", "<a>"},
        {"OPEN:THIS,b|OPEN:b,a|OPEN:a,c", "CLOSE:b", "Deactivate", "OPEN:THIS,b", "<b>"},
        {"OPEN:THIS,b|OPEN_MODAL:THIS,a", "CLOSE:a", "Deactivate", "OPEN_MODAL:THIS,c", "<b/<c>>"},
        {"OPEN:THIS,b|OPEN_MODAL:THIS,a", "CLOSE:a", "Deactivate", "CLOSE:b", ""},
        {"OPEN:THIS,b|OPEN:THIS,a|OPEN_MODAL:THIS,c", "CLOSE:b", "Deactivate", "CLOSE:a", ""},
        {"OPEN:THIS,b|OPEN:THIS,c|OPEN:THIS,a|OPEN:THIS,d", "CLOSE:b", "Deactivate", "CLOSE:a", "<c<d>>"},
        {"OPEN:THIS,b|OPEN:THIS,a", "CLOSE:b", "Deactivate", "OPEN_MODAL:THIS,c|OPEN:a,d", "<a(d)/<c>>"},
    };
    for (const auto& [before, actions, call, reaction, tree] : cases) {
        SCOPED_TRACE(std::string(actions) + " - " + call + " - " + reaction);
        // Runs before React, so that the opening of a in it does not use up the reaction.
        Do(before);
        told.Take();
        React(call, reaction);
        Do(actions);
        // An empty reaction proves that the awaited call came at all; without this a row could
        // pass untested.
        EXPECT_FALSE(form.react);
        ExpectOpen(tree);
        const std::string pictures = told.Take("CN_TRIGGER");
        // Each recorded call ends with ';'. However often the reaction changes the dialogs, one
        // picture at most may be taken.
        EXPECT_LE(std::ranges::count(pictures, ';'), 1) << pictures;
        Do("CLOSE:a|CLOSE:b|CLOSE:c|CLOSE:d|AN_VISIBLE:S_YES");
        ExpectOpen("");
        zeq::runKernelEvents();
    }
}

TEST_F(Applications, AreShownOrHiddenAsToldLast)
{
    Do("OPEN:THIS,a|OPEN:THIS,b|AN_VISIBLE:S_NO");
    told.Take();
    // The form hides the application while a is being shown. The showing must stop there, so that
    // b does not appear at all.
    React("Activate", "AN_VISIBLE:S_NO");
    Do("AN_VISIBLE:S_YES");
    EXPECT_EQ(told.Take("b.Show"), "");
    React("Activate", "AN_VISIBLE:S_NO|AN_VISIBLE:S_YES");
    Do("AN_VISIBLE:S_YES");
    EXPECT_EQ(Get(app, "AN_VISIBLE"), "S_YES");
    const std::string calls = told.Take("b.");
    // The later entry decides. A b.Hide has to be present: without one, rfind gives npos, which is
    // greater than any position.
    EXPECT_GT(calls.rfind("b.Show"), calls.rfind("b.Hide"));

    Do("AN_VISIBLE:S_NO|CLOSE:a"); // b moves unseen
    ExpectOpen("<b>", false);
}

TEST_F(Applications, AnswerToTheirOwnNames)
{
    EXPECT_TRUE(app.PropSet("THIS.AN_VISIBLE", "S_NO"));
    EXPECT_EQ(Get(app, "AN_VISIBLE"), "S_NO");
    EXPECT_TRUE(app.PropSet("AN_STATE", "any"));
    // AN_STATE was set just before and AN_RUNNING exists, yet neither can be read.
    for (const char* name : {"AN_RUNNING", "AN_STATE", "OPEN", "AN_ALPHA"})
        EXPECT_EQ(Get(app, name), "nothing") << name;
    EXPECT_TRUE(app.PropExists("AN_RUNNING"));
    EXPECT_FALSE(app.PropExists("OPEN"));
    EXPECT_FALSE(app.PropSet("AN_NONE", "1"));

    // A path that leads nowhere is nobody's attribute.
    app.PropSet("AN_VISIBLE", "S_YES");
    // The unknown first part must not be dropped, or the application would hide itself.
    EXPECT_FALSE(app.PropSet("nobody.AN_VISIBLE", "S_NO"));
    EXPECT_EQ(Get(app, "AN_VISIBLE"), "S_YES");
    EXPECT_EQ(Get(app, "nobody.AN_VISIBLE"), "nothing");
    LogCatcher log;
    // Here the first part names a dialog, and the message gives the path that was left for it.
    EXPECT_FALSE(app.PropSet("a.nobody.AN_VISIBLE", "S_NO"));
    EXPECT_EQ(log.Take(), "App::PropSet(nobody.AN_VISIBLE S_NO failed\n");

    // Set while nothing is open, the value is kept and reaches the frame when it opens. A later
    // change goes to the open frame at once, and a single time.
    Do("AN_ALPHA:128|OPEN:THIS,a");
    EXPECT_NE(told.Take("AN_ALPHA").find("a.AN_ALPHA=128"), std::string::npos);
    Do("AN_ALPHA:64");
    EXPECT_EQ(told.Take("AN_ALPHA"), "a.AN_ALPHA=64;");
}

TEST_F(Applications, RunTheirMachine)
{
    runtime.Add("other");
    TestAppRuntime::AddSm(
        app, "CLUSTER idle startcluster=S_YES\n"
             "CLUSTER busy entry_action=a.ok.AN_POS:@b.ok.AN_POS entry_action=a.ok.AN_DIM:@x.AN_DIM\n"
             "TRANSITION - sm_event=a.ok.CB_PRESSED old_cluster=idle new_cluster=busy"
             " condition=@b.ok.AN_STATE,S_LOCKED,OP_EQUAL\n"
             "TRANSITION - sm_event=control.EV_OK old_cluster=idle new_cluster=busy\n"
             "TRANSITION - sm_event=other.a.ok.CB_PRESSED old_cluster=busy new_cluster=idle\n"
             "TRANSITION - sm_event=THIS.go old_cluster=idle new_cluster=busy");
    // Events of other components are attached when the machine is added. Those of the
    // application's own widgets and of THIS need no attaching. "other" was added beforehand, so it
    // can be found.
    EXPECT_EQ(told.Take(), "attach control EV_OK;attach other a.ok.CB_PRESSED;");
    Do("CN_TRIGGER:go"); // not running yet
    EXPECT_EQ(told.Take(), "");
    Do("AN_RUNNING:S_YES");
    EXPECT_EQ(told.Take(), "push app.idle;");

    // Entering busy copies this position to a.ok, because "@" makes the value be read from the
    // named property. The second entry action finds no x; it is logged and hinders neither the
    // first one nor the change of state.
    app.PropSet("b.ok.AN_POS", "3,4");
    LogCatcher log;
    Do("CN_TRIGGER:go");
    EXPECT_EQ(told.Take(), "pop app;push app.busy;");
    EXPECT_EQ(Get(app, "a.ok.AN_POS"), "3,4");
    EXPECT_EQ(log.Take(), "App::PropGet(x.AN_DIM) failed\n");

    // The rows go from busy to idle, to busy and to idle again. The same widget is known with or
    // without the application's name before it. In the last row the machine is idle, where THIS.go
    // would lead to busy, so the empty answer shows that this callback does not pass for THIS.
    const struct
    {
        const char *component, *event, *told;
    } cases[] = {
        {"panel.other.a.ok", "CB_PRESSED", "pop app;push app.idle;"},
        {"control", "EV_OK", "pop app;push app.busy;"},
        {"panel.app.other.a.ok", "CB_PRESSED", "pop app;push app.idle;"},
        {"panel.app", "go", ""},
    };
    for (const auto& [component, event, expected] : cases) {
        app.Callback(component, event);
        EXPECT_EQ(told.Take(), expected) << component;
    }
}

TEST_F(Applications, KeepWhatIsTypedOutOfTheLog)
{
    pTheWidgetFactory->Register({&kLamp, RecordingHalf::Make});
    runtime.AddDlg(app, "login", "DIALOG -\nWC_LAMP name parent=base\nWC_LAMP pin parent=base");
    TestAppRuntime::AddSm(app, "CLUSTER idle startcluster=S_YES\n"
                               "TRANSITION - sm_event=THIS.go old_cluster=idle new_cluster=idle"
                               " condition=@login.pin.AN_FCOLOR,none,OP_NOT_EQUAL"
                               " action=login.name.AN_FCOLOR:@login.pin.AN_FCOLOR action=AN_STATE:done");
    // The code is entered before the log is caught and switched on. What is tested is the way it
    // takes afterwards: through the condition, the action and the typed keys.
    Do("AN_RUNNING:S_YES|login.pin.AN_FCOLOR:4711|login.pin.AN_PW_MODE:S_YES");
    LogCatcher log;
    DbgLog().Enable(true);
    Do("CN_TRIGGER:go|login.name.CN_KEY_T:4711|login.name.AN_DISPLAY_T:4711");
    DbgLog().Enable(false);
    const std::string text = log.Take();
    // The value must have arrived unchanged in a field that is not masked itself, though the log
    // does not show it.
    EXPECT_EQ(Get(app, "login.name.AN_FCOLOR"), "4711");
    EXPECT_EQ(text.find("4711"), std::string::npos) << text;
    // Proves that the log was on; otherwise the search for the code would succeed for want of any
    // text.
    EXPECT_NE(text.find("App::PropSet(AN_STATE done)"), std::string::npos);

    const ValuePassing passing;
    const auto readKey = [](const std::string&, std::string& value) { return !(value = "q").empty(); };
    EXPECT_EQ(TakeValue("@login.keys.AN_KEY_T", readKey, "App", "failed"), "q");
    // The value was read from a key property. In the same scope it stays blank in the log even
    // under the name of another property.
    EXPECT_EQ(LogValue("login.name.AN_FCOLOR", "q"), "");
}

// Whoever opens the keypad next must see what he types, not stars. A code must not show as the keypad goes,
// and not when it is asked for again at that moment.
TEST_F(Applications, EndTheMaskingOfAKeyboardWhenTheirMachineClosesIt)
{
    pTheWidgetFactory->Register({&kLamp, RecordingHalf::Make});
    runtime.AddDlg(app, "k,S_KEYBOARD", "DIALOG -\nWC_LAMP Value parent=base");
    Do("OPEN:THIS,a");
    // The keypad closes by itself or along with the dialog it covers. The masking has to be
    // requested anew in each round, since closing ends it.
    for (const char* close : {"CLOSE:k", "CLOSE:a"}) {
        runtime.GetSocket("app.k")->SetValue("AN_KBD_PASSWORD", "S_YES");
        Do("OPEN_MODAL:THIS,k");
        EXPECT_EQ(Get(app, "k.Value.AN_PW_MODE"), "S_YES");
        told.Take();
        Do(close);
        // The widget gets no change of mode that could still be seen; the property alone says S_NO
        // afterwards.
        EXPECT_EQ(told.Take("PW_MODE"), "") << "seen on the screen";
        EXPECT_EQ(Get(app, "k.Value.AN_PW_MODE"), "S_NO") << close;
    }

    const auto ask = [this] {
        runtime.GetSocket("app.k")->SetValue("AN_KBD_PASSWORD", "S_YES");
        Do("OPEN_MODAL:THIS,k");
    };
    ask();
    form.Hold(runtime.GetSocket("app.k.Value"));
    // Asks for the keypad again while it is closing.
    form.react = [&](const std::string& heard) {
        if (heard != "Deactivate Value")
            return;
        form.react = nullptr;
        ask();
    };
    Do("CLOSE:k");
    EXPECT_FALSE(form.react);
    // The masking belongs to the new request. Ending the old one must not take it away.
    EXPECT_EQ(Get(app, "k.Value.AN_PW_MODE"), "S_YES");
}

TEST_F(Applications, GoWithEverythingOpen)
{
    Do("OPEN:THIS,a|OPEN:a,b|OPEN_MODAL:THIS,c|OPEN:THIS,d");
    told.Take();
    // Destroys the application while its dialogs are open; from here on the fixture's reference
    // app must not be used.
    runtime.apps.clear();
    EXPECT_EQ(Tree(root), "");
    const std::string calls = told.Take();
    EXPECT_EQ(calls.find("hiding"), std::string::npos);
    // Closing a before d would have moved d to another frame, and with that created its windows
    // once more.
    EXPECT_EQ(calls.find(".Create"), std::string::npos) << "newest first, so that none has to move";
}
