#include "engine/app/FolderLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <thread>

namespace engine {

FolderLock::FolderLock(const std::filesystem::path& folder, std::chrono::milliseconds patience) {
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    _file = ::open((folder / "lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600);
    const auto latest = std::chrono::steady_clock::now() + patience;
    auto isTaken = [this] {
        return _file >= 0 && ::flock(_file, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
    };
    while ((_isTaken = isTaken()) && std::chrono::steady_clock::now() < latest)
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
}

FolderLock::~FolderLock() {
    if (_file >= 0) ::close(_file);
}

}  // namespace engine
