#pragma once

#include <iosfwd>
#include <string>

#include "forms/sheet/Overlay.h"
#include "forms/sheet/image_view.h"
#include "pf/connection.h"
#include "pf/pending_value.h"
#include "pf/pf_base.h"
#include "pf/socket_holder.h"

// "pfSheet": shows the printed sheet with what the machine keeps there. The operator chooses items by a touch
// or with keys, moves and resizes them, enlarges a part of the sheet, and gives the machine places on it.
// With "adjust_mode" the picture itself is moved until the print lines up, and the machine gets the way.
class PfSheet : public PfBase, private ConnectionOwner
{
public:
    static constexpr char ClassName[] = "pfSheet";

    PfSheet(RuntimeIf* runtime, NamedObj* owner, const std::string& name);

    void SetAttr(const std::string& key, const std::string& value) override;
    void ConfigEnd() override;
    void Activate(PfSocket* socket) override;
    void Deactivate(PfSocket* socket) override;
    void UserEvent(PfSocketIf* socket, const std::string& event) override;
    void Update(unsigned reason) override;
    bool CbExists(const std::string& event) override; // "EV_ZOOM_MODE"
    using PfBase::PropSet;
    bool PropSet(const std::string& name, const std::string& value) override;

private:
    enum class Group { Selection, Zoom, Size, Position, Cancel, Commit }; // enabled together
    struct KeyDef
    {
        const char* entry; // of the configuration
        SocketHolder PfSheet::*socket;
        std::string PfSheet::*event;
        Group group;
        void (PfSheet::*press)(int x, int y);
        int x = 0, y = 0;
    };
    using S = PfSheet; // these two keep the table's rows short
    using enum Group;
    static const KeyDef kKeys[18];

    void DoEnable(IactRep* rep) override;
    void DoDisable(IactRep* rep) override;
    void DoClose(IactRep* rep) override;
    void IfData(IactRep* rep, IactData what) override;
    void RequestInitData(IactRep* rep, bool newInit) override;
    bool ProcessAction(IactRep* rep) override;
    void DoActionComplete(IactRep* rep, int result) override;
    void DropLeftovers(IactRep* rep) override;

    std::ostream& TracePropSet() const; // begins a line, which must come whole
    void enableSockets();
    bool IsImageTurned() { return m_UseDsplDir && GetDsplDir() == -1; }
    // A way on the screen as one on the printed sheet, and back.
    Point Turn(int x, int y) { return IsImageTurned() ? Point(-x, -y) : Point(x, y); }
    Point GetImageShift();
    void TakeBackShift(bool alsoSent);
    void loadImage();
    void UpdateImage();
    void resetZoom();
    void changeZoomState(bool on);

    // Keys
    void processShiftXY(int x, int y);
    void ResetShift(int x, int y);
    void processResizeWH(int w, int h);
    void CancelShift(int, int);
    void CommitShift(int, int);
    std::string GetAdjustment(const Point& shift) const; // what the machine gets for it
    void SelectAll(int all, int) { m_Overlay.selectAll(all); }
    void SelectNeighbour(int, int up) { up > 0 ? m_Overlay.selectNext() : m_Overlay.selectPrev(); }
    void ToggleZoom(int, int) { changeZoomState(!m_ZoomActive); }
    void ResetZoomKey(int, int) { resetZoom(); }
    DimD GetStep(int x, int y) const;

    // The pointer on the sheet
    void Press();
    void Drag();
    void FinishRect();
    void SetRectDim(const Dim& drawn);
    void Enlarge(const Lrect& drawn);
    bool IsOnSheet(const Point& pressed) const;
    Point SheetToPos(const Point& pressed) const;
    void ProcessPosition(const Point& pressed);
    void ProcessSelection(const Point& pressed);

    Connection<adaptDisplay> m_DisplayRep{this};
    Connection<adaptPointer<cbiPointer>> m_CtrlRep{this};
    Connection<adaptPointer<cbiPointer>> m_AdjRep{this};
    SocketHolder m_ObjDisplay{this};
    SocketHolder m_ObjSelAll{this}, m_ObjDeselAll{this}, m_ObjUpSelect{this}, m_ObjDownSelect{this};
    SocketHolder m_ObjEnableZoom{this}, m_ObjResetZoom{this};
    SocketHolder m_ObjHorSmaller{this}, m_ObjHorWider{this}, m_ObjVerSmaller{this}, m_ObjVerWider{this};
    SocketHolder m_ObjUpAdj{this}, m_ObjDownAdj{this}, m_ObjLeftAdj{this}, m_ObjRightAdj{this};
    SocketHolder m_ObjResetXAdj{this}, m_ObjResetYAdj{this}, m_ObjCancelAdj{this}, m_ObjCommitAdj{this};
    Overlay m_Overlay;

    std::string m_EvMousePos, m_EvMouseMoved, m_EvRectEnd, m_EvCanvasDimChg;
    std::string m_PropMousePos, m_PropCanvasDim;
    std::string m_EvActivated, m_EvUpDownSelect, m_EvAdjust;
    std::string m_PropEnable, m_PropImage;
    std::string m_WidgetDataType = "point", m_ToolDataType = "point";
    std::string m_PropSelStateZoom, m_ValSelStateZoom, m_ValDeselStateZoom;
    int m_ConvertMode = 0;
    double m_AdjustIncrement = 0.5; // a step in percent of the sheet; 0 is a pixel of the screen
    bool m_SelOutsideSheet = true;
    bool m_UseDsplDir = false;
    bool m_AdjustMode = false;     // the picture is moved, not the items
    bool m_RectMode = false;       // the machine gets rectangles only
    bool m_SimulateAdjust = false; // items move without the machine
    bool m_ZoomInternal = false;   // this form enlarges the picture, not the widget
    bool m_DsplDisableActiveOnly = false;

    bool m_SelectEvEnabled = true, m_PosEvEnabled = true;
    bool m_IactEnabled = false;  // all that the form needs of the machine
    bool m_ZoomActive = false;   // the next rectangle enlarges
    image m_Image;               // as received last, with its colours converted
    std::size_t m_ImageHash = 0; // of its pixels before that
    datacont m_ImageValue;       // the picture on the widget
    ImageView m_View{ImageView::Move};
    ImagePart m_Zoom;  // the part that is enlarged by this form
    Point m_ImgShift;  // of the adjustment, on the printed sheet: to the left and upwards
    Point m_Committed; // by the adjustments before, as long as the machine's image doesn't show them
    Point m_Waiting;   // the part of it that isn't sent yet
    Point m_Left;      // the part of that whose page has closed
    Point m_Sent;      // the part that isn't answered yet
    Point m_DragStart; // where the pointer was pressed
    Point m_DragShift; // what this drag has moved the picture
    Lrect m_Drag;      // the rectangle that is being drawn
    Dim m_RectDim;     // of the rectangle for the machine, in units of the sheet
    PendingValue m_CtrlValue{m_CtrlRep}, m_AdjValue{m_AdjRep};
};
