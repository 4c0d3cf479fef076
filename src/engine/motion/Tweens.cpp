#include "engine/motion/Tweens.h"

#include "engine/base/Signal.h"
#include "engine/motion/RunningTween.h"

namespace engine {
namespace {

/// An error in one of its callbacks ends the tween, and no other.
template <class Call>
void Guarded(RunningTween& tween, const Call& call) {
    try {
        call();
    } catch (...) {
        tween.Stop();
        LogCurrentException("Tween");
    }
}

}  // namespace

std::shared_ptr<RunningTween> Tweens::Start() {
    return _running.emplace_back(std::make_shared<RunningTween>(_clock.GameSeconds()));
}

void Tweens::EveryFrame() {
    // Those that are started on the way begin in the next frame.
    for (std::size_t i = 0, count = _running.size(); i < count; ++i) {
        if (_running[i]->Ended() || (_running[i]->IsCalm && !_clock.IsCalmStep())) continue;
        auto tween = _running[i];
        Guarded(*tween, [&] { tween->Advance(_clock.GameSeconds()); });
    }
    std::erase_if(_running, [](auto& tween) {
        if (tween->Ended()) tween->Clear();
        return tween->Ended();
    });
}

template <class Call>
void Tweens::ForEachOf(const SceneObject& target, const Call& call) {
    for (std::size_t i = 0, count = _running.size(); i < count; ++i) {
        auto tween = _running[i];
        if (!tween->Ended() && tween->Moves(target)) call(*tween);
    }
}

void Tweens::Stop(const SceneObject& target) {
    ForEachOf(target, [](RunningTween& tween) { tween.Stop(); });
}

void Tweens::Finish(const SceneObject& target) {
    ForEachOf(target, [](RunningTween& tween) { Guarded(tween, [&] { tween.Finish(); }); });
}

}  // namespace engine
