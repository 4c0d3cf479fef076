#include "guilds/windows/PlayerCard.h"

#include <algorithm>

#include "core/localization/Loca.h"
#include "core/util/TarrowinTimerFormatHelper.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "engine/scene/Area.h"
#include "engine/ui/Text.h"
#include "players/avatars/UserAvatarComponent.h"

namespace game {

REGISTER(PlayerCard);

namespace {

std::string LevelText(const std::optional<UserData>& player) {
    return Loca::Get("BeautifyPopups", "beautify_level_preview_header") + " " +
           (player ? Loca::Number(player->Level) : "");
}

std::string LastActiveText(const UserData& player) {
    // Somebody who is here now, by a clock that is ahead of this one.
    constexpr TimeSpan Shortest = TimeSpan::FromSeconds(1);
    const TimeSpan since = std::max(App::Clock().UtcNow() - player.LastActive, Shortest);
    return Loca::Filled(Loca::Get(LocaTable::Popup, "user_last_active"), "$active$",
                        ConvertTimeToXHighestExisting(since, 1));
}

}  // namespace

void PlayerCard::Show(const std::optional<UserData>& player) {
    _avatar->SetUserData(player);
    _textUserName->SetText(player ? player->UserName : "");
    if (_textUserLevel) _textUserLevel->SetText(LevelText(player));
    if (_textLastActive) _textLastActive->SetText(player ? LastActiveText(*player) : "");
    FitWords();
}

void PlayerCard::FitWords() {
    constexpr float Margin = 24, Gap = 14;
    const float left = _words->Object().LocalPosition().x + _words->Bounds().x;
    float width = Need<Area>().Bounds().Right() - Margin - left;
    for (std::size_t i = 0; _side && i < _side->ChildCount(); ++i) {
        if (_side->Child(i).Active()) width -= _side->Child(i).Area()->Size().x + Gap;
    }
    _words->SetSize({width, _words->Size().y});
    for (std::size_t i = 0; i < _words->Object().ChildCount(); ++i) {
        Area& words = *_words->Object().Child(i).Area();
        words.SetSize({width, words.Size().y});
    }
}

}  // namespace game
