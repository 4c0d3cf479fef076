#include "guilds/windows/GuildLine.h"

#include "engine/describe/Register.h"
#include "engine/ui/Text.h"
#include "guilds/GuildRecords.h"
#include "guilds/windows/GuildTexts.h"
#include "guilds/windows/Pennant.h"

namespace game {

REGISTER(GuildLine);

void GuildLine::Show(const GuildMetadata& guild) {
    _textName->SetText(GuildNameText(guild));
    if (_pennant) _pennant->Show(guild.Id, guild.Tag);
    if (_textDescription) _textDescription->SetText(guild.Description);
    if (_textLanguages) _textLanguages->SetText(GuildLanguageText(guild.LanguageCode));
    if (_textMemberCount) _textMemberCount->SetText(GuildMembersText(guild));
}

}  // namespace game
