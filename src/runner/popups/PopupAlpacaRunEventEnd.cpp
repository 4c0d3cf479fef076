#include "runner/popups/PopupAlpacaRunEventEnd.h"

#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Text.h"
#include "runner/event/EventAlpacaRun.h"
#include "runner/popups/AlpacaRunLeaderboardReward.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(PopupAlpacaRunEventEnd);

void PopupAlpacaRunEventEnd::Fill() {
    _endButton->OnClicked.Add(this, &PopupAlpacaRunEventEnd::Close);
    _endButton->SetInteractable(false);
    OnClose.Add(this, &PopupAlpacaRunEventEnd::TakeLeave);
    IsLate() ? TellLatePrize() : SayGoodbye();
}

void PopupAlpacaRunEventEnd::SayGoodbye() {
    _words->SetText(Data().Event->LandscapeText("end"));
    const std::int32_t points = EventAlpacaRun::HeldPoints();
    points > 0 ? AskForRank(points) : ShowRank(0, 0);
}

void PopupAlpacaRunEventEnd::TellLatePrize() {
    _words->SetText(Loca::Get(LocaTable::AlpacaRun, "end_late"));
    _endText->SetText(Loca::Get(LocaTable::AlpacaRun, "album_claim"));
    AskForRank(Data().Event->EventData().OwedPrizes.At(Data().OwedRace));
}

const std::string& PopupAlpacaRunEventEnd::Leaderboard() const {
    return IsLate() ? Data().OwedRace : Data().Event->EventData().CurrentLeaderboardId;
}

void PopupAlpacaRunEventEnd::AskForRank(std::int32_t points) {
    GetService<LeaderboardService>().SettlePoolUserScore(
        Leaderboard(), points, {this, [this](const std::optional<LeaderboardUserData>& own) {
                                    if (_endButton->Interactable()) return;  // too late
                                    own ? ShowRank(own->Ranking, own->Score) : ShowError();
                                }});
    StartRoutine(LosePatience());
}

/// A server that takes the question and doesn't answer must not keep the player.
Routine PopupAlpacaRunEventEnd::LosePatience() {
    co_await RealSeconds(10);
    if (!_endButton->Interactable()) ShowError();
}

void PopupAlpacaRunEventEnd::ShowRank(std::int32_t rank, std::int32_t score) {
    _isSettled = true;
    if (score > 0 && !Data().Event->IsPrizePaid(Leaderboard()))
        _ownRewards = Data().Event->GetLeaderboardRankRewards(rank);
    _loadingCircle->SetActive(false);
    _rankTag->SetActive(true);
    _rank->SetText(rank > 0 ? Loca::Number(rank) : "");  // nobody is number 0
    for (auto& item : _ownRewards) Instantiate(_rewardPrefab, *_rewardsContainer).SetItemData(item);
    _rewardsContainer->SetActive(!_ownRewards.empty());
    _noRewards->SetActive(_ownRewards.empty());
    _endButton->SetInteractable(true);
    GetService<SoundService>().PlaySound("Effects", _ownRewards.empty() ? "Race_Goodbye" : "Race_Rank");
}

void PopupAlpacaRunEventEnd::ShowError() {
    _loadingCircle->SetActive(false);
    _words->SetText(Loca::Get(LocaTable::AlpacaRun, "end_error"));
    _endText->SetText(Loca::Get(LocaTable::Popup, "btn_ok"));
    _endButton->SetInteractable(true);
}

void PopupAlpacaRunEventEnd::TakeLeave() {
    EventAlpacaRun& race = *Data().Event;
    if (!race.TakesPart()) return;  // the game ends, and says goodbye again
    if (_isSettled) race.ClaimLeaderboardRewards(Leaderboard(), _ownRewards);
    if (IsLate()) {
        if (_isSettled) race.EventData().OwedPrizes.Remove(Data().OwedRace);
    } else if (_isSettled) {
        race.EndEvent();
    } else if (race.IsNextRaceOpen()) {
        race.EndOwing();
    }
}

}  // namespace game
