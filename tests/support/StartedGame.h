#pragma once

#include <gtest/gtest.h>

#include "core/items/InventoryService.h"
#include "core/save/Crypt.h"
#include "core/services/GetService.h"
#include "core/services/ServiceCore.h"
#include "engine/app/Files.h"
#include "support/Game.h"
#include "support/WithLog.h"

/// All services have: `game.Until(HasStarted)`.
inline bool HasStarted() { return game::ServiceCore::Instance->HasFinishedInitializing(); }

/// How many of an item the player has.
inline int Owned(const std::string& item) {
    return game::GetService<game::InventoryService>().GetInventoryItemStackableAmount(item);
}

/// What a save says, or nothing without one. Released games scramble theirs, but also read one that is not.
inline std::string ReadSave(const std::filesystem::path& file) {
    std::string text = engine::ReadFile(file).value_or("");
    return text.starts_with('{') ? text : game::Crypt(text);
}

/// The whole game, with its services started, and what it logs.
struct StartedGame : testing::Test, WithLog {
    Game game;

    explicit StartedGame(std::string scene = "Practised") : game(std::move(scene)) { WaitForStart(); }

    void WaitForStart() { EXPECT_TRUE(game.Until(HasStarted)); }
    void Restart(engine::TimeSpan away = {}) {
        game.Restart(away);
        WaitForStart();
    }
    /// Ends the game, changes its save, and starts it again.
    void RestartWith(const std::string& replaced, const std::string& by) {
        game.Quit();
        std::string text = SaveText();
        std::size_t place = text.find(replaced);
        ASSERT_NE(place, std::string::npos) << text;
        engine::WriteFile(SaveFile(), text.replace(place, replaced.size(), by));
        Restart();
    }
    std::string SaveText() const { return ReadSave(SaveFile()); }
    std::filesystem::path SaveFile() const { return game.Folder() / "saveData.game"; }
};
