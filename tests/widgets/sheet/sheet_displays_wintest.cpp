#include "pf/pfsocket.h"
#include "support/widget_window.h"
#include "widgets/class_table.h"
#include "widgets/selectors/wselector.h"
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
    } cases[] = {{{300, 160}, "2"}, {{100, 160}, ""}, {{205, 160}, "2"}, {{200, 160}, "2"}, {{500, 160}, ""}};
    window.told.Take();
    for (const auto& [point, column] : cases) {
        window.Press(fault, point);
        EXPECT_EQ(window.Get(fault, "AN_SEL_COLUMN"), column) << point.x;
        EXPECT_EQ(window.told.Take(), "fault.CB_ACTIVATED;");
    }
}

TEST_F(SheetDisplays, TakeAnyText)
{
    for (WidgetBase* widget : {MakePosDisplay(), MakeErrorDisplay()})
        for (const char* value : {"400,300", "", "no", "0,0", "-5,-5", "2000000000,2000000000", "1,1"}) {
            SCOPED_TRACE(widget->GetClassName() + ' ' + value);
            for (const WidgetPropDscr& row : widget->Description().props)
                if (row.prop != PropVisible && row.prop.Name() != nPosDisplayBmpMode) {
                    widget->PropSet(row.prop.name, value);
                    window.Get(widget, row.prop.name);
                }
            for (const CommDef& command : widget->Description().comms)
                for (const char* text :
                     {"", ",", "1", "1,a", "1,b,2000000000,-2000000000,2000000000,2000000000,no,no",
                      "b,2000000000,0,2000000000,1,no", "1,a,x,y,z",
                      "1,c,0,0,10,10,0xff0000,S_LINE_SOLID,1,2"})
                    widget->DoCommand(command.name, text);
            window.Dispatch();
            widget->PropSet(nVisible, nNo);
            widget->PropSet(nVisible, nYes);
            EXPECT_TRUE(widget->GetReal()->IsCreated());
            window.Dispatch();
        }
}

TEST_F(SheetDisplays, MayCloseTheirDialogFromEachCallback)
{
    const struct
    {
        bool isPosDisplay;
        const char* event;
        wxPoint point;
    } cases[] = {
        {true, nCBPressed, {200, 133}},     {true, nCBPressedLong, {200, 133}},
        {true, nCBPressedLong, {200, 280}}, {true, nCBActivated, {200, 133}},
        {false, nCBActivated, {100, 160}}, // a picture
        {false, nCBActivated, {7, 160}},   // its frame
        {false, nCBActivated, {100, 340}}, // a text
        {false, nCBActivated, {100, 378}}, // the strip
        {false, nCBActivated, {200, 160}}, // the ground
    };
    enum { Closed, OpenedAgain, Deleted };
    for (const auto& [isPosDisplay, event, point] : cases)
        for (const int end : {Closed, OpenedAgain, Deleted}) {
            SCOPED_TRACE(std::string(event) + ' ' + std::to_string(point.x) + ',' + std::to_string(point.y) +
                         ' ' + std::to_string(end));
            WidgetBase* const widget = isPosDisplay ? MakePosDisplay() : MakeErrorDisplay();
            if (isPosDisplay) {
                widget->PropSet("AN_TIMER_ENABLE", nYes);
                widget->PropSet("AN_LONGPRESSED_TIME", "4");
            }
            bool isRaised = false;
            window.react[widget->GetName() + '.' + event] = [&] {
                window.react.clear();
                isRaised = true;
                if (end == Deleted) {
                    window.root->RemoveChild(widget);
                    pTheWidgetFactory->Destroy(widget);
                    return;
                }
                widget->PropSet(nVisible, nNo);
                if (end == OpenedAgain)
                    widget->PropSet(nVisible, nYes);
            };
            window.Hold(widget, point);
            window.Dispatch(event == std::string(nCBPressedLong) ? 400 : 0);
            window.Release();
            window.Dispatch();
            EXPECT_TRUE(isRaised);
            if (end == OpenedAgain) {
                EXPECT_EQ(window.Pixel(widget, isPosDisplay ? wxPoint(1, 1) : wxPoint(3, 3)),
                          wxColour(200, 200, 200));
            }
            if (end != Deleted)
                window.root->DestroyChild(widget);
        }
}

// A form fills an item before the item has a size, and shows pictures at first.
TEST_F(SheetDisplays, ShowAllMarksThatAnItemWasGiven)
{
    pTheWidgetFactory->Register({&SelectorWidget::Dscr, RealContainer::create});
    WidgetBase* const list = window.Make(
        SelectorWidget::Dscr, "list",
        {{nDimension, "400,300"}, {"AN_ITEM_CLASS", "WC_POS_DISPLAY"}, {"AN_ITEM_DIM", "300,238"}});
    const auto send = [list](std::initializer_list<std::pair<const char*, const char*>> values) {
        for (const auto& [name, value] : values)
            EXPECT_TRUE(list->GetChildSocket("a")->SetValue(name, std::string(value))) << name;
    };
    const auto place = [&](const wxColour& colour) {
        window.Dispatch();
        return PlaceOf(window.frame->Picture(window.Native(list)), colour);
    };
    list->DoCommand("CN_ADD_ITEM", "a");
    const datacont picture = Picture(60, 40, 0);
    send({{nPosDisplayBmpMode, nYes},
          {"AN_SHEET_DIM", "300,200"},
          {"CN_ADD_RECT", "1,0,-100,0,30,20,0xff0000,S_LINE_SOLID"},
          {"CN_ADD_RECT", "1,1,100,0,30,20,0x0000ff,S_LINE_SOLID"}});
    list->GetChildSocket("a")->SetValue(nImageData, &picture);
    list->DoCommand("CN_VIEW_ITEM_FIRST", "a");
    EXPECT_TRUE(place(kRed).IsEmpty());
    send({{nPosDisplayBmpMode, nNo}});
    const wxRect red = place(kRed), blue = place(kBlue);
    EXPECT_FALSE(red.IsEmpty());
    EXPECT_EQ(red.y, blue.y);
    EXPECT_LT(red.x, blue.x);

    // The next answer: one mark has moved to where the other one was, which is gone.
    send({{"CN_REMOVE_RECT", "1,0"},
          {"CN_REMOVE_RECT", "1,1"},
          {"CN_ADD_RECT", "1,0,100,0,30,20,0xff0000,S_LINE_SOLID"}});
    EXPECT_EQ(place(kRed), blue);
    EXPECT_TRUE(place(kBlue).IsEmpty());
}
