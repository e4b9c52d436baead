/*
 * Implements a dialog on top of a container widget that it creates through the widget factory.
 * Area calls go straight to that base widget, so it has to be set before them, while property
 * calls are logged and left to DlgBase.
 */
#include "shell/local_dlg.h"

#include "foundation/log_value.h"
#include "foundation/logger.h"
#include "foundation/names.h"
#include "widget/widget_base.h"
#include "widget/widget_fact.h"

#include <utility>

LocalDlg::~LocalDlg()
{
    DbgLog() << "LocalDlg::~LocalDlg(" << GetFullName() << ") begin" << endl;
    // Done here because virtual calls no longer reach the overrides of this class once its
    // destructor has ended.
    DeleteWidgets();
    DbgLog() << "LocalDlg::~LocalDlg(" << GetFullName() << ") end" << endl;
}

std::unique_ptr<WidgetBase> LocalDlg::CreateBaseWidget()
{
    return std::unique_ptr<WidgetBase>(pTheWidgetFactory->Create(nCContainer, this, nBase));
}

void LocalDlg::SetBaseWidget(std::unique_ptr<WidgetBase> widget)
{
    // The base class must have the widget first, since GetArea reads through it. The area kept
    // here is not changed by a later SetArea.
    DlgBase::SetBaseWidget(std::move(widget));
    m_origArea = GetArea();
    DbgLog() << "SetBaseWidget=" << GetBaseWidget()->GetName() << endl;
}

void LocalDlg::SetArea(const Rect& area)
{
    GetBaseWidget()->SetArea(area);
}

Rect LocalDlg::GetArea()
{
    return GetBaseWidget()->GetArea();
}

bool LocalDlg::PropSet(const std::string& path, const std::string& value)
{
    // The value is logged through LogValue, which also gets the path.
    DbgLog() << "LocalDlg::PropSet(" << path << " " << LogValue(path, value) << ")" << endl;
    return DlgBase::PropSet(path, value);
}

bool LocalDlg::PropGet(const std::string& path, std::string& value)
{
    DbgLog() << "LocalDlg::PropGet(" << path << ")" << endl;
    return DlgBase::PropGet(path, value);
}

bool LocalDlg::PropSet(const std::string& path, const datacont* value)
{
    DbgLog() << "LocalDlg::PropSet(" << path << " datacont: " << value << ")" << endl;
    return DlgBase::PropSet(path, value);
}

bool LocalDlg::PropGet(const std::string& path, datacont* value)
{
    DbgLog() << "LocalDlg::PropGet(datacont " << path << ")" << endl;
    return DlgBase::PropGet(path, value);
}
