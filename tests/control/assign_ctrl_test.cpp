#include "control/assign_ctrl.h"

#include "control_test.h"
#include "support/config_dir.h"

#include <cstdlib>

namespace {

class Assign : public ControlTest
{
protected:
    Assign() { setenv("ASSIGN_TEST", files.Path().c_str(), 1); }
    ~Assign() override { unsetenv("ASSIGN_TEST"); }

    std::unique_ptr<AssignCtrl> Table(const std::string& section)
    {
        return Make<AssignCtrl>("ass_tab_env_path1 = ASSIGN_TEST\nass_tab_file_path1 = tables/\n"
                                "ass_tab_file_name1 = inks.txt\nsection_name1 = COLOR\nitem_name1 = name\n" +
                                section);
    }

    ConfigDir files{{"tables/inks.txt", R"(
[COLOR = 1]
name = Cyan
[COLOR = 2]
name = Magenta
[PAPER = 3]
name = White
[COLOR = 4]
number = 7
[COLOR = 1]
name = Blue
)"}};
    LogCatcher log;
};

} // namespace

TEST_F(Assign, LooksUpInputs)
{
    const auto control = Table("default_input1 = 2\nerror_output1 = none");
    EXPECT_EQ(Get(*control, "AN_LIST1"), "1,2,4,1");
    const std::string failed = "AssignCtrl::PropSet(->AN_INPUT1<-) failed for ",
                      end = "<- - not found in table1\n";
    const struct
    {
        std::string standard, input, output, lines;
    } cases[] = {
        {"2", "1", "Blue", ""},
        {"2", "2", "Magenta", ""},
        {"2", "4", "Magenta", failed + "val ->4" + end},
        {"5", "3", "none", failed + "val ->3" + end + failed + "default ->5" + end},
    };
    for (const auto& [standard, input, output, lines] : cases) {
        SCOPED_TRACE(input);
        control->PropSet("default_input1", standard);
        EXPECT_TRUE(control->PropSet("AN_INPUT1", input));
        EXPECT_EQ(Get(*control, "AN_OUTPUT1"), output);
        EXPECT_EQ(log.Take(), lines);
    }
    EXPECT_EQ(Get(*control, "AN_LIST2"), "");
    EXPECT_FALSE(control->PropSet("AN_OUTPUT1", "x"));
    EXPECT_EQ(Get(*control, "AN_INPUT1"), "refused");
}

TEST_F(Assign, PutsOutputsTogether)
{
    setenv("ASSIGN_TEST_0", "env", 1);
    const auto control = Table("ass_tab_env_path2 = ASSIGN_TEST\nass_tab_file_name2 = tables/inks.txt\n"
                               "section_name2 = PAPER\nitem_name2 = name\nprefix = <\npostfix = >\n"
                               "wrap_output = S_YES\nenv_var_0 = ASSIGN_TEST_0\nout_format = @2,@1,@0,@1");
    unsetenv("ASSIGN_TEST_0");
    control->PropSet("AN_INPUT1", "2");
    control->PropSet("AN_INPUT2", "3");
    EXPECT_EQ(Get(*control, "AN_OUTPUT1"), "<\"Magenta\">");
    EXPECT_EQ(Get(*control, "AN_OUTPUT_FORMAT"), "White,Magenta,env,@1");
    EXPECT_EQ(log.Take(), "");
}

TEST_F(Assign, GoesOnWithWhatItCouldRead)
{
    files.Write("tables/inks.txt", "[COLOR = 1]\nname = Cyan\n[COLOR = 2]\nname\n");
    const LogCatcher errors(std::cerr);
    const auto control = Table("ass_tab_file_name2 = inks.txt\nenv_var_0 = ASSIGN_NONE\nout_format = good\n"
                               "error_out_format = bad @1");
    EXPECT_EQ(log.Take(), "getenv(->ASSIGN_NONE<-) failed - does not exist\n"
                          "AssignCtrl::InitComplete() failure - open ignored\n");
    control->PropSet("AN_INPUT1", "1");
    EXPECT_EQ(Get(*control, "AN_LIST1"), "1,2");
    EXPECT_EQ(Get(*control, "AN_OUTPUT_FORMAT"), "bad Cyan");
}
