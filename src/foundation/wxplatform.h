#pragma once

#include <wx/bitmap.h>
#include <wx/brush.h>
#include <wx/colour.h>
#include <wx/font.h>
#include <wx/image.h>
#include <wx/pen.h>
#include <wx/string.h>

#include <memory>
#include <string>

struct datacont;

// The toolkit's graphics classes, built from configuration texts. They add no state, so they can be passed
// and copied as their bases.

class TRV_String_t : public wxString
{
public:
    explicit TRV_String_t(const std::string& utf8);
};

class TRV_Color_t : public wxColour
{
public:
    TRV_Color_t(unsigned char red, unsigned char green, unsigned char blue);
    // value is "0xrrggbb" or "r,g,b", not a colour name; "-1,-1,-1" is white. An empty alpha, or one outside
    // 0 to 255, is opaque.
    TRV_Color_t(const std::string& value, const std::string& alpha);
};

class TRV_Font_t : public wxFont
{
public:
    TRV_Font_t(const std::string& face, int size);
    // A font of the font pool.
    explicit TRV_Font_t(const std::string& name);

    // Width and height of an UTF-8 text in pixels, as on the screen.
    wxSize GetTextExtent(const std::string& text) const;
};

class TRV_Pen_t : public wxPen
{
public:
    TRV_Pen_t() = default;
    TRV_Pen_t(const wxPen& pen);
    TRV_Pen_t(const wxColour& colour, int width, int style);
    // colour is a name or a value, lineType an "S_LINE_" name. Always opaque.
    TRV_Pen_t(const std::string& colour, const std::string& lineType, const std::string& width);
    TRV_Pen_t(const std::string& colour, const std::string& lineType, int width);

    // What the pen adds to an outline: 0 when it draws nothing.
    int GetWidth() const override;
};

class TRV_Brush_t : public wxBrush
{
public:
    static void ClassInit();
    static void ClassDeinit();

    TRV_Brush_t() = default;
    TRV_Brush_t(const wxBrush& brush);
    TRV_Brush_t(const wxColour& colour, int style);
    // colour is a name or a value, fillStyle an "S_FILL_" name.
    TRV_Brush_t(const std::string& colour, const std::string& fillStyle, const std::string& alpha);

    // A brush that becomes stippled takes the shared bitmap.
    void SetStyle(wxBrushStyle style) override;
    void SetStyle(int style) { SetStyle(static_cast<wxBrushStyle>(style)); }

    // The pattern of stippled brushes; null without a run-time. It marks a brush as stippled, but the toolkit
    // paints it white with holes: to paint, use StippleTile.
    static std::unique_ptr<wxBitmap> pStippleBitmap;
};

// The pattern of stippled brushes in two colours: 8 x 8 pixels, one dot in each row.
wxBitmap StippleTile(const wxColour& dots, const wxColour& ground);

class TRV_Image_t : public wxImage
{
public:
    // The default picture: a white question mark on red.
    TRV_Image_t();
    explicit TRV_Image_t(const wxFont& questionMark);
    TRV_Image_t(const wxImage& image);
    // Copies the pixels. Null and an image without pixels give 0 x 0.
    explicit TRV_Image_t(const datacont* container);
};
