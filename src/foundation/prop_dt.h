#pragma once

#include <string>

class ColorMng;
class FontMng;

// How the texts of attributes become what is drawn with: colours and fonts through the pools, fill styles and
// line types as the toolkit's numbers.

struct PropDtColor
{
    // The value text of a colour name or value; black without a pool.
    static std::string GetColor(const std::string& name);

    static ColorMng* m_pColMng; // null until the colours have been read
};

struct PropDtFont
{
    // Tahoma at 12 points without a pool.
    static void getDetails(const std::string& name, std::string& face, int& size);

    static FontMng* m_pFontMng; // null until the colours have been read
};

struct PropFillStyle
{
    // The brush style (wxBrushStyle) of an "S_FILL_" name; any other text is transparent.
    static int StringToValue(const std::string& text);
};

struct PropLineType
{
    // The pen style (wxPenStyle) of an "S_LINE_" name; any other text is solid.
    static int StringToValue(const std::string& text);
};
