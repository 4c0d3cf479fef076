#include "core/net/profiles/ProfileRequests.h"

#include "core/net/NetworkService.h"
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

/// A text as part of an address's query.
std::string PercentEncoded(std::string_view text) {
    constexpr char Digits[] = "0123456789ABCDEF";
    std::string encoded;
    for (char c : text) {
        auto byte = static_cast<unsigned char>(c);
        if (byte < 0x80 &&
            (std::isalnum(byte) || std::string_view("-._~").find(c) != std::string_view::npos)) {
            encoded += c;
        } else {
            encoded.append({'%', Digits[byte >> 4], Digits[byte & 15]});
        }
    }
    return encoded;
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
