#include "programs/PlaceTable.h"

#include <boost/json.hpp>
#include <cmath>
#include <map>
#include <stdexcept>

#include "core/Engine.h"
#include "engine/app/Files.h"
#include "engine/base/Map.h"
#include "engine/describe/Describe.h"
#include "engine/describe/ParseJson.h"
#include "park/objects/Upright.h"
#include "programs/ParkPictures.h"

namespace game {
namespace {

namespace json = boost::json;

// A table, as its authors write it.

/// Prefabs, and where each of them stands.
using Things = Map<std::string, std::vector<Vector2>>;

struct StageRow {
    std::string Picture;
    std::int32_t Coins = 0;
    Map<std::string, Map<std::string, std::int32_t>> Wishes;
    Map<std::string, std::int32_t> After, Gives;
    Things Around;
    std::int32_t Lawn = 0;
    std::vector<std::vector<std::int32_t>> Paths;
};
BOOST_DESCRIBE_STRUCT(StageRow, (), (Picture, Coins, Wishes, After, Gives, Around, Lawn, Paths))

struct ObjectRow {
    std::string Name;
    Vector2 At;
    std::vector<StageRow> Stages;
};
BOOST_DESCRIBE_STRUCT(ObjectRow, (), (Name, At, Stages))

struct PlaceRow {
    std::string Ground, Shadow;
    std::int32_t Stars = 10;
    Map<std::string, ObjectRow> Objects;
    Map<std::string, std::string> Missions;
    Things Scenery;
};
BOOST_DESCRIBE_STRUCT(PlaceRow, (), (Ground, Shadow, Stars, Objects, Missions, Scenery))

json::array On(Vector2 ground) { return {ground.x, 0, ground.y}; }

class Maker {
 public:
    Maker(std::filesystem::path shapes, Problems& problems)
        : _pictures(std::move(shapes)), _problems(problems) {}

    /// First all of them, since a stage may wait for an object of another place.
    void Read(const std::filesystem::path& file) {
        PlaceRow& place = _places[file];
        NoLinks links;
        JsonReader(_problems, &links)
            .Read(ParseContent(engine::ReadFile(file).value_or("")), TableOf<PlaceRow>(), &place,
                  file.string());
        for (auto& [identifier, object] : place.Objects)
            if (!_stages.try_emplace(identifier, object.Stages.size()).second)
                _problems.push_back(file.string() + ": " + identifier + ": there is another one");
    }

    std::vector<MadeFile> Make() {
        for (auto& [file, place] : _places) MakePlace(file, place);
        json::object names{{"Beautify", {{"Texts", std::move(_names)}}}};
        return {{"art/Places.json", json::serialize(json::object{{"Sprites", MakeSprites()}})},
                MadeAssets("park/places", "BeautifyObjectData", std::move(_objects), {"park objects"}),
                MadeAssets("park/places", "Prefab", std::move(_prefabs)),
                MadeAssets("park/places", "StringTable", std::move(names), {"en"})};
    }

 private:
    void MakePlace(const std::filesystem::path& file, const PlaceRow& place) {
        _at = file.string();
        _pictures.SetShadow(place.Shadow);
        json::array children{{{"prefab", place.Ground}}};
        Add(children, place.Scenery);
        for (auto& [identifier, object] : place.Objects) {
            _at = file.string() + ": " + identifier;
            _names[identifier] = object.Name;
            if (object.Name.empty()) Problem("needs a Name");
            if (object.Stages.size() < 2) Problem("needs two Stages at least");
            children.push_back(MakeObject(identifier, object, place.Stars));
        }
        if (!place.Missions.Empty()) children.push_back(MakeMarkers(file, place));
        _prefabs["Biome_" + file.stem().string()] = {{"children", std::move(children)}};
    }

    void Problem(const std::string& reason) { _problems.push_back(_at + ": " + reason); }

    json::object MakeObject(const std::string& identifier, const ObjectRow& object, std::int32_t stars) {
        json::array templates, stages;
        std::string picture;
        for (std::size_t i = 0; i < object.Stages.size(); ++i) {
            const StageRow& stage = object.Stages[i];
            const std::string objectPlace = _at;
            _at += ".Stages[" + std::to_string(i) + "]";
            CheckPrice(stage, i == 0);
            if (!stage.Picture.empty()) picture = stage.Picture;
            if (i == 0 && picture.empty()) Problem("the first one needs a Picture");
            const bool isAddition = i > 0 && stage.Picture.empty();
            if (!isAddition && i > 1 && object.Stages[i - 1].Picture.empty())
                Problem("a Picture can't follow on a stage without one");
            templates.push_back(MakeTemplate(identifier, stage, static_cast<std::int32_t>(i) + 1, picture,
                                             stars));
            const bool stays = i + 1 < object.Stages.size() && object.Stages[i + 1].Picture.empty();
            stages.push_back(MakeStage(object, stage, i + 1, stays, picture));
            _at = objectPlace;
        }
        json::object site = Look("building_site.svg").Node;
        site["name"] = "site", site["active"] = false;
        stages.push_back(std::move(site));
        _objects[identifier] = {{"BeautifyObjectVisualData", std::move(templates)}};
        return {{"name", identifier},
                {"position", On(object.At)},
                {"BeautifyObject", {{"beautifyObjectData", identifier}}},
                {"children", std::move(stages)}};
    }

    void CheckPrice(const StageRow& stage, bool isFirst) {
        const bool costs = stage.Coins > 0, wishes = !stage.Wishes.Empty();
        if (isFirst && (costs || wishes || !stage.After.Empty() || !stage.Gives.Empty()))
            Problem("the first one is there from the start: it costs nothing, waits for nothing, gives nothing");
        if (!isFirst && costs == wishes) Problem("needs either Coins or Wishes");
        if (stage.Wishes.Count() > 3) Problem("three may have Wishes at most");
        for (auto& [identifier, built] : stage.After) {
            auto found = _stages.find(identifier);
            if (identifier == "merge") continue;
            if (found == _stages.end())
                Problem("After: there is no \"" + identifier + "\"");
            else if (built < 2 || std::size_t(built) > found->second)
                Problem("After: " + identifier + " is never built to stage " + std::to_string(built));
        }
    }

    json::object MakeTemplate(const std::string& identifier, const StageRow& stage, std::int32_t level,
                              const std::string& picture, std::int32_t stars) {
        json::object made{{"Level", level}};
        if (level == 1) return made;
        json::array conditions, costs, rewards{{{"ItemIdentifier", "BeautifyXp"}, {"ItemAmount", stars}}};
        if (level > 2) conditions.push_back(IsBuilt(identifier, level - 1));
        for (auto& [counted, amount] : stage.After)
            conditions.push_back(counted == "merge" ? json::object{{"StatisticName", counted},
                                                                   {"StatisticAmount", amount}}
                                                    : IsBuilt(counted, amount));
        if (stage.Coins > 0)
            costs.push_back(
                {{"BeautifySubCosts", {{{"ItemIdentifier", "Coin"}, {"ItemAmount", stage.Coins}}}}});
        for (auto& [character, things] : stage.Wishes) {
            json::array wished;
            for (auto& [thing, amount] : things)
                wished.push_back({{"ItemIdentifier", thing}, {"ItemAmount", amount}});
            costs.push_back({{"CharacterName", character}, {"BeautifySubCosts", std::move(wished)}});
        }
        for (auto& [item, amount] : stage.Gives)
            rewards.push_back({{"ItemIdentifier", item}, {"ItemAmount", amount}});
        made["HUDSprite"] = _pictures.SpriteOf(picture);
        made["BeautifyConditions"] = std::move(conditions);
        made["BeautifyCosts"] = std::move(costs);
        made["BeautifyUpgradeRewards"] = std::move(rewards);
        return made;
    }

    void Add(json::array& children, const Things& things) {
        for (auto& [name, places] : things)
            for (Vector2 place : places) {
                json::object node = name.ends_with(".svg") ? Look(name).Node : json::object{{"prefab", name}};
                node["position"] = On(place);
                children.push_back(std::move(node));
            }
    }

    ParkPictures::Look Look(const std::string& drawing) {
        try {
            return _pictures.Make(drawing);
        } catch (const std::exception& error) {
            Problem(error.what());
            return {};
        }
    }

    static json::object IsBuilt(const std::string& identifier, std::int32_t level) {
        return {{"BeautifyConditionType", "BeautifyObject"},
                {"BeautifyObjectIdentifier", identifier},
                {"BeautifyObjectLevel", level}};
    }

    json::object MakeStage(const ObjectRow& object, const StageRow& stage, std::size_t level, bool stays,
                           const std::string& picture) {
        ParkPictures::Look look = Look(picture);
        json::array things;
        if (!stage.Picture.empty()) things.push_back(std::move(look.Node));
        Add(things, stage.Around);
        return {{"name", "stage" + std::to_string(level)},
                {"BeautifyObjectVisual", {{"stays", stays}, {"changes", MakeChanges(object, stage)}}},
                {"children",
                 {{{"name", "look"}, {"children", std::move(things)}},
                  {{"name", "displayPosition"}, {"position", {0, Upright({0, look.Top * 0.8f}).y, 0}}}}}};
    }

    /// Lush grass in a round patch, and paths over it.
    json::array MakeChanges(const ObjectRow& object, const StageRow& stage) {
        json::array changes;
        const int x = static_cast<int>(std::floor(object.At.x)), z = static_cast<int>(std::floor(object.At.y));
        // Overlapping rectangles, from the widest one to the deepest.
        for (int wide = stage.Lawn, last = 0; last < stage.Lawn; --wide) {
            const int deep = static_cast<int>(
                std::lround(std::sqrt(stage.Lawn * (stage.Lawn + 1) - wide * wide)));
            if (deep > last)
                changes.push_back(Painted("ground", "l", x - wide, z - deep, 2 * wide + 1, 2 * deep + 1));
            last = std::max(last, deep);
        }
        for (auto& path : stage.Paths) {
            if (path.size() == 4)
                changes.push_back(Painted("path", "p", path[0], path[1], path[2], path[3]));
            else
                Problem("a path needs four numbers: its first cell, and how many cells it has each way");
        }
        return changes;
    }

    static json::object Painted(const char* map, const char* tile, int x, int z, int width, int depth) {
        return {{"Tilemap", map}, {"Tile", tile}, {"From", {x, z}}, {"Size", {width, depth}}};
    }

    /// Where mission steps are marked.
    json::object MakeMarkers(const std::filesystem::path& file, const PlaceRow& place) {
        json::object positions;
        for (auto& [step, object] : place.Missions) {
            if (!place.Objects.Contains(object))
                _problems.push_back(file.string() + ": Missions." + step + ": there is no \"" + object + "\"");
            positions[step] = object;
        }
        return {{"name", "missionMarkers"},
                {"CalendarTaskDisplayPositionHelper", {{"displayPositions", std::move(positions)}}}};
    }

    json::object MakeSprites() const {
        json::object sprites;
        for (auto& [name, picture] : _pictures.Sprites())
            sprites[name] = {{"Picture", picture}, {"Place", "content/park/places"}};
        return sprites;
    }

    std::map<std::filesystem::path, PlaceRow> _places;
    std::map<std::string, std::size_t> _stages;  // of all places' objects
    std::string _at;                             // the object, for what is said of its faults
    ParkPictures _pictures;
    Problems& _problems;
    json::object _objects, _prefabs, _names;
};

}  // namespace
}  // namespace game

std::vector<MadeFile> MakePlaces(const std::vector<std::filesystem::path>& tables,
                                 const std::filesystem::path& shapes, engine::Problems& problems) {
    game::Maker maker(shapes, problems);
    for (auto& table : tables) {
        try {
            maker.Read(table);
        } catch (const engine::JsonError& error) {
            problems.push_back(table.string() + ": " + error.what());
        }
    }
    return problems.empty() ? maker.Make() : std::vector<MadeFile>();
}
