/*
 * Checks a field that draws the marks of a register to scale and puts the title below them.
 * CN_ADD_REGISTER brings the marks in one line of text and replaces those before. The tests read
 * their places, colours and texts back from the parts, where part 0 is the area that is pressed
 * and part 1 the title. A press on a mark or on the area chooses a mark and raises
 * CB_REGFIELD_SELECTION while AN_SELECTABLE is on.
 */
#include "widgets/selectors/wregfield.h"

#include "selector_test.h"

namespace {

// Header: anything, title, number of marks. A mark: name, text, x, y, red, green, blue, shape, anything,
// whether it is one to compare with, whether it is chosen.
constexpr char kRegister[] = "CN_ADD_REGISTER 1,\\Front,4,"
                             "a,\\A,0,0,255,255,0,1,0,0,0,"
                             "b,\\B,1000,0,0,0,128,2,0,0,0,"
                             "c,\\C,1000,400,0,0,0,1,0,1,0,"
                             "d,\\D,330,170,0,0,0,1,0,1,0";

struct RegFieldWidgetTest : SelectorTest<RegFieldWidget>
{
    RegFieldWidgetTest()
    {
        pTheWidgetFactory->Register({&RegMarkWidget, RecordingHalf::Make});
        field.AttachCbClient(&client, "CB_REGFIELD_SELECTION", false);
        field.Do("AN_DIM 82,100\nAN_SELECTABLE S_YES");
        field.Activate();
    }
    std::string Of(const char* mark, const char* attribute)
    {
        std::string value;
        field.Find(mark)->PropGet(attribute, value);
        return value;
    }
    // Part 1 is asked for its text even when it is hidden, but then "hidden" stands for both text
    // and area.
    std::string Title()
    {
        std::string text;
        field.Part(1)->PropGet("AN_AUTO_TEXT", text);
        return field.Part(1)->IsVisible() ? text + ' ' + field.Part(1)->GetArea().GetString() : "hidden";
    }

    TestSelector<RegFieldWidget>& field = selector;
};

} // namespace

TEST_F(RegFieldWidgetTest, ShowsTheSameForANewSizeAsForANewRegister)
{
    field.Do(kRegister);
    // A mark is 32 wide, which leaves 82 - 32 = 50 for a distance of 1000, a scale of 0.05 in both
    // directions. So 330 becomes 16 and 400 becomes 20. The title takes 20 of the height, and the
    // marks, 20 + 32 high, stand in the middle of the other 80: (80 - 52) / 2 = 14.
    EXPECT_EQ(field.Shown(), "a 0,14;b 50,14;c 50,34;d 16,22;");
    EXPECT_EQ(Title(), "\\Front 0,80,82,20");
    for (const char* change : {"AN_DIM 400,300", "AN_ITEM_DIM 10", "AN_LABEL_ALLOWED S_NO", "AN_DIM wide",
                               "AN_ITEM_DIM 500", "AN_DIM 0,-5", "AN_LABEL_ALLOWED S_YES"}) {
        SCOPED_TRACE(change);
        field.Do(change);
        // Read before the register comes again, so this is the layout that the change alone has
        // produced. The changes add up, and a text that is no size has to leave both ways with the
        // same result.
        const std::string marks = field.Shown(), title = Title();
        field.Do(kRegister);
        EXPECT_EQ(field.Shown(), marks);
        EXPECT_EQ(Title(), title);
    }
}

TEST_F(RegFieldWidgetTest, ReadsWhatIsThereOfARegister)
{
    // One mark stands at (82 - 32) / 2 = 25. In the third and fourth rows a stays at 0 although it
    // shows alone: the mark at 900 isn't shown, but its place still counts for the scale.
    const struct
    {
        const char *text, *shown;
    } cases[] = {
        {"", ""},
        {"1,\\Back,1,a,,70,90,0,0,0,1,0,0,0", "a 25,24;"}, // one mark stands in the middle
        {"1,\\Back,2,a,,0,0,0,0,0,1,0,0,0,a,,900,0,0,0,0,1,0,0,0", "a 0,24;"}, // the first of a name
        {"1,\\Back,2,a,,0,0,0,0,0,1,0,0,0,b,,900", "a 0,24;"},                 // cut short
        {"1", ""},
    };
    for (const auto& [text, shown] : cases) {
        field.Do(std::string("CN_ADD_REGISTER ") + text);
        EXPECT_EQ(field.Shown(), shown) << text;
    }
}

TEST_F(RegFieldWidgetTest, PaintsMarksSoThatTheirTextsCanBeRead)
{
    field.Do(kRegister);
    const auto colors = [this](const char* mark) {
        return Of(mark, "AN_COLOR_INTERN") + ' ' + Of(mark, "AN_COLOR_EXTERN") + ' ' + Of(mark, "AN_TCOLOR") +
               ' ' + Of(mark, "AN_AUTO_TEXT");
    };
    // Text is black on the light mark and nearly white on the dark ones. A mark to compare with,
    // such as c, has its outer colour in that of the text.
    EXPECT_EQ(colors("a"), "0xffff00 0xffff00 0,0,0 \\A");
    EXPECT_EQ(colors("b"), "0x000080 0x000080 255,254,255 \\B");
    EXPECT_EQ(colors("c"), "0x000000 255,254,255 255,254,255 \\C");
    field.Do("CN_SET_COLOR b,255,255,255\nCN_SET_LABEL b,\\new,more");
    EXPECT_EQ(colors("b"), "0xffffff 0xffffff 0,0,0 \\new");
    // Those to compare with have one colour and one text.
    field.Do("CN_SET_COLOR c,255,255,255\nCN_SET_LABEL c,\\one\nCN_SET_COLOR x\nCN_SET_LABEL x");
    // The commands named c, yet d has changed too, because both are marks to compare with. The
    // name x, which no mark has, changes nothing.
    EXPECT_EQ(colors("d"), "0xffffff 0,0,0 0,0,0 \\one");
    EXPECT_EQ(colors("a"), "0xffff00 0xffff00 0,0,0 \\A");
}

TEST_F(RegFieldWidgetTest, PicksTheMarkThatIsPressedOrTheNearest)
{
    field.Do(kRegister);
    // The area takes presses beside the marks. It is asked for AN_SELECT_POS, so the answer has to
    // be set before the callback: 70,20 is nearest to b, which lies at 50,14.
    RecordingHalf& area = RecordingHalf::Of(*field.Part(0));
    const auto pressArea = [&area](const char* position) {
        area.answers["AN_SELECT_POS"] = position;
        area.TriggerCallback(CbGuiPressed);
    };
    told.Take();
    field.Press("c");
    EXPECT_EQ(field.Get("AN_SEL_ITEM"), "c");
    pressArea("70,20");
    EXPECT_EQ(field.Get("AN_SEL_ITEM"), "b");
    EXPECT_EQ(told.Take("w CB"), "w CB_REGFIELD_SELECTION;w CB_REGFIELD_SELECTION;");

    // The machine answers a choice with another register.
    client.action = [this] { field.Do("CN_ADD_REGISTER 1,\\Back,1,a,,0,0,0,0,0,1,0,0,0"); };
    // The register is replaced during the callback of d, so d is gone when the press returns. It
    // remains the chosen item nevertheless.
    field.Press("d");
    EXPECT_EQ(field.Get("AN_SEL_ITEM"), "d");
    EXPECT_EQ(field.Shown(), "a 25,24;");
    client.action = nullptr;

    field.Do("AN_SELECTABLE S_NO");
    told.Take();
    field.Press("a");
    pressArea("1,1");
    EXPECT_EQ(told.Take("w CB"), "");
    EXPECT_EQ(field.Get("AN_SEL_ITEM"), "d");

    // Hiding empties the field: no marks come back, and the title keeps its place but has no text.
    field.Do("AN_VISIBLE S_NO\nAN_VISIBLE S_YES");
    EXPECT_EQ(field.Shown() + Title(), " 0,80,82,20");
}
