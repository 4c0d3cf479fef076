#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "park/data/BiomeType.h"
#include "story/scenes/CutsceneData.h"

namespace game {

/// A button of a test scene that leads to another part of the world or to a scene of the story, or locks the
/// screen for good.
class StartsTransition : public Component {
 public:
    void Created() override;

 private:
    void Start();

    game::BiomeType _biome = game::BiomeType::None;
    OrNone<Shared<const CutsceneData>> _cutscene;
    bool _locks = false;
    BOOST_DESCRIBE_CLASS(StartsTransition, (Component), (), (), (_biome, _cutscene, _locks))
};

}  // namespace game
