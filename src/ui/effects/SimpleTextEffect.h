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

/// A few words that rise from where something went well, or did not: `StartCanvasEffect<SimpleTextEffect>(
/// "SimpleTextEffect", {.Text = text, .StartPosition = Position()})`. They stay on the screen.
class SimpleTextEffect : public BaseEffect {
 public:
    using EffectData = SimpleTextEffectData;

    void StartEffect(const SimpleTextEffectData& data);

 private:
    void KeepOnScreen();

    Ref<engine::Text> _text;
    BOOST_DESCRIBE_CLASS(SimpleTextEffect, (BaseEffect), (), (), (_text))
};

}  // namespace game
