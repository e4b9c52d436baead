#include "foundation/wxplatform.h"

#include "foundation/data_typ.h"
#include "foundation/prop_dt.h"
#include "zeq/image.h"

#include <glib.h>
#include <wx/dcmemory.h>
#include <wx/dcscreen.h>

#include <cstddef>
#include <cstdint>

std::unique_ptr<wxBitmap> TRV_Brush_t::pStippleBitmap;

namespace {

constexpr int kStippleSize = 8;
// One byte a row, the lowest bit is the leftmost pixel.
constexpr std::uint8_t kStippleRows[kStippleSize] = {0x04, 0x80, 0x10, 0x02, 0x40, 0x08, 0x01, 0x20};

int Number(const std::string& text)
{
    int number = 0;
    return DtInt::StrToValue(text, number);
}

// The toolkit converts a text with a damaged character, such as one that a peer has cut in the middle, to an
// empty one. Here each damaged place shows as U+FFFD.
wxString ToToolkit(const std::string& utf8)
{
    wxString text = wxString::FromUTF8(utf8.data(), utf8.size());
    if (!text.empty() || utf8.empty())
        return text;
    const std::unique_ptr<char, decltype(&g_free)> valid(
        g_utf8_make_valid(utf8.data(), static_cast<gssize>(utf8.size())), g_free);
    return wxString::FromUTF8(valid.get());
}

} // namespace

TRV_String_t::TRV_String_t(const std::string& utf8) : wxString(ToToolkit(utf8)) {}

TRV_Color_t::TRV_Color_t(unsigned char red, unsigned char green, unsigned char blue)
    : wxColour(red, green, blue)
{
}

TRV_Color_t::TRV_Color_t(const std::string& value, const std::string& alpha)
{
    int opacity = alpha.empty() ? wxALPHA_OPAQUE : Number(alpha);
    if (opacity < 0 || opacity > 255)
        opacity = wxALPHA_OPAQUE;
    int red = 0, green = 0, blue = 0;
    DtColor::StrToValue(value, red, green, blue);
    // Set takes the low eight bits, so "-1,-1,-1" is white.
    Set(static_cast<unsigned char>(red), static_cast<unsigned char>(green), static_cast<unsigned char>(blue),
        static_cast<unsigned char>(opacity));
}

TRV_Font_t::TRV_Font_t(const std::string& face, int size)
    : wxFont(size, wxFONTFAMILY_DEFAULT, wxFONTSTYLE_NORMAL, wxFONTWEIGHT_NORMAL, false, TRV_String_t(face))
{
}

TRV_Font_t::TRV_Font_t(const std::string& name)
{
    std::string face;
    int size = 0;
    PropDtFont::getDetails(name, face, size);
    *this = TRV_Font_t(face, size);
}

wxSize TRV_Font_t::GetTextExtent(const std::string& text) const
{
    wxScreenDC screen;
    screen.SetFont(*this);
    return screen.GetTextExtent(TRV_String_t(text));
}

TRV_Pen_t::TRV_Pen_t(const wxPen& pen) : wxPen(pen) {}

TRV_Pen_t::TRV_Pen_t(const wxColour& colour, int width, int style)
    : wxPen(colour, width, static_cast<wxPenStyle>(style))
{
}

TRV_Pen_t::TRV_Pen_t(const std::string& colour, const std::string& lineType, const std::string& width)
    : TRV_Pen_t(colour, lineType, Number(width))
{
}

TRV_Pen_t::TRV_Pen_t(const std::string& colour, const std::string& lineType, int width)
    : TRV_Pen_t(TRV_Color_t(PropDtColor::GetColor(colour), ""), width, PropLineType::StringToValue(lineType))
{
}

int TRV_Pen_t::GetWidth() const
{
    return IsOk() && GetStyle() != wxPENSTYLE_TRANSPARENT ? wxPen::GetWidth() : 0;
}

void TRV_Brush_t::ClassInit()
{
    pStippleBitmap = std::make_unique<wxBitmap>(reinterpret_cast<const char*>(kStippleRows), kStippleSize,
                                                kStippleSize, 1);
    pStippleBitmap->SetMask(new wxMask(*pStippleBitmap));
}

void TRV_Brush_t::ClassDeinit()
{
    pStippleBitmap.reset();
}

TRV_Brush_t::TRV_Brush_t(const wxBrush& brush) : wxBrush(brush) {}

TRV_Brush_t::TRV_Brush_t(const wxColour& colour, int style)
    : wxBrush(colour, static_cast<wxBrushStyle>(style))
{
}

TRV_Brush_t::TRV_Brush_t(const std::string& colour, const std::string& fillStyle, const std::string& alpha)
    : wxBrush(TRV_Color_t(PropDtColor::GetColor(colour), alpha))
{
    const int style = PropFillStyle::StringToValue(fillStyle);
    SetStyle(style == wxBRUSHSTYLE_STIPPLE_MASK_OPAQUE && !pStippleBitmap ? wxBRUSHSTYLE_CROSSDIAG_HATCH
                                                                          : style);
}

void TRV_Brush_t::SetStyle(wxBrushStyle style)
{
    if (style == wxBRUSHSTYLE_STIPPLE_MASK_OPAQUE && pStippleBitmap && !(IsOk() && GetStyle() == style))
        SetStipple(*pStippleBitmap);
    wxBrush::SetStyle(style);
}

wxBitmap StippleTile(const wxColour& dots, const wxColour& ground)
{
    wxImage tile(kStippleSize, kStippleSize);
    tile.SetAlpha();
    for (int y = 0; y < kStippleSize; ++y)
        for (int x = 0; x < kStippleSize; ++x) {
            const wxColour& colour = kStippleRows[y] >> x & 1 ? dots : ground;
            tile.SetRGB(x, y, colour.Red(), colour.Green(), colour.Blue());
            tile.SetAlpha(x, y, colour.Alpha());
        }
    return wxBitmap(tile);
}

TRV_Image_t::TRV_Image_t() : TRV_Image_t(TRV_Font_t("helv20")) {}

TRV_Image_t::TRV_Image_t(const wxFont& questionMark)
{
    wxBitmap picture(50, 50);
    wxMemoryDC canvas(picture);
    canvas.SetBackground(TRV_Color_t(255, 0, 0));
    canvas.Clear();
    canvas.SetFont(questionMark);
    canvas.SetTextForeground(TRV_Color_t(255, 255, 255));
    canvas.DrawText("?", 20, 10);
    canvas.SelectObject(wxNullBitmap);
    *this = picture.ConvertToImage();
}

TRV_Image_t::TRV_Image_t(const wxImage& image) : wxImage(image) {}

TRV_Image_t::TRV_Image_t(const datacont* container)
{
    if (!container || container->picture.width <= 0 || container->picture.height <= 0)
        return;
    const image& picture = container->picture;
    const std::size_t size = std::size_t{3} * picture.width * picture.height;
    if (picture.pixels.size() < size || !Create(picture.width, picture.height, false))
        return;
    unsigned char* rgb = GetData();
    for (std::size_t i = 0; i < size; i += 3) {
        rgb[i] = picture.pixels[i + 2];
        rgb[i + 1] = picture.pixels[i + 1];
        rgb[i + 2] = picture.pixels[i];
    }
}
