/*
 * Paints the same words twice, once with the toolkit's own DrawText and once with DrawTextLine,
 * and demands that both pictures agree byte for byte. Sizes, font styles, two scales and unusual
 * characters are combined, and the shared draw step gives both sides the same paper, origin and
 * scale. The measured extent is compared at scale 1 only.
 */
#include "platform/text_line.h"
#include "support/test_window.h"

#include <gtest/gtest.h>

#include <wx/bitmap.h>
#include <wx/dcmemory.h>
#include <wx/font.h>

#include <algorithm>
#include <functional>

TEST(TextLine, IsMeasuredAndDrawnAsByTheToolkit)
{
    const wxColour colour(10, 100, 200, 200);
    for (const int size : {6, 9, 12, 18, 33})
        // The last one is in no font.
        for (const char* words : {"Hg", "fjf", "\u00c5ngstr\u00f6m 1.234", "\u2588 a_b", "\ue000"}) {
            SCOPED_TRACE(std::to_string(size) + ' ' + words);
            const wxFont font(wxFontInfo(size).Italic(size > 12).Underlined(size == 12));
            const wxString text = wxString::FromUTF8(words);
            const auto draw = [](double scale, const std::function<void(wxDC&)>& work) {
                wxBitmap paper(400, 90);
                wxMemoryDC dc(paper);
                dc.SetBackground(*wxWHITE_BRUSH);
                dc.Clear();
                // At scale 1 the text's (30, 20) lands on pixel (27, 18), at 0.7 on (18, 12).
                dc.SetDeviceOrigin(-3, -2);
                dc.SetUserScale(scale, scale);
                work(dc);
                // The bitmap has to leave the context before it is converted.
                dc.SelectObject(wxNullBitmap);
                return paper.ConvertToImage();
            };
            for (const double scale : {1.0, 0.7}) {
                const wxImage expected = draw(scale, [&](wxDC& dc) {
                    dc.SetFont(font);
                    dc.SetTextForeground(colour);
                    dc.DrawText(text, 30, 20);
                    if (scale == 1) {
                        EXPECT_EQ(TextExtent::Of(text, font).size, dc.GetTextExtent(text));
                    }
                });
                const wxImage drawn = draw(scale, [&](wxDC& dc) {
                    dc.SetPen(wxPen(*wxBLACK, 1, wxPENSTYLE_DOT));
                    dc.DrawLine(0, -50, 9, -50); // outside, but for what it leaves in the context
                    DrawTextLine(dc, text, font, colour, {30, 20});
                });
                // Two blank pictures would be equal too, so something must have been drawn.
                EXPECT_FALSE(InkOf(drawn, *wxWHITE).IsEmpty());
                EXPECT_TRUE(std::equal(drawn.GetData(), drawn.GetData() + 400 * 90 * 3, expected.GetData()));
            }
        }
}
