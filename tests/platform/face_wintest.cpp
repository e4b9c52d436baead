#include "platform/face_window.h"

#include "foundation/data_typ.h"
#include "foundation/iconpool.h"
#include "platform/real_widgets.h"
#include "support/config_dir.h"
#include "support/log_catcher.h"
#include "support/widget_window.h"
#include "widgets/class_table.h"

#include <gtest/gtest.h>

// Labels and buttons, as the operator sees and presses them.

namespace {

const wxColour kPaper(255, 255, 255), kInk(0, 0, 0), kRed(255, 0, 0), kGreen(0, 255, 0), kBlue(0, 0, 255);

using Values = std::initializer_list<std::pair<const char*, std::string>>;

class FaceTest : public testing::Test
{
protected:
    FaceTest()
    {
        DtIcon::m_pIconpool = pTheIconpool;
        for (const auto& [name, colour] : {std::pair("red", 0xff0000), {"green", 0x00ff00}}) {
            dir.WriteBmp(name, 20, 20, colour);
            pTheIconpool->AddValue(name, dir.Path(name));
        }
    }

    // 160 x 80 pixels, black on white.
    WidgetBase* Make(const WidgetDscr& dscr, Values values, WidgetBase* container = nullptr)
    {
        WidgetBase* widget = window.Make(dscr, "face", {}, container);
        for (const auto& [attribute, value] : Values{{nDimension, "160,80"},
                                                     {nPosition, "40,40"},
                                                     {nFillColor, "255,255,255"},
                                                     {nColorInactive, "255,255,255"},
                                                     {nTextColor, "0,0,0"},
                                                     {"AN_TIMER_ENABLE", nYes},
                                                     {"AN_ACTION_DISPLAY", nNo},
                                                     {"AN_LONGPRESSED_TIME", "4"}})
            if (widget->PropExists(attribute))
                widget->PropSet(attribute, value);
        for (const auto& [attribute, value] : values)
            widget->PropSet(attribute, value);
        return widget;
    }

    static wxImage Picture(const WidgetBase* widget)
    {
        return TestWindow::Picture(WidgetWindow::Native(widget)->GetScreenRect());
    }

    static std::string Pixels(const wxImage& picture)
    {
        return {reinterpret_cast<const char*>(picture.GetData()),
                3UL * picture.GetWidth() * picture.GetHeight()};
    }

    // Where the text stands as seen from the icon.
    static std::string Arrangement(const wxImage& picture)
    {
        const wxRect icon = PlaceOf(picture, kRed), text = PlaceOf(picture, kInk);
        if (icon.IsEmpty() || text.IsEmpty())
            return icon.IsEmpty() ? text.IsEmpty() ? "nothing" : "text only" : "icon only";
        return text.GetRight() < icon.x    ? "left"
               : text.x > icon.GetRight()  ? "right"
               : text.GetBottom() < icon.y ? "above"
               : text.y > icon.GetBottom() ? "below"
                                           : "on it";
    }

    ConfigDir dir;
    WidgetWindow window{{&LabelWidget, RealLabel::create},
                        {&ButtonWidget, RealButton::create},
                        {&FlashButtonWidget, RealFlashButton::create}};
};

const std::string kDown = "face.CB_PRESSED;face.CB_REPEATED;";
const std::string kUp = "face.CB_RELEASED;face.CB_ACTIVATED;";

} // namespace

TEST_F(FaceTest, ArrangesTextAndIcon)
{
    const struct
    {
        std::string mode, label, button;
    } cases[] = {
        {nLmTextOnly, "text only", "text only"}, {"S_TEXT_TOP", "above", "above"},
        {"S_TEXT_BOTTOM", "below", "below"},     {"S_TEXT_LEFT", "left", "left"},
        {"S_TEXT_RIGHT", "right", "right"},      {nLmTextInplace, "on it", "on it"},
        {"S_SOMEHOW", "icon only", "on it"},     {nLmImageOnly, "icon only", "icon only"},
    };

    WidgetBase* label =
        Make(LabelWidget, {{nAutoText, "\\HHHH"}, {nIcon, "red"}, {nHorizAlignment, nAlignTextCenter}});
    WidgetBase* button = Make(ButtonWidget, {{nAutoText, "\\HHHH"}, {nIcon, "red"}, {nPosition, "40,200"}});
    for (const auto& [mode, onLabel, onButton] : cases) {
        SCOPED_TRACE(mode);
        label->PropSet(nLabelMode, mode);
        button->PropSet(nLabelMode, mode);
        EXPECT_EQ(Arrangement(Picture(label)), onLabel);
        EXPECT_EQ(Arrangement(Picture(button)), onButton);
    }
}

TEST_F(FaceTest, LabelsSpreadTheirLinesOverTheHeight)
{
    const struct
    {
        const char *lines, *mode, *text;
        int quarter; // the lowest one with text in it
    } cases[] = {
        {"4", nLmTextOnly, "\\H\nH\nH\nH", 4}, {"4", nLmTextOnly, "\\H\nH", 2},
        {"4", nLmTextOnly, "\\\n\nH\n", 3},    {"2", nLmTextOnly, "\\\n\nH", 0},
        {"4", nLmImageOnly, "\\H\nH\nH", 0},   {"2000000000", nLmTextOnly, "\\H", 1},
        {"4", nLmTextOnly, "\\", 0},           {"1", nLmTextOnly, "\\H", 2},
        {"-3", nLmTextOnly, "\\H", 2},
    };
    // What else stands for the system's font may have no line that is quite black in this size.
    pTheFontMng->AddFont("small", "DejaVu Sans", 10);
    WidgetBase* label = Make(LabelWidget, {{nFont, "small"}});
    for (const auto& [lines, mode, text, quarter] : cases) {
        SCOPED_TRACE(std::string(lines) + text);
        label->PropSet(nAutoText, text);
        label->PropSet(nRows, lines);
        label->PropSet(nLabelMode, mode);
        const wxRect ink = PlaceOf(Picture(label), kInk);
        EXPECT_EQ(ink.IsEmpty() ? 0 : ink.GetBottom() / 20 + 1, quarter);
    }
}

// 15000 sheets must not read as 150.
TEST_F(FaceTest, ANumberThatIsTooWideIsNotCut)
{
    const struct
    {
        const char *text, *width;
        bool isHidden;
    } cases[] = {
        {"\\15000", "160", false},        {"\\15000", "50", true},
        {"\\Speed 15000", "120", true},   {"\\15 sheets a minute", "120", false},
        {"\\12.512.512.512", "50", true}, {"\\", "50", false},
    };
    for (const WidgetDscr* dscr : {&LabelWidget, &ButtonWidget})
        for (const char* mode : {nLmTextOnly, "S_TEXT_LEFT"}) {
            WidgetBase* face = Make(*dscr, {{nFont, "helv18"}, {nLabelMode, mode}});
            for (const auto& [text, width, isHidden] : cases) {
                SCOPED_TRACE(std::string(dscr->className) + mode + text + width);
                const auto show = [&](const char* shown) {
                    face->PropSet(nDimension, std::string(width) + ",80");
                    face->PropSet(nAutoText, shown);
                    return Pixels(Picture(face));
                };
                // All numbers that don't fit look alike.
                EXPECT_EQ(show(text) == show("\\98765432109876543210"), isHidden);
            }
        }
}

// While a dialog opens, attributes come by the dozen, and some before those on which they depend.
TEST_F(FaceTest, AreDrawnOnceForAllTheirAttributes)
{
    for (const WidgetDscr* dscr : {&LabelWidget, &ButtonWidget, &FlashButtonWidget}) {
        SCOPED_TRACE(dscr->className);
        WidgetBase* widget = Make(*dscr, {{nAutoText, "\\HHHH"}});
        WidgetWindow::Dispatch(300);
        int paints = 0;
        WidgetWindow::Native(widget)->Bind(wxEVT_PAINT, [&](wxPaintEvent& event) {
            event.Skip();
            ++paints;
        });
        widget->SetDim({170, 90});
        widget->UpdateProperties();
        WidgetWindow::Dispatch(300);
        EXPECT_EQ(paints, 1);
        window.root->DestroyChild(widget);
    }
}

TEST_F(FaceTest, AFontComesWithoutUnderline)
{
    WidgetBase* label = Make(LabelWidget, {{nAutoText, "\\HHHH"}});
    const std::string plain = Pixels(Picture(label));
    label->PropSet(nUnderline, nYes);
    EXPECT_FALSE(Pixels(Picture(label)) == plain);
    label->PropSet(nFont, "helv12");
    EXPECT_TRUE(Pixels(Picture(label)) == plain);
}

TEST_F(FaceTest, ButtonsLookPressedUntilThePressEnds)
{
    const wxColour longPress(255, 212, 121);
    pTheColorMng->AddValue("ColButtonSelected2", "255,212,121");
    WidgetBase* button = Make(
        ButtonWidget,
        {{nFillColor, "128,128,128"}, {nIcon, "red"}, {nIconPressed, "green"}, {"AN_TIMER_ENABLE", nNo}});
    const auto brightness = [](const wxImage& picture, int x, int y) { return picture.GetRed(x, y) - 128; };

    const wxImage rest = Picture(button);
    EXPECT_GT(brightness(rest, 1, 1), 0) << "raised";
    EXPECT_LT(brightness(rest, 158, 78), 0);
    EXPECT_EQ(brightness(rest, 2, 2), 0);
    EXPECT_EQ(brightness(rest, 157, 77), 0);
    EXPECT_EQ(ColourAt(rest, {80, 40}), kRed);

    window.Hold(button, {10, 10});
    const wxImage held = Picture(button);
    EXPECT_LT(brightness(held, 1, 1), 0) << "sunken";
    EXPECT_GT(brightness(held, 158, 78), 0);
    EXPECT_EQ(ColourAt(held, {80, 40}), kGreen);
    window.Release();
    EXPECT_TRUE(Pixels(Picture(button)) == Pixels(rest));

    button->PropSet("AN_TIMER_ENABLE", nYes);
    window.Hold(button, {10, 10});
    WidgetWindow::Dispatch(400);
    const wxImage longHeld = Picture(button);
    EXPECT_EQ(ColourAt(longHeld, {80, 40}), longPress);
    EXPECT_EQ(ColourAt(longHeld, {2, 2}), kRed) << "its icon stands at the top left";
    button->PropSet(nIcon, "green");
    button->PropSet(nFillColor, "0,0,255");
    EXPECT_EQ(ColourAt(Picture(button), {80, 40}), longPress);
    window.Release();
    const wxImage after = Picture(button);
    EXPECT_EQ(ColourAt(after, {80, 40}), kGreen);
    EXPECT_EQ(ColourAt(after, {2, 2}), kBlue);

    button->PropSet(nLabelMode, nLmTextOnly);
    button->PropSet(nAutoText, "\\HHHHHHHHHHHHHHHHHHHHHHHHHHHHHHHH");
    EXPECT_EQ(PlaceOf(Picture(button), kInk).GetRight(), 157) << "the frame stays free of a long text";

    button->PropSet(nFrameEnable, nNo);
    EXPECT_EQ(ColourAt(Picture(button), {0, 0}), kBlue);
    button->PropSet(nDimension, "3,3");
    button->PropSet(nFrameEnable, nYes);
    Picture(button);
}

TEST_F(FaceTest, DisabledButtonsPaleIntoTheGroundTheyStandOn)
{
    WidgetBase* panel =
        window.Make(ContainerWidget, "panel", {{nDimension, "300,300"}, {nFillColor, "200,0,0"}});
    WidgetBase* button = Make(ButtonWidget, {{nState, nDisabled}, {nIcon, "green"}}, panel);
    const wxColour onRed = ColourAt(Picture(button), {5, 5});
    EXPECT_GT(onRed.Red(), onRed.Blue());
    panel->PropSet(nFillColor, "0,0,200");
    const wxColour onBlue = ColourAt(Picture(button), {5, 5});
    EXPECT_GT(onBlue.Blue(), onBlue.Red());
}

// A press that is cut off must not end when the pointer next crosses the button.
TEST_F(FaceTest, DisablingAHeldButtonEndsItsPress)
{
    for (const WidgetDscr* dscr : {&ButtonWidget, &FlashButtonWidget})
        for (const char* event : {"face.CB_PRESSED", "face.CB_PRESSED_LONG"}) {
            SCOPED_TRACE(std::string(dscr->className) + event);
            WidgetBase* button = Make(*dscr, {});
            const wxImage rest = Picture(button);
            window.react[event] = [&] { button->PropSet(nState, nLocked); };
            window.Hold(button, {10, 10});
            WidgetWindow::Dispatch(400);
            const bool isLong = std::string(event).ends_with("LONG");
            EXPECT_EQ(window.told.Take("LONG"), isLong ? "face.CB_PRESSED_LONG;face.CB_RELEASED_LONG;" : "");
            window.Release();
            window.Move(button, {-10, -10});
            window.Press(button, {10, 10});
            EXPECT_EQ(window.told.Take(), "");
            EXPECT_NE(ColourAt(Picture(button), {0, 0}), ColourAt(rest, {0, 0})) << "pale";

            window.react.clear();
            button->PropSet(nState, nEnabled);
            EXPECT_EQ(ColourAt(Picture(button), {0, 0}), ColourAt(rest, {0, 0})) << "released";
            window.Press(button, {10, 10});
            EXPECT_EQ(window.told.Take(), kDown + kUp);
            window.root->DestroyChild(button);
        }
}

TEST_F(FaceTest, APressMayCloseTheDialogAndOpenItAgain)
{
    WidgetBase* dialog = window.Make(WindowWidget, "dialog", {{nDimension, "300,300"}});
    for (const WidgetDscr* dscr : {&LabelWidget, &ButtonWidget, &FlashButtonWidget}) {
        WidgetBase* widget = Make(*dscr, {}, dialog);
        if (dscr == &FlashButtonWidget) {
            widget->PropSet(nFlashState, "S_FLASH");
            widget->PropSet(nTimeFlash, "10");
        }
        for (const bool again : {false, true})
            for (const char* event : {"PRESSED", "REPEATED", "PRESSED_LONG", "RELEASED", "ACTIVATED"}) {
                SCOPED_TRACE(std::string(dscr->className) + ' ' + event + (again ? " again" : ""));
                LogCatcher log;
                bool closed = false;
                window.react[std::string("face.CB_") + event] = [&] {
                    window.react.clear();
                    closed = true;
                    dialog->Unactivate();
                    if (!again)
                        return;
                    dialog->Activate();
                    dialog->Show(false);
                };
                window.Hold(widget, {10, 10});
                if (std::string(event).ends_with("LONG"))
                    WidgetWindow::Dispatch(400);
                window.Release();
                WidgetWindow::Dispatch();
                EXPECT_TRUE(closed);
                if (!again) {
                    dialog->Activate();
                    dialog->Show(false);
                }
                window.told.Take();
                window.Press(widget, {10, 10});
                EXPECT_EQ(window.told.Take(), kDown + kUp);
            }
        static_cast<WidgetContainer*>(dialog)->DestroyChild(widget);
    }
}

class FlashTest : public FaceTest
{
protected:
    // Green or blue ground, red or green icon: "Gr".
    std::string Look() const
    {
        const wxImage picture = Picture(button);
        const wxColour ground = ColourAt(picture, {5, 5}), icon = ColourAt(picture, {80, 40});
        return {ground.Green() > ground.Blue() ? 'G' : 'B', icon.Red() > icon.Green() ? 'r' : 'g'};
    }
    // The one that replaces the present one.
    std::string NextLook() const
    {
        const std::string present = Look();
        for (int i = 0; i < 100; ++i)
            if (const std::string look = Look(); look != present)
                return look;
        return "none";
    }
    bool IsSteady() const
    {
        const std::string present = Look();
        WidgetWindow::Dispatch(1000);
        return Look() == present;
    }

    WidgetBase* button = Make(FlashButtonWidget, {{nColorActive, "0,255,0"},
                                                  {nColorInactive, "0,0,255"},
                                                  {nIconActive, "green"},
                                                  {nIconInactive, "red"},
                                                  {nIconFlash1, "red"},
                                                  {nIconFlash2, "green"},
                                                  {nLabelMode, nLmImageOnly},
                                                  {nTimeFlash, "900"}});
};

TEST_F(FlashTest, EachStateHasItsLooks)
{
    const struct
    {
        std::string state, first, second;
    } cases[] = {
        {nStateActive, "Gg", ""},
        {nFlashColor, "Gg", "Br"},
        {"S_FLASH", "Bg", "Br"},
        {"S_SHINE", "Br", ""},
    };
    for (const auto& [state, first, second] : cases) {
        SCOPED_TRACE(state);
        button->PropSet(nFlashState, state);
        EXPECT_EQ(Look(), first);
        if (second.empty()) {
            EXPECT_TRUE(IsSteady());
            continue;
        }
        EXPECT_EQ(NextLook(), second);
        EXPECT_EQ(NextLook(), first);
        NextLook();
        button->PropSet(nFlashState, state);
        EXPECT_EQ(Look(), first) << "it starts anew";
    }
}

TEST_F(FlashTest, StandsStillWhileHeldAndWithoutATime)
{
    button->PropSet("AN_TIMER_ENABLE", nNo);
    button->PropSet(nFlashState, nFlashColor);
    EXPECT_EQ(NextLook(), "Br");
    window.Hold(button, {10, 10});
    EXPECT_TRUE(IsSteady());
    window.Release();
    EXPECT_EQ(NextLook(), "Gg");

    button->PropSet(nState, nDisabled);
    EXPECT_EQ(NextLook(), "Br");
    button->PropSet(nTimeFlash, "0");
    EXPECT_EQ(Look(), "Gg");
    EXPECT_TRUE(IsSteady());
}
