#include "foundation/color_mng.h"

#include "foundation/cfg_rdr.h"
#include "foundation/font_mng.h"
#include "foundation/logger.h"
#include "foundation/prop_dt.h"

ColorMng* pTheColorMng = nullptr;

void ColorMng::ClassInit()
{
    DbgLog() << "ColorMng init" << endl;
    pTheColorMng = new ColorMng;
}

void ColorMng::ClassDeinit()
{
    DbgLog() << "ColorMng deinit" << endl;
    PropDtColor::m_pColMng = nullptr;
    delete pTheColorMng;
    pTheColorMng = nullptr;
}

bool ColorMng::AddValue(const std::string& name, const std::string& value)
{
    return m_colors.emplace(name, value).second;
}

bool ColorMng::ModifyColor(const std::string& name, const std::string& value)
{
    const auto color = m_colors.find(name);
    if (color == m_colors.end())
        return false;
    color->second = value;
    return true;
}

std::string ColorMng::GetColor(const std::string& name) const
{
    const auto color = m_colors.find(name);
    return color == m_colors.end() ? name : color->second;
}

void ColorMng::QueryColorList(ListRdr<std::string>& list) const
{
    QueryNames(m_colors, list);
}

void InitColorMng(const std::string& colorList)
{
    FileReader file(colorList);
    ConfigReader reader(file);
    std::string name, value;
    while (reader.ReadNextSection(name, value))
        while (reader.ReadNextEntry(name, value))
            if (!pTheColorMng->AddValue(name, value))
                ErrLog() << "ColMng Val already defined - ignored: " << name << endl;
    PropDtColor::m_pColMng = pTheColorMng;
    PropDtFont::m_pFontMng = pTheFontMng;
}
