/*
 * Reads small configuration texts through ConfigReader and ConfigReaderText, both from files and
 * from memory, and compares the outcome with an expected protocol. Protocol turns a whole pass
 * into one string: the sections, their entries and, at the end, the error that stopped the
 * reading. FromBuffer and FromFile supply the source for it. Further tests work on the scanner
 * directly, to check positions, line numbers and files that fail while they are read. The last one
 * feeds in random bytes and relies on nothing but the absence of a crash or a foreign exception.
 */
#include "foundation/cfg_rdr.h"

#include "foundation/exceptions.h"
#include "foundation/utils.h"
#include "support/config_dir.h"
#include "support/log_catcher.h"

#include <gtest/gtest.h>

#include <cstring>
#include <random>

#include <fcntl.h>
#include <unistd.h>

namespace {

// What a reader of a configuration file sees, as one text: [name|value] key>value; and the error, if any.
template <class Scanner = ConfigReader>
std::string Protocol(TextReader& source)
{
    // The text is built outside the try block, so what was read before an error stays in the
    // result.
    std::string told, name, value;
    LogCatcher errors(std::cerr);
    try {
        Scanner scanner(source);
        while (scanner.ReadNextSection(name, value)) {
            told += '[' + name + '|' + value + ']';
            while (scanner.ReadNextEntry(name, value))
                told += name + '>' + value + ';';
        }
    } catch (const ExCfgRdr& failure) {
        failure.Print();
    }
    const std::string error = errors.Take();
    const std::string before = "ConfigReader: Syntax error -";
    // Only the usual beginning of a syntax error is cut off. Other errors stay whole and so stand
    // out in a comparison.
    return error.starts_with(before) ? told + error.substr(before.size()) : told + error;
}

cpp_buf_t Buffer(const std::string& text)
{
    cpp_buf_t buffer;
    // The buffer is exactly as long as the text and has no terminating zero, so a read beyond the
    // end leaves the allocation, where a sanitizer can see it.
    buffer.data = std::make_unique<char[]>(text.size());
    buffer.size = static_cast<unsigned>(text.size());
    std::memcpy(buffer.data.get(), text.data(), text.size());
    return buffer;
}

template <class Scanner = ConfigReader>
std::string FromBuffer(const std::string& text)
{
    const cpp_buf_t buffer = Buffer(text);
    BufReader source(buffer);
    return Protocol<Scanner>(source);
}

std::string FromFile(const std::string& text)
{
    const ConfigDir dir({{"a.stg", text}});
    FileReader source(dir.Path("a.stg"));
    // The folder's path is taken out of the message so that the expected texts can name plain
    // "a.stg".
    return ReplaceAll(Protocol(source), dir.Path("a.stg"), "a.stg");
}

} // namespace

TEST(ConfigReader, ReadsSectionsAndEntriesFromFilesAndBuffers)
{
    // A # begins a comment at the start of a value or behind white space, but not inside a word:
    // "k=v#" keeps it. A quoted value runs to the last quote of its line, so quotes and # may
    // stand inside, but nothing may follow the closing quote.
    const struct
    {
        const char *text, *told;
    } cases[] = {
        {"", ""},
        {"lost = 1\n=\n[A]", "[A|]"}, // entries before the first section aren't looked at
        {"\xef\xbb\xbf[A]\nk=\xef\xbb\xbf", "[A|]k>\xef\xbb\xbf;"}, // the mark counts at the start only
        {"[Colors]\n\n \t\n# [B]\n\ta_b.1 = x\t# comment\n", "[Colors|]a_b.1>x;"},
        {"[APP = main ] rest\r\n[B=a=#\"]\r\n[_1 ]\r\n", "[APP|main][B|a=#\"][_1|]"},
        {"[A]\nk=v#\"=w\nk=\nk= # c\nk=#c\nk", "[A|]k>v#\"=w;k>;k>;k>;Internal Error- in file ->"},
        {"[A]\nk=\"a b\"\r\nk = \"a\"b # c\"\nk=\"\"\nk=\"say \"hi\"\"",
         "[A|]k>a b;k>a\"b # c;k>;k>say \"hi\";"},
        {"[A]\nk\n", "[A|]Internal Error- in file ->"},
        {"[A]\nk l=1\n", "[A|]Assignment expected- in file ->"},
        {"[A]\n  =1\n", "[A|]Entry name expected- in file ->"},
        {"[A]\nk=\"v\" # c\n", "[A|]String end delimiter expected- in file ->"},
        {"[A", "Internal error- in file ->"},
        {"[ A]", "Section start invalid- in file ->"},
        {"[A-B]", "Section invalid char- in file ->"},
        {"[A B]", "Section end expected- in file ->"},
        {"[A=a b]", "Section end expected- in file ->"},
        {"[A= ]", "Section name expected- in file ->"},
    };
    for (const auto& [text, told] : cases) {
        SCOPED_TRACE(text);
        // Keeps everything up to and including "->", since the file name and sometimes the column
        // behind it differ between a file and a buffer. Without an error the whole protocol is
        // compared.
        const auto cut = [](const std::string& protocol) {
            const auto file = protocol.find("->");
            return protocol.substr(0, file == std::string::npos ? file : file + 2);
        };
        EXPECT_EQ(cut(FromBuffer(text)), told);
        EXPECT_EQ(cut(FromFile(text)), told);
    }
}

TEST(ConfigReader, AnErrorNamesFileLineAndColumn)
{
    // The column is that of the character that didn't fit: in "[APP=a b]" the b is the eighth.
    EXPECT_EQ(FromFile("# c\n\n[APP=a b]\n"), "Section end expected- in file ->a.stg<- Line 3 Col 8\n");
    EXPECT_EQ(FromFile("[A]\nkey\n"), "[A|]Internal Error- in file ->a.stg<- Line 2 Col 4\n");
    // The line end counts as delivered by a buffer.
    EXPECT_EQ(FromBuffer("[A]\nkey\n"), "[A|]Internal Error- in file ->NoFile!!<- Line 2 Col 5\n");
    EXPECT_EQ(FromBuffer("[A]\nk=\"v\n"),
              "[A|]String end delimiter expected- in file ->NoFile!!<- Line 2 Col 5\n");
}

TEST(ConfigReader, ReadsLinesOfAnyLength)
{
    // The entry behind the long value shows that reading goes on at the right place.
    const std::string value(100000, 'v');
    EXPECT_EQ(FromFile("[A]\nk=" + value + "\nl=1"), "[A|]k>" + value + ";l>1;");
    EXPECT_EQ(FromBuffer("[A]\nk=" + value + "\nl=1"), "[A|]k>" + value + ";l>1;");
}

TEST(ConfigReader, FindSectionGivesThePositionBehindItsLine)
{
    // The searches must pass over the line "faulty", which is an error only when entries are read.
    // [A=1] and [A] are different sections: looking for A without a value gives 14, the start of
    // "k=w".
    const std::string text = "[A=1]\nk=v\n[A]\nk=w\nfaulty\n[B]";
    const ConfigDir dir({{"a.stg", text}});
    FileReader file(dir.Path("a.stg"));
    const cpp_buf_t buffer = Buffer(text);
    BufReader memory(buffer);
    // Both pointers are cast to the base class because the elements of a braced list must have one
    // type.
    for (TextReader* source : {static_cast<TextReader*>(&file), static_cast<TextReader*>(&memory)}) {
        SCOPED_TRACE(source->GetName());
        ConfigReader scanner(*source);
        EXPECT_EQ(scanner.FindSection("B", ""), text.size()); // the last line has no line feed
        // 0 means not found. No section can give it, as the position lies behind the section's
        // line.
        EXPECT_EQ(scanner.FindSection("B", "1"), 0u);
        // B stands behind this section, so each search has to begin at the start of the text
        // again.
        EXPECT_EQ(scanner.FindSection("A", ""), text.find("k=w"));
        std::string key, value;
        EXPECT_TRUE(scanner.ReadNextEntry(key, value));
        EXPECT_EQ(key + value, "kw");
        LogCatcher errors(std::cerr);
        try {
            // This must throw at "faulty". If it doesn't, nothing is caught and the check below
            // fails. The line is 5 only if the count starts afresh with each search.
            scanner.ReadNextEntry(key, value);
        } catch (const ExCfgRdr& failure) {
            failure.Print();
        }
        EXPECT_NE(errors.Take().find(" Line 5 "), std::string::npos) << "though it was read several times";
    }
}

TEST(ConfigReader, OnlyWhatCanBeReadOpens)
{
    const ConfigDir dir;
    EXPECT_THROW(FileReader(dir.Path("missing")), ExCfgRdrFileOpen);
    // Linux lets a folder be opened for reading and fails only at the read, so a successful open
    // isn't enough.
    EXPECT_THROW(FileReader(dir.Path()), ExCfgRdrFileOpen); // a folder
}

// A worn memory card gives the first part of a file and then errors. That isn't the file's end.
TEST(ConfigReader, AFileThatCannotBeReadToItsEndIsAnError)
{
    // The many line feeds keep [B] far behind what the first read fetches, so the reader must go
    // back to the file for it.
    const ConfigDir dir({{"a.stg", "[A]\n" + std::string(100000, '\n') + "[B]\n"}});
    // A new descriptor gets the lowest free number. Taking one and closing it again tells which
    // number the FileReader will get.
    const int descriptor = dup(STDERR_FILENO); // the number that the file gets next
    close(descriptor);
    FileReader source(dir.Path("a.stg"));
    ConfigReader scanner(source);
    std::string name, value;
    EXPECT_TRUE(scanner.ReadNextSection(name, value));

    const int unreadable = open("/dev/null", O_WRONLY);
    // Puts a descriptor that can only be written in the place of the open file, so the next read
    // fails. The reader must throw then, as a plain false would look like the end of the file.
    EXPECT_EQ(dup2(unreadable, descriptor), descriptor);
    close(unreadable);
    EXPECT_THROW(scanner.ReadNextSection(name, value), ExCfgRdrFileOpen);
}

TEST(ConfigReaderText, TakesQuotedValuesOnly)
{
    // The same unquoted "k=v" is a valid entry for ConfigReader.
    EXPECT_EQ(FromBuffer<ConfigReaderText>("[A]\nk=\t\"a b\"\nk=v"),
              "[A|]k>a b;String start delimiter expected- in file ->NoFile!!<- Line 3 Col 3\n");
    EXPECT_EQ(FromBuffer<ConfigReaderText>("[A]\nk="),
              "[A|]String end delimiter expected- in file ->NoFile!!<- Line 2 Col 3\n");
}

// The sanitizers watch.
TEST(ConfigReader, RandomBytesGiveAnErrorOrAreSkipped)
{
    // The fixed seed gives the same texts in each run, so a failure can be repeated.
    std::mt19937 random(1);
    // Three of four characters come from this set. Purely random bytes would seldom form a section
    // or an entry and would hardly get past the first checks.
    const std::string frequent = "[]=\"# \n\r\n\tA";
    for (int i = 0; i < 3000; ++i) {
        std::string text(random() % 60, '\0');
        for (char& c : text)
            c = random() % 4 ? frequent[random() % frequent.size()] : static_cast<char>(random());
        const cpp_buf_t buffer = Buffer(text);
        BufReader source(buffer);
        // The result is dropped. Protocol catches ExCfgRdr alone, so an exception of another kind
        // still fails the test.
        Protocol(source);
        Protocol<ConfigReaderText>(source);
    }
}
