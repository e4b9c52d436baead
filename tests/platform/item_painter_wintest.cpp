#include "platform/wexItemPainter.h"

#include "foundation/data_typ.h"
#include "foundation/iconpool.h"
#include "platform/real_widgets.h"
#include "platform/wexDrObjs.h"
#include "support/config_dir.h"
#include "support/log_catcher.h"
#include "support/widget_window.h"
#include "widgets/class_table.h"
#include "widgets/item_names.h"
#include "zeq/image.h"

#include <gmock/gmock.h>

#include <wx/dcclient.h>

namespace {

std::unique_ptr<DrObjBase> Box(int x, int y, int w, int h, const wxColour& colour)
{
    return std::make_unique<DrObjRect>(x, y, w, h, wxBrush(colour), *wxTRANSPARENT_PEN);
}

// A bare painter of 400 x 300 pixels on white.
class PainterWindowTest : public testing::Test
{
protected:
    PainterWindowTest() { painter->SetFillColor(*wxWHITE); }
    ~PainterWindowTest() override { frame->Destroy(); }

    wxColour Pixel(int x, int y) { return frame->Pixel(painter, {x, y}); }

    TestWindow* frame = new TestWindow;
    wexItemPainter* painter = new wexItemPainter(frame, wxID_ANY, {0, 0}, {400, 300});
};

} // namespace

TEST_F(PainterWindowTest, ShowsLaterItemsInFront)
{
    EXPECT_TRUE(painter->ItemAdd("red", Box(0, 0, 50, 50, *wxRED), true));
    EXPECT_TRUE(painter->ItemAdd("green", Box(0, 0, 50, 50, *wxGREEN), true));
    EXPECT_FALSE(painter->ItemAdd("red", Box(0, 0, 50, 50, *wxBLUE), true));
    EXPECT_EQ(Pixel(10, 10), *wxGREEN);
    EXPECT_TRUE(painter->ItemToBack("green"));
    EXPECT_EQ(Pixel(10, 10), *wxRED);
    EXPECT_TRUE(painter->ItemToFront("green"));
    EXPECT_TRUE(painter->ItemModify("green", DrObjModPos(20, 0)));
    EXPECT_EQ(Pixel(10, 10), *wxRED);
    EXPECT_EQ(Pixel(30, 10), *wxGREEN);
    EXPECT_TRUE(painter->ItemRemove("green"));
    EXPECT_EQ(Pixel(30, 10), *wxRED);
    EXPECT_EQ(Pixel(60, 10), *wxWHITE);

    EXPECT_FALSE(painter->ItemToBack("Red"));
    EXPECT_FALSE(painter->ItemToFront("green"));
    EXPECT_FALSE(painter->ItemModify("green", DrObjModPos(0, 0)));
    EXPECT_FALSE(painter->ItemRemove("green"));
    painter->RemoveAllItems();
    EXPECT_EQ(Pixel(10, 10), *wxWHITE);
}

TEST_F(PainterWindowTest, TakesItemsBeforeItIsCreated)
{
    auto* const early = new wexItemPainter;
    early->ItemAdd("box", Box(0, 0, 50, 50, *wxRED), true);
    early->ItemModify("box", DrObjModPos(10, 10), true);
    early->SetFillColor(*wxGREEN);
    early->Create(frame, wxID_ANY, {400, 0}, {100, 100});
    EXPECT_EQ(frame->Pixel(early, {10, 10}), *wxRED);
    EXPECT_EQ(frame->Pixel(early, {9, 9}), *wxGREEN);
}

TEST_F(PainterWindowTest, ConfinesClipItemsOnly)
{
    painter->ItemAdd("clipped", Box(0, 0, 50, 20, *wxRED), true);
    painter->ItemAdd("free", Box(0, 20, 50, 20, *wxGREEN), false);
    painter->ItemAdd("clipped too", Box(0, 40, 50, 20, *wxBLUE), true);
    painter->SetClippingRect({10, 0, 20, 100});
    for (const auto& [y, inside] : {std::pair(10, *wxRED), {30, *wxGREEN}, {50, *wxBLUE}}) {
        SCOPED_TRACE(y);
        EXPECT_EQ(Pixel(20, y), inside);
        EXPECT_EQ(Pixel(40, y), y == 30 ? *wxGREEN : *wxWHITE);
    }
    painter->SetClippingRect({10, 0, 0, 100});
    EXPECT_EQ(Pixel(40, 10), *wxRED);
}

TEST_F(PainterWindowTest, ShowsTheZoomedPartInTheMiddle)
{
    painter->ItemAdd("box", Box(100, 100, 10, 10, *wxRED), true);
    const struct
    {
        Rect zoom;
        wxPoint inside, outside;
    } cases[] = {
        {{100, 100, 40, 30}, {149, 124}, {151, 126}}, // five times
        {{0, 0, 800, 600}, {151, 126}, {156, 131}},   // half
        {{100, 0, 400, 300}, {51, 101}, {61, 101}},   // as large as it is, without its left quarter
    };
    for (const auto& [zoom, inside, outside] : cases) {
        SCOPED_TRACE(zoom.GetString());
        painter->SetZoomRect(zoom);
        EXPECT_EQ(Pixel(inside.x, inside.y), *wxRED);
        EXPECT_EQ(Pixel(outside.x, outside.y), *wxWHITE);
        EXPECT_NEAR(painter->TransformX(inside.x), 105, 6);
        EXPECT_NEAR(painter->TransformY(inside.y), 105, 6);
    }

    // The same part in a window of another size.
    painter->ItemModify("box", DrObjModPos(100, 20));
    painter->SetZoomRect({100, 20, 100, 50});
    EXPECT_EQ(Pixel(38, 70), *wxRED);
    painter->SetSize(200, 100);
    EXPECT_EQ(Pixel(18, 18), *wxRED);
    EXPECT_EQ(Pixel(22, 18), *wxWHITE);
}

TEST_F(PainterWindowTest, DrawsNoMoreThanIsAskedFor)
{
    painter->ItemAdd("box", Box(150, 50, 100, 100, *wxRED), true);
    painter->SetZoomRect({100, 0, 400, 300}); // as large as it is, without its left quarter
    EXPECT_EQ(Pixel(160, 60), *wxRED);
    painter->EnableRefresh(false);
    painter->ItemModify("box", DrObjModFillBrushCol(*wxBLUE));
    painter->RefreshRect({150, 50, 20, 20});
    EXPECT_EQ(Pixel(160, 60), *wxBLUE);
    EXPECT_EQ(Pixel(180, 60), *wxRED);
}

TEST_F(PainterWindowTest, PaintsOnlyWhatAChangeTouches)
{
    painter->ItemAdd("box", Box(100, 100, 10, 10, *wxRED), true);
    painter->ItemAdd("other", Box(200, 200, 10, 10, *wxRED), true);
    painter->SetZoomRect({100, 100, 200, 150}); // twice as large
    TestWindow::Dispatch(100);
    wxRect painted;
    painter->Bind(wxEVT_PAINT, [&](wxPaintEvent& event) {
        painted.Union(painter->GetUpdateRegion().GetBox());
        event.Skip();
    });
    const struct
    {
        const char* name;
        std::function<void()> change;
        wxRect painted;
    } cases[] = {
        {"colour", [&] { painter->ItemModify("box", DrObjModFillBrushCol(*wxBLUE)); }, {0, 0, 20, 20}},
        {"place", [&] { painter->ItemModify("box", DrObjModPos(110, 100)); }, {0, 0, 40, 20}},
        {"order", [&] { painter->ItemToBack("box"); }, {20, 0, 20, 20}},
        {"out of sight", [&] { painter->ItemModify("other", DrObjModPos(20, 20)); }, {200, 200, 20, 20}},
        {"still there", [&] { painter->ItemModify("other", DrObjModFillBrushCol(*wxBLUE)); }, {}},
        {"removed", [&] { painter->ItemRemove("box"); }, {20, 0, 20, 20}},
        {"later",
         [&] {
             painter->EnableRefresh(false);
             painter->ItemAdd("box", Box(100, 120, 10, 10, *wxRED), true);
             painter->ItemRemove("box");
             painter->EnableRefresh(true);
         },
         {0, 40, 20, 20}},
    };
    for (const auto& [name, change, expected] : cases) {
        painted = wxRect();
        change();
        TestWindow::Dispatch(100);
        EXPECT_EQ(painted, expected) << name;
    }
}

TEST_F(PainterWindowTest, BearsAWindowFarLargerThanTheScreen)
{
    painter->ItemAdd("box", Box(20, 20, 60000, 60000, *wxRED), true);
    painter->SetSize(100000, 100000);
    const struct
    {
        int zoom;
        int edge; // where the box begins in the window
    } cases[] = {
        {50000, 40},
        {25000, 80},
        {200000, 25010},
        {2000000, 47501}, // a screen would show 16,000 pixels of the picture
    };
    for (const auto& [zoom, edge] : cases) {
        SCOPED_TRACE(zoom);
        painter->SetZoomRect({0, 0, zoom, zoom});
        painter->Move(50 - edge, 50 - edge);
        EXPECT_EQ(TestWindow::ScreenPixel({50, 50}), *wxRED);
        EXPECT_EQ(TestWindow::ScreenPixel({49, 50}), *wxWHITE);
    }
    // A low one has few pixels, but more in a row than a picture of the toolkit can have.
    painter->SetSize(100000, 100);
    painter->SetZoomRect({0, 0, 5000000, 5000});
    painter->Move(50 - 49000, 0);
    EXPECT_EQ(TestWindow::ScreenPixel({60, 50}), *wxRED);
    EXPECT_EQ(TestWindow::ScreenPixel({49, 50}), *wxWHITE);
}

TEST_F(PainterWindowTest, CollectsChangesWhileRefreshIsOff)
{
    int paints = 0;
    TestWindow::Dispatch(300);
    painter->Bind(wxEVT_PAINT, [&](wxPaintEvent& event) {
        ++paints;
        event.Skip();
    });
    painter->EnableRefresh(false);
    painter->ItemAdd("box", Box(0, 0, 50, 50, *wxRED), true);
    painter->ItemModify("box", DrObjModPos(10, 10), true);
    painter->SetFillColor(*wxGREEN);
    painter->SetZoomRect({0, 0, 100, 100});
    painter->SetClippingRect({0, 0, 100, 100});
    painter->RemoveAllItems();
    TestWindow::Dispatch(300);
    EXPECT_EQ(paints, 0);
    painter->EnableRefresh(true);
    painter->ItemAdd("box", Box(0, 0, 50, 50, *wxRED), true);
    TestWindow::Dispatch(300);
    EXPECT_EQ(paints, 1);
    painter->ItemModify("box", DrObjModPos(10, 10), true);
    EXPECT_EQ(paints, 2);
}

namespace {

const wxColour kHalfRed(255, 127, 127);

datacont Picture(int width, int height)
{
    datacont container;
    image_redef(&container.picture, 3, width, height);
    return container;
}

// An item painter widget of 800 x 600 pixels on white. "Green" is an icon of 20 x 20 pixels.
class ItemPainterTest : public testing::Test
{
protected:
    ItemPainterTest()
    {
        files.WriteBmp("green.bmp", 20, 20, 0x00ff00);
        pTheIconpool->AddValue("Green", files.Path("green.bmp"));
        DtIcon::m_pIconpool = pTheIconpool;
        pTheColorMng->AddValue("ColRed", "0xff0000");
        painter = window.Make(ItemPainterWidget, "painter",
                              {{nDimension, "800,600"}, {nFillColor, "255,255,255"}, {nAutoZoom, nNo}});
        window.told.Take();
    }
    ~ItemPainterTest() override { DtIcon::m_pIconpool = nullptr; }

    void Add(const std::string& text) { painter->DoCommand(nItemPainterAddItem, text); }
    void Modify(const std::string& text) { painter->DoCommand(nItemPainterModifyItem, text); }

    ConfigDir files;
    WidgetWindow window{{&ItemPainterWidget, RealItemPainter::create}};
    WidgetBase* painter;
};

const std::string kRedFill = ",ColRed,S_FILL_SOLID,0,S_LINE_TRANSPARENT,1";
const std::string kRedPen = ",ColRed,S_LINE_SOLID,3";

} // namespace

TEST_F(ItemPainterTest, DrawsEachTypeOfItem)
{
    const lpnt corners[] = {{300, 0}, {340, 0}, {340, 40}, {300, 40}};
    const short samples[] = {10, 10, 10, 10, 10};
    const BufferLoan loan(corners, 4), otherLoan(samples, 5);
    const struct
    {
        std::string text;
        wxPoint probe;
        wxColour colour;
    } cases[] = {
        {"IP_TYPE_CIRCLE,20,20,10" + kRedFill, {28, 20}, *wxRED},
        {"IP_TYPE_RECT,50,0,40,40," + kRedFill, {88, 38}, *wxRED},
        {"IP_TYPE_RECT,100,0,40,40,128" + kRedFill, {138, 38}, kHalfRed},
        {"IP_TYPE_TRECT,150,0,40,40" + kRedFill + ",,Font,0", {188, 38}, *wxRED},
        {"IP_TYPE_TRECT,200,0,40,40" + kRedFill + ",,Font,0,S_TEXT_LEFT", {238, 38}, *wxRED},
        {"IP_TYPE_ELLIPSE,270,20,3,18,1.5707963" + kRedFill, {255, 20}, *wxRED},
        {"IP_TYPE_POLYGON," + DtBuffer::ValueToStr(corners, 4) + kRedFill, {335, 35}, *wxRED},
        {"IP_TYPE_TRIANGLE,350,0,390,0,350,40" + kRedFill, {355, 5}, *wxRED},
        {"IP_TYPE_IMAGE,400,0,40,40,Green,S_YES,S_NO", {420, 20}, *wxGREEN},
        {"IP_TYPE_LINE,450,20,490,20" + kRedPen, {470, 20}, *wxRED},
        {"IP_TYPE_CROSS,520,20,30" + kRedPen, {520, 8}, *wxRED},
        {"IP_TYPE_CROSSHAIR,570,20,30" + kRedPen, {558, 20}, *wxRED},
        {"IP_TYPE_POINT_LIST,600,0,5,40," + DtBuffer::ValueToStr(samples, 5) + ",S_ORIGIN_LEFT_TOP" + kRedPen,
         {602, 10},
         *wxRED},
        // 15 fields show the icon alone, 17 arrange icon and text.
        {"IP_TYPE_ITRECT,0,50,40,40" + kRedFill + ",,Font,0,Green,S_YES,S_NO", {20, 70}, *wxGREEN},
        {"IP_TYPE_ITRECT,50,50,40,40" + kRedFill + ",,Font,0,Green,S_YES,S_NO,S_TEXT_LEFT,S_TEXT_ONLY",
         {70, 70},
         *wxRED},
        {"IP_TYPE_TEXT,100,50,40,40,\u2588\u2588\u2588,Font,ColRed", {120, 70}, *wxRED},
        // Nobody lends these.
        {"IP_TYPE_POLYGON,0x1000,4" + kRedFill, {700, 500}, *wxWHITE},
        {"IP_TYPE_POLYGON," + DtBuffer::ValueToStr(corners, 5) + kRedFill, {700, 500}, *wxWHITE},
        {"IP_TYPE_POINT_LIST,600,50,5,40," + DtBuffer::ValueToStr(corners, 4) + ",S_ORIGIN_LEFT_TOP" +
             kRedPen,
         {602, 50},
         *wxWHITE},
    };
    LogCatcher log;
    int number = 0;
    for (const auto& item : cases)
        Add("item" + std::to_string(++number) + ',' + item.text);
    EXPECT_EQ(log.Take(), "");
    const wxImage picture = window.frame->Picture(window.Native(painter));
    for (const auto& [text, probe, colour] : cases)
        EXPECT_EQ(ColourAt(picture, probe), colour) << text;
}

TEST_F(ItemPainterTest, AddsAPlainItemForAWrongNumberOfFields)
{
    const struct
    {
        const char *type, *message;
    } cases[] = {
        {"IP_TYPE_CIRCLE", "AddCircle failed -> needs 8"},
        {"IP_TYPE_RECT", "AddRect failed(1,2) -> needs 10"},
        {"IP_TYPE_TRECT", "AddTRect failed -> needs 12 or 13"},
        {"IP_TYPE_ITRECT", "AddITRect failed -> needs 15 or 17"},
        {"IP_TYPE_ELLIPSE", "AddEllipse failed -> needs 10"},
        {"IP_TYPE_TRIANGLE", "AddTriangle failed -> needs 11"},
        {"IP_TYPE_POLYGON", "AddPolygon failed -> needs 7"},
        {"IP_TYPE_IMAGE", "AddImage failed -> needs 7"},
        {"IP_TYPE_LINE", "AddLine failed -> needs 7"},
        {"IP_TYPE_CROSS", "AddCross failed -> needs 6"},
        {"IP_TYPE_CROSSHAIR", "AddCrossHair failed -> needs 6"},
        {"IP_TYPE_POINT_LIST", "AddPointData failed -> needs 10"},
        {"IP_TYPE_TEXT", "AddText failed -> needs 7 or 8"},
    };
    LogCatcher log;
    for (const auto& [type, message] : cases) {
        SCOPED_TRACE(type);
        Add(std::string("item,") + type + ",1,2");
        EXPECT_EQ(log.Take(), std::string("XopItemPainter::") + message + " parameters - default used\n");
        Add(std::string("item,") + type + ',');
        EXPECT_THAT(log.Take(), testing::EndsWith("DoAddItem(item) failed -> item exists\n"));
        painter->DoCommand(nItemPainterRemoveItem, "item");
    }
    Add("box,IP_TYPE_RECT,");
    EXPECT_EQ(log.Take(), "XopItemPainter::AddRect failed() -> needs 10 parameters - default used\n");
    const wxImage picture = window.frame->Picture(window.Native(painter));
    EXPECT_EQ(ColourAt(picture, {9, 5}), *wxBLACK);
    EXPECT_EQ(ColourAt(picture, {11, 5}), *wxWHITE);

    for (const char* text : {"", ",", "box2", "box2,IP_TYPE_RECT", "box2,,1,2", "box2,IP_TYPE_STAR,1,2"})
        Add(text);
    EXPECT_EQ(log.Take(), "");
    Modify("box2,IP_MOD_POS,0,0");
}

TEST_F(ItemPainterTest, ChangesItems)
{
    const lpnt corners[] = {{700, 0}, {740, 0}, {740, 40}, {700, 40}};
    const short samples[] = {10, 10, 10, 10, 10};
    const BufferLoan loan(corners, 4), otherLoan(samples, 5);
    const std::string blue = ",0x0000ff,S_FILL_SOLID,0,S_LINE_TRANSPARENT,1";
    const std::string text = ",\u2588\u2588\u2588,Font,0x0000ff";
    const struct
    {
        std::string item, change;
        wxPoint probe;
        wxColour colour;
    } cases[] = {
        {"IP_TYPE_RECT,0,0,10,10," + kRedFill, "IP_MOD_POS,20,20", {25, 25}, *wxRED},
        {"IP_TYPE_RECT,50,0,10,10," + kRedFill, "IP_MOD_POS,90", {55, 5}, *wxRED},
        {"IP_TYPE_RECT,100,0,10,10," + kRedFill, "IP_MOD_DIM,40,40", {135, 35}, *wxRED},
        {"IP_TYPE_CROSS,170,20,10" + kRedPen, "IP_MOD_LENGTH,30", {158, 20}, *wxRED},
        {"IP_TYPE_ELLIPSE,220,20,3,18,0" + kRedFill, "IP_MOD_ROTATION,1.5707963", {205, 20}, *wxRED},
        {"IP_TYPE_CIRCLE,270,20,5" + kRedFill, "IP_MOD_RADIUS,15", {282, 20}, *wxRED},
        {"IP_TYPE_RECT,300,0,40,40," + blue, "IP_MOD_FILL_BRUSH,ColRed,S_FILL_SOLID", {320, 20}, *wxRED},
        {"IP_TYPE_RECT,350,0,40,40," + blue,
         "IP_MOD_FILL_BRUSH,ColRed,S_FILL_SOLID,128",
         {370, 20},
         kHalfRed},
        {"IP_TYPE_RECT,400,0,40,40," + blue, "IP_MOD_FILL_COL,ColRed,255", {420, 20}, *wxRED},
        {"IP_TYPE_RECT,450,0,40,40," + blue, "IP_MOD_FILL_COL,255,0,0,128", {470, 20}, kHalfRed},
        {"IP_TYPE_RECT,500,0,40,40," + blue, "IP_MOD_FILL_STYLE,S_FILL_TRANSPARENT", {520, 20}, *wxWHITE},
        {"IP_TYPE_LINE,550,20,590,20,0,S_LINE_SOLID,1", "IP_MOD_LINE_PEN" + kRedPen, {570, 21}, *wxRED},
        {"IP_TYPE_LINE,600,20,640,20,0,S_LINE_SOLID,3", "IP_MOD_LINE_COL,255,0,0", {620, 20}, *wxRED},
        {"IP_TYPE_LINE,650,20,690,20" + kRedPen, "IP_MOD_LINE_STYLE,S_LINE_TRANSPARENT", {670, 20}, *wxWHITE},
        {"IP_TYPE_LINE,0,70,40,70" + kRedPen, "IP_MOD_LINE_WIDTH,21", {20, 62}, *wxRED},
        {"IP_TYPE_LINE,50,70,90,70" + kRedPen, "IP_MOD_LINE_COORD,50,80,90,80", {70, 80}, *wxRED},
        {"IP_TYPE_LINE,100,70,140,70" + kRedPen, "IP_MOD_LINE_COORD,1,2,3", {120, 70}, *wxRED},
        {"IP_TYPE_TRIANGLE,0,0,0,0,0,0" + kRedFill,
         "IP_MOD_TRIANGLE_COORD,150,50,190,50,150,90",
         {155, 55},
         *wxRED},
        {"IP_TYPE_POLYGON,0,0" + kRedFill,
         "IP_MOD_POLYGON_COORD," + DtBuffer::ValueToStr(corners, 4),
         {720, 20},
         *wxRED},
        {"IP_TYPE_POINT_LIST,200,50,5,40,0,0,S_ORIGIN_LEFT_BOT" + kRedPen,
         "IP_MOD_POINT_DATA," + DtBuffer::ValueToStr(samples, 5),
         {202, 79},
         *wxRED},
        // A text, unlike the fields of an item, may hold ",".
        {"IP_TYPE_TEXT,250,50,40,40,,Font,ColRed,S_TEXT_LEFT", "IP_MOD_TEXT,\u2588,", {256, 70}, *wxRED},
        {"IP_TYPE_TEXT,300,50,40,40" + text, "IP_MOD_TEXT_COL,255,0,0", {320, 70}, *wxRED},
        {"IP_TYPE_TEXT,350,50,40,40" + text, "IP_MOD_TEXT_STYLE,Font,ColRed", {370, 70}, *wxRED},
        {"IP_TYPE_TEXT,400,50,40,40" + text, "IP_MOD_STATE,S_NO", {420, 70}, wxColour(118, 118, 118)},
        {"IP_TYPE_IMAGE,450,50,40,40,,S_YES,S_NO", "IP_MOD_IMAGE,Green", {470, 70}, *wxGREEN},
        {"IP_TYPE_IMAGE,500,50,20,10,Green,S_YES,S_NO", "IP_MOD_AUTO_SCALE,S_YES", {503, 55}, *wxWHITE},
        {"IP_TYPE_RECT,550,50,40,40," + kRedFill, "IP_MOD_ORIGIN,S_ORIGIN_LEFT_TOP", {570, 70}, *wxRED},
    };
    LogCatcher log;
    int number = 0;
    for (const auto& row : cases) {
        const std::string name = "item" + std::to_string(++number) + ',';
        Add(name + row.item);
        Modify(name + row.change);
    }
    EXPECT_EQ(log.Take(), "");
    const wxImage picture = window.frame->Picture(window.Native(painter));
    for (const auto& [item, change, probe, colour] : cases)
        EXPECT_EQ(ColourAt(picture, probe), colour) << change;

    Modify("item1,IP_MOD_FILL_BRUSH,ColRed");
    Modify("item1,IP_MOD_FILL_COL,255,0,0");
    EXPECT_EQ(log.Take(),
              "XopItemPainter::ModifyFillBrush(ColRed) failed -> needs 2 or 3 parameters - ignored\n"
              "XopItemPainter::ModifyFillCol(255,0,0) failed -> needs 2 or 4 parameters - ignored\n");
}

TEST_F(ItemPainterTest, KeepsTheBackgroundImageBehindAllItems)
{
    const datacont black = Picture(200, 100), larger = Picture(1000, 100);
    EXPECT_EQ(window.Get(painter, nItemPainterCanvasDimension), "1,1");
    Add("box,IP_TYPE_RECT,350,300,100,10," + kRedFill);
    painter->PropSet(nImageData, &black);
    painter->PropSet(nImageData, &black);
    EXPECT_EQ(window.told.Take(), "painter.CB_RESIZED;");
    EXPECT_EQ(window.Get(painter, nItemPainterCanvasDimension), "200,100");
    painter->DoCommand(nItemPainterItemToBack, "box");
    EXPECT_EQ(window.Pixel(painter, {400, 305}), *wxRED);
    EXPECT_EQ(window.Pixel(painter, {400, 295}), *wxBLACK);

    // The canvas is what is shown of the image.
    painter->PropSet(nImageData, &larger);
    EXPECT_EQ(window.Get(painter, nItemPainterCanvasDimension), "800,100");
    painter->PropSet(nAutoZoom, nYes);
    painter->PropSet(nDimension, "500,400");
    EXPECT_EQ(window.Get(painter, nItemPainterCanvasDimension), "500,50");
    EXPECT_EQ(window.told.Take(), "painter.CB_RESIZED;painter.CB_RESIZED;");

    painter->DoCommand(nItemPainterRemoveAll, "");
    EXPECT_EQ(window.Pixel(painter, {400, 200}), *wxBLACK);
    painter->Unactivate();
    painter->Activate();
    EXPECT_EQ(window.told.Take(), "") << "the canvas is the same in the next window";
}

TEST_F(ItemPainterTest, ReportsPressesAndWhereTheyWere)
{
    window.Hold(painter, {30, 40});
    EXPECT_EQ(window.Get(painter, nItemPainterSelectRect), "30,40,1,1");
    window.Move(painter, {20, 60});
    window.Release();
    EXPECT_EQ(window.told.Take(),
              "painter.CB_PRESSED;painter.CB_REPEATED;painter.CB_RELEASED;painter.CB_ACTIVATED;");
    EXPECT_EQ(window.Get(painter, nItemPainterSelectPosition), "30,40");
    EXPECT_EQ(window.Get(painter, nItemPainterSelectRect), "20,40,11,20");

    Add("text,IP_TYPE_TEXT,100,50,40,40,\u2588\u2588\u2588,Font,ColRed");
    painter->PropSet(nState, nDisabled);
    window.Press(painter, {30, 40});
    EXPECT_EQ(window.told.Take(), "");
    Add("later text,IP_TYPE_TEXT,200,50,40,40,\u2588\u2588\u2588,Font,ColRed");
    EXPECT_EQ(window.Pixel(painter, {120, 70}), wxColour(118, 118, 118));
    EXPECT_EQ(window.Pixel(painter, {220, 70}), wxColour(118, 118, 118));

    const datacont black = Picture(400, 300);
    painter->PropSet(nImageData, &black);
    painter->DoCommand(nItemPainterRemoveAll, ""); // makes the picture's item anew
    EXPECT_GT(window.Pixel(painter, {200, 150}).Red(), 118) << "pale like all others";
}

TEST_F(ItemPainterTest, MayCloseItselfAndOpenAgainInItsCallbacks)
{
    const datacont black = Picture(20, 10), larger = Picture(30, 10);
    painter->PropSet("AN_TIMER_ENABLE", nYes);
    painter->PropSet("AN_LONGPRESSED_TIME", "40");
    const auto open = [this] {
        painter->Activate();
        painter->Show(false);
        Add("box,IP_TYPE_RECT,0,0,40,40," + kRedFill);
    };
    for (const char* callback :
         {"CB_RESIZED", "CB_PRESSED", "CB_REPEATED", "CB_PRESSED_LONG", "CB_RELEASED_LONG"})
        for (const bool reopens : {false, true}) {
            SCOPED_TRACE(callback);
            bool isDone = false;
            window.react = {{std::string("painter.") + callback, [&] {
                                 if (std::exchange(isDone, true))
                                     return;
                                 painter->Unactivate();
                                 if (reopens)
                                     open();
                             }}};
            painter->PropSet(nImageData, reopens ? &black : &larger);
            if (!isDone) {
                window.Hold(painter, {300, 40});
                window.Dispatch(500);
                window.Release();
            }
            window.Dispatch();
            EXPECT_TRUE(isDone);
            EXPECT_EQ(WidgetWindow::Native(painter) != nullptr, reopens);
            if (!reopens)
                open();
            const wxImage picture = window.frame->Picture(WidgetWindow::Native(painter));
            EXPECT_EQ(ColourAt(picture, {20, 20}), *wxRED);
            EXPECT_EQ(ColourAt(picture, {400, 300}), *wxBLACK);
        }
}
