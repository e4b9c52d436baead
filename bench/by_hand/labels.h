#pragma once

#include <string>

#include "bench/by_hand/panel.h"

// The panel of labels as it is measured.

PanelMaker MakerOf(const std::string& side, const PanelPlan& plan);
void SetUpMachine(const PanelPlan& plan);
bool WaitForColour(const PanelPlan& plan, int label, const wxColour& colour);
// False after a line that names the first one that is missing.
bool AreLabelsShown(const PanelPlan& plan);
