#include "server/guilds/TrialGuilds.h"

#include <algorithm>
#include <ctime>

#include "server/guilds/Guild.h"
#include "server/TrialPeople.h"

namespace server {
namespace {

using Texts = const std::string_view[];

// No two of a list begin with the same two letters: those make the tag.
Texts Kinds = {"Snails", "Alpacas", "Geese", "Lanterns", "Squirrels", "Otters"};
Texts Manners = {"Early", "Sleepy", "Brave", "Curious", "Polite", "Muddy", "Golden", "Quiet"};
Texts Descriptions = {"Ten chairs, and soup for forty.", "We merge slowly, and with tea.",
                      "Whoever waters the tulips may sit in front.\nThe tulips know who it was."};
Texts Languages = {"en", "", "de", "fr", "es"};

Texts Applications = {"I bring soup. For forty.", "Is there a chair left?", "I was just passing.",
                      "My alpaca says that you are nice."};
Texts Talk = {"Good morning! Who is up already?",
              "The snail was here first. Again.",
              "Has anybody seen my lantern?",
              "My carousel turns! 🎠 Come and look.",
              "How do you all have so many carrots?",
              "I merge them at breakfast: slowly, with tea, and never more than three at a time, because "
              "otherwise Lulu looks at me until I share.",
              "Mmh.",
              "She said it! 🦙",
              "I'll be back on Monday.",
              "Which Monday?"};

template <std::size_t Count>
std::string Pick(const std::string_view (&texts)[Count], std::size_t number) {
    return std::string(texts[number % Count]);
}

/// None when a player's guild has that name or tag.
std::optional<std::int32_t> AddGuild(std::size_t number, Desk& desk) {
    const std::string manner = Pick(Manners, number), kind = Pick(Kinds, number / std::size(Manners));
    std::string tag = manner.substr(0, 2) + kind.substr(0, 2);
    std::transform(tag.begin(), tag.end(), tag.begin(), ::toupper);
    Query query(desk.Database,
                "INSERT OR IGNORE INTO guilds (tag, name, description, language, open)"
                " VALUES (?, ?, ?, ?, ?) RETURNING id",
                tag, manner + " " + kind, Pick(Descriptions, number), Pick(Languages, number),
                number % 2 == 0);
    if (!query.Next()) return {};
    return static_cast<std::int32_t>(query.Number(0));
}

void AddMembers(std::int32_t guild, std::span<const std::int32_t> members, Desk& desk) {
    for (std::size_t i = 0; i < members.size(); ++i) {
        const MemberRole role = i == 0       ? MemberRole::OWNER
                                : i % 4 == 1 ? MemberRole::MODERATOR
                                             : MemberRole::MEMBER;
        Enter({members[i], guild, role}, desk);
        Note(guild, i == 0 ? GuildHistoryAction::CREATE : GuildHistoryAction::OPEN_JOIN, {members[i]}, desk);
    }
    desk.Database.Run("UPDATE guildHistory SET moment = moment - 700000 + id % 10 * 3600 WHERE guild = ?",
                      guild);
}

/// The last message is some minutes old, and each one before it 50 minutes older.
void AddTalk(std::int32_t guild, std::span<const std::int32_t> members, int messages, Desk& desk) {
    for (int i = 0; i < messages; ++i) {
        desk.Database.Run(
            "INSERT INTO guildMessages (guild, sender, moment, text, pinned) VALUES (?, ?, ?, ?, ?)", guild,
            members[i * 7 % members.size()], std::time(nullptr) - 500 - (messages - i) * 3000, Pick(Talk, i),
            i % 50 == 5);
    }
}

}  // namespace

void AddTrialGuilds(Desk& desk) {
    if (Query(desk.Database, "SELECT 1 FROM guilds").Next()) return;
    const std::vector<std::int32_t> people = TrialPeople(desk);
    std::span<const std::int32_t> alone = people;
    for (std::size_t i = 0; i < std::size(Manners) * std::size(Kinds); ++i) {
        // The first one has a place left, and the longest chat.
        const auto members = alone.first(i % 8 == 0 ? 9 : i % 8 == 1 ? Guild::Room : i % 8);
        const auto guild = AddGuild(i, desk);
        if (!guild) continue;
        AddMembers(*guild, members, desk);
        AddTalk(*guild, members, i == 0 ? 200 : i % 8 * 3, desk);
        alone = alone.subspan(members.size());
    }
}

void HaveTrialPeopleApply(std::int32_t guild, Desk& desk) {
    Query alone(desk.Database,
                "SELECT id FROM accounts WHERE device = ? AND id NOT IN (SELECT account FROM guildMembers)"
                " LIMIT 12",
                TrialDevice);
    for (int i = 0; alone.Next(); ++i) {
        desk.Database.Run(
            "INSERT INTO recruitments (guild, account, side, text, moment) VALUES (?, ?, ?, ?, ?)", guild,
            alone.Number(0), static_cast<int>(RequestingSide::USER), Pick(Applications, i),
            std::time(nullptr));
    }
}

}  // namespace server
