#include "control/assign_ctrl.h"

#include "control/env_value.h"
#include "foundation/cfg_sections.h"
#include "foundation/logger.h"
#include "foundation/utils.h"
#include "pf/key_table.h"

namespace {

constexpr std::initializer_list<const char*> kAttributes = {
    "AN_INPUT1", "AN_INPUT2", "AN_LIST1", "AN_LIST2", "AN_OUTPUT1", "AN_OUTPUT2", "AN_OUTPUT_FORMAT"};
constexpr CtrlNames kNames = {kAttributes, kAttributes, {}};

void ReplaceFirst(std::string& text, std::string_view from, const std::string& to)
{
    if (const auto found = text.find(from); found != std::string::npos)
        text.replace(found, from.size(), to);
}

} // namespace

AssignCtrl::AssignCtrl(CtrlRuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : ListedCtrl(kNames, runtime, owner, name)
{
    DbgLog() << "AssignCtrl::AssignCtrl(" << name << ")" << endl;
}

bool AssignCtrl::PropSet(const std::string& key, const std::string& value)
{
    for (Table& table : m_tables)
        if (key.ends_with(table.number))
            return table.PropSet(key, value);
    return SetKey({}, key, value,
                  {{"env_var_0", [this](auto& variable) { ReadEnv(variable, m_envValue); }},
                   {"out_format", m_format},
                   {"error_out_format", m_errorFormat},
                   {"prefix", m_prefix},
                   {"postfix", m_postfix},
                   {"wrap_output", m_isQuoted}});
}

bool AssignCtrl::Table::PropSet(const std::string& key, const std::string& value)
{
    return SetKey({}, key.substr(0, key.size() - 1), value,
                  {{"section_name", section},
                   {"item_name", item},
                   {"default_input", defaultInput},
                   {"error_output", errorOutput},
                   {"ass_tab_file_name", file},
                   {"ass_tab_file_path", path},
                   {"ass_tab_env_path", [this](auto& variable) { ReadEnvPath(variable, envPath); }},
                   {"AN_INPUT", [&](auto& input) { LookUp(key, input); }}});
}

bool AssignCtrl::PropGet(const std::string& attribute, std::string& value)
{
    bool isKnown = true;
    if (attribute == "AN_OUTPUT1")
        value = Wrapped(m_tables[0].output);
    else if (attribute == "AN_OUTPUT2")
        value = Wrapped(m_tables[1].output);
    else if (attribute == "AN_OUTPUT_FORMAT")
        value = Formatted();
    else if (attribute == "AN_LIST1")
        value = m_tables[0].inputs;
    else if (attribute == "AN_LIST2")
        value = m_tables[1].inputs;
    else
        isKnown = false;
    DbgLog() << "val=" << value << endl;
    return isKnown;
}

void AssignCtrl::InitComplete()
{
    try {
        for (Table& table : m_tables)
            if (!table.file.empty())
                table.Read();
    } catch (const FatalException& failure) {
        failure.Print();
        ErrLog() << "AssignCtrl::InitComplete() failure - open ignored" << endl;
        m_hasFailed = true;
    }
}

void AssignCtrl::Table::Read()
{
    FileReader text(envPath + path + file);
    ConfigReader reader(text);
    Paramlist list;
    ReadSections(reader, {}, [&](const std::string& name, const std::string& input) {
        if (name != section)
            return true;
        list.Insert(input);
        inputs = list.GetString(); // stays when a later line is wrong
        ReadEntries(reader, [&](const std::string& key, const std::string& value) {
            if (key == item)
                outputs[input] = value;
        });
        return true;
    });
}

void AssignCtrl::Table::LookUp(const std::string& attribute, const std::string& input)
{
    const std::pair<const char*, const std::string&> attempts[] = {{"val", input}, {"default", defaultInput}};
    for (const auto& [what, wanted] : attempts) {
        if (const auto found = outputs.find(wanted); found != outputs.end()) {
            output = found->second;
            return;
        }
        ErrLog() << "AssignCtrl::PropSet(->" << attribute << "<-) failed for " << what << " ->" << wanted
                 << "<- - not found in table" << number << endl;
    }
    output = errorOutput;
}

std::string AssignCtrl::Wrapped(const std::string& output) const
{
    const char* const quote = m_isQuoted ? "\"" : "";
    return m_prefix + quote + output + quote + m_postfix;
}

std::string AssignCtrl::Formatted() const
{
    std::string text = m_hasFailed ? m_errorFormat : m_format;
    ReplaceFirst(text, "@0", m_envValue);
    ReplaceFirst(text, "@1", m_tables[0].output);
    ReplaceFirst(text, "@2", m_tables[1].output);
    return text;
}
