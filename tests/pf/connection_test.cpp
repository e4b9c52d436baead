/*
 * Runs a small form that ties a text field and a pointer in a simulated machine to one test
 * widget, and checks what passes between them. Values go from the machine through Field to the
 * widget when it is shown. Entries come back as widget events, wait in a PendingValue and are sent
 * by ProcessAction. The Connections fixture builds the form anew for each test and compares two
 * records: the requests the machine got and what the widget and form told. A last test checks
 * access rights by themselves.
 */
#include "pf/connection.h"

#include "pf/access_area.h"
#include "pf/key_table.h"
#include "pf/pending_value.h"
#include "pf/socket_holder.h"
#include "support/test_runtime.h"
#include "support/test_socket.h"
#include "zeq/kernel.h"
#include "zeq/machine.h"

#include <gtest/gtest.h>

namespace {

// Shows a value of the machine in a field, sends what the operator enters there, and points at it.
class Field : public PfBase, private ConnectionOwner
{
public:
    explicit Field(RuntimeIf* runtime)
        : PfBase(runtime, nullptr, "field"), ConnectionOwner("Field", runtime->GetContext())
    {
    }

    void SetAttr(const std::string& key, const std::string& value) override
    {
        SetKey("Field::SetAttr", key, value,
               {{"object_name", m_object}, {"iact_name", m_fillin}, {"iact_name_pos", m_pointer}});
    }
    void ConfigEnd() override
    {
        // The widget starts disabled and is enabled once its value has been read, hence the
        // "w.Disable;" at the start of the first test.
        DoDisable(&m_fillin);
        m_fillin.Attach();
        m_pointer.Attach();
        m_object.AttachCb("CB_VAL_CHG");
        m_object.AttachCb("CB_PRESSED");
    }
    void Activate(PfSocket*) override
    {
        m_fillin.EvActivate(true);
        m_pointer.EvActivate(true);
    }
    void Deactivate(PfSocket* socket) override
    {
        m_fillin.EvDeactivate(socket->IsDestroyed());
        m_pointer.EvDeactivate(socket->IsDestroyed());
    }
    void UserEvent(PfSocketIf* socket, const std::string& event) override
    {
        std::string text;
        socket->GetValue("AN_TEXT", text);
        // An entered value goes through Send, a press through SendNew, which passes over a text
        // equal to the last one.
        if (event == "CB_VAL_CHG")
            m_entry.Send(text);
        else
            m_position.SendNew(text);
    }

    bool closes = true; // the interactor's close is passed on

private:
    void IfClose(IactRep* rep) override
    {
        Protocol::Add("closing " + std::string(rep->GetName()));
        if (closes)
            rep->EvClose();
    }
    void RequestInitData(IactRep* rep, bool) override
    {
        if (rep != &m_fillin)
            return;
        // The result of the reading isn't looked at: when it fails, the text is still set, and is
        // empty, as "w.AN_TEXT=;" shows in the failure test.
        Str value;
        adaptStrFillin_getValue(&m_fillin.client, &value);
        m_object->SetValue("AN_TEXT", value);
    }
    void DoEnable(IactRep* rep) override
    {
        if (rep == &m_fillin)
            m_object->Enable();
    }
    void DoDisable(IactRep* rep) override
    {
        // Each interactor clears its own value, though only the fill-in disables the widget.
        // Without the clearing, an entry could be sent after the disabling, or the same press be
        // ignored afterwards.
        if (rep == &m_fillin)
            m_object->Disable();
        (rep == &m_fillin ? m_entry : m_position).Clear();
    }
    // Sends at most one value per call and returns false when none is waiting, so true means that
    // a request was made.
    bool ProcessAction(IactRep* rep) override
    {
        const auto value = (rep == &m_fillin ? m_entry : m_position).Take();
        if (!value)
            return false;
        if (rep == &m_fillin) {
            const Str text = *value;
            adaptStrFillin_setValue(&m_fillin.client, &text);
        } else {
            m_pointer.client.Deliver(Str(*value));
        }
        return true;
    }
    void DoActionComplete(IactRep* rep, int code) override
    {
        Protocol::Add(std::string(rep->GetName()) + " answered " + std::to_string(code));
    }

    // Members are built in this order and destroyed in reverse, so each PendingValue finds its
    // connection built and is gone before it.
    Connection<adaptStrFillin> m_fillin{this};
    Connection<adaptPointer<cbiPointer>> m_pointer{this};
    SocketHolder m_object{this};
    PendingValue m_entry{m_fillin};
    PendingValue m_position{m_pointer};
};

class Connections : public testing::Test
{
protected:
    // The interactors exist before the form attaches, and the names are set before ConfigEnd,
    // which attaches by them.
    Connections()
    {
        zeq::machine("reset\nnew istrfillin speed\nset speed value 12\nnew ipointer pos");
        form->SetAttr("object_name", "w");
        form->SetAttr("iact_name", "speed");
        form->SetAttr("iact_name_pos", "pos");
        form->ConfigEnd();
    }
    ~Connections() override { zeq::machine("reset"); }

    void Enter(const std::string& text, const std::string& event = "CB_VAL_CHG")
    {
        // The text must be in place before the event, because UserEvent reads it back from the
        // widget.
        widget.values["AN_TEXT"] = text;
        widget.Raise(event);
    }
    // Runs what is due, then joins the requests made since the last call; fetching them empties
    // the list.
    std::string Requests()
    {
        zeq::advance(0);
        std::string all;
        for (const std::string& request : zeq::requests())
            all += request + ';';
        return all;
    }

    // The order matters at the end: the form goes first, then the widget and the runtime it was
    // built on, and the record last.
    Protocol told;
    TestRuntime runtime;
    TestSocket widget{runtime, "w"};
    std::unique_ptr<Field> form = std::make_unique<Field>(&runtime);
};

} // namespace

TEST_F(Connections, LetDataFlowOnlyWhileTheWidgetIsShown)
{
    EXPECT_EQ(Requests(), "speed register;pos register;");
    EXPECT_EQ(told.Take(), "w.Disable;");

    widget.Show();
    EXPECT_EQ(Requests(), "speed release;"); // a pointer has nothing to release
    EXPECT_EQ(told.Take(), "w.AN_TEXT=12;w.Enable;");
    // On a shown page changes pass straight through, and enabling again doesn't set the text a
    // second time.
    zeq::machine("set speed value 13\nset speed enable 0\nset speed enable 1");
    EXPECT_EQ(told.Take(), "w.AN_TEXT=13;w.Disable;w.Enable;");

    widget.Hide();
    EXPECT_EQ(Requests(), "speed suppress;");
    zeq::machine("set speed value 14");
    EXPECT_EQ(told.Take(), "");

    // The 14 that was set while hidden arrives now, read anew on showing, and before the widget is
    // enabled.
    widget.Show();
    EXPECT_EQ(Requests(), "speed release;");
    EXPECT_EQ(told.Take(), "w.AN_TEXT=14;w.Enable;");
    zeq::machine("close speed");
    EXPECT_EQ(told.Take(), "closing speed;w.Disable;");
}

TEST_F(Connections, ReadAgainWhatCouldNotBeRead)
{
    zeq::machine("set speed fail 1");
    widget.Show();
    Requests();
    zeq::advance(9000); // it may fail for ever
    // The first Disable comes from ConfigEnd. However long the reading goes on failing, it adds
    // just one empty text and one more Disable.
    EXPECT_EQ(told.Take(), "w.Disable;w.AN_TEXT=;w.Disable;");
    zeq::machine("set speed fail 0");
    zeq::advance(1000);
    EXPECT_EQ(told.Take(), "w.AN_TEXT=12;w.Enable;");
    zeq::advance(9000);
    EXPECT_EQ(told.Take(), "");

    // Not on a page that has closed. The next one reads it all.
    widget.Hide();
    Requests();
    zeq::machine("set speed fail 1");
    widget.Show();
    Requests();
    // Hidden before the next try is due, so the 1000 that follow bring nothing.
    widget.Hide();
    told.Take();
    zeq::advance(1000);
    EXPECT_EQ(told.Take(), "");
}

TEST_F(Connections, SendEachEntryOnceInItsTurn)
{
    widget.Show();
    Requests();
    told.Take();
    zeq::machine("hold speed\nhold pos");
    Enter("30");
    Enter("31"); // waits for the answer
    Enter("32"); // and is replaced
    Enter("a", "CB_PRESSED");
    Enter("a", "CB_PRESSED"); // the same again is none
    // 30 went out at once, 31 was replaced by 32 while waiting, and the second "a" was dropped.
    EXPECT_EQ(Requests(), "speed setValue 30;pos deliver a;");
    zeq::machine("answer speed 7");
    EXPECT_EQ(Requests(), "speed setValue 32;");
    zeq::machine("free pos\nfree speed");
    EXPECT_EQ(Requests(), "");
    // The refusal of 30 with code 7 puts the machine's 12 back into the widget; 32 is accepted and
    // comes back as the new value.
    EXPECT_EQ(told.Take(), "speed answered 7;w.AN_TEXT=12;pos answered 0;speed answered 0;w.AN_TEXT=32;");

    // A disabled interactor forgets the last value: the same one is new again.
    zeq::machine("set pos enable 0\nset pos enable 1");
    Enter("a", "CB_PRESSED");
    EXPECT_EQ(Requests(), "pos deliver a;");
}

TEST_F(Connections, EndWithTheirFormAndWithoutTheirWidget)
{
    widget.Show();
    Requests();
    zeq::machine("hold speed");
    Enter("30");
    // The form goes while 30 is still unanswered; the answer freed next must not reach it.
    form.reset();
    zeq::machine("free speed");
    EXPECT_EQ(Requests(), "speed setValue 30;");
}

TEST(AccessArea, TellsWhichRightChanged)
{
    TestRuntime runtime;
    runtime.rights["service"] = {1, 0};
    AccessArea open(&runtime), area(&runtime);
    area.name = "service";
    // An area without a name has all rights, so asking changes nothing. "service" may be read but
    // not written, so its write right is told as changed.
    EXPECT_FALSE(open.Ask().write);
    EXPECT_TRUE(open.CanRead() && open.CanWrite());
    EXPECT_TRUE(area.Ask().write);
    EXPECT_TRUE(area.CanRead());
    EXPECT_FALSE(area.CanWrite());

    runtime.rights["service"] = {0, 0};
    // An update of units doesn't look at the rights, although they differ by now. The next one
    // does, and tells only the read right, as writing was refused before.
    EXPECT_FALSE(area.Update(kUpdateUnits).read);
    const AccessArea::Changes changes = area.Update(kUpdateAccLevel);
    EXPECT_TRUE(changes.read);
    EXPECT_FALSE(changes.write);
    EXPECT_FALSE(area.CanRead());
}
