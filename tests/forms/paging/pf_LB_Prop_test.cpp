#include "forms/paging/pf_LB_Prop.h"

#include "support/form_test.h"

namespace {

class LB_Prop : public FormTest
{
protected:
    LB_Prop()
    {
        zeq::machine("new ilistbrowser jobs\nset jobs items a,b,c\nrow jobs state a ItemState=0\n"
                     "row jobs state b ItemState=1\nrow jobs state c ItemState=2");
        form = Make<Pf_LB_Prop>("iact_name = jobs\nanything = else");
        Listen(*form, "EV_STATE_CHG");
    }
    std::string Selected()
    {
        std::string value;
        EXPECT_TRUE(form->PropGet("AN_SELECTED", value));
        return value;
    }

    std::unique_ptr<Pf_LB_Prop> form;
};

} // namespace

TEST_F(LB_Prop, TellsWhetherAnyItemIsSelected)
{
    EXPECT_EQ(Selected(), "S_NO");
    EXPECT_EQ(Told(), "form.EV_STATE_CHG;");
    EXPECT_EQ(Selected(), "S_YES");
    EXPECT_EQ(Requests(), "jobs querystate a,b,c;");

    const struct
    {
        const char *change, *told, *selected;
    } steps[] = {
        {"row jobs state b ItemState=3", "", "S_YES"},
        {"row jobs state a ItemState=1", "", "S_YES"},
        {"row jobs state a ItemState=0", "", "S_YES"},
        {"set jobs items d,c,b", "", "S_YES"}, // b stays, though all have a new place
        {"set jobs enable 0", "form.EV_STATE_CHG;", "S_NO"},
        {"set jobs enable 0", "", "S_NO"},
        {"set jobs enable 1", "form.EV_STATE_CHG;", "S_YES"},
        {"set jobs items d,c", "form.EV_STATE_CHG;", "S_NO"},
        {"set jobs items d,c,b", "form.EV_STATE_CHG;", "S_YES"},
        {"on jobs querystate do refuse\nrow jobs state b ItemState=2", "", "S_YES"},
        {"forget on jobs querystate do refuse\nrow jobs state b ItemState=2", "form.EV_STATE_CHG;", "S_NO"},
        {"row jobs state b ItemState=1", "form.EV_STATE_CHG;", "S_YES"},
        {"close jobs", "form.EV_STATE_CHG;", "S_NO"},
        {"row jobs state b ItemState=0\nopen jobs", "", "S_NO"}, // not by the state of before
    };
    for (const auto& [change, told, selected] : steps) {
        SCOPED_TRACE(change);
        zeq::machine(change);
        EXPECT_EQ(Told(), told);
        EXPECT_EQ(Selected(), selected);
    }
}
