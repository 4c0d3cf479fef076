#include "runner/window/AlpacaRunTabStart.h"

#include <algorithm>

#include "core/GameManager.h"
#include "core/items/InventoryService.h"
#include "core/localization/Loca.h"
#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "core/util/TarrowinTimerFormatHelper.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Text.h"
#include "events/core/EventService.h"
#include "runner/event/EventAlpacaRun.h"
#include "runner/popups/PopupAlpacaRunAbilities.h"
#include "runner/popups/PopupAlpacaRunStartWarning.h"
#include "runner/popups/PopupAlpacaRunTutorial.h"
#include "runner/window/AlpacaRunAnimalSelect.h"
#include "runner/window/AlpacaRunBoosterChoice.h"
#include "runner/window/AlpacaRunStartAbilityButton.h"
#include "runner/window/AlpacaRunStartTrackEvent.h"
#include "ui/popup/PopupService.h"
#include "ui/shop/PriceDisplay.h"

namespace game {

REGISTER(AlpacaRunTabStart);

namespace {

constexpr TimeSpan LastMinutes = TimeSpan::FromMinutes(5);  // a run may take longer

TimeSpan TimeLeft() { return TheRace().EventData().EventEndDate - App::Clock().UtcNow(); }

}  // namespace

void AlpacaRunTabStart::Created() {
    MakeAbilityButtons();
    MakeTrackAndEvent();
    GetService<InventoryService>().OnInventoryItemChanged.Add(this, &AlpacaRunTabStart::Refresh);
    GetService<EventService>().OnEventUpdated.Add(this, &AlpacaRunTabStart::Refresh);
    GetService<ProcessService>().OnTick.Add(this, &AlpacaRunTabStart::RefreshTimer);
    _animals->OnAnimalChanged.Add(this, &AlpacaRunTabStart::OnAnimalChanged);
    _startButton->OnClicked.Add(this, &AlpacaRunTabStart::OnStartClicked);
    _eventTutorialButton->OnClicked.Add(
        this, [] { GetService<PopupService>().OpenPopup<PopupAlpacaRunTutorial>(); });
    _boosterItemsInfo->OnClicked.Add(
        this, [] { GetService<PopupService>().OpenPopup("PopupAlpacaRunBoosterItemsInfo"); });
    OnAnimalChanged();
}

void AlpacaRunTabStart::MakeAbilityButtons() {
    for (auto ability : AbilityTypes) {
        auto& button = Instantiate(_abilityButtonPrefab, *_abilityButtonContainer);
        button.Object().SetName(NameOf(ability));
        button.Need<Button>().OnClicked.Add(this, [this] {
            GetService<PopupService>().OpenPopup<PopupAlpacaRunAbilities>(
                {.CurrentAnimalData = &_animals->Animal()});
        });
        _abilityButtons[ability] = button;
    }
}

// Where it leads

void AlpacaRunTabStart::MakeTrackAndEvent() {
    auto& now = TheRace().CurrentEventTemplate();
    AddTrackEvent(GetName(std::ranges::min(now.RunTracks)), now.TrackIcon);
    if (!now.RunEvents.empty()) AddTrackEvent(GetName(std::ranges::min(now.RunEvents)), now.EventIcon);
}

void AlpacaRunTabStart::AddTrackEvent(const std::string& name, const Sprite& icon) {
    auto& entry = Instantiate(_trackEventPrefab, *_trackEventContainer);
    entry.Setup(name, icon);
    entry.Need<Button>().OnClicked.Add(this, [this, &entry] { OnTracksAndEventsClick(entry); });
    _tracksAndEvents.push_back(entry);
}

/// One at a time says what it is.
void AlpacaRunTabStart::OnTracksAndEventsClick(AlpacaRunStartTrackEvent& clicked) {
    for (auto& entry : _tracksAndEvents)
        entry->SetToolTipActive(entry == &clicked && !clicked.ToolTipActive());
}

// What is shown

void AlpacaRunTabStart::OnAnimalChanged() {
    _boosterItems->SetAnimal(_animals->Animal());
    Refresh();
}

void AlpacaRunTabStart::Refresh() {
    for (auto& [ability, button] : _abilityButtons) button->Show(_animals->Animal(), ability);
    _abilityButtonContainer->SetActive(_animals->Animal().IsUnlocked());
    RefreshTimer();
}

/// Who has none left reads when the next one comes, and may rather wait than pay, unless the race is over by
/// then.
void AlpacaRunTabStart::ShowAttempts() {
    const std::int32_t attempts = EventAlpacaRun::HeldAttempts();
    const bool isForSale = attempts <= 0;
    if (isForSale && _startButtonText->Active()) App::Interface().TakeForNew(*_startButton);
    _startButtonText->SetActive(!isForSale);
    const Price price = TheRace().GetCurrentAttemptPrice();
    _startButtonDiamondText->SetActive(isForSale);
    _startButtonDiamondText->SetPrice(price);
    _diamonds->SetActive(isForSale && price.ItemIdentifier == "Diamond");
    const auto next = TheRace().GetCurrentAttemptProcess();
    const bool isWorthWaiting = isForSale && next && next->EndTime < TheRace().EndDate();
    _attemptsText->SetText(isWorthWaiting ? Loca::Filled(Loca::Get(LocaTable::AlpacaRun, "attempt_in"),
                                                         "%%TIME%%", CountdownTo(next->EndTime))
                                          : Loca::OutOf(attempts, TheRace().MaxAttempts));
}

void AlpacaRunTabStart::RefreshTimer() {
    ShowAttempts();
    _eventTimerText->SetText(TheRace().IsRunning() ? CountdownTo(TheRace().EndDate())
                                                   : Loca::Get(LocaTable::AlpacaRun, "race_over"));
    _startButton->SetInteractable(_animals->Animal().IsUnlocked() && TheRace().CanStartRun());
}

// The run

void AlpacaRunTabStart::OnStartClicked() {
    if (TimeLeft() > LastMinutes) return StartRun();
    GetService<PopupService>().OpenPopup<PopupAlpacaRunStartWarning>().OnConfirm.Add(
        this, &AlpacaRunTabStart::StartRun);
}

void AlpacaRunTabStart::StartRun() {
    if (!TheRace().CanStartRun()) return;  // or the player would pay for nothing
    if (EventAlpacaRun::HeldAttempts() <= 0 && !TheRace().TryPurchaseAttempt())
        return GameManager::Instance->OpenShopPopup("DiamondBundles");
    Layout::ArrangeAll(_startButton->Object());  // one that has just sold a run melts away without its price
    RunChoice choice{.Animal = _animals->Animal().Identifier()};
    _boosterItems->AddTo(choice);
    TheRace().StartRun(std::move(choice));
}

}  // namespace game
