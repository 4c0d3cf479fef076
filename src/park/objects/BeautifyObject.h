#pragma once

#include <vector>

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "park/data/BeautifyObjectSaveData.h"

namespace game {

class BeautifyObjectVisual;

/// Something in the park that is built in stages, one after another. The stages are the
/// `BeautifyObjectVisual`s below it, in their order; `site`, if it has one, is seen while it is being built.
/// `BeautifyService`, whose header tells the road of a stage, finds it when its place has loaded, and owns
/// its record, in which it writes how far it is.
class BeautifyObject : public Component {
 public:
    /// None where it only stands in for one.
    const Shared<const game::BeautifyObjectData>& BeautifyObjectData() const { return _beautifyObjectData; }
    void Setup(Shared<BeautifyObjectSaveData> record);

    /// How many stages are paid for and built, with the one that it begins with.
    std::int32_t Level() const { return _record->Level; }
    std::int32_t VisualLevel() const { return _record->VisualLevel; }
    /// All of its stages are built.
    bool IsComplete() const { return std::size_t(VisualLevel()) >= _stages.size(); }
    const std::vector<Ref<BeautifyObjectVisual>>& BeautifyObjectVisuals() const { return _stages; }
    /// The next to be paid for; none when all are.
    BeautifyObjectVisual* GetNextBeautifyObjectVisual() const;
    /// The next to be built; the last one when all are.
    BeautifyObjectVisual* GetNextVisualBeautifyObjectVisual() const;

    /// Opens the stages whose conditions are met by now. Those that pay for themselves and build themselves
    /// do.
    void CheckVisualStates();
    /// The player pays for the next stage. False, and nothing happens, when it isn't open or they lack
    /// something. Nobody is told of a stage that is built at once, which `Finish` does.
    bool Upgrade(bool finish);
    /// Quests pay for it, with what they have brought. What is missing of that is not asked for: an update
    /// has raised the price since.
    void UpgradeByQuests(bool finish);
    /// Builds what is paid for, one stage after another. False when nothing is.
    bool Finish();
    /// Cuts the build short. What is not built by now is built another time.
    void StopBuilding() { _build.Stop(); }

    /// The stage that is built next, or right now, has a price.
    bool HasCosts() const;

 private:
    void SetPaid(BeautifyObjectVisual& stage);
    BeautifyObjectVisual* PaidStage() const;
    Routine Build();
    Routine BuildNext();
    void SetBuilt(BeautifyObjectVisual& stage);
    void Celebrate(const std::string& what, double seconds) const;
    void ShowLooks(std::int32_t built, bool isAtWork);

    Shared<const game::BeautifyObjectData> _beautifyObjectData;
    Optional<SceneObject> _site;
    BOOST_DESCRIBE_CLASS(BeautifyObject, (Component), (), (), (_beautifyObjectData, _site))

    Shared<BeautifyObjectSaveData> _record;
    std::vector<Ref<BeautifyObjectVisual>> _stages;
    RoutineHandle _build;
};

}  // namespace game
