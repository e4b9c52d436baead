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
