#pragma once

#include <vector>

#include "core/net/NetworkRequest.h"
#include "core/net/profiles/UserData.h"

/// Reads and writes the public profiles of players.
namespace game {

/// The player's own profile, which the network service keeps from then on.
class GetCurrentUserMetadataRequest : public RequestFor<UserData> {
 public:
    GetCurrentUserMetadataRequest();

    /// The player has none yet. Comes in place of `OnError`.
    Signal<> OnNoMetadataFound;

    void RequestFailed(const NetworkResponse& response) override;

 private:
    void Finish() override;
};

/// Makes the player's own profile, or changes it. The server itself sets the id and the time of it.
class UpdateCurrentUserMetadataRequest : public RequestFor<UserData> {
 public:
    explicit UpdateCurrentUserMetadataRequest(const UserData& profile);

    /// Whatever the server refuses counts as this; `OnError` follows.
    Signal<> OnNameAlreadyInUse;
    Signal<const UserData&> OnUserDataChanged;

    void RequestFailed(const NetworkResponse& response) override;

 private:
    void Finish() override;
};

class GetMultipleUserMetadataRequest : public RequestFor<std::vector<UserData>> {
 public:
    explicit GetMultipleUserMetadataRequest(const std::vector<std::int32_t>& userIds);
};

/// One page of the players whose names contain a text.
struct UserSearchResponse {
    std::int32_t TotalEntriesCount = 0;
    std::int32_t PageAmount = 0;  // the number of the last page
    std::int32_t CurrentPage = 0;
    std::vector<UserData> Users;

    static constexpr std::string_view JsonNames[] = {"total", "lastPage", "currentPage", "items"};
    BOOST_DESCRIBE_CLASS(UserSearchResponse, (), (TotalEntriesCount, PageAmount, CurrentPage, Users), (), ())
};

class SearchUserRequest : public RequestFor<UserSearchResponse> {
 public:
    SearchUserRequest(std::string_view name, std::int32_t page);
};

}  // namespace game
