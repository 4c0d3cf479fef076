#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "engine/ui/Text.h"

namespace game {

/// Shows a park object in the funnel, or hides it: green while it shows, else red.
class SelectButton : public Component {
 public:
    void Init(const std::string& identifier);

 private:
    void OnClick();
    void ShowColor();

    Ref<Text> _buttonText;
    BOOST_DESCRIBE_CLASS(SelectButton, (Component), (), (), (_buttonText))

    std::string _identifier;
    bool _isSelected = true;
};

}  // namespace game
