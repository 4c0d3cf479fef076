#include "programs/places/PlaceCare.h"

#include "programs/places/OnGround.h"

namespace game {

namespace json = boost::json;

void AddPlants(json::array& children, const Things& plants, const std::string& place) {
    for (auto& [kind, cells] : plants)
        for (std::size_t i = 0; i < cells.size(); ++i)
            children.push_back({{"prefab", "Plant_" + kind},
                                {"name", place + "_" + kind + "_" + std::to_string(i + 1)},
                                {"position", On(cells[i])}});
}

json::object MakeSpots(const char* prefab, const char* name, const std::vector<Vector2>& spots) {
    json::array children;
    for (Vector2 spot : spots)
        children.push_back({{"name", "spot" + std::to_string(children.size() + 1)}, {"position", On(spot)}});
    return {{"prefab", prefab}, {"name", name}, {"children", std::move(children)}};
}

}  // namespace game
