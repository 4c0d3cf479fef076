#pragma once

#include <string>
#include <vector>

#include "core/services/PreloadingService.h"
#include "engine/base/Map.h"
#include "engine/scene/Instantiate.h"

namespace game {

/// The base of services that bring prefabs to life by their names, such as popups and effects. Those with the
/// service's label are loaded while the game starts.
class PrefabService : public PreloadingService {
 protected:
    /// What one of them is called in errors, and the label of all.
    PrefabService(std::string kind, std::string label)
        : _preloadKeys{std::move(label)}, _kind(std::move(kind)) {}

    /// The prefab of that name; throws when there is none.
    template <class T>
    Template<T> Preloaded(const std::string& name) const {
        return Find(name).template As<T>();
    }
    /// Copies a prefab and sets the copy up. When that fails nothing is left of it, and the caller gets the
    /// error.
    template <class T, class SetUp>
    static T& Make(const Template<T>& prefab, SceneObject& parent, const SetUp& setUp) {
        T& made = Instantiate(prefab, parent);
        try {
            setUp(made);
        } catch (...) {
            made.SetActive(false);
            made.Object().Destroy();
            throw;
        }
        return made;
    }

    Routine Load() override;

 private:
    void PrefabLoaded(Template<SceneObject> prefab);
    const Template<SceneObject>& Find(const std::string& name) const;

    std::vector<std::string> _preloadKeys;
    BOOST_DESCRIBE_CLASS(PrefabService, (PreloadingService), (), (), (_preloadKeys))

    std::string _kind;
    Map<std::string, Template<SceneObject>> _preloadedPrefabs;
};

}  // namespace game
