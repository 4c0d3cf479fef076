#include "engine/content/Scenes.h"

#include "engine/app/App.h"
#include "engine/base/Finally.h"
#include "engine/content/Content.h"
#include "engine/routine/Routines.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

/// Reads the scene in one frame and sets it up in the next, so that a loading screen can move in between.
class SceneLoading : public Operation {
 public:
    explicit SceneLoading(std::string name) : _name(std::move(name)) {}

    bool IsDone() const override { return _progress == 1; }
    float Progress() const override { return _progress; }

    Routine Run() {
        Finally done = [this] { _progress = 1; };
        co_await NextFrame();
        const SceneObject& scene = App::Content().GetScene(_name);
        _progress = 0.5f;
        co_await NextFrame();
        Instantiate(scene, App::World().Root());
    }

 private:
    std::string _name;
    float _progress = 0;
};

}  // namespace

SceneObject& Scenes::Root() const { return App::World().Root(); }

Shared<Operation> Scenes::Load(std::string_view name) {
    auto loading = MakeShared<SceneLoading>(std::string(name));
    App::Routines().Start(Root(), loading->Run());
    return loading;
}

bool Scenes::Loaded(std::string_view name) const {
    for (std::size_t i = 0; i < Root().ChildCount(); ++i) {
        if (Root().Child(i).Name() == name) return true;
    }
    return false;
}

bool Scenes::Unload(std::string_view name) {
    for (std::size_t i = 0; i < Root().ChildCount(); ++i) {
        if (Root().Child(i).Name() != name) continue;
        Root().Child(i).Destroy();
        return true;
    }
    return false;
}

void Scenes::Keep(SceneObject& object) { object.SetParent(Root()); }

}  // namespace engine
