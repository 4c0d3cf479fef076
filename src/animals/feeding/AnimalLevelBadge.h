#pragma once

#include <vector>

#include "core/Engine.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

/// The level of an animal, on a badge that becomes more precious with it.
class AnimalLevelBadge : public Component {
 public:
    /// A level that the animal has not reached yet has a pale one.
    void Show(std::int32_t level, bool isReached = true);
    /// For what comes again and again after the highest level.
    void ShowEndless();

    static constexpr std::string_view Needed[] = {"sprites", "lockedSprites"};

 private:
    Ref<Image> _badge;
    Ref<Text> _number;
    Ref<SceneObject> _endless;
    // For level 1 and so on; the last is for all above it, too.
    std::vector<Sprite> _sprites, _lockedSprites;
    BOOST_DESCRIBE_CLASS(AnimalLevelBadge, (Component), (), (),
                         (_badge, _number, _endless, _sprites, _lockedSprites))
};

}  // namespace game
