#pragma once

#include <string>

#include "core/net/identity/PlayerIdentity.h"
#include "core/net/NetworkRequest.h"
#include "core/net/profiles/UserData.h"
#include "core/services/InitializableService.h"
#include "engine/scene/Template.h"

namespace game {

class AccountDataFoundFakePopup;
class FakePopupTermsPrivacy;
struct IdentityRefreshResponse;
class RequestQueue;

/// The game's way to its server. Each of the server's APIs has a queue of its own: its requests go out one
/// after another, those of different APIs side by side.
///
/// Its start finds the player's account (see ServerLogin) and always ends well: without a connection the game
/// is played offline, and every request but those of the "identity" API fails at once until the next start.
class NetworkService : public InitializableService {
 public:
    /// The server refuses this version of the game.
    Signal<> OnClientVersionInvalid;
    Signal<> OnBrisvaneServerMaintenance;
    /// The device itself is offline.
    Signal<> OnNoNetworkConnection;

    InitializePriority Priority() const override { return InitializePriority::PreInit; }

    void SendRequest(Shared<NetworkRequest> request);

    /// The start got a token; nothing changes it afterwards.
    bool IsConnectedToServer() const { return _isConnectedToServer; }
    /// What the last look at the device's own connection found.
    bool IsConnectedToNetwork() const { return _isConnectedToNetwork; }
    std::int32_t UserId() const { return _identity.UserId; }
    /// What players tell the support to be found by; empty until the server knows them.
    const std::string& SupportId() const { return _identity.SupportId; }
    /// Identifies this device to the server.
    const std::string& AdvertiserId() const;
    /// The player's public profile, as the server last had it.
    const std::optional<game::UserData>& UserData() const { return _userData; }
    void UpdateCurrentUser(game::UserData userData) { _userData = std::move(userData); }
    const std::string& GetUserJWT() const { return _userJWT; }
    /// Gets a new token, one for all who ask at the same time. Requests do so by themselves; this is for
    /// those who show it elsewhere. When it fails the old one stays.
    Routine RenewToken();

    /// "-2" when the server speaks version 2 of that API, or empty.
    std::string GetAPIVersion(const std::string& api) const;
    std::string UriOf(const std::string& api, const std::string& method) const;
    /// Goes out with every request; throws for an empty name or value.
    void AddDefaultHeader(const std::string& key, const std::string& value);
    bool RemoveDefaultHeader(const std::string& key);

 private:
    friend class RequestQueue;
    friend class ServerLogin;

    Routine Load() override;
    void TokenReceived(const IdentityRefreshResponse& token);
    void Connected();
    /// As far as this device's clock can tell.
    bool TokenIsOver() const;
    RequestQueue& QueueOf(const std::string& api);
    bool MaySend(const NetworkRequest& request) const;
    Routine CheckNetworkConnection();

    Template<AccountDataFoundFakePopup> _accountDataFoundFakePopup;
    Template<FakePopupTermsPrivacy> _fakePopupTermsPrivacy;
    Template<SceneObject> _noNetworkConnectionFakePopup;
    Ref<SceneObject> _fakePopupContainer;
    std::string _connectivityPage;  // on another server; without one the device counts as online
    bool _needsUserPermission = false;
    bool _useDevServer = false;

    Map<std::string, std::string> _apiVersions, _defaultHeaders;
    Map<std::string, Shared<RequestQueue>> _queues;
    PlayerIdentity _identity;
    std::optional<game::UserData> _userData;
    std::string _userJWT;
    DateTime _userJWTExpirationDate;  // the zero date where only the server can tell
    Shared<NetworkRequest> _renewal;  // the latest
    bool _startPending = true, _isConnectedToServer = false, _isConnectedToNetwork = true;

    BOOST_DESCRIBE_CLASS(NetworkService, (InitializableService), (), (),
                         (_accountDataFoundFakePopup, _fakePopupTermsPrivacy, _noNetworkConnectionFakePopup,
                          _fakePopupContainer, _connectivityPage, _needsUserPermission, _useDevServer))
};

}  // namespace game
