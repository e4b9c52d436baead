#include "forms/sheet/sheetItem.h"

#include "support/form_test.h"
#include "support/test_form.h"

#include <cmath>

namespace {

class SheetItems : public FormTest
{
protected:
    SheetItems()
    {
        widget.Take(&display);
        items.m_SheetDim = {1000, 800};
        items.m_CircMin = -400;
        items.m_CircMax = 400;
    }

    SheetItem_t& Add(const std::string& name, const RectD& rect, int state = 0)
    {
        SheetItem_t& item = *items.addItem(name);
        item.m_Type = "IT_RECT";
        item.m_Rect = rect;
        item.m_Z = items.m_NextZ++;
        item.init();
        items.setItemState(name, state);
        return item;
    }

    TestSocket display{runtime, "sheet"};
    TestForm form{&runtime, nullptr, "form"};
    SocketHolder widget{&form};
    SheetItemCont items{widget};
};

} // namespace

TEST_F(SheetItems, StandWhereTouchesFindThem)
{
    enum Turn { Not, AroundMiddle, InCorner };
    const struct
    {
        Turn turn;
        double zoom, originX, originY, offset;
        Point shown; // of the corner of the item at 110,60 with the size 10,20
    } cases[] = {
        {Not, 1, 0, 0, 0, {110, 60}},
        {Not, 2, 100, 50, 0, {20, 20}},
        {Not, 2, 100, 50, 5, {10, 20}},
        {AroundMiddle, 1, 0, 0, 0, {-120, -80}},
        {AroundMiddle, 1, 0, 0, 5, {-115, -80}},
        {AroundMiddle, 2, -100, -50, 5, {-30, -60}},
        {InCorner, 1, 0, 0, 0, {880, 720}},
        {InCorner, 4, 800, 700, 5, {340, 80}},
    };
    items.m_CenterRects = false;
    for (const auto& test : cases) {
        SCOPED_TRACE(testing::Message() << test.turn << ' ' << test.zoom << ' ' << test.offset);
        items.m_DsplDir = test.turn == Not ? 1 : -1;
        items.m_UseDsplDir = test.turn == AroundMiddle;
        items.m_UseRectDir = test.turn == InCorner;
        items.m_ZoomScale = {test.zoom, test.zoom};
        items.m_ZoomOrigin = {test.originX, test.originY};
        items.m_SheetOffsX = test.offset;
        const RectD item(110, 60, 10, 20);
        EXPECT_EQ(items.PosToSheet(item).GetString(), test.shown.GetString());
        const RectD shown = items.ToWidget(item);
        EXPECT_EQ(items.ToSheet(shown.GetCenter()), item.GetCenter());
    }
}

TEST_F(SheetItems, SendWhatChanged)
{
    items.m_ItemPrefix = "S1";
    items.m_SelPropList = {"CN_ITEM_LINEWIDTH"};
    items.m_SelValList = {"3"};
    items.m_DeselValList = {"1"};
    SheetItem_t& item = Add("A7", {10, 20, 30, 40});
    EXPECT_EQ(Told(),
              "sheet.CN_ADD_ITEM=S1|A7,IT_RECT,25,40,30,40,,,,,,,,,;sheet.CN_ITEM_LINEWIDTH=S1|A7,1;");

    item.changeText("");
    item.changeText("Mark");
    item.changeFillParam("ColRed", "S_FILL_SOLID", "40");
    item.changeFillParam("ColRed", "S_FILL_SOLID", "40");
    EXPECT_EQ(Told(), "sheet.CN_ITEM_TEXT=S1|A7,Mark;sheet.CN_ITEM_FILL=S1|A7,ColRed,S_FILL_SOLID,40;");

    // Over the end of the cylinder, and back
    item.changeRect({10, 380, 30, 40});
    EXPECT_EQ(Told(), "sheet.CN_ITEM_POS=S1|A7,25,400;"
                      "sheet.CN_ADD_ITEM=S1|A7_a,IT_RECT,25,-400,30,40,,40,ColRed,S_FILL_SOLID,,,,Mark,;"
                      "sheet.CN_ITEM_LINEWIDTH=S1|A7,1;sheet.CN_ITEM_LINEWIDTH=S1|A7_a,1;");
    EXPECT_EQ(items.findClosestItem({20, -390}, false), &item) << "the twin";
    items.setItemState("A7", 1);
    EXPECT_EQ(Told(), "sheet.CN_ITEM_LINEWIDTH=S1|A7,3;sheet.CN_ITEM_LINEWIDTH=S1|A7_a,3;");
    item.changeRect({10, 360, 30, 40});
    EXPECT_EQ(Told(), "sheet.CN_ITEM_POS=S1|A7,25,380;sheet.CN_REMOVE_ITEM=S1|A7_a;");
    items.removeItem("A7");
    EXPECT_EQ(Told(), "sheet.CN_REMOVE_ITEM=S1|A7;");
    EXPECT_TRUE(items.getSelItems().empty());
}

TEST_F(SheetItems, AreNeverTooSmallToHit)
{
    const struct
    {
        DimD dim;
        bool aspect;
        double perPixel;
        const char* shown;
    } cases[] = {
        {{4, 8}, true, 1, "20,40"},   {{4, 8}, false, 1, "20,20"},    {{30, 10}, true, 1, "60,20"},
        {{50, 50}, true, 1, "50,50"}, {{10, 40}, true, 0.5, "10,40"}, {{5, 0}, true, 1, "5,20"},
        {{0, 5}, true, 1, "20,5"},
    };
    items.m_MinRectGiven = true;
    for (const auto& [dim, aspect, perPixel, shown] : cases) {
        items.m_MinRectAspect = aspect;
        items.m_PixelFact = {perPixel, perPixel};
        EXPECT_EQ(items.calcMinSize({0, 0, dim.w, dim.h}, "").GetString(), shown);
    }
    // A small item beside a large one, in the enlarged picture and in the whole
    items.m_PixelFact = {1, 1};
    SheetItem_t& small = Add("small", {100, 100, 4, 4});
    SheetItem_t& large = Add("large", {110, 60, 80, 80});
    EXPECT_EQ(items.findClosestItem({94, 94}, false), &small) << "as large as it is shown";
    EXPECT_EQ(items.findClosestItem({111, 102}, false), &small);
    items.m_ZoomScale = {5, 5};
    EXPECT_EQ(items.findClosestItem({111, 102}, false), &large);
    EXPECT_EQ(items.findClosestItem({103, 102}, false), &small);

    // Places may count from the corner. Small items then grow downwards on the screen, turned or not.
    items.m_ZoomScale = {1, 1};
    items.m_CenterRects = false;
    items.m_UseRectDir = true;
    EXPECT_EQ(items.findClosestItem({117, 117}, false), &small);
    items.m_DsplDir = -1;
    EXPECT_EQ(items.findClosestItem({117, 117}, false), &large);
}

TEST_F(SheetItems, AreChosenByPlaceOrInTurn)
{
    Add("a", {0, 0, 40, 40});
    Add("b", {10, 5, 20, 30});
    Add("c", {-300, 300, 10, 10});
    Add("hidden", {10, 5, 10, 10}, 2);
    const struct
    {
        Point place;
        bool byZ;
        const char* name;
    } cases[] = {{{15, 10}, false, "b"},
                 {{2, 2}, false, "a"},
                 {{15, 10}, true, "b"},
                 {{900, 9}, false, "a"},
                 {{-400, 100}, true, "c"}};
    for (const auto& [place, byZ, name] : cases)
        EXPECT_EQ(items.findClosestItem(place, byZ)->m_Name, name);
    items.findItem("a")->setToFront();
    EXPECT_EQ(items.findClosestItem({15, 10}, true)->m_Name, "a");

    EXPECT_EQ(items.nextSortedItem(items.findItem("a")), "") << "no keys to step with";
    items.m_KeepSorted = true;
    EXPECT_EQ(items.nextSortedItem(items.findItem("c")), "b");
    EXPECT_EQ(items.nextSortedItem(items.findItem("b")), "a");
    EXPECT_EQ(items.nextSortedItem(items.findItem("a")), "c");
    EXPECT_EQ(items.prevSortedItem(items.findItem("c")), "a");
    EXPECT_EQ(items.nextSortedItem(nullptr), "");
}
