#pragma once

#include <cstdint>
#include <string>

#include "core/net/NetworkResponse.h"
#include "engine/base/Map.h"
#include "engine/base/Signal.h"
#include "engine/describe/TypeTable.h"
#include "engine/routine/Routine.h"

namespace game {

enum class RequestOperator : std::int32_t { Get = 0, Post = 1, Put = 2, Delete = 3, Head = 4 };
enum class RequestPriority : std::int32_t { Medium = 0, High = 1 };

/// A question to the game server. Make it, add callbacks, hand it to `NetworkService::SendRequest`; it then
/// reports one outcome and lets go of the callbacks, so these may hold it. Routines can wait for that with
/// `co_await`. To ask again, make another.
///
///     auto search = MakeShared<SearchUserRequest>(_name, 1);
///     search->OnSuccess.Add(this, [this, search] { Show(search->Result().Users); });
///     GetService<NetworkService>().SendRequest(search);
///
/// A kind of request is a class of a few lines that fills in the form, such as those in ProfileRequests.h,
/// and lies with the feature that asks. Those that read the answer derive from `RequestFor`, below. Without a
/// connection it fails at once.
class NetworkRequest : public Operation {
 public:
    struct Form {
        game::RequestOperator RequestOperator = game::RequestOperator::Get;
        std::string ServerAPI;  // "identity"
        std::string Method;     // the path below it, with its query
        std::string Body = "";
        std::string ContentType = "text/plain";
        int Accepts = 200;  // the only status that is a success; 0 for any below 400
        RequestPriority Priority = RequestPriority::Medium;
        int TimeOut = 30;  // seconds
        Map<std::string, std::string> AdditionalHeaders = {};
        std::string CustomUri = "";  // to ask there instead, which need not be the game server
    };

    Signal<const NetworkResponse&> OnSuccess;
    /// `OnError` follows each of these two.
    Signal<const NetworkResponse&> OnParsingError;
    Signal<const NetworkResponse&> OnConnectionError;
    Signal<const NetworkResponse&> OnError;

    const std::string& ServerAPI() const { return _form.ServerAPI; }
    const std::string& Method() const { return _form.Method; }
    RequestPriority Priority() const { return _form.Priority; }
    int TimeOut() const { return _form.TimeOut; }
    /// What goes out. Its address is fixed when the request is made.
    const engine::WebRequest& WebRequest() const { return _webRequest; }
    /// What the log may say of it. The addresses of the "identity" API name the device, and its answers carry
    /// tokens: each of them opens the player's account to whoever reads it. Those of "payment" and "store"
    /// have the receipts of purchases, and those of "guilds" what people write to each other.
    std::string LogName() const;
    std::string LogText(const NetworkResponse& response) const;

    /// The outcome has been reported.
    bool IsDone() const override { return _done; }
    /// It was a success, and its body could be read.
    bool Succeeded() const { return _succeeded; }
    /// With which status the server has answered; 0 when it hasn't.
    std::int64_t StatusCode() const { return _statusCode; }

    /// Called by the network service, one of the three.
    virtual void RequestSucceeded(const NetworkResponse& response);
    virtual void RequestFailed(const NetworkResponse& response) { Fail(response); }
    virtual void RequestConnectionFailed(const NetworkResponse& response);
    void MarkDone();

 protected:
    explicit NetworkRequest(Form form);

    /// Takes over what the answer holds; false when it cannot be read.
    virtual bool ReadBody(const NetworkResponse&) { return true; }
    /// After `OnSuccess`: the place for what the request itself does with its result.
    virtual void Finish() {}
    /// Reports a success whose body has been read, or an error when it could not be.
    void Report(const NetworkResponse& response, bool bodyRead);
    /// Reads JSON only where the answer says that it is exactly that, and else a text.
    bool ParseResponseToResult(const NetworkResponse& response, const TypeTable& type, void* result) const;

 private:
    bool IsSecret() const {
        return _form.ServerAPI == "identity" || _form.ServerAPI == "payment" || _form.ServerAPI == "store" ||
               _form.ServerAPI == "guilds";
    }

    void Fail(const NetworkResponse& response);

    Form _form;
    engine::WebRequest _webRequest;
    std::int64_t _statusCode = 0;
    bool _done = false, _succeeded = false;
};

/// A request whose answer holds a T. The files that define one include "engine/describe/Register.h".
template <class T>
class RequestFor : public NetworkRequest {
 public:
    /// What the answer held, from `OnSuccess` on.
    const T& Result() const { return _result; }

 protected:
    using NetworkRequest::NetworkRequest;

    bool ReadBody(const NetworkResponse& response) override {
        return ParseResponseToResult(response, TableOf<T>(), &_result);
    }

 private:
    T _result{};
};

}  // namespace game
