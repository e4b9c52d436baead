#pragma once

#include <string>

#include "control/listed_ctrl.h"
#include "foundation/name_map.h"

// "CC_ASSIGN": translates values by one or two tables: a state machine sets an input and reads the output.
class AssignCtrl : public ListedCtrl
{
public:
    AssignCtrl(CtrlRuntimeIf* runtime, NamedObj* owner, const std::string& name);

    using ListedCtrl::PropGet;
    using ListedCtrl::PropSet;
    bool PropSet(const std::string& key, const std::string& value) override;
    bool PropGet(const std::string& attribute, std::string& value) override;
    void InitComplete() override;

private:
    struct Table
    {
        explicit Table(const char* number) : number(number) {}

        bool PropSet(const std::string& key, const std::string& value);
        void Read();
        void LookUp(const std::string& attribute, const std::string& input);

        const char* const number;
        std::string envPath, path, file; // joined as they are
        std::string section, item;       // what the file calls an assignment, and its value
        std::string defaultInput, errorOutput;
        std::string inputs; // all of them, with "," between them
        std::string output; // of the input set last
        NameMap<std::string> outputs;
    };

    std::string Wrapped(const std::string& output) const;
    std::string Formatted() const;

    Table m_tables[2] = {Table("1"), Table("2")};
    std::string m_prefix, m_postfix;
    bool m_isQuoted = false;
    std::string m_envValue;
    std::string m_format, m_errorFormat;
    bool m_hasFailed = false; // a table couldn't be read
};
