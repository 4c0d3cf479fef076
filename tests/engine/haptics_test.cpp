#include "engine/app/Haptics.h"

#include <gtest/gtest.h>
#include <SDL_haptic.h>

#include <cmath>
#include <string>

#include "engine/app/App.h"
#include "support/Folders.h"

using namespace engine;

namespace {

/// What the device has done: "open 0, close 0, ".
std::string happened;

int motors[3];  // only the last two can tremble

int NumberOf(SDL_Haptic* motor) { return static_cast<int>(reinterpret_cast<int*>(motor) - motors); }

}  // namespace

// They take the place of SDL's own, which find nothing where tests run.
int SDL_NumHaptics() { return std::size(motors); }
SDL_Haptic* SDL_HapticOpen(int index) {
    happened += "open " + std::to_string(index) + ", ";
    return reinterpret_cast<SDL_Haptic*>(&motors[index]);
}
int SDL_HapticRumbleInit(SDL_Haptic* motor) { return NumberOf(motor) == 0 ? -1 : 0; }
int SDL_HapticRumblePlay(SDL_Haptic* motor, float strength, Uint32 milliseconds) {
    happened += std::to_string(NumberOf(motor)) + " trembles " + std::to_string(std::lround(strength * 100)) +
                "% for " + std::to_string(milliseconds) + " ms, ";
    return 0;
}
void SDL_HapticClose(SDL_Haptic* motor) { happened += "close " + std::to_string(NumberOf(motor)) + ", "; }

namespace {

TEST(HapticsTest, TheFirstMotorThatCanTrembles) {
    const std::filesystem::path folder = FreshFolder();
    {
        App app({.DataFolder = BuildFolder() / "data", .PersistentFolder = folder, .Sound = false});
        Haptics haptics;
        EXPECT_EQ(happened, "") << "nobody has asked for it";
        haptics.Rumble(0.5f, 0.25f);
        haptics.Rumble(1, 0.125f);
    }
    EXPECT_EQ(happened,
              "open 0, close 0, open 1, 1 trembles 50% for 250 ms, 1 trembles 100% for 125 ms, close 1, ");
    std::filesystem::remove_all(folder);
}

}  // namespace
