#include "control/hist_ctrl.h"

#include "control/section_file.h"
#include "foundation/cfg_sections.h"
#include "foundation/logger.h"
#include "foundation/utils.h"
#include "pf/key_table.h"

#include <algorithm>
#include <ranges>

namespace {

constexpr char kFile[] = "ctxt_ass.txt";
constexpr char nContextHelp[] = "AN_CTXT_HELP";
constexpr char kNoHeadline[] = "T_NOTHING"; // key of a blank text
constexpr CtrlNames kNames = {{nContextHelp}, {nContextHelp}, {}};

} // namespace

HistControl::HistControl(CtrlRuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : ListedCtrl(kNames, runtime, owner, name)
{
    DbgLog() << "HistControl[]::HistControl(" << name << ")" << endl;
    runtime->GetSysStateMng().AttachCbObj(this);
}

HistControl::~HistControl()
{
    GetRuntime()->GetSysStateMng().DetachCbObj(this);
}

bool HistControl::PropSet(const std::string& key, const std::string& value)
{
    DbgLog() << "HistControl[]::PropSet(" << key << " " << value << ")" << endl;
    return SetKey({}, key, value,
                  {{"push_command", m_pushCommand},
                   {"pop_command", m_popCommand},
                   {"set_command", m_setCommand},
                   {"clear_command", m_clearCommand},
                   {"text_property", m_textAttribute}});
}

bool HistControl::PropGet(const std::string& attribute, std::string& value)
{
    if (attribute != nContextHelp)
        return false;
    value = m_current ? m_current->help : std::string();
    return true;
}

void HistControl::InitComplete()
{
    ReadSectionFile(*GetRuntime(), kFile,
                    [this](ConfigReader& reader, const std::string& section, const std::string& state) {
                        return ReadSection(reader, section, state);
                    });
    DbgLog() << "SYMBOLS:" << endl;
    for (const auto& [state, symbol] : m_symbols)
        DbgLog() << state << endl;
}

bool HistControl::ReadSection(ConfigReader& reader, const std::string& section, const std::string& state)
{
    if (section != "SYMBOL")
        return true;
    Symbol_t& symbol = m_symbols[state] = {};
    ReadEntries(reader, [&](const std::string& key, const std::string& value) {
        SetKey({}, key, value, {{"headline", symbol.headline}, {"icon", symbol.icon}, {"help", symbol.help}});
    });
    return true;
}

void HistControl::SetStateStack(StateStack* stack)
{
    DbgLog() << "HistControl[]::CbSetStateStack(" << stack << ")" << endl;
    m_stack = stack;
    Send(m_clearCommand, {});
    Send(m_textAttribute, kNoHeadline);
    if (!stack)
        return;
    Paramlist icons;
    std::string headline;
    for (const std::string& state : stack->GetStates()) {
        DbgLog() << "HistControl[]::CbSetStateStack->" << state << "<-" << endl;
        if (const Symbol_t* symbol = FindSymbol(state)) {
            icons.Insert(symbol->icon);
            headline = symbol->headline;
            m_current = symbol;
        }
    }
    Send(m_setCommand, icons.GetString());
    Send(m_textAttribute, headline);
}

void HistControl::PushState(const std::string& state)
{
    DbgLog() << "HistControl[]::CbPushState(" << state << ") " << endl;
    const Symbol_t* const symbol = FindSymbol(state);
    if (!symbol)
        return;
    DbgLog() << "m_pHistoryInf->PushLevel(" << symbol->icon << " " << symbol->headline << " " << endl;
    m_current = symbol;
    Send(m_pushCommand, symbol->icon);
    Send(m_textAttribute, symbol->headline);
}

void HistControl::PopState(const std::string& state)
{
    DbgLog() << "HistControl[]::CbPopState(" << state << ")" << endl;
    const Symbol_t* const symbol = FindSymbol(state);
    if (!symbol)
        return;
    Send(m_popCommand, symbol->icon);
    m_current = symbol; // the help text stays that of the state just left
    if (!m_stack)
        return;
    const std::vector<std::string> states = m_stack->GetStates();
    for (const std::string& left : states | std::views::reverse) {
        DbgLog() << "HistControl[]::CbPop->" << left << "<-" << endl;
        if (const Symbol_t* top = FindSymbol(left)) {
            Send(m_textAttribute, top->headline);
            return;
        }
    }
}

const HistControl::Symbol_t* HistControl::FindSymbol(const std::string& state) const
{
    const auto found = m_symbols.find(state);
    return found == m_symbols.end() ? nullptr : &found->second;
}

// The target may not be there yet, or not any more.
void HistControl::Send(const std::string& target, const std::string& text)
{
    std::string first, rest;
    if (PropContainer* component = GetRuntime()->FindSubContainer(target, first, rest))
        component->PropSet(rest, text);
}
