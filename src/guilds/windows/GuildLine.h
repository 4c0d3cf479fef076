#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace engine {
class Text;
}

namespace game {

struct GuildMetadata;
class Pennant;

/// Names a guild, wherever one is listed or looked at: its pennant, its name, and what else the prefab has
/// room for. The prefab "GuildLine" has all of it.
class GuildLine : public Component {
 public:
    void Show(const GuildMetadata& guild);

 private:
    Ref<Text> _textName;
    Optional<Pennant> _pennant;
    Optional<Text> _textDescription, _textLanguages, _textMemberCount;
    BOOST_DESCRIBE_CLASS(GuildLine, (Component), (), (),
                         (_textName, _pennant, _textDescription, _textLanguages, _textMemberCount))
};

}  // namespace game
