#include "support/Folders.h"

#include <unistd.h>

#include <string>

std::filesystem::path BuildFolder() { return std::filesystem::read_symlink("/proc/self/exe").parent_path(); }

std::filesystem::path FreshFolder() {
    static int number = 0;
    auto folder = std::filesystem::temp_directory_path() /
                  ("tarrowin-" + std::to_string(getpid()) + "-" + std::to_string(++number));
    std::filesystem::create_directories(folder);
    return folder;
}
