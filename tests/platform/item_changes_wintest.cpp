// Items of all kinds with random places, looks and changes: each knows what it colours, and a painter that
// paints what has changed shows what it would draw anew.
#include "platform/wexDrObjs.h"
#include "platform/wexItemPainter.h"
#include "support/test_window.h"

#include <gtest/gtest.h>

#include <wx/dcmemory.h>

#include <algorithm>
#include <cstring>
#include <random>

namespace {

constexpr int kWidth = 200, kHeight = 150;

class Dice
{
public:
    int Throw(int from, int to) { return std::uniform_int_distribution(from, to)(m_random); }
    template <class T, std::size_t size>
    const T& Choose(const T (&values)[size])
    {
        return values[Throw(0, size - 1)];
    }

    int X() { return Throw(-30, kWidth + 30); }
    int Y() { return Throw(-30, kHeight + 30); }
    int Length() { return Throw(0, 3) == 0 ? Throw(-5, 5) : Throw(0, 70); }
    wxColour Colour()
    {
        return wxColour(Throw(0, 255), Throw(0, 255), Throw(0, 255), Throw(0, 1) ? 255 : 99);
    }
    TRV_Pen_t Pen()
    {
        return {Colour(), Throw(0, 7), Choose({wxPENSTYLE_SOLID, wxPENSTYLE_DOT, wxPENSTYLE_TRANSPARENT})};
    }
    TRV_Brush_t Brush()
    {
        return {Colour(),
                Choose({wxBRUSHSTYLE_SOLID, wxBRUSHSTYLE_TRANSPARENT, wxBRUSHSTYLE_STIPPLE_MASK_OPAQUE})};
    }
    wxFont Font() { return wxFont(wxFontInfo(Throw(6, 20)).Italic(Throw(0, 1))); }
    wxString Text() { return Choose({"", "1", "fjf", "A long text", "\u00c5_", "two\nlines"}); }
    wxImage Image()
    {
        wxImage image(Throw(1, 60), Throw(1, 60));
        std::generate_n(image.GetData(), image.GetWidth() * image.GetHeight() * 3,
                        [this] { return Throw(0, 255); });
        return Throw(0, 3) ? image : wxImage();
    }
    const lpnt* Points()
    {
        for (lpnt& point : m_points)
            point = {X(), Y()};
        return m_points;
    }
    const short* Samples()
    {
        for (short& sample : m_samples)
            sample = static_cast<short>(Throw(-9, 60));
        return m_samples;
    }

private:
    std::mt19937 m_random{6};
    lpnt m_points[5];
    short m_samples[40];
};

std::unique_ptr<DrObjBase> NewItem(Dice& d)
{
    const int x = d.X(), y = d.Y(), w = d.Length(), h = d.Length(), align = d.Throw(0, 2);
    const bool enabled = d.Throw(0, 2);
    switch (d.Throw(0, 13)) {
    case 0:
        return std::make_unique<DrObjRect>(x, y, w, h, d.Brush(), d.Pen());
    case 1:
        return std::make_unique<DrObjRoundedRect>(x, y, w, h, d.Throw(0, 20), d.Brush(), d.Pen());
    case 2:
        return std::make_unique<DrObjText>(x, y, w, h, align, d.Text(), d.Font(), d.Colour(), enabled);
    case 3:
        return std::make_unique<DrObjImage>(x, y, w, h, d.Image(), true, d.Throw(0, 1), enabled);
    case 4:
        return std::make_unique<DrObjTRect>(x, y, w, h, align, d.Brush(), d.Pen(), d.Text(), d.Font(),
                                            d.Colour(), enabled);
    case 5:
        return std::make_unique<DrObjLine>(x, y, d.X(), d.Y(), d.Pen());
    case 6:
        return std::make_unique<DrObjCross>(x, y, w, d.Pen());
    case 7:
        return std::make_unique<DrObjCircle>(x, y, w, d.Brush(), d.Pen());
    case 8:
        return std::make_unique<DrObjCrossHair>(x, y, w, d.Pen());
    case 9:
        return std::make_unique<DrObjEllipse>(x, y, w, h, d.Throw(0, 6), d.Brush(), d.Pen());
    case 10:
        return std::make_unique<DrObjTriangle>(x, y, d.X(), d.Y(), d.X(), d.Y(), d.Brush(), d.Pen());
    case 11:
        return std::make_unique<DrObjPolygon>(d.Points(), d.Throw(0, 5), d.Brush(), d.Pen());
    case 12:
        return std::make_unique<DrObjPointList>(x, y, w, h, d.Throw(0, 40), d.Throw(0, 3), d.Samples(),
                                                d.Pen());
    default:
        return std::make_unique<DrObjTIRect>(x, y, w, h, align, d.Throw(0, 6), d.Brush(), d.Pen(), d.Text(),
                                             d.Font(), d.Colour(), d.Image(), true, d.Throw(0, 1), enabled);
    }
}

std::unique_ptr<DrObjModBase> NewChange(Dice& d)
{
    switch (d.Throw(0, 25)) {
    case 0:
        return std::make_unique<DrObjModPos>(d.X(), d.Y());
    case 1:
        return std::make_unique<DrObjModDim>(d.Length(), d.Length());
    case 2:
        return std::make_unique<DrObjModRadius>(d.Length());
    case 3:
        return std::make_unique<DrObjModRotation>(d.Throw(0, 6));
    case 4:
        return std::make_unique<DrObjModLength>(d.Length());
    case 5:
        return std::make_unique<DrObjModLineDscr>(d.X(), d.Y(), d.X(), d.Y());
    case 6:
        return std::make_unique<DrObjModLinePen>(d.Pen());
    case 7:
        return std::make_unique<DrObjModLinePenCol>(d.Colour());
    case 8:
        return std::make_unique<DrObjModLinePenWidth>(d.Throw(0, 9));
    case 9:
        return std::make_unique<DrObjModLinePenStyle>(d.Pen().GetStyle());
    case 10:
        return std::make_unique<DrObjModFillBrush>(d.Brush());
    case 11:
        return std::make_unique<DrObjModFillBrushCol>(d.Colour());
    case 12:
        return std::make_unique<DrObjModFillBrushStyle>(d.Brush().GetStyle());
    case 13:
        return std::make_unique<DrObjModTextStyle>(d.Font(), d.Colour());
    case 14:
        return std::make_unique<DrObjModTextFont>(d.Font());
    case 15:
        return std::make_unique<DrObjModTextCol>(d.Colour());
    case 16:
        return std::make_unique<DrObjModTextAlign>(d.Throw(0, 2));
    case 17:
        return std::make_unique<DrObjModTriangleDscr>(d.X(), d.Y(), d.X(), d.Y(), d.X(), d.Y());
    case 18:
        return std::make_unique<DrObjModPolygonDscr>(d.Points(), d.Throw(0, 5));
    case 19:
        return std::make_unique<DrObjModImage>(d.Image());
    case 20:
        return std::make_unique<DrObjModImageAutoScale>(d.Throw(0, 1));
    case 21:
        return std::make_unique<DrObjModText>(d.Text());
    case 22:
        return std::make_unique<DrObjModPointData>(d.Samples(), d.Throw(0, 40));
    case 23:
        return std::make_unique<DrObjMod<23, int>>(d.Throw(0, 3));
    case 24:
        return std::make_unique<DrObjModState>(d.Throw(0, 1));
    default:
        return std::make_unique<DrObjModMixMode>(d.Throw(0, 6));
    }
}

bool IsEqual(const wxImage& a, const wxImage& b) // of the same size
{
    return std::memcmp(a.GetData(), b.GetData(), 3 * a.GetWidth() * a.GetHeight()) == 0;
}

} // namespace

TEST(ItemChanges, LeaveEachItemWithTheAreaThatItColours)
{
    TRV_Brush_t::ClassInit();
    wxImage white(kWidth, kHeight);
    white.Clear(255);
    Dice dice;
    for (int i = 0; i < 3000; ++i) {
        const auto item = NewItem(dice);
        for (int changes = dice.Throw(0, 5); changes > 0; --changes)
            item->Modify(*NewChange(dice));
        wxBitmap paper(kWidth, kHeight);
        wxMemoryDC canvas(paper);
        canvas.SetBackground(*wxWHITE_BRUSH);
        canvas.Clear();
        item->Draw(canvas);
        canvas.SetPen(*wxTRANSPARENT_PEN);
        canvas.SetBrush(*wxWHITE_BRUSH);
        canvas.DrawRectangle(item->GetArea());
        canvas.SelectObject(wxNullBitmap);
        EXPECT_TRUE(IsEqual(paper.ConvertToImage(), white))
            << i << ": " << typeid(*item).name() << " colours more than "
            << testing::PrintToString(item->GetArea());
    }
    TRV_Brush_t::ClassDeinit();
}

TEST(ItemChanges, ShowInAPainterWhatItWouldDrawAnew)
{
    TRV_Brush_t::ClassInit();
    auto* const frame = new TestWindow;
    auto* const painter = new wexItemPainter(frame, wxID_ANY, {0, 0}, {kWidth, kHeight});
    painter->SetFillColor(*wxWHITE);
    Dice dice;
    const auto name = [&] { return std::to_string(dice.Throw(0, 30)); };
    for (int i = 1; i <= 2000; ++i) {
        switch (dice.Throw(0, 60)) {
        case 0:
            painter->SetZoomRect(dice.Throw(0, 1) ? Rect()
                                                  : Rect(dice.X(), dice.Y(), dice.Throw(1, 3 * kWidth),
                                                         dice.Throw(1, 3 * kHeight)));
            break;
        case 1:
            painter->SetClippingRect({dice.X(), dice.Y(), dice.Length(), dice.Length()});
            break;
        case 2:
            painter->SetSize(dice.Throw(1, 2 * kWidth), dice.Throw(1, 2 * kHeight));
            break;
        case 3:
            painter->SetEnabled(dice.Throw(0, 3));
            break;
        case 4:
            painter->Show(dice.Throw(0, 3));
            break;
        case 5:
            painter->EnableRefresh(false);
            break;
        case 6:
            painter->SetFillColor(dice.Colour());
            break;
        case 7:
            painter->ItemRemove(name());
            break;
        case 8:
            painter->ItemToFront(name());
            break;
        case 9:
            painter->ItemToBack(name());
            break;
        case 10:
        case 11:
        case 12:
            painter->ItemAdd(name(), NewItem(dice), dice.Throw(0, 1));
            break;
        case 13:
            TestWindow::Dispatch(20);
            break;
        default:
            painter->ItemModify(name(), *NewChange(dice), dice.Throw(0, 20) == 0);
        }
        if (i % 20 != 0)
            continue;
        painter->Show();
        painter->EnableRefresh(true);
        const wxImage picture = frame->Picture(painter);
        painter->Refresh();
        const wxImage anew = frame->Picture(painter);
        ASSERT_TRUE(IsEqual(picture, anew)) << i;
    }
    frame->Destroy();
    TRV_Brush_t::ClassDeinit();
}
