#pragma once

#include "foundation/geometry.h"

#include <initializer_list>
#include <string>

class FieldReader;
class WidgetBase;

// One value of a drawing item, or the numbers of a place. The painter splits its texts at each ",", so no
// word holds one: it can only be a colour "r,g,b", which becomes "0xrrggbb".
struct ItemValue
{
    ItemValue(int number);
    ItemValue(double number);
    ItemValue(const char* word);
    ItemValue(const std::string& word);
    ItemValue(const Point& pos);
    ItemValue(const Dim& dim);
    ItemValue(const Rect& rect);

    std::string text;
};

// The colour that stands in the next three fields.
std::string ReadColour(FieldReader& fields);

// The item painter that is a part of a composite widget: all that the composite shows on it goes through
// here.
//
// The painter has a new and empty window each time the composite is activated, and none before
// OnPostActivate: until then it takes attributes, but no items.
class ItemCanvas
{
public:
    using Values = std::initializer_list<ItemValue>;

    explicit ItemCanvas(WidgetBase* painter) : m_painter(painter) {}

    // An item of an "IP_TYPE_" with its values in order. A text to be shown is none of them: it stays empty
    // there and follows at the end.
    void Add(const std::string& name, const char* type, Values values, const std::string& shownText = "");
    void Modify(const std::string& name, const char* modifier, Values values); // an "IP_MOD_"
    // The same with the values of a command, as they stand.
    void ModifyAsTold(const std::string& name, const char* modifier, const std::string& values);
    void SetText(const std::string& name, const std::string& shownText);
    void Remove(const std::string& name);
    void Clear();
    void ToFront(const std::string& name);
    void ToBack(const std::string& name); // the background image stays behind it

    // Attributes of the painter, and its commands for the whole picture.
    void Set(const std::string& attribute, const std::string& value);
    std::string Get(const std::string& attribute) const;

private:
    WidgetBase* const m_painter; // not owned
};
