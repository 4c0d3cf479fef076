#include "app/notices/ServerNotices.h"

#include "app/screens/TransitionHUD.h"
#include "core/localization/Loca.h"
#include "core/localization/LocalizationService.h"
#include "core/net/NetworkService.h"
#include "core/services/GetService.h"
#include "engine/app/Browser.h"
#include "engine/describe/Register.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupServerInfo.h"
#include "ui/UIService.h"

namespace game {

REGISTER(ServerNotices);

void ServerNotices::AllRegistered() {
    auto& network = GetService<NetworkService>();
    network.OnClientVersionInvalid.Add(this, [this] {
        _clientVersionInvalid = true;
        Announce();
    });
    network.OnBrisvaneServerMaintenance.Add(this, &ServerNotices::Announce);
}

void ServerNotices::Announce() {
    if (!std::exchange(_announced, true)) StartRoutine(LockScreen());
}

/// The server is asked before there are texts and popups.
Routine ServerNotices::LockScreen() {
    co_await Until{[] {
        return GetService<LocalizationService>().IsInitialized() &&
               GetService<PopupService>().IsInitialized();
    }};
    GetService<UIService>().Hud<TransitionHUD>().ShowLoadingScreenLocked();
    StandardPopupData notice;
    if (_clientVersionInvalid) {
        notice = {.TextTitle = Loca::Get(LocaTable::Popup, "network_clientinvalid_title"),
                  .TextDescription = Loca::Get(LocaTable::Popup, "network_clientinvalid_desc"),
                  .TextButton = Loca::Get(LocaTable::Popup, "btn_update"),
                  .OnButtonClicked = {this, &ServerNotices::OpenStore}};
    } else {
        notice = {.TextTitle = Loca::Get(LocaTable::Popup, "network_servermaintenance_title"),
                  .TextDescription = Loca::Get(LocaTable::Popup, "network_servermaintenance_desc")};
    }
    GetService<PopupService>().OpenPopup<PopupServerInfo>(notice, PopupLayer::Notice);
}

void ServerNotices::OpenStore() { OpenInBrowser("market://details?id=" + _packageIdentifier); }

}  // namespace game
