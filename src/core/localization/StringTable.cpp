#include "core/localization/StringTable.h"

#include <stdexcept>

#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"

namespace game {

BOOST_DESCRIBE_STRUCT(StringTable, (Asset), (Texts))
REGISTER(StringTable);

void CheckText(const std::string& table, const std::string& key) {
    if (App::Content().Get<StringTable>(table)->Texts.Contains(key)) return;
    throw std::runtime_error("The string table \"" + table + "\" has no text \"" + key + "\"");
}

}  // namespace game
