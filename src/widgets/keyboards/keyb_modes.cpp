/*
 * Decides what a key types and which layer is current. Press tries the keys with a fixed meaning
 * first, then the mode keys, and takes the rest as characters of the current layer. Besides its
 * own flags it writes to the caller's layout: shift and caps lock lock each other through the
 * enabled flags of the shift layer. After a change of the layout, LeaveDeadEnds has to run before
 * the keys are shown again.
 */
#include "widgets/keyboards/keyb_modes.h"

#include "widgets/key_names.h"

#include <algorithm>
#include <iterator>

namespace {

enum class Other { None, Shift, Page };

constexpr struct
{
    int key;
    const char* token;
    Other mode = Other::None; // in which the key types something else
    const char* otherToken = nullptr;
} kFixedKeys[] = {
    {13, nKeyBackspace},
    {14, nKeyTabs, Other::Shift, nKeyShiftTabs},
    {40, nKeyReturn},
    {54, nKeyCursorUp, Other::Page, nKeyCursorPgUp},
    {kInsertKey, nKeyEinfg},
    {63, nKeyEntf},
    {64, nKeyCursorLeft, Other::Page, nKeyCursorHome},
    {65, nKeyCursorDown, Other::Page, nKeyCursorPgDown},
    {66, nKeyCursorRight, Other::Page, nKeyCursorEnd},
};

int& ShiftEnabled(KeyboardLayout& layout, int key)
{
    return layout.keys[key].layer[1].enabled;
}

} // namespace

KeyPress KeyboardModes::Press(int key, KeyboardLayout& layout)
{
    if (key < 0 || key >= KeyboardLayout::kKeys)
        return {};
    const auto fixed = std::ranges::find(kFixedKeys, key, [](const auto& row) { return row.key; });
    if (fixed != std::end(kFixedKeys)) {
        // IsShift covers caps lock too, so the tab key types its other token under either.
        const bool isOther =
            (fixed->mode == Other::Shift && IsShift()) || (fixed->mode == Other::Page && m_isPage);
        return {isOther ? fixed->otherToken : fixed->token, true};
    }
    if (key == kPageKey) {
        m_isPage = !m_isPage;
        return {};
    }
    if (key == kAltGrKey) {
        m_isAltGr = !m_isAltGr;
        return {nKeyAltGr};
    }
    if (key == kShiftKey) {
        if (m_isCapsLock)
            return {};
        m_isShift = !m_isShift;
        if (layout.hasCapsLock)
            ShiftEnabled(layout, kCapsLockKey) = !m_isShift;
        return {nKeyShift};
    }
    if (key == kCapsLockKey && layout.hasCapsLock) {
        if (m_isShift)
            return {};
        m_isCapsLock = !m_isCapsLock;
        ShiftEnabled(layout, kShiftKey) = !m_isCapsLock;
        return {nKeyShift};
    }
    return {TypeCharacter(key, layout), true};
}

std::string KeyboardModes::TypeCharacter(int key, KeyboardLayout& layout)
{
    // The text is taken before the modes change, as they choose the layer. With shift and AltGr
    // both on and m_isNormalPrivileged set, the first character comes from layer 2 and ends AltGr,
    // the second from layer 1 and ends shift, the third from layer 0.
    const std::string text = layout.keys[key].layer[GetLayer()].text;
    if (m_isAltGr)
        m_isAltGr = !m_isNormalPrivileged;
    else if (m_isShift && (m_isNormalPrivileged || layout.hasCapsLock))
        ReturnToNormal(layout);
    return text;
}

void KeyboardModes::ReturnToNormal(KeyboardLayout& layout)
{
    m_isShift = m_isCapsLock = m_isAltGr = false;
    if (layout.hasCapsLock)
        ShiftEnabled(layout, kCapsLockKey) = 1;
    ShiftEnabled(layout, kShiftKey) = 1;
}

void KeyboardModes::LeaveDeadEnds(KeyboardLayout& layout)
{
    const auto isUsable = [&layout](int key, int layer) {
        return layout.keys[key].present && layout.keys[key].layer[layer].enabled;
    };
    if ((m_isCapsLock && !(layout.hasCapsLock && isUsable(kCapsLockKey, 1))) ||
        (m_isShift && !isUsable(kShiftKey, 1)) || (m_isAltGr && !isUsable(kAltGrKey, 2)))
        ReturnToNormal(layout);
    // This has to come last: ReturnToNormal may have changed the layer in which the page key must
    // be usable.
    if (!isUsable(kPageKey, GetLayer()))
        m_isPage = false;
}

bool KeyboardModes::IsActive(int key) const
{
    return (key == kCapsLockKey && m_isCapsLock) || (key == kShiftKey && m_isShift) ||
           (key == kAltGrKey && m_isAltGr);
}
