#include "engine/app/Preferences.h"

#include "engine/app/Files.h"
#include "engine/base/Log.h"
#include "engine/describe/Json.h"

namespace engine {

Preferences::Preferences(std::filesystem::path file) : _file(std::move(file)) {
    auto text = ReadFile(_file);
    if (!text) {
        std::error_code ignored;
        if (std::filesystem::exists(_file, ignored))
            Log::Warning("[Preferences] ", _file.string(), " cannot be read");
        return;
    }
    auto problems = FromJson(*text, _values);
    for (auto& problem : problems) Log::Warning("[Preferences] ", problem);
    // The next change replaces the file by what could be read.
    if (!problems.empty()) WriteFile(std::filesystem::path(_file).concat(".damaged"), *text);
}

bool Preferences::Has(std::string_view key) const { return _values.Contains(std::string(key)); }

std::string Preferences::GetText(std::string_view key) const {
    const std::string* value = _values.Find(std::string(key));
    return value ? *value : "";
}

void Preferences::SetText(std::string_view key, std::string_view text) {
    std::string& value = _values[std::string(key)];
    if (value == text && !text.empty()) return;
    value = text;
    Write();
}

void Preferences::Remove(std::string_view key) {
    if (_values.Remove(std::string(key))) Write();
}

void Preferences::Write() const {
    if (!WriteFile(_file, ToJson(_values)))
        Log::Warning("[Preferences] ", _file.string(), " could not be written");
}

}  // namespace engine
