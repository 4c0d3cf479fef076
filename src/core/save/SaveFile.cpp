#include "core/save/SaveFile.h"

#include "core/Engine.h"
#include "core/save/Crypt.h"
#include "engine/app/Files.h"
#include "engine/base/Log.h"

namespace game {
namespace {

#ifdef NDEBUG
constexpr bool Scrambled = true;
#else
constexpr bool Scrambled = false;
#endif

}  // namespace

std::filesystem::path SaveFile::Beside(std::string_view kind) const {
    std::filesystem::path place = _file;
    return place.concat(".").concat(kind);
}

std::optional<std::string> SaveFile::Read() const {
    auto text = ReadFile(_file);
    std::error_code error;
    if (!text && std::filesystem::exists(_file, error)) {
        std::filesystem::rename(_file, Beside("unreadable"), error);
        Log::Error("[SaveService] The local save cannot be read",
                   error ? " or moved" : " and was moved aside");
    }
    return text;
}

bool SaveFile::Write(std::string_view text) const { return WriteFile(_file, Scrambled ? Crypt(text) : text); }

void SaveFile::Delete() const {
    std::error_code error;
    if (!std::filesystem::remove(_file, error) && error) WriteFile(_file, "");
}

void SaveFile::KeepCopy(std::string_view text, std::string_view kind) const {
    std::filesystem::path copy = Beside(kind);
    if (WriteFile(copy, text)) return Log::Warning("[SaveService] kept as ", copy.filename().string());
    Log::Error("[SaveService] ", copy.filename().string(), " could not be written");
}

}  // namespace game
