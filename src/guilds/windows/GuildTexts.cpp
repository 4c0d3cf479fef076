#include "guilds/windows/GuildTexts.h"

#include <algorithm>

#include "core/localization/DateTexts.h"
#include "core/localization/Loca.h"
#include "guilds/GuildService.h"

namespace game {

std::string GuildNameText(const GuildMetadata& guild) { return "[" + guild.Tag + "] " + guild.Name; }

std::string GuildLanguageText(const std::string& languageCode) {
    if (languageCode.empty()) return Loca::Get(LocaTable::Guild, "all_languages");
    return Loca::Filled(Loca::Get(LocaTable::Guild, "lang"), "$code$", languageCode);
}

std::string GuildMembersText(const GuildMetadata& guild) {
    return Loca::OutOf(static_cast<std::int64_t>(guild.Members.size()), GuildService::MaxMember);
}

std::string RequestTimeText(const Recruitment& recruitment) {
    return Loca::Filled(Loca::Get(LocaTable::Guild, "recruitment_time"), "$time$",
                        DateAndTimeText(recruitment.RequestTime));
}

std::string WhyNotInvitedText(std::int64_t code) {
    constexpr int NotFound = 404, Invited = 409, HasGuild = 410;
    switch (code) {
        case NotFound:
            return Loca::Get(LocaTable::Guild, "inviteuser_error_cannotinvite");
        case Invited:
            return Loca::Get(LocaTable::Guild, "inviteuser_error_alreadysent");
        case HasGuild:
            return Loca::Get(LocaTable::Guild, "inviteuser_error_userhasguild");
        default:
            return Loca::Get(LocaTable::Guild, "inviteuser_error");
    }
}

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
