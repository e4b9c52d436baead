#pragma once

#include <algorithm>
#include <array>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>

#include "foundation/logger.h"
#include "platform/real_widget_impl.h"
#include "widget/widget_props.h"

// The frame of all platform halves. A half is a class of native windows with a description of what its
// attributes and commands do there; xopContainer.cpp shows a short one.
//
// The window's constructor takes the parent window and an XopOwner, which it keeps to report callbacks. The
// frame gives the new window its place and size, and then all attributes in the order of their names.

// What the window does with a text: the value of an attribute, the parameter of a command.
template <class Window>
struct XopSetter
{
    std::string_view name;
    void (*set)(Window& window, const std::string& text);
};

// What the window does with an attribute that is no text, such as an image. An empty one takes it away.
template <class Window>
struct XopDataSetter
{
    std::string_view name;
    void (*set)(Window& window, const datacont* data);
};

// Replaces the stored text of an attribute by the present one. False: for the asker only, not to be stored.
template <class Window>
struct XopGetter
{
    std::string_view name;
    bool (*get)(Window& window, std::string& text);
};

// Tables of rows that several windows share are put together with those of one window.
template <class Row, std::size_t m, std::size_t n>
constexpr std::array<Row, m + n> Joined(const std::array<Row, m>& first, const std::array<Row, n>& second)
{
    std::array<Row, m + n> all{};
    std::ranges::copy(first, all.begin());
    std::ranges::copy(second, all.begin() + m);
    return all;
}

template <class Window>
struct XopDscr
{
    const char* name; // "XopLabel", for the error log
    std::span<const XopSetter<Window>> props = {};
    std::span<const XopSetter<Window>> comms = {};
    std::span<const XopGetter<Window>> answers = {};
    std::span<const XopDataSetter<Window>> data = {};
};

// Optional members of the window that the frame uses:
//   void SetRefreshEnabled(bool)  false before all attributes arrive, true after
//   WidgetEvtGen m_press          gets "AN_TIMER_ENABLE", "AN_ACTION_DISPLAY" and "AN_LONGPRESSED_TIME"
//
// The rows speak to the window, or to a half of its own class that keeps something beyond its windows.
template <class Window, class Receiver = Window>
class Xop : public RealWidgetImpl
{
public:
    Xop(WidgetBase* widget, const XopDscr<Receiver>& dscr) : RealWidgetImpl(widget), m_dscr(dscr) {}

    void OnRefreshChange(bool on) override
    {
        if constexpr (requires(Window & window) { window.SetRefreshEnabled(on); })
            if (Window* window = GetWindow())
                window->SetRefreshEnabled(on);
    }

    void CommDo(const CommDef& command, const std::string& param) override
    {
        if (const auto* row = Find(m_dscr.comms, command.name))
            row->set(GetReceiver(), param);
    }

    // The frame sizes and moves the window before the window's own row hears of it. "AN_FCOLOR" is the
    // background colour of a window without a row for it.
    void PropValSet(const PropDef& prop, const std::string& value) override
    {
        const auto* row = Find(m_dscr.props, prop.name);
        if (!row || !(prop == PropFillColor))
            RealWidgetImpl::PropValSet(prop, value);
        if (row)
            row->set(GetReceiver(), value);
        else if constexpr (requires(Window & window) { window.m_press.Set(prop, value); })
            if (Window* window = GetWindow())
                window->m_press.Set(prop, value);
    }

    void PropValSet(const PropDef& prop, const datacont* value) override
    {
        if (const auto* row = Find(m_dscr.data, prop.name))
            row->set(GetReceiver(), value);
    }

    using RealWidgetImpl::PropValGet;
    bool PropValGet(const PropDef& prop, std::string& value) override
    {
        const auto* row = Find(m_dscr.answers, prop.name);
        return row ? row->get(GetReceiver(), value) : true;
    }

protected:
    bool OnCreate() override
    {
        wxWindow* parentWindow = parent ? parent->GetPointer() : nullptr;
        if (!parentWindow) {
            ErrLog() << m_dscr.name << "::OnCreate() failed - parent == NULL" << endl;
            return false;
        }
        nativeWindow = new Window(parentWindow, XopOwner(*this));
        return true;
    }

    // Null while there is none.
    Window* GetWindow() const { return static_cast<Window*>(nativeWindow.get()); }

private:
    Receiver& GetReceiver()
    {
        if constexpr (std::is_same_v<Window, Receiver>)
            return *GetWindow();
        else
            return static_cast<Receiver&>(*this);
    }

    // Null also while there is no window.
    template <class Row>
    const Row* Find(std::span<const Row> rows, std::string_view name) const
    {
        const auto row = std::ranges::find(rows, name, &Row::name);
        return nativeWindow && row != rows.end() ? &*row : nullptr;
    }

    const XopDscr<Receiver>& m_dscr;
};
