#include "support/panel_run.h"

#include "support/operator.h"

#include <gdk-pixbuf/gdk-pixbuf.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <functional>
#include <initializer_list>
#include <memory>
#include <regex>
#include <sstream>

#include <sys/wait.h>

Picture::Picture(const std::string& file)
{
    const std::unique_ptr<GdkPixbuf, decltype(&g_object_unref)> image(
        gdk_pixbuf_new_from_file(file.c_str(), nullptr), g_object_unref);
    if (!image) {
        ADD_FAILURE() << "no picture " << file;
        return;
    }
    m_width = gdk_pixbuf_get_width(image.get());
    m_height = gdk_pixbuf_get_height(image.get());
    const int channels = gdk_pixbuf_get_n_channels(image.get());
    for (int y = 0; y < m_height; ++y) {
        const guchar* pixel = gdk_pixbuf_read_pixels(image.get()) + y * gdk_pixbuf_get_rowstride(image.get());
        for (int x = 0; x < m_width; ++x, pixel += channels)
            m_pixels.append(reinterpret_cast<const char*>(pixel), 3);
    }
}

unsigned Picture::At(int x, int y) const
{
    if (x < 0 || y < 0 || x >= m_width || y >= m_height)
        return ~0u;
    const auto* pixel = reinterpret_cast<const unsigned char*>(&m_pixels[3 * (y * m_width + x)]);
    return pixel[0] << 16 | pixel[1] << 8 | pixel[2];
}

int Picture::CountChanges(const Picture& other, const Rect& area) const
{
    int changes = 0;
    for (int y = area.pos.y; y < area.pos.y + area.dim.h; ++y)
        for (int x = area.pos.x; x < area.pos.x + area.dim.w; ++x)
            changes += At(x, y) != other.At(x, y);
    return changes;
}

namespace {

// How the lines begin that each run writes on the standard output. All others are errors.
constexpr const char* kNoErrors[] = {"KavIf::",
                                     "KavIf->",
                                     "KavIf = ",
                                     "Kav::Kav()",
                                     "vor kav_start()",
                                     "zeq: ",
                                     "newval=",
                                     "newval nachher = ",
                                     "ProcessSelection x=",
                                     "propset[",
                                     "Event obj=",
                                     "Timeout\n",
                                     "panel(",
                                     "yes\n",
                                     "========== LOGGING"};

std::string Without(const std::string& lines, const std::function<bool(const std::string& line)>& isUnwanted)
{
    std::istringstream stream(lines);
    std::string rest;
    for (std::string line; std::getline(stream, line);)
        if (!isUnwanted(line))
            rest += line + '\n';
    return rest;
}

std::string StartSteps()
{
    std::ifstream file("example/start.steps");
    return {std::istreambuf_iterator<char>(file), {}};
}

} // namespace

PanelRun::PanelRun(const std::string& arguments, const std::string& steps, const std::string& machine)
{
    std::istringstream lines(steps);
    std::string fullSteps;
    for (std::string line; std::getline(lines, line);) {
        const std::string picture = "picture ";
        if (line.starts_with(picture))
            line = picture + m_files.Path(line.substr(picture.size()) + ".png");
        fullSteps += line + '\n';
    }
    m_files.Write("steps", fullSteps);
    m_files.Write("machine", machine + "\nlog " + m_files.Path("requests") + '\n');

    const std::string command = "timeout 500 '" PANEL "' --machine " + m_files.Path("machine") + " --steps " +
                                m_files.Path("steps") + ' ' + arguments + " >" + m_files.Path("output") +
                                " 2>" + m_files.Path("errors");
    const int result = std::system(command.c_str());
    status = WIFEXITED(result) ? WEXITSTATUS(result) : -1;
    output = m_files.Read("output");
    requests = std::regex_replace(m_files.Read("requests"), std::regex("zeq: "), "");
    errors = Without(output, [](const std::string& line) {
        return std::ranges::any_of(kNoErrors,
                                   [&](const char* begin) { return (line + '\n').starts_with(begin); });
    });
    errors += m_files.Read("errors");
}

std::string PanelRun::GetActions() const
{
    return Without(requests, [](const std::string& line) {
        const auto operation = line.substr(line.find(' ') + 1);
        return std::ranges::any_of(
            std::initializer_list<const char*>{"register", "release", "suppress", "enable", "query"},
            [&](const char* word) { return operation.starts_with(word); });
    });
}

std::string PanelRun::GetSteadyOutput() const
{
    const std::string lines = Without(output, [](const std::string& line) {
        return line.starts_with("suchtext=->TXT_") || line.ends_with("CB_REPEATED");
    });
    return std::regex_replace(lines, std::regex("0x[0-9a-f]+"), "ADDRESS");
}

ExampleRun::ExampleRun(const std::string& words, const std::string& options, const std::string& directory)
    : PanelRun(options + ' ' + directory, StartSteps() + Operate(words),
               "run " + std::filesystem::absolute("example/machine.txt").string())
{
}

ChangedExample::ChangedExample(const std::string& file, const std::string& pattern, const std::string& text)
{
    std::filesystem::copy("example", Path(), std::filesystem::copy_options::recursive);
    Write(file, std::regex_replace(Read(file), std::regex(pattern), text));
}
