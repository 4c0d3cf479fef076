#include "core/services/PrefabService.h"

#include <stdexcept>

namespace game {

Routine PrefabService::Load() { return PreloadPrefabs(_preloadKeys, {this, &PrefabService::PrefabLoaded}); }

void PrefabService::PrefabLoaded(Template<SceneObject> prefab) { _preloadedPrefabs[prefab.Name()] = prefab; }

const Template<SceneObject>& PrefabService::Find(const std::string& name) const {
    if (auto* prefab = _preloadedPrefabs.Find(name)) return *prefab;
    throw std::runtime_error(_kind + " not preloaded " + name);
}

}  // namespace game
