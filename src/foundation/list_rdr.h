#pragma once

#include <vector>

// What the Query... operations fill.
template <class T>
using ListRdr = std::vector<T>;
