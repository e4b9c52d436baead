#pragma once

#include "widgets/keyboards/keyb_layout.h"

#include <optional>

// The keys of the text keyboard that do something of their own
inline constexpr int kCapsLockKey = 28, kShiftKey = 42, kPageKey = 55, kAltGrKey = 61, kInsertKey = 62;

// What pressing a key brings about.
struct KeyPress
{
    std::optional<std::string> token; // for "AN_KEY_T"
    bool isReported = false;          // a mode key tells nobody
};

// The modes of the text keyboard, which decide what a key types.
class KeyboardModes
{
public:
    // In the layout, shift and caps lock lock each other's key.
    KeyPress Press(int key, KeyboardLayout& layout);
    // After a change of the layout: the operator must be able to end every mode that is on.
    void LeaveDeadEnds(KeyboardLayout& layout);

    int GetLayer() const { return m_isAltGr ? 2 : IsShift() ? 1 : 0; }
    bool IsShift() const { return m_isShift || m_isCapsLock; } // the layer, whichever key holds it
    bool IsActive(int key) const;                              // the key of a mode that is on
    bool IsAltGr() const { return m_isAltGr; }
    bool IsPage() const { return m_isPage; }
    // Shift and AltGr last for one character.
    void SetNormalPrivileged(bool on) { m_isNormalPrivileged = on; }

private:
    std::string TypeCharacter(int key, KeyboardLayout& layout);
    void ReturnToNormal(KeyboardLayout& layout);

    bool m_isShift = false;
    bool m_isCapsLock = false; // never together with shift
    bool m_isAltGr = false;
    bool m_isPage = false; // the arrows turn pages
    bool m_isNormalPrivileged = false;
};
