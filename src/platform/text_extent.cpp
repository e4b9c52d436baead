#include "platform/text_extent.h"

#include <memory>

#include <pango/pangocairo.h>
#include <wx/font.h>
#include <wx/fontutil.h>

TextExtent TextExtent::Of(const wxString& text, const wxFont& font)
{
    const auto object = [](auto* created) {
        return std::unique_ptr<std::remove_pointer_t<decltype(created)>, decltype(&g_object_unref)>(
            created, g_object_unref);
    };
    const auto context = object(pango_font_map_create_context(pango_cairo_font_map_get_default()));
    const auto layout = object(pango_layout_new(context.get()));
    const auto bytes = text.utf8_str();
    pango_layout_set_font_description(layout.get(), font.GetNativeFontInfo()->description);
    pango_layout_set_text(layout.get(), bytes, static_cast<int>(bytes.length()));
    font.GTKSetPangoAttrs(layout.get());
    PangoRectangle ink, logical;
    pango_layout_get_pixel_extents(layout.get(), &ink, &logical);
    return {{logical.width, logical.height}, {ink.x, ink.y, ink.width, ink.height}};
}
