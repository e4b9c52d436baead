#pragma once

#include "widgets/containers.h"
#include "widgets/sheet/sheet_marks.h"

#include "zeq/image.h"

#include <vector>

// A faulty sheet: up to three camera pictures side by side, a row of an icon and three texts, and a strip
// that shows where across the sheet the faults lie.
class ErrorDisplayWidget : public OpaqueContainerWidget
{
public:
    static const WidgetDscr Dscr;

    ErrorDisplayWidget(const WidgetDscr& dscr, NamedObj* owner, const std::string& name);

protected:
    void PropValSet(const PropDef& prop, const datacont* value) override;
    void OnPostActivate() override;
    void ButtonPressed(const std::string& source, const std::string& event) override;
    void OnLayOut() override;

private:
    struct Table;

    struct Fault
    {
        std::string name;
        SheetMark place;
        std::string color;
        MarkItem item;
    };
    struct Column
    {
        WidgetBase* frame = nullptr;
        WidgetBase* painter = nullptr;
        datacont image;
        std::string color = "ColTransparent"; // while it holds a picture

        bool HasImage() const { return image.picture.width > 0 && image.picture.height > 0; }
    };

    void RectangleInsert(const std::string& text);
    void RectangleDim(const std::string& text);
    void RectanglePos(const std::string& text);
    void RectangleColor(const std::string& text);
    void RectangleDelete(const std::string& text);

    Fault* FindFault(const std::string& name);
    void ShowBand(Fault& fault);
    void SetState(const std::string& state);
    void SetFillColor(const std::string& color);
    void SetColumnColor(int column, const std::string& color);
    void ColourColumn(const Column& column);

    WidgetBase* const m_strip;
    ItemCanvas m_canvas{m_strip};
    std::array<WidgetBase*, 5> m_lines{};
    WidgetBase* m_icon = nullptr;
    std::array<WidgetBase*, 3> m_texts{};
    std::array<Column, 3> m_columns;

    Dim m_dim;
    Dim m_sheetDim{2, 2};
    Rect m_sheetArea; // of the strip
    std::string m_fillColor = "ColTransparent";
    std::string m_iconColor = "ColTransparent";
    std::string m_iconLeft;
    std::string m_selColumn;     // "1" to "3"; empty: no picture was pressed
    std::vector<Fault> m_faults; // in the order in which they came
};
