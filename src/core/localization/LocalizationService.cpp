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
        _stringTables[name] = MakeShared<const StringTable>();
    }
    OnStringsLoaded.Raise();
}

void LocalizationService::StringsLoaded(Shared<const StringTable> table) {
    std::size_t slash = table->Name().find('/');
    _language = slash == std::string::npos ? English : table->Name().substr(0, slash);
    _stringTables[table->Name().substr(slash + 1)] = table;
}

std::string LocalizationService::GetLocalizedString(const std::string& tableName,
                                                    const std::string& key) const {
    const Shared<const StringTable>* table = _stringTables.Find(tableName);
    if (!table) throw std::out_of_range("There is no string table \"" + tableName + "\"");
    const std::string* text = (*table)->Texts.Find(key);
    return text && !text->empty() ? *text : "Translation missing for: " + key;
}

}  // namespace game
