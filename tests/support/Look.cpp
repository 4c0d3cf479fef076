#include "support/Look.h"

#include <boost/json.hpp>

#include "engine/app/App.h"
#include "engine/base/ClassName.h"
#include "engine/draw/Stage.h"
#include "engine/scene/Area.h"
#include "engine/scene/World.h"
#include "engine/ui/Text.h"
#include "engine/ui/Touches.h"

using namespace engine;
namespace json = boost::json;

namespace {

void Collect(const SceneObject& object, json::array& seen) {
    if (!object.ActiveInHierarchy()) return;
    if (object.Get<Text>() || object.Get<IPressable>()) seen.push_back(Describe(object));
    for (std::size_t i = 0; i < object.ChildCount(); ++i) Collect(object.Child(i), seen);
}

}  // namespace

json::object Describe(const SceneObject& object) {
    json::object description{{"name", object.Name()}};
    if (auto place = App::Stage().PlaceOnScreen(object)) {
        description["at"] = json::array{std::lround(place->x), std::lround(place->y)};
    }
    if (Area* area = object.Area()) {
        description["size"] = json::array{std::lround(area->Size().x), std::lround(area->Size().y)};
    }
    if (auto* text = object.Get<Text>()) description["text"] = text->Content();
    if (object.Get<IPressable>()) description["pressable"] = true;
    json::array components;
    for (auto& component : object.Components()) components.emplace_back(ClassName(*component.get()));
    description["components"] = components;
    return description;
}

json::array ListSeen() {
    json::array seen;
    Collect(App::World().Root(), seen);
    return seen;
}
