/*
 * Checks how touches on a frame become places and areas for the machine, and how a single touch
 * sets a new calibration. Touch sets a socket's value and raises its event, and the requests tell
 * where it went: to the calibration if key was pressed before, otherwise to place or area.
 * Horizontally the calibration's first number is subtracted and the sheet's offset added;
 * vertically the touch is subtracted from the second number.
 */
#include "forms/sheet/pf_IrFrame.h"

#include "support/form_test.h"

namespace {

class IrFrame : public FormTest
{
protected:
    IrFrame()
    {
        // A setValue that is accepted comes back as the new calibration with 100,50 appended, the
        // known place that the calibrating touch stands for.
        zeq::machine("new isheet sheet\nset sheet offs 10\nnew ipointer place\nnew ipointer area\n"
                     "new istrfillin calibration\nset calibration value 200,250,100,50\n"
                     "on calibration setValue do set calibration value $,100,50");
        form = Make<PfIrFrame>("pos_obj = pos\nrect_obj = rect\ncal_in_obj = key\ncal_out_obj = grab\n"
                               "val_prop_name = AN_VALUE\nevent_val_chg = CB_NEW\nevent_cal = CB_ACTIVATED\n"
                               "iact_name_dataserver = calibration\niact_name_dsp = sheet\n"
                               "iact_name_posctrl = place\niact_name_rectctrl = area");
    }

    void Touch(TestSocket& frame, const std::string& place)
    {
        frame.values["AN_VALUE"] = place;
        frame.Raise("CB_NEW");
    }

    TestSocket pos{runtime, "pos"}, rect{runtime, "rect"}, key{runtime, "key"}, grab{runtime, "grab"};
    // Declared after the sockets it works with, so it is destroyed before them.
    std::unique_ptr<PfIrFrame> form;
};

} // namespace

TEST_F(IrFrame, TellsTheMachineWhatIsTouched)
{
    pos.Show();
    rect.Show();
    Requests();
    // With calibration 200,250 and offset 10, touch 300,200 gives 300 - 200 + 10 = 110 and 250 -
    // 200 = 50. Direction 0 counts like 1. With -1 the signs turn and the area's corners swap, so
    // the smaller one still comes first.
    const struct
    {
        int direction;
        const char *place, *area;
    } cases[] = {{1, "110:50", "110,50,150,70"},
                 {0, "110:50", "110,50,150,70"},
                 {-1, "-110:-50", "-150,-70,-110,-50"}};
    for (const auto& [direction, place, area] : cases) {
        runtime.dsplDir = direction;
        Touch(pos, "300,200");
        Touch(rect, "300,200,40,20");
        EXPECT_EQ(Requests(), std::string("place deliver ") + place + ";area deliver " + area + ';');
    }
    zeq::machine("close sheet");
    Touch(pos, "300,200");
    EXPECT_EQ(Requests(), "");
}

TEST_F(IrFrame, IsCalibratedByOneTouch)
{
    pos.Show();
    key.Show();
    grab.Show();
    Requests();
    Told();
    key.Raise("CB_ACTIVATED");
    EXPECT_EQ(Told(), "grab.AN_TOGGLE_STATE=S_ACTIVE;");
    // The calibration is chosen so that this touch lies at 100,50: 330 - 100 = 230 and 210 + 50 =
    // 260. It doesn't reach place; the next touch does.
    Touch(pos, "330,210");
    EXPECT_EQ(Requests(), "calibration setValue 230,260;");
    Touch(pos, "330,210");
    EXPECT_EQ(Requests(), "place deliver 110:50;");
    zeq::machine("hold calibration");
    key.Raise("CB_ACTIVATED");
    Touch(pos, "0,0");
    zeq::machine("answer calibration 7\nfree calibration");
    Touch(pos, "330,210");
    EXPECT_EQ(Requests(), "calibration setValue -100,50;place deliver 110:50;") << "it was refused";

    // The page is left before the touch.
    key.Raise("CB_ACTIVATED");
    // Hiding these two gives up the calibration that waits for a touch.
    key.Hide();
    grab.Hide();
    Touch(pos, "331,210");
    EXPECT_EQ(Requests(), "place deliver 111:50;") << "an ordinary touch, and the frame goes on";
    pos.Hide();
    Touch(pos, "330,210");
    EXPECT_EQ(Requests(), "");
}

TEST_F(IrFrame, KeepsItsCalibrationWhileTheMachineCannotBeRead)
{
    const auto expectPlace = [this](const std::string& place) {
        Touch(pos, "300,200");
        EXPECT_EQ(Requests(), "place deliver " + place + ';');
    };
    zeq::machine("set calibration fail 1");
    pos.Show();
    Requests();
    zeq::advance(3000);
    // Zeros stand in for the calibration: 300 + 10 and 0 - 200.
    expectPlace("310:-200"); // there is none yet
    zeq::machine("set calibration fail 0");
    zeq::advance(1000);
    expectPlace("110:50");

    // The changed value can't be read, so the old one stays in use, even after the page is opened
    // again.
    zeq::machine("set calibration fail 1\nset calibration value 201,250,100,50");
    expectPlace("110:50");
    pos.Hide();
    pos.Show();
    Requests();
    expectPlace("110:50");
    zeq::machine("set calibration fail 0");
    zeq::advance(1000);
    expectPlace("109:50");
}

// The frame's sockets are gone as long as it has no line.
TEST_F(IrFrame, IsCalibratedOnlyWhileItIsThere)
{
    key.Show();
    pos.Show();
    EXPECT_EQ(Told("key"), "key.Disable;key.Enable;");
    key.Raise("CB_ACTIVATED");
    pos.DeactivateAllPf(true);
    EXPECT_EQ(Told("key"), "key.Disable;");
    // An enabled place isn't enough to enable key while pos is gone.
    zeq::machine("set place enable 0\nset place enable 1");
    EXPECT_EQ(Told("key"), "key.Disable;");
    pos.Show();
    EXPECT_EQ(Told("key"), "key.Enable;");
    // Losing pos ended the calibration, so 200,250 still applies: 330 - 200 + 10 = 140.
    Touch(pos, "330,210");
    EXPECT_EQ(Requests(), "place deliver 140:40;") << "nobody stands at the known place any more";
}

TEST_F(IrFrame, KeepsTheNewestTouch)
{
    pos.Show();
    Requests();
    zeq::machine("hold place");
    // The first touch goes out at once. While it is unanswered, 302 replaces 301, so only the
    // newest follows.
    for (const char* place : {"300,200", "301,200", "302,200"})
        Touch(pos, place);
    zeq::machine("free place");
    EXPECT_EQ(Requests(), "place deliver 110:50;place deliver 112:50;");
    // Adds the last two entries below. rect was never shown and so is never enabled.
    zeq::machine("set place enable 0");
    EXPECT_EQ(Told("able"),
              "pos.Disable;key.Disable;rect.Disable;pos.Enable;key.Enable;pos.Disable;key.Disable;");
}
