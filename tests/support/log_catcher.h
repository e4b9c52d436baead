#ifndef LOG_CATCHER_H
#define LOG_CATCHER_H

#include <iostream>
#include <sstream>
#include <string>

// Catches what is written to a stream while it lives: by default the standard output, to which both logs
// write. Exceptions print to std::cerr.
class LogCatcher
{
public:
    explicit LogCatcher(std::ostream& stream = std::cout)
        : m_stream(stream), m_before(stream.rdbuf(m_text.rdbuf()))
    {
    }
    ~LogCatcher() { m_stream.rdbuf(m_before); }
    LogCatcher(const LogCatcher&) = delete;
    LogCatcher& operator=(const LogCatcher&) = delete;

    // What was written since the last call.
    std::string Take()
    {
        std::string text = m_text.str();
        m_text.str("");
        return text;
    }

private:
    std::ostringstream m_text;
    std::ostream& m_stream;
    std::streambuf* m_before;
};

#endif
