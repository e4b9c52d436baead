#pragma once

#include "zeq/text.h"

// Whether taking the removed names off an item list and appending the added ones gives the new list. If not,
// and when no name came or went, its items have to be made anew in the new order.
bool IsAppended(const mstr& before, const mstr& removed, const mstr& added, const mstr& now);

// A part of an item, "item.part", is there as long as the item. Both may have dots in their names.
bool IsListed(const mstr& list, const str& item);
