#include "app/settings/PopupSettings.h"

#include "core/localization/Loca.h"
#include "core/net/NetworkService.h"
#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "core/util/BuildNumber.h"
#include "engine/app/App.h"
#include "engine/app/Browser.h"
#include "engine/app/Clipboard.h"
#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Text.h"
#include "engine/ui/TextField.h"
#include "engine/ui/Toggle.h"
#include "players/avatars/UserAvatarComponent.h"
#include "players/profile/PlayerProfile.h"
#include "ui/effects/SimpleTextEffect.h"
#include "ui/flights/RewardFlights.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(PopupSettings);

namespace {

/// Counts how often the player has asked for it.
constexpr const char* CLOUD_SAVED = "CloudSave";

/// Without a connection there may be none; then the player has no name yet.
UserData Profile() { return GetService<NetworkService>().UserData().value_or(UserData()); }

}  // namespace

void PopupSettings::Fill() {
    _settings = SettingsSaveData::Saved();
    KeepSettings();
    Connect(*_musicToggle, &SettingsSaveData::MusicMuted);
    Connect(*_soundToggle, &SettingsSaveData::SoundMuted);
    Connect(*_notificationsToggle, &SettingsSaveData::NotificationsMuted);
    Connect(*_vibrationToggle, &SettingsSaveData::VibrationMuted);

    _avatar->ShowOwn();
    ShowName();
    _userNameInputField->OnEdited.Add(this, &PopupSettings::NameEdited);
    const std::string& supportId = GetService<NetworkService>().SupportId();
    _userId->SetActive(!supportId.empty());
    _userIdText->SetText(Loca::Filled(Loca::Get(LocaTable::Popup, "settings_id"), "$id$", supportId));
    _copyIdButton->OnClicked.Add(this, &PopupSettings::CopySupportId);
    _versionText->SetText(Loca::Filled(Loca::Get(LocaTable::General, "version"), "$version$",
                                       App::Settings().Version + " (" + BuildNumber + ")"));
    _clearCacheButton->OnClicked.Add(this, &PopupSettings::ClearCache);

    _cloudSaveButton->OnClicked.Add(
        this, [this] { Show(*_cloudSaveContainer, Loca::Get(LocaTable::Popup, "button_cloudsave")); });
    _saveNowButton->OnClicked.Add(this, [this] { StartRoutine(SaveNow()); });
    ShowCloudSave();
    _legalButton->OnClicked.Add(
        this, [this] { Show(*_legalContainer, Loca::Get(LocaTable::Popup, "header_settings_legal")); });
    _buttonSupport->OnClicked.Add(this, [this] { Visit(*_buttonSupport, _addresses->Letter()); });
    _buttonImprint->OnClicked.Add(this, [this] { Visit(*_buttonImprint, _addresses->Imprint); });
    _buttonPrivacy->OnClicked.Add(this, [this] { Visit(*_buttonPrivacy, _addresses->Privacy); });
    _buttonConditions->OnClicked.Add(this, [this] { Visit(*_buttonConditions, _addresses->Terms); });
    Show(*_mainContainer, Loca::Get(LocaTable::Popup, "header_settings"));
}

void PopupSettings::Show(SceneObject& page, const std::string& title) {
    _title->SetText(title);
    for (auto& each : {_mainContainer, _cloudSaveContainer, _legalContainer}) {
        each->SetActive(each.Get() == &page);
    }
    if (&page == _mainContainer.Get()) return;  // the popup is only now opening
    _panel->SetLocalScale(0.92f);
    Tween(_panel).Scale(1, 0.25, Ease::OutBack);
}

void PopupSettings::Connect(Toggle& toggle, bool SettingsSaveData::*muted) {
    toggle.SetOn(!(_settings.*muted));
    toggle.OnValueChanged.Add(this, [this, muted](bool on) {
        _settings.*muted = !on;
        KeepSettings();
        GetService<SoundService>().PlaySound("Effects", "Click");
    });
}

void PopupSettings::KeepSettings() {
    GetService<SaveService>().SetSaveData(SettingsSaveData::SAVE_ID, _settings);
    _settings.Apply();
}

void PopupSettings::ShowName() { _userNameInputField->SetValue(Profile().UserName); }

void PopupSettings::NameEdited(const std::string& name) {
    if (name.empty() || name == Profile().UserName) return ShowName();
    const std::string complaint = PlayerProfile::ComplaintAbout(name);
    if (!complaint.empty()) return SayAbove(*_userNameInputField, complaint);
    StartRoutine(ChangeName(name));
}

Routine PopupSettings::ChangeName(std::string name) {
    _profile->SetInteractable(false);
    auto change = GetService<PlayerProfile>().Rename(name);
    co_await change;
    _profile->SetInteractable(true);
    ShowName();
    SayAbove(*_userNameInputField, change->Succeeded()
                                       ? Loca::Get(LocaTable::Popup, "setusername_success")
                                       : Loca::Get(LocaTable::Popup, "setusername_namealreadyinuse"));
}

void PopupSettings::ShowCloudSave() {
    const bool isRewarded =
        _cloudSaveDiamonds > 0 && !GetService<StatisticService>().HasReached(CLOUD_SAVED, 1);
    const std::string diamonds = Loca::Number(_cloudSaveDiamonds);
    _cloudSaveReward->SetActive(isRewarded);
    _cloudSaveRewardText->SetText("+" + diamonds);
    _cloudSaveDescriptionText->SetText(
        isRewarded
            ? Loca::Filled(Loca::Get(LocaTable::Popup, "settings_cloudsave_desc"), "$reward$", diamonds)
            : Loca::Get(LocaTable::Popup, "settings_cloudsave_again"));
}

Routine PopupSettings::SaveNow() {
    _saveNowButton->SetInteractable(false);
    auto upload = GetService<SaveService>().Save(SaveType::Default);
    if (upload) co_await upload;
    _saveNowButton->SetInteractable(true);
    const bool isSafe = upload && upload->Succeeded();
    auto& statistics = GetService<StatisticService>();
    const bool isFirst = isSafe && !statistics.HasReached(CLOUD_SAVED, 1);
    if (isSafe) statistics.IncreaseStatistic(CLOUD_SAVED, 1);
    ShowCloudSave();
    Layout::ArrangeAll(Object());  // the button moves up when nothing is promised above it any more
    SayAbove(*_saveNowButton, isSafe ? Loca::Get(LocaTable::Popup, "settings_cloudsave_done")
                                     : Loca::Get(LocaTable::Popup, "settings_cloudsave_offline"));
    if (isFirst)
        GetService<RewardFlights>().CollectItem(ItemType::Diamond, _cloudSaveDiamonds,
                                                _saveNowButton->Position(), true);
}

void PopupSettings::CopySupportId() {
    App::Clipboard().SetText(GetService<NetworkService>().SupportId());
    SayAbove(*_copyIdButton, Loca::Get(LocaTable::Popup, "settings_copied"));
}

void PopupSettings::ClearCache() {
    GetService<SoundService>().ForgetSounds();
    SayAbove(*_clearCacheButton, Loca::Get(LocaTable::Popup, "clearcache_success"));
}

void PopupSettings::Visit(const Button& button, const std::string& address) {
    if (address.empty() || !OpenInBrowser(address)) {
        SayAbove(button, Loca::Get(LocaTable::Popup, "settings_address_missing"));
    }
}

}  // namespace game
