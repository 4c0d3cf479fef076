#include "shop/store/TrialStoreRequests.h"

#include "core/net/PercentEncoded.h"
#include "engine/describe/Register.h"

namespace game {

namespace {

NetworkRequest::Form Asks(const char* method) { return {.ServerAPI = "store", .Method = method}; }

NetworkRequest::Form Orders(std::string method, const std::string& body = "") {
    return {.RequestOperator = RequestOperator::Post,
            .ServerAPI = "store",
            .Method = std::move(method),
            .Body = body};
}

}  // namespace

StoreProductsRequest::StoreProductsRequest() : RequestFor(Asks("products")) {}

StorePurchasesRequest::StorePurchasesRequest() : RequestFor(Asks("purchases")) {}

StoreBuyRequest::StoreBuyRequest(const std::string& productId, bool needsPermission)
    : RequestFor(Orders((needsPermission ? "ask/" : "buy/") + PercentEncoded(productId))) {}

void StoreBuyRequest::RequestFailed(const NetworkResponse& response) {
    constexpr int Conflict = 409;
    IsOwned = response.StatusCode == Conflict;
    RequestFor::RequestFailed(response);
}

StoreConfirmRequest::StoreConfirmRequest(const std::string& receipt)
    : NetworkRequest(Orders("confirm", receipt)) {}

}  // namespace game
