#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "merge/objects/QuestObjective.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

/// A thing that somebody wishes for, on their card, or several of a kind. While they lie on the board it has
/// a tick. A tap explains the thing.
class QuestObjectiveViewModel : public Component {
 public:
    void SetData(const QuestObjective& objective);
    /// True when it has been fulfilled since the last time.
    bool Refresh(const QuestObjective& objective);
    /// Pops in after that time, and out at once.
    void Arrive(double after);
    void Leave();
    /// The thing has come.
    void Receive();

    void Created() override;

 private:
    void ShowInfo();
    void Pop();

    Ref<Image> _item;
    Ref<Text> _amount;  // of several
    Ref<SceneObject> _readyGround, _tick;
    BOOST_DESCRIBE_CLASS(QuestObjectiveViewModel, (Component), (), (), (_item, _amount, _readyGround, _tick))

    Shared<const MergeObjectTemplate> _thing;
};

}  // namespace game
