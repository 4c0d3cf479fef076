#pragma once

#include "engine/base/Signal.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Component.h"
#include "merge/objects/SourceMergeObjectTemplate.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

/// The tile of one kind of board object, wherever a line is explained. What the player has never had is a
/// question mark, unless it begins its line or comes with a chance.
class MergeObjectPreviewViewModel : public Component {
 public:
    /// Tapped, where the prefab has a button. Secrets can't be chosen.
    Signal<const Shared<const MergeObjectTemplate>&> OnSelect;

    /// Without a probability, it is only the thing.
    void Setup(const ObjectSpawnProbability& thing);
    /// Puts a frame around the thing, or takes it away.
    void ShowSelected(const MergeObjectTemplate& selected);

    void Created() override;

 private:
    Ref<Image> _bgImage, _objectIcon;
    Ref<SceneObject> _secret, _chance;
    Ref<Text> _text;
    Optional<SceneObject> _frame, _arrow;  // in a line, the arrow comes from the level before
    Sprite _mergeBG, _sourceBG;
    BOOST_DESCRIBE_CLASS(MergeObjectPreviewViewModel, (Component), (), (),
                         (_bgImage, _objectIcon, _secret, _chance, _text, _frame, _arrow, _mergeBG,
                          _sourceBG))

    Shared<const MergeObjectTemplate> _kind;
};

}  // namespace game
