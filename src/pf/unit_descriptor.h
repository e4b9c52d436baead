#pragma once

#include <string>

// A physical unit that the host defines: how it is called, how its values are written, and how they become
// values of the machine's base unit.
class UnitDescriptor
{
public:
    UnitDescriptor(const std::string& label, const std::string& name, const std::string& format,
                   double factor, double divisor);

    bool update(const std::string& label, const std::string& format, double factor, double divisor);
    double convertToBaseUnit(double value) const;
    double convertFromBaseUnit(double value) const;

    const std::string& GetLabel() const { return m_label; } // a language key, or literal with a leading "\"
    const std::string& GetName() const { return m_name; }
    const std::string& GetFormat() const { return m_format; }
    bool IsActive() const { return m_active; }
    bool operator==(const UnitDescriptor&) const = default;

private:
    void SetFactors(double factor, double divisor);

    std::string m_label;
    std::string m_name;
    std::string m_format;
    double m_factor = 1;
    double m_divisor = 1;
    bool m_active = false; // false: values stay as they are
};
