#include "shell/dlg_build.h"

#include "foundation/cb_server.h"
#include "shell/dlg_base.h"
#include "test_apps.h"
#include "zeq/image.h"

#include <gtest/gtest.h>

namespace {

class Dialogs : public testing::Test, protected TestWidgets
{
protected:
    std::unique_ptr<DlgBase> Build(const std::string& plan, const std::string& specification = "main")
    {
        const std::string name = "plan" + std::to_string(++m_plans);
        EXPECT_TRUE(runtime.builder.BeginObjConstruct(name));
        ReadSections(
            plan, [&](auto& section, auto& value) { runtime.builder.AddSection(section, value); },
            [&](auto& key, auto& value) { runtime.builder.AddValue(key, value); });
        EXPECT_TRUE(runtime.builder.EndObjConstruct());
        return runtime.builder.CreateDlg(&runtime, name, &app, specification);
    }
    bool HasSocket(const std::string& name) const { return runtime.sockets.GetSocket("app." + name); }

    TestAppRuntime runtime{root};
    NamedObj app{nullptr, "app"};

private:
    int m_plans = 0;
};

std::string Get(PropContainer& component, const std::string& path)
{
    std::string value = "nothing";
    component.PropGet(path, value);
    return value;
}

} // namespace

TEST_F(Dialogs, GetTheirTypeFromTheSpecification)
{
    const struct
    {
        const char* specification;
        DlgType type;
    } cases[] = {
        {"main", DlgType::Plain},
        {"main,S_DLG", DlgType::Plain},
        {"main,S_KEYBOARD", DlgType::Keyboard},
        {"main,S_ASCII_KEYBOARD", DlgType::AsciiKeyboard},
        {"main,S_SEL_KEYBOARD", DlgType::SelKeyboard},
        {"main,S_VIRTUAL", DlgType::Virtual},
        {"main, S_VIRTUAL", DlgType::Plain},
        {"main,S_VIRTUAL,more", DlgType::Plain},
    };
    for (const auto& [specification, type] : cases) {
        SCOPED_TRACE(specification);
        runtime.sockets = {}; // names stay taken
        const auto dialog = Build("DIALOG -", specification);
        ASSERT_TRUE(dialog);
        EXPECT_EQ(dialog->GetType(), type);
        EXPECT_EQ(dialog->GetFullName(), "app.main");
        EXPECT_EQ(HasSocket("main.base"), type != DlgType::Virtual);
    }
}

TEST_F(Dialogs, AreRefusedAsAWhole)
{
    const struct
    {
        const char *specification, *plan, *line;
    } cases[] = {
        {"main", "", "dlgclass plan1 is empty"},
        {"", "DIALOG -", "dialog name missing for dlgclass plan2"},
        {"main", "DIALOG -\nWC_CONTAINER a parent=base\nWC_NONE b parent=base", "unable to create widget b"},
        {"main", "DIALOG -\nWC_CONTAINER a", "parent missing for widget a"},
        {"main", "DIALOG -\nWC_CONTAINER a parent=b\nWC_CONTAINER b parent=base",
         "parent bnot found for widget a"},
        {"main", "WC_CONTAINER a parent=base\nDIALOG -", "parent basenot found for widget a"},
        {"main", "DIALOG -\nWC_CONTAINER a parent=base\nWC_CONTAINER a parent=base",
         "parent basenot found for widget a"},
        {"main", "DIALOG -\nWC_CONTAINER a parent=base\nDIALOG -", "second section DIALOG"},
    };
    LogCatcher log;
    for (const auto& [specification, plan, line] : cases) {
        SCOPED_TRACE(line);
        EXPECT_FALSE(Build(plan, specification));
        EXPECT_NE(log.Take().find(std::string("DlgBuilder::CreateDlg - ") + line + "\n"), std::string::npos);
        EXPECT_FALSE(HasSocket("main.base") || HasSocket("main.a"));
    }
    EXPECT_FALSE(runtime.builder.CreateDlg(&runtime, "none", &app, "main"));
    EXPECT_EQ(log.Take(), "DlgBuilder::CreateDlg - dlgclass none not found \n");
    EXPECT_FALSE(runtime.builder.BeginObjConstruct("plan1"));
}

TEST_F(Dialogs, ReachTheirWidgetsByNameAtAnyDepth)
{
    const auto dialog = Build("DIALOG - parent=nobody AN_DIM=200,100 AN_NONE=1\n"
                              "WC_CONTAINER box parent=base AN_WORKSPACE=S_YES AN_DIM=50,40\n"
                              "WC_CONTAINER inner parent=box AN_POS=3,4\n"
                              "WC_SHADE leaf parent=inner\n"
                              "WC_SHADE lost parent=leaf"); // no container: never shown, and not leaked
    ASSERT_TRUE(dialog);
    EXPECT_EQ(dialog->GetWorkspaceWidget(), dialog->FindWidget("box"));
    EXPECT_TRUE(HasSocket("main.lost"));

    EXPECT_EQ(Get(*dialog, "inner.AN_POS"), "3,4");
    EXPECT_TRUE(dialog->PropSet("inner.AN_POS", "5,6"));
    EXPECT_EQ(Get(*dialog, "inner.AN_POS"), "5,6");
    EXPECT_EQ(Get(*dialog, "base.AN_DIM"), "200,100");
    EXPECT_FALSE(dialog->PropSet("AN_DIM", "1,1"));
    EXPECT_FALSE(dialog->PropSet("nobody.AN_DIM", "1,1"));
    LogCatcher log;
    EXPECT_TRUE(dialog->PropSet("inner.AN_NONE", "1")); // the widget is there
    EXPECT_TRUE(dialog->DoCommand("leaf.CN_TRIGGER", "S_YES"));
    datacont picture;
    EXPECT_FALSE(dialog->PropGet("nobody.AN_IMAGE_DATA", &picture));

    dialog->SetArea({1, 2, 30, 40});
    EXPECT_EQ(dialog->GetArea().GetString(), "1,2,30,40");
    EXPECT_EQ(dialog->GetOrigArea().GetString(), "0,0,200,100");

    struct Client : StdCbBase
    {
        void Execute(const std::string& source, const std::string& event) override
        {
            Protocol::Add(source + ' ' + event);
        }
    } client;
    told.Take();
    EXPECT_TRUE(dialog->AttachEvent("leaf.CB_PRESSED", &client));
    EXPECT_TRUE(dialog->AttachEvent("leaf.CB_RELEASED", &client));
    EXPECT_FALSE(dialog->AttachEvent("leaf.CB_NONE", &client));
    EXPECT_FALSE(dialog->AttachEvent("nobody.CB_PRESSED", &client));
    dialog->FindWidget("leaf")->LocalCallback("CB_PRESSED");
    dialog->DetachEvent("leaf.CB_PRESSED", &client);
    dialog->FindWidget("leaf")->LocalCallback("CB_RELEASED"); // detached as well
    EXPECT_EQ(told.Take(), "app.main.leaf CB_PRESSED;");
}
