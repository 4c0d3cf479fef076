#pragma once

#include <chrono>
#include <string>

#include "core/services/ServiceCore.h"
#include "engine/content/Scenes.h"
#include "Settings.h"

using Time = std::chrono::steady_clock;

inline double SecondsSince(Time::time_point start) {
    return std::chrono::duration<double>(Time::now() - start).count();
}

/// The game with its services started, of a player who is new unless a folder with a save is given. It plays
/// offline unless it gets a server.
struct RunningGame {
    PlayerFolder Own;
    engine::App App;
    engine::DateTime Now{2026, 1, 1};

    explicit RunningGame(const std::string& scene = "Practised", engine::Vector2Int pictureSize = {36, 78},
                         const std::string& serverUri = "")
        : App(SettingsFor(pictureSize, Own, serverUri)) {
        Start(scene);
    }
    explicit RunningGame(const PlayerFolder& folder) : App(SettingsFor({36, 78}, folder)) {
        Start("Practised");
    }

    void Frame(bool draw = false) {
        Now = Now + engine::TimeSpan::FromSeconds(1.0 / 60);
        App.Frame(1.0f / 60, Now, draw);
    }
    /// What each of so many takes on average, besides drawing unless it is asked for.
    double SecondsOfFrames(int count, bool draw = false) {
        const auto start = Time::now();
        for (int i = 0; i < count; ++i) Frame(draw);
        return SecondsSince(start) / count;
    }
    /// Until the loading screen is gone, the player stands in the park, and the counters have counted.
    void Settle() {
        for (int i = 0; i < 600; ++i) Frame();
    }

 private:
    void Start(const std::string& scene) {
        using game::ServiceCore;
        engine::App::Scenes().Load(scene);
        while (!ServiceCore::Instance || !ServiceCore::Instance->HasFinishedInitializing()) Frame();
    }
};
