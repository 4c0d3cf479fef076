#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/base/Color.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

struct PennantCut {
    Sprite Cloth, Over;  // what is painted, and what lies on it as it is
    BOOST_DESCRIBE_CLASS(PennantCut, (), (Cloth, Over), (), ())
};

/// A guild's own picture: its tag on a cloth whose colour, cut and pattern follow from the guild's id, so
/// that it looks the same everywhere and for everybody. The prefab "Pennant" takes any width; its looks lie
/// in content/guilds/pennants.json.
class Pennant : public Component {
 public:
    void Show(std::int32_t guildId, const std::string& tag);

    static constexpr std::string_view Needed[] = {"colors", "cuts", "patterns"};

 private:
    Ref<SceneObject> _whole;  // has the size that the pictures are made for
    Ref<Image> _cloth, _pattern, _over;
    Ref<Text> _tag;
    std::vector<Color> _colors;
    std::vector<PennantCut> _cuts;
    std::vector<Sprite> _patterns;  // there is also none
    BOOST_DESCRIBE_CLASS(Pennant, (Component), (), (),
                         (_whole, _cloth, _pattern, _over, _tag, _colors, _cuts, _patterns))
};

}  // namespace game
