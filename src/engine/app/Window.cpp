#include "engine/app/Window.h"

#include <SDL.h>

#include <cstdlib>
#include <stdexcept>

#include "engine/app/App.h"
#include "engine/draw/ScreenFit.h"
#include "engine/input/Pointer.h"

namespace engine {
namespace {

void StartVideo() {
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
        throw std::runtime_error(std::string("The game needs a display: ") + SDL_GetError());
    }
    // Without a display SDL may pick a driver that draws where nobody sees it.
    if (std::string(SDL_GetCurrentVideoDriver()) == "offscreen" && !std::getenv("SDL_VIDEODRIVER")) {
        throw std::runtime_error("The game needs a display, and there is none here.");
    }
}

/// A portrait phone's shape, with room left for the desktop's own bars.
Vector2Int FittingSize() {
    SDL_Rect free{0, 0, 540, 1170};
    SDL_GetDisplayUsableBounds(0, &free);
    float height = static_cast<float>(free.h) * 0.94f;
    float width = std::min(height * ScreenSize.x / ScreenSize.y, static_cast<float>(free.w));
    return {static_cast<int>(width), static_cast<int>(height)};
}

std::optional<Pointer::Key> KeyOf(SDL_Keycode code) {
    switch (code) {
        case SDLK_BACKSPACE:
            return Pointer::Key::Backspace;
        case SDLK_DELETE:
            return Pointer::Key::Delete;
        case SDLK_RETURN:
        case SDLK_KP_ENTER:
            return Pointer::Key::Enter;
        case SDLK_ESCAPE:
            return Pointer::Key::Escape;
        case SDLK_LEFT:
            return Pointer::Key::Left;
        case SDLK_RIGHT:
            return Pointer::Key::Right;
        case SDLK_HOME:
            return Pointer::Key::Home;
        case SDLK_END:
            return Pointer::Key::End;
        default:
            return {};
    }
}

}  // namespace

Window::Window(const std::string& title) {
    StartVideo();
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    // Drawing in software, SDL would load a graphics driver only to copy the result.
    SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    Vector2Int size = FittingSize();
    _window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y,
                               SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (_window) _renderer = SDL_CreateRenderer(_window, -1, SDL_RENDERER_PRESENTVSYNC);
    if (_window && !_renderer) _renderer = SDL_CreateRenderer(_window, -1, SDL_RENDERER_SOFTWARE);
    if (!_renderer)
        throw std::runtime_error(std::string("The game's window could not be opened: ") + SDL_GetError());
    SDL_SetWindowMinimumSize(_window, 180, 390);
}

Window::~Window() {
    SDL_DestroyRenderer(_renderer);
    SDL_DestroyWindow(_window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

/// From the window's own measure, which differs from pixels on fine displays.
Vector2 Window::ToUnits(float x, float y) const {
    int width = 1, height = 1;
    SDL_GetWindowSize(_window, &width, &height);
    return ScreenFit({static_cast<float>(width), static_cast<float>(height)}).ToUnits({x, y});
}

bool Window::Report(App& app, Pointer& pointer) {
    SDL_Event event;
    while (_minimised ? SDL_WaitEvent(&event) : SDL_PollEvent(&event)) {
        int width = 1, height = 1;
        SDL_GetWindowSize(_window, &width, &height);
        auto finger = [&] { return ToUnits(event.tfinger.x * width, event.tfinger.y * height); };
        auto id = [&] { return static_cast<int>(event.tfinger.fingerId) + 1; };  // 0 is the mouse
        switch (event.type) {
            case SDL_QUIT:
                return false;
            case SDL_MOUSEBUTTONDOWN:
                if (event.button.button == SDL_BUTTON_LEFT)
                    pointer.Press(ToUnits(event.button.x, event.button.y));
                break;
            case SDL_MOUSEBUTTONUP:
                if (event.button.button == SDL_BUTTON_LEFT)
                    pointer.Release(ToUnits(event.button.x, event.button.y));
                break;
            case SDL_MOUSEMOTION:
                pointer.Move(ToUnits(event.motion.x, event.motion.y));
                break;
            case SDL_MOUSEWHEEL:
                pointer.Turn(event.wheel.preciseY);
                break;
            case SDL_FINGERDOWN:
                pointer.Press(finger(), id());
                break;
            case SDL_FINGERUP:
                pointer.Release(finger(), id());
                break;
            case SDL_FINGERMOTION:
                pointer.Move(finger(), id());
                break;
            case SDL_TEXTINPUT:
                pointer.Type(event.text.text);
                break;
            case SDL_KEYDOWN:
                if (auto key = KeyOf(event.key.keysym.sym)) pointer.Strike(*key);
                break;
            case SDL_WINDOWEVENT:
                switch (event.window.event) {
                    case SDL_WINDOWEVENT_MINIMIZED:
                    case SDL_WINDOWEVENT_HIDDEN:
                        _minimised = true;
                        app.SetPaused(true);
                        break;
                    case SDL_WINDOWEVENT_RESTORED:
                    case SDL_WINDOWEVENT_SHOWN:
                        _minimised = false;
                        app.SetPaused(false);
                        break;
                    case SDL_WINDOWEVENT_FOCUS_LOST:
                        pointer.LiftAll();
                        app.SetFocused(false);
                        break;
                    case SDL_WINDOWEVENT_FOCUS_GAINED:
                        app.SetFocused(true);
                        break;
                    default:
                        break;
                }
                break;
            default:
                break;
        }
    }
    return true;
}

}  // namespace engine
