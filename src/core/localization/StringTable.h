#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/base/Map.h"
#include "engine/content/Asset.h"

namespace game {

/// The texts of one kind in one language, by key. English tables bear just their name, "Popup"; those of
/// other languages begin with the language's code, "de/Popup", and bear that code as their label, too.
struct StringTable : Asset {
    Map<std::string, std::string> Texts;
};

/// For the content check: throws when English, from which all others are translated, has no such text.
void CheckText(const std::string& table, const std::string& key);

}  // namespace game
