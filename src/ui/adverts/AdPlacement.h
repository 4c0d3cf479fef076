#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/content/Asset.h"

namespace game {

/// What an advert is for, by the name under which the network delivers it: "ExtraEnergy". A text of a type of
/// its own, by which the content check knows that authors mean a placement. In code a name is written as
/// `AdPlacement("ExtraEnergy")`, which the same check finds.
struct AdPlacement : std::string {
    AdPlacement() = default;
    AdPlacement(std::string name) : std::string(std::move(name)) {}
    explicit AdPlacement(const char* name) : std::string(name) {}

    /// Its video stands in where the network has none for another. It is on no list.
    static constexpr const char* Default = "DefaultRewardedVideo";

    void CheckContent() const;
};

/// A line in the list of placements that the network knows, content/ui/placements.json.
struct AdMobPlacement : Asset {
    std::string AdUnitId;  // by which it knows this one
    BOOST_DESCRIBE_CLASS(AdMobPlacement, (Asset), (AdUnitId), (), ())
};

}  // namespace game
