#pragma once

#include <string>
#include <string_view>
#include <vector>

// The simulated machine, for tests and demonstration hosts.
namespace zeq {

/// Carries out machine commands, one a line; what they change reaches the clients before the next line.
/// Throws std::invalid_argument, which names the wrong line. Not to be called inside a callback.
void machine(std::string_view commands);

/// The requests received since the last call, oldest first: "job setValue 30".
std::vector<std::string> requests();

} // namespace zeq
