#include "server/guilds/Guild.h"
#include "server/guilds/TrialGuilds.h"
#include "server/Text.h"

namespace server {
namespace {

using enum GuildHistoryAction;

/// What the founder says of a guild, and later its owner and moderators.
struct GuildPostData {
    std::string Tag, Name, LanguageCode, Description;
    bool Open = false;
    static constexpr std::string_view JsonNames[] = {"tag", "name", "languageCode", "description", "open"};
};
BOOST_DESCRIBE_STRUCT(GuildPostData, (), (Tag, Name, LanguageCode, Description, Open))

bool IsTag(std::string_view text) {
    return text.size() >= 2 && text.size() <= 5 && std::ranges::all_of(text, [](char letter) {
               return (letter >= '0' && letter <= '9') || (letter >= 'A' && letter <= 'Z') ||
                      (letter >= 'a' && letter <= 'z');
           });
}

bool IsName(std::string_view text) {
    const std::size_t length = engine::Utf16Length(text);
    return length >= 3 && length <= 24 && !engine::IsBlank(text) && CanBeShown(text) && !HidesLetters(text);
}

/// Whether another guild has it, in whatever letter case.
bool IsTaken(std::string_view column, const std::string& text, std::int32_t ownGuild, Desk& desk) {
    Query others(desk.Database, "SELECT 1 FROM guilds WHERE " + std::string(column) + " = ? AND id <> ?",
                 text, ownGuild);
    return others.Next();
}

GuildPostData ReadGuild(const Request& request, std::int32_t ownGuild, Desk& desk) {
    auto data = ReadBody<GuildPostData>(request);
    if (!IsTag(data.Tag) || IsTaken("tag", data.Tag, ownGuild, desk)) throw Refusal{400, "101"};
    if (!IsName(data.Name) || IsTaken("name", data.Name, ownGuild, desk)) throw Refusal{400, "102"};
    if (!IsMessage(data.Description)) throw Refusal{400, "103"};
    if (data.LanguageCode.size() > 10 || !CanBeShown(data.LanguageCode))
        throw Refusal{400, "This is no language"};
    return data;
}

std::int32_t Add(const GuildPostData& data, Desk& desk) {
    Query query(desk.Database,
                "INSERT INTO guilds (tag, name, description, language, open) VALUES (?, ?, ?, ?, ?)"
                " RETURNING id",
                data.Tag, data.Name, data.Description, data.LanguageCode, data.Open);
    query.Next();
    return static_cast<std::int32_t>(query.Number(0));
}

Answer Create(const Request& request, Desk& desk) {
    const std::int32_t player = desk.Accounts.Of(request);
    if (MembershipOf(player, desk)) throw Refusal{409, "This player is in a guild already"};
    const std::int32_t guild = Add(ReadGuild(request, 0, desk), desk);
    Enter({player, guild, MemberRole::OWNER}, desk);
    Note(guild, CREATE, {player}, desk);
    TellMembers(guild, GuildGotNewMemberPacket{player}, desk);
    if (desk.Options.TrialGuilds) HaveTrialPeopleApply(guild, desk);
    return Json(FindGuild(guild, desk));
}

Answer Change(const Request& request, Desk& desk) {
    const Membership own = OwnMembership(request, desk, MemberRole::MODERATOR);
    const Guild before = FindGuild(own.Guild, desk);
    const GuildPostData now = ReadGuild(request, own.Guild, desk);

    bool hasChanged = false;
    auto compare = [&](const std::string& key, const std::string& old, const std::string& value) {
        if (old == value) return;
        hasChanged = true;
        Note(own.Guild, UPDATE, {own.Player, key, value}, desk);
    };
    auto inWords = [](bool open) { return open ? "true" : "false"; };
    compare("newTag", before.Tag, now.Tag);
    compare("newName", before.Name, now.Name);
    compare("newDescription", before.Description, now.Description);
    compare("newLang", before.LanguageCode, now.LanguageCode);
    compare("open", inWords(before.Open), inWords(now.Open));
    if (!hasChanged) return Json(before);

    desk.Database.Run(
        "UPDATE guilds SET tag = ?, name = ?, description = ?, language = ?, open = ? WHERE id = ?", now.Tag,
        now.Name, now.Description, now.LanguageCode, now.Open, own.Guild);
    TellMembers(
        own.Guild,
        GuildMetadataUpdatePacket{own.Player, now.Tag, now.Name, now.Description, now.LanguageCode, now.Open},
        desk);
    return Json(FindGuild(own.Guild, desk));
}

Answer OwnGuild(const Request& request, Desk& desk) {
    const std::int32_t player = desk.Accounts.Of(request);
    if (auto own = MembershipOf(player, desk)) return Json(FindGuild(own->Guild, desk));
    if (auto end = CooldownEnd(player, desk)) return Json(*end, 403);
    throw Refusal{404, "This player is in no guild"};
}

Answer GuildOfId(const Request& request, Desk& desk) {
    desk.Accounts.Of(request);  // only players may look
    return Json(FindGuild(ToNumber(request.Path[1]), desk));
}

Answer GuildOfPlayer(const Request& request, Desk& desk) {
    desk.Accounts.Of(request);
    auto member = MembershipOf(ToNumber(request.Path[2]), desk);
    if (!member) throw Refusal{404, "This player is in no guild"};
    return Json(FindGuild(member->Guild, desk));
}

/// Those that speak the player's language come first, then those that speak all; the fullest ones, so that
/// few players are alone, but full ones last.
Answer Search(const Request& request, Desk& desk) {
    desk.Accounts.Of(request);
    const std::string language = request.Parameter("lang");
    const auto search = desk.GuildNames.For(request.Parameter("query"));
    const std::string matching = "FROM guilds WHERE " + search.Condition;
    Query count(desk.Database, "SELECT count(*) " + matching, search.Text);
    count.Next();
    Page<Guild> page(count.Number(0), ToNumber(request.Parameter("page")));
    Query guilds(desk.Database,
                 "SELECT id " + matching +
                     " ORDER BY members >= ?2, language <> ?3, language <> '', members DESC, id"
                     " LIMIT ?4 OFFSET ?5",
                 search.Text, Guild::Room, language, page.Size, page.Offset());
    while (guilds.Next()) page.Items.push_back(FindGuild(static_cast<std::int32_t>(guilds.Number(0)), desk));
    return Json(page);
}

struct HistoryEntry {
    std::int32_t Action;  // the number of a `GuildHistoryAction`
    std::vector<std::string> Infos;
    engine::DateTime At;
    static constexpr std::string_view JsonNames[] = {"action", "infos", "at"};
};
BOOST_DESCRIBE_STRUCT(HistoryEntry, (), (Action, Infos, At))

Answer History(const Request& request, Desk& desk) {
    std::vector<HistoryEntry> entries;
    Query lines(desk.Database, "SELECT action, infos, moment FROM guildHistory WHERE guild = ? ORDER BY id",
                OwnMembership(request, desk).Guild);
    while (lines.Next()) {
        HistoryEntry& entry = entries.emplace_back();
        entry.Action = static_cast<std::int32_t>(lines.Number(0));
        engine::FromJson(lines.Text(1), entry.Infos);
        entry.At = engine::DateTime::FromUnixSeconds(lines.Number(2));
    }
    return Json(entries);
}

const Route Routes[] = {
    {"GET", "metadata", OwnGuild},
    {"GET", "metadata/*", GuildOfId},
    {"GET", "metadata/user/*", GuildOfPlayer},
    {"POST", "create", Create},
    {"POST", "", Change},
    {"GET", "search", Search},
    {"GET", "history", History},
};

}  // namespace

const std::span<const Route> GuildsApi = Routes;

}  // namespace server
