#include "support/Game.h"

#include <sys/wait.h>

#include <charconv>
#include <ctime>
#include <stdexcept>

#include "engine/base/Random.h"
#include "engine/content/Scenes.h"
#include "engine/draw/ScreenFit.h"
#include "engine/draw/Stage.h"
#include "engine/input/Pointer.h"
#include "engine/paint/Painter.h"
#include "engine/scene/Area.h"
#include "engine/scene/World.h"
#include "engine/ui/Interface.h"
#include "engine/web/Web.h"
#include "support/Folders.h"
#include "support/Reach.h"

using namespace engine;

namespace {

/// Unless the test has stopped a server, so that its answers come late.
bool AnswersAreDue() {
    if (!App::Web().Busy()) return false;
    siginfo_t stopped{};
    ::waitid(P_ALL, 0, &stopped, WSTOPPED | WNOHANG | WNOWAIT);
    return stopped.si_pid == 0;
}

}  // namespace

std::optional<Vector2> Aim::ReadPoint(std::string_view text) {
    Vector2 point;
    const char* end = text.data() + text.size();
    auto x = std::from_chars(text.data(), end, point.x);
    if (x.ec != std::errc() || x.ptr == end || *x.ptr != ',') return {};
    auto y = std::from_chars(x.ptr + 1, end, point.y);
    if (y.ec != std::errc() || y.ptr != end) return {};
    return point;
}

Game::Game(std::string scene, std::string serverUri, int pictureWidth)
    : ServerUri(std::move(serverUri)),
      _scene(std::move(scene)),
      _folder(FreshFolder()),
      _pictureWidth(pictureWidth) {
    DeviceIdentifier = _folder.filename();
    Start();
}

Game::~Game() {
    _app.reset();
    std::filesystem::remove_all(_folder);
}

void Game::Start() {
    if (!ServerUri.empty() && !std::exchange(_hasMetServer, true))
        Now = std::max(Now, DateTime::FromUnixSeconds(std::time(nullptr)));
    _app = std::make_unique<App>(AppSettings{.DataFolder = BuildFolder() / "data",
                                             .PersistentFolder = _folder,
                                             .ServerUri = ServerUri,
                                             .Device = {"Test phone", "Test system", DeviceIdentifier},
                                             .Window = false,
                                             .Sound = false,
                                             .PictureSize = {_pictureWidth, _pictureWidth * 13 / 6}});
    App::Random().Seed(1);
    App::Scenes().Load(_scene);
    Until([&] { return App::Scenes().Loaded(_scene); });
}

void Game::Frame(double seconds) {
    while (AnswersAreDue()) App::Web().EveryFrame(FrameSeconds);
    Now = Now + TimeSpan::FromSeconds(seconds);
    _app->Frame(static_cast<float>(seconds), Now, false);
}

void Game::Frames(int count) {
    for (int i = 0; i < count; ++i) Frame(FrameSeconds);
}

void Game::Seconds(double seconds) { Frames(static_cast<int>(std::ceil(seconds / FrameSeconds))); }

Vector2 Game::Reach(const Aim& aim) {
    auto isLoading = [&] {
        auto hits = App::Interface().HitsAt(PlaceOf(aim));
        auto* above = hits.empty() ? nullptr : hits[0].Object;
        while (above && above->Name() != "loadingScreen") above = above->Parent();
        return above != nullptr;
    };
    for (int i = 0; i < 20 && isLoading(); ++i) Frames();
    const Vector2 place = PlaceOf(aim);
    if (!aim.Point) MustBeInReach(ThingOf(aim), place);
    return place;
}

void Game::Tap(const Aim& aim) {
    Vector2 place = Reach(aim), slide;
    if (!aim.Point) {
        place = place + Vector2{20, 12};
        slide = {-12, 9};
    }
    App::Pointer().Press(place);
    Frames();
    App::Pointer().Move(place + slide);
    Frames(2);
    App::Pointer().Release(place + slide);
    Frames(2);
}

void Game::TapOn(const Aim& aim, int times, double timesPerSecond) {
    const Vector2 place = Reach(aim);
    for (int i = 0; i < times; ++i) {
        App::Pointer().Press(place);
        Seconds(0.4 / timesPerSecond);
        App::Pointer().Release(place);
        Seconds(0.6 / timesPerSecond);
    }
}

void Game::Press(const Aim& aim) {
    App::Pointer().Press(Reach(aim));
    Frames();
}

void Game::Lift() {
    App::Pointer().Release(App::Pointer().Position());
    Frames(2);
}

void Game::Move(const Aim& to, double seconds) {
    Vector2 start = App::Pointer().Position(), end = PlaceOf(to);
    int steps = std::max(1, static_cast<int>(seconds / FrameSeconds));
    for (int i = 1; i <= steps; ++i) {
        App::Pointer().Move(Lerp(start, end, static_cast<float>(i) / static_cast<float>(steps)));
        Frames();
    }
}

void Game::Drag(const Aim& from, const Aim& to, double seconds) {
    Press(from);
    Move(to, seconds);
    Lift();
}

void Game::Pinch(const Aim& aim, float from, float to) {
    Vector2 middle = Reach(aim);
    App::Pointer().Press(middle - Vector2{from / 2, 0}, 1);
    App::Pointer().Press(middle + Vector2{from / 2, 0}, 2);
    constexpr int Steps = 15;
    for (int i = 0; i <= Steps; ++i) {
        float half = Lerp(from, to, static_cast<float>(i) / Steps) / 2;
        App::Pointer().Move(middle - Vector2{half, 0}, 1);
        App::Pointer().Move(middle + Vector2{half, 0}, 2);
        Frames();
    }
    App::Pointer().Release(middle - Vector2{to / 2, 0}, 1);
    App::Pointer().Release(middle + Vector2{to / 2, 0}, 2);
    Frames(2);
}

void Game::Wheel(const Aim& aim, float steps) {
    App::Pointer().Move(PlaceOf(aim));
    App::Pointer().Turn(steps);
    Frames();
}

void Game::DragMiddle(const Aim& from, const Aim& to, double seconds) {
    App::Pointer().Move(PlaceOf(from));
    App::Pointer().HoldMiddle(true);
    Frames();
    Move(to, seconds);
    App::Pointer().HoldMiddle(false);
    Frames();
}

void Game::Type(std::string_view text) {
    App::Pointer().Type(text);
    Frames();
}

void Game::Restore(TimeSpan away) {
    Now = Now + away;
    _app->SetPaused(false);
    Frames();
}

void Game::Quit() {
    if (!_app) return;
    _app->TellQuitting();
    while (AnswersAreDue()) Frames();  // players don't wait that long
    _app.reset();
}

void Game::Restart(TimeSpan away) {
    Quit();
    Now = Now + away;
    Start();
}

SceneObject* Game::TryFind(std::string_view what) const {
    std::size_t slash = what.find('/');
    std::string_view name = what.substr(0, slash);
    std::vector<SceneObject*> level{&App::World().Root()}, next;
    while (!level.empty()) {
        for (SceneObject* object : level) {
            for (std::size_t i = 0; i < object->ChildCount(); ++i) {
                SceneObject& child = object->Child(i);
                if (!child.ActiveInHierarchy()) continue;
                next.push_back(&child);
                if (child.Name() != name) continue;
                if (slash == std::string_view::npos) return &child;
                if (SceneObject* found = child.Find(what.substr(slash + 1));
                    found && found->ActiveInHierarchy())
                    return found;
            }
        }
        level.swap(next);
        next.clear();
    }
    return nullptr;
}

SceneObject& Game::Find(std::string_view what) const {
    if (SceneObject* found = TryFind(what)) return *found;
    throw std::runtime_error("Nothing called \"" + std::string(what) + "\" is active");
}

Vector2 Game::PlaceOf(const Aim& aim) const {
    if (aim.Point) return *aim.Point;
    const SceneObject& thing = ThingOf(aim);
    auto place = App::Stage().PlaceOnScreen(thing);
    if (!place) throw std::runtime_error("No camera shows \"" + thing.Name() + "\"");
    return *place;
}

Color Game::ColorAt(const Aim& aim) {
    App::Stage().Draw();
    const Vector2 pixel = ScreenFit(App::Painter().Size()).ToPixels(PlaceOf(aim));
    return App::Painter().PixelAt(int(pixel.x), int(pixel.y));
}

void Game::SavePicture(const std::filesystem::path& file) {
    App::Stage().Draw();
    App::Painter().SavePicture(file);
}
