#pragma once

#include <array>

#include <wx/bitmap.h>
#include <wx/colour.h>
#include <wx/font.h>
#include <wx/window.h>

// A window that shows one key of an on-screen keyboard, a picture under up to four texts, and tells the class
// derived from it about presses.
class wexKey : public wxWindow
{
public:
    enum State {
        Enabled,
        Disabled, // under a veil, without reaction
        Locked    // without reaction
    };
    enum Picture { Normal, Down, Selected, SelectedDown };
    enum Layer {
        KeyLayer,    // in the middle; a "\n" makes two lines
        ShiftLayer,  // top left
        NormalLayer, // bottom left
        AltGrLayer   // bottom right
    };

    wexKey(); // without a native window, until Create()
    explicit wexKey(wxWindow* parent, wxWindowID id = wxID_ANY, const wxPoint& pos = wxDefaultPosition,
                    const wxSize& size = wxDefaultSize);

    bool Create(wxWindow* parent, wxWindowID id, const wxPoint& pos, const wxSize& size);

    // A press that is going on raises nothing more, unless the key is enabled again before its end.
    void SetState(State state);
    // Toggled on, the key shows its selected pictures.
    void SetToggleState(bool on);
    void SetPicture(Picture picture, const wxBitmap& bitmap);
    void SetText(Layer layer, const wxString& text);
    void SetTextFont(Layer layer, const wxFont& font);
    void SetTextColour(Layer layer, const wxColour& colour);

protected:
    bool IsPressed() const { return m_pressed; }

    // The key has changed its own state before it calls these: they may hide, lock or take it down.
    virtual void OnButtonUpDown(int /*down*/) {}
    virtual void OnButtonActivated() {} // after the release, when the button went up on the key

    wxSize DoGetBestSize() const override { return wxSize(200, 40); }

private:
    struct Legend
    {
        wxString text;
        wxFont font;
        wxColour colour;
    };

    void Init();
    void OnButtonLeftDown(wxMouseEvent& event);
    void OnButtonLeftUp(wxMouseEvent& event);
    void OnShow(wxShowEvent& event);
    void OnPaint(wxPaintEvent& event);
    void EndPress(bool activate);
    void ReportHidden();
    void DrawKeyText(wxDC& dc) const;

    std::array<wxBitmap, 4> m_pictures;
    std::array<Legend, 4> m_legends;
    State m_state = Enabled;
    bool m_pressed = false;
    bool m_toggled = false;
    bool m_hiddenWhilePressed = false; // not yet reported

    wxDECLARE_DYNAMIC_CLASS(wexKey);
};
