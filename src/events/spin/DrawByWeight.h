#pragma once

#include <functional>

#include "core/Engine.h"
#include "engine/app/App.h"
#include "engine/base/Random.h"

namespace game {

/// One of the entries, each as likely as its weight says among all of them; none when no entry has a weight:
/// `DrawByWeight(prizes, &Prize::Weight)`.
template <class List, class Weight>
auto DrawByWeight(const List& entries, const Weight& weight) -> decltype(&*std::begin(entries)) {
    float total = 0;
    for (auto& entry : entries) total += std::invoke(weight, entry);
    float mark = App::Random().Between(0.0f, total);
    decltype(&*std::begin(entries)) drawn = nullptr;
    for (auto& entry : entries) {
        const float share = std::invoke(weight, entry);
        if (share <= 0) continue;
        drawn = &entry;
        if (mark < share) break;
        mark -= share;  // the last entry stays drawn when the mark hits the total exactly
    }
    return drawn;
}

}  // namespace game
