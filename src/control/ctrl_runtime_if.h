#pragma once

#include "pf/runtime_if.h"

// What controls ask of the run-time.
class CtrlRuntimeIf : public RuntimeIf
{
};
