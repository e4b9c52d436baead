#pragma once

#include "foundation/list_rdr.h"

#include <string>

struct datacont;

// Whatever is configured and driven by text: attributes ("AN_...") and commands ("CN_...") by name.
class PropContainer
{
public:
    virtual ~PropContainer() = default;

    // Sets an attribute or runs a command.
    virtual bool PropSet(const std::string& name, const std::string& value) = 0;
    virtual bool PropGet(const std::string& name, std::string& value) = 0;
    virtual bool PropSet(const std::string& name, const datacont* value) = 0;
    virtual bool PropGet(const std::string& name, datacont* value) = 0;
    virtual void QueryPropList(ListRdr<std::string>& list) = 0;
    // The attribute's data type ("AT_...").
    virtual std::string QueryPropType(const std::string& name) = 0;
    virtual std::string QueryPropRange(const std::string& name) = 0;
    virtual bool PropExists(const std::string& name) = 0;
    virtual bool CommandExists(const std::string& name) = 0;
    virtual bool DoCommand(const std::string& name, const std::string& param) = 0;
    // The contained object that the first component of a "."-separated path names, or null. head gets that
    // component, tail the rest.
    virtual PropContainer* FindSubContainer(const std::string& path, std::string& head,
                                            std::string& tail) = 0;
};
