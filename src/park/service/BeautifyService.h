#pragma once

#include <algorithm>
#include <cstdint>
#include <string>
#include <vector>

#include "core/IParkLevel.h"
#include "core/items/CountedItem.h"
#include "core/services/PreloadingService.h"
#include "engine/base/Map.h"
#include "park/data/BeautifyLevelData.h"
#include "park/data/BeautifyObjectSaveData.h"
#include "park/data/BeautifyState.h"
#include "ui/ScreenClaim.h"

namespace game {

class BeautifyObject;
class BeautifyObjectVisual;
class InputMode;
class ParkLevel;
struct InventoryItem;

/// The park: what stands in it, how far it is, and its level. The road of a stage:
///
/// 1. It is `Locked` until its conditions are met. Each count that rises may do that, and each stage built.
/// 2. `Unlocked`, it waits to be paid for: by the player with `Upgrade`, by quests, or by itself.
/// 3. `Upgraded`, it waits to be built. `Finish` does that, in full view: `OnBeautifyingStarted`, the show,
///    and at its end the count of the object's stages rises and the player gets the stage's rewards. One that
///    is cut short, by a journey or the end of the game, begins anew another time.
/// 4. `Finished`, it is told to everybody, and `OnBeautifyingEnded` follows.
///
/// `OnBeautifyObjectVisualChanged` tells of each of these states; what is paid for and built at once goes
/// straight to the last one. Objects know how they pay and build (`BeautifyObject`), `ParkLevel` how the
/// level rises. The records are here, those of all biomes, because conditions and quests ask for any of them.
/// `./play ParkStages` has a stage for each way to pay.
class BeautifyService : public PreloadingService, public IParkLevel {
 public:
    InitializePriority Priority() const override { return InitializePriority::Init; }

    /// The player has all that the next level takes. Raised again whenever they get more of it.
    Signal<> OnBeautifyLevelUpPossible;
    Signal<std::int32_t /*newLevel*/, const std::vector<BeautifyItem>& /*rewards*/> OnBeautifyLevelUp;
    /// A park object's build sequence starts and ends. Those that the player needn't watch raise neither.
    Signal<BeautifyObject&> OnBeautifyingStarted, OnBeautifyingEnded;
    Signal<BeautifyObject&> OnBeautifyPreview;
    Signal<> OnBeautifyPreviewStarted, OnBeautifyPreviewEnded;
    Signal<BeautifyObject&> OnBeautifySkinClicked;
    /// A stage of a park object is in another state.
    Signal<BeautifyObjectVisual&, BeautifyState> OnBeautifyObjectVisualChanged;
    /// The objects of a newly loaded biome are being made, with the share done from 0 to 1; then all are.
    Signal<float> OnBiomeObjectsLoading;
    Signal<> OnBiomeObjectsLoaded;

    /// The game switches to the park.
    void StartBeautify();
    /// The player sees the park, and not the board.
    bool IsOnScreen() const;

    // Its level
    std::int32_t BeautifyLevel() const override { return std::max(1, _save.BeautifyLevel); }
    const Map<std::int32_t, Shared<const game::BeautifyLevelData>>& BeautifyLevelData() const {
        return _beautifyLevelData;
    }
    /// That of the park's level. Saves may know levels that there are no more: then that of the last one.
    Shared<const game::BeautifyLevelData> ActualBeautifyLevelData() const {
        const auto last = static_cast<std::int32_t>(_beautifyLevelData.Count());
        return _beautifyLevelData.At(std::min(BeautifyLevel(), last));
    }
    /// No other comes after it.
    bool IsHighestLevel() const { return !_beautifyLevelData.Contains(BeautifyLevel() + 1); }
    /// There is another level, and the player has all that it takes.
    bool CanLevelUp();
    /// The player pays for the next level and gets the rewards. False, and nothing happens, when they can't.
    bool LevelUp();
    /// Offers the next level to the player.
    void OpenLevelUpPopup();

    // What stands there
    /// All that authors made for the park, also for parts of its world that are not loaded.
    const Map<std::string, Shared<const game::BeautifyObjectData>>& BeautifyObjectData() const {
        return _beautifyObjectData;
    }
    /// Those of the part that is loaded.
    const Map<std::string, Ref<BeautifyObject>>& BeautifyObjects() const { return _beautifyObjects; }
    /// The object of that identifier in the part that is loaded, or none.
    BeautifyObject* FindObject(const std::string& identifier) const;
    /// How far a stage is, wherever its object stands.
    BeautifyState StateOf(const game::BeautifyObjectData& object,
                          const BeautifyObjectVisualData& stage) const;
    /// What saves know of an object, wherever it stands; none where the player has never been.
    const game::BeautifyObjectSaveData* RecordOf(const std::string& identifier) const;
    /// How many stages of an object are built, wherever it stands; 0 where the player has never been.
    std::int32_t VisualLevelOf(const std::string& identifier) const;

    // Paying and building. Nothing happens while another build runs.
    /// The player pays for a stage, and it is built at once. False when it is not its object's next one, not
    /// open, or they lack something.
    bool Upgrade(BeautifyObjectVisual& stage);
    /// Quests have brought all that a stage takes. With `finish` it is built at once.
    void UpgradeByQuests(const std::string& identifier, std::int32_t level, bool finish);
    /// Builds what is paid for. False when nothing is.
    bool Finish(BeautifyObject& object);
    /// Moves the camera to the stage that an object is built with next, and answers it. None where the object
    /// isn't there.
    BeautifyObjectVisual* ShowNextStage(const std::string& identifier);
    /// The same, or the map, where the player can go to another part of the park.
    void LeadTo(const std::string& identifier);
    /// The object to build first for the next stage of that one: itself, or what its conditions wait for.
    const game::BeautifyObjectData& FirstOnTheWayTo(const game::BeautifyObjectData& object) const;
    /// The stage that waits to be built, or else one that the player can pay for, or else the closest one.
    BeautifyObjectVisual* FindNextStage() const;
    /// Of those that are open, the one that is nearest to where the player looks. None where nothing is.
    BeautifyObjectVisual* GetClosestBeautifyObjectVisual() const;
    /// Moves the camera there, and on request opens what it takes. Nothing happens where there is none.
    void MoveToNextBeautifyObject(bool immediate, bool openPopup);
    /// Lets the player see what a stage takes.
    void OpenBeautifyUpgradePopup(BeautifyObjectVisual& stage);

    /// Opens the stages whose conditions are met by now. Counts and built stages do that; whoever changes
    /// something else that stages wait for calls it.
    void CheckVisualStates();

    /// A build sequence runs. What the player pays for has the screen for itself.
    bool Beautifying() const;
    void StartBuild(BeautifyObject& object);
    void EndBuild(BeautifyObject& object);
    /// The player looks at what an object could become.
    void StartPreview();
    void EndPreview();

    /// The garbage service belongs to the park, so it registers it, not the root.
    void Register() override;
    void AllRegistered() override;
    void AllInitialized() override;

 private:
    Routine Load() override;
    Routine OpenAfterFlight(Ref<BeautifyObjectVisual> stage);
    void ResetFaulty();
    void SetUpObjects();
    void LeaveObjects();
    ScreenNeeds NeedsOfBuild(const BeautifyObject& object) const;
    ParkLevel Level();
    void CheckLevelUp();
    void ItemChanged(const InventoryItem& item, std::int32_t);

    Ref<game::InputMode> _inputMode;
    std::vector<std::string> _preloadLabelsObject{"park objects"}, _preloadLabelsLevel{"park levels"};
    /// Objects that saves of this version and of those before it may have wrong: they begin anew.
    std::string _hotfixVersion;
    std::vector<std::string> _hotfixBeautifyObjects;
    BeautifySaveData _save;  // scenes may say how a new player finds the park
    BOOST_DESCRIBE_CLASS(BeautifyService, (PreloadingService), (), (),
                         (_inputMode, _preloadLabelsObject, _preloadLabelsLevel, _hotfixVersion,
                          _hotfixBeautifyObjects, _save))

    Map<std::int32_t, Shared<const game::BeautifyLevelData>> _beautifyLevelData;
    Map<std::string, Shared<const game::BeautifyObjectData>> _beautifyObjectData;
    Map<std::string, Ref<BeautifyObject>> _beautifyObjects;

    /// The screen belongs to the object, not to the park: on a journey it goes with what is left behind.
    struct Build {
        Ref<BeautifyObject> Object;
        ScreenClaim Screen;
    };
    std::vector<Build> _builds;
    RoutineHandle _opening;
    ScreenClaim _preview;
};

}  // namespace game
