#pragma once

#include "foundation/geometry.h"
#include "foundation/name_map.h"

#include <memory>
#include <string>
#include <vector>

#include <wx/colour.h>
#include <wx/panel.h>
#include <wx/region.h>

class DrObjBase;
class DrObjModBase;
class DrObjReadBase;
class PictureView;

// A window that shows named drawing items, the later ones in front of the earlier ones. The items are drawn
// into a picture of the window's size, of which the window shows a part, enlarged or reduced. Clip items are
// drawn within the clipping rectangle only.
//
// Changes are painted together when the event loop is idle, and nothing but what they touch. An operation on
// a name that isn't there answers false and does nothing.
class wexItemPainter : public wxPanel
{
public:
    wexItemPainter(); // without a native window, until Create()
    explicit wexItemPainter(wxWindow* parent, wxWindowID id = wxID_ANY,
                            const wxPoint& pos = wxDefaultPosition, const wxSize& size = wxDefaultSize);
    ~wexItemPainter() override;

    bool Create(wxWindow* parent, wxWindowID id, const wxPoint& pos, const wxSize& size);

    // False if the name is taken: the new item is dropped, the present one stays.
    bool ItemAdd(const std::string& name, std::unique_ptr<DrObjBase> item, bool isClipItem);
    bool ItemRemove(const std::string& name);
    // Immediate: painted when this returns.
    bool ItemModify(const std::string& name, const DrObjModBase& change, bool immediate = false);
    bool ItemRead(const std::string& name, DrObjReadBase& query) const;
    bool ItemToFront(const std::string& name);
    bool ItemToBack(const std::string& name);
    void ItemModifyAll(const DrObjModBase& change);
    void RemoveAllItems();

    // While it is off, changes are collected without being painted.
    void EnableRefresh(bool on);
    // The colour behind the items.
    void SetFillColor(const wxColour& colour);
    bool SetBackgroundColour(const wxColour& colour) override;
    // Gives the present items their enabled or disabled look.
    void SetEnabled(bool enabled);

    // Both in picture coordinates. One without area shows the whole picture or clips nothing. The zoom
    // follows the window's size by itself.
    void SetZoomRect(const Rect& rect);
    void SetClippingRect(const Rect& rect);
    // From window to picture coordinates.
    double TransformX(double x) const;
    double TransformY(double y) const;

protected:
    wxSize DoGetBestSize() const override { return wxSize(50, 50); }

private:
    struct DrawObjDscr
    {
        std::unique_ptr<DrObjBase> item;
        bool isClipItem;
        wxRect area; // what the item colours now
    };

    using Items = std::vector<const DrawObjDscr*>;
    struct Piece;

    void Init();
    bool ItemToEnd(const std::string& name, bool front);
    Zoom GetZoom() const;
    void DoRefresh();
    void DoRefresh(const wxRect& area); // in picture coordinates
    void RefreshPart(const wxRect& part);

    void OnPaint(wxPaintEvent& event);
    Piece MakePiece(const PictureView& view, const Items& items, const wxRect& part) const;
    void PaintPiece(wxDC& window, const PictureView& view, const Piece& piece) const;
    wxBitmap DrawSmall(const Zoom& zoom, const wxRect& part) const;
    wxBitmap DrawItems(const Items& items, const wxRect& area, double factorX = 1, double factorY = 1) const;

    NameMap<DrawObjDscr> m_items;
    Items m_zOrder; // the same items, the front-most last
    Rect m_zoomRect;
    Rect m_clippingRect;
    wxColour m_fillColour;
    bool m_refresh = true;
    wxRegion m_changed; // parts of the window, while refresh is off

    wxDECLARE_DYNAMIC_CLASS(wexItemPainter);
};
