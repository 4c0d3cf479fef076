#include "core/services/ServiceCore.h"

#include <algorithm>
#include <chrono>
#include <stdexcept>

#include "core/services/ServiceStart.h"
#include "engine/base/Contains.h"
#include "engine/base/Guarded.h"
#include "engine/base/Log.h"
#include "engine/describe/Register.h"

namespace game {
namespace {

/// Tells all of them something. The list is a copy, because services may come and go meanwhile.
template <class T>
void TellAll(std::vector<Ref<T>> services, void (T::*call)()) {
    for (auto& service : services) {
        if (service) Guarded(*service, [&] { (*service.*call)(); });
    }
}

}  // namespace

REGISTER(ServiceCore);

Ref<ServiceCore> ServiceCore::Instance;

void* TryFindService(ServiceCast cast) { return ServiceCore::Instance->Find(cast); }

void* FindService(ServiceCast cast, std::string_view type) {
    if (void* found = TryFindService(cast)) return found;
    Log::Error("[ServiceCore] Nobody has registered a ", type);
    throw std::runtime_error("Service Core: Service not found.");
}

void ServiceCore::Created() {
    if (Instance) Instance->Destroy();
    Instance = this;
}

void ServiceCore::RegisterService(IService& service) {
    if (Contains(_services, &service)) {
        throw std::logic_error("Service Core: Service is already registered");
    }
    service.OnRegistrationFailed.Add(this, &ServiceCore::RegistrationFailed);
    service.OnRegistrationSuccess.Add(this, &ServiceCore::RegistrationSuccess);
    _refused = nullptr;
    service.Register();
    if (_refused == &service) {
        throw std::runtime_error("Service Core: Service registration " + ClassName(service) + " failed");
    }
    Forget(nullptr);  // what was destroyed with its scene
    _services.emplace_back(service);
    if (auto* initializable = dynamic_cast<IInitializableService*>(&service)) {
        _initializableServices.emplace_back(initializable);
    }
}

void ServiceCore::RegistrationSuccess(IService& service) {
    service.OnRegistrationFailed.Remove(this, &ServiceCore::RegistrationFailed);
    service.OnRegistrationSuccess.Remove(this, &ServiceCore::RegistrationSuccess);
}

void ServiceCore::RegistrationFailed(IService& service) {
    RegistrationSuccess(service);
    Forget(&service);
    _refused = &service;
}

void ServiceCore::Forget(const IService* service) {
    std::erase_if(_services, [&](auto& known) { return known == service; });
    std::erase_if(_initializableServices, [&](auto& known) { return known.Get() == service; });
    _answers.clear();
}

void* ServiceCore::Find(ServiceCast cast) {
    Answer& answer = _answers[cast];
    if (answer.Service) return answer.AsAsked;
    for (auto& service : _services) {
        void* asAsked = service ? cast(*service) : nullptr;
        if (!asAsked) continue;
        answer = {service, asAsked};
        return asAsked;
    }
    return nullptr;
}

void ServiceCore::AllRegistered() {
    _hasFinishedRegistering = true;
    TellAll(_services, &IService::AllRegistered);
    OnAllRegistered.Raise();
}

void ServiceCore::Initialize() { _start = StartRoutine(InitializeServices(_start)); }

Routine ServiceCore::InitializeServices(RoutineHandle earlierStart) {
    co_await earlierStart;
    auto begin = std::chrono::steady_clock::now();
    auto services = _initializableServices;
    std::erase_if(services, [](auto& service) { return !service || service->IsInitialized(); });
    std::stable_sort(services.begin(), services.end(),
                     [](auto& a, auto& b) { return a->Priority() < b->Priority(); });
    _count = 0;
    co_await LoadServices(InitializePriority::PreInit, services);
    co_await LoadServices(InitializePriority::Init, services);
    co_await LoadServices(InitializePriority::PostInit, services);
    TellAll(services, &IInitializableService::AllInitialized);
    co_await EndOfFrame();
    const bool isFirstStart = !std::exchange(_hasFinishedInitializing, true);
    OnAllInitialized.Raise();
    if (isFirstStart) _whenStarted.Raise();
    if (!_stopInitTime) co_return;
    auto took = std::chrono::steady_clock::now() - begin;
    Log::Info("Initialization time was ",
              std::chrono::duration_cast<std::chrono::milliseconds>(took).count());
}

/// Starts all services of a stage in one frame, and waits for them.
Routine ServiceCore::LoadServices(InitializePriority stage,
                                  std::vector<Ref<IInitializableService>> services) {
    std::vector<Shared<ServiceStart>> waiting;
    for (auto& service : services) {
        if (service && service->Priority() == stage) waiting.push_back(MakeShared<ServiceStart>(service));
    }
    _count += waiting.size();
    for (auto& start : waiting) StartRoutine(start->Run());
    while (!waiting.empty()) {
        co_await NextFrame();
        std::erase_if(waiting, [](auto& start) { return start->Over(); });
        OnInitializationProgress.Raise(static_cast<float>(_count - waiting.size()) / services.size());
    }
}

void ServiceCore::DeregisterService(IService& service) {
    if (auto* initializable = dynamic_cast<IInitializableService*>(&service)) {
        DeInitializeService(*initializable);
    } else {
        service.Deregister();
    }
}

void ServiceCore::DeregisterServices() {
    for (auto& service : std::vector(_services)) {
        if (service) DeregisterService(*service);
    }
}

void ServiceCore::DeInitializeService(IInitializableService& service) { StartRoutine(DeInitialize(service)); }

void ServiceCore::DeInitializeServices() { StartRoutine(DeInitializeOneByOne(_initializableServices)); }

Routine ServiceCore::DeInitializeOneByOne(std::vector<Ref<IInitializableService>> services) {
    for (auto& service : services) {
        if (service) co_await DeInitialize(service);
    }
}

Routine ServiceCore::DeInitialize(Ref<IInitializableService> service) {
    co_await service->DeInitialize();
    service->Deregister();
    Forget(service.Get());
}

}  // namespace game
