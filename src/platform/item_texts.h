#pragma once

#include <memory>
#include <string>

class DrObjBase;
class DrObjModBase;

// The texts with which other widgets, and actions of a configuration, draw on an item painter.

// The item of an "IP_TYPE_" name and its fields; null for an unknown name. Fields of a wrong number are told
// to the error log and give a plain item, so that later changes find one.
std::unique_ptr<DrObjBase> MakeItem(const std::string& type, const std::string& fields, bool enabled);

// The change of an "IP_MOD_" name and its value; null for an unknown name or a value of another shape. Use it
// at once: it may point into an array that is lent for this command only.
std::unique_ptr<DrObjModBase> MakeItemChange(const std::string& modifier, const std::string& value);
