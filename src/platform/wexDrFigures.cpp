#include "foundation/utils.h"
#include "platform/dr_obj_tools.h"

#include <array>
#include <cmath>
#include <numbers>
#include <span>

namespace {

// For lines between these points in any direction, which also colour the pixels beside them.
wxRect Around(std::span<const wxPoint> points, const TRV_Pen_t& pen)
{
    wxRect outline;
    for (const wxPoint& point : points)
        outline.Union({point, wxSize(1, 1)});
    return outline.IsEmpty() ? outline : WithPen(outline, pen).Inflate(1);
}

struct CrossHairRadii
{
    explicit CrossHairRadii(int length)
        : outer(LimitedPixel(length) / 2 * 4 / 5), inner(LimitedPixel(length) / 2 / 2)
    {
    }
    int outer, inner;
};

} // namespace

DrObjLine::DrObjLine(int x1, int y1, int x2, int y2, const TRV_Pen_t& pen)
    : m_from(LimitedPoint(x1, y1)), m_to(LimitedPoint(x2, y2)), m_pen(pen)
{
}

void DrObjLine::Draw(wxDC& dc) const
{
    const DrObjTools tools(dc, m_pen);
    dc.DrawLine(m_from, m_to);
}

wxRect DrObjLine::GetArea() const
{
    return Around(std::array{m_from, m_to}, m_pen);
}

void DrObjLine::Modify(const DrObjModBase& mod)
{
    int x1, y1, x2, y2;
    if (mod.getLineDscr(x1, y1, x2, y2)) {
        m_from = LimitedPoint(x1, y1);
        m_to = LimitedPoint(x2, y2);
    }
    ModifyPen(m_pen, mod);
}

DrObjCross::DrObjCross(int x, int y, int length, const TRV_Pen_t& pen)
    : m_centre(LimitedPoint(x, y)), m_length(LimitedPixel(length)), m_pen(pen)
{
}

void DrObjCross::Draw(wxDC& dc) const
{
    const DrObjTools tools(dc, m_pen);
    const int half = m_length / 2 + 1;
    dc.DrawLine(m_centre.x - half, m_centre.y, m_centre.x + half, m_centre.y);
    dc.DrawLine(m_centre.x, m_centre.y - half, m_centre.x, m_centre.y + half);
}

wxRect DrObjCross::GetArea() const
{
    const int half = m_length / 2 + 1;
    return Around(std::array{m_centre - wxPoint(half, half), m_centre + wxPoint(half, half)}, m_pen);
}

void DrObjCross::Modify(const DrObjModBase& mod)
{
    ModifyPos(m_centre, mod);
    if (mod.getLength(m_length))
        m_length = LimitedPixel(m_length);
    ModifyPen(m_pen, mod);
}

DrObjCircle::DrObjCircle(int x, int y, int radius, const TRV_Brush_t& brush, const TRV_Pen_t& pen)
    : m_centre(LimitedPoint(x, y)), m_radius(LimitedPixel(radius)), m_brush(brush), m_pen(pen)
{
}

void DrObjCircle::Draw(wxDC& dc) const
{
    const DrObjTools tools(dc, m_pen, m_brush);
    dc.DrawEllipse(m_centre.x - m_radius, m_centre.y - m_radius, 2 * m_radius, 2 * m_radius);
}

wxRect DrObjCircle::GetArea() const
{
    const wxPoint corner(m_radius, m_radius);
    return Around(std::array{m_centre - corner, m_centre + corner}, m_pen);
}

void DrObjCircle::Modify(const DrObjModBase& mod)
{
    ModifyPos(m_centre, mod);
    if (mod.getRadius(m_radius))
        m_radius = LimitedPixel(m_radius);
    ModifyPen(m_pen, mod);
    ModifyBrush(m_brush, mod);
}

DrObjCrossHair::DrObjCrossHair(int x, int y, int length, const TRV_Pen_t& pen)
    : m_cross(x, y, length, pen), m_inner(x, y, CrossHairRadii(length).inner, *wxTRANSPARENT_BRUSH, pen),
      m_outer(x, y, CrossHairRadii(length).outer, *wxTRANSPARENT_BRUSH, pen)
{
}

void DrObjCrossHair::Draw(wxDC& dc) const
{
    m_cross.Draw(dc);
    m_inner.Draw(dc);
    m_outer.Draw(dc);
}

wxRect DrObjCrossHair::GetArea() const
{
    return m_cross.GetArea().Union(m_inner.GetArea()).Union(m_outer.GetArea());
}

void DrObjCrossHair::Modify(const DrObjModBase& mod)
{
    m_cross.Modify(mod);
    int length = 0;
    if (mod.getLength(length)) {
        m_inner.Modify(DrObjModRadius(CrossHairRadii(length).inner));
        m_outer.Modify(DrObjModRadius(CrossHairRadii(length).outer));
    }
    // The circles are never filled.
    if (mod.getType() == DrObjModPos::kType || IsPenChange(mod)) {
        m_inner.Modify(mod);
        m_outer.Modify(mod);
    }
}

DrObjEllipse::DrObjEllipse(int x, int y, int w, int h, double rotation, const TRV_Brush_t& brush,
                           const TRV_Pen_t& pen)
    : m_axes(LimitedBox(x, y, w, h)), m_rotation(rotation), m_brush(brush), m_pen(pen)
{
}

void DrObjEllipse::Draw(wxDC& dc) const
{
    std::array<wxPoint, 360> points;
    const double cosine = std::cos(m_rotation), sine = std::sin(m_rotation);
    for (std::size_t i = 0; i < points.size(); ++i) {
        const double angle = (i + 1) * std::numbers::pi / 180;
        const double across = m_axes.width * std::cos(angle), along = m_axes.height * std::sin(angle);
        points[i] = {RoundHalfAway(m_axes.x + across * cosine - along * sine),
                     RoundHalfAway(m_axes.y + across * sine + along * cosine)};
    }
    const DrObjTools tools(dc, m_pen, m_brush);
    dc.DrawPolygon(static_cast<int>(points.size()), points.data());
}

wxRect DrObjEllipse::GetArea() const
{
    const double cosine = std::cos(m_rotation), sine = std::sin(m_rotation);
    const wxPoint corner(RoundHalfAway(std::hypot(m_axes.width * cosine, m_axes.height * sine)),
                         RoundHalfAway(std::hypot(m_axes.width * sine, m_axes.height * cosine)));
    const wxPoint centre = m_axes.GetPosition();
    return Around(std::array{centre - corner, centre + corner}, m_pen);
}

void DrObjEllipse::Modify(const DrObjModBase& mod)
{
    ModifyBox(m_axes, mod);
    mod.getRotation(m_rotation);
    ModifyPen(m_pen, mod);
    ModifyBrush(m_brush, mod);
}

DrObjTriangle::DrObjTriangle(int x1, int y1, int x2, int y2, int x3, int y3, const TRV_Brush_t& brush,
                             const TRV_Pen_t& pen)
    : m_corners{LimitedPoint(x1, y1), LimitedPoint(x2, y2), LimitedPoint(x3, y3)}, m_brush(brush), m_pen(pen)
{
}

void DrObjTriangle::Draw(wxDC& dc) const
{
    const DrObjTools tools(dc, m_pen, m_brush);
    dc.DrawPolygon(static_cast<int>(m_corners.size()), m_corners.data());
}

wxRect DrObjTriangle::GetArea() const
{
    return Around(m_corners, m_pen);
}

void DrObjTriangle::Modify(const DrObjModBase& mod)
{
    int x1, y1, x2, y2, x3, y3;
    if (mod.getTriangleDscr(x1, y1, x2, y2, x3, y3))
        m_corners = {LimitedPoint(x1, y1), LimitedPoint(x2, y2), LimitedPoint(x3, y3)};
    ModifyPen(m_pen, mod);
    ModifyBrush(m_brush, mod);
}

DrObjPolygon::DrObjPolygon(const lpnt* points, int count, const TRV_Brush_t& brush, const TRV_Pen_t& pen)
    : m_brush(brush), m_pen(pen)
{
    SetPoints(points, count);
}

void DrObjPolygon::Draw(wxDC& dc) const
{
    if (m_points.empty())
        return;
    const DrObjTools tools(dc, m_pen, m_brush);
    if (m_points.size() == 1)
        dc.DrawPoint(m_points.front());
    else
        dc.DrawPolygon(static_cast<int>(m_points.size()), m_points.data());
}

wxRect DrObjPolygon::GetArea() const
{
    return Around(m_points, m_pen);
}

void DrObjPolygon::Modify(const DrObjModBase& mod)
{
    const lpnt* points = nullptr;
    int count = 0;
    if (mod.getPolygonDscr(points, count))
        SetPoints(points, count);
    ModifyPen(m_pen, mod);
    ModifyBrush(m_brush, mod);
}

void DrObjPolygon::SetPoints(const lpnt* points, int count)
{
    m_points.clear();
    for (int i = 0; points && i < count; ++i)
        m_points.push_back(LimitedPoint(points[i].x, points[i].y));
}

DrObjPointList::DrObjPointList(int x, int y, int w, int h, int count, int origin, const short* samples,
                               const TRV_Pen_t& pen)
    : m_pos(LimitedPoint(x, y)), m_origin(origin), m_ring(), m_pen(pen)
{
    SetDim(w, h);
    Fill(samples, count);
}

void DrObjPointList::Draw(wxDC& dc) const
{
    const std::vector<wxPoint> points = GetPoints();
    if (points.empty())
        return;
    const DrObjTools tools(dc, m_pen);
    if (points.size() == 1)
        dc.DrawPoint(points.front());
    else
        dc.DrawLines(static_cast<int>(points.size()), points.data());
}

wxRect DrObjPointList::GetArea() const
{
    return Around(GetPoints(), m_pen);
}

std::vector<wxPoint> DrObjPointList::GetPoints() const
{
    std::vector<wxPoint> points;
    if (m_origin < kLeftTop || m_origin > kRightBottom)
        return points;
    const bool fromLeft = m_origin == kLeftTop || m_origin == kLeftBottom;
    const bool fromTop = m_origin == kLeftTop || m_origin == kRightTop;
    const int width = static_cast<int>(m_ring.size());
    const int oldest = fromLeft ? m_pos.x + m_count - 1 : m_pos.x + width - m_count;
    points.reserve(m_count);
    for (int i = 0; i < m_count; ++i)
        points.emplace_back(fromLeft ? oldest - i : oldest + i,
                            fromTop ? m_pos.y + Sample(i) : m_pos.y + m_height - 1 - Sample(i));
    return points;
}

void DrObjPointList::Modify(const DrObjModBase& mod)
{
    int w = 0, h = 0, count = 0;
    const short* samples = nullptr;
    wxColour colour;
    ModifyPos(m_pos, mod);
    if (mod.getDim(w, h))
        SetDim(w, h);
    if (mod.getPointData(samples, count))
        Fill(samples, count);
    mod.getOrigin(m_origin);
    // Width and style of the pen stay as they are.
    if (mod.getType() != DrObjModLinePenWidth::kType && mod.getType() != DrObjModLinePenStyle::kType)
        ModifyPen(m_pen, mod);
}

void DrObjPointList::SetDim(int w, int h)
{
    if (w < 1)
        return;
    m_height = LimitedPixel(h);
    const std::size_t width = LimitedPixel(w);
    if (width == m_ring.size())
        return;
    std::vector<short> samples;
    for (int i = 0; i < m_count; ++i)
        samples.push_back(Sample(i));
    m_ring.assign(width, 0);
    m_next = m_count = 0;
    Fill(samples.data(), static_cast<int>(samples.size()));
}

void DrObjPointList::Fill(const short* samples, int count)
{
    const int capacity = static_cast<int>(m_ring.size());
    for (int i = 0; samples && capacity > 0 && i < count; ++i) {
        m_ring[m_next] = samples[i];
        m_next = (m_next + 1) % capacity;
        m_count = std::min(m_count + 1, capacity);
    }
}

short DrObjPointList::Sample(int index) const
{
    const int capacity = static_cast<int>(m_ring.size());
    return m_ring[(m_next - m_count + index + capacity) % capacity];
}
