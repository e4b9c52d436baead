// Two buttons that select all items and none, on a page with lists of several kinds.

#include "forms/lists/pf_FixTable.h"
#include "forms/lists/pf_ListBrowserSelector.h"
#include "forms/lists/pf_RegAssign.h"
#include "forms/paging/pf_LB_Posdisp.h"

#include "support/form_test.h"
#include "support/test_selector.h"

using SelectAllTest = FormTest;

TEST_F(SelectAllTest, MeansTheListsThatAreShown)
{
    TestSocket all(runtime, "all"), none(runtime, "none");
    // Creates the list on the machine and returns the form's section. List and selector widget
    // share one name, and all four forms share the two buttons.
    const auto entries = [](const std::string& name) {
        zeq::machine("new ilistbrowser " + name + "\nset " + name + " items a,b");
        return "iact_name = " + name + "\nselector_obj = " + name +
               "\nsel_all_obj = all\ndesel_all_obj = none\nsel_event_name = CB_ACTIVATED\n";
    };
    TestSelector table(runtime, "table"), selector(runtime, "selector"), marks(runtime, "marks"),
        sheets(runtime, "sheets");
    const std::unique_ptr<PfBase> forms[] = {
        Make<PfFixTable>(entries("table")), Make<PfListBrowserSelector>(entries("selector")),
        Make<PfRegAssign>(entries("marks")), Make<Pf_LB_Posdisp>(entries("sheets"))};
    all.Show();
    none.Show();
    const auto selections = [this] {
        std::string all = Requests(), found;
        // Keeps select and selectall and drops the queries. The space before "select" matters:
        // without it, each request of the list named "selector" would match.
        for (std::size_t end; (end = all.find(';')) != std::string::npos; all.erase(0, end + 1))
            if (const std::string request = all.substr(0, end); request.find(" select") != std::string::npos)
                found += request + ';';
        return found;
    };
    // Raises both events, yet a form must send no more than one request for them.
    const auto press = [&](TestSocket& button) {
        button.Raise("CB_PRESSED");
        button.Raise("CB_ACTIVATED");
        return selections();
    };
    for (TestSelector* list : {&table, &selector, &marks, &sheets}) {
        const std::string name = list->GetShortName();
        SCOPED_TRACE(name);
        EXPECT_EQ(press(all), "") << "never shown";
        list->Show();
        Requests();
        zeq::machine("hold " + name);
        EXPECT_EQ(press(none), name + " selectall 0;");
        // The selectall 0 is held unanswered, so this one waits until the list is freed.
        EXPECT_EQ(press(all), "");
        list->Hide();
        EXPECT_EQ(press(none), "") << "for whatever is shown now";
        zeq::machine("free " + name);
        // Only the press made while the list was shown is sent. Had the later one been queued, a
        // selectall 0 would follow here.
        EXPECT_EQ(selections(), name + " selectall 1;");
        EXPECT_EQ(press(none), "") << "hidden";
    }
}
