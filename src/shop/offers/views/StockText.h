#pragma once

#include <cstdint>
#include <string>

#include "core/localization/Loca.h"

namespace game {

/// How many of something are left, "1/2".
inline std::string StockText(std::int32_t left, std::int32_t all) {
    return Loca::Number(left) + "/" + Loca::Number(all);
}

}  // namespace game
