#pragma once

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

/// The park: what stands in it, its stages and its level.
class BeautifyService : public PreloadingService, public IParkLevel {
 public:
    InitializePriority Priority() const override { return InitializePriority::Init; }

    /// The player has all that the next level takes.
    Signal<> OnBeautifyLevelUpPossible;
    Signal<std::int32_t /*newLevel*/, const std::vector<BeautifyItem>& /*rewards*/> OnBeautifyLevelUp;
    /// A park object's build sequence starts and ends.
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
    std::int32_t BeautifyLevel() const override { return _beautifyLevel; }
    const Map<std::int32_t, Shared<const game::BeautifyLevelData>>& BeautifyLevelData() const {
        return _beautifyLevelData;
    }
    /// That of the park's level.
    Shared<const game::BeautifyLevelData> ActualBeautifyLevelData() const {
        return _beautifyLevelData.At(_beautifyLevel);
    }
    /// Offers the next level to the player.
    void OpenLevelUpPopup();

    /// All that authors made for the park, also for parts of its world that are not loaded.
    const Map<std::string, Shared<const game::BeautifyObjectData>>& BeautifyObjectData() const {
        return _beautifyObjectData;
    }
    /// The object of that identifier in the part that is loaded, or none.
    BeautifyObject* FindObject(const std::string& identifier) const;
    /// How far a stage is, wherever its object stands.
    BeautifyState StateOf(const game::BeautifyObjectData& object,
                          const BeautifyObjectVisualData& stage) const;
    /// Pays for a stage, and with `finish` builds it at once. Nothing happens while a build runs, or when it
    /// is not the object's next one.
    void Upgrade(const std::string& identifier, std::int32_t level, bool finish);
    /// Moves the camera to the stage that an object is built with next, and answers it. None where the object
    /// isn't there.
    BeautifyObjectVisual* ShowNextStage(const std::string& identifier);
    /// Lets the player see what a stage takes.
    void OpenBeautifyUpgradePopup(BeautifyObjectVisual& stage);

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

 private:
    Routine Load() override;
    void SetUpObjects();

    Map<std::int32_t, Shared<const game::BeautifyLevelData>> _beautifyLevelData;

    std::int32_t _beautifyLevel = 1;
    Ref<game::InputMode> _inputMode;
    std::vector<std::string> _preloadLabelsObject{"park objects"};
    BOOST_DESCRIBE_CLASS(BeautifyService, (PreloadingService), (), (),
                         (_beautifyLevel, _beautifyLevelData, _inputMode, _preloadLabelsObject))

    BeautifySaveData _save;
    Map<std::string, Shared<const game::BeautifyObjectData>> _beautifyObjectData;
    Map<std::string, Ref<BeautifyObject>> _beautifyObjects;  // that are there

    /// The screen belongs to the object, not to the park: on a journey it goes with what is left behind.
    struct Build {
        Ref<BeautifyObject> Object;
        ScreenClaim Screen;
    };
    std::vector<Build> _builds;
    ScreenClaim _preview;
};

}  // namespace game
