/*
 * Manages the frame window of a stack of dialogs and, if shading is wanted, a cover with a shade
 * widget that lies over it while it is covered. The first dialog sits in the frame and each
 * further one is connected to the one below. Covered and Uncovered attach and remove the cover,
 * and it is on the screen only while the window is shown as well. Activating, showing and hiding
 * can run code that destroys this window, so several methods take Alive() beforehand and test it
 * before they touch members again.
 */
#include "shell/shade_window.h"

#include "foundation/data_typ.h"
#include "foundation/exceptions.h"
#include "foundation/logger.h"
#include "foundation/names.h"
#include "shell/dlg_base.h"
#include "widget/real_widget_base.h"
#include "widget/widget_base.h"
#include "widget/widget_container.h"
#include "widget/widget_fact.h"

#include <algorithm>
#include <list>
#include <utility>

void ShadeWindow::DestroyLater::operator()(WidgetBase* widget) const
{
    pTheWidgetFactory->Destroy(widget);
}

ShadeWindow::Widget ShadeWindow::CreateWidget(const char* className, const std::string& name)
{
    Widget widget(pTheWidgetFactory->Create(className, nullptr, name));
    if (!widget)
        throw ExSwNoMem("Constructor");
    return widget;
}

ShadeWindow::ShadeWindow(bool shading, bool live, int alpha, const std::string& name)
{
    DbgLog() << "ShadeWindow" << endl;
    // Cover and shade are made together or not at all, so testing m_coverWindow is enough for
    // both.
    if (shading) {
        m_coverWindow = CreateWidget(nCWindow, "");
        m_shadeWidget = CreateWidget(nCShade, "");
    }
    m_frameWindow = CreateWidget(nCWindow, live ? "" : name);
    SetAlpha(alpha);
}

ShadeWindow::~ShadeWindow()
{
    DbgLog() << "\nShadeWindow::~ShadeWindow()" << endl;
    // Popping the lowest dialog takes all those above it along.
    if (!m_dialogs.empty())
        PopDlg(m_dialogs.front());
    Uncovered();
    Detach();
    Unactivate();
}

void ShadeWindow::SetArea(const Rect& area)
{
    m_area = area;
    if (m_coverWindow) {
        m_coverWindow->SetArea(area);
        // The shade is a child of the cover, so it gets the size of the area but not its position.
        m_shadeWidget->SetArea({Point(), area.dim});
    }
    m_frameWindow->SetArea(area);
}

void ShadeWindow::SetAlpha(int alpha)
{
    m_frameWindow->PropSet(nWindowAlpha, DtInt::ValueToStr(alpha));
}

void ShadeWindow::PushDlg(DlgBase* dialog)
{
    if (m_dialogs.empty()) {
        dialog->SetArea({Point(), m_area.dim});
        m_frameWindow->AddChild(dialog->GetBaseWidget());
    } else {
        dialog->SetArea(m_dialogs.back()->GetWorkspace());
        m_dialogs.back()->Connect(dialog);
    }
    m_dialogs.push_back(dialog);
    // Without a parent the dialog is only stacked, neither activated nor shown.
    if (!m_frameWindow->GetParent())
        return;

    const auto alive = Alive();
    dialog->Activate();
    // Activate may have destroyed this window, hidden it or popped the dialog again. The test of
    // alive has to come first, as the other two read members.
    if (!alive.expired() && m_shown && std::ranges::find(m_dialogs, dialog) != m_dialogs.end())
        dialog->Show();
}

void ShadeWindow::PopDlg(DlgBase* dialog)
{
    DbgLog() << "ShadeWindow::PopDlg()" << endl;
    std::vector<DlgBase*> leaving;
    // Takes dialogs off the top until the given one is gone: with A, B, C stacked, popping B
    // removes C and then B, and A stays. A dialog that is not stacked changes nothing.
    while (std::ranges::find(m_dialogs, dialog) != m_dialogs.end()) {
        DlgBase* const top = m_dialogs.back();
        m_dialogs.pop_back();
        if (m_dialogs.empty())
            m_frameWindow->RemoveChild(top->GetBaseWidget());
        else
            m_dialogs.back()->Disconnect(top);
        leaving.push_back(top);
    }
    // From here on this window may go, and a dialog may be opened again before its turn has come.
    for (DlgBase* left : leaving)
        if (!left->GetBaseWidget()->GetParent())
            left->Unactivate();
}

WidgetBase* ShadeWindow::GetModalContainer() const
{
    return m_coverWindow ? m_coverWindow.get() : m_frameWindow.get();
}

void ShadeWindow::Covered()
{
    // The flag is set even without a cover. A second call changes nothing, so calls do not add up
    // and one Uncovered undoes them all.
    if (std::exchange(m_covered, true) || !m_coverWindow)
        return;
    m_frameWindow->AddChild(m_coverWindow.get());
    m_coverWindow->AddChild(m_shadeWidget.get());
    m_coverWindow->Activate();
    if (m_shown)
        ShowCover();
}

// The picture is taken while the cover is not on the screen yet.
void ShadeWindow::ShowCover()
{
    m_shadeWidget->PropSet(nShadePos, m_frameWindow->GetReal()->GetAbsPos().GetString());
    // The position must be set before the trigger, and both before the cover is shown.
    m_shadeWidget->PropSet(nTriggerEvent, nYes);
    m_coverWindow->Show(false);
}

void ShadeWindow::Uncovered()
{
    if (!std::exchange(m_covered, false) || !m_coverWindow)
        return;
    // Undoes the steps of Covered in reverse order.
    m_coverWindow->Unactivate();
    m_coverWindow->RemoveChild(m_shadeWidget.get());
    m_frameWindow->RemoveChild(m_coverWindow.get());
}

void ShadeWindow::Detach()
{
    if (WidgetContainer* const container = m_frameWindow->GetParent())
        container->RemoveChild(m_frameWindow.get());
}

void ShadeWindow::Activate()
{
    m_frameWindow->Activate();
}

void ShadeWindow::Unactivate()
{
    m_shown = false;
    m_frameWindow->Unactivate();
}

void ShadeWindow::Show()
{
    DbgLog() << "ShadeWindow::Show" << endl;
    // The parent is tested first, so a call without one leaves m_shown as it was.
    if (!m_frameWindow->GetParent() || std::exchange(m_shown, true))
        return;
    const bool wasCovered = m_covered; // otherwise a modal dialog that opens meanwhile shows the cover
    const auto alive = Alive();
    m_frameWindow->Show(false);
    // If Covered ran during the Show above, m_shown was already true and it has shown the cover
    // itself; wasCovered is then false and keeps that from happening twice.
    if (!alive.expired() && m_shown && wasCovered && m_covered && m_coverWindow)
        ShowCover();
}

void ShadeWindow::Hide()
{
    DbgLog() << "ShadeWindow::Hide" << endl;
    // Cleared first, so that a Covered call arriving while the windows are being hidden does not
    // show the cover.
    m_shown = false;
    const auto alive = Alive();
    if (m_covered && m_coverWindow)
        m_coverWindow->Hide(false);
    if (!alive.expired())
        m_frameWindow->Hide(false);
}

void ShadeWindow::ToFront()
{
    // The frame goes first so that the cover ends up above it. ToBack uses the opposite order for
    // the same result.
    m_frameWindow->ToFront();
    if (m_covered && m_coverWindow)
        m_coverWindow->ToFront();
}

void ShadeWindow::ToBack()
{
    if (m_covered && m_coverWindow)
        m_coverWindow->ToBack();
    m_frameWindow->ToBack();
}

WidgetBase* ShadeWindow::FindWidget(int x, int y)
{
    std::list<WidgetBase*> widgets;
    m_frameWindow->GetChildrenReverse(true, widgets);
    const auto isThere = [&](WidgetBase* widget) {
        // The order guards the later calls: GetReal must give something before IsCreated is asked,
        // and the area is read only if the widget has a dimension.
        return widget->IsVisible() && widget->GetReal() && widget->GetReal()->IsCreated() &&
               widget->PropExists(nDimension) && widget->GetAbsArea().isInside({x, y});
    };
    // The first match in the reversed list wins where widgets overlap; null means that none is at
    // this point.
    const auto found = std::ranges::find_if(widgets, isThere);
    return found == widgets.end() ? nullptr : *found;
}
