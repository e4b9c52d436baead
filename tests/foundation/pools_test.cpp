/*
 * Checks the global pools of colours and fonts, and the number that the toolkit has for each style
 * name. The fixture creates both pools before a test and removes them afterwards, while the PropDt
 * classes answer questions by name. Colours come from a list file read by InitColorMng or straight
 * from AddValue. The fonts need no file, but they answer with their own face only after the
 * colours have been read.
 */
#include "foundation/color_mng.h"
#include "foundation/exceptions.h"
#include "foundation/font_mng.h"
#include "foundation/prop_dt.h"

#include "support/config_dir.h"
#include "support/log_catcher.h"

#include <gmock/gmock.h>

namespace {

class Pools : public testing::Test
{
protected:
    Pools()
    {
        ColorMng::ClassInit();
        FontMng::ClassInit();
    }
    ~Pools() override
    {
        FontMng::ClassDeinit();
        ColorMng::ClassDeinit();
    }

    static std::string Font(const std::string& name)
    {
        std::string face;
        int size = 0;
        // Both results come back through the arguments; they are joined so that one comparison
        // covers face and size.
        PropDtFont::getDetails(name, face, size);
        return face + ' ' + std::to_string(size);
    }
};

TEST_F(Pools, AnswerOnceTheColoursHaveBeenRead)
{
    const ConfigDir dir(
        {{"colors.txt", "[A]\nred = 255,0,0\nalarm = red\n[B]\nred = 0x000001\nblue = 0x0000ff\n"}});
    // Before the list is read, a colour is black and a font is Tahoma 12, even though both pools
    // exist.
    EXPECT_EQ(PropDtColor::GetColor("red"), "0,0,0");
    EXPECT_EQ(Font("helv18"), "Tahoma 12");

    LogCatcher log;
    InitColorMng(dir.Path("colors.txt"));
    // The red of section B is ignored, so the value of section A stays.
    EXPECT_EQ(log.Take(), "ColMng Val already defined - ignored: red\n");

    EXPECT_EQ(PropDtColor::GetColor("red"), "255,0,0");
    EXPECT_EQ(PropDtColor::GetColor("alarm"), "red") << "names resolve one level only";
    // A text that is no known name comes back unchanged, so colours can also be given as numbers.
    EXPECT_EQ(PropDtColor::GetColor("1,2,3"), "1,2,3");
    EXPECT_EQ(Font("helv18"), "Tervana_OEM_Font 18");
    EXPECT_EQ(Font("OEM_8"), "Tervana_OEM_Font 8");
    EXPECT_EQ(Font("Arial"), "Tervana_OEM_Font 12");

    // The destructor of the fixture calls both again, so a second ClassDeinit must do no harm.
    ColorMng::ClassDeinit();
    FontMng::ClassDeinit();
    EXPECT_EQ(PropDtColor::GetColor("red"), "0,0,0");
    EXPECT_EQ(Font("helv18"), "Tahoma 12");
}

TEST_F(Pools, NameTheirContentInOrder)
{
    EXPECT_TRUE(pTheColorMng->AddValue("b", "1"));
    EXPECT_TRUE(pTheColorMng->AddValue("a", "2"));
    EXPECT_TRUE(pTheColorMng->ModifyColor("b", "3"));
    // ModifyColor changes a known name but adds none.
    EXPECT_FALSE(pTheColorMng->ModifyColor("c", "4"));
    // The query appends to what the list already holds. The names come sorted, although b was
    // added first.
    ListRdr<std::string> colors{"before"}, fonts;
    pTheColorMng->QueryColorList(colors);
    EXPECT_THAT(colors, testing::ElementsAre("before", "a", "b"));
    EXPECT_EQ(pTheColorMng->GetColor("b"), "3");
    pTheFontMng->QueryFontList(fonts);
    EXPECT_EQ(fonts.size(), 16u);
}

TEST_F(Pools, TellWhereAColourListIsWrong)
{
    // The third line has two blanks, five letters and another blank, so column 9 is the 0 that
    // stands where "=" is expected.
    const ConfigDir dir({{"colors.txt", "[A]\nred = 255,0,0\n  green 0,255,0\n"}});
    const std::string path = dir.Path("colors.txt");
    LogCatcher errors(std::cerr);
    try {
        InitColorMng(path);
        // Reached only if the wrong list is accepted; without it the test would notice this just
        // by the empty output.
        ADD_FAILURE() << "no exception";
    } catch (FatalException& wrong) {
        wrong.Print();
    }
    EXPECT_EQ(errors.Take(),
              "ConfigReader: Syntax error -Assignment expected- in file ->" + path + "<- Line 3 Col 9\n");
    EXPECT_THROW(InitColorMng(dir.Path("none.txt")), ExCfgRdrFileOpen);
}

TEST(PropStyles, AreTheToolkitsNumbers)
{
    const struct
    {
        const char* name;
        // Every name goes through both converters. One that is foreign to the fill styles gives
        // 106, the transparent fill; one foreign to the line types gives 100, the solid line.
        int fill, line;
    } cases[] = {
        {"S_FILL_SOLID", 100, 100},
        {"S_FILL_HATCH_CROSS", 114, 100},
        {"S_FILL_HATCH_HORIZONTAL", 115, 100},
        {"S_FILL_HATCH_VERTICAL", 116, 100},
        {"S_FILL_HATCH_DIAG_FORWARD", 113, 100},
        {"S_FILL_HATCH_DIAG_BACKWARD", 111, 100},
        {"S_FILL_HATCH_DIAG_CROSS", 112, 100},
        {"S_FILL_STIPPLED", 107, 100},
        {"S_FILL_TRANSPARENT", 106, 100},
        {"", 106, 100},
        {"S_LINE_SOLID", 106, 100},
        {"S_LINE_TRANSPARENT", 106, 106},
        {"S_LINE_SHORT_DASH", 106, 103},
        {"S_LINE_DOT", 106, 101},
        {"S_LINE_DOT_DASH", 106, 104},
        {"S_LINE_USER_DASH", 106, 105},
        {"S_LINE_LONG_DASH", 106, 102},
    };
    for (const auto& [name, fill, line] : cases) {
        SCOPED_TRACE(name);
        EXPECT_EQ(PropFillStyle::StringToValue(name), fill);
        EXPECT_EQ(PropLineType::StringToValue(name), line);
    }
}

} // namespace
