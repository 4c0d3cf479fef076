#pragma once

#include <boost/describe.hpp>
#include <cstdint>
#include <optional>
#include <string>

#include "core/Engine.h"
#include "engine/base/DateTime.h"

namespace game {

/// A player's public profile, as everybody may see it.
struct UserData {
    std::int32_t UserId = 0;
    std::string UserName;
    std::int32_t Level = 0;
    DateTime LastActive;
    std::string CountryIsoCode;
    std::optional<std::string> Additionaldata;  // the game's own: which avatar was chosen

    static constexpr std::string_view JsonNames[] = {"userId",     "name",        "level",
                                                     "lastActive", "countryCode", "metadata"};
    BOOST_DESCRIBE_CLASS(UserData, (), (UserId, UserName, Level, LastActive, CountryIsoCode, Additionaldata),
                         (), ())
};

}  // namespace game
