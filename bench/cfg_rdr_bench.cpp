/*
 * Times ConfigReader on a generated file of 50,000 entries, read straight from the file and then
 * from a buffer.
 */
#include "bench/bench.h"
#include "foundation/cfg_rdr.h"
#include "foundation/utils.h"
#include "support/config_dir.h"

#include <cstdlib>
#include <string>

namespace {

void ReadAll(TextReader& source)
{
    ConfigReader scanner(source);
    std::string name, value;
    int entries = 0;
    while (scanner.ReadNextSection(name, value))
        while (scanner.ReadNextEntry(name, value))
            ++entries;
    // An entry lost or read twice would make the times meaningless, so the count has to be exact.
    if (entries != 50000)
        std::abort();
}

} // namespace

int main()
{
    std::string text;
    for (int i = 0; i < 50000; ++i) {
        // A new section for every ten entries, 5,000 in all, with an empty line and a comment that
        // the reader has to get past.
        if (i % 10 == 0)
            text += "\n# The next widget\n[WC_LABEL = label_" + std::to_string(i) + "]\n";
        text += "AN_ATTRIBUTE_" + std::to_string(i % 10) + " = \"some text, 10,20\"\n";
    }
    const ConfigDir directory({{"plan.pic", text}});
    const std::string path = directory.Path("plan.pic");

    Bench bench;
    bench.Run("read a configuration file of 50,000 entries", 100, [&] {
        FileReader source(path);
        ReadAll(source);
    });
    bench.Run("the same through a buffer", 100, [&] {
        // The buffer is filled within the measured function, so loading the file counts here too.
        cpp_buf_t buffer;
        if (!FileLoader::Read(path.c_str(), buffer))
            std::abort();
        BufReader source(buffer);
        ReadAll(source);
    });
    return bench.Failures();
}
