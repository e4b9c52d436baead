#pragma once

#include <string>

class wxImage;

// Pictures out of the bytes of a file, which may be damaged: some of the toolkit's own readers then write
// outside their memory, or work for seconds on a picture that isn't there.

// A Windows bitmap.
bool ReadBmp(const std::string& bytes, wxImage& image);

// A Windows bitmap, JPEG, GIF or PNG. Of one that moves, the first picture.
bool ReadPicture(const std::string& bytes, wxImage& image);
