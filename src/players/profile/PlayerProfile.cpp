#include "players/profile/PlayerProfile.h"

#include "core/localization/Loca.h"
#include "core/localization/LocalizationService.h"
#include "core/net/NetworkService.h"
#include "core/net/profiles/ProfileRequests.h"
#include "core/services/GetService.h"
#include "engine/base/Finally.h"
#include "engine/base/HiddenLetters.h"
#include "engine/base/Utf8.h"
#include "engine/describe/Register.h"
#include "park/service/BeautifyService.h"

namespace game {

REGISTER(PlayerProfile);

void PlayerProfile::AllRegistered() {
    auto& park = GetService<BeautifyService>();
    // By then the start has got through with the server and the texts, which come a stage earlier.
    park.OnInitializeSuccess.Add(this, [this] { StartRoutine(ReadProfile()); });
    park.OnBeautifyLevelUp.Add(
        this, [this](std::int32_t newLevel, const std::vector<BeautifyItem>&) { TellLevel(newLevel); });
}

/// Asks again where an answer gets lost: without a profile nobody can choose a face or a name.
Routine PlayerProfile::ReadProfile() {
    auto& network = GetService<NetworkService>();
    while (network.IsConnectedToServer() && !network.UserData()) {
        auto read = MakeShared<GetCurrentUserMetadataRequest>();
        read->OnNoMetadataFound.Add(this, &PlayerProfile::CreateProfile);
        network.SendRequest(read);
        co_await read;
        if (read->Succeeded()) {
            OnChanged.Raise();
            TellLevel(GetService<BeautifyService>().BeautifyLevel());
        } else {
            co_await RealSeconds(15);
        }
    }
}

void PlayerProfile::CreateProfile() {
    Send({.UserName = DefaultName(),
          .Level = GetService<BeautifyService>().BeautifyLevel(),
          .CountryIsoCode = GetService<LocalizationService>().Language().substr(0, 2)});
}

/// Without a number for who has never reached the server.
std::string PlayerProfile::DefaultName() {
    const std::string& id = GetService<NetworkService>().SupportId();
    return Loca::Get(LocaTable::Popup, "username_default") + (id.empty() ? "" : "#" + id);
}

void PlayerProfile::TellLevel(std::int32_t level) {
    Change({this, [level](UserData& own) { own.Level = level; }});
}

Shared<ProfileUpdate> PlayerProfile::Rename(std::string name) {
    return Change({this, [name](UserData& own) { own.UserName = name; }});
}

std::string PlayerProfile::ComplaintAbout(std::string_view name) {
    constexpr int Longest = 32;  // in UTF-16, where an emoji counts as two
    if (Utf16Length(name) > Longest) return Loca::Get(LocaTable::Popup, "setusername_toolong");
    if (HidesLetters(name)) return Loca::Get(LocaTable::Popup, "setusername_hiddenletters");
    return "";
}

Shared<ProfileUpdate> PlayerProfile::Change(Callback<UserData&> change) {
    auto update = MakeShared<ProfileUpdate>();
    StartRoutine(Send(std::move(change), update, std::exchange(_last, update)));
    return update;
}

Routine PlayerProfile::Send(Callback<UserData&> change, Shared<ProfileUpdate> update,
                            Shared<ProfileUpdate> before) {
    Finally done = [update] { update->_done = true; };
    if (before) co_await before;
    if (!GetService<NetworkService>().UserData()) co_return;
    auto read = MakeShared<GetCurrentUserMetadataRequest>();
    GetService<NetworkService>().SendRequest(read);
    co_await read;
    if (!read->Succeeded()) co_return;
    UserData profile = read->Result();
    if (IsBlank(profile.UserName)) profile.UserName = DefaultName();  // such names were possible once
    change(profile);
    auto request = Send(profile);
    co_await request;
    update->_succeeded = request->Succeeded();
}

Shared<UpdateCurrentUserMetadataRequest> PlayerProfile::Send(const UserData& profile) {
    auto request = MakeShared<UpdateCurrentUserMetadataRequest>(profile);
    request->OnUserDataChanged.Add(this, [this] { OnChanged.Raise(); });
    GetService<NetworkService>().SendRequest(request);
    return request;
}

}  // namespace game
