#include "recording_client.h"
#include "texts.h"

#include "support/config_dir.h"

#include "zeq/image.h"
#include "zeq/record.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <random>
#include <stdexcept>

namespace {

class MachineTest : public testing::Test
{
protected:
    void SetUp() override { zeq::machine("reset"); }
};

std::string Error(const std::string& commands)
{
    try {
        zeq::machine(commands);
    } catch (const std::invalid_argument& error) {
        return error.what();
    }
    return "";
}

std::string Value(RecordingClient& display)
{
    Text value;
    display.Do(istrdisplay_getValue, &value);
    return value;
}

TEST_F(MachineTest, AScriptPlaysAMachineWithSpeedStartButtonAndJobs)
{
    const ConfigDir dir({{"panel.txt", R"(new istrdisplay m.speed
set m.speed value 0
new istrfillin m.target
set m.target info 0,15000
set m.target value 8000
on m.target setValue 0 do refuse
on m.target setValue do set m.speed value $
new iactivator m.start
on m.start activate do set m.speed value 3000
on m.start activate do after 2000 set m.speed value 8000
new ilistbrowser m.jobs
set m.jobs items a,b
row m.jobs - a Text="\Job A"
row m.jobs - b Text="\Job B"
)"}});
    zeq::machine("log " + dir.Path("log.txt") + "\nrun " + dir.Path("panel.txt"));
    RecordingClient speed("istrdisplay", "m.speed"), start("iactivator", "m.start"),
        target("istrfillin", "m.target");
    zeq::advance(0);
    start.Do(iactivator_activate);
    EXPECT_EQ(dir.Read("log.txt"), "zeq: m.start activate\n") << "as it comes";
    zeq::advance(0);
    EXPECT_EQ(Value(speed), "3000");
    zeq::advance(1999);
    EXPECT_EQ(Value(speed), "3000");
    zeq::advance(1);
    EXPECT_EQ(Value(speed), "8000");

    const Text values[] = {"0 ", "500"}; // nobody sees the blank
    for (const Text& value : values)
        target.Do(istrfillin_setValue, &value);
    zeq::advance(0);
    EXPECT_EQ(target.Told(), "open;respond -1;respond 0;");
    EXPECT_EQ(Value(speed), "500");
    zeq::machine("log " + dir.Path("log.txt")); // as a script that runs again
    EXPECT_EQ(dir.Read("log.txt"),
              "zeq: m.start activate\nzeq: m.target setValue 0 \nzeq: m.target setValue 500\n");
    zeq::machine("log /dev/null");
}

TEST_F(MachineTest, ForgetMakesAnswersDependOnWhatCameBefore)
{
    zeq::machine(R"(
        new istrdisplay m.speed
        new ipointer m.inch
        on m.inch deliver 1 do set m.speed value 5
        on m.inch deliver 1 do forget after 400 set m.speed value 0
        on m.inch deliver 1 do after 400 set m.speed value 0
        new iactivator m.lamp
        on m.lamp activate do forget on m.lamp activate do set m.speed value on
        on m.lamp activate do set m.speed value on
    )");
    RecordingClient speed("istrdisplay", "m.speed"), inch("ipointer", "m.inch"), lamp("iactivator", "m.lamp");
    zeq::advance(0);
    const Text pressed("1"), released("0");
    for (int i = 0; i < 3; ++i) { // the button reports every 300 ms
        inch.Do(ipointer_deliver, &pressed);
        zeq::advance(300);
        EXPECT_EQ(Value(speed), "5");
    }
    inch.Do(ipointer_deliver, &released);
    zeq::advance(100);
    EXPECT_EQ(Value(speed), "0");

    lamp.Do(iactivator_activate); // what is forgotten meanwhile counts from the next request on
    zeq::advance(0);
    EXPECT_EQ(Value(speed), "on");
    zeq::machine("set m.speed value off");
    lamp.Do(iactivator_activate);
    zeq::advance(0);
    EXPECT_EQ(Value(speed), "off");
    zeq::machine("forget nothing like this");

    zeq::machine("new istrdisplay m.time\nset m.time value 50\n"
                 "after @m.time set m.speed value late\nafter @m.time set m.speed value never\n"
                 "set m.time value 10\nforget after @m.time set m.speed value never");
    zeq::advance(49);
    EXPECT_EQ(Value(speed), "off");
    zeq::advance(1);
    EXPECT_EQ(Value(speed), "late");
}

TEST_F(MachineTest, TakesAnEditBack)
{
    zeq::machine("new istrfillin job.name\nnew istrdisplay job.kept\nnew ianain temp\n"
                 "set job.name value Spring  sale, 2\ncopy job.name job.kept\nset job.name value Autumn");
    RecordingClient name("istrfillin", "job.name");
    zeq::advance(0);
    name.Do(istrfillin_register, nullptr);
    name.Do(istrfillin_release);
    zeq::advance(0);
    name.Told();
    zeq::machine("copy job.kept job.name");
    EXPECT_EQ(name.Told(), "value;");
    Text value;
    name.Do(istrfillin_getValue, &value);
    EXPECT_EQ(std::string(value), "Spring  sale, 2");
    EXPECT_NE(Error("copy job.name temp"), ""); // which takes numbers only
}

// Sheets are counted while the press runs, a density follows the wanted one, and the chosen ink is moved.
TEST_F(MachineTest, ReckonsWithItsValues)
{
    zeq::machine(
        "new istrdisplay v\nnew istrdisplay speed\nset speed value 5000\nnew istrdisplay chosen\n"
        "set chosen value cyan\nnew ilistbrowser inks\nset inks items black,cyan\n"
        "row inks - cyan Name=\"\\Light cyan\" Wanted=1.45 Off=0.2,-0.1\nrow inks - black Wanted=1.7");
    RecordingClient shown("istrdisplay", "v");
    zeq::advance(0);
    const struct
    {
        const char *commands, *value;
    } cases[] = {
        {"set v value 10.5\nlet v speed / 1000 + v", "15.5"},
        {"let v speed / 3600 round 0", "1"},
        {"let v 0.1 + 0.2 round 2", "0.3"},
        {"let v -0.2 round 0", "0"},
        {"set v value 1\nlet v inks/cyan/Wanted - v * 0.5 + v", "1.225"},
        {"let v 3 - 5 max 0", "0"},
        {"let v 3 * 5 min 12", "12"},
        {"let v inks/@chosen/Off + 0.5,0.1", "0.7,0"},
        {"let v inks/@chosen/Off * 10", "2,-1"},
        {"let v inks/@chosen/Off * 10 + 0,0,5,5", "2,-1,7,4"},
        {"let v inks/@chosen/Off in -0.2,-0.2,0.2,0 * 3", "3"},
        {"let v inks/@chosen/Off in -0.2,-0.05,0.2,0.2", "0"},
        {"let inks/@chosen/Off 1 + 1,2\ncopy inks/cyan/Off v", "2,3"},
        {"let inks/black/New 1 + 1\ncopy inks/black/New v", "2"},
        {"copy inks/cyan/Name v", "\\Light cyan"},
        {"row inks - @chosen Name=x Off=7,@speed\ncopy inks/cyan/Off v", "7,5000"},
    };
    for (const auto& [commands, value] : cases) {
        SCOPED_TRACE(commands);
        EXPECT_EQ(Error(commands), "");
        EXPECT_EQ(Value(shown), value);
    }

    // The list's clients hear which item it was.
    RecordingClient inks("ilistbrowser", "inks");
    zeq::advance(0);
    inks.Do(ilistbrowser_register, nullptr);
    inks.Do(ilistbrowser_release);
    zeq::advance(0);
    inks.Told();
    zeq::machine("let inks/black/Wanted 1.7 + 0.1");
    EXPECT_EQ(inks.Told(), "value;");
    List changed;
    inks.Do(ilistbrowser_getValuediff, &changed);
    EXPECT_EQ(std::string(changed), "black");
}

TEST_F(MachineTest, AWrongLineIsNamed)
{
    zeq::machine(
        "new istrfillin job\nnew iseqviewer trend\nnew isheet sheet\nnew ianain temp\nnew idisplay view\n"
        "new ilistbrowser jobs");
    const char* const wrong[] = {"bogus",
                                 "new  istrfillin a",
                                 "new ifoo a",
                                 "new idigin",
                                 "new idigin job",
                                 "new idigin a open",
                                 "open nobody",
                                 "close job now",
                                 "set job valu 12",
                                 "set job enable yes",
                                 "set temp value warm",
                                 "set sheet dim 0,1",
                                 "set sheet cylwidth 0",
                                 "set view image missing.bmp",
                                 "set view image 100000x100000",
                                 "copy job",
                                 "copy view job",
                                 "copy job view",
                                 "copy job job now",
                                 "copy jobs/nobody/Text job",
                                 "let",
                                 "let job",
                                 "let job 1 +",
                                 "let job 1 ^ 2",
                                 "let job job + 1",
                                 "let job 1 / 0",
                                 "let job 1,2 + 1,2,3",
                                 "let job 1 in 1,2,3,4",
                                 "let view 1 + 1",
                                 "let jobs/nobody/Text 1 + 1",
                                 "let jobs/a 1 + 1",
                                 "row job - a",
                                 "row jobs -",
                                 "row jobs - a Text",
                                 "row jobs - a Text=\"open",
                                 "row jobs - a Text=\"a\"b",
                                 "row trend - a A=1",
                                 "cells job jobs",
                                 "seq trend x",
                                 "seq trend 2147483647 A=1",
                                 "add trend A=1 / A=2",
                                 "answer job 40000",
                                 "on nobody activate do reset",
                                 "on job activate do reset",
                                 "on job setValue reset",
                                 "on job setValue do bogus",
                                 "on job setValue do refuse 0",
                                 "after x reset",
                                 "after -1 reset",
                                 "after @job reset",
                                 "after 5",
                                 "log /",
                                 "run /",
                                 "run missing.txt"};
    for (const std::string line : wrong) {
        SCOPED_TRACE(line);
        const std::string error =
            Error("# comment\r\n\r\nset job value before\r\n  " + line + "\r\nset job value after");
        EXPECT_TRUE(error.starts_with("line 4: ") && error.ends_with(": " + line)) << error;
    }
    RecordingClient job("istrfillin", "job");
    zeq::advance(0);
    Text value;
    job.Do(istrfillin_getValue, &value);
    EXPECT_EQ(std::string(value), "before");
}

TEST_F(MachineTest, AScriptFindsOthersInItsOwnFolder)
{
    const ConfigDir dir({{"panel.txt", "run press/press.txt\nrun last.txt"},
                         {"press/press.txt", "new iactivator start\nnew istrfillin job\n"
                                             "on start activate do run started.txt\nafter 5 run later.txt"},
                         {"press/started.txt", "set job value started"},
                         {"press/later.txt", "set job value later"},
                         {"last.txt", "set job value last"}});
    zeq::machine("run " + dir.Path("panel.txt"));
    RecordingClient start("iactivator", "start"), job("istrfillin", "job");
    Text value;
    const auto now = [&] {
        job.Do(istrfillin_getValue, &value);
        return std::string(value);
    };
    zeq::advance(0);
    EXPECT_EQ(now(), "last");
    start.Do(iactivator_activate);
    zeq::advance(0);
    EXPECT_EQ(now(), "started");
    zeq::advance(5);
    EXPECT_EQ(now(), "later");
}

TEST_F(MachineTest, AWrongLineInAFileIsNamedWithIt)
{
    const ConfigDir dir({{"wrong.txt", "new iactivator a\nopen b\n"}});
    dir.Write("endless.txt", "run " + dir.Path("endless.txt"));
    EXPECT_EQ(Error("run " + dir.Path("wrong.txt")),
              dir.Path("wrong.txt") + ":2: unknown interactor: open b");
    EXPECT_THAT(Error("run " + dir.Path("endless.txt")), testing::HasSubstr("endless.txt:1: "));

    // A command that waits keeps its place. Some editors write a mark before the first one.
    dir.Write("late.txt", "\xef\xbb\xbf"
                          "after 5 open b");
    testing::internal::CaptureStderr();
    zeq::machine("after 5 open b\nrun " + dir.Path("late.txt") + "\nafter 5 run " + dir.Path("wrong.txt"));
    zeq::advance(5);
    EXPECT_EQ(testing::internal::GetCapturedStderr(),
              "zeq: unknown interactor: open b\nzeq: " + dir.Path("late.txt") +
                  ":1: unknown interactor: open b\nzeq: " + dir.Path("wrong.txt") +
                  ":1: the name is empty or taken: new iactivator a\n");
}

TEST_F(MachineTest, RandomBytesDoNoHarm)
{
    const char* const words[] = {
        "new ",   "set ",    "row ",    "seq ",        "add ", "on ",    "after ", "forget ",   "answer ",
        "let ",   "j/a/A ",  "@f ",     "+ ",          "1,2 ", "cells ", "hold ",  "free ",     "close ",
        "open ",  "remove ", "refuse ", "do ",         "j ",   "t ",     "s ",     "f ",        "value ",
        "items ", "state ",  "- ",      "a ",          "a.b ", "A=1,2 ", "A=",     "\"",        "/ ",
        "$ ",     "0 ",      "7 ",      "-1 ",         "\n",   "\n",     "\n",     "setValue ", "select ",
        "image ", "3x2 ",    "isheet ", "99999999999 "};
    std::mt19937 random(1); // the same bytes each time
    RecordingClient jobs("ilistbrowser", "j"), fillin("istrfillin", "f");
    const Text names("a,a.A");
    testing::internal::CaptureStderr();
    for (int round = 0; round < 3000; ++round) {
        std::string script = "new ilistbrowser j\nnew istrfillin f\n";
        if (round % 50 == 0)
            script = "reset\n" + script;
        for (unsigned i = random() % 20; i > 0; --i)
            script += random() % 10 ? words[random() % std::size(words)]
                                    : std::string(1, static_cast<char>(random()));
        for (std::size_t line = 0; line != script.npos; line = script.find('\n', line + 1))
            Error(script.substr(line + (line > 0), script.find('\n', line + 1) - line - (line > 0)));
        jobs.Do(ilistbrowser_select, &names);
        fillin.Do(istrfillin_setValue, &names);
        zeq::advance(1);
    }
    testing::internal::GetCapturedStderr();
    EXPECT_EQ(Error("reset\nnew ilistbrowser j"), "");
    zeq::advance(0);
    EXPECT_THAT(jobs.Told(), testing::EndsWith("open;"));
}

TEST_F(MachineTest, PicturesComeFromBmpFiles)
{
    // 1 x 2 pixels, the lower row first: blue, green, red 1 2 3, above it 4 5 6.
    const std::string header("BM\0\0\0\0\0\0\0\0\x36\0\0\0\x28\0\0\0\1\0\0\0\2\0\0\0\1\0\x18\0\0\0\0\0", 34);
    const std::string bmp = header + std::string(20, '\0') + std::string("\1\2\3\0\4\5\6\0", 8);
    std::string down = bmp, large = bmp, deep = bmp;
    down.replace(22, 4, "\xfe\xff\xff\xff"); // height -2: the upper row first
    large.replace(18, 4, "\xff\xff\xff\x7f");
    deep[28] = 32;
    const struct
    {
        const char* name;
        std::string bytes;
        std::vector<std::uint8_t> pixels; // none: unreadable
    } cases[] = {
        {"up.bmp", bmp, {4, 5, 6, 1, 2, 3}},
        {"down.bmp", down, {1, 2, 3, 4, 5, 6}},
        {"short.bmp", bmp.substr(0, 60), {}},
        {"header.bmp", bmp.substr(0, 20), {}},
        {"large.bmp", large, {}},
        {"deep.bmp", deep, {}},
        {"text.bmp", std::string(99, 'x'), {}},
    };
    zeq::machine("new idisplay view\nnew ilistbrowser jobs\nset jobs items a");
    RecordingClient view("idisplay", "view"), jobs("ilistbrowser", "jobs");
    zeq::advance(0);
    const ConfigDir dir;
    const auto run = [&](const std::string& line) { // the picture's name counts from the script's folder
        dir.Write("script.txt", line);
        return Error("run " + dir.Path("script.txt"));
    };
    for (const auto& [name, bytes, pixels] : cases) {
        SCOPED_TRACE(name);
        dir.Write(name, bytes);
        EXPECT_EQ(Error("set view image " + dir.Path(name)).empty(), !pixels.empty());
        EXPECT_EQ(run(std::string("set view image ") + name).empty(), !pixels.empty());
        datacont shown;
        view.Do(idisplay_getValue, &shown);
        if (!pixels.empty()) {
            EXPECT_EQ(shown.picture.pixels, pixels);
        }

        // In a row an unreadable picture stays unset.
        EXPECT_EQ(run(std::string("row jobs - a Picture=") + name), "");
        const rcrdattrdef fields[] = {{"Picture", "image"}, {nullptr, nullptr}};
        rcrddscr layout;
        rcrddef_dscr_init(&layout, fields);
        mrcrd rows(layout);
        const List items("a");
        jobs.Do(ilistbrowser_queryvalue, &items, nullptr, &rows);
        zeq::advance(0);
        image picture;
        EXPECT_EQ(mrcrdrep_getvalue(&rows, 0, class_dbImage, "Picture", &picture) >= 0, !pixels.empty());
        EXPECT_EQ(picture.pixels, pixels);
    }
}

} // namespace
