#pragma once

#include "foundation/wxplatform.h"
#include "platform/text_line.h"
#include "zeq/geometry.h"

#include <wx/dc.h>
#include <wx/gdicmn.h>

#include <array>
#include <memory>
#include <optional>
#include <string>
#include <tuple>
#include <utility>
#include <vector>

// Drawing items: small objects that hold the geometry and the look of one shape, text or image and draw
// themselves when asked. Whoever owns an item repaints after changing it. GUI thread only.

// What an item is changed with: one kind of new value, built for one call of Modify.
class DrObjModBase
{
public:
    virtual ~DrObjModBase() = default;
    virtual int getType() const = 0;

    // Each answers for the modifier of its own kind only; otherwise false, and the outputs stay as they are.
    bool getPos(int& x, int& y) const { return Get<0>(x, y); }
    bool getDim(int& w, int& h) const { return Get<1>(w, h); }
    bool getRadius(int& radius) const { return Get<2>(radius); }
    bool getRotation(double& radians) const { return Get<3>(radians); }
    bool getLength(int& length) const { return Get<4>(length); }
    bool getLineDscr(int& x1, int& y1, int& x2, int& y2) const { return Get<5>(x1, y1, x2, y2); }
    bool getLinePen(TRV_Pen_t& pen) const { return Get<6>(pen); }
    bool getLinePenCol(wxColour& colour) const { return Get<7>(colour); }
    bool getLinePenWidth(int& width) const { return Get<8>(width); }
    bool getLinePenStyle(int& style) const { return Get<9>(style); }
    bool getFillBrush(TRV_Brush_t& brush) const { return Get<10>(brush); }
    bool getFillBrushCol(wxColour& colour) const { return Get<11>(colour); }
    bool getFillBrushStyle(int& style) const { return Get<12>(style); }
    bool getTextStyle(wxFont& font, wxColour& colour) const { return Get<13>(font, colour); }
    bool getTextFont(wxFont& font) const { return Get<14>(font); }
    bool getTextCol(wxColour& colour) const { return Get<15>(colour); }
    bool getTextAlign(int& align) const { return Get<16>(align); }
    bool getTriangleDscr(int& x1, int& y1, int& x2, int& y2, int& x3, int& y3) const
    {
        return Get<17>(x1, y1, x2, y2, x3, y3);
    }
    bool getPolygonDscr(const lpnt*& points, int& count) const { return Get<18>(points, count); }
    bool getImage(wxImage& image) const { return Get<19>(image); }
    bool getAutoScale(bool& autoScale) const { return Get<20>(autoScale); }
    bool getText(wxString& text) const { return Get<21>(text); }
    bool getPointData(const short*& samples, int& count) const { return Get<22>(samples, count); }
    bool getOrigin(int& origin) const { return Get<23>(origin); }
    bool getState(bool& enabled) const { return Get<24>(enabled); }
    bool getMixMode(int& layout) const { return Get<25>(layout); }

private:
    template <int type, class... Values>
    bool Get(Values&... values) const;
};

template <int type, class... Values>
class DrObjMod : public DrObjModBase
{
public:
    static constexpr int kType = type;

    explicit DrObjMod(Values... values) : m_values(std::move(values)...) {}
    int getType() const override { return type; }

private:
    friend DrObjModBase;
    std::tuple<Values...> m_values;
};

template <int type, class... Values>
bool DrObjModBase::Get(Values&... values) const
{
    const auto* mod = getType() == type ? dynamic_cast<const DrObjMod<type, Values...>*>(this) : nullptr;
    if (mod)
        std::tie(values...) = mod->m_values;
    return mod;
}

// Arrays stay the caller's: they are read during Modify only.
using DrObjModPos = DrObjMod<0, int, int>;
using DrObjModDim = DrObjMod<1, int, int>;
using DrObjModRadius = DrObjMod<2, int>;
using DrObjModRotation = DrObjMod<3, double>; // radians
using DrObjModLength = DrObjMod<4, int>;
using DrObjModLineDscr = DrObjMod<5, int, int, int, int>;
using DrObjModLinePen = DrObjMod<6, TRV_Pen_t>;
using DrObjModLinePenCol = DrObjMod<7, wxColour>;
using DrObjModLinePenWidth = DrObjMod<8, int>;
using DrObjModLinePenStyle = DrObjMod<9, int>; // wxPenStyle
using DrObjModFillBrush = DrObjMod<10, TRV_Brush_t>;
using DrObjModFillBrushCol = DrObjMod<11, wxColour>;
using DrObjModFillBrushStyle = DrObjMod<12, int>; // wxBrushStyle
using DrObjModTextStyle = DrObjMod<13, wxFont, wxColour>;
using DrObjModTextFont = DrObjMod<14, wxFont>;
using DrObjModTextCol = DrObjMod<15, wxColour>;
using DrObjModTextAlign = DrObjMod<16, int>; // DrObjAlign
using DrObjModTriangleDscr = DrObjMod<17, int, int, int, int, int, int>;
using DrObjModPolygonDscr = DrObjMod<18, const lpnt*, int>;
using DrObjModImage = DrObjMod<19, wxImage>;
using DrObjModImageAutoScale = DrObjMod<20, bool>;
using DrObjModText = DrObjMod<21, wxString>;
using DrObjModPointData = DrObjMod<22, const short*, int>; // samples to append
using DrObjModState = DrObjMod<24, bool>;                  // enabled
using DrObjModMixMode = DrObjMod<25, int>;                 // DrObjLayout

// A question to an item. Items that don't know it leave it alone.
class DrObjReadBase
{
public:
    virtual ~DrObjReadBase() = default;
    virtual int getType() const = 0;
    virtual bool setSize(int, int) { return false; }
};

// The size of the bitmap that an image item draws; 0 and 0 if it draws none.
class DrObjReadImageSize : public DrObjReadBase
{
public:
    static constexpr int kType = 0;

    DrObjReadImageSize(int& width, int& height) : m_width(width), m_height(height) {}
    int getType() const override { return kType; }
    bool setSize(int width, int height) override
    {
        m_width = width;
        m_height = height;
        return true;
    }

private:
    int& m_width;
    int& m_height;
};

enum DrObjAlign { kAlignLeft, kAlignCenter, kAlignRight };

// How a text and an image share a rectangle. The sides say where the text stands.
enum DrObjLayout {
    kLayoutImageOnly,
    kLayoutTextOnly,
    kLayoutTextInplace, // over the image
    kLayoutTextLeft,
    kLayoutTextRight,
    kLayoutTextTop,
    kLayoutTextBottom
};

// The codes of the configuration's words: "S_TEXT_LEFT", "S_TEXT_CENTER" and "S_TEXT_RIGHT"; "S_TEXT_ONLY",
// "S_TEXT_TOP" and so on. What an unknown word means differs from widget to widget.
int TextAlign(const std::string& word, int otherwise);
int TextLayout(const std::string& word, int otherwise);

class DrObjBase
{
public:
    virtual ~DrObjBase() = default;
    // Leaves the context without pen, brush and font if it has set them.
    virtual void Draw(wxDC& dc) const = 0;
    // Holds all pixels that it colours.
    virtual wxRect GetArea() const = 0;
    // Whether its pixels may differ a little when only a part of it is drawn.
    virtual bool HasSmoothEdges() const { return true; }
    // What a change of this kind can alter, of the item as it is.
    virtual wxRect GetAreaOf(const DrObjModBase&) const { return GetArea(); }
    // A change that the item doesn't know leaves it as it is.
    virtual void Modify(const DrObjModBase& mod) = 0;
    virtual void Read(DrObjReadBase&) const {}
};

// The fill may be translucent or stippled. The second colour of a stippled fill is black or white, whichever
// stands out.
class DrObjRect : public DrObjBase
{
public:
    DrObjRect() = default;
    DrObjRect(int x, int y, int w, int h, const TRV_Brush_t& brush, const TRV_Pen_t& pen);

    void Draw(wxDC& dc) const override;
    wxRect GetArea() const override;
    bool HasSmoothEdges() const override { return m_pen.GetWidth() > 1; }
    void Modify(const DrObjModBase& mod) override;

    // The box without its frame.
    wxRect Inside() const;

protected:
    wxRect m_box{0, 0, 10, 10};
    TRV_Brush_t m_brush{*wxWHITE_BRUSH};
    TRV_Pen_t m_pen{*wxBLACK_PEN};
};

class DrObjRoundedRect : public DrObjRect
{
public:
    DrObjRoundedRect(int x, int y, int w, int h, int radius, const TRV_Brush_t& brush, const TRV_Pen_t& pen);

    void Draw(wxDC& dc) const override;
    bool HasSmoothEdges() const override { return true; }
    void Modify(const DrObjModBase& mod) override;

private:
    int m_radius;
};

// One line of text. It is not clipped to its box. A disabled one looks embossed.
class DrObjText : public DrObjBase
{
public:
    DrObjText() = default;
    DrObjText(int x, int y, int w, int h, int align, const wxString& text, const wxFont& font,
              const wxColour& colour, bool enabled);

    void Draw(wxDC& dc) const override;
    wxRect GetArea() const override;
    bool HasSmoothEdges() const override { return false; }
    void Modify(const DrObjModBase& mod) override;

    // As on the screen, with a margin of 2 pixels at each side.
    void GetTextSize(int& width, int& height) const;

    // For a box that ends with its window: a number that loses its end there reads as another one. Then "#"
    // fill the box in place of the text.
    void ProtectNumbers() { m_protectsNumbers = true; }

private:
    const TextExtent& GetExtent() const;
    wxPoint GetPlace(const wxSize& size) const; // with the margin

    wxRect m_box{0, 0, 10, 10};
    int m_align = kAlignCenter;
    wxString m_text;
    mutable std::optional<TextExtent> m_extent; // of this text in this font, once it was needed
    wxFont m_font{*wxNORMAL_FONT};
    wxColour m_colour{*wxBLACK};
    bool m_enabled = true;
    bool m_protectsNumbers = false;
};

// An image in the middle of its box: cut to the box, or scaled down into it with its proportions. It is never
// enlarged. A disabled one is pale.
class DrObjImage : public DrObjBase
{
public:
    DrObjImage() = default;
    DrObjImage(int x, int y, int w, int h, const wxImage& image, bool useMask, bool autoScale, bool enabled);

    void Draw(wxDC& dc) const override;
    wxRect GetArea() const override;
    bool HasSmoothEdges() const override { return false; }
    void Modify(const DrObjModBase& mod) override;
    void Read(DrObjReadBase& query) const override;

private:
    void RescaleImage();

    wxRect m_box{0, 0, 10, 10};
    wxImage m_image;
    std::shared_ptr<const wxBitmap> m_bitmap; // ready to be drawn; null if there is nothing to draw
    bool m_useMask = true;
    bool m_autoScale = false;
    bool m_enabled = true;
};

// A rectangle with a text inside its frame.
class DrObjTRect : public DrObjRect
{
public:
    DrObjTRect() = default;
    DrObjTRect(int x, int y, int w, int h, int align, const TRV_Brush_t& brush, const TRV_Pen_t& pen,
               const wxString& text, const wxFont& font, const wxColour& colour, bool enabled);

    void Draw(wxDC& dc) const override;
    wxRect GetArea() const override;
    wxRect GetAreaOf(const DrObjModBase& mod) const override;
    void Modify(const DrObjModBase& mod) override;

private:
    DrObjText m_text;
};

// A rectangle with a text and an image: the face of labels and buttons.
class DrObjTIRect : public DrObjBase
{
public:
    DrObjTIRect() = default;
    DrObjTIRect(int x, int y, int w, int h, int align, int layout, const TRV_Brush_t& brush,
                const TRV_Pen_t& pen, const wxString& text, const wxFont& font, const wxColour& textColour,
                const wxImage& image, bool useMask, bool autoScale, bool enabled);
    void Init(int x, int y, int w, int h, int align, int layout, const TRV_Brush_t& brush,
              const TRV_Pen_t& pen, const wxString& text, const wxFont& font, const wxColour& textColour,
              const wxImage& image, bool useMask, bool autoScale, bool enabled);

    void Draw(wxDC& dc) const override;
    wxRect GetArea() const override;
    bool HasSmoothEdges() const override { return m_rect.HasSmoothEdges(); }
    wxRect GetAreaOf(const DrObjModBase& mod) const override;
    void Modify(const DrObjModBase& mod) override;

    void ProtectNumbers() { m_text.ProtectNumbers(); }

private:
    bool ChangesTextOnly(const DrObjModBase& mod) const;
    void Arrange();

    DrObjRect m_rect;
    DrObjText m_text;
    DrObjImage m_image;
    int m_layout = kLayoutImageOnly;
};

class DrObjLine : public DrObjBase
{
public:
    DrObjLine() = default;
    DrObjLine(int x1, int y1, int x2, int y2, const TRV_Pen_t& pen);

    void Draw(wxDC& dc) const override;
    wxRect GetArea() const override;
    void Modify(const DrObjModBase& mod) override;

private:
    wxPoint m_from{0, 0}, m_to{10, 10};
    TRV_Pen_t m_pen{*wxBLACK_PEN};
};

// A horizontal and a vertical line through (x, y).
class DrObjCross : public DrObjBase
{
public:
    DrObjCross() = default;
    DrObjCross(int x, int y, int length, const TRV_Pen_t& pen);

    void Draw(wxDC& dc) const override;
    wxRect GetArea() const override;
    void Modify(const DrObjModBase& mod) override;

private:
    wxPoint m_centre{0, 0};
    int m_length = 10;
    TRV_Pen_t m_pen{*wxBLACK_PEN};
};

// Around the centre (x, y).
class DrObjCircle : public DrObjBase
{
public:
    DrObjCircle() = default;
    DrObjCircle(int x, int y, int radius, const TRV_Brush_t& brush, const TRV_Pen_t& pen);

    void Draw(wxDC& dc) const override;
    wxRect GetArea() const override;
    void Modify(const DrObjModBase& mod) override;

private:
    wxPoint m_centre{0, 0};
    int m_radius = 10;
    TRV_Brush_t m_brush{*wxWHITE_BRUSH};
    TRV_Pen_t m_pen{*wxBLACK_PEN};
};

// A cross in two circles.
class DrObjCrossHair : public DrObjBase
{
public:
    DrObjCrossHair() = default;
    DrObjCrossHair(int x, int y, int length, const TRV_Pen_t& pen);

    void Draw(wxDC& dc) const override;
    wxRect GetArea() const override;
    void Modify(const DrObjModBase& mod) override;

private:
    DrObjCross m_cross;
    DrObjCircle m_inner, m_outer;
};

// Around the centre (x, y) with the half axes w and h. A rotation above 0 turns it clockwise.
class DrObjEllipse : public DrObjBase
{
public:
    DrObjEllipse() = default;
    DrObjEllipse(int x, int y, int w, int h, double rotation, const TRV_Brush_t& brush, const TRV_Pen_t& pen);

    void Draw(wxDC& dc) const override;
    wxRect GetArea() const override;
    void Modify(const DrObjModBase& mod) override;

private:
    wxRect m_axes{0, 0, 10, 10}; // the centre and the half axes
    double m_rotation = 0;
    TRV_Brush_t m_brush{*wxWHITE_BRUSH};
    TRV_Pen_t m_pen{*wxBLACK_PEN};
};

class DrObjTriangle : public DrObjBase
{
public:
    DrObjTriangle() = default;
    DrObjTriangle(int x1, int y1, int x2, int y2, int x3, int y3, const TRV_Brush_t& brush,
                  const TRV_Pen_t& pen);

    void Draw(wxDC& dc) const override;
    wxRect GetArea() const override;
    void Modify(const DrObjModBase& mod) override;

private:
    std::array<wxPoint, 3> m_corners{{{0, 0}, {10, 10}, {20, 20}}};
    TRV_Brush_t m_brush{*wxWHITE_BRUSH};
    TRV_Pen_t m_pen{*wxBLACK_PEN};
};

// Copies the points that it is given.
class DrObjPolygon : public DrObjBase
{
public:
    DrObjPolygon() = default;
    DrObjPolygon(const lpnt* points, int count, const TRV_Brush_t& brush, const TRV_Pen_t& pen);

    void Draw(wxDC& dc) const override;
    wxRect GetArea() const override;
    void Modify(const DrObjModBase& mod) override;

private:
    void SetPoints(const lpnt* points, int count);

    std::vector<wxPoint> m_points;
    TRV_Brush_t m_brush{*wxWHITE_BRUSH};
    TRV_Pen_t m_pen{*wxBLACK_PEN};
};

// A curve over the newest samples, one in each column of its box. Samples are heights in pixels.
class DrObjPointList : public DrObjBase
{
public:
    // Where the newest sample stands, and from where the heights count.
    enum Origin { kLeftTop, kLeftBottom, kRightTop, kRightBottom };

    DrObjPointList() = default;
    DrObjPointList(int x, int y, int w, int h, int count, int origin, const short* samples,
                   const TRV_Pen_t& pen);

    void Draw(wxDC& dc) const override;
    wxRect GetArea() const override;
    void Modify(const DrObjModBase& mod) override;

    // Keeps the newest samples that fit. A width below 1 changes nothing.
    void SetDim(int w, int h);
    // Appends samples. The oldest ones make room.
    void Fill(const short* samples, int count);

private:
    short Sample(int index) const; // 0 is the oldest
    std::vector<wxPoint> GetPoints() const;

    wxPoint m_pos{0, 0};
    int m_height = 10;
    int m_origin = kLeftTop;
    std::vector<short> m_ring = std::vector<short>(10); // as many as the box is wide
    int m_next = 0;
    int m_count = 0;
    TRV_Pen_t m_pen{*wxBLACK_PEN};
};
