/*
 * Checks how a container lists, finds, stacks and releases its children, and how activating,
 * showing and closing run through the tree. Tree3 builds the tree that most tests start from, Tree
 * and Names turn it into a text that shows the order, and told records what the windows were asked
 * to do. The last two tests change the tree or its attributes from within a running pass, through
 * the hooks that the widgets override, and then look at what is left.
 */
#include "widget/widget_container.h"

#include "test_classes.h"

#include <gtest/gtest.h>

#include <functional>

namespace {

std::string Names(const std::list<WidgetBase*>& widgets)
{
    std::string names;
    for (const WidgetBase* widget : widgets)
        names += widget->GetName() + ' ';
    return names;
}

std::string Tree(WidgetBase& top, bool recursive = true)
{
    std::list<WidgetBase*> list;
    top.GetChildren(recursive, list);
    return Names(list);
}

// box holds a, inner and c, inner holds b.
struct Tree3 : TestClasses
{
    // Members are initialised from top to bottom, so a parent has to stand above its children. The
    // same order makes the children of box a, inner, c.
    std::unique_ptr<WidgetContainer> box = Box();
    WidgetBase* a = Make(kLamp, "a", box.get());
    WidgetContainer* inner = Make<WidgetContainer>(kBox, "inner", box.get());
    WidgetBase* b = Make(kLamp, "b", inner);
    WidgetBase* c = Make(kLamp, "c", box.get());
};

} // namespace

TEST(WidgetContainer, ListsAndFindsItsChildren)
{
    Tree3 tree;
    EXPECT_EQ(Tree(*tree.box), "box a inner b c ");
    EXPECT_EQ(Tree(*tree.box, false), "box a inner c ");
    std::list<WidgetBase*> list;
    // The exact mirror of the list above at both depths, so box itself comes last.
    tree.box->GetChildrenReverse(true, list);
    EXPECT_EQ(Names(list), "c b inner a box ");
    list.clear();
    tree.box->GetChildrenReverse(false, list);
    EXPECT_EQ(Names(list), "c inner a box ");

    // A second b, behind c. By name the one within inner is met earlier; by window pointer the two
    // can be told apart.
    WidgetBase* second = tree.Make(kLamp, "b", tree.box.get());
    EXPECT_EQ(tree.box->FindWidget("b"), tree.b); // in depth first
    EXPECT_EQ(tree.box->FindWidget("nobody"), nullptr);
    tree.box->Activate();
    EXPECT_EQ(tree.box->FindTopWidget(second->GetReal()->GetPointer()), second);
    EXPECT_EQ(tree.box->FindTopWidget(tree.box->GetReal()->GetPointer()), tree.box.get());
}

TEST(WidgetContainer, StacksItsChildren)
{
    Tree3 tree;
    tree.a->ToFront();
    EXPECT_EQ(Tree(*tree.box, false), "box inner c a ");
    tree.c->ToBack();
    EXPECT_EQ(Tree(*tree.box, false), "box c inner a ");
    // Already at the back, so the order stays, but the window is told once more.
    tree.c->ToBack();
    EXPECT_EQ(Tree(*tree.box, false), "box c inner a ");
    tree.box->ChildToFront(tree.b); // a child of another container comes over
    EXPECT_EQ(Tree(*tree.box), "box c inner a b ");
    EXPECT_EQ(tree.b->GetParent(), tree.box.get());
    EXPECT_EQ(tree.b->GetReal()->parent, tree.box->GetReal());
    // ChildToFront moved b without a ToFront of its own, so b is missing here.
    EXPECT_EQ(tree.told.Take(), "a.ToFront;c.ToBack;c.ToBack;");

    LogCatcher log;
    tree.box->ToFront();
    EXPECT_EQ(log.Take(), "WidgetBase::ToFront - no parent\n");
}

TEST(WidgetContainer, LetsAChildOutliveIt)
{
    Tree3 tree;
    // Owns a from here on, so box has to give it up before it is deleted itself; otherwise a would
    // be deleted twice.
    const std::unique_ptr<WidgetBase> kept(tree.a);
    EXPECT_TRUE(tree.box->RemoveChild(tree.a));
    EXPECT_FALSE(tree.box->RemoveChild(tree.a));
    EXPECT_EQ(tree.a->GetParent(), nullptr);
    EXPECT_EQ(tree.a->GetReal()->parent, nullptr);
    delete tree.b; // leaves by itself
    EXPECT_EQ(Tree(*tree.box), "box inner c ");
    EXPECT_TRUE(tree.box->DestroyChild(tree.c));
    tree.box.reset();
    kept->Activate();
    EXPECT_EQ(tree.told.Take("Create"), "a.Create;");
}

TEST(WidgetContainer, ActivatesAndShowsInOrder)
{
    Tree3 tree;
    tree.box->Activate();
    // Windows are created from the outside in and from first to last. Refreshing, showing and
    // destroying run the other way round, from the last child to the first, with box at the end.
    EXPECT_EQ(tree.told.Take("Create"), "box.Create;a.Create;inner.Create;b.Create;c.Create;");
    tree.box->UpdateProperties();
    EXPECT_EQ(tree.told.Take("Refresh on"),
              "c.Refresh on;b.Refresh on;inner.Refresh on;a.Refresh on;box.Refresh on;");
    tree.box->Show(true);
    EXPECT_EQ(tree.told.Take(), "c.Show;b.Show;inner.Show;a.Show;box.Show;");
    // Not recursive, so the children are told nothing.
    tree.box->Hide(false);
    EXPECT_EQ(tree.told.Take(), "box.Hide;");
    tree.box->Unactivate();
    EXPECT_EQ(tree.told.Take(), "c.Destroy;b.Destroy;inner.Destroy;a.Destroy;box.Destroy;");

    LogCatcher log;
    // When inner fails, its child b is not tried at all, while its sibling c still is. The failure
    // is logged once, for inner alone.
    RecordingHalf::Of(*tree.inner).canCreate = false;
    tree.box->Activate();
    EXPECT_EQ(tree.told.Take("Create"), "box.Create;a.Create;inner.Create failed;c.Create;");
    EXPECT_EQ(log.Take(), "Base::Activate ->inner<- failure\n");
}

// A form may show its widget while the dialog around it is closed.
TEST(WidgetContainer, ShowsAChildTogetherWithItself)
{
    Tree3 tree;
    tree.a->PropSet("AN_VISIBLE", "S_NO");
    tree.told.Take();
    LogCatcher log;
    tree.a->PropSet("AN_VISIBLE", "S_YES");
    // Neither a window nor a complaint: with box closed, the attribute is only remembered, and a
    // is created together with box below.
    EXPECT_EQ(tree.told.Take() + log.Take(), "");
    tree.box->Activate();
    EXPECT_EQ(tree.told.Take("a.Create"), "a.Create;");
}

// Composite widgets arrange their parts while they get their attributes themselves; the parts follow behind.
TEST(WidgetContainer, IgnoresItsChildrenWhileItIsActivated)
{
    struct Pane : WidgetContainer
    {
        using WidgetContainer::WidgetContainer;
        // Runs in the middle of the pane's own activation, before its child has had its turn. The
        // lamp is then created or left out by the value set here.
        void OnActivate() override { GetFirstChild()->PropSet("AN_VISIBLE", value); }
        std::string value;
    };
    TestClasses classes;
    Pane pane(kBox, nullptr, "pane");
    classes.Make(kLamp, "lamp", &pane);
    pane.value = "S_NO";
    pane.Activate();
    EXPECT_EQ(classes.told.Take("lamp"), "");
    // Activated again without being closed in between, so this also covers a lamp that was left
    // out the first time.
    pane.value = "S_YES";
    pane.Activate();
    EXPECT_EQ(classes.told.Take("lamp.Create"), "lamp.Create;");
    pane.value = "S_NO";
    pane.Activate();
    EXPECT_EQ(classes.told.Take("lamp"), "");
}

// What a widget is told may raise callbacks, and their clients may do anything with the tree.
TEST(WidgetContainer, SurvivesWhatItsChildrenBringAbout)
{
    struct Trap : WidgetBase
    {
        using WidgetBase::WidgetBase;
        // The action is moved to a local first. It may delete this widget, so no member is touched
        // after the call, and one that closes and opens does not spring it again through the
        // hooks.
        void Spring()
        {
            if (const auto once = std::exchange(action, nullptr))
                once();
        }
        void OnActivate() override { Spring(); }
        void OnUnactivate() override { Spring(); }
        void Show(bool recursive) override
        {
            // Taken before the action runs: if that deletes the trap, the token has expired, and
            // the base class must not be called on what is gone.
            const auto alive = Alive();
            Spring();
            if (!alive.expired())
                WidgetBase::Show(recursive);
        }
        std::function<void()> action;
    };
    struct Fixture : Tree3
    {
        Fixture()
        {
            // Added last, giving a, inner, c, trap. Moving inner and then c to the front gives a,
            // trap, inner, c, so a pass in either direction still has a widget to visit after the
            // trap.
            box->AddChild(trap); // between the others, in both directions
            inner->ToFront();
            c->ToFront();
        }
        Trap* trap = new Trap(kLamp, nullptr, "trap");
    };
    // AsThePassSays expects what the pass alone would leave. The other two are for actions that
    // close or open box themselves and so override it: "close" during Activate leaves all widgets
    // closed.
    enum Result { AsThePassSays, Closed, Open };
    const struct
    {
        const char* what;
        std::function<void(Fixture&)> action;
        Result result;
    } actions[] = {
        {"delete the child behind", [](Fixture& f) { delete f.a; }, AsThePassSays},
        {"delete the child in front", [](Fixture& f) { delete f.inner; }, AsThePassSays},
        {"delete the child itself", [](Fixture& f) { delete f.trap; }, AsThePassSays},
        {"close", [](Fixture& f) { f.box->Unactivate(); }, Closed},
        {"close and open", [](Fixture& f) { f.box->Unactivate(), f.box->Activate(); }, Open},
        {"delete all", [](Fixture& f) { f.box.reset(); }, AsThePassSays},
        {"open another child", [](Fixture& f) { f.Make(kLamp, "new", f.box.get())->Activate(); },
         AsThePassSays},
    };
    const struct
    {
        const char* what;
        void (*run)(WidgetContainer& box);
        bool isOpenBefore, isOpenAfter;
    } passes[] = {
        {"Activate", [](WidgetContainer& box) { box.Activate(); }, false, true},
        {"Show", [](WidgetContainer& box) { box.Show(true); }, true, true},
        {"Unactivate", [](WidgetContainer& box) { box.Unactivate(); }, true, false},
    };
    for (const auto& pass : passes) {
        for (const auto& [what, action, result] : actions) {
            SCOPED_TRACE(std::string(what) + " during " + pass.what);
            Fixture fixture;
            // Has to come before the trap is armed, or the action would fire here and not in the
            // pass under test.
            if (pass.isOpenBefore)
                fixture.box->Activate();
            fixture.trap->action = [&, &action = action] { action(fixture); };
            pass.run(*fixture.box);
            // With the whole tree deleted no state is left to compare; getting through the pass is
            // the check.
            if (!fixture.box)
                continue;
            const bool isOpen = result == AsThePassSays ? pass.isOpenAfter : result == Open;
            std::list<WidgetBase*> left;
            fixture.box->GetChildren(true, left);
            // The list holds box itself and a child that the action added, so "open another child"
            // during Unactivate must end with that one closed too.
            for (const WidgetBase* widget : left)
                EXPECT_EQ(RecordingHalf::Of(*widget).IsCreated(), isOpen) << widget->GetName();
        }
    }
}
