#pragma once

#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

class IactRep;
class SocketHolder;

// How many values a list has.
struct ValueCount
{
    constexpr ValueCount(int exactly) : least(exactly), most(exactly) {}
    constexpr ValueCount(int least, int most) : least(least), most(most) {}
    static constexpr ValueCount AtLeast(int least) { return {least, -1}; }

    int least;
    int most; // -1: any number
};

// Splits a list at ",". With another number of values than needed false, and the line
// "<caller> failed <entry> needs 3 values".
bool GetValues(const std::string& list, ValueCount needed, std::string_view caller, std::string_view entry,
               std::vector<std::string>& values);

// One key of a configuration section, and what becomes of its value.
class Key
{
public:
    using Values = std::vector<std::string>;
    struct Entry
    {
        std::string_view caller;
        const std::string& key;
        const std::string& value;
    };

    Key(std::string_view key, std::string& text);
    Key(std::string_view key, Values& texts); // appended: the key may stand several times
    Key(std::string_view key, bool& flag);    // set by "S_YES", cleared by any other text
    Key(std::string_view key, int& number);
    Key(std::string_view key, double& number);
    Key(std::string_view key, IactRep& connection);  // the interactor's name
    Key(std::string_view key, SocketHolder& socket); // looked up at once, with activation
    Key(std::string_view key, std::function<void(const std::string& value)> set);
    Key(std::string_view key, ValueCount needed, std::function<void(const Values& values)> set);

private:
    friend bool SetKey(std::string_view, const std::string&, const std::string&, std::initializer_list<Key>);

    std::string_view m_key;
    std::function<void(const Entry& entry)> m_set;
};

// "sm_control": with "S_YES" a form counts as shown before its widget is.
Key SmControlKey(IactRep& connection);

// Hands an entry to the key of that name. False when there is none: the caller ignores the entry, reports it
// or passes it on. Its name ("PfRegAssign::SetAttr") begins the error lines.
bool SetKey(std::string_view caller, const std::string& key, const std::string& value,
            std::initializer_list<Key> keys);
