#pragma once

#include <string>

#include "pf/socket_holder.h"

// An entry in a keyboard dialog, seen from the form that asks the operator for it:
//
//     if (!m_keyboard.Find("main.keypad"))
//         return;
//     m_keyboard->SetValue(nKbdMin, min);       // what the dialog needs before it opens
//     m_keyboard.Open();
//     m_keyboard->SetValue(nKbdInputVal, text); // and what it takes once it is open
//
// From then on nEvOk and nEvCancel reach the form's UserEvent, where m_keyboard == socket. The form reads the
// entry, and shows the error or closes the keyboard.
//
// A keyboard serves one entry at a time: while its dialog is open nobody finds it.
class KeyboardEntry : public SocketHolder
{
public:
    explicit KeyboardEntry(PfBase* form);
    ~KeyboardEntry();

    // False: the keyboard is in use, or there is none of that name, which gets the registry's error line.
    bool Find(const std::string& name);
    void Open();
    // Whether the operator sees the dialog. It may have stayed closed, since another keyboard was open, and
    // may have been closed without a word to the form.
    bool IsOpen() const;
    std::string Read() const; // as the keyboard gives it, with the literal mark in front
    void ShowError(bool on = true);
    void Close(); // and lets go
};
