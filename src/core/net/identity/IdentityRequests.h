#pragma once

#include <boost/describe.hpp>

#include "core/net/NetworkRequest.h"

/// What the start asks the server: which versions it speaks, who the player is, and for a token. Most paths
/// name the device.
namespace game {

struct ServiceVersion {
    std::string ServiceName;
    std::string Version;

    static constexpr std::string_view JsonNames[] = {"name", "version"};
    BOOST_DESCRIBE_CLASS(ServiceVersion, (), (ServiceName, Version), (), ())
};

/// The account that the server already knows for this device.
struct IdentityDiscoverResponse {
    std::int32_t Id = 0;
    std::string SupportId;

    static constexpr std::string_view JsonNames[] = {"userId", "supportId"};
    BOOST_DESCRIBE_CLASS(IdentityDiscoverResponse, (), (Id, SupportId), (), ())
};

struct IdentityCreateResponse {
    std::int32_t Id = 0;
    std::string SupportId;
    std::string RefreshToken;

    static constexpr std::string_view JsonNames[] = {"id", "supportId", "refreshToken"};
    BOOST_DESCRIBE_CLASS(IdentityCreateResponse, (), (Id, SupportId, RefreshToken), (), ())
};

struct IdentityRefreshResponse {
    std::string UserJWT;
    std::int64_t ExpirationDate = 0;  // seconds since 1970

    static constexpr std::string_view JsonNames[] = {"jwt", "expiresAt"};
    BOOST_DESCRIBE_CLASS(IdentityRefreshResponse, (), (UserJWT, ExpirationDate), (), ())
};

class GetVersionsRequest : public RequestFor<std::vector<ServiceVersion>> {
 public:
    GetVersionsRequest(const std::string& clientVersion, bool developmentServer);

    Signal<> OnClientVersionInvalid;
    Signal<> OnServerMaintenance;

    void RequestSucceeded(const NetworkResponse& response) override;
    void RequestFailed(const NetworkResponse& response) override;

 private:
    void Unexpected(const NetworkResponse& response);
};

/// Finds the device's account, or makes one: then `NewAccount` holds it.
class IdentityDiscoverRequest : public RequestFor<IdentityDiscoverResponse> {
 public:
    explicit IdentityDiscoverRequest(const std::string& identityVersion);

    std::optional<IdentityCreateResponse> NewAccount;

    void RequestSucceeded(const NetworkResponse& response) override;
};

class IdentityCreateRequest : public RequestFor<IdentityCreateResponse> {
 public:
    IdentityCreateRequest();
};

/// Asks for a refresh token of the account that the device has already.
class IdentityFetchRequest : public RequestFor<std::string> {
 public:
    IdentityFetchRequest();
};

/// Exchanges the long-lived refresh token for a bearer token.
class IdentityRefreshRequest : public RequestFor<IdentityRefreshResponse> {
 public:
    explicit IdentityRefreshRequest(const std::string& refreshToken);

    /// No account has that refresh token (any more). Comes in place of `OnError`.
    Signal<> OnNoAccountFound;

    void RequestFailed(const NetworkResponse& response) override;
};

/// The server answers "true" once the player has accepted the terms; anything else means not yet.
class IdentityGetTermsOfService : public NetworkRequest {
 public:
    IdentityGetTermsOfService();

    bool Accepted() const { return _accepted; }

 protected:
    bool ReadBody(const NetworkResponse& response) override;

 private:
    bool _accepted = false;
};

class IdentityPostTermsOfService : public NetworkRequest {
 public:
    IdentityPostTermsOfService();
};

class IdentityStatusRequest : public RequestFor<std::string> {
 public:
    IdentityStatusRequest();
};

}  // namespace game
