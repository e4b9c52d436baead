#include "platform/painted_window.h"

#include <wx/dcclient.h>

std::unique_ptr<DrObjBase> FilledRect(const wxRect& box, const wxColour& colour)
{
    return std::make_unique<DrObjRect>(box.x, box.y, box.width, box.height, wxBrush(colour),
                                       *wxTRANSPARENT_PEN);
}

PaintedWindow::PaintedWindow(wxWindow* parent)
    : wxPanel(parent, wxID_ANY, wxDefaultPosition, wxDefaultSize, wxFULL_REPAINT_ON_RESIZE)
{
    SetBackgroundStyle(wxBG_STYLE_PAINT);
    Bind(wxEVT_PAINT, &PaintedWindow::OnPaint, this);
    Bind(wxEVT_SIZE, [this](wxSizeEvent&) { Change(); });
}

void PaintedWindow::Change()
{
    m_items.clear();
    Refresh(false);
}

void PaintedWindow::OnPaint(wxPaintEvent&)
{
    wxPaintDC dc(this);
    const wxColour ground = GetParent()->GetBackgroundColour();
    if (m_items.empty() || ground != m_ground) {
        m_ground = ground;
        m_items = Prepare(GetClientRect());
    }
    for (const auto& item : m_items)
        item->Draw(dc);
}
