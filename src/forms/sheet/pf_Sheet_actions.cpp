#include "forms/sheet/pf_Sheet.h"
#include "foundation/data_typ.h"
#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "zeq/value.h"

#include <algorithm>
#include <cmath>
#include <iostream>

void PfSheet::UserEvent(PfSocketIf* socket, const std::string& event)
{
    DbgLog() << "PfSheet[" << PfBase::name << "]::UserEvent Val=" << event << endl;
    for (const KeyDef& def : kKeys) {
        const bool isForShift = def.group == Group::Cancel || def.group == Group::Commit;
        if (this->*def.socket == socket && this->*def.event == event && (m_AdjustMode || !isForShift))
            return (this->*def.press)(def.x, def.y);
    }
    if (m_ObjDisplay != socket)
        return;
    const bool isReady = m_Overlay.IsActive() && m_IactEnabled;
    if (event == m_EvMouseMoved && isReady) {
        Drag();
    } else if (event == m_EvRectEnd && isReady) {
        FinishRect();
    } else if (event == m_EvMousePos && isReady) {
        Press();
    } else if (event == m_EvCanvasDimChg) {
        m_Overlay.setCanvasDim(Dim(m_ObjDisplay.GetIfPresent(m_PropCanvasDim)));
        if (m_Image.width > 0)
            UpdateImage();
    }
}

// The picture moves against the items: they follow the arrow of the key, and so does the print.
void PfSheet::processShiftXY(int x, int y)
{
    if (m_AdjustMode) {
        if (!m_AdjRep.IsActivated())
            return; // a key that several forms share, as in CommitShift
        m_ImgShift += Turn(x, y);
        UpdateImage();
    } else if (!m_Overlay.hasPendingUpdate()) {
        const int direction = m_Overlay.m_ItemCont.IsTurned() ? 1 : -1;
        m_Overlay.modifySelectedItems(GetStep(direction * x, direction * y), {}, m_SimulateAdjust);
    }
}

void PfSheet::ResetShift(int x, int y)
{
    const Point way = Turn(x * m_ImgShift.x, y * m_ImgShift.y);
    processShiftXY(-way.x, -way.y);
}

// The items keep their middle.
void PfSheet::processResizeWH(int w, int h)
{
    if (m_AdjustMode || m_Overlay.hasPendingUpdate())
        return;
    const DimD growth = GetStep(w, h);
    m_Overlay.modifySelectedItems({-growth.w / 2, -growth.h / 2}, growth, m_SimulateAdjust);
}

DimD PfSheet::GetStep(int x, int y) const
{
    const dpnt& sheet = m_Overlay.GetSheet();
    const SheetItemCont& items = m_Overlay.m_ItemCont;
    if (m_AdjustIncrement == 0)
        return {x * items.m_PixelFact.x / items.m_ZoomScale.x, y * items.m_PixelFact.y / items.m_ZoomScale.y};
    return {sheet.x / 100 * m_AdjustIncrement * x, sheet.y / 100 * m_AdjustIncrement * y};
}

void PfSheet::CancelShift(int, int)
{
    m_ImgShift = {};
    UpdateImage();
}

// The picture stays as it is shown, and the next adjustment begins there. It joins one that still waits.
void PfSheet::CommitShift(int, int)
{
    if (!m_AdjRep.IsEnabled() || !m_AdjRep.IsActivated())
        return; // a key that several forms share: the press is meant for another one
    m_Committed += m_ImgShift;
    m_Waiting += m_ImgShift;
    m_ImgShift = {};
    m_AdjValue.Send({}, WhenHidden::Send);
}

std::string PfSheet::GetAdjustment(const Point& shift) const
{
    const double turn = m_Overlay.GetSheet().y; // once around the cylinder
    const double across = shift.x, up = shift.y;
    const dpnt way{across, up >= 0 ? std::fmod(up, turn) : turn - std::fmod(-up, turn)};
    Str text;
    dpnt_to_str(&text, &way);
    return text;
}

void PfSheet::Press()
{
    const std::string text = m_ObjDisplay.GetIfPresent(m_PropMousePos);
    m_DragShift = {};
    Dt2Ints::StrToValue(text, m_DragStart.x, m_DragStart.y);
    m_Drag = {m_DragStart.x, m_DragStart.y, m_DragStart.x + 1, m_DragStart.y + 1};
    std::cout << "newval=" << text << " adj=" << m_AdjustMode << " posena=" << m_PosEvEnabled
              << " rectmode=" << m_RectMode << " selena=" << m_SelectEvEnabled
              << " zoomactive=" << m_ZoomActive << std::endl;
    Point pressed = m_DragStart;
    if (m_AdjustMode)
        return;
    if (m_WidgetDataType == "rect") {
        const Rect rect(text);
        pressed = rect.GetCenter();
        SetRectDim(rect.dim);
    }
    // Beside an enlarged picture there is nothing that could be meant.
    if (!m_Zoom.IsWhole() && !IsOnSheet(pressed))
        return;
    if (m_PosEvEnabled && !m_RectMode)
        ProcessPosition(pressed);
    if (m_SelectEvEnabled && !m_ZoomActive)
        ProcessSelection(pressed);
}

void PfSheet::Drag()
{
    const Point pos(m_ObjDisplay.GetIfPresent(nSheetDisplayActPosition));
    if (!m_AdjustMode || m_ZoomActive) {
        m_Drag.Include(pos);
        return;
    }
    // The whole way since the press: the parts of it would be cut to 0 in an enlarged picture.
    const PointD& zoom = m_Overlay.m_ItemCont.m_ZoomScale;
    Point way(ToInt((pos.x - m_DragStart.x) / zoom.x), ToInt((pos.y - m_DragStart.y) / zoom.y));
    const Point moved = way;
    way -= m_DragShift;
    m_DragShift = moved;
    if (!(way == Point()))
        processShiftXY(-way.x, -way.y);
}

void PfSheet::FinishRect()
{
    Lrect drawn = m_Drag;
    lrect_normalize(&drawn);
    if (m_ZoomActive)
        return Enlarge(drawn);
    if (m_AdjustMode || !m_PosEvEnabled || m_ToolDataType != "rect")
        return;
    SetRectDim({drawn.GetWidth(), drawn.GetHeight()});
    ProcessPosition(drawn.center());
}

void PfSheet::SetRectDim(const Dim& drawn)
{
    const PointD& zoom = m_Overlay.m_ItemCont.m_ZoomScale;
    m_RectDim = {ToInt(drawn.w / zoom.x), ToInt(drawn.h / zoom.y)};
}

void PfSheet::Enlarge(const Lrect& drawn)
{
    if (!m_ZoomInternal) {
        m_ObjDisplay->SetValue(nSheetDisplaySetZoomRect,
                               Dt4Ints::ValueToStr(drawn.left, drawn.top, std::max(drawn.GetWidth(), 1),
                                                   std::max(drawn.GetHeight(), 1)));
    } else {
        // On a sheet display places count from its middle.
        const bool isSheet = m_Overlay.IsOnSheet();
        const dpnt& sheet = m_Overlay.GetSheet();
        const PointD& perPixel = m_Overlay.m_ItemCont.m_PixelFact;
        const double width = isSheet ? sheet.x : m_View.GetSize().w * perPixel.x,
                     height = isSheet ? sheet.y : m_View.GetSize().h * perPixel.y, first = isSheet ? 0.5 : 0;
        const Lrect part = width > 0 && height > 0
                               ? m_View.ToImage({drawn.left / width + first, drawn.top / height + first,
                                                 drawn.right / width + first, drawn.bottom / height + first})
                               : Lrect();
        m_Zoom = {part, {m_Image.width, m_Image.height}, IsImageTurned()};
        UpdateImage();
        if (part.IsEmpty())
            return; // the operator draws another one
    }
    m_ObjEnableZoom.Disable();
    changeZoomState(false);
}

bool PfSheet::IsOnSheet(const Point& pressed) const
{
    const dpnt& sheet = m_Overlay.GetSheet();
    return std::abs(pressed.x) <= sheet.x / 2 && std::abs(pressed.y) <= sheet.y / 2;
}

Point PfSheet::SheetToPos(const Point& pressed) const
{
    const PointD place = m_Overlay.m_ItemCont.ToSheet(PointD(pressed.x, pressed.y));
    return {RoundHalfUp(place.x), RoundHalfUp(place.y)};
}

void PfSheet::ProcessPosition(const Point& pressed)
{
    std::cout << "newval nachher = " << pressed.GetString() << std::endl;
    const Point place = SheetToPos(pressed);
    Str text = place.GetString();
    if (m_ToolDataType == "rect") {
        const Point half(m_RectDim.w / 2, m_RectDim.h / 2);
        Point first = place, last = place;
        first -= half;
        last += half;
        const lrect sides{first.x, first.y, last.x, last.y};
        lrect_to_str(&text, &sides);
    }
    m_CtrlValue.SendNew(text);
}

void PfSheet::ProcessSelection(const Point& pressed)
{
    const Point place = SheetToPos(pressed);
    std::cout << "ProcessSelection x=" << place.x << " y=" << place.y << std::endl;
    if (m_SelOutsideSheet || IsOnSheet(pressed))
        m_Overlay.select(place);
}
