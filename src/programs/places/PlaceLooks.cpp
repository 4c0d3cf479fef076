#include "programs/places/PlaceLooks.h"

#include <algorithm>

#include "engine/base/Rect.h"
#include "park/objects/Upright.h"
#include "programs/places/Written.h"

namespace game {
namespace {

namespace json = boost::json;

std::string IconName(const std::string& identifier, std::size_t look) {
    return "Look_" + identifier + "_" + std::to_string(look);
}

/// The last stage with a picture of its own; those after it only add something.
std::size_t LastPicture(const ObjectRow& object) {
    std::size_t last = object.Stages.size() - 1;
    while (object.Stages[last].Adds()) --last;
    return last;
}

/// Of the interface's units in a cell of the ground. Icons are scaled to their place anyway.
constexpr float IconUnits = 100;

Vector2 Vector(const json::value& pair) {
    return {pair.at(0).to_number<float>(), pair.at(1).to_number<float>()};
}

/// Where a place in the world is seen: the other way round than `Upright`.
Vector2 OnView(const json::object& node) {
    auto* position = node.if_contains("position");
    if (!position) return {};
    const float x = position->at(0).to_number<float>(), z = position->at(2).to_number<float>();
    const Vector3 unit = Upright({1, 1});
    return {(z - x) / 2 / unit.z, (position->at(1).to_number<float>() - (x + z) / 2) / unit.y};
}

/// One of the pictures that a look is made of, as seen on the screen, in cells from where it stands.
struct Part {
    json::object Image;
    json::value Rotation = 0;
    Vector2 At, Pivot, Size;
};

/// In the order in which they are drawn.
void AddParts(std::vector<Part>& parts, const json::object& node, Vector2 from) {
    const Vector2 at = from + OnView(node);
    if (auto* renderer = node.if_contains("SpriteRenderer")) {
        Part part{.At = at, .Pivot = Vector(renderer->at("pivot")), .Size = Vector(renderer->at("size"))};
        part.Image = {{"sprite", renderer->at("sprite")}, {"touchable", false}};
        for (const char* look : {"grey", "color"})
            if (auto* value = renderer->as_object().if_contains(look)) part.Image[look] = *value;
        if (auto* rotation = node.if_contains("rotation")) part.Rotation = *rotation;
        parts.push_back(std::move(part));
    }
    auto* children = node.if_contains("children");
    if (!children) return;
    // What rides stands somewhere on its way.
    auto* ride = node.if_contains("Ride");
    const json::array& all = children->as_array();
    for (std::size_t i = 0; i < all.size(); ++i) {
        const json::object& child = all[i].as_object();
        if (child.contains("name") && child.at("name") == "shadow") continue;
        Vector2 start = at;
        if (ride) {
            const json::array& way = ride->at("way").as_array();
            start += Vector(way[i * way.size() / all.size()]);
        }
        AddParts(parts, child, start);
    }
}

/// Seen from where the node stands.
std::vector<Part> PartsOf(const json::object& node) {
    std::vector<Part> parts;
    AddParts(parts, node, -OnView(node));
    return parts;
}

Rect BoundsOf(const std::vector<Part>& parts) {
    Vector2 from, to;
    for (auto& part : parts) {
        const Vector2 corner = part.At - part.Pivot * part.Size;
        from = {std::min(from.x, corner.x), std::min(from.y, corner.y)};
        to = {std::max(to.x, corner.x + part.Size.x), std::max(to.y, corner.y + part.Size.y)};
    }
    return {from.x, from.y, to.x - from.x, to.y - from.y};
}

json::object MakeIcon(const ParkPictures::Look& look) {
    std::vector<Part> parts = PartsOf(look.Node);
    const Rect bounds = BoundsOf(parts);
    json::array images;
    for (auto& part : parts)
        images.push_back({{"rotation", part.Rotation},
                          {"Area",
                           {{"anchor", {0, 0}},
                            {"pivot", List(part.Pivot)},
                            {"position", List((part.At - Vector2(bounds.x, bounds.y)) * IconUnits)},
                            {"size", List(part.Size * IconUnits)}}},
                          {"Image", std::move(part.Image)}});
    return {{"Area", {{"size", List(bounds.Size() * IconUnits)}}}, {"children", std::move(images)}};
}

/// A finger that rests there means the park object.
void TakeFingers(json::object& node, const Rect& area) {
    node["TouchShape"] = {{"center", List(area.Center())}, {"size", List(area.Size())}};
    node["SkinTrigger"] = json::object();
}

/// Prefabs are as large as their scale says.
Rect AreaOf(const json::object& thing) {
    return thing.contains("prefab") ? Rect{-0.5f, 0, 1, 1} : BoundsOf(PartsOf(thing));
}

/// What stands around it when it is finished.
json::array UsualThings(const ObjectRow& object) {
    json::array things;
    for (std::size_t stage = LastPicture(object); stage < object.Stages.size(); ++stage)
        if (!object.Stages[stage].Around.Empty())
            things.push_back(json::value("stage" + std::to_string(stage + 1) + "/look/around"));
    return things;
}

}  // namespace

json::array MakeLooks(const std::string& identifier, const ObjectRow& object) {
    json::array looks;
    if (object.Looks.empty()) return looks;
    looks.push_back({{"SkinName", "Default"}, {"Icon", IconName(identifier, 0)}});
    for (const LookRow& look : object.Looks) {
        json::object made{{"SkinName", look.Name},
                          {"Icon", IconName(identifier, looks.size())},
                          {"ChangeOnUnlock", look.PutsItselfOn || look.Event},
                          {"IsSkinEventSkin", look.Event}};
        if (look.Zoom > 0) made["Zoom"] = look.Zoom;
        if (!look.Show.empty()) made["Show"] = look.Show;
        made["CameraTarget"] = List(look.CameraTarget);
        for (auto& [item, amount] : look.Costs) made["Cost"] = Counted(item, amount);
        if (look.Event) {
            const std::string element = look.Name + identifier;
            made["UnlockedBy"] = {{"StatisticName", "eventSkin_" + element + "_" + element},
                                  {"StatisticAmount", 1}};
        }
        for (auto& [counted, amount] : look.Counts)
            made["UnlockedBy"] = {{"StatisticName", counted}, {"StatisticAmount", amount}};
        looks.push_back(std::move(made));
    }
    return looks;
}

void AddLooks(json::object& node, const ObjectRow& object, const std::vector<DressedLook>& looks) {
    json::array models{"stage" + std::to_string(LastPicture(object) + 1) + "/look/building"}, children;
    for (auto& look : looks) {
        const std::string name = "look" + std::to_string(models.size());
        json::array parts{look.Picture.Node}, around = look.Around;
        for (auto& thing : around) TakeFingers(thing.as_object(), AreaOf(thing.as_object()));
        if (!look.Ground.empty()) parts.push_back({{"prefab", look.Ground}});
        if (!around.empty()) parts.push_back({{"name", "around"}, {"children", std::move(around)}});
        models.push_back(json::value(name));
        children.push_back({{"name", name}, {"active", false}, {"children", std::move(parts)}});
    }
    const Rect bounds = BoundsOf(PartsOf(looks[0].Picture.Node));  // they are about as large as one another
    node["BeautifyObjectSkin"] = {{"models", std::move(models)},
                                  {"looks", "looks"},
                                  {"usualThings", UsualThings(object)},
                                  {"size", List(bounds.Size())}};
    json::object all{{"name", "looks"}, {"active", false}, {"children", std::move(children)}};
    TakeFingers(all, bounds);
    node["children"].as_array().push_back(std::move(all));
}

void AddLookIcons(json::object& prefabs, const std::string& identifier, const ObjectRow& object,
                  ParkPictures& pictures) {
    if (object.Looks.empty()) return;
    std::size_t number = 0;
    prefabs[IconName(identifier, number)] =
        MakeIcon(pictures.Make(object.Stages[LastPicture(object)].Picture));
    for (auto& look : object.Looks)
        prefabs[IconName(identifier, ++number)] = MakeIcon(pictures.Make(look.Picture));
}

}  // namespace game
