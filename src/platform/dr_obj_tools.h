#pragma once

#include "platform/wexDrObjs.h"

#include <algorithm>

// What the drawing items share.

// The toolkit draws a shape that reaches beyond 8388607 at a wrong place, and a curve holds a sample for each
// column.
inline int LimitedPixel(int value)
{
    constexpr int kFarthest = 1 << 20;
    return std::clamp(value, -kFarthest, kFarthest);
}
inline wxPoint LimitedPoint(int x, int y)
{
    return {LimitedPixel(x), LimitedPixel(y)};
}
inline wxRect LimitedBox(int x, int y, int w, int h)
{
    return {LimitedPixel(x), LimitedPixel(y), LimitedPixel(w), LimitedPixel(h)};
}

// Each applies the changes of its kind and leaves all others alone.
void ModifyPos(wxPoint& pos, const DrObjModBase& mod);
void ModifyBox(wxRect& box, const DrObjModBase& mod);
bool IsPenChange(const DrObjModBase& mod);
void ModifyPen(TRV_Pen_t& pen, const DrObjModBase& mod);
void ModifyBrush(TRV_Brush_t& brush, const DrObjModBase& mod);

// What a pen colours around a rectangle that it draws.
wxRect WithPen(const wxRect& outline, const TRV_Pen_t& pen);

// Gives a context the tools of an item for as long as this lives.
class DrObjTools
{
public:
    DrObjTools(wxDC& dc, const TRV_Pen_t& pen);
    DrObjTools(wxDC& dc, const TRV_Pen_t& pen, const TRV_Brush_t& brush);
    ~DrObjTools();
    DrObjTools(const DrObjTools&) = delete;

private:
    wxDC& m_dc;
    const bool m_fills;
};
