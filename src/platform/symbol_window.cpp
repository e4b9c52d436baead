#include "platform/symbol_window.h"

#include "foundation/data_typ.h"

std::unique_ptr<DrObjBase> SymbolWindow::Ground(const wxRect& box) const
{
    return FilledRect(box, GetParent()->GetBackgroundColour());
}

std::unique_ptr<DrObjBase> SymbolWindow::Caption(const Rect& box) const
{
    auto caption =
        std::make_unique<DrObjText>(box.pos.x, box.pos.y, box.dim.w, box.dim.h, kAlignCenter,
                                    TRV_String_t(DtAutoMbText::GetText(m_text)), m_font, m_textColour, true);
    int width = 0, height = 0;
    caption->GetTextSize(width, height);
    width = std::max(width, box.dim.w);
    height = std::max(height, box.dim.h);
    caption->Modify(DrObjModPos(box.pos.x - (width - box.dim.w) / 2, box.pos.y - (height - box.dim.h) / 2));
    caption->Modify(DrObjModDim(width, height));
    return caption;
}
