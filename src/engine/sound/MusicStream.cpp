#include "engine/sound/MusicStream.h"

#include <chrono>
#include <utility>

#include "engine/sound/Limiter.h"

namespace engine {

MusicStream::MusicStream(Score score, std::filesystem::path instruments, std::size_t from)
    : _gain(score.Recipe.Gain()), _performance(std::move(score), std::move(instruments), from) {
    PlayAhead();
}

const Stereo* MusicStream::Next() {
    if (_at == _heard.size()) {
        if (_next.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return nullptr;
        _heard = _next.get();
        _at = 0;
        PlayAhead();
    }
    return &_heard[std::exchange(_at, _at + Limiter::Delay)];
}

void MusicStream::PlayAhead() {
    constexpr std::size_t frames = 2 * Sound::Rate / Limiter::Delay * Limiter::Delay;
    _next = std::async(std::launch::async, [this] {
        Stretch stretch(frames);
        _performance.Play(stretch);
        for (auto& [left, right] : stretch) left *= _gain, right *= _gain;
        return stretch;
    });
}

}  // namespace engine
