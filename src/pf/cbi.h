#pragma once

#include "zeq/geometry.h"

struct IactKind;

// What the machine tells the user of an interactor: one interface for each kind, and five for pointers, so
// that one form can have several. Response codes are 0 for success. Data callbacks carry no value: the user
// fetches it through its adapter.

class cbiActivator
{
public:
    static const IactKind kKind;
    virtual ~cbiActivator() = default;
    virtual void IfActivatorOpen() = 0;
    virtual void IfActivatorClose() = 0;
    virtual void IfActivatorResponse(short code) = 0;
    virtual void IfActivatorEnable() = 0;
};

class cbiDisplay
{
public:
    static const IactKind kKind;
    virtual ~cbiDisplay() = default;
    virtual void IfDisplayOpen() = 0;
    virtual void IfDisplayClose() = 0;
    virtual void IfDisplayResponse(short code) = 0;
    virtual void IfDisplayEnable() = 0;
    virtual void IfDisplayUpdate() = 0;
};

class cbiStrDisplay
{
public:
    static const IactKind kKind;
    virtual ~cbiStrDisplay() = default;
    virtual void IfStrDisplayOpen() = 0;
    virtual void IfStrDisplayClose() = 0;
    virtual void IfStrDisplayResponse(short code) = 0;
    virtual void IfStrDisplayEnable() = 0;
    virtual void IfStrDisplayUpdate() = 0;
};

class cbiStrFillin
{
public:
    static const IactKind kKind;
    virtual ~cbiStrFillin() = default;
    virtual void IfStrFillinOpen() = 0;
    virtual void IfStrFillinClose() = 0;
    virtual void IfStrFillinResponse(short code) = 0;
    virtual void IfStrFillinEnable() = 0;
    virtual void IfStrFillinUpdate() = 0;
};

class cbiListBrowser
{
public:
    static const IactKind kKind;
    virtual ~cbiListBrowser() = default;
    virtual void IfListBrowserOpen() = 0;
    virtual void IfListBrowserClose() = 0;
    virtual void IfListBrowserResponse(short code) = 0;
    virtual void IfListBrowserEnable() = 0;
    virtual void IfListBrowserList() = 0;
    virtual void IfListBrowserState() = 0;
    virtual void IfListBrowserValue() = 0;
    virtual void IfListBrowserCursor() = 0;
};

class cbiSheet
{
public:
    static const IactKind kKind;
    virtual ~cbiSheet() = default;
    virtual void IfSheetOpen() = 0;
    virtual void IfSheetClose() = 0;
    virtual void IfSheetResponse(short code) = 0;
    virtual void IfSheetEnable() = 0;
    virtual void IfSheetList() = 0;
    virtual void IfSheetState() = 0;
    virtual void IfSheetValue() = 0;
    virtual void IfSheetSheetdim() = 0;
    virtual void IfSheetSheetoffs() = 0;
};

class cbiSeqViewer
{
public:
    static const IactKind kKind;
    virtual ~cbiSeqViewer() = default;
    virtual void IfSeqViewerOpen() = 0;
    virtual void IfSeqViewerClose() = 0;
    virtual void IfSeqViewerResponse(short code) = 0;
    virtual void IfSeqViewerSequence() = 0;
    virtual void IfSeqViewerSeqInfo() = 0;
    virtual void IfSeqViewerData() = 0;
};

class cbiPointer
{
public:
    static const IactKind kKind;
    virtual ~cbiPointer() = default;
    virtual void IfPointerOpen() = 0;
    virtual void IfPointerClose() = 0;
    virtual void IfPointerResponse(short code) = 0;
    virtual void IfPointerEnable() = 0;
};

class cbiAdjPointer
{
public:
    static const IactKind kKind;
    virtual ~cbiAdjPointer() = default;
    virtual void IfAdjPointerOpen() = 0;
    virtual void IfAdjPointerClose() = 0;
    virtual void IfAdjPointerResponse(short code) = 0;
    virtual void IfAdjPointerEnable() = 0;
};

class cbiPosPointer
{
public:
    static const IactKind kKind;
    virtual ~cbiPosPointer() = default;
    virtual void IfPosPointerOpen() = 0;
    virtual void IfPosPointerClose() = 0;
    virtual void IfPosPointerResponse(short code) = 0;
    virtual void IfPosPointerEnable() = 0;
};

class cbiCtrlPointer
{
public:
    static const IactKind kKind;
    virtual ~cbiCtrlPointer() = default;
    virtual void IfCtrlPointerOpen() = 0;
    virtual void IfCtrlPointerClose() = 0;
    virtual void IfCtrlPointerResponse(short code) = 0;
    virtual void IfCtrlPointerEnable() = 0;
};

class cbiRectPointer
{
public:
    static const IactKind kKind;
    virtual ~cbiRectPointer() = default;
    virtual void IfRectPointerOpen() = 0;
    virtual void IfRectPointerClose() = 0;
    virtual void IfRectPointerResponse(short code) = 0;
    virtual void IfRectPointerEnable() = 0;
};

class cbiDigin
{
public:
    static const IactKind kKind;
    virtual ~cbiDigin() = default;
    virtual void IfDiginOpen() = 0;
    virtual void IfDiginClose() = 0;
    virtual void IfDiginState() = 0;
};

class cbiDigout
{
public:
    static const IactKind kKind;
    virtual ~cbiDigout() = default;
    virtual void IfDigoutOpen() = 0;
    virtual void IfDigoutClose() = 0;
    virtual void IfDigoutResponse(short code) = 0;
    virtual void IfDigoutState() = 0;
};

class cbiAnain
{
public:
    static const IactKind kKind;
    virtual ~cbiAnain() = default;
    virtual void IfAnainOpen() = 0;
    virtual void IfAnainClose() = 0;
    virtual void IfAnainValue() = 0;
};

class cbiTouchframe
{
public:
    static const IactKind kKind;
    virtual ~cbiTouchframe() = default;
    virtual void IfTouchframeOpen() = 0;
    virtual void IfTouchframeClose() = 0;
    virtual void IfTouchframeResponse(short code) = 0;
    virtual void IfTouchframeKey(short key, unsigned state) = 0; // state 0: released
    virtual void IfTouchframePos(const dpnt& pos) = 0;
    virtual void IfTouchframeArea(const drect& area) = 0;
};
