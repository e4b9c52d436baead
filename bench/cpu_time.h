#pragma once

// The seconds for which this process and its display server, if it has one, have worked so far. What else the
// computer does makes little difference to them.
double GetCpuTime();
