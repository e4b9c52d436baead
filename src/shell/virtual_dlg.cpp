#include "shell/virtual_dlg.h"

#include "foundation/logger.h"
#include "foundation/names.h"
#include "widget/real_widget_base.h"
#include "widgets/containers.h"

// The host makes its window anew whenever it is activated, and then activates this widget, too.
class VirtualDlg::Base : public RootWidget
{
public:
    explicit Base(VirtualDlg& dialog) : RootWidget(&dialog, nBase), m_dialog(dialog) {}

protected:
    void OnActivate() override { Borrow(GetParent() ? m_dialog.m_host : nullptr); } // none while it is closed
    void OnUnactivate() override { Borrow(nullptr); }

private:
    void Borrow(WidgetBase* host)
    {
        if (RealWidgetBase* const real = GetReal())
            real->CopyPointer(host ? host->GetReal() : nullptr);
    }

    VirtualDlg& m_dialog;
};

VirtualDlg::~VirtualDlg()
{
    DbgLog() << "VirtualDlg::~VirtualDlg(" << GetFullName() << ") begin" << endl;
    DeleteWidgets();
}

std::unique_ptr<WidgetBase> VirtualDlg::CreateBaseWidget()
{
    return std::make_unique<Base>(*this);
}
