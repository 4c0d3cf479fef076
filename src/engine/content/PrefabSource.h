#pragma once

#include <boost/json.hpp>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Puts prefabs together that build on others. A node of a prefab looks like this; all of it may be left out:
///
///     { "name": "title", "prefab": "Ribbon", "active": true, "position": [0, 40],
///       "Text": { "text": "Shop" },          // a component and its members: names with a capital letter
///       "children": [ ... ], "remove": [ "closeButton" ] }
///
/// With "prefab" the node is that prefab, changed by what else it says. A child that bears the name of an
/// object anywhere in it changes that object; any other child is added. A component takes the place of one
/// that its class derives from.
class PrefabSource {
 public:
    using Find = std::function<const boost::json::value*(std::string_view name)>;

    /// `find` gives a prefab as its author wrote it, or none.
    explicit PrefabSource(Find find) : _find(std::move(find)) {}

    /// The node with everything that it builds on. Throws a std::runtime_error that says what is wrong.
    boost::json::object Complete(const boost::json::value& node);

 private:
    boost::json::object FromPrefab(std::string_view name);
    void Change(boost::json::object& target, const boost::json::object& changes);

    Find _find;
    std::vector<std::string> _underway;  // prefabs being completed, to notice one that builds on itself
};

}  // namespace engine
