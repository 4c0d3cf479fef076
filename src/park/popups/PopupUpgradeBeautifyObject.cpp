#include "park/popups/PopupUpgradeBeautifyObject.h"

#include "core/items/InventoryService.h"
#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Text.h"
#include "park/camera/BeautifyCamera.h"
#include "park/map/BiomeService.h"
#include "park/objects/BeautifyObject.h"
#include "park/objects/BeautifyObjectVisual.h"
#include "park/popups/LevelUpRewardEntry.h"
#include "park/popups/PopupUpgradeBeautifyCoinSlider.h"
#include "park/popups/PopupUpgradeBeautifyObjectMission.h"
#include "park/service/BeautifyService.h"
#include "ui/flights/RewardFlights.h"
#include "ui/sound/SoundService.h"
#include "ui/widgets/ClearAtOnce.h"

namespace game {

REGISTER(PopupUpgradeBeautifyObject);

void PopupUpgradeBeautifyObject::Fill() {
    auto& stage = *Data().BeautifyObjectVisual;
    _headerText->SetText(Loca::Get(LocaTable::Beautify, stage.BeautifyObject().BeautifyObjectData()->Name()));
    _button->OnClicked.Add(this, &PopupUpgradeBeautifyObject::Press);
    Refresh();
    ShowRewards();
    GetService<InventoryService>().OnInventoryItemChanged.Add(
        this, [this](const InventoryItem&, std::int32_t change) {
            if (change > 0 && !_quest && !IsClosing()) Refresh();  // coins arrive
        });
    // Its stage is left behind on a journey, such as to the scene of a new day.
    GetService<BiomeService>().OnBiomeStartedLoading.Add(this, &PopupUpgradeBeautifyObject::CloseAtOnce);
    StartRoutine(LookAtStage());
}

/// The popup covers the lower half, so the camera looks at what lies below the stage: the farther below, the
/// more of the park is seen.
Routine PopupUpgradeBeautifyObject::LookAtStage() {
    constexpr Vector3 BelowPerZoom{0.22f, 0, 0.22f};
    auto& camera = BeautifyCamera::Instance;
    if (!camera) co_return;
    co_await camera->Flight();
    if (IsClosing()) co_return;
    const Vector3 stage = Data().BeautifyObjectVisual->DisplayPosition().Position();
    camera->MoveTo(stage + BelowPerZoom * camera->Zoom(), false, 0.5, 2, true);
}

/// Those of who asks for something come first, for the player gets them first.
void PopupUpgradeBeautifyObject::ShowRewards() {
    auto rewards = _quest ? _quest->Rewards : std::vector<CountedItem>();
    _rewardHeaderText->SetText(Loca::Get(LocaTable::Popup, rewards.empty()
                                                               ? "upgrade_beautify_reward_header"
                                                               : "popup_calendar_mission_rewards"));
    for (auto& reward : Data().BeautifyObjectVisual->UpgradeRewards()) rewards.push_back(reward);
    _rewards->SetActive(!rewards.empty());
    ClearAtOnce(*_rewardParent);
    for (auto& reward : rewards) Instantiate(_rewardPrefab, *_rewardParent).Setup(reward);
}

void PopupUpgradeBeautifyObject::Refresh() {
    _quest = GetService<IStageQuests>().QuestFor(*Data().BeautifyObjectVisual->BeautifyObjectVisualData());
    ShowPrice();
    const std::string text = ButtonText();
    if (std::exchange(_shownButtonText, text) != text) App::Interface().TakeForNew(*_button);
    _buttonText->SetText(text);
    _buttonIcon->SetSprite(IsComplete() ? _spriteBuild : _spriteMerge);
}

/// Who asks for the things, and how many more do after them.
void PopupUpgradeBeautifyObject::ShowProvider() {
    const bool isKnown = _quest && _quest->ProviderSprite;
    _providerImage->SetActive(isKnown);
    if (!isKnown) return;
    _providerImage->SetSprite(_quest->ProviderSprite);
    std::string text = Loca::Filled(Loca::Get(LocaTable::Popup, "upgrade_beautify_mission_provider"),
                                    "%%NAME%%", _quest->ProviderName);
    if (_quest->Count > 1) text += " (" + Loca::OutOf(_quest->Number, _quest->Count) + ")";
    _neededItemHeaderText->SetText(text);
}

void PopupUpgradeBeautifyObject::ShowPrice() {
    auto& stage = *Data().BeautifyObjectVisual;
    const bool isPaid = stage.BeautifyState() == BeautifyState::Upgraded;
    _neededItemHeaderText->SetText(isPaid ? Loca::Get(LocaTable::Popup, "upgrade_beautify_mission_paid")
                                          : Loca::Get(LocaTable::Popup, "upgrade_beautify_mission_header"));
    ShowProvider();
    ClearAtOnce(*_contentParent);
    if (isPaid) return;
    if (_quest) {
        for (auto& objective : _quest->Objectives)
            Instantiate(_contentPrefab, *_contentParent).Setup(objective);
    } else {
        auto& data = *stage.BeautifyObjectVisualData();
        for (auto& price : data.Prices()) Instantiate(_coinSliderPrefab, *_contentParent).Setup(price);
        for (auto& count : data.Counts()) Instantiate(_coinSliderPrefab, *_contentParent).Setup(count);
    }
}

std::string PopupUpgradeBeautifyObject::ButtonText() const {
    if (_quest && _quest->IsReady() && !_quest->IsLast())
        return Loca::Get(LocaTable::Popup, "upgrade_beautify_button_solve_sub_quest");
    return Loca::Get(LocaTable::Popup, IsComplete() ? "upgrade_beautify_button_upgrade"
                                                    : "upgrade_beautify_button_to_merge_grid");
}

/// The player has all that it takes now.
bool PopupUpgradeBeautifyObject::IsComplete() const { return _quest ? _quest->IsReady() : CanBuild(); }

/// Either it is paid for, whatever the player holds now, or they have all that it takes.
bool PopupUpgradeBeautifyObject::CanBuild() const {
    auto& stage = *Data().BeautifyObjectVisual;
    return stage.BeautifyState() == BeautifyState::Upgraded ||
           stage.BeautifyObjectVisualData()->UpgradeCostFulfilled();
}

void PopupUpgradeBeautifyObject::Press() {
    if (_quest && _quest->IsReady()) return HandIn();
    if (!_quest && CanBuild()) return Build();
    LeaveFor(GameState::MergeGrid);
}

void PopupUpgradeBeautifyObject::HandIn() {
    const bool isHandedIn =
        GetService<IStageQuests>().HandIn(*Data().BeautifyObjectVisual->BeautifyObjectVisualData());
    if (isHandedIn) GetService<RewardFlights>().Celebrate(_quest->Rewards, false);
    if (isHandedIn && _quest->IsLast()) return Close();
    Refresh();
    if (!isHandedIn) return;
    App::Interface().TakeForNew(*_button);  // the second of two quick taps isn't meant for the next wish
    ShowRewards();
    Tween(_contentParent).PunchScale({0.06f, 0.06f}, 0.35, 2, 0.5f);  // the next wish
}

void PopupUpgradeBeautifyObject::Build() {
    auto& park = GetService<BeautifyService>();
    auto& stage = *Data().BeautifyObjectVisual;
    const bool isPaid = stage.BeautifyState() == BeautifyState::Upgraded;
    // Refused while something else is being built.
    if (!(isPaid ? park.Finish(stage.BeautifyObject()) : park.Upgrade(stage))) return Refresh();
    GetService<SoundService>().PlaySound("Effects", "Beautify_Finish");
    Close();
}

}  // namespace game
