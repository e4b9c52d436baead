#pragma once

#include <string>

// Whether the toolkit can play this GIF: it moves, and is whole. The toolkit follows damaged codes out of its
// memory.
bool IsSoundAnimation(const std::string& bytes);
