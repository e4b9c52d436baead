#include "formular_test.h"

#include "support/log_catcher.h"

#include <functional>

TEST_F(FormularEdit, OpensOnTheFirstReadablePage)
{
    runtime.rights["secret"] = {0, 0};
    const auto form =
        Editor(std::string(kCards) + "filecard_access = A,secret,,secret\nfilecard_access = B,secret\n"
                                     "status_icon_ass = stateComplete,Good");
    Open(*form);
    EXPECT_EQ(told.Take(), "a1.parent_dlg=card;a2.parent_dlg=card;a3.parent_dlg=card;b1.parent_dlg=card;"
                           "c1.parent_dlg=card;c2.parent_dlg=card;"
                           "tabs.CN_ADD_TAB=A,IconA,Good,3;tabs.CN_ENABLE_TAB=A;"
                           "tabs.CN_ADD_TAB=B,IconB,Good,1;tabs.CN_DISABLE_TAB=B;"
                           "tabs.CN_ADD_TAB=C,IconC,Good,2;tabs.CN_ENABLE_TAB=C;"
                           "a2.AN_VISIBLE=S_YES;tabs.CN_SELECT_TAB=A,1;tabs.CN_CUR_PAGE_TAB=A,2;"
                           "prev.AN_VISIBLE=S_NO;next.AN_STATE=S_ENABLED;next.AN_VISIBLE=S_YES;");
    PressTab("C");
    tabs.values["AN_LAST_SELECT"] = "A";
    tabs.Raise("CB_TABLINE_SELECT");
    EXPECT_EQ(told.Take("tabs."), "tabs.CN_SELECT_TAB=C,0;tabs.CN_SELECT_TAB=A,1;tabs.CN_CUR_PAGE_TAB=A,2;");
}

TEST_F(FormularEdit, LeafsThroughWhatCanBeRead)
{
    runtime.rights["secret"] = {0, 0};
    const auto form = Editor(std::string(kCards) + kAccess);
    Open(*form);
    EXPECT_EQ(Pages(), "+a1 >");
    EXPECT_EQ(Press(next), "-a1 +a2 <>");
    EXPECT_EQ(Press(next), "-a2 +c1 <>"); // over a page and a card that are closed to him
    EXPECT_EQ(Press(next), "-c1 +c2 <");
    EXPECT_EQ(Press(next), "<");
    EXPECT_EQ(Press(prev), "-c2 +c1 <>");
    EXPECT_EQ(Press(prev), "-c1 +a2 <>");
    EXPECT_EQ(Press(prev), "-a2 +a1 >");
    EXPECT_EQ(PressTab("C"), "-a1 +c1 <>");
    for (const char* tab : {"C", "B", "none", ""})
        EXPECT_EQ(PressTab(tab), "<>") << tab;

    form->CardEnableChg("C", false);
    EXPECT_EQ(told.Take(), "tabs.CN_DISABLE_TAB=C;prev.AN_STATE=S_DISABLED;prev.AN_VISIBLE=S_YES;"
                           "next.AN_STATE=S_DISABLED;next.AN_VISIBLE=S_YES;");
}

TEST_F(FormularEdit, ShowsOnePageHoweverItIsOpenedAndClosed)
{
    const auto form = Editor(kCards);
    const std::pair<const char*, std::function<void()>> ends[] = {
        {"open already", [] {}},
        {"committed", [&] { form->PropSet("CN_COMMIT", ""); }},
        {"cancelled", [&] { form->PropSet("CN_CANCEL", ""); }},
        {"closed with its dialog", [&] { tabs.DeactivateAllPf(true); }},
    };
    Open(*form);
    for (const auto& [how, end] : ends) {
        SCOPED_TRACE(how);
        PressTab("C");
        end();
        Open(*form);
        EXPECT_EQ(Pages(), "-c1 +a1 >");
    }
    tabs.DeactivateAllPf(true);
    EXPECT_EQ(told.Take(), "tabs.CN_REMOVE_TAB=A;tabs.CN_REMOVE_TAB=B;tabs.CN_REMOVE_TAB=C;");
    EXPECT_FALSE(form->PropSet("CN_OTHER", ""));
}

TEST_F(FormularEdit, ShowsItsTabsAgainWhenTheyWereHidden)
{
    const auto form = Editor(std::string(kCards) + kAccess);
    const auto setVisible = [&](const char* visible) {
        tabs.values["AN_VISIBLE"] = visible;
        visible == std::string("S_YES") ? tabs.Show() : tabs.DeactivateAllPf(true);
    };
    Open(*form);
    PressTab("C");
    Press(next);
    setVisible("S_NO");
    told.Take();
    setVisible("S_YES");
    EXPECT_EQ(told.Take("tabs."),
              "tabs.CN_ADD_TAB=A,IconA,,3;tabs.CN_ENABLE_TAB=A;tabs.CN_ADD_TAB=B,IconB,,1;"
              "tabs.CN_ENABLE_TAB=B;tabs.CN_ADD_TAB=C,IconC,,2;tabs.CN_ENABLE_TAB=C;"
              "tabs.CN_SELECT_TAB=C,1;tabs.CN_CUR_PAGE_TAB=C,2;");
    tabs.Hide(); // with the whole application: they stay
    tabs.Show(false);
    EXPECT_EQ(told.Take("tabs."), "");

    // The next operator finds what he may read, and the dialog that opens again nothing.
    setVisible("S_NO");
    SetRights("secret", 0, 0, *form);
    EXPECT_EQ(Pages(), "-c2 +a1 >");
    setVisible("S_YES");
    EXPECT_EQ(told.Take("BLE_TAB"), "tabs.CN_ENABLE_TAB=A;tabs.CN_DISABLE_TAB=B;tabs.CN_ENABLE_TAB=C;");
    tabs.DeactivateAllPf(true);
    told.Take();
    tabs.Show();
    EXPECT_EQ(told.Take(), "");
}

TEST_F(FormularEdit, FollowsTheRightsOfTheNextOperator)
{
    const auto form = Editor(std::string(kCards) + kAccess);
    SetRights("secret", 0, 0, *form);
    EXPECT_EQ(told.Take(), ""); // it isn't open
    Open(*form);
    PressTab("C");
    SetRights("secret", 0, 1, *form); // who may change it can read it
    EXPECT_EQ(told.Take("tabs."),
              "tabs.CN_REMOVE_TAB=A;tabs.CN_REMOVE_TAB=B;tabs.CN_REMOVE_TAB=C;"
              "tabs.CN_ADD_TAB=A,IconA,,3;tabs.CN_ENABLE_TAB=A;tabs.CN_ADD_TAB=B,IconB,,1;"
              "tabs.CN_ENABLE_TAB=B;tabs.CN_ADD_TAB=C,IconC,,2;tabs.CN_ENABLE_TAB=C;"
              "tabs.CN_SELECT_TAB=A,1;tabs.CN_CUR_PAGE_TAB=A,1;");
    PressTab("B");
    SetRights("secret", 0, 0, *form);
    EXPECT_EQ(Pages(), "-b1 +a1 >");
    EXPECT_EQ(PressTab("B"), ">");
}

TEST_F(FormularEdit, MayBeClosedAsAButtonGoes)
{
    struct Closer : TestSocket
    {
        using TestSocket::SetValue;
        using TestSocket::TestSocket;
        bool SetValue(const std::string&, const std::string& value) override
        {
            return form && value == "S_NO" && form->PropSet("CN_CANCEL", "");
        }
        PfFormularEdit* form = nullptr;
    } closer{runtime, "closer"};
    const auto form = Editor(std::string(kCards) + "prev_obj = closer");
    closer.form = form.get();
    Open(*form);
    EXPECT_EQ(Pages(), "+a1 -a1 ");
}

// A slip in the configuration must not open protected data to everybody.
TEST_F(FormularEdit, ShowsNobodyACardWithWrongRights)
{
    LogCatcher log;
    for (const char* areas : {",secret", ",secret,secret,secret,secret", ""}) {
        SCOPED_TRACE(areas);
        const auto form = Editor(std::string(kCards) + "filecard_access = A" + areas);
        EXPECT_EQ(log.Take(),
                  "PfFormularEdit::Filecard::SetAccAreaModes(A) - failure: Accessmode count does not "
                  "match page count\n");
        Open(*form);
        EXPECT_EQ(Pages(), "+b1 >");
    }
}

TEST_F(FormularEdit, ShowsHowCompleteACardIs)
{
    zeq::machine("new istrdisplay paper\nset paper value stateComplete\nnew istrdisplay inks closed");
    const auto form = Editor(std::string(kCards) +
                             "status_icon_ass = stateInvalid,Red\nstatus_icon_ass = stateComplete,Green\n"
                             "et_card_ass = paper,A,B\net_card_ass = inks,B");
    Open(*form);
    EXPECT_EQ(told.Take("ADD_TAB"), "tabs.CN_ADD_TAB=A,IconA,Green,3;tabs.CN_ADD_TAB=B,IconB,Red,1;"
                                    "tabs.CN_ADD_TAB=C,IconC,Green,2;");
    zeq::machine("open inks\nset inks value stateSufficient");
    Requests();
    told.Take();
    zeq::machine("set inks value stateComplete\nset paper value stateSufficient\nset paper value other");
    EXPECT_EQ(told.Take(), "tabs.CN_STATUS_IMAGE_TAB=B,Green;"
                           "tabs.CN_STATUS_IMAGE_TAB=A,;tabs.CN_STATUS_IMAGE_TAB=B,;"
                           "tabs.CN_STATUS_IMAGE_TAB=A,Red;tabs.CN_STATUS_IMAGE_TAB=B,Red;");
}
