#include "trials/SoundBoard.h"

#include "core/services/GetService.h"
#include "core/services/ServiceCore.h"
#include "engine/describe/Register.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(SoundBoard);

void SoundBoard::Created() { ServiceCore::Instance->WhenStarted(this, &SoundBoard::Begin); }

void SoundBoard::Begin() {
    _musicVolume->OnValueChanged.Add(this, &SoundBoard::SetVolumes);
    _effectsVolume->OnValueChanged.Add(this, &SoundBoard::SetVolumes);
    SetVolumes();
    GetService<SoundService>().PlaySound("Music", "Music_Loop_2", {.Loop = true, .RetryPlay = true});
}

void SoundBoard::SetVolumes() {
    auto& sounds = GetService<SoundService>();
    sounds.SetParameterOfAudioGroup("Music", "VolumeMusic", _musicVolume->Value());
    sounds.SetParameterOfAudioGroup("Effects", "VolumeEffects", _effectsVolume->Value());
}

}  // namespace game
