#include "programs/places/ParkPictures.h"

#include <boost/json.hpp>
#include <regex>
#include <sstream>
#include <stdexcept>

#include "engine/app/Files.h"
#include "park/objects/Upright.h"
#include "programs/places/Written.h"

namespace json = boost::json;
using engine::Vector2, engine::Vector3, game::List;

namespace {

/// Units of a drawing that make one cell of the ground. On the nearest view that is a bit more than the
/// screen shows.
constexpr float UnitsPerCell = 128;
/// Emojis have a margin below their feet.
constexpr float EmojiMargin = 0.09f;

/// The attribute's text, or an empty one.
std::string Attribute(const std::string& element, const std::string& name) {
    std::smatch found;
    return std::regex_search(element, found, std::regex(" " + name + "=\"([^\"]*)\"")) ? found[1].str() : "";
}

float Number(const std::string& element, const std::string& name, float otherwise = 0) {
    const std::string text = Attribute(element, name);
    return text.empty() ? otherwise : std::strtof(text.c_str(), nullptr);
}

/// Where the part is held, which point of its picture that is, or an empty text.
std::pair<std::string, Vector2> Hold(const std::string& group) {
    for (auto& [name, pivot] : {std::pair{"data-foot", Vector2(0.5f, 0)},
                                {"data-middle", Vector2(0.5f, 0.5f)},
                                {"data-top", Vector2(0.5f, 1)}}) {
        if (std::string point = Attribute(group, name); !point.empty()) return {point, pivot};
    }
    throw std::runtime_error("a part needs data-foot, data-middle or data-top: " + group);
}

void Paint(json::object& renderer, const std::string& element) {
    if (std::string color = Attribute(element, "data-color"); !color.empty()) renderer["color"] = color;
}

}  // namespace

struct ParkPictures::Drawing {
    std::string Text, Root;
    Vector2 Size;

    /// So much of it lies before the point on which it stands: a round floor is seen from above.
    float Floor() const { return 0.09f * Size.x; }
    /// From where it stands to a point given from its upper left corner, in cells as seen on the screen.
    Vector2 WayTo(Vector2 point) const {
        return Vector2(point.x - Size.x / 2, Size.y - point.y - Floor()) / UnitsPerCell;
    }
};

ParkPictures::Drawing ParkPictures::Read(const std::string& name) const {
    auto text = engine::ReadFile(_shapes / name);
    std::smatch root;
    if (!text || !std::regex_search(*text, root, std::regex("<svg[^>]*>")))
        throw std::runtime_error("there is no drawing \"" + name + "\"");
    return {*text, root.str(), {Number(root.str(), "width"), Number(root.str(), "height")}};
}

std::string ParkPictures::SpriteOf(const std::string& picture) {
    const bool drawn = picture.ends_with(".svg");
    std::string name = drawn ? picture.substr(0, picture.size() - 4) : picture;
    _sprites[name] = drawn ? "park/" + picture : picture;
    return "Places/" + name;
}

json::object ParkPictures::Renderer(const std::string& picture, float width, Vector2 pivot) {
    Vector2 size{width, width};
    if (picture.ends_with(".svg")) {
        const Vector2 own = Read(picture).Size;
        size = width > 0 ? own * (width / own.x) : own;
    } else {
        pivot.y = std::max(pivot.y, EmojiMargin);
    }
    return {{"sprite", SpriteOf(picture)}, {"size", List(size / UnitsPerCell)}, {"pivot", List(pivot)}};
}

json::object ParkPictures::MakePart(const Drawing& drawing, const std::string& group, float nearer,
                                    int number) {
    auto [place, pivot] = Hold(group);
    Vector2 point;
    std::istringstream(place) >> point.x >> point.y;
    json::object renderer = Renderer(Attribute(group, "data-picture"), Number(group, "data-width"), pivot);
    if (!Attribute(group, "data-grey").empty()) renderer["grey"] = true;
    Paint(renderer, group);
    json::object node{{"position", List(game::Upright(drawing.WayTo(point), nearer))},
                      {"rotation", Number(group, "data-turn")},
                      {"SpriteRenderer", std::move(renderer)}};
    if (std::string name = Attribute(group, "id"); !name.empty()) node["name"] = name;
    // Neighbours don't move in step.
    if (std::string clip = Attribute(group, "data-clip"); !clip.empty())
        node["Animation"] = {{"clip", clip}, {"playWhenActivated", true}, {"speed", 1 + 0.07 * number}};
    return node;
}

json::object ParkPictures::MakeRide(const Drawing& drawing, const std::string& group, float nearer) {
    json::array way, children;
    std::istringstream points(Attribute(group, "data-way"));
    Vector2 point;
    for (char comma; points >> point.x >> comma >> point.y;) way.push_back(List(drawing.WayTo(point)));
    std::vector<std::string> pictures;
    std::istringstream names(Attribute(group, "data-ride"));
    for (std::string name; names >> name;) pictures.push_back(name);
    const auto count = static_cast<std::size_t>(Number(group, "data-count", pictures.size()));
    for (std::size_t i = 0; i < count; ++i)
        children.push_back({{"SpriteRenderer", Renderer(pictures[i % pictures.size()],
                                                        Number(group, "data-width"), {0.5f, 0})}});
    return {{"position", List(game::Upright({}, nearer))},
            {"Ride",
             {{"way", std::move(way)},
              {"seconds", Number(group, "data-seconds", 20)},
              {"gap", Number(group, "data-gap") / UnitsPerCell}}},
            {"children", std::move(children)}};
}

ParkPictures::Look ParkPictures::Make(const std::string& name) {
    const Drawing drawing = Read(name);
    json::array behind, before;
    if (Attribute(drawing.Root, "data-shadow") != "none") {
        const Vector2 shadow = Vector2(0.98f, 0.25f) * (drawing.Size.x / UnitsPerCell);
        behind.push_back(
            {{"name", "shadow"},
             {"SpriteRenderer", {{"sprite", _shadow}, {"size", List(shadow)}, {"sortingOrder", -1}}}});
    }
    const std::regex part("<g data-(picture|ride)=[^>]*/>");
    int number = 0;
    for (std::sregex_iterator at(drawing.Text.begin(), drawing.Text.end(), part), end; at != end;
         ++at, ++number) {
        const std::string group = at->str();
        const bool isBehind = !Attribute(group, "data-behind").empty();
        const float nearer = 0.01f * static_cast<float>(isBehind ? number - 10 : number + 1);
        (isBehind ? behind : before)
            .push_back((*at)[1] == "ride" ? MakeRide(drawing, group, nearer)
                                          : MakePart(drawing, group, nearer, number));
    }
    const std::string other = Attribute(drawing.Root, "data-drawing");
    json::object renderer =
        Renderer(other.empty() ? name : other, 0, {0.5f, drawing.Floor() / drawing.Size.y});
    Paint(renderer, drawing.Root);
    behind.push_back({{"name", "picture"}, {"SpriteRenderer", std::move(renderer)}});
    for (auto& node : before) behind.push_back(std::move(node));
    return {{{"children", std::move(behind)}}, drawing.WayTo({}).y, drawing.Size.x / UnitsPerCell};
}
