#include "foundation/font_mng.h"

#include "foundation/logger.h"
#include "foundation/prop_dt.h"

FontMng* pTheFontMng = nullptr;

void FontMng::ClassInit()
{
    DbgLog() << "FontMng init" << endl;
    pTheFontMng = new FontMng;
}

void FontMng::ClassDeinit()
{
    DbgLog() << "FontMng deinit" << endl;
    PropDtFont::m_pFontMng = nullptr;
    delete pTheFontMng;
    pTheFontMng = nullptr;
}

FontMng::FontMng()
{
    for (const char* family : {"OEM_", "helv"})
        for (const int size : {8, 10, 12, 14, 16, 18, 20, 24})
            AddFont(family + std::to_string(size), nSysFontFace, size);
}

bool FontMng::AddFont(const std::string& name, const std::string& face, int size)
{
    return m_fonts.emplace(name, FontDscr_t{face, size}).second;
}

bool FontMng::getFontDetails(const std::string& name, std::string& face, int& size) const
{
    const auto font = m_fonts.find(name);
    const bool known = font != m_fonts.end();
    face = known ? font->second.face : nSysFontFace;
    size = known ? font->second.size : 12;
    return known;
}

void FontMng::QueryFontList(ListRdr<std::string>& list) const
{
    QueryNames(m_fonts, list);
}
