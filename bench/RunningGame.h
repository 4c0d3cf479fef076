#pragma once

#include <chrono>
#include <string>

#include "core/services/ServiceCore.h"
#include "engine/content/Scenes.h"
#include "Settings.h"

/// The game with its services started.
struct RunningGame {
    engine::App App{SettingsFor({36, 78})};
    engine::DateTime Now{2026, 1, 1};

    explicit RunningGame(const std::string& scene = "Main") {
        using game::ServiceCore;
        engine::App::Scenes().Load(scene);
        while (!ServiceCore::Instance || !ServiceCore::Instance->HasFinishedInitializing()) {
            Now = Now + engine::TimeSpan::FromSeconds(0.016);
            App.Frame(0.016f, Now, false);
        }
    }
};

using Time = std::chrono::steady_clock;

inline double SecondsSince(Time::time_point start) {
    return std::chrono::duration<double>(Time::now() - start).count();
}
