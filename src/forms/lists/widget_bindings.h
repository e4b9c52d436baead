#pragma once

#include <list>
#include <optional>
#include <string>
#include <string_view>

#include "foundation/name_map.h"
#include "pf/socket_holder.h"

// The widgets of a form that stand for one item of a list each. A widget is enabled while the machine has
// enabled the list, the item is in it, and the item is valid. Where several stand for one item, only the
// first counts.
class WidgetBindings
{
public:
    struct Binding
    {
        Binding(PfBase* form, const std::string& item, const std::string& mirroredItem, bool isValid)
            : socket(form), item(item), mirroredItem(mirroredItem), isValid(isValid)
        {
        }

        SocketHolder socket;
        const std::string item;
        const std::string mirroredItem; // while the press is shown from its other side
        bool isListed = false;
        bool isValid;
        std::optional<bool> isEnabled; // as the widget was told last
    };

    WidgetBindings(PfBase* form, bool isValidAtFirst) : m_form(form), m_isValidAtFirst(isValidAtFirst) {}

    // Without such a socket nothing is bound, and the caller's error line says so.
    void Add(const std::string& item, const std::string& mirroredItem, const std::string& socket,
             std::string_view caller);
    void AttachCbs(const std::string& event);
    void SetMirrored(bool isMirrored); // other items: none of them is known yet

    Binding* Find(const std::string& item) const; // null when there is none
    std::string FindItem(const PfSocketIf* socket) const;
    Binding* SetListed(const std::string& item, bool isListed); // the item's, if any

    void SetEnabled(bool isEnabled); // the whole list
    void CheckEnable();              // tells each widget what has changed for it
    void CheckEnable(Binding& binding);

    // Widgets that have closed for good don't count.
    bool AreAllShown() const;
    bool IsAnyShown() const;

    auto begin() { return m_bindings.begin(); }
    auto end() { return m_bindings.end(); }

private:
    const std::string& ItemOf(const Binding& binding) const
    {
        return m_isMirrored ? binding.mirroredItem : binding.item;
    }

    PfBase* const m_form;
    const bool m_isValidAtFirst;
    bool m_isEnabled = false;
    bool m_isMirrored = false;
    std::list<Binding> m_bindings;
    NameMap<Binding*> m_byItem;
};

// A configured action, such as "AN_FCOLOR:ColChosen", on the widget. Its target doesn't count.
void Apply(const std::string& action, const SocketHolder& widget);
