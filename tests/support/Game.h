#pragma once

#include <chrono>
#include <concepts>
#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <thread>

#include "engine/app/App.h"
#include "engine/base/Color.h"
#include "engine/base/DateTime.h"
#include "engine/scene/Component.h"

/// Where a finger goes: to a thing, which may be named as in the scenes ("closeButton", "panel/title"), or to
/// a point of the screen, which may be written ("540,1170").
struct Aim {
    std::string_view Name;
    const engine::SceneObject* Thing = nullptr;
    std::optional<engine::Vector2> Point;

    template <std::convertible_to<std::string_view> Text>
    Aim(const Text& text) : Name(text), Point(ReadPoint(text)) {}
    Aim(const engine::SceneObject& thing) : Thing(&thing) {}
    Aim(engine::Vector2 point) : Point(point) {}

 private:
    static std::optional<engine::Vector2> ReadPoint(std::string_view text);
};

/// The game without a display, played by a test: time runs as fast as the machine, chance is the same each
/// time, and fingers go where the test says.
///
///     Game game("Board");
///     game.Tap("sellButton");
///
/// Without a scene it begins with "Practised", the game without what is there for new players only. It plays
/// offline unless it gets a server: `Server server; Game game("Practised", server.Uri());`. Speed and memory
/// go into bench/, never into a test.
///
/// By hand, `build/check/drive SCENE` does the same and saves pictures; begin with `help`. It is built by
/// `cmake --build --preset check --target drive`, once `./check` has run. In place of `drive`, `postcard`
/// makes the picture in README.md anew, as the game looks now.
class Game {
 public:
    /// Starts with a scene, in an empty folder of its own, and plays offline unless the address of a server
    /// is given. Pictures are small, and quick to make, unless a width is given.
    explicit Game(std::string scene = "Practised", std::string serverUri = "", int pictureWidth = 360);
    ~Game();

    // Time
    void Frames(int count = 1);
    /// One frame of that length.
    void Frame(double seconds);
    void Seconds(double seconds);
    /// Runs frames until the condition holds; false when it does not within the given time.
    template <class Condition>
    bool Until(const Condition& condition, double seconds = 10) {
        for (double waited = 0; waited < seconds; waited += FrameSeconds) {
            if (condition()) return true;
            Frames();
        }
        return condition();
    }
    /// The same for what comes by itself, as news on the open line do: a frame for each real millisecond.
    /// Only who waits for what never comes gets to the end, after a minute.
    template <class Condition>
    bool Hears(Condition condition, double frameSeconds = FrameSeconds) {
        for (int i = 0; i < 60'000; ++i) {
            if (condition()) return true;
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            Frame(frameSeconds);
        }
        return condition();
    }
    /// Moves with the frames; set it to travel. With a server it begins at the real time, by which tokens
    /// expire, and stands still while a request is under way: the answer is there in the next frame, on every
    /// machine. Only a server that is stopped (SIGSTOP) is not waited for.
    engine::DateTime Now{2026, 1, 1, 12};

    // Fingers. Whoever sees the loading screen leave waits for what lies behind it. A finger that is to come
    // down on a thing fails with a clear message when it would meet something else there; who means just that
    // names the point: `Tap(game.PlaceOf("covered"))`. A thing is tapped beside its middle, and not quite
    // still, as people do; a point exactly.
    void Tap(const Aim& aim);
    /// Taps on where the thing was at first, as somebody in a hurry does.
    void TapOn(const Aim& aim, int times, double timesPerSecond = 5);
    /// The finger stays down until `Lift`.
    void Press(const Aim& aim);
    void Move(const Aim& to, double seconds = 0.3);
    void Lift();
    void Drag(const Aim& from, const Aim& to, double seconds = 0.3);
    /// Two fingers on either side of the thing go from one distance to another, in canvas units.
    void Pinch(const Aim& aim, float from, float to);
    void Wheel(const Aim& aim, float steps);
    /// The mouse goes there with its middle button down.
    void DragMiddle(const Aim& from, const Aim& to, double seconds = 0.3);
    void Type(std::string_view text);

    // The system
    void Minimise() { _app->SetPaused(true); }
    /// Comes back after a time away.
    void Restore(engine::TimeSpan away = {});
    void SetFocused(bool focused) { _app->SetFocused(focused); }
    void Quit();
    /// Quits, and starts anew on the same files.
    void Restart(engine::TimeSpan away = {});
    // What the next start finds.
    std::string ServerUri;
    std::string DeviceIdentifier;  // no other game has it

    // What is there
    /// The active object of that name nearest to the top of the tree; fails with a clear message when there
    /// is none.
    engine::SceneObject& Find(std::string_view what) const;
    engine::SceneObject* TryFind(std::string_view what) const;
    template <class T>
    T& Get(std::string_view what) const {
        return Find(what).Need<T>();
    }
    engine::Vector2 PlaceOf(const Aim& aim) const;
    /// What the player sees there now, whatever lies or melts over it.
    engine::Color ColorAt(const Aim& aim);
    void SavePicture(const std::filesystem::path& file);
    const std::filesystem::path& Folder() const { return _folder; }

    static constexpr double FrameSeconds = 1.0 / 60;

 private:
    void Start();
    const engine::SceneObject& ThingOf(const Aim& aim) const {
        return aim.Thing ? *aim.Thing : Find(aim.Name);
    }
    engine::Vector2 Reach(const Aim& aim);

    std::string _scene;
    std::filesystem::path _folder;
    int _pictureWidth;
    bool _hasMetServer = false;
    std::unique_ptr<engine::App> _app;
};
