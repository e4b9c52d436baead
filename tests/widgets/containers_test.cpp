/*
 * Checks the container classes through recording halves: which attributes and callbacks each class
 * starts with, how a composite keeps its parts out of sight, and how a root widget shows children
 * in a window it doesn't own. Widgets mostly come from the factory by class name, and the
 * protocol's Create entries tell which of them really got a window.
 */
#include "widgets/containers.h"

#include "support/log_catcher.h"
#include "support/recording_half.h"
#include "widgets/class_table.h"

#include <gtest/gtest.h>

namespace {

std::string Get(WidgetBase& widget, const std::string& name)
{
    // Stays in place when the widget writes no value, so an attribute that is listed but not
    // answered shows up in the comparison.
    std::string value = "nothing";
    widget.PropGet(name, value);
    return value;
}

std::string Callbacks(WidgetBase& widget)
{
    // The list starts with an entry that no expected text contains: the query must replace what is
    // in it, even for a class without callbacks.
    ListRdr<std::string> list{"old"};
    widget.QueryCbList(list);
    std::string text;
    for (const std::string& name : list)
        text += name + ' ';
    return text;
}

} // namespace

TEST(WidgetClasses, StartWithTheirDefaults)
{
    const struct
    {
        const WidgetDscr* dscr;
        const char *attributes, *callbacks;
    } cases[] = {
        {&ContainerWidget,
         "AN_BORDER_TYPE=S_NO AN_BOT_BORDER_COLOR=96,96,96 AN_DIM=10,10 AN_FCOLOR=ColButton AN_POS=0,0 "
         "AN_SELECT_POS=0,0 AN_SELECT_POS_ABS=0,0 AN_STATE=S_ENABLED AN_TOP_BORDER_COLOR=255,255,255 "
         "AN_WORKSPACE=S_NO ",
         "CB_PRESSED CB_PRESSED_LONG CB_RELEASED CB_RELEASED_LONG CB_ACTIVATED CB_ACTIVATED_LONG "
         "CB_REPEATED "},
        {&WindowWidget,
         "AN_ALPHA=255 AN_BORDER_TYPE=S_NO AN_BOT_BORDER_COLOR=96,96,96 AN_DIM=10,10 AN_FCOLOR=ColButton "
         "AN_POS=0,0 AN_TOP_BORDER_COLOR=255,255,255 AN_WORKSPACE=S_NO ",
         ""},
        {&ShadeWidget, "AN_DIM=100,100 AN_POS=0,0 AN_SHADE_POS=0,0 ", "CB_PRESSED CB_RELEASED CB_ACTIVATED "},
    };
    RecordingHalves halves{&ContainerWidget, &WindowWidget, &ShadeWidget};
    for (const auto& [dscr, attributes, callbacks] : cases) {
        SCOPED_TRACE(dscr->className);
        const std::unique_ptr<WidgetBase> widget(pTheWidgetFactory->Create(dscr->className, nullptr, "w"));
        EXPECT_EQ(widget->GetClassName(), dscr->className);
        ListRdr<std::string> list;
        widget->QueryPropList(list);
        std::string text;
        for (const std::string& name : list)
            text += name + '=' + Get(*widget, name) + ' ';
        // Compares names, values and order at once, so an attribute that is added, lost or moved
        // fails here and needs its place in the table.
        EXPECT_EQ(text, attributes);
        EXPECT_EQ(Callbacks(*widget), callbacks);
    }
}

TEST(OpaqueContainerWidget, HidesItsParts)
{
    struct Composite : OpaqueContainerWidget
    {
        Composite() : OpaqueContainerWidget(ContainerWidget, nullptr, "composite") {}
        WidgetBase* part = AddPart("WC_SHADE", "part", {});
    };
    Protocol told;
    RecordingHalves halves{&ContainerWidget, &ShadeWidget};
    Composite composite;
    WidgetBase& widget = composite;
    EXPECT_FALSE(widget.IsContainer());
    EXPECT_FALSE(widget.HasChildren());
    EXPECT_EQ(widget.FindWidget("composite"), &widget);
    EXPECT_EQ(widget.FindWidget("part"), nullptr);
    // Both calls refuse the part and leave it alive, which the later lines rely on.
    EXPECT_FALSE(widget.RemoveChild(composite.part));
    EXPECT_FALSE(widget.DestroyChild(composite.part));
    std::list<WidgetBase*> list;
    // Each call appends, and to both the composite reports itself alone: hence two entries and no
    // part.
    widget.GetChildren(true, list);
    widget.GetChildrenReverse(true, list);
    EXPECT_EQ(list, (std::list<WidgetBase*>{&widget, &widget}));

    // The composite takes no children from outside: the stranger gets no window when the composite
    // is activated, and the unique_ptr stays its owner.
    const std::unique_ptr<WidgetBase> stranger(pTheWidgetFactory->Create("WC_SHADE", nullptr, "stranger"));
    widget.AddChild(stranger.get());
    widget.Activate();
    EXPECT_EQ(told.Take("Create"), "composite.Create;part.Create;");
    // Asking by the part's own window doesn't reveal it either.
    EXPECT_EQ(widget.FindTopWidget(composite.part->GetReal()->GetPointer()), nullptr);
    delete composite.part; // leaves by itself all the same
}

TEST(RootWidget, ShowsItsChildrenInABorrowedWindow)
{
    Protocol told;
    RecordingHalves halves{&ContainerWidget, &RootWidget::Dscr};
    {
        const LogCatcher log;
        EXPECT_EQ(pTheWidgetFactory->Create("", nullptr, "root"), nullptr);
    }
    // Lends its window to both roots below. It is declared before them and so is destroyed after
    // them.
    const std::unique_ptr<WidgetBase> workspace(pTheWidgetFactory->Create("WC_CONTAINER", nullptr, "w"));
    workspace->Activate();

    RootWidget root(nullptr, "base");
    root.AddChild(pTheWidgetFactory->Create("WC_CONTAINER", nullptr, "child"));
    told.Take();
    root.Activate();
    EXPECT_EQ(told.Take("Create"), ""); // there is no window yet
    // Only now has the root a window. The second activation creates the child in it but no window
    // for the root itself.
    root.GetReal()->CopyPointer(workspace->GetReal());
    root.Activate();
    EXPECT_EQ(told.Take("Create"), "child.Create;");
    root.Unactivate();
    // Unactivating takes the children down but leaves the root its borrowed window pointer.
    EXPECT_EQ(root.GetReal()->GetPointer(), workspace->GetReal()->GetPointer());

    // With a window passed to the constructor, the root counts as created at once, without an
    // activation.
    RootWidget top(nullptr, "x.root", workspace->GetReal()->GetPointer());
    EXPECT_TRUE(top.GetReal()->IsCreated());
}
