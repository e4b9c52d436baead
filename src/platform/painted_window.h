#pragma once

#include "platform/wexDrObjs.h"

#include <wx/panel.h>

#include <memory>
#include <vector>

std::unique_ptr<DrObjBase> FilledRect(const wxRect& box, const wxColour& colour);

// A window that shows drawing items.
//
// It prepares them when it has to paint. Most windows of a dialog are hidden while they get their attributes,
// and these come one by one.
class PaintedWindow : public wxPanel
{
public:
    explicit PaintedWindow(wxWindow* parent);

    // Changes what the next painting shows.
    template <class Value>
    void Set(Value& setting, const Value& value)
    {
        setting = value;
        Change();
    }

protected:
    using Items = std::vector<std::unique_ptr<DrObjBase>>;

    // The next painting prepares the items anew.
    void Change();

private:
    // The lowest item first. They cover the whole window.
    virtual Items Prepare(wxRect box) const = 0;

    void OnPaint(wxPaintEvent&);

    Items m_items;     // none after a change
    wxColour m_ground; // the parent's colour, which may show through
};
