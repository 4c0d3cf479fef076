#pragma once

#include <optional>
#include <vector>

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "guilds/GuildService.h"
#include "guilds/windows/ChatNews.h"

namespace engine {
class Animation;
}

namespace game {

class Pennant;

/// The way to the guilds, beside the park, once they are open to the player. It flies the pennant of the
/// player's guild, and is marked from each start on, and whenever something happens while no guild window is
/// open. The window then marks the tabs where that was.
class GuildButton : public Component {
 public:
    void Created() override;

 private:
    void Unlock();
    void ShowGuild();
    void SetMarked(bool marked);
    void Mark(std::int32_t tab);

    void OnGuildAvailabilityChanged();
    void MarkChat();
    void OnRecruitmentsUpdated(const GuildService::Recruitments& recruitments,
                               std::optional<std::size_t>& known);
    void OnClickGuild();
    void OpenWindow();

    Ref<Pennant> _pennant;
    Ref<SceneObject> _noPennant, _exclamation;
    Ref<Animation> _wind;
    BOOST_DESCRIBE_CLASS(GuildButton, (Component), (), (), (_pennant, _noPennant, _exclamation, _wind))

    std::int32_t _guildTabToOpen = 0;                    // where the player was
    std::vector<std::int32_t> _guildExclamationMarkers;  // tabs with news
    // What it was told of last; nothing is news to who knows nothing yet.
    std::optional<std::size_t> _guildRecruitmentsOfUser, _guildRecruitmentsOfGuild;
    ChatNews _chatNews;
};

}  // namespace game
