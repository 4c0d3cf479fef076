#pragma once

#include <cstddef>
#include <unordered_set>
#include <utility>
#include <vector>

#include "core/Engine.h"
#include "engine/base/Vector.h"

namespace engine {
class SceneObject;
}

namespace game {

// What the game does every now and then with lists and vectors.

/// A place in a list of that length, by chance.
std::size_t RandomIndex(std::size_t count);

/// One of the elements, by chance; throws when there is none.
template <class List>
auto& GetRandom(List& list) {
    return list.at(list.empty() ? 0 : RandomIndex(list.size()));
}

template <class List>
void Shuffle(List& list) {
    for (std::size_t i = list.size(); i > 1; --i) std::swap(list[i - 1], list[RandomIndex(i)]);
}

/// Some of the elements, by chance and in any order; all of them when there are no more.
template <class T>
std::vector<T> GetRandomAmount(std::vector<T> list, std::size_t amount) {
    Shuffle(list);
    if (amount < list.size()) list.erase(list.begin() + amount, list.end());
    return list;
}

/// The first element of each key.
template <class T, class Key>
std::vector<T> RemoveDuplicates(std::vector<T> list, const Key& keyOf) {
    std::unordered_set<int> seen;
    std::erase_if(list, [&](const T& element) { return !seen.insert(keyOf(element)).second; });
    return list;
}

constexpr Vector3 WithX(Vector3 v, float x) { return {x, v.y, v.z}; }
constexpr Vector3 WithY(Vector3 v, float y) { return {v.x, y, v.z}; }
constexpr Vector3 WithZ(Vector3 v, float z) { return {v.x, v.y, z}; }
constexpr Vector2 WithX(Vector2 v, float x) { return {x, v.y}; }
constexpr Vector2 WithY(Vector2 v, float y) { return {v.x, y}; }
constexpr Vector3 WithZ(Vector2 v, float z) { return {v.x, v.y, z}; }

/// The point of a line, given by its direction and one of its points, that lies nearest to `point`.
Vector3 NearestPointOnLine(Vector3 direction, Vector3 point, Vector3 pointOnLine);
/// The same for a line through the origin.
inline Vector3 NearestPointOnAxis(Vector3 direction, Vector3 point) {
    return NearestPointOnLine(direction, point, {});
}

/// The same speed in another direction, and another speed in the same direction.
Vector3 ChangeDirection(Vector3 velocity, Vector3 direction);
Vector3 NormalizeVelocity(Vector3 velocity, float magnitude);

/// Puts it to the world's origin, upright and in its natural size.
void ResetTransformation(SceneObject& object);

}  // namespace game
