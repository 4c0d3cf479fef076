#include "core/net/RequestQueue.h"

#include <algorithm>

#include "core/net/NetworkService.h"
#include "engine/app/App.h"
#include "engine/base/Finally.h"
#include "engine/base/Guarded.h"

namespace game {
namespace {

constexpr const char* ResultNames[] = {"InProgress", "Success", "ConnectionError", "ProtocolError",
                                       "DataProcessingError"};

/// Others get none of the default headers: the token among them opens the player's account.
bool IsForGameServer(const NetworkRequest& request) {
    return request.WebRequest().Uri.starts_with(App::Settings().ServerUri + "/");
}

NetworkResponse ToResponse(const WebRequest& request, const WebAnswer& answer) {
    return {.Url = request.Uri,
            .IsSuccessful = answer.Result == WebRequestResult::Success,
            .WebRequestResult = answer.Result,
            .StatusCode = answer.Status,
            .Text = answer.Body,
            .Error = answer.Error,
            .ResponseHeaders = answer.Headers};
}

void LogOutcome(const NetworkRequest& request, const NetworkResponse& response) {
    Log::Info("[NetworkService] request ", request.LogName(), " was ",
              ResultNames[static_cast<int>(response.WebRequestResult)], " with status code ",
              response.StatusCode, " result: ", request.LogText(response));
}

}  // namespace

RequestQueue::~RequestQueue() {
    for (auto& request : _waiting) request->MarkDone();
}

Routine RequestQueue::Run() {
    _running = true;
    Finally over = [this] { _running = false; };
    if (_service->TokenIsOver()) co_await _service->RenewToken();
    while (!_waiting.empty()) co_await Send(TakeNext());
}

Shared<NetworkRequest> RequestQueue::TakeNext() {
    auto next = std::find_if(_waiting.begin(), _waiting.end(),
                             [](auto& request) { return request->Priority() == RequestPriority::High; });
    if (next == _waiting.end()) next = _waiting.begin();
    auto request = *next;
    _waiting.erase(next);
    return request;
}

/// Whatever goes wrong, the request counts as done and the next one has its turn.
Routine RequestQueue::Send(Shared<NetworkRequest> request) {
    Finally done = [request] { request->MarkDone(); };
    if (!_service->MaySend(*request)) {
        Guarded(*request, [&] { request->RequestFailed({.Url = request->WebRequest().Uri}); });
    } else if (App::Settings().ServerUri.empty()) {
        Guarded(*request, [&] {
            request->RequestConnectionFailed({.Url = request->WebRequest().Uri,
                                              .WebRequestResult = WebRequestResult::ConnectionError,
                                              .Error = "The game has no server"});
        });
    } else if (!KeepsSecrets(request->WebRequest().Uri)) {
        Guarded(*request, [&] {
            request->RequestConnectionFailed(
                {.Url = request->WebRequest().Uri,
                 .WebRequestResult = WebRequestResult::ConnectionError,
                 .Error = "The address of another machine must begin with https://"});
        });
    } else {
        co_await Exchange(request);
    }
}

Shared<WebExchange> RequestQueue::Ask(const NetworkRequest& request) const {
    WebRequest web = request.WebRequest();
    if (IsForGameServer(request)) {
        for (auto& [name, value] : _service->_defaultHeaders) web.Headers[name] = value;
    }
    return App::Web().Send(std::move(web));
}

Routine RequestQueue::Exchange(Shared<NetworkRequest> request) {
    const std::string token = IsForGameServer(*request) ? _service->GetUserJWT() : "";
    auto exchange = Ask(*request);
    co_await exchange;
    constexpr int Unauthorized = 401;
    const bool isRenewal = request->Priority() == RequestPriority::High;
    if (exchange->Answer().Status == Unauthorized && !token.empty() && !isRenewal) {
        // It is over by the server's clock, whatever this device's says. Others may have a new one already.
        if (_service->GetUserJWT() == token) co_await _service->RenewToken();
        if (_service->GetUserJWT() != token) co_await (exchange = Ask(*request));
    }
    NetworkResponse response = ToResponse(request->WebRequest(), exchange->Answer());
    LogOutcome(*request, response);
    bool noAnswer = response.WebRequestResult == WebRequestResult::InProgress ||
                    response.WebRequestResult == WebRequestResult::ConnectionError;
    Guarded(*request, [&] {
        if (noAnswer) return request->RequestConnectionFailed(response);
        response.IsSuccessful ? request->RequestSucceeded(response) : request->RequestFailed(response);
    });
    if (noAnswer) co_await _service->CheckNetworkConnection();
}

}  // namespace game
