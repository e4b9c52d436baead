#pragma once

#include <string>

#include "pf/pf_base.h"

// What the operator who is logged in may do with a form. A form without area may be read and written by all.
class AccessArea
{
public:
    struct Changes
    {
        bool read, write;
    };

    explicit AccessArea(RuntimeIf* runtime) : m_runtime(runtime) {}

    // At the end of the configuration.
    Changes Ask()
    {
        const bool couldRead = m_canRead, couldWrite = m_canWrite;
        if (!name.empty()) {
            int read = 0, write = 0;
            m_runtime->GetAccRights(name, read, write);
            m_canRead = read != 0;
            m_canWrite = write != 0;
        }
        return {m_canRead != couldRead, m_canWrite != couldWrite};
    }
    // In the form's Update, for any reason.
    Changes Update(unsigned reason) { return reason & kUpdateAccLevel ? Ask() : Changes{false, false}; }

    bool CanRead() const { return m_canRead; }
    bool CanWrite() const { return m_canWrite; }

    std::string name; // "acc_area"

private:
    RuntimeIf* const m_runtime;
    bool m_canRead = true;
    bool m_canWrite = true;
};
