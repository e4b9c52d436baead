#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "control/outside/outside_programs.h"
#include "zeq/kernel.h"

class XScreen;

// The service, complete. It connects to the screen at its first call for a window.
class OutsideWindows : public OutsidePrograms
{
public:
    // placeOnScreen tells where a position really is: a window manager may have moved the panel.
    explicit OutsideWindows(std::function<Point(Point)> placeOnScreen = std::identity());
    ~OutsideWindows() override;
    OutsideWindows(const OutsideWindows&) = delete;
    OutsideWindows& operator=(const OutsideWindows&) = delete;

    OutsideWindow FindWindow(const std::string& wmClass, const std::string& title) override;
    OutsideWindow FindMainWindow(int process) override;
    bool BelongsTo(OutsideWindow window, int process) override;
    void Show(OutsideWindow window) override;
    void Hide(OutsideWindow window) override;
    void Minimise(OutsideWindow window) override;
    void SetPos(OutsideWindow window, const Point& pos) override;
    void SetDim(OutsideWindow window, const Dim& dim) override;
    void ToTop(OutsideWindow window) override;
    void ToBottom(OutsideWindow window) override;
    void Activate(OutsideWindow window) override;
    void Quit(OutsideWindow window) override;
    void Post(OutsideWindow window, int message, int first, int second) override;

private:
    XScreen& Screen();
    OutsideWindow FindFrontFrame();
    void KeepInFront();

    std::function<Point(Point)> m_placeOnScreen;
    std::unique_ptr<XScreen> m_screen; // null before the first call
    // Those that have to be brought back to the front after each press on the panel, since no window manager
    // does it.
    std::vector<OutsideWindow> m_topped;
    tmr m_timer{};
};
