#include "pf/unit_descriptor.h"

#include "foundation/logger.h"

#include <cmath>

UnitDescriptor::UnitDescriptor(const std::string& label, const std::string& name, const std::string& format,
                               double factor, double divisor)
    : m_label(label), m_name(name), m_format(format)
{
    SetFactors(factor, divisor);
}

bool UnitDescriptor::update(const std::string& label, const std::string& format, double factor,
                            double divisor)
{
    const bool newFactors = factor != m_factor || divisor != m_divisor;
    if (!newFactors && label == m_label && format == m_format)
        return false;
    m_label = label;
    m_format = format;
    if (newFactors)
        SetFactors(factor, divisor);
    return true;
}

double UnitDescriptor::convertToBaseUnit(double value) const
{
    return m_active ? value * m_factor / m_divisor : value;
}

double UnitDescriptor::convertFromBaseUnit(double value) const
{
    return m_active ? value * m_divisor / m_factor : value;
}

void UnitDescriptor::SetFactors(double factor, double divisor)
{
    m_factor = factor;
    m_divisor = divisor;
    m_active = factor != divisor;
    // Either conversion would give values that are none.
    if (m_active && !(std::isnormal(factor) && std::isnormal(divisor))) {
        ErrLog() << "UnitDescriptor(" << m_name << ") failure - factor " << factor << ", divisor " << divisor
                 << endl;
        m_active = false;
    }
}
