#include "pf/adapt.h"

#include "pf/iact_rep.h"

struct adaptBase::Callbacks
{
    static cltp* Client(void* object) { return &static_cast<adaptBase*>(object)->m_client; }

    template <auto kOperation>
    static void Tell(void* object, const cltpspec*, const void*)
    {
        Invoke(object, kOperation);
    }

    template <auto kOperation>
    static void Respond(void* object, const cltpspec*, const void*)
    {
        Invoke(object, kOperation, short{Client(object)->response});
    }

    // What comes while the connection is suppressed is fetched when it becomes active again.
    template <auto kOperation>
    static void Data(void* object, const cltpspec*, const void*)
    {
        const IactRep* connection = static_cast<adaptBase*>(object)->m_connection;
        if (!connection || !connection->IsSuppressed())
            Invoke(object, kOperation);
    }

    static void TouchKey(void* object, const cltpspec* spec, const void* event)
    {
        const touchkey* key = itouchframe_getKeyState(spec, event);
        Invoke(object, &cbiTouchframe::IfTouchframeKey, short{key->key}, unsigned{key->state});
    }

    template <auto kOperation, auto kRead>
    static void Touch(void* object, const cltpspec* spec, const void* event)
    {
        Invoke(object, kOperation, *kRead(spec, event));
    }

private:
    template <class Cbi, class... Parameter, class... Argument>
    static void Invoke(void* object, void (Cbi::*operation)(Parameter...), const Argument&... argument)
    {
        (static_cast<Cbi*>(static_cast<adaptBase*>(object)->m_target)->*operation)(argument...);
    }
};

namespace {

using Callbacks = adaptBase::Callbacks;

template <auto kSuppress>
int WithoutFlag(const cltpspec* spec, void* object, int /*destroyed*/)
{
    return kSuppress(spec, object);
}

template <auto kOpen, auto kClose, auto kResponse, auto kEnable>
constexpr IactKind kPointer = {
    .port = {.kind = "ipointer",
             .port = Callbacks::Client,
             .open = Callbacks::Tell<kOpen>,
             .close = Callbacks::Tell<kClose>,
             .respond = Callbacks::Respond<kResponse>,
             .enable = Callbacks::Tell<kEnable>},
    .enroll = ipointer_register,
    .unregister = ipointer_unregister,
    .getEnable = ipointer_getEnable,
};

} // namespace

constinit const IactKind cbiActivator::kKind = {
    .port = {.kind = "iactivator",
             .port = Callbacks::Client,
             .open = Callbacks::Tell<&cbiActivator::IfActivatorOpen>,
             .close = Callbacks::Tell<&cbiActivator::IfActivatorClose>,
             .respond = Callbacks::Respond<&cbiActivator::IfActivatorResponse>,
             .enable = Callbacks::Tell<&cbiActivator::IfActivatorEnable>},
    .enroll = iactivator_register,
    .unregister = iactivator_unregister,
    .getEnable = iactivator_getEnable,
};

constinit const IactKind cbiDisplay::kKind = {
    .port = {.kind = "idisplay",
             .port = Callbacks::Client,
             .open = Callbacks::Tell<&cbiDisplay::IfDisplayOpen>,
             .close = Callbacks::Tell<&cbiDisplay::IfDisplayClose>,
             .respond = Callbacks::Respond<&cbiDisplay::IfDisplayResponse>,
             .enable = Callbacks::Tell<&cbiDisplay::IfDisplayEnable>,
             .value = Callbacks::Data<&cbiDisplay::IfDisplayUpdate>},
    .enroll = idisplay_register,
    .unregister = idisplay_unregister,
    .release = idisplay_release,
    .suppress = WithoutFlag<idisplay_suppress>,
    .getEnable = idisplay_getEnable,
};

constinit const IactKind cbiStrDisplay::kKind = {
    .port = {.kind = "istrdisplay",
             .port = Callbacks::Client,
             .open = Callbacks::Tell<&cbiStrDisplay::IfStrDisplayOpen>,
             .close = Callbacks::Tell<&cbiStrDisplay::IfStrDisplayClose>,
             .respond = Callbacks::Respond<&cbiStrDisplay::IfStrDisplayResponse>,
             .enable = Callbacks::Tell<&cbiStrDisplay::IfStrDisplayEnable>,
             .value = Callbacks::Data<&cbiStrDisplay::IfStrDisplayUpdate>},
    .enroll = istrdisplay_register,
    .unregister = istrdisplay_unregister,
    .release = istrdisplay_release,
    .suppress = WithoutFlag<istrdisplay_suppress>,
    .getEnable = istrdisplay_getEnable,
};

constinit const IactKind cbiStrFillin::kKind = {
    .port = {.kind = "istrfillin",
             .port = Callbacks::Client,
             .open = Callbacks::Tell<&cbiStrFillin::IfStrFillinOpen>,
             .close = Callbacks::Tell<&cbiStrFillin::IfStrFillinClose>,
             .respond = Callbacks::Respond<&cbiStrFillin::IfStrFillinResponse>,
             .enable = Callbacks::Tell<&cbiStrFillin::IfStrFillinEnable>,
             .value = Callbacks::Data<&cbiStrFillin::IfStrFillinUpdate>},
    .enroll = istrfillin_register,
    .unregister = istrfillin_unregister,
    .release = istrfillin_release,
    .suppress = WithoutFlag<istrfillin_suppress>,
    .getEnable = istrfillin_getEnable,
};

constinit const IactKind cbiListBrowser::kKind = {
    .port = {.kind = "ilistbrowser",
             .port = Callbacks::Client,
             .open = Callbacks::Tell<&cbiListBrowser::IfListBrowserOpen>,
             .close = Callbacks::Tell<&cbiListBrowser::IfListBrowserClose>,
             .respond = Callbacks::Respond<&cbiListBrowser::IfListBrowserResponse>,
             .enable = Callbacks::Tell<&cbiListBrowser::IfListBrowserEnable>,
             .list = Callbacks::Data<&cbiListBrowser::IfListBrowserList>,
             .state = Callbacks::Data<&cbiListBrowser::IfListBrowserState>,
             .value = Callbacks::Data<&cbiListBrowser::IfListBrowserValue>,
             .cursor = Callbacks::Data<&cbiListBrowser::IfListBrowserCursor>},
    .enroll = ilistbrowser_register,
    .unregister = ilistbrowser_unregister,
    .release = ilistbrowser_release,
    .suppress = ilistbrowser_suppress,
    .getEnable = ilistbrowser_getEnable,
};

constinit const IactKind cbiSheet::kKind = {
    .port = {.kind = "isheet",
             .port = Callbacks::Client,
             .open = Callbacks::Tell<&cbiSheet::IfSheetOpen>,
             .close = Callbacks::Tell<&cbiSheet::IfSheetClose>,
             .respond = Callbacks::Respond<&cbiSheet::IfSheetResponse>,
             .enable = Callbacks::Tell<&cbiSheet::IfSheetEnable>,
             .list = Callbacks::Data<&cbiSheet::IfSheetList>,
             .state = Callbacks::Data<&cbiSheet::IfSheetState>,
             .value = Callbacks::Data<&cbiSheet::IfSheetValue>,
             .sheetdim = Callbacks::Data<&cbiSheet::IfSheetSheetdim>,
             .sheetoffs = Callbacks::Data<&cbiSheet::IfSheetSheetoffs>},
    .enroll = isheet_register,
    .unregister = isheet_unregister,
    .release = isheet_release,
    .suppress = WithoutFlag<isheet_suppress>,
    .getEnable = isheet_getEnable,
};

constinit const IactKind cbiSeqViewer::kKind = {
    .port = {.kind = "iseqviewer",
             .port = Callbacks::Client,
             .open = Callbacks::Tell<&cbiSeqViewer::IfSeqViewerOpen>,
             .close = Callbacks::Tell<&cbiSeqViewer::IfSeqViewerClose>,
             .respond = Callbacks::Respond<&cbiSeqViewer::IfSeqViewerResponse>,
             .sequence = Callbacks::Data<&cbiSeqViewer::IfSeqViewerSequence>,
             .seqinfo = Callbacks::Data<&cbiSeqViewer::IfSeqViewerSeqInfo>,
             .data = Callbacks::Data<&cbiSeqViewer::IfSeqViewerData>},
    .enroll = iseqviewer_register,
    .unregister = iseqviewer_unregister,
    .release = iseqviewer_release,
    .suppress = WithoutFlag<iseqviewer_suppress>,
    .getEnable = iseqviewer_getEnable,
};

constinit const IactKind cbiPointer::kKind =
    kPointer<&cbiPointer::IfPointerOpen, &cbiPointer::IfPointerClose, &cbiPointer::IfPointerResponse,
             &cbiPointer::IfPointerEnable>;

constinit const IactKind cbiAdjPointer::kKind =
    kPointer<&cbiAdjPointer::IfAdjPointerOpen, &cbiAdjPointer::IfAdjPointerClose,
             &cbiAdjPointer::IfAdjPointerResponse, &cbiAdjPointer::IfAdjPointerEnable>;

constinit const IactKind cbiPosPointer::kKind =
    kPointer<&cbiPosPointer::IfPosPointerOpen, &cbiPosPointer::IfPosPointerClose,
             &cbiPosPointer::IfPosPointerResponse, &cbiPosPointer::IfPosPointerEnable>;

constinit const IactKind cbiCtrlPointer::kKind =
    kPointer<&cbiCtrlPointer::IfCtrlPointerOpen, &cbiCtrlPointer::IfCtrlPointerClose,
             &cbiCtrlPointer::IfCtrlPointerResponse, &cbiCtrlPointer::IfCtrlPointerEnable>;

constinit const IactKind cbiRectPointer::kKind =
    kPointer<&cbiRectPointer::IfRectPointerOpen, &cbiRectPointer::IfRectPointerClose,
             &cbiRectPointer::IfRectPointerResponse, &cbiRectPointer::IfRectPointerEnable>;

constinit const IactKind cbiDigin::kKind = {
    .port = {.kind = "idigin",
             .port = Callbacks::Client,
             .open = Callbacks::Tell<&cbiDigin::IfDiginOpen>,
             .close = Callbacks::Tell<&cbiDigin::IfDiginClose>,
             .state = Callbacks::Data<&cbiDigin::IfDiginState>},
};

constinit const IactKind cbiDigout::kKind = {
    .port = {.kind = "idigout",
             .port = Callbacks::Client,
             .open = Callbacks::Tell<&cbiDigout::IfDigoutOpen>,
             .close = Callbacks::Tell<&cbiDigout::IfDigoutClose>,
             .respond = Callbacks::Respond<&cbiDigout::IfDigoutResponse>,
             .state = Callbacks::Data<&cbiDigout::IfDigoutState>},
};

constinit const IactKind cbiAnain::kKind = {
    .port = {.kind = "ianain",
             .port = Callbacks::Client,
             .open = Callbacks::Tell<&cbiAnain::IfAnainOpen>,
             .close = Callbacks::Tell<&cbiAnain::IfAnainClose>,
             .value = Callbacks::Data<&cbiAnain::IfAnainValue>},
};

constinit const IactKind cbiTouchframe::kKind = {
    .port = {.kind = "itouchframe",
             .port = Callbacks::Client,
             .open = Callbacks::Tell<&cbiTouchframe::IfTouchframeOpen>,
             .close = Callbacks::Tell<&cbiTouchframe::IfTouchframeClose>,
             .respond = Callbacks::Respond<&cbiTouchframe::IfTouchframeResponse>,
             .key = Callbacks::TouchKey,
             .pos = Callbacks::Touch<&cbiTouchframe::IfTouchframePos, itouchframe_getPos>,
             .area = Callbacks::Touch<&cbiTouchframe::IfTouchframeArea, itouchframe_getArea>},
};

adaptBase::adaptBase(const IactKind& kind, void* target, const IactRep* connection)
    : m_kind(kind), m_target(target), m_connection(connection)
{
    Call(cltp_spec_init);
}

adaptBase::~adaptBase()
{
    Call(cltp_spec_term);
}

int adaptBase::Attach(const str& name)
{
    if (m_client.status & 0xf)
        return -1;
    str_copy(&m_client.name, &name);
    Call(cltp_attach);
    return 0;
}
