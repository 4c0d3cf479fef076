#pragma once

#include "guilds/GuildProtocol.h"
#include "server/Api.h"

namespace server {

using namespace game;  // of which the server knows only that protocol

// The "guilds" API: guilds of up to ten players, with a chat, which find each other, and who is in which. It
// lies in api/Guild….cpp, and this is what those files share.
//
// The server alone decides; what a game shows or hides is only politeness.
// - A player is in one guild at most, and each guild has one owner. Who hands it over becomes a moderator.
//   When the owner leaves, the moderator who has been there longest takes over, else the member. With the
//   last one the guild goes.
// - One side asks, and a question that meets one of the other side is a yes. Without a text one can only say
//   yes. Open guilds let everybody in. Who has left or been removed cools down, and meanwhile neither asks
//   nor is asked, but may found a guild. Whatever can't be is a 404, which a game that accepts understands.
// - 403 answers a member whose role is not enough, and 400 with the text "101", "102" or "103" a tag, a name
//   or a description that can't be. 429 is for programs that do more than anybody could by hand.
// - Every change is told to all members, those who made it included, and to whom else it concerns. A player
//   may have several devices.

struct GuildMember {
    std::int32_t UserId;
    std::string Role;
    static constexpr std::string_view JsonNames[] = {"userId", "role"};
};
BOOST_DESCRIBE_STRUCT(GuildMember, (), (UserId, Role))

struct Guild {
    static constexpr int Room = 10;

    std::int32_t Id;
    std::string Tag, Name, Description;
    std::string LanguageCode;          // empty: all languages
    bool Open;                         // lets everybody in
    std::vector<GuildMember> Members;  // who came first is first
    static constexpr std::string_view JsonNames[] = {"id",           "tag",  "name",   "description",
                                                     "languageCode", "open", "members"};
};
BOOST_DESCRIBE_STRUCT(Guild, (), (Id, Tag, Name, Description, LanguageCode, Open, Members))

/// Refuses (404) when there is none.
Guild FindGuild(std::int32_t guild, Desk& desk);

/// A player's place in a guild.
struct Membership {
    std::int32_t Player, Guild;
    MemberRole Role;
};
std::optional<Membership> MembershipOf(std::int32_t player, Desk& desk);
/// Of who asks. Refuses those without a guild, or whose role is not enough.
Membership OwnMembership(const Request& request, Desk& desk, MemberRole least = MemberRole::MEMBER);

/// Until when the player cools down, in seconds since 1970; none when they don't.
std::optional<std::int64_t> CooldownEnd(std::int32_t player, Desk& desk);

/// Takes in a player who is in no guild. Nothing else that they have asked, or been asked, stands any more.
void Enter(const Membership& member, Desk& desk);

/// What a line of the history says besides the action: a player, or something else in words.
struct HistoryInfo : std::string {
    HistoryInfo(std::int32_t player) : std::string(std::to_string(player)) {}
    HistoryInfo(std::string words) : std::string(std::move(words)) {}
};
/// Adds a line to the guild's history, which keeps the last 100.
void Note(std::int32_t guild, GuildHistoryAction action, std::initializer_list<HistoryInfo> infos,
          Desk& desk);

/// Whether players may write that to each other: it says something, isn't too long and can be shown.
bool IsMessage(const std::string& text);

template <class Packet>
void Tell(std::int32_t player, const Packet& packet, Desk& desk) {
    desk.Lines.Send(player, Packet::Number, packet);
}
/// Tells all who are in the guild at this moment.
template <class Packet>
void TellMembers(std::int32_t guild, const Packet& packet, Desk& desk) {
    Query members(desk.Database, "SELECT account FROM guildMembers WHERE guild = ?", guild);
    while (members.Next()) Tell(static_cast<std::int32_t>(members.Number(0)), packet, desk);
}

}  // namespace server
