#include "engine/app/Haptics.h"

#include <SDL.h>

#include <utility>

#include "engine/app/App.h"

namespace engine {

Haptics::~Haptics() {
    if (_device) SDL_HapticClose(_device);
    if (_hasLooked) SDL_QuitSubSystem(SDL_INIT_HAPTIC);
}

void Haptics::Open() {
    SDL_InitSubSystem(SDL_INIT_HAPTIC);
    for (int i = 0; i < SDL_NumHaptics() && !_device; ++i) {
        _device = SDL_HapticOpen(i);
        if (!_device || SDL_HapticRumbleInit(_device) == 0) continue;
        SDL_HapticClose(std::exchange(_device, nullptr));
    }
}

void Haptics::Rumble(float strength, float seconds) {
    if (!App::Settings().Window) return;
    if (!std::exchange(_hasLooked, true)) Open();
    if (_device) SDL_HapticRumblePlay(_device, strength, static_cast<Uint32>(seconds * 1000));
}

}  // namespace engine
