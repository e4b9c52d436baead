#ifndef TEST_RUNTIME_H
#define TEST_RUNTIME_H

#include "pf/image_convert.h"
#include "pf/pfsocketreg.h"
#include "pf/runtime_if.h"
#include "pf/unit_descriptor.h"

#include <map>
#include <string>
#include <tuple>
#include <utility>
#include <vector>

// A run-time that answers what the test has put into it. An interface that adds to RuntimeIf gets its double
// by deriving from TestRuntimeOf<TheInterface>.
template <class Interface>
class TestRuntimeOf : public Interface
{
public:
    PfSocketIf* GetSocket(const std::string& socket) override
    {
        return sockets.GetSocket(socket.starts_with(name + '.') ? socket : name + '.' + socket);
    }
    PfSocketReg* GetSocketreg() override { return &sockets; }
    const char* GetContext() override { return "testcontext"; }
    int GetDsplDir() override { return dsplDir; }
    UnitDescriptor* GetUnitDescriptor(const std::string& unit) override
    {
        const auto found = units.find(unit);
        return found == units.end() ? nullptr : &found->second;
    }
    ImageConvert* GetImageConvert() override { return &images; }
    void GetAccRights(const std::string& area, int& read, int& write) override
    {
        const auto found = rights.find(area);
        std::tie(read, write) = found == rights.end() ? std::pair(1, 1) : found->second;
    }
    const std::vector<std::string>& GetLanguageList() override { return languages; }
    std::string GetDefLanguage() override { return language; }

    std::string name = "panel";
    PfSocketReg sockets;
    int dsplDir = 1;
    std::map<std::string, UnitDescriptor> units;
    ImageConvert images;
    std::map<std::string, std::pair<int, int>> rights; // by access area; all others may read and write
    std::vector<std::string> languages;
    std::string language;
};

using TestRuntime = TestRuntimeOf<RuntimeIf>;

#endif
