#pragma once

#include <string_view>

#include "core/services/IService.h"

namespace game {

/// Answers the service as a certain class or interface, or none when it is no such thing.
using ServiceCast = void* (*)(IService& service);

template <class T>
void* ServiceAs(IService& service) {
    return dynamic_cast<T*>(&service);
}

void* FindService(ServiceCast cast, std::string_view type);
void* TryFindService(ServiceCast cast);

/// The service of that class, or the first one registered that has that interface:
/// `GetService<PopupService>().CloseAllPopup();`. It throws when there is none. Answers are remembered, so
/// call it where you need it and keep no copies.
template <class T>
T& GetService() {
    return *static_cast<T*>(FindService(&ServiceAs<T>, TypeName<T>()));
}

/// The same, or none: for what also works where a part of the game is missing, as in the authors' tools.
template <class T>
T* TryGetService() {
    return static_cast<T*>(TryFindService(&ServiceAs<T>));
}

}  // namespace game
