#pragma once

struct _SDL_Haptic;

namespace engine {

/// What lets the device tremble, such as a phone's motor. It is looked for when it is first needed; where
/// there is none, nothing trembles.
class Haptics {
 public:
    Haptics() = default;
    ~Haptics();
    Haptics(const Haptics&) = delete;

    /// With a strength from 0 to 1.
    void Rumble(float strength, float seconds);

 private:
    void Open();

    bool _hasLooked = false;
    _SDL_Haptic* _device = nullptr;
};

}  // namespace engine
