#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "pf/pfsocket.h"

class AppIf;

// Widgets that every keyboard dialog has.
inline constexpr char nOkWidget[] = "Ok";
inline constexpr char nCancelWidget[] = "Cancel";
inline constexpr char nValueWidget[] = "Value";
inline constexpr char nHeadlineWidget[] = "Headline";
inline constexpr char nIconWidget[] = "Icon";

// The socket of a dialog in which the operator makes an entry. A presentation form opens the dialog through
// it and sets it up, hears "EV_OK" or "EV_CANCEL", reads the entry and closes the dialog. The application
// owns the socket.
class KeybdBase : public PfSocket
{
public:
    ~KeybdBase() override;
    using PfSocket::Alive;

    using PfSocket::GetValue;
    using PfSocket::SetValue;
    bool SetValue(const std::string& key, const std::string& value) override; // accepts unknown keys
    // "AN_VISIBLE": whether the dialog is open, also while its application is hidden. Opening tells nothing
    // about that, and the state machine may have closed it since.
    bool GetValue(const std::string& key, std::string& value) override;
    bool PropExists(const std::string& name) override;
    void Enable() override {}
    void Disable() override {}

    void ActivateCallback(const std::string& event) override;
    void DeactivateCallback(const std::string& event) override;
    bool CbExists(const std::string& event) override;

    // Before the dialog leaves the screen and after it: what was set for one entry ends, but not what is set
    // for the next one meanwhile. The application calls them as well: the state machine may close the dialog.
    virtual void DialogClosing();
    void DialogClosed() { RestorePlan(true); }

protected:
    // The class name begins the log lines.
    KeybdBase(const char* className, AppIf* app, const std::string& dialog);

    virtual bool Open();
    bool Close();
    bool IsOpen() const;
    virtual bool Init(const std::string& list) = 0;                               // "CN_KBD_INIT"
    virtual void Set(const std::string& /*key*/, const std::string& /*value*/) {} // what only some have
    virtual std::string NoIcon(const std::string& /*name*/)
    {
        return {};
    } // shown when no widget has this name
    virtual std::string_view Loggable(std::string_view /*key*/, std::string_view value) { return value; }
    virtual void WidgetCb(const std::string& widget, const std::string& event);

    void AttachWidget(const char* widget, const char* event); // until the socket goes
    std::string WidgetPath(const char* widget) const;
    void SetWidget(const char* widget, const char* attribute, const std::string& value);
    bool GetWidget(const char* widget, const char* attribute, std::string& value);
    // The value of the dialog's plan, or the standard if the plan has none: it holds again after the entry.
    std::string RememberPlan(const char* widget, const char* attribute, const char* standard);
    void SetForEntry(const char* widget, const char* attribute, const std::string& value,
                     const char* standard);
    void RestorePlan(bool isClosing); // after an entry that is closing, or one whose dialog never opened
    void HideHeadline();              // and the icon
    void ForgetHeadline();
    AppIf* GetApp() const { return m_app; }

private:
    void SetHeadline(const std::string& nameOrText);
    void SetIcon(const std::string& name);
    void ShowHeadline();

    const char* const m_className;
    AppIf* const m_app;
    const std::string m_dialog;
    const std::string m_fullName; // of the dialog
    CbTo<KeybdBase> m_cb{this, &KeybdBase::WidgetCb};
    std::vector<std::string> m_events; // those that m_cb is attached to
    std::string m_headline;            // both as DtAutoMbText reads them
    std::string m_headlineDetail;

    struct Planned
    {
        std::string value;
        bool isClosing = false;
    };
    std::map<std::string, Planned> m_planned; // by path: what an entry has changed
};
