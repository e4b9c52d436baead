#pragma once

#include "foundation/data_typ.h"
#include "foundation/geometry.h"
#include "foundation/utils.h"
#include "foundation/wxplatform.h"

#include <optional>
#include <span>
#include <string>

// Reads the texts that describe drawing items. What a text doesn't give is black for lines and writing, white
// for areas.
//
// A value that may hold "," itself, such as the colour "255,0,0", is read whole: ItemFields(text, '\0').
class ItemFields : public FieldReader
{
public:
    using FieldReader::FieldReader;

    // Colours are names or values. An alpha text that is empty, or no number from 0 to 255, is opaque.
    wxColour Colour(const std::string& alpha = "");
    TRV_Pen_t Pen();                                 // colour, line type, width
    TRV_Brush_t Fill(const std::string& alpha = ""); // colour, fill style
    wxFont Font();                                   // by its name in the font pool
    wxImage Icon();                                  // by its name in the icon pool; none without a pool
    wxString WxText();                               // as it stands
    bool Flag(bool otherwise = false);
    std::optional<Rect> Box(); // x, y, width, height; none unless there are four more fields

    // Address and number of elements. Only an array that the sender lends meanwhile is read, see BufferLoan.
    template <class T>
    std::span<const T> Array()
    {
        void* address = nullptr;
        DtAdr::StrToValue(Text(), address);
        const int count = Int();
        const T* first = LentBuffer<T>(address, count);
        return first ? std::span(first, count) : std::span<const T>();
    }
};
