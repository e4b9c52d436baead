#pragma once

#include <filesystem>
#include <string>

struct image;

namespace zeq {

/// The picture that a script names: a BMP file (24 bits, uncompressed), which is read once, or the test
/// picture `WIDTHxHEIGHT[:RED]`. The empty text is no image. Null: unreadable.
const image* Picture(const std::string& text);

/// What `Picture` takes for a text that a script in this folder has written.
std::string PictureName(const std::filesystem::path& folder, const std::string& text);

void ForgetPictures();

} // namespace zeq
