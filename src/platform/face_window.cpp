#include "platform/face_window.h"

#include "foundation/data_typ.h"

#include <wx/dcclient.h>

namespace {

wxFont FaceFont(const Face& face)
{
    wxFont font = TRV_Font_t(face.font);
    if (face.underlined)
        font.SetUnderlined(true);
    return font;
}

} // namespace

std::unique_ptr<DrObjBase> Face::Item(const wxRect& box) const
{
    // Preparing a picture takes time, and most labels have none.
    const wxImage* picture = layout == kLayoutTextOnly ? nullptr : DtIcon::GetIcon(icon);
    return std::make_unique<DrObjTIRect>(
        box.x, box.y, box.width, box.height, align, layout, wxBrush(PoolColour(fillColour)),
        *wxTRANSPARENT_PEN, TRV_String_t(DtAutoMbText::GetText(text)), FaceFont(*this),
        PoolColour(textColour), picture ? *picture : wxImage(), true, autoZoom, enabled);
}

std::unique_ptr<DrObjBase> Face::TextItem(const wxRect& box, const std::string& line) const
{
    return std::make_unique<DrObjText>(box.x, box.y, box.width, box.height, align, TRV_String_t(line),
                                       FaceFont(*this), PoolColour(textColour), enabled);
}

std::unique_ptr<DrObjBase> FilledRect(const wxRect& box, const wxColour& colour)
{
    return std::make_unique<DrObjRect>(box.x, box.y, box.width, box.height, wxBrush(colour),
                                       *wxTRANSPARENT_PEN);
}

FaceWindow::FaceWindow(wxWindow* parent, std::function<void(int)> reportPress)
    : wxPanel(parent, wxID_ANY, wxDefaultPosition, wxDefaultSize, wxFULL_REPAINT_ON_RESIZE),
      m_press(this, std::move(reportPress))
{
    SetBackgroundStyle(wxBG_STYLE_PAINT);
    Bind(wxEVT_PAINT, &FaceWindow::OnPaint, this);
    Bind(wxEVT_SIZE, [this](wxSizeEvent&) { ChangeFace(); });
}

Face& FaceWindow::ChangeFace()
{
    m_items.clear();
    Refresh(false);
    return m_face;
}

void FaceWindow::OnPaint(wxPaintEvent&)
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
