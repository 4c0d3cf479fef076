#include "core/net/NetworkService.h"

#include "core/net/dialogs/AccountDataFoundFakePopup.h"
#include "core/net/dialogs/FakePopupTermsPrivacy.h"
#include "core/net/identity/ServerLogin.h"
#include "core/net/RequestQueue.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"

namespace game {
namespace {

std::string OrUnknown(const std::string& text) { return text.empty() ? "unknown" : text; }

}  // namespace

REGISTER(NetworkService);

Routine NetworkService::Load() {
    AddDefaultHeader("ClientVersion", OrUnknown(App::Settings().Version));
    AddDefaultHeader("Device", OrUnknown(App::Settings().Device.Model));
    AddDefaultHeader("OS", OrUnknown(App::Settings().Device.OperatingSystem));
    auto login = MakeShared<ServerLogin>(this);
    StartRoutine(login->Run());
    while (!login->Over()) co_await RealSeconds(0.5);
    _startPending = false;
    if (!_isConnectedToServer) {
        Log::Warning(
            "[NetworkService] could not initialize service correctly, timed out! Still initialize "
            "for now though");
    }
}

void NetworkService::Connected() {
    AddDefaultHeader("UserId", std::to_string(_identity.UserId));
    _isConnectedToServer = true;
}

void NetworkService::TokenReceived(const IdentityRefreshResponse& token) {
    _userJWT = token.UserJWT;
    _userJWTExpirationDate = DateTime::FromUnixSeconds(token.ExpirationDate);
    if (TokenIsOver()) _userJWTExpirationDate = {};  // this device's clock is ahead
    AddDefaultHeader("Authorization", "Bearer " + _userJWT);
}

bool NetworkService::TokenIsOver() const {
    return _userJWTExpirationDate != DateTime() && App::Clock().UtcNow() > _userJWTExpirationDate;
}

Routine NetworkService::RenewToken() {
    if (!_renewal || _renewal->IsDone()) {
        auto refresh = MakeShared<IdentityRefreshRequest>(_identity.RefreshToken);
        refresh->OnSuccess.Add(this, [this, refresh] { TokenReceived(refresh->Result()); });
        _renewal = refresh;
        StartRoutine(QueueOf(refresh->ServerAPI()).Send(refresh));  // what waits there may wait for this
    }
    co_await Shared(_renewal);
}

RequestQueue& NetworkService::QueueOf(const std::string& api) {
    auto& queue = _queues[api];
    if (!queue) queue = MakeShared<RequestQueue>(this);
    return *queue;
}

void NetworkService::SendRequest(Shared<NetworkRequest> request) {
    RequestQueue& queue = QueueOf(request->ServerAPI());
    queue.Add(request);
    if (!queue.Running()) StartRoutine(queue.Run());
}

/// Offline, only the identity could still be asked for.
bool NetworkService::MaySend(const NetworkRequest& request) const {
    return _startPending || _isConnectedToServer || request.ServerAPI() == "identity";
}

/// After a request that got no answer: is it the server, or the device itself?
Routine NetworkService::CheckNetworkConnection() {
    if (_connectivityPage.empty()) co_return;
    auto look = App::Web().Send({.Uri = _connectivityPage});
    co_await look;
    auto result = look->Answer().Result;
    bool answered = result != WebRequestResult::ConnectionError && result != WebRequestResult::InProgress;
    if (std::exchange(_isConnectedToNetwork, answered) == answered || answered) co_return;
    OnNoNetworkConnection.Raise();
    Instantiate(_noNetworkConnectionFakePopup, *_fakePopupContainer);
}

const std::string& NetworkService::AdvertiserId() const { return App::Settings().Device.UniqueIdentifier; }

std::string NetworkService::GetAPIVersion(const std::string& api) const {
    const std::string* version = _apiVersions.Find(api);
    return version && !version->empty() ? "-" + *version : "";
}

std::string NetworkService::UriOf(const std::string& api, const std::string& method) const {
    return App::Settings().ServerUri + "/" + api + GetAPIVersion(api) + "/" + method;
}

void NetworkService::AddDefaultHeader(const std::string& key, const std::string& value) {
    if (key.empty()) {
        throw std::invalid_argument("[NetworkService] SetDefaultHeader: Key cannot be null or empty!");
    }
    if (value.empty()) {
        throw std::invalid_argument("[NetworkService] SetDefaultHeader: Value cannot be null or empty!");
    }
    _defaultHeaders[key] = value;
}

bool NetworkService::RemoveDefaultHeader(const std::string& key) {
    if (key.empty()) {
        throw std::invalid_argument("[NetworkService] RemoveDefaultHeader: Key cannot be null or empty.");
    }
    return _defaultHeaders.Remove(key);
}

}  // namespace game
