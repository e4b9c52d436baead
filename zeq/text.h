#pragma once

#include <stdint.h>

#ifdef __cplusplus
extern "C" {
#endif

/* Texts and lists of texts. Each needs its init before any other use and its term at the end. Bytes pass
   unchanged. An unset text and a null pointer read as the empty text, a null list as the empty list.

   Results are 0 for success and negative for failure, then nothing has changed unless it says otherwise.
   Whatever is passed in may be a part of what is written to. */

typedef struct str
{
    char* chars; /* ends with NUL; NULL = unset */
    int32_t len;
} str;

typedef struct strpair
{
    str first, second;
} strpair;

typedef struct mstr
{
    str* elm;
    int32_t count;
} mstr;

typedef struct mstrpair
{
    strpair* elm;
    int32_t count;
} mstrpair;

void str_init(str* s);
void str_term(str* s);
void strpair_init(strpair* p);
void strpair_term(strpair* p);
void mstr_init(mstr* l);
void mstr_term(mstr* l);
void mstrpair_init(mstrpair* l);
void mstrpair_term(mstrpair* l);

const char* str_text(const str* s); /* never NULL */
int str_assign(str* to, const char* text);
int str_copy(str* to, const str* from);
int str_cat(str* to, const str* tail);
int str_ccat(str* to, const char* tail);
void str_clear(str* s);
int str_equal(const str* a, const str* b);                       /* 1 = equal */
int str_findchr(const str* s, char c, int start);                /* index or -1 */
int str_setchar(str* s, int index, char c);                      /* outside the text: negative */
int str_substr(const str* from, str* out, int start, int count); /* past the end: the rest, maybe nothing */

int mstr_copy(mstr* to, const mstr* from);
void mstr_clear(mstr* l);
int mstr_resize(mstr* l, int count); /* new elements are empty; below 0: negative */
int mstr_set(mstr* l, int index, const str* text);
int mstr_add_elm(mstr* l, const str* text);
int mstrrep_get(const mstr* l, int index, str* out);
int mstrrep_find(const mstr* l, int start, const str* key); /* index; absent: count */
int mstrrep_cmp(const mstr* a, const mstr* b);              /* 0 = same texts in the same order */
int mstr_diff(const mstr* a, const mstr* b, mstr* out);     /* texts of a absent from b, in a's order */
int mstr_tostr(const mstr* l, str* out);                    /* "a,b,c" */
int mstr_from_str(mstr* l, const str* text);                /* the empty text is the empty list */

int mstrpair_copy(mstrpair* to, const mstrpair* from);
int mstrpair_resize(mstrpair* l, int count);
int mstrpair_set(mstrpair* l, int index, const strpair* p);
int mstrpairrep_get(const mstrpair* l, int index, strpair* out);
int mstrpair_tostr(const mstrpair* l, str* out); /* "Name:string,Rect:drect" */
int mstrpair_from_str(mstrpair* l, const str* text);

#ifdef __cplusplus
}
#endif
