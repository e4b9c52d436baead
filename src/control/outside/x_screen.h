#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include <xcb/xcb.h>

// A connection to the X server for work on the windows of other programs. Any of them may have gone when a
// request arrives: here that is an answer like others, while on the toolkit's connection it would end the
// whole process.
class XScreen
{
public:
    using Numbers = std::vector<std::uint32_t>;

    XScreen();
    ~XScreen();
    XScreen(const XScreen&) = delete;
    XScreen& operator=(const XScreen&) = delete;

    bool HasManager(); // that decides about the place of windows

    // The topmost window of any program for which the test is true; 0: none. Windows that can't be seen are
    // left out, those that are only hidden aren't.
    xcb_window_t FindClient(const std::function<bool(xcb_window_t window)>& test, bool onScreenOnly);
    bool IsAbove(xcb_window_t window, xcb_window_t other); // both without a window manager's frame

    // Properties. A window that has none of that name, or has gone, gives nothing.
    std::string GetText(xcb_window_t window, const char* property);
    Numbers GetNumbers(xcb_window_t window, const char* property);
    std::uint32_t GetNumber(xcb_window_t window, const char* property);
    void SetTransientFor(xcb_window_t window, xcb_window_t other); // 0: for none

    void Map(xcb_window_t window);
    void Withdraw(xcb_window_t window);
    void Unmap(xcb_window_t window);
    void Configure(xcb_window_t window, std::uint16_t mask, const Numbers& values);
    void Focus(xcb_window_t window);
    void Send(xcb_window_t window, const char* type, const Numbers& data);
    void AskManager(xcb_window_t window, const char* type, const Numbers& data);
    xcb_atom_t Atom(const char* name);

    void Watch(xcb_window_t window);
    std::vector<xcb_window_t> TakeDestroyed(); // of those watched, since the last call

private:
    struct Client
    {
        xcb_window_t window;
        bool isOnScreen;
    };

    void AddClients(xcb_window_t parent, int depth, std::vector<Client>& clients);
    Numbers ChildrenOf(xcb_window_t parent); // the lowest first
    std::string GetBytes(xcb_window_t window, const char* property, int format);
    void SendEvent(xcb_window_t to, std::uint32_t mask, const void* event, std::size_t size);
    void SendMessage(xcb_window_t to, std::uint32_t mask, xcb_window_t window, const char* type,
                     const Numbers& data);
    void Finish(xcb_void_cookie_t request);

    xcb_connection_t* m_connection;
    xcb_window_t m_root = 0; // 0: there is no screen
    std::map<std::string, xcb_atom_t> m_atoms;
};
