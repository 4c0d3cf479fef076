#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace engine {
class Text;
}

namespace game {

class BeautifyObjectSkin;
struct BeautifyObjectSkinData;

/// A look in the choice of a park object's looks. A tap has the object show it.
class BeautifySkinElement : public Component {
 public:
    void Setup(BeautifyObjectSkin& skins, std::int32_t skin);
    /// Shows again whether the player owns it, and whether the object has it on.
    void Refresh();

    void Created() override;

 private:
    void ShowIcon();
    static std::string NeededFor(const BeautifyObjectSkinData& data);

    Ref<SceneObject> _skinIcon, _chosen, _showButton, _selectedText, _selectedIcon, _lockedIcon;
    Ref<Text> _neededText;  // of one that has no price
    BOOST_DESCRIBE_CLASS(BeautifySkinElement, (Component), (), (),
                         (_skinIcon, _chosen, _showButton, _selectedText, _selectedIcon, _lockedIcon,
                          _neededText))

    Ref<BeautifyObjectSkin> _skins;
    std::int32_t _skin = 0;
};

}  // namespace game
