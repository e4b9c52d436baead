#pragma once

#include "foundation/trv_widget.h"

// Makes the frame below which all windows of the interface hang, and returns it hidden. One that another
// instance has hidden when it went is taken again. Nothing of it is seen on the screen. From then on JPEG,
// GIF and PNG images can be decoded.
TRV_Widget_t* create_main_window();

// Hooks for a screen saver that leaves a region out. There is none on this platform.
TRV_Widget_t* install_screen_saver_region(void* instance);
void remove_screen_saver_region(TRV_Widget_t* window);
