#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "park/data/BiomeType.h"

namespace engine {
class Button;
}

namespace game {

/// A biome on the world map: an island with the button that leads there. While the player can't go there yet, it
/// lies under clouds, and a sign in place of the button says what opens the way.
class WorldMapBiomeViewModel : public Component {
 public:
    game::BiomeType Biome() const { return _biome; }
    Button& TravelButton() const { return *_travelButton; }
    /// Puts the pin on it that marks where the player is, or takes it away.
    void Mark(bool isThere) { _pin->SetActive(isThere); }

    void Created() override;

 private:
    game::BiomeType _biome = game::BiomeType::None;
    Ref<Button> _travelButton;
    Ref<SceneObject> _lockedSign, _clouds, _pin;
    BOOST_DESCRIBE_CLASS(WorldMapBiomeViewModel, (Component), (), (),
                         (_biome, _travelButton, _lockedSign, _clouds, _pin))
};

}  // namespace game
