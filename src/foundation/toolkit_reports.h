#pragma once

// While one of these lives, what the toolkit reports goes to the error log, assertions too: an operator could
// neither answer a message box nor read the standard error output. What the host itself logs still reaches
// the host's log target. That target and the host's assertion handler come back with the last one, unless the
// host has set others meanwhile.
class ToolkitReports
{
public:
    ToolkitReports();
    ~ToolkitReports();
    ToolkitReports(const ToolkitReports&) = delete;
    ToolkitReports& operator=(const ToolkitReports&) = delete;
};
