#include "programs/places/PlaceTable.h"

#include <boost/json.hpp>

#include "engine/app/Files.h"
#include "engine/describe/Describe.h"
#include "engine/describe/ParseJson.h"
#include "programs/places/CheckPlaces.h"
#include "programs/places/PlaceLooks.h"
#include "programs/places/PlacePreview.h"
#include "programs/places/PlaceScene.h"
#include "programs/places/SampleExport.h"
#include "programs/places/Written.h"

namespace game {
namespace {

namespace json = boost::json;

Places ReadPlaces(const std::vector<std::filesystem::path>& files, Problems& problems) {
    Places places;
    NoLinks links;
    JsonReader reader(problems, &links);
    for (auto& file : files) {
        try {
            const json::value table = ParseContent(engine::ReadFile(file).value_or(""));
            reader.Read(table, TableOf<PlaceRow>(), &places[file], file.string());
        } catch (const JsonError& error) {
            problems.push_back(file.string() + ": " + error.what());
        }
    }
    return places;
}

json::array AllCounted(const Map<std::string, std::int32_t>& items) {
    json::array counted;
    for (auto& [item, amount] : items) counted.push_back(Counted(item, amount));
    return counted;
}

json::object IsBuilt(const std::string& identifier, std::int32_t level) {
    return {{"BeautifyConditionType", "BeautifyObject"},
            {"BeautifyObjectIdentifier", identifier},
            {"BeautifyObjectLevel", level}};
}

/// How it was built is the first of its looks.
json::object HasLook(const std::string& identifier, std::int32_t look) {
    return {{"BeautifyConditionType", "BeautifyObjectSkin"},
            {"BeautifyObjectIdentifier", identifier},
            {"BeautifyObjectSkin", look}};
}

json::array MakeConditions(const std::string& identifier, const StageRow& stage, std::int32_t level) {
    json::array conditions;
    if (level > 2) conditions.push_back(IsBuilt(identifier, level - 1));
    for (auto& [counted, amount] : stage.After) {
        if (counted == Merges)
            conditions.push_back({{"StatisticName", counted}, {"StatisticAmount", amount}});
        else
            conditions.push_back(IsBuilt(counted, amount));
    }
    for (auto& [object, look] : stage.AfterLooks) conditions.push_back(HasLook(object, look));
    for (auto& [counted, amount] : stage.AfterCounts)
        conditions.push_back({{"StatisticName", counted}, {"StatisticAmount", amount}});
    return conditions;
}

json::array MakeCosts(const StageRow& stage) {
    json::array costs;
    if (stage.Coins > 0) costs.push_back({{"BeautifySubCosts", {Counted("Coin", stage.Coins)}}});
    for (auto& [counted, count] : stage.Counts)
        costs.push_back({{"BeautifySubCosts",
                          {{{"Statistic", {{"StatisticName", counted}, {"StatisticAmount", count.Amount}}},
                            {"CostIcon", count.Icon}}}}});
    for (auto& [character, things] : stage.Wishes) {
        costs.push_back({{"CharacterName", character}, {"BeautifySubCosts", AllCounted(things)}});
        if (auto* thanks = stage.Thanks.Find(character))
            costs.back().as_object()["QuestRewards"] = AllCounted(*thanks);
    }
    return costs;
}

/// What visitors can get there.
json::array MakeGoods(const std::string& identifier, const ObjectRow& object) {
    json::array goods;
    for (auto& [good, level] : object.Sells)
        goods.push_back({{"Prefab", good}, {"Condition", IsBuilt(identifier, level)}});
    for (std::int32_t look = 1; auto& row : object.Looks) {
        for (auto& good : row.Sells)
            goods.push_back({{"Prefab", good}, {"Condition", HasLook(identifier, look)}});
        ++look;
    }
    return goods;
}

/// What the game knows of an object, wherever the player is.
json::object MakeTemplate(const std::string& identifier, const ObjectRow& object, std::int32_t stars,
                          ParkPictures& pictures) {
    json::array stages;
    std::string icon;
    for (const StageRow& stage : object.Stages) {
        const auto level = static_cast<std::int32_t>(stages.size()) + 1;
        if (!stage.Adds()) icon = stage.Picture;
        if (!stage.Icon.empty()) icon = stage.Icon;
        json::array rewards = AllCounted(stage.Gives);
        if (level > 1) rewards.insert(rewards.begin(), Counted("BeautifyXp", stars));
        stages.push_back({{"Level", level},
                          {"HUDSprite", pictures.SpriteOf(icon)},
                          {"BeautifyConditions", MakeConditions(identifier, stage, level)},
                          {"BeautifyCosts", MakeCosts(stage)},
                          {"BeautifyUpgradeRewards", std::move(rewards)},
                          {"AutoUpgrade", stage.AutoUpgrade},
                          {"AutoFinish", stage.AutoFinish},
                          {"HideDisplay", stage.HideDisplay},
                          {"ShowInHUD", stage.ShowInHUD}});
        if (!stage.Popup.empty()) stages.back().as_object()["CustomPopup"] = stage.Popup;
    }
    json::object made{{"BeautifyObjectVisualData", std::move(stages)},
                      {"VisitorObjectData", MakeGoods(identifier, object)},
                      {"BeautifyObjectSkinData", MakeLooks(identifier, object)}};
    if (object.Preview) PlacePreview(identifier, *object.Preview).AddTo(made, pictures);
    return made;
}

std::vector<MadeFile> Make(const Places& places, const std::filesystem::path& shapes, Problems& problems) {
    ParkPictures pictures(shapes);
    json::object objects, prefabs, names, items, sprites;
    for (auto& [file, place] : places) {
        prefabs["Biome_" + file.stem().string()] = PlaceScene(file, pictures, problems).Make(place);
        for (auto& [identifier, object] : place.Objects) {
            objects[identifier] = MakeTemplate(identifier, object, place.Stars, pictures);
            names[identifier] = object.Name;
            if (problems.empty()) AddLookIcons(prefabs, identifier, object, pictures);
            if (!object.Preview) continue;
            PlacePreview(identifier, *object.Preview).AddItems(items);
            PlacePreview(identifier, *object.Preview).AddTexts(names);
        }
    }
    for (auto& [name, picture] : pictures.Sprites())
        sprites[name] = {{"Picture", picture}, {"Place", "content/park/places"}};
    return {{"art/Places.json", json::serialize(json::object{{"Sprites", std::move(sprites)}})},
            MadeAssets("park/places", "BeautifyObjectData", std::move(objects), {"park objects"}),
            MadeAssets("park/places", "Prefab", std::move(prefabs)),
            MadeAssets("park/places", "ItemKind", std::move(items)),
            MadeAssets("park/places", "StringTable", {{"Beautify", {{"Texts", std::move(names)}}}}, {"en"}),
            {"content/tools/sample_export.csv", MakeSampleExport(places)}};
}

}  // namespace
}  // namespace game

std::vector<MadeFile> MakePlaces(const std::vector<std::filesystem::path>& tables,
                                 const std::filesystem::path& shapes, engine::Problems& problems) {
    const game::Places places = game::ReadPlaces(tables, problems);
    if (problems.empty()) game::CheckPlaces(places, problems);
    return problems.empty() ? game::Make(places, shapes, problems) : std::vector<MadeFile>();
}
