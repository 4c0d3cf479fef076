#pragma once

#include <boost/describe/class.hpp>
#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/base/Map.h"
#include "engine/base/Vector.h"

namespace game {

// The table of a place, as its authors write it. content/park/places/Starter.json tells what each member
// means.

/// Prefabs and drawings, and where each of them stands.
using Things = Map<std::string, std::vector<Vector2>>;

/// So much of a statistic, with a picture of what it counts.
struct CountRow {
    std::int32_t Amount = 0;
    std::string Icon;
    BOOST_DESCRIBE_CLASS(CountRow, (), (Amount, Icon), (), ())
};

struct StageRow {
    std::string Picture, Icon, Popup;
    std::int32_t Coins = 0;
    Map<std::string, CountRow> Counts;
    Map<std::string, Map<std::string, std::int32_t>> Wishes, Thanks;
    Map<std::string, std::int32_t> After, AfterLooks, AfterCounts, Gives;
    Things Around;
    std::int32_t Lawn = 0;
    std::vector<std::vector<std::int32_t>> Paths;
    std::string Comes;
    Map<std::string, std::string> Moves;
    bool AutoUpgrade = false, AutoFinish = false, HideDisplay = false, ShowInHUD = true;
    BOOST_DESCRIBE_CLASS(StageRow, (),
                         (Picture, Icon, Popup, Coins, Counts, Wishes, Thanks, After, AfterLooks, AfterCounts,
                          Gives, Around, Lawn, Paths, Comes, Moves, AutoUpgrade, AutoFinish, HideDisplay,
                          ShowInHUD),
                         (), ())

    /// It changes nothing of what is there already.
    bool Adds() const { return Picture.empty(); }
    bool Waits() const { return !After.Empty() || !AfterLooks.Empty() || !AfterCounts.Empty(); }
};

struct PreviewRow {
    std::string Name, Icon, Popup, Show, Product;
    Map<std::string, std::int32_t> After, Costs;
    std::int32_t Adverts = 0;
    Map<std::string, std::string> Brings;
    Map<std::string, std::int32_t> Gives, Wakes;
    BOOST_DESCRIBE_CLASS(PreviewRow, (),
                         (Name, Icon, Popup, Show, Product, After, Costs, Adverts, Brings, Gives, Wakes), (),
                         ())
};

struct LookRow {
    std::string Name, Picture, Ground, Show;
    Map<std::string, std::int32_t> Costs, Counts;
    bool PutsItselfOn = false, Event = false;
    Things Around;
    float Zoom = 0;
    Vector2 CameraTarget;
    std::vector<std::string> Sells;
    BOOST_DESCRIBE_CLASS(LookRow, (),
                         (Name, Picture, Ground, Show, Costs, Counts, PutsItselfOn, Event, Around, Zoom,
                          CameraTarget, Sells),
                         (), ())
};

struct ObjectRow {
    std::string Name;
    Vector2 At;
    std::vector<StageRow> Stages;
    std::vector<Vector2> Seen;
    Map<std::string, std::int32_t> Sells;
    std::optional<Vector2> Tickets;
    std::vector<LookRow> Looks;
    std::optional<PreviewRow> Preview;
    BOOST_DESCRIBE_CLASS(ObjectRow, (), (Name, At, Stages, Seen, Sells, Tickets, Looks, Preview), (), ())
};

struct WalkRow {
    std::string After;
    std::vector<Vector2> Cells;
    BOOST_DESCRIBE_CLASS(WalkRow, (), (After, Cells), (), ())
};

struct VehicleRow {
    std::string Picture, After;
    std::vector<Vector2> Cells;
    BOOST_DESCRIBE_CLASS(VehicleRow, (), (Picture, After, Cells), (), ())
};

struct VisitorsRow {
    Vector2 Waiting;
    std::vector<WalkRow> Walks;
    VehicleRow Vehicle;
    BOOST_DESCRIBE_CLASS(VisitorsRow, (), (Waiting, Walks, Vehicle), (), ())
};

struct WoodsRow {
    Map<std::string, std::int32_t> Trees;
    Vector2 StartPoint, Area;
    float Step = 0;
    BOOST_DESCRIBE_CLASS(WoodsRow, (), (Trees, StartPoint, Area, Step), (), ())
};

struct BurrowsRow {
    std::string Animal;
    std::vector<Vector2> At;
    BOOST_DESCRIBE_CLASS(BurrowsRow, (), (Animal, At), (), ())
};

struct PlaceRow {
    std::string Ground, Shadow;
    std::int32_t Stars = 10;
    Map<std::string, ObjectRow> Objects;
    Map<std::string, Vector2> Missions;
    VisitorsRow Visitors;
    BurrowsRow Burrows;
    Things Plants;  // by their kinds
    Map<std::string, std::vector<std::string>> PlantLooks;
    std::vector<Vector2> Garbage;
    std::vector<Vector2> Presents;
    Things Scenery;
    WoodsRow Woods;
    BOOST_DESCRIBE_CLASS(PlaceRow, (),
                         (Ground, Shadow, Stars, Objects, Missions, Visitors, Burrows, Plants, PlantLooks,
                          Garbage, Presents, Scenery, Woods),
                         (), ())
};

/// All of them, by their files.
using Places = std::map<std::filesystem::path, PlaceRow>;

/// In `After`, what counts merges and no stages.
constexpr const char* Merges = "merge";

}  // namespace game
