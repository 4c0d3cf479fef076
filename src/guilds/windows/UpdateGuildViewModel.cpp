#include "guilds/windows/UpdateGuildViewModel.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "guilds/GuildService.h"
#include "guilds/windows/GuildForm.h"

namespace game {

REGISTER(UpdateGuildViewModel);

void UpdateGuildViewModel::Created() {
    GetService<GuildService>().OnOwnGuildUpdated.Add(this, [this](const Shared<GuildMetadata>& guild) {
        if (guild) _form->Follow(*guild);
    });
    _backButton->OnClicked.Add(this, [this] { SetActive(false); });
    _updateGuildButton->OnClicked.Add(this, &UpdateGuildViewModel::OnClickUpdate);
}

void UpdateGuildViewModel::Activated() {
    if (const auto& guild = GetService<GuildService>().OwnGuildMetadata()) _form->Show(*guild);
}

void UpdateGuildViewModel::OnClickUpdate() {
    if (_updating.Running()) return;
    if (auto guild = _form->Read()) _updating = StartRoutine(Update(std::move(*guild)));
}

/// Whoever goes back meanwhile is told nothing more.
Routine UpdateGuildViewModel::Update(GuildPostData guild) {
    auto update = GetService<GuildService>().UpdateGuildMetadata(std::move(guild));
    if (!update) co_return;
    co_await update;
    if (update->Succeeded()) {
        SetActive(false);
    } else if (const auto& present = GetService<GuildService>().OwnGuildMetadata()) {
        _form->Refuse(update->StatusCode(), *present);
    }
}

}  // namespace game
