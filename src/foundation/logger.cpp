#include "foundation/logger.h"

#include "zeq/text.h"

#include <charconv>
#include <cstdint>
#include <iostream>

namespace {

// Not with the stream's own operators: their form depends on flags and a locale that others may set.
template <class... Format>
std::string_view NumberText(char (&buffer)[32], Format... format)
{
    return {buffer, std::to_chars(std::begin(buffer), std::end(buffer), format...).ptr};
}

} // namespace

Logger::Logger(bool enabled) : m_enabled(enabled)
{
    // Static objects may log before this file's own stream initialiser has run.
    static const std::ios_base::Init streams;
    m_stream = &std::cout;
}

void Logger::Preambel()
{
    // A full disk must not silence the log for good.
    m_stream->clear();
}

void Logger::Write(std::string_view text)
{
    m_stream->write(text.data(), static_cast<std::streamsize>(text.size()));
}

void Logger::Write(const char* text)
{
    if (text)
        Write(std::string_view(text));
}

void Logger::Write(const str& text)
{
    Write(str_text(&text));
}

void Logger::Write(long long number)
{
    char buffer[32];
    Write(NumberText(buffer, number));
}

void Logger::Write(unsigned long long number)
{
    char buffer[32];
    Write(NumberText(buffer, number));
}

void Logger::Write(double number)
{
    char buffer[32];
    Write(NumberText(buffer, number, std::chars_format::general, 6));
}

void Logger::Write(const void* address)
{
    char buffer[32];
    Write("0x");
    Write(NumberText(buffer, reinterpret_cast<std::uintptr_t>(address), 16));
}

ErrLogger& ErrLog()
{
    static ErrLogger log;
    log.Preambel();
    return log;
}

DbgLogger& DbgLog()
{
    static DbgLogger log;
    log.Preambel();
    return log;
}

ErrLogger& endl(ErrLogger& log)
{
    return log << '\n';
}

DbgLogger& endl(DbgLogger& log)
{
    return log << '\n';
}
