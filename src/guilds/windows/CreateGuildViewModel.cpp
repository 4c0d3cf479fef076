#include "guilds/windows/CreateGuildViewModel.h"

#include <boost/algorithm/string/case_conv.hpp>

#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "guilds/GuildService.h"
#include "guilds/windows/GuildForm.h"
#include "guilds/windows/GuildWindow.h"
#include "guilds/windows/Pennant.h"

namespace game {

REGISTER(CreateGuildViewModel);

void CreateGuildViewModel::Created() {
    GetService<GuildService>().OnCreateGuild.Add(this, &CreateGuildViewModel::OnCreateGuild);
    _createGuildButton->OnClicked.Add(this, &CreateGuildViewModel::OnClickCreate);
    _form->OnTagChanged.Add(this, &CreateGuildViewModel::ShowTag);
    ShowTag("");
}

void CreateGuildViewModel::ShowTag(const std::string& tag) {
    for (std::size_t i = 0; i < _pennants.size(); ++i)
        _pennants[i]->Show(static_cast<std::int32_t>(i), boost::to_upper_copy(tag));
}

void CreateGuildViewModel::OnClickCreate() {
    auto guild = _form->Read();
    if (!guild) return;
    _createGuildButton->SetInteractable(false);  // until the answer
    GetService<GuildService>().CreateGuild(std::move(*guild));
}

void CreateGuildViewModel::OnCreateGuild(bool success, std::int64_t code) {
    constexpr int HasGuild = 409;
    _createGuildButton->SetInteractable(true);
    if (success || code == HasGuild) {
        Object().GetInParents<GuildWindow>()->HandOver();
    } else {
        _form->Refuse(code);
    }
}

}  // namespace game
