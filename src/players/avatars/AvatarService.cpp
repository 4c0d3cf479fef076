#include "players/avatars/AvatarService.h"

#include <algorithm>

#include "core/net/NetworkService.h"
#include "core/services/GetService.h"
#include "engine/describe/Json.h"
#include "engine/describe/Register.h"
#include "players/profile/PlayerProfile.h"

namespace game {

REGISTER(AvatarService);

/// What a profile says of it.
struct UserAvatarData {
    std::int32_t AvatarIconIdentifier = 0;
    std::int32_t AvatarFrameIdentifier = 0;

    static constexpr std::string_view JsonNames[] = {"a", "b"};
    BOOST_DESCRIBE_CLASS(UserAvatarData, (), (AvatarIconIdentifier, AvatarFrameIdentifier), (), ())
};

namespace {

template <class T>
Shared<const T> Find(const std::vector<Shared<const T>>& templates, std::int32_t identifier) {
    for (auto& each : templates) {
        if (each->Identifier == identifier) return each;
    }
    return {};
}

template <class T>
Shared<const T> FindOrFirst(const std::vector<Shared<const T>>& templates, std::int32_t identifier) {
    auto found = Find(templates, identifier);
    if (found) return found;
    return templates.empty() ? MakeShared<const T>() : templates.front();
}

template <class T>
void Insert(std::vector<Shared<const T>>& templates, const Shared<const T>& added) {
    if (Find(templates, added->Identifier)) return;
    auto before = [](auto& a, auto& b) { return a->Identifier < b->Identifier; };
    templates.insert(std::ranges::upper_bound(templates, added, before), added);
}

template <class T>
bool IsUnlocked(const Shared<const T>& found) {
    return found && (found->UnlockCondition.StatisticName.empty() || found->UnlockCondition.IsMet());
}

UserAvatarData ReadChoice(const std::optional<UserData>& profile) {
    UserAvatarData choice;
    if (!profile || !profile->Additionaldata || profile->Additionaldata->empty()) return choice;
    Problems problems = FromJson(*profile->Additionaldata, choice);
    if (problems.empty()) return choice;
    Log::Error("[AvatarService] error when trying to deserialize user Additionaldata: ", problems.front());
    return {};
}

}  // namespace

Routine AvatarService::Load() {
    co_await PreloadData<AvatarTemplate>(
        {"avatars"}, {this, [this](const Shared<const AvatarTemplate>& face) { Insert(_avatars, face); }});
    co_await PreloadData<FrameTemplate>(
        {"frames"}, {this, [this](const Shared<const FrameTemplate>& frame) { Insert(_frames, frame); }});
}

bool AvatarService::IsAvatarUnlocked(std::int32_t identifier) const {
    return IsUnlocked(Find(_avatars, identifier));
}

bool AvatarService::IsFrameUnlocked(std::int32_t identifier) const {
    return IsUnlocked(Find(_frames, identifier));
}

Shared<const AvatarTemplate> AvatarService::GetAvatarTemplateOfUser(
    const std::optional<UserData>& userData) const {
    return FindOrFirst(_avatars, ReadChoice(userData).AvatarIconIdentifier);
}

Shared<const FrameTemplate> AvatarService::GetFrameTemplateOfUser(
    const std::optional<UserData>& userData) const {
    return FindOrFirst(_frames, ReadChoice(userData).AvatarFrameIdentifier);
}

Shared<const AvatarTemplate> AvatarService::GetAvatarTemplateOfCurrentUser() const {
    return GetAvatarTemplateOfUser(GetService<NetworkService>().UserData());
}

Shared<const FrameTemplate> AvatarService::GetFrameTemplateOfCurrentUser() const {
    return GetFrameTemplateOfUser(GetService<NetworkService>().UserData());
}

bool AvatarService::ChangeAvatarSprite(std::int32_t identifier) {
    return Change(identifier, IsAvatarUnlocked(identifier), &UserAvatarData::AvatarIconIdentifier,
                  &AvatarService::OnChangeAvatar);
}

bool AvatarService::ChangeAvatarFrame(std::int32_t identifier) {
    return Change(identifier, IsFrameUnlocked(identifier), &UserAvatarData::AvatarFrameIdentifier,
                  &AvatarService::OnChangeFrame);
}

bool AvatarService::Change(std::int32_t identifier, bool isUnlocked, Part part, Answer answer) {
    const bool isPossible = isUnlocked && GetService<NetworkService>().UserData();
    if (isPossible) {
        StartRoutine(Send(identifier, part, answer));
    } else {
        (this->*answer).Raise(identifier, false);
    }
    return isPossible;
}

Routine AvatarService::Send(std::int32_t identifier, Part part, Answer answer) {
    auto choose = [this, identifier, part](UserData& own) {
        UserAvatarData choice{GetAvatarTemplateOfUser(own)->Identifier,
                              GetFrameTemplateOfUser(own)->Identifier};
        choice.*part = identifier;
        own.Additionaldata = ToJson(choice);
    };
    auto update = GetService<PlayerProfile>().Change({this, choose});
    co_await update;
    (this->*answer).Raise(identifier, update->Succeeded());
}

}  // namespace game
