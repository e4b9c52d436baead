/*
 * Fills the global icon pool from lists and bitmaps in a test directory and checks the images,
 * names and log lines that come back. The fixture sets the pool up before a test and takes it down
 * afterwards; Read writes a list and loads it, also several times in one test. The tests with
 * damaged files show that loading stops at the first bad image, and that a false header cannot
 * make Icon ask for huge memory. The last test does the same kind of setup for the Stylepool by
 * hand.
 */
#include "foundation/data_typ.h"
#include "foundation/iconpool.h"

#include "support/config_dir.h"
#include "support/log_catcher.h"

#include <gmock/gmock.h>
#include <wx/image.h>

// Of the address sanitizer. The compiler brings no header for it.
extern "C" int __sanitizer_install_malloc_and_free_hooks(void (*)(const volatile void*, std::size_t),
                                                         void (*)(const volatile void*));

namespace {

class IconpoolTest : public testing::Test
{
protected:
    IconpoolTest() { Iconpool::ClassInit(); }
    ~IconpoolTest() override { Iconpool::ClassDeinit(); }

    bool Read(const std::string& iconList)
    {
        m_dir.Write("icon.txt", iconList);
        // File names in the list are relative to the directory given here.
        return InitIconpool(m_dir.Path() + '/', m_dir.Path("icon.txt"));
    }

    // The colour of an icon's top left pixel, 0xrrggbb.
    static int Colour(const std::string& name)
    {
        const wxImage* icon = DtIcon::GetIcon(name);
        // No colour of three bytes is negative, so -1 tells a missing image apart from any real
        // one.
        if (!icon || !icon->IsOk())
            return -1;
        return icon->GetRed(0, 0) << 16 | icon->GetGreen(0, 0) << 8 | icon->GetBlue(0, 0);
    }

    ConfigDir m_dir;
};

TEST_F(IconpoolTest, ReadsTheIconsOfAllSections)
{
    m_dir.WriteBmp("blue.bmp", 2, 2, 0x0000ff);
    m_dir.WriteBmp("images/white.bmp", 3, 1, 0xffffff);
    LogCatcher log;
    // Names are shared by all sections: the second Key is ignored with a log line, and the first,
    // blue one stays.
    EXPECT_TRUE(Read("[A]\nKey = blue.bmp\n[B = C]\nEmpty = images/white.bmp\nKey = images/white.bmp\n"));
    EXPECT_EQ(log.Take(), "Iconpool::Init(Key) ignored - Icon already defined\n");

    EXPECT_EQ(Colour("Key"), 0x0000ff);
    EXPECT_FALSE(DtIcon::GetIcon("Key")->IsTransparent(0, 0));
    EXPECT_EQ(DtIcon::GetIcon("Empty")->GetSize(), wxSize(3, 1));
    // White counts as transparent, while the blue icon has no transparent pixel.
    EXPECT_TRUE(DtIcon::GetIcon("Empty")->IsTransparent(0, 0));
    EXPECT_EQ(DtIcon::GetFileName("Empty"), m_dir.Path("images/white.bmp"));
    EXPECT_EQ(DtIcon::GetFileName("Other"), "");
    ListRdr<std::string> names;
    pTheIconpool->QueryIconList(names);
    EXPECT_THAT(names, testing::ElementsAre("Empty", "Key"));
}

TEST_F(IconpoolTest, AlwaysHasAnImage)
{
    m_dir.WriteBmp("blue.bmp", 1, 1, 0x0000ff);
    m_dir.WriteBmp("green.bmp", 1, 1, 0x00ff00);
    ASSERT_TRUE(Read("[A]\nOther = blue.bmp\n"));
    // Without an entry of its own, neither the empty name nor an unknown one gives null; both get
    // a red square of 50 x 50.
    for (const char* name : {"", "Unknown"}) {
        EXPECT_EQ(Colour(name), 0xff0000) << "the default picture";
        EXPECT_EQ(DtIcon::GetIcon(name)->GetSize(), wxSize(50, 50));
    }
    // This entry replaces the picture for unknown names, while the empty name keeps the default
    // until SystemEmpty is defined.
    ASSERT_TRUE(Read("[A]\nIconpoolMissingIcon = green.bmp\n"));
    EXPECT_EQ(Colour(""), 0xff0000) << "only SystemEmpty stands for no name";
    EXPECT_EQ(Colour("Unknown"), 0x00ff00);
    ASSERT_TRUE(Read("[A]\nSystemEmpty = blue.bmp\n"));
    EXPECT_EQ(Colour(""), 0x0000ff);
}

TEST_F(IconpoolTest, TakesBitmapsWithAPalette)
{
    using namespace std::string_literals;
    const std::string size = "\2\0\0\0\1\0\0\0"s, onePlaneOneBit = "\1\0\1\0"s;
    // A palette entry holds blue first, so 56 34 12 is the colour 0x123456. The left pixel uses
    // this entry and the right one the white entry, which becomes transparent.
    const std::string palette = "\x56\x34\x12\0\xff\xff\xff\0"s, row = "\x40\0\0\0"s;
    m_dir.Write("two.bmp", "BM" + std::string(8, '\0') + "\x3e\0\0\0\x28\0\0\0"s + size + onePlaneOneBit +
                               std::string(24, '\0') + palette + row);
    ASSERT_TRUE(Read("[A]\nKey = two.bmp\n"));
    EXPECT_EQ(Colour("Key"), 0x123456);
    EXPECT_FALSE(DtIcon::GetIcon("Key")->IsTransparent(0, 0));
    EXPECT_TRUE(DtIcon::GetIcon("Key")->IsTransparent(1, 0));
}

TEST_F(IconpoolTest, EndsAtAnImageThatCannotBeLoaded)
{
    m_dir.WriteBmp("blue.bmp", 1, 1, 0x0000ff);
    // With this handler the toolkit could read a.png, so its refusal below comes from the pool and
    // not from a missing decoder. The toolkit owns the handler from here on.
    wxImage::AddHandler(new wxPNGHandler);
    ASSERT_TRUE(wxImage(m_dir.Path("blue.bmp")).SaveFile(m_dir.Path("a.png"), wxBITMAP_TYPE_PNG));
    // 40 bytes end within the headers of the bitmap.
    m_dir.Write("cut.bmp", m_dir.Read("blue.bmp").substr(0, 40));
    m_dir.Write("empty.bmp", "");
    std::string huge = m_dir.Read("blue.bmp");
    // Overwrites width, height and bits per pixel with values whose product is far beyond any real
    // image.
    huge.replace(18, 8, "\xff\xff\xff\x7f\xff\xff\xff\x7f").replace(28, 2, "\xff\xff");
    m_dir.Write("huge.bmp", huge);
    for (const char* file : {"a.png", "cut.bmp", "empty.bmp", "huge.bmp", "none.bmp", "."}) {
        SCOPED_TRACE(file);
        LogCatcher log, errors(std::cerr);
        // Bad comes before Key, so the good icon behind it is not read either, and GetFileName
        // finds no Key below.
        EXPECT_FALSE(Read(std::string("[A]\nBad = ") + file + "\nKey = blue.bmp\n"));
        EXPECT_EQ(log.Take(), "Failure loading file " + m_dir.Path(file) + '\n');
        // The toolkit must not print messages of its own; the one log line is all that is
        // reported.
        EXPECT_EQ(errors.Take(), "");
        EXPECT_EQ(DtIcon::m_pIconpool, nullptr);
        EXPECT_EQ(pTheIconpool->GetFileName("Key"), "");
    }
}

// A global, since the hook is a plain function that gets no context.
std::size_t s_largestRequest = 0;

void NoteRequest(const volatile void*, std::size_t size)
{
    // Must not allocate, as that would call the hook again.
    s_largestRequest = std::max(s_largestRequest, size);
}

// A file of some bytes may claim to hold gigabytes.
TEST_F(IconpoolTest, ADamagedHeaderAsksForNoMoreThanTheFileCanHold)
{
    using namespace std::string_literals;
    m_dir.WriteBmp("24 bits", 8, 8, 0x0000ff);
    const std::string start = "BM" + std::string(8, '\0'), palette = "\x56\x34\x12\0\xff\xff\xff\0"s;
    const std::string files[] = {
        m_dir.Read("24 bits"),
        start + "\x3e\0\0\0\x28\0\0\0\2\0\0\0\1\0\0\0\1\0\1\0"s + std::string(24, '\0') + palette + palette,
        start + "\x20\0\0\0\x0c\0\0\0\2\0\1\0\1\0\1\0"s + "\x56\x34\x12\xff\xff\xff\x40\0\0\0"s,
    };
    // Nothing takes the hook off again, so it goes on counting after this test.
    __sanitizer_install_malloc_and_free_hooks(NoteRequest, [](const volatile void*) {});
    LogCatcher log;
    for (const std::string& file : files) {
        m_dir.Write("icon", file);
        // The undamaged file has to load; otherwise the damaged copies might fail for another
        // reason.
        EXPECT_TRUE(Icon().Load(m_dir.Path("icon")));
        // 54 bytes are the file header of 14 and the usual info header of 40. One byte at a time
        // is changed, and since no damage is 0, every copy differs from the file.
        for (std::size_t position = 0; position < 54 && position < file.size(); ++position)
            for (const int damage : {0x01, 0x7f, 0x80, 0xff}) {
                std::string damaged = file;
                damaged[position] = static_cast<char>(damaged[position] ^ damage);
                m_dir.Write("icon", damaged);
                // Reset just before loading, so that the strings and the writing of the file do
                // not count.
                s_largestRequest = 0;
                // The result does not matter, as some changes leave a readable file. What counts
                // is the largest single request.
                Icon().Load(m_dir.Path("icon"));
                EXPECT_LT(s_largestRequest, 1'000'000u) << file.size() << ": " << position << '^' << damage;
            }
    }
}

TEST(StylepoolTest, HasNoImageForAnyStyle)
{
    Stylepool::ClassInit();
    const ConfigDir dir;
    dir.WriteBmp("blue.bmp", 1, 1, 0x0000ff);
    // The value names a bitmap that exists, so the null below does not come from a missing file.
    EXPECT_TRUE(pTheStylepool->AddValue("Key", dir.Path("blue.bmp")));
    EXPECT_EQ(pTheStylepool->GetIcon("Key", 0, 0, 0), nullptr);
    ListRdr<std::string> names;
    pTheStylepool->QueryStyleList(names);
    EXPECT_THAT(names, testing::ElementsAre("Key"));
    Stylepool::ClassDeinit();
}

} // namespace
