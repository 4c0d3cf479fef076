#pragma once

#include <vector>

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "park/data/BeautifyObjectSaveData.h"

namespace game {

class BeautifyObjectVisual;

/// Something in the park that is built in stages, one after another: each opens as soon as its conditions are
/// met, is paid for, and is built. The stages are the `BeautifyObjectVisual`s below it, in their order.
/// `BeautifyService` owns its record, and finds it when its place has loaded.
class BeautifyObject : public Component {
 public:
    /// None where it only stands in for one.
    const Shared<const game::BeautifyObjectData>& BeautifyObjectData() const { return _beautifyObjectData; }
    void Setup(Shared<BeautifyObjectSaveData> record);

    /// The next to be paid for; none when all are.
    BeautifyObjectVisual* GetNextBeautifyObjectVisual() const;
    /// The next to be built; the last one when all are.
    BeautifyObjectVisual* GetNextVisualBeautifyObjectVisual() const;

    /// Takes the price of the next stage from what the player has. With `finish` it is built at once.
    void Upgrade(bool finish);
    /// Builds the next stage, if it is paid for.
    void Finish();

    /// The player pays for the stage that it is in, or is being built.
    bool HasCosts() const { return _hasCosts; }

 private:
    void CheckVisualStates();

    Shared<const game::BeautifyObjectData> _beautifyObjectData;
    bool _hasCosts = false;
    BOOST_DESCRIBE_CLASS(BeautifyObject, (Component), (), (), (_beautifyObjectData, _hasCosts))

    Shared<BeautifyObjectSaveData> _record;
    std::vector<Ref<BeautifyObjectVisual>> _stages;
};

}  // namespace game
