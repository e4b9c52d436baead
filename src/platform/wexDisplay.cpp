#include "platform/wexDisplay.h"

#include "platform/looks.h"
#include "widgets/key_names.h"

#include <wx/richtext/richtextctrl.h>
#include <wx/settings.h>

#include <algorithm>
#include <functional>
#include <limits>

namespace {

struct PhysicalKey
{
    int code, keypadCode;
    const char* name;
};

constexpr PhysicalKey kPhysicalKeys[] = {
    {WXK_BACK, WXK_BACK, nKeyBackspace},
    {WXK_RETURN, WXK_NUMPAD_ENTER, nKeyReturn},
    {WXK_DELETE, WXK_NUMPAD_DELETE, nKeyEntf},
    {WXK_END, WXK_NUMPAD_END, nKeyCursorEnd},
    {WXK_HOME, WXK_NUMPAD_HOME, nKeyCursorHome},
    {WXK_LEFT, WXK_NUMPAD_LEFT, nKeyCursorLeft},
    {WXK_UP, WXK_NUMPAD_UP, nKeyCursorUp},
    {WXK_RIGHT, WXK_NUMPAD_RIGHT, nKeyCursorRight},
    {WXK_DOWN, WXK_NUMPAD_DOWN, nKeyCursorDown},
    {WXK_PAGEUP, WXK_NUMPAD_PAGEUP, nKeyCursorPgUp},
    {WXK_PAGEDOWN, WXK_NUMPAD_PAGEDOWN, nKeyCursorPgDown},
};

} // namespace

// Shows text, caret and selection. It can't be edited, or a middle click would paste past all limits.
class wexDisplay::Field : public wxRichTextCtrl
{
public:
    explicit Field(wxWindow* parent)
        : wxRichTextCtrl(parent, wxID_ANY, "", {0, 0}, wxDefaultSize, wxBORDER_NONE | wxWANTS_CHARS)
    {
        SetEditable(false);
        SetContextMenu(nullptr);
        BeginSuppressUndo(); // or it would remember every text
        ShowScrollbars(wxSHOW_SB_NEVER, wxSHOW_SB_NEVER);
    }

    // To the panel that shows it. If there is no room for a second row, long lines go on behind the edge and
    // move with the caret: the second half of a wrapped number would look like a number of its own.
    void FitTo(const wxSize& room)
    {
        constexpr int kMargin = 5, kWidest = 30000;
        const int rowHeight = std::max(GetCharHeight(), 1);
        const int freeHeight = room.y < rowHeight ? 0 : room.y % rowHeight;
        SetMargins(kMargin, std::min(freeHeight / 2, kMargin));
        if (m_wraps != (room.y >= 2 * rowHeight)) {
            m_wraps = !m_wraps;
            GetBuffer().Invalidate(wxRICHTEXT_ALL);
        }

        int x = 0, width = room.x;
        wxRect caret;
        if (!m_wraps && LayoutContent() && GetCaretPositionForIndex(GetCaretPosition(), caret)) {
            width = std::clamp(GetTextWidth() + 2 * kMargin, room.x, kWidest);
            x = std::min(GetPosition().x, room.x - kMargin - caret.x);
            x = std::clamp(std::max(x, kMargin - caret.x), room.x - width, 0);
        }
        SetSize(x, 0, width, room.y, wxSIZE_ALLOW_MINUS_ONE);
    }

    TextRows GetRows()
    {
        LayoutContent();
        TextRows rows;
        int height = 1;
        ForEachRow([&](const wxRichTextLine& row) {
            rows.breaks.push_back(static_cast<int>(row.GetAbsoluteRange().GetStart()));
            height = std::max(height, row.GetSize().y);
        });
        rows.perPage = std::max(1, GetClientSize().y / height);
        return rows;
    }

    // Pointer and panel would give it the focus too.
    void SetFocus() override
    {
        if (m_isEnabled)
            wxRichTextCtrl::SetFocus();
    }

    bool m_isEnabled = false;
    bool m_isDisabled = false; // veiled

private:
    // Of the last layout.
    void ForEachRow(const std::function<void(const wxRichTextLine&)>& use)
    {
        for (const auto& child : GetBuffer().GetChildren())
            if (const auto* paragraph = wxDynamicCast(child, wxRichTextParagraph))
                for (const wxRichTextLine* row : paragraph->GetLines())
                    use(*row);
    }

    int GetTextWidth()
    {
        int width = 0;
        ForEachRow([&](const wxRichTextLine& row) { width = std::max(width, row.GetSize().x); });
        return width;
    }

    void DoLayoutBuffer(wxRichTextBuffer& buffer, wxDC& dc, wxRichTextDrawingContext& context,
                        const wxRect& rect, const wxRect& parentRect, int flags) override
    {
        wxRect room = rect;
        if (!m_wraps)
            room.width = std::numeric_limits<short>::max();
        wxRichTextCtrl::DoLayoutBuffer(buffer, dc, context, room, parentRect, flags);
    }

    void PaintAboveContent(wxDC& dc) override
    {
        if (m_isDisabled)
            DrawDisabledVeil(dc, {CalcUnscrolledPosition({0, 0}), GetClientSize()});
    }

    bool m_wraps = true;
};

wexDisplay::wexDisplay(wxWindow* parent)
    : wxPanel(parent, wxID_ANY, wxDefaultPosition, wxDefaultSize, wxBORDER_NONE), m_field(new Field(this)),
      m_color(wxSystemSettings::GetColour(wxSYS_COLOUR_BACKGROUND)),
      m_textColor(wxSystemSettings::GetColour(wxSYS_COLOUR_BTNTEXT))
{
    SetTextFont(wxFont(wxFontInfo(14)));
    ShowColors();
    m_field->Bind(wxEVT_KEY_DOWN, &wexDisplay::OnKeyDown, this);
    m_field->Bind(wxEVT_CHAR, &wexDisplay::OnChar, this);
    m_field->Bind(wxEVT_LEFT_DCLICK, [](wxMouseEvent&) {});
    m_field->Bind(wxEVT_SYS_COLOUR_CHANGED, [](wxSysColourChangedEvent&) {}); // it has colours of its own
    m_field->Bind(wxEVT_LEFT_DOWN, [this](wxMouseEvent& event) {
        if (m_field->m_isDisabled)
            return;
        m_field->OnLeftClick(event);
        event.Skip(false);
        // The control captures the pointer until the release. When its dialog closes before, the toolkit goes
        // on with a window that is gone, and crashes.
        if (m_field->HasCapture())
            m_field->ReleaseMouse();
    });
    m_field->Bind(wxEVT_LEFT_UP, [this](wxMouseEvent& event) {
        // The control would put the selected text on the system's clipboard.
        ReadPointer();
        m_field->SelectNone();
        m_field->OnLeftUp(event);
        ShowEntry();
    });
}

void wexDisplay::SetKey(const wxString& key)
{
    ReadPointer();
    EndError();
    const bool isEdited = m_entry.Key(key.utf8_string(), m_field->GetRows());
    ShowEntry();
    if (isEdited)
        DisplayChanged(); // may take this window down
}

void wexDisplay::SetText(const wxString& text)
{
    EndError();
    m_entry.SetText(text.utf8_string());
    ShowEntry();
    if (text.empty())
        SetFocus();
}

void wexDisplay::SetClear()
{
    m_entry.SetText("");
    ShowEntry();
    SetFocus();
}

void wexDisplay::SetPwMode(bool on)
{
    m_entry.SetMasked(on);
    ShowEntry();
    SetFocus();
}

void wexDisplay::SetSelectAll(bool on)
{
    ReadPointer();
    m_entry.SelectAll(on);
    ShowEntry();
}

bool wexDisplay::IsSelectAll()
{
    ReadPointer();
    return m_entry.IsAllSelected();
}

void wexDisplay::SetCursorPos(int position)
{
    m_entry.SetCaret(position);
    ShowEntry();
}

int wexDisplay::GetCursorPos()
{
    ReadPointer();
    return m_entry.GetCaret();
}

void wexDisplay::SetDim(int width, int height)
{
    m_field->FitTo({width, height});
}

void wexDisplay::SetDisabledLook(bool on)
{
    m_field->m_isDisabled = on;
    m_field->Refresh();
}

void wexDisplay::SetEnabled(bool on)
{
    m_field->m_isEnabled = on;
    SetFocus();
}

void wexDisplay::SetTextFont(const wxFont& font)
{
    m_field->SetFont(font);
    m_field->FitTo(GetSize());
}

wxFont wexDisplay::GetTextFont() const
{
    return m_field->GetFont();
}

void wexDisplay::SetColor(const wxColour& colour)
{
    m_color = colour;
    ShowColors();
}

void wexDisplay::SetTextColor(const wxColour& colour)
{
    m_textColor = colour;
    ShowColors();
}

void wexDisplay::SetErrorOn(bool on)
{
    m_hasError = on;
    ShowColors();
    SetFocus();
}

void wexDisplay::SetFocus()
{
    m_field->SetFocus();
}

void wexDisplay::EndError()
{
    if (std::exchange(m_hasError, false))
        ShowColors();
}

void wexDisplay::ShowColors()
{
    wxRichTextAttr style = m_field->GetBasicStyle();
    style.SetTextColour(m_hasError ? *wxWHITE : m_textColor);
    m_field->SetBasicStyle(style);
    m_field->SetBackgroundColour(m_hasError ? *wxRED : m_color);
    m_field->Refresh();
}

// The pointer moves caret and selection on the control alone.
void wexDisplay::ReadPointer()
{
    long from = 0, to = 0;
    m_field->GetSelection(&from, &to);
    m_entry.Point(static_cast<int>(m_field->GetInsertionPoint()), static_cast<int>(from),
                  static_cast<int>(to));
}

void wexDisplay::ShowEntry()
{
    const wxPoint view = m_field->GetViewStart();
    m_field->Freeze();
    m_field->Clear();
    if (const std::string text = m_entry.GetShown(); !text.empty()) // an empty one would add a line
        m_field->WriteText(wxString::FromUTF8(text));
    m_field->SetInsertionPoint(m_entry.GetCaret());
    if (const auto [from, to] = m_entry.GetSelection(); from != to)
        m_field->SetSelection(from, to);
    m_field->FitTo(GetSize());
    m_field->Thaw();
    m_field->Scroll(view);
    m_field->ShowPosition(m_entry.GetCaret());
}

// Cursor keys give no character event; the control would move its caret by itself.
void wexDisplay::OnKeyDown(wxKeyEvent& event)
{
    if (!m_field->m_isEnabled) // it may still have the focus
        return;
    const int code = event.GetKeyCode();
    const auto key = std::ranges::find_if(
        kPhysicalKeys, [code](const PhysicalKey& key) { return code == key.code || code == key.keypadCode; });
    if (key == std::end(kPhysicalKeys))
        event.Skip();
    else
        SetKey(key->name);
}

void wexDisplay::OnChar(wxKeyEvent& event)
{
    const wxChar character = event.GetUnicodeKey();
    const bool isText = character == WXK_TAB || (character >= WXK_SPACE && character != WXK_DELETE);
    // The toolkit reports AltGr as Ctrl and Alt together.
    const bool isShortcut = event.ControlDown() != event.AltDown();
    if (isText && m_field->m_isEnabled && !isShortcut)
        SetKey(character);
}
