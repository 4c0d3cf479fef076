#pragma once

#include <string>
#include <vector>

#include "animals/feeding/AnimalData.h"
#include "core/services/InitializableService.h"
#include "core/unlock/UnlockAble.h"
#include "engine/base/Map.h"

namespace game {

/// How far an animal is.
struct AnimalSaveData {
    std::string Identifier;
    std::int32_t Level = 1;
    std::vector<std::int32_t> ClaimedRewards;  // the levels whose reward the player has had
    bool UnlockSeen = false;                   // the player has visited it
    BOOST_DESCRIBE_CLASS(AnimalSaveData, (), (Identifier, Level, ClaimedRewards, UnlockSeen), (), ())
};

struct AnimalServiceSaveData {
    Map<std::string, AnimalSaveData> AnimalSaveDataDictionary;
    BOOST_DESCRIBE_CLASS(AnimalServiceSaveData, (), (AnimalSaveDataDictionary), (), ())
};

/// The animals that move into the park, one after another. The player feeds them puzzle pieces, which are
/// items like others and come with whatever gives items. A piece becomes experience, and enough of that
/// raises the animal by a level, whose reward the player claims. On the highest level a full bar pays the
/// animal's last reward, again and again.
class AnimalService : public InitializableService, public UnlockAble {
 public:
    /// It was fed, and its level is the same.
    Signal<const AnimalData&> OnAnimalExperience;
    /// Its bar was full. On the highest level the level stays.
    Signal<const AnimalData&, std::int32_t /*level*/> OnAnimalLevelUp;

    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    /// All that there are, in the order in which they come.
    const std::vector<Shared<const AnimalData>>& Animals() const { return _animals; }

    std::int32_t LevelOf(const AnimalData& animal) const;
    /// Since it has reached its level.
    std::int32_t ExperienceOf(const AnimalData& animal) const;
    /// That its level takes.
    std::int32_t NeededExperienceOf(const AnimalData& animal) const;

    // Feeding
    /// What it can be fed with: the piece for all of its rarity, then its own ones.
    std::vector<AnimalPuzzleData> PiecesFor(const AnimalData& animal) const;
    /// How many of a piece fill its bar, as far as the player has them: at least one if there is any.
    std::int32_t PiecesToLevelUp(const AnimalData& animal, const AnimalPuzzleData& piece) const;
    /// Raises it by one level at most; experience beyond that stays. False, and nothing happens, when the
    /// player has fewer pieces.
    bool AddPuzzle(const AnimalData& animal, const AnimalPuzzleData& piece, std::int32_t amount);
    /// All pieces that the player has would do.
    bool IsAnimalLevelUpPossible(const AnimalData& animal) const;

    // Rewards
    bool IsClaimed(const AnimalData& animal, std::int32_t level) const;
    /// Gives the reward of a level that the animal has reached, once.
    void Claim(const AnimalData& animal, std::int32_t level);
    std::int32_t GetClaimableAmount(const AnimalData& animal) const;

    /// The player has visited it.
    void SetSeen(const AnimalData& animal);
    /// It is there, and the player has not seen it yet, or has something to claim or to feed.
    bool IsWaiting(const AnimalData& animal) const;

    void AllRegistered() override;

 private:
    const AnimalSaveData* Find(const AnimalData& animal) const;
    AnimalSaveData& RecordOf(const AnimalData& animal);
    void LevelUp(const AnimalData& animal);
    static void Give(const std::vector<EventItem>& rewards);
    static void CountReward(const AnimalData& animal, std::int32_t level);

    Map<AnimalRarity, ItemId> _puzzleItems;  // for all animals of a rarity
    AnimalServiceSaveData _save;             // scenes may say how a new player finds them
    BOOST_DESCRIBE_CLASS(AnimalService, (InitializableService, UnlockAble), (), (), (_puzzleItems, _save))

    std::vector<Shared<const AnimalData>> _animals;
};

}  // namespace game
