// The host program: gives a configuration directory to the interface, on a simulated machine.
#include <iostream>
#include <stdexcept>
#include <string>

#include <wx/app.h>
#include <wx/init.h>

#include "foundation/color_mng.h"
#include "foundation/exceptions.h"
#include "foundation/foundation_init.h"
#include "foundation/iconpool.h"
#include "foundation/text_mng.h"
#include "zeq/machine.h"

namespace {
// Reads the resources of the directory, in the order in which a start needs them.
bool ReadResources(const std::string& directory)
{
    if (!InitIconpool(directory, directory + "icon.txt"))
        return false;
    pTheTextManager->SetFile(directory + "texts.txt");
    if (!pTheTextManager->ReadSection("kq"))
        return false;
    InitColorMng(directory + "colors.txt");

    ListRdr<std::string> icons, colours;
    ListRdr<TwoStrings_t> texts;
    pTheIconpool->QueryIconList(icons);
    pTheTextManager->QueryTextList(texts);
    pTheColorMng->QueryColorList(colours);
    std::cout << directory << ": " << icons.size() << " icons, " << texts.size() << " texts, "
              << colours.size() << " colours\n";
    return true;
}
} // namespace

int main(int argc, char* argv[])
{
    std::string machine, directory;
    for (int i = 1; i < argc; ++i) {
        const std::string argument = argv[i];
        if (argument == "--machine" && i + 1 < argc)
            machine = argv[++i];
        else if (argument == "--steps" && i + 1 < argc)
            ++i; // nothing to press or to picture yet
        else
            directory = argument + '/';
    }
    if (directory.empty()) {
        std::cerr << "usage: panel [--machine FILE] DIRECTORY\n";
        return 2;
    }

    int count = 1; // GTK would take some of our arguments for its own
    const wxInitializer toolkit(count, argv);
    if (!toolkit)
        return 1;

    FoundationInit();
    bool good = false;
    try {
        if (!machine.empty())
            zeq::machine("run " + machine);
        good = ReadResources(directory);
    } catch (const FatalException& error) {
        error.Print();
    } catch (const std::invalid_argument& error) {
        std::cerr << "panel: " << error.what() << '\n';
    }
    FoundationDeinit();
    return good ? 0 : 1;
}
