#include "core/net/profiles/ProfileRequests.h"

#include "core/net/NetworkService.h"
#include "core/net/PercentEncoded.h"
#include "core/services/GetService.h"
#include "engine/describe/Json.h"
#include "engine/describe/Register.h"

namespace game {
namespace {

using Form = NetworkRequest::Form;

struct UpdateUserPostData {
    std::string UserName;
    std::int32_t Level = 0;
    std::string IsoCountryCode;
    std::optional<std::string> Additionaldata;

    static constexpr std::string_view JsonNames[] = {"name", "level", "countryCode", "metadata"};
    BOOST_DESCRIBE_CLASS(UpdateUserPostData, (), (UserName, Level, IsoCountryCode, Additionaldata), (), ())
};

std::string PathOf(const std::vector<std::int32_t>& userIds) {
    std::string path = "metadata/users?";
    for (std::int32_t id : userIds) {
        path.append(path.back() == '?' ? "ids[]=" : "&ids[]=").append(std::to_string(id));
    }
    return path;
}

}  // namespace

GetCurrentUserMetadataRequest::GetCurrentUserMetadataRequest()
    : RequestFor(Form{.ServerAPI = "identity", .Method = "metadata"}) {}

void GetCurrentUserMetadataRequest::RequestFailed(const NetworkResponse& response) {
    if (response.StatusCode == 404) return void(OnNoMetadataFound.Raise());
    RequestFor::RequestFailed(response);
}

void GetCurrentUserMetadataRequest::Finish() { GetService<NetworkService>().UpdateCurrentUser(Result()); }

UpdateCurrentUserMetadataRequest::UpdateCurrentUserMetadataRequest(const UserData& profile)
    : RequestFor(Form{.RequestOperator = RequestOperator::Post,
                      .ServerAPI = "identity",
                      .Method = "metadata",
                      .Body = ToJson(UpdateUserPostData{profile.UserName, profile.Level,
                                                        profile.CountryIsoCode, profile.Additionaldata}),
                      .ContentType = "application/json",
                      .Accepts = 0}) {}

void UpdateCurrentUserMetadataRequest::RequestFailed(const NetworkResponse& response) {
    OnNameAlreadyInUse.Raise();
    RequestFor::RequestFailed(response);
}

void UpdateCurrentUserMetadataRequest::Finish() {
    GetService<NetworkService>().UpdateCurrentUser(Result());
    OnUserDataChanged.Raise(Result());
}

GetMultipleUserMetadataRequest::GetMultipleUserMetadataRequest(const std::vector<std::int32_t>& userIds)
    : RequestFor(Form{.ServerAPI = "identity", .Method = PathOf(userIds)}) {}

SearchUserRequest::SearchUserRequest(std::string_view name, std::int32_t page)
    : RequestFor(Form{.ServerAPI = "identity",
                      .Method = "search?query=" + PercentEncoded(name) + "&page=" + std::to_string(page)}) {}

}  // namespace game
