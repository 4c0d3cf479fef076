#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "guilds/GuildRecords.h"

namespace engine {
class Text;
}

namespace game {

class Pennant;

// How guilds are spoken of, everywhere.
/// "[DUCK] Duckpond Club"
std::string GuildNameText(const GuildMetadata& guild);
/// "Language: en", or that all are welcome.
std::string GuildLanguageText(const std::string& languageCode);
/// How many of the ten places are taken: "8/10".
std::string GuildMembersText(const GuildMetadata& guild);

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
