#ifndef TEXTS_H
#define TEXTS_H

#include "zeq/text.h"

#include <string>

// A text and a list that free themselves, so that a failed expectation doesn't end in a leak.
struct Text : str
{
    Text(const char* text = "")
    {
        str_init(this);
        str_assign(this, text);
    }
    Text(const Text&) = delete;
    Text& operator=(const Text&) = delete;
    ~Text() { str_term(this); }

    operator std::string() const { return str_text(this); }
};

struct List : mstr
{
    List(const char* joined = "")
    {
        mstr_init(this);
        const Text text(joined);
        mstr_from_str(this, &text);
    }
    List(const List&) = delete;
    List& operator=(const List&) = delete;
    ~List() { mstr_term(this); }

    operator std::string() const
    {
        Text joined;
        mstr_tostr(this, &joined);
        return joined;
    }
};

#endif
