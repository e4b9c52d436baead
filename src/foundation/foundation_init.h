#pragma once

// Creates what the foundation holds once for the whole process: pools, language texts, record readers and the
// event logger. To be called first of all and undone last of all.
void FoundationInit();
void FoundationDeinit();
