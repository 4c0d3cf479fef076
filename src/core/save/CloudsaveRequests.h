#pragma once

#include "core/net/NetworkRequest.h"

namespace game {

/// Gives the server the whole save, as plain text.
class CloudsaveRecordPostRequest : public NetworkRequest {
 public:
    explicit CloudsaveRecordPostRequest(std::string save);
};

/// The player's own save. The server answers 404 when it has none.
class CloudsaveRecordGetRequest : public RequestFor<std::string> {
 public:
    explicit CloudsaveRecordGetRequest(int timeOut);
};

/// Another player's save.
class CloudsaveRecordUserIdRequest : public RequestFor<std::string> {
 public:
    explicit CloudsaveRecordUserIdRequest(std::int32_t playerId);

    /// Comes in place of `OnError`.
    Signal<> OnNoRecordFound;

    void RequestFailed(const NetworkResponse& response) override;
};

}  // namespace game
