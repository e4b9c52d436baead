#include "foundation/prop_dt.h"
#include "foundation/utils.h"
#include "platform/dr_obj_tools.h"
#include "platform/looks.h"
#include "platform/real_widgets.h"
#include "platform/xop.h"
#include "widgets/class_table.h"

#include <wx/dcclient.h>
#include <wx/panel.h>

#include <utility>

namespace {

// One straight line across the window. It reports no presses.
class PlatformWxLine : public wxPanel
{
public:
    PlatformWxLine(wxWindow* parent, const XopOwner&)
        : wxPanel(parent, wxID_ANY, wxDefaultPosition, wxDefaultSize,
                  wxBORDER_NONE | wxTAB_TRAVERSAL | wxFULL_REPAINT_ON_RESIZE)
    {
        Bind(wxEVT_PAINT, &PlatformWxLine::OnPaint, this);
    }

    // An unknown word draws the rising diagonal.
    void SetAlignment(const std::string& word)
    {
        m_isStraight = word == nLineAlignHorizontal || word == nLineAlignVertical;
        m_goesDown = word == nLineAlignVertical || word == "S_LINE_ALIGN_UP_DOWN";
        Refresh();
    }

    void SetArrows(bool on)
    {
        m_hasArrows = on;
        Refresh();
    }

    void SetPen(const DrObjModBase& change)
    {
        ModifyPen(m_pen, change);
        Refresh();
    }

private:
    void OnPaint(wxPaintEvent&)
    {
        wxPaintDC dc(this);
        const DrObjTools tools(dc, m_pen, wxBrush(m_pen.GetColour()));
        const wxSize size = GetSize();
        if (m_isStraight)
            DrawStraight(dc, size);
        else if (m_goesDown)
            dc.DrawLine(0, 0, size.x, size.y);
        else
            dc.DrawLine(0, size.y, size.x, 0);
    }

    void DrawStraight(wxDC& dc, const wxSize& size) const
    {
        const int length = m_goesDown ? size.y : size.x;
        int middle = (m_goesDown ? size.x : size.y) / 2;
        const auto at = [this](int along, int across) {
            return m_goesDown ? wxPoint(across, along) : wxPoint(along, across);
        };
        if (!m_hasArrows) {
            dc.DrawLine(at(0, middle), at(length, middle));
            return;
        }
        middle -= m_pen.wxPen::GetWidth() / 2;
        dc.DrawLine(at(8, middle), at(length - 8, middle));
        for (const auto& [tip, base] : {std::pair(0, 11), std::pair(length, length - 11)}) {
            const wxPoint head[] = {at(tip, middle), at(base, middle - 5), at(base, middle + 5)};
            dc.DrawPolygon(3, head);
        }
    }

    TRV_Pen_t m_pen{*wxBLACK_PEN};
    bool m_isStraight = true;
    bool m_goesDown = false;
    bool m_hasArrows = false; // on straight lines only
};

constexpr XopSetter<PlatformWxLine> kProps[] = {
    {nLineAlignment, [](auto& line, auto& word) { line.SetAlignment(word); }},
    {nLineWithArrows, [](auto& line, auto& text) { line.SetArrows(text == nYes); }},
    {nLineType,
     [](auto& line, auto& text) { line.SetPen(DrObjModLinePenStyle(PropLineType::StringToValue(text))); }},
    {nLineLineWidth, [](auto& line, auto& text) { line.SetPen(DrObjModLinePenWidth(ReadInt(text))); }},
    {nLineLineColor, [](auto& line, auto& colour) { line.SetPen(DrObjModLinePenCol(PoolColour(colour))); }},
};

constexpr XopDscr<PlatformWxLine> kLine{.name = "XopLine", .props = kProps};

} // namespace

RealWidgetBase* RealLine::create(WidgetBase* widget)
{
    return new Xop<PlatformWxLine>(widget, kLine);
}
