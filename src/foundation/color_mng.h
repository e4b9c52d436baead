#pragma once

#include "foundation/name_map.h"

#include <string>

// The colours that the configuration names. Their values are kept as text and converted where a colour is
// built.
class ColorMng
{
public:
    static void ClassInit();
    static void ClassDeinit();

    // False, and no change, when the name is taken.
    bool AddValue(const std::string& name, const std::string& value);
    // False, and no change, when the name is unknown.
    bool ModifyColor(const std::string& name, const std::string& value);
    // The colour's value. Any other text comes back as it is, so that a value can stand for a name. Names
    // resolve one level only.
    std::string GetColor(const std::string& name) const;
    void QueryColorList(ListRdr<std::string>& list) const;

private:
    NameMap<std::string> m_colors;
};

extern ColorMng* pTheColorMng; // null before ClassInit and after ClassDeinit

// Fills the pool from the entries NAME = VALUE of a colour list, then gives the colour pool to PropDtColor
// and the font pool to PropDtFont. A name that is taken keeps its value and is reported. Throws what the
// configuration reader throws.
void InitColorMng(const std::string& colorList);
