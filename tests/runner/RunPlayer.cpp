#include "runner/RunPlayer.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/input/Pointer.h"
#include "runner/run/CollectibleScript.h"
#include "runner/run/FogScript.h"
#include "runner/run/PlayerController.h"
#include "runner/run/RunScanner.h"
#include "runner/run/TrackGenerator.h"
#include "runner/RunTest.h"

using namespace game;

namespace {

constexpr float Reaction = 0.25f, Attention = 0.25f;  // seconds: to each thing, and until the next one
constexpr float Tellable = 36, ThingHeight = 1.2f;    // on the screen, and in the world
constexpr float Slip = 0.2f;
constexpr float QuickestFinger = 2000;  // canvas units a second
constexpr float Cell = 0.2f;
constexpr float FrameSeconds = 1 / 30.0f;
constexpr float Body = 0.6f;  // half of the runner

template <class Call>
void ForBoxes(const AlpacaRunHelper& run, const Call& call) {
    for (auto& section : run.Track().CurrentSections()) {
        for (auto& box : section->Boxes()) {
            if (!box || !box->TakesPart() || box->HoldsRunner || box->Is() == TriggerBox::Kind::Surprise)
                continue;
            const float ahead = box->PlaceAt(run.Moment()).y - run.Player().Position().z;
            if (ahead > -0.5f) call(*box, std::max(ahead, 0.0f));
        }
    }
}

}  // namespace

void RunPlayer::Look() {
    // The next thing at the address of one that is gone is still to be seen.
    std::erase_if(_known, [](auto& known) { return !known.second.Thing; });
    ForBoxes(_run, [&](const TriggerBox& box, float ahead) {
        if (_run.Moment() < _busyUntil || _known.contains(&box)) return;
        const float size = ThingHeight / _camera.UnitsPerScreenUnit(box.Position());
        const bool isSeen = size >= Tellable && _run.Fog().Clear(ahead, false) >= 0.5f;
        if (!isSeen && !IsPointedAt(box)) return;
        _known[&box] = {box, _run.Moment()};
        _busyUntil = _run.Moment() + Attention;
    });
}

bool RunPlayer::IsPointedAt(const TriggerBox& box) const {
    if (!_run.Has(BoosterItem::Scanner) || box.Is() != TriggerBox::Kind::CollectibleItem) return false;
    const auto& find = static_cast<const CollectibleScript&>(box);
    return _run.Scanner().IsRarityScannerRarity(find.ItemData()->Rarity);
}

/// Where to be in a moment, from the middle of the way.
float RunPlayer::Decide() const {
    std::array<std::array<float, Cells>, Rows + 1> costs{};
    const float left = _run.ClampLeft(), pace = _run.Player().PlayerSpeed(), middle = _run.Position().x;
    ForBoxes(_run, [&](const TriggerBox& box, float ahead) {
        const auto known = _known.find(&box);
        if (known == _known.end() || _run.Moment() - known->second.Since < (_isHasty ? 2 : 1) * Reaction)
            return;
        const bool isObstacle = box.Is() == TriggerBox::Kind::Obstacle;
        // Things that cross go on as they do now; nobody can tell when they will turn.
        const double now = _run.Moment();
        const float aside = box.PlaceAt(now).x - middle,
                    speed = (aside - box.PlaceAt(now - 0.1).x + middle) * 10;
        const float then = std::clamp(aside + speed * std::min(ahead / pace, 1.5f) * 0.8f, -4.0f, 4.0f);
        for (int row = 0; row <= Rows; ++row) {
            if (std::abs(static_cast<float>(row) - ahead) > (isObstacle ? 1.3f : 0.6f)) continue;
            for (int cell = 0; cell < Cells; ++cell) {
                const float apart = std::abs(left + cell * Cell - then), half = box.Half().x + Body;
                float& cost = costs[row][cell];
                if (!isObstacle && apart < half - 0.2f) {
                    const auto& find = static_cast<const CollectibleScript&>(box);
                    cost -= 3 + 2 * static_cast<float>(GetValue(find.ItemData()->Rarity));
                } else if (isObstacle && apart < half + 0.8f) {
                    cost += apart < half + 0.15f ? 100 : 12 * (half + 0.8f - apart);
                }
            }
        }
    });
    // From the end of what it sees back to here.
    constexpr int Reach = 3;  // cells that it gets aside for each unit ahead
    std::array<int, Cells> next{};
    for (int row = Rows - 1; row >= 0; --row) {
        for (int cell = 0; cell < Cells; ++cell) {
            float best = 1e9f;
            for (int to = std::max(0, cell - Reach); to <= std::min(Cells - 1, cell + Reach); ++to) {
                const float cost = costs[row + 1][to] + 0.08f * static_cast<float>(std::abs(to - cell));
                if (cost < best) best = cost, next[cell] = to;
            }
            costs[row][cell] += best;
        }
    }
    const int cell = static_cast<int>(std::lround((_aim - left) / Cell));
    return left + Cell * static_cast<float>(next[std::clamp(cell, 0, Cells - 1)]);
}

float RunPlayer::Steer(float seconds) {
    Look();
    const auto time = static_cast<float>(_run.Moment());
    const float slip = (_isHasty ? 2.2f : 1) * Slip * (std::sin(time * 2.3f) + std::sin(time * 3.7f + 1));
    _aim = Decide();
    const float way = _aim + slip - _run.Player().Aside();  // a finger is never quite where it should be
    const float onScreen = 0.35f * way / _camera.UnitsPerScreenUnit(_run.Player().Position());
    return std::clamp(onScreen, -QuickestFinger * seconds, QuickestFinger * seconds);
}

std::int32_t PlayRun(Game& game, AlpacaRunHelper& run, RunPlayer::Manner manner) {
    const std::int32_t hearts = run.Player().PlayerHealth();
    RunPlayer player(run, game.Get<Camera>("runCamera"), manner);
    Vector2 finger{540, 480};
    App::Pointer().Press(finger);
    while (run.SinceEnd() <= 0 && run.Moment() < 240) {
        finger.x += player.Steer(FrameSeconds);
        App::Pointer().Move(finger);
        game.Frame(FrameSeconds);
    }
    App::Pointer().LiftAll();
    return hearts - run.Player().PlayerHealth();
}
