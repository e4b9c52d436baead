/*
 * Checks a form that hands a whole register of marks to one widget as a single text, and later
 * changes only what differs. Two buttons select all marks or none, and an event of the field
 * selects the mark that its property names.
 */
#include "forms/lists/pf_RegAssign.h"

#include "support/form_test.h"

using RegAssign = FormTest;

TEST_F(RegAssign, ShowsAndSelectsMarks)
{
    zeq::machine(
        "new ilistbrowser marks\nset marks items K,C\n"
        "row marks - K RegId=1 RegName=Front,outside MarkCount=2 ItemId=K ItemName=Black ItemPos=0,0 "
        "ItemColor=0,0,0 ItemTyp=1 ItemForm=0 Compare=1 Select=1 Direction=0 RegState=0\n"
        "row marks - C ItemId=C ItemName=Cyan ItemPos=900,300 ItemColor=-1,-1,-1 ItemTyp=2 ItemForm=0 "
        "Compare=0 Select=1 RegState=2");
    TestSocket field(runtime, "field"), all(runtime, "all"), none(runtime, "none");
    const auto form = Make<PfRegAssign>("iact_name = marks\nselector_obj = field\nsel_all_obj = all\n"
                                        "desel_all_obj = none\nsel_event_name = CB_REGFIELD_SELECTION\n"
                                        "sel_prop_name = AN_SEL_ITEM");
    const auto Told = [&] {
        zeq::advance(0);
        return told.Take();
    };
    EXPECT_EQ(Told(), "field.Disable;all.Disable;none.Disable;");
    field.Show();
    none.Show();
    // Two of the three widgets are not enough: nothing is told before the last one is shown.
    EXPECT_EQ(Told(), "");
    all.Show();
    EXPECT_EQ(Told(), "field.Enable;all.Enable;none.Enable;"
                      "field.CN_ADD_REGISTER=1,\\Front;outside,2,K,\\Black,0.000000,0.000000,0,0,0,1,0,1,1,"
                      "C,\\Cyan,900.000000,300.000000,150,150,150,2,0,0,1,;");
    Requests();

    // A change of one mark leaves the others. A "," in a name would end it.
    zeq::machine(
        "row marks - C ItemId=C ItemName=Cyan,light ItemColor=0,160,220 Select=1 Compare=1 RegState=2");
    EXPECT_EQ(Told(), "field.CN_SET_COLOR=C,0,160,220;field.CN_SET_LABEL=C,\\Cyan;light,1;");
    // Neither the passing Select=0 nor the new RegState alone reaches the field.
    zeq::machine("row marks - C ItemId=C Select=0 RegState=2\nrow marks - C ItemId=C Select=1 RegState=1");
    EXPECT_EQ(Told(), "");
    zeq::machine("hold marks\nrow marks - C ItemId=C Select=1 RegState=0\nanswer marks 5");
    EXPECT_EQ(Told(), ""); // a refused query must not empty the field
    Requests();

    // A selection that waits while the list is locked is made afterwards.
    field.values["AN_SEL_ITEM"] = "C,more";
    field.Raise("CB_REGFIELD_SELECTION");
    none.Raise("CB_PRESSED");
    zeq::machine("set marks enable 0");
    all.Raise("CB_PRESSED");
    field.Raise("CB_REGFIELD_SELECTION");
    zeq::machine("free marks");
    // The presses made during the lock are missing: there is no selectall 1 and no second select.
    EXPECT_EQ(Requests(), "marks select C;marks selectall 0;marks querystate C;marks querystate C;");
}
