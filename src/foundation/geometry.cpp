#include "foundation/geometry.h"

#include "foundation/data_typ.h"
#include "foundation/utils.h"

#include <cmath>

namespace geometry {

bool Equal(double a, double b)
{
    return a == b ||
           std::abs(a - b) < std::max(std::abs(a), std::abs(b)) * std::numeric_limits<double>::epsilon();
}

void ReadPair(const std::string& text, int& first, int& second)
{
    std::vector<std::string> parts;
    SeparateComponents(text, parts, cValListSep);
    first = parts.empty() ? 0 : ReadInt(parts.front());
    second = parts.empty() ? 0 : ReadInt(parts.back());
}

std::string PairText(int first, int second)
{
    return Dt2Ints::ValueToStr(first, second);
}

void ReadFour(const std::string& text, int& x, int& y, int& w, int& h)
{
    Dt4Ints::StrToValue(text, x, y, w, h);
}

} // namespace geometry
