#include "runner/window/AlpacaRunTabAlbum.h"

#include <algorithm>

#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "core/util/ScrollToObject.h"
#include "engine/describe/Register.h"
#include "engine/scene/Area.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "events/core/EventService.h"
#include "runner/event/EventAlpacaRun.h"
#include "runner/window/AlpacaRunAlbumButton.h"
#include "runner/window/AlpacaRunAlbumPage.h"
#include "runner/window/AlpacaRunAlbumReward.h"
#include "ui/widgets/TabButton.h"
#include "ui/widgets/TabControl.h"

namespace game {

REGISTER(AlpacaRunTabAlbum);

void AlpacaRunTabAlbum::Started() {
    _event = TheRace();
    GetService<EventService>().OnEventUpdated.Add(this, &AlpacaRunTabAlbum::RefreshRewardIndicators);
    ShowProgress();
    MakePages();
}

void AlpacaRunTabAlbum::Refresh() {
    _albumTabControl->ResetTabs();
    MakePages();
}

/// The rewards stand on the bar where they are reached. It is longer than the screen is wide.
void AlpacaRunTabAlbum::ShowProgress() {
    const std::int32_t found = _event->CountUnlockedItems();
    _albumScore->SetText(Loca::Number(found));
    auto rewards = _event->AlbumRewards;
    std::ranges::sort(rewards, {}, &AlbumReward::ScoreToUnlock);
    const auto shareOf = [&](std::int32_t score) {
        return static_cast<float>(score) / static_cast<float>(rewards.back().ScoreToUnlock);
    };
    _albumProgressBar->SetValue(shareOf(found));
    for (auto& reward : rewards) {
        auto& entry = Instantiate(_albumRewardPrefab, *_albumRewardsContainer);
        entry.Object().SetName("reward" + std::to_string(reward.ScoreToUnlock));
        const Vector2 place{shareOf(reward.ScoreToUnlock), 0.5f};
        entry.Need<Area>().SetAnchors(place, place);
        entry.Setup(*_event, reward);
        entry.OnClaimed.Add(this, [this] {
            if (auto* next = NextReward()) _albumRewardsView->Reveal(*next);
        });
        _albumRewards.emplace_back(entry);
    }
    if (auto* next = NextReward())
        SetScrollRectToObjectNormalizedPosition(*_albumRewardsView, _albumRewardsView->Window(), *next);
}

Area* AlpacaRunTabAlbum::NextReward() const {
    const auto next = std::ranges::find_if_not(_albumRewards, [](auto& each) { return each->IsClaimed(); });
    return next == _albumRewards.end() ? nullptr : &(*next)->Need<Area>();
}

void AlpacaRunTabAlbum::MakePages() {
    auto categories = _event->ItemCategories;
    std::ranges::sort(categories, {}, &CollectibleItemCategory::Category);
    _albumButtons.clear();
    std::vector<Ref<TabButton>> buttons;
    std::vector<Ref<TabPage>> pages;
    for (auto& category : categories) {
        auto& button = Instantiate(_albumButtonPrefab, *_albumButtonContainer);
        button.Object().SetName("tab" + NameOf(category.Category));
        button.SetCategoryData(category);
        _albumButtons.emplace_back(button);
        buttons.emplace_back(button.Need<TabButton>());
        auto& page = Instantiate(_albumPagePrefab, *_albumPageContainer);
        page.Setup(*_event, category);
        pages.emplace_back(page);
    }
    _albumTabControl->AddTabs(buttons, pages);
    RefreshRewardIndicators();
}

void AlpacaRunTabAlbum::RefreshRewardIndicators() {
    for (auto& button : _albumButtons)
        button->SetRewardAvailable(_event->IsAnyItemRewardClaimable(button->Category()));
}

}  // namespace game
