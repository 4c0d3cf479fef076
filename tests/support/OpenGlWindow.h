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
    explicit OpenGlWindow(engine::Vector2Int size) {
        if (SDL_VideoInit("offscreen") == 0)
            _window = SDL_CreateWindow("", 0, 0, size.x, size.y, SDL_WINDOW_OPENGL | SDL_WINDOW_HIDDEN);
        SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengl");
        if (_window) Renderer = SDL_CreateRenderer(_window, -1, 0);
        SDL_SetHint(SDL_HINT_RENDER_DRIVER, nullptr);
        SDL_RendererInfo info;
        if (!Renderer) {
            Missing = std::string("No OpenGL can be had here: ") + SDL_GetError();
        } else if (SDL_GetRendererInfo(Renderer, &info) != 0 || info.name != std::string("opengl")) {
            Missing = std::string("SDL draws by other means than OpenGL: ") + info.name;
        }
    }
    ~OpenGlWindow() {
        if (Renderer) SDL_DestroyRenderer(Renderer);
        if (_window) SDL_DestroyWindow(_window);
        SDL_VideoQuit();
    }
    OpenGlWindow(const OpenGlWindow&) = delete;

    SDL_Renderer* Renderer = nullptr;
    std::string Missing;  // why there is none, for whoever skips a test

 private:
    [[no_unique_address]] DriversMayLeak _drivers;
    SDL_Window* _window = nullptr;
};
