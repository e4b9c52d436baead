#include "platform/screen_copy.h"

#include "platform/plain_frame.h"
#include "platform/window_stack.h"

#include <gtk/gtk.h>
#include <wx/dcbuffer.h>
#include <wx/frame.h>

#include <memory>

namespace {

using Picture = std::unique_ptr<cairo_t, decltype(&cairo_destroy)>;

// Asks the X server, so frames that were shown or hidden in this very call are wrong in it.
void DrawScreen(cairo_t* picture, const Rect& area)
{
    GdkWindow* root = gdk_get_default_root_window();
    const wxRect screen(0, 0, gdk_window_get_width(root), gdk_window_get_height(root));
    const wxRect part = screen.Intersect(wxRect(area.pos.x, area.pos.y, area.dim.w, area.dim.h));
    if (part.IsEmpty())
        return;
    gdk_cairo_set_source_window(picture, root, 0, 0);
    cairo_surface_t* pixels = nullptr;
    cairo_pattern_get_surface(cairo_get_source(picture), &pixels);
    cairo_surface_mark_dirty(pixels); // other programs have drawn there
    cairo_rectangle(picture, part.x, part.y, part.width, part.height);
    cairo_fill(picture);
}

void DrawFrame(cairo_t* picture, wxWindow* frame)
{
    GtkWidget* widget = frame->GetHandle();
    // The popups of a press would stay in the picture for as long as it is shown.
    if (!gtk_widget_get_mapped(widget) || frame->HasFlag(wxFRAME_TOOL_WINDOW))
        return;
    // Children that were added in this very call have no place yet. A frame with a new size would wait for the
    // display's answer before it gives them one, and is not drawn until then.
    gtk_container_check_resize(GTK_CONTAINER(widget));
    GtkAllocation area{0, 0, frame->GetSize().x, frame->GetSize().y};
    gtk_widget_size_allocate(widget, &area);
    const wxPoint position = frame->GetPosition() + PlainFrame::GetShift(frame);
    cairo_save(picture);
    cairo_translate(picture, position.x, position.y);
    if (frame->HasFlag(wxFRAME_SHAPED)) {
        // The toolkit draws it as a whole rectangle.
        cairo_region_t* shape = gdk_window_get_clip_region(gtk_widget_get_window(widget));
        gdk_cairo_region(picture, shape);
        cairo_clip(picture);
        cairo_region_destroy(shape);
    }
    const bool canBeTranslucent = gdk_screen_is_composited(gtk_widget_get_screen(widget));
    const double opacity = canBeTranslucent ? gtk_widget_get_opacity(widget) : 1;
    if (opacity < 1)
        cairo_push_group(picture);
    gtk_widget_draw(widget, picture);
    if (opacity < 1) {
        cairo_pop_group_to_source(picture);
        cairo_paint_with_alpha(picture, opacity);
    }
    cairo_restore(picture);
}

} // namespace

void ScreenCopy::Grab(Rect area, const wxWindow* leaveOut)
{
    m_picture.reset();
    if (area.dim.w <= 0 || area.dim.h <= 0)
        return;
    m_picture.reset(cairo_image_surface_create(CAIRO_FORMAT_RGB24, area.dim.w, area.dim.h),
                    cairo_surface_destroy);
    const Picture picture(cairo_create(m_picture.get()), cairo_destroy);
    const wxPoint shift = PlainFrame::GetShift(leaveOut);
    area.Shift({shift.x, shift.y});
    cairo_translate(picture.get(), -area.pos.x, -area.pos.y);
    DrawScreen(picture.get(), area);
    ForEachFrame([&](wxWindow* frame) { DrawFrame(picture.get(), frame); }, leaveOut);
    cairo_set_source_rgba(picture.get(), m_background.Red() / 255., m_background.Green() / 255.,
                          m_background.Blue() / 255., (255 - m_opacity) / 255.);
    cairo_paint(picture.get());
}

void ScreenCopy::Paint(wxWindow* window) const
{
    wxAutoBufferedPaintDC dc(window);
    dc.SetBackground(m_background);
    dc.Clear();
    if (!m_picture)
        return;
    auto* const painter = static_cast<cairo_t*>(dc.GetHandle());
    cairo_set_source_surface(painter, m_picture.get(), 0, 0);
    cairo_paint(painter);
}
