#ifndef PROTOCOL_H
#define PROTOCOL_H

#include <sstream>
#include <string>
#include <utility>

// Catches what the doubles are told while it lives, all of them in one order, each call with a ";" behind it:
//     Protocol told;
//     ...
//     EXPECT_EQ(told.Take(), "field.Enable;field.AN_TEXT=5;");
class Protocol
{
public:
    Protocol() : m_before(std::exchange(s_current, this)) {}
    ~Protocol() { s_current = m_before; }
    Protocol(const Protocol&) = delete;
    Protocol& operator=(const Protocol&) = delete;

    // What was told since the last call.
    std::string Take() { return std::exchange(m_text, {}); }

    // Of that, the calls that hold this text.
    std::string Take(const std::string& part)
    {
        std::istringstream calls(Take());
        std::string taken;
        for (std::string call; std::getline(calls, call, ';');)
            if (call.find(part) != std::string::npos)
                taken += call + ';';
        return taken;
    }

    static void Add(const std::string& call)
    {
        if (s_current)
            s_current->m_text += call + ';';
    }

private:
    static inline Protocol* s_current = nullptr;

    std::string m_text;
    Protocol* m_before;
};

#endif
