#include "forms/sheet/pf_Display.h"

#include "foundation/data_typ.h"
#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "pf/image_convert.h"
#include "pf/key_table.h"
#include "zeq/value.h"

PfDisplay::PfDisplay(RuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : PfBase(runtime, owner, name), ConnectionOwner("PfDisplay", runtime->GetContext()),
      m_Overlay(runtime, m_ObjDisplay, [] {})
{
}

void PfDisplay::SetAttr(const std::string& key, const std::string& value)
{
    const bool isKnown =
        SetKey({}, key, value,
               {{"object_name", m_ObjDisplay},
                {"obj_enable_zoom", m_ObjEnableZoom},
                {"obj_reset_zoom", m_ObjResetZoom},
                {"val_prop_name", m_ValPropName},
                {"event_rect_start", m_EvRectStart},
                {"event_rect_end", m_EvRectEnd},
                {"event_mousepos", m_EvMousePos},
                {"event_mouserect", m_EvMouseRect},
                {"prop_mousepos", m_PropMousePos},
                {"prop_mouserect", m_PropMouseRect},
                {"prop_canvasdim", m_PropCanvasDim},
                {"event_canvasdim_chg", m_EvCanvasDimChg},
                {"reset_text", m_ResetText},
                {"use_dspl_dir",
                 [this](auto& use) { m_Overlay.m_ItemCont.m_UseDsplDir = m_UseDsplDir = use == nYes; }},
                {"prop_refresh", m_Overlay.m_RefreshProp},
                {"ctrl_mode", m_CtrlMode},
                {"zoom_mode", m_ZoomMode},
                {"zoom_internal", m_ZoomInternal},
                {"widget_auto_zoom", m_Overlay.m_WidgetAutoZoom},
                {"sharpen_level", [this](auto& level) { m_View.SetSharpenLevel(ReadInt(level)); }},
                {"image_convert", [this](auto& name) { m_ConvertMode |= GetImageConversion(name); }},
                {"iact_name", m_DisplayRep},
                {"iact_name_reset", m_ResetRep},
                {"iact_name_ctrl", m_CtrlRep},
                {"iact_name_overlay", m_Overlay.GetConnection()}});
    if (!isKnown && !m_Overlay.SetAttr(key, value))
        ErrLog() << "PfDisplay[" << m_DisplayRep.GetName() << "] invalid Attribute=" << key << endl;
}

void PfDisplay::ConfigEnd()
{
    DoDisable(&m_DisplayRep);
    m_DisplayRep.Attach();
    m_CtrlRep.Attach();
    m_ResetRep.Attach();

    Trace(&m_DisplayRep) << "AttachCallbacks()" << endl;
    for (const std::string& event :
         {m_EvRectStart, m_EvRectEnd, m_EvMousePos, m_EvMouseRect, m_EvCanvasDimChg})
        m_ObjDisplay.AttachCb(event);
    m_ObjEnableZoom.AttachCb(nCBActivated);
    m_ObjResetZoom.AttachCb(nCBActivated);
    m_Overlay.ConfigDone();
    m_Overlay.setDsplDir(GetDsplDir());
}

// The keys may stand on another page, which closes by itself.
void PfDisplay::Activate(PfSocket* socket)
{
    if (m_ObjDisplay != socket)
        return;
    if (!m_DisplayRep.IsActivated()) {
        ResetZoom();
        ForgetPosition();
    }
    for (IactRep* rep : std::initializer_list<IactRep*>{&m_DisplayRep, &m_ResetRep, &m_CtrlRep})
        rep->EvActivate(true);
    m_Overlay.activate(true);
}

void PfDisplay::Deactivate(PfSocket* socket)
{
    if (m_ObjDisplay != socket)
        return;
    const bool isDestroyed = socket->IsDestroyed();
    for (IactRep* rep : std::initializer_list<IactRep*>{&m_DisplayRep, &m_ResetRep, &m_CtrlRep})
        rep->EvDeactivate(isDestroyed);
    m_Overlay.deactivate(isDestroyed);
}

void PfDisplay::Update(unsigned reason)
{
    if (!(reason & kUpdateDsplDir))
        return;
    m_Overlay.setDsplDir(GetDsplDir());
    if (m_DisplayRep.IsActivated() && !m_DisplayRep.IsIdle())
        LoadImage();
}

void PfDisplay::DoEnable(IactRep* rep)
{
    Trace(rep) << "DoEnable()" << endl;
    if (rep != &m_DisplayRep)
        return;
    m_ObjDisplay.Enable();
    (m_ZoomTaken ? m_ObjResetZoom : m_ObjEnableZoom).Enable();
}

void PfDisplay::DoDisable(IactRep* rep)
{
    Trace(rep) << "DoDisable()" << endl;
    if (rep == &m_CtrlRep)
        ForgetPosition();
    if (rep != &m_DisplayRep)
        return;
    m_ObjDisplay.Disable();
    m_ObjEnableZoom.Disable();
    m_ObjResetZoom.Disable();
}

void PfDisplay::DoClose(IactRep* rep)
{
    Trace(rep) << "DoClose()" << endl;
    if (rep != &m_DisplayRep)
        return;
    image_clear(&m_Image);
    image_clear(&m_ImageValue.picture);
    m_ObjDisplay->SetValue(m_ValPropName, &m_ImageValue);
}

void PfDisplay::RequestInitData(IactRep* rep, bool)
{
    if (rep == &m_DisplayRep) {
        LoadImage();
    } else if (rep == &m_ResetRep) {
        Str text;
        adaptStrDisplay_getValue(&m_ResetRep.client, &text);
        if (std::string(text) == m_ResetText)
            ResetZoom();
    }
}

void PfDisplay::LoadImage()
{
    if (!m_ObjDisplay)
        return;
    adaptDisplay_getValue(&m_DisplayRep.client, &m_ImageValue);
    const int mode = m_ConvertMode | (IsTurned() ? ImageConvert::kTurned : 0);
    m_Image = GetImageConvert()->convertImage(m_ImageValue.picture, mode);
    UpdateImage();
}

void PfDisplay::UpdateImage()
{
    if (m_ZoomInternal) {
        const Dim size(m_Image.width, m_Image.height);
        const bool isShown =
            m_View.Plan(Dim(m_ObjDisplay.GetIfPresent(m_PropCanvasDim)), size, m_Zoom, IsTurned());
        m_View.Draw(m_Image, Point(), m_ImageValue.picture);
        if (isShown) {
            const Lrect& window = m_View.GetWindow();
            m_Overlay.setSheetZoom(PointD(static_cast<double>(m_View.GetSize().w) / window.GetWidth(),
                                          static_cast<double>(m_View.GetSize().h) / window.GetHeight()),
                                   PointD(window.left, window.top));
        }
    } else {
        m_ImageValue.picture = m_Image;
    }
    m_ObjDisplay->SetValue(m_ValPropName, &m_ImageValue);
    if (!m_ZoomInternal && m_ZoomTaken && m_Image.width > 0)
        UpdateWidgetZoom();
}

// In pixels of the picture that the widget has.
void PfDisplay::UpdateWidgetZoom()
{
    const Lrect part = m_Zoom.On({m_Image.width, m_Image.height}, IsTurned());
    const std::string text = Dt4Ints::ValueToStr(part.left, part.top, part.GetWidth(), part.GetHeight());
    if (std::exchange(m_WidgetZoom, text) != text)
        m_ObjDisplay->SetValue(nItemPainterSetZoomRect, text);
}

void PfDisplay::ResetZoom()
{
    if (!m_ZoomTaken)
        return;
    m_ZoomTaken = false;
    m_Zoom = {};
    if (m_ZoomInternal)
        UpdateImage();
    else
        UpdateWidgetZoom();
    if (m_DisplayRep.IsEnabled())
        m_ObjEnableZoom.Enable();
    m_ObjResetZoom.Disable();
}

void PfDisplay::UserEvent(PfSocketIf* socket, const std::string& event)
{
    Trace(&m_DisplayRep) << "UserEvent Val=" << event << endl;
    if (m_ObjEnableZoom == socket && event == nCBActivated) {
        m_ZoomMode = !m_ZoomMode;
    } else if (m_ObjResetZoom == socket && event == nCBActivated) {
        ResetZoom();
    } else if (m_ObjDisplay != socket) {
        return;
    } else if (event == m_EvCanvasDimChg) {
        m_Overlay.setCanvasDim(Dim(m_ObjDisplay.GetIfPresent(m_PropCanvasDim)));
        if (m_ZoomInternal && m_Image.width > 0)
            UpdateImage();
    } else if (!IsRectWanted()) {
        return;
    } else if (event == m_EvRectEnd) {
        FinishRect(m_Drag);
    } else if (event == m_EvMouseRect) {
        int x = 0, y = 0, w = 0, h = 0;
        Dt4Ints::StrToValue(m_ObjDisplay.GetIfPresent(m_PropMouseRect), x, y, w, h);
        FinishRect({x, y, x + w, y + h});
    } else if (event == m_EvMousePos) {
        m_Drag.Include(Point(m_ObjDisplay.GetIfPresent(m_PropMousePos)));
    } else if (event == m_EvRectStart) {
        const Point start(m_ObjDisplay.GetIfPresent(m_PropMousePos));
        m_Drag = {start.x, start.y, start.x + 1, start.y + 1};
    }
}

// The widget counts in pixels of the picture that it has.
void PfDisplay::FinishRect(Lrect rect)
{
    const Dim size(m_ImageValue.picture.width, m_ImageValue.picture.height);
    const lrect bounds{0, 0, size.w, size.h};
    lrect_normalize(&rect);
    lrect_clip(&rect, &bounds);
    if (rect.IsEmpty())
        return;
    Lrect part = rect;
    if (m_ZoomInternal)
        part = m_View.ToImage(
            {static_cast<double>(rect.left) / size.w, static_cast<double>(rect.top) / size.h,
             static_cast<double>(rect.right) / size.w, static_cast<double>(rect.bottom) / size.h});
    if (m_ZoomMode)
        Enlarge(part);
    else if (m_CtrlMode)
        ProcessPosition(part);
}

void PfDisplay::Enlarge(const Lrect& part)
{
    m_ZoomTaken = true;
    m_ObjEnableZoom.Disable();
    m_ObjResetZoom.Enable();
    m_Zoom = {part, {m_Image.width, m_Image.height}, IsTurned()};
    if (m_ZoomInternal)
        UpdateImage();
    else
        UpdateWidgetZoom();
}

// A turned image is turned back: the machine knows only its own.
void PfDisplay::ProcessPosition(const Lrect& part)
{
    const Lrect place = IsTurned() ? Turned(part, {m_Image.width, m_Image.height}) : part;
    Str text;
    lrect_to_str(&text, &place);
    m_CtrlValue.SendNew(text);
}

void PfDisplay::ForgetPosition()
{
    m_CtrlValue.Clear();
    m_CtrlTaken = false;
}

bool PfDisplay::ProcessAction(IactRep* rep)
{
    Trace(rep) << "ProcessAction()" << endl;
    const auto value = rep == &m_CtrlRep ? m_CtrlValue.Take() : std::nullopt;
    if (!value)
        return false;
    m_CtrlTaken = m_CtrlRep.client.Deliver(Str(*value)) >= 0;
    if (!m_CtrlTaken) {
        ErrLog() << "PfDisplay::ProcessAction adaptSheet_deliver response failure" << endl;
        m_CtrlValue.Clear();
    }
    return m_CtrlTaken;
}

void PfDisplay::DoActionComplete(IactRep* rep, int result)
{
    if (rep != &m_CtrlRep)
        return;
    m_CtrlTaken = false;
    if (result != 0 && !m_CtrlValue.IsPending())
        m_CtrlValue.Clear();
}
