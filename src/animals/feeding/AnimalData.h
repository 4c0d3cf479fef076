#pragma once

#include <string>
#include <vector>

#include "core/items/CountedItem.h"
#include "core/statistics/StatisticCondition.h"
#include "engine/base/Shared.h"
#include "engine/content/Asset.h"
#include "engine/scene/Template.h"
#include "story/scenes/CutsceneData.h"
#include "story/StoryCharacter.h"

namespace game {

class AnimalHome;

/// Animals of one rarity like the same pieces.
enum class AnimalRarity : std::int32_t { Common, Rare, Epic, Legendary };
BOOST_DESCRIBE_ENUM(AnimalRarity, Common, Rare, Epic, Legendary)

/// A puzzle piece that an animal is fed with, and how much experience it is worth to it.
struct AnimalPuzzleData {
    ItemId AnimalPuzzleItemIdentifier;
    std::int32_t AnimalPuzzleItemValue = 0;
    OrNone<Sprite> AnimalPuzzleItemSprite;  // as this animal sees it; none: the item's own picture
    BOOST_DESCRIBE_CLASS(AnimalPuzzleData, (),
                         (AnimalPuzzleItemIdentifier, AnimalPuzzleItemValue, AnimalPuzzleItemSprite), (), ())
    static constexpr std::string_view Needed[] = {"AnimalPuzzleItemIdentifier", "AnimalPuzzleItemValue"};
};

/// A level of an animal: what it takes to reach the next, and what the player may claim for this one.
struct AnimalRewardData {
    std::int32_t Experience = 0;
    std::vector<EventItem> Rewards;
    // Instead of these
    std::string CustomizationIdentifier;          // the player dresses that animal
    OrNone<Shared<const CutsceneData>> Cutscene;  // this one plays
    // How either is announced; none: as all of its kind
    OrNone<Sprite> GiftIcon;
    std::string GiftText;  // of the table "Animal"
    BOOST_DESCRIBE_CLASS(AnimalRewardData, (),
                         (Experience, Rewards, CustomizationIdentifier, Cutscene, GiftIcon, GiftText), (), ())
    static constexpr std::string_view Needed[] = {"Experience"};
};

/// An animal of the park, as authors describe it. Its key is its identifier everywhere. Below
/// "Description_" and that, the table "Animal" says who it is, and below "Description_Locked_" what brings it
/// into the park.
struct AnimalData : Asset {
    Shared<const game::StoryCharacter> StoryCharacter;
    AnimalRarity Rarity = AnimalRarity::Common;
    StatisticCondition UnlockCondition;               // none: it is there from the start
    std::vector<AnimalRewardData> LevelRewards;       // the first is that of level 1
    std::vector<EventItem> LastReward;                // for each full bar on the highest level
    std::vector<AnimalPuzzleData> AnimalPuzzleItems;  // that only this animal likes
    OrNone<Sprite> AvatarSprite;                      // in the list of all; none: its character's picture
    OrNone<Sprite> AvatarLockedSprite;                // there before it has come; none: the shadow of that
    Color GroundColor;                                // of where it comes from, behind its picture
    Template<AnimalHome> Home;
    BOOST_DESCRIBE_CLASS(AnimalData, (Asset),
                         (StoryCharacter, Rarity, UnlockCondition, LevelRewards, LastReward,
                          AnimalPuzzleItems, AvatarSprite, AvatarLockedSprite, GroundColor, Home),
                         (), ())
    static constexpr std::string_view Needed[] = {"LevelRewards", "LastReward"};

    bool IsUnlocked() const { return UnlockCondition.IsReached(); }
    const Sprite& Avatar() const { return AvatarSprite ? AvatarSprite : StoryCharacter->CharacterSprite; }
    std::int32_t HighestLevel() const { return static_cast<std::int32_t>(LevelRewards.size()); }
    /// The item that counts its experience since it has reached its level.
    ItemId ExperienceItem() const { return "AnimalExperience_" + Name(); }

    void CheckContent() const;
};

}  // namespace game
