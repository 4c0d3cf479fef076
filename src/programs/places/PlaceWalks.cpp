#include "programs/places/PlaceWalks.h"

#include <algorithm>
#include <boost/json.hpp>
#include <numbers>
#include <optional>

#include "engine/base/Contains.h"
#include "programs/places/Written.h"

namespace game {
namespace {

namespace json = boost::json;

/// The way over the ground that leads so far to the right and down on the screen.
Vector2 OnGround(float right, float down) {
    constexpr float side = std::numbers::sqrt2_v<float> / 2, depth = std::numbers::sqrt3_v<float>;
    return Vector2(depth * down - right, depth * down + right) * side;
}

/// Side by side before the object, closer together than it is wide.
std::vector<Vector2> SpotsBefore(float width) {
    const int count = std::clamp(static_cast<int>(width / 1.6f), 1, 3);
    std::vector<Vector2> spots;
    for (int i = 0; i < count; ++i) {
        const float aside = (static_cast<float>(i) - static_cast<float>(count - 1) / 2) * 1.3f;
        spots.push_back(OnGround(aside, 0.12f * width + 0.55f));
    }
    return spots;
}

}  // namespace

std::size_t PlaceWalks::Find(Vector2 cell) const {
    return static_cast<std::size_t>(std::ranges::find(_points, cell, &Point::Cell) - _points.begin());
}

std::size_t PlaceWalks::Add(Point point) {
    _points.push_back(std::move(point));
    return _points.size() - 1;
}

void PlaceWalks::Connect(std::size_t from, std::size_t to) {
    if (!engine::Contains(_points[from].Next, to)) _points[from].Next.push_back(to);
}

void PlaceWalks::Add(const VisitorsRow& visitors) {
    for (auto& walk : visitors.Walks) {
        const std::size_t known = _points.size();
        bool crosses = known == 0;
        std::optional<std::size_t> last;
        for (Vector2 cell : walk.Cells) {
            std::size_t point = Find(cell);
            crosses = crosses || point < known;
            if (point == _points.size()) point = Add({cell, "Move", walk.After, "", {}});
            if (last) Connect(*last, point);
            if (last && *last != 0) Connect(point, *last);  // nobody goes home before the park closes
            last = point;
        }
        if (!crosses)
            _problems.push_back(_at + ": Visitors.Walks: one of them crosses none of those before it");
    }
    if (_points.size() < 2) return _problems.push_back(_at + ": Visitors.Walks: needs two cells at least");
    for (Vector2 crossing : visitors.Vehicle.Cells)
        if (const std::size_t point = Find(crossing); point < _points.size())
            _points[point].Type = "VehicleCheckpoint";
    _points[0].Type = "StartingPoint";
    _walked = _points.size();
    Connect(Add({visitors.Waiting, "WaitingPoint", "", "", {}}), 1);
}

void PlaceWalks::AddSight(const std::string& identifier, const ObjectRow& object, float width) {
    auto spots = object.Seen.empty() ? SpotsBefore(width) : object.Seen;
    for (Vector2 spot : spots) AddSpot("ViewPoint", identifier, object.At + spot);
    if (!object.Sells.Empty()) AddSpot("Buy", identifier, object.At + OnGround(0, 0.1f * width + 0.35f));
}

void PlaceWalks::AddSpot(const char* type, const std::string& identifier, Vector2 cell) {
    constexpr float Farthest = 5;
    auto distance = [&](const Point& point) { return (point.Cell - cell).Length(); };
    const auto nearest =
        std::ranges::min_element(_points.begin() + 1, _points.begin() + _walked, {}, distance);
    if (distance(*nearest) > Farthest)
        _problems.push_back(_at + ": Visitors.Walks: none of them comes near " + identifier);
    const auto from = static_cast<std::size_t>(nearest - _points.begin());
    const std::size_t spot = Add({cell, type, identifier, identifier, {from}});
    Connect(from, spot);
}

json::object PlaceWalks::Make() const {
    json::array children;
    for (std::size_t i = 0; i < _points.size(); ++i) {
        const Point& point = _points[i];
        json::array next;
        for (std::size_t other : point.Next) next.push_back(json::string("walk" + std::to_string(other)));
        json::object waypoint{{"waypointType", point.Type}, {"connectedWaypoints", std::move(next)}};
        const bool crossesVehicle = point.Type == "VehicleCheckpoint";
        if (crossesVehicle) waypoint["vehicles"] = json::array{"vehicle"};
        if (crossesVehicle || point.Type == "Move") waypoint["offset"] = true;
        if (!point.Target.empty()) waypoint["target"] = point.Target;
        if (!point.After.empty()) {
            waypoint["beautifyObjectIdentifier"] = point.After;
            waypoint["beautifyObjectLevel"] = 2;
        }
        children.push_back({{"name", "walk" + std::to_string(i)},
                            {"position", On(point.Cell)},
                            {crossesVehicle ? "VehicleCheckpoint" : "VisitorWaypoint", std::move(waypoint)}});
    }
    return {{"name", "walks"}, {"children", std::move(children)}};
}

}  // namespace game
