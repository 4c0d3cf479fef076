#include "net/avatars/UserAvatarComponent.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "net/avatars/AvatarService.h"
#include "net/NetworkService.h"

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
