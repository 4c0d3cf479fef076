#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "quests/special/SpecialQuestData.h"

namespace game {

/// Somebody looks in, and has a special quest to offer. A tap lets them tell of it.
class SpecialQuestStartViewModel : public Component {
 public:
    /// Called once.
    void SetData(const Shared<const SpecialQuestData>& quest);
    const Shared<const SpecialQuestData>& Quest() const { return _quest; }

    void Created() override;

 private:
    Ref<SceneObject> _character;
    BOOST_DESCRIBE_CLASS(SpecialQuestStartViewModel, (Component), (), (), (_character))

    Shared<const SpecialQuestData> _quest;
};

}  // namespace game
