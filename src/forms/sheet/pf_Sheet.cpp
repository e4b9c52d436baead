#include "forms/sheet/pf_Sheet.h"

#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "pf/image_convert.h"
#include "pf/key_table.h"
#include "zeq/value.h"

#include <algorithm>
#include <functional>
#include <iostream>
#include <string_view>
#include <utility>

namespace {

constexpr char kEvZoomMode[] = "EV_ZOOM_MODE";
constexpr char kPosEvEnabled[] = "AN_POS_EV_ENABLED";
constexpr char kSelEvEnabled[] = "AN_SEL_EV_ENABLED";
constexpr char kRectsActive[] = "AN_RECTS_ACTIVE";
constexpr char kZoomActive[] = "AN_ZOOM_ACTIVE";

} // namespace

// The first that fits takes an event.
const PfSheet::KeyDef PfSheet::kKeys[18] = {
    {"obj_up_adj", &S::m_ObjUpAdj, &S::m_EvAdjust, Position, &S::processShiftXY, 0, 1},
    {"obj_down_adj", &S::m_ObjDownAdj, &S::m_EvAdjust, Position, &S::processShiftXY, 0, -1},
    {"obj_left_adj", &S::m_ObjLeftAdj, &S::m_EvAdjust, Position, &S::processShiftXY, 1, 0},
    {"obj_right_adj", &S::m_ObjRightAdj, &S::m_EvAdjust, Position, &S::processShiftXY, -1, 0},
    {"obj_reset_x_adj", &S::m_ObjResetXAdj, &S::m_EvAdjust, Position, &S::ResetShift, 1, 0},
    {"obj_reset_y_adj", &S::m_ObjResetYAdj, &S::m_EvAdjust, Position, &S::ResetShift, 0, 1},
    {"obj_hor_smaller", &S::m_ObjHorSmaller, &S::m_EvAdjust, Size, &S::processResizeWH, -1, 0},
    {"obj_hor_wider", &S::m_ObjHorWider, &S::m_EvAdjust, Size, &S::processResizeWH, 1, 0},
    {"obj_ver_smaller", &S::m_ObjVerSmaller, &S::m_EvAdjust, Size, &S::processResizeWH, 0, -1},
    {"obj_ver_wider", &S::m_ObjVerWider, &S::m_EvAdjust, Size, &S::processResizeWH, 0, 1},
    {"obj_cancel_adj", &S::m_ObjCancelAdj, &S::m_EvActivated, Cancel, &S::CancelShift},
    {"obj_commit_adj", &S::m_ObjCommitAdj, &S::m_EvActivated, Commit, &S::CommitShift},
    {"obj_sel_all", &S::m_ObjSelAll, &S::m_EvActivated, Selection, &S::SelectAll, 1},
    {"obj_desel_all", &S::m_ObjDeselAll, &S::m_EvActivated, Selection, &S::SelectAll, 0},
    {"obj_enable_zoom", &S::m_ObjEnableZoom, &S::m_EvActivated, Zoom, &S::ToggleZoom},
    {"obj_reset_zoom", &S::m_ObjResetZoom, &S::m_EvActivated, Zoom, &S::ResetZoomKey},
    {"obj_up_select", &S::m_ObjUpSelect, &S::m_EvUpDownSelect, Selection, &S::SelectNeighbour, 0, 1},
    {"obj_down_select", &S::m_ObjDownSelect, &S::m_EvUpDownSelect, Selection, &S::SelectNeighbour, 0, -1},
};

PfSheet::PfSheet(RuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : PfBase(runtime, owner, name), ConnectionOwner("PfSheet", runtime->GetContext()),
      m_Overlay(runtime, m_ObjDisplay, [this] { enableSockets(); }), m_EvActivated(nCBActivated),
      m_EvUpDownSelect(nCBActivated), m_PropEnable(nState), m_PropImage(nImageData)
{
    AddProp(
        kPosEvEnabled,
        [this](auto& value) {
            m_PosEvEnabled = value == nYes;
            TracePropSet() << "m_PosEvEnabled=" << m_PosEvEnabled << std::endl;
        },
        [this] { return m_PosEvEnabled ? nYes : nNo; });
    AddProp(
        kSelEvEnabled,
        [this](auto& value) {
            m_SelectEvEnabled = value == nYes;
            TracePropSet() << "m_SelectEvEnabled=" << m_SelectEvEnabled << std::endl;
        },
        [this] { return m_SelectEvEnabled ? nYes : nNo; });
    AddProp(
        kRectsActive,
        [this](auto& value) {
            m_Overlay.SetItemsActive(value == nYes);
            TracePropSet() << "m_KeepItemsBack=" << m_Overlay.m_ItemCont.m_RectsInactive << std::endl;
        },
        [this] { return m_Overlay.m_ItemCont.m_RectsInactive ? nNo : nYes; });
    AddProp(kZoomActive, {}, [this] { return m_ZoomActive ? nYes : nNo; });
}

void PfSheet::SetAttr(const std::string& key, const std::string& value)
{
    constexpr char kAttach[] = "PfSheet::attachSocket";
    if (const auto def = std::ranges::find(kKeys, key, &KeyDef::entry); def != std::end(kKeys)) {
        (this->*def->socket).Find(value, true, kAttach);
        return;
    }
    const bool isKnown =
        SetKey({}, key, value,
               {{"obj_display", [&](auto& name) { m_ObjDisplay.Find(name, true, kAttach); }},
                {"prop_mousepos", m_PropMousePos},
                {"prop_refresh", m_Overlay.m_RefreshProp},
                {"prop_enable", m_PropEnable},
                {"prop_image", m_PropImage},
                {"event_mousepos", m_EvMousePos},
                {"event_canvasdim_chg", m_EvCanvasDimChg},
                {"prop_canvasdim", m_PropCanvasDim},
                {"event_updown_select", m_EvUpDownSelect},
                {"event_adjust", m_EvAdjust},
                {"event_mouse_moved", m_EvMouseMoved},
                {"event_rect_end", m_EvRectEnd},
                {"tool_data_type", m_ToolDataType},
                {"widget_data_type", m_WidgetDataType},
                {"sel_outside_sheet", m_SelOutsideSheet},
                {"use_dspl_dir",
                 [this](auto& use) { m_Overlay.m_ItemCont.m_UseDsplDir = m_UseDsplDir = use == nYes; }},
                {"image_convert", [this](auto& word) { m_ConvertMode |= GetImageConversion(word); }},
                {"adjust_mode", m_AdjustMode},
                {"rect_mode", m_RectMode},
                {"zoom_internal", m_ZoomInternal},
                {"adjust_increment",
                 [this](auto& percent) { m_AdjustIncrement = std::clamp(ReadDouble(percent), 0.0, 20.0); }},
                {"dspl_disable_active_only", m_DsplDisableActiveOnly},
                {"simulate_adjust", m_SimulateAdjust},
                {"prop_sel_state_zoom", m_PropSelStateZoom},
                {"val_sel_state_zoom", m_ValSelStateZoom},
                {"val_desel_state_zoom", m_ValDeselStateZoom},
                {"iact_name_overlay", m_Overlay.GetConnection()},
                {"iact_name_dsp", m_DisplayRep},
                {"iact_name_ctrl", m_CtrlRep},
                {"iact_name_adj", m_AdjRep}});
    if (!isKnown && !m_Overlay.SetAttr(key, value))
        ErrLog() << "PfSheet[" << PfBase::name << "]::SetAttr() failure - unknown property=" << key << endl;
}

void PfSheet::ConfigEnd()
{
    DbgLog() << "PfSheet[" << PfBase::name << "]::ConfigEnd()" << endl;
    enableSockets();
    m_DisplayRep.Attach();
    m_CtrlRep.Attach();
    m_AdjRep.Attach();
    for (const std::string& event : {m_EvMousePos, m_EvCanvasDimChg, m_EvMouseMoved, m_EvRectEnd})
        m_ObjDisplay.AttachCb(event);
    for (const KeyDef& def : kKeys)
        (this->*def.socket).AttachCb(this->*def.event);
    m_View.SetFilling(m_Overlay.IsOnSheet());
    m_Overlay.ConfigDone();
    m_Overlay.setDsplDir(GetDsplDir());
    m_Overlay.m_ItemCont.m_KeepSorted = m_ObjUpSelect && m_ObjDownSelect;
}

// Keys may also stand on other pages.
void PfSheet::Activate(PfSocket* socket)
{
    DbgLog() << "PfSheet[" << PfBase::name << "]::Activate" << endl;
    if (m_ObjDisplay != socket)
        return;
    const bool isFresh = socket->IsUninitialized();
    if (!m_DisplayRep.IsActivated()) {
        m_CtrlValue.Clear(); // nobody has heard whether the machine took the last place
        resetZoom();
    }
    // What listens to the zoom may have closed the page.
    if (!m_ObjDisplay->IsActivated())
        return;
    m_Overlay.activate(isFresh);
    for (IactRep* rep : std::initializer_list<IactRep*>{&m_DisplayRep, &m_CtrlRep, &m_AdjRep})
        rep->EvActivate(isFresh);
}

void PfSheet::Deactivate(PfSocket* socket)
{
    DbgLog() << "PfSheet[" << PfBase::name << "]::Deactivate" << endl;
    if (m_ObjDisplay != socket)
        return;
    const bool isDestroyed = socket->IsDestroyed(), isPageClosed = socket->IsPageClosed();
    if (isPageClosed)
        m_Left = m_Waiting;
    m_Overlay.deactivate(isDestroyed, isPageClosed);
    for (IactRep* rep : std::initializer_list<IactRep*>{&m_DisplayRep, &m_CtrlRep, &m_AdjRep})
        rep->EvDeactivate(isDestroyed, isPageClosed);
}

void PfSheet::Update(unsigned reason)
{
    if (!(reason & kUpdateDsplDir))
        return;
    m_Overlay.setDsplDir(GetDsplDir());
    if (m_DisplayRep.IsIdle())
        return;
    loadImage();
    UpdateImage();
}

bool PfSheet::CbExists(const std::string& event)
{
    return event == kEvZoomMode;
}

bool PfSheet::PropSet(const std::string& name, const std::string& value)
{
    const bool isSet = PfBase::PropSet(name, value);
    if (!isSet)
        TracePropSet() << std::endl;
    return isSet;
}

std::ostream& PfSheet::TracePropSet() const
{
    return std::cout << "propset[" << PfBase::name << "] ";
}

void PfSheet::enableSockets()
{
    const auto isReady = [](IactRep& rep) { return std::string(rep.GetName()).empty() || rep.IsEnabled(); };
    const bool isSheetReady = isReady(m_Overlay.GetConnection());
    const bool canMove = m_AdjustMode ? m_AdjRep.IsEnabled() : isSheetReady;
    m_IactEnabled = (!m_AdjustMode || m_AdjRep.IsEnabled()) && isReady(m_CtrlRep) && isSheetReady;

    if (!m_PropEnable.empty())
        m_ObjDisplay->SetValue(m_PropEnable, m_IactEnabled || m_DsplDisableActiveOnly ? nEnabled : nDisabled);
    for (const KeyDef& def : kKeys) {
        bool on = true;
        switch (def.group) {
        case Group::Selection:
            on = isSheetReady;
            break;
        case Group::Zoom:
            on = m_IactEnabled;
            break;
        case Group::Size:
            on = !m_AdjustMode && m_Overlay.GetConnection().IsEnabled();
            break;
        case Group::Position:
        case Group::Commit:
            on = canMove;
            break;
        case Group::Cancel:
            break;
        }
        Enable(this->*def.socket, on);
    }
}

void PfSheet::DoEnable(IactRep* rep)
{
    Trace(rep) << "DoEnable()" << endl;
    enableSockets();
}

void PfSheet::DoDisable(IactRep* rep)
{
    Trace(rep) << "DoDisable()" << endl;
    enableSockets();
    if (rep == &m_CtrlRep)
        m_CtrlValue.Clear();
    else if (rep == &m_AdjRep)
        TakeBackShift(false);
}

// The last picture stays, but not enlarged: a touch counts as one in the whole.
void PfSheet::DoClose(IactRep* rep)
{
    Trace(rep) << "DoClose()" << endl;
    if (rep == &m_AdjRep)
        TakeBackShift(true);
    if (rep != &m_DisplayRep)
        return;
    m_Zoom = {};
    if (m_ZoomInternal)
        UpdateImage();
}

// An image that the machine sends shows all that it was told, though the answer may still be on its way.
void PfSheet::IfData(IactRep* rep, IactData what)
{
    m_Sent = {};
    ConnectionOwner::IfData(rep, what);
}

void PfSheet::RequestInitData(IactRep* rep, bool)
{
    Trace(rep) << "RequestInitData()" << endl;
    if (rep != &m_DisplayRep)
        return;
    loadImage();
    m_Committed = m_Sent;
    m_Committed += m_Waiting;
    UpdateImage();
}

bool PfSheet::ProcessAction(IactRep* rep)
{
    Trace(rep) << "ProcessAction()" << endl;
    auto value = rep == &m_CtrlRep ? m_CtrlValue.Take() : rep == &m_AdjRep ? m_AdjValue.Take() : std::nullopt;
    if (!value)
        return false;
    if (rep == &m_AdjRep) {
        m_Sent = std::exchange(m_Waiting, {});
        value = GetAdjustment(m_Sent);
    }
    auto& pointer = rep == &m_CtrlRep ? m_CtrlRep.client : m_AdjRep.client;
    if (pointer.Deliver(Str(*value)) >= 0)
        return true;
    ErrLog() << "PfSheet::ProcessAction adaptSheet_deliver response failure" << endl;
    DoActionComplete(rep, -1);
    return false;
}

void PfSheet::DoActionComplete(IactRep* rep, int result)
{
    if (rep == &m_CtrlRep && result != 0 && !m_CtrlValue.IsPending())
        m_CtrlValue.Clear();
    else if (rep == &m_AdjRep && result != 0)
        TakeBackShift(true);
    else if (rep == &m_AdjRep)
        m_Sent = {};
}

void PfSheet::DropLeftovers(IactRep* rep)
{
    if (rep != &m_AdjRep || m_Left == Point())
        return;
    m_Waiting -= m_Left;
    m_Committed -= std::exchange(m_Left, {});
    UpdateImage();
}

// The machine won't move the print: the picture must not say so. What waits goes, too, when the one before
// is refused: the operator saw both together.
void PfSheet::TakeBackShift(bool alsoSent)
{
    m_AdjValue.Clear();
    m_Left = {};
    Point way = std::exchange(m_Waiting, {});
    if (alsoSent)
        way += std::exchange(m_Sent, {});
    if (way == Point())
        return;
    m_Committed -= way;
    UpdateImage();
}

void PfSheet::loadImage()
{
    const bool isRead = adaptDisplay_getValue(&m_DisplayRep.client, &m_ImageValue) == 0;
    // A new image shows what was sent, also when it has come while the page was closed.
    const auto& pixels = m_ImageValue.picture.pixels;
    const std::size_t hash =
        std::hash<std::string_view>()({reinterpret_cast<const char*>(pixels.data()), pixels.size()});
    if (isRead && std::exchange(m_ImageHash, hash) != hash)
        m_Sent = {};
    const int mode = m_ConvertMode | (IsImageTurned() ? ImageConvert::kTurned : 0);
    if (mode == 0)
        std::swap(m_Image, m_ImageValue.picture);
    else
        m_Image = GetImageConvert()->convertImage(m_ImageValue.picture, mode);
}

// In pixels of the image.
Point PfSheet::GetImageShift()
{
    const dpnt& sheet = m_Overlay.GetSheet();
    Point shift = m_ImgShift;
    shift += m_Committed;
    shift = Turn(shift.x, shift.y);
    return {RoundHalfUp(1.0 * shift.x * m_Image.width / sheet.x),
            RoundHalfUp(1.0 * shift.y * m_Image.height / sheet.y)};
}

void PfSheet::UpdateImage()
{
    const Dim size(m_Image.width, m_Image.height);
    if (!m_ZoomInternal && !m_Overlay.IsOnSheet()) {
        ShiftImage(m_Image, {0, 0, size.w, size.h}, GetImageShift(), m_ImageValue.picture);
    } else {
        const bool isShown =
            m_View.Plan(Dim(m_ObjDisplay.GetIfPresent(m_PropCanvasDim)), size, m_Zoom, IsImageTurned());
        if (isShown && m_ZoomInternal) {
            // The middle of the window, seen from the middle of the sheet
            const Lrect& window = m_View.GetWindow();
            const dpnt& sheet = m_Overlay.GetSheet();
            m_Overlay.setSheetZoom(m_View.GetFactor(),
                                   {sheet.x * ((window.left + window.right) / 2.0 / size.w - 0.5),
                                    sheet.y * ((window.top + window.bottom) / 2.0 / size.h - 0.5)});
        }
        m_View.Draw(m_Image, GetImageShift(), m_ImageValue.picture);
    }
    m_ObjDisplay->SetValue(m_PropImage, &m_ImageValue);
}

void PfSheet::resetZoom()
{
    m_Zoom = {};
    if (m_ZoomInternal)
        UpdateImage();
    else
        m_ObjDisplay->SetValue(nSheetDisplaySetZoomRect, "0,0,0,0");
    if (m_IactEnabled)
        m_ObjEnableZoom.Enable();
    changeZoomState(false);
}

void PfSheet::changeZoomState(bool on)
{
    m_ZoomActive = on;
    if (!m_PropSelStateZoom.empty())
        m_ObjEnableZoom->SetValue(m_PropSelStateZoom, on ? m_ValSelStateZoom : m_ValDeselStateZoom);
    LocalCallback(GetFullName(), kEvZoomMode);
}
