#pragma once

#include <filesystem>
#include <string>
#include <string_view>

#include "engine/base/Map.h"

namespace engine {

/// Small settings that are kept beside the save file, by key. A change is written at once. Owned by the
/// application.
class Preferences {
 public:
    explicit Preferences(std::filesystem::path file);

    bool Has(std::string_view key) const;
    /// Empty when there is none.
    std::string GetText(std::string_view key) const;
    void SetText(std::string_view key, std::string_view text);
    void SetNumber(std::string_view key, int number) { SetText(key, std::to_string(number)); }
    void Remove(std::string_view key);

 private:
    void Write() const;

    std::filesystem::path _file;
    Map<std::string, std::string> _values;
};

}  // namespace engine
