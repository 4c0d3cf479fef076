#include "core/net/identity/IdentityRequests.h"

#include "core/net/NetworkService.h"
#include "core/services/GetService.h"
#include "engine/base/Log.h"
#include "engine/describe/Register.h"

namespace game {
namespace {

using Form = NetworkRequest::Form;
constexpr auto Post = RequestOperator::Post;

const std::string& ThisDevice() { return GetService<NetworkService>().AdvertiserId(); }

}  // namespace

GetVersionsRequest::GetVersionsRequest(const std::string& clientVersion, bool developmentServer)
    : RequestFor(Form{.ServerAPI = "version",
                      .Method = std::string("status/") + (developmentServer ? "develop/" : "production/") +
                                clientVersion}) {}

void GetVersionsRequest::RequestSucceeded(const NetworkResponse& response) {
    if (response.StatusCode != 200) Unexpected(response);
    RequestFor::RequestSucceeded(response);
}

void GetVersionsRequest::RequestFailed(const NetworkResponse& response) {
    if (response.StatusCode == 404) {
        OnClientVersionInvalid.Raise();
    } else if (response.StatusCode == 503) {
        OnServerMaintenance.Raise();
    } else {
        Unexpected(response);
    }
    RequestFor::RequestFailed(response);
}

void GetVersionsRequest::Unexpected(const NetworkResponse& response) {
    OnServerMaintenance.Raise();
    Log::Error("[NetworkService] unexpected statuscode ", response.StatusCode, " for ", response.Url);
}

IdentityDiscoverRequest::IdentityDiscoverRequest(const std::string& identityVersion)
    : RequestFor(Form{.RequestOperator = Post,
                      .ServerAPI = "identity",
                      .Method = "discover/" + ThisDevice() + "/" + identityVersion}) {}

void IdentityDiscoverRequest::RequestSucceeded(const NetworkResponse& response) {
    if (response.StatusCode != 201) return RequestFor::RequestSucceeded(response);
    IdentityCreateResponse account;
    bool read = ParseResponseToResult(response, TableOf<IdentityCreateResponse>(), &account);
    if (read) NewAccount = account;
    Report(response, read);
}

IdentityCreateRequest::IdentityCreateRequest()
    : RequestFor(Form{.ServerAPI = "identity", .Method = "create/" + ThisDevice(), .Accepts = 201}) {}

IdentityFetchRequest::IdentityFetchRequest()
    : RequestFor(Form{.ServerAPI = "identity", .Method = "fetch/" + ThisDevice(), .Accepts = 201}) {}

IdentityRefreshRequest::IdentityRefreshRequest(const std::string& refreshToken)
    : RequestFor(Form{.RequestOperator = Post,
                      .ServerAPI = "identity",
                      .Method = "refresh/" + ThisDevice(),
                      .Body = refreshToken,
                      .Priority = RequestPriority::High}) {}

void IdentityRefreshRequest::RequestFailed(const NetworkResponse& response) {
    if (response.StatusCode == 404) return void(OnNoAccountFound.Raise());
    RequestFor::RequestFailed(response);
}

IdentityGetTermsOfService::IdentityGetTermsOfService()
    : NetworkRequest({.ServerAPI = "identity", .Method = "termsOfService"}) {}

bool IdentityGetTermsOfService::ReadBody(const NetworkResponse& response) {
    std::string word;
    for (char c : response.Text) {
        if (!std::isspace(static_cast<unsigned char>(c)))
            word += static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
    }
    _accepted = word == "true";
    return true;
}

IdentityPostTermsOfService::IdentityPostTermsOfService()
    : NetworkRequest({.RequestOperator = Post, .ServerAPI = "identity", .Method = "termsOfService"}) {}

IdentityStatusRequest::IdentityStatusRequest()
    : RequestFor(Form{.ServerAPI = "identity", .Method = "status"}) {}

}  // namespace game
