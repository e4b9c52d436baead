#pragma once

#include <string>

#include "forms/sheet/Overlay.h"
#include "forms/sheet/image_view.h"
#include "pf/connection.h"
#include "pf/pending_value.h"
#include "pf/pf_base.h"
#include "pf/socket_holder.h"

// "pfDisplay": shows an image of the machine, with the items of a sheet interactor on it. A rectangle that
// the operator draws enlarges the image, or tells the machine where to measure.
class PfDisplay : public PfBase, private ConnectionOwner
{
public:
    static constexpr char ClassName[] = "pfDisplay";

    PfDisplay(RuntimeIf* runtime, NamedObj* owner, const std::string& name);

    void SetAttr(const std::string& key, const std::string& value) override;
    void ConfigEnd() override;
    void Activate(PfSocket* socket) override;
    void Deactivate(PfSocket* socket) override;
    void UserEvent(PfSocketIf* socket, const std::string& event) override;
    void Update(unsigned reason) override;

private:
    void DoEnable(IactRep* rep) override;
    void DoDisable(IactRep* rep) override;
    void DoClose(IactRep* rep) override;
    void RequestInitData(IactRep* rep, bool newInit) override;
    bool ProcessAction(IactRep* rep) override;
    void DoActionComplete(IactRep* rep, int result) override;

    bool IsTurned() { return m_UseDsplDir && GetDsplDir() == -1; }
    void LoadImage();
    void UpdateImage();
    void UpdateWidgetZoom();
    void ResetZoom();
    bool IsRectWanted() const { return (m_ZoomMode && !m_ZoomTaken) || (m_CtrlMode && !m_CtrlTaken); }
    void FinishRect(Lrect rect);
    void Enlarge(const Lrect& part);
    void ProcessPosition(const Lrect& part);
    void ForgetPosition();

    Connection<adaptDisplay> m_DisplayRep{this};
    Connection<adaptStrDisplay> m_ResetRep{this};
    Connection<adaptPointer<cbiPointer>> m_CtrlRep{this};
    SocketHolder m_ObjDisplay{this}, m_ObjEnableZoom{this}, m_ObjResetZoom{this};
    Overlay m_Overlay;

    std::string m_ValPropName;
    std::string m_EvRectStart, m_EvRectEnd, m_EvMousePos, m_EvMouseRect, m_EvCanvasDimChg;
    std::string m_PropMousePos, m_PropMouseRect, m_PropCanvasDim;
    std::string m_ResetText;
    int m_ConvertMode = 0;
    bool m_UseDsplDir = true;
    bool m_ZoomInternal = false; // the form enlarges the image, not the widget

    image m_Image;         // as received last, with its colours converted
    datacont m_ImageValue; // the picture on the widget
    ImageView m_View{ImageView::Cut};
    ImagePart m_Zoom;         // the part that is enlarged
    std::string m_WidgetZoom; // as a widget knows it that enlarges by itself
    Lrect m_Drag;             // the rectangle that is being drawn
    bool m_ZoomMode = false;  // the next rectangle enlarges
    bool m_ZoomTaken = false; // the image is enlarged
    bool m_CtrlMode = false;  // rectangles go to the machine
    bool m_CtrlTaken = false; // one is on its way
    PendingValue m_CtrlValue{m_CtrlRep};
};
