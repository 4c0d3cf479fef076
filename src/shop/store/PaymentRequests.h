#pragma once

#include <string>
#include <vector>

#include "core/net/NetworkRequest.h"

/// What the game server hears of each purchase: that it begins, and then how it ends. All of them go out in
/// their order.
namespace game {

/// The base of the four. Whatever the answer, it can be read once the request is done.
class PaymentRequest : public NetworkRequest {
 public:
    const NetworkResponse& Answer() const { return _answer; }
    /// The server has answered, and won't. In all other failures it may do so later.
    bool IsRefused() const;

    void RequestSucceeded(const NetworkResponse& response) override;
    void RequestFailed(const NetworkResponse& response) override;
    void RequestConnectionFailed(const NetworkResponse& response) override;

 protected:
    explicit PaymentRequest(std::string method);

 private:
    NetworkResponse _answer;
};

/// The answer's text is the purchase's transaction id, by which the others name it.
struct PaymentStartRequest : PaymentRequest {
    PaymentStartRequest(const std::string& storeId, const std::string& productId);
};

/// The player has what was bought. Only a 200 says that the server knows the payment, too.
struct PaymentSuccessRequest : PaymentRequest {
    explicit PaymentSuccessRequest(const std::string& transactionId);
};

struct PaymentFailRequest : PaymentRequest {
    PaymentFailRequest(const std::string& transactionId, const std::string& reason);
};

/// Somebody has to allow the payment.
struct PaymentPendingRequest : PaymentRequest {
    PaymentPendingRequest(const std::string& transactionId, const std::string& receipt);
};

/// A purchase that one of the player's devices has got and confirmed.
struct SettledPurchase {
    std::string ProductId, ReceiptHash;
    BOOST_DESCRIBE_CLASS(SettledPurchase, (), (ProductId, ReceiptHash), (), ())
};

/// All of them that were ever made with the player's account, on whatever device.
struct SettledPurchasesRequest : RequestFor<std::vector<SettledPurchase>> {
    SettledPurchasesRequest();
};

}  // namespace game
