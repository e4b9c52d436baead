#include "platform/text_line.h"

#include <pango/pangocairo.h>

#include <wx/dc.h>
#include <wx/font.h>
#include <wx/fontutil.h>

#include <memory>

namespace {

template <class Object>
auto Owned(Object* object)
{
    return std::unique_ptr<Object, decltype(&g_object_unref)>(object, g_object_unref);
}

void Fill(PangoLayout* layout, const wxString& text, const wxFont& font)
{
    const auto bytes = text.utf8_str();
    pango_layout_set_font_description(layout, font.GetNativeFontInfo()->description);
    pango_layout_set_text(layout, bytes, static_cast<int>(bytes.length()));
    font.GTKSetPangoAttrs(layout);
}

} // namespace

TextExtent TextExtent::Of(const wxString& text, const wxFont& font)
{
    const auto context = Owned(pango_font_map_create_context(pango_cairo_font_map_get_default()));
    const auto layout = Owned(pango_layout_new(context.get()));
    Fill(layout.get(), text, font);
    PangoRectangle ink, logical;
    pango_layout_get_pixel_extents(layout.get(), &ink, &logical);
    return {{logical.width, logical.height}, {ink.x, ink.y, ink.width, ink.height}};
}

void DrawTextLine(wxDC& dc, const wxString& text, const wxFont& font, const wxColour& colour,
                  const wxPoint& place)
{
    auto* const canvas = static_cast<cairo_t*>(dc.GetImpl()->GetCairoContext());
    const auto layout = Owned(pango_cairo_create_layout(canvas));
    Fill(layout.get(), text, font);
    cairo_set_source_rgba(canvas, colour.Red() / 255.0, colour.Green() / 255.0, colour.Blue() / 255.0,
                          colour.Alpha() / 255.0);
    // A letter that no font has is drawn as a box, which the last pen would make a dashed one.
    cairo_set_dash(canvas, nullptr, 0, 0);
    cairo_move_to(canvas, place.x, place.y);
    pango_cairo_show_layout(canvas, layout.get());
}
