#include "forms/trends/pf_SV_Multi.h"

#include "foundation/logger.h"
#include "support/form_test.h"
#include "support/log_catcher.h"

namespace {

class SvMulti : public FormTest
{
protected:
    SvMulti()
    {
        trend.values["AN_CANVAS"] = "10,101";
        sheets.values["AN_SECTION_COUNT"] = "2";
        zeq::machine("new iseqviewer ink\nrow ink info - Count=5 Min=0 Max=2 High=1.5\n"
                     "seq ink 1 Sheet=100,101,102 Black=0,1,2 Cyan=2,2,x");
    }

    static constexpr char kCurves[] =
        "iact_name = ink\ninfo_toolvalcnt = count\n"
        "info_val_def = count,Count,int32\ninfo_val_def = min,Min,double\ninfo_val_def = max,Max,double\n"
        "info_val_def = high,High,double\n"
        "view_seq_ass = view,black,0.5,1,ColBlack,scale,high\nview_seq_ass = view,cyan,0,0.5,ColCyan,\n"
        "view_def = view,trend,sheets\nx_scale_def = sheets,sheets,sheet\ny_scale_def = scale,scale\n"
        "sequence_def = black,black,min,max\nsequence_def = cyan,cyan,min,max\n"
        "seq_data_def = sheet,Sheet,int32\nseq_data_def = black,Black,double\nseq_data_def = "
        "cyan,Cyan,int16\n"
        "line_def = high,high,ColFault,S_LINE_SOLID\n";

    void ShowAll()
    {
        scale.Show();
        sheets.Show();
        trend.Show();
    }

    TestSocket trend{runtime, "trend"}, sheets{runtime, "sheets"}, scale{runtime, "scale"};
};

} // namespace

TEST_F(SvMulti, DrawsCurvesWithLimitsAndScales)
{
    const auto form = Make<Pf_SV_Multi>(kCurves);
    scale.Show();
    trend.Show();
    EXPECT_EQ(Told("trend") + Requests(), "") << "a scale is still hidden";
    sheets.Show();
    EXPECT_EQ(Told(),
              "trend.CN_LINE_REMOVE=high;"
              "trend.CN_ADD_LINE=high,ColFault,S_LINE_SOLID,0.875000;"
              "scale.AN_RANGE_MIN=-2.000000;scale.AN_RANGE_MAX=2.000000;"
              "trend.CN_SEQUENCE_REMOVE_ALL=;"
              "trend.CN_ADD_SEQUENCE=black:50 50 62 75 87 100,ColBlack;"
              "trend.CN_ADD_SEQUENCE=cyan:50 50 50 50 50 50,ColCyan;"
              "sheets.CN_ADD_LINE=2,102.000000;sheets.CN_ADD_LINE=1,100.000000;sheets.CN_LINE_CLEAR=0;");

    // More than there is room for, while an answer is held
    zeq::machine(
        "hold ink\nadd ink Sheet=103 Black=0 Cyan=1\nadd ink Sheet=104,105 Black=0,1 Cyan=1,1\nfree ink");
    EXPECT_EQ(Told("ADD_SEQ"),
              "trend.CN_ADD_SEQUENCE=black:75 50,ColBlack;trend.CN_ADD_SEQUENCE=cyan:37 25,ColCyan;"
              "trend.CN_ADD_SEQUENCE=black:50 50 62 75,ColBlack;"
              "trend.CN_ADD_SEQUENCE=cyan:25 25 25 25,ColCyan;");
    EXPECT_EQ(Requests(), "ink query 1 4;ink query 4 5;ink query 5 7;");

    zeq::machine("row ink info - Count=5 Min=0 Max=4 High=2");
    EXPECT_EQ(Told("trend."),
              "trend.CN_LINE_REMOVE=high;trend.CN_ADD_LINE=high,ColFault,S_LINE_SOLID,0.750000;"
              "trend.CN_SEQUENCE_REMOVE_ALL=;"
              "trend.CN_ADD_SEQUENCE=black:62 62 68 75 62 50 50 50 56 62,ColBlack;"
              "trend.CN_ADD_SEQUENCE=cyan:25 25 25 25 18 12 12 12 12 12,ColCyan;")
        << "all at the new scale";

    zeq::machine("row ink info - Count=5 Min=0 Max=4");
    EXPECT_EQ(Told("trend."), "trend.CN_LINE_REMOVE=high;") << "no limit is set";

    sheets.Hide();
    zeq::machine("add ink Sheet=106 Black=1 Cyan=1");
    EXPECT_EQ(Told(), "");
    sheets.Show();
    EXPECT_NE(Told("sheets.CN_ADD_LINE=2,106"), "");
}

TEST_F(SvMulti, LogsWhatItTellsItsWidgets)
{
    const auto form = Make<Pf_SV_Multi>(kCurves);
    LogCatcher log;
    DbgLog().Enable(true);
    ShowAll();
    Told();
    DbgLog().Enable(false);
    const std::string lines = log.Take();
    for (const char* line : {"MinSrc=0 MaxSrc=2 MinDst=50 MaxDst=100", "CN_LINE_REMOVE=high",
                             "CN_ADD_LINE=high,ColFault,S_LINE_SOLID,0.875000", "AN_RANGE_MIN=-2.000000",
                             "AN_RANGE_MAX=2.000000", "CN_ADD_LINE=2,102.000000", "CN_LINE_CLEAR=0\n"})
        EXPECT_NE(lines.find(std::string("\n") + line + '\n'), std::string::npos) << line;
    EXPECT_NE(lines.find("\nCN_ADD_SEQUENCE=black,"), std::string::npos);
}

TEST_F(SvMulti, DrawsTheHighestValueWithinTheTrend)
{
    for (const int height : {1, 99, 100, 101}) {
        SCOPED_TRACE(height);
        trend.values["AN_CANVAS"] = "1," + std::to_string(height);
        zeq::machine("seq ink 1 Black=2");
        const auto form = Make<Pf_SV_Multi>(kCurves);
        ShowAll();
        EXPECT_EQ(Told("ADD_SEQ"),
                  "trend.CN_ADD_SEQUENCE=black:" + std::to_string(height - 1) + ",ColBlack;");
    }
}

TEST_F(SvMulti, DrawsATrendOfAnotherSizeAnew)
{
    const auto form = Make<Pf_SV_Multi>(kCurves);
    ShowAll();
    Told();
    const auto resize = [this](const std::string& dim) {
        trend.values["AN_CANVAS"] = dim;
        trend.Raise("CB_RESIZED");
    };
    resize("5,201");
    EXPECT_EQ(
        Told("ADD_SEQ"),
        "trend.CN_ADD_SEQUENCE=black:100 150 200,ColBlack;trend.CN_ADD_SEQUENCE=cyan:100 100 100,ColCyan;");

    trend.Hide();
    resize("10,101");
    EXPECT_EQ(Told(), "");
    trend.Show();
    EXPECT_EQ(Told("=black"), "trend.CN_ADD_SEQUENCE=black:50 50 62 75 87 100,ColBlack;");

    // Without the machine there is nothing to fetch, and its limits stay.
    zeq::machine("close ink");
    resize("5,201");
    EXPECT_EQ(Told(), "sheets.CN_LINE_CLEAR=2;sheets.CN_LINE_CLEAR=1;sheets.CN_LINE_CLEAR=0;"
                      "trend.CN_SEQUENCE_REMOVE_ALL=;");
    zeq::machine("open ink");
    EXPECT_EQ(Told("=black"), "trend.CN_ADD_SEQUENCE=black:100 150 200,ColBlack;");
}

TEST_F(SvMulti, TakesTheSheetNumbersAwayWithTheCurves)
{
    const auto form = Make<Pf_SV_Multi>(kCurves);
    ShowAll();
    Told();
    zeq::machine("seq ink 1 Sheet= Black= Cyan=");
    EXPECT_EQ(Told(), "sheets.CN_LINE_CLEAR=2;sheets.CN_LINE_CLEAR=1;sheets.CN_LINE_CLEAR=0;"
                      "trend.CN_SEQUENCE_REMOVE_ALL=;");
}

TEST_F(SvMulti, DrawsWhatAViewerGetsLater)
{
    zeq::machine("new iseqviewer late\nrow late info - Count=5 Min=0 Max=2 High=1.5");
    const auto form = Make<Pf_SV_Multi>(std::string(kCurves) + "iact_name = late\n");
    ShowAll();
    EXPECT_EQ(Told("ADD_SEQ") + Requests(), "");
    zeq::machine("seq late 7 Sheet=100,101 Black=0,2");
    EXPECT_EQ(Told("ADD_SEQ"), "trend.CN_ADD_SEQUENCE=black:50 50 75 100,ColBlack;");

    // The first cyan comes while an answer is held that has no place for it.
    zeq::machine("hold late\nadd late Sheet=102 Black=2\nadd late Sheet=103 Black=2 Cyan=1\nfree late");
    EXPECT_EQ(Told("ADD_SEQ"), "trend.CN_ADD_SEQUENCE=black:50 50 75 100 100 100 100 100,ColBlack;"
                               "trend.CN_ADD_SEQUENCE=cyan:25 25,ColCyan;");
    EXPECT_EQ(Requests(), "late query 7 9;late query 9 10;late query 7 11;");
}

TEST_F(SvMulti, LabelsEachTickWithTheEntryThatStandsThere)
{
    sheets.values["AN_SECTION_COUNT"] = "4"; // 2.5 points of the trend each
    zeq::machine("row ink info - Count=11 Min=0 Max=2\nseq ink 1 Sheet=1,2,3,4,5,6,7,8,9,10");
    const auto form = Make<Pf_SV_Multi>(kCurves);
    ShowAll();
    EXPECT_EQ(Told("sheets."), "sheets.CN_ADD_LINE=4,10.000000;sheets.CN_ADD_LINE=3,8.000000;"
                               "sheets.CN_ADD_LINE=2,5.000000;sheets.CN_ADD_LINE=1,3.000000;"
                               "sheets.CN_LINE_CLEAR=0;");
}

TEST_F(SvMulti, LosesOnlyWhatIsWrong)
{
    const std::string curves = kCurves;
    const struct
    {
        std::string entries, error;
        int curves;
    } cases[] = {
        {curves + "seq_data_def = gone,Gone,double", "adjustTrendList failure - Trend ->Gone<- not found", 2},
        {curves + "seq_data_def = odd,Black,colour",
         "InfoVal_t::InfoVal_t() failure - no Reader found for ->colour<-", 2},
        {curves + "view_def = other,trend,none", "createViews failed - XScale none not found", 2},
        {curves + "view_seq_ass = view,black,0,1,red",
         "assignSequences failed view,black,0,1,red needs at least 6 values", 2},
        {curves + "view_seq_ass = view,black,0,1,red,,none", "assignSequences failed - Line none not found",
         2},
        {"line_def = low,none,red,solid\n" + curves, "createLines failed -  infonone not found", 0},
        {curves + "sequence_def = s,black,min,none", "createSequences failed -  infosmin or none not found",
         2},
        {curves + "x_scale_def = s,sheets,none", "createXScale failed -  seqdata none not found", 2},
        {"iact_name = ink", "AttachCallbacks failure - info_toolvalcnt -><- not found", 0},
    };
    for (const auto& [entries, error, count] : cases) {
        SCOPED_TRACE(error);
        LogCatcher log;
        const auto form = Make<Pf_SV_Multi>(entries);
        ShowAll();
        const std::string told = Told("ADD_SEQ");
        EXPECT_EQ(std::ranges::count(told, ';'), count);
        EXPECT_NE(log.Take().find(error + '\n'), std::string::npos);
        trend.Hide();
    }
}

TEST_F(SvMulti, LabelsInTheUnitOfTheHost)
{
    std::string curves = kCurves;
    curves.replace(curves.find("sheets,sheets,sheet"), 19, "sheets,sheets,sheet,metres");
    const auto form = Make<Pf_SV_Multi>(curves);
    ShowAll();
    runtime.units.emplace("metres", UnitDescriptor("", "metres", "", 1000, 1));
    Told();
    form->Update(kUpdateUnits);
    EXPECT_EQ(Told(), "sheets.CN_ADD_LINE=2,0.102000;sheets.CN_ADD_LINE=1,0.100000;sheets.CN_LINE_CLEAR=0;");

    trend.Hide();
    const auto later = Make<Pf_SV_Multi>(curves);
    trend.Show();
    EXPECT_NE(Told("sheets.CN_ADD_LINE=2,0.102000"), "") << "the units are there already";
}
