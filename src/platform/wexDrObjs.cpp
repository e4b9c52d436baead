/*
 * Draws rectangles, single lines of text, images and combinations of them, and changes them one
 * property at a time. A modifier runs through a chain of getters, and the one for its kind writes
 * the new value into the item. Items with costly derived data keep it between draws: a text its
 * measured extent, an image its fitted bitmap. Modify drops or rebuilds that data when something
 * it depends on changes. Combined items hand a change to their parts first and then lay them out
 * again inside the frame, because the layout reads the new box, pen and bitmap size.
 */
#include "platform/wexDrObjs.h"

#include "foundation/data_typ.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "platform/dr_obj_tools.h"
#include "platform/fitted_picture.h"

#include <wx/dcscreen.h>

#include <algorithm>
#include <span>

namespace {

struct Word
{
    const char* text;
    int code;
};

constexpr Word kAlignWords[] = {
    {nAlignTextLeft, kAlignLeft}, {nAlignTextCenter, kAlignCenter}, {nAlignTextRight, kAlignRight}};

constexpr Word kLayoutWords[] = {{nLmImageOnly, kLayoutImageOnly},     {nLmTextOnly, kLayoutTextOnly},
                                 {nLmTextInplace, kLayoutTextInplace}, {"S_TEXT_LEFT", kLayoutTextLeft},
                                 {"S_TEXT_RIGHT", kLayoutTextRight},   {"S_TEXT_TOP", kLayoutTextTop},
                                 {"S_TEXT_BOTTOM", kLayoutTextBottom}};

// The first match wins. A text that is in no row gives back the caller's own value, which need not
// be a code of the table.
int Code(std::span<const Word> words, const std::string& text, int otherwise)
{
    for (const Word& word : words)
        if (text == word.text)
            return word.code;
    return otherwise;
}

// A brush that paints what the given one stands for. The toolkit blends translucent colours by itself but
// can't paint stippled brushes.
wxBrush PaintBrush(const TRV_Brush_t& brush)
{
    // Only this one stipple style is replaced. Every other brush, an invalid one included, goes to
    // the context as it is.
    if (!brush.IsOk() || brush.GetStyle() != wxBRUSHSTYLE_STIPPLE_MASK_OPAQUE)
        return brush;
    const wxColour colour = brush.GetColour();
    const bool dark = DtColor::isDarkColor(colour.Red(), colour.Green(), colour.Blue());
    // A dark colour is paired with white and a light one with black. The second colour takes over
    // the alpha of the first, so both are equally translucent.
    const unsigned char other = dark ? 255 : 0;
    return wxBrush(StippleTile(wxColour(other, other, other, colour.Alpha()), colour));
}

// A pen of width 0 draws lines of one pixel but makes a rectangle one pixel larger. One far wider than any
// window takes the toolkit up to seconds.
constexpr int kWidestPen = 30000;
wxPen PaintPen(const TRV_Pen_t& pen)
{
    wxPen paint = pen;
    if (!pen.IsOk())
        return paint;
    // The qualified call asks for the width stored in the toolkit's pen, whatever TRV_Pen_t itself
    // reports. A width of 0 becomes 1, 50000 becomes 30000, and 3 stays. Only the copy is altered,
    // so the item keeps the width that it was given.
    const int width = std::clamp(pen.wxPen::GetWidth(), 1, kWidestPen);
    if (width != pen.wxPen::GetWidth())
        paint.SetWidth(width);
    return paint;
}

// Where a part of this length starts to stand in the middle. One that is too long starts at the edge.
int Centred(int start, int room, int length)
{
    // With start 10 and room 100, a length of 40 gives 40. A length of 120 would give 0, but the
    // negative half is raised to 0 and the result stays 10.
    return start + std::max((room - length) / 2, 0);
}

// Whether a text that ends after so many pixels ends in a number. What stands between two digits is a part of
// it.
bool CutsNumber(wxDC& dc, const wxFont& font, const wxString& text, int room)
{
    wxArrayInt ends;
    const wxDCFontChanger changer(dc, font);
    dc.GetPartialTextExtents(text, ends);
    // The extents are running totals, so this is the index of the first character that ends beyond
    // the room. If all of them fit, it is the length of the text, and the bounds check in isDigit
    // makes the answer false.
    const std::size_t cut = std::ranges::find_if(ends, [room](int end) { return end > room; }) - ends.begin();
    const auto isDigit = [&text](std::size_t i) {
        return i < text.length() && text[i] >= '0' && text[i] <= '9';
    };
    // In "12.5", a cut at the point counts, because digits stand on both sides of it. In "12 V", a
    // cut at the blank doesn't, because the number before it is complete.
    return isDigit(cut) || (cut > 0 && isDigit(cut - 1) && isDigit(cut + 1));
}

// Whether any of it would be seen.
bool Reaches(const wxRect& area, const wxDC& dc)
{
    // The size is in device pixels but the area is in logical ones, so both corners are converted.
    // Otherwise a context with a shifted origin would be compared with the wrong region.
    const wxSize size = dc.GetSize();
    return area.Intersects({wxPoint(dc.DeviceToLogicalX(0), dc.DeviceToLogicalY(0)),
                            wxPoint(dc.DeviceToLogicalX(size.x), dc.DeviceToLogicalY(size.y))});
}

// Goes through Modify instead of setting the box, so that the part limits the values and an image
// fits its bitmap to a new size.
void Place(DrObjBase& part, const wxRect& box)
{
    part.Modify(DrObjModPos(box.x, box.y));
    part.Modify(DrObjModDim(box.width, box.height));
}

template <class... Mods>
bool IsOneOf(const DrObjModBase& mod)
{
    return ((mod.getType() == Mods::kType) || ...);
}

// The alignment is missing here, so it counts as a change of the whole item.
bool IsTextChange(const DrObjModBase& mod)
{
    return IsOneOf<DrObjModText, DrObjModTextStyle, DrObjModTextFont, DrObjModTextCol>(mod);
}

} // namespace

int TextAlign(const std::string& word, int otherwise)
{
    return Code(kAlignWords, word, otherwise);
}

int TextLayout(const std::string& word, int otherwise)
{
    return Code(kLayoutWords, word, otherwise);
}

void ModifyPos(wxPoint& pos, const DrObjModBase& mod)
{
    if (mod.getPos(pos.x, pos.y))
        pos = LimitedPoint(pos.x, pos.y);
}

void ModifyBox(wxRect& box, const DrObjModBase& mod)
{
    // A modifier has one kind, so at most one of the two getters writes. The box is then limited
    // as a whole, with its unchanged half too.
    if (mod.getPos(box.x, box.y) || mod.getDim(box.width, box.height))
        box = LimitedBox(box.x, box.y, box.width, box.height);
}

wxRect WithPen(const wxRect& outline, const TRV_Pen_t& pen)
{
    // Half of the pen lies outside the outline: a width of 5 adds 2 pixels on each side, a width
    // of 1 adds none. The cap is the one that PaintPen uses, so the area matches what is drawn.
    return wxRect(outline).Inflate(std::min(pen.GetWidth(), kWidestPen) / 2);
}

bool IsPenChange(const DrObjModBase& mod)
{
    // Relies on the four pen kinds having consecutive numbers, 6 to 9. A new kind numbered between
    // them would count as a pen change.
    return mod.getType() >= DrObjModLinePen::kType && mod.getType() <= DrObjModLinePenStyle::kType;
}

void ModifyPen(TRV_Pen_t& pen, const DrObjModBase& mod)
{
    wxColour colour;
    int number = 0;
    if (mod.getLinePen(pen))
        return;
    if (mod.getLinePenCol(colour))
        pen.SetColour(colour);
    else if (mod.getLinePenWidth(number))
        pen.SetWidth(number);
    else if (mod.getLinePenStyle(number))
        pen.SetStyle(static_cast<wxPenStyle>(number));
}

void ModifyBrush(TRV_Brush_t& brush, const DrObjModBase& mod)
{
    wxColour colour;
    int style = 0;
    if (mod.getFillBrush(brush))
        return;
    if (mod.getFillBrushCol(colour))
        brush.SetColour(colour);
    else if (mod.getFillBrushStyle(style))
        brush.SetStyle(style);
}

// For shapes without a fill. The brush of the context is neither set here nor reset at the end.
DrObjTools::DrObjTools(wxDC& dc, const TRV_Pen_t& pen) : m_dc(dc), m_fills(false)
{
    dc.SetPen(PaintPen(pen));
}

DrObjTools::DrObjTools(wxDC& dc, const TRV_Pen_t& pen, const TRV_Brush_t& brush) : m_dc(dc), m_fills(true)
{
    dc.SetPen(PaintPen(pen));
    dc.SetBrush(PaintBrush(brush));
}

// Runs when Draw returns. The tools must therefore be a named local: a temporary would take the
// pen away again before the shape is drawn.
DrObjTools::~DrObjTools()
{
    m_dc.SetPen(wxNullPen);
    if (m_fills)
        m_dc.SetBrush(wxNullBrush);
}

DrObjRect::DrObjRect(int x, int y, int w, int h, const TRV_Brush_t& brush, const TRV_Pen_t& pen)
    : m_box(LimitedBox(x, y, w, h)), m_brush(brush), m_pen(pen)
{
}

void DrObjRect::Draw(wxDC& dc) const
{
    const DrObjTools tools(dc, m_pen, m_brush);
    dc.DrawRectangle(m_box);
}

void DrObjRect::Modify(const DrObjModBase& mod)
{
    ModifyBox(m_box, mod);
    ModifyPen(m_pen, mod);
    ModifyBrush(m_brush, mod);
}

wxRect DrObjRect::GetArea() const
{
    wxRect outline = m_box;
    // The tuples hold references, so the loop body changes the outline itself, first across and
    // then down.
    for (auto [from, length] : {std::tie(outline.x, outline.width), std::tie(outline.y, outline.height)})
        if (length < 0) { // drawn towards the left or the top
            // With x 10 and width -5 this gives x 4 and width 7, that is the pixels 4 to 10. The
            // order matters, since the start needs the length while it is still negative.
            from += length - 1;
            length = 2 - length;
        }
    return WithPen(outline, m_pen);
}

wxRect DrObjRect::Inside() const
{
    // A frame of 2 turns a width of 100 into 96. A frame thicker than half the box gives a
    // negative size: 10 wide with a frame of 6 becomes -2.
    const int frame = LimitedPixel(m_pen.GetWidth());
    return {m_box.x + frame, m_box.y + frame, m_box.width - 2 * frame, m_box.height - 2 * frame};
}

DrObjRoundedRect::DrObjRoundedRect(int x, int y, int w, int h, int radius, const TRV_Brush_t& brush,
                                   const TRV_Pen_t& pen)
    : DrObjRect(x, y, w, h, brush, pen), m_radius(radius)
{
}

void DrObjRoundedRect::Draw(wxDC& dc) const
{
    const DrObjTools tools(dc, m_pen, m_brush);
    // With any other the toolkit's arcs cross.
    const int largest = std::max(std::min(m_box.width, m_box.height) / 2, 0);
    // A box of 40 by 20 limits a radius of 15 to 10. A negative radius becomes 0, because the
    // toolkit would read it as a proportion of the box. The member keeps its value, so a box that
    // grows later gets its full radius back.
    dc.DrawRoundedRectangle(m_box, std::clamp(m_radius, 0, largest));
}

void DrObjRoundedRect::Modify(const DrObjModBase& mod)
{
    mod.getRadius(m_radius);
    DrObjRect::Modify(mod);
}

DrObjText::DrObjText(int x, int y, int w, int h, int align, const wxString& text, const wxFont& font,
                     const wxColour& colour, bool enabled)
    : m_box(LimitedBox(x, y, w, h)), m_align(align), m_text(text), m_font(font), m_colour(colour),
      m_enabled(enabled)
{
}

void DrObjText::Draw(wxDC& dc) const
{
    // Drawing a text takes long: where only the edge of its item is painted it is left out.
    if (m_text.empty() || !Reaches(GetArea(), dc))
        return;
    wxString text = m_text;
    // The 4 pixels are the margin of 2 at each side. The text itself is therefore drawn at x + 2
    // below.
    wxSize size = GetExtent().size + wxSize(4, 0);
    // A text wider than its box starts at the left edge whatever its alignment, and 2 pixels of
    // margin come first. That leaves the box width less 2 for its characters.
    if (m_protectsNumbers && size.x > m_box.width && CutsNumber(dc, m_font, text, m_box.width - 2)) {
        // Kept at 1 or more because it is a divisor. With a "#" of 8 pixels, a box 50 wide gets 46
        // / 8 = 5 of them. Even the narrowest box gets one.
        const int width = std::max(TextExtent::Of("#", m_font).size.x, 1);
        text = wxString('#', std::max((m_box.width - 4) / width, 1));
        size = TextExtent::Of(text, m_font).size + wxSize(4, 0);
    }
    const auto [x, y] = GetPlace(size);
    // The light copy lies one pixel to the right and below, and must come first so that the grey
    // text covers it.
    if (!m_enabled)
        DrawTextLine(dc, text, m_font, {212, 212, 212}, {x + 3, y + 1});
    DrawTextLine(dc, text, m_font, m_enabled ? m_colour : wxColour(118, 118, 118), {x + 2, y});
}

wxRect DrObjText::GetArea() const
{
    if (m_text.empty())
        return {};
    // The ink is the part that gets coloured, relative to where the text starts. It can differ
    // from the size, which is what the placing goes by.
    const auto& [size, ink] = GetExtent();
    const auto [x, y] = GetPlace(size + wxSize(4, 0));
    wxRect area(x + 2 + ink.x, y + ink.y, ink.width, ink.height);
    if (!m_enabled)
        area.Union({area.x + 1, area.y + 1, area.width, area.height}); // its light edge
    // Which of the two Draw shows is decided there with the context at hand, so the area has to
    // cover both.
    if (m_protectsNumbers)
        area.Union({m_box.x, y, std::max(m_box.width, size.x + 4), size.y}); // where the "#" would stand
    return area;
}

const TextExtent& DrObjText::GetExtent() const
{
    // Measured on first use and kept until Modify changes the text or the font. The reference is
    // valid only until then.
    if (!m_extent)
        m_extent = TextExtent::Of(m_text, m_font);
    return *m_extent;
}

wxPoint DrObjText::GetPlace(const wxSize& size) const
{
    // In a box 100 wide at 0, a text of 30 starts at 0, 35 or 70. One that is too wide starts at
    // the left edge in each case, so its beginning stays in the box.
    int x = m_box.x;
    if (m_align == kAlignCenter)
        x = Centred(m_box.x, m_box.width, size.x);
    else if (m_align == kAlignRight)
        x += std::max(m_box.width - size.x, 0);
    return {x, Centred(m_box.y, m_box.height, size.y)};
}

void DrObjText::Modify(const DrObjModBase& mod)
{
    ModifyBox(m_box, mod);
    // These kinds can alter the measure, so the kept extent goes. A colour alone, set below,
    // leaves it valid.
    if (mod.getTextStyle(m_font, m_colour) || mod.getTextFont(m_font) || mod.getText(m_text))
        m_extent.reset();
    mod.getTextCol(m_colour);
    mod.getTextAlign(m_align);
    mod.getState(m_enabled);
}

void DrObjText::GetTextSize(int& width, int& height) const
{
    wxScreenDC screen;
    screen.SetFont(m_font);
    screen.GetTextExtent(m_text, &width, &height);
    // The same margin that Draw adds, so a box of this width holds the text.
    width += 4;
}

DrObjImage::DrObjImage(int x, int y, int w, int h, const wxImage& image, bool useMask, bool autoScale,
                       bool enabled)
    : m_box(LimitedBox(x, y, w, h)), m_image(image), m_useMask(useMask), m_autoScale(autoScale),
      m_enabled(enabled)
{
    // Draw uses nothing but the fitted bitmap, so it has to exist from the start.
    RescaleImage();
}

void DrObjImage::Draw(wxDC& dc) const
{
    if (m_bitmap)
        dc.DrawBitmap(*m_bitmap, GetArea().GetPosition(), m_useMask);
}

wxRect DrObjImage::GetArea() const
{
    if (!m_bitmap)
        return {};
    const wxSize size = m_bitmap->GetSize();
    return {{Centred(m_box.x, m_box.width, size.x), Centred(m_box.y, m_box.height, size.y)}, size};
}

void DrObjImage::Modify(const DrObjModBase& mod)
{
    // All that the bitmap depends on besides the image itself. The position is left out, so moving
    // an item doesn't scale it again. The tuple holds copies, which is why it can be compared
    // after the changes.
    const auto look = [this] { return std::tuple(m_box.width, m_box.height, m_autoScale, m_enabled); };
    const auto before = look();
    ModifyBox(m_box, mod);
    mod.getAutoScale(m_autoScale);
    mod.getState(m_enabled);
    if (mod.getImage(m_image) || look() != before)
        RescaleImage();
}

void DrObjImage::Read(DrObjReadBase& query) const
{
    if (query.getType() != DrObjReadImageSize::kType)
        return;
    // An answer is given even without a bitmap, so the asker never works with stale numbers.
    if (m_bitmap)
        query.setSize(m_bitmap->GetWidth(), m_bitmap->GetHeight());
    else
        query.setSize(0, 0);
}

void DrObjImage::RescaleImage()
{
    // Starts from the full image each time, so shrinking a box and enlarging it again loses no
    // detail.
    m_bitmap = FitPicture(m_image, m_box.GetSize(), m_autoScale, m_enabled);
}

DrObjTRect::DrObjTRect(int x, int y, int w, int h, int align, const TRV_Brush_t& brush, const TRV_Pen_t& pen,
                       const wxString& text, const wxFont& font, const wxColour& colour, bool enabled)
    : DrObjRect(x, y, w, h, brush, pen), m_text(x, y, w, h, align, text, font, colour, enabled)
{
    Place(m_text, Inside());
}

void DrObjTRect::Draw(wxDC& dc) const
{
    DrObjRect::Draw(dc);
    m_text.Draw(dc);
}

wxRect DrObjTRect::GetArea() const
{
    // The text isn't clipped and may stick out of the rectangle, so both areas count.
    return DrObjRect::GetArea().Union(m_text.GetArea());
}

wxRect DrObjTRect::GetAreaOf(const DrObjModBase& mod) const
{
    return IsTextChange(mod) ? m_text.GetArea() : GetArea();
}

void DrObjTRect::Modify(const DrObjModBase& mod)
{
    // The alignment stays that of the constructor.
    if (mod.getType() != DrObjModTextAlign::kType)
        m_text.Modify(mod);
    // Must come before Inside is read below. On a move or a new size the text has just taken over
    // the outer box, and Place puts it back inside the frame.
    DrObjRect::Modify(mod);
    // A frame that its line type hides for a while must not move the text.
    if (IsOneOf<DrObjModPos, DrObjModDim, DrObjModLinePen, DrObjModLinePenWidth>(mod))
        Place(m_text, Inside());
}

DrObjTIRect::DrObjTIRect(int x, int y, int w, int h, int align, int layout, const TRV_Brush_t& brush,
                         const TRV_Pen_t& pen, const wxString& text, const wxFont& font,
                         const wxColour& textColour, const wxImage& image, bool useMask, bool autoScale,
                         bool enabled)
{
    Init(x, y, w, h, align, layout, brush, pen, text, font, textColour, image, useMask, autoScale, enabled);
}

// Replaces all three parts, so a setting made by ProtectNumbers is lost and must be made again
// afterwards.
void DrObjTIRect::Init(int x, int y, int w, int h, int align, int layout, const TRV_Brush_t& brush,
                       const TRV_Pen_t& pen, const wxString& text, const wxFont& font,
                       const wxColour& textColour, const wxImage& image, bool useMask, bool autoScale,
                       bool enabled)
{
    m_layout = layout;
    m_rect = DrObjRect(x, y, w, h, brush, pen);
    m_text = DrObjText(x, y, w, h, align, text, font, textColour, enabled);
    m_image = DrObjImage(x, y, 0, 0, image, useMask, autoScale, enabled); // scaled once it has its size
    Arrange();
}

void DrObjTIRect::Draw(wxDC& dc) const
{
    // The order is the stacking: the fill lies at the bottom and the text on top of the image.
    m_rect.Draw(dc);
    if (m_layout != kLayoutTextOnly)
        m_image.Draw(dc);
    if (m_layout != kLayoutImageOnly)
        m_text.Draw(dc);
}

wxRect DrObjTIRect::GetArea() const
{
    wxRect area = m_rect.GetArea();
    // The conditions must stay those of Draw. A hidden part still has a box, and counting it would
    // enlarge the area for nothing.
    if (m_layout != kLayoutTextOnly)
        area.Union(m_image.GetArea());
    if (m_layout != kLayoutImageOnly)
        area.Union(m_text.GetArea());
    return area;
}

wxRect DrObjTIRect::GetAreaOf(const DrObjModBase& mod) const
{
    return ChangesTextOnly(mod) ? m_text.GetArea() : GetArea();
}

// A text beside, above or below the image moves it.
bool DrObjTIRect::ChangesTextOnly(const DrObjModBase& mod) const
{
    // Relies on the order of DrObjLayout: up to this value text and image each get the whole
    // inside, and after it the size of the text decides where the image goes.
    return IsTextChange(mod) && m_layout <= kLayoutTextInplace;
}

void DrObjTIRect::Modify(const DrObjModBase& mod)
{
    m_rect.Modify(mod);
    m_text.Modify(mod);
    // A size is that of the whole item: the image would be scaled for it in vain.
    if (mod.getType() != DrObjModDim::kType)
        m_image.Modify(mod);
    // Must come before the test below, which has to judge by the new layout.
    mod.getMixMode(m_layout);
    // These move nothing, not even the line type that hides the frame.
    if (!ChangesTextOnly(mod) &&
        !IsOneOf<DrObjModLinePenCol, DrObjModLinePenStyle, DrObjModFillBrush, DrObjModFillBrushCol,
                 DrObjModFillBrushStyle, DrObjModTextCol, DrObjModState>(mod))
        Arrange();
}

// Gives text and image their boxes inside the frame. The image gets its size first, because beside
// a text the width of the fitted bitmap is needed to place both.
void DrObjTIRect::Arrange()
{
    const wxRect inside = m_rect.Inside();
    wxRect text = inside, image = inside;
    const bool isBeside = m_layout == kLayoutTextLeft || m_layout == kLayoutTextRight;
    const bool isStacked = m_layout == kLayoutTextTop || m_layout == kLayoutTextBottom;
    if (isBeside || isStacked)
        m_text.GetTextSize(text.width, text.height);

    // The two share the height with a gap of 1. If the inside is 100 high and the text 20, the
    // image gets 79. It starts at 21 below the text, or the text starts at 80 below the image. A
    // text that is too high leaves the image 0.
    if (isStacked) {
        text.width = inside.width;
        image.height = std::max(inside.height - 1 - text.height, 0);
        if (m_layout == kLayoutTextTop)
            image.y += text.height + 1;
        else
            text.y += image.height + 1;
    }
    m_image.Modify(DrObjModDim(image.width, image.height));

    if (isBeside) {
        text.height = inside.height;
        int width = 0, height = 0;
        DrObjReadImageSize size(width, height);
        m_image.Read(size);
        // The image part keeps the whole room, so that the next image finds it. It shows its bitmap in the
        // middle: this shifts the bitmap to the left edge.
        image.x = inside.x - Centred(0, inside.width, width);
        // With the inside at 10, 100 wide, and a bitmap of 30, image.x is 10 - 35 = -25, and
        // centring brings the bitmap back to 10. A text of 40 on the left moves the bitmap to 51;
        // one on the right starts at 41.
        if (m_layout == kLayoutTextLeft)
            image.x += text.width + 1;
        else
            text.x += width + 1;
        // GetRight is the last pixel inside, so 1 is added to get the end. The text box stops at
        // the frame even if the text is longer.
        text.width = std::min(text.width, inside.GetRight() + 1 - text.x);
    }
    Place(m_image, image);
    Place(m_text, text);
}
