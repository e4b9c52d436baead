#include "bench/bench.h"
#include "foundation/text_mng.h"
#include "support/config_dir.h"

#include <string>
#include <vector>

int main()
{
    constexpr int kTexts = 10'000;
    std::vector<std::string> keys;
    std::string file = "[kq]\n";
    for (int i = 0; i < kTexts; ++i) {
        keys.push_back("TXT_MACHINE_LABEL_" + std::to_string(i * 7919 % kTexts));
        file += '@' + keys.back() + " :Text " + std::to_string(i) + '\n';
    }
    const ConfigDir directory({{"texts.txt", file}});
    TextManager texts;
    texts.SetFile(directory.Path("texts.txt"));
    if (!texts.ReadSection("kq"))
        return 1;

    std::size_t length = 0;
    Bench bench;
    bench.Run("10,000 look-ups among 10,000 language texts", 10, [&] {
        for (const std::string& key : keys)
            length += texts.GetString(key).size();
    });
    return length ? bench.Failures() : 1;
}
