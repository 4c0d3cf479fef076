#include "programs/places/PlaceWoods.h"

#include <algorithm>
#include <cmath>
#include <random>

namespace game {
namespace {

/// A way from one cell to another, or a thing where both are the same.
struct Taken {
    Vector2 From, To;
    float Room = 0;  // in cells, around it

    bool Needs(Vector2 cell) const {
        const Vector2 way = To - From, there = cell - From;
        const float length = way.x * way.x + way.y * way.y;
        const float share =
            length > 0 ? std::clamp((there.x * way.x + there.y * way.y) / length, 0.0f, 1.0f) : 0;
        return (there - way * share).Length() < Room;
    }
};

class Ground {
 public:
    explicit Ground(const PlaceRow& place) {
        constexpr float ForObject = 5, ForThing = 2.5f, ForWay = 3;
        for (auto& [identifier, object] : place.Objects) Take({object.At}, ForObject);
        for (auto& walk : place.Visitors.Walks) Take(walk.Cells, ForWay, true);
        Take(place.Visitors.Vehicle.Cells, ForWay, true);
        for (auto& things : {place.Scenery, place.Plants})
            for (auto& [name, cells] : things) Take(cells, ForThing);
        for (auto& cells : {place.Garbage, place.Presents, place.Burrows.At}) Take(cells, ForThing);
        for (auto& [mission, cell] : place.Missions) Take({cell}, ForThing);
    }
    bool IsFree(Vector2 cell) const {
        return std::ranges::none_of(_taken, [&](auto& taken) { return taken.Needs(cell); });
    }

 private:
    void Take(const std::vector<Vector2>& cells, float room, bool isWay = false) {
        for (std::size_t i = 0; i < cells.size(); ++i)
            _taken.push_back({cells[isWay && i > 0 ? i - 1 : i], cells[i], room});
    }

    std::vector<Taken> _taken;
};

}  // namespace

Things GrowWoods(const PlaceRow& place) {
    const WoodsRow& woods = place.Woods;
    Things trees;
    std::vector<std::string> kinds;
    for (auto& [tree, share] : woods.Trees) kinds.insert(kinds.end(), std::max(share, 0), tree);
    if (kinds.empty() || woods.Step <= 0) return trees;
    const Ground ground(place);
    std::mt19937 chance;
    auto aside = [&] { return (static_cast<float>(chance() % 1000) / 1000 - 0.5f) * 0.8f * woods.Step; };
    for (float down = 0; down < woods.Area.y; down += woods.Step) {
        for (float right = 0; right < woods.Area.x; right += woods.Step) {
            const float x = right + aside(), y = down + aside();
            const std::string& tree = kinds[chance() % kinds.size()];
            const Vector2 cell = woods.StartPoint + Vector2(y - x, y + x) * std::sqrt(0.5f);
            if (ground.IsFree(cell)) trees[tree].push_back(cell);
        }
    }
    return trees;
}

}  // namespace game
