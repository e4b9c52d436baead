/*
 * Checks a form that puts single values of a list on fixed widgets, each found by item and a
 * second key, here the colour. The tests change the simulated machine's rows or list and compare
 * what the widgets are told. A cell without a row, or whose item has left the list, falls back to
 * the default in its entry. Further tests let two items share one widget and feed the form one
 * wrong entry at a time.
 */
#include "forms/lists/pf_ListBrowser2D.h"

#include "support/form_test.h"
#include "support/log_catcher.h"

namespace {

class ListBrowser2D : public FormTest
{
protected:
    ListBrowser2D()
    {
        // The slash separates two rows of the same item, which differ in Colour. C has no Side.
        zeq::machine("new ilistbrowser densities\nset densities items U1,U2\n"
                     "row densities - U1 Colour=K Density=1.75 Side=front / Colour=C Density=1.4\n"
                     "row densities - U2 Colour=K Density=0.5");
    }
    TestSocket k1{runtime, "k1"}, c1{runtime, "c1"}, k2{runtime, "k2"};
};

// "density" is created twice, from Density and from Other. The texts 1.75 and 1.4 in the tests
// come from the first.
constexpr char kValues[] = "iact_name = densities\nitemkey_val = unit\nsubkey_val = colour\n"
                           "val_create = unit,ItemName,string\nval_create = colour,Colour,string\n"
                           "val_create = density,Density,double\nval_create = side,Side,string\n"
                           "val_create = density,Other,string\n"
                           "rule_param = number,S_AUTO,9.99\nrule_def = number,RT_FORMAT\n";

} // namespace

TEST_F(ListBrowser2D, ShowsEachCellWhereItBelongs)
{
    const auto form = Make<PfListBrowser2D>(std::string(kValues) +
                                            "val_obj_ass = side,U1,K,k1,AN_TOOLTIP_TEXT,\n"
                                            "val_obj_ass = density,U1,K,k1,AN_AUTO_TEXT,\\-,number\n"
                                            "val_obj_ass = density,U1,C,c1,AN_AUTO_TEXT,\\-\n"
                                            "val_obj_ass = density,U2,K,k2,AN_AUTO_TEXT,\\-,unknown");
    EXPECT_EQ(Told(), "c1.Disable;k1.Disable;k2.Disable;");
    // Nothing is sent or asked until the last of the three widgets is shown. Then all are enabled
    // and filled at once.
    k1.Show();
    c1.Show();
    EXPECT_EQ(Told(), "");
    k2.Show();
    // Only k1 names the number rule, so only its text has a backslash. No rule for c1 and an
    // unknown one for k2 both leave the value as it came.
    EXPECT_EQ(Told(), "c1.Enable;k1.Enable;k2.Enable;k1.AN_AUTO_TEXT=\\1.75;k1.AN_TOOLTIP_TEXT=front;"
                      "c1.AN_AUTO_TEXT=1.4;k2.AN_AUTO_TEXT=0.5;");
    EXPECT_EQ(Requests(), "densities queryvalue U1,U2;densities querystate U1,U2;");

    // The row for K carries no Density, and k1 keeps its text.
    zeq::machine("row densities - U1 Colour=K / Colour=C Density=1.5 / Colour=k Density=9"); // k isn't K
    EXPECT_EQ(Told(), "c1.AN_AUTO_TEXT=1.5;");
    // U1 leaves the list, so its three cells fall back: two to "\\-" and the tooltip to nothing.
    zeq::machine("set densities items U2");
    EXPECT_EQ(Told(), "k1.AN_TOOLTIP_TEXT=;k1.AN_AUTO_TEXT=\\-;c1.AN_AUTO_TEXT=\\-;");
    // The empty ItemName replaces the item's own, so the row belongs to no cell and k2 falls back
    // as well.
    zeq::machine("row densities - U2 ItemName= Density=1");
    EXPECT_EQ(Told(), "k1.AN_TOOLTIP_TEXT=;k1.AN_AUTO_TEXT=\\-;c1.AN_AUTO_TEXT=\\-;k2.AN_AUTO_TEXT=\\-;");

    // One shown widget is enough to keep the form following the machine.
    k1.Hide();
    c1.Hide();
    zeq::machine("row densities - U2 Colour=K Density=1");
    EXPECT_EQ(Told(), "k2.AN_AUTO_TEXT=1;");
    // The defaults also go to the hidden widgets, so none of them keeps an old value.
    zeq::machine("close densities");
    EXPECT_EQ(Told(), "k1.AN_TOOLTIP_TEXT=;k1.AN_AUTO_TEXT=\\-;c1.AN_AUTO_TEXT=\\-;k2.AN_AUTO_TEXT=\\-;"
                      "c1.Disable;k1.Disable;k2.Disable;");
    c1.Show();
    EXPECT_EQ(Told(), "c1.AN_AUTO_TEXT=\\-;");
}

// As later, when the machine takes it out of the list.
TEST_F(ListBrowser2D, ShowsTheDefaultOfWhatIsNotListedFromTheStart)
{
    zeq::machine("set densities items U2");
    const auto form =
        Make<PfListBrowser2D>(std::string(kValues) + "val_obj_ass = density,U1,K,k1,AN_AUTO_TEXT,\\-");
    Told(); // the machine is there
    k1.Show();
    EXPECT_EQ(Told("TEXT"), "k1.AN_AUTO_TEXT=\\-;");
}

TEST_F(ListBrowser2D, SharesALabelAmongItems)
{
    // U3 has values from the start but isn't in the list yet, so it doesn't count at first.
    zeq::machine("row densities - U3 Colour=K Density=2");
    const auto form =
        Make<PfListBrowser2D>(std::string(kValues) + "val_obj_ass = density,U1,K,k1,AN_AUTO_TEXT,\\-\n"
                                                     "val_obj_ass = density,U3,K,k1,AN_AUTO_TEXT,\\--");
    k1.Show();
    // The cases build on each other. U1's entry comes first and wins while U1 is listed and has a
    // value for K, otherwise U3 supplies 2. When U3 has only a row for C, neither has a value and
    // the default of the last entry, "\\--", remains.
    const struct
    {
        const char *change, *text;
    } cases[] = {
        {"set densities items U1,U2", "1.75"}, {"set densities items U1,U2,U4", "1.75"},
        {"set densities items U3,U2", "2"},    {"set densities items U1,U3", "1.75"},
        {"set densities items U3", "2"},       {"set densities items U1,U3", "1.75"},
        {"row densities - U1", "2"},           {"row densities - U3 Colour=C Density=1", "\\--"},
    };
    for (const auto& [change, text] : cases) {
        zeq::machine(change);
        zeq::advance(0);
        // Only the text left at the end counts, not what was written on the way.
        EXPECT_EQ(k1.values["AN_AUTO_TEXT"], text) << change;
    }
}

TEST_F(ListBrowser2D, NamesTheFirstWrongEntry)
{
    const std::string ignored = "PfListBrowser2D[densities]::ProcessItemList() ignored - init failed\n";
    const struct
    {
        const char *entry, *error;
        // What is logged when the widgets are shown, after the error from building the form.
        std::string later;
        bool isShown = false;
    } cases[] = {
        {"rule_def = a", "PfListBrowser2D::createRules failed a needs 2 values\n", ""},
        {"val_create = a,b", "PfListBrowser2D::createValues failed a,b needs 3 values\n", ""},
        {"val_obj_ass = density,U1,K,k1,AN_TEXT",
         "PfListBrowser2D::createPresUnits failed - density,U1,K,k1,AN_TEXT needs 6 or 7 values\n", ignored},
        {"val_obj_ass = x,U1,K,k1,AN_TEXT,", "PfListBrowser2D::createPresUnits failed - Value x not found\n",
         ignored},
        {"val_obj_ass = density,U1,K,x,AN_TEXT,",
         "PfSocketReg::GetSocket(panel.x) failure - not found\n"
         "PfListBrowser2D::createPresUnits failed - Socket x not found\n",
         ignored},
        {"itemkey_val = x\nsubkey_val = y",
         "PfListBrowser2D::SetAttr failed - SubKeyVal not found\n"
         "PfListBrowser2D::SetAttr failed - ItemKeyVal not found\n",
         "PfListBrowser2D[densities]::SetValues() failed - no key reader\n"},
        // A misspelt type costs this field alone.
        {"val_create = x,X,sting\nval_obj_ass = x,U1,K,k1,AN_TEXT,",
         "PfListBrowser2D::PfValDef::PfValDef() failure - no Reader found for ->sting<-\n", "", true},
    };
    for (const auto& [entry, error, later, isShown] : cases) {
        SCOPED_TRACE(entry);
        LogCatcher log;
        // The wrong entry follows a good one for c1, which shows whether an error stops the whole
        // form or just its own field.
        const auto form = Make<PfListBrowser2D>(std::string(kValues) +
                                                "val_obj_ass = density,U1,C,c1,AN_AUTO_TEXT,\\-\n" + entry);
        EXPECT_EQ(log.Take(), error);
        c1.Show();
        k1.Show();
        EXPECT_EQ(Told().find("c1.AN_AUTO_TEXT=1.4") != std::string::npos, isShown);
        EXPECT_EQ(log.Take(), later);
        c1.Hide();
        k1.Hide();
    }
}
