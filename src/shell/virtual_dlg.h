#pragma once

#include "shell/dlg_base.h"

// A dialog without a window of its own: its widgets appear in the workspace of another dialog, at the places
// that their plan gives them.
class VirtualDlg : public DlgBase
{
public:
    using DlgBase::DlgBase;
    ~VirtualDlg() override;

    void SetHost(WidgetBase* workspace) override { m_host = workspace; }
    WidgetBase* GetHost() const override { return m_host; }

    std::unique_ptr<WidgetBase> CreateBaseWidget() override;
    void SetArea(const Rect& area) override { m_area = area; }
    Rect GetArea() override { return m_area; }
    Rect GetOrigArea() override { return m_area; }

private:
    class Base;

    WidgetBase* m_host = nullptr;
    Rect m_area;
};
