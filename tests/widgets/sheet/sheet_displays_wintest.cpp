#include "support/widget_window.h"
#include "widgets/class_table.h"
#include "widgets/sheet/werrordisplay.h"
#include "widgets/sheet/wposdisplay.h"

#include <gtest/gtest.h>

namespace {

constexpr WidgetClass kClasses[] = {{&LabelWidget, RealLabel::create},
                                    {&LineWidget, RealLine::create},
                                    {&ItemPainterWidget, RealItemPainter::create},
                                    {&PosDisplayWidget::Dscr, RealContainer::create},
                                    {&ErrorDisplayWidget::Dscr, RealContainer::create}};

const wxColour kRed(255, 0, 0), kBlue(0, 0, 255), kWhite(255, 255, 255);

datacont Picture(int width, int height, unsigned char blue)
{
    datacont picture;
    image_redef(&picture.picture, 3, width, height);
    for (std::size_t i = 0; i < picture.picture.pixels.size(); i += 3)
        picture.picture.pixels[i] = blue;
    return picture;
}

class SheetDisplays : public testing::Test
{
protected:
    SheetDisplays()
    {
        for (const WidgetClass& widgetClass : kClasses)
            pTheWidgetFactory->Register(widgetClass);
    }

    // A sheet of 300 by 200, drawn at 6,4 in 388 by 258 pixels.
    WidgetBase* MakePosDisplay()
    {
        return window.Make(
            PosDisplayWidget::Dscr, "sheet",
            {{nDimension, "400,300"}, {nFillColor, "200,200,200"}, {nSheetDisplaySheetColor, "255,255,255"}});
    }
    // 600 by 400; the strip begins at 1,361.
    WidgetBase* MakeErrorDisplay()
    {
        return window.Make(
            ErrorDisplayWidget::Dscr, "fault",
            {{nDimension, "600,400"}, {nFillColor, "200,200,200"}, {nSheetDisplaySheetColor, "255,255,255"}});
    }
    // The colours at some points, once all is painted.
    std::string Look(WidgetBase* widget, std::initializer_list<wxPoint> points)
    {
        window.Dispatch();
        std::string look;
        for (const wxPoint& point : points) {
            const wxColour colour = window.Pixel(widget, point);
            look += colour == kRed ? 'r' : colour == kBlue ? 'b' : colour == kWhite ? 'w' : '.';
        }
        return look;
    }

    WidgetWindow window;
};

} // namespace

TEST_F(SheetDisplays, KeepTheirMarksInPlace)
{
    WidgetBase* const sheet = MakePosDisplay();
    const auto look = [&] {
        // the middle, its right neighbour, top and bottom of the sheet
        return Look(sheet, {{200, 133}, {265, 133}, {200, 8}, {200, 258}});
    };
    sheet->DoCommand("CN_ADD_RECT", "1,a,0,0,30,20,0xff0000,S_LINE_SOLID");
    sheet->DoCommand("CN_ADD_RECT", "2,a,50,0,30,20,0x0000ff,S_LINE_SOLID"); // on the back
    EXPECT_EQ(look(), "rwww");
    sheet->DoCommand("CN_RECT_POS", "1,a,0,-100");
    EXPECT_EQ(look(), "wwrr");
    sheet->DoCommand("CN_RECT_COLOR", "1,a,0x0000ff");
    EXPECT_EQ(look(), "wwbb");

    // Shown again, alone or within one event, and after a time as a picture
    sheet->PropSet(nVisible, nNo);
    EXPECT_TRUE(sheet->PropSet(nVisible, nYes));
    EXPECT_EQ(look(), "wwbb");
    const datacont picture = Picture(300, 200, 255);
    sheet->PropSet(nImageData, &picture);
    EXPECT_EQ(look(), "wwbb");
    sheet->PropSet(nPosDisplayBmpMode, nYes);
    sheet->DoCommand("CN_RECT_POS", "1,a,0,0");
    EXPECT_EQ(look()[0], 'b');
    EXPECT_EQ(look()[1], 'b');
    sheet->PropSet(nPosDisplayBmpMode, nNo);
    EXPECT_EQ(look(), "bwww");

    sheet->PropSet(nDimension, "400,168"); // the height decides now
    EXPECT_EQ(Look(sheet, {{200, 67}, {200, 100}}), "bw");
    sheet->DoCommand("CN_REMOVE_RECT", "1,a");
    EXPECT_EQ(Look(sheet, {{200, 67}}), "w");
}

TEST_F(SheetDisplays, ShowTheBackBesideTheFront)
{
    WidgetBase* const sheet = MakePosDisplay();
    sheet->DoCommand("CN_ADD_RECT", "2,a,0,0,30,20,0x0000ff,S_LINE_SOLID");
    EXPECT_EQ(Look(sheet, {{100, 133}, {301, 133}}), "ww");
    sheet->PropSet("AN_BACK_VIEW", nYes);
    EXPECT_EQ(Look(sheet, {{100, 133}, {301, 133}}), "wb");
}

TEST_F(SheetDisplays, ShowFaultsAndTellWhichPictureWasPressed)
{
    WidgetBase* const fault = MakeErrorDisplay();
    fault->DoCommand("CN_ADD_RECT", "a,0,0,10,10,0xff0000");
    fault->DoCommand("CN_ADD_RECT", "beside,200,0,10,10,0x0000ff");
    const auto strip = [&] { return Look(fault, {{302, 378}, {100, 378}, {590, 378}}); };
    EXPECT_EQ(strip(), "rww");
    fault->DoCommand("CN_RECT_POS", "a,-100,0");
    fault->DoCommand("CN_RECT_POS", "beside,145,0");
    EXPECT_EQ(strip(), "wrb");
    fault->PropSet(nVisible, nNo);
    fault->PropSet(nVisible, nYes);
    EXPECT_EQ(strip(), "wrb");
    fault->DoCommand("CN_REMOVE_RECT", "a");
    EXPECT_EQ(strip(), "wwb");

    const datacont picture = Picture(60, 100, 255);
    fault->PropSet(nErrorDisplayImageDataCenter, &picture);
    const struct
    {
        wxPoint point;
        const char* column;
    } cases[] = {{{300, 160}, "2"}, {{100, 160}, ""}, {{205, 160}, "2"}, {{500, 160}, ""}};
    window.told.Take();
    for (const auto& [point, column] : cases) {
        window.Press(fault, point);
        EXPECT_EQ(window.Get(fault, "AN_SEL_COLUMN"), column) << point.x;
        EXPECT_EQ(window.told.Take(), "fault.CB_ACTIVATED;");
    }
}

TEST_F(SheetDisplays, TakeAnyText)
{
    for (WidgetBase* widget : {MakePosDisplay(), MakeErrorDisplay()}) {
        SCOPED_TRACE(widget->GetClassName());
        for (const CommDef& command : widget->Description().comms)
            for (const char* text :
                 {"", ",", "1", "1,a", "1,a,2000000000,-2000000000,2000000000,2000000000,no,no",
                  "a,2000000000,0,2000000000,1,no", "1,a,x,y,z"})
                widget->DoCommand(command.name, text);
        for (const char* text : {"", "no", "0,0", "-5,-5", "2000000000,2000000000", "1,1"})
            for (const WidgetPropDscr& row : widget->Description().props) {
                widget->PropSet(row.prop.name, text);
                window.Get(widget, row.prop.name);
            }
        window.Dispatch();
    }
}

TEST_F(SheetDisplays, MayGoInTheirOwnCallback)
{
    for (const bool isPosDisplay : {true, false}) {
        WidgetBase* const widget = isPosDisplay ? MakePosDisplay() : MakeErrorDisplay();
        window.react[widget->GetName() + ".CB_ACTIVATED"] = [&] {
            window.root->RemoveChild(widget);
            pTheWidgetFactory->Destroy(widget);
        };
        window.Press(widget, {200, 100});
        window.Dispatch();
    }
}
