#include <ctime>

#include "engine/describe/NameOf.h"
#include "server/guilds/Guild.h"

namespace server {
namespace {

using enum GuildHistoryAction;
using enum RequestingSide;

/// An application or an invitation. Without a text it only accepts what the other side has asked.
struct GuildRecruitmentPostData {
    std::int32_t Id = 0;  // of the guild, or of the player
    std::string Text;
    static constexpr std::string_view JsonNames[] = {"id", "text"};
};
BOOST_DESCRIBE_STRUCT(GuildRecruitmentPostData, (), (Id, Text))

/// A guild and a player who may come together.
struct Pair {
    std::int32_t Guild, Player;
};

void RefuseWhoCannotJoin(const Pair& pair, Desk& desk) {
    if (FindGuild(pair.Guild, desk).Members.size() >= Guild::Room) throw Refusal{404, "The guild is full"};
    if (CooldownEnd(pair.Player, desk)) throw Refusal{404, "This player has left a guild not long ago"};
}

struct Question {
    std::int32_t Inviter;
};
/// What that side has asked the other, which is thereby answered.
std::optional<Question> Take(const Pair& pair, RequestingSide side, Desk& desk) {
    Query query(desk.Database,
                "DELETE FROM recruitments WHERE guild = ? AND account = ? AND side = ? RETURNING inviter",
                pair.Guild, pair.Player, static_cast<int>(side));
    if (!query.Next()) return {};
    return Question{static_cast<std::int32_t>(query.Number(0))};
}

void RefuseBlocked(const Pair& pair, RequestingSide side, Desk& desk) {
    Query block(desk.Database, "SELECT 1 FROM recruitmentBlocks WHERE guild = ? AND account = ? AND side = ?",
                pair.Guild, pair.Player, static_cast<int>(side));
    if (block.Next()) throw Refusal{404, "The other side doesn't want to be asked again"};
}

void Ask(const Pair& pair, RequestingSide side, std::int32_t inviter, const std::string& text, Desk& desk) {
    if (text.empty()) throw Refusal{404, "There is nothing to accept"};
    if (!IsMessage(text)) throw Refusal{400, "This is no message"};
    Query known(desk.Database, "SELECT 1 FROM recruitments WHERE guild = ? AND account = ?", pair.Guild,
                pair.Player);
    if (known.Next()) throw Refusal{409, "This has been asked already"};
    desk.Database.Run(
        "INSERT INTO recruitments (guild, account, side, inviter, text, moment) VALUES (?, ?, ?, ?, ?, ?)",
        pair.Guild, pair.Player, static_cast<int>(side), inviter, text, std::time(nullptr));
    // Nobody can take back what they have asked, and not everybody answers: the oldest questions give way, of
    // who asks many as well as to whom many ask.
    for (const std::string whose : {"guild", "account"}) {
        desk.Database.Run("DELETE FROM recruitments WHERE id IN (SELECT id FROM recruitments WHERE " + whose +
                              " = ? AND side = ? ORDER BY id DESC LIMIT -1 OFFSET 100)",
                          whose == "guild" ? pair.Guild : pair.Player, static_cast<int>(side));
    }
}

void Join(const Pair& pair, std::int32_t inviter, Desk& desk) {
    Enter({pair.Player, pair.Guild, MemberRole::MEMBER}, desk);
    TellMembers(pair.Guild, GuildGotNewMemberFromRecruitmentPacket{pair.Player, inviter}, desk);
}

Answer Apply(const Request& request, Desk& desk) {
    const std::int32_t player = desk.Accounts.Of(request);
    const auto application = ReadBody<GuildRecruitmentPostData>(request);
    const Pair pair{application.Id, player};
    if (MembershipOf(player, desk)) throw Refusal{404, "This player is in a guild already"};
    RefuseWhoCannotJoin(pair, desk);
    if (auto invitation = Take(pair, GUILD, desk)) {
        Join(pair, invitation->Inviter, desk);
        Note(pair.Guild, ACCEPT_INVITATION, {player, invitation->Inviter}, desk);
        return {};
    }
    RefuseBlocked(pair, USER, desk);
    if (FindGuild(pair.Guild, desk).Open) {
        Enter({player, pair.Guild, MemberRole::MEMBER}, desk);
        Note(pair.Guild, OPEN_JOIN, {player}, desk);
        TellMembers(pair.Guild, GuildGotNewMemberPacket{player}, desk);
        return {};
    }
    Ask(pair, USER, 0, application.Text, desk);
    Note(pair.Guild, CREATE_APPLICATION, {player}, desk);
    TellMembers(pair.Guild, GuildGotApplicationPacket{player, application.Text}, desk);
    return {204};
}

Answer Invite(const Request& request, Desk& desk) {
    const Membership own = OwnMembership(request, desk, MemberRole::MODERATOR);
    const auto invitation = ReadBody<GuildRecruitmentPostData>(request);
    const Pair pair{own.Guild, invitation.Id};
    if (!desk.Accounts.Has(pair.Player)) throw Refusal{404, "There is no such player"};
    if (MembershipOf(pair.Player, desk)) throw Refusal{410, "This player is in a guild already"};
    RefuseWhoCannotJoin(pair, desk);
    if (Take(pair, USER, desk)) {
        Join(pair, own.Player, desk);
        Note(own.Guild, ACCEPT_APPLICATION, {own.Player, pair.Player}, desk);
        return {};
    }
    RefuseBlocked(pair, GUILD, desk);
    Ask(pair, GUILD, own.Player, invitation.Text, desk);
    Note(own.Guild, INVITE_USER, {own.Player, pair.Player}, desk);
    const GuildGotInvitePacket packet{pair.Player, own.Player, own.Guild, invitation.Text};
    TellMembers(own.Guild, packet, desk);
    Tell(pair.Player, packet, desk);
    return {204};
}

/// Answers a question with no; "block" in the address keeps that side from asking again. Returns what was
/// asked, and the block in the history's words.
std::pair<Question, std::string> Decline(const Pair& pair, RequestingSide side, const std::string& block,
                                         Desk& desk) {
    auto question = Take(pair, side, desk);
    if (!question) throw Refusal{404, "There is nothing to decline"};
    if (ToNumber(block) == 0) return {*question, "false"};
    desk.Database.Run("INSERT OR IGNORE INTO recruitmentBlocks (guild, account, side) VALUES (?, ?, ?)",
                      pair.Guild, pair.Player, static_cast<int>(side));
    return {*question, "true"};
}

Answer DeclineApplication(const Request& request, Desk& desk) {
    const Membership own = OwnMembership(request, desk, MemberRole::MODERATOR);
    const std::int32_t player = ToNumber(request.Path[1]);
    const auto [_, blocked] = Decline({own.Guild, player}, USER, request.Path[2], desk);
    Note(own.Guild, DENY_APPLICATION, {own.Player, player, blocked}, desk);
    const GuildDeniedApplicationPacket packet{player, own.Player, own.Guild};
    TellMembers(own.Guild, packet, desk);
    Tell(player, packet, desk);
    return {204};
}

Answer DeclineInvitation(const Request& request, Desk& desk) {
    const std::int32_t player = desk.Accounts.Of(request), guild = ToNumber(request.Path[1]);
    const auto [invitation, blocked] = Decline({guild, player}, GUILD, request.Path[2], desk);
    Note(guild, DENY_INVITATION, {player, invitation.Inviter, blocked}, desk);
    TellMembers(guild, GuildInviteDeniedPacket{player, invitation.Inviter}, desk);
    return {204};
}

struct Recruitment {
    std::int32_t UserId;
    Guild Guild;
    std::string RequestingSide, Text;
    engine::DateTime RequestTime;
    static constexpr std::string_view JsonNames[] = {"userId", "guildMetadata", "requestingSide", "text",
                                                     "ttl"};
};
BOOST_DESCRIBE_STRUCT(Recruitment, (), (UserId, Guild, RequestingSide, Text, RequestTime))

/// What the guild of who asks, or they themselves, have asked or been asked; the oldest first.
Answer Recruitments(const Request& request, Desk& desk) {
    const bool forGuild = ToNumber(request.Parameter("forGuild")) != 0;
    const std::int32_t whose =
        forGuild ? OwnMembership(request, desk, MemberRole::MODERATOR).Guild : desk.Accounts.Of(request);
    Query query(desk.Database,
                std::string("SELECT account, guild, side, text, moment FROM recruitments WHERE ") +
                    (forGuild ? "guild" : "account") + " = ? ORDER BY id",
                whose);
    std::vector<Recruitment> found;
    while (query.Next())
        found.push_back({static_cast<std::int32_t>(query.Number(0)),
                         FindGuild(static_cast<std::int32_t>(query.Number(1)), desk),
                         engine::NameOf(static_cast<RequestingSide>(query.Number(2))), query.Text(3),
                         engine::DateTime::FromUnixSeconds(query.Number(4))});
    return Json(found);
}

const Route Routes[] = {
    {"POST", "apply", Apply},
    {"POST", "invite", Invite},
    {"DELETE", "apply/*/*", DeclineApplication},  // the player, and whether to block them
    {"DELETE", "invite/*/*", DeclineInvitation},  // the guild, and whether to block it
    {"GET", "recruitments", Recruitments},
};

}  // namespace

const std::span<const Route> GuildRecruitmentsApi = Routes;

}  // namespace server
