#pragma once

#include "widgets/containers.h"
#include "widgets/item_canvas.h"

// Named columns side by side, with a field for each named line. Commands fill it. A press tells in which line
// and column it was. The first line is the headline; columns may do without it.
class TableWidget : public OpaqueContainerWidget
{
public:
    static const WidgetDscr Dscr;

    // Neighbouring fields share their border.
    static Rect CalcCell(double x, int width, int lineHeight, bool headline, std::size_t line);

    TableWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name);

protected:
    void OnPostActivate() override;
    void ButtonPressed(const std::string& source, const std::string& event) override;

private:
    struct Table;

    struct Look
    {
        std::string textColour = "ColBlack", fillColour = "ColWhite", font = "helv10";
    };
    struct Cell_t
    {
        std::string line;
        std::string item; // its name on the canvas
        Look look;
        std::string text, icon;
        Rect place;
        bool isDrawn = false;
    };
    struct Column_t
    {
        std::string name;
        bool headline = true;
        int width = 100;
        Look look;                 // of new fields
        std::vector<Cell_t> cells; // for the lines that came after the column
    };

    void AddColumn(const std::string& text);
    void RemoveColumn(const std::string& name);
    void AddLine(const std::string& name);
    void RemoveLine(const std::string& name);
    void SetFieldData(const std::string& text);
    void SetFieldLook(const std::string& text);

    Column_t* FindColumn(const std::string& name);
    std::string FindItemAt(const Point& point) const; // empty beside the fields
    void RearrangeCells();
    void CreateCell(const Cell_t& cell);

    ItemCanvas m_canvas;
    bool m_displayHeadline = true; // of new columns
    int m_lineHeight = 39;
    std::vector<Column_t> m_columns;
    std::vector<std::string> m_lines;
    int m_lastItem = 0;
    std::string m_touched; // the item of the field on which the last press began
    std::string m_selLine, m_selColumn;
};
