#pragma once

#include "foundation/name_map.h"

#include <string>

inline constexpr char nSysFontFace[] = "Tervana_OEM_Font";

// The fonts that the configuration can name. The set is built in.
class FontMng
{
public:
    struct FontDscr_t
    {
        std::string face;
        int size; // in points
    };

    static void ClassInit();
    static void ClassDeinit();

    FontMng();

    // False, and no change, when the name is taken.
    bool AddFont(const std::string& name, const std::string& face, int size);
    // An unknown name gives the system font at 12 points, and false.
    bool getFontDetails(const std::string& name, std::string& face, int& size) const;
    void QueryFontList(ListRdr<std::string>& list) const;

private:
    NameMap<FontDscr_t> m_fonts;
};

extern FontMng* pTheFontMng; // null before ClassInit and after ClassDeinit
