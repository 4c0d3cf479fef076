#include "shop/store/PaymentRequests.h"

#include "core/net/PercentEncoded.h"
#include "engine/describe/Register.h"

namespace game {

PaymentRequest::PaymentRequest(std::string method)
    : NetworkRequest(
          {.RequestOperator = RequestOperator::Post, .ServerAPI = "payment", .Method = std::move(method)}) {}

bool PaymentRequest::IsRefused() const {
    const auto status = _answer.StatusCode;
    const bool isForNow = status < 200 || status >= 500 || status == 401 || status == 408 || status == 429;
    return IsDone() && !Succeeded() && !isForNow;
}

void PaymentRequest::RequestSucceeded(const NetworkResponse& response) {
    _answer = response;
    NetworkRequest::RequestSucceeded(response);
}

void PaymentRequest::RequestFailed(const NetworkResponse& response) {
    _answer = response;
    NetworkRequest::RequestFailed(response);
}

void PaymentRequest::RequestConnectionFailed(const NetworkResponse& response) {
    _answer = response;
    NetworkRequest::RequestConnectionFailed(response);
}

PaymentStartRequest::PaymentStartRequest(const std::string& storeId, const std::string& productId)
    : PaymentRequest("start/" + PercentEncoded(storeId) + "/" + PercentEncoded(productId)) {}

PaymentSuccessRequest::PaymentSuccessRequest(const std::string& transactionId)
    : PaymentRequest("completed/" + PercentEncoded(transactionId)) {}

PaymentFailRequest::PaymentFailRequest(const std::string& transactionId, const std::string& reason)
    : PaymentRequest("cancelled/" + PercentEncoded(transactionId) + "/" + PercentEncoded(reason)) {}

PaymentPendingRequest::PaymentPendingRequest(const std::string& transactionId, const std::string& receipt)
    : PaymentRequest("pending/" + PercentEncoded(transactionId) + "/" + PercentEncoded(receipt)) {}

SettledPurchasesRequest::SettledPurchasesRequest()
    : RequestFor(Form{.ServerAPI = "payment", .Method = "settled"}) {}

}  // namespace game
