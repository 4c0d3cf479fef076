#include "quests/tutorial/TutorialCutout.h"

#include <algorithm>

#include "engine/describe/Register.h"
#include "engine/draw/Drawing.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Area.h"

namespace game {

REGISTER(TutorialCutout);

namespace {

constexpr float FrameWidth = 12;

Rect Around(const Rect& a, const Rect& b) {
    const float x = std::min(a.x, b.x), y = std::min(a.y, b.y);
    return {x, y, std::max(a.Right(), b.Right()) - x, std::max(a.Top(), b.Top()) - y};
}

Rect Widened(const Rect& place, float by) {
    return {place.x - by, place.y - by, place.width + 2 * by, place.height + 2 * by};
}

/// What is left of an area without a place in it: up to four strips around it.
void Cut(std::vector<Rect>& areas, const Rect& place) {
    std::vector<Rect> left;
    for (auto& area : areas) {
        const Rect hole = Overlap(area, place);
        if (hole.width <= 0 || hole.height <= 0) {
            left.push_back(area);
            continue;
        }
        for (const Rect& strip : {Rect{area.x, area.y, area.width, hole.y - area.y},
                                  Rect{area.x, hole.Top(), area.width, area.Top() - hole.Top()},
                                  Rect{area.x, hole.y, hole.x - area.x, hole.height},
                                  Rect{hole.Right(), hole.y, area.Right() - hole.Right(), hole.height}})
            if (strip.width > 0 && strip.height > 0) left.push_back(strip);
    }
    areas = std::move(left);
}

}  // namespace

void TutorialCutout::Show(const std::vector<Rect>& places) {
    if (const bool isShown = !places.empty(); std::exchange(_isShown, isShown) != isShown) {
        StopTweens(*this);
        Tween(Object()).Alpha(isShown ? 1 : 0, 0.25);  // frames and all
    }
    if (places.empty()) return;
    std::vector<Rect> apart;
    for (Rect place : places) {
        std::erase_if(apart, [&](const Rect& other) {
            const Rect shared = Overlap(Widened(place, FrameWidth), Widened(other, FrameWidth));
            if (shared.width <= 0 || shared.height <= 0) return false;
            place = Around(place, other);
            return true;
        });
        apart.push_back(place);
    }
    if (apart == _places) return;
    _places = std::move(apart);
    Changed();
}

void TutorialCutout::Draw(Drawing& drawing) const {
    std::vector<Rect> shade{Object().Area()->Bounds()};
    for (auto& place : _places) Cut(shade, place);
    for (auto& area : shade) drawing.Box(Object(), area, Color());
    for (auto& place : _places) drawing.Picture(Object(), Widened(place, FrameWidth), _frame, {});
}

}  // namespace game
