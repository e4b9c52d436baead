#pragma once

#include "foundation/values.h"

// For whoever follows a list by taking off the removed names and appending the added ones. Where that doesn't
// give the new list, and when no name came or went, all items have to be made anew: the names become those of
// the whole new list and of the whole old one.
void KeepOrder(const mstr& before, const mstr& now, Mstr& added, Mstr& removed);

// A part of an item, "item.part", is there as long as the item. Both may have dots in their names.
bool IsListed(const mstr& list, const str& item);
