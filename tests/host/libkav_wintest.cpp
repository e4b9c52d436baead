// The library in the hands of a host.
#include "support/panel_run.h"

#include <gtest/gtest.h>

#include <cstdio>
#include <filesystem>
#include <set>
#include <string>

namespace {

// The lines of a program that have this beginning, without it
std::string ReadLines(const std::string& command, const std::string& beginning)
{
    std::string lines;
    FILE* const output = popen(command.c_str(), "r");
    for (char line[1024]; std::fgets(line, sizeof line, output);)
        if (std::string_view(line).starts_with(beginning))
            lines += line + beginning.size();
    EXPECT_EQ(pclose(output), 0) << command;
    return lines;
}

} // namespace

TEST(Libkav, ExportsItsTenFunctionsOnly)
{
    std::set<std::string> exported;
    FILE* const names = popen("nm -D --defined-only '" LIBKAV "'", "r");
    char address[64], kind[8], name[512];
    while (std::fscanf(names, "%63s %7s %511s", address, kind, name) == 3)
        exported.insert(name);
    pclose(names);
    const std::set<std::string> expected{"kav_create",
                                         "kav_start",
                                         "kav_destroy",
                                         "kav_define_unit",
                                         "kav_define_unit_complete",
                                         "kav_set_gamma",
                                         "kav_set_dspldir",
                                         "kav_set_machstate",
                                         "kav_set_keyboards",
                                         "kav_set_languages"};
    EXPECT_EQ(exported, expected);
}

// Copied to where the host wants it, as an installation has it
TEST(Libkav, GivesBackWhatItTakesFromItsHost)
{
    const AppConfig config({{"dlg", "[DIALOG]\nAN_FCOLOR = 0,0,255\n"}});
    const std::filesystem::path built = LIBKAV;
    for (const char* library : {"libkav.so", "libzeq.so"})
        std::filesystem::copy(built.parent_path() / library, config.Path(library));
    const std::string output =
        ReadLines("timeout 500 '" SMALL_HOST "' " + config.Path("libkav.so") + ' ' + config.Path(), "host: ");
    const std::string life = "machine layer in " + config.Path() + R"(
typed a
typed ab
log own message while it runs
typed abc
log own message afterwards
log Error: File 'missing' couldn't be removed (error 2: No such file or directory)
assertion afterwards
)";
    EXPECT_EQ(output, life + life + "ended\n");
}
