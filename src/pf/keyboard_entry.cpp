#include "pf/keyboard_entry.h"

#include "foundation/names.h"
#include "foundation/utils.h"

#include <vector>

namespace {

std::vector<KeyboardEntry*> s_entries; // of all forms

}

KeyboardEntry::KeyboardEntry(PfBase* form) : SocketHolder(form)
{
    s_entries.push_back(this);
}

KeyboardEntry::~KeyboardEntry()
{
    std::erase(s_entries, this);
}

bool KeyboardEntry::Find(const std::string& name)
{
    PfSocketIf* const keyboard = Look(name);
    if (!keyboard)
        return false;
    for (KeyboardEntry* entry : s_entries) {
        if (*entry != keyboard)
            continue;
        if (entry->IsOpen())
            return false; // what has been typed would answer another question
        // A dialog that was closed together with its page has told nobody. Its next "OK" would reach both
        // forms, and the machine would get the value in the wrong place as well.
        entry->LetGo();
    }
    Take(keyboard);
    return true;
}

void KeyboardEntry::Open()
{
    (*this)->SetValue(nVisible, nYes);
    AttachCb(nEvCancel);
    AttachCb(nEvOk);
}

bool KeyboardEntry::IsOpen() const
{
    std::string isVisible;
    return *this && (*this)->GetValue(nVisible, isVisible) && isVisible == nYes;
}

std::string KeyboardEntry::Read() const
{
    std::string entry;
    (*this)->GetValue(nKbdInputVal, entry);
    return entry;
}

void KeyboardEntry::ShowError(bool on)
{
    (*this)->SetValue(nKbdErr, on ? nYes : nNo);
}

void KeyboardEntry::Close()
{
    (*this)->SetValue(nVisible, nNo);
    LetGo();
}
