#pragma once

#include <string>

#include "engine/base/Vector.h"
#include "engine/paint/Atlas.h"

struct SDL_Renderer;
struct SDL_TouchFingerEvent;
struct SDL_Window;
struct SDL_WindowEvent;
union SDL_Event;

namespace engine {

class App;
class Pointer;

/// The game's window on a desktop: portrait, as large as the display allows, free to be resized. It turns
/// what the system reports into touches and notices. It stays hidden until there is something to see. Owned
/// by the application.
class Window {
 public:
    /// Throws with one clear line when there is no display.
    explicit Window(const std::string& title);
    ~Window();

    SDL_Renderer* Renderer() const { return _renderer; }
    void SetIcon(const Atlas::Level& picture);
    /// Shows it, and says whether it was hidden until now.
    bool Appear();
    /// Takes what has happened; false when the player closes the window. Waits for news, a second
    /// at most, while it is minimised and no requests are under way.
    bool Report(App& app, Pointer& pointer);
    /// For the moments between the player's goodbye and the end.
    void Hide();

 private:
    void Open(const std::string& title, unsigned rendererFlags);
    void Close();
    void TakeNotice(const SDL_WindowEvent& notice, App& app, Pointer& pointer);
    void TakeTouch(const SDL_Event& event, Pointer& pointer) const;
    Vector2 Size() const;
    Vector2 ToUnits(float x, float y) const;
    Vector2 PlaceOf(const SDL_TouchFingerEvent& finger) const;

    SDL_Window* _window = nullptr;
    SDL_Renderer* _renderer = nullptr;
    bool _minimised = false, _appeared = false;
};

}  // namespace engine
