/*
 * Edits small configuration files with ConfigWriter and ConfigWriterText and compares them with
 * the expected text. GotoSection has to succeed before WriteEntry can add anything. The changes go
 * into a copy with ".tmp" added to its name, which takes the place of the file in Finish or when
 * the writer is destroyed. If a step fails, the old file has to stay as it was.
 */
#include "foundation/cfg_wrt.h"

#include "support/config_dir.h"
#include "support/log_catcher.h"

#include <gtest/gtest.h>

#include <filesystem>

TEST(ConfigWriter, AddsEntriesBehindTheSectionLine)
{
    // A new entry goes directly below the section line, ahead of older ones. A missing section is
    // added at the end with a line feed in front, which gives an empty line after "[A]\n" but only
    // ends the line after "[A]".
    const struct
    {
        const char *name, *value, *before, *after;
    } cases[] = {
        {"A", "", "[A]\nk=1\n[B]\n", "[A]\nn=2\nk=1\n[B]\n"},
        {"B", "x", "[B]\n[B=x]", "[B]\n[B=x]\nn=2\n"},
        {"C", "", "[A]\n", "[A]\n\n[C]\nn=2\n"},
        {"C", "x", "[A]", "[A]\n[C=x]\nn=2\n"},
    };
    for (const auto& [name, value, before, after] : cases) {
        SCOPED_TRACE(before);
        const ConfigDir dir({{"a.stg", before}});
        ConfigWriter writer(dir.Path("a.stg"));
        ASSERT_TRUE(writer.GotoSection(name, value));
        EXPECT_TRUE(writer.WriteEntry("n", "2"));
        EXPECT_EQ(dir.Read("a.stg"), before); // until it is finished
        EXPECT_TRUE(writer.Finish());
        EXPECT_EQ(dir.Read("a.stg"), after);
        EXPECT_FALSE(std::filesystem::exists(dir.Path("a.stg.tmp")));
    }
}

TEST(ConfigWriter, KeepsWhoMayReadTheFile)
{
    using std::filesystem::perms;
    const ConfigDir dir({{"a.stg", "[A]\n"}});
    const perms own = perms::owner_read | perms::owner_write;
    std::filesystem::permissions(dir.Path("a.stg"), own);
    ConfigWriter writer(dir.Path("a.stg"));
    ASSERT_TRUE(writer.GotoSection("A", ""));
    // The copy holds the same text as the file, so it must have the narrow permissions already
    // before Finish.
    EXPECT_EQ(std::filesystem::status(dir.Path("a.stg.tmp")).permissions(), own);
    EXPECT_TRUE(writer.Finish());
    EXPECT_EQ(std::filesystem::status(dir.Path("a.stg")).permissions(), own);
}

TEST(ConfigWriter, ClearStartsAnEmptyFile)
{
    const ConfigDir dir({{"a.stg", "[Old]\n"}});
    for (const char* name : {"a.stg", "new.stg"}) {
        SCOPED_TRACE(name);
        {
            // Finish isn't called here. The end of this block destroys the writer, which puts the
            // file in place before it is read below.
            ConfigWriterText writer(dir.Path(name));
            // Without Clear a missing file is an error, as the next test shows. With it, "new.stg"
            // is created.
            writer.Clear();
            ASSERT_TRUE(writer.GotoSection("A", ""));
            EXPECT_TRUE(writer.WriteEntry("k", "a b"));
            EXPECT_TRUE(writer.GotoSection("B", "")); // once only
        }
        EXPECT_EQ(dir.Read(name), "\n[A]\nk=\t\"a b\"\n\n[B]\n");
    }
}

TEST(ConfigWriter, LeavesTheFileAloneWhenSomethingFails)
{
    const ConfigDir dir({{"bad.stg", "[A\n"}, {"a.stg", "[A]\n"}});
    LogCatcher errors(std::cerr), output;
    for (const char* name : {"missing.stg", "bad.stg"}) {
        SCOPED_TRACE(name);
        ConfigWriter writer(dir.Path(name));
        EXPECT_FALSE(writer.GotoSection("A", ""));
        // After a failed GotoSection there is no place to write to, so entries are refused as
        // well.
        EXPECT_FALSE(writer.WriteEntry("k", "1"));
        EXPECT_NE(errors.Take(), "");
    }
    EXPECT_EQ(dir.Read("bad.stg"), "[A\n");
    EXPECT_FALSE(std::filesystem::exists(dir.Path("missing.stg")));

    ConfigWriter writer(dir.Path("a.stg"));
    ASSERT_TRUE(writer.GotoSection("A", ""));
    // A line feed in the value would smuggle in a section line of its own, so the entry is
    // refused.
    EXPECT_FALSE(writer.WriteEntry("k", "1\n[B]"));
    // The copy can't take the place of a folder.
    std::filesystem::remove(dir.Path("a.stg"));
    std::filesystem::create_directories(dir.Path("a.stg/b"));
    // A failed Finish also has to remove the copy, or it would be left lying beside the file.
    EXPECT_FALSE(writer.Finish());
    EXPECT_FALSE(std::filesystem::exists(dir.Path("a.stg.tmp")));
}
