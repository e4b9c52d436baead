#include "zeq/text.h"

#include <algorithm>
#include <cstdint>
#include <cstdlib>
#include <cstring>
#include <limits>
#include <string>
#include <string_view>
#include <unordered_set>

namespace {

std::string_view View(const str* s)
{
    return s && s->chars ? std::string_view(s->chars, static_cast<std::size_t>(s->len)) : std::string_view();
}

// Writes both parts as one text. They may lie in the text that is replaced.
int Assign(str* to, std::string_view head, std::string_view tail = {})
{
    if (!to)
        return -1;
    const std::size_t length = head.size() + tail.size();
    if (length == 0) {
        str_clear(to);
        return 0;
    }
    if (length >= static_cast<std::size_t>(std::numeric_limits<std::int32_t>::max()))
        return -1;
    char* chars = static_cast<char*>(std::malloc(length + 1));
    if (!chars)
        return -1;
    head.copy(chars, head.size());
    tail.copy(chars + head.size(), tail.size());
    chars[length] = '\0';
    std::free(to->chars);
    *to = {chars, static_cast<std::int32_t>(length)};
    return 0;
}

// Lists of texts and lists of pairs differ only in what these do with an element.
void Clear(str& element)
{
    str_clear(&element);
}
void Clear(strpair& element)
{
    strpair_term(&element);
}

int Copy(str& to, const str& from)
{
    return str_copy(&to, &from);
}

int Copy(strpair& to, const strpair& from)
{
    strpair copy = {};
    if (str_copy(&copy.first, &from.first) < 0 || str_copy(&copy.second, &from.second) < 0) {
        Clear(copy);
        return -1;
    }
    Clear(to);
    to = copy;
    return 0;
}

void Append(std::string& text, const str& element)
{
    text += View(&element);
}

void Append(std::string& text, const strpair& element)
{
    text += View(&element.first);
    text += ':';
    text += View(&element.second);
}

int Read(str& to, std::string_view text)
{
    return Assign(&to, text);
}

int Read(strpair& to, std::string_view text)
{
    const std::size_t colon = text.find(':');
    if (Assign(&to.first, text.substr(0, colon)) < 0)
        return -1;
    return colon == text.npos ? 0 : Assign(&to.second, text.substr(colon + 1));
}

template <class List>
int Resize(List* l, int count)
{
    if (!l || count < 0)
        return -1;
    for (int i = count; i < l->count; ++i)
        Clear(l->elm[i]);
    if (count == 0) {
        std::free(l->elm);
        *l = {};
    } else if (count > l->count) {
        const std::size_t size = sizeof(*l->elm);
        void* elements = std::realloc(l->elm, static_cast<std::size_t>(count) * size);
        if (!elements)
            return -1;
        l->elm = static_cast<decltype(l->elm)>(elements);
        std::memset(l->elm + l->count, 0, static_cast<std::size_t>(count - l->count) * size);
    }
    l->count = count;
    return 0;
}

template <class List>
bool Has(const List* l, int index)
{
    return l && index >= 0 && index < l->count;
}

// Puts a finished list in the place of another, or drops it when it could not be finished.
template <class List>
int Replace(List* to, List& made, int result)
{
    if (!to || result < 0) {
        Resize(&made, 0);
        return -1;
    }
    Resize(to, 0);
    *to = made;
    return 0;
}

template <class List>
int CopyList(List* to, const List* from)
{
    List copy = {};
    int result = Resize(&copy, from ? from->count : 0);
    for (int i = 0; result == 0 && i < copy.count; ++i)
        result = Copy(copy.elm[i], from->elm[i]);
    return Replace(to, copy, result);
}

template <class List>
int WriteList(const List* l, str* out)
{
    std::string text;
    for (int i = 0; l && i < l->count; ++i) {
        if (i > 0)
            text += ',';
        Append(text, l->elm[i]);
    }
    return Assign(out, text);
}

template <class List>
int ReadList(List* l, const str* text)
{
    std::string_view rest = View(text);
    int count = rest.empty() ? 0 : 1;
    for (const char c : rest)
        count += c == ',';

    List made = {};
    int result = Resize(&made, count);
    for (int i = 0; result == 0 && i < count; ++i) {
        const std::size_t comma = rest.find(',');
        result = Read(made.elm[i], rest.substr(0, comma));
        rest.remove_prefix(comma == rest.npos ? rest.size() : comma + 1);
    }
    return Replace(l, made, result);
}

} // namespace

void str_init(str* s)
{
    *s = {};
}
void str_term(str* s)
{
    str_clear(s);
}

void strpair_init(strpair* p)
{
    *p = {};
}

void strpair_term(strpair* p)
{
    str_clear(&p->first);
    str_clear(&p->second);
}

void mstr_init(mstr* l)
{
    *l = {};
}
void mstr_term(mstr* l)
{
    Resize(l, 0);
}
void mstrpair_init(mstrpair* l)
{
    *l = {};
}
void mstrpair_term(mstrpair* l)
{
    Resize(l, 0);
}

const char* str_text(const str* s)
{
    return s && s->chars ? s->chars : "";
}
int str_assign(str* to, const char* text)
{
    return Assign(to, text ? text : "");
}
int str_copy(str* to, const str* from)
{
    return Assign(to, View(from));
}
int str_cat(str* to, const str* tail)
{
    return Assign(to, View(to), View(tail));
}
int str_ccat(str* to, const char* tail)
{
    return Assign(to, View(to), tail ? tail : "");
}

void str_clear(str* s)
{
    if (!s)
        return;
    std::free(s->chars);
    *s = {};
}

int str_equal(const str* a, const str* b)
{
    return View(a) == View(b);
}

int str_findchr(const str* s, char c, int start)
{
    const std::size_t index = View(s).find(c, static_cast<std::size_t>(start < 0 ? 0 : start));
    return index == std::string_view::npos ? -1 : static_cast<int>(index);
}

int str_setchar(str* s, int index, char c)
{
    // A NUL would leave a text whose length and end disagree.
    if (!s || index < 0 || index >= s->len || c == '\0')
        return -1;
    s->chars[index] = c;
    return 0;
}

int str_substr(const str* from, str* out, int start, int count)
{
    if (start < 0 || count < 0)
        return -1;
    std::string_view text = View(from);
    text.remove_prefix(std::min(text.size(), static_cast<std::size_t>(start)));
    return Assign(out, text.substr(0, static_cast<std::size_t>(count)));
}

int mstr_copy(mstr* to, const mstr* from)
{
    return CopyList(to, from);
}
void mstr_clear(mstr* l)
{
    Resize(l, 0);
}
int mstr_resize(mstr* l, int count)
{
    return Resize(l, count);
}
int mstr_set(mstr* l, int index, const str* text)
{
    return Has(l, index) ? str_copy(&l->elm[index], text) : -1;
}

int mstr_add_elm(mstr* l, const str* text)
{
    str copy = {}; // growing the list moves a text that lies in it
    if (!l || l->count == std::numeric_limits<std::int32_t>::max() || str_copy(&copy, text) < 0)
        return -1;
    if (Resize(l, l->count + 1) < 0) {
        str_clear(&copy);
        return -1;
    }
    l->elm[l->count - 1] = copy;
    return 0;
}

int mstrrep_get(const mstr* l, int index, str* out)
{
    return Has(l, index) ? str_copy(out, &l->elm[index]) : -1;
}

int mstrrep_find(const mstr* l, int start, const str* key)
{
    if (!l)
        return 0;
    for (int i = std::max(start, 0); i < l->count; ++i)
        if (str_equal(&l->elm[i], key))
            return i;
    return l->count;
}

int mstrrep_cmp(const mstr* a, const mstr* b)
{
    const int count = a ? a->count : 0;
    if (count != (b ? b->count : 0))
        return 1;
    for (int i = 0; i < count; ++i)
        if (!str_equal(&a->elm[i], &b->elm[i]))
            return 1;
    return 0;
}

int mstr_diff(const mstr* a, const mstr* b, mstr* out)
{
    std::unordered_set<std::string_view> known;
    for (int i = 0; b && i < b->count; ++i)
        known.insert(View(&b->elm[i]));

    mstr rest = {};
    int result = Resize(&rest, a ? a->count : 0);
    int count = 0;
    for (int i = 0; result == 0 && i < rest.count; ++i)
        if (!known.contains(View(&a->elm[i])))
            result = str_copy(&rest.elm[count++], &a->elm[i]);
    Resize(&rest, count);
    return Replace(out, rest, result);
}

int mstr_tostr(const mstr* l, str* out)
{
    return WriteList(l, out);
}
int mstr_from_str(mstr* l, const str* text)
{
    return ReadList(l, text);
}

int mstrpair_copy(mstrpair* to, const mstrpair* from)
{
    return CopyList(to, from);
}
int mstrpair_resize(mstrpair* l, int count)
{
    return Resize(l, count);
}
int mstrpair_set(mstrpair* l, int index, const strpair* p)
{
    return p && Has(l, index) ? Copy(l->elm[index], *p) : -1;
}
int mstrpairrep_get(const mstrpair* l, int index, strpair* out)
{
    return out && Has(l, index) ? Copy(*out, l->elm[index]) : -1;
}
int mstrpair_tostr(const mstrpair* l, str* out)
{
    return WriteList(l, out);
}
int mstrpair_from_str(mstrpair* l, const str* text)
{
    return ReadList(l, text);
}
