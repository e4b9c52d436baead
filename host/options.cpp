#include "host/options.h"

#include <charconv>
#include <functional>
#include <limits>
#include <map>

namespace {

template <class Number, class... Base>
Number Read(std::string_view value, Base... base)
{
    Number number{};
    const char* const end = value.data() + value.size();
    const auto [rest, error] = std::from_chars(value.data(), end, number, base...);
    if (error != std::errc() || rest != end)
        throw UsageError("no number: " + std::string(value));
    return number;
}

} // namespace

int ReadNumber(std::string_view value, int min, int max)
{
    const int number = Read<int>(value);
    if (number < min || number > max)
        throw UsageError("out of range: " + std::string(value));
    return number;
}

int ReadTime(std::string_view value)
{
    return ReadNumber(value, 0, std::numeric_limits<int>::max());
}

double ReadFactor(std::string_view value)
{
    return Read<double>(value);
}

std::int16_t ReadDirection(std::string_view value)
{
    return Read<std::int16_t>(value);
}

lpnt ReadPoint(std::string_view value)
{
    const auto comma = value.find(',');
    if (comma == std::string_view::npos)
        throw UsageError("no point: " + std::string(value));
    return {Read<int>(value.substr(0, comma)), Read<int>(value.substr(comma + 1))};
}

Pixel ReadPixel(std::string_view value)
{
    const auto comma = value.rfind(',');
    if (comma == std::string_view::npos)
        throw UsageError("no colour: " + std::string(value));
    return {ReadPoint(value.substr(0, comma)), Read<unsigned>(value.substr(comma + 1), 16)};
}

Options::Options(int argc, char* argv[])
{
    const std::map<std::string, std::function<void(const std::string&)>> withValue = {
        {"--name", [this](const std::string& value) { name = value; }},
        {"--text", [this](const std::string& value) { text = value; }},
        {"--origin", [this](const std::string& value) { origin = ReadPoint(value); }},
        {"--gamma", [this](const std::string& value) { gamma = ReadFactor(value); }},
        {"--direction", [this](const std::string& value) { direction = ReadDirection(value); }},
        {"--languages", [this](const std::string& value) { languages = value; }},
        {"--keyboards", [this](const std::string& value) { keyboards = value; }},
        {"--machine", [this](const std::string& value) { machine = value; }},
        {"--steps", [this](const std::string& value) { steps = value; }},
        {"--for", [this](const std::string& value) { time = ReadTime(value); }},
    };
    for (int i = 1; i < argc; ++i) {
        const std::string word = argv[i];
        if (const auto option = withValue.find(word); option != withValue.end()) {
            if (++i == argc)
                throw UsageError(word + " needs a value");
            try {
                option->second(argv[i]);
            } catch (const UsageError& error) {
                throw UsageError(word + ": " + error.what());
            }
        } else if (word == "--verbose") {
            verbose = true;
        } else if (word.starts_with("-")) {
            throw UsageError("unknown option " + word);
        } else if (!directory.empty()) {
            throw UsageError("a second directory: " + word);
        } else {
            directory = word;
        }
    }
    if (directory.empty())
        throw UsageError("usage: panel [OPTION ...] DIRECTORY");
}
