/*
 * Works out where the keys of an on-screen keyboard lie and lets a configuration file change what
 * they show. The constructor gives each key a place and a default presence; Read then overwrites
 * just what the file names, so the rest keeps its defaults. Each entry goes through Set, which
 * chooses the target by section and passes over names it doesn't know. Places don't come from the
 * file.
 */
#include "widgets/keyboards/keyb_layout.h"

#include "foundation/cfg_rdr.h"
#include "foundation/utils.h"

#include <algorithm>
#include <iterator>

namespace {

constexpr int kHeight = 56, kGap = 9, kMargin = 5, kColumns = 14;

int WidthOf(int key)
{
    constexpr struct
    {
        // The widths make all five rows equally long: 901 with their gaps. The first is 47 + 12 *
        // 56 + 65 + 13 * 9, the last 7 * 56 + 278 + 3 * 47 + 10 * 9. Whoever changes one key has
        // to balance its row.
        int key, width;
    } kOthers[] = {{0, 47},  {13, 65}, {28, 71},  {40, 106}, {42, 83}, {53, 47},
                   {54, 47}, {55, 47}, {60, 278}, {64, 47},  {65, 47}, {66, 47}};
    const auto other = std::ranges::find(kOthers, key, [](const auto& row) { return row.key; });
    return other == std::end(kOthers) ? 56 : other->width;
}

// Takes the rest of the line as it stands, so that a key can show a blank, "#" or quotes.
class ConfigReaderKey : public ConfigReader
{
public:
    using ConfigReader::ConfigReader;

protected:
    void ScanEntry(std::string& key, std::string& value) override
    {
        ScanKey(key);
        // Without a line end the search gives npos, and the count is then still large enough for
        // substr to take everything up to the end.
        value = m_line.substr(m_position, m_line.find_first_of("\r\n", m_position) - m_position);
    }
};

std::string ReadText(std::string text)
{
    if (const std::size_t lineEnd = text.find("\\n"); lineEnd != text.npos)
        text.replace(lineEnd, 2, "\n");
    return text == "||" ? "#" : text; // a "#" would begin a comment in other files
}

void SetField(KEY_DESCRIPTION& key, std::size_t number, const std::string& text)
{
    // In the order of the file, behind the text of each layer. Field 8 is (8 - 1) / 5 = 1, so the
    // second layer, and (8 - 1) % 5 = 2, so its font. Fields beyond the last layer are dropped.
    constexpr int KEY_LAYER::*kNumbers[] = {&KEY_LAYER::others, &KEY_LAYER::font, &KEY_LAYER::enabled,
                                            &KEY_LAYER::symbol};
    constexpr std::size_t kFields = 1 + std::size(kNumbers); // of a layer
    if (number == 0) {
        key.present = ReadInt(text);
    } else if (const std::size_t layer = (number - 1) / kFields; layer < key.layer.size()) {
        const std::size_t field = (number - 1) % kFields;
        if (field == 0)
            key.layer[layer].text = ReadText(text);
        else
            key.layer[layer].*kNumbers[field - 1] = ReadInt(text);
    }
}

// A "," ends a field only behind something: so it can itself be what a key shows.
void SetFields(KEY_DESCRIPTION& key, const std::string& value)
{
    std::string field;
    std::size_t number = 0;
    for (const char c : value) {
        // From "1,,,0," come the fields "1", "," and "0": the second comma finds nothing before it
        // and becomes content, and the third ends it.
        if (c == cValListSep && !field.empty()) {
            SetField(key, number++, field);
            field.clear();
        } else {
            field += c;
        }
    }
}

} // namespace

KeyboardLayout::KeyboardLayout()
{
    int x = kMargin;
    for (int i = 0; i < kKeys; ++i) {
        const int row = i / kColumns, column = i % kColumns;
        if (column == 0)
            x = kMargin;
        KEY_DESCRIPTION& key = keys[i];
        key.present = i != 41 && i < 67; // wider keys take the place of these
        // An absent key gets the place of an even grid, in case the file switches it on: key 41
        // lies at 5 + 13 * 65 = 850, over the wide key 40.
        key.place = {key.present ? x : kMargin + column * (kHeight + kGap), kMargin + row * (kHeight + kGap),
                     WidthOf(i), kHeight};
        x += key.place.dim.w + kGap;
    }
}

void KeyboardLayout::Read(const std::string& directory)
{
    FileReader file(directory + "/WC_Keyboard.ini");
    ConfigReaderKey reader(file);
    std::string section, ignored, key, value;
    while (reader.ReadNextSection(section, ignored))
        while (reader.ReadNextEntry(key, value))
            Set(section, key, value);
}

void KeyboardLayout::Set(const std::string& section, const std::string& key, const std::string& value)
{
    constexpr const char* kFonts[] = {"Font", "Font_1", "Font_2", "Font_3"};
    constexpr const char* kColors[] = {"Normal_Color", "Shift_On_Color", "Alt_Gr_On_Color", "Modus_4_Color"};
    // A name's position is the index of its value, so both lists must keep the order of the
    // layers.
    const auto setNamed = [&](const auto& names, std::array<std::string, 4>& values) {
        if (const auto name = std::ranges::find(names, key); name != std::end(names))
            values[name - std::begin(names)] = value;
    };
    if (section == "FONTS") {
        setNamed(kFonts, fonts);
    } else if (section == "COLORS") {
        setNamed(kColors, colors);
    } else if (section == "SPECIAL_KEYS") {
        if (key == "CapsLock_Key")
            hasCapsLock = ReadInt(value) != 0;
    } else if (section == "KEY_DESCRIPTION") {
        const std::string prefix = "KEY_";
        if (!key.starts_with(prefix))
            return;
        const int number = ReadInt(key.substr(prefix.size()));
        // Comparing the whole name admits one spelling per key: "KEY_7" counts, "KEY_07" and
        // "KEY_7x" don't.
        if (number >= 0 && number < kKeys && key == prefix + std::to_string(number))
            SetFields(keys[number], value);
    }
}
