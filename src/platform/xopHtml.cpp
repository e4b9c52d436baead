#include "foundation/data_typ.h"
#include "foundation/utils.h"
#include "foundation/wxplatform.h"
#include "platform/html_view.h"
#include "platform/real_widgets.h"
#include "platform/widget_evt_gen.h"
#include "platform/xop.h"
#include "widgets/class_table.h"

#include <algorithm>
#include <cstdint>
#include <utility>

namespace {

// The page in one direction, in pixels.
struct PageExtent
{
    // A view that has grown shows the end with a smaller offset than the kept one.
    PageExtent(int keptOffset, int view, int page)
        : offset(std::min(keptOffset, page - view)), view(view), page(page)
    {
    }

    int offset;
    int view;
    int page; // not below the view

    double VisibleShare() const { return page > view ? double(view) / page : 1; }
    double VisibleMiddle() const { return page > view ? (offset + view / 2.) / page : 0.5; }
};

// A page of HTML that commands scroll. It keeps the offsets that they have come to: what the operator moves
// with the toolkit's own bars doesn't change them.
class PlatformWxHtml : public HtmlView
{
public:
    PlatformWxHtml(wxWindow* parent, const XopOwner& owner)
        // A selection would capture the mouse, and a window must not go while it has it.
        : HtmlView(parent, wxDefaultPosition, wxHW_SCROLLBAR_AUTO | wxHW_NO_SELECTION)
    {
        for (const auto& press : {wxEVT_LEFT_DOWN, wxEVT_LEFT_DCLICK})
            Bind(press, [this, owner](wxMouseEvent& event) {
                event.Skip();
                if (!IsNewPress(event))
                    return;
                NoteChange();
                owner.Trigger(CbGuiPressed);
            });
        Bind(wxEVT_PAINT, [this, owner](wxPaintEvent& event) {
            event.Skip();
            NotePageSize();
            // A window must not go while it is painted, and the dialog may close on this.
            if (std::exchange(m_hasChanged, false))
                CallAfter([owner] { owner.Trigger(CbHtmlRefresh); });
        });
    }

    // At the next painting the widget is told.
    void NoteChange() { m_hasChanged = true; }

    void LoadUrl(const std::string& url)
    {
        const TRV_String_t location(url);
        if (location.empty() || !LoadPage(location))
            return;
        NoteChange();
        NotePageSize();
        m_offset = {};
    }

    void ScrollBy(int x, int y)
    {
        const auto moved = [](const PageExtent& extent, int step) {
            return static_cast<int>(
                std::clamp<std::int64_t>(std::int64_t(extent.offset) + step, 0, extent.page - extent.view));
        };
        m_offset = {moved(Across(), x), moved(Down(), y)};

        int unitX = 0, unitY = 0;
        GetScrollPixelsPerUnit(&unitX, &unitY);
        // The toolkit stops at the end, which lies farther where its own bars take a part of the view.
        const auto position = [](const PageExtent& extent, int unit) {
            const bool isAtEnd = extent.offset > 0 && extent.offset == extent.page - extent.view;
            return (isAtEnd ? extent.page : extent.offset) / std::max(unit, 1);
        };
        Scroll(position(Across(), unitX), position(Down(), unitY));
    }

    PageExtent Across() const { return {m_offset.x, GetSize().x, PageSize().x}; }
    PageExtent Down() const { return {m_offset.y, GetSize().y, PageSize().y}; }

private:
    // At least that of the view.
    wxSize PageSize() const
    {
        wxSize size = GetVirtualSize();
        size.IncTo(GetSize());
        return size;
    }

    void NotePageSize()
    {
        const wxSize before = std::exchange(m_pageSize, PageSize());
        if (m_pageSize.x != before.x)
            m_offset.x = 0;
        if (m_pageSize.y != before.y)
            m_offset.y = 0;
        if (m_pageSize != before)
            NoteChange();
    }

    wxPoint m_offset;
    wxSize m_pageSize; // at the last painting
    bool m_hasChanged = true;
};

constexpr XopSetter<PlatformWxHtml> kProps[] = {
    {nDimension, [](auto& view, auto&) { view.NoteChange(); }},
    {nHtmlURL, [](auto& view, auto& url) { view.LoadUrl(url); }},
};

constexpr XopSetter<PlatformWxHtml> kComms[] = {
    {nHtmlScrollX, [](auto& view, auto& pixels) { view.ScrollBy(ReadInt(pixels), 0); }},
    {nHtmlScrollY, [](auto& view, auto& pixels) { view.ScrollBy(0, ReadInt(pixels)); }},
};

template <PageExtent (PlatformWxHtml::*extent)() const, double (PageExtent::*value)() const>
bool Answer(PlatformWxHtml& view, std::string& text)
{
    text = DtDouble::ValueToStr(((view.*extent)().*value)());
    return true;
}

constexpr XopGetter<PlatformWxHtml> kAnswers[] = {
    {nHtmlPosX, Answer<&PlatformWxHtml::Across, &PageExtent::VisibleMiddle>},
    {nHtmlPosY, Answer<&PlatformWxHtml::Down, &PageExtent::VisibleMiddle>},
    {nHtmlSliderLengthHor, Answer<&PlatformWxHtml::Across, &PageExtent::VisibleShare>},
    {nHtmlSliderLengthVer, Answer<&PlatformWxHtml::Down, &PageExtent::VisibleShare>},
};

constexpr XopDscr<PlatformWxHtml> kHtml{
    .name = "XopHtml", .props = kProps, .comms = kComms, .answers = kAnswers};

} // namespace

RealWidgetBase* RealHtml::create(WidgetBase* widget)
{
    return new Xop<PlatformWxHtml>(widget, kHtml);
}
