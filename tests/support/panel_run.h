#ifndef PANEL_RUN_H
#define PANEL_RUN_H

#include <string>

#include "foundation/geometry.h"
#include "support/config_dir.h"

// What was on the screen. Colours are 0xrrggbb.
class Picture
{
public:
    explicit Picture(const std::string& file); // a PNG; fails the test when it can't be read

    unsigned At(int x, int y) const;
    // How many of the area's pixels differ in the other picture.
    int CountChanges(const Picture& other, const Rect& area) const;
    int CountChanges(const Picture& other) const { return CountChanges(other, {0, 0, m_width, m_height}); }

private:
    int m_width = 0, m_height = 0;
    std::string m_pixels; // three bytes each
};

// One run of the host program on the present screen.
//     const PanelRun run(config.Path(), "click 100,100\npicture after\nend\n", "new iactivator m.start");
//     EXPECT_EQ(run.errors, "");
//     EXPECT_EQ(run.requests, "m.start activate\n");
//     EXPECT_EQ(run.GetPicture("after").At(100, 100), 0x00ff00u);
class PanelRun
{
public:
    // The arguments are the directory and any options but --steps and --machine. Pictures are named by a bare
    // word.
    explicit PanelRun(const std::string& arguments, const std::string& steps,
                      const std::string& machine = "");

    // The requests without those by which the panel connects and reads: what the operator has asked of the
    // machine.
    std::string GetActions() const;
    // The standard output without what differs from run to run: addresses, and the lines that come with
    // painting and with the time for which a key is held.
    std::string GetSteadyOutput() const;
    Picture GetPicture(const std::string& name) const { return Picture(m_files.Path(name + ".png")); }

    int status = 0;
    std::string output;   // all of the standard output
    std::string errors;   // its lines but for those of every run, and the standard error output
    std::string requests; // that reached the machine, one a line

private:
    ConfigDir m_files;
};

// A step: the example's measuring table takes no further sheet, so that pictures can be compared.
inline const std::string kTableRests = "machine forget after 10000 run table.txt\n";

// A run of the example as it is shown to people, with its units and its machine.
struct ExampleRun : PanelRun
{
    // What the operator does, in the words of "support/operator.h".
    explicit ExampleRun(const std::string& words, const std::string& options = "",
                        const std::string& directory = "example");
};

// A copy of the example in which something stands otherwise: what the pattern matches in the file.
struct ChangedExample : ConfigDir
{
    ChangedExample(const std::string& file, const std::string& pattern, const std::string& text);
};

#endif
