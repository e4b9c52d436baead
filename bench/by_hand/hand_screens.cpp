// The screens as a good programmer would write them for one machine: what has changed is painted, and nothing
// else.
#include "bench/by_hand/machine_rows.h"
#include "bench/by_hand/screens.h"
#include "foundation/values.h"

#include <cairo.h>

#include <wx/dcbuffer.h>
#include <wx/frame.h>

#include <algorithm>
#include <array>
#include <map>
#include <vector>

namespace {

std::string ReadText(const mrcrd& rows, int row, const char* field)
{
    Str text;
    mrcrdrep_getvalue(&rows, row, class_dbString, field, &text);
    return text;
}

// What a window is asked to paint. The toolkit's own test knows the smallest rectangle around it only, which
// is nearly all when changes lie apart.
class AskedParts
{
public:
    // The clip of the paint context is the list of rectangles to be painted. The list is a copy
    // that belongs to the caller, hence the deleter.
    explicit AskedParts(const wxDC& dc)
        : m_parts(cairo_copy_clip_rectangle_list(static_cast<cairo_t*>(dc.GetImpl()->GetCairoContext())),
                  cairo_rectangle_list_destroy)
    {
    }
    bool Touch(const wxRect& rect) const
    {
        // Edges that merely meet don't count: a part from 0 with width 10 doesn't touch a cell
        // that starts at 10, since 10 < 10 is false. An empty list touches nothing.
        return std::any_of(m_parts->rectangles, m_parts->rectangles + m_parts->num_rectangles,
                           [&](const cairo_rectangle_t& part) {
                               return part.x < rect.x + rect.width && rect.x < part.x + part.width &&
                                      part.y < rect.y + rect.height && rect.y < part.y + part.height;
                           });
    }

private:
    std::unique_ptr<cairo_rectangle_list_t, decltype(&cairo_rectangle_list_destroy)> m_parts;
};

class HandTable : public wxWindow
{
public:
    explicit HandTable(wxWindow* parent) : wxWindow(parent, wxID_ANY, {0, 0}, {1000, 700})
    {
        SetBackgroundStyle(wxBG_STYLE_PAINT);
        Bind(wxEVT_PAINT, &HandTable::OnPaint, this);
        for (int column = 0; column < TablePlan::kColumns; ++column)
            m_texts[0][column] = TablePlan::kFields[column].name;
    }

private:
    using Line = std::array<wxString, TablePlan::kColumns>;

    void Show(const mrcrd& rows)
    {
        for (int row = 0; row < rows.count(); ++row) {
            // The item's name is its line: the row named "12" goes to m_texts[12], wherever it
            // stands in the answer. A name must be a number from 1 to kLines, as nothing checks it
            // here and 0 would overwrite the headings.
            const int line = std::stoi(ReadText(rows, row, "ItemName"));
            for (int column = 0; column < TablePlan::kColumns; ++column) {
                const wxString text =
                    wxString::FromUTF8(ReadText(rows, row, TablePlan::kFields[column].name));
                // The exchange stores the new text and hands back the old one, so an equal text
                // costs no painting. Deflate leaves out the outline, which a new text doesn't
                // change: of a cell of 100 by 20, 98 by 18 are asked for.
                if (std::exchange(m_texts[line][column], text) != text)
                    RefreshRect(TablePlan::Cell(line, column).Deflate(1), false);
            }
        }
    }

    void OnPaint(wxPaintEvent&)
    {
        wxAutoBufferedPaintDC dc(this);
        dc.SetBackground(PanelPlan::kGround);
        // Clears within the clip, so each cell that touches the clip has to be drawn again below,
        // even if its own text is the same.
        dc.Clear();
        const AskedParts asked(dc);
        dc.SetFont(m_font);
        dc.SetBrush(PanelPlan::kLabel);
        for (int line = 0; line <= TablePlan::kLines; ++line)
            for (int column = 0; column < TablePlan::kColumns; ++column) {
                const wxRect cell = TablePlan::Cell(line, column);
                if (asked.Touch(cell)) {
                    dc.DrawRectangle(cell);
                    dc.DrawLabel(m_texts[line][column], cell, wxALIGN_CENTRE);
                }
            }
    }

    const wxFont m_font{wxFontInfo(PanelPlan::kTextSize)};
    std::vector<Line> m_texts{TablePlan::kLines + 1};
    // Stays the last member: its callback writes m_texts, which must be there before the client is
    // attached and until it has ended.
    MachineRows m_rows{MachineRows::kList, "table", TablePlan::kFields,
                       [this](const mrcrd& rows) { Show(rows); }};
};

// A sheet of marks kept by name. Rows add marks or replace them; a mark that isn't among the rows
// stays as it was.
class HandSheet : public wxWindow
{
public:
    explicit HandSheet(wxWindow* parent) : wxWindow(parent, wxID_ANY, {0, 0}, {1000, 700})
    {
        SetBackgroundStyle(wxBG_STYLE_PAINT);
        Bind(wxEVT_PAINT, &HandSheet::OnPaint, this);
    }

private:
    struct Mark
    {
        wxRect place;
        wxString text;
    };

    void Show(const mrcrd& rows)
    {
        for (int row = 0; row < rows.count(); ++row) {
            drect sides{};
            mrcrdrep_getvalue(&rows, row, class_dbDrect, "Rect", &sides);
            // A name that is new gets an empty mark here, with an empty place.
            Mark& mark = m_marks[ReadText(rows, row, "ItemName")];
            // The old place is asked for before it is overwritten, or a mark that moves would
            // leave its picture behind.
            RefreshRect(mark.place, false);
            // The sheet's origin lies in the middle of the window of 1000 by 700. Sides of -20,
            // -10, 30 and 10 give the corners 480,340 and 530,360; a wxRect includes both corners,
            // so it is 51 wide and 21 high.
            mark.place = wxRect(wxPoint(sides.left + 500, sides.top + 350),
                                wxPoint(sides.right + 500, sides.bottom + 350));
            mark.text = wxString::FromUTF8(ReadText(rows, row, "Text"));
            RefreshRect(mark.place, false);
        }
    }

    void OnPaint(wxPaintEvent&)
    {
        wxAutoBufferedPaintDC dc(this);
        dc.SetBackground(*wxWHITE);
        dc.Clear();
        const AskedParts asked(dc);
        dc.SetFont(m_font);
        dc.SetPen(wxPen(PanelPlan::kOff));
        dc.SetBrush(PanelPlan::kLabel);
        // Marks are drawn in the order of their names, so where two overlap the later name is on
        // top, in a partial repaint as in a full one.
        for (const auto& [name, mark] : m_marks)
            if (asked.Touch(mark.place)) {
                dc.DrawRectangle(mark.place);
                dc.DrawLabel(mark.text, mark.place, wxALIGN_CENTRE);
            }
    }

    const wxFont m_font{*wxNORMAL_FONT};
    std::map<std::string, Mark> m_marks;
    // Last for the same reason as in HandTable: its callback uses m_marks.
    MachineRows m_rows{MachineRows::kSheet, "marks", MarksPlan::kFields,
                       [this](const mrcrd& rows) { Show(rows); }};
};

// The frame around one of the windows above, laid out as in HandPanel. The toolkit owns the frame,
// the ground and the window.
template <class Window>
class HandScreen : public Panel
{
public:
    HandScreen() : m_frame(new wxFrame(nullptr, wxID_ANY, "Panel", {0, 0}, {1280, 1024}, wxBORDER_NONE))
    {
        auto* const ground = new wxPanel(m_frame, wxID_ANY, {0, 0}, {1280, 1024});
        new Window(ground);
        m_frame->Show();
    }
    ~HandScreen() override { m_frame->Destroy(); }

private:
    wxFrame* m_frame;
};

} // namespace

// Every call of the maker builds a new screen.
PanelMaker TableByHand()
{
    return [] { return std::make_unique<HandScreen<HandTable>>(); };
}

PanelMaker MarksByHand()
{
    return [] { return std::make_unique<HandScreen<HandSheet>>(); };
}
