#pragma once

#include "widgets/containers.h"
#include "widgets/item_canvas.h"
#include "widgets/item_names.h"

// Curves of measured sequences, one sample in each column of pixels, over named horizontal lines. A number
// can stand in the upper left corner.
//
// Samples are lent to it while a command runs. Curves go with every new size and origin, and with the window:
// "CB_RESIZED" asks for them again.
class TrendWidget : public OpaqueContainerWidget
{
public:
    static const WidgetDscr Dscr;

    // The line at a share of the height, which counts from below. One at 0 lies on the lowest row.
    static Rect CalcLine(const Dim& canvas, double position);

    TrendWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name);

protected:
    void OnPostActivate() override;

private:
    struct Table;

    struct TrendLineBuffer
    {
        std::string name; // several may have the same
        std::string colour, type;
        double position;
    };

    void Resize(const std::string& dim);
    void LineInsert(const std::string& text);
    void LineToBack(const std::string& text);
    void LinePosition(const std::string& text);
    void LineRemove(const std::string& text);
    void LineRemoveAll();
    void DataInsert(const std::string& text);
    void DataRemove(const std::string& text);

    void LineModify(const std::string& text, std::string TrendLineBuffer::*value, const char* modifier);
    std::vector<TrendLineBuffer>::iterator FindLine(const std::string& name);
    void CreateLine(const TrendLineBuffer& line);
    void PlaceLine(const TrendLineBuffer& line);
    void TrendDeleteAll();
    void CreateNumDisplay();
    void ShowNumber(bool isShown);

    ItemCanvas m_canvas;
    Dim m_dim;
    std::string m_origin = nOriginRightBot;
    std::vector<TrendLineBuffer> m_lines;
    std::vector<std::string> m_curves; // their names
    bool m_showsNumber = false;
    Dim m_numberDim{35, 20};
    std::string m_numberFont = "helv12", m_numberColour = "ColBlack";
};
