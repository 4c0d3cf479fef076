#include "runner/run/Landscapes.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/app/App.h"
#include "engine/content/Content.h"

namespace game {

Landscapes::Landscapes(const std::vector<TrackType>& tracks, float from, float to) : _from(from) {
    const auto all = App::Content().All<RunTheme>();
    for (auto track : tracks) {
        const auto found = std::ranges::find(all, track, [](auto& theme) { return theme->Track; });
        if (found != all.end()) _themes.push_back(*found);
    }
    if (_themes.empty()) throw std::runtime_error("There is no landscape for this run");
    _length = (to - from) / static_cast<float>(_themes.size());
}

Landscapes::Mix Landscapes::At(float z) const {
    constexpr float MixedWay = 90;  // seven seconds
    const float last = static_cast<float>(_themes.size()) - 1;
    const float border = std::clamp(std::round((z - _from) / _length), 1.0f, std::max(1.0f, last));
    const float share = last < 1 ? 0 : (z - _from - border * _length) / MixedWay + 0.5f;
    const auto first = static_cast<std::size_t>(border) - 1;
    return {_themes[first].Get(), _themes[std::min(first + 1, _themes.size() - 1)].Get(),
            std::clamp(share, 0.0f, 1.0f)};
}

engine::Color Landscapes::Mix::Color(engine::Color RunColors::*part, float fog) const {
    const auto of = [&](const RunTheme& theme) { return Lerp(theme.Day.*part, theme.Fog.*part, fog); };
    if (Share <= 0) return of(*First);
    return Lerp(of(*First), of(*Next), Share);
}

}  // namespace game
