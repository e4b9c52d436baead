#pragma once

#include <memory>
#include <string>
#include <vector>

#include "foundation/alive.h"
#include "foundation/geometry.h"

class DlgBase;
class WidgetBase;

// The frame in which an application shows one stack of dialogs. While a modal dialog is open above it, a
// cover with a darkened picture of the screen lies over them, if the application shades.
//
// What it shows may close dialogs, and delete the window itself, during any call that changes the screen.
// While its frame stands nowhere, dialogs can be pushed, but come to life only when it has been activated.
class ShadeWindow : public Living
{
public:
    ShadeWindow(bool shading, bool live, int alpha, const std::string& name); // throws ExSwNoMem
    ~ShadeWindow();                                                           // all dialogs have left it
    ShadeWindow(const ShadeWindow&) = delete;
    ShadeWindow& operator=(const ShadeWindow&) = delete;

    using Living::Alive;

    void SetArea(const Rect& area);
    const Rect& GetArea() const { return m_area; }
    void SetAlpha(int alpha);

    void PushDlg(DlgBase* dialog);
    void PopDlg(DlgBase* dialog);                                         // and those above it
    const std::vector<DlgBase*>& GetDialogs() const { return m_dialogs; } // bottom first

    void Covered();
    void Uncovered();

    void Detach(); // from the container in which its frame stands
    void Activate();
    void Unactivate();
    void Show();
    void Hide();
    void ToFront();
    void ToBack();

    // The front-most widget at a point of the screen, or null.
    WidgetBase* FindWidget(int x, int y);

    WidgetBase* GetFrameWindow() const { return m_frameWindow.get(); }
    // Where the window of a modal dialog above this one stands.
    WidgetBase* GetModalContainer() const;

private:
    // A callback of the widget may be running.
    struct DestroyLater
    {
        void operator()(WidgetBase* widget) const;
    };
    using Widget = std::unique_ptr<WidgetBase, DestroyLater>;

    static Widget CreateWidget(const char* className, const std::string& name);
    void ShowCover();

    Widget m_coverWindow; // null without shading, as is the next; in the frame only while covered
    Widget m_shadeWidget;
    Widget m_frameWindow;
    Rect m_area;
    std::vector<DlgBase*> m_dialogs;
    bool m_covered = false;
    bool m_shown = false;
};
