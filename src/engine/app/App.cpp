#include "engine/app/App.h"

#include <chrono>
#include <stdexcept>
#include <thread>

#include "engine/app/Clipboard.h"
#include "engine/app/Installation.h"
#include "engine/app/Notifications.h"
#include "engine/app/Preferences.h"
#include "engine/app/Window.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/content/Content.h"
#include "engine/content/Scenes.h"
#include "engine/draw/Stage.h"
#include "engine/input/Picking.h"
#include "engine/input/Pointer.h"
#include "engine/motion/Tweens.h"
#include "engine/paint/Atlas.h"
#include "engine/paint/Painter.h"
#include "engine/routine/Routines.h"
#include "engine/scene/World.h"
#include "engine/sound/Mixer.h"
#include "engine/text/Fonts.h"
#include "engine/ui/Interface.h"
#include "engine/web/Web.h"

namespace engine {

/// Made in this order, and taken down in the opposite one.
struct App::Parts {
    explicit Parts(AppSettings settings)
        : Settings(std::move(settings)),
          Preferences(Settings.PersistentFolder / "preferences.json"),
          Atlas(Settings.DataFolder / "atlas"),
          Fonts(Settings.DataFolder / "fonts"),
          Mixer(Settings.Sound) {
        Settings.Device = ThisDevice(Settings.Device);
        if (Sprite icon = Atlas.Find(Settings.Icon); icon && Window)
            Window->SetIcon(Atlas.Unpack(*icon.Get(), 1));
    }

    std::unique_ptr<engine::Painter> MakePainter() const {
        if (Window) return std::make_unique<engine::Painter>(Window->Renderer(), Atlas);
        return std::make_unique<engine::Painter>(Settings.PictureSize.x, Settings.PictureSize.y, Atlas);
    }

    AppSettings Settings;
    engine::Clock Clock;
    engine::Web Web;
    engine::Notifications Notifications;
    engine::Random Random;
    engine::Preferences Preferences;
    engine::Clipboard Clipboard;
    engine::Pointer Pointer;
    engine::Picking Picking;
    engine::Atlas Atlas;
    engine::Fonts Fonts;
    std::unique_ptr<engine::Window> Window =
        Settings.Window ? std::make_unique<engine::Window>(Settings.Title) : nullptr;
    engine::Mixer Mixer;
    std::unique_ptr<engine::Painter> Painter = MakePainter();
    std::unique_ptr<engine::Content> Content;
    engine::Scenes Scenes;
    engine::Tweens Tweens{Clock};
    engine::Routines Routines{Clock};
    engine::World World{Routines};
    engine::Stage Stage{World, *Painter, Fonts};
    engine::Interface Interface{Stage};
    bool Quitting = false, Paused = false;
    bool HasFocus = true, Focused = true;  // as the system says, and as the game was told
    float AsideFor = 0;                    // seconds

    /// In a window all at once would make the loading screen stutter. Without one, as in tests, a start takes
    /// the same number of frames on every machine.
    void LoadContent() { Window ? Content->EveryFrame(std::chrono::milliseconds(8)) : Content->EveryFrame(); }
    void Draw() {
        if (!Stage.DrawChanges() || !Window || World.Root().ChildCount() == 0) return;
        if (Window->Appear()) Stage.Draw();  // nothing has reached the display before
    }
    void TellFocused(bool focused) {
        if (std::exchange(Focused, focused) != focused) World.TellFocused(focused);
    }
    void ComeBack(float seconds) {
        if (AsideFor > 0 && (AsideFor -= seconds) <= 0 && HasFocus) TellFocused(true);
    }
};

namespace {

/// The one application that runs.
App::Parts* current = nullptr;

App::Parts& Current() {
    if (!current) throw std::logic_error("No application is running");
    return *current;
}

DateTime SystemTime() {
    using Ticks = std::chrono::duration<std::int64_t, std::ratio<1, TimeSpan::TicksPerSecond>>;
    const auto unix = std::chrono::system_clock::now().time_since_epoch();
    return DateTime::FromUnixSeconds(0) + TimeSpan(std::chrono::duration_cast<Ticks>(unix).count());
}

}  // namespace

App::App(AppSettings settings) {
    if (current) throw std::logic_error("Another application is still running");
    _parts = std::make_unique<Parts>(std::move(settings));
    current = _parts.get();
    try {
        _parts->Content = std::make_unique<engine::Content>(_parts->Settings.DataFolder / "content");
    } catch (...) {
        current = nullptr;
        throw;
    }
}

App::~App() {
    _parts->World.DestroyAll();
    _parts.reset();
    current = nullptr;
}

const AppSettings& App::Settings() { return Current().Settings; }
Clock& App::Clock() { return Current().Clock; }
Random& App::Random() { return Current().Random; }
Routines& App::Routines() { return Current().Routines; }
World& App::World() { return Current().World; }
Scenes& App::Scenes() { return Current().Scenes; }
Content& App::Content() { return *Current().Content; }
Preferences& App::Preferences() { return Current().Preferences; }
Clipboard& App::Clipboard() { return Current().Clipboard; }
Pointer& App::Pointer() { return Current().Pointer; }
Picking& App::Picking() { return Current().Picking; }
Tweens& App::Tweens() { return Current().Tweens; }
Interface& App::Interface() { return Current().Interface; }
Stage& App::Stage() { return Current().Stage; }
Atlas& App::Atlas() { return Current().Atlas; }
Fonts& App::Fonts() { return Current().Fonts; }
Painter& App::Painter() { return *Current().Painter; }
Mixer& App::Mixer() { return Current().Mixer; }
Web& App::Web() { return Current().Web; }
Notifications& App::Notifications() { return Current().Notifications; }

void App::Quit() { Current().Quitting = true; }

void App::StepAside() {
    Current().AsideFor = 1;
    Current().TellFocused(false);
}

void App::Frame(float seconds, DateTime utcNow, bool draw) {
    Parts& parts = *_parts;
    parts.Web.EveryFrame();  // what is on its way arrives also in a pause
    parts.Notifications.EveryFrame(utcNow);
    if (parts.Paused) return;
    parts.ComeBack(seconds);
    parts.Clock.Advance(seconds, utcNow);
    parts.LoadContent();
    parts.Pointer.BeginFrame(parts.Clock.Delta());
    parts.Interface.EveryFrame(parts.Pointer);
    parts.World.StartAndUpdate();
    parts.Tweens.EveryFrame();
    parts.Routines.RunFrame();
    parts.World.UpdateLate();
    parts.Stage.PlaceCanvases();
    if (draw) parts.Draw();
    parts.Routines.RunEndOfFrame();
    parts.World.DestroyAsked();
    parts.Mixer.Fill(parts.Clock.Delta());  // a pause is no time to it
}

void App::Run() {
    using Time = std::chrono::steady_clock;
    constexpr auto ShortestFrame = std::chrono::microseconds(16'000);  // for displays that don't set the pace
    _parts->Notifications.TakeFromSystem();
    auto last = Time::now();
    DateTime lastUtc = SystemTime();
    while (!_parts->Quitting && _parts->Window->Report(*this, _parts->Pointer)) {
        auto now = Time::now();
        if (now - last < ShortestFrame) std::this_thread::sleep_until(last + ShortestFrame);
        now = Time::now();
        float seconds = std::chrono::duration<float>(now - std::exchange(last, now)).count();
        const DateTime utc = SystemTime();
        const TimeSpan passed = utc - std::exchange(lastUtc, utc);
        // The computer has slept, of which nobody tells the game. To the player that is a time away.
        if (passed > TimeSpan::FromMinutes(1) && !_parts->Paused) {
            SetPaused(true);
            SetPaused(false);
        }
        try {
            Frame(seconds, utc);
        } catch (const DamagedInstallation&) {
            _parts->Window->Hide();
            TellQuitting();  // the player's own files are whole, and get the latest
            throw;
        }
    }
    _parts->Window->Hide();
    TellQuitting();
}

void App::SetPaused(bool paused) {
    if (std::exchange(_parts->Paused, paused) == paused) return;
    _parts->Mixer.SetPaused(paused);
    _parts->World.TellPaused(paused);
}

void App::SetFocused(bool focused) {
    _parts->HasFocus = focused;
    _parts->TellFocused(focused);
}

void App::TellQuitting() {
    _parts->World.TellQuitting();
    _parts->Paused = false;  // a minimised game can be closed too
    constexpr double Step = 0.01;
    auto latest = std::chrono::steady_clock::now() + std::chrono::seconds(2);
    while (_parts->Web.Busy() && std::chrono::steady_clock::now() < latest) {
        _parts->Web.EveryFrame(Step);
        Frame(Step, _parts->Clock.UtcNow() + TimeSpan::FromSeconds(Step), false);
    }
    if (_parts->Window) _parts->Notifications.LeaveToSystem(_parts->Clock.UtcNow());
}

}  // namespace engine
