#pragma once

#include "core/Engine.h"
#include "engine/base/Callback.h"
#include "engine/scene/Component.h"
#include "guilds/GuildRecords.h"

namespace engine {
class Button;
}

namespace game {

/// A guild that the player may join, or knock at with a few words. Its prefabs are a "GuildLine" with a
/// button for the one or the other.
class ApplyToGuildViewModel : public Component {
 public:
    /// Calls back with itself when its button is tapped.
    void SetData(const Shared<GuildMetadata>& guild, Callback<ApplyToGuildViewModel&> onClickApply);
    const Shared<GuildMetadata>& Guild() const { return _guild; }
    /// Its button rests until the server has answered.
    void SetWaiting(bool waiting);

 private:
    Ref<Button> _applyButton;
    BOOST_DESCRIBE_CLASS(ApplyToGuildViewModel, (Component), (), (), (_applyButton))

    Shared<GuildMetadata> _guild;
};

}  // namespace game
