#pragma once

#include <optional>
#include <vector>

#include "core/Engine.h"
#include "engine/base/Map.h"
#include "engine/base/Rect.h"
#include "engine/scene/Component.h"
#include "quests/tutorial/SpeechBubblePosition.h"

namespace engine {
class Animation;
class Text;
}  // namespace engine

namespace game {

class CharacterEntry;
class TutorialStepTemplate;

/// Somebody who tells new players what to do, in a few words. It goes out of the way of what the words are
/// about, unless the step says where it stands.
class TutorialSpeechBubbleViewModel : public Component {
 public:
    void FadeIn(const TutorialStepTemplate& step);
    void FadeOut();
    /// Places that are to be seen, in the units of the screen's middle.
    void Avoid(const std::vector<Rect>& places);
    /// It stands somewhere since it has popped up.
    bool IsPlaced() const { return _height.has_value(); }

 private:
    Routine Leave();
    bool IsFree(float height, const std::vector<Rect>& places) const;

    Ref<Text> _titleText, _descriptionText;
    Ref<Animation> _tutAnimation;
    Ref<CharacterEntry> _characterEntry;
    std::vector<float> _heights;  // where it may stand, the best first
    Map<SpeechBubblePosition, float> _positions;
    BOOST_DESCRIBE_CLASS(TutorialSpeechBubbleViewModel, (Component), (), (),
                         (_titleText, _descriptionText, _tutAnimation, _characterEntry, _heights, _positions))

    std::optional<SpeechBubblePosition> _position;  // that the step asks for
    bool _isShown = false, _isPlaced = false;
    std::optional<float> _height;  // none until it stands somewhere
    RoutineHandle _leaving;
};

}  // namespace game
