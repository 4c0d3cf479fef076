#pragma once

#include "core/items/CountedItem.h"
#include "core/save/SaveType.h"
#include "core/services/InitializableService.h"
#include "engine/scene/Template.h"
#include "merge/board/MergeGrid.h"
#include "merge/board/MergeGridSave.h"
#include "merge/board/MergeGridTemplate.h"
#include "merge/objects/BaseMergeObject.h"
#include "merge/objects/MergeLines.h"
#include "merge/objects/QuestObjective.h"

namespace engine {
class SpriteRenderer;
class TileMap;
}  // namespace engine

namespace game {

class BaseEffect;
class GridObjectViewModel;
class InputMode;
class MergeSequence;
class SelectableRewardObject;
class SourceMergeObject;

/// The merge board: whatever happens on it is done here, and told to whoever listens. The road of a merge is
///
///     finger -> InputService -> DragComponent -> MergeObjectViewModel -> Drop -> MergeSequence -> Merge
///
/// and each of these files does one thing: MergeGridService.cpp enters, builds and saves the board, Moves.cpp
/// brings things onto it, about it and off it, Merging.cpp makes one of two, Bonuses.cpp adds what that may
/// bring besides, Spawning.cpp is about sources, Leaving.cpp about what things are given away for,
/// Discoveries.cpp about what the player knows. What holds things back has classes of its own in
/// merge/locked. Whoever does something new with a thing asks `FinishMerge` first. Tests begin with a
/// `StartedBoard`.
///
/// The board is built once, while the game starts, and stays, also while the player is in the park. A merge
/// or a move saves nothing by itself; `RecordBoard` puts what lies in the cells into the next save.
class MergeGridService : public InitializableService {
 public:
    /// Things have come, gone or become others. Once for each thing that the player does.
    Signal<> OnMergeGridUpdated;
    Signal<BaseMergeObject&> OnMergedObjects;             // with what has come of them
    Signal<BaseMergeObject&> OnSpawnedObjectFromSource;   // with the new one
    Signal<BaseMergeObject&> OnPlaceObjectFromInventory;  // it comes from the storage, or is a reward
    Signal<const std::string& /*template*/> OnSellObject;
    /// A quest takes these. They still lie there, and are gone right after.
    Signal<const std::vector<Shared<BaseMergeObject>>&> OnSubmitItemsForMission;
    Signal<ItemType, std::int32_t /*amount*/> OnMergeObjectCollected;

    InitializePriority Priority() const override { return InitializePriority::Init; }

    /// Builds the board of a theme, unless it stands, and lets the finger reach it. Throws, and all stays as
    /// it is, when there is no such board.
    void PrepareMergeGrid(MergeGridTheme theme);
    /// The same, and the player enters it.
    void StartMergeGrid(MergeGridTheme theme);
    void ExitMergeGrid();
    /// The player is there.
    bool MergeGridActive() const { return _mergeGridActive; }

    const MergeGrid& Grid() const { return _grid; }
    const MergeLines& Lines() const { return _lines; }
    /// The middle of a cell in the world, and the cell at a place of the world.
    static Vector3 GetCellWorldPosition(Vector2Int cell);
    static Vector2Int CellAt(Vector3 place);

    // What the player does
    /// Lets go of an object over a cell: it takes the cell when that is empty, merges with an equal one,
    /// changes places with another, or goes back. Over no cell it goes back, too.
    void Drop(Shared<BaseMergeObject> dragged, Vector2Int cell);
    bool MayMerge(const BaseMergeObject& target, const BaseMergeObject& dragged) const;
    /// Taps a source. False when it gives nothing, and then the player is told why.
    bool TrySpawnMergeObject(Shared<SourceMergeObject> source);
    /// Ends the wait of a source for diamonds, first that until it is open. False when it has none, or the
    /// player can't pay.
    bool TrySkipCooldown(Shared<SourceMergeObject> source);
    /// Takes a quarter of an hour off the wait of a source, for an advert; first off its rest.
    void ReduceCooldown(Shared<SourceMergeObject> source);
    /// Turns a collectable object into the currency that it stands for.
    void Collect(Shared<BaseMergeObject> object);
    /// For the price that its kind has, which may be nothing. False when it can't be sold.
    bool SellObject(Shared<BaseMergeObject> object);
    /// Puts what was chosen into the place of the gift that held it.
    void SelectReward(Shared<SelectableRewardObject> gift, const Shared<const MergeObjectTemplate>& chosen);
    /// Brings a thing onto the board that lay elsewhere: into the cell, or any that is empty, to which it
    /// flies from a place of the canvas. False, and the player is told why, when there is no room.
    bool PlaceObject(const Shared<BaseMergeObject>& object, std::optional<Vector2Int> cell, Vector3 from);

    // What quests ask for
    /// The things that would be handed in; fewer than are asked for when the board lacks some.
    std::vector<Shared<BaseMergeObject>> Choose(const std::vector<QuestObjective>& objectives) const;
    bool CanSubmit(const std::vector<QuestObjective>& objectives) const;
    /// Hands them in for the rewards. What the player is to keep is found in the inventory by its kind.
    /// False, and nothing happens, when the board lacks something.
    bool TrySubmitObjectsForQuest(const std::vector<QuestObjective>& objectives,
                                  const std::vector<CountedItem>& rewards, bool keeps);

    // What the game does
    /// Lays a new object into any empty cell. False when there is none.
    bool SpawnMergeObject(const Shared<const MergeObjectTemplate>& kind, MergeObjectState state);
    /// The same for one cell, which must be empty.
    bool SpawnMergeObjectAt(const Shared<const MergeObjectTemplate>& kind, MergeObjectState state,
                            Vector2Int cell);
    /// Takes an object off the board. Its waits end where they are; `PlaceObject` would continue them.
    void DisposeGridObject(Shared<GridObject> object);
    /// A line is out of play: `BubbleDisposeObject` takes the place of its things. Tells what each was.
    std::vector<Shared<const MergeObjectTemplate>> RemoveItemType(ItemType type);
    /// Makes another thing of one, in its cell: a better one, or itself set free. It is a new object where
    /// one of the two can do more than merge. Reports nothing.
    Shared<BaseMergeObject> Become(const Shared<BaseMergeObject>& object,
                                   const Shared<const MergeObjectTemplate>& kind,
                                   MergeObjectState state = MergeObjectState::Free);
    /// What is stuck beside the cell may have come into reach.
    void RefreshNeighbours(Vector2Int cell);
    /// At the end of the frame, when the finger has done all it does.
    void Select(const Shared<BaseMergeObject>& object) { StartRoutine(SelectLater(object)); }
    /// What is left of things that are no more, such as those in bubbles.
    const Shared<const MergeObjectTemplate>& BubbleDisposeObject() const { return _bubbleDisposeObject; }
    /// Tells the player, above a cell, why something does not go.
    void Refuse(Vector2Int cell, const std::string& reason);
    /// Brings a merge that the object is part of to its end. False when the object is off the board, for that
    /// or another reason. Whoever is about to do something with one asks here first, as the above do.
    bool FinishMerge(const GridObject& object);

    /// Whether the object lets itself be merged: what is stuck does as soon as it touches the open board.
    bool IsMergeable(const BaseMergeObject& object) const;
    bool HasNonStaticNeighbourCell(Vector2Int cell) const;

    // What the player has met
    /// Whether they have ever had such an object, or somebody has asked for one; the pictures of others are
    /// secrets.
    bool IsSeen(const MergeObjectTemplate& kind) const;
    void SetSeen(const MergeObjectTemplate& kind);
    /// Whether they have ever had a source of the same line on this board.
    bool HasSource(const MergeObjectTemplate& kind) const;
    /// The same for one that gives things of that line. Some sources are none that quests may count on.
    bool HasSourceForMergeObject(ItemType type, bool excludeNonCoinQuest) const;
    /// Whether adverts free such an object when it is locked, and not only diamonds.
    bool MayWatchVideoForMergeObject(const MergeObjectTemplate& kind) const;

    /// Sources cost no energy until then.
    DateTime EndlessEnergy() const { return _save.EndlessEnergyDate; }
    bool IsEndlessEnergyActive() const;

    void Register() override;
    void AllRegistered() override;
    void AllInitialized() override;

 private:
    friend class MergeSequence;

    Routine Load() override;
    void BeforeSave(SaveType type);
    void CheckForEndlessEnergy();
    void LimitEndlessEnergy();

    void BuildBoard(const Shared<const MergeGridTemplate>& board);
    void TakeDownBoard();
    void RecordBoard();
    void LayTiles();

    /// Every object comes onto the board here, into a cell that must be empty.
    void PutOnBoard(const Shared<GridObject>& object, Vector2Int cell);
    void CreateView(const Shared<GridObject>& object);
    void Place(const Shared<GridObject>& object, Vector2Int cell);
    /// And here every object leaves it.
    void TakeOff(GridObject& object);
    void ClearCell(Vector2Int cell);

    bool IsMerging(const GridObject& object) const;
    static bool IsEitherOpened(const BaseMergeObject& a, const BaseMergeObject& b);
    bool TryMerge(const Shared<BaseMergeObject>& target, const Shared<BaseMergeObject>& dragged);
    Shared<BaseMergeObject> Merge(const Shared<BaseMergeObject>& target,
                                  const Shared<BaseMergeObject>& dragged);
    bool GiveBonus(const BaseMergeObject& result);
    bool MayRiseInBubble(const MergeObjectTemplate& kind) const;
    bool GiveEventObject(Vector2Int cell);
    void CountMerge(const MergeObjectTemplate& kind);
    Routine SelectLater(Shared<BaseMergeObject> result);

    void FlyIn(const Shared<BaseMergeObject>& object, Vector3 from);
    void CelebrateReady(const SourceMergeObject& source);

    std::string DiscoveryOf(const MergeObjectTemplate& kind) const;
    void RememberDiscovery(const BaseMergeObject& object);
    bool HasHad(const SourceMergeObjectTemplate& source) const;

    Ref<TileMap> _gamefieldTilemap;
    Ref<SpriteRenderer> _background;
    Ref<SceneObject> _mergeObjectContainer;
    Ref<InputMode> _mergeGridInputMode;
    Template<GridObjectViewModel> _blockerView, _mergeObjectView, _sourceView, _selectableView;
    ItemId _endlessEnergyInventoryItemIdentifier = "EndlessEnergy";
    OrNone<Shared<const MergeObjectTemplate>> _bubbleDisposeObject;
    std::string _bubbleUnlockConditionStatisticName = "merge";
    std::int32_t _bubbleUnlockConditionStatisticAmount = 0;
    BOOST_DESCRIBE_CLASS(MergeGridService, (InitializableService), (), (),
                         (_gamefieldTilemap, _background, _mergeObjectContainer, _mergeGridInputMode,
                          _blockerView, _mergeObjectView, _sourceView, _selectableView,
                          _endlessEnergyInventoryItemIdentifier, _bubbleDisposeObject,
                          _bubbleUnlockConditionStatisticName, _bubbleUnlockConditionStatisticAmount))

    MergeLines _lines;
    Shared<const MergeGridTemplate> _currentMergeGrid;
    MergeGrid _grid;
    std::vector<MergeGridCell> _unknown;  // what has no place in this version of the game; saved as it was
    std::vector<Shared<MergeSequence>> _merges;  // that are under way
    MergeGridSave _save;
    Ref<BaseEffect> _refusal;  // the words to the player
    bool _mergeGridActive = false;
};

}  // namespace game
