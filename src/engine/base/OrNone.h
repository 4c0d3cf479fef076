#pragma once

#include <utility>

namespace engine {

/// What names something of the content and may be left out: `OrNone<Sprite>`, `OrNone<Template<T>>`,
/// `OrNone<Shared<const T>>`. The content check tells of all others that are missing.
template <class T>
class OrNone : public T {
 public:
    using T::T;
    OrNone() = default;
    OrNone(T value) : T(std::move(value)) {}
};

}  // namespace engine
