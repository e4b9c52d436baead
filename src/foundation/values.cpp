#include "foundation/values.h"

std::string ToString(const str& text)
{
    return str_text(&text);
}

std::vector<std::string> ToStrings(const mstr& list)
{
    std::vector<std::string> texts;
    for (int i = 0; i < list.count; ++i)
        texts.push_back(ToString(list.elm[i]));
    return texts;
}
