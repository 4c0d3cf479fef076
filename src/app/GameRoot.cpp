#include "app/GameRoot.h"

#include <algorithm>
#include <stdexcept>

#include "app/notices/Reminders.h"
#include "app/settings/SettingsSaveData.h"
#include "core/items/AmountText.h"
#include "core/items/CreditItem.h"
#include "core/items/Icons.h"
#include "core/localization/Loca.h"
#include "core/save/SaveService.h"
#include "core/services/ServiceCore.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/base/Guarded.h"
#include "engine/base/Version.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"
#include "engine/draw/Stage.h"
#include "merge/board/MergeGridService.h"
#include "park/camera/BeautifyCamera.h"
#include "park/service/BeautifyService.h"
#include "quests/missions/CalendarMissionService.h"
#include "shop/offers/views/PopupShop.h"
#include "shop/store/IAPService.h"
#include "story/comics/ComicService.h"
#include "ui/energy/EnergyRegeneration.h"
#include "ui/input/InputService.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupStandard.h"
#include "ui/sound/SoundService.h"
#include "ui/UIService.h"

namespace game {

REGISTER(GameRoot);

void GameRoot::CheckContent() const {
    const auto boards = App::Content().All<MergeGridTemplate>();
    if (std::ranges::count_if(boards, [](auto& b) { return b->Theme == MergeGridTheme::Grass; }) != 1)
        throw std::runtime_error(
            "the game plays on the merge board with the Theme Grass, of which there must be one");
}

void GameRoot::Created() {
    if (Instance) return Object().Destroy();
    Instance = this;
    for (IService* service : Object().AllInChildren<IService>()) _serviceCore->RegisterService(*service);
    auto& saves = GetService<SaveService>();
    saves.OnNoSaveFound.Add(this, [this] { _firstGamestart = true; });
    saves.OnOldSaveIncompatible.Add(this, [this] { _compensateForSaveDeletion = true; });
    SocialNetwork.Send("AppActivated");
    GetService<IAPService>().OnPurchaseSuccess.Add(this, [this](const IAPService::Product& product,
                                                                const StoreProduct& purchase) {
        SocialNetwork.Send(
            "Purchased",
            {{"content_id", product->ProductId}, {"price", purchase.Price}, {"currency", purchase.Currency}});
    });
    _serviceCore->AllRegistered();
    GetService<InputService>().OnInitializeSuccess.Add(this, &GameRoot::OnInputInitialized);
    _serviceCore->WhenStarted(this, &GameRoot::OnAllServicesInitialized);
    _serviceCore->Initialize();
}

/// The board stands before the player sees anything of the game.
void GameRoot::OnInputInitialized() {
    Guarded(*this, [] { GetService<MergeGridService>().PrepareMergeGrid(MergeGridTheme::Grass); });
    GetService<InputService>().ActivateInput();
}

void GameRoot::OnAllServicesInitialized() {
    // Each for itself: whatever fails here, the player's progress must be saved, and the player be let in.
    for (auto step : {&GameRoot::CountStart, &GameRoot::GiveStartCurrencies, &GameRoot::ApplySettings,
                      &GameRoot::BeginEnergyRegeneration, &GameRoot::CompensateForSaveDeletion,
                      &GameRoot::CompensateOldVersions}) {
        Guarded(*this, [&] { (this->*step)(); });
    }
    GetService<SaveService>().AllowSaving();
    GetService<Reminders>().Begin();
    _allInitialized = true;
    GetService<SoundService>().PlaySound("Music", "Music_Loop_2", {.Loop = true, .RetryPlay = true});
    Enter(game::GameState::Beautify);  // behind the loading screen
}

void GameRoot::CountStart() {
    auto& statistics = GetService<StatisticService>();
    if (!statistics.Statistics().Contains("Started")) statistics.IncreaseStatistic("Started", 1);
}

void GameRoot::GiveStartCurrencies() {
    if (!_firstGamestart) return;
    CreditItem("Coin", _startCoins);
    CreditItem("Energy", _startEnergy);
    CreditItem("Diamond", _startDiamonds);
}

void GameRoot::ApplySettings() { SettingsSaveData::Saved().Apply(); }
void GameRoot::BeginEnergyRegeneration() { GetService<EnergyRegeneration>().Begin(); }

void GameRoot::CompensateForSaveDeletion() {
    if (!_compensateForSaveDeletion) return;
    constexpr std::int32_t diamonds = 500;
    CreditItem("Diamond", diamonds);
    GetService<PopupService>().OpenPopup<PopupStandard>(
        OkMessage(Loca::Get(LocaTable::Popup, "title_incompatible_save"),
                  Loca::Filled(Loca::Get(LocaTable::Popup, "desc_incompatible_save"), "%compensation%",
                               AmountInWords("Diamond", diamonds)),
                  Icons::GetSpriteForItem(ItemType::Diamond)),
        PopupLayer::Notice);
}

/// Up to version 0.2.23 the dog's box could get lost.
void GameRoot::CompensateOldVersions() {
    constexpr const char* rewarded = "compensation_dog_rewarded";
    auto& statistics = GetService<StatisticService>();
    auto before = ReadVersion(GetService<SaveService>().PreviousSaveVersion());
    if (statistics.GetStatisticAmount(rewarded) != 0 || !before || before == ReadVersion("0.0") ||
        *before > *ReadVersion("0.2.23")) {
        return;
    }
    CreditItem("merge_reward_source_dog_4", 1);
    statistics.IncreaseStatistic(rewarded, 1);
}

void GameRoot::StartGameState(game::GameState state) {
    if (state != _gameState) App::Stage().Melt(0.25);
    Enter(state);
}

void GameRoot::Enter(game::GameState state) {
    _gameState = state;
    // Whatever fails there, the player must see the buttons that lead away.
    Guarded(*this, [&] {
        if (state == game::GameState::Beautify) EnterPark();
        if (state == game::GameState::MergeGrid) {
            GetService<MergeGridService>().StartMergeGrid(MergeGridTheme::Grass);
        }
    });
    GetService<UIService>().ShowHUDs(state);
    OnChangeGameState.Raise(state);
}

void GameRoot::EnterPark() {
    if (auto& camera = BeautifyCamera::Instance) {
        if (SceneObject* marker = GetService<CalendarMissionService>().MarkerOfActiveStep()) {
            camera->MoveTo(marker->Position(), true, 0.5, 2, true);
        } else {
            camera->MoveToBiomeCameraPosition(true);
        }
    }
    GetService<MergeGridService>().ExitMergeGrid();
    GetService<BeautifyService>().StartBeautify();
    GetService<ComicService>().StartIntro();
}

/// The diamonds are the first thing there, wherever the player comes from.
void GameRoot::OpenShopPopup(const std::string& target) {
    GetService<PopupService>().OpenPopup<PopupShop>({.FocusOfferId = target}, PopupLayer::Shop);
}

void GameRoot::AppPaused(bool paused) {
    if (!paused) SocialNetwork.Send("AppActivated");
}

}  // namespace game
