#pragma once

#include <functional>
#include <optional>
#include <string>

#include "forms/lists/fix_table_defs.h"
#include "pf/connection.h"
#include "pf/keyboard_entry.h"
#include "pf/pending_value.h"

// The entry of a new value for one cell of a table, in a keyboard dialog. The value goes to a string fill-in
// of the machine, which stands for the cell that is selected there: it is in use only while the keyboard is
// open, and is asked anew for each cell.
class CellEntry : private ConnectionOwner
{
public:
    // Hears of each answer to the last value, and whether that has ended the entry. Also when none will come.
    using Listener = std::function<void(bool isEnded)>;

    CellEntry(PfBase* form, const void* context, Listener whenAnswered)
        : ConnectionOwner("PfFixTable", context), m_whenAnswered(std::move(whenAnswered)), m_keyboard(form)
    {
    }

    IactRep& GetConnection() { return m_connection; }
    void Attach() { m_connection.Attach(); }

    void Open(const FixTableDefs& defs, const FixTableDefs::Kbd& keyboard, const std::string& line);
    bool IsFor(const PfSocketIf* keyboard) const { return m_keyboard == keyboard; }
    void Confirm();
    void Close(bool isPageClosed = false); // a value that was confirmed still reaches the machine
    void GiveUp();
    // A value is on its way: it would land in any other cell that is selected now.
    bool IsBusy() const { return m_out.has_value(); }

private:
    bool ProcessAction(IactRep* rep) override;
    void DoActionComplete(IactRep* rep, int result) override;
    void DoClose(IactRep* rep) override;

    const Listener m_whenAnswered;
    Connection<adaptStrFillin> m_connection{this};
    KeyboardEntry m_keyboard;
    PendingValue m_value{m_connection};
    bool m_isConfirmed = false;           // the answer decides about the keyboard
    std::optional<std::string> m_out;     // not answered yet
    std::optional<std::string> m_unknown; // what the keyboard shows for a value that couldn't be read
};
