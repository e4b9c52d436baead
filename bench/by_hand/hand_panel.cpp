// The panel as a good programmer would write it for one machine: no configuration, a window for each label
// and button.
#include "bench/by_hand/panel.h"

#include "foundation/values.h"
#include "zeq/client.h"

#include <wx/dcbuffer.h>
#include <wx/frame.h>
#include <wx/panel.h>

namespace {

// A text on a coloured ground that can be pressed.
class Field : public wxWindow
{
public:
    Field(wxWindow* parent, const wxRect& place, const std::string& text, const wxFont& font)
        : wxWindow(parent, wxID_ANY, place.GetPosition(), place.GetSize(), wxFULL_REPAINT_ON_RESIZE),
          m_text(wxString::FromUTF8(text)), m_font(font), m_colour(PanelPlan::kLabel)
    {
        // The toolkit then leaves the ground alone, which the buffered painting in OnPaint needs;
        // OnPaint therefore has to fill the whole window itself.
        SetBackgroundStyle(wxBG_STYLE_PAINT);
        Bind(wxEVT_PAINT, &Field::OnPaint, this);
        Bind(wxEVT_LEFT_DOWN, &Field::OnPress, this);
        Bind(wxEVT_LEFT_DCLICK, &Field::OnPress, this); // a fast second press
    }

protected:
    void SetColour(const wxColour& colour)
    {
        m_colour = colour;
        // Marks the window for the toolkit's next turn and paints nothing yet; PaintNow brings it
        // forward.
        Refresh(false);
    }

private:
    virtual void Pressed() {}

    void OnPress(wxMouseEvent& event)
    {
        // Lets the toolkit's own handling of the press go on after this handler.
        event.Skip();
        Pressed();
    }

    void OnPaint(wxPaintEvent&)
    {
        wxAutoBufferedPaintDC dc(this);
        dc.SetBackground(m_colour);
        dc.Clear();
        dc.SetFont(m_font);
        // The text keeps two pixels free at the left and the right: a field 100 wide leaves it 96.
        dc.DrawLabel(m_text, GetClientRect().Deflate(2, 0), wxALIGN_LEFT | wxALIGN_CENTRE_VERTICAL);
    }

    wxString m_text;
    wxFont m_font; // setting the window's own would cost the toolkit a style sheet
    wxColour m_colour;
};

// A label that follows one value of the machine. Open registers, the first response is answered
// with a release, and the response after that reads the value. From then on a change arrives
// through the value callback, which goes straight to ShowValue.
class ValueLabel : public Field
{
public:
    ValueLabel(wxWindow* parent, const wxRect& place, const std::string& text, const wxFont& font,
               const std::string& interactor)
        : Field(parent, place, text, font)
    {
        // The callbacks in kClient cast their void pointer back to ValueLabel, so what is passed
        // here and in the other calls has to be a ValueLabel pointer, not one to a base.
        cltp_spec_init(&kClient, this);
        str_assign(&m_client.name, interactor.c_str());
        cltp_attach(&kClient, this);
    }
    // Runs before the members are destroyed, so m_client still exists while the client is ended.
    ~ValueLabel() override { cltp_spec_term(&kClient, this); }

private:
    static const cltpspec kClient;

    void Open()
    {
        // A second Open starts the sequence again, with a release before the value is read.
        m_released = false;
        istrdisplay_register(&kClient, this, nullptr);
    }
    void Respond()
    {
        if (m_released)
            ShowValue();
        else
            istrdisplay_release(&kClient, this);
        m_released = true;
    }
    // Anything but "on" counts as off, an empty text too.
    void ShowValue()
    {
        Str value;
        istrdisplay_getValue(&kClient, this, &value);
        SetColour(std::string_view(str_text(&value)) == "on" ? PanelPlan::kOn : PanelPlan::kOff);
    }

    cltp m_client;
    bool m_released = false;
};

constinit const cltpspec ValueLabel::kClient = {
    .kind = "istrdisplay",
    .port = [](void* label) { return &static_cast<ValueLabel*>(label)->m_client; },
    .open = [](void* label, const cltpspec*, const void*) { static_cast<ValueLabel*>(label)->Open(); },
    .respond = [](void* label, const cltpspec*, const void*) { static_cast<ValueLabel*>(label)->Respond(); },
    .value = [](void* label, const cltpspec*, const void*) { static_cast<ValueLabel*>(label)->ShowValue(); }};

class Button : public Field
{
public:
    Button(wxWindow* parent, const wxRect& place, const wxFont& font, const std::string& interactor)
        : Field(parent, place, "Press", font)
    {
        cltp_spec_init(&kClient, this);
        str_assign(&m_client.name, interactor.c_str());
        cltp_attach(&kClient, this);
        // The press colour lasts until the button of the mouse comes up; the request has already
        // gone out by then.
        Bind(wxEVT_LEFT_UP, [this](wxMouseEvent&) { SetColour(PanelPlan::kLabel); });
    }
    ~Button() override { cltp_spec_term(&kClient, this); }

private:
    static const cltpspec kClient;

    void Open() { iactivator_register(&kClient, this, nullptr); }
    // Called by OnPress for a double click as well, so two fast presses make two requests.
    void Pressed() override
    {
        SetColour(PanelPlan::kGround);
        iactivator_activate(&kClient, this);
    }

    cltp m_client;
};

// A button only sends, so it has no callbacks for responses and values.
constinit const cltpspec Button::kClient = {
    .kind = "iactivator",
    .port = [](void* button) { return &static_cast<Button*>(button)->m_client; },
    .open = [](void* button, const cltpspec*, const void*) { static_cast<Button*>(button)->Open(); }};

class HandPanel : public Panel
{
public:
    explicit HandPanel(const PanelPlan& plan)
        : m_frame(new wxFrame(nullptr, wxID_ANY, "Panel", {0, 0}, {1280, 1024}, wxBORDER_NONE))
    {
        // Frame and ground both start at 0,0 and the frame has no border, so the plan's places for
        // containers and buttons are also places on the screen, where the bench presses and looks
        // for colours.
        auto* const ground = new wxPanel(m_frame, wxID_ANY, {0, 0}, {1280, 1024});
        const wxFont font{wxFontInfo(PanelPlan::kTextSize)};
        for (int i = 0; i < plan.Containers(); ++i) {
            const wxRect place = plan.Container(i);
            auto* const container = new wxPanel(ground, wxID_ANY, place.GetPosition(), place.GetSize());
            container->SetBackgroundColour(PanelPlan::kGround);
            // Container i holds the labels from i * kLabelsInContainer up to the next container's
            // first. The loop fills it without a look at plan.labels, so the number of labels
            // should be a multiple of kLabelsInContainer.
            const int first = i * PanelPlan::kLabelsInContainer;
            for (int label = first; label < first + PanelPlan::kLabelsInContainer; ++label) {
                const std::string text = PanelPlan::LabelText(label);
                if (PanelPlan::ShowsValue(label))
                    new ValueLabel(container, plan.Label(label), text, font, PanelPlan::ValueName(label));
                else
                    new Field(container, plan.Label(label), text, font);
            }
        }
        for (int i = 0; i < PanelPlan::kButtons; ++i)
            new Button(ground, PanelPlan::Button(i), font, PanelPlan::ActivatorName(i));
        m_frame->Show();
    }
    // The toolkit puts off the deletion of a frame until it handles events again, so events have
    // to be processed afterwards. The child windows go with the frame, and their destructors end
    // their clients.
    ~HandPanel() override { m_frame->Destroy(); }

private:
    wxFrame* m_frame;
};

} // namespace

// The plan is copied into the maker, which may outlive the argument. No window exists until the
// maker is called.
PanelMaker ByHand(const PanelPlan& plan)
{
    return [plan] { return std::make_unique<HandPanel>(plan); };
}
