#include "guilds/windows/GuildLine.h"

#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/ui/Text.h"
#include "guilds/GuildService.h"
#include "guilds/windows/Pennant.h"

namespace game {

REGISTER(GuildLine);

std::string GuildNameText(const GuildMetadata& guild) { return "[" + guild.Tag + "] " + guild.Name; }

std::string GuildLanguageText(const std::string& languageCode) {
    if (languageCode.empty()) return Loca::Get(LocaTable::Guild, "all_languages");
    return Loca::Filled(Loca::Get(LocaTable::Guild, "lang"), "$code$", languageCode);
}

std::string GuildMembersText(const GuildMetadata& guild) {
    return Loca::OutOf(static_cast<std::int64_t>(guild.Members.size()), GuildService::MaxMember);
}

void GuildLine::Show(const GuildMetadata& guild) {
    _textName->SetText(GuildNameText(guild));
    if (_pennant) _pennant->Show(guild.Id, guild.Tag);
    if (_textDescription) _textDescription->SetText(guild.Description);
    if (_textLanguages) _textLanguages->SetText(GuildLanguageText(guild.LanguageCode));
    if (_textMemberCount) _textMemberCount->SetText(GuildMembersText(guild));
}

}  // namespace game
