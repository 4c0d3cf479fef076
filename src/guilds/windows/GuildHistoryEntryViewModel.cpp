#include "guilds/windows/GuildHistoryEntryViewModel.h"

#include <boost/algorithm/string.hpp>

#include "core/localization/DateTexts.h"
#include "core/localization/Loca.h"
#include "core/localization/StringTable.h"
#include "engine/base/Map.h"
#include "engine/describe/NameOf.h"
#include "engine/describe/Register.h"
#include "engine/text/Fonts.h"
#include "engine/ui/Text.h"
#include "guilds/windows/ChatBubble.h"

namespace game {

REGISTER(GuildHistoryEntryViewModel);

namespace {

/// Fills all places in one go: who is called "$user2$" stays who they are.
std::string WithAll(std::string_view text, const Map<std::string_view, std::string>& places) {
    std::string filled;
    while (!text.empty()) {
        const auto place = std::ranges::find_if(places, [&](auto& p) { return text.starts_with(p.first); });
        if (place != places.end()) {
            filled += place->second;
            text.remove_prefix(place->first.size());
        } else {
            filled += text.front();
            text.remove_prefix(1);
        }
    }
    return filled;
}

std::string Highlighted(const std::string& value) {
    return value.empty() ? "" : "<color=#d7fffe>" + Fonts::Escaped(value) + "</color>";
}

std::string Info(const HistoryEntry& entry, std::size_t place) {
    return place < entry.ActionInfoData.size() ? entry.ActionInfoData[place] : "";
}

/// The first or second of the people concerned; without a profile there is only a number.
std::string PersonName(const HistoryEntry& entry, std::size_t place) {
    const auto& people = entry.UserMetaDatas;
    return place < people.size() && people[place] ? people[place]->UserName : Info(entry, place);
}

/// What has been changed of the guild. Who hears of it live isn't told.
std::string FieldName(const std::string& key) {
    if (key.empty()) return "";
    const std::string name =
        Loca::Get(LocaTable::Guild, boost::to_lower_copy(boost::erase_all_copy(key, "new")));
    // "Language: $code$" has a place of its own for the value, which follows here anyway.
    const std::string withoutPlace = boost::trim_right_copy(Loca::Filled(name, "$code$", ""));
    return withoutPlace == name ? name + ":" : withoutPlace;
}

std::string FieldValue(const std::string& key, const std::string& value) {
    if (key == "newLang" && value.empty()) return Loca::Get(LocaTable::Guild, "all_languages");
    if (key == "open") return Loca::Get(LocaTable::Guild, "open_allow_" + boost::to_lower_copy(value));
    return value;
}

std::string BlockedText(const HistoryEntry& entry) {
    const std::string blocked = Info(entry, 2);
    if (boost::iequals(blocked, "false")) return "";
    if (!boost::iequals(blocked, "true")) return blocked;
    return Loca::Filled(Loca::Get(LocaTable::Guild, "recruitment_blocked"), "$user$", PersonName(entry, 0));
}

std::string KeyOf(GuildHistoryAction action) { return "system_" + boost::to_lower_copy(NameOf(action)); }

std::string TextOf(const HistoryEntry& entry) {
    std::string info1, info2;
    switch (entry.Action) {
        case GuildHistoryAction::UPDATE:
            info1 = FieldName(Info(entry, 1));
            info2 = FieldValue(Info(entry, 1), Info(entry, 2));
            break;
        case GuildHistoryAction::DENY_INVITATION:
        case GuildHistoryAction::DENY_APPLICATION:
            info1 = BlockedText(entry);
            break;
        case GuildHistoryAction::CHANGE_ROLE:
            if (const std::string role = Info(entry, 2); !role.empty())
                info1 = Loca::Get(LocaTable::Guild, boost::to_lower_copy(role));
            break;
        default:
            break;
    }
    return boost::trim_right_copy(WithAll(Loca::Get(LocaTable::Guild, KeyOf(entry.Action)),
                                          {{"$user1$", Highlighted(PersonName(entry, 0))},
                                           {"$user2$", Highlighted(PersonName(entry, 1))},
                                           {"$info1$", Highlighted(info1)},
                                           {"$info2$", Highlighted(info2)}}));
}

}  // namespace

void GuildHistoryEntryViewModel::CheckContent() const {
    for (const char* key :
         {"tag", "name", "description", "lang", "open", "open_allow_true", "open_allow_false"})
        CheckText("Guild", key);
    for (auto& [action, name] : NamedValues<GuildHistoryAction>) CheckText("Guild", KeyOf(action));
    for (auto& [role, name] : NamedValues<MemberRole>)
        CheckText("Guild", boost::to_lower_copy(std::string(name)));
}

void GuildHistoryEntryViewModel::SetRecord(const Shared<HistoryEntry>& entry) {
    _historyEntry = entry;
    _textSendDate->SetText(DateAndTimeText(OnDeviceClock(entry->At)));
    Refresh();
}

void GuildHistoryEntryViewModel::Refresh() {
    std::string text = TextOf(*_historyEntry);
    if (text == _textMessage->Content()) return;
    _textMessage->SetMarkup(std::move(text));
    Need<ChatBubble>().Fit();
}

}  // namespace game
