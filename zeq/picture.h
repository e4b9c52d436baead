#pragma once

#include <string>

struct image;

namespace zeq {

/// The picture that a script names: a BMP file (24 bits, uncompressed), which is read once, or the test
/// picture `WIDTHxHEIGHT[:RED]`. The empty text is no image. Null: unreadable.
const image* Picture(const std::string& text);
void ForgetPictures();

} // namespace zeq
