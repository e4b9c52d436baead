/*
 * Drives an image form with rectangles drawn on its picture and checks where they lead: to an
 * enlarged picture, to a zoom rectangle for the widget, or to a place delivered to the machine.
 * Show builds the form from common entries plus the test's own and opens the picture; Draw then
 * plays the user. The canvas is 500x400 and the camera's image 1000x800, so where the form scales
 * the picture itself, one drawn pixel stands for two of the image.
 */
#include "forms/sheet/pf_Display.h"

#include "support/form_test.h"
#include "support/log_catcher.h"

namespace {

class ImageDisplay : public FormTest
{
protected:
    ImageDisplay()
    {
        picture.values["AN_CANVAS_DIM"] = "500,400";
        zeq::machine(
            "new idisplay camera\nset camera image 1000x800\nnew ipointer spot\nnew istrdisplay mode\n"
            "set mode value on");
    }

    std::unique_ptr<PfDisplay> Show(const std::string& entries)
    {
        auto form = Make<PfDisplay>(
            "object_name = picture\nval_prop_name = AN_IMAGE_DATA\nprop_canvasdim = AN_CANVAS_DIM\n"
            "event_mouserect = CB_RECT\nprop_mouserect = AN_SELECT_RECT\nobj_enable_zoom = zoom\n"
            "obj_reset_zoom = whole\niact_name = camera\niact_name_ctrl = spot\n"
            "iact_name_reset = mode\nreset_text = off\ndsplobj_is_sheet = S_NO\n" +
            entries);
        picture.Show();
        // Both reads discard what opening the picture has reported, so the tests see only their
        // own steps.
        Requests();
        Told();
        return form;
    }
    void Draw(const std::string& rect)
    {
        picture.values["AN_SELECT_RECT"] = rect;
        picture.Raise("CB_RECT");
    }
    // Blue and green of the first pixel say which one of the image it is.
    std::string Corner()
    {
        const image& shown = picture.pictures["AN_IMAGE_DATA"];
        return shown.width == 0
                   ? "none"
                   : std::to_string(shown.pixels[0]) + ',' + std::to_string(shown.pixels[1]) + " of " +
                         std::to_string(shown.width) + 'x' + std::to_string(shown.height);
    }

    TestSocket picture{runtime, "picture"}, zoom{runtime, "zoom"}, whole{runtime, "whole"};
};

} // namespace

TEST_F(ImageDisplay, EnlargesWhatIsDrawn)
{
    const auto form = Show("zoom_internal = S_YES\nzoom_mode = S_YES\nsharpen_level = 0");
    EXPECT_TRUE(Corner().ends_with("of 500x400"));
    // Left, top, width and height on the canvas: 100,80 doubled is pixel 200,160 of the image.
    Draw("100,80,100,80");
    EXPECT_EQ(Corner(), "200,160 of 500x400");
    EXPECT_EQ(Told("able"), "zoom.Disable;whole.Enable;");
    zeq::machine("set camera image 1000x800:7");
    EXPECT_EQ(Corner(), "200,160 of 500x400") << "a new image keeps the zoom";
    zeq::machine("set camera image 500x400");
    EXPECT_EQ(Corner(), "100,80 of 500x400") << "the same part in another resolution";
    // The window is now 100 to 200 by 80 to 160. Turned round, its last pixel, 199,159, comes
    // first.
    runtime.dsplDir = -1;
    form->Update(kUpdateDsplDir);
    EXPECT_EQ(Corner(), "199,159 of 500x400") << "and from the other side";
    runtime.dsplDir = 1;
    form->Update(kUpdateDsplDir);
    zeq::machine("set camera image 1000x800");
    Draw("0,0,10,10");
    EXPECT_EQ(Corner(), "200,160 of 500x400") << "one at a time";
    Told();
    zeq::machine("close camera\nopen camera");
    EXPECT_EQ(Told("Enable"), "picture.Enable;whole.Enable;");
    EXPECT_EQ(Corner(), "200,160 of 500x400");

    zeq::machine("close camera");
    EXPECT_EQ(Corner(), "none");
    Told();
    // This is the form's reset_text, so it ends the zoom while there is no image; the whole
    // picture has to wait until the camera opens.
    zeq::machine("set mode value off");
    EXPECT_EQ(Corner(), "none") << "not the old picture";
    EXPECT_EQ(Told("Enable"), "") << "there is nothing to enlarge";
    zeq::machine("open camera");
    Told();
    EXPECT_TRUE(Corner().ends_with("of 500x400"));
    EXPECT_EQ(Requests(), "");
}

TEST_F(ImageDisplay, LetsTheWidgetEnlarge)
{
    const auto form = Show("zoom_mode = S_YES");
    // These are pixels of the image. 900 + 200 passes its width of 1000, so 100 remain; at
    // 2000x1600 the rectangle doubles to 1800,20,200,40.
    Draw("900,10,200,20");
    EXPECT_EQ(Told("ZOOM"), "picture.CN_SET_ZOOM_RECT=900,10,100,20;");
    zeq::machine("set camera image 1000x800:7");
    EXPECT_EQ(Told("ZOOM"), "");
    zeq::machine("set camera image 2000x1600");
    EXPECT_EQ(Told("ZOOM"), "picture.CN_SET_ZOOM_RECT=1800,20,200,40;");
    zeq::machine("set camera image 1000x800");
    Told();
    Draw("1200,10,200,20");
    whole.Raise("CB_ACTIVATED");
    // The second press finds no zoom to undo, so the zero rectangle is told once.
    whole.Raise("CB_ACTIVATED");
    EXPECT_EQ(Told("ZOOM"), "picture.CN_SET_ZOOM_RECT=0,0,0,0;");
    Draw("1,2,3,4");
    picture.Show();
    zoom.Hide();
    EXPECT_EQ(Told("ZOOM"), "picture.CN_SET_ZOOM_RECT=1,2,3,4;")
        << "the zoom stays while the picture is shown";
}

TEST_F(ImageDisplay, TellsTheMachineWhereToMeasure)
{
    const auto form = Show("ctrl_mode = S_YES\nzoom_internal = S_YES");
    // Position and size become two corners: 10,20,30,40 ends at 40,60, and doubled that gives
    // 20,40,80,120. The repeated rectangle isn't sent again.
    Draw("10,20,30,40");
    Draw("10,20,30,40");
    EXPECT_EQ(Requests(), "spot deliver 20,40,80,120;");
    Draw("10,20,30,40");
    EXPECT_EQ(Requests(), "") << "it has that one";
    EXPECT_EQ(Told("able"), "");

    zeq::machine("hold spot");
    Draw("0,0,5,5");
    Draw("0,0,9,9");
    EXPECT_EQ(Requests(), "spot deliver 0,0,10,10;") << "until it has answered";
    // The refusal also discards 0,0,9,9, which was never sent, and 0,0,5,5 no longer counts as
    // known, so drawing it again sends it.
    zeq::machine("answer spot 7\nfree spot");
    Draw("0,0,5,5");
    EXPECT_EQ(Requests(), "spot deliver 0,0,10,10;") << "it was refused";

    zeq::machine("close spot");
    Draw("10,20,30,40");
    zeq::machine("open spot");
    Told();
    Draw("10,20,30,40");
    EXPECT_EQ(Requests(), "spot deliver 20,40,80,120;") << "drawn while the machine was away";

    runtime.dsplDir = -1;
    form->Update(kUpdateDsplDir);
    // Counted from the far edges, the corners change places: 1000 - 80 = 920 comes first, then
    // 1000 - 20 = 980.
    Draw("10,20,30,40");
    EXPECT_EQ(Requests(), "spot deliver 920,680,980,760;");
}

// The page was left and opened again while the machine was busy with the first one.
TEST_F(ImageDisplay, TellsTheMachineWhatIsDrawnBeforeItHasAnswered)
{
    const auto form = Show("ctrl_mode = S_YES\nzoom_internal = S_YES");
    zeq::machine("hold spot");
    Draw("0,0,5,5");
    picture.Hide();
    picture.Show();
    EXPECT_EQ(Requests(), "spot deliver 0,0,10,10;");
    // The delivery from the earlier showing is still unanswered. The new rectangle has to wait for
    // that answer and must not be lost.
    Draw("10,20,30,40");
    zeq::machine("free spot");
    EXPECT_EQ(Requests(), "spot deliver 20,40,80,120;");
}

TEST_F(ImageDisplay, TellsWrongEntries)
{
    // Has to exist before the form, which complains while it is being made. The two known keys
    // leave no line in the log.
    LogCatcher log;
    Make<PfDisplay>("iact_name = camera\nshow_items = S_NO\nno_such_key = 1");
    EXPECT_EQ(log.Take(), "PfDisplay[camera] invalid Attribute=no_such_key\n");
}
