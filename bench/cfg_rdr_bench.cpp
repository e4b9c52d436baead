#include "bench/bench.h"
#include "foundation/cfg_rdr.h"
#include "foundation/utils.h"

#include <cstdlib>
#include <filesystem>
#include <string>

#include <unistd.h>

namespace {

void ReadAll(TextReader& source)
{
    ConfigReader scanner(source);
    std::string name, value;
    int entries = 0;
    while (scanner.ReadNextSection(name, value))
        while (scanner.ReadNextEntry(name, value))
            ++entries;
    if (entries != 50000)
        std::abort();
}

} // namespace

int main()
{
    const std::string path =
        std::filesystem::temp_directory_path() / ("cfg_rdr_bench_" + std::to_string(getpid()));
    {
        std::ofstream file(path);
        for (int i = 0; i < 50000; ++i) {
            if (i % 10 == 0)
                file << "\n# The next widget\n[WC_LABEL = label_" << i << "]\n";
            file << "AN_ATTRIBUTE_" << i % 10 << " = \"some text, 10,20\"\n";
        }
    }

    Bench bench;
    bench.Run("read a configuration file of 50,000 entries", 100, [&] {
        FileReader source(path);
        ReadAll(source);
    });
    bench.Run("the same through a buffer", 100, [&] {
        cpp_buf_t buffer;
        if (!FileLoader::Read(path.c_str(), buffer))
            std::abort();
        BufReader source(buffer);
        ReadAll(source);
    });
    std::filesystem::remove(path);
    return bench.Failures();
}
