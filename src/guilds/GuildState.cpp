#include "guilds/GuildState.h"

#include <algorithm>

namespace game {
namespace {

template <class Record, class Test>
Shared<Record> FirstOf(const std::vector<Shared<Record>>& records, const Test& test) {
    auto found = std::ranges::find_if(records, [&](auto& record) { return test(*record); });
    return found == records.end() ? nullptr : *found;
}

}  // namespace

Shared<GuildMember> GuildState::FindMember(std::int32_t player) const {
    if (!OwnGuildMetadata) return nullptr;
    return FirstOf(OwnGuildMetadata->Members, [&](auto& member) { return member.UserId == player; });
}

Shared<Recruitment> GuildState::FindRecruitment(std::int32_t player) const {
    return FirstOf(GuildRecruitments, [&](auto& recruitment) { return recruitment.UserId == player; });
}

Shared<Recruitment> GuildState::FindUserRecruitment(std::int32_t guild) const {
    return FirstOf(UserRecruitments,
                   [&](auto& recruitment) { return recruitment.Guild && recruitment.Guild->Id == guild; });
}

Shared<ChatMessage> GuildState::FindMessage(std::int32_t id) const {
    if (!GuildChat) return nullptr;
    return FirstOf(*GuildChat, [&](auto& message) { return message.MessageId == id; });
}

std::optional<UserData> GuildState::ProfileOf(std::int32_t player) const {
    if (const auto member = FindMember(player)) return member->UserMetaData;
    if (const auto recruitment = FindRecruitment(player)) return recruitment->UserMetaData;
    return {};
}

void GuildState::SetProfiles(const std::vector<UserData>& profiles) {
    auto set = [&](std::int32_t player, std::optional<UserData>& profile) {
        auto known = std::ranges::find(profiles, player, &UserData::UserId);
        if (known != profiles.end()) profile = *known;
    };
    if (OwnGuildMetadata) {
        for (auto& member : OwnGuildMetadata->Members) set(member->UserId, member->UserMetaData);
    }
    for (auto& recruitment : GuildRecruitments) set(recruitment->UserId, recruitment->UserMetaData);
    if (GuildChat) {
        for (auto& message : *GuildChat) set(message->SenderId, message->UserMetaData);
    }
    if (GuildHistory) {
        for (auto& entry : *GuildHistory) {
            const People people = PeopleIn(*entry);
            for (std::size_t i = 0; i < people.size(); ++i) set(people[i], entry->UserMetaDatas[i]);
        }
    }
}

}  // namespace game
