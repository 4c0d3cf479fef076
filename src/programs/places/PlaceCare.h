#pragma once

#include <boost/json/array.hpp>
#include <boost/json/object.hpp>
#include <string>

#include "programs/places/ParkPictures.h"
#include "programs/places/PlaceRows.h"

namespace game {

// What players look after in a place, as parts of its prefab.

/// What plants of a kind look like in a place, in turn.
using PlantLooks = Map<std::string, std::vector<ParkPictures::Look>>;

/// Each plant gets a name that no other one has, in any place: saves know it by that. Kinds without looks
/// have those of their prefabs.
void AddPlants(boost::json::array& children, const Things& plants, const PlantLooks& looks,
               const std::string& place);
/// Something that the prefab puts on spots, now and then, such as garbage.
boost::json::object MakeSpots(const char* prefab, const char* name, const std::vector<Vector2>& spots);

}  // namespace game
