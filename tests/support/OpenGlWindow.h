#pragma once

#include <SDL.h>

#include <string>

#include "engine/base/Vector.h"

#if __has_feature(address_sanitizer)
#include <sanitizer/lsan_interface.h>
/// OpenGL's drivers leak when they are unloaded.
using DriversMayLeak = __lsan::ScopedDisabler;
#else
struct DriversMayLeak {};
#endif

/// A window that nobody sees and OpenGL draws, for which it needs neither a graphics card nor a display.
class OpenGlWindow {
 public:
    explicit OpenGlWindow(engine::Vector2Int size);
    ~OpenGlWindow();
    OpenGlWindow(const OpenGlWindow&) = delete;

    SDL_Renderer* Renderer = nullptr;
    std::string Missing;  // why there is none, for whoever skips a test

 private:
    [[no_unique_address, maybe_unused]] DriversMayLeak _drivers;
    SDL_Window* _window = nullptr;
};
