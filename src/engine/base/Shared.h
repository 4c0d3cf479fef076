#pragma once

#include <memory>
#include <utility>

#include "engine/base/OrNone.h"
#include "engine/base/Owner.h"

namespace engine {

/// A counted reference: the object lives as long as somebody holds one. For popup data, quests, board
/// objects, records held by several, and, as `Shared<const T>`, loaded content. Using an empty one throws.
/// Pointers back to an owner are `Ref`s, or the two keep each other alive for ever.
template <class T>
class Shared {
 public:
    Shared() = default;
    Shared(std::nullptr_t) {}
    explicit Shared(std::shared_ptr<T> object) : _object(std::move(object)) {}
    template <class U>
    requires std::is_convertible_v<U*, T*> Shared(const Shared<U>& o) : _object(o.Pointer()) {}

    T* Get() const { return _object.get(); }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (_object) return *_object;
        ThrowEmptyReference(TypeName<T>());
    }
    explicit operator bool() const { return _object != nullptr; }
    template <class U>
    bool operator==(const Shared<U>& o) const {
        return _object == o.Pointer();
    }
    bool operator==(std::nullptr_t) const { return _object == nullptr; }

    const std::shared_ptr<T>& Pointer() const { return _object; }
    /// The same object as another of its types; empty when it is none.
    template <class U>
    Shared<U> As() const {
        return Shared<U>(std::dynamic_pointer_cast<U>(_object));
    }

 private:
    std::shared_ptr<T> _object;
};

template <class T, class... Args>
Shared<T> MakeShared(Args&&... args) {
    if constexpr (std::is_constructible_v<T, Args...>) {
        return Shared<T>(std::make_shared<T>(std::forward<Args>(args)...));
    } else {
        return Shared<T>(std::make_shared<T>(T{std::forward<Args>(args)...}));
    }
}

}  // namespace engine
