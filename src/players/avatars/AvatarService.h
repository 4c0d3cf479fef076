#pragma once

#include <optional>
#include <vector>

#include "core/services/PreloadingService.h"
#include "players/avatars/AvatarTemplate.h"

namespace game {

struct UserAvatarData;
struct UserData;

/// The faces and frames that players show to each other. What somebody has chosen stands in their profile,
/// and nowhere else.
class AvatarService : public PreloadingService {
 public:
    /// The answer to a choice. Where it failed, the one before is still what others see.
    Signal<std::int32_t /*identifier*/, bool /*success*/> OnChangeAvatar, OnChangeFrame;

    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    /// By identifier, also those that are still locked.
    const std::vector<Shared<const AvatarTemplate>>& AvatarTemplates() const { return _avatars; }
    const std::vector<Shared<const FrameTemplate>>& FrameTemplates() const { return _frames; }

    /// Locks count for choosing, not for showing.
    bool IsAvatarUnlocked(std::int32_t identifier) const;
    bool IsFrameUnlocked(std::int32_t identifier) const;

    /// The first one for who has no profile, has chosen none, or has one that this version does not know.
    /// Never none: where the content has no frames, it is one without a picture.
    Shared<const AvatarTemplate> GetAvatarTemplateOfUser(const std::optional<UserData>& userData) const;
    Shared<const FrameTemplate> GetFrameTemplateOfUser(const std::optional<UserData>& userData) const;
    Shared<const AvatarTemplate> GetAvatarTemplateOfCurrentUser() const;
    Shared<const FrameTemplate> GetFrameTemplateOfCurrentUser() const;

    /// False when it can't be chosen: it is locked, or there is no profile to keep it. The answer comes in
    /// any case.
    bool ChangeAvatarSprite(std::int32_t identifier);
    bool ChangeAvatarFrame(std::int32_t identifier);

 private:
    using Part = std::int32_t UserAvatarData::*;
    using Answer = Signal<std::int32_t, bool> AvatarService::*;

    Routine Load() override;
    bool Change(std::int32_t identifier, bool isUnlocked, Part part, Answer answer);
    Routine Send(std::int32_t identifier, Part part, Answer answer);

    BOOST_DESCRIBE_CLASS(AvatarService, (PreloadingService), (), (), ())

    std::vector<Shared<const AvatarTemplate>> _avatars;
    std::vector<Shared<const FrameTemplate>> _frames;
};

}  // namespace game
