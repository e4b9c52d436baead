#pragma once

#include "widgets/containers.h"
#include "widgets/long_press_highlight.h"
#include "widgets/sheet/sheet_marks.h"

#include "zeq/image.h"

#include <map>

class FieldReader;

// A printed sheet, its front and on request its back, with marks on it, a text below and an icon on either
// side of that. Or, in its place, a picture of the sheet.
class PosDisplayWidget : public OpaqueContainerWidget
{
public:
    static const WidgetDscr Dscr;

    PosDisplayWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name);

protected:
    void PropValSet(const PropDef& prop, const datacont* value) override;
    void OnPostActivate() override;
    void OnPreUnactivate() override { m_highlight.End(); }
    void ButtonPressed(const std::string& source, const std::string& event) override;
    void OnLayOut() override;

private:
    struct Table;

    struct Mark
    {
        bool isFront;
        SheetMark place;
        std::string color, lineType;
        std::array<MarkItem, 2> items; // the second one is what reaches over the sheet's edge

        MarkItem::Look GetLook() const { return {color, "ColBlack", lineType}; }
    };
    using Side = std::map<std::string, Mark>; // drawn in the order of the names

    void RectangleInsert(const std::string& text);
    void RectangleDim(const std::string& text);
    void RectanglePos(const std::string& text);
    void RectangleLineTyp(const std::string& text);
    void RectangleColor(const std::string& text);
    void RectangleToFront(const std::string& text);
    void RectangleDelete(const std::string& text);

    Side& TakeSide(FieldReader& fields);
    Mark* TakeMark(FieldReader& fields);
    void PlaceMarkItems(Mark& mark);

    void SetIcon(std::string& icon, WidgetBase* label, const std::string& name);
    void SetPartColor(int part, const std::string& color);
    void Paint(const std::string& color);
    void NeedDrawing(bool isSeen); // unless what has changed can't be seen at the moment
    void RefreshDescription();
    void DrawSide(const char* outline, const Rect& area, Side& side);

    WidgetBase* const m_text;
    WidgetBase* const m_iconLeft;
    WidgetBase* const m_iconRight;
    WidgetBase* const m_painter;
    ItemCanvas m_canvas{m_painter};

    Dim m_dim;
    Dim m_sheetDim{2, 2};
    SheetAreas m_areas;
    std::string m_fillColor = "ColTransparent";
    std::array<std::string, 3> m_partColors; // of the text and the icons, in the order of the parts
    std::string m_imageLeft, m_imageRight;
    std::string m_sheetColor;
    bool m_bmpMode = false;
    bool m_backView = false;
    datacont m_image;
    Side m_front, m_back;
    bool m_needsPlacing = false;
    bool m_needsDrawing = false;
    LongPressHighlight m_highlight{[this](const std::string& color) { Paint(color); }};
};
