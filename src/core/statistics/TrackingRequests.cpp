#include "core/statistics/TrackingRequests.h"

#include "engine/describe/Json.h"

namespace game {
namespace {

/// The server takes these bodies as plain text, though they are JSON.
template <class Data>
NetworkRequest::Form Tracking(const char* method, const Data& data) {
    return {.RequestOperator = RequestOperator::Post,
            .ServerAPI = "tracking",
            .Method = method,
            .Body = ToJson(data)};
}

}  // namespace

TrackingAppStartRequest::TrackingAppStartRequest(const AppStartPostData& start)
    : NetworkRequest(Tracking("app_start", start)) {}

TrackingPaymentRequest::TrackingPaymentRequest(const TrackingPaymentPostData& payment)
    : NetworkRequest(Tracking("payment", payment)) {}

}  // namespace game
