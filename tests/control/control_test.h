#ifndef CONTROL_TEST_H
#define CONTROL_TEST_H

#include "control/control_base.h"
#include "support/log_catcher.h"
#include "support/protocol.h"
#include "support/test_ctrl_runtime.h"
#include "support/test_socket.h"

#include <gtest/gtest.h>

#include <memory>
#include <sstream>
#include <string>

// Controls on a run-time that the test fills.
class ControlTest : public testing::Test
{
protected:
    // The control of a section of "dialog/kav.stg", whose lines are "key = value".
    template <class Control>
    std::unique_ptr<Control> Make(const std::string& section)
    {
        auto control = std::make_unique<Control>(&runtime, &m_owner, "control");
        std::istringstream lines(section);
        for (std::string line; std::getline(lines, line);)
            if (const auto sign = line.find(" = "); sign != std::string::npos)
                control->PropSet(line.substr(0, sign), line.substr(sign + 3));
        control->InitComplete();
        return control;
    }

    // Tells the protocol an event of a control.
    void Listen(CtrlBase& control, const std::string& event)
    {
        EXPECT_TRUE(control.AttachCbClient(&m_listener, event, false));
    }

    static std::string Get(PropContainer& control, const std::string& name)
    {
        std::string value = "unchanged";
        return control.PropGet(name, value) ? value : "refused";
    }

    Protocol told;
    TestCtrlRuntime runtime;

private:
    void OnEvent(const std::string& source, const std::string& event) { Protocol::Add(source + '.' + event); }

    NamedObj m_owner{nullptr, "panel"};
    CbTo<ControlTest> m_listener{this, &ControlTest::OnEvent};
};

#endif
