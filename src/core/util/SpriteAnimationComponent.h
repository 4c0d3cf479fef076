#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Component.h"

namespace game {

/// Pictures that make a movement when they are shown one after another.
struct AnimationConfig {
    std::string Name;
    std::vector<Sprite> Sprites;
    float Duration = 1;  // seconds for all of them

    BOOST_DESCRIBE_CLASS(AnimationConfig, (), (Name, Sprites, Duration), (), ())
    static constexpr std::string_view Needed[] = {"Name", "Sprites"};
};

/// Plays sprites on the picture on its object, picture by picture. After a hitch it catches up without
/// leaving any out.
class SpriteAnimationComponent : public Component {
 public:
    const std::vector<Sprite>& Sprites() const { return _sprites; }
    bool IsRunning() const { return _isRunning; }
    float Duration() const { return _totalAnimationLength; }

    /// From the first sprite, which shows when the last one is due to change.
    void Play();
    void Stop() { _isRunning = false; }
    void Resume() { _isRunning = true; }
    void TogglePause() { _isRunning = !_isRunning; }
    /// Takes other sprites, and begins anew with them if it was running.
    void UpdateSprites(std::vector<Sprite> sprites, std::optional<float> duration = {});
    /// Plays one of its animations, unless that is the current one. An empty record when there is none of
    /// that name.
    AnimationConfig PlayAnimation(const std::string& name);

    void Started() override;
    void EveryFrame() override;

 private:
    void ShowNext();

    std::vector<Sprite> _sprites;
    float _totalAnimationLength = 1;
    bool _loop = false, _autoPlay = false;
    std::vector<AnimationConfig> _animationConfigs;
    BOOST_DESCRIBE_CLASS(SpriteAnimationComponent, (Component), (), (),
                         (_sprites, _totalAnimationLength, _loop, _autoPlay, _animationConfigs))

    bool _isRunning = false;
    float _timer = 0;
    std::size_t _spriteIndex = 0;
    std::string _currentAnimation;
};

}  // namespace game
