/*
 * Feeds small language files to the text manager and compares the texts, fonts and limits that
 * come out. The first tests go through Read(), which stores the content as texts.txt, reads the
 * section of the application and joins the result into one string; the later ones ask CppLanguage
 * and TextManager directly. A manager gets its path with SetFile() before ReadSection(), which
 * replaces what an earlier call has left.
 */
#include "foundation/text_mng.h"

#include "foundation/data_typ.h"
#include "support/config_dir.h"
#include "support/log_catcher.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <random>

namespace {

// All texts of a file for the application "kq": "KEY=text;", with "|" for a line feed.
std::string Read(const std::string& content)
{
    const ConfigDir dir({{"texts.txt", content}});
    TextManager texts;
    texts.SetFile(dir.Path("texts.txt"));
    EXPECT_TRUE(texts.ReadSection("kq"));
    ListRdr<TwoStrings_t> list;
    texts.QueryTextList(list);
    std::string all;
    for (const auto& [key, text] : list)
        all += key + '=' + text + ';';
    std::ranges::replace(all, '\n', '|');
    return all;
}

} // namespace

TEST(LanguageTexts, AreReadFromTheirSections)
{
    // A text starts right behind the first colon, so "@D : z" keeps its blank and "@C -f big -l
    // 1:x:y" gives "x:y". The name of a wanted section in brackets switches to it even from the
    // middle of a line, which then gives no text itself: hence no A from "@A :see [global]". The
    // application's own definition beats the global one in either order; within a section the
    // first one wins.
    const struct
    {
        // The number behind -l counts the line of the key too: with "-l 3:1", the lines " 2" and
        // "" complete A, and "3" is left out. Continuation lines count in the application's
        // section alone, even for a global key. They are still read as definitions, so "@B:2"
        // becomes both the second line of A and a text B.
        const char *content, *texts;
    } cases[] = {
        // Text lines
        {"[kq]\n@A :Hello world\n@B:Hello\n@C -f big -l 1:x:y\n@D : z", "A=Hello world;B=Hello;C=x:y;D= z;"},
        {"[kq]\n@A: Hello world\n@A\nA:x\n@ A:x\n :x\n@:x\n\n", ""},
        {"[kq]\n@@\t\x80K:x\n", "K=x;"},
        {"[kq]\r\n@A :x\r\n@B:y\r\n", "A=x;B=y;"},
        // Sections
        {"@A:0\n[other]\n@B:0\n[kq_old]\n@C:0\n[global]\n@D:1\n[kq]\n@E:2\n[]\n@F:0\n", "D=1;E=2;"},
        {"[kq]\n@A :see [global]\n@B:common\n@C :[other]\n-[kq]-\n@B:own\n", "B=own;C=[other];"},
        // Which definition wins
        {"[global]\n@A:common\n@A:late\n[kq]\n@A:own\n@A:late\n", "A=own;"},
        {"[kq]\n@A:own\n[global]\n@A:common\n@B:1\n", "A=own;B=1;"},
        // Continuation lines
        {"[kq]\n@A -l 3:1\n 2\n\n3\n", "A=1| 2|;"},
        {"[kq]\n@A -l 3:1\n2\n", "A=1|2|;"},
        {"[kq]\n@A -l 3:1\n2", "A=1|2;"}, // no line feed at the end of the file
        {"[kq]\n@A -l 2:1\n@B:2\nx\n", "A=1|@B:2;B=2;"},
        {"[kq]\n@A -l 3:1\r\n2\r\n3\r\n", "A=1|2|3;"},
        {"[global]\n@A -l 3:1\n2\n3\n", "A=1;"},
        {"[global]\n@A -l 3:1\n2\n[other]\nx\n[kq]\n3\n[global]\n4\n[kq]\n5\n6\n", "A=1|3|5;"},
        {"[global]\n@A -l 2:1\n[kq]\n@A:own\nx\n", "A=own;"},
    };
    for (const auto& [content, texts] : cases)
        EXPECT_EQ(Read(content), texts) << content;

    // B behind the long line shows that its tail is not taken for a line of its own.
    const std::string longText(5000, 'x');
    EXPECT_EQ(Read("[kq]\n@A:" + longText + "\n@B:y\n"), "A=" + longText + ";B=y;");
}

// Whatever a file holds, it is read to its end without harm: the sanitizers watch.
TEST(LanguageTexts, SkipWhatMakesNoSense)
{
    const std::string pieces[] = {"[kq]",
                                  "[global]",
                                  "[Specification]",
                                  "[",
                                  "@",
                                  "KEY",
                                  " ",
                                  ":",
                                  "-l ",
                                  "-f ",
                                  "-p ",
                                  "-99999999999",
                                  "7",
                                  "\r",
                                  "\n",
                                  "\n",
                                  "\n@",
                                  "\xff\x80",
                                  std::string(1, '\0')};
    // Without a seed the generator gives the same sequence in each run, so a file that fails can
    // be produced again.
    std::minstd_rand random;
    for (int file = 0; file < 300; ++file) {
        std::string content;
        for (int i = 0; i < 200; ++i)
            content += pieces[random() % std::size(pieces)];
        // The leading line feed ends whatever line the random pieces have left open. No piece
        // holds "=", so "LAST=x" can come only from a definition that was read, not from a
        // continuation line.
        EXPECT_NE(Read(content + "\n[kq]\n@LAST :x\n").find("LAST=x"), std::string::npos) << content;
    }
}

TEST(LanguageTexts, HaveOptions)
{
    const ConfigDir dir({{"texts.txt", "[Specification]\n"
                                       "big: helv24 bold\r\n"
                                       "small : helv10\n"
                                       "small : helv12\n"
                                       "tiny: small\n"
                                       "no colon\n"
                                       "\n"
                                       "[global]\n"
                                       "@A -f big -l 2 -p 120:x\n"
                                       "@B -f other:x\n"
                                       "@C -p -1 -l 99999 -f small:x\n"
                                       "@D:x\n"
                                       "@E -f tiny:x\n"
                                       "[kq]\n"
                                       "@D -p 7:x\n"}});
    CppLanguage language;
    language.SetLanguageFilePath(dir.Path("texts.txt"));
    EXPECT_EQ(language.SetLanguageApplication("kq_2"), 6);
    // A font name is looked up in [Specification], where the first definition of "small" wins; a
    // name that is not found there gives helv18. The numbers are brought into range: -l 99999
    // becomes 65535 and -p -1 becomes 0. D comes from [kq], so "kq_2" has led to that section.
    const struct
    {
        const char *key, *font, *option;
        int line, width;
        bool common;
    } cases[] = {
        {"A", "helv24", "-f big -l 2 -p 120", 2, 120, true},
        {"B", "helv18", "-f other", 1, 0, true},
        {"C", "helv10", "-p -1 -l 99999 -f small", 65535, 0, true},
        {"D", "helv18", "-p 7", 1, 7, false},
        {"E", "helv18", "-f tiny", 1, 0, true}, // its line ends with a name that was defined before
        {"X", "???", "???", 0, 0, false},
    };
    for (const auto& [key, font, option, line, width, common] : cases) {
        SCOPED_TRACE(key);
        EXPECT_EQ(language.GetLanguageFont(key), font);
        EXPECT_EQ(language.GetLanguageOption(key), option);
        EXPECT_EQ(language.GetLanguageLine(key), line);
        EXPECT_EQ(language.GetLanguageWidth(key), width);
        EXPECT_EQ(language.GetLanguageDef(key), common);
    }
}

TEST(TextManager, ReadsEachSectionAnew)
{
    const ConfigDir dir({{"texts.txt", "[one]\n@A -l 9:a text with memory of its own\n[two]\n@B:2\n"}});
    TextManager texts;
    texts.SetFile(dir.Path("texts.txt"));
    ASSERT_TRUE(texts.ReadSection("one"));
    EXPECT_EQ(texts.GetString("A"), "a text with memory of its own");
    ASSERT_TRUE(texts.ReadSection("two"));
    EXPECT_EQ(texts.GetString("A"), "???");
    EXPECT_EQ(texts.GetString("B"), "2");

    // Neither a missing file nor a folder can be read as a text file, and B from the successful
    // read before must be gone too.
    for (const std::string& path : {dir.Path("absent.txt"), dir.Path()}) {
        LogCatcher errors;
        texts.SetFile(path);
        EXPECT_FALSE(texts.ReadSection("one"));
        EXPECT_EQ(errors.Take(), "TextManager::ReadSection(one) failed - " + path + '\n');
        EXPECT_EQ(texts.GetString("B"), "???");
    }
}

TEST(TextManager, IsNotAskedAnyMoreOnceItHasGone)
{
    TextManager::ClassInit();
    DtFixMbText::m_pTxtMng = pTheTextManager;
    TextManager::ClassDeinit();
    LogCatcher output;
    EXPECT_EQ(DtFixMbText::GetText("A"), "???");
}
