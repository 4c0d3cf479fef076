#include "server/guilds/Guild.h"

#include <algorithm>
#include <ctime>

#include "engine/describe/NameOf.h"
#include "server/Text.h"

namespace server {

Guild FindGuild(std::int32_t id, Desk& desk) {
    Query query(desk.Database, "SELECT tag, name, description, language, open FROM guilds WHERE id = ?", id);
    if (!query.Next()) throw Refusal{404, "There is no such guild"};
    Guild guild{.Id = id,
                .Tag = query.Text(0),
                .Name = query.Text(1),
                .Description = query.Text(2),
                .LanguageCode = query.Text(3),
                .Open = query.Number(4) != 0};
    Query members(desk.Database, "SELECT account, role FROM guildMembers WHERE guild = ? ORDER BY number",
                  id);
    while (members.Next())
        guild.Members.push_back({static_cast<std::int32_t>(members.Number(0)),
                                 engine::NameOf(static_cast<MemberRole>(members.Number(1)))});
    return guild;
}

std::optional<Membership> MembershipOf(std::int32_t player, Desk& desk) {
    Query query(desk.Database, "SELECT guild, role FROM guildMembers WHERE account = ?", player);
    if (!query.Next()) return {};
    return Membership{player, static_cast<std::int32_t>(query.Number(0)),
                      static_cast<MemberRole>(query.Number(1))};
}

Membership OwnMembership(const Request& request, Desk& desk, MemberRole least) {
    auto own = MembershipOf(desk.Accounts.Of(request), desk);
    if (!own) throw Refusal{404, "This player is in no guild"};
    if (own->Role > least) throw Refusal{403, "This takes another role in the guild"};
    return *own;
}

std::optional<std::int64_t> CooldownEnd(std::int32_t player, Desk& desk) {
    Query query(desk.Database, "SELECT moment FROM guildLeavers WHERE account = ?", player);
    if (!query.Next()) return {};
    const std::int64_t end = query.Number(0) + desk.Options.GuildCooldown;
    if (end <= std::time(nullptr)) return {};
    return end;
}

void Enter(const Membership& member, Desk& desk) {
    Query applications(desk.Database, "SELECT guild FROM recruitments WHERE account = ? AND side = ?",
                       member.Player, static_cast<int>(RequestingSide::USER));
    while (applications.Next())
        TellMembers(static_cast<std::int32_t>(applications.Number(0)),
                    GuildUserRevokeApplicationPacket{member.Player}, desk);
    desk.Database.Run("DELETE FROM recruitments WHERE account = ?", member.Player);
    desk.Database.Run("INSERT INTO guildMembers (account, guild, role) VALUES (?, ?, ?)", member.Player,
                      member.Guild, static_cast<int>(member.Role));
    desk.Database.Run("UPDATE guilds SET members = members + 1 WHERE id = ?", member.Guild);
}

void Note(std::int32_t guild, GuildHistoryAction action, std::initializer_list<HistoryInfo> infos,
          Desk& desk) {
    desk.Database.Run("INSERT INTO guildHistory (guild, action, infos, moment) VALUES (?, ?, ?, ?)", guild,
                      static_cast<int>(action),
                      engine::ToJson(std::vector<std::string>(infos.begin(), infos.end())),
                      std::time(nullptr));
    desk.Database.Run(
        "DELETE FROM guildHistory WHERE guild = ?1 AND id <="
        " (SELECT id FROM guildHistory WHERE guild = ?1 ORDER BY id DESC LIMIT 1 OFFSET 100)",
        guild);
}

bool IsMessage(const std::string& text) {
    constexpr int MostLines = 20;  // what the widest letters fill; more would push all else off the screen
    return !engine::IsBlank(text) && engine::Utf16Length(text) <= 255 && CanBeShown(text, true) &&
           std::ranges::count(text, '\n') < MostLines;
}

}  // namespace server
