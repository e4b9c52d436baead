/*
 * Takes a control's place in tests. Attributes live in values, which PropSet fills and the other
 * attribute methods read; replies to Ask come from answers, which the test fills itself. Setting
 * and asking are told, reading is not.
 */
#ifndef TEST_CONTROL_H
#define TEST_CONTROL_H

#include "control/control_base.h"
#include "support/protocol.h"

#include <map>
#include <string>

// A control that tells the protocol its calls. It keeps the attributes that are set, answers a question with
// the answer of that name, and raises every event whose name begins with "EV_".
class TestControl : public CtrlBase
{
public:
    using CtrlBase::CtrlBase;

    void Raise(const std::string& event) { LocalCallback(GetFullName(), event); }

    using CtrlBase::PropGet;
    using CtrlBase::PropSet;
    bool PropSet(const std::string& attribute, const std::string& value) override
    {
        Protocol::Add(name + '.' + attribute + '=' + value);
        // Any name is accepted, and from here on the attribute exists.
        values[attribute] = value;
        return true;
    }
    bool PropGet(const std::string& attribute, std::string& value) override
    {
        // Checked first because the lookup below would otherwise create the attribute. When it is
        // unknown, value stays untouched.
        if (!PropExists(attribute))
            return false;
        value = values[attribute];
        return true;
    }
    void QueryPropList(ListRdr<std::string>& list) override
    {
        list.clear();
        // Names only, in the map's sorted order.
        for (const auto& [attribute, value] : values)
            list.push_back(attribute);
    }
    bool PropExists(const std::string& attribute) override { return values.contains(attribute); }
    bool CbExists(const std::string& event) override { return event.starts_with("EV_"); }
    void InitComplete() override { Protocol::Add(name + ".InitComplete"); }
    void Update() override { Protocol::Add(name + ".Update"); }
    bool Ask(const std::string& question, const std::string& argument, std::string& answer) override
    {
        // Told before the lookup, so a question without an answer shows as well.
        Protocol::Add(name + ".Ask " + question + ' ' + argument);
        const auto found = answers.find(question);
        if (found == answers.end())
            return false;
        answer = found->second;
        return true;
    }

    std::map<std::string, std::string> values;
    std::map<std::string, std::string> answers; // "Q_ACCESS": "1,0"
};

#endif
