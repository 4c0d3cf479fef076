#include "players/avatars/AvatarChoice.h"

#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "players/avatars/UserAvatarComponent.h"

namespace game {

REGISTER(AvatarChoice);

void AvatarChoice::Show(const Shared<const AvatarTemplate>& face, const Shared<const FrameTemplate>& frame,
                        bool isChosen) {
    _avatar->Show(face, frame, _lock->Active());
    _mark->SetActive(isChosen);
}

void AvatarChoice::Lock() {
    constexpr float Pale = 0.35f;
    _paleness->SetAlpha(Pale);
    _lock->SetActive(true);
    Need<Button>().SetInteractable(false);
}

}  // namespace game
