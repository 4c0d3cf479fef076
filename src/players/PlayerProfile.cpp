#include "players/PlayerProfile.h"

#include "core/localization/Loca.h"
#include "core/localization/LocalizationService.h"
#include "core/net/NetworkService.h"
#include "core/net/profiles/ProfileRequests.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "park/service/BeautifyService.h"

namespace game {

REGISTER(PlayerProfile);

void PlayerProfile::AllRegistered() {
    auto& park = GetService<BeautifyService>();
    // By then the start has got through with the server and the texts, which come a stage earlier.
    park.OnInitializeSuccess.Add(this, &PlayerProfile::ReadProfile);
    park.OnBeautifyLevelUp.Add(this, [this](std::int32_t newLevel, const std::vector<BeautifyItem>&) {
        // Offline there is no profile, and thus no name to send.
        if (const auto& profile = GetService<NetworkService>().UserData()) Send(*profile, newLevel);
    });
}

void PlayerProfile::ReadProfile() {
    auto& network = GetService<NetworkService>();
    if (!network.IsConnectedToServer()) return;
    auto read = MakeShared<GetCurrentUserMetadataRequest>();
    read->OnNoMetadataFound.Add(this, &PlayerProfile::CreateProfile);
    read->OnSuccess.Add(
        this, [this, read] { Send(read->Result(), GetService<BeautifyService>().BeautifyLevel()); });
    network.SendRequest(read);
}

void PlayerProfile::CreateProfile() {
    Send({.UserName = Loca::Get(LocaTable::Popup, "username_default") + "#" +
                      GetService<NetworkService>().SupportId(),
          .CountryIsoCode = GetService<LocalizationService>().Language().substr(0, 2)},
         GetService<BeautifyService>().BeautifyLevel());
}

void PlayerProfile::Send(UserData profile, std::int32_t level) {
    profile.Level = level;
    GetService<NetworkService>().SendRequest(MakeShared<UpdateCurrentUserMetadataRequest>(profile));
}

}  // namespace game
