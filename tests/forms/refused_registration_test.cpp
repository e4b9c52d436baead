/*
 * Checks what becomes of entries made while the machine has not accepted the form's registration.
 * The fixture supplies the machine's script, the sockets, and helpers that open and leave the
 * page; a test holds the interactor, makes entries, refuses the registration or lets time pass,
 * and then frees the interactor. The requests that went out are compared as text, and reading them
 * empties them, so a check sees only what was sent since the last one. A closed page costs an
 * entry only if the registration was refused; a machine that is merely slow still gets it.
 */
#include "forms/lists/pf_FixTable.h"
#include "forms/lists/pf_ListBrowserList.h"
#include "forms/paging/pf_LB_Posdisp.h"
#include "forms/sheet/pf_Sheet.h"
#include "forms/values/pf_ActStrFillin.h"
#include "forms/values/pf_SF_Step.h"
#include "forms/values/pf_StrFillin.h"

#include "support/form_test.h"
#include "support/log_catcher.h"

#include <functional>

namespace {

// A page with a widget, and a machine that says it is enabled while it refuses to register the page's form.
class RefusedRegistration : public FormTest
{
protected:
    RefusedRegistration()
    {
        // These names must match the entries of the forms below: line U1 and column Ink are the
        // cell that widget points at, and items 2, 3 and 4 are numbers the tests enter.
        zeq::machine("new ilistbrowser lines\nset lines items U1\nrow lines - U1 Unit=U1 Ink=1\n"
                     "new istrfillin value\nset value value 1\nnew ilistbrowser list\nset list items 2,3,4\n"
                     "new iactivator start");
        widget.values = {{"AN_LINE", "U1"}, {"AN_COLUMN", "Ink"}};
    }
    void Open()
    {
        for (TestSocket* socket : sockets)
            if (!socket->IsActivated())
                socket->Show();
        zeq::advance(0);
    }
    void Leave(bool isPageClosed)
    {
        for (TestSocket* socket : sockets) {
            // Closing and folding away differ only in this property, so it has to be set before
            // the deactivation. In the cases below rec sends nothing, while ref still sends 2.
            socket->values["AN_VISIBLE"] = isPageClosed ? "S_YES" : "S_NO";
            socket->DeactivateAllPf(true);
        }
    }
    // The numbers that reach the machine.
    std::string Entries()
    {
        // Splits at the semicolons and joins the last words: "value setValue 2;start activate;list
        // select 3;" gives "23". An entry sent twice would show up as "22".
        std::istringstream requests(Requests());
        std::string entries;
        for (std::string request; std::getline(requests, request, ';');)
            if (request.starts_with("value setValue ") || request.starts_with("list select "))
                entries += request.substr(request.rfind(' ') + 1);
        return entries;
    }

    TestSocket widget{runtime, "widget"}, pad{runtime, "pad"};
    // The short names are the numbers themselves, which lets the list case press the socket that
    // matches an entry.
    TestSocket two{runtime, "2"}, three{runtime, "3"}, four{runtime, "4"};
    TestSocket* const sockets[4] = {&widget, &two, &three, &four};
};

} // namespace

// The machine may grant it hours later, when something else is set.
TEST_F(RefusedRegistration, DropsWhatIsLeftFromAClosedPage)
{
    const std::string value = "object_name = widget\niact_name = value\n";
    const auto set = [this](const char* attribute, const char* event) {
        return [=, this](PfBase&, const std::string& entry) {
            widget.values[attribute] = entry;
            widget.Raise(event);
        };
    };
    const struct
    {
        const char *name, *iact;
        std::function<std::unique_ptr<PfBase>()> make;
        std::function<void(PfBase&, const std::string&)> enter;
    } forms[] = {
        {"fill-in", "value", [&] { return Make<PfStrFillin>(value); },
         [this](PfBase& form, const std::string& entry) {
             // Entry 2 becomes \2, the text that the check on AN_AUTO_TEXT looks for. This form
             // commits through PropSet, the others through an event.
             widget.values["AN_AUTO_TEXT"] = '\\' + entry;
             form.PropSet("AN_COMMIT", "");
         }},
        {"steps", "value",
         [&] { return Make<Pf_SF_Step>(value + "sel_prop_name = AN_ITEM\nsel_event_name = CB_ITEM"); },
         set("AN_ITEM", "CB_ITEM")},
        {"fill-in with an action", "value",
         [&] {
             return Make<PfActStrFillin>(
                 "object_name = widget\niact_name_act = start\niact_name_fill = value\n"
                 "val_prop_name = AN_TEXT\ninspos_event_name = CB_TEXT");
         },
         set("AN_TEXT", "CB_TEXT")},
        {"cell", "value",
         [&] {
             return Make<PfFixTable>("iact_name = lines\niact_name_fill = value\nselector_obj = widget\n"
                                     "sel_event_name = CB_CELL\nsel_line_prop = AN_LINE\n"
                                     "sel_column_prop = AN_COLUMN\nitem_key = Unit\nkeybd_def = pad,pad,,\n"
                                     "column_def = Ink,int16,90,t,s,f,g,t,s,f,g,\\Ink,,S_NO,S_YES,S_NO,pad,");
         },
         [this](PfBase&, const std::string& entry) {
             // The cell has to be picked before the pad is confirmed: widget names the line and
             // column, then the pad delivers the number.
             widget.Raise("CB_CELL");
             zeq::advance(0);
             pad.values["AN_KBD_INPUT_VAL"] = entry;
             pad.Raise("EV_OK");
         }},
        {"list", "list",
         [&] {
             return Make<PfListBrowserList>("iact_name = list\nitem_obj_ass = 2,2\nitem_obj_ass = 3,3\n"
                                            "item_obj_ass = 4,4");
         },
         [this](PfBase&, const std::string& entry) {
             for (TestSocket* socket : {&two, &three, &four})
                 if (socket->GetShortName() == entry)
                     socket->Raise("CB_PRESSED");
         }},
    };
    // refused, entered, hidden, folded away, page closed, back
    const struct
    {
        // A closed page and a refusal together drop an entry, in either order: rec, erc and ecr
        // send nothing. One without the other keeps it, as in ec and ref. In ecber the 2 is
        // entered, the page closes and opens, the 3 is entered, and the refusal then drops only
        // the 2.
        const char *steps, *sent;
    } cases[] = {
        {"rec", ""},   {"erc", ""},    {"ecr", ""},    {"ecbr", ""},   {"recb", ""}, {"refc", ""},
        {"re", "2"},   {"er", "2"},    {"ec", "2"},    {"ecb", "2"},   {"reh", "2"}, {"ref", "2"},
        {"efbr", "2"}, {"ecber", "3"}, {"recbe", "3"}, {"recbec", ""},
    };
    const LogCatcher refusals;
    for (const auto& [name, iact, make, enter] : forms)
        for (const auto& [steps, sent] : cases) {
            SCOPED_TRACE(std::string(name) + ' ' + steps);
            const auto form = make();
            Open();
            const std::string interactor = iact;
            // Reopened while held, the interactor leaves the registration unanswered until an r
            // step refuses it; free ends the hold.
            for (const char* command : {"close ", "hold ", "open "})
                zeq::machine(command + interactor);
            zeq::machine("set " + interactor + " enable 0\nset " + interactor + " enable 1");
            char entry = '2';
            for (const char step : std::string(steps)) {
                if (step == 'r') {
                    zeq::machine("answer " + interactor + " 7");
                    zeq::advance(1000);
                } else if (step == 'e') {
                    enter(*form, {entry++});
                } else if (step == 'h') {
                    for (TestSocket* socket : sockets)
                        socket->Hide();
                } else if (step == 'b') {
                    Open();
                } else {
                    Leave(step == 'c');
                }
            }
            EXPECT_EQ(Entries(), "");
            // Where a number is expected, *sent is not the terminating zero, and the text isn't
            // looked at.
            EXPECT_TRUE(*sent || widget.values["AN_AUTO_TEXT"] != "\\2") << "it isn't shown any more";
            zeq::machine("free " + interactor);
            EXPECT_EQ(Entries(), sent);
            // Opening again must not repeat an old entry, and a new one has to go out at once.
            Open();
            EXPECT_EQ(Entries(), "");
            enter(*form, "4");
            EXPECT_EQ(Entries(), "4");
            Leave(true);
        }
}

TEST_F(RefusedRegistration, KeepsAnEntryWhoseUnitStandsOnAPageThatCloses)
{
    const auto form = Make<PfStrFillin>("object_name = widget\nunit_obj_name = 2\niact_name = value");
    Open();
    zeq::machine("close value\nhold value\nopen value");
    widget.values["AN_AUTO_TEXT"] = "\\2";
    form->PropSet("AN_COMMIT", "");
    const LogCatcher refusals;
    zeq::machine("answer value 7");
    // Only the unit's socket goes. The entry was made on widget, which stays active, so the
    // refusal doesn't cost it.
    two.DeactivateAllPf(true);
    zeq::advance(1000);
    zeq::machine("free value");
    EXPECT_EQ(Entries(), "2");
}

TEST_F(RefusedRegistration, DropsTheChoiceOfAll)
{
    zeq::machine("new isheet sheet\nset sheet items a");
    const LogCatcher refusals;
    // The form is passed only to keep it alive: the temporary lasts until the call has ended, so
    // the first form is gone before the second is made for the same sockets.
    const auto check = [this](const std::unique_ptr<PfBase>&, const std::string& interactor) {
        for (const bool isRefused : {true, false}) {
            SCOPED_TRACE(interactor + (isRefused ? " refuses" : " is slow"));
            Open();
            for (const char* command : {"close ", "hold ", "open "})
                zeq::machine(command + interactor);
            two.Raise("CB_ACTIVATED");
            if (isRefused)
                zeq::machine("answer " + interactor + " 7");
            Leave(true);
            zeq::advance(1000);
            zeq::machine("free " + interactor);
            Open();
            const std::string requests = Requests();
            // Works both ways: after a refusal selectall must be missing, after mere slowness it
            // must be there.
            EXPECT_EQ(requests.find("selectall") == std::string::npos, isRefused) << requests;
            Leave(true);
        }
    };
    check(Make<Pf_LB_Posdisp>("iact_name = list\nselector_obj = widget\nsel_all_obj = 2"), "list");
    check(Make<PfSheet>("iact_name_overlay = sheet\nobj_display = widget\nobj_sel_all = 2\n"
                        "event_adjust = CB_ACTIVATED"),
          "sheet");
}

// It would take place with the value of before, or with the next one.
TEST_F(RefusedRegistration, DropsAnActionTogetherWithItsValue)
{
    const auto form = Make<PfActStrFillin>(
        "object_name = widget\niact_name_act = start\niact_name_fill = value\nevent_name = CB_START\n"
        "val_prop_name = AN_TEXT\ninspos_event_name = CB_TEXT");
    Open();
    zeq::machine("close value\nhold value\nopen value");
    widget.values["AN_TEXT"] = "2";
    widget.Raise("CB_TEXT");
    Leave(true);
    Open();
    // The value entered before the page closed is still unanswered, so the action has to wait for
    // it, and the refusal then drops both.
    widget.Raise("CB_START");
    const LogCatcher refusals;
    zeq::machine("answer value 7");
    EXPECT_EQ(Requests(), "");
    // AN_TEXT still holds 2, so this is a new entry of the same number. One setValue and no
    // activate show that the first value and its action are gone.
    widget.Raise("CB_TEXT");
    zeq::advance(1000);
    zeq::machine("free value");
    EXPECT_EQ(Requests(), "value setValue 2;");

    // One that comes later doesn't wait for what was dropped.
    zeq::machine("close value\nhold value\nopen value");
    widget.Raise("CB_TEXT");
    zeq::machine("answer value 7");
    Leave(true);
    Open();
    // The interactor is still held, yet the action goes out at once, because the dropped value no
    // longer counts as outstanding.
    widget.Raise("CB_START");
    EXPECT_EQ(Requests(), "start activate;");
}
