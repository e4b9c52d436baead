#ifndef FORM_TEST_H
#define FORM_TEST_H

#include "pf/pf_base.h"
#include "pf/rule_fact.h"
#include "support/protocol.h"
#include "support/test_runtime.h"
#include "support/test_socket.h"
#include "zeq/kernel.h"
#include "zeq/machine.h"

#include <gtest/gtest.h>

#include <memory>
#include <sstream>
#include <string>

// Presentation forms on the simulated machine.
class FormTest : public testing::Test
{
protected:
    // The form of a section of "dialog/pf.stg", whose lines are "key = value".
    template <class Form>
    std::unique_ptr<Form> Make(const std::string& section, const std::string& name = "form")
    {
        auto form = std::make_unique<Form>(&runtime, nullptr, name);
        std::istringstream lines(section);
        for (std::string line; std::getline(lines, line);)
            if (const auto sign = line.find(" = "); sign != std::string::npos)
                form->SetAttr(line.substr(0, sign), line.substr(sign + 3));
        form->ConfigEnd();
        return form;
    }

    // What the forms have asked of the machine since the last call, but for the opening and closing of the
    // flow of data.
    std::string Requests()
    {
        zeq::advance(0);
        std::string all;
        for (const std::string& request : zeq::requests())
            if (!request.ends_with(" register") && !request.ends_with(" release") &&
                request.find(" suppress") == std::string::npos)
                all += request + ';';
        return all;
    }

    // What widgets, keyboards and listeners were told since the last call, while the machine had time to
    // answer. Of that, the calls that hold this text.
    std::string Told(const std::string& part = "")
    {
        zeq::advance(0);
        return told.Take(part);
    }

    // Tells the protocol an event of a form.
    void Listen(PfBase& form, const std::string& event) { form.AttachCbClient(&m_listener, event, false); }

    void SetRights(const std::string& area, int read, int write, PfBase& form)
    {
        runtime.rights[area] = {read, write};
        form.Update(kUpdateAccLevel);
    }

    Protocol told;
    TestRuntime runtime;

private:
    struct Services
    {
        Services()
        {
            zeq::machine("reset");
            RuleFactory::ClassInit();
        }
        ~Services()
        {
            RuleFactory::ClassDeinit();
            zeq::machine("reset");
        }
    };
    void OnEvent(const std::string& source, const std::string& event) { Protocol::Add(source + '.' + event); }

    Services m_services;
    CbTo<FormTest> m_listener{this, &FormTest::OnEvent};
};

#endif
