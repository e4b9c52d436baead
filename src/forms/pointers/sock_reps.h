#pragma once

#include <functional>
#include <list>
#include <string>
#include <string_view>
#include <vector>

#include "pf/socket_holder.h"

// The widgets of a pointer form that have values of their own.
class SockReps
{
public:
    using Values = std::vector<std::string>;

    explicit SockReps(PfBase* form) : m_form(form) {}

    // An unknown name is an error line of the caller, and nothing is added.
    void Add(const std::string& socket, const Values& values, std::string_view caller);
    // Null for any other socket. One that was added twice has its first values.
    const Values* Find(const PfSocketIf* socket) const;

    // Whether it is one of them, and another is on the screen.
    bool IsOneOfSeveral(const PfSocketIf* socket) const;

    void ForEach(const std::function<void(SocketHolder&)>& call);
    void Enable(bool on);

private:
    struct SockRep
    {
        explicit SockRep(PfBase* form) : socket(form) {}

        SocketHolder socket;
        Values values;
    };

    PfBase* const m_form;
    std::list<SockRep> m_reps;
};
