#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

/// A picture of where runs lead, or of what there is to celebrate. A tap says it in a word.
class AlpacaRunStartTrackEvent : public Component {
 public:
    /// Without an icon it keeps its own.
    void Setup(const std::string& tooltip, const Sprite& icon);
    bool ToolTipActive() const;
    void SetToolTipActive(bool isActive);

 private:
    Ref<Image> _icon;
    Ref<SceneObject> _toolTip;
    Ref<Text> _toolTipText;
    BOOST_DESCRIBE_CLASS(AlpacaRunStartTrackEvent, (Component), (), (), (_icon, _toolTip, _toolTipText))
};

}  // namespace game
