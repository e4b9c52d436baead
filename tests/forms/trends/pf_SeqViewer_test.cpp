#include "forms/trends/pf_SeqViewer.h"
#include "forms/trends/pf_SeqViewerLane.h"

#include "support/form_test.h"
#include "support/log_catcher.h"

namespace {

class SeqViewer : public FormTest
{
protected:
    SeqViewer()
    {
        trend.values["AN_CANVAS"] = "300,200";
        lane.values["AN_QUALITY_POINTS"] = "3";
        zeq::machine("new iseqviewer press\nseq press 1 Speed=0,50 Heat=20,30");
    }

    static constexpr char kKeys[] =
        "iact_name = press\nobject_name = trend\nsel_action = x.AN_FLASH_STATE:on\n"
        "desel_action = x.AN_FLASH_STATE:off\n"
        "mode_obj_ass = a,Speed,0,100,red,speed\n"
        "mode_obj_ass = b,Heat,0,40,blue,heat\n";
    static constexpr char kLane[] = "iact_name = press\nobject_name = lane\ntable_title = Lane\n"
                                    "col_data_ass = 01,green\ncol_data_ass = 2,red\ncol_data_ass = 2,blue\n";

    TestSocket trend{runtime, "trend"}, speed{runtime, "speed"}, heat{runtime, "heat"}, lane{runtime, "lane"};
};

} // namespace

TEST_F(SeqViewer, ShowsTheQuantityThatIsChosen)
{
    const auto form = Make<PfSeqViewer>(std::string(kKeys) + "default_trend = Speed,0.9,100.9,red");
    speed.Show();
    Told();
    trend.Show();
    EXPECT_EQ(Told("trend."), "trend.CN_SEQUENCE_REMOVE_ALL=;trend.AN_NUM_DISPLAY_VALUE=;"
                              "trend.AN_NUM_DISPLAY_VALUE=50.0;trend.CN_ADD_SEQUENCE=T1:0 100,red;");
    EXPECT_EQ(speed.values["AN_FLASH_STATE"] + heat.values["AN_FLASH_STATE"], "onoff");

    zeq::machine("add press Speed=99.97,100,nan,1e30,-1e30 Heat=1,2,3,4,5");
    EXPECT_EQ(Told("ADD_SEQ"), "trend.CN_ADD_SEQUENCE=T1:199 199 199 32767 -32768,red;");

    heat.Raise("CB_PRESSED");
    EXPECT_EQ(speed.values["AN_FLASH_STATE"] + heat.values["AN_FLASH_STATE"], "offon");
    EXPECT_EQ(Told("trend."),
              "trend.CN_SEQUENCE_REMOVE_ALL=;trend.AN_NUM_DISPLAY_VALUE=;"
              "trend.AN_NUM_DISPLAY_VALUE=5.0;trend.CN_ADD_SEQUENCE=T1:100 150 5 10 15 20 25,blue;");
    heat.Raise("CB_PRESSED");
    EXPECT_EQ(Told("trend."), "") << "shown already";
    EXPECT_EQ(Requests(), "press query 1 3;press query 3 8;press query 1 8;");

    speed.Hide();
    zeq::machine("add press Heat=4");
    EXPECT_EQ(Told("ADD_SEQ"), "trend.CN_ADD_SEQUENCE=T1:20,blue;") << "the trend is still visible";
}

TEST_F(SeqViewer, NeverShowsOneQuantityAsAnother)
{
    const auto form = Make<PfSeqViewer>(std::string(kKeys));
    trend.Show();
    EXPECT_EQ(Requests(), "") << "none is chosen";
    Told();

    zeq::machine("hold press");
    speed.Raise("CB_PRESSED");
    heat.Raise("CB_PRESSED");
    speed.Raise("CB_PRESSED");
    heat.Raise("CB_PRESSED");
    zeq::machine("add press Speed=1 Heat=10\nfree press");
    EXPECT_EQ(Told("ADD_SEQ"), "trend.CN_ADD_SEQUENCE=T1:100 150 50,blue;");
    EXPECT_EQ(Requests(), "press query 1 3;press query 1 4;");
}

TEST_F(SeqViewer, AsksABusyMachineAgain)
{
    LogCatcher log;
    const std::string refusing = "on press query do refuse 7";
    const auto form = Make<PfSeqViewer>(std::string(kKeys) + "default_trend = Heat,0,40,blue");
    zeq::machine(refusing);
    trend.Show();
    Told();
    zeq::advance(2000);
    zeq::machine("forget " + refusing);
    EXPECT_EQ(Told(), "");
    zeq::advance(1000);
    EXPECT_EQ(Told("ADD_SEQ"), "trend.CN_ADD_SEQUENCE=T1:100 150,blue;");
    EXPECT_EQ(log.Take(), "SeqWindow[press]: query refused (val = 7)\n");

    // The next entries bring along those that were refused.
    zeq::machine("hold press\nadd press Heat=10\nanswer press 7\nfree press\nadd press Heat=20");
    EXPECT_EQ(Told("ADD_SEQ"), "trend.CN_ADD_SEQUENCE=T1:50 100,blue;");
    Requests();
    trend.Hide();
    zeq::advance(2000);
    EXPECT_EQ(Requests(), "");
}

TEST_F(SeqViewer, BeginsAnewWithTheMachine)
{
    const auto form = Make<PfSeqViewer>(std::string(kKeys) + "default_trend = Heat,0,40,blue");
    trend.Show();
    EXPECT_EQ(Told("able"), "speed.Disable;heat.Disable;speed.Enable;heat.Enable;");
    zeq::machine("hold press\nadd press Heat=5\nclose press\nopen press\nseq press 700 Heat=20\nfree press");
    EXPECT_EQ(Told("ADD_SEQ"), "trend.CN_ADD_SEQUENCE=T1:100,blue;");
    zeq::machine("add press Heat=30 Speed=4");
    EXPECT_EQ(Told("able"), "speed.Enable;heat.Enable;") << "there is a speed again";
    zeq::machine("seq press 3 Heat=30");
    EXPECT_EQ(Told(), "speed.Disable;heat.Enable;trend.CN_SEQUENCE_REMOVE_ALL=;trend.AN_NUM_DISPLAY_VALUE=;"
                      "trend.AN_NUM_DISPLAY_VALUE=30.0;trend.CN_ADD_SEQUENCE=T1:150,blue;");
    zeq::machine("seq press 3 Heat=");
    EXPECT_EQ(Told("trend"), "trend.CN_SEQUENCE_REMOVE_ALL=;trend.AN_NUM_DISPLAY_VALUE=;");
}

TEST_F(SeqViewer, MeasuresAWidgetThatGetsAnotherSize)
{
    const auto form = Make<PfSeqViewer>(std::string(kKeys) + "default_trend = Speed,0,100,red");
    const auto strip = Make<PfSeqViewerLane>(std::string(kLane));
    const auto resize = [this](const std::string& dim) {
        trend.values["AN_CANVAS"] = dim;
        trend.Raise("CB_RESIZED");
    };
    resize("300,20");
    EXPECT_EQ(Told("trend.") + Requests(), "") << "it isn't shown yet";
    trend.Show();
    EXPECT_EQ(Told("ADD_SEQ"), "trend.CN_ADD_SEQUENCE=T1:0 10,red;");

    zeq::machine("hold press\nadd press Speed=100");
    resize("2,400"); // while an answer is held that was meant for the old size
    zeq::machine("free press");
    EXPECT_EQ(Told("trend."), "trend.CN_SEQUENCE_REMOVE_ALL=;trend.AN_NUM_DISPLAY_VALUE=;"
                              "trend.AN_NUM_DISPLAY_VALUE=100.0;trend.CN_ADD_SEQUENCE=T1:200 399,red;");
    zeq::machine("close press");
    resize("300,200");
    EXPECT_EQ(Told("ADD_SEQ"), "");
    zeq::machine("open press");
    EXPECT_EQ(Told("ADD_SEQ"), "trend.CN_ADD_SEQUENCE=T1:0 100 199,red;");

    zeq::machine("seq press 0 Lane=1,1,1,1,1");
    lane.values["AN_QUALITY_POINTS"] = "0";
    lane.Show();
    EXPECT_EQ(Told("lane."), "lane.CN_LANE_CLEAR=S_YES;");
    lane.values["AN_QUALITY_POINTS"] = "2";
    lane.Raise("CB_RESIZED");
    EXPECT_EQ(Told("lane."),
              "lane.CN_LANE_CLEAR=S_YES;lane.CN_QUALITY_COLOR=green;lane.CN_QUALITY_COLOR=green;");
}

TEST_F(SeqViewer, TellsWrongEntries)
{
    LogCatcher errors;
    Make<PfSeqViewer>("default_trend = a,b\nmode_obj_ass = a,b\nmode_obj_ass = a,Speed,0,1,red,nowhere");
    EXPECT_EQ(errors.Take(), "PfSeqViewer::SetAttr failed default_trend needs 4 values\n"
                             "PfSeqViewer::SetAttr failed mode_obj_ass needs 6 values\n"
                             "PfSocketReg::GetSocket(panel.nowhere) failure - not found\n"
                             "PfSeqViewer::SetAttr failed - Socketnowhere not found\n");
}

TEST_F(SeqViewer, ShowsTheNewestValuesOfALane)
{
    zeq::machine("seq press 0 Lane=1,1,1,2");
    const auto form = Make<PfSeqViewerLane>(std::string(kLane));
    lane.Show();
    const std::string full =
        "lane.CN_LANE_CLEAR=S_YES;lane.CN_QUALITY_COLOR=green;lane.CN_QUALITY_COLOR=green;"
        "lane.CN_QUALITY_COLOR=red;";
    EXPECT_EQ(Told("lane."), full);
    lane.Show(); // once more for the same showing
    zeq::machine("hold press\nadd press Lane=3\nadd press Lane=x\nadd press Lane=2\nfree press");
    EXPECT_EQ(Told("lane."), "lane.CN_QUALITY_COLOR=ColMainFrame;lane.CN_QUALITY_COLOR=ColMainFrame;"
                             "lane.CN_QUALITY_COLOR=red;");
    EXPECT_EQ(Requests(), "press query 1 4;press query 4 5;press query 5 7;");
    zeq::machine("close press\nopen press\nseq press 0 Lane=1,1,2");
    EXPECT_TRUE(Told("lane.").ends_with(full));
}
