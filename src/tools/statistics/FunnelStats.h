#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/base/Map.h"

namespace game {

/// How many players came how far, as the attribution service counts them: a row for each country and each
/// source of players.
struct FunnelStats {
    struct Row {
        std::string Country;
        std::vector<std::int32_t> Users;  // in the order of the columns
    };

    std::vector<std::string> Columns;  // "installs", then a stage each, such as "fountain_2"
    std::vector<Row> Rows;

    /// Every country once, in the order in which they come.
    std::vector<std::string> AllGeos() const;
    /// How many players of these countries came to each stage. A country that is named twice counts twice.
    Map<std::string, std::int32_t> FilterByCountryInstalls(const std::vector<std::string>& countries) const;
};

}  // namespace game
