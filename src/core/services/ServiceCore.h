#pragma once

#include <unordered_map>
#include <vector>

#include "core/services/GetService.h"
#include "core/services/IInitializableService.h"
#include "engine/scene/Component.h"

namespace game {

/// The registry of all services. The root of the game's scene registers them, tells that these are all, and
/// has them started in three stages; from then on `GetService` finds them here.
///
/// The start always comes to its end: a service whose start fails, or that throws when it is told something,
/// is logged and stays registered, and the game goes on.
class ServiceCore : public Component {
 public:
    /// The registry of the running game.
    static Ref<ServiceCore> Instance;

    Signal<> OnAllRegistered;
    /// At the end of each start. Who may come later than that uses `WhenStarted`.
    Signal<> OnAllInitialized;
    /// The share of services that have started, in every frame of the start.
    Signal<float> OnInitializationProgress;

    bool HasFinishedRegistering() const { return _hasFinishedRegistering; }
    bool HasFinishedInitializing() const { return _hasFinishedInitializing; }
    const std::vector<Ref<IService>>& Services() const { return _services; }
    const std::vector<Ref<IInitializableService>>& InitializableServices() const {
        return _initializableServices;
    }

    /// Calls back once, as soon as all services run; at once when they do already, as for what comes with a
    /// journey, an event or a popup:
    ///
    ///     void EventButtons::Created() { ServiceCore::Instance->WhenStarted(this, &EventButtons::Refresh); }
    template <class Object, class Function>
    void WhenStarted(Object* owner, Function handler) {
        const Callback<> callback(owner, std::move(handler));
        _hasFinishedInitializing ? callback() : _whenStarted.Add(callback);
    }

    /// Throws when the service reports that it cannot be registered, or is registered already.
    void RegisterService(IService& service);
    /// The registered service of that class; a new one on this object when there is none.
    template <class T>
    T& RegisterService() {
        if (void* found = Find(&ServiceAs<T>)) return *static_cast<T*>(found);
        T& service = Object().Add<T>();
        RegisterService(service);
        return service;
    }
    void AllRegistered();
    /// Starts all services that are not initialised yet. A call during a start takes effect after it.
    void Initialize();

    /// Services that were started are shut down first, over some frames, and then forgotten.
    void DeregisterService(IService& service);
    void DeregisterServices();
    void DeInitializeService(IInitializableService& service);
    void DeInitializeServices();

    /// The first service that the cast accepts, or none.
    void* Find(ServiceCast cast);

    void Created() override;

 private:
    struct Answer {
        Ref<IService> Service;
        void* AsAsked = nullptr;
    };

    void RegistrationSuccess(IService& service);
    void RegistrationFailed(IService& service);
    void Forget(const IService* service);
    Routine InitializeServices(RoutineHandle earlierStart);
    Routine LoadServices(InitializePriority stage, std::vector<Ref<IInitializableService>> services);
    Routine DeInitialize(Ref<IInitializableService> service);
    Routine DeInitializeOneByOne(std::vector<Ref<IInitializableService>> services);

    std::vector<Ref<IService>> _services;
    const IService* _refused = nullptr;  // the last whose registration failed
    std::vector<Ref<IInitializableService>> _initializableServices;
    std::unordered_map<ServiceCast, Answer> _answers;
    RoutineHandle _start;
    Signal<> _whenStarted;
    std::size_t _count = 0;  // services in the stages begun so far
    bool _hasFinishedRegistering = false, _hasFinishedInitializing = false;
    bool _stopInitTime = false;  // logs how long the start took

    BOOST_DESCRIBE_CLASS(ServiceCore, (Component), (), (), (_stopInitTime))
};

}  // namespace game
