#pragma once

#include <string>

#include "app/settings/SettingsSaveData.h"
#include "core/legal/PublisherAddresses.h"
#include "ui/popup/Popup.h"

namespace engine {
class Group;
class Text;
class TextField;
class Toggle;
}  // namespace engine

namespace game {

class UserAvatarComponent;

/// The player's name, what shall be heard, and where there is help. It has three pages: the settings, and
/// from there the cloud save or the legal texts, which both end with the popup. Who saves in the cloud for
/// the first time gets diamonds, and the settings say so until then.
class PopupSettings : public Popup<> {
    PopupManner Manner() const override { return {.OpenSeconds = 0.5, .CloseSeconds = 0.5}; }
    void Fill() override;

    void Show(SceneObject& page, const std::string& title);
    void Connect(Toggle& toggle, bool SettingsSaveData::*muted);
    void KeepSettings();

    void ShowName();
    void NameEdited(const std::string& name);
    /// The answer may take long. Only the profile waits for it; the popup can be used, and closed.
    Routine ChangeName(std::string name);

    void ShowCloudSave();
    /// Says that all is safe only when the server has said so.
    Routine SaveNow();

    void CopySupportId();
    void ClearCache();
    void Visit(const Button& button, const std::string& address);

    Ref<Text> _title, _userIdText, _versionText;
    Ref<Group> _profile;
    Ref<UserAvatarComponent> _avatar;
    Ref<TextField> _userNameInputField;
    Ref<Toggle> _musicToggle, _soundToggle, _notificationsToggle, _vibrationToggle;
    Ref<Text> _cloudSaveDescriptionText, _cloudSaveRewardText;
    Ref<SceneObject> _cloudSaveReward;
    Ref<Button> _saveNowButton;
    std::int32_t _cloudSaveDiamonds = 0;  // for the first time; 0 is for none
    Ref<Button> _copyIdButton, _buttonSupport, _clearCacheButton, _cloudSaveButton, _legalButton;
    Ref<Button> _buttonImprint, _buttonPrivacy, _buttonConditions;
    Ref<SceneObject> _panel, _mainContainer, _cloudSaveContainer, _legalContainer, _userId;
    Shared<const PublisherAddresses> _addresses;  // players are told when one is missing
    BOOST_DESCRIBE_CLASS(PopupSettings, (BasePopup), (), (),
                         (_title, _userIdText, _versionText, _profile, _avatar, _userNameInputField,
                          _musicToggle, _soundToggle, _notificationsToggle, _vibrationToggle,
                          _cloudSaveDescriptionText, _cloudSaveRewardText, _cloudSaveReward, _saveNowButton,
                          _cloudSaveDiamonds, _copyIdButton, _buttonSupport, _clearCacheButton,
                          _cloudSaveButton, _legalButton, _buttonImprint, _buttonPrivacy, _buttonConditions,
                          _panel, _mainContainer, _cloudSaveContainer, _legalContainer, _userId, _addresses))

    SettingsSaveData _settings;
};

}  // namespace game
