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

/// A card with something that belongs to a package. It is not seen until it pops in.
class PackageContentEntry : public Component {
 public:
    void Setup(const Sprite& icon, const std::string& title);

 private:
    Ref<Image> _iconImage;
    Ref<Text> _titleText;
    BOOST_DESCRIBE_CLASS(PackageContentEntry, (Component), (), (), (_iconImage, _titleText))
};

}  // namespace game
