#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "quests/special/SpecialQuestData.h"

namespace game {

/// Somebody looks in, and has a special quest to offer. A tap lets them tell of it.
class SpecialQuestStartViewModel : public Component {
 public:
    /// Has whoever offers the next special quest look in at `parent`, and nobody while there is none to
    /// offer. `entry` is the one that is there.
    static void Update(Ref<SpecialQuestStartViewModel>& entry,
                       const Template<SpecialQuestStartViewModel>& prefab, SceneObject& parent);

    void Created() override;

 private:
    void SetData(const Shared<const SpecialQuestData>& quest);

    Ref<SceneObject> _character;
    BOOST_DESCRIBE_CLASS(SpecialQuestStartViewModel, (Component), (), (), (_character))

    Shared<const SpecialQuestData> _quest;
};

}  // namespace game
