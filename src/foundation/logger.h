#pragma once

#include <concepts>
#include <iosfwd>
#include <string_view>

struct str;

// A text log on the standard output. Lines are written as given, without levels or time stamps:
// every message names its class and operation itself.
class Logger
{
public:
    // Called by ErrLog() and DbgLog() at the start of each line.
    void Preambel();

    template <std::derived_from<Logger> Log, class T>
    friend Log& operator<<(Log& log, const T& piece)
    {
        if (log.m_enabled)
            log.Write(piece);
        return log;
    }

    template <std::derived_from<Logger> Log>
    friend Log& operator<<(Log& log, Log& (*manipulator)(Log&))
    {
        return manipulator(log);
    }

protected:
    explicit Logger(bool enabled);

    bool m_enabled;

private:
    void Write(std::string_view text);
    void Write(const char* text); // null writes nothing
    void Write(const str& text);
    void Write(char character) { Write(std::string_view(&character, 1)); }
    void Write(int number) { Write(static_cast<long long>(number)); }
    void Write(unsigned number) { Write(static_cast<unsigned long long>(number)); }
    void Write(long number) { Write(static_cast<long long>(number)); }
    void Write(unsigned long number) { Write(static_cast<unsigned long long>(number)); }
    void Write(long long number);
    void Write(unsigned long long number);
    void Write(double number); // six significant digits
    void Write(const void* address);

    std::ostream* m_stream;
};

class ErrLogger : public Logger
{
    friend ErrLogger& ErrLog();
    ErrLogger() : Logger(true) {}
};

// Off until the host asks for verbose output.
class DbgLogger : public Logger
{
public:
    void Enable(bool on) { m_enabled = on; }
    bool IsEnabled() const { return m_enabled; }

private:
    friend DbgLogger& DbgLog();
    DbgLogger() : Logger(false) {}
};

// Each call begins a line: ErrLog() << "Kav::Init() failure " << name << endl;
// Both logs work from first use to the end of the process, in static objects too.
ErrLogger& ErrLog();
DbgLogger& DbgLog();

// Ends the line without flushing the stream.
ErrLogger& endl(ErrLogger& log);
DbgLogger& endl(DbgLogger& log);
