/*
 * Builds small GIF animations from pieces and checks that IsSoundAnimation accepts the whole ones
 * and refuses the damaged ones. Each case puts an intact picture first and varies the delay, place
 * or codes of the second.
 */
#include "foundation/gif_check.h"

#include <gtest/gtest.h>

using namespace std::string_literals;

namespace {

// The suffix s keeps the zero bytes; a plain literal would end the string at the first one.
const std::string kHead = "GIF89a\2\0\2\0\x80\0\0\0\0\xff\xff\xff\xff"s; // 2 x 2 pixels
const std::string kDelay = "!\xf9\4\0\x32\0\0\0"s, kPlace = ",\0\0\0\0\2\0\2\0\0"s;
const std::string kCodes = "\2\3\4\x08\x14\0"s; // of 3 bits: 4 clears, 0 is a pixel, 5 the end

} // namespace

TEST(GifCheck, LetsTheToolkitPlayWhatIsWhole)
{
    const struct
    {
        const char* name;
        // In 4 0 6 0 5 the code 6 is the first free one and repeats the pixel before it twice.
        // That makes 1 + 2 + 1 = 4 pixels, as 2 x 2 needs. At that place 7 is not defined yet.
        std::string delay, place, codes;
        bool isSound;
    } cases[] = {
        {"whole", kDelay, kPlace, kCodes, true},
        {"behind a remark", "!\xfe\3abc\0"s + kDelay, kPlace, kCodes, true},
        {"in two blocks", kDelay, kPlace, "\2\1\4\2\x08\x14\0"s, true},
        {"a code that repeats", kDelay, kPlace, "\2\2\x84\x51\0"s, true}, // 4 0 6 0 5
        {"a code too early", kDelay, kPlace, "\2\2\xc4\x51\0"s, false},   // 4 0 7 0 5
        {"a code of nothing", kDelay, kPlace, "\2\2\x34\x51\0"s, false},  // 4 6
        {"a pixel too few", kDelay, kPlace, "\2\2\4\x50\0"s, false},
        {"too many pixels", kDelay, ",\0\0\0\0\1\0\2\0\0"s, kCodes, false},
        {"no end", kDelay, kPlace, "\2\2\4\x08\0"s, false},
        {"more behind the end", kDelay, kPlace, "\2\4\4\x08\x14\x14\0"s, false},
        {"codes of 21 bits", kDelay, kPlace, "\x14\3\4\x08\x14\0"s, false},
        {"outside", kDelay, ",\1\0\0\0\2\0\2\0\0"s, kCodes, false},
        {"without a pause", "!\xf9\4\0\0\0\0\0"s, kPlace, kCodes, false},
        {"a longer delay block", "!\xf9\5\0\x32\0\0\0\0"s, kPlace, kCodes, false},
    };
    const std::string picture = kDelay + kPlace + kCodes;
    for (const auto& [name, delay, place, codes, isSound] : cases)
        EXPECT_EQ(IsSoundAnimation(kHead + picture + delay + place + codes + ';'), isSound) << name;
    EXPECT_FALSE(IsSoundAnimation(kHead + picture + ';')); // stands still
    const std::string whole = kHead + picture + picture + ';';
    // A file cut off at any byte must be refused, even between two pictures, where only the end
    // mark is absent.
    for (std::size_t size = 0; size < whole.size(); ++size)
        EXPECT_FALSE(IsSoundAnimation(whole.substr(0, size))) << size;
}
