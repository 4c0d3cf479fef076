#include "programs/places/PlaceScene.h"

#include <algorithm>
#include <boost/json.hpp>
#include <cmath>

#include "park/objects/Upright.h"
#include "programs/places/PlaceCare.h"
#include "programs/places/PlaceLooks.h"
#include "programs/places/PlacePreview.h"
#include "programs/places/PlaceWalks.h"
#include "programs/places/PlaceWoods.h"
#include "programs/places/Written.h"

namespace game {
namespace {

namespace json = boost::json;

json::object Painted(const char* map, const char* tile, int x, int z, int width, int depth) {
    return {{"Tilemap", map}, {"Tile", tile}, {"From", {x, z}}, {"Size", {width, depth}}};
}

/// A round patch of new ground: overlapping rectangles, from the widest one to the deepest.
void AddLawn(json::array& changes, Vector2 middle, int size) {
    const int x = static_cast<int>(std::floor(middle.x)), z = static_cast<int>(std::floor(middle.y));
    for (int wide = size, last = 0; last < size; --wide) {
        const int deep = static_cast<int>(std::lround(std::sqrt(size * (size + 1) - wide * wide)));
        if (deep > last)
            changes.push_back(Painted("ground", "l", x - wide, z - deep, 2 * wide + 1, 2 * deep + 1));
        last = std::max(last, deep);
    }
}

/// What people have brought for a stage lies in front of it, a little aside, until it is built.
json::object MakeDelivery(float width, json::array& changes) {
    const float aside = 0.25f * width;
    changes.push_back({{"TriggerBeautifyState", "Upgraded"}, {"Object", "delivery"}});
    changes.push_back({{"Object", "delivery"}, {"Active", false}});
    return {{"name", "delivery"},
            {"prefab", "Delivery"},
            {"active", false},
            {"position", On({1.2f - aside, 1.2f + aside})}};
}

json::object Moved(const std::string& part, json::array moves) {
    return {{"Name", part}, {"Object", part}, {"Moves", std::move(moves)}};
}

/// What a stage only adds comes thing by thing.
json::array ComeOneByOne(json::array& things) {
    constexpr float Between = 0.15f;
    json::array tracks;
    for (std::size_t i = 0; i < things.size(); ++i) {
        const std::string name = "thing" + std::to_string(i + 1);
        const float start = Between * static_cast<float>(i);
        things[i].as_object()["name"] = name;
        const json::object wait{{"Clip", "Build_Wait"}, {"To", start}},
            sprout{{"Clip", "Build_Sprout"}, {"From", start}};
        tracks.push_back(Moved(name, json::array{wait, sprout}));
    }
    return tracks;
}

json::object MakeMissionMarkers(const Map<std::string, Vector2>& missions) {
    json::object positions;
    json::array places;
    for (auto& [step, cell] : missions) {
        positions[step] = step;
        places.push_back({{"name", step}, {"position", On(cell)}});
    }
    return {{"name", "missionMarkers"},
            {"CalendarTaskDisplayPositionHelper", {{"displayPositions", std::move(positions)}}},
            {"children", std::move(places)}};
}

}  // namespace

json::object PlaceScene::Make(const PlaceRow& place) {
    _pictures.SetShadow(place.Shadow);
    _startsVehicle = place.Visitors.Vehicle.After;
    json::array children{{{"prefab", place.Ground}}};
    Add(children, place.Scenery);
    Add(children, GrowWoods(place));
    for (auto& [identifier, object] : place.Objects) children.push_back(MakeObject(identifier, object));
    if (!place.Visitors.Walks.empty()) children.push_back(MakeWalks(place));
    if (!_startsVehicle.empty()) AddVehicle(children, place.Visitors.Vehicle);
    if (!place.Missions.Empty()) children.push_back(MakeMissionMarkers(place.Missions));
    if (!place.Burrows.At.empty()) children.push_back(MakeBurrows(place.Burrows));
    PlantLooks looks;
    for (auto& [kind, drawings] : place.PlantLooks)
        for (auto& drawing : drawings) looks[kind].push_back(Look(drawing));
    AddPlants(children, place.Plants, looks, std::filesystem::path(_at).stem().string());
    if (!place.Garbage.empty()) children.push_back(MakeSpots("Garbage", "garbage", place.Garbage));
    if (!place.Presents.empty())
        children.push_back(MakeSpots("CalendarPresents", "presents", place.Presents));
    return {{"children", std::move(children)}};
}

json::object PlaceScene::MakeWalks(const PlaceRow& place) {
    PlaceWalks walks(_at, _problems);
    walks.Add(place.Visitors);
    for (auto& [identifier, object] : place.Objects) {
        float width = 0;
        for (auto& stage : object.Stages)
            if (!stage.Adds()) width = std::max(width, Look(stage.Picture).Width);
        walks.AddSight(identifier, object, width);
    }
    return walks.Make();
}

/// An animal for every other burrow.
json::object PlaceScene::MakeBurrows(const BurrowsRow& burrows) {
    json::array children, spots, animals;
    for (std::size_t i = 0; i < burrows.At.size(); ++i) {
        const std::string number = std::to_string(i + 1);
        json::object burrow = Look("burrow.svg").Node;
        burrow["name"] = "burrow" + number, burrow["position"] = On(burrows.At[i]);
        spots.push_back(burrow["name"]);
        children.push_back(std::move(burrow));
        if (i % 2 != 0) continue;
        animals.emplace_back("animal" + number);
        children.push_back({{"prefab", burrows.Animal}, {"name", "animal" + number}});
    }
    return {{"name", "burrows"},
            {"MeerkatSpawner", {{"spawnPositions", std::move(spots)}, {"spawns", std::move(animals)}}},
            {"children", std::move(children)}};
}

json::array PlaceScene::MakeStages(const std::string& identifier, const ObjectRow& object) {
    json::array stages;
    Vector2 size;  // as seen on the screen
    for (std::size_t i = 0; i < object.Stages.size(); ++i) {
        if (!object.Stages[i].Adds()) {
            const ParkPictures::Look look = Look(object.Stages[i].Picture);
            size = {look.Width, look.Top};
        }
        json::array changes;
        if (i == 1 && identifier == _startsVehicle) changes.push_back({{"Object", "vehicle"}});
        stages.push_back(MakeStage(object, i, size, std::move(changes)));
    }
    return stages;
}

json::object PlaceScene::MakeObject(const std::string& identifier, const ObjectRow& object) {
    json::array children = MakeStages(identifier, object);
    json::object site = Look("building_site.svg").Node;
    site["name"] = "site", site["active"] = false;
    children.push_back(std::move(site));
    if (object.Preview)
        children.push_back(
            PlacePreview(identifier, *object.Preview).MakeNode(Look(object.Stages[1].Picture).Node));
    json::object node{{"name", identifier},
                      {"position", On(object.At)},
                      {"BeautifyObject", {{"beautifyObjectData", identifier}}},
                      {"children", std::move(children)}};
    if (object.Tickets)
        node["VisitorTicketBooth"] = {{"before", List(*object.Tickets)}, {"coinSprite", "UI/Coin"}};
    std::vector<DressedLook> looks;
    for (auto& look : object.Looks) {
        looks.push_back({.Picture = Look(look.Picture), .Ground = look.Ground});
        Add(looks.back().Around, look.Around);
    }
    if (!looks.empty()) AddLooks(node, object, looks);
    return node;
}

void PlaceScene::AddVehicle(json::array& children, const VehicleRow& vehicle) {
    json::array points;
    for (Vector2 cell : vehicle.Cells) points.push_back(List(cell));
    children.push_back({{"name", "vehicleWay"}, {"Way", {{"points", std::move(points)}}}});
    json::object node = Look(vehicle.Picture).Node;
    node["name"] = "vehicle", node["active"] = false;
    node["VehicleObject"] = {{"way", "vehicleWay"}};
    children.push_back(std::move(node));
}

json::object PlaceScene::MakeStage(const ObjectRow& object, std::size_t index, Vector2 size,
                                   json::array changes) {
    const StageRow& stage = object.Stages[index];
    json::array things, tracks;
    for (auto& [part, clip] : stage.Moves)
        tracks.push_back(Moved(part, json::array{json::object{{"Clip", clip}}}));
    if (!stage.Adds()) {
        json::object building = Look(stage.Picture).Node;
        building["name"] = "building";
        things.push_back(std::move(building));
    }
    if (!stage.Around.Empty()) {
        json::array around;
        Add(around, stage.Around);
        if (stage.Adds() && stage.Comes.empty()) tracks = ComeOneByOne(around);
        things.push_back({{"name", "around"}, {"children", std::move(around)}});
    }
    json::array parts{{{"name", "look"}, {"children", std::move(things)}},
                      {{"name", "displayPosition"}, {"position", {0, Upright({0, size.y * 0.8f}).y, 0}}}};
    if (!stage.Wishes.Empty()) parts.push_back(MakeDelivery(size.x, changes));
    AddLawn(changes, object.At, stage.Lawn);
    for (auto& path : stage.Paths)
        changes.push_back(Painted("path", "p", path[0], path[1], path[2], path[3]));
    const bool stays = index + 1 < object.Stages.size() && object.Stages[index + 1].Adds();
    json::object visual{{"stays", stays}, {"changes", std::move(changes)}};
    if (!stage.Comes.empty()) visual["buildClip"] = stage.Comes;
    json::object node{{"name", "stage" + std::to_string(index + 1)},
                      {"BeautifyObjectVisual", std::move(visual)},
                      {"children", std::move(parts)}};
    if (!tracks.empty()) node["Timeline"] = {{"tracks", std::move(tracks)}};
    return node;
}

void PlaceScene::Add(json::array& children, const Things& things) {
    for (auto& [name, places] : things)
        for (Vector2 place : places) {
            json::object node = MakeThing(name);
            node["position"] = On(place);
            children.push_back(std::move(node));
        }
}

/// Saves know plants by their names.
json::object PlaceScene::MakeThing(const std::string& name) {
    if (name.ends_with(".svg")) return Look(name).Node;
    if (!name.starts_with("Plant_")) return {{"prefab", name}};
    const std::string place = std::filesystem::path(_at).stem().string();
    json::object plant{{"prefab", name}, {"name", place + "_" + name + "_" + std::to_string(++_plants)}};
    return {{"children", json::array{std::move(plant)}}};
}

ParkPictures::Look PlaceScene::Look(const std::string& drawing) {
    try {
        return _pictures.Make(drawing);
    } catch (const std::exception& error) {
        std::string problem = _at + ": " + error.what();
        if (_problems.empty() || _problems.back() != problem) _problems.push_back(std::move(problem));
        return {};
    }
}

}  // namespace game
