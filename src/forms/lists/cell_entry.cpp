#include "forms/lists/cell_entry.h"

#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"

#include <utility>

void CellEntry::Open(const FixTableDefs& defs, const FixTableDefs::Kbd& keyboard, const std::string& line)
{
    if (!m_keyboard.Find(keyboard.socket))
        return;
    TraceCall(&m_connection, "RequestInitData()");
    Str value, info;
    const bool isKnown = adaptStrFillin_getValue(&m_connection.client, &value) == 0;
    TraceData(&m_connection, "Data", value);
    adaptStrFillin_getInfo(&m_connection.client, &info);
    TraceData(&m_connection, "Info", info);
    const LimitTexts limits = defs.GetLimits(info);

    m_isConfirmed = false;
    m_keyboard->SetValue(nKbdMin, limits.min);
    m_keyboard->SetValue(nKbdMax, limits.max);
    m_connection.EvActivate(true);
    m_keyboard.Open(); // may close the page, and this entry with it
    m_keyboard->SetValue(nKbdInit, keyboard.params); // may set other limits
    m_keyboard->SetValue(nKbdInputVal, keyboard.rule ? keyboard.rule->Convert(value) : ToString(value));
    m_keyboard->SetValue(nKbdHeadlineDetail, keyboard.detailRule ? keyboard.detailRule->Convert(line) : line);
    m_unknown.reset();
    if (!isKnown)
        m_unknown = WithoutMark(m_keyboard.Read());
}

void CellEntry::Confirm()
{
    const std::string entry = WithoutMark(m_keyboard.Read());
    m_isConfirmed = entry != m_unknown;
    if (!m_isConfirmed) { // nobody has typed it, and it would replace the machine's value
        m_value.Drop();
        m_keyboard.ShowError();
    } else if (entry == m_out) {
        m_value.Drop(); // "OK" was pressed twice
    } else {
        m_value.Send(entry, WhenHidden::Send);
    }
}

void CellEntry::Close(bool isPageClosed)
{
    m_isConfirmed = false;
    if (m_keyboard || isPageClosed) // the keyboard may have closed before
        m_connection.EvDeactivate(true, isPageClosed);
    if (m_keyboard)
        m_keyboard.Close();
}

void CellEntry::GiveUp()
{
    m_value.Drop();
    Close();
}

// What was typed is not written into the log.
bool CellEntry::ProcessAction(IactRep* rep)
{
    TraceCall(rep, "ProcessAction()");
    const auto entry = m_value.Take();
    if (!entry)
        return false;
    const Str value(*entry);
    if (adaptStrFillin_setValue(&m_connection.client, &value) == 0)
        m_out = entry;
    return true;
}

// The machine has not taken what was confirmed, and nobody would tell the operator.
void CellEntry::DoClose(IactRep* rep)
{
    ConnectionOwner::DoClose(rep);
    m_value.Drop();
    m_out.reset();
    if (std::exchange(m_isConfirmed, false))
        m_keyboard.ShowError();
    m_whenAnswered(false);
}

void CellEntry::DoActionComplete(IactRep*, int result)
{
    m_out.reset();
    if (m_value.IsPending())
        return; // it is the newer value that counts
    const bool isEnded = m_isConfirmed && result == 0;
    if (isEnded)
        Close();
    else if (m_isConfirmed)
        m_keyboard.ShowError();
    m_isConfirmed = false;
    m_whenAnswered(isEnded);
}
