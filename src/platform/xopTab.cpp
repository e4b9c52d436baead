/*
 * Paints a panel from three drawing objects and a list of frame lines, all kept as members. The
 * setters change the objects through Modify, which also asks for a repaint, and OnPaint draws what
 * is there. Arrange derives the places and the frame from the panel's size, so it runs on each new
 * dimension and whenever another line is to be left out.
 */
#include "foundation/data_typ.h"
#include "foundation/utils.h"
#include "platform/click_gen.h"
#include "platform/looks.h"
#include "platform/real_widgets.h"
#include "platform/wexDrObjs.h"
#include "platform/xop.h"
#include "widgets/class_table.h"

#include <wx/dcclient.h>
#include <wx/panel.h>

#include <initializer_list>
#include <vector>

namespace {

constexpr int kMainIconSize = 52;
constexpr int kStatusIconSize = 20;
constexpr int kTextWidth = 28;

// An icon in the middle, a small one and a short text in the upper corners, and a frame of which one line can
// be left out. It reports the press alone.
class PlatformWxTab : public wxPanel
{
public:
    PlatformWxTab(wxWindow* parent, const XopOwner& owner)
        : wxPanel(parent, wxID_ANY, wxDefaultPosition, wxDefaultSize, wxBORDER_NONE | wxTAB_TRAVERSAL),
          m_press(this, [this, owner](ClickGen::Code code) {
              // m_enabled starts as false, so no press is reported until the state property has
              // enabled the tab.
              if (m_enabled && code == ClickGen::Pressed)
                  owner.TriggerPress(code);
          })
    {
        Bind(wxEVT_PAINT, &PlatformWxTab::OnPaint, this);
    }

    void SetEnabled(bool enabled)
    {
        m_enabled = enabled;
        // Each object keeps its own state for drawing. The frame lines have no part in this.
        for (DrObjBase* item : std::initializer_list<DrObjBase*>{&m_mainIcon, &m_statusIcon, &m_text})
            Modify(*item, DrObjModState(enabled));
    }

    void SetMainIcon(const std::string& icon) { SetIcon(m_mainIcon, icon); }
    void SetStatusIcon(const std::string& icon) { SetIcon(m_statusIcon, icon); }

    void SetText(const std::string& text) { Modify(m_text, DrObjModText(TRV_String_t(text))); }
    void SetTextColour(const wxColour& colour) { Modify(m_text, DrObjModTextCol(colour)); }
    void SetTextFont(const std::string& font)
    {
        // The result is kept because the next font is again derived from the present one.
        m_font = SizedFont(font, m_font);
        Modify(m_text, DrObjModTextFont(m_font));
    }

    // By its number: top, right, left, bottom. Any other leaves none out.
    void SetLineDisable(int line)
    {
        m_disabledLine = line;
        Arrange();
    }

    void Arrange()
    {
        const wxSize size = GetSize();
        // Centres the icon: a width of 100 gives 50 - 26 = 24 as its left edge. The text starts at
        // 100 - 28 = 72 and so ends at the right edge.
        Modify(m_mainIcon, DrObjModPos(size.x / 2 - kMainIconSize / 2, size.y / 2 - kMainIconSize / 2));
        Modify(m_text, DrObjModPos(size.x - kTextWidth, 0));

        const int right = size.x - 1, bottom = size.y - 1;
        // The order of this array is the numbering that SetLineDisable takes.
        const DrObjLine lines[] = {
            {0, 0, right, 0, *wxBLACK_PEN},
            {right, 0, right, bottom, *wxBLACK_PEN},
            {0, 0, 0, bottom, *wxBLACK_PEN},
            {0, bottom, right, bottom, *wxBLACK_PEN},
        };
        // Modify above has only asked for a repaint, which comes later from the event loop, so the
        // frame is complete by then.
        m_frame.clear();
        // Lines are counted from 1: with m_disabledLine at 2, the entry at index 1, the right one,
        // is skipped. 0 matches none, and the frame is whole.
        for (int line = 0; line < 4; ++line)
            if (line + 1 != m_disabledLine)
                m_frame.push_back(lines[line]);
    }

private:
    void Modify(DrObjBase& item, const DrObjModBase& change)
    {
        item.Modify(change);
        Refresh();
    }

    void SetIcon(DrObjImage& item, const std::string& icon)
    {
        // If there is no image for the name, the former icon stays.
        if (const wxImage* image = DtIcon::GetIcon(icon))
            Modify(item, DrObjModImage(*image));
    }

    void OnPaint(wxPaintEvent&)
    {
        wxPaintDC dc(this);
        // Later objects cover earlier ones: the text lies over the icons, and the frame over all
        // three.
        m_mainIcon.Draw(dc);
        m_statusIcon.Draw(dc);
        m_text.Draw(dc);
        for (const DrObjLine& line : m_frame)
            line.Draw(dc);
    }

    ClickGen m_press;
    DrObjImage m_mainIcon{0, 0, kMainIconSize, kMainIconSize, {}, true, true, false};
    DrObjImage m_statusIcon{0, 0, kStatusIconSize, kStatusIconSize, {}, true, true, false};
    // Must be declared before m_text, which is built from it.
    wxFont m_font{wxFontInfo(14)};
    DrObjText m_text{0, 0, kTextWidth, 16, kAlignCenter, "", m_font, *wxBLACK, false};
    std::vector<DrObjLine> m_frame;
    int m_disabledLine = 0;
    bool m_enabled = false;
};

constexpr XopSetter<PlatformWxTab> kProps[] = {
    {nDimension, [](auto& tab, auto&) { tab.Arrange(); }},
    {nTabMainIcon, [](auto& tab, auto& icon) { tab.SetMainIcon(icon); }},
    {nTabStatusIcon, [](auto& tab, auto& icon) { tab.SetStatusIcon(icon); }},
    {nTabTextColor, [](auto& tab, auto& colour) { tab.SetTextColour(WidgetColour(colour, *wxWHITE)); }},
    {nTabFont, [](auto& tab, auto& font) { tab.SetTextFont(font); }},
    {nTabSelect, [](auto& tab, auto& line) { tab.SetLineDisable(ReadInt(line)); }},
    {nTabText, [](auto& tab, auto& text) { tab.SetText(text); }},
    {nState, [](auto& tab, auto& state) { tab.SetEnabled(state == nEnabled); }},
};

constexpr XopDscr<PlatformWxTab> kTab{.name = "XopTab", .props = kProps};

} // namespace

RealWidgetBase* RealTab::create(WidgetBase* widget)
{
    return new Xop<PlatformWxTab>(widget, kTab);
}
