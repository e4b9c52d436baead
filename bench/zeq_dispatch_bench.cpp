#include "bench/bench.h"
#include "zeq/client.h"
#include "zeq/kernel.h"
#include "zeq/machine.h"

#include <cstdlib>
#include <string>
#include <vector>

namespace {

struct Lamp
{
    cltp port;
    bool open = false;
};

constexpr cltpspec kSpec = {
    .kind = "istrdisplay",
    .port = [](void* lamp) { return &static_cast<Lamp*>(lamp)->port; },
    .open = [](void* lamp, const cltpspec*, const void*) { static_cast<Lamp*>(lamp)->open = true; }};

} // namespace

int main()
{
    std::vector<Lamp> lamps(10'000);
    for (std::size_t i = 0; i < lamps.size(); ++i) {
        const std::string name = "lamp" + std::to_string(i);
        zeq::machine("new istrdisplay " + name);
        cltp_spec_init(&kSpec, &lamps[i]);
        str_assign(&lamps[i].port.name, name.c_str());
        cltp_attach(&kSpec, &lamps[i]);
    }
    while (zeq::dispatch() > 0) {
    }
    if (!lamps.back().open)
        std::abort();

    Bench bench;
    bench.Run("dispatch with 10,000 open and quiet interactors", 0.1, [] { zeq::dispatch(); });
    for (Lamp& lamp : lamps)
        cltp_spec_term(&kSpec, &lamp);
    return bench.Failures();
}
