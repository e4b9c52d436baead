/*
 * Checks that a VirtualSocket turns attribute changes into opening and closing a dialog of its
 * application.
 */
#include "pf/virtual_socket.h"

#include "support/test_app.h"
#include "support/test_runtime.h"

#include <gtest/gtest.h>

#include <string>

TEST(VirtualSocket, ShowsAndHidesItsDialogInsideAnother)
{
    TestRuntime runtime;
    TestApp app(runtime);
    VirtualSocket page(&app, "page");
    ASSERT_EQ(runtime.GetSocket("app.page"), &page);

    Protocol told;
    const struct
    {
        const char *key, *value;
        bool done;
        const char* told;
    } cases[] = {
        {"AN_VISIBLE", "S_YES", true, "app.Open page;"},
        {"parent_dlg", "main", true, ""},
        {"parent_dlg", "card", true, ""},
        {"AN_VISIBLE", "S_YES", true, "app.Open page in card;"},
        {"AN_VISIBLE", "S_NO", true, "app.Close page;"},
        {"AN_VISIBLE", "", false, ""},
        {"AN_FCOLOR", "red", false, ""},
    };
    // The cases share one page and build on each other. Setting parent_dlg opens nothing by
    // itself; the next opening uses the last one set, here card and not main.
    for (const auto& [key, value, done, expected] : cases) {
        EXPECT_EQ(page.SetValue(key, value), done) << key << ' ' << value;
        EXPECT_EQ(told.Take(), expected);
    }
    std::string text = "as before";
    EXPECT_FALSE(page.GetValue("AN_VISIBLE", text));
    EXPECT_EQ(text, "as before");
    EXPECT_TRUE(page.GetValue("parent_dlg", text));
    EXPECT_EQ(text, "card");

    // Without its dialog the page can be neither shown nor hidden, and both calls return false.
    app.missing = {"page"};
    EXPECT_FALSE(page.SetValue("AN_VISIBLE", "S_YES"));
    EXPECT_FALSE(page.SetValue("AN_VISIBLE", "S_NO"));
}
