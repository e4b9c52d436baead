#pragma once

#include "foundation/values.h"

#include <string>

// Turns one field of a record into the text that is shown.
class MrcrdReader
{
public:
    virtual ~MrcrdReader() = default;

    // The field's text in row index. A field that can't be read gives an empty text.
    virtual std::string Read(const Mrcrd& record, unsigned index, const Str& field) const = 0;
};

class MrcrdReaderFactory
{
public:
    static void ClassInit();
    static void ClassDeinit();

    // The shared reader for a type word such as "int16", or null. It lives as long as the program.
    static const MrcrdReader* GetReader(const std::string& type);
};
