#pragma once

#include "foundation/geometry.h"

#include <array>
#include <string>

// What a key shows and types while a layer is current.
struct KEY_LAYER
{
    std::string text;
    int others = 0; // the small texts of other layers: 1 normal, 2 shift, 4 AltGr
    int font = 1;
    int enabled = 0;
    int symbol = 0; // a picture in place of the texts
};

struct KEY_DESCRIPTION
{
    int present = 1;
    Rect place;
    std::array<KEY_LAYER, 4> layer; // normal, shift, AltGr; the last one is never current
};

// The keys of the text keyboard. Their places are fixed; all else comes from the layout file of a language.
struct KeyboardLayout
{
    static constexpr int kKeys = 70;

    KeyboardLayout(); // without texts, all keys locked

    // Reads "WC_Keyboard.ini" in this folder. What the file doesn't name stays. Throws what ConfigReader
    // throws: what was read before a wrong line counts.
    void Read(const std::string& directory);

    std::array<KEY_DESCRIPTION, kKeys> keys;
    std::array<std::string, 4> fonts;  // of the small texts, and three for the large one
    std::array<std::string, 4> colors; // of the layers
    bool hasCapsLock = false;          // otherwise key 28 types a character

private:
    void Set(const std::string& section, const std::string& key, const std::string& value);
};
