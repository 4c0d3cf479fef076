#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>

namespace game {

// Every kind of item: the currencies, the lines of things that merge on the board, and the sources that they
// come from. Saves hold the numbers, so new kinds go to the end and none ever changes its place. A kind's
// name is also a currency's identifier, and the stem of its pictures' names.
// clang-format off
#define ITEM_TYPES(X) \
    X(None) X(Energy) X(Coin) X(Diamond) X(Clay) X(Drink) X(IceCream) X(Metal) X(Plant)                    \
    X(SourceDrinkIceCream) X(SourceMetal) X(SourcePlant) X(SourceToolWood) X(Tool) X(Wood)                 \
    X(SourceClayWood) X(SourceEnergy) X(SourceCoin) X(SourceDiamond) X(SourceResource) X(Love)             \
    X(SourceLove) X(Feed) X(SourceFeed) X(Asia) X(SourceAsia) X(Savanna) X(SourceSavanna) X(Egypt)         \
    X(SourceEgypt) X(SourceAnimalStart) X(Breeding_Alpaca_1) X(Breeding_Elephant_1) X(Glove)               \
    X(SourceToolGlove) X(SourceWoodClay) X(SourceTreePlant) X(SourceResourceGloveToolWood)                 \
    X(SourceResourcePlantDrinkClay) X(SourceResourceSources) X(SourceResourceDiamondCoinEnergy)            \
    X(SourceResourceAlpacaA) X(SourceResourceAlpacaB) X(SourceResourceAlpacaC) X(SourceResourceAlpacaD)    \
    X(SourceResourceAlpacaE) X(SourceResourceAlpacaF) X(SourceResourceGiftDefault) X(SourceClay)           \
    X(AlpacaCoin) X(FoxCoin) X(PandaCoin) X(SourceBoxStarter) X(SourceBoxRed) X(SourceBoxGreen)            \
    X(SourceBoxDaily) X(SourceDog) X(Dog) X(SelectableResourceObject) X(SourceBoxStarterSmall)             \
    X(SourceBoxStarterMedium) X(SelectableResourceSource) X(WheelOfFortuneDefault) X(Plush) X(Merch)       \
    X(SourceMerchPlush) X(SourceBoxGiftOrange) X(SourceBoxGiftBlue) X(SourceBoxGiftPink)                   \
    X(SourceBoxGiftGreen) X(SourceBoxGiftOrangeLite) X(SourceBoxGiftBlueLite) X(SourceBoxGiftPinkLite)     \
    X(SourceBoxGiftMarineLite) X(SourceChickWolf) X(ChickWolf) X(SourceBattlePass) X(SourceEventHalloween) \
    X(SourceSnowOffer) X(SourceSavannaOffer) X(SourceStarterOffer) X(SourceSilvesterOffer)                 \
    X(SourceChristmasOffer)
// clang-format on

#define NAME_AND_COMMA(name) name,
#define DESCRIBE_ITEM_TYPE(name) BOOST_DESCRIBE_ENUM_ENTRY(ItemType, name)

enum class ItemType : std::int32_t { ITEM_TYPES(NAME_AND_COMMA) };
BOOST_DESCRIBE_ENUM_BEGIN(ItemType)
ITEM_TYPES(DESCRIBE_ITEM_TYPE)
BOOST_DESCRIBE_ENUM_END(ItemType)

#undef ITEM_TYPES
#undef NAME_AND_COMMA
#undef DESCRIBE_ITEM_TYPE

/// What the bar at the top counts.
constexpr bool IsCurrency(ItemType type) {
    return type == ItemType::Energy || type == ItemType::Coin || type == ItemType::Diamond;
}

}  // namespace game
