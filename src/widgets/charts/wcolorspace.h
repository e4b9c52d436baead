#pragma once

#include "widgets/charts/colorspace_arrows.h"
#include "widgets/containers.h"
#include "widgets/item_canvas.h"

#include <string>
#include <vector>

// Its commands, beside "CN_ADD_ITEM" and "CN_REMOVE_ITEM"
inline constexpr char nColorSpaceItemPos[] = "CN_ITEM_POS";
inline constexpr char nColorSpaceItemDim[] = "CN_ITEM_DIM";
inline constexpr char nColorSpaceItemAngle[] = "CN_ITEM_ANGLE";

// The a*b* plane: ellipses, rectangles, lines and crosses around the middle of the canvas. Items go with the
// window.
class ColorSpaceWidget : public OpaqueContainerWidget
{
public:
    static const WidgetDscr Dscr;

    ColorSpaceWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name);

protected:
    void OnActivate() override;
    void ButtonPressed(const std::string& source, const std::string& event) override;

private:
    struct Table;

    enum ItemType { kEllipse = 1, kRect, kLine, kCross };

    // Places count from the middle of the canvas, before zooming.
    struct ColorSpaceItemBuffer
    {
        std::string id;
        int type = 0;
        Point pos;
        Dim dim; // of a line, its second point
        bool isPosZoomed = false, isDimZoomed = false;
        bool hasArrows = false;
        std::string arrowColours[4];
        int strokeWidth = 0;
        double angle = 0; // as it was added
    };
    // On the canvas.
    struct Place
    {
        Point pos;
        Dim dim;
        BorderPoints line;
    };
    // There is one set for lines and one for all other items: that of the item placed last.
    struct Arrows
    {
        std::string owner;
        std::vector<std::string> names;
    };

    void InsertItem(const std::string& text);
    void DeleteItem(const std::string& name);
    void ItemSetPos(const std::string& text);
    void ItemSetDim(const std::string& text);
    void ItemSetFillColor(const std::string& text);
    void ItemSetStrokeColor(const std::string& text);
    void ItemSetStrokeWidth(const std::string& text);
    void ItemSetAngle(const std::string& text);
    void ItemSetArrowColor(const std::string& text);

    void SetZoom(const std::string& text);
    ColorSpaceItemBuffer* FindItem(const std::string& id);
    Place CalculateNewPosDim(const ColorSpaceItemBuffer& item) const;
    void PlaceItem(const ColorSpaceItemBuffer& item);
    void PlaceAllItems();
    Arrows& ArrowsOf(const ColorSpaceItemBuffer& item) { return m_arrows[item.type == kLine]; }
    void DrawArrows(const ColorSpaceItemBuffer& item, const Place& place);
    void RemoveArrows(Arrows& arrows);

    ItemCanvas m_canvas;
    std::vector<ColorSpaceItemBuffer> m_items;
    Arrows m_arrows[2];
    Dim m_dim;
    int m_zoom = 1;
};
