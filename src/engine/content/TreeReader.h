#pragma once

#include <boost/json/fwd.hpp>
#include <memory>
#include <string>

#include "engine/describe/JsonReader.h"
#include "engine/scene/Component.h"

namespace engine {

/// Makes the tree of scene objects that a completed prefab describes. It never runs; it is there to be
/// copied.
class TreeReader {
 public:
    TreeReader(Problems& problems, Links& links) : _problems(problems), _values(problems, &links) {}

    std::unique_ptr<SceneObject> Read(const boost::json::object& node, const std::string& place);
    /// Once others can find the tree: components that have a say in it may ask for the whole of it.
    void CheckComponents();

    const std::vector<JsonReader::PrefabSlot>& PrefabSlots() const { return _values.PrefabSlots; }

 private:
    std::unique_ptr<SceneObject> ReadNode(const boost::json::object& node, const std::string& place);
    void ReadOwn(SceneObject& object, std::string_view key, const boost::json::value& value,
                 const std::string& place);
    void ReadComponent(SceneObject& object, std::string_view name, const boost::json::value& value,
                       const std::string& place);
    void Follow(const SceneObject& root);

    /// A component that has a say in what its author may write, once its references are filled.
    struct Checked {
        const TypeTable* Type;
        const void* Component;
        std::string Place;
    };

    Problems& _problems;
    JsonReader _values;
    std::vector<Checked> _toCheck;
    std::vector<SceneObject*> _owners;  // of the open references, in their order
};

}  // namespace engine
