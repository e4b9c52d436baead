#ifndef FORMULAR_TEST_H
#define FORMULAR_TEST_H

#include "forms/values/pf_FormularEdit.h"
#include "support/form_test.h"

// The buttons and the tab line, with cards as the test needs them.
class FormularEdit : public FormTest
{
protected:
    std::unique_ptr<PfFormularEdit> Editor(const std::string& entries)
    {
        auto form =
            Make<PfFormularEdit>("tabline_obj = tabs\nprev_obj = prev\nnext_obj = next\nedit_obj = edit\n"
                                 "commit_obj = commit\ncancel_obj = cancel\nsel_prop_name = AN_LAST_SELECT\n"
                                 "state_prop_name = AN_FLASH_STATE\nactive_state_val = on\n"
                                 "inactive_state_val = off\nerror_state_val = error\n"
                                 "active_state = OPEN\ninactive_state = SHUT\n" +
                                     entries,
                                 "editor");
        Requests();
        told.Take();
        return form;
    }
    void Open(PfFormularEdit& form)
    {
        tabs.Show();
        form.PropSet("CN_EDIT_IN_WORKSPACE", "card");
    }
    std::string Press(TestSocket& button)
    {
        button.Raise("CB_ACTIVATED");
        return Pages();
    }
    std::string PressTab(const std::string& name)
    {
        tabs.values["AN_LAST_SELECT"] = name;
        tabs.Raise("CB_TABLINE_SELECT");
        return Pages();
    }
    // What has happened to the pages and to the page buttons: "-a1 +a2 <>" is a page that went, one that
    // came, and a button for either direction.
    std::string Pages()
    {
        std::istringstream calls(told.Take());
        std::string text;
        for (std::string call; std::getline(calls, call, ';');)
            for (const char* state : {"=S_YES", "=S_NO"})
                if (const auto end = call.find(".AN_VISIBLE" + std::string(state)); end != call.npos) {
                    const std::string name = call.substr(0, end);
                    if (!name.starts_with("prev") && !name.starts_with("next"))
                        text += (state[3] == 'Y' ? '+' : '-') + name + ' ';
                }
        for (TestSocket* button : {&prev, &next})
            if (button->values["AN_VISIBLE"] == "S_YES")
                text += button == &prev ? '<' : '>';
        return text;
    }

    TestSocket tabs{runtime, "tabs"}, prev{runtime, "prev"}, next{runtime, "next"};
    TestSocket edit{runtime, "edit"}, commit{runtime, "commit"}, cancel{runtime, "cancel"};
    TestSocket a1{runtime, "a1"}, a2{runtime, "a2"}, a3{runtime, "a3"}, b1{runtime, "b1"}, c1{runtime, "c1"},
        c2{runtime, "c2"};
};

inline constexpr char kCards[] = "filecard_data = A,IconA,a1,a2,a3\nfilecard_data = B,IconB,b1\n"
                                 "filecard_data = C,IconC,c1,c2\n";
inline constexpr char kAccess[] = "filecard_access = A,,,secret\nfilecard_access = B,secret\n"
                                  "filecard_access = none,secret\n";

#endif
