#include "guilds/windows/ApplyToGuildViewModel.h"

#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "guilds/GuildService.h"
#include "guilds/windows/GuildLine.h"

namespace game {

REGISTER(ApplyToGuildViewModel);

void ApplyToGuildViewModel::SetData(const Shared<GuildMetadata>& guild,
                                    Callback<ApplyToGuildViewModel&> onClickApply) {
    _guild = guild;
    Need<GuildLine>().Show(*guild);
    _applyButton->OnClicked.Add(this, [this, onClickApply] { onClickApply(*this); });
    SetWaiting(false);
}

void ApplyToGuildViewModel::SetWaiting(bool waiting) {
    _applyButton->SetInteractable(!waiting && _guild->Members.size() < GuildService::MaxMember);
}

}  // namespace game
