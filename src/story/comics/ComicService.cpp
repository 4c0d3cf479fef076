#include "story/comics/ComicService.h"

#include <stdexcept>

#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/base/Contains.h"
#include "engine/describe/Register.h"
#include "engine/draw/Stage.h"
#include "story/comics/ComicPopup.h"
#include "ui/popup/PopupService.h"
#include "ui/popup/Turn.h"

namespace game {

REGISTER(ComicService);

void ComicService::AllRegistered() {
    GetService<SaveService>().Keep(this, "ComicServiceSaveData", &ComicService::_save);
}

void ComicService::CheckContent() const {
    for (auto& comic : _comics)
        if (Find(comic->Identifier) != comic)
            throw std::runtime_error("two comics have the Identifier \"" + comic->Identifier +
                                     "\": who has seen one of them would never see the other");
}

void ComicService::AllInitialized() {
    GetService<StatisticService>().OnStatisticUpdated.Add(this, &ComicService::CheckForUnlockedComic);
}

void ComicService::StartIntro() {
    const auto intro = Find("Intro");
    if (intro && !intro->IsLocked()) StartComic(intro->Identifier);
}

void ComicService::CheckForUnlockedComic() {
    if (_activeComicData) return;
    for (auto& comic : _comics) {
        if (IsFinished(comic->Identifier) || !comic->IsUnlocked() || comic->IsLocked()) continue;
        _activeComicData = comic;
        StartRoutine(ShowInTurn());
        return;
    }
}

Routine ComicService::ShowInTurn() {
    const Turn turn(ByItself::Comic);
    co_await turn.Come();
    App::Stage().Melt(0.3);  // the park goes, and the interface with it
    Show();
}

void ComicService::StartComic(const std::string& identifier) {
    const auto comic = Find(identifier);
    if (_activeComicData || !comic || IsFinished(identifier)) return;
    _activeComicData = comic;
    Show();
}

void ComicService::Show() {
    auto& popup = GetService<PopupService>().OpenPopup<ComicPopup>({.Pages = _activeComicData->Pages},
                                                                   PopupLayer::Event);
    popup.OnClose.Add(this, &ComicService::ComicClosed);
}

void ComicService::ComicClosed() {
    if (!TakesPart()) return;  // the game ends, and the player hasn't seen it all
    const std::string& identifier = _activeComicData->Identifier;
    _save.FinishedComics.push_back(identifier);
    auto& statistics = GetService<StatisticService>();
    const std::string finished = "Comic_" + identifier + "_Finished";
    if (!statistics.Statistics().Contains(finished)) statistics.SetStatistic(finished, 1);
    _activeComicData = nullptr;  // only now: what that count begins mustn't be another comic
}

bool ComicService::IsFinished(const std::string& identifier) const {
    return Contains(_save.FinishedComics, identifier);
}

Shared<const ComicData> ComicService::Find(const std::string& identifier) const {
    for (auto& comic : _comics)
        if (comic->Identifier == identifier) return comic;
    return nullptr;
}

}  // namespace game
