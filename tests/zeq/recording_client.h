#pragma once

#include "zeq/client.h"
#include "zeq/kernel.h"
#include "zeq/machine.h"

#include <algorithm>
#include <cstddef>
#include <functional>
#include <string>
#include <type_traits>
#include <utility>

/// A client of any kind of interactor that writes down what it is told.
class RecordingClient
{
public:
    RecordingClient(const char* kind, const char* name) : m_spec(Spec(kind))
    {
        cltp_spec_init(&m_spec, this);
        str_assign(&m_port.name, name);
        cltp_attach(&m_spec, this);
    }
    ~RecordingClient() { cltp_spec_term(&m_spec, this); }
    RecordingClient(const RecordingClient&) = delete;
    RecordingClient& operator=(const RecordingClient&) = delete;

    /// What was told since the last call: "open;respond 0;".
    std::string Told() { return std::exchange(m_told, {}); }

    /// Calls a client function: client.Do(istrfillin_getValue, &text).
    template <class... Arguments>
    int Do(int (*call)(const cltpspec*, void*, Arguments...), std::type_identity_t<Arguments>... arguments)
    {
        return call(&m_spec, this, arguments...);
    }

    const cltp& Port() const { return m_port; }

    /// Called with the callback's name, after it was written down; may end the client.
    std::function<void(const std::string& callback)> then;

private:
    void Hear(const std::string& callback, const void* event)
    {
        m_told += callback;
        if (callback == "respond")
            m_told += ' ' + std::to_string(m_port.response);
        if (callback == "key") {
            const touchkey* const key = itouchframe_getKeyState(&m_spec, event);
            m_told += ' ' + std::to_string(key->key) + ' ' + std::to_string(key->state);
        }
        m_told += ';';
        if (const auto call = then)
            call(callback);
    }

    template <std::size_t kSize>
    struct Name
    {
        char text[kSize];
        consteval Name(const char (&name)[kSize]) { std::copy_n(name, kSize, text); }
    };

    template <Name kName>
    static void Tell(void* object, const cltpspec*, const void* event)
    {
        static_cast<RecordingClient*>(object)->Hear(kName.text, event);
    }

    static cltpspec Spec(const char* kind)
    {
        return {.kind = kind,
                .port = [](void* object) { return &static_cast<RecordingClient*>(object)->m_port; },
                .open = Tell<"open">,
                .close = Tell<"close">,
                .respond = Tell<"respond">,
                .enable = Tell<"enable">,
                .list = Tell<"list">,
                .state = Tell<"state">,
                .value = Tell<"value">,
                .cursor = Tell<"cursor">,
                .sheetdim = Tell<"sheetdim">,
                .sheetoffs = Tell<"sheetoffs">,
                .sequence = Tell<"sequence">,
                .seqinfo = Tell<"seqinfo">,
                .data = Tell<"data">,
                .key = Tell<"key">,
                .pos = Tell<"pos">,
                .area = Tell<"area">};
    }

    cltpspec m_spec;
    cltp m_port;
    std::string m_told;
};
