#include "pf/key_table.h"

#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "pf/iact_rep.h"
#include "pf/socket_holder.h"

#include <algorithm>

bool GetValues(const std::string& list, ValueCount needed, std::string_view caller, std::string_view entry,
               std::vector<std::string>& values)
{
    values.clear();
    GetValueFromList(list, values, cValListSep);
    const int count = static_cast<int>(values.size());
    if (count >= needed.least && (count <= needed.most || needed.most < 0))
        return true;

    ErrLogger& log = ErrLog();
    log << caller << " failed " << entry << " needs ";
    if (needed.most < 0)
        log << "at least ";
    log << needed.least;
    if (needed.most > needed.least)
        log << " or " << needed.most;
    log << " values" << endl;
    return false;
}

Key::Key(std::string_view key, std::string& text)
    : m_key(key), m_set([&text](const Entry& entry) { text = entry.value; })
{
}

Key::Key(std::string_view key, Values& texts)
    : m_key(key), m_set([&texts](const Entry& entry) { texts.push_back(entry.value); })
{
}

Key::Key(std::string_view key, bool& flag)
    : m_key(key), m_set([&flag](const Entry& entry) { flag = entry.value == nYes; })
{
}

Key::Key(std::string_view key, int& number)
    : m_key(key), m_set([&number](const Entry& entry) { number = ReadInt(entry.value); })
{
}

Key::Key(std::string_view key, double& number)
    : m_key(key), m_set([&number](const Entry& entry) { number = ReadDouble(entry.value); })
{
}

Key::Key(std::string_view key, IactRep& connection)
    : m_key(key), m_set([&connection](const Entry& entry) { connection.SetName(entry.value); })
{
}

Key::Key(std::string_view key, SocketHolder& socket)
    : m_key(key), m_set([&socket](const Entry& entry) { socket.Find(entry.value, true, entry.caller); })
{
}

Key::Key(std::string_view key, std::function<void(const std::string&)> set)
    : m_key(key), m_set([set = std::move(set)](const Entry& entry) { set(entry.value); })
{
}

Key::Key(std::string_view key, ValueCount needed, std::function<void(const Values&)> set)
    : m_key(key), m_set([needed, set = std::move(set)](const Entry& entry) {
          Values values;
          if (GetValues(entry.value, needed, entry.caller, entry.key, values))
              set(values);
      })
{
}

Key SmControlKey(IactRep& connection)
{
    return {"sm_control", [&connection](const std::string& on) {
                if (on == nYes)
                    connection.EvActivate(true);
                else
                    connection.EvDeactivate(false);
            }};
}

bool SetKey(std::string_view caller, const std::string& key, const std::string& value,
            std::initializer_list<Key> keys)
{
    const auto found = std::ranges::find(keys, key, &Key::m_key);
    if (found == keys.end())
        return false;
    found->m_set({caller, key, value});
    return true;
}
