/*
 * Sets up a window in which charts can be made, driven by attributes and commands, and compared as
 * pictures. The fixture registers the chart classes and fills the colour and icon pools before a
 * test body runs. A test then makes a chart from its description, sends it steps in order, and
 * takes pictures that CountChanges compares pixel by pixel. The window and the log catcher belong
 * to the fixture, so each test starts with new ones.
 */
#ifndef CHART_TEST_H
#define CHART_TEST_H

#include "support/config_dir.h"
#include "support/log_catcher.h"
#include "support/widget_window.h"
#include "widgets/charts/wbar.h"
#include "widgets/charts/wcolormeas.h"
#include "widgets/charts/wcolorspace.h"
#include "widgets/charts/wimagedisplay.h"
#include "widgets/charts/wrangebar.h"
#include "widgets/charts/wscale.h"
#include "widgets/charts/wtable.h"
#include "widgets/charts/wtrend.h"
#include "widgets/charts/wzorlane.h"
#include "widgets/class_table.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

inline constexpr const WidgetDscr* kCharts[] = {
    &BarWidget::Dscr,          &ColormeasWidget::Dscr, &ColorSpaceWidget::Dscr,
    &ImageDisplayWidget::Dscr, &RangeBarWidget::Dscr,  &ScaleWidget::Dscr,
    &TableWidget::Dscr,        &TrendWidget::Dscr,     &ZorLaneWidget::Dscr};

// A command or an attribute with its value, in the order in which they come.
using ChartSteps = std::vector<std::pair<std::string, std::string>>;

// Charts on white. The pool has the plain colours and "Green", an icon.
class ChartTest : public testing::Test
{
protected:
    // The members are built before this body runs, so the window exists and the directory can take
    // the icon files when the pools are filled.
    ChartTest()
    {
        for (const WidgetDscr* chart : kCharts)
            pTheWidgetFactory->Register({chart, RealContainer::create});
        const std::pair<const char*, const char*> colours[] = {
            {"ColRed", "255,0,0"},       {"ColGreen", "0,255,0"}, {"ColBlue", "0,0,255"},
            {"ColWhite", "255,255,255"}, {"ColBlack", "0,0,0"},   {"ColText", "0,0,0"}};
        for (const auto& [name, value] : colours)
            pTheColorMng->AddValue(name, value);
        files.WriteBmp("green.bmp", 20, 20, 0x00ff00);
        files.WriteBmp("empty.bmp", 1, 1, 0xffffff); // white is transparent
        pTheIconpool->AddValue("Green", files.Path("green.bmp"));
        pTheIconpool->AddValue("SystemEmpty", files.Path("empty.bmp"));
    }

    // Creates the chart with its size and a white fill, then sends the steps. What window.told
    // gathered during this setup is taken out, so that a test sees only what its own actions
    // cause.
    WidgetBase* Make(const WidgetDscr& dscr, const std::string& dim, const ChartSteps& steps = {})
    {
        WidgetBase* chart = window.Make(dscr, "chart", {{nDimension, dim}, {nFillColor, "ColWhite"}});
        Send(chart, steps);
        window.told.Take();
        return chart;
    }
    // Commands and attributes both go through PropSet, one after the other, because later steps
    // may build on earlier ones. A refused step fails the test but does not stop the rest.
    static void Send(WidgetBase* chart, const ChartSteps& steps)
    {
        for (const auto& [name, value] : steps)
            EXPECT_TRUE(chart->PropSet(name, value)) << name;
    }

    wxImage Picture(const WidgetBase* chart) { return window.frame->Picture(window.Native(chart)); }

    // Declared before the window and therefore destroyed after it, so the icon files outlast the
    // widgets that show them.
    ConfigDir files;
    WidgetWindow window{{&ItemPainterWidget, RealItemPainter::create}, {&LabelWidget, RealLabel::create}};
    LogCatcher log;
};

// How many pixels differ.
inline int CountChanges(const wxImage& a, const wxImage& b)
{
    // Pictures of different size give -1, which a check for 0 changes cannot mistake for equal.
    if (a.GetSize() != b.GetSize())
        return -1;
    int changes = 0;
    for (int y = 0; y < a.GetHeight(); ++y)
        for (int x = 0; x < a.GetWidth(); ++x)
            changes += ColourAt(a, {x, y}) != ColourAt(b, {x, y});
    return changes;
}

#endif
