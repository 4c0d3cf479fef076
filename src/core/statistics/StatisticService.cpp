#include "core/statistics/StatisticService.h"

#include "core/net/NetworkService.h"
#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/describe/Register.h"

namespace game {
namespace {

constexpr const char* SaveDataKey = "StatisticSaveData";

}  // namespace

REGISTER(StatisticService);

void StatisticService::AllRegistered() {
    auto& saves = GetService<SaveService>();
    saves.Keep(this, SaveDataKey, &StatisticService::_statistics);
    saves.OnSaveDataReady.Add(this, &StatisticService::SaveDataReady);
    GetService<NetworkService>().OnInitializeSuccess.Add(this, &StatisticService::OnNetworkInitializeSuccess);
}

void StatisticService::SaveDataReady() {
    if (!GetService<SaveService>().HasSaveData(SaveDataKey)) {
        _statistics = {{NameOf(DefaultStatisticName::Default), 1}};
    }
    OnStatisticsReady.RaiseGuarded();
}

std::int32_t StatisticService::GetStatisticAmount(const std::string& name) const {
    const std::int32_t* count = _statistics.Find(name);
    return count ? *count : 0;
}

bool StatisticService::HasReached(const std::string& name, std::int32_t amount) const {
    const std::int32_t* count = _statistics.Find(name);
    return count && *count >= amount;
}

void StatisticService::IncreaseStatistic(const std::string& name, std::int32_t amount) {
    SetStatistic(name, AddSaturated(GetStatisticAmount(name), amount));
}

void StatisticService::DecreaseStatistic(const std::string& name, std::int32_t amount) {
    SetStatistic(name, Saturated(std::int64_t{GetStatisticAmount(name)} - amount));
}

// The name is a copy, because the caller's may be a key of the table, which moves when a handler adds one.
void StatisticService::SetStatistic(std::string name, std::int32_t value) {
    _statistics[name] = value;
    OnStatisticUpdated.RaiseGuarded(name, value);
    if (auto waiting = _onUpdated.find(name); waiting != _onUpdated.end())
        waiting->second.RaiseGuarded(value);
}

void StatisticService::OnNetworkInitializeSuccess() {
    auto& network = GetService<NetworkService>();
    network.OnInitializeSuccess.Remove(this, &StatisticService::OnNetworkInitializeSuccess);
    Send(MakeShared<TrackingAppStartRequest>(AppStartPostData{App::Settings().Version}), "session start");
}

void StatisticService::TrackPayment(const TrackingPaymentPostData& payment) {
    Log::Info("[StatisticService] payment for ", payment.ProductId, " in ", payment.StoreId, ": ",
              payment.PriceValue, " ", payment.PriceCurrencyCode);
    Send(MakeShared<TrackingPaymentRequest>(payment), "payment");
}

void StatisticService::Send(Shared<NetworkRequest> request, const std::string& what) {
    request->OnSuccess.Add(this,
                           [what] { Log::Info("[StatisticService] ", what, " tracking successfully!"); });
    request->OnError.Add(this, [what] { Log::Warning("[StatisticService] ", what, " tracking failed!"); });
    GetService<NetworkService>().SendRequest(request);
}

}  // namespace game
