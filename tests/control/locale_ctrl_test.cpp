/*
 * Checks that language and country are both answered with the run-time's language of that moment,
 * and that the language cannot be set from here.
 */
#include "control/locale_ctrl.h"

#include "control_test.h"

TEST_F(ControlTest, LocaleTellsTheDefaultLanguage)
{
    const auto control = Make<LocaleControl>("");
    EXPECT_EQ(Get(*control, "AN_LANGUAGE"), "");
    runtime.language = "Deutsch";
    EXPECT_EQ(Get(*control, "AN_LANGUAGE"), "Deutsch");
    EXPECT_EQ(Get(*control, "AN_COUNTRY"), "Deutsch");
    EXPECT_EQ(Get(*control, "AN_OTHER"), "refused");
    EXPECT_FALSE(control->PropSet("AN_LANGUAGE", "English"));
}
