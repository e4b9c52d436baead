#include "platform/item_fields.h"
#include "platform/item_texts.h"
#include "platform/real_widgets.h"
#include "platform/wexDrObjs.h"
#include "platform/wexItemPainter.h"
#include "platform/widget_evt_gen.h"
#include "platform/xop.h"
#include "widgets/item_names.h"

#include <utility>

namespace {

constexpr char kBackground[] = "_BackgroundImage_";

// "name,type,fields" or "name,modifier,value"
struct ItemText
{
    explicit ItemText(const std::string& text)
    {
        SplitComponents(text, name, rest, cValListSep);
        SplitComponents(rest, kind, rest, cValListSep);
    }

    std::string name, kind, rest;
};

// The canvas of the item painter, with a picture behind all other items. Whoever draws on it does so again
// for each new window.
class PlatformWxItemPainter : public wexItemPainter
{
public:
    PlatformWxItemPainter(wxWindow* parent, const XopOwner& owner)
        : wexItemPainter(parent), m_press(this, [owner](int code) { owner.TriggerPress(code); })
    {
    }

    void AddItem(const std::string& text)
    {
        const ItemText dscr(text);
        if (auto item = MakeItem(dscr.kind, dscr.rest, m_enabled))
            DoAddItem(dscr.name, std::move(item), true);
    }

    void ModifyItem(const std::string& text)
    {
        const ItemText dscr(text);
        if (const auto change = MakeItemChange(dscr.kind, dscr.rest))
            ItemModify(dscr.name, *change);
    }

    void RemoveAll()
    {
        RemoveAllItems();
        m_hasBackground = false;
        CreateBackgroundImage();
    }

    void PutToBack(const std::string& name)
    {
        ItemToBack(name);
        if (m_hasBackground)
            ItemToBack(kBackground);
    }

    void SetImage(const datacont* image)
    {
        m_image = TRV_Image_t(image);
        CreateBackgroundImage();
    }

    void SetAutoZoom(bool on)
    {
        m_autoZoom = on;
        if (m_hasBackground)
            ItemModify(kBackground, DrObjModImageAutoScale(on));
    }

    void SizeBackground()
    {
        if (m_hasBackground)
            ItemModify(kBackground, DrObjModDim(GetSize().x, GetSize().y));
    }

    void DoSetState(bool enabled)
    {
        m_enabled = enabled;
        SetEnabled(enabled);
        m_press.SetEnabled(enabled);
    }

    WidgetEvtGen m_press;

private:
    void DoAddItem(const std::string& name, std::unique_ptr<DrObjBase> item, bool isClipItem)
    {
        if (!ItemAdd(name, std::move(item), isClipItem))
            ErrLog() << "PlatformWxItemPainter::DoAddItem(" << name << ") failed -> item exists" << endl;
    }

    void CreateBackgroundImage()
    {
        if (m_hasBackground) {
            ItemModify(kBackground, DrObjModImage(m_image));
        } else {
            DoAddItem(kBackground,
                      std::make_unique<DrObjImage>(0, 0, GetSize().x, GetSize().y, m_image, false, m_autoZoom,
                                                   m_enabled),
                      false);
            m_hasBackground = true;
            ItemToBack(kBackground);
        }
    }

    wxImage m_image;
    bool m_hasBackground = false; // also when a configured item has taken its name
    bool m_autoZoom = false;
    bool m_enabled = true;
};

// Keeps the size of the canvas from one window to the next: "CB_RESIZED" tells real changes only.
class XopItemPainter : public Xop<PlatformWxItemPainter, XopItemPainter>
{
public:
    explicit XopItemPainter(WidgetBase* widget);

    using Xop::GetWindow;
    const Dim& GetCanvasDim() const { return m_canvas; }

    // The canvas is the background image as it is drawn. It stays as it is while there is none.
    // This may take down the window or the widget: nothing comes after it.
    void CalcCanvas()
    {
        const Dim before = m_canvas;
        DrObjReadImageSize query(m_canvas.w, m_canvas.h);
        GetWindow()->ItemRead(kBackground, query);
        if (m_canvas != before)
            TriggerCallback(CbGuiResized);
    }

private:
    Dim m_canvas{1, 1};
};

constexpr XopSetter<XopItemPainter> kProps[] = {
    {nDimension,
     [](auto& painter, auto&) {
         painter.GetWindow()->SizeBackground();
         painter.CalcCanvas();
     }},
    {nRefresh, [](auto& painter, auto& text) { painter.GetWindow()->EnableRefresh(text == nYes); }},
    {nAutoZoom, [](auto& painter, auto& text) { painter.GetWindow()->SetAutoZoom(text == nYes); }},
    {nState, [](auto& painter, auto& text) { painter.GetWindow()->DoSetState(text == nEnabled); }},
};

constexpr XopDataSetter<XopItemPainter> kData[] = {
    {nImageData,
     [](auto& painter, auto* image) {
         painter.GetWindow()->SetImage(image);
         painter.CalcCanvas();
     }},
};

constexpr XopSetter<XopItemPainter> kComms[] = {
    {nItemPainterAddItem, [](auto& painter, auto& text) { painter.GetWindow()->AddItem(text); }},
    {nItemPainterModifyItem, [](auto& painter, auto& text) { painter.GetWindow()->ModifyItem(text); }},
    {nItemPainterRemoveItem, [](auto& painter, auto& name) { painter.GetWindow()->ItemRemove(name); }},
    {nItemPainterRemoveAll,
     [](auto& painter, auto&) {
         painter.GetWindow()->RemoveAll();
         painter.CalcCanvas();
     }},
    {nItemPainterItemToFront, [](auto& painter, auto& name) { painter.GetWindow()->ItemToFront(name); }},
    {nItemPainterItemToBack, [](auto& painter, auto& name) { painter.GetWindow()->PutToBack(name); }},
    {nItemPainterSetZoomRect,
     [](auto& painter, auto& text) {
         if (const auto rect = ItemFields(text).Box())
             painter.GetWindow()->SetZoomRect(*rect);
     }},
    {nItemPainterSetClipRect,
     [](auto& painter, auto& text) {
         if (const auto rect = ItemFields(text).Box())
             painter.GetWindow()->SetClippingRect(*rect);
     }},
};

constexpr XopGetter<XopItemPainter> kAnswers[] = {
    {nItemPainterSelectPosition,
     [](auto& painter, auto& text) {
         text = painter.GetWindow()->m_press.GetPressPoint().GetString();
         return true;
     }},
    {nItemPainterSelectRect,
     [](auto& painter, auto& text) {
         text = painter.GetWindow()->m_press.GetSweptRect().GetString();
         return true;
     }},
    {nItemPainterCanvasDimension,
     [](auto& painter, auto& text) {
         text = painter.GetCanvasDim().GetString();
         return true;
     }},
};

constexpr XopDscr<XopItemPainter> kItemPainter{
    .name = "XopItemPainter", .props = kProps, .comms = kComms, .answers = kAnswers, .data = kData};

XopItemPainter::XopItemPainter(WidgetBase* widget) : Xop(widget, kItemPainter) {}

} // namespace

RealWidgetBase* RealItemPainter::create(WidgetBase* widget)
{
    return new XopItemPainter(widget);
}
