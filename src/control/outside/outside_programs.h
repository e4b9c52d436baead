#pragma once

#include <string>
#include <vector>

#include "control/outside/outside_if.h"

// The half of the service that deals with processes.
class OutsidePrograms : public OutsideIf
{
public:
    ~OutsidePrograms() override;

    int FindProcess(const std::string& program) override;
    int Start(const std::string& program, const std::string& commandLine, const std::string& directory,
              int& error) override;

protected:
    // Many programs are started by a script, which leads the session.
    static bool IsPartOf(int process, int leader);

private:
    static void CollectEnded();

    // Started here and not collected yet. Some go on when their interface is taken down: the next one
    // collects them.
    inline static std::vector<int> s_children;
};
