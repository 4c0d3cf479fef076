#include "players/profile/PopupSetUserName.h"

#include "core/localization/Loca.h"
#include "core/net/NetworkService.h"
#include "core/services/GetService.h"
#include "engine/base/Utf8.h"
#include "engine/describe/Register.h"
#include "engine/ui/Group.h"
#include "engine/ui/TextField.h"
#include "players/profile/PlayerProfile.h"
#include "ui/effects/SimpleTextEffect.h"

namespace game {

REGISTER(PopupSetUserName);

void PopupSetUserName::Fill() {
    const auto& profile = GetService<NetworkService>().UserData();
    const bool hasName = profile && !profile->UserName.empty();
    _userNameInputField->SetValue(hasName ? profile->UserName : PlayerProfile::DefaultName());
    _userNameInputField->OnEdited.Add(this, &PopupSetUserName::NameEdited);
    _setUserNameButton->OnClicked.Add(this, [this] { StartRoutine(SetName()); });
}

void PopupSetUserName::NameEdited(const std::string& name) {
    const std::string complaint = PlayerProfile::ComplaintAbout(name);
    _setUserNameButton->SetInteractable(!IsBlank(name) && complaint.empty());
    if (!complaint.empty()) SayAbove(*_userNameInputField, complaint);
}

/// Who can't have the name hears so, and finds the settings for another try.
Routine PopupSetUserName::SetName() {
    _content->SetInteractable(false);  // the popup can be closed all the same
    auto update = GetService<PlayerProfile>().Rename(_userNameInputField->Value());
    co_await update;
    Close();  // first: what is said then outlasts it
    if (!update->Succeeded())
        SayAbove(*_userNameInputField, Loca::Get(LocaTable::Popup, "setusername_namealreadyinuse"));
}

}  // namespace game
