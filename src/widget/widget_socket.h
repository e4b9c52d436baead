/*
 * Declares the adapter between the socket interface and a widget: requests go in through the
 * overrides, events come out through the private handler.
 */
#pragma once

#include <string>

#include "pf/pfsocket.h"

class WidgetBase;

// The socket through which presentation forms and controls drive a widget. The widget owns it.
class WidgetPfSocket : public PfSocket
{
public:
    // The widget must not be null, and must still be able to detach callbacks when the socket is
    // destroyed.
    explicit WidgetPfSocket(WidgetBase* widget);
    ~WidgetPfSocket() override;

    bool SetValue(const std::string& name, const std::string& value) override;
    bool GetValue(const std::string& name, std::string& value) override;
    bool SetValue(const std::string& name, const datacont* value) override;
    bool GetValue(const std::string& name, datacont* value) override;
    bool PropExists(const std::string& name) override;
    void UpdateCtrl(int state) override; // 1 lets values through, anything else holds them back
    void Enable() override;
    void Disable() override;
    bool IsDialogOpen() override;
    std::string GetFullName() override;
    std::string GetShortName() override;
    PfSocketIf* GetChildSocket(const std::string& name) override;

    void ActivateCallback(const std::string& event) override;
    void DeactivateCallback(const std::string& event) override;
    bool CbExists(const std::string& event) override;

private:
    void OnWidgetEvent(const std::string& source, const std::string& event);

    WidgetBase* m_widget;
    // Bound to OnWidgetEvent of this very object. The widget is given its address, so the socket
    // has to stay where it was made.
    CbTo<WidgetPfSocket> m_cbClient;
};
