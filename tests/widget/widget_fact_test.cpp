/*
 * Checks how the factory picks a class by name and how it puts off the deletion of widgets handed
 * to Destroy until the kernel events run. A Mortal writes its name when it is deleted and then
 * hands over its heir, so the text shows the order as well as a Destroy made from within a
 * deletion.
 */
#include "widget/widget_fact.h"

#include "test_classes.h"
#include "zeq/kernel.h"

#include <gtest/gtest.h>

namespace {

constexpr WidgetDscr kButton{.className = "WC_BUTTON", .create = CreateWidget<WidgetBase>};

// Tells when it is deleted.
struct Mortal : WidgetBase
{
    Mortal(std::string& deaths, const char* name, WidgetBase* heir = nullptr)
        : WidgetBase(kLamp, nullptr, name), deaths(deaths), heir(heir)
    {
    }
    ~Mortal() override
    {
        deaths += GetName();
        // Mostly null here, so Destroy is called with null as well.
        pTheWidgetFactory->Destroy(heir);
    }
    std::string& deaths;
    WidgetBase* heir;
};

} // namespace

TEST(WidgetFact, MakesWidgetsByClassName)
{
    TestClasses classes;
    const auto classOf = [](const char* className) {
        const std::unique_ptr<WidgetBase> widget(pTheWidgetFactory->Create(className, nullptr, "w"));
        return widget ? widget->GetClassName() : "none";
    };
    LogCatcher log;
    EXPECT_EQ(classOf("WC_LAMP"), "WC_LAMP");
    EXPECT_EQ(classOf("WC_lamp"), "none");
    EXPECT_EQ(log.Take(), "WidgetFact: failure - can't create Widget ->w<- from class WC_lamp\n");

    pTheWidgetFactory->Register({&kButton});
    // Names are told apart by case, so WC_lamp is unknown; with kButton registered it now yields a
    // button and no message.
    EXPECT_EQ(classOf("WC_lamp"), "WC_BUTTON");
    constexpr WidgetDscr second{.className = "WC_LAMP"};
    pTheWidgetFactory->Register({&second});
    EXPECT_EQ(classOf("WC_LAMP"), "WC_LAMP");
    // The name was registered twice, but one call is enough to free it, and the fallback takes
    // over.
    pTheWidgetFactory->Unregister("WC_LAMP");
    EXPECT_EQ(classOf("WC_LAMP"), "WC_BUTTON");
    EXPECT_EQ(log.Take(), "");
}

TEST(WidgetFact, DeletesWidgetsLater)
{
    TestClasses classes;
    std::string deaths;
    auto* heir = new Mortal(deaths, "heir ");
    auto* a = new Mortal(deaths, "a ", heir);
    auto* b = new Mortal(deaths, "b ");
    auto* c = new Mortal(deaths, "c ");
    auto* child = new Mortal(deaths, "child ");
    auto box = classes.Box();
    box->AddChild(child);
    for (WidgetBase* widget : {a, b, a, c, child})
        pTheWidgetFactory->Destroy(widget);
    // Deleted while it waits, so it must drop out of the queue. a was handed over twice and goes
    // once; heir joins only when a dies and so comes last.
    delete b;
    EXPECT_EQ(deaths, "b ");
    zeq::runKernelEvents();
    EXPECT_EQ(deaths, "b a c child heir ");
    EXPECT_FALSE(box->HasChildren());

    pTheWidgetFactory->Destroy(new Mortal(deaths, "again "));
    zeq::runKernelEvents();
    EXPECT_EQ(deaths, "b a c child heir again ");
}

TEST(WidgetFact, DeletesWhatStillWaitsWhenItGoes)
{
    std::string deaths;
    {
        TestClasses classes;
        pTheWidgetFactory->Destroy(new Mortal(deaths, "a ", new Mortal(deaths, "heir ")));
    }
    EXPECT_EQ(deaths, "a heir ");
    // The factory is gone by now, and a late event must find nothing of it.
    zeq::runKernelEvents();
}
