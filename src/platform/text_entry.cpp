#include "platform/text_entry.h"

#include "widgets/key_names.h"

#include <algorithm>
#include <numeric>
#include <string_view>

namespace {

constexpr std::string_view kIgnoredKeys[] = {nKeyTabs, nKeyShiftTabs, nKeyShift, nKeyAltGr};

std::vector<std::string> Characters(const std::string& utf8)
{
    std::vector<std::string> characters;
    for (const char c : utf8) {
        const bool continues = (c & 0xc0) == 0x80;
        if (!continues || characters.empty())
            characters.emplace_back();
        characters.back() += c;
    }
    return characters;
}

} // namespace

bool TextEntry::Key(const std::string& key, const TextRows& rows)
{
    const bool isEdited = !MoveCaret(key, rows) && Edit(key);
    m_allSelected = HasSelection();
    return isEdited;
}

bool TextEntry::Edit(const std::string& key)
{
    if (key.empty() || std::ranges::count(kIgnoredKeys, key))
        return false;
    if (key == nKeyEinfg) {
        m_overwriting = !m_overwriting;
        return false;
    }
    if (key == nKeyReturn) {
        int lines = 1;
        for (int i = 0; i < Size(); ++i)
            lines += IsBreak(i);
        if (m_masked || lines >= m_maxLines)
            return false;
        RemoveSelection();
        Insert({"\n"});
    } else if (key == nKeyBackspace) {
        if (!RemoveSelection())
            Remove(m_caret - 1, m_caret);
    } else if (key == nKeyEntf) {
        if (!RemoveSelection())
            Remove(m_caret, m_caret + 1);
    } else {
        Type(key);
    }
    return true;
}

void TextEntry::Type(const std::string& text)
{
    RemoveSelection();
    int start = m_caret, end = m_caret;
    while (start > 0 && !IsBreak(start - 1))
        --start;
    while (end < Size() && !IsBreak(end))
        ++end;
    if (m_overwriting && m_caret < end)
        Remove(m_caret, m_caret + 1);
    else if (end - start >= m_maxCharacters)
        return;
    Insert(m_masked ? std::vector{text} : Characters(text));
}

void TextEntry::Insert(const std::vector<std::string>& characters)
{
    m_characters.insert(m_characters.begin() + m_caret, characters.begin(), characters.end());
    m_caret += static_cast<int>(characters.size());
}

// Ends the selection. The caret stays between the same characters.
void TextEntry::Remove(int from, int to)
{
    from = std::max(from, 0);
    to = std::min(to, Size());
    if (from < to)
        m_characters.erase(m_characters.begin() + from, m_characters.begin() + to);
    SetCaret(m_caret <= from ? m_caret : std::max(from, m_caret - (to - from)));
}

bool TextEntry::RemoveSelection()
{
    if (!HasSelection())
        return false;
    Remove(m_from, m_to);
    return true;
}

// False if the key is none that moves the caret.
bool TextEntry::MoveCaret(const std::string& key, const TextRows& rows)
{
    if (key == nKeyCursorLeft) {
        SetCaret(m_caret - 1);
        return true;
    }
    if (key == nKeyCursorRight) {
        SetCaret(m_caret + 1);
        return true;
    }

    std::vector<int> starts = {0};
    for (int i = 0; i < Size(); ++i)
        if (IsBreak(i) || std::ranges::count(rows.breaks, i + 1))
            starts.push_back(i + 1);
    const int last = static_cast<int>(starts.size()) - 1;
    starts.push_back(Size() + 1);
    const int row = static_cast<int>(std::ranges::upper_bound(starts, m_caret) - starts.begin()) - 1;
    const auto moveRows = [&](int count) {
        const int target = std::clamp(row + count, 0, last);
        SetCaret(std::min(starts[target] + m_caret - starts[row], starts[target + 1] - 1));
    };

    if (key == nKeyCursorUp)
        moveRows(-1);
    else if (key == nKeyCursorDown)
        moveRows(1);
    else if (key == nKeyCursorPgUp)
        moveRows(-rows.perPage);
    else if (key == nKeyCursorPgDown)
        moveRows(rows.perPage);
    else if (key == nKeyCursorHome)
        SetCaret(starts[row]);
    else if (key == nKeyCursorEnd) {
        // Where a word or number goes on in the next row, behind its last character in this one.
        const int end = starts[row + 1] - 1;
        const bool isCut = end < Size() && !IsBreak(end) && (m_masked || m_characters[end] != " ");
        SetCaret(end + isCut);
    } else
        return false;
    return true;
}

void TextEntry::SetText(const std::string& text)
{
    m_characters = Characters(text);
    SetCaret(Size());
}

std::string TextEntry::GetText() const
{
    return std::accumulate(m_characters.begin(), m_characters.end(), std::string());
}

std::string TextEntry::GetShown() const
{
    if (m_masked)
        return std::string(m_characters.size(), '*');
    // The control would make one line end of "\r\n", and the caret would stand elsewhere than it shows.
    std::string text = GetText();
    std::ranges::replace(text, '\r', ' ');
    return text;
}

void TextEntry::SetMasked(bool on)
{
    m_masked = on;
    SetText("");
}

void TextEntry::SetCaret(int position)
{
    m_caret = std::clamp(position, 0, Size());
    m_from = m_to = 0;
    m_allSelected = false;
}

void TextEntry::SelectAll(bool on)
{
    SetCaret(on && !m_masked ? Size() : m_caret);
    m_to = on && !m_masked ? Size() : 0;
    m_allSelected = HasSelection();
}

void TextEntry::Point(int caret, int from, int to)
{
    if (from != to && GetSelection() == std::pair(from, to))
        return;
    SetCaret(caret);
    m_from = std::clamp(from, 0, Size());
    m_to = std::clamp(to, m_from, Size());
}

bool TextEntry::IsBreak(int position) const
{
    return !m_masked && m_characters[position] == "\n";
}
