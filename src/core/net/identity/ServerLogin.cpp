#include "core/net/identity/ServerLogin.h"

#include "core/analytics/AppsFlyerService.h"
#include "core/net/dialogs/AccountDataFoundFakePopup.h"
#include "core/net/dialogs/FakePopupTermsPrivacy.h"
#include "core/net/NetworkService.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Finally.h"
#include "engine/base/Log.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"

namespace game {
namespace {

#ifdef NDEBUG
constexpr bool MayUseDevServer = false;  // whatever a scene says, players are where their accounts are
#else
constexpr bool MayUseDevServer = true;
#endif

/// Leaves the login from whatever step it is in.
struct LoginFailed : std::runtime_error {
    using std::runtime_error::runtime_error;
};

void Demand(const Shared<NetworkRequest>& request) {
    if (!request->Succeeded()) throw LoginFailed("The login failed at " + request->ServerAPI());
}

}  // namespace

template <class Request>
Shared<Request> ServerLogin::Ask(Shared<Request> request) {
    _service->SendRequest(request);
    return request;
}

Routine ServerLogin::Run() {
    Finally over = [this] { _over = true; };
    co_await CheckVersion();
    if (!_versionAccepted) co_return;
    try {
        _service->_identity.Load();
        if (!_service->_identity.RefreshToken.empty()) co_await FetchToken();
        if (_service->_userJWT.empty()) {
            co_await FindAccount();
            co_await FetchToken();
        }
        if (_service->_userJWT.empty()) throw LoginFailed("The server does not know the account it named");
        if (_service->_needsUserPermission) co_await CheckTerms();
        _service->Connected();
    } catch (const LoginFailed& failure) {
        Log::Warning("[NetworkService] ", failure.what());
        _service->OnInitializeFailed.Raise(*_service);
    }
}

Routine ServerLogin::CheckVersion() {
    auto& settings = App::Settings();
    const bool usesDevServer = MayUseDevServer && _service->_useDevServer;
    Log::Info("[NetworkService] using server: ", usesDevServer ? "DEVELOP" : "PRODUCTION");
    auto versions = MakeShared<GetVersionsRequest>(settings.Version, usesDevServer);
    versions->OnClientVersionInvalid.Add(this, [this] { _service->OnClientVersionInvalid.Raise(); });
    versions->OnServerMaintenance.Add(this, [this] { _service->OnBrisvaneServerMaintenance.Raise(); });
    co_await Ask(versions);
    _versionAccepted = versions->Succeeded();
    for (auto& version : versions->Result()) {
        if (!_service->_apiVersions.Contains(version.ServiceName))
            _service->_apiVersions[version.ServiceName] = version.Version;
    }
}

Routine ServerLogin::FetchToken() {
    _accountUnknown = false;
    auto refresh = MakeShared<IdentityRefreshRequest>(_service->_identity.RefreshToken);
    refresh->OnNoAccountFound.Add(this, [this] { _accountUnknown = true; });
    co_await Ask(refresh);
    if (_accountUnknown) co_return;
    Demand(refresh);
    _service->TokenReceived(refresh->Result());
}

Routine ServerLogin::FindAccount() {
    const std::string* version = _service->_apiVersions.Find("identity");
    auto discovery = Ask(MakeShared<IdentityDiscoverRequest>(version ? *version : ""));
    co_await discovery;
    Demand(discovery);
    if (discovery->NewAccount) {
        TakeAccount(*discovery->NewAccount);
    } else {
        TakeIds(discovery->Result().Id, discovery->Result().SupportId);
        co_await ChooseAccount();
    }
}

/// The device had an account before: the player decides whether to go on with it.
Routine ServerLogin::ChooseAccount() {
    auto& dialog = Instantiate(_service->_accountDataFoundFakePopup, *_service->_fakePopupContainer);
    dialog.OpenFakePopup({this, [this] { _choice = Choice::Load; }},
                         {this, [this] { _choice = Choice::Create; }});
    co_await Until{[this] { return _choice != Choice::Open; }};
    if (_choice == Choice::Load) {
        auto fetch = Ask(MakeShared<IdentityFetchRequest>());
        co_await fetch;
        Demand(fetch);
        _service->_identity.SetRefreshToken(fetch->Result());
    } else {
        auto create = Ask(MakeShared<IdentityCreateRequest>());
        co_await create;
        Demand(create);
        TakeAccount(create->Result());
    }
}

void ServerLogin::TakeIds(std::int32_t userId, const std::string& supportId) {
    _service->_identity.SetIds(userId, supportId);
    GetService<AppsFlyerService>().SetCustomerUserId(supportId);
}

void ServerLogin::TakeAccount(const IdentityCreateResponse& account) {
    TakeIds(account.Id, account.SupportId);
    _service->_identity.SetRefreshToken(account.RefreshToken);
}

Routine ServerLogin::CheckTerms() {
    auto terms = Ask(MakeShared<IdentityGetTermsOfService>());
    co_await terms;
    Demand(terms);
    if (terms->Accepted()) co_return;
    auto& dialog = Instantiate(_service->_fakePopupTermsPrivacy, *_service->_fakePopupContainer);
    dialog.OpenFakePopup({this, [this] { _termsAccepted = true; }});
    co_await Until{[this] { return _termsAccepted; }};
    auto consent = Ask(MakeShared<IdentityPostTermsOfService>());
    co_await consent;
    Demand(consent);
}

}  // namespace game
