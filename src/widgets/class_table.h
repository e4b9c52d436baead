#pragma once

#include "foundation/names.h"
#include "widget/widget_base.h"

// Widget classes that are nothing but their descriptions.

// A darkened copy of what lies behind it on the screen: the backdrop of modal dialogs.
extern const WidgetDscr ShadeWidget;

inline constexpr PropDef PropShadePos{nShadePos, nT2Ints}; // on the screen
inline constexpr CommDef CommTrigger{nTriggerEvent};       // copies the screen anew
