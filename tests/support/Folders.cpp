#include "support/Folders.h"

#include <stdexcept>
#include <string>

std::filesystem::path BuildFolder() { return std::filesystem::read_symlink("/proc/self/exe").parent_path(); }

std::filesystem::path FreshFolder() {
    std::string name = std::filesystem::temp_directory_path() / "tarrowin-XXXXXX";
    if (!::mkdtemp(name.data())) throw std::runtime_error("There is no place for " + name);
    return name;
}
