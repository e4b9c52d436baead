#include "control/outside/x_screen.h"

#include "foundation/logger.h"

#include <algorithm>
#include <cstdlib>
#include <cstring>
#include <memory>
#include <ranges>

namespace {

// A window manager puts a program's window into frames of its own.
constexpr int kFrames = 2;
constexpr std::uint32_t kToManager =
    XCB_EVENT_MASK_SUBSTRUCTURE_NOTIFY | XCB_EVENT_MASK_SUBSTRUCTURE_REDIRECT;

// What the connection hands over was allocated for us.
template <class Object>
std::unique_ptr<Object, decltype(&std::free)> Own(Object* object)
{
    return {object, &std::free};
}

} // namespace

XScreen::XScreen()
{
    int number = 0;
    m_connection = xcb_connect(nullptr, &number);
    if (xcb_connection_has_error(m_connection)) {
        ErrLog() << "XScreen::XScreen() failure - no connection to the screen" << endl;
        return;
    }
    xcb_screen_iterator_t screen = xcb_setup_roots_iterator(xcb_get_setup(m_connection));
    while (number-- > 0 && screen.rem > 1)
        xcb_screen_next(&screen);
    m_root = screen.data->root;
}

XScreen::~XScreen()
{
    xcb_disconnect(m_connection);
}

bool XScreen::HasManager()
{
    // One that has crashed leaves its mark at the root, but not at its window.
    constexpr char kMark[] = "_NET_SUPPORTING_WM_CHECK";
    const std::uint32_t manager = GetNumber(m_root, kMark);
    return manager && GetNumber(manager, kMark) == manager;
}

xcb_window_t XScreen::FindClient(const std::function<bool(xcb_window_t)>& test, bool onScreenOnly)
{
    std::vector<Client> clients;
    AddClients(m_root, 0, clients);
    for (const bool onScreen : {true, false}) {
        for (const Client& client : clients)
            if (client.isOnScreen == onScreen && test(client.window))
                return client.window;
        if (onScreenOnly)
            break;
    }
    return 0;
}

void XScreen::AddClients(xcb_window_t parent, int depth, std::vector<Client>& clients)
{
    for (const xcb_window_t window : ChildrenOf(parent) | std::views::reverse) {
        const auto attributes = Own(xcb_get_window_attributes_reply(
            m_connection, xcb_get_window_attributes(m_connection, window), nullptr));
        if (!attributes || attributes->_class == XCB_WINDOW_CLASS_INPUT_ONLY)
            continue;
        if (!GetText(window, "WM_CLASS").empty())
            clients.push_back({window, attributes->map_state == XCB_MAP_STATE_VIEWABLE});
        if (depth < kFrames)
            AddClients(window, depth + 1, clients);
    }
}

XScreen::Numbers XScreen::ChildrenOf(xcb_window_t parent)
{
    const auto tree = Own(xcb_query_tree_reply(m_connection, xcb_query_tree(m_connection, parent), nullptr));
    if (!tree)
        return {};
    const xcb_window_t* const first = xcb_query_tree_children(tree.get());
    return {first, first + xcb_query_tree_children_length(tree.get())};
}

bool XScreen::IsAbove(xcb_window_t window, xcb_window_t other)
{
    const Numbers windows = ChildrenOf(m_root);
    return std::ranges::find(windows, window) > std::ranges::find(windows, other);
}

std::string XScreen::GetBytes(xcb_window_t window, const char* property, int format)
{
    constexpr std::uint32_t kLongest = 16384; // in units of four bytes
    const auto reply = Own(xcb_get_property_reply(
        m_connection,
        xcb_get_property(m_connection, false, window, Atom(property), XCB_GET_PROPERTY_TYPE_ANY, 0, kLongest),
        nullptr));
    if (!reply || reply->format != format)
        return {};
    return {static_cast<const char*>(xcb_get_property_value(reply.get())),
            static_cast<std::size_t>(xcb_get_property_value_length(reply.get()))};
}

std::string XScreen::GetText(xcb_window_t window, const char* property)
{
    return GetBytes(window, property, 8);
}

XScreen::Numbers XScreen::GetNumbers(xcb_window_t window, const char* property)
{
    const std::string bytes = GetBytes(window, property, 32);
    Numbers numbers(bytes.size() / sizeof(std::uint32_t));
    if (!numbers.empty())
        std::memcpy(numbers.data(), bytes.data(), numbers.size() * sizeof(std::uint32_t));
    return numbers;
}

std::uint32_t XScreen::GetNumber(xcb_window_t window, const char* property)
{
    const Numbers numbers = GetNumbers(window, property);
    return numbers.empty() ? 0 : numbers.front();
}

void XScreen::SetTransientFor(xcb_window_t window, xcb_window_t other)
{
    if (other)
        Finish(xcb_change_property_checked(m_connection, XCB_PROP_MODE_REPLACE, window,
                                           XCB_ATOM_WM_TRANSIENT_FOR, XCB_ATOM_WINDOW, 32, 1, &other));
    else
        Finish(xcb_delete_property_checked(m_connection, window, XCB_ATOM_WM_TRANSIENT_FOR));
}

void XScreen::Map(xcb_window_t window)
{
    Finish(xcb_map_window_checked(m_connection, window));
}

void XScreen::Unmap(xcb_window_t window)
{
    Finish(xcb_unmap_window_checked(m_connection, window));
}

// The event tells a window manager also when the window was out of sight already, as an icon. The mark keeps
// it from choosing a new place when the window comes back.
void XScreen::Withdraw(xcb_window_t window)
{
    constexpr std::uint32_t kPlaceIsWanted = 1;
    constexpr std::size_t kLength = 18;
    Numbers hints = GetNumbers(window, "WM_NORMAL_HINTS");
    hints.resize(kLength);
    hints.front() |= kPlaceIsWanted;
    Finish(xcb_change_property_checked(m_connection, XCB_PROP_MODE_REPLACE, window, XCB_ATOM_WM_NORMAL_HINTS,
                                       XCB_ATOM_WM_SIZE_HINTS, 32, kLength, hints.data()));
    Unmap(window);
    xcb_unmap_notify_event_t event{};
    event.response_type = XCB_UNMAP_NOTIFY;
    event.event = m_root;
    event.window = window;
    SendEvent(m_root, kToManager, &event, sizeof event);
}

void XScreen::Configure(xcb_window_t window, std::uint16_t mask, const Numbers& values)
{
    Finish(xcb_configure_window_checked(m_connection, window, mask, values.data()));
}

void XScreen::Focus(xcb_window_t window)
{
    Finish(xcb_set_input_focus_checked(m_connection, XCB_INPUT_FOCUS_POINTER_ROOT, window, XCB_CURRENT_TIME));
}

void XScreen::Send(xcb_window_t window, const char* type, const Numbers& data)
{
    SendMessage(window, XCB_EVENT_MASK_NO_EVENT, window, type, data);
}

void XScreen::AskManager(xcb_window_t window, const char* type, const Numbers& data)
{
    SendMessage(m_root, kToManager, window, type, data);
}

void XScreen::SendMessage(xcb_window_t to, std::uint32_t mask, xcb_window_t window, const char* type,
                          const Numbers& data)
{
    xcb_client_message_event_t event{};
    event.response_type = XCB_CLIENT_MESSAGE;
    event.format = 32;
    event.window = window;
    event.type = Atom(type);
    std::ranges::copy(data | std::views::take(5), event.data.data32);
    SendEvent(to, mask, &event, sizeof event);
}

void XScreen::SendEvent(xcb_window_t to, std::uint32_t mask, const void* event, std::size_t size)
{
    char bytes[32] = {}; // so long is every event on its way
    std::memcpy(bytes, event, size);
    Finish(xcb_send_event_checked(m_connection, false, to, mask, bytes));
}

xcb_atom_t XScreen::Atom(const char* name)
{
    const auto [atom, isNew] = m_atoms.try_emplace(name, xcb_atom_t{XCB_ATOM_NONE});
    if (!isNew)
        return atom->second;
    const auto length = static_cast<std::uint16_t>(std::strlen(name));
    const auto request = xcb_intern_atom(m_connection, false, length, name);
    if (const auto reply = Own(xcb_intern_atom_reply(m_connection, request, nullptr)))
        atom->second = reply->atom;
    return atom->second;
}

void XScreen::Watch(xcb_window_t window)
{
    const std::uint32_t events = XCB_EVENT_MASK_STRUCTURE_NOTIFY;
    Finish(xcb_change_window_attributes_checked(m_connection, window, XCB_CW_EVENT_MASK, &events));
}

std::vector<xcb_window_t> XScreen::TakeDestroyed()
{
    std::vector<xcb_window_t> windows;
    while (const auto event = Own(xcb_poll_for_event(m_connection)))
        if ((event->response_type & 0x7f) == XCB_DESTROY_NOTIFY)
            windows.push_back(reinterpret_cast<const xcb_destroy_notify_event_t*>(event.get())->window);
    return windows;
}

// Waits until the server has dealt with the request. An error only says that the window has gone.
void XScreen::Finish(xcb_void_cookie_t request)
{
    Own(xcb_request_check(m_connection, request));
}
