#pragma once

#include <boost/json/array.hpp>
#include <boost/json/object.hpp>
#include <string>
#include <vector>

#include "programs/places/ParkPictures.h"
#include "programs/places/PlaceRows.h"

namespace game {

// The other looks of a finished park object. How it was built is the first of its looks, wherever they are
// counted.

/// What is seen of one, and what stands beside it then.
struct DressedLook {
    ParkPictures::Look Picture;
    std::string Ground;  // a prefab, or none
    boost::json::array Around;
};

/// What the game knows of them.
boost::json::array MakeLooks(const std::string& identifier, const ObjectRow& object);
/// Puts them into the object's node, where the player can touch it. `looks` are those of its table.
void AddLooks(boost::json::object& node, const ObjectRow& object, const std::vector<DressedLook>& looks);
/// Small ones for the interface, as prefabs.
void AddLookIcons(boost::json::object& prefabs, const std::string& identifier, const ObjectRow& object,
                  ParkPictures& pictures);

}  // namespace game
