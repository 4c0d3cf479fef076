#include "engine/app/Files.h"

#include <fcntl.h>
#include <pwd.h>
#include <unistd.h>

#include <cstdlib>
#include <fstream>

namespace engine {

std::optional<std::string> ReadFile(const std::filesystem::path& file) {
    std::ifstream stream(file, std::ios::binary);
    if (!stream || std::filesystem::is_directory(file)) return {};
    std::string content(std::istreambuf_iterator<char>(stream), {});
    if (stream.bad()) return {};
    return content;
}

bool WriteFile(const std::filesystem::path& file, std::string_view content, unsigned rights) {
    std::error_code error;
    std::filesystem::create_directories(file.parent_path(), error);
    std::filesystem::path half = file;
    half += ".new";
    int handle = ::open(half.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, rights);
    if (handle < 0) return false;
    bool complete = true;
    while (complete && !content.empty()) {
        ssize_t written = ::write(handle, content.data(), content.size());
        complete = written > 0;
        if (complete) content.remove_prefix(written);
    }
    // The name must not change hands before the bytes are on the disk.
    complete = complete && ::fsync(handle) == 0;
    complete = ::close(handle) == 0 && complete;
    if (complete) std::filesystem::rename(half, file, error);
    if (!complete || error) {
        std::filesystem::remove(half, error);
        return false;
    }
    return true;
}

std::filesystem::path UserDataFolder(std::string_view application) {
    if (const char* folder = std::getenv("XDG_DATA_HOME"); folder && *folder)
        return std::filesystem::path(folder) / application;
    const char* home = std::getenv("HOME");
    const passwd* user = home && *home ? nullptr : ::getpwuid(::getuid());
    return std::filesystem::path(user ? user->pw_dir : home ? home : ".") / ".local" / "share" / application;
}

}  // namespace engine
