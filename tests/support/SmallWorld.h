#pragma once

#include <gtest/gtest.h>

#include <string>
#include <utility>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/routine/Routines.h"
#include "engine/scene/World.h"

/// A world without an application: scene objects, routines and time, and nothing else. A test that makes
/// something log a line takes it with `Logged()`; any other line fails the test.
struct SmallWorld : testing::Test {
    engine::Clock Time;
    engine::Routines All{Time};
    engine::World Here{All};

    SmallWorld() {
        _before = engine::Log::SetSink([this](engine::Log::Level, std::string_view line) {
            if (!_logged.empty()) _logged += "\n";
            _logged += line;
        });
    }
    ~SmallWorld() override {
        EXPECT_EQ(_logged, "");
        engine::Log::SetSink(_before);
    }

    void Frame(float seconds = 0.1f) {
        Time.Advance(seconds, {});
        Here.StartAndUpdate();
        All.RunFrame();
        Here.UpdateLate();
        All.RunEndOfFrame();
        Here.DestroyAsked();
    }

    /// The lines since the last time.
    std::string Logged() { return std::exchange(_logged, ""); }

 private:
    std::string _logged;
    engine::Log::Sink _before;
};
