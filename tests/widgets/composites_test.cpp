/*
 * Tests two widgets that are built from label parts, without real windows: recording halves write
 * each call they get into a protocol, and the tests compare its text. The static layout functions
 * are checked on their own with plain numbers. The other tests open a widget, set attributes or
 * raise callbacks on its parts, and take the protocol. Taking empties it, so a bare Take or
 * colors() call discards what came before the step under test.
 */
#include "support/opened.h"
#include "support/recording_half.h"
#include "widgets/class_table.h"
#include "widgets/wmultilabel.h"
#include "widgets/wpictlabel.h"

#include <gtest/gtest.h>

#include <climits>
#include <functional>

namespace {

// Records the event before it runs the action, because the action may delete the widget that sent
// it. With no action set it only records.
struct Client : StdCbBase
{
    void Execute(const std::string& source, const std::string& event) override
    {
        Protocol::Add(source + ' ' + event);
        if (action)
            action();
    }
    std::function<void()> action;
};

// The protocol is declared first, so it is there before the halves and the client and outlives
// them.
struct Composites : testing::Test
{
    Protocol told;
    RecordingHalves halves{&LabelWidget, &MultiLabelWidget::Dscr, &PictLabelWidget::Dscr};
    Client client;
};

// The trailing blank separates the areas, so a whole layout compares as one string.
std::string Text(const Rect& area)
{
    return area.GetString() + ' ';
}

} // namespace

TEST(MultiLabelWidget, SharesItsWidth)
{
    // The sixth field has no percentage and takes what is left: 25 and 25 percent of 400 leave it
    // 200. Shares round down, so 50 percent of 101 is 50 and one pixel remains. The second 60
    // percent of 400 is cut from 240 to 160. Once the row is full the other fields are hidden and
    // placed at width + 1, for example 401; at INT_MAX that sum would overflow, so the position
    // stays at INT_MAX. Fields of no width stay visible while there is room left. Negative widths
    // and percentages count as 0.
    const struct
    {
        Dim dim;
        MultiLabelWidget::Percentages percentages;
        const char* fields; // "-" before a hidden one
    } cases[] = {
        {{400, 30}, {25, 25}, "0,0,100,30 100,0,100,30 200,0,0,30 200,0,0,30 200,0,0,30 200,0,200,30 "},
        {{400, 30}, {60, 60}, "0,0,240,30 240,0,160,30 -401,0,0,0 -401,0,0,0 -401,0,0,0 -401,0,0,0 "},
        {{100, 9}, {20, 20, 20, 20, 20}, "0,0,20,9 20,0,20,9 40,0,20,9 60,0,20,9 80,0,20,9 -101,0,0,0 "},
        {{101, 9}, {50, 50}, "0,0,50,9 50,0,50,9 100,0,0,9 100,0,0,9 100,0,0,9 100,0,1,9 "},
        {{0, 9}, {50, 50}, "0,0,0,9 -1,0,0,0 -1,0,0,0 -1,0,0,0 -1,0,0,0 -1,0,0,0 "},
        // Widths stay within the row, whatever was configured.
        {{-5, 9}, {50}, "0,0,0,9 -1,0,0,0 -1,0,0,0 -1,0,0,0 -1,0,0,0 -1,0,0,0 "},
        {{100, 9}, {-50, 60}, "0,0,0,9 0,0,60,9 60,0,0,9 60,0,0,9 60,0,0,9 60,0,40,9 "},
        {{INT_MAX, 9},
         {INT_MAX},
         "0,0,2147483647,9 -2147483647,0,0,0 -2147483647,0,0,0 -2147483647,0,0,0 -2147483647,0,0,0 "
         "-2147483647,0,0,0 "},
    };
    for (const auto& [dim, percentages, fields] : cases) {
        std::string text;
        for (const auto& [isVisible, area] : MultiLabelWidget::CalcFields(dim, percentages))
            text += (isVisible ? "" : "-") + Text(area);
        EXPECT_EQ(text, fields);
    }
}

TEST_F(Composites, MultiLabelHandsItsAttributesToTheFields)
{
    Opened<MultiLabelWidget> row;
    row.Set({{"AN_PERCENTAGE_FIELD_1", "20"},
             {"AN_PERCENTAGE_FIELD_2", "80"},
             {"AN_AUTO_TEXT_FIELD_2", "\\two"},
             {"AN_FONT_FIELD_2", "helv8"},
             {"AN_STATE", "S_DISABLED"}});
    row.Activate();
    const std::string atFirst = told.Take();
    for (const char* call :
         {"WC_LABEL1.AN_DIM=20,100;", "WC_LABEL2.AN_POS=20,0;", "WC_LABEL2.AN_DIM=80,100;",
          "WC_LABEL2.AN_AUTO_TEXT=\\two;", "WC_LABEL2.AN_FONT=helv8;", "WC_LABEL2.AN_STATE=S_DISABLED;"})
        EXPECT_NE(atFirst.find(call), std::string::npos) << call;
    // 20 and 80 percent fill the row, so the third field is hidden and gets no window.
    EXPECT_EQ(atFirst.find("WC_LABEL3.Create"), std::string::npos);
    EXPECT_EQ(atFirst.find("w.AN_STATE"), std::string::npos); // the panel would report presses of its own

    row.Set(
        {{"AN_TCOLOR_FIELD_1", "1,2,3"}, {"AN_UNDERLINE_FIELD_2", "S_YES"}, {"AN_TIMER_ENABLE", "S_YES"}});
    EXPECT_EQ(told.Take(), "WC_LABEL1.AN_TCOLOR=1,2,3;WC_LABEL2.AN_UNDERLINE=S_YES;"
                           "WC_LABEL1.AN_TIMER_ENABLE=S_YES;WC_LABEL2.AN_TIMER_ENABLE=S_YES;");
    // This value is no dimension. The row keeps its 100 by 100, and the second field is again told
    // 80 percent of that.
    row.Set({{"AN_DIM", "wide"}});
    EXPECT_EQ(told.Take("WC_LABEL2.AN_DIM"), "WC_LABEL2.AN_DIM=80,100;");

    // The first new share and the second old one fill the row: the other fields would lose their windows.
    const auto share = [&row](const char* first, const char* second) {
        row.UpdateEnable(false);
        row.Set({{"AN_PERCENTAGE_FIELD_1", first}, {"AN_PERCENTAGE_FIELD_2", second}});
        row.UpdateEnable(true);
    };
    share("20", "60");
    EXPECT_EQ(told.Take("Create"), "WC_LABEL3.Create;WC_LABEL4.Create;WC_LABEL5.Create;WC_LABEL6.Create;");
    // Applied one by one, 60 would meet the old 60 and leave nothing for fields three to six.
    // Together, 60 and 20 leave 20 percent, and no window is destroyed.
    share("60", "20");
    EXPECT_EQ(told.Take("Destroy"), "");
}

TEST_F(Composites, MultiLabelReportsItsFieldsAsItself)
{
    Opened<MultiLabelWidget> row;
    for (const CbDef& callback : kPressCallbacks)
        EXPECT_TRUE(row.AttachCbClient(&client, callback.name, false));
    row.Activate();
    told.Take();
    // Attaching succeeded for each callback in the table, but only three of them reach the client,
    // under the row's name and not the field's. CB_RELEASED and CB_REPEATED, for instance, are
    // raised here and not passed on.
    for (const CbDef& callback : kPressCallbacks)
        row.Raise(3, callback);
    EXPECT_EQ(told.Take("w "), "w CB_PRESSED;w CB_PRESSED_LONG;w CB_ACTIVATED;");
}

TEST_F(Composites, MultiLabelIsHighlightedDuringALongPress)
{
    Opened<MultiLabelWidget> row;
    row.Activate();
    const auto colors = [this] { return told.Take("AN_FCOLOR"); };
    const auto everyField = [](const std::string& color) {
        std::string text;
        for (int i = 1; i <= 6; ++i)
            text += "WC_LABEL" + std::to_string(i) + ".AN_FCOLOR=" + color + ';';
        return text;
    };
    colors();
    // A short press leaves the colours alone; only the long one highlights, and it does so on all
    // six fields, not just the pressed one.
    row.Raise(0, CbGuiPressed);
    EXPECT_EQ(colors(), "");
    row.Raise(0, CbGuiPressedLong);
    EXPECT_EQ(colors(), everyField("ColButtonSelected2"));
    // While the highlight lasts, a new colour is only remembered: PropGet already returns it, but
    // the fields get it with the release.
    row.Set({{"AN_FCOLOR", "ColRed"}});
    EXPECT_EQ(colors(), "");
    std::string color;
    EXPECT_TRUE(row.PropGet("AN_FCOLOR", color));
    EXPECT_EQ(color, "ColRed");
    row.Raise(0, CbGuiReleasedLong);
    EXPECT_EQ(colors(), everyField("ColRed"));
    row.Set({{"AN_FCOLOR", "ColBlue"}});
    EXPECT_EQ(colors(), everyField("ColBlue") + "w.AN_FCOLOR=ColBlue;");

    // A window that is taken down reports no release.
    row.Raise(5, CbGuiPressedLong);
    colors();
    // Giving the first field the whole row hides the sixth, which is the pressed one. The row must
    // therefore end the highlight itself, or it would stay for good.
    row.Set({{"AN_PERCENTAGE_FIELD_1", "100"}});
    EXPECT_EQ(colors(), everyField("ColBlue"));
    row.Raise(0, CbGuiPressedLong);
    // Taking the whole row down ends the highlight too. After the next activation the plain colour
    // is back, and only the first field has a window, since it still fills the row.
    row.Unactivate();
    colors();
    row.Activate();
    EXPECT_EQ(colors(), "w.AN_FCOLOR=ColBlue;WC_LABEL1.AN_FCOLOR=ColBlue;");
}

TEST(PictLabelWidget, SharesItsWidth)
{
    // A margin of 3 pixels runs all round, so 100 pixels leave 94 to share. The percentage is the
    // text's: 25 percent of 94 is 23.5, which gives the text 24 and the image 70. The two widths
    // add up to the inner width even when that is negative: 5 - 6 = -1 gives -1 and 0. In the last
    // case the image would start at 3 + INT_MAX, so its position stops at INT_MAX.
    const struct
    {
        Dim dim;
        int percentage;
        bool textLeft;
        const char* parts; // image and text
    } cases[] = {
        {{100, 100}, 50, false, "3,3,47,94 50,3,47,94 "},
        {{100, 40}, 25, false, "3,3,70,34 73,3,24,34 "},
        {{100, 40}, 25, true, "27,3,70,34 3,3,24,34 "},
        {{106, 40}, 0, false, "3,3,100,34 103,3,0,34 "},
        {{106, 40}, 100, true, "103,3,0,34 3,3,100,34 "},
        {{5, 5}, 50, false, "3,3,-1,-1 2,3,0,-1 "},
        {{INT_MAX, 9}, INT_MAX, true, "2147483647,3,-6,3 3,3,2147483647,3 "},
    };
    for (const auto& [dim, percentage, textLeft, parts] : cases) {
        const auto [image, text] = PictLabelWidget::CalcParts(dim, percentage, textLeft);
        EXPECT_EQ(Text(image) + Text(text), parts);
    }
}

TEST_F(Composites, PictLabelHandsItsAttributesToItsParts)
{
    Opened<PictLabelWidget> label;
    label.Activate();
    told.Take();
    const struct
    {
        const char *name, *value, *calls;
    } cases[] = {
        {"AN_ICON", "lamp", "WC_LABEL1.AN_ICON=lamp;"},
        {"AN_IMAGE_FCOLOR", "ColRed", "WC_LABEL1.AN_FCOLOR=ColRed;"},
        {"AN_TEXTFIELD_FCOLOR", "ColRed", "WC_LABEL2.AN_FCOLOR=ColRed;"},
        {"AN_FCOLOR", "ColRed", "w.AN_FCOLOR=ColRed;"},
        {"AN_AUTO_TEXT", "key", "WC_LABEL2.AN_AUTO_TEXT=key;"},
        {"AN_STATE", "S_LOCKED",
         "w.AN_STATE=S_LOCKED;WC_LABEL1.AN_STATE=S_LOCKED;WC_LABEL2.AN_STATE=S_LOCKED;"},
        {"AN_TEXTFIELD_POS", "S_LEFT",
         "WC_LABEL2.AN_POS=3,3;WC_LABEL2.AN_DIM=47,94;WC_LABEL1.AN_POS=50,3;WC_LABEL1.AN_DIM=47,94;"},
        {"AN_TEXTFIELD_PERCENTAGE", "100",
         "WC_LABEL2.AN_POS=3,3;WC_LABEL2.AN_DIM=94,94;WC_LABEL1.AN_POS=97,3;WC_LABEL1.AN_DIM=0,94;"},
    };
    // All cases run on one label and build on one another. In the last one the text is still on
    // the left from the case before, so at 100 percent the image is left with no width at 3 + 94 =
    // 97.
    for (const auto& [name, value, calls] : cases) {
        label.PropSet(name, value);
        EXPECT_EQ(told.Take(), calls) << name;
    }
}

TEST_F(Composites, PictLabelIsPressedAsOneAndMayBeDeletedByIt)
{
    auto label = std::make_unique<Opened<PictLabelWidget>>();
    // Only CB_ACTIVATED can be attached here; a client that asks for CB_PRESSED is turned down.
    EXPECT_FALSE(label->AttachCbClient(&client, "CB_PRESSED", false));
    EXPECT_TRUE(label->AttachCbClient(&client, "CB_ACTIVATED", false));
    label->Activate();
    label->GetReal()->TriggerCallback(CbGuiActivated); // the frame around the parts
    label->Raise(0, CbGuiActivated);
    EXPECT_EQ(told.Take("w CB"), "w CB_ACTIVATED;w CB_ACTIVATED;");
    // The client deletes the label from inside its own callback. On the way back from the client
    // the widget must therefore not touch its members any more.
    client.action = [&label] { label.reset(); };
    label->Raise(1, CbGuiActivated);
    EXPECT_EQ(told.Take("w CB"), "w CB_ACTIVATED;");
    EXPECT_EQ(label, nullptr);
}
