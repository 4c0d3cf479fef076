#pragma once

#include <string>

#include "engine/paint/Picture.h"
#include "ui/effects/BaseEffect.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

struct BeautifyTextEffectData {
    std::string Text;
    Vector3 StartPosition;
    double Duration = 1.5;
    Sprite IconSprite;  // beside the text, if there is one
    Callback<BaseEffect&> OnEffectFinished;
};

/// A small gain or loss that rises above the park, such as "+5" and a coin. `ShowTextAbove` starts it.
class BeautifyTextEffect : public BaseEffect {
 public:
    using EffectData = BeautifyTextEffectData;

    void StartEffect(const BeautifyTextEffectData& data);

 private:
    Ref<Text> _text;
    Ref<Image> _image;
    BOOST_DESCRIBE_CLASS(BeautifyTextEffect, (BaseEffect), (), (), (_text, _image))
};

/// Such a text rises above a place of the park, while the player looks at the park.
void ShowTextAbove(Vector3 place, std::string text, const Sprite& icon);

}  // namespace game
