// What the selectors with items of a configured class have in common.
#include "selector_test.h"
#include "support/log_catcher.h"
#include "widgets/selectors/winsselector.h"
#include "widgets/selectors/wpushselector.h"
#include "widgets/selectors/wselector.h"

namespace {

// Gives these tests a suite of their own on top of the shared fixture. The base depends on Widget,
// so its members have to be reached through this.
template <class Widget>
struct ItemSelectorTest : SelectorTest<Widget>
{
};
using Selectors = testing::Types<SelectorWidget, PushSelectorWidget, InsSelectorWidget>;
TYPED_TEST_SUITE(ItemSelectorTest, Selectors);

} // namespace

TYPED_TEST(ItemSelectorTest, AnswersTheSocketOfAnItemAsSoonAsThereIsOne)
{
    auto& selector = this->selector;
    const auto socketOf = [&selector](const char* name) {
        PfSocketIf* socket = selector.GetChildSocket(name);
        return socket ? socket->GetShortName() : "none";
    };
    // An item added before the selector is active is not kept.
    selector.Do("CN_ADD_ITEM early");
    selector.Activate();
    EXPECT_EQ(socketOf("early"), "none");
    // With refresh off the items are not placed yet, but their sockets must answer all the same.
    for (const char* refresh : {"S_YES", "S_NO"}) {
        selector.Do(std::string("AN_REFRESH ") + refresh +
                    "\nCN_ADD_ITEM a,\nCN_ADD_ITEM b,a,c\nCN_ADD_ITEM");
        // The last add has no name and still makes an item: its socket answers with an empty name,
        // so the sum is ab and not abnone.
        EXPECT_EQ(socketOf("a") + socketOf("b") + socketOf(""), "ab");
        WidgetBase* const first = selector.Find("a");
        selector.Do("CN_ADD_ITEM a,b");
        EXPECT_EQ(selector.Find("a"), first) << "a name that is there already adds nothing";
        // Removing a twice does no harm. A comma after the name is not cut off here as it is when
        // adding, so b stays.
        selector.Do("CN_REMOVE_ITEM a\nCN_REMOVE_ITEM a\nCN_REMOVE_ITEM b,");
        EXPECT_EQ(socketOf("a") + socketOf("b"), "noneb");
        selector.Do("CN_REMOVE_ALL");
        EXPECT_EQ(socketOf("b"), "none");
    }
}

TYPED_TEST(ItemSelectorTest, SetsUpNewItemsAsConfigured)
{
    auto& selector = this->selector;
    // Entries are parted by semicolons, and the first colon parts name and value, so the second
    // one stays in the text. The empty entry sets nothing, AN_FONT without a colon is reported,
    // and AN_TCOLOR with an empty value is not.
    selector.Do("AN_ITEM_CLASS WC_LABEL\nAN_ITEM_INIT AN_AUTO_TEXT:\\a:b;;AN_FONT;AN_TCOLOR:");
    selector.Activate();
    std::string errors;
    {
        // The log is caught only while the item is added, which shows that the settings are
        // applied then. It begins differently for each selector, so only its end is compared.
        LogCatcher log;
        selector.Do("CN_ADD_ITEM a");
        errors = log.Take();
    }
    EXPECT_TRUE(errors.ends_with("::SetItemInit command need 2 parameters ->AN_FONT\n")) << errors;
    std::string text;
    WidgetBase* const item = selector.Find("a");
    EXPECT_EQ(item->GetClassName(), "WC_LABEL");
    EXPECT_TRUE(item->PropGet("AN_AUTO_TEXT", text));
    EXPECT_EQ(text, "\\a:b");
}

TYPED_TEST(ItemSelectorTest, TakesTheirItemsDownWithItsWindow)
{
    auto& selector = this->selector;
    TestForm form(nullptr, nullptr, "form"), itemForm(nullptr, nullptr, "item");
    selector.SetSocket(std::make_unique<WidgetPfSocket>(&selector));
    form.Hold(selector.GetSocket());
    // What forms do when they hear that the dialog closes
    form.react = [&selector](const std::string& call) {
        if (call.starts_with("Deactivate"))
            selector.Do("CN_REMOVE_ITEM a\nCN_REMOVE_ALL");
    };
    itemForm.react = [&selector](const std::string& call) {
        if (call.starts_with("Deactivate"))
            selector.Do("CN_REMOVE_ITEM b\nCN_REMOVE_ITEM a");
    };
    // The second round shows that a selector can be opened again after such an end and starts
    // without the old items.
    for (int showing = 0; showing < 2; ++showing) {
        selector.Activate();
        selector.Show(false);
        EXPECT_EQ(selector.GetChildSocket("a"), nullptr);
        selector.Do("CN_ADD_ITEM a\nCN_ADD_ITEM b\nCN_VIEW_ITEM_FIRST a");
        itemForm.Hold(selector.GetChildSocket("a"));
        selector.Unactivate();
        EXPECT_EQ(selector.Find("a"), nullptr);
    }
}

// Forms switch refresh off and on for each value that arrives.
TYPED_TEST(ItemSelectorTest, PlacesItsItemsOnlyWhenSomethingHasMoved)
{
    auto& selector = this->selector;
    selector.Activate();
    selector.Do("CN_ADD_ITEM a\nCN_ADD_ITEM b\nCN_VIEW_ITEM_FIRST a");
    const std::string shown = selector.Shown();
    this->told.Take();
    // Nothing has changed between off and on, so not a single call may reach the platform halves.
    selector.Do("AN_REFRESH S_NO\nAN_REFRESH S_YES");
    EXPECT_EQ(this->told.Take(), "");
    // The second name says before which item the new one goes, so a returns to its old place in
    // front of b.
    selector.Do("AN_REFRESH S_NO\nCN_REMOVE_ITEM a\nCN_ADD_ITEM a,b\nAN_REFRESH S_NO\nAN_REFRESH S_YES");
    EXPECT_EQ(selector.Shown(), shown);
    // Some attributes of the classes move the items with the next layout only.
    for (const auto& [attribute, value] : {std::pair("AN_ITEM_DIM", "50,20"),
                                           {"AN_REC_HEIGHT", "90"},
                                           {"AN_SPACE_HEIGHT", "30"},
                                           {"AN_ALIGN", "S_VERTICAL"}}) {
        SCOPED_TRACE(attribute);
        // Not each selector knows all four attributes.
        if (!selector.PropExists(attribute))
            continue;
        selector.Do(std::string(attribute) + ' ' + value + "\nAN_REFRESH S_NO\nAN_REFRESH S_YES");
        // Taken before the next command places the items in any case, or a refresh that forgot to
        // place them would go unnoticed.
        const std::string refreshed = selector.Shown();
        selector.Do("CN_REMOVE_ITEM none"); // places them anyway
        EXPECT_EQ(refreshed, selector.Shown());
    }
}

TYPED_TEST(ItemSelectorTest, LetsItsItemsChangeWhileTheyAreBeingShown)
{
    // Each reaction runs in the middle of the placing, when b has just been activated and c is
    // still to come. The items are those that must be left afterwards; their order is not
    // compared.
    const struct
    {
        const char *reaction, *items;
    } cases[] = {
        {"CN_REMOVE_ITEM a\nCN_ADD_ITEM d,b", "dbc"},
        {"CN_REMOVE_ITEM b\nCN_ADD_ITEM b", "acb"},
        {"CN_REMOVE_ALL", ""},
        {"AN_REFRESH S_NO\nCN_REMOVE_ALL\nCN_ADD_ITEM x\nCN_VIEW_ITEM_FIRST x\nAN_REFRESH S_YES", "x"},
        {"AN_VISIBLE S_NO", ""},
        {"AN_VISIBLE S_NO\nAN_VISIBLE S_YES\nCN_ADD_ITEM y\nCN_VIEW_ITEM_FIRST y", "y"},
    };
    auto& selector = this->selector;
    selector.Activate();
    for (const auto& [reaction, items] : cases) {
        SCOPED_TRACE(reaction);
        // Brings the selector back from whatever the last reaction left, then collects three items
        // without showing them.
        selector.Do("AN_VISIBLE S_YES\nCN_REMOVE_ALL\nAN_REFRESH S_NO\nCN_ADD_ITEM a\nCN_ADD_ITEM b\n"
                    "CN_ADD_ITEM c\nCN_VIEW_ITEM_FIRST a");
        EXPECT_EQ(selector.Shown(), "");
        TestForm form(nullptr, nullptr, "form");
        form.Hold(selector.GetChildSocket("b"));
        form.react = [&](const std::string& call) {
            // The exchange renames the form the first time b is activated, so the reaction does
            // not run again when it activates b once more itself.
            if (call == "Activate b" && std::exchange(form.name, "done") == "form")
                selector.Do(reaction);
        };
        selector.Do("AN_REFRESH S_YES");
        std::string names;
        for (WidgetBase* part : selector.Parts())
            if (part->GetName().size() == 1)
                names += part->GetName();
        EXPECT_EQ(names.size(), std::string(items).size());
        for (const char item : std::string(items))
            EXPECT_NE(selector.GetChildSocket({item}), nullptr) << item;
        // A placing that was overtaken has put nothing in the wrong place.
        const std::string shown = selector.Shown();
        selector.Do("AN_REFRESH S_YES");
        EXPECT_EQ(selector.Shown(), shown);
    }
}

// What a form does when its item appears may close the dialog.
TYPED_TEST(ItemSelectorTest, MayEndWhileItsItemsAreBeingShown)
{
    // Lives on the heap so that the reaction can destroy it while its own Do is still running. Do
    // gets just one line below, since a second one would go to a selector that is gone.
    auto selector = std::make_unique<TestSelector<TypeParam>>();
    selector->Activate();
    selector->Do("AN_REFRESH S_NO\nCN_ADD_ITEM a\nCN_ADD_ITEM b\nCN_VIEW_ITEM_FIRST a");
    TestForm form(nullptr, nullptr, "form");
    form.Hold(selector->GetChildSocket("a"));
    form.react = [&selector](const std::string& call) {
        if (call == "Activate a")
            selector.reset();
    };
    selector->Do("AN_REFRESH S_YES");
    EXPECT_EQ(selector, nullptr);
}

// Lists are loaded as far as there is room.
TYPED_TEST(ItemSelectorTest, TellsWhenAnotherNumberOfItemsFits)
{
    auto& selector = this->selector;
    // Selectors without this attribute do not offer the callback either, so attaching fails and
    // nothing may be told.
    const bool hasCounts = selector.PropExists("AN_VER_ITEM_CNT");
    EXPECT_EQ(selector.AttachCbClient(&this->client, nCBResized, false), hasCounts);
    const std::string once = hasCounts ? "w CB_RESIZED;" : "";
    selector.Activate();
    // At a height of 251 as many items fit as before; at 700 the number is another one.
    selector.Do("CN_ADD_ITEM a\nAN_DIM 300,251");
    EXPECT_EQ(this->told.Take(nCBResized), "");
    selector.Do("AN_DIM 300,700");
    EXPECT_EQ(this->told.Take(nCBResized), once);
    // Both changes fall between the two calls and must lead to one report together, after the
    // items have their new size.
    selector.UpdateEnable(false);
    selector.Do("AN_DIM 300,250\nAN_ITEM_DIM 90,40");
    selector.UpdateEnable(true);
    EXPECT_EQ(this->told.Take(nCBResized), once) << "not before the items have their size";
}
