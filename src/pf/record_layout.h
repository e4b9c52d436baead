#pragma once

#include <string>
#include <vector>

struct mrcrd;

// A field as a configuration names it. The type is a word like "int16".
struct RecordField
{
    std::string name, type;
};

// Gives a record the layout of these fields and drops its rows. False when a type is unknown: the record
// stays as it was.
bool SetRecordLayout(mrcrd& record, const std::vector<RecordField>& fields);

// The text of a "string" field. Empty when there is none.
std::string ReadString(const mrcrd& record, int row, const std::string& field);

// Those of the names that no row has in this field.
std::vector<std::string> WithoutRow(const mrcrd& record, const std::string& field,
                                    std::vector<std::string> names);
