#pragma once

#include <boost/json/array.hpp>
#include <boost/json/object.hpp>

#include "engine/describe/JsonReader.h"
#include "programs/places/ParkPictures.h"
#include "programs/places/PlaceRows.h"

namespace game {

/// Makes the prefab of a place: its ground and scenery, and its park objects with all their stages.
class PlaceScene {
 public:
    /// `file` names the place's table in problems, which are drawings that aren't there.
    PlaceScene(const std::string& file, ParkPictures& pictures, Problems& problems)
        : _at(file), _pictures(pictures), _problems(problems) {}

    boost::json::object Make(const PlaceRow& place);

 private:
    boost::json::object MakeWalks(const PlaceRow& place);
    boost::json::object MakeBurrows(const BurrowsRow& burrows);
    boost::json::object MakeObject(const std::string& identifier, const ObjectRow& object);
    boost::json::array MakeStages(const std::string& identifier, const ObjectRow& object);
    boost::json::object MakeStage(const ObjectRow& object, std::size_t index, Vector2 size,
                                  boost::json::array changes);
    void AddVehicle(boost::json::array& children, const VehicleRow& vehicle);
    void Add(boost::json::array& children, const Things& things);
    boost::json::object MakeThing(const std::string& name);
    ParkPictures::Look Look(const std::string& drawing);

    std::string _at;
    ParkPictures& _pictures;
    Problems& _problems;
    int _plants = 0;             // beside things
    std::string _startsVehicle;  // the object whose second stage does
};

}  // namespace game
