#pragma once

#include <string>
#include <vector>

class ImageConvert;
class PfSocketIf;
class PfSocketReg;
class UnitDescriptor;

// What forms, sockets, rules and hardware objects ask of the run-time.
class RuntimeIf
{
public:
    virtual ~RuntimeIf() = default;

    // The name may have the run-time's in front.
    virtual PfSocketIf* GetSocket(const std::string& name) = 0;
    virtual PfSocketReg* GetSocketreg() = 0;
    virtual const char* GetContext() = 0;
    virtual int GetDsplDir() = 0;
    virtual UnitDescriptor* GetUnitDescriptor(const std::string& unit) = 0; // null when never defined
    virtual ImageConvert* GetImageConvert() = 0;
    virtual void GetAccRights(const std::string& area, int& read, int& write) = 0;
    virtual const std::vector<std::string>& GetLanguageList() = 0;
    virtual std::string GetDefLanguage() = 0;
};
