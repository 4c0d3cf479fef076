#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "core/localization/StringTable.h"
#include "core/services/InitializableService.h"

namespace game {

/// Has every text that the game shows, in the player's language. The tables are loaded in the first stage of
/// the start, so that all later services may ask for texts; code does so with `Loca::Get`.
///
/// What a language lacks is shown in English.
class LocalizationService : public InitializableService {
 public:
    /// All tables have arrived: at the start, and after each change of the language.
    Signal<> OnStringsLoaded;
    /// They may be there a frame before the service is initialized.
    bool HasStrings() const {
        return std::ranges::all_of(_stringTableNames,
                                   [this](auto& name) { return _stringTables.Contains(name); });
    }

    InitializePriority Priority() const override { return InitializePriority::PreInit; }

    /// None where there is no such text, or an empty one. Throws when there is no such table.
    const std::string* FindText(const std::string& tableName, const std::string& key) const;
    /// The same, or "Translation missing for: " and the key.
    std::string GetLocalizedString(const std::string& tableName, const std::string& key) const;

    /// The code of the language that the texts are in, such as "en".
    const std::string& Language() const { return _language; }
    /// The texts change some frames later.
    void SetLanguage(const std::string& code) { StartRoutine(LoadStrings(code)); }

 private:
    Routine Load() override;
    Routine LoadStrings(std::string language);
    void StringsLoaded(Shared<const StringTable> table);

    std::vector<std::string> _stringTableNames;
    BOOST_DESCRIBE_CLASS(LocalizationService, (InitializableService), (), (), (_stringTableNames))

    std::string _language;
    Map<std::string, Map<std::string, std::string>> _stringTables;
};

}  // namespace game
