/*
 * Keeps the attribute values, callback clients and visibility of one widget and drives its
 * platform half. PropSet stores a value and passes it on only while a window exists and updates
 * are enabled; Activate makes the window and hands over the whole table through BaseUpdateProps.
 * ActivateHidden may put the window off, in which case MakeLateWindow makes it when needed and
 * replays the values kept meanwhile. Reports of the window arrive in LocalCallback, which starts
 * or stops the forms in the socket or triggers the clients. Such calls can delete the widget, so
 * members are used after them only once Alive or the Turn has been asked.
 */
#include "widget/widget_base.h"

#include "foundation/data_typ.h"
#include "foundation/log_value.h"
#include "foundation/logger.h"
#include "foundation/named_obj.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "widget/real_widget_base.h"
#include "widget/widget_container.h"
#include "widget/widget_fact.h"
#include "widget/widget_props.h"
#include "widget/widget_socket.h"
#include "zeq/image.h"

#include <algorithm>
#include <iostream>

namespace {

// Full names are put together from those of all owners: not for a log that is off.
void LogFullName(const char* before, const WidgetBase& widget, const char* behind = "")
{
    if (DbgLog().IsEnabled())
        DbgLog() << before << widget.GetFullName() << behind << endl;
}

void LogUnknown(const WidgetBase& widget, const char* what, const std::string& name)
{
    ErrLog() << "++++ Widget " << widget.GetFullName() << " does not support " << what << " ->" << name
             << "<-" << endl;
}

// A dialog plan sets on the base widget whatever the dialog's section holds.
void LogUnknownSet(const WidgetBase& widget, const std::string& name)
{
    if (widget.GetName() != nBase)
        LogUnknown(widget, "Property or Command", name);
}

// Searches from the front and relies on no order, unlike FindProp. The result points into the
// class's own table, and is null for an unknown name.
template <class Def>
const Def* FindDef(std::span<const Def> defs, std::string_view name)
{
    const auto found = std::ranges::find(defs, name, &Def::Name);
    return found == defs.end() ? nullptr : &*found;
}

template <class Def>
void QueryDefs(std::span<const Def> defs, ListRdr<std::string>& list)
{
    list.clear();
    for (const Def& def : defs)
        list.push_back(def.name);
}

// The last one counts: a window that is made late has several of an attribute.
template <class Values>
auto FindValue(Values& values, const WidgetPropDscr& row)
{
    // Rows are compared by address, so the row must come from the widget's own table and not be a
    // copy. With "a" and then "b" kept for one row, the search from the back finds "b".
    return std::ranges::find(values.rbegin(), values.rend(), &row, &Values::value_type::first);
}

bool IsType(const WidgetPropDscr& row, std::string_view type)
{
    return row.prop.type == type;
}

// The text that a new value stands for: a pair may be given as a difference, behind "+=" or "-=".
std::string NewText(const WidgetPropDscr& row, const std::string& current, const std::string& value)
{
    // Attributes of other types keep a "+=" as ordinary text. In a pair, whatever stands before
    // the sign is ignored, and "+=" is looked for before "-=".
    std::string result = value;
    if (!IsType(row, nT2Ints))
        return result;
    if (const auto add = value.find("+="); add != std::string::npos)
        Dt2Ints::AddOffset(current, value.substr(add + 2), result);
    else if (const auto sub = value.find("-="); sub != std::string::npos)
        Dt2Ints::SubOffset(current, value.substr(sub + 2), result);
    return result;
}

} // namespace

WidgetBase::WidgetBase(const WidgetDscr& dscr, NamedObj* owner, const std::string& name)
    : m_dscr(dscr), m_name(name), m_owner(owner)
{
    LogFullName("\nwidget ->", *this, "<- created");
    // Without a factory there is no half: the widget still stores values, but IsCreated stays
    // false.
    if (pTheWidgetFactory)
        m_real = pTheWidgetFactory->CreateReal(dscr, this);
}

WidgetBase::~WidgetBase()
{
    if (m_callbackDepth)
        std::cout << "WidgetBase::~WidgetBase RECURSION ->" << GetReportName() << std::endl;
    if (m_awaitsDeletion)
        pTheWidgetFactory->Forget(this);
    if (m_parent)
        m_parent->Unlink(this);
    // The forms are ended while the widget and its half are still whole.
    SetSocket(nullptr);
    // Emptied before the half goes, so that callbacks raised by taking the window down find no
    // client to call.
    m_clients = {};
    // Taking the window down may still raise callbacks: the half goes while the other members stand.
    if (m_real && m_callbackDepth)
        m_real->Destroy(true);
    m_real.reset();
}

bool WidgetBase::PropSet(const std::string& name, const std::string& value)
{
    if (name == nVisible) {
        const bool wasVisible = m_visible;
        // Set before Activate is called, which refuses a widget that is not visible. Any value but
        // nYes hides.
        m_visible = value == nYes;
        if (m_visible && !wasVisible) {
            if (m_parent && !m_parent->IsCreated())
                return true; // comes with its dialog
            const auto alive = Alive();
            Activate();
            // Activating may delete this widget, and Show would then run on a dead object.
            if (!alive.expired())
                Show(false);
        } else if (!m_visible && wasVisible) {
            Unactivate();
        }
        return true;
    }
    if (const WidgetPropDscr* row = FindProp(name)) {
        if (IsType(*row, nTImageData))
            return false;
        // A difference is applied to the stored text, without asking the window for its present
        // value.
        const std::string text = NewText(*row, GetText(*row), value);
        // Stored even when it cannot be passed on now: BaseUpdateProps hands it over at the next
        // activation or when updates are enabled again.
        SetText(*row, text);
        if (m_updateEnabled && IsCreated())
            PropValSet(row->prop, text);
        else if (row->prop.Name() == nFlashState && text != nStateActive && text != nStateInactive)
            MakeLateWindow(); // what flashes keeps time with the others
        return true;
    }
    if (DoCommand(name, value))
        return true;
    LogUnknownSet(*this, name);
    return false;
}

bool WidgetBase::PropGet(const std::string& name, std::string& value)
{
    if (name == nVisible) {
        value = m_visible ? nYes : nNo;
        return true;
    }
    const WidgetPropDscr* row = FindProp(name);
    if (!row) {
        LogUnknown(*this, "PropGet() for", name);
        return false;
    }
    value = RefreshText(*row);
    // The mark depends on the widget's mode and not on the attribute asked for: whatever is read
    // from a widget with masked display counts as secret.
    if (const WidgetPropDscr* masked = FindProp(nDisplayPwMode); masked && GetText(*masked) != nNo)
        ValuePassing::GivesSecret();
    return true;
}

bool WidgetBase::PropSet(const std::string& name, const datacont* value)
{
    if (DbgLog().IsEnabled())
        DbgLog() << " WidgetBase::PropSet1->" << GetFullName() << " propname = " << name << endl;
    const WidgetPropDscr* row = FindProp(name);
    if (!row) {
        LogUnknownSet(*this, name);
        return false;
    }
    if (!IsType(*row, nTImageData))
        return false;
    MakeLateWindow();
    // Shared, so that an image being handed to the window in BaseUpdateProps survives if a new one
    // replaces it meanwhile.
    const auto image = value ? std::make_shared<const datacont>(*value) : nullptr;
    if (const auto stored = FindValue(m_images, *row); stored != m_images.rend())
        stored->second = image;
    else
        m_images.emplace_back(row, image);
    // A null image is stored, but an existing window is not told.
    if (image && m_updateEnabled && IsCreated())
        PropValSet(row->prop, image.get());
    return true;
}

bool WidgetBase::PropGet(const std::string& name, datacont* value)
{
    const WidgetPropDscr* row = FindProp(name);
    if (!row) {
        LogUnknown(*this, "PropGet() for", name);
        return false;
    }
    // The target must not be null: it is written even when no image is stored, and then gets an
    // empty one.
    const auto image = GetImage(*row);
    *value = image ? *image : datacont();
    if (IsCreated())
        PropValGet(row->prop, *value);
    return true;
}

void WidgetBase::QueryPropList(ListRdr<std::string>& list)
{
    list.clear();
    for (const WidgetPropDscr& row : m_dscr.props)
        if (row.prop.Name() != nVisible)
            list.push_back(row.prop.name);
}

std::string WidgetBase::QueryPropType(const std::string& name)
{
    if (name == nVisible)
        return PropVisible.type;
    const WidgetPropDscr* row = FindProp(name);
    return row ? row->prop.type : "";
}

std::string WidgetBase::QueryPropRange(const std::string& name)
{
    if (name == nVisible)
        return PropVisible.range;
    const WidgetPropDscr* row = FindProp(name);
    return row ? row->prop.range : "";
}

bool WidgetBase::PropExists(const std::string& name)
{
    return name == nVisible || FindProp(name);
}

bool WidgetBase::CommandExists(const std::string& name)
{
    return FindDef(m_dscr.comms, name);
}

bool WidgetBase::DoCommand(const std::string& name, const std::string& param)
{
    const CommDef* command = FindDef(m_dscr.comms, name);
    // Without a window the command is dropped and not kept for later, yet the answer is still
    // true, because the name is known.
    if (command && IsCreated())
        CommDo(*command, param);
    return command;
}

PropContainer* WidgetBase::FindSubContainer(const std::string&, std::string&, std::string&)
{
    return nullptr;
}

void WidgetBase::QueryCommList(ListRdr<std::string>& list)
{
    QueryDefs(m_dscr.comms, list);
    std::ranges::sort(list);
}

// Unknown names count as read-only, too.
bool WidgetBase::QueryPropReadonly(const std::string& name)
{
    return name == nVisible || !FindProp(name); // that one is no stored attribute, though it can be set
}

std::string WidgetBase::GetFullName() const
{
    return m_owner ? m_owner->GetFullName() + cComponentSep + m_name : m_name;
}

void WidgetBase::UpdateEnable(bool on)
{
    // First, so that a value that comes while all are handed over is not kept back.
    const bool wasEnabled = std::exchange(m_updateEnabled, on);
    // Only the change from off to on hands everything over. That catches up on the values that
    // PropSet stored but held back in between.
    if (on && !wasEnabled)
        UpdateProperties();
}

void WidgetBase::UpdateProperties()
{
    BaseUpdateProps();
}

void WidgetBase::GetProperties()
{
    // Reads the window's present values into the store, so that they are handed to the next window
    // when this one goes.
    for (const WidgetPropDscr& row : m_dscr.props)
        if (row.prop.Name() != nVisible)
            RefreshText(row);
}

void WidgetBase::GetChildren(bool, std::list<WidgetBase*>& list)
{
    list.push_back(this);
}

void WidgetBase::GetChildrenReverse(bool, std::list<WidgetBase*>& list)
{
    list.push_back(this);
}

WidgetBase* WidgetBase::FindWidget(const std::string& name)
{
    return name == m_name ? this : nullptr;
}

WidgetBase* WidgetBase::FindTopWidget(const void* window)
{
    return m_real && m_real->GetPointer() == window ? this : nullptr;
}

void WidgetBase::ToFront()
{
    // The native window and the parent's order of children are changed together, so that the two
    // agree.
    if (m_real)
        m_real->ToFront();
    if (m_parent)
        m_parent->ChildToFront(this);
    else
        ErrLog() << "WidgetBase::ToFront - no parent" << endl;
}

void WidgetBase::ToBack()
{
    if (m_real)
        m_real->ToBack();
    if (m_parent)
        m_parent->ChildToBack(this);
    else
        ErrLog() << "WidgetBase::ToBack - no parent" << endl;
}

std::string WidgetBase::GetParentName()
{
    if (m_parent)
        return m_parent->GetName();
    ErrLog() << "WidgetBase::GetParentName failed - no parent" << endl;
    return {};
}

void WidgetBase::Activate()
{
    Activate(Turn(*this, true));
}

void WidgetBase::Activate(const Turn& turn)
{
    // The parent's m_activating is above zero during its own OnActivate and while its attributes
    // are handed over. Calls that reach a child in that time are ignored here, as they are in
    // Unactivate, Show and Hide.
    if (IsParentActivating() || (m_parent && m_parent->m_isLeaving)) {
        DbgLog() << "!!! Base::Activate ->" << m_name << "<- ignored" << endl;
        return;
    }
    if (!m_visible) {
        DbgLog() << "!!! Base::Activate ->" << m_name << "<- not visible" << endl;
        return;
    }
    // From here on SetText overwrites values again instead of collecting them, and a later
    // MakeLateWindow returns at once.
    m_isLate = false;
    // A missing half is logged and the activation goes on, whereas a window that cannot be made
    // ends it.
    if (!m_real) {
        ErrLog() << "Base::Activate ->" << m_name << "<- failure - no real widget" << endl;
    } else if (!m_real->Create()) {
        ErrLog() << "Base::Activate ->" << m_name << "<- failure" << endl;
        return;
    }
    DbgLog() << "Base::Activate ->" << m_name << "<-" << endl;

    // Children see this count through IsParentActivating. It is given Alive because the calls
    // below may delete the widget that holds the counter.
    const CountedCall activating(m_activating, Alive());
    OnActivate();
    if (!turn.IsOver())
        BaseUpdateProps();
    // OnActivate or a value handed over may have ended this turn, after which the rest is skipped.
    if (turn.IsOver())
        return;
    if (!m_visible)
        DbgLog() << "!!! Base::AttachCallbacks ->" << m_name << "<- not visible" << endl;
    else if (m_real && !m_real->IsCreated())
        DbgLog() << "AttachCallbacks - Widget not created" << endl;
    UpdateTestMode();
}

void WidgetBase::Unactivate()
{
    Unactivate(Turn(*this, false));
}

void WidgetBase::Unactivate(const Turn& turn)
{
    if (IsParentActivating()) {
        DbgLog() << "!!! Base::Unactivate ->" << m_name << "<- ignored" << endl;
        return;
    }
    DbgLog() << "Base::UNactivate ->" << m_name << "<-" << endl;
    m_isLate = false;
    if (m_real && !m_real->IsCreated())
        DbgLog() << "DetachCallbacks - Widget " << m_name << " not created" << endl;
    OnUnactivate();
    if (turn.IsOver())
        return;
    // Must come before the window is destroyed: Realized then ignores the report that it is gone,
    // so the forms ended below are not deactivated a second time. It also makes the next
    // activation a fresh one.
    m_needsInit = true;
    if (m_socket) {
        LogFullName("Widget unactivated ", *this);
        m_socket->DeactivateAllPf(true);
    }
    // The forms may have ended the turn, so it is asked again. Inside a callback the depth is not
    // 0 and the window is destroyed later, because its event is still being handled.
    if (!turn.IsOver() && m_real)
        m_real->Destroy(m_callbackDepth != 0);
}

void WidgetBase::Show(bool)
{
    if (IsParentActivating()) {
        DbgLog() << "!!! WidgetBase::Show ->" << m_name << "<- ignored" << endl;
        return;
    }
    // Has to come before the half is shown, since it hides the window that it makes.
    MakeLateWindow();
    const auto alive = Alive();
    if (m_real)
        m_real->Show();
    if (!alive.expired())
        LogFullName("WidgetBase::Show ->", *this, "<-");
}

void WidgetBase::Hide(bool)
{
    if (IsParentActivating()) {
        DbgLog() << "!!! WidgetBase::Hide ->" << m_name << "<- ignored" << endl;
        return;
    }
    const auto alive = Alive();
    if (m_real)
        m_real->Hide();
    if (!alive.expired())
        LogFullName("WidgetBase::Hide ->", *this, "<-");
}

void WidgetBase::ActivateHidden()
{
    // Commands would be lost.
    if (m_dscr.comms.empty() && !IsParentActivating()) {
        // No window is made yet. Show, a new image or a flashing state makes it, and until then
        // SetText collects values through KeepForLater.
        m_isLate = true;
    } else {
        Activate();
        Hide(false);
    }
}

void WidgetBase::KeepForLater(const WidgetPropDscr& row, const std::string& text)
{
    // A value that changes all day long must not fill the memory. The last one is enough, but a window that
    // doesn't know a word keeps to the one before.
    const bool isWord = IsType(row, nTSelect) || IsType(row, nTIcon) || IsType(row, nTFont);
    // For a number, 1, 2, 3 leaves only 3. For a word, A, B, A leaves B, A: each different word
    // stands once, in the order of its last use.
    std::erase_if(m_texts, [&](const Text& before) {
        return before.first == &row && (!isWord || before.second == text);
    });
    m_texts.emplace_back(&row, text);
}

void WidgetBase::MakeLateWindow()
{
    if (!std::exchange(m_isLate, false))
        return;
    // Taken out first, so that the window starts with the class's initial values and gets the kept
    // ones in their order. If it knows A but not B, it still ends with A. The local list also
    // stays whole while PropSet fills m_texts anew.
    const auto missed = std::exchange(m_texts, {});
    Activate();
    Hide(false);
    for (const auto& [row, text] : missed)
        PropSet(row->prop.name, text);
}

void WidgetBase::Rearrange()
{
    if (m_real)
        m_real->Rearrange();
    LogFullName("Rearrange ->", *this, "<-");
}

Rect WidgetBase::GetCanvas()
{
    if (m_real)
        return m_real->GetCanvas();
    ErrLog() << "UNABLE TO GetCanvas !!!!" << endl;
    return {0, 0, 100, 100};
}

Rect WidgetBase::GetArea()
{
    // Read through PropGet, so the values of an existing window count. An attribute that the class
    // lacks is logged and leaves its part of the area as Rect makes it.
    Rect area;
    std::string text;
    if (PropGet(nDimension, text))
        area.SetDimString(text);
    if (PropGet(nPosition, text))
        area.SetPosString(text);
    return area;
}

Rect WidgetBase::GetAbsArea()
{
    Rect area;
    std::string text;
    if (PropGet(nDimension, text))
        area.SetDimString(text);
    if (m_real)
        area.pos = m_real->GetAbsPos();
    return area;
}

void WidgetBase::SetArea(const Rect& area)
{
    SetDim(area.dim);
    SetPos(area.pos);
}

void WidgetBase::SetDim(const Dim& dim)
{
    PropSet(nDimension, dim.GetString());
}

void WidgetBase::SetPos(const Point& pos)
{
    PropSet(nPosition, pos.GetString());
}

void WidgetBase::QueryCbList(ListRdr<std::string>& list)
{
    QueryDefs(m_dscr.callbacks, list);
}

const CbDef* WidgetBase::GetCbPtr(const std::string& name)
{
    if (const CbDef* callback = FindDef(m_dscr.callbacks, name))
        return callback;
    // Quiet callbacks can be found by name, though QueryCbList does not list them.
    if (const CbDef* callback = FindDef(m_dscr.quietCallbacks, name))
        return callback;
    if (m_dscr.callbacks.empty())
        DbgLog() << "GetCbPtr ->" << name << "<- from Widget ->" << m_name << "<-" << endl;
    return nullptr;
}

bool WidgetBase::AttachCbClient(StdCbBase* client, const std::string& name, bool atFront)
{
    if (!CbExists(name))
        return false;
    m_clients.Attach(client, name, atFront);
    return true;
}

void WidgetBase::DetachCbClient(StdCbBase* client)
{
    m_clients.Detach(client);
}

void WidgetBase::DetachCbClient(StdCbBase* client, const std::string& name)
{
    m_clients.Detach(client, name);
}

void WidgetBase::LocalCallback(const std::string& name)
{
    // While this count is above 0, Unactivate and the destructor have the window destroyed later
    // instead of at once.
    const CountedCall call(m_callbackDepth, Alive());
    // These two steer the forms only; neither the event logger nor the clients hear of them.
    if (name == nCBRealized || name == nCBUnrealized) {
        Realized(name == nCBRealized);
        return;
    }
    if (DbgLog().IsEnabled())
        DbgLog() << "Widget " << GetReportName() << " sends " << name << endl;
    if (!m_clients.WasWanted(name))
        return;
    const std::string event = name; // may belong to an object that a client deletes
    if (pTheEventLogger)
        pTheEventLogger->TriggerEvt(GetReportName(), event);
    // The event logger may have led to the deletion of this widget, and m_clients with it.
    if (!call.OwnerGone())
        m_clients.Trigger(GetFullName(), event, true);
}

void WidgetBase::Realized(bool shown)
{
    if (shown && m_isLeaving)
        return;
    // Cleared before the forms are told: one of them may unactivate this widget.
    const bool fresh = m_needsInit;
    if (shown)
        m_needsInit = false;
    if (!m_socket)
        return;
    // After Unactivate, the first report of being shown activates the forms with true. If the
    // window is then hidden and shown again without an Unactivate, they get DeactivateAllPf(false)
    // and ActivateAllPf(false).
    if (shown) {
        LogFullName("Widget realized ", *this);
        m_socket->ActivateAllPf(fresh);
    } else if (!fresh) {
        LogFullName("Widget unrealized ", *this);
        m_socket->DeactivateAllPf(false);
    }
}

void WidgetBase::SetSocket(std::unique_ptr<WidgetPfSocket> socket)
{
    // The old socket is told before it is destroyed, also when null takes its place, as in the
    // destructor.
    if (m_socket)
        m_socket->OnTerm();
    m_socket = std::move(socket);
}

void WidgetBase::CommDo(const CommDef& command, const std::string& param)
{
    if (command.run)
        command.run(*this, param);
    else if (m_real)
        m_real->CommDo(command, param);
}

void WidgetBase::PropValSet(const PropDef& prop, const datacont* value)
{
    if (m_real)
        m_real->PropValSet(prop, value);
}

void WidgetBase::PropValSet(const PropDef& prop, const std::string& value)
{
    if (m_real)
        m_real->PropValSet(prop, value);
}

void WidgetBase::PropValGet(const PropDef& prop, datacont& value)
{
    if (m_real)
        m_real->PropValGet(prop, value);
}

bool WidgetBase::PropValGet(const PropDef& prop, std::string& value)
{
    return !m_real || m_real->PropValGet(prop, value);
}

void WidgetBase::BaseUpdateProps()
{
    const auto alive = Alive();
    OnRefreshChange(false);
    if (m_real)
        m_real->OnRefreshChange(false);
    // In the table's order, by name: composite widgets rely on it.
    for (const WidgetPropDscr& row : m_dscr.props) {
        // Asked for each row, since a value handed over may take the window down. The remaining
        // values stay stored for the next one.
        if (row.prop.Name() == nVisible || !IsCreated())
            continue;
        if (!IsType(row, nTImageData))
            PropValSet(row.prop, GetText(row));
        else if (const auto image = GetImage(row))
            PropValSet(row.prop, image.get());
        // The widget is gone and the table loop must end here, without the closing
        // OnRefreshChange(true).
        if (alive.expired())
            return;
    }
    OnRefreshChange(true);
    if (m_real)
        m_real->OnRefreshChange(true);
}

bool WidgetBase::IsCreated() const
{
    return m_real && m_real->IsCreated();
}

const WidgetPropDscr* WidgetBase::FindProp(std::string_view name) const
{
    const auto nameOf = [](const WidgetPropDscr& row) { return row.prop.Name(); };
    // The binary search needs the ascending order that PropTable makes; in an unsorted table names
    // would be missed. It stops at the first name not below the one sought, so looking for B among
    // A and C lands on C, hence the comparison that follows.
    const auto found = std::ranges::lower_bound(m_dscr.props, name, {}, nameOf);
    return found != m_dscr.props.end() && found->prop.Name() == name ? &*found : nullptr;
}

std::string WidgetBase::GetText(const WidgetPropDscr& row) const
{
    const auto found = FindValue(m_texts, row);
    return found == m_texts.rend() ? row.value : found->second;
}

void WidgetBase::SetText(const WidgetPropDscr& row, const std::string& text)
{
    // A value equal to the initial one takes no entry unless one exists already. With "1" at
    // first, setting "1" stores nothing, but setting "2" and then "1" must overwrite the "2".
    if (m_isLate)
        KeepForLater(row, text);
    else if (const auto found = FindValue(m_texts, row); found != m_texts.rend())
        found->second = text;
    else if (text != row.value)
        m_texts.emplace_back(&row, text);
}

std::string WidgetBase::RefreshText(const WidgetPropDscr& row)
{
    std::string text = GetText(row);
    // The window may replace the text. If PropValGet answers false, the caller still gets that
    // text, but the stored one stays as it was.
    if (IsCreated() && !IsType(row, nTImageData) && PropValGet(row.prop, text))
        SetText(row, text);
    return text;
}

std::shared_ptr<const datacont> WidgetBase::GetImage(const WidgetPropDscr& row) const
{
    const auto found = FindValue(m_images, row);
    // Null stands both for an image never set and for one set to null.
    return found == m_images.rend() ? nullptr : found->second;
}

void WidgetBase::SetParentWidget(WidgetContainer* container)
{
    m_parent = container;
    // Kept in step with m_parent, also on removal, so that the half does not point to that of a
    // container it has left.
    if (m_real)
        m_real->parent = container ? container->GetReal() : nullptr;
}

bool WidgetBase::IsParentActivating() const
{
    return m_parent && m_parent->m_activating;
}
