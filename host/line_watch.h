#pragma once

#include <algorithm>
#include <iostream>
#include <iterator>
#include <streambuf>
#include <string>
#include <string_view>

// Stands before the standard output, passes each line on at once, and notices those that tell of a failed
// start: the library's functions have no result.
class LineWatch : public std::streambuf
{
public:
    LineWatch() : m_output(std::cout.rdbuf(this)) {}
    ~LineWatch() override
    {
        std::cout.rdbuf(m_output);
        PassOn();
    }

    bool HasFailed() const { return m_hasFailed; }

private:
    int_type overflow(int_type c) override
    {
        if (traits_type::eq_int_type(c, traits_type::eof()))
            return traits_type::not_eof(c);
        if (c == '\n')
            m_hasFailed = m_hasFailed || std::ranges::find(kFailures, m_line) != std::end(kFailures);
        m_line += traits_type::to_char_type(c);
        if (c == '\n')
            PassOn();
        return c;
    }

    void PassOn()
    {
        m_output->sputn(m_line.data(), static_cast<std::streamsize>(m_line.size()));
        m_output->pubsync();
        m_line.clear();
    }

    static constexpr std::string_view kFailures[] = {
        "KAV->Init() failure",
        "kav_create1",
        "unknown exception in kav_create",
        "unknown exception in create_main_window",
        "create kav failure: exit",
    };

    std::streambuf* m_output;
    std::string m_line;
    bool m_hasFailed = false;
};
