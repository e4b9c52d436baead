/*
 * Turns calls with typed values into the comma-separated command texts of an item painter. Each
 * value becomes text when its ItemValue is made, ItemText joins name, kind and values, and
 * DoCommand sends the result at once. Nothing is remembered here, so the painter alone knows which
 * items exist. The painter must outlive the canvas and can't be null.
 */
#include "widgets/item_canvas.h"

#include "foundation/data_typ.h"
#include "foundation/utils.h"
#include "widget/widget_base.h"
#include "widgets/item_names.h"

namespace {

std::string OneField(const std::string& word)
{
    // A word with a comma is taken for a colour: "255,128,0" becomes "0xff8000" and fills one
    // field instead of three.
    if (word.find(cValListSep) == std::string::npos)
        return word;
    int red = 0, green = 0, blue = 0;
    DtColor::StrToValue(word, red, green, blue);
    return DtColor::ValueToStr(red, green, blue);
}

std::string ItemText(const std::string& name, const char* kind, ItemCanvas::Values values)
{
    // The name goes in unchecked, so it must not hold a comma. An item "a" with the values 3 and 4
    // gives "a,kind,3,4".
    std::string text = name + cValListSep + kind;
    for (const ItemValue& value : values)
        text += cValListSep + value.text;
    return text;
}

} // namespace

ItemValue::ItemValue(int number) : text(DtInt::ValueToStr(number)) {}
ItemValue::ItemValue(double number) : text(DtDouble::ValueToStr(number)) {}
ItemValue::ItemValue(const char* word) : text(OneField(word)) {}
ItemValue::ItemValue(const std::string& word) : text(OneField(word)) {}
// Places don't go through OneField: their commas separate fields and have to stay.
ItemValue::ItemValue(const Point& pos) : text(pos.GetString()) {}
ItemValue::ItemValue(const Dim& dim) : text(dim.GetString()) {}
ItemValue::ItemValue(const Rect& rect) : text(rect.GetString()) {}

std::string ReadColour(FieldReader& fields)
{
    // Declarators are evaluated from left to right, so red is read first. As arguments of one call
    // the three reads could come in any order.
    const int red = fields.Int(), green = fields.Int(), blue = fields.Int();
    return DtColor::ValueToStr(red, green, blue);
}

void ItemCanvas::Add(const std::string& name, const char* type, Values values, const std::string& shownText)
{
    m_painter->DoCommand(nItemPainterAddItem, ItemText(name, type, values));
    // Sent separately and after the item exists, because a shown text may hold commas, which
    // ItemValue would read as a colour.
    if (!shownText.empty())
        SetText(name, shownText);
}

void ItemCanvas::Modify(const std::string& name, const char* modifier, Values values)
{
    m_painter->DoCommand(nItemPainterModifyItem, ItemText(name, modifier, values));
}

void ItemCanvas::ModifyAsTold(const std::string& name, const char* modifier, const std::string& values)
{
    m_painter->DoCommand(nItemPainterModifyItem, name + cValListSep + modifier + cValListSep + values);
}

void ItemCanvas::SetText(const std::string& name, const std::string& shownText)
{
    ModifyAsTold(name, nItemPainterModText, shownText); // the painter takes the rest of the command whole
}

void ItemCanvas::Remove(const std::string& name)
{
    m_painter->DoCommand(nItemPainterRemoveItem, name);
}

void ItemCanvas::Clear()
{
    m_painter->DoCommand(nItemPainterRemoveAll, "");
}

void ItemCanvas::ToFront(const std::string& name)
{
    m_painter->DoCommand(nItemPainterItemToFront, name);
}

void ItemCanvas::ToBack(const std::string& name)
{
    m_painter->DoCommand(nItemPainterItemToBack, name);
}

void ItemCanvas::Set(const std::string& attribute, const std::string& value)
{
    m_painter->PropSet(attribute, value);
}

std::string ItemCanvas::Get(const std::string& attribute) const
{
    std::string value;
    m_painter->PropGet(attribute, value);
    return value;
}
