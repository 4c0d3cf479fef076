#pragma once

#include <string>

#include "ui/effects/BaseEffect.h"

namespace engine {
class Group;
class Text;
}  // namespace engine

namespace game {

struct SimpleTextEffectData {
    std::string Text;
    Vector3 StartPosition;
    double Duration = 3;
    Callback<BaseEffect&> OnEffectFinished;
};

/// A few words that rise above what they speak of, on a ground of their own. They stay on the screen.
class SimpleTextEffect : public BaseEffect {
 public:
    using EffectData = SimpleTextEffectData;

    void StartEffect(const SimpleTextEffectData& data);
    /// Ends early once that is hidden, such as by another tab.
    void SpeakOf(SceneObject& thing) { _thing = thing; }

    void LateInFrame() override;

 private:
    void KeepOnScreen();

    Ref<engine::Text> _text;
    Ref<Group> _ground;
    Vector2 _margin;  // by which it is larger than the text
    BOOST_DESCRIBE_CLASS(SimpleTextEffect, (BaseEffect), (), (), (_text, _ground, _margin))

    Ref<SceneObject> _thing;
};

/// For a moment, above an element of the interface, which may be gone before the words are. Ends what was
/// said before. What a popup says goes with it, but for its last words: those it says once it is closing. What
/// is said above something in sight also goes when that is hidden.
void SayAbove(const Component& element, const std::string& text);

}  // namespace game
