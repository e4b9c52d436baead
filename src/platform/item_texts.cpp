#include "platform/item_texts.h"

#include "foundation/logger.h"
#include "foundation/prop_dt.h"
#include "platform/item_fields.h"
#include "platform/wexDrObjs.h"
#include "widgets/item_names.h"

#include <algorithm>
#include <span>
#include <string_view>
#include <type_traits>

namespace {

// Permitted numbers of fields, one bit for each.
constexpr unsigned Exactly(int count)
{
    return 1u << count;
}
constexpr unsigned AtLeast(int count)
{
    return ~0u << count;
}
constexpr unsigned kWhole = 0; // the text is one value, whatever it holds

struct TextShape
{
    std::string_view name;
    unsigned counts;
    const char* complaint = nullptr; // "@" stands for the text; null says nothing
};

// False after the complaint.
bool Fits(const TextShape& shape, const ItemFields& fields, const std::string& text)
{
    if (shape.counts == kWhole || shape.counts >> std::min(fields.Count(), 31) & 1)
        return true;
    if (shape.complaint)
        ErrLog() << ReplaceAll(shape.complaint, "@", text) << endl;
    return false;
}

struct ItemType : TextShape
{
    // Without fields it makes the plain item.
    DrObjBase* (*create)(ItemFields& fields, bool enabled);
};

struct Modifier : TextShape
{
    DrObjModBase* (*create)(ItemFields& value);
};

template <class Row>
const Row* Find(std::span<const Row> rows, std::string_view name)
{
    const auto row = std::ranges::find(rows, name, &Row::name);
    return row == rows.end() ? nullptr : &*row;
}

int Origin(const std::string& word)
{
    return word == nOriginLeftTop    ? DrObjPointList::kLeftTop
           : word == nOriginLeftBot  ? DrObjPointList::kLeftBottom
           : word == nOriginRightTop ? DrObjPointList::kRightTop
                                     : DrObjPointList::kRightBottom;
}

// Here and below, braces around the values read the fields from left to right.
struct FramedText
{
    int x, y, w, h;
    TRV_Brush_t fill;
    TRV_Pen_t pen;
    wxString text;
    wxFont font;
    wxColour colour;

    static FramedText Read(ItemFields& f)
    {
        return {f.Int(), f.Int(), f.Int(10), f.Int(10), f.Fill(), f.Pen(), f.WxText(), f.Font(), f.Colour()};
    }
};

DrObjBase* NewTRect(ItemFields& f, bool enabled)
{
    const auto [x, y, w, h, fill, pen, text, font, colour] = FramedText::Read(f);
    const int align = TextAlign(f.Text(), kAlignCenter);
    return new DrObjTRect(x, y, w, h, align, fill, pen, text, font, colour, enabled);
}

DrObjBase* NewITRect(ItemFields& f, bool enabled)
{
    const auto [x, y, w, h, fill, pen, text, font, colour] = FramedText::Read(f);
    const wxImage icon = f.Icon();
    const bool useMask = f.Flag(true), autoScale = f.Flag();
    const int align = TextAlign(f.Text(), kAlignCenter);
    const int layout = TextLayout(f.Text(), kLayoutImageOnly);
    return new DrObjTIRect(x, y, w, h, align, layout, fill, pen, text, font, colour, icon, useMask, autoScale,
                           enabled);
}

DrObjBase* NewPolygon(ItemFields& f, bool)
{
    const std::span points = f.Array<lpnt>();
    return new DrObjPolygon{points.data(), static_cast<int>(points.size()), f.Fill(), f.Pen()};
}

DrObjBase* NewPointList(ItemFields& f, bool)
{
    const int x = f.Int(), y = f.Int(), w = f.Int(10), h = f.Int(10);
    const std::span samples = f.Array<short>();
    const int origin = Origin(f.Text(nOriginLeftTop));
    return new DrObjPointList(x, y, w, h, static_cast<int>(samples.size()), origin, samples.data(), f.Pen());
}

DrObjBase* NewText(ItemFields& f, bool enabled)
{
    const int x = f.Int(), y = f.Int(), w = f.Int(10), h = f.Int(10);
    const wxString text = f.WxText();
    const wxFont font = f.Font();
    const wxColour colour = f.Colour();
    return new DrObjText(x, y, w, h, TextAlign(f.Text(), kAlignCenter), text, font, colour, enabled);
}

constexpr ItemType kItemTypes[] = {
    {{nItemPainterTypeCircle, Exactly(8),
      "XopItemPainter::AddCircle failed -> needs 8 parameters - default used"},
     [](ItemFields& f, bool) -> DrObjBase* {
         return new DrObjCircle{f.Int(), f.Int(), f.Int(10), f.Fill(), f.Pen()};
     }},
    {{nItemPainterTypeRect, Exactly(10),
      "XopItemPainter::AddRect failed(@) -> needs 10 parameters - default used"},
     [](ItemFields& f, bool) -> DrObjBase* {
         return new DrObjRect{f.Int(), f.Int(), f.Int(10), f.Int(10), f.Fill(f.Text()), f.Pen()};
     }},
    {{nItemPainterTypeTrect, Exactly(12) | Exactly(13),
      "XopItemPainter::AddTRect failed -> needs 12 or 13 parameters - default used"},
     NewTRect},
    {{nItemPainterTypeItrect, Exactly(15) | Exactly(17),
      "XopItemPainter::AddITRect failed -> needs 15 or 17 parameters - default used"},
     NewITRect},
    {{nItemPainterTypeEllipse, Exactly(10),
      "XopItemPainter::AddEllipse failed -> needs 10 parameters - default used"},
     [](ItemFields& f, bool) -> DrObjBase* {
         return new DrObjEllipse{f.Int(), f.Int(), f.Int(10), f.Int(10), f.Double(), f.Fill(), f.Pen()};
     }},
    {{nItemPainterTypeTriangle, Exactly(11),
      "XopItemPainter::AddTriangle failed -> needs 11 parameters - default used"},
     [](ItemFields& f, bool) -> DrObjBase* {
         return new DrObjTriangle{f.Int(),   f.Int(),   f.Int(10), f.Int(10),
                                  f.Int(20), f.Int(20), f.Fill(),  f.Pen()};
     }},
    {{nItemPainterTypePolygon, Exactly(7),
      "XopItemPainter::AddPolygon failed -> needs 7 parameters - default used"},
     NewPolygon},
    {{nItemPainterTypeImage, Exactly(7),
      "XopItemPainter::AddImage failed -> needs 7 parameters - default used"},
     [](ItemFields& f, bool enabled) -> DrObjBase* {
         return new DrObjImage{f.Int(),  f.Int(),      f.Int(10), f.Int(10),
                               f.Icon(), f.Flag(true), f.Flag(),  enabled};
     }},
    {{nItemPainterTypeLine, Exactly(7),
      "XopItemPainter::AddLine failed -> needs 7 parameters - default used"},
     [](ItemFields& f, bool) -> DrObjBase* {
         return new DrObjLine{f.Int(), f.Int(), f.Int(10), f.Int(10), f.Pen()};
     }},
    {{nItemPainterTypeCross, Exactly(6),
      "XopItemPainter::AddCross failed -> needs 6 parameters - default used"},
     [](ItemFields& f, bool) -> DrObjBase* {
         return new DrObjCross{f.Int(), f.Int(), f.Int(10), f.Pen()};
     }},
    {{nItemPainterTypeCrosshair, Exactly(6),
      "XopItemPainter::AddCrossHair failed -> needs 6 parameters - default used"},
     [](ItemFields& f, bool) -> DrObjBase* {
         if (!f.HasNext())
             return new DrObjCrossHair;
         return new DrObjCrossHair{f.Int(), f.Int(), f.Int(), f.Pen()};
     }},
    {{nItemPainterTypePointList, Exactly(10),
      "XopItemPainter::AddPointData failed -> needs 10 parameters - default used"},
     NewPointList},
    {{nItemPainterTypeText, Exactly(7) | Exactly(8),
      "XopItemPainter::AddText failed -> needs 7 or 8 parameters - default used"},
     NewText},
};

DrObjModBase* NewFillCol(ItemFields& f)
{
    std::string colour = f.Text();
    if (f.Count() == 4) // red, green, blue
        for (int i = 0; i < 2; ++i)
            colour += cValListSep + f.Text();
    return new DrObjModFillBrushCol(TRV_Color_t(PropDtColor::GetColor(colour), f.Text()));
}

DrObjModBase* NewFillBrush(ItemFields& f)
{
    const std::string colour = f.Text(), style = f.Text();
    return new DrObjModFillBrush(TRV_Brush_t(colour, style, f.Text()));
}

// A change that points to a lent array.
template <class Mod, class T>
DrObjModBase* NewArray(ItemFields& f)
{
    const std::span elements = f.Array<T>();
    return new Mod(elements.data(), static_cast<int>(elements.size()));
}

template <class Mod, int (*Number)(const std::string&)>
DrObjModBase* NewStyle(ItemFields& f)
{
    return new Mod(Number(f.Text()));
}

template <class T>
T Read(ItemFields& f)
{
    if constexpr (std::is_same_v<T, int>)
        return f.Int();
    else if constexpr (std::is_same_v<T, double>)
        return f.Double();
    else if constexpr (std::is_same_v<T, bool>)
        return f.Flag();
    else if constexpr (std::is_same_v<T, wxString>)
        return f.WxText();
    else if constexpr (std::is_same_v<T, wxColour>)
        return f.Colour();
    else if constexpr (std::is_same_v<T, wxFont>)
        return f.Font();
    else if constexpr (std::is_same_v<T, wxImage>)
        return f.Icon();
    else
        return f.Pen();
}

template <int type, class... Values>
DrObjModBase* ReadAll(ItemFields& f, std::type_identity<DrObjMod<type, Values...>>)
{
    return new DrObjMod<type, Values...>{Read<Values>(f)...};
}

// A change whose fields are its values.
template <class Mod>
DrObjModBase* New(ItemFields& f)
{
    return ReadAll(f, std::type_identity<Mod>());
}

constexpr Modifier kModifiers[] = {
    {{nItemPainterModPos, AtLeast(2)}, New<DrObjModPos>},
    {{nItemPainterModDim, AtLeast(2)}, New<DrObjModDim>},
    {{nItemPainterModLength, kWhole}, New<DrObjModLength>},
    {{nItemPainterModRotation, kWhole}, New<DrObjModRotation>},
    {{nItemPainterModRadius, kWhole}, New<DrObjModRadius>},
    {{nItemPainterModFillBrush, Exactly(2) | Exactly(3),
      "XopItemPainter::ModifyFillBrush(@) failed -> needs 2 or 3 parameters - ignored"},
     NewFillBrush},
    {{nItemPainterModFillCol, Exactly(2) | Exactly(4),
      "XopItemPainter::ModifyFillCol(@) failed -> needs 2 or 4 parameters - ignored"},
     NewFillCol},
    {{nItemPainterModFillStyle, kWhole}, NewStyle<DrObjModFillBrushStyle, PropFillStyle::StringToValue>},
    {{nItemPainterModLinePen, Exactly(3)}, New<DrObjModLinePen>},
    {{nItemPainterModLineCol, kWhole}, New<DrObjModLinePenCol>},
    {{nItemPainterModLineStyle, kWhole}, NewStyle<DrObjModLinePenStyle, PropLineType::StringToValue>},
    {{nItemPainterModLineWidth, kWhole}, New<DrObjModLinePenWidth>},
    {{nItemPainterModLineCoord, AtLeast(4)}, New<DrObjModLineDscr>},
    {{nItemPainterModTriangleCoord, Exactly(6)}, New<DrObjModTriangleDscr>},
    {{nItemPainterModPolygonCoord, Exactly(2)}, NewArray<DrObjModPolygonDscr, lpnt>},
    {{nItemPainterModText, kWhole}, New<DrObjModText>},
    {{nItemPainterModTextFont, kWhole}, New<DrObjModTextFont>},
    {{nItemPainterModTextStyle, Exactly(2)}, New<DrObjModTextStyle>},
    {{nItemPainterModTextCol, kWhole}, New<DrObjModTextCol>},
    {{nItemPainterModImage, kWhole}, New<DrObjModImage>},
    {{nItemPainterModState, kWhole}, New<DrObjModState>},
    {{nItemPainterModAutoScale, kWhole}, New<DrObjModImageAutoScale>},
    {{nItemPainterModPointData, Exactly(2)}, NewArray<DrObjModPointData, short>},
};

} // namespace

std::unique_ptr<DrObjBase> MakeItem(const std::string& type, const std::string& text, bool enabled)
{
    const auto* row = Find<ItemType>(kItemTypes, type);
    if (!row)
        return nullptr;
    ItemFields fields(text);
    if (Fits(*row, fields, text))
        return std::unique_ptr<DrObjBase>(row->create(fields, enabled));
    ItemFields none("");
    return std::unique_ptr<DrObjBase>(row->create(none, true));
}

std::unique_ptr<DrObjModBase> MakeItemChange(const std::string& modifier, const std::string& text)
{
    const auto* row = Find<Modifier>(kModifiers, modifier);
    if (!row)
        return nullptr;
    ItemFields value(text, row->counts == kWhole ? '\0' : cValListSep);
    return std::unique_ptr<DrObjModBase>(Fits(*row, value, text) ? row->create(value) : nullptr);
}
