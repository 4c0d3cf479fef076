#include "players/avatars/UserAvatarComponent.h"

#include "core/net/NetworkService.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "players/avatars/AvatarService.h"
#include "players/avatars/PopupAvatar.h"
#include "players/profile/PlayerProfile.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(UserAvatarComponent);

namespace {

/// An image without a picture would be a white area.
void ShowPicture(Image& image, const Sprite& picture) {
    image.SetSprite(picture);
    image.SetActive(static_cast<bool>(picture));
}

}  // namespace

void UserAvatarComponent::SetUserData(const std::optional<UserData>& userData) {
    auto& avatars = GetService<AvatarService>();
    Show(avatars.GetAvatarTemplateOfUser(userData), avatars.GetFrameTemplateOfUser(userData));
}

void UserAvatarComponent::Show(const Shared<const AvatarTemplate>& face,
                               const Shared<const FrameTemplate>& frame, bool isLocked) {
    _ground->SetColor(face->GroundColor);
    ShowPicture(*_imageAvatar, isLocked && face->LockedSprite ? face->LockedSprite : face->AvatarSprite);
    ShowPicture(*_imageFrame, frame->FrameSprite);
}

void UserAvatarComponent::ShowOwn() {
    auto show = [this] { SetUserData(GetService<NetworkService>().UserData()); };
    GetService<PlayerProfile>().OnChanged.Add(this, show);
    show();
    if (auto* button = Get<Button>())
        button->OnClicked.Add(this, [] { GetService<PopupService>().OpenPopup<PopupAvatar>(); });
}

}  // namespace game
