#pragma once

#include <string>
#include <vector>

#include "control/listed_ctrl.h"
#include "control/outside/window_search.h"
#include "zeq/kernel.h"

// "CC_SAVER": tells a screen saver, another program, when to darken each screen, and keeps screens alive that
// are to stay bright while the machine runs.
class SaverControl : public ListedCtrl
{
public:
    SaverControl(CtrlRuntimeIf* runtime, NamedObj* owner, const std::string& name);
    ~SaverControl() override;

    using ListedCtrl::PropSet;
    bool PropSet(const std::string& key, const std::string& value) override;
    void InitComplete() override { m_search.Start(); }

private:
    struct Screen
    {
        int number;
        int time; // in the unit of the screen saver
        bool followsMachine;
    };

    bool AddScreen(const std::string& key, const std::string& value);
    bool Configure();
    void Retrigger();

    std::string m_class;
    std::string m_title; // empty: any
    std::vector<Screen> m_screens;
    tmr m_timer{};
    WindowSearch m_search{[this] { return Configure(); }, [] {}};
};
