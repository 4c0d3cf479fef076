#include <ctime>

#include "engine/describe/NameOf.h"
#include "server/guilds/Guild.h"

namespace server {
namespace {

using enum GuildHistoryAction;

void ChangeRole(const Membership& responsible, std::int32_t player, MemberRole role, Desk& desk) {
    desk.Database.Run("UPDATE guildMembers SET role = ? WHERE account = ?", static_cast<int>(role), player);
    Note(responsible.Guild, CHANGE_ROLE, {responsible.Player, player, engine::NameOf(role)}, desk);
    TellMembers(responsible.Guild, GuildMemberRoleChangedPacket{responsible.Player, player, role}, desk);
}

/// Every table with a column "guild" forgets it.
void End(std::int32_t guild, Desk& desk) {
    desk.Database.Run("DELETE FROM guilds WHERE id = ?", guild);
    Query tables(
        desk.Database,
        "SELECT tables.name FROM sqlite_schema AS tables JOIN pragma_table_info(tables.name) AS columns"
        " WHERE tables.type = 'table' AND columns.name = 'guild'");
    while (tables.Next()) desk.Database.Run("DELETE FROM " + tables.Text(0) + " WHERE guild = ?", guild);
}

/// Ends a membership, and the guild with its last one. The player begins to cool down.
void Part(const Membership& member, Desk& desk) {
    desk.Database.Run("DELETE FROM guildMembers WHERE account = ?", member.Player);
    desk.Database.Run("UPDATE guilds SET members = members - 1 WHERE id = ?", member.Guild);
    desk.Database.Run("INSERT OR REPLACE INTO guildLeavers (account, moment) VALUES (?, ?)", member.Player,
                      std::time(nullptr));
    Query left(desk.Database, "SELECT 1 FROM guildMembers WHERE guild = ?", member.Guild);
    if (left.Next()) return;
    Query applicants(desk.Database, "SELECT account FROM recruitments WHERE guild = ? AND side = ?",
                     member.Guild, static_cast<int>(RequestingSide::USER));
    while (applicants.Next()) {
        const auto applicant = static_cast<std::int32_t>(applicants.Number(0));
        Tell(applicant, GuildDeniedApplicationPacket{applicant, member.Player, member.Guild}, desk);
    }
    End(member.Guild, desk);
}

/// Who takes over from the owner: the moderator who has been there longest, else the member. None when there
/// is nobody else.
std::optional<std::int32_t> HeirOf(const Membership& owner, Desk& desk) {
    Query heir(desk.Database,
               "SELECT account FROM guildMembers WHERE guild = ? AND account <> ? ORDER BY role, number",
               owner.Guild, owner.Player);
    if (!heir.Next()) return {};
    return static_cast<std::int32_t>(heir.Number(0));
}

Answer Leave(const Request& request, Desk& desk) {
    const Membership own = OwnMembership(request, desk);
    if (own.Role == MemberRole::OWNER) {
        // While the owner is still there: the games pass over what strangers do.
        if (auto heir = HeirOf(own, desk)) ChangeRole(own, *heir, MemberRole::OWNER, desk);
    }
    Note(own.Guild, LEAVE, {own.Player}, desk);
    TellMembers(own.Guild, GuildMemberLeftPacket{own.Player}, desk);
    Part(own, desk);
    return {};
}

/// Another member, with whom the owner may do something.
Membership OtherMember(const Membership& owner, std::int32_t player, Desk& desk) {
    if (player == owner.Player) throw Refusal{400, "The owner can't do this to themself"};
    auto other = MembershipOf(player, desk);
    if (!other || other->Guild != owner.Guild) throw Refusal{404, "This player is not in the guild"};
    return *other;
}

Answer Remove(const Request& request, Desk& desk) {
    const Membership own = OwnMembership(request, desk, MemberRole::OWNER);
    const Membership other = OtherMember(own, ToNumber(request.Path[1]), desk);
    Note(own.Guild, KICK, {own.Player, other.Player}, desk);
    TellMembers(own.Guild, GuildMemberKickedPacket{other.Player, own.Player}, desk);
    Part(other, desk);
    return {204};
}

struct ChangeUserRolePostData {
    std::int32_t UserId = 0;
    std::string NewRole;
    static constexpr std::string_view JsonNames[] = {"targetUserId", "newRole"};
};
BOOST_DESCRIBE_STRUCT(ChangeUserRolePostData, (), (UserId, NewRole))

Answer GiveRole(const Request& request, Desk& desk) {
    const Membership own = OwnMembership(request, desk, MemberRole::OWNER);
    const auto change = ReadBody<ChangeUserRolePostData>(request);
    const Membership other = OtherMember(own, change.UserId, desk);
    MemberRole role;
    if (!boost::describe::enum_from_string(change.NewRole.c_str(), role))
        throw Refusal{400, "There is no such role"};
    if (other.Role == role) return {};
    ChangeRole(own, other.Player, role, desk);
    if (role == MemberRole::OWNER) ChangeRole(own, own.Player, MemberRole::MODERATOR, desk);
    return {};
}

Answer Members(const Request& request, Desk& desk) {
    desk.Accounts.Of(request);  // only players may look
    return Json(FindGuild(ToNumber(request.Path[1]), desk).Members);
}

const Route Routes[] = {
    {"GET", "members/*", Members},
    {"DELETE", "leave", Leave},
    {"POST", "kick/*", Remove},
    {"POST", "roles/change", GiveRole},
};

}  // namespace

const std::span<const Route> GuildMembersApi = Routes;

}  // namespace server
