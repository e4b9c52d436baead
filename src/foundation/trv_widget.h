#pragma once

class wxWindow;

// A native window as logical code holds it: to pass it on, not to look inside.
using TRV_Widget_t = wxWindow;
