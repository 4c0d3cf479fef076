#pragma once

#include <filesystem>
#include <memory>
#include <string>

#include "engine/app/Device.h"
#include "engine/base/DateTime.h"
#include "engine/base/Vector.h"

namespace engine {

class Atlas;
class Clipboard;
class Clock;
class Content;
class Fonts;
class Interface;
class Mixer;
class Notifications;
class Painter;
class Picking;
class Pointer;
class Preferences;
class Random;
class Routines;
class Scenes;
class Stage;
class Tweens;
class Web;
class World;

/// What the layer needs to know to start.
struct AppSettings {
    std::filesystem::path DataFolder;        // what the build made: content, pictures, fonts
    std::filesystem::path PersistentFolder;  // the player's own files
    std::string Title = "Tarrowin";
    std::string Icon = "Park/ferris_wheel";  // of the window, a sprite
    std::string Version = "0.3.0";
    std::string Language = "en";  // the player's, by its code
    std::string ServerUri;        // the game server's base address; without one the game plays offline
    engine::Device Device;        // members left empty are filled with what this machine says
    bool Window = true;           // else it draws into memory, as tests do
    bool Sound = true;
    Vector2Int PictureSize{360, 780};  // without a window
};

/// The running application: one place that names everything the layer offers. `App::Clock().UtcNow()`,
/// `App::Scenes().Load("Park")`. Everything lives from the construction of the one App to its end; tests
/// construct one after another.
class App {
 public:
    explicit App(AppSettings settings);
    ~App();
    App(const App&) = delete;
    App& operator=(const App&) = delete;

    static const AppSettings& Settings();
    static engine::Clock& Clock();
    static engine::Random& Random();
    static engine::Routines& Routines();
    static engine::World& World();
    static engine::Scenes& Scenes();
    static engine::Content& Content();
    static engine::Preferences& Preferences();
    static engine::Clipboard& Clipboard();
    static engine::Pointer& Pointer();
    static engine::Picking& Picking();
    static engine::Interface& Interface();
    static engine::Tweens& Tweens();
    static engine::Stage& Stage();
    static engine::Atlas& Atlas();
    static engine::Fonts& Fonts();
    static engine::Painter& Painter();
    static engine::Mixer& Mixer();
    static engine::Web& Web();
    static engine::Notifications& Notifications();

    /// Ends the application after this frame.
    static void Quit();
    /// Another program comes to the front, such as the browser: the game loses the focus, and has it back
    /// when the player returns. Where nothing came, that is after a second.
    static void StepAside();

    /// Frames, one after another as the display shows them, until somebody quits.
    void Run();
    /// One frame, `seconds` after the last one. Without drawing, time can run as fast as the machine.
    void Frame(float seconds, DateTime utcNow, bool draw = true);

    // What the system tells; the window calls these, and tests do.
    /// While it is paused, as when the window is minimised, no frames run.
    void SetPaused(bool paused);
    void SetFocused(bool focused);
    /// Tells everybody that the game ends, then runs undrawn frames until their last requests are answered,
    /// for 2 s at most. `Run` does it by itself.
    void TellQuitting();

    struct Parts;

 private:
    std::unique_ptr<Parts> _parts;
};

}  // namespace engine
