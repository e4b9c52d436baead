/*
 * Checks the base class of the widgets against halves that only record. Most tests make a lamp,
 * change it by attribute names and compare the protocol, which each Take() empties, so that the
 * next comparison sees just what came after. They cover how values are stored and reported, when
 * they reach the half, and what happens while a widget is inactive, disabled, hidden or without a
 * window.
 */
#include "widget/widget_base.h"

#include "foundation/log_value.h"
#include "test_classes.h"

#include <gtest/gtest.h>

namespace {

std::string Get(WidgetBase& widget, const char* name)
{
    // Stays when PropGet() writes nothing, which tells that case from an attribute with an empty
    // text.
    std::string value = "nothing";
    widget.PropGet(name, value);
    return value;
}

std::string Joined(const ListRdr<std::string>& list)
{
    std::string text;
    for (const std::string& item : list)
        text += item + ' ';
    return text;
}

image Picture(int width, int height)
{
    image picture;
    image_redef(&picture, 3, width, height);
    return picture;
}

} // namespace

TEST(WidgetBase, KeepsAttributesAsTexts)
{
    const struct
    {
        // The lamp starts with "10,10". So "+=5,-2" gives 15,8, and in "7+=1,1" the 7 before the
        // operator is ignored: 11,11. With both operators just the sum is made, 10+2, not 10-1+2.
        // One number where two are needed changes nothing. A colour isn't calculated: "+=3" is
        // stored as it is.
        const char *name, *value, *stored;
    } cases[] = {
        {"AN_DIM", "20,30", "20,30"},
        {"AN_DIM", "+=5,-2", "15,8"},
        {"AN_DIM", "-=5,5", "5,5"},
        {"AN_DIM", "7+=1,1", "11,11"},
        {"AN_DIM", "-=1,1+=2,2", "12,12"}, // "+=" counts first
        {"AN_DIM", "+=5", "10,10"},
        {"AN_DIM", "40000,40000", "40000,40000"}, // ranges are told, not enforced
        {"AN_FCOLOR", "+=3", "+=3"},
        {"AN_FCOLOR", "", ""},
    };
    TestClasses classes;
    for (const auto& [name, value, stored] : cases) {
        SCOPED_TRACE(std::string(name) + ' ' + value);
        // A new lamp for each case, or the sums would build on the case before.
        const auto lamp = classes.Lamp();
        EXPECT_TRUE(lamp->PropSet(name, value));
        EXPECT_EQ(Get(*lamp, name), stored);
    }
}

TEST(WidgetBase, TellsWhatItHas)
{
    TestClasses classes;
    const auto lamp = classes.Lamp();
    // The old entry must be gone afterwards: a query replaces the list instead of adding to it.
    ListRdr<std::string> list{"old"};
    lamp->QueryPropList(list);
    // Sorted by name, not in the order of kLampProps. AN_VISIBLE is left out, though its type and
    // range can be asked for below.
    EXPECT_EQ(Joined(list), "AN_DIM AN_FCOLOR AN_IMAGE_DATA AN_POS AN_PW_MODE ");
    lamp->QueryCommList(list);
    EXPECT_EQ(Joined(list), "CN_BLINK CN_TEST ");
    lamp->QueryCbList(list);
    EXPECT_EQ(Joined(list), "CB_PRESSED CB_RELEASED ");

    EXPECT_EQ(lamp->QueryPropType("AN_DIM"), "AT_2INTS");
    EXPECT_EQ(lamp->QueryPropRange("AN_DIM"), "0,30000,0,30000");
    EXPECT_EQ(lamp->QueryPropType("AN_VISIBLE"), "AT_SELECT");
    EXPECT_EQ(lamp->QueryPropRange("AN_VISIBLE"), "S_YES,S_NO");
    EXPECT_EQ(lamp->QueryPropType("AN_FONT"), "");
    EXPECT_FALSE(lamp->QueryPropReadonly("AN_DIM"));
    // Read-only in what it reports, yet PropSet() takes it, as BecomesVisibleAndInvisible shows.
    EXPECT_TRUE(lamp->QueryPropReadonly("AN_VISIBLE"));
    EXPECT_FALSE(lamp->PropExists("CN_BLINK"));
    EXPECT_TRUE(lamp->CommandExists("CN_BLINK"));
    EXPECT_TRUE(lamp->CbExists("CB_REPEATED"));
    EXPECT_FALSE(lamp->CbExists("CB_REALIZED"));
}

// A widget named "base" keeps silent when an unknown name is set, but still returns false. Reading
// an unknown name is reported for both widgets.
TEST(WidgetBase, ReportsUnknownNamesButForTheBaseWidget)
{
    const std::string get = "++++ Widget dlg.%s does not support PropGet() for ->AN_FONT<-\n";
    const std::string set = "++++ Widget dlg.%s does not support Property or Command ->AN_FONT<-\n";
    const auto line = [](std::string text, const char* name) {
        return text.replace(text.find("%s"), 2, name);
    };
    TestClasses classes;
    for (const char* name : {"lamp", "base"}) {
        const auto lamp = classes.Lamp(name);
        const bool isBase = lamp->GetName() == "base";
        std::string value;
        datacont container;
        LogCatcher log;
        EXPECT_FALSE(lamp->PropSet("AN_FONT", "helv12"));
        EXPECT_EQ(log.Take(), isBase ? "" : line(set, name));
        EXPECT_FALSE(lamp->PropSet("AN_FONT", &container));
        EXPECT_EQ(log.Take(), isBase ? "" : line(set, name));
        EXPECT_FALSE(lamp->PropGet("AN_FONT", value));
        EXPECT_EQ(log.Take(), line(get, name));
        EXPECT_FALSE(lamp->PropGet("AN_FONT", &container));
        EXPECT_EQ(log.Take(), line(get, name));
    }
}

TEST(WidgetBase, HandsItsAttributesOverByName)
{
    TestClasses classes;
    const auto lamp = classes.Lamp();
    lamp->PropSet("AN_POS", "1,2");
    EXPECT_TRUE(lamp->PropSet("CN_BLINK", "3")); // without a window it is lost
    EXPECT_EQ(classes.told.Take(), "");

    // The half gets the attributes sorted by name, between "Refresh off" and "Refresh on". The
    // blink from before isn't among them: a command isn't kept.
    const std::string all = "lamp.Refresh off;lamp.AN_DIM=10,10;lamp.AN_FCOLOR=green;lamp.AN_POS=1,2;"
                            "lamp.AN_PW_MODE=S_NO;lamp.Refresh on;";
    lamp->Activate();
    EXPECT_EQ(classes.told.Take(), "lamp.Create;" + all);

    lamp->PropSet("AN_POS", "1,2"); // an unchanged value counts, too
    lamp->PropSet("CN_BLINK", "3");
    EXPECT_EQ(classes.told.Take(), "lamp.AN_POS=1,2;lamp.CN_BLINK(3);");

    // While updates are off, changes are stored but not told. Turning them on hands over all
    // attributes again, even though AN_DIM is back at its old value.
    lamp->UpdateEnable(false);
    lamp->PropSet("AN_DIM", "5,5");
    lamp->PropSet("AN_DIM", "10,10");
    EXPECT_EQ(classes.told.Take(), "");
    lamp->UpdateEnable(true);
    EXPECT_EQ(classes.told.Take(), all);

    lamp->Unactivate();
    lamp->PropSet("AN_POS", "3,4");
    EXPECT_EQ(classes.told.Take(), "lamp.Destroy;");
    // Set after the window was destroyed: the half hears nothing, but the widget keeps the value
    // for later.
    EXPECT_EQ(Get(*lamp, "AN_POS"), "3,4");
}

// An active widget prefers the answers of its half to its own values. GetProperties() stores the
// ordinary answer, so "7,7" outlives the window; the secret one isn't stored, and the colour is
// "green" again.
TEST(WidgetBase, AsksItsHalfForWhatIsShown)
{
    TestClasses classes;
    const auto lamp = classes.Lamp();
    RecordingHalf& half = RecordingHalf::Of(*lamp);
    half.answers["AN_DIM"] = "7,7";
    half.secretAnswers["AN_FCOLOR"] = "typed";
    EXPECT_EQ(Get(*lamp, "AN_DIM"), "10,10");
    lamp->Activate();
    EXPECT_EQ(Get(*lamp, "AN_DIM"), "7,7");
    EXPECT_EQ(Get(*lamp, "AN_FCOLOR"), "typed");
    lamp->GetProperties();
    lamp->Unactivate();
    EXPECT_EQ(Get(*lamp, "AN_DIM"), "7,7");
    EXPECT_EQ(Get(*lamp, "AN_FCOLOR"), "green");
}

TEST(WidgetBase, OwnsItsImages)
{
    TestClasses classes;
    const auto lamp = classes.Lamp();
    {
        // Gone before the window is made, so the widget must have a picture of its own to hand
        // over.
        const datacont given{Picture(3, 2)};
        EXPECT_TRUE(lamp->PropSet("AN_IMAGE_DATA", &given));
    }
    lamp->Activate();
    EXPECT_EQ(classes.told.Take("IMAGE"), "lamp.AN_IMAGE_DATA=3x2;");
    datacont read;
    EXPECT_TRUE(lamp->PropGet("AN_IMAGE_DATA", &read));
    // 3 x 2 pixels with 3 bytes each.
    EXPECT_EQ(read.picture.pixels.size(), 18u);

    // A null pointer clears the picture: reading still succeeds and gives a width of 0, and the
    // half isn't told.
    const datacont* none = nullptr;
    EXPECT_TRUE(lamp->PropSet("AN_IMAGE_DATA", none));
    EXPECT_TRUE(lamp->PropGet("AN_IMAGE_DATA", &read));
    EXPECT_EQ(read.picture.width, 0);
    EXPECT_EQ(classes.told.Take("IMAGE"), "");

    // The kinds don't mix: an image attribute refuses text, and a text attribute refuses a
    // picture.
    EXPECT_FALSE(lamp->PropSet("AN_IMAGE_DATA", "text"));
    EXPECT_FALSE(lamp->PropSet("AN_DIM", &read));
}

// The early widget has its window from the start and is hidden during the change; the late one
// begins with ActivateHidden(). Once shown, both must have told their halves exactly the same.
TEST(WidgetBase, TellsAWindowThatIsMadeLateAllThatItHasMissed)
{
    static constexpr auto kSignProps = PropTable({{PropPos, "0,0"},
                                                  {PropDim, "10,10"},
                                                  {PropFillColor, "green"},
                                                  {PropState, nEnabled},
                                                  {PropImage},
                                                  {{nFlashState}, ""}});
    static constexpr WidgetDscr kSign{
        .className = "WC_SIGN", .create = CreateWidget<WidgetBase>, .props = kSignProps};
    const struct
    {
        const char* what;
        const WidgetDscr& dscr;
        void (*change)(WidgetBase& widget);
        // Whether the window can wait for Show() after this change. Flashing, a picture and a
        // command need it at once, so something is told before.
        bool isLate;
    } cases[] = {
        {"attributes", kSign,
         [](auto& sign) {
             sign.PropSet("AN_FLASH_STATE", "S_ACTIVE");
             sign.PropSet("AN_FCOLOR", "red");
             sign.PropSet("AN_DIM", "3,4");
         },
         true},
        {"flashing", kSign, [](auto& sign) { sign.PropSet("AN_FLASH_STATE", "S_FLASH"); }, false},
        {"a picture", kSign,
         [](auto& sign) {
             const datacont picture{Picture(3, 2)};
             sign.PropSet("AN_IMAGE_DATA", &picture);
         },
         false},
        {"a command", kLamp, [](auto& lamp) { lamp.PropSet("CN_BLINK", "3"); }, false},
    };
    TestClasses classes;
    pTheWidgetFactory->Register({&kSign, RecordingHalf::Make});
    for (const auto& [what, dscr, change, isLate] : cases) {
        SCOPED_TRACE(what);
        // Both have the same name, or their protocols would differ.
        const std::unique_ptr<WidgetBase> early(classes.Make(dscr, "w")), late(classes.Make(dscr, "w"));
        early->Activate();
        early->Hide(false);
        change(*early);
        early->Show(false);
        const std::string all = classes.told.Take();

        late->ActivateHidden();
        change(*late);
        const std::string before = classes.told.Take();
        EXPECT_EQ(before.empty(), isLate) << before;
        late->Show(false);
        // Split at another moment, but together the same text in the same order.
        EXPECT_EQ(before + classes.told.Take(), all);
    }

    // All at once would need seconds for their windows, should they get them after some number of changes.
    const std::unique_ptr<WidgetBase> busy(classes.Make(kSign, "sign"));
    busy->ActivateHidden();
    // 1000 rounds of five changes each, all without a window.
    for (int i = 0; i < 1000; ++i) {
        busy->SetPos({5, i});
        busy->PropSet("AN_FCOLOR", std::to_string(i));
        for (const char* state : {"S_DISABLED", "S_ENABLED", "unknown"})
            busy->PropSet("AN_STATE", state);
    }
    EXPECT_EQ(classes.told.Take(), "");
    EXPECT_EQ(Get(*busy, "AN_STATE"), "unknown"); // forms tell only what is new
    busy->Show(false);
    const std::string told = classes.told.Take();
    // Just the end is compared: the last position and colour, then the three states of the last
    // round, each told in turn and not merged into "unknown".
    EXPECT_TRUE(told.ends_with("sign.AN_POS=5,999;sign.AN_FCOLOR=999;sign.AN_STATE=S_DISABLED;"
                               "sign.AN_STATE=S_ENABLED;sign.AN_STATE=unknown;sign.Show;"))
        << told;
}

TEST(WidgetBase, BecomesVisibleAndInvisible)
{
    TestClasses classes;
    const auto lamp = classes.Lamp();
    lamp->Activate();
    classes.told.Take();
    lamp->PropSet("AN_VISIBLE", "S_YES");
    EXPECT_EQ(classes.told.Take(), "");
    // Any text but "S_YES" would not do here: "yes" hides the lamp and is read back as "S_NO".
    lamp->PropSet("AN_VISIBLE", "yes"); // not "S_YES"
    EXPECT_EQ(classes.told.Take(), "lamp.Destroy;");
    EXPECT_EQ(Get(*lamp, "AN_VISIBLE"), "S_NO");
    // Activating an invisible widget makes no window; that waits until it becomes visible.
    lamp->Activate();
    EXPECT_EQ(classes.told.Take(), "");
    lamp->PropSet("AN_VISIBLE", "S_YES");
    const std::string told = classes.told.Take();
    EXPECT_TRUE(told.starts_with("lamp.Create;") && told.ends_with("lamp.Show;")) << told;
}

TEST(WidgetBase, HasAnAreaInItsContainerAndOnTheScreen)
{
    TestClasses classes;
    const auto box = classes.Box();
    WidgetBase* lamp = classes.Make(kLamp, "lamp", box.get());
    box->SetPos({100, 50});
    box->Activate();
    classes.told.Take();
    lamp->SetArea({3, 4, 20, 10});
    EXPECT_EQ(classes.told.Take(), "lamp.AN_DIM=20,10;lamp.AN_POS=3,4;");
    EXPECT_EQ(lamp->GetArea(), Rect(3, 4, 20, 10));
    // The position of the box is added: 100+3 and 50+4. The canvas below has the same size but
    // starts at 0,0.
    EXPECT_EQ(lamp->GetAbsArea(), Rect(103, 54, 20, 10));
    EXPECT_EQ(lamp->GetCanvas(), Rect(0, 0, 20, 10));
}

// A value read from a masked widget stays masked when it is logged under the name of another one.
TEST(WidgetBase, KeepsMaskedTextsOutOfLogs)
{
    TestClasses classes;
    const auto lamp = classes.Lamp();
    const auto passedOn = [&] {
        // Has to live from the reading to the logging, since it links the two.
        const ValuePassing passing;
        const std::string value = Get(*lamp, "AN_FCOLOR");
        return std::string(LogValue("dlg.other.AN_FCOLOR", value));
    };
    EXPECT_EQ(passedOn(), "green");
    lamp->PropSet("AN_PW_MODE", "S_YES");
    EXPECT_EQ(passedOn(), "");
    // Outside such a passing, the same name shows its value again, though the lamp is still
    // masked.
    EXPECT_EQ(LogValue("dlg.other.AN_FCOLOR", "red"), "red");
}
