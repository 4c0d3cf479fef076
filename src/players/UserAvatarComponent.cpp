#include "players/UserAvatarComponent.h"

#include "core/net/NetworkService.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "players/AvatarService.h"

namespace game {

REGISTER(UserAvatarComponent);

void UserAvatarComponent::ShowOwn() {
    auto show = [this] { SetUserData(GetService<NetworkService>().UserData()); };
    auto& avatars = GetService<AvatarService>();
    avatars.OnChangeAvatar.Add(this, show);
    avatars.OnChangeFrame.Add(this, show);
    show();
}

}  // namespace game
