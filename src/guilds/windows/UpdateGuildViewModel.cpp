#include "guilds/windows/UpdateGuildViewModel.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "guilds/GuildService.h"
#include "guilds/windows/GuildForm.h"

namespace game {

REGISTER(UpdateGuildViewModel);

void UpdateGuildViewModel::Created() {
    _backButton->OnClicked.Add(this, [this] { SetActive(false); });
    _updateGuildButton->OnClicked.Add(this, &UpdateGuildViewModel::OnClickUpdate);
}

void UpdateGuildViewModel::Activated() {
    if (const auto& guild = GetService<GuildService>().OwnGuildMetadata()) _form->Show(*guild);
}

void UpdateGuildViewModel::Deactivated() {
    GetService<GuildService>().OnUserUpdatedOwnGuild.Remove(this,
                                                            &UpdateGuildViewModel::OnUserUpdatedOwnGuild);
}

void UpdateGuildViewModel::OnClickUpdate() {
    auto guild = _form->Read();
    if (!guild) return;
    auto& guilds = GetService<GuildService>();
    guilds.OnUserUpdatedOwnGuild.Remove(this, &UpdateGuildViewModel::OnUserUpdatedOwnGuild);
    guilds.OnUserUpdatedOwnGuild.Add(this, &UpdateGuildViewModel::OnUserUpdatedOwnGuild);
    guilds.UpdateGuildMetadata(std::move(*guild));
}

void UpdateGuildViewModel::OnUserUpdatedOwnGuild(bool success, std::int64_t code) {
    auto& guilds = GetService<GuildService>();
    guilds.OnUserUpdatedOwnGuild.Remove(this, &UpdateGuildViewModel::OnUserUpdatedOwnGuild);
    if (success) return SetActive(false);
    if (const auto& guild = guilds.OwnGuildMetadata()) _form->Refuse(code, *guild);
}

}  // namespace game
