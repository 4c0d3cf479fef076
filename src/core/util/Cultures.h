#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/base/Map.h"

namespace game {

/// The languages that players choose from, by code ("de"), each with the name that its speakers look for.
const Map<std::string, std::string>& CommonCultureLanguageIsoCodes();

}  // namespace game
