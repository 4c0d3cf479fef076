#include "guilds/windows/GuildNumbers.h"

#include <algorithm>

#include "core/localization/Loca.h"
#include "guilds/GuildService.h"
#include "guilds/windows/GuildLine.h"

namespace game {

std::string MemberCountText(const GuildService& guilds) {
    return Loca::Filled(Loca::Get(LocaTable::Guild, "member_desc"), "$membercount$",
                        GuildMembersText(*guilds.OwnGuildMetadata()));
}

std::string ApplicationCountText(const GuildService& guilds) {
    const auto count = std::ranges::count(guilds.GuildRecruitments(), RequestingSide::USER,
                                          [](auto& recruitment) { return recruitment->RequestingSide; });
    return Loca::Filled(Loca::Get(LocaTable::Guild, "application_desc"), "$count$", Loca::Number(count));
}

}  // namespace game
