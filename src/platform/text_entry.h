#pragma once

#include <string>
#include <utility>
#include <vector>

// How a window shows lines that are too long for it: cursor keys go by what is seen.
struct TextRows
{
    std::vector<int> breaks; // where a new row begins within a line
    int perPage = 1;
};

// What an operator edits in a text field, and every rule by which keys change it. The field's window only
// shows it. Positions count characters from 0.
class TextEntry
{
public:
    // Takes the name of a key, such as "sKeyBackspace", or else the text that was typed with one. True if
    // the field counts as edited, also when a limit has refused the text.
    bool Key(const std::string& key, const TextRows& rows = {});

    // No limit holds for it.
    void SetText(const std::string& text);
    std::string GetText() const; // as it was entered, masked or not
    std::string GetShown() const;

    // In a masked field each key shows as one "*", whatever its text.
    void SetMasked(bool on); // empties the field in any case
    bool IsMasked() const { return m_masked; }
    void SetMaxCharacters(int count) { m_maxCharacters = count; } // in a line
    void SetMaxLines(int count) { m_maxLines = count; }

    void SetCaret(int position); // ends the selection
    int GetCaret() const { return m_caret; }
    std::pair<int, int> GetSelection() const { return {m_from, m_to}; }
    void SelectAll(bool on);
    // Whether there is a selection that SelectAll made or the last key left, not one made with the pointer.
    bool IsAllSelected() const { return m_allSelected; }
    // What the pointer has made of caret and selection.
    void Point(int caret, int from, int to);

private:
    bool Edit(const std::string& key);
    void Type(const std::string& text);
    void Insert(const std::vector<std::string>& characters);
    void Remove(int from, int to);
    bool RemoveSelection();
    bool MoveCaret(const std::string& key, const TextRows& rows);
    bool HasSelection() const { return m_from != m_to; }
    bool IsBreak(int position) const;
    int Size() const { return static_cast<int>(m_characters.size()); }

    std::vector<std::string> m_characters; // as they are shown, each with the text that it stands for
    int m_caret = 0;
    int m_from = 0, m_to = 0; // the selection
    int m_maxCharacters = 80;
    int m_maxLines = 80;
    bool m_masked = false;
    bool m_overwriting = false;
    bool m_allSelected = false;
};
