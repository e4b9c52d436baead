#pragma once

#include <memory>
#include <string>
#include <vector>

#include "control/listed_ctrl.h"
#include "control/selector_form.h"

class ConfigReader;

// "CC_ACCESS": knows the operator accounts, which of them is at the panel, and what he may do. Forms ask for
// the rights of their access areas through the run-time. How operators come and go is the business of the
// login form.
class AccessControl : public ListedCtrl
{
public:
    class CtrlPf;

    // One account, as "acc_ctrl.txt" has it.
    struct Operator : SelectorForm::Record
    {
        using Record::Record; // the text is shown wherever the operator's name stands

        void addArea(const std::string& area, bool read, bool write); // an area counts as it comes first
        std::string getPermission(const std::string& area) const;     // "1,0": reads, but doesn't write

        std::string passwd; // digits of the password's hash
        std::string color;  // of the operator display
        int precision = 0;  // bytes of the hash

    private:
        struct Area
        {
            std::string name;
            bool read, write;
        };
        std::vector<Area> m_areas;
    };

    AccessControl(CtrlRuntimeIf* runtime, NamedObj* owner, const std::string& name);
    ~AccessControl() override;

    using ListedCtrl::PropGet;
    using ListedCtrl::PropSet;
    bool PropSet(const std::string& key, const std::string& value) override;
    bool PropGet(const std::string& attribute, std::string& value) override;
    void InitComplete() override;
    bool Ask(const std::string& question, const std::string& argument, std::string& answer) override;

private:
    bool ReadSection(ConfigReader& reader, const std::string& section, const std::string& value);
    std::string CheckAccess(const std::string& area) const;

    std::unique_ptr<CtrlPf> m_login;
};
