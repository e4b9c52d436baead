#pragma once

#include "foundation/name_map.h"
#include "widgets/charts/image_mapping.h"
#include "widgets/charts/label_places.h"
#include "widgets/containers.h"
#include "widgets/item_canvas.h"

#include <optional>

// An image with marks on it: rectangles and crosshairs with a label each. Whatever comes in or is asked for
// counts in pixels of the image. Marks and the enlarged part go with the window.
class ImageDisplayWidget : public OpaqueContainerWidget
{
public:
    static const WidgetDscr Dscr;

    ImageDisplayWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name);

protected:
    void PropValSet(const PropDef& prop, const datacont* value) override;
    void OnActivate() override;
    void OnPostActivate() override;
    void ButtonPressed(const std::string& source, const std::string& event) override;

private:
    struct Table;

    struct RectDscr
    {
        bool isCross = false;
        Rect rect;  // on the image
        Rect place; // on the display
        std::string text, textFillColor;
        Dim textDim;
        Point textPos;
    };

    void AddItem(const std::string& text);
    void RemoveItem(const std::string& name);
    void RemoveAll();
    void ItemText(const std::string& text);
    void ItemTextFillColor(const std::string& text);
    void SetZoomRect(const std::string& text);

    void Resize(const std::string& dim);
    void SetScaled(const std::string& isScaled);
    void ImageChanged();
    void ShowZoom();
    void ItemArea(const std::string& text, void (Rect::*set)(const std::string&));
    void ItemModify(const std::string& text, const char* modifier);
    void ModifyText(const std::string& name, RectDscr& item, const std::string& text);
    Rect PlaceItem(const RectDscr& item) const;
    void RefreshItem(const std::string& name, RectDscr& item);
    void RefreshAllItems();
    void CalcAllTextPos(LabelPlacing placing);

    ItemCanvas m_canvas;
    Dim m_imageDim;
    bool m_isScaled = false;
    ImageMapping m_mapping;
    Rect m_zoomRect; // on the image
    bool m_rectCenter = false;
    std::string m_font;
    NameMap<RectDscr> m_items;
    // Kept as they were when the press came: another client of it may change the zoom.
    std::optional<Point> m_selectPos;
    std::optional<Rect> m_selectRect;
};
