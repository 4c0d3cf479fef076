#include "core/localization/LocalizationService.h"

#include <stdexcept>

#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"

namespace game {
namespace {

constexpr const char* English = "en";

}  // namespace

REGISTER(LocalizationService);

Routine LocalizationService::Load() { co_await LoadStrings(App::Settings().Language); }

Routine LocalizationService::LoadStrings(std::string language) {
    // English comes first, and stays where the other language has nothing to put in its place.
    auto tables = App::Content().Find<StringTable>({English, language});
    co_await tables;
    co_await App::Content().Load<StringTable>(tables->Found, {this, &LocalizationService::StringsLoaded});
    for (const std::string& name : _stringTableNames) {
        if (_stringTables.Contains(name)) continue;
        Log::Error("[LocalizationService] The string table ", name, " is missing; its texts are, too");
        _stringTables[name];
    }
    OnStringsLoaded.Raise();
}

void LocalizationService::StringsLoaded(Shared<const StringTable> table) {
    std::size_t slash = table->Name().find('/');
    _language = slash == std::string::npos ? English : table->Name().substr(0, slash);
    auto& texts = _stringTables[table->Name().substr(slash + 1)];
    if (_language == English) texts = table->Texts;
    for (auto& [key, text] : table->Texts)
        if (!text.empty()) texts[key] = text;
}

const std::string* LocalizationService::FindText(const std::string& tableName, const std::string& key) const {
    const Map<std::string, std::string>* texts = _stringTables.Find(tableName);
    if (!texts) throw std::out_of_range("There is no string table \"" + tableName + "\"");
    const std::string* text = texts->Find(key);
    return text && !text->empty() ? text : nullptr;
}

std::string LocalizationService::GetLocalizedString(const std::string& tableName,
                                                    const std::string& key) const {
    const std::string* text = FindText(tableName, key);
    return text ? *text : "Translation missing for: " + key;
}

}  // namespace game
