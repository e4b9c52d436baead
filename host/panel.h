#pragma once

#include <optional>
#include <string>
#include <vector>

#include <wx/app.h>
#include <wx/timer.h>
#include <wx/uiaction.h>

#include "host/line_watch.h"
#include "host/options.h"
#include "host/steps.h"
#include "shell/kav_api.h"

// The host process: it keeps one interface and does with it what the steps say.
class Panel : public wxApp
{
public:
    Panel(const Options& options, std::vector<Step> steps);

    int OnRun() override;

    // For the steps
    void Start(); // after Destroy with a new interface
    void Destroy();
    void End(int status); // the interface is destroyed when the event loop has ended
    void Press(const lpnt& point);
    void Move(const lpnt& point);
    void Release() { m_hand.MouseUp(); }
    void TakePicture(const std::string& file) const;
    void SetLanguages(const std::string& list) { SetList(kav_set_languages, list); }
    void SetKeyboards(const std::string& list) { SetList(kav_set_keyboards, list); }
    void SetPause(int time) { m_pause = time; } // to the next step, in ms
    void WaitFor(const Pixel& pixel) { m_awaited = pixel; }
    void* GetHandle() const { return m_handle; }

private:
    // Calls a function of the panel once.
    class Timer : public wxTimer
    {
    public:
        Timer(Panel& panel, void (Panel::*call)()) : m_panel(panel), m_call(call) {}
        void Notify() override { (m_panel.*m_call)(); }

    private:
        Panel& m_panel;
        void (Panel::*m_call)();
    };

    void Create();
    void SetList(void (*set)(void*, const mstr*, const str*), const std::string& list);
    void NextStep();
    void TimeIsOver() { End(0); }

    const Options m_options;
    const std::vector<Step> m_steps;
    std::size_t m_next = 0;
    int m_pause = 0;
    std::optional<Pixel> m_awaited; // the next step comes when the screen has it
    LineWatch m_output;
    void* m_handle = nullptr;
    bool m_hasStarted = false;
    bool m_hasEnded = false;
    int m_status = 0;
    wxUIActionSimulator m_hand;
    Timer m_stepTimer{*this, &Panel::NextStep};
    Timer m_endTimer{*this, &Panel::TimeIsOver};
};
