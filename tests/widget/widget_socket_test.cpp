/*
 * Checks the socket that stands between a widget and the forms holding it: it tells the forms when
 * the widget is shown or goes, passes on the events they asked for and sends their values to the
 * widget. Forms and windows write into the same record, so one text shows the order of both. A
 * form's react runs within the call it hears of, which lets a test read the socket's state, or
 * change the widget, at just that moment.
 */
#include "widget/widget_socket.h"

#include "support/test_form.h"
#include "test_classes.h"

#include <gtest/gtest.h>

namespace {

struct Fixture : TestClasses
{
    Fixture()
    {
        lamp->SetSocket(std::make_unique<WidgetPfSocket>(lamp.get()));
        socket = lamp->GetSocket();
    }

    std::unique_ptr<WidgetBase> lamp = Lamp();
    // The lamp owns it, so this pointer is good only as long as the lamp lives.
    PfSocket* socket;
    TestForm a{nullptr, nullptr, "a"}, b{nullptr, nullptr, "b"};
};

struct Machine : StdCbBase // whose actions may close the dialog
{
    void Execute(const std::string&, const std::string& event) override { Protocol::Add("machine." + event); }
};

} // namespace

TEST(WidgetPfSocket, TellsItsFormsWhetherTheWidgetIsShown)
{
    Fixture f;
    f.a.Hold(f.socket);
    std::string states;
    f.a.react = [&](const std::string&) {
        // Shows the state as the form finds it during the call. The first Show finds it still
        // uninitialized; only the later ones find it activated.
        states += f.socket->IsUninitialized() ? "fresh "
                  : f.socket->IsActivated()   ? "shown "
                  : f.socket->IsDestroyed()   ? "gone "
                                              : "hidden ";
    };
    f.lamp->Activate();
    EXPECT_EQ(states, "");
    f.lamp->Show(false);
    f.lamp->Hide(false);
    f.lamp->Show(false);
    f.lamp->Unactivate();
    EXPECT_EQ(states, "fresh hidden shown gone ");
    f.lamp->LocalCallback("CB_UNREALIZED"); // the window's last event
    f.lamp->Activate();
    f.lamp->Show(false);
    // One entry more, from the Show: neither CB_UNREALIZED nor Activate reached the form, but the
    // event set the state back to uninitialized.
    EXPECT_EQ(states, "fresh hidden shown gone fresh ");
    f.told.Take();
    f.lamp.reset();
    EXPECT_EQ(f.told.Take("a."), "a.Deactivate lamp;a.Closing lamp;");
}

TEST(WidgetPfSocket, PassesEventsToTheFormsThatWantThem)
{
    Fixture f;
    Machine machine;
    f.lamp->AttachCbClient(&machine, "CB_PRESSED", false);
    f.a.Hold(f.socket, false, {"CB_PRESSED"});
    f.b.Hold(f.socket, false, {"CB_RELEASED"});
    f.lamp->LocalCallback("CB_PRESSED");
    f.lamp->LocalCallback("CB_RELEASED");
    // The form comes first although the machine attached earlier. The machine's action may close
    // the dialog, and by then the form has had its event.
    EXPECT_EQ(f.told.Take(), "a.CB_PRESSED lamp;machine.CB_PRESSED;b.CB_RELEASED lamp;");
    f.b.LetGo(f.socket);
    f.lamp->LocalCallback("CB_RELEASED");
    f.lamp->LocalCallback("CB_PRESSED"); // the other event's end is not this one's
    EXPECT_EQ(f.told.Take(), "a.CB_PRESSED lamp;machine.CB_PRESSED;");
}

// A form that closes the dialog as soon as it is told of it.
TEST(WidgetPfSocket, LetsAFormTakeTheWidgetDown)
{
    Fixture f;
    f.a.Hold(f.socket);
    f.lamp->Activate();
    f.a.react = [&](const std::string& call) {
        if (call.starts_with("Activate"))
            f.lamp->Unactivate();
    };
    f.lamp->Show(false);
    // The form closes the lamp from inside Show, so its window cannot go at once.
    EXPECT_EQ(f.told.Take("Destroy"), "lamp.Destroy later;");
    f.a.react = nullptr;
    f.lamp->Activate();
    f.lamp->Show(false);
    EXPECT_TRUE(f.socket->IsUninitialized()); // its forms fetch their data again
}

TEST(WidgetPfSocket, DrivesItsWidget)
{
    Fixture f;
    f.lamp->Activate();
    f.told.Take();
    EXPECT_TRUE(f.socket->SetValue("AN_POS", "10,20"));
    EXPECT_EQ(f.told.Take(), "lamp.AN_POS=10,20;");
    // Holds values back: SetValue still succeeds, but the widget gets 1,2 only when updates are
    // switched on again.
    f.socket->UpdateCtrl(0);
    EXPECT_TRUE(f.socket->SetValue("AN_POS", "1,2"));
    EXPECT_EQ(f.told.Take(), "");
    f.socket->UpdateCtrl(1);
    EXPECT_EQ(f.told.Take("AN_POS"), "lamp.AN_POS=1,2;");

    LogCatcher log;
    // Goes through AN_STATE, which a lamp does not know, so it ends in a message.
    f.socket->Enable();
    EXPECT_EQ(log.Take(), "++++ Widget dlg.lamp does not support Property or Command ->AN_STATE<-\n");
}

TEST(WidgetPfSocket, HearsWhenAContainerIsShown)
{
    Fixture f;
    f.a.Hold(f.socket);
    const auto box = f.Box();
    box->AddChild(f.lamp.release());
    box->Activate();
    f.told.Take();
    box->Hide(false);
    box->Show(false);
    // Of the two, only the showing reaches the form. When box closes, the form hears of it before
    // the first window is destroyed.
    EXPECT_EQ(f.told.Take(), "box.Hide;box.Show;a.Activate lamp;");
    box->Unactivate();
    EXPECT_EQ(f.told.Take(), "a.Deactivate lamp;lamp.Destroy;box.Destroy;");

    // A form may show it when it hears that the widget goes.
    box->Activate();
    box->Hide(false);
    f.a.react = [&](const std::string&) { box->Show(false); };
    box->GetFirstChild()->PropSet("AN_VISIBLE", "S_NO");
    // Whatever the form does with box, the lamp itself is invisible and must not count as
    // activated.
    EXPECT_FALSE(f.socket->IsActivated());
    // The lambda uses box, which is destroyed before the form, so it must not be called while box
    // goes.
    f.a.react = nullptr;
}

TEST(WidgetPfSocket, KnowsWhetherItsWidgetGoesWithTheDialog)
{
    Fixture f;
    f.a.Hold(f.socket);
    std::string reasons;
    f.a.react = [&](const std::string& call) {
        if (call.starts_with("Deactivate"))
            reasons += f.socket->IsDialogOpen() ? "open " : "closed ";
    };
    WidgetBase* const lamp = f.lamp.get();
    const auto window = f.Box("window"), dialog = f.Box("base");
    dialog->AddChild(f.lamp.release());
    const auto open = [&] {
        window->AddChild(dialog.get());
        window->Activate();
    };
    const auto close = [&] {
        // Taken out of the window first: this makes the lamp's Deactivate count as "closed". While
        // the dialog is still a child, as when the window is made anew, it counts as "open".
        window->RemoveChild(dialog.get());
        dialog->Unactivate();
    };
    open();
    for (WidgetBase* hidden : {lamp, static_cast<WidgetBase*>(dialog.get())}) {
        hidden->PropSet("AN_VISIBLE", "S_NO");
        hidden->PropSet("AN_VISIBLE", "S_YES");
    }
    // One entry for hiding the lamp and one for hiding the dialog around it; showing them again
    // adds none.
    EXPECT_EQ(std::exchange(reasons, ""), "open open ");
    window->Unactivate(); // it is made anew
    window->Activate();
    EXPECT_EQ(std::exchange(reasons, ""), "open ");
    close();
    EXPECT_EQ(std::exchange(reasons, ""), "closed ");

    // It hears of its dialog also when it has been invisible before.
    open();
    lamp->PropSet("AN_VISIBLE", "S_NO");
    close();
    EXPECT_EQ(reasons, "open closed ");
    f.a.react = nullptr;
}
