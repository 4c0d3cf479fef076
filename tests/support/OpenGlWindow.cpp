#include "support/OpenGlWindow.h"

OpenGlWindow::OpenGlWindow(engine::Vector2Int size) {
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

OpenGlWindow::~OpenGlWindow() {
    if (Renderer) SDL_DestroyRenderer(Renderer);
    if (_window) SDL_DestroyWindow(_window);
    SDL_VideoQuit();
}

/// The address sanitizer guesses where the memory that OpenGL's drivers keep for each thread begins and ends.
/// Where it lies 16 bytes into a page, the guess is wrong, and the search for leaks at the end crashes.
extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0"; }
