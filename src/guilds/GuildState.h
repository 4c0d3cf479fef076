#pragma once

#include "guilds/PeopleIn.h"

namespace game {

/// What the game knows of the player's guild, and of what players and guilds have asked each other. Owned by
/// `GuildService`, which loads it and shows it to the screens; `GuildNews` keeps it up to date. Both tell of
/// what they change.
struct GuildState {
    using Chat = std::vector<Shared<ChatMessage>>;
    using History = std::vector<Shared<HistoryEntry>>;
    using Recruitments = std::vector<Shared<Recruitment>>;

    Shared<GuildMetadata> OwnGuildMetadata;  // none without a guild
    Shared<GuildMember> OwnUser;             // the player's entry there
    Recruitments UserRecruitments, GuildRecruitments;
    // In the order in which they came; none when they could not be loaded.
    Shared<Chat> GuildChat;
    Shared<History> GuildHistory;
    std::ptrdiff_t LoadedHistory = 0;  // so many of its lines are the server's; the others were made of news

    // How many packets have come. An answer that was under way when one came may lack what it told.
    int GuildPackets = 0, ChatPackets = 0;
    int AllPackets() const { return GuildPackets + ChatPackets; }

    /// 0 without one.
    std::int32_t GuildId() const { return OwnGuildMetadata ? OwnGuildMetadata->Id : 0; }
    // None when there is none.
    Shared<GuildMember> FindMember(std::int32_t player) const;
    /// There is at most one between the guild and a player, and between the player and a guild.
    Shared<Recruitment> FindRecruitment(std::int32_t player) const;
    Shared<Recruitment> FindUserRecruitment(std::int32_t guild) const;
    Shared<ChatMessage> FindMessage(std::int32_t id) const;

    std::optional<UserData> ProfileOf(std::int32_t player) const;
    /// Wherever one of these people is named.
    void SetProfiles(const std::vector<UserData>& profiles);
};

}  // namespace game
