#include "core/save/ServerCopy.h"

#include "core/net/NetworkService.h"
#include "core/save/CloudsaveRequests.h"
#include "core/services/GetService.h"
#include "engine/base/Log.h"

namespace game {

Routine ServerCopy::Download() {
    constexpr int Tries = 3, TimeOut = 9;
    constexpr double Pause = 1.5;
    for (int i = 0; i < Tries && !_answered; ++i) {
        if (!GetService<NetworkService>().IsConnectedToServer()) co_return;
        if (i > 0) co_await RealSeconds(Pause);
        auto request = MakeShared<CloudsaveRecordGetRequest>(TimeOut);
        request->OnError.Add(this, [this](const NetworkResponse& response) {
            if (response.StatusCode == 404) _answered = true;
        });
        GetService<NetworkService>().SendRequest(request);
        co_await request;
        if (!request->Succeeded()) continue;
        _answered = true;
        _text = request->Result();
    }
}

Shared<NetworkRequest> ServerCopy::Upload(std::string text) {
    if (!_answered) {
        Log::Info("[SaveService] CloudSave not saved: the server has not told what it has");
        return {};
    }
    auto request = MakeShared<CloudsaveRecordPostRequest>(std::move(text));
    request->OnSuccess.Add(this, [] { Log::Info("[SaveService] CloudSave saved successfully"); });
    request->OnError.Add(this, [] { Log::Warning("[SaveService] CloudSave not saved"); });
    GetService<NetworkService>().SendRequest(request);
    return request;
}

}  // namespace game
