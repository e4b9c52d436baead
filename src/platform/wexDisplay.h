#pragma once

#include <string>

#include <wx/colour.h>
#include <wx/panel.h>

#include "platform/text_entry.h"

class wxFont;

// A text field into which keys are typed by name, from an on-screen keyboard or a physical one. The rich-text
// control in it shows the text and takes the pointer; what keys do is decided in TextEntry.
class wexDisplay : public wxPanel
{
public:
    explicit wexDisplay(wxWindow* parent);

    void SetKey(const wxString& key); // see TextEntry::Key
    void SetText(const wxString& text);
    std::string GetText() const { return m_entry.GetText(); } // UTF-8, also of a masked field
    void SetClear();
    void SetPwMode(bool on); // empties the field
    bool IsPwMode() const { return m_entry.IsMasked(); }
    void SetMaxCharacters(int count) { m_entry.SetMaxCharacters(count); }
    void SetMaxLines(int count) { m_entry.SetMaxLines(count); }
    void SetSelectAll(bool on);
    bool IsSelectAll();
    void SetCursorPos(int position);
    int GetCursorPos();

    void SetDim(int width, int height);
    void SetDisabledLook(bool on);
    // An enabled field takes the focus at once. Any other takes neither the focus nor physical keys, but
    // SetKey goes on working. A new field is not enabled.
    void SetEnabled(bool on);
    void SetTextFont(const wxFont& font);
    wxFont GetTextFont() const;
    void SetColor(const wxColour& colour);
    void SetTextColor(const wxColour& colour);
    void SetErrorOn(bool on); // until the next key or text
    void SetFocus() override;

protected:
    virtual void DisplayChanged() {} // by a key

private:
    class Field;

    void ReadPointer();
    void ShowEntry();
    void ShowColors();
    void EndError();
    void OnKeyDown(wxKeyEvent& event);
    void OnChar(wxKeyEvent& event);

    Field* const m_field;
    TextEntry m_entry;
    wxColour m_color, m_textColor;
    bool m_hasError = false;
};
