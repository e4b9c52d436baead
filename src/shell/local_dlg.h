/*
 * Declares a dialog that holds its widgets in a container and remembers the area which that
 * container had when it was set.
 */
#pragma once

#include "shell/dlg_base.h"

// The ordinary dialog. Its base widget is a container of its own.
class LocalDlg : public DlgBase
{
public:
    using DlgBase::DlgBase;
    ~LocalDlg() override;

    std::unique_ptr<WidgetBase> CreateBaseWidget() override;
    void SetBaseWidget(std::unique_ptr<WidgetBase> widget) override;
    void SetArea(const Rect& area) override;
    Rect GetArea() override;
    // Differs from GetArea as soon as SetArea has moved or resized the dialog.
    Rect GetOrigArea() override { return m_origArea; }

    bool PropSet(const std::string& path, const std::string& value) override;
    bool PropGet(const std::string& path, std::string& value) override;
    bool PropSet(const std::string& path, const datacont* value) override;
    bool PropGet(const std::string& path, datacont* value) override;

private:
    // Written only by SetBaseWidget.
    Rect m_origArea;
};
