#pragma once

#include <optional>
#include <string>

#include "control/outside/outside_if.h"
#include "foundation/data_typ.h"

// Place and size that the configuration wants for another program's window. What it doesn't name stays as it
// is.
struct WindowPlace
{
    // From "x,y" and "width,height". A text without "," leaves the numbers as they are.
    void SetPos(const std::string& text)
    {
        pos = pos.value_or(Point());
        Dt2Ints::StrToValue(text, pos->x, pos->y);
    }
    void SetDim(const std::string& text)
    {
        dim = dim.value_or(Dim());
        Dt2Ints::StrToValue(text, dim->w, dim->h);
    }

    // Brings the window to the front. It has to be on the screen first: a window manager chooses a new place
    // for one that was hidden.
    void Show(OutsideIf& outside, OutsideWindow window) const
    {
        outside.Show(window);
        if (pos)
            outside.SetPos(window, *pos);
        if (dim)
            outside.SetDim(window, *dim);
        outside.ToTop(window);
    }

    std::optional<Point> pos;
    std::optional<Dim> dim;
};
