#ifndef CONFIG_DIR_H
#define CONFIG_DIR_H

#include <initializer_list>
#include <string>
#include <utility>

// A configuration directory in the folder for temporary files, removed with all its content at the end.
//     ConfigDir dir({{"colors.txt", "[C]\nColText = 0,0,0\n"}, {"dialog/pf.stg", ""}});
class ConfigDir
{
public:
    explicit ConfigDir(std::initializer_list<std::pair<std::string, std::string>> files = {});
    ~ConfigDir();
    ConfigDir(const ConfigDir&) = delete;
    ConfigDir& operator=(const ConfigDir&) = delete;

    // Writes a file, and the folders it needs. Bytes pass unchanged.
    void Write(const std::string& name, const std::string& content) const;

    // Writes a picture in one colour, 0xrrggbb.
    void WriteBmp(const std::string& name, int width, int height, unsigned colour) const;

    std::string Read(const std::string& name) const;

    // The directory itself, without "/" at the end, or the path of a file in it.
    std::string Path(const std::string& name = "") const
    {
        return name.empty() ? m_path : m_path + '/' + name;
    }

private:
    std::string m_path;
};

// A configuration with one application, "app", 400 x 300 pixels at the screen's top left. Each dialog has a
// plan of its own. Without a state machine the first dialog is opened.
struct AppConfig : ConfigDir
{
    using Dialog = std::pair<const char*, const char*>; // name and plan
    explicit AppConfig(std::initializer_list<Dialog> dialogs, const std::string& machine = "",
                       const std::string& forms = "");
};

#endif
