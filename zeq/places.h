#pragma once

#include <string>
#include <string_view>

// Where the simulated machine keeps its values. For the machine layer's own files.
//
// A place is the value of an interactor, NAME, or a field of a listed item, LIST/ITEM/FIELD. With @NAME as
// the item it is the one that this value names. All of these throw std::invalid_argument.
namespace zeq {

std::string ReadPlace(std::string_view place);
void WritePlace(std::string_view place, const std::string& value); ///< with the callback

/// The value of PLACE for `@PLACE`, any other text as it stands.
std::string Resolve(std::string text);
std::string ResolveParts(std::string_view list); ///< the same for each part of a list

/// `PLACE VALUE [OP VALUE ...]`
void Reckon(std::string_view rest);

} // namespace zeq
