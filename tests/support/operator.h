#ifndef OPERATOR_H
#define OPERATOR_H

#include <string>

#include "foundation/geometry.h"

// The example's panel as an operator knows it. A widget has the name of its dialog and its own, as in
// "run.start"; an unknown one fails the test.

// Where a widget stands on the screen, for comparing pictures.
Rect GetPlace(const std::string& widget);

// Steps in the operator's words, one a line. All other lines are steps already.
//     open settings           a page, by the keys of its group and its own
//     press settings.air      a widget
//     step density.cyan_wanted up    or "down", with the arrow of a step selector
//     hold main.stop          until the step "up"
//     type keypad.Value 6.1   on a keypad, where "C" clears the entry
//     type job_name.Keybd shift tea space 4 back    on a text keyboard in English: letters, signs, named keys
//     login foreman 1203      on the operators' page, which stays open
//     login                   as the technician, who may do everything
std::string Operate(const std::string& words);

#endif
