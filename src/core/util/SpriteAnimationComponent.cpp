#include "core/util/SpriteAnimationComponent.h"

#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "engine/draw/IShowsSprite.h"

namespace game {

REGISTER(SpriteAnimationComponent);

void SpriteAnimationComponent::Started() {
    if (!Get<IShowsSprite>())
        Log::Warning("[SpriteAnimationComponent] Nothing on ", Name(), " shows sprites");
    if (_autoPlay) Play();
}

void SpriteAnimationComponent::Play() {
    _spriteIndex = 0;
    _isRunning = true;
}

void SpriteAnimationComponent::EveryFrame() {
    if (!_isRunning || _sprites.empty()) return;
    _timer += App::Clock().Delta();
    float timePerSprite = _totalAnimationLength / static_cast<float>(_sprites.size());
    if (_timer < timePerSprite) return;
    _timer -= timePerSprite;
    ShowNext();
}

void SpriteAnimationComponent::ShowNext() {
    if (++_spriteIndex >= _sprites.size()) {
        _spriteIndex = _loop ? 0 : _sprites.size() - 1;
        _isRunning = _loop;
    }
    if (auto* picture = Get<IShowsSprite>()) picture->SetSprite(_sprites[_spriteIndex]);
}

void SpriteAnimationComponent::UpdateSprites(std::vector<Sprite> sprites, std::optional<float> duration) {
    _sprites = std::move(sprites);
    _totalAnimationLength = duration.value_or(_totalAnimationLength);
    _spriteIndex = 0;
}

AnimationConfig SpriteAnimationComponent::PlayAnimation(const std::string& name) {
    for (auto& animation : _animationConfigs) {
        if (animation.Name != name) continue;
        if (name != _currentAnimation) {
            UpdateSprites(animation.Sprites, animation.Duration);
            _currentAnimation = name;
            Resume();
        }
        return animation;
    }
    return {};
}

}  // namespace game
