#include "support/config_dir.h"

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <stdexcept>

ConfigDir::ConfigDir(std::initializer_list<std::pair<std::string, std::string>> files)
    : m_path((std::filesystem::temp_directory_path() / "kav-test-XXXXXX").string())
{
    if (!mkdtemp(m_path.data()))
        throw std::runtime_error("no temporary directory: " + m_path);
    for (const auto& [name, content] : files)
        Write(name, content);
}

ConfigDir::~ConfigDir()
{
    std::error_code ignored;
    std::filesystem::remove_all(m_path, ignored);
}

void ConfigDir::Write(const std::string& name, const std::string& content) const
{
    const std::filesystem::path path = Path(name);
    std::filesystem::create_directories(path.parent_path());
    std::ofstream file(path, std::ios::binary);
    if (!file.write(content.data(), static_cast<std::streamsize>(content.size())).flush())
        throw std::runtime_error("can't write " + path.string());
}

void ConfigDir::WriteBmp(const std::string& name, int width, int height, unsigned colour) const
{
    const auto number = [](unsigned value, int bytes) {
        std::string text;
        for (; bytes > 0; --bytes, value >>= 8)
            text += static_cast<char>(value & 0xff);
        return text;
    };
    std::string row;
    for (int x = 0; x < width; ++x)
        row += number(colour, 3);
    row.resize((row.size() + 3) / 4 * 4);

    std::string content = "BM" + number(54 + row.size() * height, 4) + number(0, 4) + number(54, 4) // file
                          + number(40, 4) + number(width, 4) + number(height, 4) + number(1, 2) +
                          number(24, 2) + std::string(24, '\0');
    for (int y = 0; y < height; ++y)
        content += row;
    Write(name, content);
}

std::string ConfigDir::Read(const std::string& name) const
{
    std::ifstream file(Path(name), std::ios::binary);
    std::ostringstream content;
    content << file.rdbuf();
    return content.str();
}

AppConfig::AppConfig(std::initializer_list<Dialog> dialogs, const std::string& machine,
                     const std::string& forms)
    : ConfigDir({{"icon.txt", ""}, {"colors.txt", ""}, {"texts.txt", "[kq]\n"}, {"dialog/pf.stg", forms}})
{
    std::string plans, list;
    for (const auto& [name, plan] : dialogs) {
        const std::string file = std::string(name) + ".pic";
        Write(file, plan);
        plans += "[DIALOG = " + std::string(name) + "]\npic_file = " + file + '\n';
        list += std::string(name) + " = " + name + '\n';
    }
    const std::string first =
        std::string("[CLUSTER = Start]\nstartcluster = S_YES\nentry_action = OPEN:THIS,") +
        dialogs.begin()->first + '\n';
    Write("app.stg", "[APP_DEF_START = app]\n[DLG_LIST_START]\n" + list + "[DLG_LIST_END]\n[SM_DEF_START]\n" +
                         (machine.empty() ? first : machine) + "[SM_DEF_END]\n[APP_DEF_END]\n");
    Write("dialog/kav.stg", "[DLG_DEF_START]\n" + plans + R"([DLG_DEF_END]
[APP_LIST_START]
[APP = app]
stg_file = app.stg
[APP_LIST_END]
[APP_CONTROL_START]
[SM_DEF_START]
[CLUSTER = Running]
startcluster = S_YES
entry_action = app.AN_DIM:400,300
entry_action = app.AN_RUNNING:S_YES
entry_action = app.AN_VISIBLE:S_YES
[SM_DEF_END]
[APP_CONTROL_END]
)");
}
