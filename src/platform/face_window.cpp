#include "platform/face_window.h"

#include "foundation/data_typ.h"
#include "platform/looks.h"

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
    auto item = std::make_unique<DrObjTIRect>(
        box.x, box.y, box.width, box.height, align, layout, wxBrush(PoolColour(fillColour)),
        *wxTRANSPARENT_PEN, TRV_String_t(DtAutoMbText::GetText(text)), FaceFont(*this),
        PoolColour(textColour), picture ? *picture : wxImage(), true, autoZoom, enabled);
    item->ProtectNumbers();
    return item;
}

std::unique_ptr<DrObjBase> Face::TextItem(const wxRect& box, const std::string& line) const
{
    auto item = std::make_unique<DrObjText>(box.x, box.y, box.width, box.height, align, TRV_String_t(line),
                                            FaceFont(*this), PoolColour(textColour), enabled);
    item->ProtectNumbers();
    return item;
}

FaceWindow::FaceWindow(wxWindow* parent, std::function<void(int)> reportPress)
    : PaintedWindow(parent), m_press(this, std::move(reportPress))
{
}

Face& FaceWindow::ChangeFace()
{
    Change();
    return m_face;
}
