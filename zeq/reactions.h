#pragma once

#include "zeq/commands.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// What the machine does by itself. For the machine layer's own files.
namespace zeq {

/// What is laid down for a request: a refusal, or commands, each with the line that says it.
struct Reactions
{
    std::int16_t refusal = 0; ///< 0: none
    std::vector<std::pair<std::string, Origin>> commands{};
};

Reactions ReactionsTo(std::string_view name, std::string_view operation, const std::string& argument);

void AddReaction(std::string_view line); ///< NAME REQUEST [ARGUMENT] do COMMAND
void AddDelayed(std::string_view line);  ///< MS COMMAND
void Forget(std::string_view line);      ///< every `on` or `after` line with exactly these words
void ForgetReactions();                  ///< all of both

} // namespace zeq
