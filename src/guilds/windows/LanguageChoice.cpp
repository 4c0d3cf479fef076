#include "guilds/windows/LanguageChoice.h"

#include <algorithm>

#include "core/localization/Loca.h"
#include "core/util/Cultures.h"
#include "engine/describe/Register.h"
#include "engine/ui/DropDown.h"

namespace game {

REGISTER(LanguageChoice);

void LanguageChoice::Created() {
    std::vector<std::string> options{Loca::Get(LocaTable::Guild, "all_languages")};
    for (auto& [code, name] : CommonCultureLanguageIsoCodes()) {
        _languageCodes.push_back(code);
        options.push_back(name + " (" + code + ")");
    }
    Need<DropDown>().SetOptions(std::move(options));
}

std::string LanguageChoice::Code() const { return _languageCodes[Need<DropDown>().Chosen()]; }

void LanguageChoice::SetCode(const std::string& code) {
    auto found = std::ranges::find(_languageCodes, code);
    Need<DropDown>().SetChosen(
        found == _languageCodes.end() ? 0 : static_cast<int>(found - _languageCodes.begin()));
}

}  // namespace game
