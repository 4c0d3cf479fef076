#include <benchmark/benchmark.h>

#include <algorithm>

#include "animals/feeding/PopupAnimalOverview.h"
#include "core/GameManager.h"
#include "core/services/GetService.h"
#include "engine/draw/Stage.h"
#include "engine/paint/Painter.h"
#include "events/core/EventService.h"
#include "events/core/IEventPopups.h"
#include "park/map/PopupWorldMap.h"
#include "RunningGame.h"
#include "support/OpenGlWindow.h"
#include "trials/EventSwitches.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

constexpr engine::Vector2Int PhoneSize{1080, 2340};

/// The graphics card of a phone on which somebody looks at one thing after another: `in_sight_mb` is the most
/// that one picture needs, and `of_limit`, the most that was held, per 128 MB, stays below 1. A phone ends
/// games that take too much.
void TexturesOnAPhone(benchmark::State& state) {
    OpenGlWindow window(PhoneSize);
    if (!window.Missing.empty()) return state.SkipWithError(window.Missing.c_str());
    RunningGame running("Events", PhoneSize);
    engine::Painter phone(window.Renderer, engine::App::Atlas());
    std::size_t most = 0, inSight = 0;
    std::vector<engine::Quad> quads;
    auto look = [&] {
        running.Settle();
        running.Frame(true);
        quads.clear();
        // Letters lie on pages of the game's own painter.
        std::ranges::copy_if(engine::App::Stage().Quads(), std::back_inserter(quads),
                             [](const engine::Quad& quad) { return quad.Picture && quad.Corners < 0; });
        for (auto& quad : quads) quad.Clip = -1;
        phone.Draw(quads, {});
        phone.Present();
        most = std::max(most, phone.TextureBytes());
        engine::Painter fresh(window.Renderer, engine::App::Atlas());
        fresh.Draw(quads, {});
        inSight = std::max(inSight, fresh.TextureBytes());
    };
    auto& popups = GetService<PopupService>();
    auto closeAll = [&] {
        while (popups.IsAnyPopupOpen()) popups.CloseAllPopup(), running.Settle();
    };
    for (auto _ : state) {
        running.Settle();
        closeAll();
        look();
        popups.OpenPopup<PopupWorldMap>();
        look();
        closeAll();
        popups.OpenPopup<PopupAnimalOverview>();
        look();
        closeAll();
        for (auto& [identifier, event] : GetService<EventService>().Events()) {
            GetService<EventSwitches>().Offer(identifier);
            running.Settle();
            look();
            closeAll();
            auto* popup = dynamic_cast<IEventPopups*>(event.Get());
            if (!popup || !GetService<EventService>().IsActive(*event)) continue;
            popup->OpenEventPopup();
            look();
            closeAll();
        }
        GameManager::Instance->StartGameState(GameState::MergeGrid);
        look();
    }
    state.counters["in_sight_mb"] = static_cast<double>(inSight) / 1e6;
    state.counters["of_limit"] = static_cast<double>(most) / (128 << 20);
}
BENCHMARK(TexturesOnAPhone)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
