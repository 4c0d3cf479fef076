#include "programs/places/PlaceCare.h"

#include "park/objects/Upright.h"
#include "programs/places/Written.h"

namespace game {

namespace json = boost::json;

namespace {

/// The same look in the colour of a thirsty plant.
json::object Withered(json::object look) {
    if (auto* parts = look.if_contains("children"))
        for (auto& part : parts->as_array())
            if (part.at("name") == "picture") part.at("SpriteRenderer").as_object()["color"] = "#DDBE92";
    return look;
}

void Dress(json::object& plant, const ParkPictures::Look& look) {
    json::object fresh = look.Node, withered = Withered(look.Node);
    fresh["name"] = "fresh";
    withered["name"] = "withered", withered["active"] = false;
    plant["remove"] = {"fresh", "withered"};
    plant["children"] = {std::move(fresh),
                         std::move(withered),
                         {{"name", "displayPosition"}, {"position", {0, Upright({0, look.Top}).y, 0}}}};
}

}  // namespace

void AddPlants(json::array& children, const Things& plants, const PlantLooks& looks,
               const std::string& place) {
    for (auto& [kind, cells] : plants) {
        auto* own = looks.Find(kind);
        for (std::size_t i = 0; i < cells.size(); ++i) {
            json::object plant{{"prefab", "Plant_" + kind},
                               {"name", place + "_" + kind + "_" + std::to_string(i + 1)},
                               {"position", On(cells[i])}};
            if (own) Dress(plant, (*own)[i % own->size()]);
            children.push_back(std::move(plant));
        }
    }
}

json::object MakeSpots(const char* prefab, const char* name, const std::vector<Vector2>& spots) {
    json::array children;
    for (Vector2 spot : spots)
        children.push_back({{"name", "spot" + std::to_string(children.size() + 1)}, {"position", On(spot)}});
    return {{"prefab", prefab}, {"name", name}, {"children", std::move(children)}};
}

}  // namespace game
