#include "guilds/windows/GuildChatDateViewModel.h"

#include "core/localization/DateTexts.h"
#include "engine/describe/Register.h"
#include "engine/ui/Text.h"

namespace game {

REGISTER(GuildChatDateViewModel);

void GuildChatDateViewModel::SetDay(DateTime day) { _textDate->SetText(DateText(day)); }

}  // namespace game
