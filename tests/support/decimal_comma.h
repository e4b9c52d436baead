#ifndef DECIMAL_COMMA_H
#define DECIMAL_COMMA_H

#include "support/config_dir.h"

#include <clocale>
#include <cstdlib>
#include <string>

// While it lives numbers have a decimal comma and points between thousands, as on a desktop in many
// countries. A fresh system has no such locale, so it makes one.
//     const DecimalComma comma;
//     if (!comma) GTEST_SKIP() << "no locale with a decimal comma";
class DecimalComma
{
public:
    DecimalComma()
    {
        const std::string command = "localedef --quiet --force --no-archive -f ANSI_X3.4-1968 -i '" +
                                    m_dir.Path("numbers") + "' '" + m_dir.Path("comma") + "' 2>/dev/null";
        // It complains about the categories that the file leaves out: whether it works shows when it is set.
        const int ignored = std::system(command.c_str());
        static_cast<void>(ignored);
        setenv("LOCPATH", m_dir.Path().c_str(), 1);
        m_works = std::setlocale(LC_NUMERIC, "comma") && *std::localeconv()->decimal_point == ',';
    }
    ~DecimalComma()
    {
        std::setlocale(LC_NUMERIC, m_before.c_str());
        unsetenv("LOCPATH");
    }
    DecimalComma(const DecimalComma&) = delete;
    DecimalComma& operator=(const DecimalComma&) = delete;

    explicit operator bool() const { return m_works; }

private:
    const std::string m_before = std::setlocale(LC_NUMERIC, nullptr);
    const ConfigDir m_dir{{{"numbers", "LC_NUMERIC\n"
                                       "decimal_point \",\"\n"
                                       "thousands_sep \".\"\n"
                                       "grouping 3;3\n"
                                       "END LC_NUMERIC\n"}}};
    bool m_works = false;
};

#endif
