#pragma once

#include <chrono>
#include <filesystem>

namespace engine {

/// Keeps other programs that ask for it out of a folder. Two games on the same files would replace each
/// other's saves. It ends with the program, however that ends.
class FolderLock {
 public:
    /// Waits that long for who has it.
    explicit FolderLock(const std::filesystem::path& folder, std::chrono::milliseconds patience = {});
    ~FolderLock();
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;

    /// Another program has the folder.
    bool IsTaken() const { return _isTaken; }

 private:
    int _file = -1;
    bool _isTaken = false;
};

}  // namespace engine
