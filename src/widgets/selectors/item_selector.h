#pragma once

#include <array>
#include <string>

#include "widget/widget_props.h"
#include "widgets/selectors/item_container.h"

// What selectors share whose items are widgets of a configured class, all of one size: the attributes and
// commands below. The items go with the selector's window; each showing fills it anew.
class ItemSelector : public ItemContainer
{
protected:
    static const std::array<CommDef, 4> kComms;

    // Error lines about the settings for new items begin with errorSource.
    ItemSelector(const WidgetDscr& dscr, NamedObj* owner, const std::string& name, const char* errorSource);

    using ItemContainer::PropValSet;
    void PropValSet(const PropDef& prop, const std::string& value) override;
    void CommDo(const CommDef& command, const std::string& param) override;
    void OnPreUnactivate() override { RemoveAllItems(); }
    // As the base does. When another number of items fits than before, the forms hear of it: "CB_RESIZED".
    void PlaceItems(const std::function<std::optional<Rect>(std::size_t position)>& place);

    virtual std::size_t NewItemPosition() const { return Items().size(); }
    virtual void BeforeRemoval(std::size_t /*position*/) {}
    virtual void ViewItemFirst(const std::string& /*name*/) {}

    const Dim& GetDim() const { return m_dim; }
    const Dim& GetItemDim() const { return m_itemDim; }
    // Each layout asks this first. While refresh is off the items wait to be placed or shown.
    bool CanPlace()
    {
        m_itemsWait = !m_isRefreshOn;
        return m_isRefreshOn;
    }

private:
    void InsertItem(const std::string& text);
    void TakeItemAway(const std::string& name);
    void InitItem(WidgetBase& item) const;

    const char* const m_errorSource;
    Dim m_dim, m_itemDim; // the last ones with two numbers
    std::string m_itemClass, m_itemInit;
    bool m_isRefreshOn = true;
    bool m_itemsWait = false; // for the next layout
    std::string m_room;       // at the last one
};

inline constexpr PropDef PropSelectorItemClass{"AN_ITEM_CLASS", nTMbText};
inline constexpr PropDef PropSelectorItemInit{"AN_ITEM_INIT", nTMbText}; // "AN_FONT:helv18;AN_STATE:S_LOCKED"
inline constexpr PropDef PropSelectorItemDim{"AN_ITEM_DIM", nT2Ints};
inline constexpr PropDef PropSelectorRefresh{nRefresh, nTSelect, "S_YES,S_NO"};

// For lists that are loaded piece by piece
inline constexpr PropDef PropSelectorItemNbHorizontal{nHorItemCnt, nTInt};
inline constexpr PropDef PropSelectorItemNbVertical{nVerItemCnt, nTInt};
inline constexpr PropDef PropSelectorParticalItem{nPartialItems, nTSelect, "S_YES,S_NO"};
inline constexpr CbDef kRoomCallbacks[] = {CbGuiResized};

inline constexpr CommDef CommSelectorAddItem{nAddItem}; // name, name of the item behind it
inline constexpr CommDef CommSelectorRemoveItem{nRemoveItem};
inline constexpr CommDef CommSelectorRemoveAll{nRemoveAll};
inline constexpr CommDef CommSelectorViewItem{nViewItemFirst};
