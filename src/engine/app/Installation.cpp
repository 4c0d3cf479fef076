#include "engine/app/Installation.h"

#include <sstream>

#include "engine/app/Files.h"

namespace engine {
namespace {

constexpr const char* List = "files.list";  // a length and a name a line

}  // namespace

void ListInstalledFiles(const std::filesystem::path& folder) {
    std::ostringstream list;
    for (auto& file : std::filesystem::recursive_directory_iterator(folder)) {
        const auto name = file.path().lexically_relative(folder);
        if (file.is_regular_file() && name != List && name.extension() != ".stamp")
            list << file.file_size() << ' ' << name.string() << '\n';
    }
    if (!WriteFile(folder / List, list.str(), ForEverybody))
        throw std::runtime_error((folder / List).string() + " cannot be written");
}

void CheckInstallation(const std::filesystem::path& folder) {
    std::istringstream list(ReadFile(folder / List).value_or(""));
    std::uintmax_t length = 0;
    std::string name = List;
    if (list.peek() == EOF) throw DamagedInstallation(name + " is missing");
    while (list >> length && std::getline(list.ignore(), name)) {
        std::error_code error;
        if (std::filesystem::file_size(folder / name, error) != length || error)
            throw DamagedInstallation(name + " is missing or damaged");
    }
}

}  // namespace engine
