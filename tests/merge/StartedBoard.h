#pragma once

#include "engine/draw/Camera.h"
#include "merge/board/MergeGridService.h"
#include "merge/input/MergeCameraService.h"
#include "merge/objects/SourceMergeObject.h"
#include "support/StartedGame.h"

/// The whole game, with the player on the merge board.
struct StartedBoard : StartedGame {
    explicit StartedBoard(std::string scene = "Practised") : StartedGame(std::move(scene)) { Enter(); }

    static game::MergeGridService& Board() { return game::GetService<game::MergeGridService>(); }

    void Enter() {
        game.Until([&] { return game.TryFind("buttonMerge"); });
        game.Tap("buttonMerge");
        EXPECT_TRUE(game.Until([] { return Board().MergeGridActive(); }));
        game.Seconds(1);
    }
    void RestartBoard(engine::TimeSpan away = {}) {
        Restart(away);
        Enter();
    }
    /// Whatever the authors laid there.
    static void TakeAllOff() {
        for (auto& object : Board().Grid().All<game::GridObject>()) Board().DisposeGridObject(object);
    }

    static engine::Shared<const game::MergeObjectTemplate> Kind(const std::string& identifier) {
        auto kind = Board().Lines().GetMergeObjectTemplate(identifier);
        if (!kind) throw std::runtime_error("There is no " + identifier);
        return kind;
    }
    template <class T = game::BaseMergeObject>
    static engine::Shared<T> Put(const std::string& identifier, engine::Vector2Int cell,
                                 game::MergeObjectState state = game::MergeObjectState::Free) {
        EXPECT_TRUE(Board().SpawnMergeObjectAt(Kind(identifier), state, cell));
        return Board().Grid().Get<T>(cell);
    }
    /// Empty where nothing lies.
    static std::string At(engine::Vector2Int cell) {
        auto object = Board().Grid().Get<game::BaseMergeObject>(cell);
        return object ? object->TemplateId : "";
    }

    /// Where the finger finds the cell; also one beside the board.
    static engine::Vector2 PlaceOf(engine::Vector2Int cell) {
        auto& camera = game::GetService<game::MergeCameraService>().MergeCamera();
        return camera.WorldToScreen(game::MergeGridService::GetCellWorldPosition(cell)).xy();
    }
    void Drag(engine::Vector2Int from, engine::Vector2Int to) { game.Drag(PlaceOf(from), PlaceOf(to)); }
};
