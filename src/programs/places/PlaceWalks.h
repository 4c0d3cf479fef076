#pragma once

#include <boost/json/object.hpp>
#include <string>
#include <vector>

#include "engine/describe/JsonReader.h"
#include "programs/places/PlaceRows.h"

namespace game {

/// Makes the waypoints of a place's visitors from the walks in its table. Walks cross where they share a
/// cell. From the nearest point of a walk one gets to each spot from where something is looked at or sold.
class PlaceWalks {
 public:
    /// `at` names the place's table in problems: walks that lead nowhere, and sights that none leads to.
    PlaceWalks(const std::string& at, Problems& problems) : _at(at), _problems(problems) {}

    void Add(const VisitorsRow& visitors);
    /// An object with what there is to see and to buy, and the width of its picture.
    void AddSight(const std::string& identifier, const ObjectRow& object, float width);
    boost::json::object Make() const;

 private:
    struct Point {
        Vector2 Cell;
        std::string Type;
        std::string After, Target;
        std::vector<std::size_t> Next;
    };

    std::size_t Find(Vector2 cell) const;
    std::size_t Add(Point point);
    void Connect(std::size_t from, std::size_t to);
    void AddSpot(const char* type, const std::string& identifier, Vector2 cell);

    std::string _at;
    Problems& _problems;
    std::vector<Point> _points;  // the first is where visitors come in
    std::size_t _walked = 0;     // so many of them belong to walks
};

}  // namespace game
