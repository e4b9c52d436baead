// Stands for the other programs on the panel's screen: outside CLASS TITLE [FILE]
//
// A window of this class and title, to write notes in. It adds each message that it gets to the file, as a
// line of three numbers, and ends when it is asked to.
#include <X11/Xlib.h>
#include <gdk/gdkx.h>
#include <gtk/gtk.h>

#include <fstream>
#include <iostream>

namespace {

GdkFilterReturn OnEvent(GdkXEvent* native, GdkEvent*, gpointer file)
{
    const auto& message = static_cast<const XEvent*>(native)->xclient;
    if (message.type != ClientMessage || message.message_type != gdk_x11_get_xatom_by_name("KAV_MESSAGE"))
        return GDK_FILTER_CONTINUE;
    std::ofstream(static_cast<const char*>(file), std::ios::app)
        << message.data.l[0] << ' ' << message.data.l[1] << ' ' << message.data.l[2] << std::endl;
    return GDK_FILTER_REMOVE;
}

} // namespace

int main(int argc, char* argv[])
{
    if (argc < 3 || argc > 4) {
        std::cerr << "usage: outside CLASS TITLE [FILE]\n";
        return 2;
    }
    g_set_prgname(argv[1]);
    int count = 1; // GTK would take some of our words for its own
    char** arguments = argv;
    gtk_init(&count, &arguments);

    GtkWidget* const window = gtk_window_new(GTK_WINDOW_TOPLEVEL);
    gtk_window_set_title(GTK_WINDOW(window), argv[2]);
    gtk_window_set_decorated(GTK_WINDOW(window), FALSE); // the panel's keys close it
    gtk_window_set_default_size(GTK_WINDOW(window), 400, 300);
    GtkWidget* const notes = gtk_text_view_new();
    gtk_text_view_set_left_margin(GTK_TEXT_VIEW(notes), 10);
    gtk_text_view_set_top_margin(GTK_TEXT_VIEW(notes), 10);
    gtk_text_view_set_wrap_mode(GTK_TEXT_VIEW(notes), GTK_WRAP_WORD_CHAR);
    // Otherwise the window would grow with the notes.
    GtkWidget* const scrolled = gtk_scrolled_window_new(nullptr, nullptr);
    gtk_container_add(GTK_CONTAINER(scrolled), notes);
    gtk_container_add(GTK_CONTAINER(window), scrolled);
    g_signal_connect(window, "destroy", G_CALLBACK(gtk_main_quit), nullptr);
    gtk_widget_realize(window);
    if (argc == 4)
        gdk_window_add_filter(gtk_widget_get_window(window), OnEvent, argv[3]);
    gtk_widget_show_all(window);
    gtk_main();
    return 0;
}
