#include "ui/widgets/ClickButtonSoundComponent.h"

#include "core/services/ServiceCore.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(ClickButtonSoundComponent);

void ClickButtonSoundComponent::Started() {
    Need<Button>().OnClicked.Add(this, &ClickButtonSoundComponent::Play);
}

void ClickButtonSoundComponent::Play() {
    if (ServiceCore::Instance) GetService<SoundService>().PlaySound("Effects", _clipName, _soundSetting);
}

}  // namespace game
