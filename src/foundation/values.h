#pragma once

#include "zeq/image.h"
#include "zeq/record.h"
#include "zeq/text.h"

#include <string>
#include <utility>
#include <vector>

// What the wrappers of the machine layer's plain values have in common: they initialise the value, copy it
// deeply and release it. Being the value itself, a wrapper goes wherever the layer takes one.
template <class Value, auto kInit, auto kTerm, auto kCopy>
class OwnedValue : public Value
{
public:
    OwnedValue() { kInit(this); }
    OwnedValue(const Value& other) : OwnedValue() { kCopy(this, &other); }
    OwnedValue(const OwnedValue& other) : OwnedValue(static_cast<const Value&>(other)) {}
    OwnedValue(OwnedValue&& other) noexcept : OwnedValue() { Swap(other); }
    OwnedValue& operator=(OwnedValue other) noexcept
    {
        Swap(other);
        return *this;
    }
    ~OwnedValue() { kTerm(this); }

private:
    void Swap(OwnedValue& other) noexcept
    {
        std::swap(static_cast<Value&>(*this), static_cast<Value&>(other));
    }
};

class Str : public OwnedValue<str, str_init, str_term, str_copy>
{
public:
    using OwnedValue::OwnedValue;
    Str() = default;
    Str(const char* text) { str_assign(this, text); }
    Str(const std::string& text) : Str(text.c_str()) {}

    operator std::string() const { return str_text(this); }
};

inline int CopyPair(strpair* to, const strpair* from)
{
    const int first = str_copy(&to->first, &from->first);
    const int second = str_copy(&to->second, &from->second);
    return first < 0 ? first : second;
}

class Strpair : public OwnedValue<strpair, strpair_init, strpair_term, CopyPair>
{
public:
    using OwnedValue::OwnedValue;
    Strpair() = default;
    Strpair(const Str& first, const Str& second)
    {
        str_copy(&this->first, &first);
        str_copy(&this->second, &second);
    }
};

class Mstr : public OwnedValue<mstr, mstr_init, mstr_term, mstr_copy>
{
public:
    using OwnedValue::OwnedValue;
    Mstr() = default;

    // The text form of the whole list: "a,b,c".
    operator Str() const
    {
        Str text;
        mstr_tostr(this, &text);
        return text;
    }
};

using Mstrpair = OwnedValue<mstrpair, mstrpair_init, mstrpair_term, mstrpair_copy>;
using Mrcrd = mrcrd;
using Image = image;

std::string ToString(const str& text);
std::vector<std::string> ToStrings(const mstr& list);
