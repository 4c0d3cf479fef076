#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>

namespace game {

/// The statistics that the analytics know. Each is the one called like its value.
enum class DefaultStatisticName : std::int32_t {
    Default = 0,  // only in games whose save is older than the statistics
    WatchedAds = 1,
    WatchedAdsAdMob = 2,
    WatchedAdsEngineAds = 3,
    WatchedAdsIronSource = 4,
    LevelUps = 5,
    TutorialSteps = 6,
    SubMissionComplete = 7,
    MissionComplete = 8,
    MissionEnd = 9,
    Purchased_ = 10,  // all purchases; with a product's id behind it, those of the product
    PurchasedStarterPackage = 11,
    PurchasedStarterPackageForAd = 12,
    PurchasedStarterPackageForRealMoney = 13,
};
BOOST_DESCRIBE_ENUM(DefaultStatisticName, Default, WatchedAds, WatchedAdsAdMob, WatchedAdsEngineAds,
                    WatchedAdsIronSource, LevelUps, TutorialSteps, SubMissionComplete, MissionComplete,
                    MissionEnd, Purchased_, PurchasedStarterPackage, PurchasedStarterPackageForAd,
                    PurchasedStarterPackageForRealMoney)

}  // namespace game
