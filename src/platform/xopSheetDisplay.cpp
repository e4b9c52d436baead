/*
 * Shows a sheet fitted into the window, with named rectangles and crosshairs on it, and reports
 * presses, moves and real changes of the sheet's place. Commands arrive as text, are stored per
 * item in sheet units, and ShowItem converts them to pixels through m_geometry. FitSheet renews
 * that geometry from window size, sheet dimension and border, and then has the items shown again.
 * The window owns the drawn items, while XopSheetDisplay keeps the descriptions they are derived
 * from, so the two must be changed together.
 */
#include "foundation/name_map.h"
#include "foundation/names.h"
#include "foundation/prop_dt.h"
#include "platform/item_fields.h"
#include "platform/looks.h"
#include "platform/real_widgets.h"
#include "platform/sheet_geometry.h"
#include "platform/wexDrObjs.h"
#include "platform/wexItemPainter.h"
#include "platform/widget_evt_gen.h"
#include "platform/xop.h"
#include "widgets/class_table.h"

#include <utility>

namespace {

// The sheet is an item of the window like the others, but not in m_items: ShowAllItems passes it
// over, and FitSheet places it.
constexpr char kSheet[] = "SheetSheetRect";

class PlatformWxSheetDisplay : public wexItemPainter
{
public:
    // The lambda keeps its own copy of owner. Codes other than these three are dropped.
    PlatformWxSheetDisplay(wxWindow* parent, const XopOwner& owner)
        : wexItemPainter(parent), m_press(this, [owner](int code) {
              if (code == WidgetEvtGen::Pressed)
                  owner.Trigger(CbGuiSelected);
              else if (code == WidgetEvtGen::Moved)
                  owner.Trigger(CbGuiMoved);
              else if (code == WidgetEvtGen::Released)
                  owner.Trigger(CbGuiReleased);
          })
    {
    }

    void SetRefreshEnabled(bool on) { EnableRefresh(on); }

    WidgetEvtGen m_press;
};

// Without a name there is none, not even the pool's own for that.
wxImage Icon(const std::string& name)
{
    return name.empty() ? wxImage() : PoolIcon(name);
}

// Keeps the place of the sheet from one window to the next: "CB_RESIZED" tells real changes only. Items go
// with their window, and whoever has sent them sends them again.
class XopSheetDisplay : public Xop<PlatformWxSheetDisplay, XopSheetDisplay>
{
public:
    explicit XopSheetDisplay(WidgetBase* widget);

    // Attributes

    void SetSheetDim(const std::string& text)
    {
        m_sheetDim.SetString(text);
        ProcessDimChanges();
    }

    // It may take down the window or the widget: nothing comes after it.
    void ProcessDimChanges()
    {
        // The geometry is renewed before the callback, so a handler that asks for the pixel
        // dimension gets the new one.
        if (FitSheet())
            TriggerCallback(CbGuiResized);
    }

    void SetSheetImage(const datacont* image)
    {
        // An image that is not Ok has no size to ask for, so it counts as 0 by 0.
        const auto size = [this] { return m_sheetImage.IsOk() ? m_sheetImage.GetSize() : wxSize(); };
        const wxSize before = size();
        m_sheetImage = TRV_Image_t(image);
        // An image of the same size skips the fit. The image is no input of the fit itself, so the
        // callback follows only if window, sheet dimension or border has changed the geometry
        // since the last one.
        const bool isResized = size() != before && FitSheet();
        // The item gets its image before the callback, after which the window may be gone.
        GetWindow()->ItemModify(kSheet, DrObjModImage(m_sheetImage), true);
        if (isResized)
            TriggerCallback(CbGuiResized);
    }

    void SetOutsideIcon(SheetSide side, const std::string& name)
    {
        (side == SheetSide::Left ? m_leftIcon : m_rightIcon) = Icon(name);
        // Items shown as marks hold the old icon until ShowItem chooses again.
        ShowAllItems();
    }

    void SetMarksOutside(bool on)
    {
        m_marksOutside = on;
        ShowAllItems();
    }

    void SetRectsCentred(bool on)
    {
        m_rectsCentred = on;
        ShowAllItems();
    }

    // The sheet itself moves when it is fitted next.
    void SetBorder(const std::string& text)
    {
        // MoveToBorder reads the border directly, so marks beside the sheet are placed anew at
        // once, still with the old geometry.
        DtInt::StrToValue(text, m_border);
        ShowAllItems();
    }

    void DoSetState(bool enabled)
    {
        // The window and its press generator keep separate states, so both are told.
        GetWindow()->SetEnabled(enabled);
        GetWindow()->m_press.SetEnabled(enabled);
    }

    // Where a point of the window lies on the sheet.
    std::string CalcPosOut(const Point& point) const
    {
        // The zoom is handed to the window alone and m_geometry is fitted without it. The point
        // therefore passes through the window's transform first.
        return m_geometry.ToSheet(GetWindow()->TransformX(point.x), GetWindow()->TransformY(point.y))
            .GetString();
    }

    const SheetGeometry& GetGeometry() const { return m_geometry; }
    using Xop::GetWindow;

    // Commands

    struct RectDscr
    {
        // These values stay as they were sent. ShowItem derives place and look from them each
        // time, so an item that was shown as a mark gets its own fill and line back.
        bool isCrosshair = false;
        Rect rect{10, 10, 20, 20}; // in sheet units
        wxImage icon;
        TRV_Brush_t brush;
        TRV_Pen_t pen;
    };

    // "name,type,x,y,width,height,icon,alpha,colour,fill style,colour,line type,line width,text,text colour"
    void AddItem(const std::string& text)
    {
        // Each read takes the next field, so the reads must keep the order of the format above.
        ItemFields fields(text);
        const std::string name = fields.Text(), type = fields.Text();
        RectDscr dscr;
        dscr.isCrosshair = type == "IT_CROSSHAIR";
        // An unknown type ends here, before the window or m_items is touched.
        if (!dscr.isCrosshair && type != "IT_RECT")
            return;
        // Braces evaluate from left to right, which the order of the fields needs; arguments of a
        // plain call would have no such order. "a,IT_RECT,5,6,40,30" gives the position 5,6 and
        // the size 40 by 30.
        dscr.rect = {fields.Int(10), fields.Int(10), fields.Int(20), fields.Int(20)};
        dscr.icon = Icon(fields.Text());
        // The inner Text() takes the alpha field before Fill starts to read.
        dscr.brush = fields.Fill(fields.Text());
        dscr.pen = fields.Pen();

        // Both kinds start at 0,0 without a size, since ShowItem below sets place and size.
        std::unique_ptr<DrObjBase> item;
        if (dscr.isCrosshair)
            item = std::make_unique<DrObjCrossHair>(0, 0, 0, dscr.pen);
        else
            item = std::make_unique<DrObjTIRect>(0, 0, 0, 0, kAlignCenter, kLayoutTextInplace, dscr.brush,
                                                 dscr.pen,
                                                 TRV_String_t(DtAutoMbText::GetText(fields.Literal(1))),
                                                 *wxNORMAL_FONT, *wxBLACK, dscr.icon, true, false, true);
        // If the window refuses the item, no description may be stored, or ShowAllItems would go
        // on changing an item that was not added.
        if (!GetWindow()->ItemAdd(name, std::move(item), true))
            return;
        // The assignment yields the stored description, so ShowItem works on the entry in m_items.
        // An entry already there under this name is replaced.
        ShowItem(name, m_items[name] = dscr);
    }

    void RemoveItem(const std::string& name)
    {
        // Description and drawn item go together; a description left behind would be shown again
        // at the next fit.
        m_items.erase(name);
        GetWindow()->ItemRemove(name);
    }

    // The text is the item's name and the values that the change reads, at least so many.
    void ModifyItem(const std::string& text, int values, void (*change)(RectDscr& item, ItemFields& values))
    {
        // The change edits the stored description, and ShowItem then passes it to the window, so
        // the edit outlasts the next fit. As a plain function pointer, the change can't capture
        // anything: what it needs must come from the fields.
        ItemFields fields(text);
        // The count includes the name. With 3 values required, "a,b,c" has 3 fields and is
        // dropped, while "a,b,c,d" has 4 and passes; with 0, the name alone is enough.
        if (fields.Count() <= values)
            return;
        const auto item = m_items.find(fields.Text());
        if (item == m_items.end())
            return;
        change(item->second, fields);
        ShowItem(item->first, item->second);
    }

    void ModifyItemFParam(const std::string& text)
    {
        // This only adds a message: the name and 3 values make 4 fields. ModifyItem does its own
        // count and drops a short text.
        if (ItemFields(text).Count() < 4)
            ErrLog() << "XopSheetDisplay::ModifyItemFParam failed -> needs 3 parameters - ignored" << endl;
        ModifyItem(text, 3, [](RectDscr& item, ItemFields& values) {
            // Colour and style are read into variables first, because the order in which the
            // arguments of the constructor call are evaluated is not fixed.
            const std::string colour = values.Text(), style = values.Text();
            item.brush = TRV_Brush_t(colour, style, values.Text());
        });
    }

    void ModifyItemText(const std::string& text)
    {
        ItemFields fields(text);
        const std::string name = fields.Text();
        // A name without a further field leaves the text alone. The text is not part of RectDscr
        // and ShowItem doesn't touch it, so it goes to the window directly.
        if (fields.HasNext())
            GetWindow()->ItemModify(name,
                                    DrObjModText(TRV_String_t(DtAutoMbText::GetText(fields.Literal(0)))));
    }

    void RectToBack(const std::string& name)
    {
        // The item goes behind the sheet first, then the sheet behind the item. Without the second
        // step the sheet would cover it.
        GetWindow()->ItemToBack(name);
        GetWindow()->ItemToBack(kSheet);
    }

    void SetZoomRect(const std::string& text)
    {
        // Without a readable box the present zoom stays. The box is kept in sheet units so that
        // FitSheet can convert it again when the geometry changes.
        if (const auto rect = ItemFields(text).Box()) {
            m_zoomed = *rect;
            GetWindow()->SetZoomRect(m_geometry.ToPixels(m_zoomed));
        }
    }

protected:
    bool OnCreate() override
    {
        if (!Xop::OnCreate())
            return false;
        // The descriptions and the zoom belonged to the former window. Geometry, sheet dimension
        // and image are kept.
        m_items.clear();
        m_zoomed = {};
        // It gets its place with the window's size.
        const TRV_Pen_t outline(*wxBLACK, SheetGeometry::kOutline, wxPENSTYLE_SOLID);
        GetWindow()->ItemAdd(kSheet,
                             std::make_unique<DrObjTIRect>(0, 0, 0, 0, kAlignCenter, kLayoutImageOnly,
                                                           *wxWHITE_BRUSH, outline, "", *wxNORMAL_FONT,
                                                           *wxBLACK, m_sheetImage, true, true, true),
                             false);
        return true;
    }

private:
    // True if the sheet has moved.
    bool FitSheet()
    {
        const wxSize window = GetWindow()->GetSize();
        // Stores the new geometry and hands back the old one for the comparison below.
        const SheetGeometry before =
            std::exchange(m_geometry, SheetGeometry::Fit({window.x, window.y}, m_sheetDim, m_border));
        const auto [pos, dim] = m_geometry.GetFrame();
        // Place, size and clipping are set before the comparison: in a new window the sheet item
        // starts without a size, even if the geometry is the same as in the last window.
        GetWindow()->ItemModify(kSheet, DrObjModPos(pos.x, pos.y));
        GetWindow()->ItemModify(kSheet, DrObjModDim(dim.w, dim.h));
        GetWindow()->SetClippingRect(m_geometry.GetItemArea(window.x));
        if (m_geometry == before)
            return false;
        // The window holds the zoom in pixels, which no longer fit after a change.
        if (m_zoomed.dim != Dim())
            GetWindow()->SetZoomRect(m_geometry.ToPixels(m_zoomed));
        ShowAllItems();
        return true;
    }

    void ShowAllItems()
    {
        for (const auto& [name, item] : m_items)
            ShowItem(name, item);
    }

    // An item beside the sheet may be shown as a mark: without fill and line, with the icon of its side.
    void ShowItem(const std::string& name, const RectDscr& item)
    {
        // The place of a rectangle is its centre or its corner. That of a crosshair is its centre, or the
        // corner of its box.
        const double shift = (item.isCrosshair ? 0.5 : 0) - (m_rectsCentred ? 0.5 : 0);
        // The shift is -0.5 for a centred rectangle and 0 for one placed by its corner, 0 for a
        // centred crosshair and 0.5 for one placed by the corner of its box.
        Rect place = m_geometry.ToPixels(item.rect, shift);
        // MoveToBorder works on place itself, so it must come before the position and size are
        // passed on.
        const SheetSide side =
            m_marksOutside ? m_geometry.MoveToBorder(place, !item.isCrosshair, m_border) : SheetSide::On;
        const bool isMark = side != SheetSide::On;
        const wxImage& markIcon = side == SheetSide::Left ? m_leftIcon : m_rightIcon;

        // Fill, line and image are set in both cases, since the item may have been a mark the last
        // time. A crosshair has one length and takes it from the width. Without an icon for its
        // side, a mark keeps the item's own.
        PlatformWxSheetDisplay& window = *GetWindow();
        window.ItemModify(name, DrObjModPos(place.pos.x, place.pos.y));
        if (item.isCrosshair)
            window.ItemModify(name, DrObjModLength(place.dim.w));
        else
            window.ItemModify(name, DrObjModDim(place.dim.w, place.dim.h));
        window.ItemModify(name, DrObjModFillBrush(isMark ? *wxTRANSPARENT_BRUSH : item.brush));
        window.ItemModify(name, DrObjModLinePen(isMark ? *wxTRANSPARENT_PEN : item.pen));
        window.ItemModify(name, DrObjModImage(isMark && markIcon.IsOk() ? markIcon : item.icon));
    }

    Dim m_sheetDim{1, 1};
    // Used twice: for fitting the sheet and for placing the marks beside it.
    int m_border = 20;
    SheetGeometry m_geometry;
    Rect m_zoomed; // the part that is enlarged, in sheet units; without a size, none
    bool m_marksOutside = false;
    bool m_rectsCentred = true;
    wxImage m_sheetImage, m_leftIcon, m_rightIcon;
    NameMap<RectDscr> m_items;
};

// The text of nDimension is not read, since FitSheet asks the window for its size.
constexpr XopSetter<XopSheetDisplay> kProps[] = {
    {nDimension, [](auto& sheet, auto&) { sheet.ProcessDimChanges(); }},
    {nSheetDisplaySheetDimension, [](auto& sheet, auto& text) { sheet.SetSheetDim(text); }},
    {nSheetDisplaySheetColor,
     [](auto& sheet, auto& text) {
         // The colour is kept in the item alone. OnCreate starts each new window with a white
         // sheet, until this is applied again.
         sheet.GetWindow()->ItemModify(kSheet, DrObjModFillBrushCol(ItemFields(text, '\0').Colour()));
     }},
    {nSheetDisplayIconOutsideLeft,
     [](auto& sheet, auto& name) { sheet.SetOutsideIcon(SheetSide::Left, name); }},
    {nSheetDisplayIconOutsideRight,
     [](auto& sheet, auto& name) { sheet.SetOutsideIcon(SheetSide::Right, name); }},
    {nSheetDisplayDelRectOutside, [](auto& sheet, auto& text) { sheet.SetMarksOutside(text == nYes); }},
    {nRectCenter, [](auto& sheet, auto& text) { sheet.SetRectsCentred(text == nYes); }},
    {nBorderSize, [](auto& sheet, auto& text) { sheet.SetBorder(text); }},
    {nState, [](auto& sheet, auto& text) { sheet.DoSetState(text == nEnabled); }},
};

constexpr XopDataSetter<XopSheetDisplay> kData[] = {
    {nSheetDisplaySheetImage, [](auto& sheet, auto* image) { sheet.SetSheetImage(image); }},
};

constexpr XopSetter<XopSheetDisplay> kComms[] = {
    {nSheetDisplayAddItem, [](auto& sheet, auto& text) { sheet.AddItem(text); }},
    {nSheetDisplayRemoveItem, [](auto& sheet, auto& name) { sheet.RemoveItem(name); }},
    {nSheetDisplayItemPos,
     [](auto& sheet, auto& text) {
         // No value is required here, so a name alone passes the count. The braces read x before
         // y.
         sheet.ModifyItem(text, 0, [](auto& item, auto& values) {
             item.rect.pos = {values.Int(10), values.Int(10)};
         });
     }},
    {nSheetDisplayItemDim,
     [](auto& sheet, auto& text) {
         sheet.ModifyItem(text, 0, [](auto& item, auto& values) {
             item.rect.dim = {values.Int(20), values.Int(20)};
         });
     }},
    {nSheetDisplayItemImage,
     [](auto& sheet, auto& text) {
         sheet.ModifyItem(text, 1, [](auto& item, auto& values) {
             // An empty name leaves the icon as it is, whereas in AddItem it means no icon.
             if (const std::string name = values.Text(); !name.empty())
                 item.icon = Icon(name);
         });
     }},
    {nSheetDisplayItemFill, [](auto& sheet, auto& text) { sheet.ModifyItemFParam(text); }},
    {nSheetDisplayItemLineColor,
     [](auto& sheet, auto& text) {
         sheet.ModifyItem(text, 1, [](auto& item, auto& values) { item.pen.SetColour(values.Colour()); });
     }},
    {nSheetDisplayItemLineType,
     [](auto& sheet, auto& text) {
         sheet.ModifyItem(text, 1, [](auto& item, auto& values) {
             // The cast needs the numbers of PropLineType to be those of wxPenStyle.
             item.pen.SetStyle(static_cast<wxPenStyle>(PropLineType::StringToValue(values.Text())));
         });
     }},
    {nSheetDisplayItemLineWidth,
     [](auto& sheet, auto& text) {
         sheet.ModifyItem(text, 1, [](auto& item, auto& values) { item.pen.SetWidth(values.Int()); });
     }},
    {nSheetDisplayItemText, [](auto& sheet, auto& text) { sheet.ModifyItemText(text); }},
    {nSheetDisplayItemToFront, [](auto& sheet, auto& name) { sheet.GetWindow()->ItemToFront(name); }},
    {nSheetDisplayItemToBack, [](auto& sheet, auto& name) { sheet.RectToBack(name); }},
    {nSheetDisplaySetZoomRect, [](auto& sheet, auto& text) { sheet.SetZoomRect(text); }},
};

constexpr XopGetter<XopSheetDisplay> kAnswers[] = {
    {nSheetDisplaySelectPosition,
     [](auto& sheet, auto& text) {
         // The generator's points are in window pixels, so both position answers go through
         // CalcPosOut to give sheet units.
         text = sheet.CalcPosOut(sheet.GetWindow()->m_press.GetPressPoint());
         return true;
     }},
    {nSheetDisplayActPosition,
     [](auto& sheet, auto& text) {
         text = sheet.CalcPosOut(sheet.GetWindow()->m_press.GetPresentPoint());
         return true;
     }},
    {nSheetDisplaySheetPixelDimension,
     [](auto& sheet, auto& text) {
         // The size in pixels of the same frame that FitSheet gives to the sheet item.
         text = sheet.GetGeometry().GetFrame().GetDimString();
         return true;
     }},
};

constexpr XopDscr<XopSheetDisplay> kSheetDisplay{
    .name = "XopSheetDisplay", .props = kProps, .comms = kComms, .answers = kAnswers, .data = kData};

// Defined down here because it needs kSheetDisplay, whose tables in turn need the complete class.
XopSheetDisplay::XopSheetDisplay(WidgetBase* widget) : Xop(widget, kSheetDisplay) {}

} // namespace

RealWidgetBase* RealSheetDisplay::create(WidgetBase* widget)
{
    return new XopSheetDisplay(widget);
}
