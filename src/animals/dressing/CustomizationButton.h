#pragma once

#include "animals/dressing/CustomizationData.h"
#include "engine/scene/Component.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace game {

/// Something that an animal can put on, in the list of its kind. What is locked does not answer.
class CustomizationButton : public Component {
 public:
    void Setup(const CustomizationData& accessory);
    void SetSelection(bool selected) { _selected->SetActive(selected); }
    engine::Button& Button() const { return *_button; }

 private:
    Ref<engine::Button> _button;
    Ref<Image> _image;
    Ref<SceneObject> _selected, _unselected, _locked, _lockImage;
    BOOST_DESCRIBE_CLASS(CustomizationButton, (Component), (), (),
                         (_button, _image, _selected, _unselected, _locked, _lockImage))
};

}  // namespace game
