#include "engine/app/Window.h"

#include <SDL.h>

#include <algorithm>
#include <cstdlib>
#include <cstring>
#include <stdexcept>

#include "engine/app/App.h"
#include "engine/draw/ScreenFit.h"
#include "engine/draw/Stage.h"
#include "engine/input/Pointer.h"
#include "engine/web/Web.h"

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
        case SDLK_UP:
            return Pointer::Key::Up;
        case SDLK_DOWN:
            return Pointer::Key::Down;
        case SDLK_HOME:
            return Pointer::Key::Home;
        case SDLK_END:
            return Pointer::Key::End;
        default:
            return {};
    }
}

/// Whether OpenGL has no graphics card here and computes everything on the processor, which the
/// `CopyingDrawer` does faster. These are the names of all who do that; a card has none of them.
bool IsComputed(SDL_Renderer* renderer) {
    SDL_RendererInfo info;
    if (SDL_GetRendererInfo(renderer, &info) != 0 || !std::string_view(info.name).starts_with("opengl"))
        return false;
    using GetString = const char* (*)(unsigned);
    auto getString = reinterpret_cast<GetString>(SDL_GL_GetProcAddress("glGetString"));
    constexpr unsigned Renderer = 0x1F01;
    const char* name = getString ? getString(Renderer) : nullptr;
    return name && std::ranges::any_of(
                       std::initializer_list<const char*>{"llvmpipe", "softpipe", "Software", "SwiftShader"},
                       [&](const char* computed) { return std::strstr(name, computed); });
}

/// The mouse is 0.
int IdOf(const SDL_TouchFingerEvent& finger) { return static_cast<int>(finger.fingerId) + 1; }

}  // namespace

Window::Window(const std::string& title) {
    // A game that waits for its player is no film: the display may go dark, and keeps its effects.
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
    // What is still being composed, such as Chinese, is shown by the system's own window for it.
    SDL_SetHint(SDL_HINT_IME_INTERNAL_EDITING, "1");
    StartVideo();
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    // Who comes back from another window taps what they see, and shouldn't have to tap it twice.
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    // Drawing in software, SDL would load a graphics driver only to copy the result.
    SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    Open(title, SDL_RENDERER_PRESENTVSYNC);
    const bool isWished = SDL_GetHint(SDL_HINT_RENDER_DRIVER);  // as by a developer who tries them
    if (!_renderer || (IsComputed(_renderer) && !isWished)) {
        Close();
        Open(title, SDL_RENDERER_SOFTWARE);
    }
    if (!_renderer)
        throw std::runtime_error(std::string("The game's window could not be opened: ") + SDL_GetError());
    SDL_SetWindowMinimumSize(_window, 180, 390);
}

Window::~Window() {
    Close();
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Window::Open(const std::string& title, unsigned rendererFlags) {
    Vector2Int size = FittingSize();
    _window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y,
                               SDL_WINDOW_HIDDEN | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (_window) _renderer = SDL_CreateRenderer(_window, -1, rendererFlags);
}

void Window::Close() {
    if (_renderer) SDL_DestroyRenderer(std::exchange(_renderer, nullptr));
    if (_window) SDL_DestroyWindow(std::exchange(_window, nullptr));
}

void Window::SetIcon(const Atlas::Level& picture) {
    // Desktops want it square.
    const int side = std::max(picture.Width, picture.Height);
    SDL_Surface* icon = SDL_CreateRGBSurfaceWithFormat(0, side, side, 32, SDL_PIXELFORMAT_RGBA32);
    if (!icon) return;
    const int left = (side - picture.Width) / 2, top = (side - picture.Height) / 2;
    for (int y = 0; y < picture.Height; ++y) {
        std::copy_n(&picture.Pixels[std::size_t{4} * picture.Width * y], 4 * picture.Width,
                    static_cast<std::uint8_t*>(icon->pixels) + icon->pitch * (top + y) + 4 * left);
    }
    SDL_SetWindowIcon(_window, icon);
    SDL_FreeSurface(icon);
}

bool Window::Appear() {
    if (std::exchange(_appeared, true)) return false;
    SDL_ShowWindow(_window);
    return true;
}

/// The window's own measure, in which events count; it differs from pixels on fine displays.
Vector2 Window::Size() const {
    int width = 1, height = 1;
    SDL_GetWindowSize(_window, &width, &height);
    return {static_cast<float>(width), static_cast<float>(height)};
}

Vector2 Window::ToUnits(float x, float y) const { return ScreenFit(Size()).ToUnits({x, y}); }

Vector2 Window::PlaceOf(const SDL_TouchFingerEvent& finger) const {
    return ToUnits(finger.x * Size().x, finger.y * Size().y);
}

bool Window::Report(App& app, Pointer& pointer) {
    constexpr int LongestWait = 1000;  // milliseconds; notifications come due meanwhile
    SDL_Event event;
    while (SDL_WaitEventTimeout(&event, _minimised && !App::Web().Busy() ? LongestWait : 0)) {
        if (event.type == SDL_QUIT) return false;
        if (event.type == SDL_WINDOWEVENT) {
            TakeNotice(event.window, app, pointer);
        } else {
            TakeTouch(event, pointer);
        }
    }
    return true;
}

void Window::Hide() { SDL_HideWindow(_window); }

void Window::TakeNotice(const SDL_WindowEvent& notice, App& app, Pointer& pointer) {
    switch (notice.event) {
        case SDL_WINDOWEVENT_MINIMIZED:
        case SDL_WINDOWEVENT_HIDDEN:
            _minimised = true;
            return app.SetPaused(true);
        case SDL_WINDOWEVENT_RESTORED:
        case SDL_WINDOWEVENT_SHOWN:
            _minimised = false;
            return app.SetPaused(false);
        case SDL_WINDOWEVENT_EXPOSED:
            return App::Stage().DrawAnyway();
        case SDL_WINDOWEVENT_FOCUS_LOST:
            pointer.LiftAll();
            return app.SetFocused(false);
        case SDL_WINDOWEVENT_FOCUS_GAINED:
            return app.SetFocused(true);
        default:
            return;
    }
}

void Window::TakeTouch(const SDL_Event& event, Pointer& pointer) const {
    switch (event.type) {
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.button == SDL_BUTTON_MIDDLE) pointer.HoldMiddle(true);
            if (event.button.button == SDL_BUTTON_LEFT)
                pointer.Press(ToUnits(event.button.x, event.button.y));
            return;
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_MIDDLE) pointer.HoldMiddle(false);
            if (event.button.button == SDL_BUTTON_LEFT)
                pointer.Release(ToUnits(event.button.x, event.button.y));
            return;
        case SDL_MOUSEMOTION:
            return pointer.Move(ToUnits(event.motion.x, event.motion.y));
        case SDL_MOUSEWHEEL:
            return pointer.Turn(event.wheel.preciseY);
        case SDL_FINGERDOWN:
            return pointer.Press(PlaceOf(event.tfinger), IdOf(event.tfinger));
        case SDL_FINGERUP:
            return pointer.Release(PlaceOf(event.tfinger), IdOf(event.tfinger));
        case SDL_FINGERMOTION:
            return pointer.Move(PlaceOf(event.tfinger), IdOf(event.tfinger));
        case SDL_TEXTINPUT:
            return pointer.Type(event.text.text);
        case SDL_KEYDOWN:
            if (auto key = KeyOf(event.key.keysym.sym)) pointer.Strike(*key);
            return;
        default:
            return;
    }
}

}  // namespace engine
